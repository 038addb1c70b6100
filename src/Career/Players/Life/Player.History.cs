namespace Kestova.Career;

/// <summary>How his rating went, season by season.</summary>
public partial class Player
{
    private const string SEASON_START = "START";

    public void ensureOvrHistory() => ovrHistory ??= [];

    public List<PlayerOvrSnapshot> getOvrHistoryForYear(int year) => ofYear(ovrHistory, year);

    public static void sortOvrHistory(List<PlayerOvrSnapshot> history) =>
        history.Sort((a, b) => (a.year, a.sequence).CompareTo((b.year, b.sequence)));

    /// <summary>Notes the rating at a season's end, or when he leaves the club.</summary>
    public void recordOvrSnapshot(int year)
    {
        ensureOvrHistory();
        List<PlayerOvrSnapshot> points = getOvrHistoryForYear(year);
        int rating = getOVR();
        if (points is [{ sequence: 0, isSeasonStart: false } only]) (only.ovr, only.age) = (rating, age);
        else if (points.Count == 0) ovrHistory.Add(new(year, rating, age, 0, null, false));
        else if (points[^1].ovr != rating) ovrHistory.Add(new(year, rating, age, points[^1].sequence + 1, "SEASON END", false));
        sortOvrHistory(ovrHistory);
    }

    /// <summary>Notes a change of rating after a user match, with its cause.</summary>
    public void recordOvrProgressionPoint(int year, int previousOvr, string label)
    {
        int rating = getOVR();
        if (previousOvr == rating) return;
        ensureOvrHistory();
        List<PlayerOvrSnapshot> points = getOvrHistoryForYear(year);
        int next = points.Count == 0 ? 0 : points[^1].sequence + 1;
        if (!points.Exists(point => point.isSeasonStart))
            ovrHistory.Add(points.Count == 0
                ? new(year, previousOvr, age, next++, SEASON_START, true)
                : new(year, getSeasonStartOVR(), age, -1, SEASON_START, true));
        else if (points[^1].ovr != previousOvr)
            ovrHistory.Add(new(year, previousOvr, age, next++, "UPDATE", false));
        ovrHistory.Add(new(year, rating, age, next, label, false));
        sortOvrHistory(ovrHistory);
    }

    /// <summary>The history as the chart draws it, up to now. The saved one is left alone.</summary>
    public List<PlayerOvrSnapshot> getOvrHistoryForDisplay(int currentYear)
    {
        List<PlayerOvrSnapshot> shown = [.. (ovrHistory ?? []).Where(point => point != null).Select(point => point.Copy())];
        if (isUserTeamPlayer()) completeUpToNow(shown, currentYear);
        sortOvrHistory(shown);
        return shown;
    }

    private void completeUpToNow(List<PlayerOvrSnapshot> shown, int year)
    {
        List<PlayerOvrSnapshot> points = ofYear(shown, year);
        if (!points.Exists(point => point.isSeasonStart) && (points.Count == 0 || points[0].ovr != getSeasonStartOVR()))
            shown.Add(new(year, getSeasonStartOVR(), age, -1, SEASON_START, true));

        PlayerOvrSnapshot? last = ofYear(shown, year).LastOrDefault();
        if (last?.ovr == getOVR())
        {
            if (!last.isSeasonStart) last.label ??= "NOW";
        }
        else shown.Add(new(year, getOVR(), age, last == null ? 0 : last.sequence + 1, "NOW", false));
    }

    private static List<PlayerOvrSnapshot> ofYear(List<PlayerOvrSnapshot>? history, int year) =>
        [.. (history ?? []).Where(point => point?.year == year).OrderBy(point => point.sequence)];
}
