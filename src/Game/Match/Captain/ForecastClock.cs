/*
 * Draws a match's forecast as a card of fixed height and any width. Card asks MatchClock for the
 * columns and shares the width among them, then AddColumn draws each one's time, sky and rain.
 * AddEvents puts the start flag and the rain's time above them, and AddInnings lays both innings
 * below on the same scale of minutes. Nothing is kept between calls: a changed forecast needs a
 * new card.
 */
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

/// <summary>A match laid out on a clock in half hours: its sky, its rain, both innings and where it is now.</summary>
public static class ForecastClock
{
    /// <summary>
    /// The sum of the rows: events 12 + 3, columns 50, gap 4, rule 2 + 1, innings 12. A change to
    /// one of them must be carried over here.
    /// </summary>
    public const float CardHeight = 84;
    private const float Event = 12, FlagPadLeft = 6, FlagPadRight = 5, Pole = 2, Clear = 4, ColumnTop = Event + 3, Column = 50, ColumnGap = 2, TimeTop = 3, Time = 12, Sky = 20,
        Bar = 10, InningsGap = 4, Rule = 2, InningsHeight = 12, Spacing = .6f;
    private const int ColumnMinutes = MatchClock.ColumnMinutes;

    private static readonly Color Ink = Color.Hex("#1E1E1E"), RainBlue = PitchStrip.RainBlue, RuleColour = Color.Hex("#8B9497"), ColumnFill = Color.White.WithAlpha(.06f),
        NowFill = Color.White.WithAlpha(.26f), RainFill = new(.302f, .498f, .71f, .4f);

    public static Node Card(Node parent, float x, float y, float width, RainRules.Forecast forecast)
    {
        var root = new Node("Forecast", parent).PlaceFromCorner(x, y, width, CardHeight);
        var columns = MatchClock.Columns(forecast.plan, forecast.format, sunny: false, forecast.start);
        int now = MatchClock.ColumnOf(columns, forecast.nowAt);
        // One gap is added to the width because the last column has none after it: 12 columns in
        // 358 get 360 / 12 = 30 each, 28 of it filled, and the last ends at 330 + 28 = 358.
        float slot = (width + ColumnGap) / columns.Count;
        for (int i = 0; i < columns.Count; i++) AddColumn(root, columns[i], i, i == now, slot * i, slot - ColumnGap);
        AddEvents(root, width, forecast.plan, forecast.format, pm: true, ColumnTop + Column, forecast.start);

        float span = columns.Count * ColumnMinutes, top = ColumnTop + Column + InningsGap;
        string[] says = RainWords.Innings(forecast);
        double end = MatchClock.MinutesAt(forecast.format, forecast.format, forecast.start);
        AddInnings("First innings", says[0], forecast.start, end);
        // The chase begins one interval after the first innings' end, which leaves a gap between
        // the two rules.
        AddInnings("Chase", says[1], end + MatchClock.Interval, MatchClock.MinutesAt(2 * forecast.format, forecast.format, forecast.start));
        return root;

        void AddInnings(string name, string words, double from, double to)
        {
            // Minutes since the start become a share of the width: in a span of 360, an innings
            // from minute 90 to 270 starts at a quarter and is half the width long.
            float left = (float)(from - forecast.start) / span * width, w = (float)(to - from) / span * width;
            SuperOverDraw.Fill(name + " rule", root, RuleColour, left, top, w, Rule);
            var label = WordsFromLeft(name, root, words.ToUpperInvariant(), 10, VornColor.TEXT_FAINT, Align.MiddleLeft, left, top + Rule + 1, w, InningsHeight);
            label.LetterSpacing = Spacing;
            // A short innings has a narrow box, so the words are fitted to it after the letter
            // spacing is set.
            label.FitTo(w);
        }
    }

    private static void AddColumn(Node root, MatchClock.Column column, int i, bool isNow, float x, float w)
    {
        // The present column keeps its own fill even when it rains; its rain still shows in the
        // bar at its foot.
        var fill = SuperOverDraw.Fill($"Column {i + 1}", root, isNow ? NowFill : column.rain > 0 ? RainFill : ColumnFill, x, ColumnTop, w, Column).Node;
        WordsFromLeft("Time", fill, isNow ? RainWords.NowWord : MatchClock.TimeText(column.at, false), 10, isNow ? Color.White : VornColor.TEXT_MUTED, Align.MiddleCentre, 0, TimeTop, w, Time);
        SkyIcon.Still(fill, column.sky, Sky, (w - Sky) / 2, TimeTop + Time + 2);
        // Whole units, halves to the even one: .25 of 10 is 2.5 and gives 2. A share of .04 gives
        // 0 and no bar, though the column keeps its rain tint.
        float rain = MathF.Round((float)column.rain * Bar, MidpointRounding.ToEven);
        if (rain > 0) SuperOverDraw.Fill("Rain", fill, RainBlue, 0, Column - rain, w, rain);
    }

    /// <summary>A flag where play begins, and the time of the rain over its columns.</summary>
    private static void AddEvents(Node root, float width, RainPlan? plan, int format, bool pm, float poleFoot, int begins)
    {
        var start = WordsFromLeft("Start", root, $"{RainWords.StartWord} {MatchClock.TimeText(begins, pm)}", 10, Ink, Align.MiddleLeft, FlagPadLeft, 0, 1, Event);
        // Words 40.3 wide give a flag of 41 + 6 + 5 = 52, and nothing else in the row may begin
        // before 56.
        float flag = MathF.Ceiling(start.TextWidth) + FlagPadLeft + FlagPadRight, least = flag + Clear;
        // The flag can be made only after its words are measured, so it is moved before them to
        // lie behind.
        SuperOverDraw.Fill("Start flag", root, Color.White, 0, 0, flag, Event).Node.MoveBefore(start.Node);
        SuperOverDraw.Fill("Start pole", root, Color.White, 0, 0, Pole, poleFoot);
        if (MatchClock.RainWordOf(plan, format, begins) is not { } rain)
        {
            var dry = WordsFromLeft("No rain", root, RainWords.NoRain, 10, VornColor.TEXT_FAINT, Align.MiddleLeft, 0, 0, 1, Event);
            // Set against the right edge, but on a narrow card the start flag has precedence.
            dry.Node.X = MathF.Max(least, width - MathF.Ceiling(dry.TextWidth));
            return;
        }
        var word = WordsFromLeft("Rain", root, "Rain " + MatchClock.TimeText(rain.at, pm), 10, RainBlue, Align.MiddleLeft, 0, 0, 1, Event);
        // If flag and words don't fit side by side, the time alone remains; the width is measured
        // again below.
        if (least + MathF.Ceiling(word.TextWidth) > width) word.Text = MatchClock.TimeText(rain.at, pm);
        // A right share of 0 or more sets the words' end, a negative one means that the left share
        // sets their beginning. With a width of 300, a right share of .1 and words 60 wide, x is
        // 270 - 60 = 210.
        float wide = MathF.Ceiling(word.TextWidth), x = (float)(rain.right >= 0 ? (1 - rain.right) * width - wide : rain.left * width);
        // The right edge is applied first and the flag last, so if both can't be kept the words
        // run over the edge and not over the flag.
        word.Node.X = MathF.Max(least, MathF.Min(width - wide, x));
    }
}
