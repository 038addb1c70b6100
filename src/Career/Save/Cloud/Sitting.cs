using System.Globalization;
using System.Runtime.CompilerServices;

namespace Kestova.Career;

/// <summary>
/// A career from its opening on, or from its founding: names each state that is saved. Two computers that go on from the same file,
/// or one that opens an older one again, never give the same name. Used where saves land in order.
/// </summary>
/// <param name="line">Of the file that was opened.</param>
/// <param name="made">What stood in it, as <see cref="MadeIn"/> tells; none where another version of the game wrote it, which may write the same in another way.</param>
public sealed class Sitting(Lineage line, string? made = null)
{
    private const string MADE = "made";

    /// <summary>By the system's chance: the game's own may have been seeded alike elsewhere.</summary>
    private readonly ulong name = (ulong)Random.Shared.NextInt64(long.MinValue, long.MaxValue);

    private int count;

    /// <summary>Of the state that was last saved, or opened.</summary>
    public Lineage Line { get; private set; } = line;

    public string? Made { get; private set; } = made;

    /// <summary>The sitting that begins with a career's text.</summary>
    /// <param name="root">The same, parsed.</param>
    public static Sitting With(string career, Dictionary<string, object?>? root) => new(Lineage.Of(career), SaveSeal.IsOwn(root) ? J.Str(J.Get(root, MADE)) : null);

    /// <summary>A digest of all in a career's text but its passing members, whether those are there or not: it tells if there is anything new to name.</summary>
    /// <param name="edges">Where they begin and end.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static string MadeIn(ReadOnlySpan<byte> career, List<int> edges)
    {
        ulong digest = 0xcbf29ce484222325;
        int from = 0;
        foreach (var (start, end) in edges.Chunk(2).Select(pair => (pair[0], pair[1])).Append((career.Length, career.Length)))
        {
            foreach (byte letter in career[from..start]) digest = (digest ^ letter) * 0x100000001b3;
            from = end;
        }
        return digest.ToString("x16", CultureInfo.InvariantCulture);
    }

    /// <summary>As a further member of the career's file.</summary>
    public static string MemberOf(string made) => $",\"{MADE}\":\"{made}\"";

    /// <summary>How the file that was opened looks when this version writes it.</summary>
    public void Recognise(string same) => Made ??= same;

    /// <summary>The line for a career that is about to be saved. A state without a change keeps its name.</summary>
    public Lineage Next(string now) => now == Made ? Line : Line.Then(name, ++count);

    public void Landed(Lineage saved, string now) => (Line, Made) = (saved, now);
}
