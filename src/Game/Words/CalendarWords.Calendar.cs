using System.Globalization;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Dates, places and records in few words.</summary>
public static partial class CalendarWords
{
    public const string WindowOpens = "Transfer window opens", WindowShuts = "Transfer window shuts", WindowShut = "Transfer window shut";

    public static string Ordinal(int n) => MatchEndSummary.Ordinal(n);

    /// <summary>"Sat 2 May v Nagpur Reapers", whose date stays on one line.</summary>
    public static string DatedMatch(DateTime date, Team opponent) => $"{Phrases.Whole(LongDate(date))} v {opponent.name}";

    public static string LongDate(DateTime date) => date.ToString("ddd d MMM", CultureInfo.InvariantCulture);

    public static string Day(DateTime date) => date.ToString("dd", CultureInfo.InvariantCulture);

    public static string Month(DateTime date) => date.ToString("MMM", CultureInfo.InvariantCulture).ToUpperInvariant();

    /// <summary>How far the club is from the places that count.</summary>
    /// <param name="qualifying">Places that do.</param>
    /// <param name="cutoffPoints">Of the best rival that just makes it.</param>
    /// <param name="standingIn">It is clear of the line.</param>
    public static string MilestoneLine(bool final, int qualifying, int played, int position, int userPoints, int cutoffPoints, out string? standing, out bool standingIn)
    {
        (standing, standingIn) = (null, false);
        if (final) return "Win your semi to get here";
        string rule = $"Top {NumberWords.Of(qualifying)} qualify";
        if (played == 0) return rule;
        int apart = Math.Abs(userPoints - cutoffPoints);
        if (position > qualifying) standing = apart == 0 ? $"level with {Ordinal(qualifying)}" : $"{utils.countOf(apart, "pt")} off {Ordinal(qualifying)}";
        else if (userPoints > cutoffPoints) (standing, standingIn) = ($"{utils.countOf(apart, "pt")} clear of {Ordinal(qualifying + 1)}", true);
        else standing = $"level with {Ordinal(qualifying + 1)}";
        return rule;
    }

    public static string IntakeLine(bool arrived, int unsigned, int least, int most, out string? standing)
    {
        standing = arrived && unsigned > 0 ? $"{unsigned} unsigned" : null;
        return arrived ? "Arrived" : $"{NumberWords.Capital(NumberWords.Of(least))} to {NumberWords.Of(most)} youngsters arrive";
    }

    public static string Record(int won, int lost, int tied, int noResult = 0) =>
        $"{won}W {lost}L" + (tied > 0 ? $" {tied}T" : "") + (noResult > 0 ? $" {noResult}NR" : "");

    public static string CareerLine(int seasons, int promotions, int titles, bool firstSeasonInProgress, int cups = 0)
    {
        if (seasons == 1 && firstSeasonInProgress) return "First season in charge";
        return string.Join(" · ", ((int Count, string Word)[])[(seasons, "season"), (promotions, "promotion"), (titles, "title"), (cups, "cup")] is var parts
            ? parts.Where((part, i) => i == 0 || part.Count > 0).Select(part => utils.countOf(part.Count, part.Word)) : []);
    }
}
