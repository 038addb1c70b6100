using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using static System.Numerics.BitOperations;

namespace Kestova.Engine;

/// <summary>
/// SHA-256 and MD5 for what is only a name or a check. The runtime's own come from OpenSSL on Linux, and where that is missing
/// they end the program. Both read blocks of 16 words, and take their constants from the digits of roots and sines.
/// </summary>
public static class Digest
{
    private const int BLOCK = 64, ROUNDS = 64, LENGTH = sizeof(ulong);

    private static readonly int[] primes = [.. Enumerable.Range(2, 310).Where(n => Enumerable.Range(2, n - 2).All(by => n % by != 0))];
    private static readonly uint[] roots = [.. primes.Take(8).Select(prime => Digits(Math.Sqrt(prime)))];
    private static readonly uint[] cubeRoots = [.. primes.Select(prime => Digits(Math.Cbrt(prime)))];
    private static readonly uint[] sines = [.. Enumerable.Range(1, ROUNDS).Select(round => Digits(Math.Abs(Math.Sin(round))))];
    private static readonly int[] turns = [7, 12, 17, 22, 5, 9, 14, 20, 4, 11, 16, 23, 6, 10, 15, 21];

    /// <summary>The first 32 bits behind the point.</summary>
    private static uint Digits(double number) => (uint)(number % 1 * (1L << 32));

    public static byte[] Sha256(ReadOnlySpan<byte> bytes) => Hash(bytes, [.. roots], MixSha256, BinaryPrimitives.WriteUInt64BigEndian, BinaryPrimitives.WriteUInt32BigEndian);

    public static byte[] Md5(ReadOnlySpan<byte> bytes) =>
        Hash(bytes, [0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476], MixMd5, BinaryPrimitives.WriteUInt64LittleEndian, BinaryPrimitives.WriteUInt32LittleEndian);

    private delegate void Mixer(Span<uint> state, ReadOnlySpan<byte> block);

    /// <summary>Behind the last byte stand a mark and, at the end of its block or of the next one, the length in bits.</summary>
    private static byte[] Hash(ReadOnlySpan<byte> bytes, uint[] state, Mixer mix, Action<Span<byte>, ulong> writeLength, Action<Span<byte>, uint> writeWord)
    {
        ulong bits = (ulong)bytes.Length * 8;
        for (; bytes.Length >= BLOCK; bytes = bytes[BLOCK..]) mix(state, bytes[..BLOCK]);
        Span<byte> end = stackalloc byte[bytes.Length + 1 + LENGTH > BLOCK ? 2 * BLOCK : BLOCK];
        end.Clear();
        bytes.CopyTo(end);
        end[bytes.Length] = 0x80;
        writeLength(end[^LENGTH..], bits);
        for (; end.Length > 0; end = end[BLOCK..]) mix(state, end[..BLOCK]);
        var hash = new byte[state.Length * sizeof(uint)];
        for (int i = 0; i < state.Length; i++) writeWord(hash.AsSpan(i * sizeof(uint)), state[i]);
        return hash;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void MixSha256(Span<uint> state, ReadOnlySpan<byte> block)
    {
        Span<uint> words = stackalloc uint[ROUNDS];
        for (int i = 0; i < 16; i++) words[i] = BinaryPrimitives.ReadUInt32BigEndian(block[(i * sizeof(uint))..]);
        for (int i = 16; i < ROUNDS; i++)
        {
            uint early = words[i - 15], late = words[i - 2];
            words[i] = words[i - 16] + words[i - 7] + (RotateRight(early, 7) ^ RotateRight(early, 18) ^ early >> 3) + (RotateRight(late, 17) ^ RotateRight(late, 19) ^ late >> 10);
        }
        uint a = state[0], b = state[1], c = state[2], d = state[3], e = state[4], f = state[5], g = state[6], h = state[7];
        uint[] constants = cubeRoots;
        for (int i = 0; i < ROUNDS; i++)
        {
            uint first = h + (RotateRight(e, 6) ^ RotateRight(e, 11) ^ RotateRight(e, 25)) + (g ^ e & (f ^ g)) + constants[i] + words[i];
            uint second = (RotateRight(a, 2) ^ RotateRight(a, 13) ^ RotateRight(a, 22)) + (a & b | c & (a | b));
            (a, b, c, d, e, f, g, h) = (first + second, a, b, c, d + first, e, f, g);
        }
        state[0] += a; state[1] += b; state[2] += c; state[3] += d; state[4] += e; state[5] += f; state[6] += g; state[7] += h;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void MixMd5(Span<uint> state, ReadOnlySpan<byte> block)
    {
        uint a = state[0], b = state[1], c = state[2], d = state[3];
        for (int i = 0; i < ROUNDS; i++)
        {
            int quarter = i / 16;
            var (mixed, word) = quarter switch
            {
                0 => (d ^ b & (c ^ d), i),
                1 => (c ^ d & (b ^ c), 5 * i + 1),
                2 => (b ^ c ^ d, 3 * i + 5),
                _ => (c ^ (b | ~d), 7 * i),
            };
            uint sum = a + mixed + sines[i] + BinaryPrimitives.ReadUInt32LittleEndian(block[(word % 16 * sizeof(uint))..]);
            (a, b, c, d) = (d, b + RotateLeft(sum, turns[4 * quarter + i % 4]), b, c);
        }
        state[0] += a; state[1] += b; state[2] += c; state[3] += d;
    }
}
