namespace Kestova.Career;

/// <summary>
/// The ball after a no-ball. Only a run out counts on it, so everybody swings: the computer's striker by
/// himself, the user's by a bar that rises for that ball and falls back to where it was.
/// </summary>
public static class FreeHit
{
    public static int MostAggressive => AggressionLevel.VERY_AGGRESSIVE.value;

    public static bool IsNext(Inning? inning) => inning?.currentOver != null && inning.currentOver.isFreeHitNext() && !inning.isEndOfInning();

    public static bool CanBeOut(WicketReason reason) => reason == WicketReason.RUN_OUT;

    /// <param name="slot">1 or 2.</param>
    public static int Own(Inning inning, int slot) => slot == 1 ? inning.bat1AggressionValue : inning.bat2AggressionValue;

    public static int Aggression(Inning inning, int slot) => IsBoosted(inning, slot) ? MostAggressive : Own(inning, slot);

    public static bool IsBoosted(Inning? inning, int slot) =>
        inning != null && inning.freeHitBoostedBatter == slot && !inning.freeHitBarMoved;

    /// <summary>The user moves the bar: from now on it says what he wants, free hit or not.</summary>
    public static void Set(Inning inning, int slot, int value)
    {
        SetAggression(inning, slot, value);
        if (inning.freeHitBoostedBatter == slot) inning.freeHitBarMoved = true;
    }

    public static void SetAggression(Inning inning, int slot, int value)
    {
        if (slot == 1) inning.bat1AggressionValue = value;
        else inning.bat2AggressionValue = value;
    }

    /// <summary>Raises or lowers the bar as free hits come and go; true when the bar shows another value now.</summary>
    public static bool Sync(Inning? inning, bool userBatting)
    {
        if (inning == null) return false;
        int boosted = inning.freeHitBoostedBatter;
        if (userBatting && IsNext(inning))
        {
            if (boosted != 0) return false;
            inning.freeHitBoostedBatter = StrikersSlot(inning);
            inning.freeHitBarMoved = false;
            return Own(inning, inning.freeHitBoostedBatter) != MostAggressive;
        }
        if (boosted == 0) return false;
        bool drops = !inning.freeHitBarMoved && Own(inning, boosted) != MostAggressive;
        inning.freeHitBoostedBatter = 0;
        inning.freeHitBarMoved = false;
        return drops;
    }

    public static bool RivalHitsOut(Inning? inning) => inning != null && !inning.battingTeam.isUserTeam() && IsNext(inning);

    public static AggressionLevel StrikerPlaysAt(Inning inning) => RivalHitsOut(inning)
        ? AggressionLevel.VERY_AGGRESSIVE
        : AggressionLevel.getAggressionLevel(Aggression(inning, StrikersSlot(inning)));

    private static int StrikersSlot(Inning inning) => inning.battingState.onStrike == inning.bat1 ? 1 : 2;

    public static bool WasFreeHit(List<Ball> balls, int index) => index >= 0 && index < balls.Count && Over.isFreeHit(balls, index);

    public static bool IsBoundary(Ball ball) => ball.extrasRuns == null && ball.wicket == null && ball.runsScored is (4 or 6);
}
