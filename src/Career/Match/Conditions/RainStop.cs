namespace Kestova.Career;

/// <summary>What rain did to a match. A scorecard has at most one, and is saved with it.</summary>
public sealed class RainStop
{
    /// <summary>0 before the start, 1 the first innings, 2 the chase.</summary>
    public int innings;
    /// <summary>Legal balls of that innings when play stopped.</summary>
    public int balls;
    public int wickets;
    public int oversBefore;
    /// <summary>0 when play ended.</summary>
    public int oversAfter;
    public bool noMorePlay;
    public bool noResult;
    /// <summary>The score that ties a chase which rain ended for good; -1 when there is none.</summary>
    public int par = -1;

    /// <summary>
    /// From which innings (0 or 1) and legal ball of it the ball is wet. False when nobody plays on
    /// a wet ground.
    /// </summary>
    public static bool WetFrom(RainStop? stop, out int innings, out int legal)
    {
        innings = legal = 0;
        if (stop == null || stop.noMorePlay) return false;
        if (stop.innings == 2) (innings, legal) = (1, stop.balls);
        else if (stop.innings == 1)
            (innings, legal) = stop.balls < stop.oversAfter * 6 ? (0, stop.balls) : (1, 0);
        return true;
    }
}
