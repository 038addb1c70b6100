using Kestova.Career;

namespace Kestova.Screens;

public static partial class WinMoment
{
    /// <summary>Everything that moves, at one instant.</summary>
    /// <param name="sweep">The light band's place, in its own widths.</param>
    /// <param name="apart">What is left of the walk-in.</param>
    public readonly record struct Frame(double wash, double sweep, double faceSize, double faceShow, double apart, double raise, double wave, double numberSize, double numberShow, double word);

    public static double HoldFor(SimulationSpeed speed) => Math.Max(MilestoneMoment.LEAST, MilestoneMoment.HoldOf(speed));

    public static Plan For(SimulationSpeed speed) => Lasting(HoldFor(speed));

    public static Plan Lasting(double seconds) => new(seconds);

    public static double Unit(double v) => Math.Clamp(v, 0, 1);

    public static double Out(double u) => 1 - Math.Pow(1 - Unit(u), 2);

    public sealed class Plan
    {
        /// <summary>Seconds: its length, when the arms are up, when waving ends, and what a still picture shows.</summary>
        public readonly double T, up = RAISE_AT + RAISE, still, poster;
        public readonly int waves;

        internal Plan(double seconds)
        {
            T = seconds;
            waves = Math.Max(0, (int)Math.Floor((T - up - REST) / BEAT + 1e-9));
            still = up + waves * BEAT;
            poster = Math.Min(waves > 1 ? 1.105 : .85, T);
        }

        public Frame At(double t)
        {
            t = Math.Min(t, T);
            double pops = (t - (up - .08)) / .16;
            return new(
                wash: Out(t / .22),
                sweep: 5.9 * MilestoneMoment.Curve(MilestoneMoment.Ease.InOut, Unit((t - SWEEP_AT) / .6)) - 1.3,
                faceSize: t < .187 ? .6 + .47 * Out(t / .187) : 1.07 - .07 * Unit((t - .187) / .14),
                faceShow: Unit(t / .154),
                apart: APART * Math.Pow(1 - Unit(t / MEET), 2),
                raise: Out((t - RAISE_AT) / RAISE),
                wave: up < t && t < still ? Math.Sin(2 * Math.PI / BEAT * (t - up)) : 0,
                numberSize: pops < 1 ? .6 + .54 * Out(pops) : 1.14 - .14 * Unit((t - (up + .08)) / .14),
                numberShow: Unit(pops),
                word: Unit((t - (up + FOLLOWS)) / FADE));
        }

        /// <summary>How high man n hops, 0 to 1; each a little after the one before.</summary>
        public double Jump(int n, double t)
        {
            t -= LAG * n;
            return up < t && t < still ? Math.Abs(Math.Sin(Math.PI / BEAT * (t - up))) : 0;
        }
    }
}
