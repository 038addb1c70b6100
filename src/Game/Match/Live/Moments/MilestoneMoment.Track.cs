namespace Kestova.Screens;

public static partial class MilestoneMoment
{
    /// <summary>How a track travels from one key to the next.</summary>
    public enum Ease { Linear, In, Out, InOut, Rise, Pop }

    /// <param name="t">Seconds from the start of the moment.</param>
    /// <param name="v">One value for each channel of the track.</param>
    /// <param name="ease">Shapes the way that leaves this key.</param>
    public readonly record struct Key(double t, double[] v, Ease ease);

    private const double Tiny = 1e-9;

    public static Key One(double t, double a, Ease ease = Ease.Linear) => new(t, [a], ease);

    public static Key Two(double t, double a, double b, Ease ease = Ease.Linear) => new(t, [a, b], ease);

    public static Key Four(double t, double a, double b, double c, double d, Ease ease = Ease.Linear) => new(t, [a, b, c, d], ease);

    /// <summary>Values over time. Keys that come late are pulled back, never sorted.</summary>
    public sealed class Track
    {
        public readonly Key[] keys;

        public Track(IEnumerable<Key> keys, double T)
        {
            this.keys = [.. keys];
            for (int i = 0; i < this.keys.Length; i++)
            {
                double t = Math.Clamp(this.keys[i].t, 0, T);
                if (i > 0) t = Math.Max(t, this.keys[i - 1].t);
                this.keys[i] = this.keys[i] with { t = t };
            }
        }

        public int Width => keys[0].v.Length;

        public double[] Sample(double t)
        {
            var into = new double[Width];
            Sample(t, into);
            return into;
        }

        public void Sample(double t, double[] into)
        {
            if (t <= keys[0].t) { keys[0].v.CopyTo(into, 0); return; }
            for (int i = 1; i < keys.Length; i++)
            {
                ref readonly var k0 = ref keys[i - 1];
                ref readonly var k1 = ref keys[i];
                if (k1.t < t || k1.t - k0.t <= Tiny) continue;
                double u = (t - k0.t) / (k1.t - k0.t);
                if (k0.ease != Ease.Linear) u = Curve(k0.ease, u);
                for (int c = 0; c < k0.v.Length; c++) into[c] = k0.v[c] + u * (k1.v[c] - k0.v[c]);
                return;
            }
            keys[^1].v.CopyTo(into, 0);
        }

        /// <summary>The same track, ended early where it then stands.</summary>
        public Track Until(double cut) => new([.. keys.Where(key => key.t < cut - Tiny), new(cut, Sample(cut), Ease.Linear)], cut);
    }

    /// <summary>Two control points of a curve from (0, 0) to (1, 1).</summary>
    public static double[] PointsOf(Ease ease) => ease switch
    {
        Ease.In => [.42, 0, 1, 1],
        Ease.Out => [0, 0, .58, 1],
        Ease.InOut => [.42, 0, .58, 1],
        Ease.Rise => [.3, 0, .2, 1],
        _ => [.2, .8, .3, 1],
    };

    private static readonly double[][] points = [.. Enum.GetValues<Ease>().Select(PointsOf)];

    public static double Curve(Ease ease, double x)
    {
        if (ease == Ease.Linear) return x;
        if (x <= 0) return 0;
        if (x >= 1) return 1;
        var p = points[Math.Min((int)ease, points.Length - 1)];
        double low = 0, high = 1;
        for (int i = 0; i < 32; i++)
        {
            double middle = (low + high) / 2;
            if (Along(p[0], p[2], middle) < x) low = middle; else high = middle;
        }
        return Along(p[1], p[3], (low + high) / 2);

        static double Along(double first, double second, double s) => 3 * first * s * (1 - s) * (1 - s) + 3 * second * s * s * (1 - s) + s * s * s;
    }
}
