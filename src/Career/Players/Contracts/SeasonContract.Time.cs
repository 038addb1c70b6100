using System.Globalization;

namespace Kestova.Career;

/// <summary>How long a contract still runs, and what is left of its money.</summary>
public static partial class SeasonContract
{
    private const int USUAL_CLUBS = 6;

    public static int Year => GameManager.currentSeason.year;

    /// <summary>League matches of a club in a season: every other club at home and away.</summary>
    public static int SeasonMatches(int clubs) => 2 * Math.Max(0, clubs - 1);

    /// <summary>Clubs in the division the user's club plays in, also while it plays in the champions league.</summary>
    public static int LeagueClubs(Game? game)
    {
        if (game?.currentSeason?.division is { } now && !now.isChampionsLeague()) return now.teams.Count;
        return game?.seasonManager?.divisions?.Find(division => division.isUserTeamDivision())?.teams.Count ?? USUAL_CLUBS;
    }

    public static int LeagueMatchesLeft(Game? game)
    {
        if (game?.currentSeason is not { } season || season.division.isChampionsLeague()) return 0;
        return Math.Max(0, SeasonMatches(season.division.teams.Count) - season.getGamesPlayedBy(game.playerTeam));
    }

    public static double ShareLeftThisSeason(Game? game)
    {
        int matches = SeasonMatches(LeagueClubs(game));
        return matches < 1 ? 0 : (double)LeagueMatchesLeft(game) / matches;
    }

    public static double SeasonsLeft(int year, int lastSeason, double shareLeftThisSeason) =>
        lastSeason < year ? 0 : Math.Max(0, shareLeftThisSeason) + (lastSeason - year);

    public static int ValueRemaining(int amountPaid, double seasonsLeft, double seasonsCovered) =>
        seasonsLeft <= 0 || amountPaid < 1 || seasonsCovered <= 0 ? 0 : (int)(Math.Min(1, seasonsLeft / seasonsCovered) * amountPaid);

    /// <summary>The season in which a number of matches runs out; -1 for none left.</summary>
    public static int LastSeasonFor(int matchesLeft, int year, int leagueMatchesLeftThisSeason, int seasonMatches)
    {
        if (matchesLeft < 1) return -1;
        int later = matchesLeft - Math.Max(0, leagueMatchesLeftThisSeason);
        if (later < 1) return year;
        int aSeason = Math.Max(1, seasonMatches);
        return year + (later + aSeason - 1) / aSeason;
    }

    /// <summary>"This season", "2028 season", "4 matches", "Expired".</summary>
    public static string EndsWords(PlayerContract contract, int year, bool shortForm)
    {
        if (contract.isContractExpired(year)) return "Expired";
        if (!contract.isSeasonContract) return Digits(contract.numMatchesRemaining) + (contract.numMatchesRemaining == 1 ? " match" : " matches");
        if (contract.lastSeason == year) return "This season";
        return Digits(contract.lastSeason) + (shortForm ? "" : " season");

        static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The promise that binds the user today.</summary>
    public static int PromiseOf(Player? player) =>
        player?.currentContract is { promise: not NoPromise } contract && !contract.isContractExpired() ? contract.promise : NoPromise;
}
