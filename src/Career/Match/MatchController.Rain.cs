namespace Kestova.Career;

/// <summary>When rain stops this match: before the first ball or at the end of one over, once at most.</summary>
public partial class MatchController
{
    /// <summary>None when it stays dry.</summary>
    public RainPlan? rainPlan
    {
        get
        {
            if (!rainPlanWorkedOut)
            {
                rainPlanCache = RainRules.PlanOf(calendarItem ?? scorecard.matchDayItem);
                rainPlanWorkedOut = true;
            }
            return rainPlanCache;
        }
    }

    public RainRules.Outcome? rainBeforeStart() =>
        scorecard.rain == null && rainPlan is { when: RainPlan.When.Before } plan ? RainRules.Apply(this, plan) : null;

    public bool isRainDue()
    {
        if (rainPlan is not { } plan || scorecard.rain != null || plan.when == RainPlan.When.Before) return false;
        if (currentInning == null || currentInning.isSuperOver || scorecard.SCORECARD_STATE == Scorecard.State.MATCH_ENDED) return false;
        return currentInning.isFirstInning() == (plan.when == RainPlan.When.First)
            && currentInning.isEndOfOver() && !currentInning.isEndOfInning() && currentInning.getOversCompleted() == plan.over;
    }

    public RainRules.Outcome rainStops()
    {
        pendingReview = NO_PENDING_REVIEW;
        return RainRules.Apply(this, rainPlan!);
    }
}
