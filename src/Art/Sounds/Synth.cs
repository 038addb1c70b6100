using System.Buffers.Binary;

namespace Kestova.Art;

/// <summary>One stretch of sound being made: samples from -1 to 1, one channel.</summary>
public sealed class Synth(double seconds, int rate = 44100, uint seed = 0x1234567)
{
    public readonly float[] Samples = new float[(int)(seconds * rate)];
    private uint noise = seed;

    public double Length => seconds;
    public int Rate => rate;

    /// <summary>A seed for noise that begins at a time: no two moments hiss alike.</summary>
    public static uint SeedAt(double time) => (uint)(time * 7919) * 2 + 1;

    private double Noise() { noise ^= noise << 13; noise ^= noise >> 17; noise ^= noise << 5; return noise / 2147483648.0 - 1; }

    /// <summary>Adds a voice: its value at a time since it began; it may run over the end only when the sound loops.</summary>
    public Synth Add(double at, double length, double level, Func<double, double> voice, bool loops = false)
    {
        int start = (int)(at * rate), count = (int)(length * rate);
        // A voice that ends within the sound fades over its last moment, or its end would be heard as a tick.
        double fade = loops ? 0 : Math.Min(rate * .004, count * .2);
        for (int i = 0; i < count; i++)
        {
            int k = start + i;
            if (k >= Samples.Length) { if (!loops) break; k %= Samples.Length; }
            Samples[k] += (float)(level * voice(i / (double)rate) * (count - i < fade ? (count - i) / fade : 1));
        }
        return this;
    }

    /// <summary>Noise through a band around a frequency that may move.</summary>
    public Synth Hiss(double at, double length, double level, Func<double, double> frequency, double width, Func<double, double> envelope, bool loops = false)
    {
        double low = 0, band = 0, f = 0;
        int sample = 0;
        return Add(at, length, level, t =>
        {
            // No band moves so fast that it had to be asked for each sample.
            if (sample++ % 16 == 0) f = 2 * Math.Sin(Math.PI * Math.Min(frequency(t), rate / 6.5) / rate);
            low += f * band;
            double high = Noise() - low - width * band;
            band += f * high;
            return band * envelope(t);
        }, loops);
    }

    public static double Fall(double t, double speed) => Math.Exp(-t * speed);

    /// <summary>Up within a moment, then falling: no click at the start.</summary>
    public static double Pluck(double t, double rise, double speed) => Math.Min(1, t / rise) * Math.Exp(-t * speed);

    public static double Tone(double t, double frequency) => Math.Sin(2 * Math.PI * frequency * t);

    /// <summary>A tone and its overtones, the first of which is the tone itself.</summary>
    /// <param name="turn">How many times the tone has swung since it began.</param>
    public static double Overtones(double turn, ReadOnlySpan<double> strengths)
    {
        // Each follows from the two before it: one sine and one cosine do for all.
        var (now, next) = Math.SinCos(2 * Math.PI * turn);
        double value = 0, before = 0, twice = 2 * next;
        foreach (double strength in strengths)
        {
            value += strength * now;
            (now, before) = (twice * now - before, now);
        }
        return value;
    }

    /// <summary>Partials that die away each at its own speed, as those of a string that was struck. Each call gives the next sample.</summary>
    public static Func<double> Ringing(int rate, params (double Pitch, double Level, double Fall)[] partials)
    {
        double[] now = new double[partials.Length], before = new double[partials.Length], turn = new double[partials.Length], kept = new double[partials.Length];
        for (int i = 0; i < partials.Length; i++)
        {
            var (pitch, level, fall) = partials[i];
            double angle = 2 * Math.PI * pitch / rate, left = Math.Exp(-fall / rate);
            (before[i], turn[i], kept[i]) = (-level * Math.Sin(angle) / left, 2 * left * Math.Cos(angle), left * left);
        }
        return () =>
        {
            double value = 0;
            for (int i = 0; i < now.Length; i++)
            {
                value += now[i];
                (now[i], before[i]) = (turn[i] * now[i] - kept[i] * before[i], now[i]);
            }
            return value;
        };
    }

    /// <summary>Brings the loudest sample to a level and takes away any standing offset.</summary>
    public Synth Level(double peak)
    {
        double mean = Samples.Average(s => (double)s), top = 1e-9;
        for (int i = 0; i < Samples.Length; i++) { Samples[i] -= (float)mean; top = Math.Max(top, Math.Abs(Samples[i])); }
        for (int i = 0; i < Samples.Length; i++) Samples[i] *= (float)(peak / top);
        return this;
    }

    /// <summary>Fades the last moment out, for sounds that end.</summary>
    public Synth EndSoftly(double over = .02)
    {
        int n = Math.Min(Samples.Length, (int)(over * rate));
        for (int i = 0; i < n; i++) Samples[^(i + 1)] *= i / (float)n;
        return this;
    }

    /// <summary>A WAV file of 16 bits a sample; of two channels the left comes first.</summary>
    public static byte[] Wav(params Synth[] channels)
    {
        int count = channels.Length, length = channels[0].Samples.Length, rate = channels[0].Rate;
        var file = new byte[44 + length * count * 2];
        var span = file.AsSpan();
        "RIFF"u8.CopyTo(span);
        BinaryPrimitives.WriteInt32LittleEndian(span[4..], file.Length - 8);
        "WAVEfmt "u8.CopyTo(span[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(span[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(span[20..], 1);
        BinaryPrimitives.WriteInt16LittleEndian(span[22..], (short)count);
        BinaryPrimitives.WriteInt32LittleEndian(span[24..], rate);
        BinaryPrimitives.WriteInt32LittleEndian(span[28..], rate * 2 * count);
        BinaryPrimitives.WriteInt16LittleEndian(span[32..], (short)(2 * count));
        BinaryPrimitives.WriteInt16LittleEndian(span[34..], 16);
        "data"u8.CopyTo(span[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(span[40..], length * count * 2);
        for (int i = 0; i < length * count; i++)
            BinaryPrimitives.WriteInt16LittleEndian(span[(44 + i * 2)..], (short)Math.Round(Math.Clamp(channels[i % count].Samples[i / count], -1, 1) * 32767));
        return file;
    }
}
