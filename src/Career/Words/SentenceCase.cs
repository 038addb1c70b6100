using System.Diagnostics.CodeAnalysis;

namespace Kestova.Career;

/// <summary>"Torn ACL Again" becomes "Torn ACL again".</summary>
public static class SentenceCase
{
    [return: NotNullIfNotNull(nameof(name))]
    public static string? Of(string? name)
    {
        if (string.IsNullOrEmpty(name)) return name;
        string[] words = name.Trim().Split(' ');
        words[0] = NumberWords.Capital(words[0]);
        for (int i = 1; i < words.Length; i++)
            if (!IsCapitals(words[i])) words[i] = words[i].ToLowerInvariant();
        return string.Join(' ', words);
    }

    /// <summary>At least two letters, all of them capitals: "UK", but not "A".</summary>
    public static bool IsCapitals(string word) => !word.Any(char.IsLower) && word.Count(char.IsUpper) >= 2;
}
