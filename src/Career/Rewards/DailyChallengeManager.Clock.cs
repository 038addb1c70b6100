/*
 * Works out when a game day and a game week begin and end, and words the countdowns. LatestReset
 * turns a UTC moment into the local time of the last reset, the day and week arithmetic is done on
 * that local time, and ToUtc converts the result back. The public methods come in pairs: one takes
 * the zone, the other passes the device's own. Keeping the arithmetic local is what holds the
 * reset at the same hour on the clock when daylight saving changes.
 */
namespace Kestova.Career;

public partial class DailyChallengeManager
{
    private static TimeZoneInfo deviceZone
    {
        get
        {
            // A device whose zone data cannot be read falls back to UTC, so the days still turn,
            // only at the UTC hour.
            try
            {
                return TimeZoneInfo.Local;
            }
            catch (Exception error) when (error is TimeZoneNotFoundException or InvalidTimeZoneException or IOException or System.Security.SecurityException)
            {
                return TimeZoneInfo.Utc;
            }
        }
    }

    /// <summary>
    /// A time of unspecified kind is taken to be UTC already and only marked so; just a Local one
    /// is shifted.
    /// </summary>
    private static DateTime asUtc(DateTime time) =>
        time.Kind == DateTimeKind.Local ? time.ToUniversalTime() : DateTime.SpecifyKind(time, DateTimeKind.Utc);

    /// <summary>True when the day has changed since the last set.</summary>
    public static bool isNewSetDue(DateTime lastSetUtc, DateTime nowUtc) => isNewSetDue(lastSetUtc, nowUtc, deviceZone);
    /// <summary>
    /// Strictly earlier, so a set made at the very moment of the reset is still the current one.
    /// </summary>
    public static bool isNewSetDue(DateTime lastSetUtc, DateTime nowUtc, TimeZoneInfo zone) => asUtc(lastSetUtc) < latestResetUtc(nowUtc, zone);

    public static DateTime latestResetUtc(DateTime nowUtc) => latestResetUtc(nowUtc, deviceZone);
    public static DateTime latestResetUtc(DateTime nowUtc, TimeZoneInfo zone) => ToUtc(LatestReset(nowUtc, zone), zone);

    public static DateTime nextResetUtc(DateTime nowUtc) => nextResetUtc(nowUtc, deviceZone);
    /// <summary>
    /// The day is added in local time before the conversion, so the wait is 23 or 25 hours where
    /// the clocks change by an hour.
    /// </summary>
    public static DateTime nextResetUtc(DateTime nowUtc, TimeZoneInfo zone) => ToUtc(LatestReset(nowUtc, zone).AddDays(1), zone);

    public static DateTime weekStartUtc(DateTime nowUtc) => weekStartUtc(nowUtc, deviceZone);

    public static DateTime weekStartUtc(DateTime nowUtc, TimeZoneInfo zone)
    {
        var reset = LatestReset(nowUtc, zone);
        // Counts back from the last reset, not from the calendar date: at 03:00 on a Monday that
        // reset is Sunday's, and the week is still the one begun six days before it.
        return ToUtc(reset.AddDays(-DaysIntoWeek(reset)), zone);
    }

    /// <summary>Today included.</summary>
    public static int weekDaysLeft(DateTime nowUtc) => weekDaysLeft(nowUtc, deviceZone);
    /// <summary>
    /// 7 on Monday down to 1 on Sunday.
    /// </summary>
    public static int weekDaysLeft(DateTime nowUtc, TimeZoneInfo zone) => DAYS_PER_WEEK - DaysIntoWeek(LatestReset(nowUtc, zone));

    public static string countdownLine(DateTime nowUtc) => countdownLine(nowUtc, deviceZone);
    public static string countdownLine(DateTime nowUtc, TimeZoneInfo zone) => "New challenges in " + ToNextReset(nowUtc, zone);

    public static string weekLeftLine(DateTime nowUtc) => weekLeftLine(nowUtc, deviceZone);
    /// <summary>
    /// On the last day the week ends with the day, so the time to the next reset is also the time
    /// left in the week.
    /// </summary>
    public static string weekLeftLine(DateTime nowUtc, TimeZoneInfo zone) =>
        weekDaysLeft(nowUtc, zone) is var days and > 1 ? Digits(days) + " days left" : "Ends in " + ToNextReset(nowUtc, zone);

    public static string weekGoalLine(int stars, int prizesClaimed)
    {
        if (prizesClaimed >= WEEK_PRIZES.Length) return "Every prize taken!";
        var prize = WEEK_PRIZES[prizesClaimed];
        // Thresholds add up and claimed stars are not spent: with one prize claimed and 17 stars,
        // 2 * 10 - 17 leaves 3 missing.
        int missing = (prizesClaimed + 1) * STARS_PER_PRIZE - stars;
        return missing <= 0
            ? NumberWords.Capital(prize.sentence) + " to claim!"
            : $"{NumberWords.Capital(NumberWords.Of(missing))} more {(missing == 1 ? "star" : "stars")} for {prize.sentence}";
    }

    private static string ToNextReset(DateTime nowUtc, TimeZoneInfo zone) => Countdown.Clock(nextResetUtc(nowUtc, zone) - asUtc(nowUtc));

    private static DateTime LatestReset(DateTime nowUtc, TimeZoneInfo zone)
    {
        // Marked Unspecified so that later steps read it as wall time in the given zone, whichever
        // kind the conversion returned.
        var local = DateTime.SpecifyKind(TimeZoneInfo.ConvertTimeFromUtc(asUtc(nowUtc), zone), DateTimeKind.Unspecified);
        var reset = local.Date.AddHours(RESET_HOUR);
        // At 05:30 today's reset is still ahead, so yesterday's holds; at 06:00 sharp today's
        // does.
        return reset > local ? reset.AddDays(-1) : reset;
    }

    /// <summary>
    /// DayOfWeek starts with Sunday as 0; adding 6 makes Monday 0 and Sunday 6.
    /// </summary>
    private static int DaysIntoWeek(DateTime date) => ((int)date.DayOfWeek + 6) % DAYS_PER_WEEK;

    // Where the clocks jump over the reset, the day begins at the first half hour that exists.
    private static DateTime ToUtc(DateTime local, TimeZoneInfo zone)
    {
        // ConvertTimeToUtc throws on a local time that the clocks skip, hence the steps forward,
        // two hours at most.
        for (int i = 0; i < 4 && zone.IsInvalidTime(local); i++) local = local.AddMinutes(30);
        return TimeZoneInfo.ConvertTimeToUtc(local, zone);
    }
}
