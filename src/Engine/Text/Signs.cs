using System.Globalization;

namespace Kestova.Engine;

/// <summary>What a reader takes for one sign may be many code units: a flag, a family, a letter with its vowels.</summary>
public static class Signs
{
    /// <summary>The last place up to this one that cuts no sign in two.</summary>
    public static int Whole(string text, int at)
    {
        if (at >= text.Length) return text.Length;
        int whole = 0;
        while (After(text, whole) is var next && next <= at) whole = next;
        return whole;
    }

    /// <summary>Where the sign that begins here ends.</summary>
    public static int After(string text, int first) => first + StringInfo.GetNextTextElementLength(text, first);

    /// <summary>All of them, one after the other.</summary>
    public static IEnumerable<string> Of(string text)
    {
        for (int at = 0, next; at < text.Length; at = next) yield return text[at..(next = After(text, at))];
    }
}
