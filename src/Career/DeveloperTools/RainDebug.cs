using Kestova.Engine;

namespace Kestova.Career;

/// <summary>Has rain of a chosen kind come over the user's next match as soon as it is opened.</summary>
public static class RainDebug
{
    public enum Kind { BeforeStart = 0, FirstInnings = 1, EndsInnings = 2, Chase = 3, NoMorePlay = 4, NoResult = 5 }

    /// <summary>False, and nothing happened, when there is no next match or it can't rain there.</summary>
    public static bool Start(Game game, Kind kind)
    {
        if (game.getUserNextFixture() is not { } fixture || !RainRules.CanRain(fixture)) return false;
        RainPlan plan = PlanFor(kind, fixture.matchType.getNumOversInMatch());
        RainRules.PinRain(fixture, plan, IsStorm(kind));
        MatchScreens.Answer?.ForgetLivePage();
        MatchController match = new(fixture, BattingFirst(game.playerTeam, fixture, plan));
        if (plan.when == RainPlan.When.Before)
        {
            match.startMatch();
            return true;
        }
        match.beginMatch();
        PlayToTheRain(match);
        SaveGameCheckpoint.yesPleaseSave = true;
        MatchScreens.Answer?.OpenBattingView();
        return true;
    }

    /// <summary>The plans are made for 20 overs; a shorter match gets its share of them.</summary>
    public static RainPlan PlanFor(Kind kind, int format)
    {
        (RainPlan.When when, int over, int lost) = kind switch
        {
            Kind.BeforeStart => (RainPlan.When.Before, 0, 5),
            Kind.FirstInnings => (RainPlan.When.First, 6, 4),
            Kind.EndsInnings => (RainPlan.When.First, 17, 6),
            Kind.Chase => (RainPlan.When.Second, 12, 4),
            Kind.NoMorePlay => (RainPlan.When.Second, 12, RainPlan.All),
            Kind.NoResult => (RainPlan.When.First, 6, RainPlan.All),
            _ => throw new ArgumentOutOfRangeException(nameof(kind)),
        };
        const int whole = 20;
        if (format != whole)
        {
            if (over > 0) over = Math.Max(2, format * over / whole);
            if (lost != RainPlan.All) lost = (format * lost + whole - 1) / whole;
        }
        return new RainPlan(when, over, lost);
    }

    public static bool IsStorm(Kind kind) => kind is Kind.BeforeStart or Kind.Chase;

    /// <summary>The user chases when the rain comes in the chase; else he bats first.</summary>
    public static Team BattingFirst(Team club, MatchDayCalendarItem fixture, RainPlan plan) =>
        plan.when != RainPlan.When.Second ? club : fixture.opponentOf(club);

    /// <summary>Leaves the last ball before the over at whose end the rain comes.</summary>
    public static void PlayToTheRain(MatchController match)
    {
        RainPlan plan = match.rainPlan!;
        match.currentInning = match.scorecard.startFirstInnings();
        match.currentInning.prepareAIBowlerForNextOver(match.scorecard, false);
        if (plan.when == RainPlan.When.Second) PlayToTheChase(match);
        PlayOut(match, plan.over * 6 - 7);
        if (match.currentInning.isEndOfInning()) Log.Warning("Rain: the innings ended before its rain came. Try again.");
        match.currentInning.startInningsApplauseDone = true;
    }

    /// <summary>Plays the first innings out and opens the chase.</summary>
    public static void PlayToTheChase(MatchController match)
    {
        match.currentInning.completeBowlingLineupForSimulation();
        PlayOut(match, int.MaxValue);
        match.advanceToSecondInnings();
    }

    /// <summary>Bowls so many legal balls, or fewer when the innings ends.</summary>
    public static void PlayOut(MatchController match, int legalBalls)
    {
        while (legalBalls > 0 && !match.currentInning.isEndOfInning())
        {
            if (match.bowlOneBall().IsLegal) legalBalls--;
            match.postBallCleanup();
        }
    }
}
