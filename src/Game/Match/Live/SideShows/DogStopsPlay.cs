/*
 * Plans a dog's run across the field, then tells where the dog is and how it looks at a given
 * moment. RouteFor draws random ways through Try until one keeps clear of everybody and of the
 * pitch; the finished Route holds points, runs, stops and the time at which each part starts.
 * DogAt finds the part for a time and hands it to Running or Standing, which build the Pose. PetAt
 * describes one pat, and VisitClock takes the seconds lost to pats off the wall time. Nothing here
 * keeps a clock, so the same route and time give the same pose.
 */
using System.Numerics;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// The dog that runs onto the field once in some twenty matches: its way with two stops, clear of everybody, and
/// what a pat on its back does to it. Points lie in the frame of the field, times are seconds.
/// </summary>
public static partial class DogStopsPlay
{
    public const int FROM = 3, TO = 17, MOST = 1, TRIES = 2000, PET_BOUNCES = 2, PET_MOST = 3;
    public const double CHANCE = 1 / 650.0, EDGE = 176, IN_ANGLE_MIN = 10, IN_ANGLE_MAX = 50, FIRST_MIN = 75, FIRST_MAX = 150;
    public const double SECOND_MIN = 90, SECOND_MAX = 190, LAST_MIN = 70, LAST_MAX = 220, TURN_MIN = 45, TURN_MAX = 120;
    /// <summary>
    /// Stops must lie between BAND_IN and BAND_OUT from the middle. As BAND_OUT is less than EDGE,
    /// both stops are inside the circle on which the dog comes and goes, so the last run can reach
    /// its edge.
    /// </summary>
    public const double BAND_IN = 80, BAND_OUT = 138, CLEAR = 18, ROOM = 24, PITCH = 30, ACROSS = 70, FADE = 14, SPEED = 170, BRAKE = .3;
    public const double BURST = .35, STOP_MIN = .7, STOP_MAX = 1, SWING = .3, LOOK = 35, WAG = 32, WAG_HZ = 6, STRIDE = 46, STRETCH = .08;
    public const double BOUND = 1.4, PET_SECONDS = 1.35, PET_BRAKE = .2, PET_BOUNCE = .3, PET_HOP = 3.2, PET_BURST = .3;
    public const double PET_WIGGLE = 13, PET_WIGGLE_HZ = 5.5, PET_WAG = 55, PET_WAG_HZ = 7, PET_GROW = .16, PET_AFTER = .25;
    /// <summary>
    /// What a whole pat costs: PET_SECONDS less half of PET_BRAKE and half of PET_BURST, 1.35 - .1
    /// - .15 = 1.1. Change it along with those three, or the clock jumps when a pat ends.
    /// </summary>
    public const double PET_COSTS = 1.1;
    public const float SIZE = 1.3f;
    public const string ON = "Dog stops play!", OFF = "And off it goes. On with the game.";

    private static readonly Vector2[] PITCH_ENDS = [new(0, -26), new(0, 26)];

    /// <summary>One run: it speeds up, keeps its speed and slows down.</summary>
    public sealed class Leg(double far, double speed, double rampIn, double rampOut)
    {
        /// <summary>
        /// Each ramp covers half of what full speed would in the same time. With far 100, speed 170
        /// and ramps of 0 and .3, the ramps take 25.5, and the cruise lasts 74.5 / 170 = .438
        /// seconds. A run too short for its ramps gets no cruise.
        /// </summary>
        public readonly double far = far, speed = speed, rampIn = rampIn, rampOut = rampOut;
        public readonly double cruise = Math.Max(0, (far - (rampIn + rampOut) * speed / 2) / speed);

        public double seconds => cruise + rampIn + rampOut;

        /// <summary>How far it has come.</summary>
        public double At(double t)
        {
            if (t <= 0) return 0;
            // With a ramp of 0 this branch is out of reach, since t is above 0 here, so nothing is
            // divided by zero.
            if (t < rampIn) return speed * t * t / (2 * rampIn);
            if (t < rampIn + cruise) return rampIn * speed / 2 + (t - rampIn) * speed;
            // Time spent braking, held at rampOut so that the dog stays at the end of the run for
            // any later t. Running relies on this when it looks a little ahead.
            double m = Math.Min(rampOut, t - rampIn - cruise);
            // The test for a rampOut of 0 keeps 0 / 0 out of the sum, and the outer Min keeps
            // short runs from overshooting.
            return Math.Min(far, speed * rampIn / 2 + speed * cruise + (rampOut == 0 ? 0 : m * speed - m * m * speed / (2 * rampOut)));
        }
    }

    public sealed class Route
    {
        /// <summary>Where it comes in, stops twice and goes out.</summary>
        public readonly double[] x = new double[4], y = new double[4];
        /// <summary>
        /// A visit has five parts: run, stop, run, stop, run. starts[part] is the second at which a
        /// part begins, with starts[0] left at 0; an even part uses runs[part / 2], an odd one
        /// stops[part / 2].
        /// </summary>
        public readonly double[] headings = new double[3], stops = new double[2], starts = new double[5];
        public readonly Leg[] runs = new Leg[3];
        public double total, seconds;
        public int tries;

        public Vector2 Point(int n) => new((float)x[n], (float)y[n]);
    }

    /// <param name="reach">How far the stride is open.</param>
    /// <param name="part">Runs are even, stops odd.</param>
    public readonly record struct Pose(Vector2 at, float facing, float pace, float reach, float h, float head, float wag, float alpha, float along, bool standing, int part);

    /// <param name="rate">The share of its pace that the dog keeps.</param>
    /// <param name="lost">Seconds that the visit has lost so far.</param>
    public readonly record struct Pet(double rate, double lost, double hop, double wiggle, double wag);

    /// <summary>
    /// Overs FROM and TO both count, which makes fifteen overs. One roll after each would bring the
    /// dog about once in 43 such spells, before wickets take some of the chances away.
    /// </summary>
    public static bool DueAfterOver(int over, bool wicket, int visits, double roll) => roll < CHANCE && visits < MOST && over is >= FROM and <= TO && !wicket;

    public static double SwingTo(double a, double b) => Bearing.Swing(a, b);

    // ---- the way ------------------------------------------------------------------------------------

    /// <summary>None when the field is too crowded.</summary>
    public static Route? RouteFor(IReadOnlyList<Vector2> everyone, Gulls.Dice dice)
    {
        // Try gives either a complete route or null, so a failed attempt leaves nothing behind but
        // the draws it used up.
        for (int tries = 1; tries <= TRIES; tries++)
            if (Try(everyone, dice) is { } route) { route.tries = tries; return route; }
        return null;
    }

    private static Route? Try(IReadOnlyList<Vector2> everyone, Gulls.Dice dice)
    {
        // All eleven draws are made whatever becomes of the first ones.
        double entry = 360 * dice.Next();
        // entry + 180 points at the middle; the swing of 10 to 50 degrees to either side leads the
        // dog past it. From entry 0 with a swing of 30 and a run of 100, it goes from (176, 0) to
        // about (89, -50), which is 102 from the middle and so within the band.
        double first = entry + 180 + Side(dice) * Between(dice, IN_ANGLE_MIN, IN_ANGLE_MAX), firstFar = Between(dice, FIRST_MIN, FIRST_MAX);
        double second = first + Side(dice) * Between(dice, TURN_MIN, TURN_MAX), secondFar = Between(dice, SECOND_MIN, SECOND_MAX);
        double third = second + Side(dice) * Between(dice, TURN_MIN, TURN_MAX);
        double stop = Between(dice, STOP_MIN, STOP_MAX), otherStop = Between(dice, STOP_MIN, STOP_MAX);

        var route = new Route();
        Put(route, 0, 0, 0, entry, EDGE);
        Put(route, 1, route.x[0], route.y[0], first, firstFar);
        if (Out(route, 1) is < BAND_IN or > BAND_OUT) return null;
        Put(route, 2, route.x[1], route.y[1], second, secondFar);
        double ux = Math.Cos(third * Math.PI / 180), uy = Math.Sin(third * Math.PI / 180), along = route.x[2] * ux + route.y[2] * uy;
        // Distance along the third heading to the circle of radius EDGE. From (100, 0) with
        // heading 0, along is 100 and the way out is 176 - 100 = 76; with heading 90 it is about
        // 145. Max is needed because the second stop is only checked against the band on the next
        // line, and from outside the circle the root could be of a negative number.
        double lastFar = Math.Sqrt(Math.Max(0, along * along - (Out(route, 2) * Out(route, 2) - EDGE * EDGE))) - along;
        if (lastFar is < LAST_MIN or > LAST_MAX || Out(route, 2) is < BAND_IN or > BAND_OUT) return null;
        Put(route, 3, route.x[2], route.y[2], third, lastFar);
        // The dog has to leave well away from where it came in, as seen from the middle.
        if (Bearing.Apart(entry, Bearing.Of(route.x[3], route.y[3])) < ACROSS) return null;

        for (int i = 0; i < everyone.Count; i++)
            if (Vector2.Distance(everyone[i], route.Point(1)) < ROOM || Vector2.Distance(everyone[i], route.Point(2)) < ROOM) return null;
        for (int run = 0; run < 3; run++)
        {
            var (a, b) = (route.Point(run), route.Point(run + 1));
            for (int i = 0; i < everyone.Count; i++)
                if (Gulls.ToSegment(everyone[i], a, b) < CLEAR) return null;
            // The pitch is a line too, so the run is tested at points no more than 4 apart. No
            // place on the run is over 2 from a tested point, so the real gap can fall short of
            // PITCH by 2 at the most.
            int steps = Math.Max(1, (int)Math.Ceiling(Vector2.Distance(a, b) / 4));
            for (int i = 0; i <= steps; i++)
                if (Gulls.ToSegment(Vector2.Lerp(a, b, i / (float)steps), PITCH_ENDS[0], PITCH_ENDS[1]) < PITCH) return null;
        }

        (route.headings[0], route.headings[1], route.headings[2]) = (first, second, third);
        (route.stops[0], route.stops[1]) = (stop, otherStop);
        // The first run has no ramp in and the last no ramp out: the dog crosses the edge at full
        // speed both ways and only brakes and bursts around its stops.
        route.runs[0] = new(firstFar, SPEED, 0, BRAKE);
        route.runs[1] = new(secondFar, SPEED, BURST, BRAKE);
        route.runs[2] = new(lastFar, SPEED, BURST, 0);
        // Adds up the parts in order, so runs and stops must be filled in before this.
        for (int part = 1; part < 5; part++)
            route.starts[part] = route.starts[part - 1] + (part % 2 == 1 ? route.runs[part / 2].seconds : route.stops[part / 2 - 1]);
        route.seconds = route.starts[4] + route.runs[2].seconds;
        route.total = firstFar + secondFar + lastFar;
        return route;
    }

    private static int Side(Gulls.Dice dice) => dice.Next() < .5 ? 1 : -1;

    private static double Between(Gulls.Dice dice, double lo, double hi) => lo + (hi - lo) * dice.Next();

    private static void Put(Route route, int n, double x, double y, double heading, double far) =>
        (route.x[n], route.y[n]) = (x + far * Math.Cos(heading * Math.PI / 180), y + far * Math.Sin(heading * Math.PI / 180));

    private static double Out(Route route, int n) => Math.Sqrt(route.x[n] * route.x[n] + route.y[n] * route.y[n]);

    // ---- at a moment --------------------------------------------------------------------------------

    public static bool DogAt(Route? route, double t, out Pose pose)
    {
        pose = default;
        // Written as a negated range so that a t that is not a number gives false as well.
        if (route == null || !(t >= 0 && t < route.seconds)) return false;
        int part = 4;
        while (part > 0 && route.starts[part] > t) part--;
        double d = t - route.starts[part], along = 0;
        // Sums the runs already finished: none in part 0, one in parts 1 and 2, two in parts 3 and
        // 4.
        for (int run = 0; run < (part + 1) / 2; run++) along += route.runs[run].far;
        // The beat comes from the time of the visit, not of the part, so the tail keeps its rhythm
        // when a run turns into a stop.
        double beat = Math.Sin(2 * Math.PI * WAG_HZ * t);
        pose = part % 2 == 0 ? Running(route, part, d, along, beat) : Standing(route, part, d, along, beat);
        return true;
    }

    private static Pose Running(Route route, int part, double d, double along, double beat)
    {
        var run = route.runs[part / 2];
        // Pace is measured as the way covered in the next hundredth of a second, as a share of
        // SPEED.
        double far = run.At(d), pace = Math.Clamp((run.At(d + .01) - far) / .01 / SPEED, 0, 1);
        along += far;
        // One stride for every STRIDE of the whole way. Scaling by pace brings the legs together
        // and the dog to the ground as it halts.
        double reach = (1 - Math.Cos(2 * Math.PI * along / STRIDE)) / 2 * pace;
        var at = Vector2.Lerp(route.Point(part / 2), route.Point(part / 2 + 1), run.far == 0 ? 1 : (float)(far / run.far));
        double alpha = Math.Clamp(Math.Min(along, route.total - along) / FADE, 0, 1);
        return new(at, (float)route.headings[part / 2], (float)pace, (float)reach, (float)(BOUND * reach), 0, (float)(WAG / 4 * beat), (float)alpha, (float)along, false, part);
    }

    private static Pose Standing(Route route, int part, double d, double along, double beat)
    {
        int stop = part / 2;
        // At the end of the stop the dog turns to where it runs next; until then it looks about.
        double turns = route.stops[stop] - SWING;
        double facing = route.headings[stop] + Blend.Smooth((d - turns) / SWING) * SwingTo(route.headings[stop], route.headings[stop + 1]);
        // Looking about fades in over .2 seconds and out over the last .2 before the turn, so the
        // head is straight when the body swings. The shortest stop, .7, leaves .4 for it, and the
        // two fades just meet.
        double looks = Math.Min(1, Math.Min(5 * d, Math.Max(0, 5 * (turns - d))));
        double head = LOOK * Math.Sin(2 * Math.PI * 1.1 * d) * looks;
        return new(route.Point(stop + 1), (float)facing, 0, 0, 0, (float)head, (float)(WAG * beat), 1, (float)along, true, part);
    }

    /// <summary>A dog that is patted stops, bounces for joy and runs on.</summary>
    public static bool PetAt(double x, out Pet pet)
    {
        pet = default;
        if (!(x >= 0 && x < PET_SECONDS)) return false;
        const double OFF_AGAIN = PET_SECONDS - PET_BURST;
        double rate, lost, hop = 0, joy;
        // lost is the sum over time of 1 - rate, so the two must be changed together. Braking ends
        // with .1 lost, standing with .95 and the burst with 1.1, each phase starting where the
        // one before it ended.
        if (x < PET_BRAKE) (rate, lost, joy) = (1 - x / PET_BRAKE, x * x / (2 * PET_BRAKE), x / PET_BRAKE);
        else if (x < OFF_AGAIN)
        {
            (rate, lost, joy) = (0, x - PET_BRAKE / 2, 1);
            double bounce = (x - PET_BRAKE) / PET_BOUNCE;
            // Two bounces of .3 seconds fill the time from .2 to .8; then the dog stays down until
            // it sets off at 1.05.
            if (bounce < PET_BOUNCES) hop = PET_HOP * Math.Sin(Blend.Fraction(bounce) * Math.PI);
        }
        else
        {
            double b = (x - OFF_AGAIN) / PET_BURST;
            (rate, lost, joy) = (b, OFF_AGAIN - PET_BRAKE / 2 + PET_BURST * (b - b * b / 2), 1 - b);
        }
        pet = new(rate, lost, hop, PET_WIGGLE * joy * Math.Sin(2 * Math.PI * PET_WIGGLE_HZ * x), PET_WAG * joy * Math.Sin(2 * Math.PI * PET_WAG_HZ * x));
        return true;
    }

    /// <summary>The time of the visit, which stands still while the dog is patted.</summary>
    public static double VisitClock(double wall, List<double>? pets)
    {
        // Pats later than wall are passed over, running ones take off what they have lost so far,
        // and finished ones the full PET_COSTS. The losses add up, so pats must not overlap if the
        // clock is never to run backwards.
        double clock = wall;
        if (pets == null) return clock;
        foreach (double at in pets)
            if (at <= wall) clock -= PetAt(wall - at, out var pet) ? pet.lost : PET_COSTS;
        return clock;
    }
}
