using static Kestova.Art.Synth;

namespace Kestova.Art;

/// <summary>The instruments of the menus' music. They play into a loop; what they are given is heard only at the end, worked out on all cores.</summary>
public sealed class Ensemble(double seconds, int rate)
{
    private readonly List<(double At, double Length, double Level, double Side, Func<double, double> Voice)> given = [];

    public Stereo Play()
    {
        var heard = new Stereo(seconds, rate);
        foreach (var some in given.Chunk(64))
            foreach (var (note, samples) in some.AsParallel().AsOrdered().Select(note => (note, new Synth(note.Length, rate).Add(0, note.Length, note.Level, note.Voice, true).Samples)))
                heard.Mix(note.At, samples, note.Side);
        return heard;
    }

    private static double Frequency(int note) => 220 * Math.Pow(2, note / 12.0);

    private void Give(double at, double length, double level, double side, Func<double, double> voice) => given.Add((at, length, level, side, voice));

    /// <summary>Hammers with much felt: two strings to a note, the higher partials soon gone, and a damper at the end.</summary>
    public void Piano(double at, int note, double length, double level, double side)
    {
        double f = Frequency(note);
        var partials = Enumerable.Range(1, 7).Select(n => (Pitch: n * f * Math.Sqrt(1 + .0005 * n * n), Strength: Math.Pow(n, -1.55), Fast: 1.4 + 1.3 * n, Slow: .35 + .3 * n)).ToArray();
        Give(at, length + .5, level, side, t =>
        {
            double value = .05 * Tone(t, 96) * Fall(t, 60);
            foreach (var (pitch, strength, fast, slow) in partials)
                value += strength * (.62 * Tone(t, pitch) * Fall(t, fast) + .38 * Tone(t, pitch * 1.0007) * Fall(t, slow));
            return value * Math.Min(1, t / .005) * Math.Clamp((length + .45 - t) / .4, 0, 1);
        });
    }

    /// <summary>A tine piano: a pure tone, a bright moment at the start, a slow tremble.</summary>
    public void Keys(double at, int note, double length, double level, double side)
    {
        double f = Frequency(note);
        Give(at, length + .6, level, side, t =>
        {
            double tine = Math.Sin(2 * Math.PI * f * t + .9 * Fall(t, 5) * Tone(t, f)) + .2 * Tone(t, f * 2) * Fall(t, 1.2) + .12 * Tone(t, f * 4) * Fall(t, 5);
            return tine * Pluck(t, .008, .42) * (1 + .1 * Tone(t, 3.2)) * Math.Clamp((length + .55 - t) / .5, 0, 1);
        });
    }

    /// <summary>A few players who are never quite together, so that the chord lives while it lies still.</summary>
    public void Strings(double at, int note, double length, double level, double side)
    {
        double f = Frequency(note);
        Give(at, length + 1.1, level, side, t =>
        {
            double value = 0;
            for (int player = 0; player < 3; player++)
            {
                double turn = f * (.9975 + .0025 * player) * t + .0002 * f * Tone(t + player * .37, 4.6 + .5 * player);
                for (int n = 1; n <= 5; n++) value += Math.Sin(2 * Math.PI * n * turn) / Math.Pow(n, 1.6);
            }
            return .4 * value * Math.Min(1, t / .9) * Math.Clamp((length + 1.05 - t) / 1.05, 0, 1);
        });
    }

    public void Flute(double at, int note, double length, double level, double side)
    {
        double f = Frequency(note), turn = 0;
        var breath = new Synth(length + .3, rate, (uint)(at * 7919) * 2 + 1).Hiss(0, length + .3, 1, _ => Math.Min(f * 2, 2400), .3, _ => 1, true).Samples;
        Give(at, length + .25, level, side, t =>
        {
            // The note is blown from a little below, and trembles only once it stands.
            turn += f * (1 - .012 * Fall(t, 30) + .005 * Math.Clamp((t - .25) / .5, 0, 1) * Tone(t, 4.9)) / rate;
            double tone = Math.Sin(2 * Math.PI * turn) + .3 * Math.Sin(4 * Math.PI * turn) + .09 * Math.Sin(6 * Math.PI * turn);
            tone += (.08 + .2 * Fall(t, 18)) * breath[Math.Min((int)(t * rate), breath.Length - 1)];
            return tone * Math.Min(1, t / .09) * Math.Clamp((length + .2 - t) / .25, 0, 1) * (.82 + .18 * Math.Sin(Math.PI * Math.Min(1, t / length)));
        });
    }

    /// <summary>A nylon string: the higher a partial, the sooner it is gone.</summary>
    public void Guitar(double at, int note, double length, double level, double side)
    {
        double f = Frequency(note);
        Give(at, length, level, side, t =>
        {
            double value = 0;
            for (int n = 1; n <= 7; n++) value += Math.Sin(2 * Math.PI * n * f * (1 + .00012 * n * n) * t) * Math.Exp(-t * (.7 + 1.1 * n)) / n * (n % 4 == 0 ? .3 : 1);
            return value * Math.Min(1, t / .003) * Math.Clamp((length - t) / .2, 0, 1);
        });
    }

    public void Bass(double at, int note, double length, double level)
    {
        double f = Frequency(note);
        Give(at, length + .15, level, 0, t => (Tone(t, f) + .5 * Tone(t, f * 2) * Fall(t, 3) + .2 * Tone(t, f * 3) * Fall(t, 6)) * Pluck(t, .014, 1.1) * Math.Clamp((length + .13 - t) / .14, 0, 1));
    }

    public void Brush(double at, double length, double level, double colour, double side)
    {
        var noise = new Synth(length, rate, (uint)(at * 7919) * 2 + 1).Hiss(0, length, 1, _ => colour, .7, t => Math.Pow(Math.Sin(Math.PI * Math.Min(1, t / length)), 1.5) * Fall(t, 6)).Samples;
        Give(at, length, level, side, t => noise[Math.Min((int)(t * rate), noise.Length - 1)]);
    }
}
