using Kestova.Engine;

namespace Kestova.Career;

/// <summary>When lightning strikes, how long it lights the page, and its measures.</summary>
public static partial class RainStorm
{
    /// <param name="at">Seconds after the rain began.</param>
    /// <param name="cloud">Whose cloud of the sky it comes from.</param>
    /// <param name="seed">Of the bolt's shape.</param>
    public readonly record struct Strike(float at, int cloud, uint seed);

    public const double More = .6;
    public const float LEAD = .3f, STRIKE_SECONDS = .65f, LIFT = .6f, VEIL = .12f, CLOUD = .22f, GLOW_ALPHA = .85f, BLUR = 2.6f, BLOOM = 88, BOX_TOP = 92, BOX_BOTTOM = 318,
        BAND_TOP = 2, BAND_FOOT = 18, ABOVE_TAB = 6, ROOM = 60;
    private const double RainMilliseconds = 4500;

    public static readonly Color LIGHT = Color.Bytes(220, 232, 255), TINT = Color.Bytes(111, 157, 255);

    /// <summary>Widths of a bolt's glow and core: the trunk's, and a fork's.</summary>
    public static readonly float[] GLOW = [7, 4], CORE = [2.2f, 1.2f];

    private static readonly (double From, double To)[] Windows = [(.22, .40), (.64, .84)];
    private static readonly int[] Clouds = [0, 1, 3, 4];
    private static readonly (float At, float Level)[] Flash = [(0, 0), (40, .75f), (110, .2f), (170, 1), (280, .5f), (650, 0)],
        Bolt = [(0, 0), (25, 1), (110, .3f), (170, 1), (250, 1), (400, 0)];

    /// <param name="build">Seconds of drizzle before the rain; the last of them can bring a strike.</param>
    public static List<Strike> Strikes(string key, float build)
    {
        var random = new DrsAnswer.Random(DrsAnswer.Hash("strikes:" + key));
        double first = random.Next(), begins = Math.Round(build * 1000.0, MidpointRounding.ToEven);
        var times = new List<double>();
        if (build >= LEAD) times.Add(begins - 300);
        for (int i = 0; i < Windows.Length; i++)
        {
            double roll = random.Next();
            if (build >= LEAD && first >= More && i > 0) continue;
            times.Add(Math.Floor(begins + RainMilliseconds * Between(Windows[i], roll) + .5));
        }
        var strikes = new List<Strike>();
        int last = -1;
        foreach (double time in times)
        {
            int cloud = (int)(random.Next() * Clouds.Length);
            if (cloud == last) cloud = (cloud + 1) % Clouds.Length;
            last = cloud;
            strikes.Add(new((float)(time / 1000), Clouds[cloud], (uint)Math.Floor(random.Next() * 2147483648.0)));
        }
        return strikes;
    }

    /// <summary>How bright the page is, 0 to 1.</summary>
    public static float FlashAt(float milliseconds) => Level(Flash, milliseconds);

    /// <summary>How much of the bolt shows.</summary>
    public static float BoltAt(float milliseconds) => Level(Bolt, milliseconds);

    private static float Level((float At, float Level)[] points, float t)
    {
        if (t <= points[0].At) return 0;
        for (int i = 1; i < points.Length; i++)
            if (t <= points[i].At) return points[i - 1].Level + (points[i].Level - points[i - 1].Level) * (t - points[i - 1].At) / (points[i].At - points[i - 1].At);
        return 0;
    }

    private static double Between((double From, double To) range, double roll) => range.From + (range.To - range.From) * roll;
}
