using Kestova.Career;

namespace Kestova.Screens;

// What each place of a table leads to. It knows how a season ended, too.
public sealed partial class StandingsScene
{
    public static StandingsEnum ZoneFor(Season season, Team team, int i, int count)
    {
        Division division = season.division;
        bool last = i == count - 1, over = season.isEndOfSeason();
        if (season.hasTitlePlayOff())
        {
            if (over && season.getTitlePlayOffWinner() == team) return StandingsEnum.CL_WINNER;
            if (over && GoesToChampionsLeague(season, team)) return StandingsEnum.CHAMPIONS_LEAGUE;
            if (!over && i < 4) return StandingsEnum.PLAYOFFS;
            return last && !division.isLastDivision() ? StandingsEnum.RELEGATION : StandingsEnum.NOTHING;
        }
        if (season.isChampionsLeagueGroup()) return i < 2 ? StandingsEnum.PLAYOFFS : StandingsEnum.NOTHING;
        if (division.isChampionsLeague())
        {
            if (over && season.hasChampionsLeagueKnockout() && season.getChampionsLeagueWinner() == team) return StandingsEnum.CL_WINNER;
            return !over && i < 4 ? StandingsEnum.PLAYOFFS : StandingsEnum.NOTHING;
        }
        if (division.arePlayoffsSupported())
        {
            if (over && season.getTeamThatWonPlayoffs() == team) return StandingsEnum.PROMOTION;
            if (i < 2) return StandingsEnum.PLAYOFFS;
        }
        if (i == 0 && !division.isFirstDivision()) return StandingsEnum.PROMOTION;
        if (division.isFirstDivision() && GameManager.app.hasChampionsLeague() && i < ChampionsLeague.getNumCLSpotsForCurrentLeague()) return StandingsEnum.CHAMPIONS_LEAGUE;
        return last && (division.isFirstDivision() || division.isMidDivsion()) ? StandingsEnum.RELEGATION : StandingsEnum.NOTHING;
    }

    private static bool GoesToChampionsLeague(Season season, Team team) => GameManager.app.hasChampionsLeague()
        && (ChampionsLeague.qualifiers(season, ChampionsLeague.getNumCLSpotsForCurrentLeague()).Contains(team) || (team.isUserTeam() && ChampionsLeague.clubWentFrom(season)));

    public static string LabelFor(Season season, StandingsEnum zone) => zone switch
    {
        StandingsEnum.PROMOTION => "Promotion",
        StandingsEnum.RELEGATION => "Relegation",
        StandingsEnum.CHAMPIONS_LEAGUE => "Champions League",
        StandingsEnum.CL_WINNER => "Champions",
        StandingsEnum.PLAYOFFS => season.isChampionsLeagueGroup() ? "Quarter-finals" : season.isChampionsLeague() ? "Semi-finals"
            : season.hasTitlePlayOff() ? "Play-offs" : "Play-off",
        _ => "",
    };

    public static List<StandingsEnum> LegendOrder(IEnumerable<StandingsEnum> zones)
    {
        StandingsEnum[] order = [StandingsEnum.CL_WINNER, StandingsEnum.PLAYOFFS, StandingsEnum.CHAMPIONS_LEAGUE, StandingsEnum.PROMOTION, StandingsEnum.RELEGATION];
        return [.. order.Where(zones.Contains)];
    }

    /// <summary>The user's squad is locked while his match is on.</summary>
    public static bool CanOpen(Team team) => PlayerScrub.HasSquad(team) && !OwnMidMatch(team.isUserTeam());

    public static bool OwnMidMatch(bool yours) => yours && MatchController.isUserMatchLive();
}
