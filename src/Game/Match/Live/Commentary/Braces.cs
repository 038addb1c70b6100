using System.Text.RegularExpressions;

namespace Kestova.Screens;

/// <summary>Fills the words in braces of a line, all at once: braces within a player's name stay as he typed them.</summary>
public static partial class Braces
{
    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex Word { get; }

    public static string Fill(string line, params (string word, object value)[] values) =>
        Word.Replace(line, found => Array.Find(values, value => value.word == found.Groups[1].Value).value?.ToString() ?? found.Value);
}
