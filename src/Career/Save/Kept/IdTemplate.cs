using System.Globalization;
using System.Text;

namespace Kestova.Career;

/// <summary>
/// The finished text of a record that no longer changes. The clubs and players in it are numbers that
/// depend on the rest of the career, so their places are remembered and the numbers can be put in anew.
/// </summary>
public sealed class IdTemplate
{
    /// <summary>While a template is made, reference k is written as this number plus k.</summary>
    public const int Base = int.MinValue;
    public const int MaxReferences = 999_999;

    /// <summary>How every marker begins, up to the 483,649th reference.</summary>
    private const string Lead = "-2147";

    private string text;
    private readonly int[] at, length;
    /// <summary>For each number in the text, the place of its object in <see cref="refs"/>.</summary>
    private readonly int[] slot;
    /// <summary>The distinct clubs and players, in order of first mention.</summary>
    public readonly object[] refs;
    private int[]? ids;
    /// <summary>The state of the registry for which the numbers were last made right.</summary>
    public int checkedAt = -1;

    private IdTemplate(string text, int[] at, int[] length, int[] slot, object[] refs) =>
        (this.text, this.at, this.length, this.slot, this.refs) = (text, at, length, slot, refs);

    public string Text => text;

    /// <summary>None when a marker cannot be told apart from the text's own numbers.</summary>
    public static IdTemplate? Of(string marked, List<object> asked)
    {
        if (asked.Count > MaxReferences) return null;
        var found = new List<(int At, int Length, int Marker)>(asked.Count);
        var seen = new bool[asked.Count];
        for (int p = marked.IndexOf(Lead, StringComparison.Ordinal); p >= 0;)
        {
            int end = p + 1;
            while (end < marked.Length && char.IsAsciiDigit(marked[end])) end++;
            if (end - p <= 12 && long.TryParse(marked.AsSpan(p, end - p), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long value)
                && value - Base is >= 0 and var marker && marker < asked.Count)
            {
                bool partOfANumber = (p > 0 && (char.IsAsciiDigit(marked[p - 1]) || marked[p - 1] is 'E' or 'e' or '.'))
                    || (end < marked.Length && marked[end] is '.' or 'E' or 'e');
                if (partOfANumber || seen[marker]) return null;
                seen[marker] = true;
                found.Add((p, end - p, (int)marker));
            }
            p = marked.IndexOf(Lead, end, StringComparison.Ordinal);
        }
        if (found.Count != asked.Count) return null;

        var slots = new Dictionary<object, int>(ReferenceEqualityComparer.Instance);
        var slot = new int[found.Count];
        for (int i = 0; i < slot.Length; i++)
        {
            object subject = asked[found[i].Marker];
            if (!slots.TryGetValue(subject, out slot[i])) slots.Add(subject, slot[i] = slots.Count);
        }
        return new IdTemplate(marked, [.. found.Select(f => f.At)], [.. found.Select(f => f.Length)], slot, [.. slots.Keys]);
    }

    /// <summary>The text with these numbers, one for each of <see cref="refs"/>.</summary>
    public string Render(int[] numbers)
    {
        if (ids != null && ids.AsSpan().SequenceEqual(numbers)) return text;
        string[] digits = Array.ConvertAll(numbers, number => number.ToString(CultureInfo.InvariantCulture));
        var built = new StringBuilder(text.Length + 8);
        int copied = 0;
        for (int i = 0; i < at.Length; i++)
        {
            built.Append(text, copied, at[i] - copied);
            copied = at[i] + length[i];
            at[i] = built.Length;
            string number = digits[slot[i]];
            length[i] = number.Length;
            built.Append(number);
        }
        built.Append(text, copied, text.Length - copied);
        ids = numbers;
        return text = built.ToString();
    }
}
