using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What a finished season is worth, and where it leads.</summary>
public static class SeasonPrize
{
    /// <summary>The place whose winnings are paid: the knockout's, where one decided the season.</summary>
    public static int Place(Season season)
    {
        if (season.didUserTeamWinChampionsLeague()) return 1;
        if (season.hasTitlePlayOff() && season.isEndOfSeason() && season.getKnockoutPlace(GameManager.career.playerTeam) is > 0 and var place) return place;
        int table = season.getUserTeamLeaguePosition();
        return table <= 2 && season.isEndOfSeason() && season.division.arePlayoffsSupported() ? season.didUserTeamWinPlayOffs() ? 1 : 2 : table;
    }

    public static int Of(Season season) => season.division.getWinningsForPosition(Place(season));

    /// <summary>The page's second line.</summary>
    public static string Outcome(Game game)
    {
        Season season = game.currentSeason;
        string finished = "Finished " + CalendarWords.Ordinal(season.getUserTeamLeaguePosition());
        if (season.isChampionsLeagueGroup() && game.knockoutCupManager.cupOf(season) is { } cup)
            return ChampionsLeagueWords.Outcome(cup.isUserOutInGroup ? -1 : cup.userLastRound, cup.didUserWin);
        if (season.isChampionsLeague()) return finished;
        int division = season.division.divisonNumber;
        return $"{finished} · " + (season.isUserTeamPromoted() ? $"Promoted to Division {division - 1}"
            : season.isUserTeamRelegated() ? $"Relegated to Division {division + 1}"
            : IntoChampionsLeague(season, game.playerTeam) ? "Into the Champions League"
            : $"Staying in Division {division}");
    }

    private static bool IntoChampionsLeague(Season season, Team club)
    {
        int spots = ChampionsLeague.getNumCLSpotsForCurrentLeague();
        if (!season.division.isFirstDivision()) return false;
        return season.hasTitlePlayOff() ? season.getKnockoutPlace(club) is var place && (place == 1 || place == 2 && spots >= 2) : season.getUserTeamLeaguePosition() <= spots;
    }
}
