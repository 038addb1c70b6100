using Kestova.Career;

namespace Kestova.Screens;

/// <summary>A stand of fifty or a hundred by the user's batters: they knock gloves, or cross their bats.</summary>
public static class StandMoment
{
    /// <summary>Everything that moves, at one instant.</summary>
    /// <param name="sweep">The light band's place, in its own widths.</param>
    /// <param name="gap">How far apart gloves or bats are; 0 touches.</param>
    public readonly record struct Frame(double wash, double sweep, double gap, double show, double lean, double numberSize, double numberShow, double word, double faceSize, double faceShow);

    public const int FIFTY = 50, HUNDRED = 100, SPARKS = 3;
    public const string WORD = "partnership";
    public const double FIRST = .32, BEAT = .95, FLASH = .3, CROSS = 28, OPEN = 44, SPREAD = 34, NEAR = .42, FAR = .74, SPARK_LONG = .18, FACE = 46, GLOVE = 22, TIGHT_FACE = 40,
        TIGHT_GLOVE = 19, ROOM = 180, CHEST = .31, NUDGE = 1.5, CUFF = 15 / 13.0, LINE_TOP = 5, WORD_GAP = 5, BAT_AT = .41, CROSS_UP = .49, HOP = .08, HOP_FOR = .2, FADE = .2, FOLLOWS = .12;

    /// <summary>50, 100, or 0 for none.</summary>
    public static int Due(Inning? inning, LiveMatchLines.Play play) =>
        inning is not { isSuperOver: false, battingTeam: { } club } || inning.isEndOfInning() || !club.isUserTeam() || play.wicket
            ? 0 : Reached(play.standBefore, play.standAfter);

    public static int Reached(int before, int after) => before < HUNDRED && after >= HUNDRED ? HUNDRED : before < FIFTY && after >= FIFTY ? FIFTY : 0;

    public static double HoldFor(int mark, SimulationSpeed speed) =>
        Math.Max(MilestoneMoment.LEAST, MilestoneMoment.HoldOf(speed) * (mark < HUNDRED ? 1 : MilestoneMoment.BIG));

    public static bool CrossesBats(int mark) => mark >= HUNDRED;

    /// <summary>In degrees.</summary>
    public static double BatLean(Frame frame) => CROSS - OPEN * frame.gap;

    public static Plan For(int mark, SimulationSpeed speed) => new(mark, HoldFor(mark, speed));

    private static double Unit(double v) => Math.Clamp(v, 0, 1);

    private static double Out(double u) => 1 - Math.Pow(1 - Unit(u), 2);

    public sealed class Plan
    {
        public readonly int mark;

        /// <summary>Seconds: its length, when the players leave, and what a still picture shows.</summary>
        public readonly double T, leaves, poster;
        public readonly double[] knocks;

        internal Plan(int mark, double seconds)
        {
            (this.mark, T, leaves) = (mark, seconds, seconds - FADE);
            List<double> times = [FIRST];
            while (times[^1] + BEAT < leaves - .5) times.Add(times[^1] + BEAT);
            knocks = [.. times];
            poster = knocks.Length > 1 ? knocks[1] + .1 : Math.Min(leaves, .69);
        }

        /// <summary>How far a knock's sparks have flown; -1 without any.</summary>
        public double SparksOf(int n, double t) => t - knocks[n] is >= 0 and < FLASH and var since ? since / FLASH : -1;

        public Frame At(double t)
        {
            bool leaving = t >= leaves;
            double gone = Unit((t - leaves) / FADE), comes = Unit((t - .06) / .1);
            int last = Array.FindLastIndex(knocks, knock => knock <= t);
            double since = last < 0 ? 0 : t - knocks[last];

            double gap, show = leaving ? 1 - gone : comes;
            if (last < 0) gap = .9 * (1 - Math.Pow(Unit((t - .06) / .26), 2));
            else if (leaving) gap = .5 * gone * gone;
            else if (last + 1 < knocks.Length && t >= knocks[last + 1] - .3)
            {
                double g = (t - (knocks[last + 1] - .3)) / .3;
                gap = .3 * (g < .55 ? Math.Sin(g * Math.PI / 2 / .55) : 1 - Math.Pow((g - .55) / .45, 2));
            }
            else gap = since < .14 ? .09 * Math.Sin(since * Math.PI / .14) : 0;

            double pops = (t - .24) / .16;
            double numberSize = pops < 1 ? .6 + .54 * Out(pops) : 1.14 - .14 * Unit((t - .4) / .14);
            if (pops >= 1 && last > 0 && !leaving) numberSize += HOP * Math.Max(0, 1 - since / HOP_FOR);

            return new(
                wash: 1 - (leaving ? gone : Math.Pow(1 - Unit(t / .22), 2)),
                sweep: 5.9 * MilestoneMoment.Curve(MilestoneMoment.Ease.InOut, Unit((t - .08) / .6)) - 1.3,
                gap, show,
                lean: last >= 0 && !leaving ? Math.Max(0, 1 - since / .18) : 0,
                numberSize,
                numberShow: leaving ? 1 - gone : Unit(pops),
                word: leaving ? 1 - gone : Unit((t - .44) / .2),
                faceSize: leaving ? 1 - .4 * gone * gone : t < .187 ? .6 + .47 * Out(t / .187) : 1.07 - .07 * Unit((t - .187) / .14),
                faceShow: leaving ? 1 - gone : Unit(t / .154));
        }
    }
}
