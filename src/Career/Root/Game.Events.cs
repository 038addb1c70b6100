namespace Kestova.Career;

public partial class Game
{
    /// <summary>Everyone the career tells what happens, in the order in which they are told.</summary>
    public List<GameStateProcessor> buildGameStateProcessors() =>
    [
        league, market, bank, sponsoring, training, checkpointManager, analytics, seasonManager,
        dailyChallengeManager, stadium, merch, tutorial, timelineManager, transferMarket,
    ];

    public void sendBeforeFirstSeasonEvent() => tell(0, static (processor, _) => processor.onBeforeFirstSeason());

    public void sendOnStartSeasonEvent() => tell(seasonManager.currentSeason, static (processor, season) => processor.onStartSeason(season));

    public void sendOnEndSeasonEvent()
    {
        tell(seasonManager.currentSeason, static (processor, season) => processor.onEndSeason(season));
        youthAcademyManager.onSeasonEnded();
    }

    public void sendOnUserMatchStartEvent() => tell(0, static (processor, _) => processor.onUserMatchStart());

    public void sendOnAnyMatchEndEvent(Scorecard scorecard) =>
        tell(scorecard, static (processor, match) => processor.onAnyMatchEnd(match));

    public void sendOnUserMatchEndEvent(Scorecard scorecard)
    {
        currentWinningStreak = scorecard.didUserTeamWin() ? currentWinningStreak + 1 : 0;
        matchesSinceSuperOver = CloseFinish.CountAfter(matchesSinceSuperOver, scorecard);
        CareerScreens.Answer?.OfferVideos(3);
        // Tournaments and legends' matches have no place in the calendar.
        if (scorecard.matchDayItem.matchType is var type && (type.isLeagueMatch() || type.isKnockoutCupMatch())) CareerScreens.Answer?.ResultPlayed(this);
        guard(youthAcademyManager.onUserMatchCompleted);

        // A promise is judged by the match that was played: an injury drawn below excuses nobody.
        List<Player> letDown = [];
        guard(() => letDown = ContractPromises.BrokenIn(scorecard, playerTeam));
        tell(scorecard, static (processor, match) => processor.onUserMatchEnd(match));
        foreach (var player in letDown) guard(() => ContractPromises.Break(player, playerTeam));

        guard(() => boardObjectives.OnUserMatchEnd(this, scorecard));
        guard(() => MatchDayBooks.For(scorecard).loanRepayment = bank.takeLoanRepayments(loanManager, getReputation()).taken);
        guard(PlayerPerformanceProgression.completeUserMatch);
    }

    public void sendOnYouthAcademyPlayerSigned(Player player) => tell(player, static (processor, p) => processor.onYouthAcademyPlayerSigned(p));

    public void sendOnMarketPlayerBought(Player player) => tell(player, static (processor, p) => processor.onMarketPlayerBought(p));

    public void sendOnContractRenewed(Player player) => tell(player, static (processor, p) => processor.onContractRenewed(p));

    public void sendOnTrainingPackBought(TrainingItem item) => tell(item, static (processor, i) => processor.onTrainingPackBought(i));

    public void sendOnSponsorSigned() => tell(0, static (processor, _) => processor.onSponsorSigned());

    public void sendOnStadiumUpgraded() => tell(0, static (processor, _) => processor.onStadiumUpgraded());

    public void sendOnPlayerReleased(Player player) => tell(player, static (processor, p) => processor.onPlayerReleased(p));

    public void sendOnTrainingFacilityUpgraded() => tell(0, static (processor, _) => processor.onTrainingFacilityUpgraded());

    public void sendOnYouthAcademyUpgraded() => tell(0, static (processor, _) => processor.onYouthAcademyUpgraded());

    /// <summary>News goes to the open career, whichever career was asked to send it.</summary>
    private static void tell<TNews>(TNews news, Action<GameStateProcessor, TNews> hook) =>
        GameStateProcessor.Tell(GameManager.currentGame.gameStateProcessors, news, hook);

    /// <summary>A failing step is reported; the steps after it still book their share of the match.</summary>
    private static void guard(Action step)
    {
        try { step(); }
        catch (Exception error) { VornAnalytics.logHandledException(error); }
    }
}
