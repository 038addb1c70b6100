namespace Kestova.Career;

public sealed class Partnership
{
    public Batter bat1 = null!;
    public Batter bat2 = null!;
    public int runs;
    public int balls;

    public static Partnership createNewPartnership(Partnership current, Player outBatter, Batter newBatter)
    {
        if (current.bat1.batsman == outBatter) return new Partnership { bat1 = newBatter, bat2 = current.bat2 };
        if (current.bat2.batsman == outBatter) return new Partnership { bat1 = current.bat1, bat2 = newBatter };
        throw new VornShouldNotBeHereException();
    }

    public override string ToString() =>
        $"Partnership: Runs {runs} / Balls {balls}\nBat 1: {bat1.batsman.name}\nBat 2: {bat2.batsman.name}";
}

/// <summary>The partnerships of an innings, counted on from where the last question left off.</summary>
public sealed class PartnershipsManager
{
    public List<Partnership>? partnerships;

    /// <summary>Place of the next ball that is not yet counted.</summary>
    public int overIndex;
    public int ballsIndex;
    public int nextBatsmanIndex = 2;

    private bool reported;

    public List<Partnership> computeInitialPartnerships(BattingEleven battingEleven, List<Over> overs, bool inningsOver)
    {
        partnerships ??= [Opening(battingEleven)];
        try
        {
            Count(partnerships, battingEleven, overs, inningsOver);
            return partnerships;
        }
        catch (Exception error)
        {
            if (!reported) VornAnalytics.logHandledException(error);
            reported = true;
            Restart();
            return [Opening(battingEleven)];
        }
    }

    public List<Partnership> recomputePartnershipsFromScratch(BattingEleven battingEleven, List<Over> overs)
    {
        Restart();
        return computeInitialPartnerships(battingEleven, overs, false);
    }

    private static Partnership Opening(BattingEleven eleven) => new() { bat1 = eleven[0], bat2 = eleven[1] };

    private void Restart() => (partnerships, overIndex, ballsIndex, nextBatsmanIndex) = (null, 0, 0, 2);

    private void Count(List<Partnership> all, BattingEleven eleven, List<Over> overs, bool inningsOver)
    {
        for (; overIndex < overs.Count; overIndex++, ballsIndex = 0)
        {
            var over = overs[overIndex];
            for (; ballsIndex < over.balls.Count; ballsIndex++)
            {
                var ball = over.balls[ballsIndex];
                var current = all[^1];
                if (ball.extrasRuns != ExtrasRuns.WIDE) current.balls++;
                if (ball.wicket == null)
                {
                    current.runs += ball.InningsRuns;
                    continue;
                }
                bool lastBall = inningsOver && overIndex == overs.Count - 1 && ballsIndex == over.balls.Count - 1;
                if (nextBatsmanIndex <= 10 && !lastBall)
                    all.Add(Partnership.createNewPartnership(current, ball.wicket.batsman, eleven[nextBatsmanIndex++]));
            }
            if (!over.isEndOfOver()) return;
        }
    }
}
