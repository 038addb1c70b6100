using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// The head coach's news: short, true lines about the career. All topics that hold are told, in the order of their table;
/// a topic's wording changes with each match played and stays the same between two visits.
/// </summary>
public static partial class CoachNews
{
    /// <summary>These two open the market at a place of their own.</summary>
    public const string NewPlayersTopic = "market", WindowShutTopic = "window-shut";

    /// <summary>Seconds: a line's least time, the letters that a second more is given for, and the limits of both together.</summary>
    public const float HoldBeat = 4, HoldRate = 10, HoldMin = 7, HoldMax = 11;

    /// <summary>A tap sooner than that was meant for the line before.</summary>
    public const float TapSettle = .6f;

    private static readonly HashSet<string> Settling = ["clinch", "last-chance", "survive", "safe"];

    /// <param name="page">The page that the line points to; empty for none.</param>
    public readonly record struct Line(string topic, string text, string page);

    /// <summary>Which line is next, for so many matches played. A new result starts the news from its first line.</summary>
    public sealed class Memory
    {
        public int played = int.MinValue, at;

        /// <summary>What was said last: it is not said again at once, wherever it stands in a list that has changed since.</summary>
        public string said = "";
    }

    public static Memory Session { get; private set; } = new();

    static CoachNews() => Leftovers.Forget += () => Session = new();

    public static List<Line> For(Facts f)
    {
        var standing = StandingOf(f);
        return [.. Topics.Where(topic => topic.test(f, standing)).Select(topic => new Line(topic.key, Fill(WordingOf(topic, f), f, topic.key, standing), topic.page))];
    }

    private static string WordingOf(Topic topic, Facts f)
    {
        int n = topic.lines.Length, at = (f.played % n + n) % n;
        // Nobody won a match that was tied.
        if (f.last.result == "tied" && topic.lines[at].Contains(" won it for ")) at = (at + 1) % n;
        return topic.lines[at];
    }

    public static string PageOf(string topic) => Topics.FirstOrDefault(known => known.key == topic)?.page ?? "";

    public static IEnumerable<string> AllPages => Topics.Select(topic => topic.page).Where(Has).Distinct();

    /// <summary>The next league match can settle a place.</summary>
    public static bool Settles(Facts f)
    {
        var standing = StandingOf(f);
        return Topics.Any(topic => Settling.Contains(topic.key) && topic.test(f, standing));
    }

    public static int Start(Memory memory, int played, int count)
    {
        if (memory.played != played) (memory.played, memory.at) = (played, 0);
        return count < 1 ? 0 : memory.at % count;
    }

    public static float Hold(string line) => Math.Clamp(HoldBeat + line.Length / HoldRate, HoldMin, HoldMax);

    public static bool TapCounts(double shownAt, double now) => now - shownAt >= TapSettle;

    internal static void Register() => BigMatch.SettlesTheSeason = game => Settles(CoachNewsFacts.Table(game));
}
