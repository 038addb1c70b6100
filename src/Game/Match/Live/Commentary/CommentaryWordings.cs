using System.Text.RegularExpressions;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Says the match engine's lines in many ways, and none of them again too soon. The engine knows each kind of ball by
/// one fixed line; shots are read back from that line, never from its other wordings.
/// </summary>
public static partial class CommentaryWordings
{
    /// <summary>The longest a line with a name in it may get.</summary>
    public const int Fits = 48;

    /// <summary>What was said last of each line, oldest first and with its braces. It outlives a match on purpose.</summary>
    private static readonly Dictionary<string, List<string>> Said = [];

    [GeneratedRegex("defen[cd]|block|dead bat|stopped dead|played down", RegexOptions.IgnoreCase)]
    public static partial Regex Defends { get; }

    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(line))]
    public static string? Current(string? line) => line != null && Older.TryGetValue(line, out var current) ? current : line;

    /// <summary>Batters are hitting out: in the death overs, and on a free hit.</summary>
    public static bool HitOutAt(Inning? inning) => inning != null && (inning.isDeathOvers() || inning.currentOver?.wasLastBallAFreeHit() == true);

    /// <param name="avoid">Words that what is seen on the field would belie.</param>
    /// <param name="batter">Short names; without them nobody is named.</param>
    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(line))]
    public static string? Say(string? line, Regex? avoid, string? batter, string? bowler, bool hittingOut)
    {
        if (Current(line) is not { } known) return null;
        var wordings = WordingsOf(known, hittingOut);
        if (Named.TryGetValue(known, out var named)) wordings = [.. wordings, .. named.Where(wording => Filled(wording, batter, bowler) != null)];

        var apt = Array.FindAll(wordings, wording => avoid?.IsMatch(wording) != true && !(hittingOut && Defends.IsMatch(wording)));
        if (apt.Length == 0) apt = wordings;
        string said = apt.Length == 1 ? apt[0] : Draw(Said, known, apt, RecentOf(wordings.Length));
        return Filled(said, batter, bowler) ?? said;
    }

    /// <summary>The line itself and its others; or those for batters who hit out.</summary>
    public static string[] WordingsOf(string line, bool hittingOut) =>
        hittingOut && HittingOut.TryGetValue(line, out var mistimed) ? mistimed : Others.TryGetValue(line, out var others) ? [line, .. others] : [line];

    /// <summary>How many wordings of a line are remembered.</summary>
    public static int RecentOf(int wordings) => wordings / 2;

    /// <returns>None when a name is missing or makes the line too long.</returns>
    public static string? Filled(string wording, string? batter, string? bowler)
    {
        if (!wording.Contains('{')) return wording;
        string? name = wording.Contains("{batter}") ? batter : bowler;
        if (string.IsNullOrEmpty(name)) return null;
        string filled = Braces.Fill(wording, ("batter", name), ("bowler", name));
        return filled.Length <= Fits ? filled : null;
    }

    /// <summary>A line that wasn't said recently, or any when all were.</summary>
    public static string DrawFresh(IReadOnlyList<string> lines, IReadOnlyCollection<string> recent, int roll)
    {
        var fresh = lines.Where(line => !recent.Contains(line)).ToArray();
        return fresh.Length > 0 ? fresh[roll % fresh.Length] : lines[roll % lines.Count];
    }

    /// <summary>Draws a line and remembers it.</summary>
    internal static string Draw<TOf>(Dictionary<TOf, List<string>> memory, TOf of, IReadOnlyList<string> lines, int remembers) where TOf : notnull
    {
        if (!memory.TryGetValue(of, out var recent)) memory[of] = recent = [];
        string line = DrawFresh(lines, recent, Chance.Below(0, int.MaxValue));
        recent.Add(line);
        if (recent.Count > remembers) recent.RemoveRange(0, recent.Count - remembers);
        return line;
    }
}
