/*
 * Shows the popup for a ground's first floodlights and remembers whether it is still owed. Owe
 * notes the stadium, ShowAfter waits and then calls Show, and Show clears the debt as it opens the
 * popup. Build lays out the panel, after which Step puts in the ground's picture once it is loaded
 * and calls Paint each frame until the last lamps are lit. Picture and light don't wait for each
 * other.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Night falls over the ground, and its new floodlights come on, one after another. A popup that the player didn't
/// wait for is owed to him, and comes when he next looks at his ground.
/// </summary>
public sealed class FloodlightsPopup : Overlay
{
    private const float PadTop = 18, PadSide = 12, PadBottom = 16, Gap = 10, ArtHeight = 120, TitleHeight = 22;

    /// <summary>The picture is larger than its window, which stands at these shares of what is left beside it.</summary>
    private const float ArtScale = 2.9f, ArtX = .62f, ArtY = .48f;

    // Milliseconds.
    private const float NightFrom = 400, NightIn = 1400, Lit = 3980;

    /// <summary>
    /// Static, so it outlives any one popup; Show and Leftovers.Forget clear it.
    /// </summary>
    private static Stadium? owed;

    /// <summary>
    /// Loading starts as soon as the popup is made, and Destroyed cancels it.
    /// </summary>
    private readonly LevelArt.Request groundLoad = ClubGround.LoadAsync(MatchTime.LightsFrom);
    private TextureView ground = null!;
    private CalendarNight.Layers night = null!;
    private Button great = null!;
    private double openedAt;
    private bool painted;

    static FloodlightsPopup() => Leftovers.Forget += () => owed = null;

    /// <summary>
    /// True only for the step that crosses LightsFrom: going from LightsFrom to the level above it
    /// gives false.
    /// </summary>
    public static bool PutsUpLights(int from, int to) => from < MatchTime.LightsFrom && to >= MatchTime.LightsFrom;

    public static void Owe(Stadium stadium) => owed = stadium;

    public static bool Owed(Stadium stadium) => owed == stadium;

    /// <summary>The club's first match under its own lights that is still to be played.</summary>
    public static MatchDayCalendarItem? FirstEvening(Game game)
    {
        // Null without a season or a club, and also when no evening match at home is left, as
        // MinBy gives null for an empty list.
        if (game.currentSeason is not { } season || game.playerTeam is not { } club) return null;
        // League fixtures count while they have no scorecard. The pending cup match joins after
        // that test, and OfType drops it where there is none.
        return season.getPlayerCalendar(club).Where(fixture => season.getScorecardForMatchDay(fixture.matchNumber) == null)
            .Append(game.knockoutCupManager?.userPendingFixture).OfType<MatchDayCalendarItem>()
            .Where(fixture => fixture.homeTeam == club && MatchTime.Of(fixture) is MatchTime.Time.DayNight or MatchTime.Time.Night)
            .MinBy(fixture => fixture.dateTime);
    }

    /// <summary>
    /// Without a fixture the line is asked for as for a day match.
    /// </summary>
    public static string LineFor(Game game, MatchDayCalendarItem? first) => MatchTimeWords.FloodlightsLine(first == null ? MatchTime.Time.Day : MatchTime.Of(first),
        first == null ? "" : CalendarWords.DatedMatch(first.dateTime, first.awayTeam), game.playerTeam?.location?.town ?? "");

    /// <param name="host">When it goes first, the popup stays owed.</param>
    public static void ShowAfter(ProjectBaseBehavior host, double seconds) => host.Run(ShowLater(host, seconds));

    private static IEnumerator ShowLater(ProjectBaseBehavior host, double seconds)
    {
        // The fixture is looked up after the wait, so the line names the match that is next by
        // then.
        yield return Wait.RealSeconds(seconds);
        Show(host.canvas, LineFor(host.game, FirstEvening(host.game))).WaitToBeSeen();
    }

    public static FloodlightsPopup Show(Node canvas, string line)
    {
        owed = null;
        var popup = new Node("floodlights_popup", canvas).Fill().Add<FloodlightsPopup>();
        popup.Node.Add(new Image { Color = SuperOverDraw.Dim });
        // With reduced motion the time passed is infinite, so the first Paint shows full night and
        // ends the animation.
        popup.openedAt = ReducedMotion.Enabled ? double.NegativeInfinity : MotionClock.Now;
        popup.MakePanel(() => popup.Build(line));
        return popup;
    }

    private void Build(string line)
    {
        // y runs down the panel as parts are placed: the picture at 18, the title at 18 + 120 + 10
        // = 148, the line at 148 + 22 + 10 = 180. The line's height is measured because its text
        // varies, and button and panel follow from it.
        float wide = PopupWidth.For(Node.Parent), inner = wide - 2 * PadSide, y = PadTop;
        var panel = PopupTemplates.Framed(Node);

        var picture = SuperOverDraw.Fill("picture", panel, Color.Hex("#1D2A1D"), PadSide, y, inner, ArtHeight).Node;
        picture.Add<RectClip>();
        ground = new Node("ground", picture).Fill().Add(new TextureView { Color = Color.Clear, TakesTaps = false });
        night = CalendarNight.Over(picture, inner, ArtHeight, MatchTime.Time.Night, championsLeague: false, ground: true)!;
        y += ArtHeight + Gap;
        title = SuperOverDraw.Words("title", panel, MatchTimeWords.FloodlightsTitle, 18, VornColor.TEXT_GOOD, Align.MiddleCentre);
        title.Node.Place(PadSide, y, inner, TitleHeight);
        y += TitleHeight + Gap;
        overlayText = SuperOverDraw.Label("line", panel, line, 12, Color.White, Align.UpperCentre);
        float height = SuperOverDraw.Height(overlayText, inner);
        overlayText.Node.Place(PadSide, y, inner, height);
        y += height + 14;

        great = SlabLayout.Create(panel, "great_button", "Great", SlabButton.Size.Large, SlabLayout.Role.Go, () => Leave());
        float slab = MathF.Min(inner, great.Node.Width), tall = SlabButton.Height(SlabButton.Size.Large);
        great.Node.Place((wide - slab) / 2, y, slab, tall);
        panel.Size = new(wide, y + tall + PadBottom);
        PopupEntrance.Attach(Node);
        // Gives the night layers and lamps their opening opacity before the first Step.
        Paint();
    }

    protected override void Step()
    {
        // Asked apart from painted, since the picture may arrive after the lights are done.
        if (ground.Texture == null && groundLoad.texture is { } art) ShowGround(art);
        if (!painted) Paint();
    }

    private void ShowGround(Texture art)
    {
        // The window is a share of the texture. With 300 u inside, the picture is 870 wide; if it
        // is twice as wide as tall, it is 435 tall, and the window takes 1 / 2.9 = .34 of the
        // width and 120 / 435 = .28 of the height.
        float wide = ground.Node.Width * ArtScale, tall = wide * art.Height / art.Width, width = 1 / ArtScale, height = ArtHeight / tall;
        (ground.Texture, ground.Color, ground.Window) = (art, Color.White, new((1 - width) * ArtX, (1 - height) * (1 - ArtY), width, height));
    }

    private void Paint()
    {
        // Milliseconds since opening. Night runs from 400 to 1800, so it is half there at 1100.
        // Lit must not come before the last bank has stopped changing, or that bank would stay as
        // it was last painted.
        double t = (MotionClock.Now - openedAt) * 1000;
        night.sky.DrawOpacity = night.glow.DrawOpacity = (float)Math.Clamp((t - NightFrom) / NightIn, 0, 1);
        for (int i = 0; i < night.lamps.Length; i++) night.lamps[i].DrawOpacity = MatchLights.BankAt(i, t);
        painted = t >= Lit;
    }

    public override Button AndroidBackWayOut() => great;

    protected override void Destroyed() => groundLoad.Cancel();
}
