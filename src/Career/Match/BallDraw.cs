namespace Kestova.Career;

/// <summary>The whole drawn outcome of one ball, before it is recorded.</summary>
public readonly record struct BallDraw(int result, WicketReason? dismissal, bool savedByFreeHit, ExtrasRuns? extras, bool standIn)
{
    public static BallDraw Runs(int runs) => new(runs, null, false, null, false);

    public bool isWicket => dismissal != null && !savedByFreeHit;

    /// <summary>What the innings gains: a dismissal that a free hit cancels lets the batters run one.</summary>
    public int runs => dismissal != null ? savedByFreeHit ? 1 : 0 : extras != null ? 1 : result;

    public bool isLegal => extras is not (ExtrasRuns.WIDE or ExtrasRuns.NO_BALL);
}
