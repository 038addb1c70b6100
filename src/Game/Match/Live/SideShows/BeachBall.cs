using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// The beach ball that fans pat around the stands in a dull spell: when it comes and from fan to fan where it
/// goes. Points lie on the ground's picture, times are milliseconds since the route began.
/// </summary>
public static partial class BeachBall
{
    public readonly record struct Point(double x, double y) { public double Out => Math.Sqrt(x * x + y * y); }

    /// <summary>The part of the stands that shows; its top is the larger number.</summary>
    public readonly record struct Box(double left, double right, double top, double bottom);

    /// <summary>One flight of the ball.</summary>
    /// <param name="lift">Height of its arc over the straight line.</param>
    /// <param name="spin">Degrees a second.</param>
    /// <param name="h0">Height at its start; not a number when it leaves a fan's hands.</param>
    /// <param name="yours">It answers a tap.</param>
    public sealed record Pat(Point from, Point to, double at, double ms, double lift, double spin, double h0 = double.NaN, bool yours = false);

    public sealed class Route
    {
        public readonly List<Pat> pats = [];
        public readonly List<Point> fans = [];
        /// <summary>1 or -1: the way around the ground.</summary>
        public int turn;
        public double ms, up = UP, angle0;
    }

    /// <param name="pat">-1 while the ball rises out of the crowd, the number of pats while it sinks back.</param>
    public readonly record struct Place(Point at, double h, double size, double alpha, double angle, int pat);

    public readonly record struct Hands(Point at, double alpha);

    public sealed class Book { public int visits; }

    public enum Wait { None, Gulls, Ball }

    public const double RADIUS = 5.2, GROW = .22, SHADOW_ALPHA = .38, SHADOW_DX = 1.1, SHADOW_DY = 1.3, CHANCE = .25, IDLE = 8, TOSS = .5;
    public const double FAR_MIN = 10, FAR_MAX = 24, STRETCH = 30, ROWS = 13, MARGIN = 3, PAT_MS = 560, PAT_MS_A_UNIT = 15;
    public const double LIFT = 6, LIFT_A_UNIT = .32, HANDS = 1.5, SPIN_MIN = 90, SPIN_MAX = 260, UP = 320, DOWN = 480, SMALL = .25, REACH = 9;
    public const double SOFT = 14, EARLY = 160, LATE = 420, PAT_LIFT = 1.7, PAT_SPIN = 2;
    public const int QUIET_OVERS = 2, FROM = 3, TO = 17, MOST = 1, PATS_MIN = 6, PATS_MAX = 10, LEAST = 4, PAT_LEAST = 2;

    /// <summary>Kept free inside the window: the ball at its largest.</summary>
    private const double ROOM = RADIUS * (1 + GROW);

    // ---- when it comes ------------------------------------------------------------------------------

    public static bool Dull(List<Ball> balls) => !balls.Exists(Gulls.IsLively);

    public static bool QuietSpell(List<Over> overs, int over) =>
        over >= QUIET_OVERS && overs.Count >= over && Dull(overs[over - 1].balls) && Dull(overs[over - 2].balls);

    public static bool VisitAfterOver(int over, bool quietSpell, Book book, double roll) => VisitWhileWaiting(over, book) && roll < CHANCE && quietSpell;

    public static bool VisitWhileWaiting(int over, Book book) => over is >= FROM and <= TO && book.visits < MOST;

    /// <summary>Who comes when both the birds and the ball may.</summary>
    public static Wait WaitGoesTo(bool gulls, bool ball, double roll) => ball && (roll < TOSS || !gulls) ? Wait.Ball : gulls ? Wait.Gulls : Wait.None;

    // ---- where it goes ------------------------------------------------------------------------------

    public static bool InWindow(Point p, Box box, double room) =>
        p.x >= box.left + room && p.x <= box.right - room && p.y >= box.bottom + room && p.y <= box.top - room;

    public static double FlightMs(double far) => PAT_MS + PAT_MS_A_UNIT * far;

    public static double FlightLift(double far) => LIFT + LIFT_A_UNIT * far;

    public static bool PatShows(Point a, Point b, Box box) => InWindow(a, box, ROOM) && InWindow(b, box, ROOM) && Shows(a, HANDS, b, FlightLift(Far(a, b)), box);

    private static bool Shows(Point from, double h, Point to, double lift, Box box)
    {
        for (int i = 0; i <= 8; i++)
        {
            double s = i / 8.0;
            if (!InWindow(new(from.x + s * (to.x - from.x), from.y + s * (to.y - from.y) + (1 - s) * h + HANDS * s + 4 * lift * s * (1 - s)), box, ROOM)) return false;
        }
        return true;
    }

    /// <summary>None when the stands that show have no room for one.</summary>
    public static Route? RouteFor(IReadOnlyList<Point> fans, Box box, Gulls.Dice dice)
    {
        var eligible = Eligible(fans, box);
        if (eligible.Count <= LEAST) return null;
        int want = PATS_MIN + (int)((PATS_MAX - PATS_MIN + 1) * dice.Next());
        List<Point> best = [];
        int turn = 1;
        foreach (var start in Shuffled(eligible, dice))
        {
            int first = dice.Next() < .5 ? 1 : -1;
            foreach (int way in (ReadOnlySpan<int>)[first, -first])
            {
                List<Point> walk = [start];
                while (walk.Count <= want && Next(eligible, walk[^1], way, box, dice) is { } next) walk.Add(next);
                if (walk.Count > best.Count) (best, turn) = (walk, way);
            }
            if (best.Count > want) break;
        }
        if (best.Count <= LEAST) return null;
        var route = new Route { turn = turn };
        route.fans.AddRange(best);
        double at = UP;
        for (int i = 1; i < best.Count; i++) at = Fly(route, best[i - 1], best[i], at, dice);
        route.ms = at + DOWN;
        return route;
    }

    /// <summary>The way on after a tap, as long as the old one would have been; none when the ball is out of reach.</summary>
    public static Route? PatOn(Route route, double t, IReadOnlyList<Point> fans, Box box, Gulls.Dice dice)
    {
        if (!BallAt(route, t, out var place) || place.pat >= route.pats.Count) return null;
        var eligible = Eligible(fans, box);
        if (eligible.Count == 0) return null;
        int turn = route.turn;
        var to = Next(eligible, place.at, turn, box, dice);
        if (to == null && (to = Next(eligible, place.at, -turn, box, dice)) != null) turn = -turn;
        to ??= eligible.MinBy(fan => Far(place.at, fan));

        double far = Far(place.at, to.Value), lift = FlightLift(far);
        if (Shows(place.at, place.h, to.Value, lift * PAT_LIFT, box)) lift *= PAT_LIFT;
        var on = new Route { turn = turn, up = 0, angle0 = place.angle };
        on.pats.Add(new(place.at, to.Value, 0, FlightMs(far), lift, Spin(dice) * PAT_SPIN, place.h, yours: true));
        on.fans.Add(to.Value);
        double at = FlightMs(far);
        for (int left = Math.Max(PAT_LEAST, route.pats.Count - 1 - Math.Max(0, place.pat)); left > 0; left--)
        {
            if (Next(eligible, on.fans[^1], turn, box, dice) is not { } next) break;
            at = Fly(on, on.fans[^1], next, at, dice);
            on.fans.Add(next);
        }
        on.ms = at + DOWN;
        return on;
    }

    private static List<Point> Eligible(IReadOnlyList<Point> fans, Box box) => fans.Where(fan => InWindow(fan, box, ROOM)).ToList();

    /// <summary>In an order of the dice; equal draws keep the order they had.</summary>
    internal static IEnumerable<T> Shuffled<T>(List<T> all, Gulls.Dice dice) => all.ConvertAll(one => (Key: dice.Next(), One: one)).OrderBy(pair => pair.Key).Select(pair => pair.One);

    private static Point? Next(List<Point> fans, Point at, int turn, Box box, Gulls.Dice dice)
    {
        foreach (double longest in (ReadOnlySpan<double>)[FAR_MAX, STRETCH])
        {
            var ahead = fans.FindAll(fan => Far(at, fan) is var far && far >= FAR_MIN && far <= longest && Math.Abs(fan.Out - at.Out) <= ROWS
                && at.Out * Bearing.Swing(0, (Bearing.Of(fan.x, fan.y) - Bearing.Of(at.x, at.y)) * turn) * Math.PI / 180 >= ROUND && PatShows(at, fan, box));
            if (ahead.Count > 0) return ahead[(int)(dice.Next() * ahead.Count)];
        }
        return null;
    }

    /// <summary>A pat brings the ball at least this far around the ground.</summary>
    private const double ROUND = .75 * FAR_MIN;

    private static double Fly(Route route, Point from, Point to, double at, Gulls.Dice dice)
    {
        double far = Far(from, to);
        route.pats.Add(new(from, to, at, FlightMs(far), FlightLift(far), Spin(dice)));
        return at + FlightMs(far);
    }

    private static double Spin(Gulls.Dice dice)
    {
        double spin = SPIN_MIN + (SPIN_MAX - SPIN_MIN) * dice.Next();
        return dice.Next() < .5 ? -spin : spin;
    }

    private static double Far(Point a, Point b) => new Point(a.x - b.x, a.y - b.y).Out;

    // ---- at a moment --------------------------------------------------------------------------------

    /// <summary>False when the ball is not to be seen.</summary>
    public static bool BallAt(Route? route, double t, out Place place)
    {
        place = default;
        if (route == null || !(t >= 0 && t < route.ms)) return false;
        if (t < route.up)
        {
            double low = Math.Pow(1 - t / route.up, 2);
            place = new(route.pats[0].from, HANDS * (1 - low), SMALL + (1 - SMALL) * (1 - low), Math.Min(1, 3 * t / route.up), 0, -1);
            return true;
        }
        double angle = route.angle0;
        for (int i = 0; i < route.pats.Count; i++)
        {
            var pat = route.pats[i];
            double b = (t - pat.at) / pat.ms;
            if (b >= 1) { angle += pat.ms * pat.spin / 1000; continue; }
            double hands = double.IsNaN(pat.h0) ? HANDS : HANDS * b + (1 - b) * pat.h0;
            place = new(new(pat.from.x + b * (pat.to.x - pat.from.x), pat.from.y + b * (pat.to.y - pat.from.y)),
                hands + 4 * pat.lift * b * (1 - b), 1, 1, angle + (t - pat.at) * pat.spin / 1000, i);
            return true;
        }
        var last = route.pats[^1];
        double m = Math.Clamp((t - last.at - last.ms) / DOWN, 0, 1);
        place = new(last.to, HANDS * (1 - m), 1 - (1 - SMALL) * m * m, m < .4 ? 1 : 1 - (m - .4) / .6, angle, route.pats.Count);
        return true;
    }

    /// <summary>The fans who reach up around a touch of the ball.</summary>
    public static List<Hands> HandsAt(Route route, double t, List<Hands>? up)
    {
        up ??= [];
        up.Clear();
        foreach (var pat in route.pats)
            if (!pat.yours) Reach(pat.from, t - pat.at, up);
        var last = route.pats[^1];
        Reach(last.to, t - last.at - last.ms, up);
        return up;
    }

    private static void Reach(Point fan, double since, List<Hands> up)
    {
        if (since < -EARLY || since >= LATE) return;
        double alpha = since < 0 ? 1 + since / EARLY : 1 - since / LATE;
        if (alpha > 0) up.Add(new(fan, alpha));
    }
}
