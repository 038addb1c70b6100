using Kestova.Career;

namespace Kestova.Screens;

/// <summary>An over of 18 runs or more for the user's side: its balls fall on the bowler's row, and he sinks. Lengths in u, times in seconds.</summary>
public static class BigOverMoment
{
    public enum Kind { Plain, Boundary, Wicket }

    /// <summary>Where things stand on the card.</summary>
    /// <param name="bowler">His face is on it.</param>
    /// <param name="stacked">The words stand below the number.</param>
    /// <param name="left">Of the first ball.</param>
    /// <param name="size">Of a ball.</param>
    public readonly record struct Fit(bool bowler, bool stacked, double left, double size, double pad);

    /// <param name="wash">How golden the row is.</param>
    /// <param name="sweep">The light's place, in its own widths.</param>
    /// <param name="sink">How far his face has sunk.</param>
    public readonly record struct Frame(double wash, double sweep, double numberShow, double numberSize, double word, double face, double sink, int soFar);

    public const string WORDS = "off the over";
    public const int LEAST_RUNS = 18;
    public const double FIRST = .3, STEP = .22, SPAN = 1.3, HOLD = 1.2, LAND = .16, FROM = .4, PAST = 1.18, SETTLE = .12, SHOWS = .1, HOP = .07, HOP_FOR = .16, GROWS = .08,
        BACK = .14, FOLLOWS = .12, FADE = .2, DEEP = .5, SINKS = .22, SWEEP_AT = .08, SWEEP_FOR = .6;
    public const double PAD = 10, TIGHT_PAD = 8, GAP = 12, TIGHT_GAP = 8, TIGHT = 288, BALL = 24, SPACE = .16, LEAST = 17, SMALL = 15, WORD_GAP = 5;

    public static bool Due(Inning? inning, LiveMatchLines.Play play) =>
        inning is { isSuperOver: false } && !inning.isEndOfInning() && inning.battingTeam.isUserTeam() && !play.wicket && play.endsOver && play.overRuns >= LEAST_RUNS;

    public static Kind KindOf(Ball ball) => ball.isWicketTaken() ? Kind.Wicket : ball is { extrasRuns: null, runsScored: 4 or 6 } ? Kind.Boundary : Kind.Plain;

    public static int[] RunsOf(Over over) => [.. over.balls.Select(LiveMatchLines.worth)];

    // ---- the card -----------------------------------------------------------------------------------

    public static bool Tight(double wide) => wide < TIGHT;

    /// <param name="total">Width of the number with its words.</param>
    /// <param name="after">Where the bowler's face ends.</param>
    private static Fit Try(int balls, double wide, bool bowler, bool stacked, double total, double after)
    {
        double pad = Tight(wide) ? TIGHT_PAD : PAD, gap = Tight(wide) ? TIGHT_GAP : GAP, left = bowler ? after : pad;
        return new(bowler, stacked, left, Math.Min(BALL, (wide - left - gap - total - pad) / (balls + SPACE * (balls - 1))), pad);
    }

    /// <summary>The best layout that leaves the balls large enough.</summary>
    /// <param name="line">Width of number and words beside each other.</param>
    /// <param name="stack">The same above each other.</param>
    public static Fit Lay(int balls, double wide, double line, double stack, double after)
    {
        var fit = Try(balls, wide, true, false, line, after);
        if (fit.size < LEAST) fit = Try(balls, wide, true, true, stack, after);
        if (fit.size >= SMALL) return fit;
        fit = Try(balls, wide, false, false, line, after);
        return fit.size >= LEAST ? fit : Try(balls, wide, false, true, stack, after);
    }

    // ---- its course ---------------------------------------------------------------------------------

    public static double Pace(SimulationSpeed speed) => MilestoneMoment.HoldOf(speed) / MilestoneMoment.HoldOf(SimulationSpeed.MEDIUM);

    private static double Unit(double v) => Math.Clamp(v, 0, 1);

    private static double Out(double u) => 1 - (1 - Unit(u)) * (1 - Unit(u));

    public static Plan For(int[] runs, SimulationSpeed speed) => new(runs, Pace(speed));

    public sealed class Plan
    {
        public readonly int[] runs;

        /// <summary>When each ball lands.</summary>
        public readonly double[] lands;
        public readonly int total;

        /// <summary>The whole length, when the card goes, and the moment of a still picture.</summary>
        public readonly double T, leaves, poster;

        internal Plan(int[] runs, double pace)
        {
            double step = Math.Min(STEP, SPAN / Math.Max(1, runs.Length));
            this.runs = runs;
            lands = [.. runs.Select((_, i) => pace * (FIRST + step * i))];
            total = runs.Sum();
            double last = lands.LastOrDefault();
            leaves = pace * HOLD + last;
            T = leaves + FADE;
            poster = Math.Min(leaves, last + FOLLOWS + FADE + .05);
        }

        public double Going(double t) => Unit((t - leaves) / FADE);

        public double BallShow(int n, double t) => Unit((t - lands[n]) / LAND) * (1 - Going(t));

        public double BallSize(int n, double t)
        {
            double u = (t - lands[n]) / LAND;
            return u < 0 ? FROM : u < 1 ? FROM + (PAST - FROM) * Out(u) : PAST - (PAST - 1) * Unit((t - lands[n] - LAND) / SETTLE);
        }

        public Frame At(double t)
        {
            double going = Going(t), cover = t < leaves ? Out(t / SINKS) : 1 - going, sink = 0, numberShow = 0, size = 1, word = 0;
            int landed = 0, soFar = 0;
            for (; landed < runs.Length && t >= lands[landed]; landed++)
            {
                soFar += runs[landed];
                if (total >= 1) sink += (double)runs[landed] / total * Out((t - lands[landed]) / SINKS);
            }
            if (landed > 0)
            {
                double e = t - lands[landed - 1];
                numberShow = (1 - going) * Unit((t - lands[0]) / SHOWS);
                if (landed < runs.Length) size = runs[landed - 1] < 1 ? 1 : 1 + HOP * Math.Max(0, 1 - e / HOP_FOR);
                else
                {
                    size = e < GROWS ? 1 + .14 * Out(e / GROWS) : 1.14 - .14 * Unit((e - GROWS) / BACK);
                    word = (1 - going) * Unit((e - FOLLOWS) / FADE);
                }
            }
            double sweep = MilestoneMoment.Curve(MilestoneMoment.Ease.InOut, Unit((t - SWEEP_AT) / SWEEP_FOR)) * 5.9 - 1.3;
            return new(cover, sweep, numberShow, size, word, cover, sink, soFar);
        }
    }
}
