/*
 * Keeps one batter's score, balls and status, and derives his form from them. scoreRuns and wicket
 * each count a ball faced, so a delivery should go to just one of them; undoWicket takes a wicket
 * back.
 */
namespace Kestova.Career;

/// <summary>One player's innings with the bat.</summary>
public sealed class Batter(Player batsman)
{
    /// <summary>
    /// NOT_BATTING comes first because it is the default value, and so the status of a new Batter.
    /// </summary>
    public enum BattingStatus { NOT_BATTING, ON_STRIKE, OFF_STRIKE, OUT }

    public Player batsman = batsman;
    public Wicket? wicketTaken;
    public int runsScored;
    public int ballsFaced;
    public int fours;
    public int sixes;
    public BattingStatus status;

    public bool hasNotBatted() => status == BattingStatus.NOT_BATTING;

    public bool isOnStrike() => status == BattingStatus.ON_STRIKE;

    public bool isBatting() => status is BattingStatus.ON_STRIKE or BattingStatus.OFF_STRIKE;

    public bool isOut() => status == BattingStatus.OUT;

    public string getDisplayRuns() => runsScored.ToString();

    public Player getBatsman() => batsman;

    /// <summary>
    /// Ignored once he is out, so swapping ends can't bring him back; undoWicket can.
    /// </summary>
    public void onStrike()
    {
        if (!isOut()) status = BattingStatus.ON_STRIKE;
    }

    public void offStrike()
    {
        if (!isOut()) status = BattingStatus.OFF_STRIKE;
    }

    public void scoreRuns(int runs)
    {
        runsScored += runs;
        ballsFaced++;
        if (runs == 4) fours++;
        else if (runs == 6) sixes++;
    }

    public void wicket(Wicket wicket)
    {
        wicketTaken = wicket;
        status = BattingStatus.OUT;
        ballsFaced++;
    }

    /// <summary>
    /// Puts him on strike whichever end he was at before, and takes back the ball that wicket
    /// counted.
    /// </summary>
    public void undoWicket()
    {
        wicketTaken = null;
        status = BattingStatus.ON_STRIKE;
        ballsFaced--;
    }

    public PlayerForm getForm() => getForm(0);

    /// <param name="carried">Runs and balls brought along from earlier innings of the match.</param>
    public PlayerForm getForm(int carried) => FormOf(batsman, runsScored + ballsFaced + carried);

    public static PlayerForm FormOf(Player batsman, int runsAndBalls)
    {
        // Tested before the trait, so an in-form batter also becomes COMPLETELY_SET at 30.
        if (runsAndBalls >= 30) return PlayerForm.COMPLETELY_SET;
        if (batsman.currentSkill?.attributes?.Contains(BattingAttribute.BATTING_IN_FORM) == true) return PlayerForm.WALKED_IN_SET;
        // Runs and balls count alike: 12 runs off 9 balls make 21, which is ALMOST_SET.
        return runsAndBalls < 10 ? PlayerForm.NOT_IN_FORM : runsAndBalls < 20 ? PlayerForm.GETTING_SET : PlayerForm.ALMOST_SET;
    }
}
