using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A line of phrases, "Sore back · out for 2 matches", that breaks between its phrases rather than inside them.</summary>
public static class Phrases
{
    private const char Held = '\u00A0';
    private const string Joint = "\u00A0· ";

    public static string Whole(string? line) => string.Join(Joint, (line ?? "").Split(" · ").Select(phrase => phrase.Replace(' ', Held)));

    /// <summary>A phrase that is too long for one line breaks like any text.</summary>
    public static string Fit(TextGraphic label, string line, float width)
    {
        if (width <= 0 || !line.Contains(Held)) return line;
        return string.Join(Joint, line.Split(Joint).Select(phrase =>
        {
            label.Text = phrase;
            return label.TextWidth > width ? phrase.Replace(Held, ' ') : phrase;
        }));
    }
}
