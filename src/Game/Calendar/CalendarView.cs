/*
 * Holds the page's state and decides when it is built. Show, SwitchView and a new width go through
 * Rebuild, which clears the nodes, builds the chosen tab and places the list; SetArt replaces only
 * the hero's art. Step moves the slide, the flash and the landing by a capped time, and LateStep
 * compares the node's size with the one last used. Both do nothing until Show has supplied the
 * models. The drawing, measuring and easing helpers at the end serve the rest of the class.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The calendar's two tabs. The year has the next match on top, a track of all matches and a list of dated rows;
/// the career lists all seasons. Everything is built anew when the width or the ground's picture changes.
/// </summary>
public sealed partial class CalendarView : Component
{
    public enum ArtState { Loading, Ready, Missing }

    public static readonly Color PageColour = Color.Hex("#292B2A");

    private static readonly Color CardColour = Color.Hex("#333534"), CardDim = Color.Hex("#2F3130"), Flash = Color.Hex("#4E5F4F"),
        RingColour = Color.Hex("#4F524F"), LineDone = Color.Hex("#686C68"), LineAhead = Color.Hex("#3D403D"), Chevron = Color.Hex("#8D918D"),
        Muted = VornColor.TEXT_MUTED, Faint = VornColor.TEXT_FAINT, Good = VornColor.TEXT_GOOD, Bad = VornColor.TEXT_BAD, Gold = VornColor.GOLD,
        Green = VornColor.GREEN, NoResult = VornColor.FORM_NO_RESULT, Purple = VornColor.CHAMPIONS_PURPLE;

    /// <summary>
    /// The bands are built below each other: 44 + 186 + 39.8 puts the list's top at 269.8.
    /// </summary>
    private const float TabsHeight = 44, HeroHeight = 186, TrackHeight = 39.8f, GripLine = 30, ListTop = 2, ListEnd = 16;

    private CalendarSeasonModel season = null!;
    private CalendarCareerModel career = null!;
    public ArtState art { get; private set; }
    private Texture? stadium;
    private Action? onRetryArt;
    /// <summary>
    /// The node's size at the last build, which LateStep compares with the present one.
    /// </summary>
    private float wide, tall;

    private sealed class Choices { public bool career, folded; }

    private readonly Choices chosen = Scene.Kept(() => new Choices());
    private ScrollView list = null!;
    private readonly List<Row> rows = [];

    /// <summary>A row of the list.</summary>
    /// <param name="Card">None for a line without a card.</param>
    private sealed record Row(Node Node, Image? Card, Color Fill);

    public void Show(CalendarSeasonModel season, CalendarCareerModel career, bool landResult)
    {
        (this.season, this.career, slide, gripShown) = (season, career, new(!chosen.folded), !chosen.folded);
        // Has to be set before Rebuild, because BuildSeason and BuildTrack read it to choose the
        // row and the dot that move. With reduced motion the result is simply there.
        landing = landResult && !ReducedMotion.Enabled ? 0 : -1;
        Rebuild(keepScroll: false);
    }

    public void SetArt(ArtState state, Texture? picture, Action? again)
    {
        (art, stadium, onRetryArt) = (state, picture, again);
        // Without a hero on the page the values are only stored.
        if (hero == null) return;
        // The rest of the page stays, and with it a tap that is under way.
        heroArt.Destroy();
        DrawHero(hero);
        LayoutHero();
    }

    public void SwitchView(bool toCareer)
    {
        chosen.career = toCareer;
        Rebuild(keepScroll: false);
    }

    private void Rebuild(bool keepScroll)
    {
        // Read before Node.Clear takes the old list away.
        float? offset = keepScroll && list != null ? list.Offset : null;
        Node.Clear();
        // The rows and the fields reset below refer to nodes just cleared; a step that still used
        // them would work on nodes no longer on the page.
        rows.Clear();
        (hero, next, turning, flashing) = (null, null, null, null);
        (wide, tall) = (Node.Width, Node.Height);
        if (chosen.career) BuildCareer(); else BuildSeason();
        PlaceList(offset);
        // The grip that was being dragged is gone.
        if (slide.IsHeld) Slide(slide.Goal);
    }

    /// <param name="offset">None goes to the newest result.</param>
    private void PlaceList(float? offset)
    {
        list.Stop();
        // A kept offset wins. Otherwise the anchor row stands 20 below the list's top edge; the
        // career, and a season without an anchor, start at 0.
        list.Offset = offset ?? (chosen.career || season.AnchorRow < 0 ? 0 : Top(rows[season.AnchorRow]) - 20);
        ShowFade();
    }

    protected override void Step()
    {
        if (season == null) return;
        // A slow frame counts as .05 seconds at most; without the cap a pause of half a second
        // would swallow a whole turn of .45.
        float passed = MathF.Min((float)StageClock.RealDelta, .05f);
        StepSlide(passed);
        StepFlash(passed);
        StepLanding(passed);
    }

    protected override void LateStep()
    {
        if (season == null) return;
        // Widths are worked into the nodes, so a new one needs a rebuild, which places the list as
        // well. A new height only places the list again, at the newest result. Differences up to
        // .5 are ignored, so rounding doesn't cause rebuilds.
        if (MathF.Abs(Node.Width - wide) > .5f) { Rebuild(keepScroll: true); return; }
        if (MathF.Abs(Node.Height - tall) <= .5f) return;
        tall = Node.Height;
        PlaceList(null);
    }

    private void BuildSeason()
    {
        Tabs();
        BuildHero();
        BuildTrack();
        BuildList(TabsHeight + HeroHeight + TrackHeight);
        // Stays -1 when no result is arriving, and then no row index equals it.
        int lands = landing >= 0 && NewestResult() is >= 0 and var node ? season.Nodes[node].RowIndex : -1;
        // Has to be known before the first SeasonRow, as Fixture reads it. A single league match
        // without room takes the town from all of them.
        namesTowns = season.Rows.Where(row => row is { Opponent: not null, Knockout: false }).All(HasRoomForTown);
        for (int i = 0; i < season.Rows.Count; i++) SeasonRow(season.Rows[i], i == lands);
        Restack();
        // Comes after Restack because it may shrink the landing row back to its starting height,
        // and then stacks the rows again itself.
        PoseLanding();
        LayoutHero();
    }

    // ---- the tabs and the list ----------------------------------------------------------------------

    private void Tabs()
    {
        const float WIDTH = 110, APART = 113;
        // Two tabs of 110 with a gap of 3 are 223 wide and stand in the middle.
        float x = (wide - WIDTH - APART) / 2;
        Tab(season.Year.ToString(), x, !chosen.career, toCareer: false);
        Tab("All seasons", x + APART, chosen.career, toCareer: true);

        // The parameter chosen hides the field of that name. The chosen tab gets no action, so
        // tapping it doesn't rebuild the page.
        void Tab(string words, float left, bool chosen, bool toCareer)
        {
            var tab = SuperOverDraw.Fill(words + " tab", Node, chosen ? Palette.ChosenTab : Palette.Sunk, left, 6, WIDTH, 34);
            if (chosen) SuperOverDraw.Fill("chosen", tab.Node, Palette.Underline, 0, 31, WIDTH, 3);
            else Tap(tab, () => SwitchView(toCareer));
            Words("words", tab.Node, words, 12, Align.MiddleCentre, chosen ? Color.White : Faint, 8, 3, 94, 25);
        }
    }

    private Node fade = null!;

    private void BuildList(float top)
    {
        var window = new Node("list", Node).Fill(top: top);
        // Hung from the top edge, so Restack can change the height without moving the rows already
        // placed.
        var content = new Node("rows", window) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = default, Position = default };
        fade = new Node("top fade", window).PlaceFromCorner(0, 0, wide, 30);
        fade.Add(new TextureView { Texture = CalendarNight.Shade(PageColour, PageColour.WithAlpha(0)), TakesTaps = false });
        list = PageList.Scroll(window, content);
        // ShowFade uses both fade and list, so it is attached only when both are set.
        list.Changed += ShowFade;
    }

    private void ShowFade() => fade.On = list.Offset > 2;

    /// <summary>
    /// y runs upwards and rows have negative positions; the sign is turned to get the distance from
    /// the content's top.
    /// </summary>
    private static float Top(Row row) => -row.Node.Position.Y;

    /// <summary>Puts the rows below each other.</summary>
    private void Restack()
    {
        float y = ListTop;
        foreach (var row in rows)
        {
            row.Node.Position = row.Node.Position with { Y = -y };
            y += row.Node.Height;
        }
        // Three rows of 55 give 2 + 165 + 16 = 183. Whoever changes a row's height has to call
        // this again, or the rows overlap and the list's height is wrong.
        list.Content.Height = y + ListEnd;
    }

    // ---- drawing ------------------------------------------------------------------------------------

    private static Label Words(string name, Node parent, string? text, int size, Align align, Color colour, float x, float y, float w, float h, float spacing = 0)
    {
        var label = SuperOverDraw.WordsFromLeft(name, parent, text, size, colour, align, x, y, w, h);
        label.LetterSpacing = spacing;
        return label;
    }

    /// <summary>Words that follow others in a line; cut where they would pass its end.</summary>
    private static float Run(Node parent, float x, float y, string text, int size, Color colour, float spacing = .4f, float right = float.PositiveInfinity)
    {
        // The width starts at 0 because it is known only after cutting. The return value measures
        // the words that were kept, so the next run can start right behind them.
        var label = Words("run", parent, text, size, Align.MiddleLeft, colour, x, y, 0, 13.2f, spacing);
        label.FitTo(right - x);
        label.Node.Width = label.TextWidth + 2;
        return Wide(label.Text, size, spacing);
    }

    /// <summary>
    /// Null and empty text measure 0, so callers can add optional parts without a test.
    /// </summary>
    private static float Wide(string? text, int size, float spacing = .4f) => text is not { Length: > 0 } ? 0
        // A blank at the end counts, too: other words follow.
        : Typesetter.Set(text.Replace(' ', '\u00A0'), new TextStyle(size, false) { LetterSpacing = spacing }).Width;

    /// <summary>The size of a line that has to fit.</summary>
    private static int LineSize(float room, Func<int, float> widthAt) => widthAt(12) > room ? TextSize.StepBelow(12) : 12;

    private static Image Picture(string name, Node parent, Sprite? sprite, float x, float y, float w, float h, Color? tint = null)
    {
        var node = new Node(name, parent).PlaceFromCorner(x, y, w, h);
        // A missing sprite makes the image clear whatever the tint, so no plain box shows in its
        // place.
        return node.Add(new Image { Sprite = sprite, KeepAspect = true, TakesTaps = false, Color = sprite == null ? Color.Clear : tint ?? Color.White });
    }

    private static void Tap(Image target, Action action)
    {
        // Cards and pictures are made with TakesTaps off, so it has to be switched on here.
        target.TakesTaps = true;
        target.Node.Add(new SButton { Target = target, ShowsStates = false }).OnClick(action);
    }

    private static Label Shadowed(Label label)
    {
        label.Node.Add(new Shadow());
        return label;
    }

    private static void Arrow(Node card, float x, float y) => Words("arrow", card, "›", 16, Align.MiddleCentre, Chevron, x, y, 6, 16);

    /// <summary>
    /// Fast at first, then slowing: half the time gives .875 of the way.
    /// </summary>
    private static float OutCubic(float t) => 1 - MathF.Pow(1 - t, 3);

    /// <summary>
    /// Slow at both ends: .25 gives .0625, .5 gives .5 and .75 gives .9375.
    /// </summary>
    private static float InOutCubic(float t) => t < .5f ? 4 * t * t * t : 1 - MathF.Pow(2 - 2 * t, 3) / 2;

    /// <summary>
    /// Callers pass times from before the start or after the end; clamping holds the first or the
    /// last pose there.
    /// </summary>
    private static float Share(float t) => Math.Clamp(t, 0, 1);
}
