using Kestova.Engine;

namespace Kestova.Career;

/// <summary>Plays the user's next match to a tie, so that a super over follows at once.</summary>
public static class SuperOverDebug
{
    /// <summary>The chase is stopped this near to the target, before a single ball can win it.</summary>
    private const int ShortOfLevel = 4;

    /// <summary>False, and nothing happened, when there is no next match.</summary>
    public static bool Start(Game game)
    {
        if (game.getUserNextFixture() is not { } fixture) return false;
        MatchController match = new(fixture, fixture.opponentOf(game.playerTeam));
        match.beginMatch();
        PlayToLevel(match);
        match.currentInning.startInningsApplauseDone = true;
        SaveGameCheckpoint.yesPleaseSave = true;
        MatchScreens.Answer?.OpenBattingView();
        return true;
    }

    /// <summary>Whatever the chase reached, it ends all out with the scores level.</summary>
    public static void PlayToLevel(MatchController match)
    {
        Inning first = match.currentInning = match.scorecard.startFirstInnings();
        first.completeBowlingLineupForSimulation();
        first.prepareAIBowlerForNextOver(match.scorecard, true);
        first.newOver();
        while (match.getMatchState() == MatchState.REGULAR) bowl(match);

        match.advanceToSecondInnings();
        Inning chase = match.currentInning;
        chase.completeBowlingLineupForSimulation();
        while (match.getMatchState() == MatchState.REGULAR && chase.runsScored < first.runsScored - ShortOfLevel) bowl(match);
        (chase.runsScored, chase.wickets) = (first.runsScored, chase.getMaxWickets());
    }

    public static void bowl(MatchController match)
    {
        match.currentInning.bowlOneBall(match.scorecard, CloseFinish.Hand.None, 1, null);
        match.currentInning.postBallBowledCleanup(RainRules.EndsInnings(match, match.currentInning));
    }
}
