/*
 * Makes random flights of a paper plane, keeps only those that suit the ground and the view, and
 * tells where the plane is at a given time. FlightFor and FlickFrom draw flights through
 * FlightFrom until one passes both FlightFits and FlightShows, or give null when their tries run
 * out. A Flight holds the whole path as samples worked out in advance, so PlaneAt only looks up
 * the two samples around a time and blends them. After the last sample PlaneAt computes the skid
 * from the landing and rest points. Randomness comes from the dice passed in, which makes their
 * order of use matter.
 */
using System.Numerics;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// The flight of a paper plane out of the stands: a straight run, a loop or two, a run out and a skid. The
/// same dice give the same flight. Points lie in the frame of the field, headings are degrees, times seconds.
/// </summary>
public static partial class PaperPlane
{
    /// <summary>The character of a throw, as ranges.</summary>
    /// <param name="hands">Height at which it starts.</param>
    /// <param name="reach">It lands at least this far from the thrower.</param>
    public sealed record Launch(double hands, double reach, double leadMin, double leadMax, double turnsMin, double turnsMax, double radiusMin, double radiusMax,
        double tailMin, double tailMax, double topMin, double topMax, double speedMin, double speedMax, int dipsMin, int dipsMax);

    /// <summary>
    /// Each pair is the least and the most of one drawn value. FLICK starts at height 0, asks for
    /// no distance from its start and has no dips.
    /// </summary>
    public static readonly Launch THROW = new(HANDS, REACH, 45, 80, .9, 2.1, 19, 34, 35, 80, 14, 22, 42, 56, 0, 3);

    /// <summary>On again by a tap.</summary>
    public static readonly Launch FLICK = new(0, 0, 10, 18, .8, 1.2, 11, 16, 12, 22, 7, 11, 34, 44, 0, 0);

    /// <summary>A flight, sampled at even steps of its way.</summary>
    public sealed class Flight
    {
        /// <summary>
        /// Parallel arrays with one entry per sample; entry i lies step * i along the way. The
        /// heads add up without wrapping at 360, so two neighbours can be blended directly.
        /// </summary>
        public double[] x = [], y = [], heads = [], bends = [], highs = [], times = [];
        public double fromX, fromY, toX, toY, restX, restY;
        /// <summary>How far it turns while it skids.</summary>
        public double settle;
        /// <summary>
        /// The length is lead, then round for the loops, then tail. The step is the true spacing of
        /// the samples, at most STEP.
        /// </summary>
        public double phase, turns, lead, round, tail, length, top, speed, seconds, step;
        /// <summary>1 loops to the left.</summary>
        public int dir;
        /// <summary>The side that it tips over to at rest.</summary>
        public int tip;
        public int dips;
        public bool flicked;

        public int Count => x.Length;
        public Vector2 From => new((float)fromX, (float)fromY);
        public Vector2 To => new((float)toX, (float)toY);
        public Vector2 Rest => new((float)restX, (float)restY);
        public Vector2 Point(int i) => new((float)x[i], (float)y[i]);
    }

    /// <param name="nose">-1 to 1: diving or climbing.</param>
    /// <param name="down">It has touched the grass.</param>
    public readonly record struct Pose(Vector2 at, float h, float facing, float bank, float nose, float tipped, float alpha, bool down);

    public const double LONG = 12, WIDE = 8.6, GROW = .3, HIGH = 16, SHADOW_ALPHA = .34, SHADOW_DX = .9, SHADOW_DY = 1.1, WAIT = 30, AIM = 40;
    public const double LEAN = .3, BOW = 140, EASE = 16, STEP = 2, RING_IN = 50, RING_OUT = 135, REACH = 60, CLEAR = 20, PITCH = 30, GATE = 12;
    public const double OVER = 22, GRASS = 160, HANDS = 1.5, SINK_MIN = 1.6, SINK_MAX = 2.6, DIP_MIN = .15, DIP_MAX = .5, THROWN = .5, SWING = 2.2;
    public const double WAGGLE = 6, WAGGLE_HZ = 1.3, BANK = .42, TIGHT = 30, SKID_MIN = 2, SKID_MAX = 4.5, SKID_MS = 380, SETTLE = 45, TIPPED = .78;
    public const double FADE_MS = 700, LIE = 1.5, FLICK_AIM = 30;
    public const int MOST = 1, TRIES = 40, FANS = 40, STAY = 1, FLICK_TRIES = 80;

    public static readonly Vector2[] PITCH_ENDS = [new(0, -26), new(0, 26)];

    /// <summary>Kept free at the edges of what shows.</summary>
    private const double ROOM = 6;

    /// <param name="legal">Legal balls of the innings.</param>
    /// <param name="visits">Planes of this match.</param>
    public static bool ComesNow(double waited, int legal, int visits) => waited >= WAIT && legal > 0 && visits < MOST;

    // ---- small operations ---------------------------------------------------------------------------

    public static double smooth(double u) => Blend.Smooth(u);

    /// <summary>
    /// Takes one draw even when lo equals hi, so a fixed range still moves the dice on.
    /// </summary>
    public static double between(Gulls.Dice dice, double lo, double hi) => lo + (hi - lo) * dice.Next();

    public static double offPitch(double x, double y) => Gulls.ToSegment(new((float)x, (float)y), PITCH_ENDS[0], PITCH_ENDS[1]);

    public static bool inWindow(double x, double y, BeachBall.Box box, double room) => BeachBall.InWindow(new(x, y), box, room);

    private static double Far(double x, double y) => Math.Sqrt(x * x + y * y);

    // ---- a flight -----------------------------------------------------------------------------------

    public static Flight FlightFrom(double fromX, double fromY, double heading, Gulls.Dice dice) => FlightFrom(fromX, fromY, heading, dice, THROW);

    /// <summary>
    /// Draws the numbers that shape the flight, then walks along its length in small steps, summing
    /// up heading, position and time. It does not check the result; that is left to FlightFits and
    /// FlightShows.
    /// </summary>
    public static Flight FlightFrom(double fromX, double fromY, double heading, Gulls.Dice dice, Launch L)
    {
        // The order of the draws is part of the rules.
        int dir = dice.Next() < .5 ? 1 : -1;
        double turns = between(dice, L.turnsMin, L.turnsMax), r0 = between(dice, L.radiusMin, L.radiusMax), r1 = between(dice, L.radiusMin, L.radiusMax);
        double lead = between(dice, L.leadMin, L.leadMax), tail = between(dice, L.tailMin, L.tailMax);
        // Slight curvatures, at most 1 / 140 either way, for the runs before and after the loops.
        double bow0 = (2 * dice.Next() - 1) / BOW, bow1 = (2 * dice.Next() - 1) / BOW;
        double top = between(dice, L.topMin, L.topMax), sink = between(dice, SINK_MIN, SINK_MAX);
        // Whole numbers from dipsMin to dipsMax: for 0 to 3, a roll of .6 gives 2.4 and so 2 dips.
        int dips = (int)Math.Floor(dice.Next() * (L.dipsMax + 1 - L.dipsMin) + L.dipsMin);
        // The depth is drawn only when there are dips, so a flight uses 18 draws without them and
        // 19 with them.
        double dip = dips >= 1 ? between(dice, DIP_MIN, DIP_MAX) : 0, wave = dice.Next();
        double speed = between(dice, L.speedMin, L.speedMax), skid = between(dice, SKID_MIN, SKID_MAX), settle = (2 * dice.Next() - 1) * SETTLE;
        int tip = dice.Next() < .5 ? -1 : 1;
        double phase = 2 * Math.PI * dice.Next(), lean = 2 * Math.PI * dice.Next();

        // The way round is the number of turns times the circumference at the mean radius: one
        // turn with radii 20 and 30 takes about 157.
        double round = turns * Math.PI * (r0 + r1), length = tail + lead + round;
        // Rounding up and dividing again makes the last sample fall exactly on the end: a length
        // of 211 gives 106 steps of about 1.99.
        int n = (int)Math.Ceiling(length / STEP);
        double step = length / n;
        var f = new Flight
        {
            x = new double[n + 1], y = new double[n + 1], heads = new double[n + 1], bends = new double[n + 1], highs = new double[n + 1], times = new double[n + 1],
            fromX = fromX, fromY = fromY, settle = settle, phase = phase, turns = turns, lead = lead, round = round, tail = tail, length = length, top = top,
            speed = speed, step = step, dir = dir, tip = tip, dips = dips,
        };

        // Curvature in radians per unit of way at distance s. Loop and straight run are blended
        // over EASE units centred on each end of the loops, so the heading never kinks; the radius
        // drifts from r0 to r1 on the way.
        double Bend(double s)
        {
            double inLoop = smooth((s - lead) / EASE + .5) * smooth((lead + round - s) / EASE + .5), u = Math.Clamp((s - lead) / round, 0, 1);
            double loop = dir / (r0 + u * (r1 - r0)) * (1 + LEAN * Math.Sin(lean + u * 2 * Math.PI * turns / .7));
            return inLoop * loop + (1 - inLoop) * (s < lead + round / 2 ? bow0 : bow1);
        }

        // Height at share u of the way. The climb takes the first tenth, and both terms reach 0 at
        // u = 1, which matches the height of 0 that PlaneAt gives from the landing on. Dips take
        // away at most the share dip and die out over the last .08.
        double High(double u)
        {
            double up = smooth(u / .1), late = smooth((1 - u) / .08);
            return (1 - u) * L.hands + top * up * (1 - Math.Pow(u, sink)) * (1 - up * late * dip * (1 - Math.Cos(2 * Math.PI * (wave + dips * u))) / 2);
        }

        double a = heading * Math.PI / 180;
        (f.x[0], f.y[0], f.heads[0], f.bends[0], f.highs[0]) = (fromX, fromY, heading, Bend(0), High(0));
        for (int i = 1; i <= n; i++)
        {
            // Half of the turn in this step, from the bend at its middle. Moving along the middle
            // heading follows the curve better than the heading at either end: a bend of .05 over
            // a step of 2 moves at .05 radians and ends at .1.
            double half = step * Bend(step * (i - .5)) / 2;
            f.x[i] = f.x[i - 1] + step * Math.Cos(a + half);
            f.y[i] = f.y[i - 1] + step * Math.Sin(a + half);
            a += 2 * half;
            (f.heads[i], f.bends[i], f.highs[i]) = (a * 180 / Math.PI, Bend(step * i), High((double)i / n));
            // Climbing slows it, diving speeds it up, and a fresh throw is fast.
            double pace = Math.Clamp(1 - SWING * (f.highs[i] - f.highs[i - 1]) / step, .75, 1.35) * (1 + THROWN * (1 - smooth((double)i / n / .12)));
            // The pace stays above 0, so the times rise from sample to sample, as the search in
            // PlaneAt requires.
            f.times[i] = f.times[i - 1] + step / (speed * pace);
        }
        (f.toX, f.toY, f.seconds) = (f.x[n], f.y[n], f.times[n]);
        (f.restX, f.restY) = (f.toX + skid * Math.Cos(a), f.toY + skid * Math.Sin(a));
        return f;
    }

    // ---- a good one ---------------------------------------------------------------------------------

    public static bool FlightFits(Flight f, IReadOnlyList<Vector2> people) => FlightFits(f, people, REACH);

    /// <summary>Whether it lands on the outfield, clear of people, the pitch and the gate, and keeps over the grass.</summary>
    public static bool FlightFits(Flight f, IReadOnlyList<Vector2> people, double reach)
    {
        // Distances from the middle of the field: it must land between 50 and 135 and may not skid
        // beyond 135.
        if (Far(f.toX, f.toY) is < RING_IN or > RING_OUT || Far(f.restX, f.restY) > RING_OUT) return false;
        if (Far(f.toX - f.fromX, f.toY - f.fromY) < reach) return false;
        if (Bearing.Apart(Bearing.Of(f.toX, f.toY), 135) < GATE) return false;
        if (offPitch(f.toX, f.toY) < PITCH || offPitch(f.restX, f.restY) < PITCH) return false;
        // The landing point keeps 20 from each person, the rest point only 16.
        for (int i = 0; i < people.Count; i++)
            if (Far(people[i].X - f.toX, people[i].Y - f.toY) < CLEAR || Far(people[i].X - f.restX, people[i].Y - f.restY) < .8 * CLEAR) return false;
        // The whole path stays 22 away from the pitch, but the outer limit counts only after the
        // lead, because a throw begins in the stands and needs that run to get in.
        for (int i = 0; i < f.Count; i++)
            if (offPitch(f.x[i], f.y[i]) < OVER || f.step * i >= f.lead && Far(f.x[i], f.y[i]) > GRASS) return false;
        return true;
    }

    /// <summary>
    /// Tests each sample twice, on the ground and shifted in y by its height, so that neither point
    /// leaves the window.
    /// </summary>
    public static bool FlightShows(Flight f, BeachBall.Box box)
    {
        for (int i = 0; i < f.Count; i++)
            if (!inWindow(f.x[i], f.y[i], box, ROOM) || !inWindow(f.x[i], f.y[i] + f.highs[i], box, ROOM)) return false;
        return inWindow(f.restX, f.restY, box, ROOM);
    }

    /// <summary>Thrown by one of the fans who show; none when none of them finds a way.</summary>
    public static Flight? FlightFor(IReadOnlyList<BeachBall.Point> fans, IReadOnlyList<Vector2> people, BeachBall.Box box, Gulls.Dice dice)
    {
        // Leaving out hidden fans before the shuffle keeps them from using up the FANS places. At
        // most 40 fans with 40 tries each are gone through.
        var shown = fans.Where(fan => inWindow(fan.x, fan.y, box, ROOM)).ToList();
        foreach (var fan in BeachBall.Shuffled(shown, dice).Take(FANS))
        {
            double inwards = Bearing.Of(-fan.x, -fan.y);
            for (int tries = 0; tries < TRIES; tries++)
            {
                // Up to 40 degrees to either side of the line to the middle.
                var flight = FlightFrom(fan.x, fan.y, inwards + (2 * dice.Next() - 1) * AIM, dice);
                if (FlightFits(flight, people) && FlightShows(flight, box)) return flight;
            }
        }
        return null;
    }

    /// <summary>
    /// Sends a lying plane off again within 30 degrees of where it points. With a reach of 0 the
    /// distance from the start rules nothing out, but the other limits of FlightFits still hold.
    /// Null means that none of the 80 tries was good.
    /// </summary>
    public static Flight? FlickFrom(double x, double y, double facing, IReadOnlyList<Vector2> people, BeachBall.Box box, Gulls.Dice dice)
    {
        for (int tries = 0; tries < FLICK_TRIES; tries++)
        {
            var flight = FlightFrom(x, y, facing + (2 * dice.Next() - 1) * FLICK_AIM, dice, FLICK);
            if (!FlightFits(flight, people, FLICK.reach) || !FlightShows(flight, box)) continue;
            flight.flicked = true;
            return flight;
        }
        return null;
    }

    // ---- at a moment --------------------------------------------------------------------------------

    public static bool PlaneAt(Flight? f, double t, out Pose pose)
    {
        pose = default;
        // Written as a negation so that NaN is refused as well as a negative time.
        if (f == null || !(t >= 0)) return false;
        if (t >= f.seconds)
        {
            // The skid slows down evenly: after 190 of its 380 ms, u is .5 and e is .75. Later
            // times keep e at 1, so the plane stays at rest and the result stays true.
            double u = Math.Clamp((t - f.seconds) * 1000 / SKID_MS, 0, 1), e = 1 - (1 - u) * (1 - u);
            pose = new(Vector2.Lerp(f.To, f.Rest, (float)e), 0, (float)(f.heads[^1] + e * f.settle), 0, 0, (float)e, 1, true);
            return true;
        }
        int lo = 0, hi = f.Count - 1;
        // Halves the range until lo and hi are neighbours with times[lo] <= t < times[hi].
        while (hi - lo >= 2)
        {
            int mid = (lo + hi) / 2;
            if (t >= f.times[mid]) lo = mid; else hi = mid;
        }
        double r = (t - f.times[lo]) / (f.times[hi] - f.times[lo]);
        double Mix(double[] of) => of[lo] + r * (of[hi] - of[lo]);
        // The waggle shrinks with the height, so that it has died out by the landing: at half of
        // top it is 3 degrees instead of 6.
        double h = Mix(f.highs), facing = Mix(f.heads) + WAGGLE * Math.Sin(2 * Math.PI * WAGGLE_HZ * t + f.phase) * Math.Clamp(h / f.top, 0, 1);
        // A slope of .45 counts as fully nose up or down; rising .45 over a step of 2 gives .5.
        double nose = Math.Clamp((f.highs[hi] - f.highs[lo]) / f.step / .45, -1, 1);
        // A radius of 30 or less gives the full bank of .42, a radius of 60 half of it. A thrown
        // plane fades in over a quarter of a second, a flicked one shows at once.
        pose = new(new((float)Mix(f.x), (float)Mix(f.y)), (float)h, (float)facing, (float)(Math.Clamp(Mix(f.bends) * TIGHT, -1, 1) * BANK), (float)nose, 0,
            f.flicked ? 1 : (float)Math.Min(1, 4 * t), false);
        return true;
    }

    /// <summary>How long each wing looks in a turn.</summary>
    public static void Spans(float bank, out float left, out float right)
    {
        // The wing on the side of the bank shortens and the other grows by a quarter as much: a
        // bank of .42 gives .58 on the left and 1.105 on the right.
        float p = MathF.Max(bank, 0), m = MathF.Max(-bank, 0);
        (left, right) = (1 - p + .25f * m, 1 - m + .25f * p);
    }
}
