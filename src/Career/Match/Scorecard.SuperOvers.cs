/*
 * Keeps the super overs as one flat list of pairs, the side batting first and then its chase.
 * startSuperOver adds both innings at once, the chase still without a target, and
 * startSuperOverChase must follow once the first innings is over to set it. The queries work out
 * the state of play from the list's length, the ended innings and that missing target.
 */
namespace Kestova.Career;

/// <summary>The super overs of a level match. Whoever chased last bats first in the next.</summary>
public partial class Scorecard
{
    public List<Inning> superOvers => superOverInnings ?? NoSuperOvers;

    /// <summary>
    /// Once a super over is added, this already answers for the next: if A batted first in the
    /// match, B starts the first super over and A the second.
    /// </summary>
    public Team superOverBattingFirst() => superOvers.Count == 0 ? teamBattingSecond : superOvers[^1].battingTeam;

    public Team superOverChasing() => superOverBattingFirst() == teamBattingFirst ? teamBattingSecond : teamBattingFirst;

    public Inning startSuperOver(List<Player> firstBattingOrder, Player firstBowler, List<Player> chaseBattingOrder, Player chaseBowler)
    {
        string pitch = PitchPhase.PitchOf(this);
        Team first = superOverBattingFirst(), chasing = superOverChasing();
        var inning = new FirstInning(first, chasing, Type, firstBattingOrder, firstBowler, pitch, ElevenOf(chasing));
        var chase = new SecondInning(chasing, first, Type, chaseBattingOrder, chaseBowler, pitch, ElevenOf(first));
        (superOverInnings ??= []).AddRange([inning, chase]);
        return inning;
    }

    public Inning startSuperOverChase()
    {
        var chase = (SecondInning)superOvers[^1];
        chase.setRunsToWin(superOvers[^2].runsScored + 1);
        return chase;
    }

    /// <summary>0 before any, 1 from the start of the first.</summary>
    public int superOverNumber() => (superOvers.Count + 1) / 2;

    public int superOversCompleted()
    {
        int completed = 0;
        for (int i = 0; i + 1 < superOvers.Count; i += 2)
            if (superOvers[i].isEndOfInning() && superOvers[i + 1].isEndOfInning()) completed++;
        return completed;
    }

    public Team? getSuperOverWinnerOrNull()
    {
        for (int i = 0; i + 1 < superOvers.Count; i += 2)
        {
            Inning first = superOvers[i], chase = superOvers[i + 1];
            // Null means undecided as well as level, so superOversCompleted() is needed to tell
            // the two apart.
            if (!first.isEndOfInning() || !chase.isEndOfInning()) return null;
            if (first.runsScored != chase.runsScored) return first.runsScored > chase.runsScored ? first.battingTeam : chase.battingTeam;
        }
        return null;
    }

    public bool isChaseWaitingForTarget() => superOvers.Count > 0 && superOvers[^1] is SecondInning { runsToWin: SecondInning.UnknownTarget };

    public Inning? currentSuperOverInning()
    {
        if (superOvers.Count < 2) return null;
        // The first innings stays current through the break, until the chase has its target.
        return !superOvers[^2].isEndOfInning() || isChaseWaitingForTarget() ? superOvers[^2] : superOvers[^1];
    }

    public bool isAtSuperOverBreak() => superOvers.Count >= 2 && superOvers[^2].isEndOfInning() && isChaseWaitingForTarget();

    /// <summary>
    /// The last test holds a new super over back while one is running: two innings with none
    /// completed compare 0 with 1.
    /// </summary>
    public bool isSuperOverDue() => SCORECARD_STATE != State.MATCH_ENDED && isLevelAfterTwoInnings() && getSuperOverWinnerOrNull() == null
        && superOvers.Count < 2 * MAX_SUPER_OVERS && superOversCompleted() == superOvers.Count / 2;
}
