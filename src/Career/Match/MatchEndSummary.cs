using Kestova.Engine;

namespace Kestova.Career;

/// <summary>The short words and numbers that sum up a match.</summary>
public static class MatchEndSummary
{
    /// <summary>Streaks in words, by their length.</summary>
    public static readonly string[] Counts = ["", "First", "Second", "Third", "Fourth", "Fifth", "Sixth", "Seventh", "Eighth", "Ninth", "Tenth"];

    /// <param name="over">Overs bowled so far.</param>
    /// <param name="wickets">Those that fell in this over.</param>
    public readonly record struct WormPoint(float over, int runs, int wickets);

    public static string Figures(bool batted, int runs, int balls, bool notOut, bool bowled, int wickets, int conceded)
    {
        string batting = batted ? $"{runs}{(notOut ? "*" : "")} off {balls}" : "";
        string bowling = bowled ? $"{wickets}/{conceded}" : "";
        if (!batted || !bowled) return batting + bowling;
        return LeadsWithBowling(batted, runs, bowled, wickets) ? $"{bowling} · {batting}" : $"{batting} · {bowling}";
    }

    public static bool LeadsWithBowling(bool batted, int runs, bool bowled, int wickets) => bowled && (!batted || runs < 30 && wickets >= 3);

    public static string Ordinal(int value) => value + utils.getSuperscript(value);

    public static string TableLine(bool won, bool tied, int winStreak, int position, string competition)
    {
        string place = Ordinal(position);
        if (tied) return $"A point each · now {place}";
        if (!won || winStreak < 2) return $"Now {place} in {competition}";
        return $"{(winStreak < Counts.Length ? Counts[winStreak] : Ordinal(winStreak))} win in a row · now {place}";
    }

    /// <summary>Too alike to tell two clubs apart.</summary>
    public static bool TooClose(Color a, Color b)
    {
        float r = a.r - b.r, g = a.g - b.g, blue = a.b - b.b;
        return MathF.Sqrt(r * r + g * g + blue * blue) * 255 < 90;
    }

    /// <summary>The line of an innings, scaled so that it ends exactly on the total.</summary>
    public static List<WormPoint> Worm(IReadOnlyList<int> overRuns, IReadOnlyList<int> overWickets, int lastOverBalls, int total)
    {
        List<WormPoint> points = [new(0, 0, 0)];
        int sum = overRuns.Sum(runs => Math.Max(0, runs)), running = 0;
        for (int i = 0; i < overRuns.Count; i++)
        {
            running += Math.Max(0, overRuns[i]);
            bool last = i == overRuns.Count - 1;
            float runs = last ? total : sum < 1 ? (float)total * (i + 1) / overRuns.Count : (float)total * running / sum;
            float over = last && lastOverBalls is >= 1 and <= 5 ? i + lastOverBalls / 6f : i + 1;
            points.Add(new WormPoint(over, (int)MathF.Round(runs), i < overWickets.Count ? overWickets[i] : 0));
        }
        return points;
    }
}

/// <summary>How a batter got out, in a sentence.</summary>
public static class WicketWords
{
    public const string Title = "Wicket!";

    public static string HowOut(Wicket? wicket)
    {
        if (wicket == null) return "";
        string? bowler = wicket.bowlerInvolved?.getShortName(), other = wicket.otherPlayerInvolved?.getShortName();
        return wicket.reason switch
        {
            WicketReason.CAUGHT when bowler != null && wicket.otherPlayerInvolved == wicket.bowlerInvolved => $"Caught and bowled by {bowler}",
            WicketReason.CAUGHT when other != null => $"Caught by {other}{(bowler != null ? $" off {bowler}" : "")}",
            WicketReason.CAUGHT => By("Caught off ", bowler, "Caught"),
            WicketReason.BOWLED => By("Bowled by ", bowler, "Bowled"),
            WicketReason.LBW => By("LBW to ", bowler, "LBW"),
            WicketReason.RUN_OUT => By("Run out by ", other, "Run out"),
            _ => "",
        };
    }

    public static string By(string words, string? name, string alone) => string.IsNullOrEmpty(name) ? alone : words + name;

    public static string Down(int wickets) => $"{wickets} down";
}
