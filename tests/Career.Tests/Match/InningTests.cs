namespace Kestova.Career.Tests;

public class InningTests
{
    private readonly Team home, away;

    public InningTests()
    {
        Engine.Chance.Seed(7);
        MatchStage.OpenCareer();
        (home, away) = (MatchStage.Club("Home", 60), MatchStage.Club("Away", 60, 1));
    }

    private Inning Started()
    {
        var inning = MatchStage.Begun(home, away).currentInning;
        inning.newOver();
        return inning;
    }

    private static void Score(Inning inning, params int[] runs)
    {
        foreach (int run in runs)
        {
            inning.scoreRuns(run);
            inning.previousBallBowledResult = run;
            inning.needsToRunCleanup = true;
            inning.postBallBowledCleanup(false);
        }
    }

    private static void Out(Inning inning, WicketReason reason = WicketReason.BOWLED)
    {
        inning.wicket(inning.generateRandomWicket(reason));
        inning.previousBallBowledResult = Inning.WICKET;
        inning.needsToRunCleanup = true;
    }

    [Fact]
    public void The_strike_changes_with_odd_runs_with_byes_and_at_the_end_of_an_over()
    {
        var inning = Started();
        Batter opener = inning.bat1, partner = inning.bat2;
        inning.scoreExtras(ExtrasRuns.LEG_BYES);
        Assert.Same(partner, inning.battingState.onStrike);
        inning.scoreExtras(ExtrasRuns.NO_BALL);
        inning.scoreExtras(ExtrasRuns.WIDE);
        Assert.Same(partner, inning.battingState.onStrike);
        Assert.Equal((1, 1), (opener.ballsFaced, partner.ballsFaced));

        Score(inning, 0, 2, 4, 0, 1);
        Assert.Equal("(1.0)", inning.getOversReadable());
        Assert.Same(partner, inning.battingState.onStrike);
        Assert.Equal("10 / 0", inning.getScoreForDisplay());
    }

    [Fact]
    public void A_batter_who_comes_in_on_the_last_ball_of_an_over_starts_at_the_other_end()
    {
        var inning = Started();
        Score(inning, 0, 0, 0, 0, 0);
        Out(inning);
        Assert.Same(inning.battingEleven[2], inning.getIncomingBatter());
        inning.postBallBowledCleanup(false);
        Assert.Same(inning.battingEleven[2], inning.battingState.offStrike);
        Assert.Same(inning.battingEleven[2], inning.bat1);
        Assert.Same(inning.battingEleven[2], inning.getIncomingBatter());
    }

    [Fact]
    public void Each_innings_brings_a_new_review()
    {
        var match = MatchStage.Begun(home, away);
        match.reviewsLeft = match.rivalReviewsLeft = 0;
        match.currentInning.closeForRain();
        match.advanceToSecondInnings();
        Assert.Equal((1, 1), (match.reviewsLeft, match.rivalReviewsLeft));
    }

    [Fact]
    public void A_review_takes_a_wicket_back_or_gives_one()
    {
        var match = MatchStage.Begun(home, away);
        var inning = match.currentInning;
        inning.newOver();
        var striker = inning.battingState.onStrike;
        Out(inning, WicketReason.LBW);
        inning.getPartnerships();
        match.offerReview(MatchController.PENDING_BATTING_REVIEW);
        match.resolvePendingReview(DrsAnswer.Result.Overturned);
        match.resolvePendingReview(DrsAnswer.Result.Lost);
        Assert.Equal((0, 1, 1), (inning.wickets, inning.currentOver!.balls.Count, striker.ballsFaced));
        Assert.True(striker.isOnStrike());
        Assert.Equal((1, "Review successful. Not out!"), (match.reviewsLeft, inning.previousBallBowledDescription));

        match.pendingReview = MatchController.NO_PENDING_REVIEW;
        match.offerReview(MatchController.PENDING_FIELDING_APPEAL);
        match.resolvePendingReview(DrsAnswer.Result.Overturned);
        Assert.Equal((1, 1, 1), (inning.wickets, inning.currentOver.balls.Count, striker.ballsFaced));
        Assert.Equal(1, inning.getLastBallBowler()!.getWicketsTaken());
        inning.postBallBowledCleanup(false);
        Assert.Equal(2, inning.getPartnerships().Count);
        Assert.Null(match.unresolvedBall());
    }

    [Fact]
    public void Only_a_run_out_counts_on_a_free_hit_and_it_lasts_through_wides()
    {
        var inning = Started();
        inning.scoreExtras(ExtrasRuns.NO_BALL);
        inning.scoreExtras(ExtrasRuns.WIDE);
        Assert.True(FreeHit.IsNext(inning));
        Assert.True(FreeHit.StrikerPlaysAt(inning).isVeryAggressive());
        Assert.Equal([WicketReason.RUN_OUT], Enum.GetValues<WicketReason>().Where(FreeHit.CanBeOut));
        inning.scoreExtras(ExtrasRuns.BYES);
        Assert.False(FreeHit.IsNext(inning));
    }

    [Fact]
    public void The_users_bar_rises_for_a_free_hit_and_falls_back_to_his_own_value()
    {
        var inning = Started();
        inning.scoreExtras(ExtrasRuns.NO_BALL);
        Assert.True(FreeHit.Sync(inning, true));
        Assert.Equal(8, FreeHit.Aggression(inning, 1));
        Assert.False(FreeHit.Sync(inning, true));
        FreeHit.Set(inning, 1, 2);
        Assert.Equal(2, FreeHit.Aggression(inning, 1));
        inning.scoreRuns(0);
        Assert.False(FreeHit.Sync(inning, true));
        Assert.Equal(0, inning.freeHitBoostedBatter);
    }

    [Fact]
    public void A_completed_over_reads_as_the_next_one_while_a_ball_is_drawn()
    {
        var inning = Started();
        for (int over = 1; over <= 16; over++)
        {
            if (over > 1) inning.newOver();
            Score(inning, 0, 0, 0, 0, 0, 0);
        }
        Assert.False(inning.isDeathOvers());
        Assert.True(Inning.Drawn(inning.isDeathOvers));
        Assert.Throws<FormatException>(() => Inning.Drawn<int>(() => throw new FormatException()));
        Assert.False(inning.isDeathOvers());
    }

    [Fact]
    public void A_stale_tap_cannot_give_a_bowler_two_overs_in_a_row_or_a_fifth()
    {
        var inning = Started();
        var first = inning.getCurrentBowler()!.player;
        Score(inning, 0, 0, 0, 0, 0, 0);
        inning.pickBowlerForNextOver(first);
        Assert.NotSame(first, inning.getCurrentBowler()!.player);
        Assert.Same(first, inning.bowlingLineup.getBowlerForOver(1));

        // A man who is planned for a later over may be brought on now.
        var other = away.players.Find(player => player != first && !player.isWicketKeeper())!;
        inning.bowlingLineup.lineup[2] = other;
        inning.pickBowlerForNextOver(other);
        Assert.Same(other, inning.getCurrentBowler()!.player);
        Assert.Null(inning.bowlingLineup.lineup[2]);

        // Brought on early, he gives back the last of his planned overs.
        Score(inning, 0, 0, 0, 0, 0, 0);
        var busy = away.players.Find(player => player != first && player != other && !player.isWicketKeeper())!;
        foreach (int over in new[] { 5, 7, 9, 11 }) inning.bowlingLineup.lineup[over] = busy;
        inning.pickBowlerForNextOver(busy);
        Assert.Same(busy, inning.getCurrentBowler()!.player);
        Assert.Equal(4, inning.bowlingLineup.lineup.Count(player => player == busy));
        Assert.Null(inning.bowlingLineup.lineup[11]);
    }

    [Fact]
    public void An_empty_over_beyond_a_shortened_innings_is_taken_back()
    {
        var inning = Started();
        Score(inning, 0, 0, 0, 0, 0, 0);
        inning.newOver();
        inning.rainOvers = 1;
        inning.healStuckOver();
        Assert.Single(inning.overs);
        Assert.Equal(1, inning.bowlingEleven.Sum(bowler => bowler.overs.Count));
        Assert.True(inning.isEndOfInning());
    }

    [Fact]
    public void Every_ball_is_told_with_a_line_that_the_live_field_can_read()
    {
        Assert.Equal(182, CommentaryShot.lines.Count());
        var heard = new HashSet<string>();
        var leg = home.players[10];
        for (int game = 0; game < 60; game++)
        {
            var match = MatchStage.Begun(home, away);
            while (match.getMatchState() == MatchState.REGULAR)
            {
                var ball = match.bowlOneBall();
                string line = match.currentInning.previousBallBowledDescription;
                heard.Add(line);
                var shot = CommentaryShot.read(line, match.currentInning.battingState.onStrikeField.positions, 0);
                Assert.True(CommentaryShot.knows(line), line);
                if (ball.runsScored is 4 or 6) Assert.Equal(ball.runsScored == 4 ? CommentaryShot.Kind.FOUR : CommentaryShot.Kind.SIX, shot.kind);
                if (ball.wicket is { reason: WicketReason.CAUGHT }) Assert.True(shot.lofted, line);
                match.postBallCleanup();
            }
        }
        Assert.True(heard.Count > 110, $"{heard.Count} different lines");
    }
}
