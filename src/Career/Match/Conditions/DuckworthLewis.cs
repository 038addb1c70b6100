namespace Kestova.Career;

/// <summary>
/// How much of its scoring power a side still holds with some overs and wickets left, in the
/// standard edition of the published method.
/// </summary>
public static class DuckworthLewis
{
    /// <summary>Per cent of resources with 50 overs left, for 0 to 9 wickets lost.</summary>
    public static readonly double[] Standard50 = [100.0, 93.4, 85.1, 74.9, 62.7, 49.0, 34.9, 22.0, 11.9, 4.7];

    /// <summary>Per cent of a 50-over side's resources in 20 overs with no wicket lost.</summary>
    public const double Standard20 = 56.6;

    public static readonly double b = Solve(v => (1 - Math.Exp(-20 * v)) / (1 - Math.Exp(-50 * v)) - Standard20 / 100, 0.00001, 1);

    public static readonly double z0 = 100 / (1 - Math.Exp(-50 * b));

    /// <summary>What a wicket lost costs, for 0 to 9 of them: 1 for a fresh side.</summary>
    public static readonly double[] F =
        [.. Standard50.Select(share => Solve(f => z0 * f * (1 - Math.Exp(-50 * b / f)) - share, 0.0001, 2))];

    /// <summary>The root of a function that rises across the range.</summary>
    public static double Solve(Func<double, double> f, double lo, double hi)
    {
        for (int i = 0; i < 200; i++)
        {
            double mid = (lo + hi) / 2;
            if (f(mid) < 0) lo = mid;
            else hi = mid;
        }
        return (lo + hi) / 2;
    }

    public static double Standard(double overs, int wickets)
    {
        if (overs <= 0 || wickets > 9) return 0;
        double factor = F[Math.Max(0, wickets)];
        return factor * z0 * (1 - Math.Exp(-b * overs / factor));
    }

    /// <summary>Per cent of a full innings of this format.</summary>
    public static double Resources(int ballsLeft, int wickets, int format) =>
        100 * Standard(ballsLeft / 6.0, wickets) / Standard(format, 0);

    /// <summary>The runs a side is expected to add per 100 per cent of extra resources.</summary>
    public static double G(int format) => format < 11 ? 90 : 155;

    /// <summary>The score that ties with <paramref name="runs"/> made on r1 per cent, for a side with r2 per cent.</summary>
    public static int TieScore(int runs, double r1, double r2, double g)
    {
        // A product such as 160 x 0.75 may land a hair below the whole number it stands for.
        const double hair = 1e-9;
        return r1 >= r2
            ? (int)Math.Floor(runs * r2 / r1 + hair)
            : (int)Math.Floor(runs + (r2 - r1) * g / 100 + hair);
    }
}
