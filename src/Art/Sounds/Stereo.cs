namespace Kestova.Art;

/// <summary>Two channels, in which every sound has a place between left (-1) and right (1).</summary>
public sealed class Stereo(double seconds, int rate)
{
    public readonly Synth Left = new(seconds, rate), Right = new(seconds, rate);

    public Synth[] Channels => [Left, Right];

    /// <summary>Adds a sound; what reaches over the end is heard at the beginning, as in a loop.</summary>
    public void Mix(double at, float[] heard, double side)
    {
        double angle = (side + 1) * Math.PI / 4;
        float left = (float)(Math.Cos(angle) * Math.Sqrt(2)), right = (float)(Math.Sin(angle) * Math.Sqrt(2));
        int start = (int)(at * rate), loop = Left.Samples.Length;
        for (int i = 0; i < heard.Length; i++)
        {
            int k = (start + i) % loop;
            Left.Samples[k] += heard[i] * left;
            Right.Samples[k] += heard[i] * right;
        }
    }

    /// <summary>Brings the louder side to a level and the other along.</summary>
    public Synth[] Level(double peak)
    {
        double loudest = Math.Max(Left.Samples.Max(Math.Abs), Right.Samples.Max(Math.Abs));
        foreach (var side in Channels) side.Level(peak * side.Samples.Max(Math.Abs) / loudest);
        return Channels;
    }
}
