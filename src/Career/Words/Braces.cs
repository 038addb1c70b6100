using System.Text.RegularExpressions;

namespace Kestova.Career;

/// <summary>
/// Fills the words in braces of a line, all at once: braces within a player's name stay as he typed them. A capital first letter
/// in the braces begins the word with one.
/// </summary>
public static partial class Braces
{
    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex Word { get; }

    public static string Fill(string line, params (string word, object value)[] values) =>
        Fill(line, word => Array.Find(values, value => value.word == word).value?.ToString());

    /// <param name="valueOf">None for a word that it doesn't know.</param>
    public static string Fill(string line, Func<string, string?> valueOf) => Word.Replace(line, found =>
    {
        string name = found.Groups[1].Value, word = char.ToLowerInvariant(name[0]) + name[1..];
        if (valueOf(word) is { } value) return name == word ? value : NumberWords.Capital(value);
        Log.Error($"Nobody fills {found.Value} in \"{line}\".");
        return found.Value;
    });
}
