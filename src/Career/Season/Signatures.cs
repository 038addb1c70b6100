/*
 * Declares what callers of seasons, divisions, cups and board objectives compile against; most
 * members throw NotImplementedException when reached. The ones with a body store nothing and
 * derive their answer on each call: Season from its scorecards and its division's teams, Division
 * from divisonNumber and winnings, KnockoutCup from its rounds. They therefore follow each change
 * to those lists and fields at once.
 */
using System.Collections;
using Kestova.Engine;

// Signatures while the bodies are being written.
namespace Kestova.Career;

public partial class Season
{
    public Season(Division division, int seasonYear, bool firstSeasonOfCareer) => throw new NotImplementedException();
    /// <summary>
    /// The division's own list, not a copy taken for the season: when clubs move, a season that
    /// still points at that division shows the new ones.
    /// </summary>
    public List<Team> teams => division.teams;
    /// <summary>
    /// The length of the league part. Play-off fixtures take the calendar places from this index
    /// on, so nextGame reaching it means that the league matches are played.
    /// </summary>
    public int numGames => throw new NotImplementedException();
    public int groupLegs => throw new NotImplementedException();
    /// <summary>
    /// Nothing advances this by hand: recording a scorecard does. With 12 scorecards, indexes 0 to
    /// 11 are played and 12 is next; a season whose scorecards were folded away answers 0.
    /// </summary>
    public int nextGame => scorecards.Count;
    /// <summary>
    /// Whole division, so ten clubs give 5 and nine give 4. nextRoundNumber divides by it and so
    /// needs at least two clubs.
    /// </summary>
    public int gamesPerRound => teams.Count / 2;
    /// <summary>
    /// Counts from 1. With five matches a round, 0 to 4 scorecards give round 1 and the fifth opens
    /// round 2. Play-off scorecards count as well, so the number is a league round only until
    /// numGames is reached.
    /// </summary>
    public int nextRoundNumber => scorecards.Count / gamesPerRound + 1;
    public static List<MatchDayCalendarItem> scheduleGames(List<DateTime> dates, List<Team> teams) => throw new NotImplementedException();
    public static List<MatchDayCalendarItem> scheduleGroupGames(List<DateTime> dates, List<Team> teams) => throw new NotImplementedException();
    public int getPointsForTeam(Team team) => throw new NotImplementedException();
    public int getPoints(Team team) => throw new NotImplementedException();
    public int getGamesPlayedBy(Team team) => throw new NotImplementedException();
    public int getGamesWonFor(Team team) => throw new NotImplementedException();
    public int getGamesLostFor(Team team) => throw new NotImplementedException();
    public int getGamesTiedFor(Team team) => throw new NotImplementedException();
    public int getGamesNoResultFor(Team team) => throw new NotImplementedException();
    public float getNRR(Team team) => throw new NotImplementedException();
    /// <summary>
    /// SeasonManager takes index 0 as the top club: the order decides who reaches the play-offs,
    /// who meets whom and who plays at home.
    /// </summary>
    public List<Team> getTeamsSortedByPoints() => throw new NotImplementedException();
    public TableSplit getTableSplit(Team above, Team below) => throw new NotImplementedException();
    public int getUserTeamLeaguePosition() => throw new NotImplementedException();
    public bool isUserTeamFirstPlace() => throw new NotImplementedException();
    public bool isUserTeamLastPlace() => throw new NotImplementedException();
    public bool isChampionsLeague() => throw new NotImplementedException();
    public bool isChampionsLeagueGroup() => throw new NotImplementedException();
    /// <summary>
    /// SeasonManager simulates one fixture after another through this, so it has to move on with
    /// each scorecard. The knockout asks only while nextGame is below the calendar's length.
    /// </summary>
    public MatchDayCalendarItem getNextGame() => throw new NotImplementedException();
    public MatchDayCalendarItem? getPlayerNextGame() => throw new NotImplementedException();
    public List<MatchDayCalendarItem> getPlayerCalendar(Team team) => throw new NotImplementedException();
    public List<MatchDayCalendarItem> getGamesInNextRound() => throw new NotImplementedException();
    public int getNumRounds() => throw new NotImplementedException();
    /// <summary>
    /// Asked after each round is filled up; play-off matches are drawn only once this is true, as
    /// the pairs come from the final table.
    /// </summary>
    public bool isEndOfLeagueMatches() => throw new NotImplementedException();
    public Scorecard? getScorecardForMatchDay(int matchNumber) => throw new NotImplementedException();
    public List<Scorecard> getScorecardsForRound(int roundNumber) => throw new NotImplementedException();
    public List<Scorecard> getScorecardsForTeam(Team team) => throw new NotImplementedException();
    public Scorecard? getLastGameScorecardForTeam(Team team) => throw new NotImplementedException();
    public List<Scorecard> getCupScorecards() => throw new NotImplementedException();
    /// <summary>
    /// SeasonFold reads this twice, to count the matches and to add them up. Both calls must give
    /// the same cards, or the counts differ and the season stays whole for good.
    /// </summary>
    public List<Scorecard> getScorecardsWithCup() => throw new NotImplementedException();
    public int removeScorecardsNotInCalendar() => throw new NotImplementedException();
    /// <summary>
    /// Must come before SeasonFold.Run, which passes over a season without a scrubbedSeasonCache.
    /// Each season change calls it for all but the latest NUM_SEASONS_HISTORY seasons, so the same
    /// season gets it again year after year.
    /// </summary>
    public void cacheAndScrubSeasonData() => throw new NotImplementedException();
    /// <summary>
    /// Chooses the knockout's shape: if true, first against second and third against fourth, four
    /// matches in all; otherwise first against fourth and second against third, three in all.
    /// </summary>
    public bool isTitlePlayOffDivision() => throw new NotImplementedException();
    public bool playsTopFourKnockout() => throw new NotImplementedException();
    public int getKnockoutMatchCount() => throw new NotImplementedException();
    public KnockoutStage getKnockoutStage(MatchDayCalendarItem? fixture) => throw new NotImplementedException();
    public bool isEndOfSeason() => throw new NotImplementedException();
    /// <summary>
    /// The next pairing uses the answer without a null check, so it has to name a club even when
    /// the match itself had no outright winner.
    /// </summary>
    public Team resolveKnockoutMatchWinner(Scorecard scorecard) => throw new NotImplementedException();
    public Team? getTeamThatWonPlayoffs() => throw new NotImplementedException();
    public bool didUserTeamWinPlayOffs() => throw new NotImplementedException();
    public bool hasChampionsLeagueKnockout() => throw new NotImplementedException();
    public Team? getChampionsLeagueWinner() => throw new NotImplementedException();
    public bool hasTitlePlayOff() => throw new NotImplementedException();
    public Team? getTitlePlayOffWinner() => throw new NotImplementedException();
    public Team? getDivisionOneChampions() => throw new NotImplementedException();
    public int getKnockoutPlace(Team team) => throw new NotImplementedException();
    public bool isUserTeamPromoted() => throw new NotImplementedException();
    public bool isUserTeamRelegated() => throw new NotImplementedException();
    public bool isUserTeamQualifiedForPlayoffs() => throw new NotImplementedException();
    public bool isUserTeamInChampionsLeagueKnockout() => throw new NotImplementedException();
    public bool didUserTeamWinChampionsLeague() => throw new NotImplementedException();
}

public partial class SeasonManager
{
    /// <summary>
    /// An iterator does its work only while it is stepped, so a caller that stops early leaves the
    /// season change undone or half done.
    /// </summary>
    public IEnumerator initNewSeason() => throw new NotImplementedException();
    public void finishSimulatingRound() => throw new NotImplementedException();
    public void startLeagueMatch(MatchDayCalendarItem fixture, Team teamBattingFirst) => throw new NotImplementedException();
    /// <summary>
    /// finishSimulatingRound reads nextGame straight after this returns, so the scorecard has to be
    /// in the season by then.
    /// </summary>
    public void simulateLeagueMatch(MatchDayCalendarItem fixture, Team teamBattingFirst) => throw new NotImplementedException();
    /// <summary>
    /// SeasonManager works out 2 for the champions league, otherwise the share of divisions below
    /// plus 0.8: of four divisions, the first gets 3/4 + 0.8 = 1.55 and the fourth 0.8.
    /// </summary>
    public float getMOTMDivisionMultiplier() => throw new NotImplementedException();
    public int getMOTMPrizeMoney() => throw new NotImplementedException();
}

public partial class Division
{
    public string printableDivsionTitle => throw new NotImplementedException();
    /// <summary>
    /// The place is an index, so the first prize belongs to place 0; a place beyond the list
    /// throws.
    /// </summary>
    public int getWinningsForPosition(int place) => winnings[place];
    public List<Team> getNonUserTeamsInDivison() => throw new NotImplementedException();
    /// <summary>
    /// Must be true for exactly one of the career's divisions: SeasonManager throws on none or
    /// several rather than open a season.
    /// </summary>
    public bool isUserTeamDivision() => throw new NotImplementedException();
    /// <summary>
    /// Number 0 is kept for the champions league, the league's own divisions start at 1, and a
    /// higher number means a lower division.
    /// </summary>
    public bool isChampionsLeague() => divisonNumber == 0;
    public bool isFirstDivision() => divisonNumber == 1;
    public bool isLastDivision() => throw new NotImplementedException();
    public bool isMidDivsion() => throw new NotImplementedException();
    /// <summary>
    /// From the second division down the top two meet in a single final. finishSimulatingRound asks
    /// this before playsTopFourKnockout, so a division answering true here never gets the top-four
    /// knockout.
    /// </summary>
    public bool arePlayoffsSupported() => divisonNumber >= 2;
    public static int getExpectedDivisions(int clubs) => throw new NotImplementedException();
    public static List<Division> getInitialDivisions(League league) => throw new NotImplementedException();
}

public static class TopDivision
{
    public static void KeepUp(Season season, Team club) => throw new NotImplementedException();
}

public static class Calendar
{
    public static List<DateTime> getRegularSeasonCalendar(int year) => throw new NotImplementedException();
    public static List<DateTime> getChampionsLeagueCalendar(int year) => throw new NotImplementedException();
}

public static class SeasonFold
{
    /// <summary>
    /// The age limit is exclusive: in 2036 the season of 2026 stays whole, in 2037 it is folded.
    /// The other four are kept in ClubMatchLine.result, so renumbering them would change the
    /// meaning of lines already stored.
    /// </summary>
    public const int Seasons = 10, Lost = 0, Won = 1, Tied = 2, NoResult = 3;
    public static int Run(Game? game) => throw new NotImplementedException();
    /// <summary>
    /// The club is compared by identity or equality with the teams on the cards, so pass the
    /// career's own Team.
    /// </summary>
    public static SeasonTotals Of(Season season, Team club) => throw new NotImplementedException();
}

public static class PlayerScrub
{
    /// <summary>
    /// Runs after the folding in a season change, when the old scorecards have given way to lines
    /// that hold opponents' players only by name.
    /// </summary>
    public static int Run(Game? game) => throw new NotImplementedException();
    public static bool HasSquad(Team? club) => throw new NotImplementedException();
}

/// <summary>
/// Flags that combine by bits: Both is Runs and Wickets together, 1 + 2 = 3, so a further cap would
/// have to take 4.
/// </summary>
[Flags]
public enum LeaderCap { None = 0, Runs = 1, Wickets = 2, Both = 3 }

public partial class LeadersCaps
{
    public static LeaderCap On(Game? game, Player? player) => throw new NotImplementedException();
    public static int Total(Game? game, Player? player, LeaderCap cap) => throw new NotImplementedException();
}

public partial class KnockoutCup
{
    public static KnockoutCup? Create(List<Division>? divisions, Season? season, Season? previous) => throw new NotImplementedException();
    public void recordUserResult(Scorecard scorecard) => throw new NotImplementedException();
    public bool locate(MatchDayCalendarItem? fixture, out int round, out int tie) => throw new NotImplementedException();
    public KnockoutCupClub? clubFor(Team? team) => throw new NotImplementedException();
    public int divisionOf(Team? team) => throw new NotImplementedException();
    public KnockoutCupClub? userClub => throw new NotImplementedException();
    public int userDivision => throw new NotImplementedException();
    public int userEntryRound => throw new NotImplementedException();
    public int roundCount => rounds.Count;
    public int currentRoundIndex => throw new NotImplementedException();
    public bool isFinished => throw new NotImplementedException();
    public KnockoutCupTie? userTie(int round) => throw new NotImplementedException();
    public int userLastRound => throw new NotImplementedException();
    public KnockoutCupTie? userPendingTie => throw new NotImplementedException();
    public MatchDayCalendarItem? userPendingFixture => throw new NotImplementedException();
    public bool isUserOut => throw new NotImplementedException();
    public bool didUserWin => throw new NotImplementedException();
    public List<Scorecard> userScorecards => throw new NotImplementedException();
    public int userEarned => throw new NotImplementedException();
    public bool groupsSettled => throw new NotImplementedException();
    public bool isUserOutInGroup => throw new NotImplementedException();
    public ChampionsLeagueGroup? userGroup => throw new NotImplementedException();
    public ChampionsLeagueGroup? groupOf(Team? team) => throw new NotImplementedException();
    public List<ChampionsLeagueRow> groupTable(ChampionsLeagueGroup group, Season? season) => throw new NotImplementedException();
    public int groupPlace(Team team, Season? season) => throw new NotImplementedException();
}

public partial class KnockoutCupManager
{
    /// <summary>
    /// Called once the new season is both currentSeason and the last of seasons, so it may read
    /// either from the manager.
    /// </summary>
    public void startSeason(SeasonManager seasonManager) => throw new NotImplementedException();
    /// <summary>
    /// Comes before the divisions change, while the clubs still stand in those of the finished
    /// season.
    /// </summary>
    public void endSeason() => throw new NotImplementedException();
    public void onUserMatchEnd(Scorecard scorecard) => throw new NotImplementedException();
    public void recordUserResult(Scorecard scorecard) => throw new NotImplementedException();
    public MatchDayCalendarItem? userPendingFixture => throw new NotImplementedException();
    public KnockoutCup? cupOf(Season? season) => throw new NotImplementedException();
    public Season? seasonOfCurrent(SeasonManager? seasonManager) => throw new NotImplementedException();
    public KnockoutCupRun? runFor(int year) => throw new NotImplementedException();
    public KnockoutCupRun? championsLeagueRunFor(int year) => throw new NotImplementedException();
}

public static class ChampionsLeague
{
    /// <summary>
    /// Asked after the old season is closed and before currentYear is raised. If true, the
    /// champions league season shares the year of the league season before it; otherwise the year
    /// goes up by one.
    /// </summary>
    public static bool isChampionsLeagueQualified() => throw new NotImplementedException();
    public static int getNumCLSpotsForCurrentLeague() => throw new NotImplementedException();
    public static bool clubWentFrom(Season? season) => throw new NotImplementedException();
    public static Season startChampionsLeagueSeason(int year) => throw new NotImplementedException();
}

public partial class BoardObjectives
{
    public void StartSeason(Game game) => throw new NotImplementedException();
    /// <summary>
    /// The first step of leaving a season: the finished season is still current then, and no club
    /// has changed its division.
    /// </summary>
    public void Close(Game game) => throw new NotImplementedException();
    public bool EnsureSet(Game? game) => throw new NotImplementedException();
    public void Refresh(Game game, bool finishing) => throw new NotImplementedException();
    public void OnUserMatchEnd(Game game, Scorecard? scorecard) => throw new NotImplementedException();
}
