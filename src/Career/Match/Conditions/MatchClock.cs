using System.Globalization;

namespace Kestova.Career;

/// <summary>
/// Turns overs into minutes of the day. Overs are counted on the match timeline: 0 at the first
/// ball, twice the format at the end of the chase.
/// </summary>
public static class MatchClock
{
    /// <summary>The start of a match that names none.</summary>
    public const int Start = 840;
    public const int OverMinutes = 4;
    /// <summary>Minutes between the innings.</summary>
    public const int Interval = 10;
    public const int ColumnMinutes = 30;

    /// <summary>A part of the match, in overs of the timeline.</summary>
    public readonly record struct Stretch(double from, double to);

    /// <summary>Half an hour of the forecast.</summary>
    /// <param name="at">Its first minute of the day.</param>
    /// <param name="rain">The share of it under rain.</param>
    public readonly record struct Column(int at, double rain, RainRules.Sky sky);

    /// <summary>Where the rain's label stands: from the left or the right edge, as a share of the clock; the other one is -1.</summary>
    public readonly record struct RainWord(double at, double left, double right);

    public static double MinutesAt(double overs, int format, int start) =>
        start + OverMinutes * overs + (overs > format ? Interval : 0);

    /// <param name="legal">Legal balls of the innings in play.</param>
    public static double Now(bool chase, int legal, int format, int start) =>
        start + (chase ? OverMinutes * format + Interval : 0) + OverMinutes * legal / 6.0;

    public static int LegalOf(Inning? inning, int format) =>
        inning == null ? 0 : inning.isSuperOver ? format * 6 : inning.getBallsBowled();

    public static string TimeText(double minutes, bool pm)
    {
        int minute = (int)Math.Floor(minutes + 0.5);
        int hour = minute / 60 - 12 * (minute / 720);
        string text = string.Create(CultureInfo.InvariantCulture, $"{(hour == 0 ? 12 : hour)}:{minute % 60:00}");
        return !pm ? text : text + (minute >= 720 ? " pm" : " am");
    }

    /// <summary>"7pm" on the hour, nothing between.</summary>
    public static string HourWord(int minute) => minute % 60 == 0 ? TimeText(minute, true).Replace(":00 ", "") : "";

    public static Stretch? StretchOf(RainPlan? plan, int format)
    {
        if (plan == null) return null;
        int end = 2 * format;
        int from = plan.when switch
        {
            RainPlan.When.Before => 0,
            RainPlan.When.First => plan.over,
            _ => format + plan.over,
        };
        return new Stretch(from, plan.noMorePlay ? end : Math.Min(end, from + plan.lost));
    }

    public static double RainAt(RainPlan plan, int format, int start) => MinutesAt(StretchOf(plan, format)!.Value.from, format, start);

    /// <summary>The half hours from the first ball to the end of play.</summary>
    public static List<Column> Columns(RainPlan? plan, int format, bool sunny, int start)
    {
        double end = MinutesAt(2 * format, format, start), from = 0, to = 0;
        if (StretchOf(plan, format) is { } rain) (from, to) = (MinutesAt(rain.from, format, start), MinutesAt(rain.to, format, start));

        var columns = new List<Column>();
        for (int at = start; at < end; at += ColumnMinutes)
        {
            double share = Math.Max(0, Math.Min(to, at + ColumnMinutes) - Math.Max(from, at)) / ColumnMinutes;
            columns.Add(new(at, share, share > 0 ? RainRules.Sky.Rain : SkyAt(at, sunny)));
        }
        for (int i = 0; i + 1 < columns.Count; i++)
            if (columns[i].sky != RainRules.Sky.Rain && columns[i + 1].sky == RainRules.Sky.Rain)
                columns[i] = columns[i] with { sky = RainRules.Sky.Cloud };
        return columns;
    }

    public static RainRules.Sky SkyAt(int minute, bool sunny) => MatchTime.SkyAt(minute) switch
    {
        MatchTime.Sky.Sunset => RainRules.Sky.Sunset,
        MatchTime.Sky.Moon => sunny ? RainRules.Sky.Moon : RainRules.Sky.MoonAndCloud,
        _ => sunny ? RainRules.Sky.Sunny : RainRules.Sky.SunAndCloud,
    };

    public static int ColumnOf(List<Column> columns, double minute) =>
        columns.FindIndex(column => column.at <= minute && minute < column.at + ColumnMinutes);

    public static RainWord? RainWordOf(RainPlan? plan, int format, int start)
    {
        var columns = Columns(plan, format, false, start);
        int first = columns.FindIndex(column => column.rain > 0), last = columns.FindLastIndex(column => column.rain > 0);
        if (first < 0) return null;
        double at = RainAt(plan!, format, start), share = (double)first / columns.Count;
        return share < 0.5 ? new(at, share, -1) : new(at, -1, 1 - (last + 1.0) / columns.Count);
    }
}
