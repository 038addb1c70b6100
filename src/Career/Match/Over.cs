namespace Kestova.Career;

public enum ExtrasRuns { WIDE, BYES, LEG_BYES, NO_BALL }

public enum WicketReason { CAUGHT, BOWLED, LBW, RUN_OUT }

/// <summary>One recorded ball: runs off the bat, one extra (always worth a single run), or a dismissal.</summary>
public sealed class Ball
{
    public ExtrasRuns? extrasRuns;
    public int runsScored;
    public Wicket? wicket;

    public Ball(int runs) => runsScored = runs;

    public Ball(ExtrasRuns extras) => extrasRuns = extras;

    public Ball(int runs, Wicket? wicket) => (runsScored, this.wicket) = (runs, wicket);

    public bool isWicketTaken() => wicket != null;

    /// <summary>Counts towards the six of an over: everything but a wide or a no-ball.</summary>
    public bool IsLegal => extrasRuns is not (ExtrasRuns.WIDE or ExtrasRuns.NO_BALL);

    /// <summary>What the ball added to the innings.</summary>
    internal int InningsRuns => extrasRuns != null ? 1 : runsScored;
}

public sealed class Over(int overNumber)
{
    public List<Ball> balls = new(6);

    /// <summary>Counted from 1.</summary>
    public int overNumber = overNumber;

    public int numBallsBowled()
    {
        int legal = 0;
        foreach (var ball in balls)
            if (ball.IsLegal) legal++;
        return legal;
    }

    public bool isEndOfOver() => numBallsBowled() == 6;

    public Ball scoreRuns(int runs) => Add(new Ball(runs));

    public Ball scoreExtras(ExtrasRuns extrasRuns) => Add(new Ball(extrasRuns));

    public Ball wicket(Wicket wicket) => Add(new Ball(0, wicket));

    public void removeLastBall() => balls.RemoveAt(balls.Count - 1);

    private Ball Add(Ball ball)
    {
        balls.Add(ball);
        return ball;
    }

    /// <summary>A free hit follows a no-ball and lasts through any wides until a legal ball is bowled.</summary>
    public static bool isFreeHit(List<Ball> balls, int index)
    {
        if (index > balls.Count) return false;
        while (--index >= 0)
        {
            if (balls[index].extrasRuns == ExtrasRuns.NO_BALL) return true;
            if (balls[index].extrasRuns != ExtrasRuns.WIDE) return false;
        }
        return false;
    }

    public bool isFreeHitNext() => isFreeHit(balls, balls.Count);

    public bool wasLastBallAFreeHit() => balls.Count > 0 && isFreeHit(balls, balls.Count - 1);

    /// <summary>Byes and leg byes are not the bowler's fault.</summary>
    public int getBowlerRunsConceded()
    {
        int runs = 0;
        foreach (var ball in balls) runs += ball.runsScored + (ball.IsLegal ? 0 : 1);
        return runs;
    }

    public int getDotBalls() => balls.Count(ball => ball.runsScored == 0 && ball.IsLegal);

    public int getByes() => balls.Count(ball => ball.extrasRuns == ExtrasRuns.BYES);

    public int getLegByes() => balls.Count(ball => ball.extrasRuns == ExtrasRuns.LEG_BYES);

    public int getWicketsTakenNotIncludingRunOuts()
    {
        int wickets = 0;
        foreach (var ball in balls)
            if (ball.wicket != null && ball.wicket.reason != WicketReason.RUN_OUT) wickets++;
        return wickets;
    }
}

public sealed class Wicket(WicketReason reason, Batter batter, Bowler? bowler, Player? other)
{
    public WicketReason reason = reason;
    public Player batsman = batter.batsman;

    /// <summary>None for a run out.</summary>
    public Player? bowlerInvolved = bowler?.player;

    /// <summary>The catcher, or the fielder of a run out.</summary>
    public Player? otherPlayerInvolved = other;

    /// <summary>How the scorecard writes the dismissal.</summary>
    public string generateReasonString() => reason switch
    {
        WicketReason.CAUGHT when otherPlayerInvolved == bowlerInvolved => $"c & b {bowlerInvolved?.getShortName()}",
        WicketReason.CAUGHT => $"c {otherPlayerInvolved?.getShortName()} b {bowlerInvolved?.getShortName()}",
        WicketReason.BOWLED => $"b {bowlerInvolved?.getShortName()}",
        WicketReason.LBW => $"lbw b {bowlerInvolved?.getShortName()}",
        WicketReason.RUN_OUT => $"run out ({otherPlayerInvolved?.getShortName()})",
        _ => throw new UnexpectedSwitchCaseException(),
    };
}
