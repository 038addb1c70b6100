/*
 * Turns a match's outcome, its money, rating reasons and player entries into the short texts the
 * report shows. LineFor is the central step: it takes a filled News entry, asks Why for the cause
 * and By for the signed change, and picks one sentence. The labels are constants because LineFor
 * and News.Good compare Why's answer with them.
 */
using Kestova.Career;

namespace Kestova.Screens;

public sealed partial class MatchReport
{
    public const string Fit = "Fit for the next match", Batting = "Batting", Bowling = "Bowling", BatAndBall = "Bat and ball", MatchForm = "Match form", Training = "Training", Age = "Age";

    public static string ResultWords(Team? winner, Scorecard.Margin margin, out Outcome outcome)
    {
        bool won = winner?.isUserTeam() == true;
        outcome = winner == null || margin.tie || margin.noResult ? Outcome.Level : won ? Outcome.Won : Outcome.Lost;
        return CalendarWords.Margin(won, margin);
    }

    /// <summary>Income carries a plus.</summary>
    public static string Signed(int amount) => (amount > 0 ? "+" : "") + utils.getMoneyForDisplay(amount);

    public static string By(int change) => RatingGauge.ChangeText(change);

    /// <summary>The career's key for a change of rating, in words.</summary>
    public static string Why(string? reason)
    {
        bool Has(string key) => reason?.Contains(key, StringComparison.Ordinal) == true;
        // The double match is tested first, or a key with both BATTING and BOWLING would end as
        // Batting; null or an unknown key falls through to MatchForm.
        return Has("ALLROUNDER") || Has("BATTING") && Has("BOWLING") ? BatAndBall
            : Has("BATTING") ? Batting : Has("BOWLING") ? Bowling : Has("TRAINING") ? Training : Has("AGE") ? Age : MatchForm;
    }

    public static string LineFor(News n)
    {
        if (n.healed) return Fit;
        // With a rating change the injury is named too: "Sprain" and "Out for 2" give "Sprain ·
        // out for 2".
        if (n.Injured) return n.rated && n.injury!.Length > 0 && n.outLine is [var first, ..] ? $"{n.injury} · {char.ToLowerInvariant(first)}{n.outLine[1..]}" : n.outLine ?? "";
        // Neither healed, injured nor rated leaves only a training that paid off, so skill is set
        // here.
        if (!n.rated) return $"{n.skill} {n.skillBefore} → {n.skillAfter}";
        string why = Why(n.reason), trained = $"{n.skill} {By(n.skillAfter - n.skillBefore)}";
        if (why == Age) return $"Slowing down at {n.age}";
        if (n.skill == null) return $"{why} {By(n.Change)}";
        return why == Training ? trained : $"{why} {By(n.Change)}, {trained}";
    }

    public static Youngster YoungsterFor(Player player, string? line)
    {
        string text = YouthAcademyManager.reportRowText(line);
        bool good = text.StartsWith("assessed", StringComparison.Ordinal) || text.Contains("+1 ability", StringComparison.Ordinal) || text.Contains("boost!", StringComparison.Ordinal);
        return new(player, text.Length == 0 ? text : char.ToUpperInvariant(text[0]) + text[1..], good);
    }
}
