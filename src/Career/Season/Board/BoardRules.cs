using System.Globalization;

namespace Kestova.Career;

/// <summary>The board's arithmetic: from a club's standing to targets, titles and rewards.</summary>
public static class BoardRules
{
    public const string League = "league", Cup = "cup", Fans = "fans";

    public const string LeaguePlace = "league-place", ClPlace = "cl-place", CupRound = "cup-round", ClFinal = "cl-final",
        BeatTop = "beat-top", LeagueWins = "league-wins";

    public const string FirstCrowd = "first-crowd", Crowd = "crowd", HomeWins = "home-wins", Streak = "streak",
        HomeSixes = "home-sixes", StadiumLevel = "stadium";

    public const string ReachQuarterFinals = "Reach the quarter-finals";
    public const string QualifyForTheChampionsLeague = "Qualify for the Champions League";

    private const string ReachPlayOffs = "Reach the play-offs", ReachSemiFinals = "Reach the semi-finals", StayUp = "Stay up";
    private const string Finish = "Finish ", OrHigher = " or higher";

    /// <summary>Cash rewards are whole multiples of this.</summary>
    public const int Step = 2500;
    public const int LeaguePrizePercent = 20;
    public const int LeagueFloor = 75000;
    public const int CupSpins = 1;
    public const int FansPackLevel = 0;

    public readonly record struct Place(int place, string title);

    /// <summary>A fifth of the prize money at stake, for the league slot only.</summary>
    public static int Cash(string slot, int prize) =>
        slot == League ? Math.Max(LeagueFloor, Round((decimal)prize * LeaguePrizePercent / 100 / Step) * Step) : 0;

    /// <summary>The squad's rank with one place of slack, but never the last place.</summary>
    public static Place LeagueTarget(int rank, int teams, int division, int clSpots, bool bottom, bool titlePlayOff)
    {
        int place = Math.Max(1, Math.Min(rank + 1, teams - 1));
        string finish = Finish + Ordinal(place) + OrHigher;
        if (division == 0) return place <= 4 ? new Place(4, ReachSemiFinals) : new Place(place, finish);
        if (division == 1 && titlePlayOff && place <= 4) return new Place(4, ReachPlayOffs);
        if (division == 1 && !titlePlayOff && place <= clSpots) return new Place(place, QualifyForTheChampionsLeague);
        if (division != 1 && place == 2) return new Place(place, ReachPlayOffs);
        return new Place(place, bottom || place != teams - 1 ? finish : StayUp);
    }

    public static string Ordinal(int n) => MatchEndSummary.Ordinal(n);

    /// <summary>The round after the club's first, one further for a squad in the upper half of its division.</summary>
    public static int CupTarget(int entry, int rounds, int rank, int teams) =>
        Math.Min(entry + 1 + (teams >= 2 * rank ? 1 : 0), rounds - 1);

    public static int LeagueWinsFor(int matches, int teams, int place) =>
        Math.Max(1, Round((decimal)matches * (teams - place) / Math.Max(1, teams - 1)));

    public static int FirstCrowdTarget(int crowd) => crowd < 1000 ? Math.Max(1, crowd) : crowd / 1000 * 1000;

    /// <summary>A tenth above the ordinary crowd, as far as the seats allow; 0 when that would ask for nothing more.</summary>
    public static int CrowdTarget(int ordinaryCrowd, int seats, int homeMatches)
    {
        long ordinary = (long)homeMatches * ordinaryCrowd;
        long wanted = (long)Math.Round(ordinary * 1.1m / 1000, MidpointRounding.AwayFromZero) * 1000;
        long target = Math.Min(wanted, (long)homeMatches * seats / 1000 * 1000);
        return target > ordinary ? (int)target : 0;
    }

    public static int HomeWinsFor(int homeMatches, int rank, int teams) =>
        Math.Max(1, Math.Min(homeMatches, Round(((teams - rank) * 0.3m / Math.Max(1, teams - 1) + 0.35m) * homeMatches)));

    public static int StreakFor(int rank, int teams, int matches) =>
        Math.Max(2, Math.Min(rank == 1 ? 5 : teams < 2 * rank ? 3 : 4, matches / 2));

    /// <summary>Last season's sixes a home match, and a fifth more.</summary>
    public static int HomeSixesFor(int lastSixes, int lastHome, int home) =>
        (int)Math.Ceiling((decimal)lastSixes * home * 1.2m / Math.Max(1, lastHome));

    /// <summary>The objective as the coach's news puts it; empty for a title it cannot put.</summary>
    public static string BoardWants(string leagueTitle) => leagueTitle switch
    {
        ReachPlayOffs => "a play-off place",
        QualifyForTheChampionsLeague => "a Champions League place",
        ReachSemiFinals => "a semi-final place",
        ReachQuarterFinals => "a quarter-final place",
        StayUp => "us to stay up",
        _ when leagueTitle.StartsWith(Finish, StringComparison.Ordinal) && leagueTitle.EndsWith(OrHigher, StringComparison.Ordinal) =>
            leagueTitle[Finish.Length..^OrHigher.Length] + " or better",
        _ => "",
    };

    public static string Times(int n, string one, string many) => n == 1 ? one : $"{NumberWords.Of(n)} {many}";

    public static string Thousands(int n) => n.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>Decimals, because 65% of ten matches is exactly six and a half.</summary>
    private static int Round(decimal value) => (int)Math.Round(value, MidpointRounding.AwayFromZero);
}
