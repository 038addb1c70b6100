/*
 * Shows the season's board objectives as tabs with one page below, and pays out the reward of one
 * that is met. Register builds the frame and hands the scene its list; Started brings the
 * objectives up to date, then calls Show. Show clears the list and draws it all again from the
 * objectives and from chosen, so every change of tab, pack or width ends in another Show, and
 * nothing drawn in the list outlives it. The claim button leads to Collect, which pays through
 * BoardObjectivesBoard and has the page redrawn.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the board expects this season: three objectives behind three tabs, and the reward of each that is met.</summary>
public sealed partial class ChallengesScene : SceneBaseBehavior, BackButtonInterface
{
    /// <summary>
    /// Worked out from an objective by StateOf whenever it is needed, and not stored, so it can't
    /// disagree with the objective.
    /// </summary>
    public enum RowState { Open, Ready, Collected, Missed }

    public const string Intro = "The board sets three objectives each season. Meet one and collect its bonus here.", Over = "Next season's objectives come when it starts.",
        NoBonus = "No bonus this season. New objectives come with the next one.";

    private const float Widest = 300, ListSide = 12, Side = 14, TabHeight = 67, TabPicture = 34, TabGap = 6, PartGap = 14, CaptionLine = 16, WordsLine = 15;

    private sealed class Choices
    {
        /// <summary>
        /// -1 means that nothing is chosen yet; Show then asks FirstTab.
        /// </summary>
        public int tab = -1;
        /// <summary>
        /// Whether the strip with the contents of the fans' pack is unfolded. Pick folds it again
        /// when the tab changes.
        /// </summary>
        public bool packOpen;
    }

    private readonly Choices chosen = Scene.Kept(() => new Choices());
    private Node list = null!;
    /// <summary>
    /// The width of the last drawing. Tabs and Page measure with it, and LateStep compares it with
    /// the present one.
    /// </summary>
    private float wide;

    public static void Register() => Pages.Register(Scene.CHALLENGES.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.CHALLENGES.name, Palette.Page);
        TopBannerPrefab.Add(column);
        FootBar.Add(column);
        // The list must be set here, before the scene starts, because Show and ListWidth use it
        // without a check.
        root.Add(new ChallengesScene { list = PageList.Add(column).Node });
        return root;
    });

    protected override string getAssistantOverlayText() => CoachTips.Objectives(game, Assistant.BOARD_OBJECTIVES);

    public void onClickBack() => unloadActiveScene();

    protected override void Started()
    {
        base.Started();
        var board = game.boardObjectives;
        // The set has to exist before it is refreshed. A save is asked for only when the set has
        // changed or the page is seen for the first time.
        bool changed = board.EnsureSet(game);
        board.Refresh(game, false);
        if (!board.seen) (board.seen, changed) = (true, true);
        if (changed) SaveGameCheckpoint.yesPleaseSave = true;
        Show();
    }

    /// <summary>
    /// Everything is placed by numbers, so a new width needs a new drawing. Show stores the width
    /// it used, which stops this from drawing again until the width moves by more than half a unit.
    /// </summary>
    protected override void LateStep() { if (MathF.Abs(ListWidth - wide) > .5f) Show(); }

    /// <summary>
    /// A list 320 wide gives 296, one 400 wide stops at 300.
    /// </summary>
    private float ListWidth => MathF.Min(Widest, list.Width - 2 * ListSide);

    // ---- which, and what is said --------------------------------------------------------------------

    public static RowState StateOf(BoardObjective o) => o switch
    {
        { claimed: true } => RowState.Collected,
        { result: BoardObjectives.MET } => RowState.Ready,
        { result: BoardObjectives.MISSED } => RowState.Missed,
        _ => RowState.Open,
    };

    /// <summary>The first reward that waits, else the first objective.</summary>
    public static int FirstTab(List<BoardObjective> objectives) => Math.Max(0, objectives.FindIndex(o => StateOf(o) == RowState.Ready));

    /// <summary>
    /// An empty string means that no line is drawn. After the season the answer depends on whether
    /// every objective was missed. During it, only the introduction can appear, and only until the
    /// first league fixture of the player's team lies behind nextGame.
    /// </summary>
    public static string SayLine(List<BoardObjective> objectives, bool over)
    {
        if (objectives.Count == 0) return "";
        if (over) return objectives.TrueForAll(o => StateOf(o) == RowState.Missed) ? NoBonus : Over;
        // The first crowd is an objective of the first season alone.
        return objectives.Exists(o => o.kind == "first-crowd") && GameManager.currentSeason is { } season
            && !BoardObjectives.LeagueFixtures(season, GameManager.career.playerTeam).Exists(fixture => fixture.matchNumber < season.nextGame) ? Intro : "";
    }

    public void Pick(int index)
    {
        // A tap on the open tab changes nothing, so an unfolded pack stays as it is.
        if (index == chosen.tab) return;
        (chosen.tab, chosen.packOpen) = (index, false);
        Show();
    }

    // ---- drawing ------------------------------------------------------------------------------------

    public void Show()
    {
        list.Clear();
        // Must be set before Tabs and Page, which divide this width.
        wide = ListWidth;
        var column = list.Get<ColumnGroup>()!;
        // Equal padding centres the content: a list of 400 with 300 in use leaves 50 on either
        // side.
        float beside = (list.Width - wide) / 2;
        column.Padding = column.Padding with { left = beside, right = beside };
        var board = game.boardObjectives;
        // Objectives of another season count as none; the page then stays empty, since SayLine has
        // nothing to say either.
        var objectives = board.IsFor(GameManager.currentSeason) ? board.current : [];
        if (SayLine(objectives, game.isSeasonComplete()) is { Length: > 0 } says)
        {
            var words = SuperOverDraw.Label("say", list, says, 12, BoardObjectivesBoard.Muted, Align.UpperCentre);
            words.Node.Add(new LayoutItem { PreferredHeight = SuperOverDraw.Height(words, wide) });
        }
        if (objectives.Count == 0) return;
        // Also catches a kept index that is too high for the present list.
        if (chosen.tab < 0 || chosen.tab >= objectives.Count) chosen.tab = FirstTab(objectives);
        Tabs(objectives);
        Page(objectives[chosen.tab]);
    }

    /// <summary>
    /// The least height equals the preferred one, so the layout has no reason to squeeze a card
    /// whose content is placed by hand. Page passes 0 and sets the real height at its end.
    /// </summary>
    private Node Card(string name, float height)
    {
        var card = new Node(name, list);
        card.Add(new LayoutItem { PreferredHeight = height, LeastHeight = height });
        return card;
    }

    private void Tabs(List<BoardObjective> objectives)
    {
        var card = Card("tabs", TabHeight);
        // Three tabs in 300 get (300 - 12) / 3 = 96 each.
        float each = (wide - TabGap * (objectives.Count - 1)) / objectives.Count;
        for (int i = 0; i < objectives.Count; i++)
        {
            // The tap handler needs its own copy of the index: the loop shares one i, which would
            // have moved past the last tab by the time of a tap.
            var (o, index) = (objectives[i], i);
            var state = StateOf(o);
            var tab = SuperOverDraw.Fill(BoardObjectivesBoard.TabName(o) + " tab", card, Color.White, (each + TabGap) * i, 0, each, TabHeight);
            tab.TakesTaps = true;
            var box = SuperOverDraw.Place(new("picture", tab.Node), (each - TabPicture) / 2, 7, TabPicture, TabPicture);
            // Art shrinks a picture to .74 of the size it is given, so dividing first brings it
            // back to 34. A rival's crest has other shares and comes out at about 37 by 32.
            var art = BoardObjectivesBoard.Art(box, o, TabPicture / .74f);
            if (state is RowState.Collected or RowState.Missed)
            {
                // Multiplied rather than set, so that a picture without a sprite, which is fully
                // clear, stays clear.
                art.Color = art.Color.WithAlpha(art.Color.a * BoardObjectivesBoard.MissedReward);
                BoardObjectivesBoard.Mark(box, state == RowState.Collected, 23, 22, 14);
            }
            if (state == RowState.Ready)
                SuperOverDraw.Label("due", SuperOverDraw.Disc("due", box, 32, 4, 16, BoardObjectivesBoard.Gold).Node, "!", 12, Palette.Ink, Align.MiddleCentre).Node.Fill();
            var name = SuperOverDraw.Label("name", tab.Node, BoardObjectivesBoard.TabName(o), 12, Color.White, Align.MiddleCentre);
            SuperOverDraw.Place(name.Node, 0, 45, each, WordsLine);
            ChosenLook.Paint(tab, i == chosen.tab, name);
            tab.Node.Add(new SButton { Target = tab }).OnClick(() => Pick(index));
        }
    }

    /// <summary>Caption, content, rule: three times from above to below.</summary>
    private void Page(BoardObjective o)
    {
        // The status supplies the pill, the picture and the words; the state decides about the
        // reward and the button. From here on y is the lower end of what has been drawn, and each
        // helper returns the next one.
        var (status, state) = (BoardObjectiveStatus.Of(game, o), StateOf(o));
        var card = Card("page", 0);
        card.Add(new Image { Color = Palette.Card, TakesTaps = false });
        float inner = wide - 2 * Side;

        float y = Caption(card, "THE BOARD EXPECTS", PartGap);
        var title = SuperOverDraw.Label("title", card, o.title, 14, state == RowState.Missed ? BoardObjectivesBoard.Muted : Color.White, Align.UpperLeft);
        // The height must be measured at the very width used for placing, or the rule below would
        // cut into the title or stand too far off.
        float even = title.EvenWidth(inner), tall = title.HeightAt(even);
        SuperOverDraw.Place(title.Node, Side, y, even, tall);
        y = Rule(card, y + tall);

        // Drawn before y moves on, so that the pill shares the caption's line at its right end.
        Pill(card, inner + Side, y, status.tone);
        y = Caption(card, "WHERE WE STAND", y);
        float drawn = DrawPicture(card, status, Side, y, inner);
        // A status without a picture returns 0 and must not leave a gap.
        if (drawn > 0) y += drawn + 8;
        if (!string.IsNullOrEmpty(status.words))
        {
            var words = SuperOverDraw.Label("words", card, status.words, 12, BoardObjectivesBoard.Muted, Align.UpperLeft);
            SuperOverDraw.Place(words.Node, Side, y, inner, words.HeightAt(inner));
            y += words.HeightAt(inner);
        }
        y = Rule(card, y);

        y = Caption(card, state switch { RowState.Collected => "COLLECTED", RowState.Missed => "WAS AT STAKE", _ => "AT STAKE" }, y);
        y += Stake(card, o, state, y, inner);
        if (state == RowState.Ready)
        {
            var claim = SlabLayout.Create(card, "claim_button", "Claim", SlabButton.Size.Regular, SlabLayout.Role.Go, null);
            claim.OnClick(() =>
            {
                // Switched off first, so that a second tap can't start another claim. Once Collect
                // finds the reward ready, it redraws the page, and a reward that still waits gets
                // a fresh button.
                claim.Interactable = false;
                Collect(o, claim.Node);
            });
            SuperOverDraw.Place(claim.Node, Side, y + 12, inner, claim.Node.Height);
            ChallengeMotion.Add(claim.Node, ChallengeMotion.Kind.Breathe);
            y += 12 + claim.Node.Height;
        }
        // Only now is the height known; it replaces the 0 given to Card.
        var item = card.Get<LayoutItem>()!;
        (item.PreferredHeight, item.LeastHeight) = (y + PartGap, y + PartGap);
    }

    /// <summary>
    /// Returns where the content starts: 16 for the line and 8 of space.
    /// </summary>
    private float Caption(Node card, string words, float y)
    {
        SuperOverDraw.Place(SuperOverDraw.Line("caption", card, words, 10, BoardObjectivesBoard.Faint, Align.MiddleLeft).Node, Side, y, wide - 2 * Side, CaptionLine);
        return y + CaptionLine + 8;
    }

    /// <summary>
    /// The space is 14 above the line and 14 below it, so the next part starts 28 further down.
    /// </summary>
    private float Rule(Node card, float y)
    {
        SuperOverDraw.Fill("rule", card, Palette.Rule, Side, y + PartGap, wide - 2 * Side, 1);
        return y + 2 * PartGap;
    }

    /// <summary>
    /// Hangs from its right edge and grows to the left with its word. A tone without a word here
    /// draws nothing.
    /// </summary>
    private void Pill(Node card, float right, float y, BoardObjectiveStatus.Tone tone)
    {
        var (word, fill, ink) = tone switch
        {
            BoardObjectiveStatus.Tone.OnTrack => ("ON TRACK", BoardObjectivesBoard.Green, Color.White),
            BoardObjectiveStatus.Tone.AtRisk => ("AT RISK", BoardObjectivesBoard.Gold, Palette.Ink),
            BoardObjectiveStatus.Tone.Done or BoardObjectiveStatus.Tone.Collected => ("MET", BoardObjectivesBoard.Green, Color.White),
            BoardObjectiveStatus.Tone.Missed => ("MISSED", BoardObjectivesBoard.CrossRed, Color.White),
            _ => ("", default, default),
        };
        if (word.Length == 0) return;
        // The pill's width depends on the measured text, so the words are made on the card first
        // and moved into the pill once it exists, which also puts them on top of its fill.
        var words = SuperOverDraw.Line("words", card, word, 10, ink, Align.MiddleCentre);
        float across = MathF.Ceiling(words.TextWidth) + 12;
        var pill = SuperOverDraw.Fill("pill", card, fill, right - across, y, across, CaptionLine).Node;
        words.Node.SetParent(pill, keepPlace: false);
        words.Node.Fill();
    }

    // ---- rewards ------------------------------------------------------------------------------------

    private float Stake(Node card, BoardObjective o, RowState state, float y, float inner)
    {
        const float PICTURE = 40, GAP = 12;
        var board = game.boardObjectives;
        // Collected and missed rewards are both greyed and faded; the tick or the line through the
        // amount tells them apart.
        bool gone = state is RowState.Collected or RowState.Missed;
        var reward = SuperOverDraw.Place(new("reward", card), Side, y, inner, PICTURE);
        var art = SuperOverDraw.Place(new("art", reward), 0, 0, PICTURE, PICTURE);
        var (amount, below, path) = o.slot switch
        {
            BoardRules.League => (utils.getMoneyForDisplay(board.CashOf(o)), "", DailyBonusWords.CashArt(board.CashOf(o))),
            BoardRules.Fans => (BannerPlayerAttributesConfig.Title(board.PackFor(o).attribute), "Attribute pack", ""),
            _ => ("× 1", "Wheel of Fortune", "investments/wheel_circle"),
        };
        AttributeBadge? pack = null;
        // A tap on the badge folds its contents out or in. The badge itself is replaced by that
        // redraw, which is why the choice is kept in chosen.
        if (o.slot == BoardRules.Fans) pack = AttributeBadge.CreatePack(art, board.PackFor(o).attribute, PICTURE - 4, () => { chosen.packOpen = !chosen.packOpen; Show(); });
        else art.Add(new Image { Sprite = Resources.Sprite(path), KeepAspect = true, TakesTaps = false });
        if (gone)
        {
            Greyed.Set(art, true);
            art.Add(new FadeGroup { Opacity = BoardObjectivesBoard.MissedReward });
        }

        var ink = gone ? BoardObjectivesBoard.Faint : o.slot == BoardRules.League ? BoardObjectivesBoard.Good : Color.White;
        var words = SuperOverDraw.Name("amount", reward, amount, o.slot == BoardRules.Fans ? 14 : 18, ink, Align.MiddleLeft);
        // A collected reward gives up 28 at the right for its tick: 20 for the disc and 8 of
        // space. With an inner width of 272 the text has 220, or 192 beside a tick.
        float left = PICTURE + GAP, room = inner - left - (state == RowState.Collected ? 28 : 0), tall = below.Length > 0 ? 22 : PICTURE;
        SuperOverDraw.Place(words.Node, left, below.Length > 0 ? 2 : 0, room, tall);
        if (below.Length > 0)
            SuperOverDraw.Place(SuperOverDraw.Line("what", reward, below, 12, gone ? BoardObjectivesBoard.Faint : BoardObjectivesBoard.Muted, Align.MiddleLeft).Node, left, 23, room, WordsLine);
        // The line goes through the middle of the amount: at 13 when it is 22 high and starts at
        // 2, else at half the picture. It ends with the text, or with the room if the text is
        // longer.
        if (state == RowState.Missed) SuperOverDraw.Fill("struck", reward, BoardObjectivesBoard.Faint, left, below.Length > 0 ? 13 : PICTURE / 2, MathF.Min(room, words.TextWidth), 1);
        if (state == RowState.Collected) BoardObjectivesBoard.Mark(reward, good: true, inner - 20, 10, 20);
        // A tap on the pack's name shows what it gives, too.
        pack?.Reach(2, GAP + MathF.Min(room, words.TextWidth), 4, 4);
        // Only the fans' reward has a badge, so an unfolded pack can add height only there: 3 of
        // space and whatever the strip takes.
        if (pack == null || !chosen.packOpen) return PICTURE;
        return PICTURE + 3 + AttributeStrip.BuildOffered(AttributeStrip.Root(card, Side, y + PICTURE + 3), board.PackFor(o).attribute, inner, PICTURE / 2, AttributeStrip.ThisPack);
    }

    public void Collect(BoardObjective o, Node? button)
    {
        // Asks the objective itself, so a late call for a reward already collected pays nothing.
        if (StateOf(o) != RowState.Ready) return;
        // The pack is paid only after a player has been picked. Drawing the page now replaces the
        // button that was switched off, so the player can try again if he picks nobody.
        if (o.slot == BoardRules.Fans) { BoardObjectivesBoard.PickPlayerForPack(Node, o); Show(); return; }
        // The button goes as soon as it has paid.
        var place = button?.PointIn(Node, button.Rect.Centre) - Node.Rect.Centre;
        // Claim runs this callback only after paying. Where the button stood is worked out
        // beforehand, because Show removes it. The sparks hang on the scene's node and not in the
        // list, so a later Show leaves them alone; without a button there are none.
        bool paid = BoardObjectivesBoard.Claim(Node, o, () =>
        {
            Show();
            if (place is { } at) new Node("sparkle", Node) { Size = new(Sparkle.Side), Position = at }.Add<Sparkle>();
        });
        // Nothing was paid and the callback did not run, so the switched-off button still has to
        // be replaced.
        if (!paid) Show();
    }

    /// <summary>One second of sparks.</summary>
    private sealed class Sparkle : Component
    {
        public const float Side = 120;
        private const int Frames = 60, PerSecond = 60;

        private readonly Image picture = new() { TakesTaps = false };
        private double passed;

        protected override void Created() => Node.Add(picture);

        protected override void Step()
        {
            // The picture follows the time passed and not the number of steps, so slow frames skip
            // pictures instead of stretching the second. At 0 it is picture 1, at half a second
            // 31; at one second it would be 61, and the node is destroyed.
            int frame = (int)(passed * PerSecond) + 1;
            passed += StageClock.RealDelta;
            if (frame > Frames) Node.Destroy(); else picture.Sprite = Prefabs.loadSprite($"animation_sprites/explosion/burst{frame:0000}");
        }
    }
}
