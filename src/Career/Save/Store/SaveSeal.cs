using System.Text;
using System.Text.RegularExpressions;
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// The last two entries of a career file: the game that wrote it, and a check value over all before it.
/// Text that still parses may have lost players to a failing disk; the check value tells. Files without
/// one are older and taken as they are.
/// </summary>
public static class SaveSeal
{
    private const string VERSION = "gameVersion";
    private const int DIGITS = 16;

    private static readonly byte[] opening = Encoding.ASCII.GetBytes(",\"check\":\""), closing = "\"}"u8.ToArray();

    /// <summary>Adds both entries to the text of a document.</summary>
    /// <param name="before">Further ones that are known only now, each with its comma.</param>
    public static void Close(MemoryStream text, string before)
    {
        if (text.Length < 2 || text.GetBuffer()[text.Length - 1] != '}') throw new ArgumentException("Only a whole document can be sealed.");
        text.Position = text.Length - 1;
        text.Write(Encoding.ASCII.GetBytes($"{before},\"{VERSION}\":\"{DeviceFacts.AppVersion}\""));
        Span<byte> check = stackalloc byte[DIGITS];
        CheckOf(text.GetBuffer().AsSpan(0, (int)text.Position), check);
        text.Write(opening);
        text.Write(check);
        text.Write(closing);
    }

    /// <summary>True when the text has changed since it was sealed.</summary>
    public static bool IsBroken(ReadOnlySpan<byte> text) => Holds(text) == false;

    /// <summary>True for a sealed text as it was written; an unsealed one may have lost its end.</summary>
    public static bool IsWhole(ReadOnlySpan<byte> text) => Holds(text) == true;

    private static bool? Holds(ReadOnlySpan<byte> text)
    {
        int at = text.Length - closing.Length - DIGITS - opening.Length;
        if (at < 0 || !text[at..].StartsWith(opening) || !text.EndsWith(closing)) return null;
        Span<byte> check = stackalloc byte[DIGITS];
        CheckOf(text[..at], check);
        return text.Slice(at + opening.Length, DIGITS).SequenceEqual(check);
    }

    /// <summary>Whether a later game, which may know things that this one would drop, wrote the text. That game may write all else in another way.</summary>
    public static bool IsNewer(string text) => text.LastIndexOf($"\"{VERSION}\"", StringComparison.Ordinal) is >= 0 and var at
        && text[at..].Split('"', 5) is [_, _, _, var wrote, _] && Numbers(wrote).CompareTo(Numbers(DeviceFacts.AppVersion)) > 0;

    /// <summary>The first two, also of "1.1.0-beta".</summary>
    private static Version Numbers(string version) => Version.TryParse(Regex.Match(version, "^[0-9]+[.][0-9]+").Value, out var numbers) ? numbers : new();

    /// <summary>Whether this version wrote the document: another one may write the same in another way.</summary>
    public static bool IsOwn(Dictionary<string, object?>? root) => J.Str(J.Get(root, VERSION)) == DeviceFacts.AppVersion;

    private static void CheckOf(ReadOnlySpan<byte> text, Span<byte> digits) => Convert.TryToHexStringLower(Digest.Sha256(text).AsSpan(0, DIGITS / 2), digits, out _);
}
