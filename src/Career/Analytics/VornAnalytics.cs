/*
 * Collects reports and passes them on to the current report service. logEvent, logClick and
 * logError all lead to report, which adds the match number, the career's fields and the open page;
 * logAppEvent then trims the report and either starts send or leaves it in the queue. The queue is
 * shared by all threads and touched only under its lock. Until noteMainThread has been called no
 * thread counts as the main one, so reports just wait, and flushPendingEvents gets them moving
 * later. Exceptions go straight to the service through hand and are never queued.
 */
using System.Collections;
using System.Globalization;

namespace Kestova.Career;

/// <summary>
/// The one door for reports on how the game is played. Reports may come from any thread; they leave on
/// the main thread, one a frame.
/// </summary>
public partial class VornAnalytics : GameStateProcessor
{
    /// <summary>A report on its way; the fields keep the order in which they were added.</summary>
    public sealed record VornLogEvent(string eventName, OrderedDictionary<string, object?> fields);

    /// <summary>
    /// Only names in the drop order are taken away to keep this limit, so a report with too many
    /// fields of its own stays larger.
    /// </summary>
    private const int MAX_PARAMETERS = 25;
    private const int MAX_VALUE_LENGTH = 100;
    private const int LONGEST_QUEUE = 1000;

    /// <summary>These say which match they belong to.</summary>
    public static readonly HashSet<string> MATCH_CONTEXT_EVENTS =
    [
        "match_started", "end_of_match", "match_abandoned", "first_inning_begin", "second_inning_begin", "inning_first_ball",
        "inning_end_of_powerplay", "first_match_over_end", "toss", "review", "stadium_upgrade", "training_upgrade", "academy_upgrade",
        "end_of_season", "season_cash", "division_change",
    ];

    /// <summary>These count the career's own matches, not all that were played on this device.</summary>
    public static readonly HashSet<string> CAREER_STEP_EVENTS =
        ["stadium_upgrade", "training_upgrade", "academy_upgrade", "end_of_season", "season_cash", "division_change"];

    /// <summary>What is left out first when a report has too many fields.</summary>
    private static readonly string[] CONTEXT_DROP_ORDER =
    [
        "stadium", "rep", "ads_watched", "year", "bowl", "bat", "wins", "round", "division", "pos", "balance", "coins", "league", "team",
        "scene_name",
    ];

    /// <summary>
    /// Queue isn't made for several threads, so it is used only inside a lock on itself.
    /// </summary>
    private static readonly Queue<VornLogEvent> logQueue = new();
    /// <summary>
    /// No thread has the number -1: it means that noteMainThread hasn't run yet.
    /// </summary>
    private static int mainThreadId = -1;

    // Workers report too, but only the main thread may read the career: they get its last answer.
    private static volatile KeyValuePair<string, object?>[] lastCareerFields = [];

    public static void logEvent(string name) => report("event_", name, []);
    public static void logEvent(string name, string? type) => report("event_", name, new() { ["type"] = type });
    public static void logEvent(string name, string? type, string? type2) => report("event_", name, new() { ["type"] = type, ["type2"] = type2 });
    /// <summary>
    /// Copies the fields, because report adds its own to them and the caller's collection must stay
    /// as it was.
    /// </summary>
    public static void logEvent(string name, IEnumerable<KeyValuePair<string, object?>> fields) => report("event_", name, new(fields));

    public static void logClick(string name) => report("click_", name, []);
    public static void logClick(string name, string? type) => report("click_", name, new() { ["type"] = type });
    public static void logClick(string name, string? type, object? type2) => report("click_", name, new() { ["type"] = type, ["type2"] = type2 });

    public static void logError(string name)
    {
        Log.Warning($"VornAnalytics-LogError {name}");
        report("error_", name, []);
    }

    public static void logError(string name, string? type)
    {
        Log.Warning($"VornAnalytics-LogError {name},{type}");
        report("error_", name, new() { ["type"] = type });
    }

    public static void logError(string name, string? type, string? type2)
    {
        Log.Warning($"VornAnalytics-LogError {name},{type},{type2}");
        report("error_", name, new() { ["type"] = type, ["type2"] = type2 });
    }

    public static void logError(string name, IEnumerable<KeyValuePair<string, object?>> fields)
    {
        // Copied first, so that a lazy sequence is run through only once for both the log line and
        // the report.
        OrderedDictionary<string, object?> copy = new(fields);
        Log.Warning($"VornAnalytics-LogError {name},{string.Join(",", copy.Select(f => $"{f.Key}={textOf(f.Value)}"))}");
        report("error_", name, copy);
    }

    /// <summary>An error that was caught and lived with.</summary>
    public static void logHandledException(Exception e)
    {
        Log.Exception(e, "Handled exception");
        hand(e, null);
    }

    /// <summary>
    /// Without an exception one is made from the message, since the service takes only exceptions.
    /// </summary>
    public static void logCrashReport(string message, Exception? e)
    {
        Log.Error($"[Crash report] {message}");
        hand(e ?? new Exception(message), message);
    }

    private static void hand(Exception error, string? breadcrumb)
    {
        // A failing reporter is only logged. Going through logHandledException would call this
        // method again, and so on without end.
        try
        {
            // When the service isn't ready the error stays in the log alone; nothing keeps it for
            // later.
            if (ReportService.Current.IsReady) ReportService.Current.Report(error, breadcrumb);
        }
        catch (Exception failure) { Log.Exception(failure, "crash reporter"); }
    }

    /// <summary>
    /// Has to be called on the main thread itself, as it remembers whichever thread calls it.
    /// </summary>
    public static void noteMainThread() => mainThreadId = Environment.CurrentManagedThreadId;

    public static bool isOnMainThread() => Environment.CurrentManagedThreadId == mainThreadId;

    /// <summary>Sends what was reported before the service object existed.</summary>
    public static void flushPendingEvents()
    {
        // Without a host nothing could run the sending, so the queue is left as it is.
        if (DezodOdaPrefab.prefab == null || ServiceHost.Answer is not { } host) return;
        // Starting with one report is enough: send puts it back into the queue and then works
        // through all that wait there.
        if (oldest() is { } waiting) host.Run(send(waiting));
    }

    private static void report(string prefix, string name, OrderedDictionary<string, object?> fields)
    {
        // Clicks and errors get no match number.
        if (prefix == "event_") appendMatchNumber(name, fields);
        appendDefaultFields(fields);
        // An error gets the page only when it is reported on the main thread. TryAdd leaves a
        // scene_name given by the caller alone.
        if (CareerScreens.Answer is { } screens && (prefix != "error_" || isOnMainThread()))
            if (screens.CurrentPage is { } page) fields.TryAdd("scene_name", page);
        logAppEvent(prefix + name, fields);
    }

    private static void appendMatchNumber(string name, OrderedDictionary<string, object?> fields)
    {
        // A number given by the caller stands, as with the end of a match, which must not be
        // counted one too high.
        if (GameManager.rirerIraz is not { } profile || fields.ContainsKey("match_number")) return;
        if (!MATCH_CONTEXT_EVENTS.Contains(name) && !name.StartsWith("ad_", StringComparison.Ordinal)) return;
        // With 120 matches on the device and 30 in this career, a toss is given 121 and a stadium
        // upgrade 31. The name is compared without its prefix.
        int played = CAREER_STEP_EVENTS.Contains(name) && GameManager.currentGame is { } career
            ? careerMatchesPlayed(career) : profile.totalMatchesPlayed;
        fields["match_number"] = textOf(played + 1);
    }

    private static void appendDefaultFields(OrderedDictionary<string, object?> fields)
    {
        try
        {
            // Before the main thread is known, any thread may read the career. The array is
            // replaced as a whole, so a worker sees the old answer or the new one, never a
            // mixture.
            if (mainThreadId == -1 || isOnMainThread()) lastCareerFields = [.. careerFields()];
        }
        catch (Exception error) { logHandledException(error); }
        // Fields set by the caller win over the career's. When reading failed, these are the
        // values of the last time it worked.
        foreach (var (key, value) in lastCareerFields) fields.TryAdd(key, value);
    }

    private static OrderedDictionary<string, object?> careerFields()
    {
        // Without a career or a current season a report simply goes without these fields.
        if (GameManager.currentGame is not { currentSeason: { } season } career) return [];
        Team club = career.playerTeam;
        return new()
        {
            ["coins"] = career.coinManager.coins,
            ["balance"] = career.bankBalance,
            ["league"] = career.league.leagueName,
            ["team"] = club.name,
            ["year"] = career.currentYear,
            ["pos"] = season.getUserTeamLeaguePosition(),
            ["round"] = season.nextRoundNumber,
            ["wins"] = season.getGamesWonFor(club),
            ["stadium"] = career.stadium.level,
            ["rep"] = career.getReputation(),
            ["division"] = season.division.printableDivsionTitle,
            ["bat"] = club.getBattingAbility(),
            ["bowl"] = club.getBowlingAbility(),
            ["ads_watched"] = career.numAdsWatched,
        };
    }

    private static void logAppEvent(string eventName, OrderedDictionary<string, object?> fields)
    {
        capParameters(fields);
        VornLogEvent report = new(eventName.ToLowerInvariant(), fields);
        // Running a coroutine needs the host and the main thread; anything else waits in the queue
        // until a later send or flush.
        if (DezodOdaPrefab.prefab != null && isOnMainThread() && ServiceHost.Answer is { } host) host.Run(send(report));
        else enqueue(report);
    }

    /// <summary>Drops the career's fields in a fixed order until the report is small enough, or none is left to drop.</summary>
    public static void capParameters(OrderedDictionary<string, object?> fields)
    {
        foreach (string name in CONTEXT_DROP_ORDER)
        {
            // Asked before each removal, so no more is dropped than needed. A name that the report
            // lacks changes nothing and the next one is tried.
            if (fields.Count <= MAX_PARAMETERS) return;
            fields.Remove(name);
        }
    }

    /// <summary>The oldest ones go when nothing was sent for a very long time.</summary>
    private static void enqueue(VornLogEvent report)
    {
        lock (logQueue)
        {
            // Reports are added only here and one at a time, so the count can't jump past the
            // limit.
            if (logQueue.Count == LONGEST_QUEUE) logQueue.Dequeue();
            logQueue.Enqueue(report);
        }
    }

    private static VornLogEvent? oldest()
    {
        // Null when nothing waits, which is what ends the loop in send.
        lock (logQueue) return logQueue.TryDequeue(out var report) ? report : null;
    }

    private static IEnumerator send(VornLogEvent report)
    {
        // Queued before the service is asked, so a report that can't leave yet isn't lost but
        // waits with the others.
        enqueue(report);
        if (!ReportService.Current.IsReady || GameManager.DEBUG_isDebugMode) yield break;
        while (oldest() is { } next)
        {
            List<KeyValuePair<string, object>> parameters = [];
            // Null values are left out, since the service takes only numbers and texts.
            foreach (var (key, value) in next.fields)
                if (normalizeValue(value) is { } plain) parameters.Add(new(key, plain));
            ReportService.Current.Send(next.eventName, parameters);
            // Gives the frame back after each report, so a long queue doesn't hold up the game.
            yield return null;
        }
    }

    /// <summary>A 64-bit integer, a double or a short text; none stays none.</summary>
    public static object? normalizeValue(object? value) => value switch
    {
        null => null,
        int or long or short or byte => Convert.ToInt64(value, CultureInfo.InvariantCulture),
        float or double => Convert.ToDouble(value, CultureInfo.InvariantCulture),
        _ => textOf(value) is { Length: > MAX_VALUE_LENGTH } text ? text[..MAX_VALUE_LENGTH] : textOf(value),
    };

    /// <summary>
    /// Invariant, so that 0.5 has a point in every language; a bool becomes True or False.
    /// </summary>
    private static string textOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    /// <summary>
    /// Adds for each season the matches in its totals and those cup scorecards in which the user's
    /// team plays: 14 and 3 give 17. Without a game or seasons it is 0.
    /// </summary>
    public static int careerMatchesPlayed(Game? game)
    {
        if (game?.seasonManager?.seasons is not { } seasons) return 0;
        return seasons.Sum(season => (season.totals?.matches.Count ?? 0)
            + season.getScorecardsWithCup().Count(match => match != null && match.isTeamPlaying(game.playerTeam)));
    }
}
