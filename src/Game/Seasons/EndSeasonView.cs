/*
 * Lays out the summary of a finished season as one scrolling column and keeps it right when its
 * size or the claimed rewards change. Build only creates the component; LateStep draws it once the
 * node has a width, and again after each change of size. Rebuild throws everything away and draws
 * the sections anew, with y running downwards by the height that Section returns. Section gives
 * each its title, its button or note, and a card filled by a drawing function that reports its own
 * height. Opening a pack or claiming a reward also ends in Rebuild, which keeps the scroll
 * position, and only the first drawing is animated.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The finished season in one column: the board's objectives, the table, the cup, the money and the best players. The table stands in EndSeasonView.Table.cs.</summary>
public sealed partial class EndSeasonView : Component, IHasMainButton
{
    private const float Bottom = 50, Column = 337, Top = 8, Foot = 14, Side = 12, SectionGap = 12, Head = 26, HeadInset = 2, HeadGap = 5, SlabMin = 84,
        Facts = 64, NarrowColumn = 300, LeaderFace = 84, LeaderPanel = 48.2f;
    private const float SectionStep = .09f, SectionTime = .35f, SectionRise = 6;

    private EndSeasonScene scene = null!;
    private EndSeasonPage page = null!;
    /// <summary>
    /// The node's size at the last drawing. It starts at zero, so the first real size differs from
    /// it and brings the first drawing.
    /// </summary>
    private Vector2 builtSize;
    private ScrollView? scroll;
    /// <summary>
    /// Set at the end of the first drawing; from then on Moves is false.
    /// </summary>
    private bool arrived;

    /// <summary>
    /// Holds the pack whose contents are open, null when none is. At most one is open at a time.
    /// </summary>
    private sealed class Choices { public BoardObjective? openPack; }

    private readonly Choices chosen = Scene.Kept(() => new Choices());
    /// <summary>
    /// How many sections the current drawing has placed. It sets how long the next one waits before
    /// it fades in, so Rebuild starts it at 0.
    /// </summary>
    private int sections;

    private bool Moves => !arrived && !ReducedMotion.Enabled;

    private static Game career => GameManager.career;

    /// <summary>Rewards first: the new season would drop them.</summary>
    public Button? mainButton => Node.Named("claim_button")?.Get<Button>();

    /// <summary>
    /// Draws nothing yet. The top margin depends on the second line of the banner, whose room is
    /// scaled as the banner is.
    /// </summary>
    public static EndSeasonView Build(Node safeArea, EndSeasonScene scene, EndSeasonPage page, string line)
    {
        var node = new Node("end of season", safeArea).Fill(bottom: Bottom, top: TopBannerPrefab.Room(line) * TopBannerPrefab.Scale(safeArea));
        node.MoveFirst();
        return node.Add(new EndSeasonView { scene = scene, page = page });
    }

    /// <summary>
    /// Comparing the whole size means that a change in height alone also redraws, as the column's
    /// least height and its scrolling depend on it.
    /// </summary>
    protected override void LateStep()
    {
        // A season that didn't start has closed the career; the page goes next.
        if (Node.Size != builtSize && Node.Width > 0 && GameManager.currentGame != null) Rebuild();
    }

    private void Rebuild()
    {
        // Read before Clear, which takes the old scroll view with it.
        float scrolled = scroll?.Offset ?? 0;
        builtSize = Node.Size;
        Node.Clear();
        var window = new Node("window", Node).Fill();
        var column = new Node("column", window);
        // The column is at most 337 wide and centred, so the cards get up to 337 - 24 = 313. On a
        // node 300 wide they get 276.
        float width = MathF.Min(Node.Width, Column), w = width - 2 * Side, y = Top;
        sections = 0;
        if (EndSeasonBoardCard.Shows(career))
        {
            y += Objectives(EndSeasonBoardCard.Title, EndSeasonBoardCard.MetLine(career.boardObjectives.current), career.boardObjectives.current);
            if (career.boardObjectives.waiting is { Count: > 0 } kept) y += Objectives(EndSeasonBoardCard.KeptTitle, utils.countOf(kept.Count, "reward"), kept);
        }
        y += Section(column, page.title, "Full table", scene.onClickViewTable, y, w, card => TableCard(card, w));
        if (career.knockoutCupManager?.current is { } cup && EndSeasonCupCard.Shows(cup, career.currentSeason))
        {
            string name = cup.championsLeague ? ChampionsLeagueRules.Name : KnockoutCupRules.Name;
            y += Section(column, name, name, () => KnockoutCupScene.Open(-1), y, w, card => EndSeasonCupCard.Draw(card, w, cup, career.currentSeason));
        }
        y += Section(column, "Money", "Finances", scene.loadFinancesAdditive, y, w, card => MoneyCard(card, w));
        y += Section(column, "Best players", "Statistics", scene.loadStatistics, y, w, card => LeadersCard(card, w), panel: false);
        // The last section's gap gives way to the foot margin. The height is never below the
        // node's, which also keeps the upper limit of the clamp below from falling under 0.
        float height = MathF.Max(Node.Height, y - SectionGap + Foot);
        column.PlaceFromCorner((Node.Width - width) / 2, 0, width, height);
        scroll = PageList.Scroll(window, column);
        // Half a unit of tolerance, so that rounding alone doesn't make a fitting page scroll.
        scroll.Movable = height > Node.Height + .5f;
        scroll.Offset = Math.Clamp(scrolled, 0, height - Node.Height);
        // Only after all sections are drawn: set earlier, it would stop their animation, as Moves
        // is read while they are drawn.
        arrived = true;
        // mainButton looks for the claim button among the nodes, so this has to follow the drawing
        // of the sections. It runs with each drawing, as claiming a reward may change the answer.
        ByHandOnly.Mark(scene.start, mainButton != null);

        // Reads y as it stands at the call: in y += Objectives(...) the height is added only after
        // the section was placed. Other sections get y as an argument to the same effect.
        float Objectives(string title, string aside, List<BoardObjective> rows) =>
            Section(column, title, aside, null, y, w, card => EndSeasonBoardCard.Draw(card, w, career, rows, Claimed, chosen.openPack, TogglePack));
    }

    private void TogglePack(BoardObjective pack)
    {
        // Choosing the open pack again closes it; choosing another replaces it.
        chosen.openPack = chosen.openPack == pack ? null : pack;
        Rebuild();
    }

    private void Claimed()
    {
        // The page holds copies of the bank's figures. They are read again before the drawing, or
        // the money card would show the amounts from before the claim.
        page.cash = career.bank.balance;
        page.income = career.bank.getNetIncomeThisSeason();
        Rebuild();
    }

    /// <summary>A title with a button or a note beside it, over a card. Returns the height with the gap below.</summary>
    private float Section(Node column, string title, string aside, Action? open, float y, float w, Func<Node, float> draw, bool panel = true)
    {
        var section = new Node(title, column);
        float wide;
        if (open != null)
        {
            var button = SlabLayout.Create(section, title + " button", aside, SlabButton.Size.Small, SlabLayout.Role.Go, open).Node;
            // A short caption still gets a button 84 wide. Either way, wide is what the title must
            // leave free on the right.
            wide = MathF.Max(button.Width, SlabMin);
            button.PlaceFromCorner(w - wide, 0, wide, button.Height);
        }
        else
        {
            var note = SuperOverDraw.Line("note", section, aside, 12, VornColor.TEXT_MUTED, Align.MiddleRight);
            wide = MathF.Ceiling(note.TextWidth) + 1;
            SuperOverDraw.Place(note.Node, w - HeadInset - wide, 0, wide, Head);
        }
        SuperOverDraw.Place(SuperOverDraw.Label("title", section, title, 14, Color.White, Align.MiddleLeft).Node, HeadInset, 0, w - wide - HeadInset - 4, Head);
        var card = new Node("card", section);
        if (panel) card.Add(new Image { Color = Palette.Card, TakesTaps = false });
        // Drawn before it is placed, since only the drawing tells the height. The functions
        // therefore get their width as a captured value and don't read it from the card.
        float height = draw(card);
        SuperOverDraw.Place(card, 0, Head + HeadGap, w, height);
        // Has to come before RiseIn, which takes the section's present position as the one to end
        // at.
        SuperOverDraw.Place(section, Side, y, w, height + Head + HeadGap);
        // The sections start .09 seconds apart, the third one at .18.
        if (Moves) RiseIn(section, SectionStep * sections, SectionTime, SectionRise);
        sections++;
        return height + Head + HeadGap + SectionGap;
    }

    /// <summary>Only the first drawing moves.</summary>
    private static void RiseIn(Node part, float delay, float time, float from)
    {
        var fade = part.Add(new FadeGroup { Opacity = 0 });
        float home = part.Y;
        // Takes the starting pose at once; otherwise the part would stand finished during its
        // delay and then jump back.
        Pose(0);
        // The tween itself is linear because Pose applies the curve; easing here as well would
        // bend it twice. It is bound to the part, which a Rebuild may clear before the time is up.
        Tween.Number(0f, 1f, time, Pose, delay).Ease(Ease.Linear).RealTime().BoundTo(part);

        void Pose(float share)
        {
            float eased = CupDrawMotion.Eased(.3f, .7f, .4f, 1, share);
            fade.Opacity = eased;
            // With from = 6 the part begins at home - 6, stands at home - 3 when half eased, and
            // ends exactly at home.
            part.Y = home - from * (1 - eased);
        }
    }

    /// <summary>
    /// Shows three equal columns. Expenses are negated for both text and colour, so a spending of
    /// 500 is treated as -500.
    /// </summary>
    private float MoneyCard(Node card, float w)
    {
        (string Caption, string Words, int Amount)[] facts =
        [
            ("INCOME", MatchReport.Signed(page.income), page.income),
            ("EXPENSES", MatchReport.Signed(-page.spending), -page.spending),
            ("BANK BALANCE", utils.getMoneyForDisplay(page.cash), page.cash),
        ];
        float third = w / 3;
        // One size for all three figures: 14 on a column of 300 or less, or as soon as one of them
        // is too wide at 18. For w = 313 a third is 104.3, so a figure wider than 98.3 makes all
        // of them small.
        int size = w + 2 * Side <= NarrowColumn || facts.Any(fact => Typesetter.Width(fact.Words, 18) > third - 6) ? 14 : 18;
        for (int k = 0; k < facts.Length; k++)
        {
            SuperOverDraw.Place(SuperOverDraw.Line($"caption {k}", card, facts[k].Caption, 10, VornColor.TEXT_FAINT, Align.MiddleCentre).Node, k * third, 7, third, 18);
            SuperOverDraw.Place(SuperOverDraw.Line($"figure {k}", card, facts[k].Words, size, VornColor.MoneyColour(facts[k].Amount), Align.MiddleCentre).Node, k * third, 28, third, 28);
        }
        return Facts;
    }

    private float LeadersCard(Node card, float w)
    {
        float half = w / 2, room = half - 8;
        // The faces stand on the bare stage, and only the strip below them is painted. That is why
        // Rebuild asks Section for no background here.
        var stage = SuperOverDraw.Place(new Node("stage", card), 0, 0, w, LeaderFace);
        var panel = SuperOverDraw.Fill("panel", card, Palette.Card, 0, LeaderFace, w, LeaderPanel).Node;
        foreach (var (k, leader) in new[] { page.batting, page.bowling }.Index())
        {
            if (leader.player is { } player)
            {
                // Centres the face in its half: for w = 313 a half is 156.5, so the faces start at
                // 36.25 and 192.75. Without a player there is no face, and a dash stands for the
                // name.
                var place = SuperOverDraw.Place(new Node($"leader place {k}", stage), (half - LeaderFace) / 2 + k * half, 0, LeaderFace, LeaderFace);
                SuperOverDraw.Avatar($"leader {k}", place, player, career.playerTeam, 0, 0, LeaderFace, AvatarMood.None);
                // The place is animated, not the avatar in it. It moves by .3 of the face, 25.2,
                // and the second face starts .09 seconds after the first.
                if (Moves) RiseIn(place, .2f + .09f * k, .32f, .3f * LeaderFace);
            }
            var name = SuperOverDraw.Label($"name {k}", panel, leader.player?.name ?? "—", 14, leader.player == null ? VornColor.TEXT_FAINT : Color.White, Align.MiddleCentre);
            SuperOverDraw.Place(name.Node, k * half + 4, 7, room, 16.8f);
            YouthAcademyUIFactory.FitLine(name, room);
            SuperOverDraw.Place(SuperOverDraw.Line($"total {k}", panel, leader.line, 12, VornColor.TEXT_MUTED, Align.MiddleCentre).Node, k * half + 4, 25.8f, room, 14.4f);
        }
        return LeaderFace + LeaderPanel;
    }
}
