using static Kestova.Art.Synth;

namespace Kestova.Art;

/// <summary>The instruments of the menus' music. They play into a loop; what they are given is heard only at the end, worked out on all cores.</summary>
public sealed class Ensemble(double seconds, int rate)
{
    private static readonly double[] bowed = [.. Enumerable.Range(1, 10).Select(n => Math.Pow(n, -1.2))];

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

    /// <summary>High strings are sooner silent than low ones.</summary>
    private static double Sooner(double frequency) => Math.Pow(frequency / 400, .6);

    private void Give(double at, double length, double level, double side, Func<double, double> voice) => given.Add((at, length, level, side, voice));

    /// <summary>Hammers with much felt: two strings to a note, the higher partials soon gone, and a damper at the end.</summary>
    public void Piano(double at, int note, double length, double level, double side)
    {
        double f = Frequency(note), sooner = Sooner(f);
        // One string soon gives its strength away, the other sings on.
        var strings = Ringing(rate, [(96, .05, 60), .. Enumerable.Range(1, 9).SelectMany(n =>
        {
            double pitch = n * f * Math.Sqrt(1 + .0005 * n * n), strength = Math.Pow(n, -1.5);
            return new[] { (pitch, .62 * strength, (1.4 + 1.3 * n) * sooner), (pitch * 1.0007, .38 * strength, (.35 + .3 * n) * sooner) };
        })]);
        Give(at, length + .3, level, side, t => strings() * Math.Min(1, t / .005) * Math.Clamp((length + .3 - t) / .25, 0, 1));
    }

    /// <summary>A tine piano: a pure tone, a bright moment at the start, a slow tremble.</summary>
    public void Keys(double at, int note, double length, double level, double side)
    {
        double f = Frequency(note);
        Give(at, length + .35, level, side, t =>
        {
            double tine = Math.Sin(2 * Math.PI * f * t + .9 * Fall(t, 5) * Tone(t, f)) + .2 * Tone(t, f * 2) * Fall(t, 1.2) + .12 * Tone(t, f * 4) * Fall(t, 5);
            return tine * Pluck(t, .008, .42) * (1 + .1 * Tone(t, 3.2)) * Math.Clamp((length + .35 - t) / .33, 0, 1);
        });
    }

    /// <summary>A few players who are never quite together, so that the chord lives while it lies still.</summary>
    public void Strings(double at, int note, double length, double level, double side)
    {
        double f = Frequency(note);
        var chance = new Random(given.Count);
        // Evenly spaced pitches would swell and fade in a beat of their own.
        var players = Enumerable.Range(-1, 3).Select(i =>
            (Pitch: f * (1 + .0021 * i + .0016 * (chance.NextDouble() - .5)), Phase: chance.NextDouble(), Pace: 4.4 + 1.2 * chance.NextDouble())).ToArray();
        Give(at, length + .5, level, side, t =>
        {
            double value = 0, trembles = .0002 * f * Math.Clamp((t - .3) / .8, 0, 1);
            foreach (var (pitch, phase, pace) in players) value += Overtones(pitch * t + phase + trembles * Tone(t + phase, pace), bowed);
            return .4 * value * Math.Min(1, t / .45) * Math.Clamp((length + .5 - t) / .5, 0, 1);
        });
    }

    public void Flute(double at, int note, double length, double level, double side)
    {
        double f = Frequency(note), turn = 0;
        var breath = new Synth(length + .1, rate, SeedAt(at)).Hiss(0, length + .1, 1, _ => Math.Min(f * 2, 2400), .3, _ => 1, true).Samples;
        Give(at, length + .1, level, side, t =>
        {
            // The note is blown from a little below, and trembles only once it stands.
            double trembles = Math.Clamp((t - .25) / .5, 0, 1) * Tone(t, 4.9);
            turn += f * (1 - .012 * Fall(t, 30) + .004 * trembles) / rate;
            double tone = (1 + .1 * trembles) * Overtones(turn, [1, .42, .16, .06, .02]) + (.08 + .2 * Fall(t, 18)) * breath[Math.Min((int)(t * rate), breath.Length - 1)];
            return tone * Math.Min(1, t / .09) * Math.Clamp((length + .1 - t) / .16, 0, 1) * (.82 + .18 * Math.Sin(Math.PI * Math.Min(1, t / length)));
        });
    }

    /// <summary>A nylon string over a hollow body: the higher a partial, the sooner it is gone.</summary>
    public void Guitar(double at, int note, double length, double level, double side)
    {
        double f = Frequency(note), sooner = Sooner(f);
        var plucked = Ringing(rate, [(108, .12, 24), (213, .1, 30), .. Enumerable.Range(1, 12).Select(n =>
            (n * f * (1 + .00012 * n * n), Math.Pow(n, -1.1) * (n % 4 == 0 ? .3 : 1), (.7 + 1.1 * n) * sooner))]);
        Give(at, length, level, side, t => plucked() * Math.Min(1, t / .003) * Math.Clamp((length - t) / .2, 0, 1));
    }

    /// <summary>Small steel bars, struck with wood: the only voice up there, and soon gone.</summary>
    public void Bells(double at, int note, double level, double side)
    {
        double f = Frequency(note);
        var bars = Ringing(rate, (f, 1, 2.6), (f * 1.003, .3, 2.2), (f * 2.76, .34, 7), (f * 5.4, .16, 16));
        Give(at, 1.9, level, side, t => bars() * Math.Min(1, t / .0015) * Math.Clamp((1.9 - t) / .4, 0, 1));
    }

    public void Bass(double at, int note, double length, double level)
    {
        double f = Frequency(note);
        Give(at, length + .15, level, 0, t => (Tone(t, f) + .5 * Tone(t, f * 2) * Fall(t, 3) + .2 * Tone(t, f * 3) * Fall(t, 6)) * Pluck(t, .014, 1.1) * Math.Clamp((length + .13 - t) / .14, 0, 1));
    }

    public void Brush(double at, double length, double level, double colour, double side)
    {
        var noise = new Synth(length, rate, SeedAt(at)).Hiss(0, length, 1, _ => colour, .7, t => Math.Pow(Math.Sin(Math.PI * Math.Min(1, t / length)), 1.5) * Fall(t, 6)).Samples;
        Give(at, length, level, side, t => noise[Math.Min((int)(t * rate), noise.Length - 1)]);
    }
}
