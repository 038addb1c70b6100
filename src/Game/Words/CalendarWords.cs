using Kestova.Career;

namespace Kestova.Screens;

/// <summary>How results are spoken of from the user's side.</summary>
public static partial class CalendarWords
{
    public static string Margin(bool userWon, Scorecard.Margin margin)
    {
        if (margin.noResult) return "No result";
        string dls = margin.dls ? " (DLS)" : "";
        if (margin.superOver) return userWon ? "Won the super over" : "Lost the super over";
        if (margin.winner == null) return "Match tied" + dls;
        return $"{(userWon ? "Won" : "Lost")} by {utils.countOf(margin.value, margin.byRuns ? "run" : "wicket")}{dls}";
    }
}
