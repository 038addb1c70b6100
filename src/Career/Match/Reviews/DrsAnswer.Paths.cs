namespace Kestova.Career;

/// <summary>The tracked flight of a reviewed ball, found by trying until one shows the answer.</summary>
public sealed partial class DrsAnswer
{
    // Metres.
    public const double StumpsHalf = 0.1143, StumpsHeight = 0.711;
    /// <summary>The ball's radius.</summary>
    public const double Ball = 0.036;
    /// <summary>The popping crease, from the stumps.</summary>
    public const double Popping = 1.22;
    /// <summary>Half the distance between the return creases.</summary>
    public const double ReturnHalf = 1.32;
    public const double PitchLength = 20.12;

    private const double EdgeHalf = StumpsHalf + Ball, EdgeHeight = StumpsHeight + Ball, ReleaseY = 18.4;

    public enum Pitching { InLine, OutsideOff, OutsideLeg }

    public enum Impact { InLine, UmpiresCall, Outside, LegSide }

    public enum Wickets { Hitting, UmpiresCall, Missing }

    public enum CheckTone { Good, Close, Bad }

    /// <summary>
    /// One tracked ball, in metres. y runs from the batter's stumps towards the bowler, x across the
    /// pitch (the batter's leg side is positive), z is the height.
    /// </summary>
    public sealed class Path
    {
        public double releaseX, releaseY, releaseZ;
        public double bounceX, bounceY;
        public double padX, padY, padZ;
        /// <summary>Where the ball would pass the stumps.</summary>
        public double stumpsX, stumpsZ;
        /// <summary>Height after the bounce: riseA s - riseC s², s metres after it.</summary>
        public double riseA, riseC;
        /// <summary>Height of the arc before the bounce.</summary>
        public double loop = 0.9;
        public double? turn;
        public Pitching pitching;
        public Impact impact;
        public Wickets wickets;

        public double HeightAt(double y)
        {
            if (y < bounceY)
            {
                double s = bounceY - y;
                return riseA * s - riseC * s * s;
            }
            double t = (releaseY - y) / (releaseY - bounceY);
            return releaseZ * (1 - t) + loop * t * (1 - t);
        }

        public double AcrossAt(double y) => y >= bounceY
            ? releaseX + (bounceX - releaseX) * (releaseY - y) / (releaseY - bounceY)
            : bounceX + (bounceY - y) * (stumpsX - bounceX) / bounceY;
    }

    /// <summary>The shape of one pace of bowling, each as a range of metres.</summary>
    /// <param name="release">Height of the hand.</param>
    /// <param name="side">Its distance from the middle of the pitch.</param>
    /// <param name="bounce">From the stumps.</param>
    public sealed record Flight(
        (double lo, double hi) release, (double lo, double hi) side, (double lo, double hi) bounce, (double lo, double hi) pad,
        (double lo, double hi) turn, double loop);

    public static readonly Dictionary<string, Flight> Flights = new()
    {
        ["quick"] = new((2.1, 2.3), (0.15, 0.42), (2.8, 4.8), (0.3, 0.55), (-0.05, 0.05), 0.45),
        ["medium"] = new((2.0, 2.15), (0.15, 0.4), (2.5, 4.4), (0.25, 0.5), (-0.05, 0.05), 0.7),
        ["spin"] = new((1.75, 1.95), (0.08, 0.3), (1.8, 3.4), (0.15, 0.4), (0.065, 0.13), 1.7),
    };

    public static Path PathFor(Random random, Answer answer)
    {
        var wants = WantsOf(answer);
        var path = new Path();
        for (int tries = 0; tries < 2000; tries++)
        {
            path = new Path
            {
                bounceY = random.Between(2.3, 4.3),
                bounceX = random.Between(-0.3, 0.36),
                padY = random.Between(0.95, 1.85),
                padZ = random.Between(0.2, 0.5),
            };
            StumpsFor(random, wants, path);
            if (!Shows(random, wants, path)) continue;
            path.releaseY = ReleaseY;
            path.releaseX = random.Between(-0.25, 0.25);
            path.releaseZ = random.Between(2, 2.25);
            return path;
        }
        path.releaseX = 0;
        path.releaseY = ReleaseY;
        path.releaseZ = 2.1;
        return path;
    }

    public static Path BowledPathFor(Random random, Answer answer, Style style)
    {
        var wants = WantsOf(answer);
        var flight = Flights[style.pace];
        for (int tries = 0; tries < 4000; tries++)
        {
            var path = new Path
            {
                releaseY = ReleaseY,
                releaseX = Between(flight.side) * (style.left ? style.hand : -style.hand),
                releaseZ = Between(flight.release),
                bounceY = Between(flight.bounce),
                loop = flight.loop,
            };
            path.padY = random.Between(0.95, Math.Min(1.85, path.bounceY - 0.45));
            path.padZ = Between(flight.pad);
            StumpsFor(random, wants, path);
            double bend = Between(flight.turn);
            if (style.spin) bend *= style.turn;
            path.turn = bend;
            double after = path.bounceY, before = ReleaseY - path.bounceY;
            path.bounceX = (path.stumpsX / after + path.releaseX / before - bend) / (1 / after + 1 / before);
            if (Shows(random, wants, path)) return path;
        }
        var plain = PathFor(random, answer);
        plain.releaseZ = Between(flight.release);
        plain.turn = null;
        plain.loop = flight.loop;
        return plain;

        double Between((double lo, double hi) range) => random.Between(range.lo, range.hi);
    }

    public static void StumpsFor(Random random, Wants wants, Path path)
    {
        if (wants.wickets == Wickets.Hitting) Pass(random.Between(-0.0893, 0.0893), random.Between(0.14, 0.591));
        else if (wants.wickets == Wickets.UmpiresCall)
        {
            if (random.Next() >= 0.65) Pass(random.Between(-0.08, 0.08), StumpsHeight + Ball * random.Between(0.2, 0.8));
            else
            {
                int side = random.Next() < 0.5 ? -1 : 1;
                Pass(side * (StumpsHalf + Ball * random.Between(0.2, 0.8)), random.Between(0.18, 0.58));
            }
        }
        else if (wants.miss == 'o') Pass(random.Between(-0.07, 0.07), random.Between(0.797, 0.951));
        else Pass((wants.miss == 'l' ? 1 : -1) * random.Between(0.1903, 0.32), random.Between(0.16, 0.56));

        void Pass(double x, double z) => (path.stumpsX, path.stumpsZ) = (x, z);
    }

    /// <summary>Completes a try, and tells whether it is believable and shows what is wanted.</summary>
    private static bool Shows(Random random, Wants wants, Path path)
    {
        double b = path.bounceY, d = b - path.padY;
        path.padX = path.bounceX + (path.stumpsX - path.bounceX) * d / b;
        path.riseA = (b * b * path.padZ - d * d * path.stumpsZ) / (b * d * (b - d));
        path.riseC = (b * path.padZ - d * path.stumpsZ) / (b * d * (b - d));
        path.pitching = PitchingOf(path.bounceX);
        path.impact = ImpactOf(path.padX);
        path.wickets = WicketsOf(path.stumpsX, path.stumpsZ);
        bool pitches = wants.pitchesOutsideLeg
            ? path.pitching == Pitching.OutsideLeg
            : path.pitching == Pitching.InLine || path.pitching == Pitching.OutsideOff && random.Next() < 0.4;
        return pitches && path.impact == wants.impact && path.wickets == wants.wickets && path.riseA > 0 && path.riseC > -0.03;
    }

    public static Pitching PitchingOf(double x) =>
        x > StumpsHalf ? Pitching.OutsideLeg : x < -StumpsHalf ? Pitching.OutsideOff : Pitching.InLine;

    public static Impact ImpactOf(double x) =>
        x > StumpsHalf ? Impact.LegSide : x >= -StumpsHalf ? Impact.InLine : x >= -EdgeHalf ? Impact.UmpiresCall : Impact.Outside;

    public static Wickets WicketsOf(double x, double z)
    {
        x = Math.Abs(x);
        return x <= StumpsHalf && z <= StumpsHeight ? Wickets.Hitting : x <= EdgeHalf && z <= EdgeHeight ? Wickets.UmpiresCall : Wickets.Missing;
    }

    public static string Words(Pitching pitching) => pitching switch
    {
        Pitching.InLine => "In line",
        Pitching.OutsideOff => "Outside off",
        _ => "Outside leg",
    };

    public static string Words(Impact impact) => impact switch
    {
        Impact.InLine => "In line",
        Impact.UmpiresCall => "Umpire's call",
        _ => "Outside",
    };

    public static string Words(Wickets wickets) => wickets switch
    {
        Wickets.Hitting => "Hitting",
        Wickets.UmpiresCall => "Umpire's call",
        _ => "Missing",
    };

    public static CheckTone ToneOf(Pitching pitching) => pitching == Pitching.OutsideLeg ? CheckTone.Bad : CheckTone.Good;

    public static CheckTone ToneOf(Impact impact) => impact switch
    {
        Impact.InLine => CheckTone.Good,
        Impact.UmpiresCall => CheckTone.Close,
        _ => CheckTone.Bad,
    };

    public static CheckTone ToneOf(Wickets wickets) => wickets switch
    {
        Wickets.Hitting => CheckTone.Good,
        Wickets.UmpiresCall => CheckTone.Close,
        _ => CheckTone.Bad,
    };
}
