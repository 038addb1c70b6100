namespace Kestova.Career;

/// <summary>A rank of the league: 1 is the top one, 0 stands for the Champions League.</summary>
public partial class Division
{
    public List<Team> teams;
    public List<int> reputationChange = [];
    /// <summary>Prize money by finishing place; entry 0 is unused.</summary>
    public int[] winnings;
    public int divisonNumber;
    public const int SEASON_FORM_VARIANCE = 10;

    public Division(List<Team> teams, int number, int[] winnings)
    {
        this.teams = teams;
        divisonNumber = number;
        this.winnings = winnings;
    }
}
