using Kestova.Engine;

namespace Kestova.Career;

/// <summary>A rank of the league: 1 is the top one, 0 stands for the Champions League.</summary>
public partial class Division
{
    public List<Team> teams;
    public List<int> reputationChange = [];
    /// <summary>Prize money by finishing place; entry 0 is unused.</summary>
    public int[] winnings;
    public int divisonNumber;
    /// <summary>How far luck can lift or sink a club in a season nobody watches.</summary>
    public const int SEASON_FORM_VARIANCE = 10;

    public Division(List<Team> teams, int number, int[] winnings)
    {
        this.teams = teams;
        divisonNumber = number;
        this.winnings = winnings;
    }

    /// <summary>The same clubs in a list of their own, so that past seasons keep the division they were played in.</summary>
    public static Division copy(Division division) => new([.. division.teams], division.divisonNumber, division.winnings);

    public string printableDivsionTitle => isChampionsLeague() ? "Champions League" : $"Division {divisonNumber}";

    public int getWinningsForPosition(int place) => winnings[place];

    public List<Team> getNonUserTeamsInDivison() => teams.FindAll(team => !team.isUserTeam());

    public bool isUserTeamDivision() => teams.Exists(team => team.isUserTeam());

    public bool isChampionsLeague() => divisonNumber == 0;

    public bool isFirstDivision() => divisonNumber == 1;

    public bool isLastDivision() => divisonNumber == GameManager.currentGame!.divisions.Count;

    public bool isMidDivsion() => !isFirstDivision() && !isLastDivision() && !isChampionsLeague();

    public bool arePlayoffsSupported() => divisonNumber >= 2;

    public Team getWorstTeam() => isUserTeamDivision()
        ? GameManager.currentSeason!.getTeamsSortedByPoints()[^1]
        : teams.MinBy(team => team.getTeamAbility())!;

    public Team getBestTeam()
    {
        if (!isUserTeamDivision()) return teams.MaxBy(team => team.getTeamAbility())!;
        Season season = GameManager.currentSeason!;
        if (arePlayoffsSupported()) return season.getTeamThatWonPlayoffs();
        return season.hasChampionsLeagueKnockout() ? season.getChampionsLeagueWinner() : season.getTeamsSortedByPoints()[0];
    }

    /// <summary>A final table for a season that was not played: strength and a good deal of luck.</summary>
    public List<Team> getSimulatedStandings() =>
        teams.OrderByDescending(team => team.getTeamAbility() + Chance.Within(-SEASON_FORM_VARIANCE, SEASON_FORM_VARIANCE)).ToList();

    public List<string> getDivisonRules()
    {
        List<string> rules = [];
        if (isFirstDivision())
        {
            int places = ChampionsLeague.getNumCLSpotsForCurrentLeague();
            rules.Add(places == 1 ? "First place qualifies for the CL" : $"Top {NumberWords.Of(places)} teams qualify for the CL");
        }
        if (arePlayoffsSupported())
        {
            rules.Add("Play-off for the top two teams");
            rules.Add($"Play-off winner gets promoted to Division {divisonNumber - 1}");
        }
        if (isChampionsLeague())
        {
            rules.Add("Top four teams qualify for the semi-finals (1st v 4th, 2nd v 3rd)");
            rules.Add("Semi-final winners play the final; the winner takes the title and 1st place prize money");
        }
        else if (!isLastDivision())
        {
            rules.Add($"Last place gets relegated to Division {divisonNumber + 1}");
        }
        rules.Add($"Prize Money: {utils.getMoneyForDisplay(winnings[teams.Count])} - {utils.getMoneyForDisplay(winnings[1])}");
        rules.Add("Points: Win - 3; Tie - 1; Loss - 0");
        return rules.Select((rule, i) => $"{i + 1}. {rule}").ToList();
    }
}
