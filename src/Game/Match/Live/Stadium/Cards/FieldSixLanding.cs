using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Shows where a six came down: a framed close-up beside the field, on the side the ball went. It plans a landing
/// once for each ball, since planning remembers what was shown; while the card is up the match waits.
/// </summary>
public sealed partial class FieldSixLanding : ProjectBaseBehavior
{
    public sealed class Plan
    {
        public SixLandings.Landing landing = null!;
        public SixLandings.Tile tile = null!;
        public SixLandings.Frame frame;

        /// <summary>Shares of the flight: where the ball reaches the card, and where it was last clear of it.</summary>
        public float enters = 1, stop;

        /// <summary>The drawn flight has to end early.</summary>
        public bool isShort;
        public bool birds;

        /// <summary>Legal balls of the innings before this one.</summary>
        public int number;
        public int metres;

        /// <summary>Farther than every six of the match before it.</summary>
        public bool longest;
        public SixLandings.Score? score;
    }

    /// <summary>Seconds that the match waits beyond the card.</summary>
    public const float SPARE = .5f;

    /// <summary>Without a place that is known, a six came down this far out.</summary>
    private const float FAR_OUT = 240;

    private static SixLandings.Ground? ground;
    private static Dictionary<string, SixLandings.Tile>? tiles;

    private SixLandings.Place? lastPlace;
    private bool lastBirds;
    private int caughtSixes, pageLongest;

    // For whoever wants to see one landing.
    public SixLandings.Place? forcePlace { get; set; }

    /// <summary>Even where the ball's line leads nowhere near it.</summary>
    public bool forceAnywhere { get; set; }
    public bool? forceBirds { get; set; }

    public bool isShowing { get; private set; }
    public double goneBy { get; private set; }
    public SixLandings.Place? Showing { get; private set; }
    public bool holdsTheMatch => isShowing && StageClock.GameTime < goneBy;

    // ---- art ----------------------------------------------------------------------------------------

    public static string TilePath(string id) => StadiumArt.ROOT + "Landings/" + id;

    /// <summary>What stands around the field at a level, or none.</summary>
    public static SixLandings.Ground? GroundOf(int level)
    {
        if (ground?.level == level) return ground;
        var found = ArtObject.Read(StadiumArt.GroundPath("landings", level), SixLandings.ParseGround);
        if (found != null) ground = found;
        return found;
    }

    public static Dictionary<string, SixLandings.Tile>? Tiles() => tiles ??= ArtObject.Read(TilePath("tiles"), SixLandings.ParseTiles);

    /// <summary>Has the files read again; for tests that bring their own.</summary>
    public static void Forget() => (ground, tiles) = (null, null);

    // ---- planning -----------------------------------------------------------------------------------

    /// <summary>A six over the rope.</summary>
    /// <param name="line">The ball's direction on the field.</param>
    /// <param name="flown">Its point on the page at a share of its flight.</param>
    /// <param name="leaves">The share at which it leaves the picture.</param>
    /// <param name="middle">The field's middle on the page.</param>
    public Plan? PlanFor(StadiumView? view, Vector2 line, Func<float, Vector2> flown, float leaves, Vector2 middle, int number)
    {
        if (!Knows(view, out var ground, out var tiles)) return null;
        var candidates = SixLandings.Places(ground, line.X, line.Y);
        var landing = forcePlace is { } forced ? candidates.Find(one => one.place == forced) ?? (forceAnywhere ? Anyway(ground, forced, line) : null) : null;
        landing ??= SixLandings.Pick(candidates, lastPlace);
        if (landing == null || !tiles.TryGetValue(landing.tile, out var tile) || !CanShow(landing, tile)) return null;
        lastPlace = landing.place;
        bool birds = true;
        if (landing.place == SixLandings.Place.TREES) lastBirds = birds = forceBirds ?? !lastBirds;
        return Laid(view!, landing, tile, birds, flown, leaves, middle, SixLandings.Spot(ground, landing, line.X, line.Y), line, number);
    }

    /// <summary>A six that a spectator catches; every other one is shown.</summary>
    public Plan? PlanCatch(StadiumView? view, Vector2 at, Func<float, Vector2> flown, Vector2 middle, int number)
    {
        const SixLandings.Place CROWD = SixLandings.Place.CROWD;
        if (!Knows(view, out var ground, out var tiles) || forcePlace != null && forcePlace != CROWD) return null;
        int stand = SixLandings.StandAt(ground, at.X, at.Y);
        if (stand < 0 && forcePlace == CROWD && forceAnywhere && ground.stands.Count > 0) stand = (int)ground.stands[0][2];
        var landing = new SixLandings.Landing { place = CROWD, key = stand.ToString(System.Globalization.CultureInfo.InvariantCulture) };
        if (stand < 0 || !tiles.TryGetValue(landing.tile, out var tile) || !CanShow(landing, tile)) return null;
        return forcePlace == null && caughtSixes++ % FAN_EVERY != 0 ? null : Laid(view!, landing, tile, false, flown, 1, middle, at, at, number);
    }

    /// <summary>A six that hits a sightscreen.</summary>
    public Plan? PlanScreen(StadiumView? view, Vector2 at, Func<float, Vector2> flown, Vector2 middle, int number)
    {
        const SixLandings.Place SCREEN = SixLandings.Place.SIGHTSCREEN;
        if (!Knows(view, out var ground, out var tiles) || forcePlace != null && forcePlace != SCREEN) return null;
        int size = SixLandings.ScreenAt(ground, at.X, at.Y);
        if (size < 0 && forcePlace == SCREEN && forceAnywhere && ground.screens.Count > 0) size = (int)ground.screens[0][1];
        if (size < 0) return null;
        var landing = new SixLandings.Landing { place = SCREEN, key = SixLandings.SCREENS[size] };
        return tiles.TryGetValue(landing.tile, out var tile) && CanShow(landing, tile) ? Laid(view!, landing, tile, false, flown, 1, middle, at, at, number) : null;
    }

    /// <summary>Whether a ground offers a place to a ball on this line.</summary>
    public static bool Fits(int level, Vector2 line, SixLandings.Place place) => SixLandings.Places(GroundOf(level), line.X, line.Y).Exists(one => one.place == place);

    private static bool Knows(StadiumView? view, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out SixLandings.Ground? ground,
        [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Dictionary<string, SixLandings.Tile>? tiles)
    {
        (ground, tiles) = view is { Page: not null, Ground: not null, Level: > 0 } ? (GroundOf(view.Level), Tiles()) : (null, null);
        return ground != null && tiles != null;
    }

    /// <summary>A picture without the marks that its show reads gives no card.</summary>
    public static bool CanShow(SixLandings.Landing landing, SixLandings.Tile tile) => landing.place switch
    {
        SixLandings.Place.SCOREBOARD => tile is { facing: true, face.Count: >= 4 } && (landing.key != "manual" || tile.plates.Count > 0),
        SixLandings.Place.FLOODLIGHT => tile is { facing: true, lamps.Count: >= 12 },
        SixLandings.Place.SIGHTSCREEN => tile is { facing: true, face.Count: >= 4, feet.Count: >= 2, cutout: not null },
        SixLandings.Place.PICNIC or SixLandings.Place.CROWD => tile.facing,
        _ => !tile.facing,
    };

    private static SixLandings.Landing? Anyway(SixLandings.Ground ground, SixLandings.Place place, Vector2 line)
    {
        string? key = place switch
        {
            SixLandings.Place.CARS => ground.lot,
            SixLandings.Place.PAVILION => $"{ground.stage}",
            SixLandings.Place.ROOF => ground.roofs.Count > 0 ? $"{(int)ground.roofs[0][2]}" : null,
            SixLandings.Place.SCOREBOARD => ground.boards.Count > 0 ? SixLandings.BOARDS[(int)ground.boards[0][1]] : null,
            SixLandings.Place.FLOODLIGHT => "mast",
            SixLandings.Place.PICNIC => "bank",
            _ => "round",
        };
        return key == null ? null : new() { place = place, key = key, angle = place == SixLandings.Place.ROOF ? Bearing.Of(line) : 0 };
    }

    private Plan Laid(StadiumView view, SixLandings.Landing landing, SixLandings.Tile tile, bool birds, Func<float, Vector2> flown, float leaves, Vector2 middle,
        Vector2? spot, Vector2 line, int number)
    {
        var plan = new Plan { landing = landing, tile = tile, birds = birds, number = number,
            frame = SixLandings.FrameFor(view.FromTop(flown(leaves)), view.FromTop(middle), view.ShownArea, view.Page!.Width) };
        SixLandings.LineEnd(plan.frame, view.ShownArea, t => view.FromTop(flown(t)), out plan.enters, out plan.stop, out plan.isShort);
        var at = spot ?? (line == Vector2.Zero ? new(0, FAR_OUT) : Vector2.Normalize(line) * FAR_OUT);
        plan.metres = SixLandings.Metres(at.X, at.Y, number);
        plan.longest = NoteLongest(MatchController.currentMatchController?.scorecard, plan.metres, ref pageLongest);
        return plan;
    }

    /// <summary>Remembers the longest six of a match; true when it beats an earlier one.</summary>
    public static bool NoteLongest(Scorecard? match, int metres, ref int pageBest)
    {
        int best = match?.longestSix ?? pageBest;
        if (match != null) match.longestSix = Math.Max(best, metres); else pageBest = Math.Max(best, metres);
        return best > 0 && metres > best;
    }

    public static void ForgetLongest() { if (MatchController.currentMatchController?.scorecard is { } card) card.longestSix = 0; }

    /// <summary>What the scoreboard reads around a ball.</summary>
    public static SixLandings.Score? ScoreAt(Ball? delivery)
    {
        if (MatchController.currentMatchController?.currentInning is not { battingTeam: { } club } inning) return null;
        int runs = delivery?.runsScored ?? 0;
        return new(RivalReviewWords.ClubWord(club), inning.runsScored - runs, inning.wickets, delivery == null ? 6 : runs);
    }

    // ---- its course ---------------------------------------------------------------------------------

    /// <param name="flight">Seconds until the ball flies.</param>
    /// <param name="travel">Seconds that it flies.</param>
    public void Play(Plan? plan, StadiumView? view, float flight, float travel)
    {
        Hide();
        if (plan == null || view?.Page == null || !IsRunning) return;
        isShowing = true;
        float wait = plan.enters * travel + flight - SixLandings.LEAD;
        goneBy = StageClock.GameTime + GoneAfter(wait, ReducedMotion.Enabled ? SixLandings.STILL : SixLandings.WholeSeconds(plan.landing.place, plan.birds));
        Run(Show(plan, view, wait));
    }

    public static float GoneAfter(float wait, float length) => MathF.Max(wait, 0) + length + SPARE;

    /// <summary>Seconds that the card still needs when the ball has flown.</summary>
    public static float Left(Plan plan, float travel) => ReducedMotion.Enabled ? SixLandings.STILL
        : MathF.Max(0, plan.enters * travel - SixLandings.LEAD + SixLandings.WholeSeconds(plan.landing.place, plan.birds) - travel);

    private IEnumerator Show(Plan plan, StadiumView view, float wait)
    {
        bool still = ReducedMotion.Enabled;
        if (wait > 0) yield return Wait.Seconds(wait);
        Build(plan, view);
        if (still)
        {
            far?.Count(1);
            show.Still();
            yield return Wait.Seconds(SixLandings.STILL);
            Hide();
            yield break;
        }
        Run(frame!.Open());
        yield return Wait.Seconds(SixLandings.LEAD);
        if (far != null) Run(Routine.Tween(SixLandings.DROP, far.Count));
        yield return show.Drop();
        if (far != null) Run(Routine.Tween(PULSE, far.Pulse));
        yield return show.Play();
        yield return Wait.Seconds(SixLandings.HOLD);
        yield return frame.Close();
        Hide();
    }

    public void Hide()
    {
        StopRoutines();
        (isShowing, Showing) = (false, null);
        frame?.Remove();
        frame = null;
    }

    protected override void SwitchedOff() => Hide();
}
