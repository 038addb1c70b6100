using System.Globalization;
using System.Text;

namespace Kestova.Engine;

/// <summary>
/// The tags of rich text: b, size=N, color=#RRGGBB and color=#RRGGBBAA, and on=#RRGGBB for a pill under the words,
/// nested. They have no width; anything else in angle brackets is shown as typed.
/// </summary>
public static class Markup
{
    private const char LITERAL = '\u2060';

    internal readonly record struct Style(float Size, bool Bold, bool Italic, Color? Color, Color? Ground = null);

    /// <summary>Makes a name that somebody typed safe inside a line with tags.</summary>
    public static string Literal(string text) => text.Contains('<') ? text.Replace("<", "<" + LITERAL) : text;

    public static string Bold(string text) => $"<b>{text}</b>";
    public static string Colored(string text, Color color) => $"<color={(color.a < 1 ? color.ToHexRGBA() : color.ToHexRGB())}>{text}</color>";

    /// <summary>On a pill of this colour, which is a blank longer than the text at either end.</summary>
    public static string On(Color ground, string text) => $"<on={ground.ToHexRGB()}>\u00A0{text}\u00A0</on>";

    public static string Sized(string text, int size) => $"<size={size.ToString(CultureInfo.InvariantCulture)}>{text}</size>";

    /// <summary>The text as it is read, without tags.</summary>
    public static string Plain(string text)
    {
        var shown = new StringBuilder();
        Parse(text, new(12, false, false, null), shown, null, []);
        return shown.ToString();
    }

    /// <summary>Splits a text into what is shown and a style for each of its characters.</summary>
    internal static void Parse(string text, Style plain, StringBuilder shown, List<byte>? styleOf, List<Style> styles)
    {
        styles.Add(plain);
        var open = new List<(string Tag, int Before)>();
        int now = 0;
        for (int i = 0; i < text.Length; i++)
        {
            char c = text[i];
            if (c == '<' && text.IndexOf('>', i) is var end && end > 0 && Apply(text.AsSpan(i + 1, end - i - 1))) { i = end; continue; }
            if (c == LITERAL) continue;
            shown.Append(c);
            styleOf?.Add((byte)now);
        }

        bool Apply(ReadOnlySpan<char> tag)
        {
            if (tag.Length > 1 && tag[0] == '/')
            {
                for (int k = open.Count - 1; k >= 0; k--)
                    if (tag[1..].SequenceEqual(open[k].Tag)) { now = open[k].Before; open.RemoveRange(k, open.Count - k); return true; }
                return false;
            }
            var style = styles[now];
            string name;
            if (tag.SequenceEqual("b")) { name = "b"; style = style with { Bold = true }; }
            else if (tag.SequenceEqual("i")) { name = "i"; style = style with { Italic = true }; }
            else if (tag.StartsWith("size=") && float.TryParse(tag[5..], NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float size) && size is > 0 and < 1000)
            { name = "size"; style = style with { Size = size }; }
            else if (tag.StartsWith("color=") && Color.TryParse(tag[6..].ToString(), out var color)) { name = "color"; style = style with { Color = color }; }
            else if (tag.StartsWith("on=") && Color.TryParse(tag[3..].ToString(), out var ground)) { name = "on"; style = style with { Ground = ground }; }
            else return false;
            open.Add((name, now));
            int at = styles.IndexOf(style);
            if (at < 0 && styles.Count < 255) { at = styles.Count; styles.Add(style); }
            if (at >= 0) now = at;
            return true;
        }
    }
}
