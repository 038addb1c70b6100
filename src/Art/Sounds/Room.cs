namespace Kestova.Art;

/// <summary>What comes back from walls, near or far: eight of them throw the sound to one another, each time softer and duller.</summary>
public static class Room
{
    private static readonly double[] walls = [.0297, .0371, .0419, .0437, .0533, .0613, .0683, .0797];

    /// <summary>Air swallows what is high: people on the other side of a ground are duller than a man beside you.</summary>
    public static void Across(Stereo heard)
    {
        float share = (float)(1 - Math.Exp(-2 * Math.PI * 4000 / heard.Left.Rate));
        foreach (float[] side in heard.Channels.Select(channel => channel.Samples))
        {
            // The last moment comes first, as a loop has no beginning.
            float once = 0, twice = 0;
            for (int i = -200; i < side.Length; i++)
            {
                once += share * (side[i < 0 ? i + side.Length : i] - once);
                twice += share * (once - twice);
                if (i >= 0) side[i] = twice;
            }
        }
    }

    /// <param name="share">How much comes back.</param>
    /// <param name="fades">Seconds until it can't be heard.</param>
    /// <param name="size">1 for a room, more for a ground.</param>
    /// <param name="loops">What still rings at the end is heard at the beginning.</param>
    public static void Around(Stereo heard, double share, double fades, double size, bool loops)
    {
        float[] left = [.. heard.Left.Samples], right = [.. heard.Right.Samples];
        int rate = heard.Left.Rate, count = walls.Length;
        var lines = walls.Select(wall => new float[(int)(wall * size * rate)]).ToArray();
        var kept = walls.Select(wall => (float)Math.Pow(10, -3 * wall * size / fades)).ToArray();
        var dull = new float[count];
        int[] at = new int[count];
        // A loop is heard once beforehand, so that its first moment rings with its last.
        for (int i = loops ? -left.Length : 0; i < left.Length; i++)
        {
            int now = i < 0 ? i + left.Length : i;
            float sum = 0, toLeft = 0, toRight = 0;
            for (int n = 0; n < count; n++)
            {
                dull[n] += .5f * (lines[n][at[n]] - dull[n]);
                sum += dull[n];
                if (n % 2 == 0) toLeft += dull[n]; else toRight += dull[n];
            }
            sum *= 2f / count;
            for (int n = 0; n < count; n++)
            {
                lines[n][at[n]] = (n % 2 == 0 ? left[now] : right[now]) + (dull[n] - sum) * kept[n];
                if (++at[n] == lines[n].Length) at[n] = 0;
            }
            if (i < 0) continue;
            heard.Left.Samples[now] += (float)share * toLeft;
            heard.Right.Samples[now] += (float)share * toRight;
        }
    }
}
