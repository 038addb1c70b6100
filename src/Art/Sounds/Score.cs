using System.Globalization;

namespace Kestova.Art;

/// <summary>Reads music as it is written in the code: "F#4" is a note, "F#4:1.5" lasts one and a half beats, "-:1" is a rest, and "|" parts the bars.</summary>
public static class Score
{
    private const int BEATS = 4;

    /// <summary>In halftones from the A of 220.</summary>
    public static int Note(string name)
    {
        int step = name[0] switch { 'C' => -9, 'D' => -7, 'E' => -5, 'F' => -4, 'G' => -2, 'A' => 0, 'B' => 2, _ => throw new FormatException($"\"{name}\" is no note.") };
        return step + (name[1] == '#' ? 1 : 0) + 12 * (name[^1] - '3');
    }

    public static int[] Chord(string names) => [.. names.Split(' ').Select(Note)];

    public static string[] Bars(string music) => music.Split(['|', '\n'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    /// <summary>When each note of a tune begins and how long it is, in beats.</summary>
    public static IEnumerable<(double At, int Note, double Long)> Line(string tune)
    {
        string[] bars = Bars(tune);
        for (int bar = 0; bar < bars.Length; bar++)
        {
            double at = 0;
            foreach (string word in bars[bar].Split(' '))
            {
                string[] parts = word.Split(':');
                double length = double.Parse(parts[1], CultureInfo.InvariantCulture);
                if (parts[0] != "-") yield return (bar * BEATS + at, Note(parts[0]), length);
                at += length;
            }
            if (at != BEATS) throw new FormatException($"The bar \"{bars[bar]}\" has {at} beats.");
        }
    }
}
