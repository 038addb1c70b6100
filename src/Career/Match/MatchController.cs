namespace Kestova.Career;

/// <summary>Where a match stands after a ball.</summary>
public enum MatchState
{
    REGULAR,
    /// <summary>The first innings is over and the user's club chases.</summary>
    PLAYER_TEAM_START_BATTING,
    PLAYER_TEAM_START_BOWLING,
    END_MATCH,
    SUPER_OVER_START,
    /// <summary>Between the two innings of a super over.</summary>
    SUPER_OVER_BREAK,
}

/// <summary>
/// Runs one match: ball by ball for the live page, or whole in one call. It settles reviews and rain, leads
/// from innings to innings and files the result.
/// </summary>
public partial class MatchController
{
    public const int REVIEWS_PER_INNINGS = 1;

    public const int NO_PENDING_REVIEW = 0;
    public const int PENDING_BATTING_REVIEW = 1;
    public const int PENDING_FIELDING_APPEAL = 2;
    public const int REVIEW_DECIDED = 3;
    public const int RIVAL_REVIEW_DECIDED = 4;

    public Scorecard scorecard;
    public MatchDayCalendarItem calendarItem;

    /// <summary>The first innings, the chase, or the super-over innings in play; none before the start.</summary>
    public Inning currentInning = null!;

    /// <summary>Reviews left to the user's club in this innings.</summary>
    public int reviewsLeft = REVIEWS_PER_INNINGS;

    /// <summary>The review state of the last ball, one of the constants above.</summary>
    public int pendingReview;
    public int rivalReviewsLeft = REVIEWS_PER_INNINGS;

    /// <summary>Fours of the user's club that hit the sponsor's board while its deal ran.</summary>
    public int boardHits;
    public bool interstitialAdShown;

    // Not saved: worked out again after a load.
    public bool lastBallHitTheBoard;
    public RainPlan? rainPlanCache;
    public bool rainPlanWorkedOut;

    /// <summary>What rain before the first ball did, kept for the live page.</summary>
    public RainRules.Outcome? rainBeforeStartToShow;

    /// <summary>0 until worked out, then 3 or 1.</summary>
    public int steerOversCache;

    /// <summary>The controller of a match of the user's club becomes the career's live match.</summary>
    public MatchController(MatchDayCalendarItem fixture, Team battingFirst)
    {
        // Such a match could be played but never filed: better it does not begin.
        if (fixture.matchType is { } type && !type.isKnown()) throw new ArgumentException($"A match of the kind \"{type}\" cannot be played.");
        if ((fixture.homeTeam.whyNoMatch() ?? fixture.awayTeam.whyNoMatch()) is { } why) throw new InvalidOperationException(why);
        scorecard = new Scorecard(fixture, battingFirst);
        calendarItem = fixture;
        if (fixture.isUserTeamGame()) GameManager.currentGame.currentUserMatchController = this;
    }

    /// <summary>The live match of the open career.</summary>
    public static MatchController? currentMatchController => GameManager.currentGame?.currentUserMatchController;

    public static bool isMatchInProgress() => currentMatchController is { } match && !match.scorecard.isEndOfMatch();

    public static bool isUserMatchLive() => currentMatchController?.scorecard is { SCORECARD_STATE: not Scorecard.State.MATCH_ENDED };

    /// <summary>While it is, the user's squad is locked: his eleven is read anew for every innings.</summary>
    public static bool isMatchOn() => isUserMatchLive() || isMatchInProgress();

    public void startMatch()
    {
        beginMatch();
        if (GameManager.simulateGames)
        {
            GameManager.currentGame.bowlingLineup.assignDefaultBowlingLineup(GameManager.currentGame.playerTeam.getStartingEleven());
            PlayToTheEnd();
            MatchScreens.Answer?.OpenMatchReport(scorecard);
            return;
        }
        currentInning = scorecard.startFirstInnings();
        rainBeforeStartToShow = rainBeforeStart();
        if (getMatchState() != MatchState.END_MATCH) currentInning.prepareAIBowlerForNextOver(scorecard, false);
        if (currentInning.battingTeam.isUserTeam()) MatchScreens.Answer?.OpenBattingView();
        else MatchScreens.Answer?.OpenBowlingView();
    }

    /// <summary>Everything that belongs to the start of a match but the first innings itself.</summary>
    public void beginMatch() => Begin(capturePitchBoost: true);

    private void Begin(bool capturePitchBoost)
    {
        calendarItem.lockInPitchConditions();
        if (capturePitchBoost && calendarItem.homeTeam.isUserTeam()) scorecard.CapturePitchBoost(GameManager.currentGame.stadium);
        if (calendarItem.isUserTeamGame())
        {
            calendarItem.groundLevel = GroundLevel.Of(calendarItem.homeTeam);
            PlayerPerformanceProgression.beginUserMatch(scorecard);
            VornAnalytics.logMatchStarted(scorecard);
        }
        // Told of every match, the user's or not.
        GameManager.currentGame?.sendOnUserMatchStartEvent();
    }

    /// <summary>Plays the whole match in one call: no steering, no reviews, nothing shown.</summary>
    public void simulateGame()
    {
        Begin(capturePitchBoost: false);
        PlayToTheEnd();
    }

    private void PlayToTheEnd()
    {
        currentInning = scorecard.startFirstInnings();
        rainBeforeStart();
        if (getMatchState() == MatchState.END_MATCH)
        {
            endMatch();
            return;
        }
        currentInning.completeBowlingLineupForSimulation();
        currentInning.prepareAIBowlerForNextOver(scorecard, true);
        currentInning.newOver();

        while (true)
        {
            countBoardHit(currentInning.bowlOneBall(scorecard, CloseFinish.Hand.None, 1, null));
            currentInning.postBallBowledCleanup(RainRules.EndsInnings(this, currentInning));
            if (isRainDue())
            {
                rainStops();
                if (!currentInning.isEndOfInning()) currentInning.completeBowlingLineupForSimulation();
            }
            switch (getMatchState())
            {
                case MatchState.REGULAR:
                    break;
                case MatchState.END_MATCH:
                    endMatch();
                    return;
                case MatchState.SUPER_OVER_START:
                    startSuperOverWithSuggestions();
                    break;
                case MatchState.SUPER_OVER_BREAK:
                    advanceToSuperOverChase();
                    break;
                default:
                    advanceToSecondInnings();
                    currentInning.completeBowlingLineupForSimulation();
                    break;
            }
        }
    }

    public Ball bowlOneBall()
    {
        var game = GameManager.currentGame;
        pendingReview = NO_PENDING_REVIEW;
        var hand = CloseFinish.HandFor(scorecard, game);
        int steer = hand == CloseFinish.Hand.None ? 1 : steerOvers(game);
        var ball = currentInning.bowlOneBall(scorecard, hand, steer, FirstMatch.LeanFor(game, scorecard));
        countBoardHit(ball);
        return ball;
    }

    /// <summary>From how many overs out the chase is steered; rain in the chase would upset a long plan.</summary>
    public int steerOvers(Game? game)
    {
        if (rainPlan is { when: RainPlan.When.Second }) return CloseFinish.LAST_OVER;
        if (steerOversCache == 0) steerOversCache = BigMatch.Is(game, calendarItem) ? CloseFinish.BIG_OVERS : CloseFinish.LAST_OVER;
        return steerOversCache;
    }

    public void postBallCleanup()
    {
        currentInning.postBallBowledCleanup(RainRules.EndsInnings(this, currentInning));
        if (currentInning.isEndOfOver() && !currentInning.isEndOfInning()) currentInning.prepareAIBowlerForNextOver(scorecard, false);
    }

    public MatchState getMatchState()
    {
        if (scorecard.isEndOfMatch()) return MatchState.END_MATCH;
        if (scorecard.isSuperOverDue()) return MatchState.SUPER_OVER_START;
        if (currentInning.isSuperOver) return scorecard.isAtSuperOverBreak() ? MatchState.SUPER_OVER_BREAK : MatchState.REGULAR;
        if (!currentInning.isEndOfInning()) return MatchState.REGULAR;
        return scorecard.teamBattingSecond.isUserTeam() ? MatchState.PLAYER_TEAM_START_BATTING : MatchState.PLAYER_TEAM_START_BOWLING;
    }

    public void advanceToSecondInnings()
    {
        currentInning = scorecard.startSecondInnings(scorecard.rain != null ? RainRules.Target(scorecard) : scorecard.firstInning.runsScored + 1);
        int overs = RainRules.ChaseOvers(scorecard);
        if (overs < scorecard.getFormatOvers()) currentInning.shortenTo(overs);
        currentInning.prepareAIBowlerForNextOver(scorecard, false);
        reviewsLeft = rivalReviewsLeft = REVIEWS_PER_INNINGS;
    }

    /// <summary>The live page still owes the players' walk to the middle.</summary>
    public bool isInningsIntroDue() => currentInning is FirstInning { startInningsApplauseDone: false } && !currentInning.isEndOfInning() && !HasBegun(currentInning);

    public bool isAtChaseStart() => currentInning != null && currentInning == scorecard.secondInning && !HasBegun(currentInning);

    private static bool HasBegun(Inning inning) => inning.overs.Exists(over => over.balls.Count > 0);

    public void countBoardHit(Ball ball)
    {
        lastBallHitTheBoard = BoardTarget.IsHit(currentInning, ball) && BoardTarget.DealAt(GameManager.currentGame, calendarItem) != null;
        if (lastBallHitTheBoard) boardHits++;
    }

    /// <summary>Closes the match, files it with its competition and tells the career. Whoever calls again is too late.</summary>
    public void endMatch()
    {
        if (scorecard.SCORECARD_STATE == Scorecard.State.MATCH_ENDED) return;
        MatchScreens.Answer?.ForgetLivePage();
        scorecard.endMatch();
        File();
        if (GameManager.currentGame is not { } career) return;
        career.sendOnAnyMatchEndEvent(scorecard);
        if (calendarItem.isUserTeamGame()) career.sendOnUserMatchEndEvent(scorecard);
    }

    private void File()
    {
        var type = calendarItem.matchType;
        if (type.isLeagueMatch()) GameManager.currentSeason.scorecards.Add(scorecard);
        else if (type.isTournamentMatch()) TournamentManager.getRoundForMatchDayItem(calendarItem).scorecard = scorecard;
        else if (type.isLegendsMatch()) GameManager.currentGame.legendsGameManager.currentMatch!.scorecard = scorecard;
        else if (type.isKnockoutCupMatch()) GameManager.currentGame.knockoutCupManager.recordUserResult(scorecard);
        else if (!type.isPVPExhibitionMatch()) throw new VornShouldNotBeHereException();
    }
}
