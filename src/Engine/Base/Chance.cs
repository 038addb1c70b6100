namespace Kestova.Engine;

/// <summary>
/// The stage's own source of chance: one for the process, unseeded in play, main thread only.
/// Its whole state can be read and put back, so that a borrowed draw leaves no trace.
/// </summary>
public static class Chance
{
    private static ulong s0, s1;

    static Chance() => State = ((ulong)Random.Shared.NextInt64(), (ulong)Random.Shared.NextInt64());

    public static (ulong, ulong) State
    {
        get => (s0, s1);
        set => (s0, s1) = value is (0, 0) ? (1, 2) : value;
    }

    public static void Seed(uint seed)
    {
        ulong mix = seed;
        State = (SplitMix(ref mix), SplitMix(ref mix));
    }

    /// <summary>A whole number in [from, below). Equal bounds give that bound; reversed ones a number between them.</summary>
    public static int Below(int from, int below)
    {
        if (from == below) return from;
        if (below < from) (from, below) = (below + 1, from + 1);
        ulong span = (ulong)((long)below - from);
        return (int)(from + (long)(((UInt128)Next() * span) >> 64));
    }

    /// <summary>A whole number in [from, to], both ends possible.</summary>
    public static int Within(int from, int to)
    {
        if (to < from) (from, to) = (to, from);
        ulong span = (ulong)((long)to - from) + 1;
        return (int)(from + (long)(((UInt128)Next() * span) >> 64));
    }

    /// <summary>A real number in [0, 1], the upper end possible.</summary>
    public static float Real() => (float)((Next() >> 40) / (double)((1 << 24) - 1));

    private static ulong Next()
    {
        ulong a = s0, b = s1, result = a + b;
        b ^= a;
        s0 = ulong.RotateLeft(a, 24) ^ b ^ (b << 16);
        s1 = ulong.RotateLeft(b, 37);
        return result;
    }

    private static ulong SplitMix(ref ulong state)
    {
        ulong z = state += 0x9E3779B97F4A7C15;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }
}

/// <summary>Same seed, same numbers, on every machine and for ever.</summary>
public sealed class SeededRandom(int seed)
{
    private readonly Random random = new(seed);

    public int Next() => random.Next();

    /// <summary>0 to n - 1; 0 for n = 0.</summary>
    public int Next(int n) => random.Next(n);

    public double NextDouble() => random.NextDouble();
}
