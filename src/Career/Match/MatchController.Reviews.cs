namespace Kestova.Career;

/// <summary>Reviews of the last ball. They can be settled only until the next batter is in.</summary>
public partial class MatchController
{
    /// <param name="kind"><see cref="PENDING_BATTING_REVIEW"/> or <see cref="PENDING_FIELDING_APPEAL"/>.</param>
    public void offerReview(int kind) => pendingReview = kind;

    public bool hasPendingReview() =>
        pendingReview is PENDING_BATTING_REVIEW or PENDING_FIELDING_APPEAL && currentInning is { needsToRunCleanup: true };

    public bool canOfferReview() => reviewsLeft >= 1 && pendingReview is not (REVIEW_DECIDED or RIVAL_REVIEW_DECIDED);

    public Ball? unresolvedBall() =>
        currentInning is { needsToRunCleanup: true, currentOver.balls: [.., var last] } && scorecard.SCORECARD_STATE != Scorecard.State.MATCH_ENDED
            ? last
            : null;

    public void resolvePendingReview(bool upheld) => resolvePendingReview(upheld ? DrsAnswer.Result.Overturned : DrsAnswer.Result.Lost);

    public void resolvePendingReview(DrsAnswer.Result result)
    {
        if (!hasPendingReview()) return;
        bool batting = pendingReview == PENDING_BATTING_REVIEW;
        Decide(REVIEW_DECIDED);
        VornAnalytics.logReview(batting ? "batting" : "fielding", result);
        if (result == DrsAnswer.Result.Overturned) Overturn(toOut: !batting);
        else if (result == DrsAnswer.Result.Lost) reviewsLeft--;
    }

    public void declinePendingReview()
    {
        if (!hasPendingReview()) return;
        VornAnalytics.logReview(pendingReview == PENDING_BATTING_REVIEW ? "batting" : "fielding", null);
        Decide(REVIEW_DECIDED);
    }

    public void resolveRivalReview(RivalReview? review)
    {
        if (review == null || unresolvedBall() == null || pendingReview != NO_PENDING_REVIEW) return;
        Decide(RIVAL_REVIEW_DECIDED);
        VornAnalytics.logReview(review.fielding ? "rival_fielding" : "rival_batting", review.result);
        if (review.result == DrsAnswer.Result.Overturned) Overturn(toOut: review.fielding);
        else if (review.result == DrsAnswer.Result.Lost) rivalReviewsLeft--;
    }

    /// <summary>Whoever has seen the answer could else end the program, and have the review or the ball again.</summary>
    private void Decide(int how)
    {
        pendingReview = how;
        SaveGameCheckpoint.saveSoon();
    }

    private void Overturn(bool toOut)
    {
        if (toOut) currentInning.makeLastBallWicket(WicketReason.LBW);
        else currentInning.makeLastBallDeadBall();
    }
}
