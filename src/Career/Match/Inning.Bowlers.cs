/*
 * Links the bowling plan, the overs and the field setting of an innings. The line-up names a
 * player for an over number; the user's pick or the computer's decision writes to it, and newOver
 * turns the plan into a real Over that is handed to its bowler. Who should bowl is therefore read
 * by over number, while who did bowl is found through the bowler holding the Over. healStuckOver
 * restores that link when it is missing. Field changes go through SetField into battingState.
 */
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>Who bowls, who keeps, and where the field stands.</summary>
public partial class Inning
{
    public Player? getBowlerForOver(int over) =>
        bowlingLineup.getBowlerForOver(over) ?? bowlingLineup.getMatchBowlerForOver(over, bowlingEleven.players, getWicketKeeper());

    /// <summary>Bowls the next ball: after a completed over that is the next over's bowler.</summary>
    public Bowler? getCurrentBowler() => bowlingEleven.getBowlerForPlayer(getBowlerForOver(getOversCompleted() + 1));

    /// <summary>
    /// Found through the bowler who holds the over, not through the line-up: once an over is
    /// complete, getCurrentBowler already names the next man, while this still gives the one who
    /// bowled it.
    /// </summary>
    public Bowler? getLastBallBowler() => currentOver == null ? null : OwnerOf(currentOver);

    private Bowler? OwnerOf(Over over)
    {
        foreach (var bowler in bowlingEleven)
            if (bowler.overs.Contains(over)) return bowler;
        return null;
    }

    public Player? getWicketKeeper() => PlayerMarks.KeeperOf(bowlingEleven.players);

    public bool isFieldingWithoutKeeper()
    {
        foreach (var player in bowlingEleven.players)
            if (player.isWicketKeeper()) return false;
        return true;
    }

    /// <summary>
    /// The user's choice. A choice that the laws of bowling forbid is ignored while somebody else can bowl:
    /// it may come from a tap on a page that is no longer up to date.
    /// </summary>
    public void pickBowlerForNextOver(Player player)
    {
        int over = getOversCompleted() + 1;
        // A player who is not an eligible bowler takes the last-resort route. An eligible one with
        // no over left is accepted only when nobody can bowl; otherwise the plan stays as it was.
        if (!BowlingLineup.isEligibleBowler(player))
            bowlingLineup.setLastResortBowler(over, player, bowlingEleven.players, getWicketKeeper());
        else if (bowlingLineup.HasOverLeft(player, over) || !bowlingLineup.anyoneCanBowl(over, bowlingEleven.players))
        {
            bowlingLineup.setBowlerForOver(over, player);
            bowlingLineup.DropSurplus(player, over);
        }
    }

    public void prepareAIBowlerForNextOver(Scorecard scorecard, bool emitDebugLog)
    {
        if (isSuperOver || bowlingTeam.isUserTeam()) return;
        var decision = AIBowlingDecision.compute(this, scorecard);
        // Without a selection, a bowler already planned for the over stands; only an empty slot
        // has the line-up completed.
        if (decision.selectedBowler != null) bowlingLineup.setBowlerForOver(decision.overNumber, decision.selectedBowler.player);
        else if (bowlingLineup.getBowlerForOver(decision.overNumber) == null) completeBowlingLineupForSimulation();
        if (emitDebugLog && (GameManager.DEBUG_isDebugMode || GameManager.debuggingStatsEnabled))
            Log.Info(decision.getDebugDescription(this));
    }

    public void completeBowlingLineupForSimulation()
    {
        if (isSuperOver) return;
        bowlingLineup.assignDefaultBowlingLineup(bowlingEleven.players);
        bowlingLineup.fillAnyEmptySlots(bowlingEleven.players);
    }

    public void newOver()
    {
        int number = overs.Count + 1;
        // Looks up over getOversCompleted() + 1, which equals number only when the last over is
        // finished: after 4 full overs both are 5, but during the fourth this would ask for over
        // 4.
        var bowler = getCurrentBowler();
        if (bowler == null)
        {
            bowlingLineup.fillOver(number, bowlingEleven.players);
            bowler = getCurrentBowler() ?? throw new InvalidOperationException(
                $"Nobody in the eleven can bowl over {number}\nWickets: {wickets} \nOvers: {getOversReadable()}\nRuns: {runsScored}");
        }
        // Reached only with a bowler in hand, so the exception above leaves overs and currentOver
        // untouched.
        currentOver = new Over(number);
        overs.Add(currentOver);
        bowler.addOver(currentOver);
    }

    /// <summary>Mends an over that rain made surplus, or that came out of a save without its bowler.</summary>
    public void healStuckOver()
    {
        if (currentOver == null) return;
        // In a match cut to 12 overs with a 13th opened but no ball bowled, 13 > 12 drops it from
        // the innings and from its bowler. The 12th becomes current again, so isEndOfInning can
        // see a finished innings.
        if (currentOver.balls.Count == 0 && overs.Count > getNumOversInMatch())
        {
            overs.Remove(currentOver);
            foreach (var bowler in bowlingEleven) bowler.overs.Remove(currentOver);
            currentOver = overs.Count == 0 ? null : overs[^1];
            return;
        }
        if (OwnerOf(currentOver) != null) return;
        int number = currentOver.overNumber;
        // Asks by the over's own number, since getCurrentBowler would name the next over's man if
        // this one is complete.
        var player = getBowlerForOver(number);
        if (player == null)
        {
            bowlingLineup.fillOver(number, bowlingEleven.players);
            player = getBowlerForOver(number);
        }
        bowlingEleven.getBowlerForPlayer(player)?.addOver(currentOver);
    }

    public void updateAIBattingIntent(Scorecard scorecard)
    {
        if (battingTeam.isUserTeam()) return;
        var intent = AIBattingIntent.compute(this, scorecard);
        bat1AggressionValue = intent.bat1Intent.value;
        bat2AggressionValue = intent.bat2Intent.value;
    }

    public void updateAIBowlingField()
    {
        if (!bowlingTeam.isUserTeam()) SetField(FieldSetup.getFieldForInningState(this));
    }

    /// <summary>The step stays; its men move with the power play and the bowler's style.</summary>
    public void updateUserBowlingField()
    {
        if (bowlingTeam.isUserTeam()) SetField(getUserFieldForNextBall());
    }

    public void setUserFieldStep(FieldType step) => SetField(userFieldFor(step));

    /// <summary>
    /// The step is not stored: it is read back from the field now set, together with the power-play
    /// state.
    /// </summary>
    public FieldType getUserFieldStep() => FieldSetup.StepOf(battingState.onStrikeField, isPowerPlay());

    public FieldSetup userFieldFor(FieldType step) => FieldSetup.ForStep(step, isPowerPlay(), BowlingStyleNow());

    public FieldSetup getUserFieldForNextBall() => userFieldFor(getUserFieldStep());

    /// <summary>
    /// Both batters get the same field, so the swap in switchBatsmen leaves it unchanged.
    /// </summary>
    private void SetField(FieldSetup field) => battingState.onStrikeField = battingState.offStrikeField = field;

    /// <summary>Before a bowler is chosen the field waits for a spinner.</summary>
    internal BowlingStyle BowlingStyleNow() =>
        getCurrentBowler() is { } bowler ? bowler.player.bowlerType?.style ?? BowlingStyle.NA : BowlingStyle.SPIN;

    public bool doesFieldContain(FieldingPosition position) =>
        Array.IndexOf(FieldNames.Of(battingState.onStrikeField.positions), position) >= 0;
}
