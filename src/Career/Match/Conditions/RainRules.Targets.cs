namespace Kestova.Career;

/// <summary>Resources, revised targets and the par score. Without a stop of their own they read the scorecard's.</summary>
public static partial class RainRules
{
    public static double FirstResources(Scorecard scorecard, RainStop? stop = null)
    {
        stop ??= scorecard.rain;
        if (stop == null || stop.innings == 2) return 100;
        int format = FormatOf(scorecard);
        if (stop.innings == 0) return DuckworthLewis.Resources(stop.oversAfter * 6, 0, format);
        int bowled = stop.balls / 6;
        int kept = stop.noMorePlay ? bowled : Math.Max(stop.oversAfter, bowled);
        return 100 - Taken(stop, kept, format);
    }

    public static int ChaseOvers(Scorecard scorecard, RainStop? stop = null)
    {
        stop ??= scorecard.rain;
        return stop is { innings: < 2, noMorePlay: false, oversAfter: > 0 } ? stop.oversAfter : FormatOf(scorecard);
    }

    public static double ChaseResources(Scorecard scorecard, RainStop? stop = null)
    {
        stop ??= scorecard.rain;
        int format = FormatOf(scorecard);
        double whole = DuckworthLewis.Resources(ChaseOvers(scorecard, stop) * 6, 0, format);
        return stop is { innings: 2, noMorePlay: false } ? whole - Taken(stop, stop.oversAfter, format) : whole;
    }

    /// <summary>The score that wins the chase.</summary>
    public static int Target(Scorecard scorecard, RainStop? stop = null) =>
        TieScore(scorecard, FirstResources(scorecard, stop), ChaseResources(scorecard, stop)) + 1;

    /// <summary>The score that would tie if the chase ended now.</summary>
    public static int Par(Scorecard scorecard)
    {
        var chase = scorecard.secondInning ?? throw new InvalidOperationException("A match without a chase has no par score.");
        double left = DuckworthLewis.Resources(chase.getBallsLeft(), chase.wickets, FormatOf(scorecard));
        return TieScore(scorecard, FirstResources(scorecard), ChaseResources(scorecard) - left);
    }

    private static int TieScore(Scorecard scorecard, double first, double chase) =>
        DuckworthLewis.TieScore(scorecard.firstInning?.runsScored ?? 0, first, chase, DuckworthLewis.G(FormatOf(scorecard)));

    /// <summary>What the stop took from the innings it came in, when that keeps <paramref name="kept"/> overs.</summary>
    private static double Taken(RainStop stop, int kept, int format) =>
        DuckworthLewis.Resources(stop.oversBefore * 6 - stop.balls, stop.wickets, format)
        - DuckworthLewis.Resources(kept * 6 - stop.balls, stop.wickets, format);

    private static int FormatOf(Scorecard? scorecard) => scorecard?.matchDayItem?.matchType?.getNumOversInMatch() ?? 20;
}
