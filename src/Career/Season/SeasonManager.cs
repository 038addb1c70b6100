namespace Kestova.Career;

/// <summary>The career's seasons and divisions: plays out each round and leads from one season to the next.</summary>
public partial class SeasonManager : GameStateProcessor
{
    public List<Division> divisions = [];
    /// <summary>Oldest first; a champions league season follows the league season of the same year.</summary>
    public List<Season> seasons = [];
    /// <summary>None only until a new career's first season has been made.</summary>
    public Season currentSeason = null!;
    /// <summary>How many of the latest seasons keep every scorecard.</summary>
    public static int NUM_SEASONS_HISTORY = 2;
    public int currentYear = 2026;

    public List<Season> getSeason(int year) => seasons.FindAll(season => season.year == year);

    public void startLeagueMatch(MatchDayCalendarItem fixture, Team teamBattingFirst) =>
        new MatchController(fixture, teamBattingFirst).startMatch();

    /// <summary>The result reaches the season when the match ends.</summary>
    public void simulateLeagueMatch(MatchDayCalendarItem fixture, Team teamBattingFirst) =>
        new MatchController(fixture, teamBattingFirst).simulateGame();

    public float getMOTMDivisionMultiplier() => currentSeason.isChampionsLeague()
        ? 2
        : (divisions.Count - currentSeason.division.divisonNumber) / (float)divisions.Count + 0.8f;

    public int getMOTMPrizeMoney() => (int)(getMOTMDivisionMultiplier() * Money.TEN_THOUSAND);
}
