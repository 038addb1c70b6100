using System.Numerics;

namespace Kestova.Career;

/// <summary>
/// Birds on the live field: when a flock lands between overs or one bird crosses the sky, and what startles
/// them. Points lie in the frame of the field, over numbers count from 1, every roll is one draw in [0, 1).
/// </summary>
public static partial class Gulls
{
    public enum Ground { Hop, Waddle, Peck, Turn }

    public enum Grass { Gull, Pigeon }

    public enum Sky { Gull, Kite }

    public enum Plumage { Blue, Pied, Dark, Red }

    /// <summary>The birds of one day.</summary>
    public readonly record struct Kinds(Grass grass, Sky sky);

    /// <summary>What came in one innings.</summary>
    public sealed class Book { public int visits, last = -99, passes; }

    /// <param name="dice">A draw that stays with the bird.</param>
    public readonly record struct Landing(Vector2 at, float facing, double dice);

    // Visits and the flock.
    public const int FROM = 3, TO = 17, GAP = 4, MOST = 1, STAY = 3, QUIET_RUNS = 2, FLOCK_MIN = 3, FLOCK_MAX = 6;
    public const double CHANCE = .5, PATCH = 16, SPACE = 8, RING_IN = 96, RING_OUT = 124, CLEAR = 32, GATE_AT = 135, GATE = 16;
    public const float IDLE = 8;

    // Startled, coming and going.
    public const float STARTLE_BALL = 34, STARTLE_RUNNER = 24, MOVING = 40, AHEAD = .2f, FOLLOW_MIN = .06f, FOLLOW_MAX = .3f;
    public const float ARRIVE_MIN = 1.7f, ARRIVE_MAX = 2.3f, ARRIVE_STAGGER = .7f, ARRIVE_FROM = 330, ARRIVE_HEIGHT = 70;
    public const float LEAVE_MIN = 1.1f, LEAVE_MAX = 1.5f, LEAVE_FAR = 340, LEAVE_HEIGHT = 55, LEAVE_TURN = 35, CALM_MIN = 2.4f, CALM_MAX = 3;
    public const float CALM_STAGGER = .5f;

    // Life on the ground.
    public const float HOP_EVERY_MIN = 1.6f, HOP_EVERY_MAX = 4.5f, HOP_FAR_MIN = 1.5f, HOP_FAR_MAX = 3.5f, HOP_SECONDS = .26f, HOP_LIFT = 2.2f;
    public const float WADDLE_STEP_MIN = 1.2f, WADDLE_STEP_MAX = 1.8f, WADDLE_STEP_SECONDS = .24f, WADDLE_VEER = 40, WADDLE_SWAY = 9;
    public const float WADDLE_BOB = .5f, PECK_SECONDS = .17f, PECK_REACH = .6f, PECK_DIP = .1f, TURN_MIN = 60, TURN_MAX = 150, TURN_SECONDS = .32f;
    public const double GROUND_HOP = .2, GROUND_WADDLE = .45, GROUND_PECK = .25, GROUND_TURN = .1;
    public const int WADDLE_STEPS_MIN = 3, WADDLE_STEPS_MAX = 6, PECK_MIN = 2, PECK_MAX = 3;

    // Pigeons.
    public const double PIGEON_SHARE = .2, PIGEON_SPACE = 7, PIGEON_HOP = .05, PIGEON_WADDLE = .5, PIGEON_PECK = .35, PIGEON_TURN = .1;
    public const int PIGEON_FLOCK_MIN = 4, PIGEON_FLOCK_MAX = 8;
    public const float PIGEON_EVERY_MIN = 1, PIGEON_EVERY_MAX = 3.2f, PIGEON_FLAP = 1.35f;

    // The one bird that crosses the sky.
    public const double PASS_CHANCE = .06666666666666667;
    public const int PASS_FROM = 2, PASS_TO = 18, PASS_MOST = 1, PASS_BEATS_MIN = 2, PASS_BEATS_MAX = 4;
    public const float PASS_BEAT_SECONDS = .38f, PASS_UP = .55f, PASS_RAISED = .55f, PASS_SOFT = .75f, PASS_GLIDE_MIN = .7f, PASS_GLIDE_MAX = 1.7f;
    public const float PASS_FAR = 330, PASS_OFFSET = 90, PASS_BEND = 110, PASS_SPEED = 150, PASS_PUSH = .08f, PASS_BREATHE = .04f, PASS_HEIGHT = 45;
    public const float PASS_RISE = 6, PASS_BANK = .3f, PASS_SHADE = .2f, PASS_SETTLE = .25f;

    // The kite.
    public const double KITE_SHARE = .5;
    public const int KITE_TRIES = 80;
    public const float KITE_FAR = 330, KITE_OFFSET_MIN = 70, KITE_OFFSET_MAX = 125, KITE_BEND = 50, KITE_CLEAR = 70, KITE_OVER = 150;
    public const float KITE_SPEED = 92, KITE_HEIGHT = 62, KITE_DRIFT = 4, KITE_DRIFT_SECONDS = 7, KITE_SIZE = .8f, KITE_BREATHE = .03f;
    public const float KITE_STROKE_MIN = 3, KITE_STROKE_MAX = 5, KITE_STROKE_SECONDS = .7f, KITE_RAISED = .6f, KITE_LEAN = 150, KITE_BANK = .34f;
    public const float KITE_SETTLE = .8f, KITE_TAIL = 14, KITE_SHADE = .2f;

    // After a tap on it.
    public const float SPOOK_VEER = 45, SPOOK_SECONDS = 1.4f, SPOOK_BEAT_SECONDS = .3f, SPOOK_PUSH = .45f, SPOOK_RISE = 8;
    public const float SPOOK_KITE_STROKE_SECONDS = .42f, SPOOK_KITE_PUSH = .35f;
    public const int SPOOK_BEATS = 4, SPOOK_KITE_STROKES = 3;

    public static readonly Kinds AS_BUILT = new(Grass.Gull, Sky.Gull);

    /// <summary>How often each plumage comes.</summary>
    public static readonly double[] PLUMAGE_SHARES = [.45, .25, .15, .15];

    public static readonly float[] SPOOK_KITE_VEERS = [45, 65, 30];

    /// <summary>Where people stand besides the fielders: the keeper, the start of the run-up and both batters.</summary>
    public static readonly Vector2[] AROUND = [CommentaryShot.KEEPER, new(0, -100), CommentaryShot.STRIKER, CommentaryShot.NON_STRIKER];

    // ---- when they come -----------------------------------------------------------------------------

    public static bool VisitAfterOver(int over, bool quiet, Book book, double roll) =>
        quiet && roll < CHANCE && VisitWhileWaiting(over, book);

    public static bool VisitWhileWaiting(int over, Book book) => over is >= FROM and <= TO && book.visits < MOST && over - book.last >= GAP;

    /// <param name="flock">Whether a flock comes after the same over.</param>
    public static bool PassAfterOver(int over, bool flock, Book book, double roll) =>
        over is >= PASS_FROM and <= PASS_TO && !flock && roll < PASS_CHANCE && book.passes < PASS_MOST;

    /// <summary>No wicket, no boundary, next to no runs.</summary>
    public static bool Quiet(IReadOnlyList<Ball> balls)
    {
        int runs = 0;
        for (int i = 0; i < balls.Count; i++)
        {
            if (IsLively(balls[i])) return false;
            runs += RunsOf(balls[i]);
        }
        return runs <= QUIET_RUNS;
    }

    /// <summary>A wicket, or more than three runs off the bat.</summary>
    public static bool IsLively(Ball ball) => ball.wicket != null || ball is { extrasRuns: null, runsScored: > 3 };

    public static int RunsOf(Ball ball) => ball.runsScored + (ball.extrasRuns != null ? 1 : 0);

    public static uint SeedOf(MatchDayCalendarItem? day) => DrsAnswer.Hash("birds:" + RainForecast.KeyOf(day));

    public static Kinds KindsOf(uint seed)
    {
        var dice = new Dice(Math.Max(seed, 1) * 3571 + 11);
        var grass = dice.Next() < PIGEON_SHARE ? Grass.Pigeon : Grass.Gull;
        return new(grass, dice.Next() < KITE_SHARE ? Sky.Kite : Sky.Gull);
    }

    // ---- where they land ----------------------------------------------------------------------------

    /// <summary>The spot of the outfield farthest from everybody; false when even that is too near.</summary>
    public static bool Spot(IReadOnlyList<Vector2> people, out Vector2 at)
    {
        double best = -1;
        at = default;
        for (double r = RING_IN; r <= RING_OUT; r += 4)
            for (int angle = 0; angle < 360; angle += 5)
            {
                if (Bearing.Apart(angle, GATE_AT) < GATE) continue;
                double x = Math.Cos(angle * Math.PI / 180) * r, y = Math.Sin(angle * Math.PI / 180) * r, clear = double.MaxValue;
                for (int i = 0; i < people.Count; i++) clear = Math.Min(clear, Far(x - people[i].X, y - people[i].Y));
                if (best >= 0 && clear <= best + .0001) continue;
                best = clear;
                at = new((float)x, (float)y);
            }
        return best >= CLEAR;
    }

    public static List<Landing> Flock(Vector2 spot, Dice dice) => Flock(spot, dice, Grass.Gull);

    public static List<Landing> Flock(Vector2 spot, Dice dice, Grass kind)
    {
        var (least, most, space) = kind == Grass.Pigeon ? (PIGEON_FLOCK_MIN, PIGEON_FLOCK_MAX, PIGEON_SPACE) : (FLOCK_MIN, FLOCK_MAX, SPACE);
        int count = least + (int)((most - least + 1) * dice.Next());
        var flock = new List<Landing>(count);
        for (int tries = 0; tries < 400 && flock.Count < count; tries++)
        {
            double angle = 2 * Math.PI * dice.Next(), far = PATCH * Math.Sqrt(dice.Next());
            var at = new Vector2((float)(spot.X + Math.Cos(angle) * far), (float)(spot.Y + Math.Sin(angle) * far));
            if (!flock.Exists(other => Far(other.at.X - at.X, other.at.Y - at.Y) < space)) flock.Add(new(at, (float)(360 * dice.Next()), dice.Next()));
        }
        return flock;
    }

    public static Ground GroundKind(double roll) => KindAt(roll, GROUND_HOP, GROUND_WADDLE, GROUND_PECK);

    public static Ground PigeonKind(double roll) => KindAt(roll, PIGEON_HOP, PIGEON_WADDLE, PIGEON_PECK);

    private static Ground KindAt(double roll, double hop, double waddle, double peck) =>
        roll < hop ? Ground.Hop : roll < hop + waddle ? Ground.Waddle : roll < hop + waddle + peck ? Ground.Peck : Ground.Turn;

    public static int PlumageFor(double roll)
    {
        double sum = 0;
        for (int i = 0; i < PLUMAGE_SHARES.Length; i++)
            if (roll < (sum += PLUMAGE_SHARES[i])) return i;
        return 0;
    }

    // ---- what startles them -------------------------------------------------------------------------

    /// <param name="was">Where the ball or runner was last seen.</param>
    public static bool Startles(Vector2 at, bool ball, Vector2 now, Vector2 was, Vector2 velocity)
    {
        if (!ball && velocity.Length() < MOVING) return false;
        return MathF.Min(ToSegment(at, was, now), ToSegment(at, now, now + velocity * AHEAD)) < (ball ? STARTLE_BALL : STARTLE_RUNNER);
    }

    /// <summary>Away from the scare and a little out of the ground, in radians.</summary>
    public static float TakeOffWay(Vector2 at, Vector2 from, float turn)
    {
        double away = Math.Atan2(at.Y - from.Y, at.X - from.X) + turn * Math.PI / 180, outwards = Math.Atan2(at.Y, at.X);
        return (float)Math.Atan2(Math.Sin(outwards) + 2 * Math.Sin(away), Math.Cos(outwards) + 2 * Math.Cos(away));
    }

    /// <summary>Distance of a point from a segment.</summary>
    public static float ToSegment(Vector2 p, Vector2 a, Vector2 b)
    {
        double dx = b.X - a.X, dy = b.Y - a.Y, square = dx * dx + dy * dy;
        double t = square == 0 ? 0 : Math.Clamp(((p.X - a.X) * dx + (p.Y - a.Y) * dy) / square, 0, 1);
        return (float)Far(a.X + t * dx - p.X, a.Y + t * dy - p.Y);
    }

    private static double Far(double x, double y) => Math.Sqrt(x * x + y * y);
}
