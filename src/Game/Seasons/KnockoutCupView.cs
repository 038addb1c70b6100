/*
 * Shows one cup as a scrolling column and handles what the player does on it. Create makes the
 * empty nodes, and Show must follow before anything else, as it sets the cup, the user's team and
 * the choices the rest reads. Show, MakeTheDraw and Select change that state, then call Rebuild to
 * lay out all nodes from it and Play to animate them. LateStep moves the animation on and lays the
 * page out again when its parent's width changes.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A cup as one column: where the user's club stands, the road of its rounds, and the chosen round with its ties. Every
/// change lays the whole column out anew. The card above stands in KnockoutCupView.Hero.cs, the road in .Road.cs, the
/// rounds in .Rounds.cs, the groups of the Champions League in .Groups.cs.
/// </summary>
public sealed partial class KnockoutCupView : Component
{
    /// <summary>The group stage as the chosen stop.</summary>
    public const int GroupStage = -1;

    private const float Side = 18, BlockGap = 10, Top = 11.5f;
    private const string CupTrophy = "Calendar/Trophies/knockout-cup", ChampionsTrophy = "Calendar/Trophies/champions-cup";

    private static readonly Color Muted = VornColor.TEXT_MUTED, Faint = VornColor.TEXT_FAINT, Gold = VornColor.GOLD, WinText = VornColor.TEXT_GOOD,
        Done = VornColor.GREEN, Lost = VornColor.TEXT_BAD, HatFill = Color.Bytes(42, 43, 43);

    private readonly List<Node> said = [];
    private Node content = null!;
    private KnockoutCup? cup;
    private Team user = null!;
    private KnockoutCupRules.Block[][]? format;
    /// <summary>
    /// Number of clubs per round, indexed by round; empty when the cup has no known format.
    /// </summary>
    private List<int> fields = [];
    private Action<Scorecard> onScorecard = null!;
    private bool champions, firstCup;
    private float columnWidth = YouthAcademyUIFactory.DesignWidth;
    /// <summary>
    /// Handles to the nodes of the current layout. Rebuild replaces the object, so nothing read
    /// from it before a Rebuild fits the page afterwards.
    /// </summary>
    private CupPageMotion.Parts parts = new();
    /// <summary>
    /// Null when nothing is moving. It works on the parts it was started with, so each Rebuild must
    /// be followed by a new motion or null.
    /// </summary>
    private CupPageMotion? motion;

    private sealed class Choices
    {
        public int round, group;
        public bool welcoming;
    }

    /// <summary>
    /// Null until Show has run, so SelectedRound and Welcoming can't be read before that.
    /// </summary>
    private Choices chosen = null!;

    public int SelectedRound => chosen.round;

    /// <summary>The draw is still to be made.</summary>
    public bool Welcoming => chosen.welcoming;

    /// <summary>
    /// Follows columnWidth, not the node, so columnWidth must be up to date before any layout
    /// starts.
    /// </summary>
    private float Inner => columnWidth - 2 * Side;

    private float ParentWidth => YouthAcademyUIFactory.ColumnWidth(Node.Parent?.Width ?? 0);

    /// <summary>A finished run's last tie, whose scorecard the card above offers.</summary>
    private KnockoutCupTie? CardTie => (cup!.didUserWin || cup.isUserOut) && cup.userTie(cup.userLastRound) is { isPlayed: true } tie ? tie : null;

    public static KnockoutCupView Create(Node parent)
    {
        var root = new Node("Knockout Cup", parent) { AnchorMin = new(.5f, 0), AnchorMax = new(.5f, 1), Growth = new(YouthAcademyUIFactory.ColumnWidth(parent.Width), 0), Position = default };
        var window = new Node("List", root).Fill();
        // Anchored and pivoted at the top, so the content grows downwards when Rebuild sets its
        // height.
        var content = new Node("Content", window) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = default, Position = default };
        PageList.Scroll(window, content);
        return root.Add(new KnockoutCupView { content = content });
    }

    /// <param name="openRound">Another number than a round's opens on the one that matters now.</param>
    /// <param name="beforeTheDraw">The player makes the draw here.</param>
    /// <param name="first">It is his first knockout cup.</param>
    public void Show(KnockoutCup? knockoutCup, Team userTeam, int openRound, Action<Scorecard> scorecard, CupPageMotion.Kind opening, bool beforeTheDraw, bool first)
    {
        (cup, user, onScorecard) = (knockoutCup, userTeam, scorecard);
        (firstCup, champions) = (cup != null && first, cup is { championsLeague: true });
        if (champions) (season, fields) = (GameManager.currentSeason, [8, 4, 2]);
        else if (cup != null)
        {
            format = FormatOf(cup);
            fields = format == null ? [] : KnockoutCupRules.Fields(format, SizesOf(cup));
        }
        // Without a cup the defaults will do, as Rebuild then shows only the empty card. The draw
        // is offered only if the user has a pending tie, and then on the round of that tie,
        // whatever openRound says.
        chosen = Scene.Kept(() => cup == null ? new() : champions ? OpenChampions(openRound, beforeTheDraw)
            : beforeTheDraw && cup.userPendingTie != null ? new() { welcoming = true, round = cup.userLastRound }
            : new() { round = RoundToOpen(openRound) });
        Rebuild();
        // While the draw is still to be made there is nothing drawn to reveal, so a Draw opening
        // becomes Arrive; MakeTheDraw plays the real one.
        Play(opening == CupPageMotion.Kind.Draw && Welcoming ? CupPageMotion.Kind.Arrive : opening);
    }

    /// <summary>
    /// Out of range, it falls back on the user's last round if he won or is still in, then on the
    /// final of a finished cup, then on the current round. So a user who went out in round 1 of a
    /// cup now in round 3 sees round 3.
    /// </summary>
    private int RoundToOpen(int wanted) => wanted >= 0 && wanted < cup!.roundCount ? wanted
        : cup!.didUserWin || cup.userLastRound >= 0 && !cup.isUserOut ? cup.userLastRound : cup.isFinished ? cup.roundCount - 1 : cup.currentRoundIndex;

    public static KnockoutCupRules.Block[][]? FormatOf(KnockoutCup cup) => KnockoutCupRules.FormatFor(SizesOf(cup));

    /// <summary>
    /// Entry 0 is division 1: clubs in divisions 1, 1 and 3 give [2, 0, 1]. A cup without clubs
    /// gives an empty list, where Max alone would throw.
    /// </summary>
    private static List<int> SizesOf(KnockoutCup cup) =>
        [.. Enumerable.Range(1, cup.clubs.Select(club => club.division).DefaultIfEmpty(0).Max()).Select(division => cup.clubs.Count(club => club.division == division))];

    /// <summary>
    /// The order matters: the Champions League is asked about first, and then the bottom division,
    /// whose number equals the number of divisions.
    /// </summary>
    public static string EmptyWhen(Game? game) => game?.currentSeason is not { } season ? "Your first cup starts next season."
        : season.isChampionsLeague() ? "The cup is back next season."
        : season.division.divisonNumber >= game.seasonManager.divisions.Count ? "Win promotion to enter next season."
        : "Your first cup starts next season.";

    // ---- what the player does -----------------------------------------------------------------------------------------

    public void MakeTheDraw()
    {
        // A second press does nothing, as the first has already ended the welcome.
        if (!Welcoming) return;
        // Only the Champions League draw is recorded in the cup, and a save asked for with it. In
        // another cup the ties are there already and the draw merely uncovers them.
        if (champions) cup!.groupsDrawn = SaveGameCheckpoint.yesPleaseSave = true;
        (chosen.welcoming, justDrawn) = (false, champions);
        Rebuild();
        Play(CupPageMotion.Kind.Draw);
    }

    public void Select(int round)
    {
        if (round == SelectedRound) return;
        // Must be read before Rebuild, which replaces parts and with it the old pill's place. It
        // is null when no stop was marked.
        Rect? from = parts.pill == null ? null : parts.pillAt;
        (chosen.round, justDrawn) = (round, false);
        Rebuild();
        Play(CupPageMotion.Kind.Select, from);
    }

    // ---- layout -----------------------------------------------------------------------------------------------------------

    private void Rebuild()
    {
        // Speech is stopped while its nodes still exist; Clear removes them just after.
        SpeechRow.Stop(said);
        said.Clear();
        content.Clear();
        // Comes before any drawing, since Inner and thereby every width below derives from it.
        Node.Width = columnWidth = ParentWidth;
        parts = new() { content = content };
        float y = Top;
        if (cup == null) y += EmptyListCard.ShowAt(content, Side, y, Inner, CupTrophy, "No cup this season", EmptyWhen(GameManager.currentGame)).Height;
        else
        {
            // Each block draws itself at y and returns its height, so a block that grows pushes
            // down those after it.
            y += Hero(y) + BlockGap;
            y += (champions ? ChampionsRoad(y) : Road(y)) + BlockGap;
            // The group panel also stands in while the Champions League draw is pending, whichever
            // round is selected.
            y += (champions && (Welcoming || SelectedRound == GroupStage) ? GroupStagePanel(y) : RoundPanel(y)) + 12;
        }
        // The content must be as tall as the blocks, or scrolling would end in the wrong place.
        content.Height = y;
    }

    /// <summary>
    /// With reduced motion nothing is started, and the page simply stands as Rebuild left it.
    /// </summary>
    private void Play(CupPageMotion.Kind kind, Rect? from = null) => motion = ReducedMotion.Enabled ? null : CupPageMotion.Play(parts, kind, from, Palette.Card, Palette.Action, Palette.Chosen, Palette.Cell);

    protected override void LateStep()
    {
        // Caps one step, so a slow frame doesn't skip the animation: a frame of half a second
        // moves it on by only about .067 s.
        const float longest = 1 / 15f;
        // Differences up to half a unit are ignored, so rounding doesn't cause a new layout every
        // frame.
        if (MathF.Abs(ParentWidth - columnWidth) > .5f)
        {
            // Kind and clock are taken before the layout is replaced. No motion counts as Select,
            // which isn't resumed below: its starting place was measured in the old width.
            var (kind, clock) = (motion?.Playing ?? CupPageMotion.Kind.Select, motion?.Clock ?? 0);
            Rebuild();
            motion = null;
            if (kind != CupPageMotion.Kind.Select)
            {
                Play(kind);
                // Puts the new motion at the moment the old one had reached, so a resize doesn't
                // start it over.
                motion?.Show(clock);
            }
        }
        if (motion?.Step(MathF.Min((float)StageClock.RealDelta, longest)) == true) motion = null;
    }

    protected override void Destroyed() => SpeechRow.Stop(said);

    // ---- pieces ----------------------------------------------------------------------------------------------------------

    /// <summary>A line that shrinks and is cut where its place is too narrow.</summary>
    private static Label Line(string name, Node parent, string text, int size, Color colour, Align align, float x, float y, float w, float h)
    {
        var label = SuperOverDraw.Words(name, parent, text, size, colour, align, x, y, w, h);
        if (label.TextWidth > w) YouthAcademyUIFactory.FitLine(label, w);
        return label;
    }

    /// <summary>A club's name in a list; the user's has its tag where there is room for both.</summary>
    private void ClubName(Node row, Team team, bool away, float x, float wide, float height)
    {
        const float tag = 32;
        string club = ClubShortName.Of(team);
        // The tag is given up if the name wouldn't fit beside it even one text size smaller. With
        // a width of 104, the name must fit in 72.
        bool marked = team == user && wide - tag >= Typesetter.Width(club, TextSize.StepBelow(12));
        float room = marked ? wide - tag : wide;
        // For an away club the room is taken from the left: at x 0 with width 104 the name fills
        // 32 to 104 and the tag goes before it.
        var name = Line("Name", row, club, 12, Color.White, away ? Align.MiddleRight : Align.MiddleLeft, away ? x + wide - room : x, 0, room, height);
        if (marked) _ = away ? YourClubMark.TagBefore(name) : YourClubMark.TagAfter(name);
    }

    /// <summary>
    /// A missing sprite is drawn clear, so the node keeps its place and size without showing a
    /// blank box.
    /// </summary>
    private static Node Picture(string name, Node parent, Sprite? sprite, float x, float y, float w, float h) =>
        new Node(name, parent).Place(x, y, w, h).Add(new Image { Sprite = sprite, KeepAspect = true, Color = sprite == null ? Color.Clear : Color.White, TakesTaps = false }).Node;

    private static void Tap(Node node, Action action)
    {
        // The button needs an image to catch taps. One already on the node is reused, otherwise a
        // clear one is added that changes nothing to the eye.
        var area = node.Get<Image>() ?? node.Add(new Image { Color = Color.Clear });
        area.TakesTaps = true;
        node.Add(new SButton { Target = area, ShowsStates = false }).OnClick(action);
    }

    /// <summary>"YOU" on a fill, about a middle.</summary>
    private static Node[] YouTag(Node parent, Color fill, float middle, float y)
    {
        float wide = MathF.Ceiling(Typesetter.Width(YourClubMark.Word, 10)) + 8;
        var box = SuperOverDraw.Fill("You fill", parent, fill, middle - wide / 2, y, wide, YourClubMark.TagHeight).Node;
        return [box, Line("You", parent, YourClubMark.Word, 10, Color.White, Align.MiddleCentre, middle - wide / 2, y, wide, YourClubMark.TagHeight).Node];
    }
}
