namespace Kestova.Career;

/// <summary>Putting a ball on record, changing it after a review, and clearing up behind it.</summary>
public partial class Inning
{
    public Ball scoreRuns(int runs)
    {
        runsScored += runs;
        battingState.onStrike.scoreRuns(runs);
        var ball = currentOver!.scoreRuns(runs);
        if (runs % 2 != 0) battingState.switchBatsmen();
        return ball;
    }

    /// <summary>Every extra is worth one run. Only byes and leg byes are run by the batters.</summary>
    public Ball scoreExtras(ExtrasRuns extrasRuns)
    {
        if (extrasRuns != ExtrasRuns.WIDE) battingState.onStrike.scoreRuns(0);
        if (extrasRuns is ExtrasRuns.BYES or ExtrasRuns.LEG_BYES) battingState.switchBatsmen();
        runsScored++;
        return currentOver!.scoreExtras(extrasRuns);
    }

    public Ball wicket(Wicket wicket)
    {
        lastWicket = battingState.onStrike;
        wickets++;
        var ball = currentOver!.wicket(wicket);
        battingState.onStrike.wicket(wicket);
        return ball;
    }

    /// <summary>A dismissal is overturned.</summary>
    public void makeLastBallDeadBall()
    {
        if (currentOver!.balls[^1].isWicketTaken() && lastWicket != null)
        {
            lastWicket.undoWicket();
            lastWicket = null;
            wickets--;
        }
        currentOver.removeLastBall();
        scoreRuns(0);
        previousBallBowledDescription = SUCCESSFUL_BATTING_REVIEW_DESCRIPTION;
        previousBallBowledResult = 0;
        RecountPartnerships();
    }

    /// <summary>A not-out call is overturned. Only a dot ball can become a wicket, so there are no runs to take back.</summary>
    public void makeLastBallWicket(WicketReason reason)
    {
        currentOver!.removeLastBall();
        battingState.onStrike.ballsFaced--;
        var dismissal = new Wicket(reason, battingState.onStrike, getLastBallBowler(), null);
        wicket(dismissal);
        previousBallBowledResult = WICKET;
        previousBallBowledDescription = getWicketTakenDescription(dismissal);
        needsToRunCleanup = true;
        RecountPartnerships();
    }

    private void RecountPartnerships()
    {
        if (partnershipsManager?.partnerships != null) partnershipsManager.recomputePartnershipsFromScratch(battingEleven, overs);
    }

    /// <summary>Sends in the next batter and changes the ends. Nobody walks out into rain that ends the innings.</summary>
    public void postBallBowledCleanup(bool rainEndsIt)
    {
        wickets = Math.Min(wickets, getMaxWickets());
        if (!needsToRunCleanup) return;
        needsToRunCleanup = false;

        if (previousBallBowledResult == WICKET && !rainEndsIt && !isEndOfInning())
        {
            var next = battingEleven[nextBatsman++];
            if (battingState.onStrike == bat1) bat1 = next;
            else bat2 = next;
            battingState.onStrike = next;
            next.onStrike();
        }
        if (isEndOfOver() && wickets < getMaxWickets()) battingState.switchBatsmen();
    }

    /// <summary>Place in the order of the batter coming in, or of the one who has just come in.</summary>
    public int getNextToBatIndex() => needsToRunCleanup ? nextBatsman : nextBatsman - 1;

    public Batter? getIncomingBatter()
    {
        if (previousBallBowledResult != WICKET || isEndOfInning()) return null;
        int index = getNextToBatIndex();
        return index > 1 && index <= getMaxWickets() ? battingEleven[index] : null;
    }
}
