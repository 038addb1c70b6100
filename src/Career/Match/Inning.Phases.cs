namespace Kestova.Career;

/// <summary>How far an innings has come, and which phase of it is on.</summary>
public partial class Inning
{
    /// <summary>Above 0 while a ball is being drawn on this thread.</summary>
    [ThreadStatic] private static int drawing;

    /// <summary>Answers a question as it stands for the ball about to be bowled: a completed over counts as the next one.</summary>
    public static T Drawn<T>(Func<T> ask)
    {
        drawing++;
        try { return ask(); }
        finally { drawing--; }
    }

    public int getFormatOvers() => matchType?.getNumOversInMatch() ?? 20;

    public int getNumOversInMatch() => isSuperOver ? 1 : rainOvers > 0 ? rainOvers : getFormatOvers();

    public int getOversCompleted() => currentOver == null ? 0 : isEndOfOver() ? overs.Count : overs.Count - 1;

    public int getCurrentOverBallsBowled() => currentOver == null ? 0 : currentOver.numBallsBowled() % 6;

    /// <summary>Legal balls.</summary>
    public int getBallsBowled() => getOversCompleted() * 6 + getCurrentOverBallsBowled();

    public float getOversBowledAsDecimal() => getOversCompleted() + getCurrentOverBallsBowled() / 6f;

    public int getBallsLeft() => (getNumOversInMatch() - getOversCompleted()) * 6 - getCurrentOverBallsBowled();

    public string getOversReadable() => $"({getOversCompleted()}.{getCurrentOverBallsBowled()})";

    public bool isEndOfOver() => currentOver != null && currentOver.isEndOfOver();

    public bool isBeforeFirstOver() => currentOver == null;

    public int getNumPowerPlayOvers() => isSuperOver ? 0 : OversRules.PowerPlay(getNumOversInMatch());

    public bool isPowerPlay() => getOversCompleted() < getNumPowerPlayOvers();

    /// <summary>The first death over, counted from 1.</summary>
    public int getDeathOversStart() => isSuperOver ? 1 : OversRules.DeathStart(getNumOversInMatch());

    public int phaseOver => currentOver == null ? 0 : currentOver.overNumber + (drawing > 0 && isEndOfOver() ? 1 : 0);

    public bool isDeathOvers() => isSuperOver || currentOver != null && phaseOver >= getDeathOversStart();

    public bool isMiddleOver(int overNumber) =>
        !isSuperOver && overNumber > getNumPowerPlayOvers() && overNumber < getDeathOversStart();

    public bool isMiddleOvers() => currentOver != null && isMiddleOver(phaseOver);

    public int getMaxWickets() => isSuperOver ? SUPER_OVER_WICKETS : WICKETS;

    public bool isFirstInning() => this is FirstInning;

    public virtual bool isEndOfInning()
    {
        if (closedByRain) return true;
        if (currentOver == null) return false;
        return wickets >= getMaxWickets() || overs.Count == getNumOversInMatch() && isEndOfOver();
    }

    /// <summary>Rain took it before a ball was bowled.</summary>
    public bool neverStarted() => closedByRain && overs.TrueForAll(over => over.balls.Count == 0);

    public void shortenTo(int overs)
    {
        int completed = getOversCompleted();
        rainOvers = Math.Max(overs, completed);
        bowlingLineup.shortenTo(rainOvers, completed);
    }

    public void closeForRain() => closedByRain = true;
}
