/*
 * Shows the current batting pair's stand large and the earlier stands of the innings as rows.
 * UpdateUI fetches the stands and compares the batters' names with those last drawn: a new pair
 * leads to a full Draw, anything else just rewrites the figures in the labels kept from it. The
 * last stand in the list is taken as the current one throughout. Arrive counts its runs up, and
 * while that tween lives UpdateUI leaves the big number alone.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The stand at the crease between both batters' faces, and below it those that are over.</summary>
public sealed class PartnershipsPage : GameplayViewBaseBehavior, LiveChipCard.IPage
{
    private const float HeroHeight = 108, Face = 56, GaugeSize = 20, Middle = 90, SectionTop = 10, Section = 14, SectionGap = 4, Row = 30, RowGap = 4, RowPad = 10,
        OrdinalWidth = 24, RunsWidth = 70;
    private const int Big = 24;

    /// <summary>
    /// In the order of the stands, oldest first, so an index here matches the same index among the
    /// earlier stands.
    /// </summary>
    private readonly List<Label> rowRuns = [];
    /// <summary>
    /// Left and right batter's figures; an entry stays null when that batter is missing.
    /// </summary>
    private readonly Label?[] own = [null, null];
    private Node content = null!;
    private Label? standRuns;
    private Tween? counting;

    /// <summary>Names the pairs that are drawn.</summary>
    private string? drawn;

    public static PartnershipsPage Create(Node body)
    {
        var page = new Node("partnerships_page", body);
        return page.Add(new PartnershipsPage { content = LiveChipCard.ScrollContent(page) });
    }

    /// <summary>
    /// An empty list stands for no match, no innings or no stands, so callers needn't test for
    /// null.
    /// </summary>
    public static List<Partnership> Stands() => MatchController.currentMatchController?.currentInning?.getPartnerships() ?? [];

    /// <summary>Rich text.</summary>
    public static string RunsText(int runs, int balls, int size) =>
        runs + Markup.Colored(size == 12 ? $" ({balls})" : Markup.Sized($" ({balls})", 12), VornColor.TEXT_MUTED);

    /// <summary>
    /// A missing batter leaves his side of the dash empty.
    /// </summary>
    private static string Pair(Partnership stand, Func<Player, string> name) => string.Join(" – ", new[] { stand.bat1, stand.bat2 }.Select(batter => batter == null ? "" : name(batter.batsman)));

    /// <summary>
    /// Set by Draw and independent of the width passed in.
    /// </summary>
    public float PreferredHeight(float width) => content.Height;

    public override void UpdateUI()
    {
        var stands = Stands();
        // Just the names go in, as in "A|B;A|C;", so runs and balls don't cause a rebuild but a
        // new batter does.
        string shape = string.Concat(stands.Select(stand => $"{stand.bat1?.batsman.name}|{stand.bat2?.batsman.name};"));
        if (shape != drawn) Draw(stands);
        drawn = shape;
        // Splits off the last stand as the current one; with no stands there is nothing to fill
        // in.
        if (stands is not [.. var earlier, var now]) return;
        // Writing here during the count would make the number jump to its end and back.
        if (standRuns != null && counting is not { IsAlive: true }) standRuns.Text = RunsText(now.runs, now.balls, Big);
        if (own[0] is { } left) left.Text = Figures(now.bat1);
        if (own[1] is { } right) right.Text = Figures(now.bat2);
        // Bounded by both lists, so neither can be read past its end.
        for (int i = 0; i < rowRuns.Count && i < earlier.Count; i++) rowRuns[i].Text = RunsText(earlier[i].runs, earlier[i].balls, 12);
    }

    private static string Figures(Batter? batter) => batter == null ? "" : $"{batter.runsScored} ({batter.ballsFaced})";

    private void Draw(List<Partnership> stands)
    {
        // Killed before the label it writes to is cleared. UpdateUI then finds no live tween and
        // fills the new label at once.
        counting?.Kill();
        content.Clear();
        rowRuns.Clear();
        (standRuns, own[0], own[1]) = (null, null, null);

        float y = 0;
        if (stands.Count > 0) y = AddStand(stands[^1]);
        y += SectionTop;
        // Also taken with no stands at all, when the hero card is left out and the line moves to
        // the top.
        if (stands.Count < 2)
        {
            Line("The openers are still together.", Align.MiddleCentre);
            content.Height = y + Section;
            return;
        }
        Line("Earlier stands", Align.MiddleLeft);
        y += Section + SectionGap;
        // k is the stand's number from 1, hence k - 1 as index, and the loop stops short of the
        // current stand. With three stands the rows lie at 136 and 170.
        for (int k = 1; k < stands.Count; k++)
        {
            AddRow(stands[k - 1], k, y);
            y += Row + RowGap;
        }
        // Takes back the gap after the last row: with three stands 204 - 4 = 200.
        content.Height = y - RowGap;

        // Uses y as it is at the moment of the call, so it must be called before y moves on.
        void Line(string words, Align align) => LiveChipCard.Span(AcademyRows.Label(content, words, 0, 0, 0, 0, 12, VornColor.TEXT_MUTED, align).Node, 0, 0, y, Section);
    }

    private float AddStand(Partnership stand)
    {
        var card = LiveChipCard.Span(AcademyRows.Box("this stand", content, 0, 0, 0, 0, Palette.Card), 0, 0, 0, HeroHeight);
        // Each side stops 45 short of the middle, which leaves 90 free for the stand's own
        // figures.
        own[0] = AddBatter(LiveChipCard.Between(AcademyRows.Box("left", card, 0, 0, 0, 0), 0, .5f, 0, -Middle / 2, 0, HeroHeight), stand.bat1?.batsman);
        own[1] = AddBatter(LiveChipCard.Between(AcademyRows.Box("right", card, 0, 0, 0, 0), .5f, 1, Middle / 2, 0, 0, HeroHeight), stand.bat2?.batsman);
        LiveChipCard.FromMiddle(AcademyRows.Label(card, "This stand", 0, 0, 0, 0, 10, VornColor.TEXT_MUTED, Align.MiddleCentre).Node, 0, 30, Middle, 12);
        standRuns = AcademyRows.Label(card, "", 0, 0, 0, 0, Big, Color.White, Align.MiddleCentre);
        (standRuns.Node.name, standRuns.Markup) = ("stand runs", true);
        LiveChipCard.FromMiddle(standRuns.Node, 0, 44, 110, 28);
        return HeroHeight;
    }

    private static Label? AddBatter(Node side, Player? player)
    {
        // The null reaches own, and UpdateUI then skips this side.
        if (player == null) return null;
        var face = LiveChipCard.FromMiddle(AcademyPortrait.Build(side, player, 0, 0, Face), 0, 10, Face, Face);
        face.Add(new Image { Color = Color.Clear });
        face.Add(new SButton()).OnClick(() => loadPlayerView(player));
        // Uses the boosts of the running match when there is one, otherwise the plain rating.
        int rating = MatchController.currentMatchController?.scorecard is { } match ? player.getBattingOVRWithBoostsApplied(match) : player.getBattingOVR();
        LiveChipCard.FromMiddle(SuperOverDraw.Gauge("rating", side, rating, 0, 0, GaugeSize), -22, 48, GaugeSize, GaugeSize);
        var name = AcademyRows.Label(side, "", 0, 0, 0, 0, 14, Color.White, Align.MiddleCentre);
        LiveChipCard.Span(name.Node, 4, 4, 68, 16);
        NameFit.Keep(name, player.name, PlayerMarks.MarkLive(player), 14);
        var figures = AcademyRows.Label(side, "", 0, 0, 0, 0, 12, VornColor.TEXT_MUTED, Align.MiddleCentre);
        LiveChipCard.Span(figures.Node, 0, 0, 86, 14);
        return figures;
    }

    private void AddRow(Partnership stand, int k, float y)
    {
        var row = LiveChipCard.Span(AcademyRows.Box($"stand {k}", content, 0, 0, 0, 0, Palette.Card), 0, 0, y, Row);
        AcademyRows.Label(row, MatchEndSummary.Ordinal(k), RowPad, 0, OrdinalWidth, Row, 12, VornColor.TEXT_MUTED, Align.MiddleLeft);
        var pair = AcademyRows.Label(row, Pair(stand, player => player.getShortName()), 0, 0, 0, 0, 12, Color.White, Align.MiddleLeft);
        LiveChipCard.Span(pair.Node, RowPad + OrdinalWidth + 8, RowPad + RunsWidth, 0, Row);
        // Can be measured only after Span has given the label its width. Short names that are too
        // wide give way to last names.
        if (pair.TextWidth > pair.Node.Width) pair.Text = Pair(stand, player => player.getLastName());
        SuperOverDraw.OneLine(pair);
        var runs = AcademyRows.Label(row, "", 0, 0, 0, 0, 12, Color.White, Align.MiddleRight);
        runs.Markup = true;
        LiveChipCard.FromRight(runs.Node, RowPad, 0, RunsWidth, Row);
        // Left blank for UpdateUI, which fills it right after Draw. Rows must be added in stand
        // order for the indexes to match.
        rowRuns.Add(runs);
    }

    /// <summary>Counts the stand's runs up from nothing.</summary>
    public void Arrive()
    {
        // Does nothing before the first Draw has made the label, or when there are no stands.
        if (standRuns is not { } label || Stands() is not [.., var stand]) return;
        counting?.Kill();
        label.Text = RunsText(0, stand.balls, Big);
        // The target is fixed at the start, so runs scored during the count appear with the first
        // UpdateUI after it ends.
        counting = Tween.Number(0, stand.runs, .5, runs => label.Text = RunsText(runs, stand.balls, Big)).Ease(Ease.OutCubic).BoundTo(label.Node);
    }

    /// <summary>
    /// Stops the count along with the page, since its callback writes to the page's label.
    /// </summary>
    protected override void Destroyed() => counting?.Kill();
}
