namespace Kestova.Screens;

// Where the letters of a line stand. A stair that took a stroke off a letter, or a door in the middle of one, made "WHO" read "WHJ".
public static partial class StartMenuCardDesigns
{
    private const int Letter = 5;

    /// <summary>A stair is as wide as so many cards.</summary>
    private const float StairRoom = 1.5f;

    /// <summary>
    /// Each letter with its first column: spread evenly about the middle of the stand, but for a card here and there that keeps it clear
    /// of stairs and doors. Of all ways to place them, the one that costs least.
    /// </summary>
    private static List<(char Letter, int X)> Spread(string text, int row)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        string letters = string.Concat(words);
        // Where there is room, letters stand two cards apart; words four more.
        int apart = TextWidth(text, 1) + letters.Length < Columns ? 2 : 1, most = Columns - Letter;
        var rooms = words.SelectMany(word => word.Select((_, k) => k == 0 ? apart + 4 : apart)).ToArray();
        var doors = new bool[7 * Columns];
        for (int i = 0; i < doors.Length; i++) doors[i] = StartMenuCards.InDoor(i % Columns, row + i / Columns);
        var costs = new float[letters.Length, most + 1];
        var before = new int[letters.Length, most + 1];
        // Where the letter would stand if there were no stairs.
        float even = (Columns - letters.Length * Letter - rooms.Skip(1).Sum()) / 2f;
        for (int i = 0; i < letters.Length; i++)
        {
            if (i > 0) even += Letter + rooms[i];
            for (int x = 0; x <= most; x++)
            {
                float least = i == 0 ? 0 : float.PositiveInfinity;
                for (int gap = 0; i > 0 && gap <= rooms[i] + 2 && x - Letter - gap >= 0; gap++)
                {
                    int from = x - Letter - gap;
                    bool stair = x / StartMenuCards.Across > (from + Letter - 1) / StartMenuCards.Across;
                    float off = gap + (stair ? StairRoom : 0) - rooms[i], cost = costs[i - 1, from] + off * off;
                    if ((gap > 0 || stair) && off >= -1 && cost < least) (least, before[i, x]) = (cost, from);
                }
                costs[i, x] = least + Harm(letters[i], x, doors) + .02f * (x - even) * (x - even);
            }
        }
        var places = new List<(char, int)>();
        int at = Enumerable.Range(0, most + 1).MinBy(x => costs[letters.Length - 1, x]);
        for (int i = letters.Length - 1; i >= 0; at = before[i--, at]) places.Add((letters[i], at));
        return places;
    }

    /// <summary>What a letter suffers there: from a stair through it, most when an upright stroke is cut off, and from cards that nobody can hold.</summary>
    /// <param name="doors">Of the line's seven rows.</param>
    private static float Harm(char letter, int x, bool[] doors)
    {
        const float cut = 25, hole = 3;
        if (!Glyphs.TryGetValue(letter, out var glyph)) return 0;
        int first = StartMenuCards.Across - x % StartMenuCards.Across;
        float harm = first < Letter ? cut : 0;
        for (int p = 0; p < glyph.Length; p++)
            if (glyph[p] == '#')
                harm += (first == 1 && p % Letter == 0) || (first == 4 && p % Letter == 4) ? 1 : doors[p / Letter * Columns + x + p % Letter] ? hole : 0;
        return harm;
    }
}
