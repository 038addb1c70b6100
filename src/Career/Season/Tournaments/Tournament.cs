/*
 * Runs short tournaments as ladders of rounds, each holding an opponent, a reward and a calendar
 * fixture. A Tournament builds its rounds from its config on first request and keeps them;
 * TournamentManager finds the round behind a fixture by searching its three tournaments.
 */
namespace Kestova.Career;

/// <summary>What a round of a short tournament pays.</summary>
public class TournamentReward(int qualificationPoints, int coins, int money)
{
    public int qualificationPoints = qualificationPoints;
    public int coins = coins;
    public int money = money;
}

/// <summary>A ladder of rounds against ever stronger opponents.</summary>
public class Tournament(TournamentConfig config, DateTime endTime)
{
    public bool rewardsClaimed;
    public bool userHasEntered;
    public TournamentConfig config = config;
    public DateTime endTime = endTime;
    /// <summary>Built when first asked for.</summary>
    public List<TournamentRound>? rounds;

    /// <summary>
    /// Later calls return the same list, so opponents and fixtures stay fixed. Creating a round
    /// needs a running game. From a starting strength of 60 the opponents get 60, 67, 74, and the
    /// user plays away in odd rounds and at home in even ones.
    /// </summary>
    public List<TournamentRound> getTournamentRounds()
    {
        if (rounds != null) return rounds;
        rounds = [];
        int strength = config.getStartingOVRForTournament();
        bool userAtHome = false;
        for (int number = 1; number <= config.getNumRoundsInTournament(); number++)
        {
            Team opponent = TeamGenerator.generateRandomTeamForTournament(strength);
            rounds.Add(new TournamentRound(opponent, number, config.getTournamentRewardForRound(number), userAtHome, config.getMatchType()));
            userAtHome = !userAtHome;
            strength += 7;
        }
        return rounds;
    }

    /// <summary>
    /// Compares by reference, so an equal copy of the fixture finds nothing. It does not build the
    /// rounds: before getTournamentRounds has run, the result is null.
    /// </summary>
    public TournamentRound? getRoundForMatchDayItem(MatchDayCalendarItem fixture) =>
        rounds?.SingleOrDefault(round => ReferenceEquals(round.calendarItem, fixture));

    /// <summary>
    /// True also when round one has no scorecard, as nothing can be claimed yet. The call builds
    /// missing rounds and needs a config with at least one.
    /// </summary>
    public bool areRewardsClaimedIfEligible() => getTournamentRounds()[0].scorecard == null || rewardsClaimed;

    public void markRewardsClaimed() => rewardsClaimed = true;
}

public class TournamentRound
{
    public Team opponent;
    public int roundNumber;
    public TournamentReward reward;
    public MatchDayCalendarItem calendarItem;
    public Scorecard? scorecard;

    public TournamentRound(Team opponent, int roundNumber, TournamentReward reward, bool userAtHome, MatchType matchType)
    {
        this.opponent = opponent;
        this.roundNumber = roundNumber;
        this.reward = reward;
        Team user = GameManager.currentGame!.playerTeam;
        calendarItem = new MatchDayCalendarItem(userAtHome ? user : opponent, userAtHome ? opponent : user, roundNumber, Engine.StageClock.LocalNow, matchType);
    }
}

/// <summary>The career's three short tournaments and the points that qualify for the weekend one.</summary>
public class TournamentManager
{
    public Tournament? dailyTournament, weekendTournament, t10Tournament;
    public int _weekendQualificationPoints;

    public int previousWeekendQualificationPoints { get; set; }

    public int weekendQualificationPoints
    {
        get => _weekendQualificationPoints;
        set
        {
            // Saved before the overwrite: going from 10 to 25 leaves 10 here. Writing the backing
            // field directly skips this step.
            previousWeekendQualificationPoints = _weekendQualificationPoints;
            _weekendQualificationPoints = value;
        }
    }

    /// <summary>
    /// Missing tournaments are skipped and the first match wins; a fixture from elsewhere throws
    /// instead of returning null.
    /// </summary>
    public static TournamentRound getRoundForMatchDayItem(MatchDayCalendarItem fixture)
    {
        TournamentManager manager = GameManager.currentGame!.tournamentManager;
        return manager.dailyTournament?.getRoundForMatchDayItem(fixture)
            ?? manager.weekendTournament?.getRoundForMatchDayItem(fixture)
            ?? manager.t10Tournament?.getRoundForMatchDayItem(fixture)
            ?? throw new VornShouldNotBeHereException($"{fixture} belongs to no tournament");
    }
}
