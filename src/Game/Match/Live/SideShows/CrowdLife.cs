using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// Which fans wave flags and hold up cards. All choices about a fan follow from his own numbers, so a ground
/// always shows the same people; only when they wave is left to chance. Times are seconds.
/// </summary>
public static partial class CrowdLife
{
    /// <param name="keen">This, pick and rank are fixed numbers of the fan, from 0 to 1.</param>
    public readonly record struct Fan(double x, double y, double keen, double pick, double rank);

    /// <param name="way">Where the cloth hangs, in degrees.</param>
    /// <param name="beat">Swings a second.</param>
    /// <param name="colour">Among the colours that are not the club's; -1 for a flag in the club's.</param>
    public readonly record struct Flag(double x, double y, double rank, double way, double beat, bool club, int colour);

    public readonly record struct Box(double left, double right, double top, double bottom)
    {
        public bool Holds(double x, double y) => left <= x && x <= right && bottom <= y && y <= top;
    }

    public readonly record struct Point(double x, double y);

    /// <summary>A flag that is up.</summary>
    /// <param name="into">Seconds since it began to rise.</param>
    /// <param name="extra">Raised for a celebration.</param>
    public readonly record struct Up(int index, double raised, double into, bool extra);

    /// <param name="pair">Picks the colours.</param>
    /// <param name="lean">Degrees.</param>
    /// <param name="beat">Where in its sway it begins.</param>
    public readonly record struct Card(double x, double y, double rank, double pair, double lean, double beat);

    // What a fan's own numbers are multiplied with for each choice.
    public static readonly double[] DICE_HOLD = [7, 13, 0], DICE_PAIR = [0, 29, 3], DICE_LEAN = [41, 0, 11], DICE_BEAT = [0, 53, 5];

    public const double CARRY = .1, INSIDE = 8, GAP_MIN = .4, GAP_MAX = 1.6, UP_MIN = 2.6, UP_MAX = 6, RISE = .3, LOWER = .36, REST = 5;
    public const double LENGTH = 8.6, WIDTH = 4.2, SWING = 30, BEAT = .8, VARY = .15, LAG = .16, TILT = 28, SHADOW_DX = 1, SHADOW_DY = 1.2;
    public const double SHADE = .3, STRIPE = .3, CLUB = .6, SPREAD = .35, SIX_SHARE = .4, FOUR_SHARE = .25, SIX_UP_MIN = 2.4, SIX_UP_MAX = 3.8;
    public const double FOUR_UP_MIN = 1.6, FOUR_UP_MAX = 2.6, CARDS_HALF = 180, HOLDING = .117, CARD_WIDTH = 10, CARD_HEIGHT = 12.5, CARD_TILT = 12;
    public const double WAVE_DEGREES = 7, WAVE_HERTZ = 2.6, DIP = .78, SIX_RISE_DELAY = .08, SIX_RISE_SPREAD = .24, SIX_RISE_EACH = .2;
    public const double FOUR_RISE_DELAY = .06, FOUR_RISE_SPREAD = .12, FOUR_RISE_EACH = .16;
    public const int WAVING = 2, LEAST = 8;

    // ---- flags --------------------------------------------------------------------------------------

    public static List<Flag> FlagsOf(IReadOnlyList<Fan> fans, int colours)
    {
        var flags = new List<Flag>(fans.Count);
        foreach (var fan in fans)
        {
            bool club = fan.pick < CLUB;
            int colour = club ? -1 : (int)Math.Floor((fan.pick - CLUB) / (1 - CLUB) * colours) % colours;
            double way = (fan.keen < .5 ? 90 : -90) + Bearing.Of(fan.x, fan.y) + (Blend.Fraction(2 * fan.keen) - .5) * 2 * TILT;
            flags.Add(new(fan.x, fan.y, fan.rank, way, BEAT * (1 + (Blend.Fraction(7 * fan.pick) - .5) * 2 * VARY), club, colour));
        }
        return flags;
    }

    /// <summary>Those who wave in quiet play: the keenest few on screen.</summary>
    public static List<int> Pool(IReadOnlyList<Flag> flags, Box box)
    {
        var inside = Enumerable.Range(0, flags.Count).Where(i => box.Holds(flags[i].x, flags[i].y)).OrderBy(i => flags[i].rank).ToList();
        int keep = Math.Max(inside.Count(i => flags[i].rank < CARRY), Math.Min(LEAST, inside.Count));
        return inside.GetRange(0, keep);
    }

    /// <summary>Those who celebrate: the pool, and the keenest everywhere.</summary>
    public static List<int> Party(IReadOnlyList<Flag> flags, List<int> pool)
    {
        var known = new HashSet<int>(pool);
        return [.. pool, .. Enumerable.Range(0, flags.Count).Where(i => flags[i].rank < CARRY && !known.Contains(i))];
    }

    /// <summary>The cloth from the hands on: its end swings a little later than its middle.</summary>
    public static void Cloth(double way, double beat, double t, double raised, out Point hands, out Point middle, out Point end)
    {
        double phase = 2 * Math.PI * beat * t, half = raised * LENGTH / 2;
        double first = (way + SWING * Math.Sin(phase)) * Math.PI / 180, second = (way + SWING * Math.Sin(phase - 2 * Math.PI * LAG)) * Math.PI / 180;
        hands = default;
        middle = new(half * Math.Cos(first), half * Math.Sin(first));
        end = new(middle.x + half * Math.Cos(second), middle.y + half * Math.Sin(second));
    }

    // ---- cards --------------------------------------------------------------------------------------

    /// <summary>The fans who hold cards within a number of degrees of a direction, from the back of the picture to its front.</summary>
    public static List<Card> Holders(IReadOnlyList<Fan> fans, double toX, double toY, double half, double share)
    {
        double to = Bearing.Of(toX, toY);
        var cards = new List<Card>();
        foreach (var fan in fans)
            if (Bearing.Apart(Bearing.Of(fan.x, fan.y), to) <= half && Roll(fan, DICE_HOLD) < share)
                cards.Add(new(fan.x, fan.y, fan.rank, Roll(fan, DICE_PAIR), (2 * Roll(fan, DICE_LEAN) - 1) * CARD_TILT, Roll(fan, DICE_BEAT)));
        cards.Sort((a, b) => a.y == b.y ? a.x.CompareTo(b.x) : b.y.CompareTo(a.y));
        return cards;
    }

    private static double Roll(Fan fan, double[] by) => Blend.Fraction(fan.keen * by[0] + fan.pick * by[1] + fan.rank * by[2]);

    public static int PairOf(int pairs, double roll) => Math.Min(pairs - 1, (int)Math.Floor(pairs * roll));

    /// <summary>How large a card is at a moment of a cheer, whose curve stands in <paramref name="at"/> and <paramref name="up"/>.</summary>
    public static double CardSize(bool six, double[] at, double[] up, double total, double seconds, double rank)
    {
        if (seconds <= 0 || seconds >= total) return 0;
        double size = six ? Blend.OutBack((seconds - SIX_RISE_DELAY - SIX_RISE_SPREAD * rank) / SIX_RISE_EACH)
            : Blend.OutBack((seconds - FOUR_RISE_DELAY - FOUR_RISE_SPREAD * rank) / FOUR_RISE_EACH);
        int first = Array.IndexOf(up, 1.0), last = Array.LastIndexOf(up, 1.0);
        if (first < 0) return size;
        double f = seconds / total, least = 1;
        for (int i = first + 1; i < last; i++) least = Math.Min(least, up[i]);
        if (f > at[first] && f < at[last] && least < 1) size *= DIP + (1 - DIP) * (Height(at, up, f) - least) / (1 - least);
        return f <= at[last] ? size : size * (1 - Math.Pow((f - at[last]) / (1 - at[last]), 2));
    }

    private static double Height(double[] at, double[] up, double f)
    {
        if (f <= at[0]) return up[0];
        for (int i = 1; i < at.Length; i++)
            if (f <= at[i]) return at[i] == at[i - 1] ? up[i] : up[i - 1] + (up[i] - up[i - 1]) * (f - at[i - 1]) / (at[i] - at[i - 1]);
        return up[^1];
    }

    public static double CardTurn(Card card, double seconds) => card.lean + WAVE_DEGREES * Math.Sin(2 * Math.PI * (WAVE_HERTZ * seconds + card.beat));
}
