namespace Kestova.Career;

/// <summary>Leading a level match through its super overs.</summary>
public partial class MatchController
{
    public void startSuperOverWithSuggestions() => startSuperOver(
        SuperOverRules.Suggest(scorecard, scorecard.superOverBattingFirst()),
        SuperOverRules.Suggest(scorecard, scorecard.superOverChasing()));

    public void startSuperOver(SuperOverRules.Picks battingFirst, SuperOverRules.Picks chasing)
    {
        var firstOrder = SuperOverRules.BattingOrder(scorecard.ElevenOf(scorecard.superOverBattingFirst()), battingFirst.batters);
        var chaseOrder = SuperOverRules.BattingOrder(scorecard.ElevenOf(scorecard.superOverChasing()), chasing.batters);
        EnterSuperOver(scorecard.startSuperOver(firstOrder, chasing.bowler, chaseOrder, battingFirst.bowler));
    }

    public void advanceToSuperOverChase() => EnterSuperOver(scorecard.startSuperOverChase());

    private void EnterSuperOver(Inning inning)
    {
        currentInning = inning;
        SuperOverRules.SetUserField(inning);
        reviewsLeft = rivalReviewsLeft = REVIEWS_PER_INNINGS;
        pendingReview = NO_PENDING_REVIEW;
    }
}
