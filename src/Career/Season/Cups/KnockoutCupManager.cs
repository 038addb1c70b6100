namespace Kestova.Career;

/// <summary>The running cup and the user's record in all the cups before it.</summary>
public partial class KnockoutCupManager
{
    public KnockoutCup? current;
    public List<KnockoutCupRun> history = [];
}

/// <summary>The user's part in one cup.</summary>
public class KnockoutCupRun
{
    public int year;
    public int division;
    public int entryRound;
    public int lastRound;
    public int roundCount;
    public bool won;
    public string? opponent;
    public int marginRuns, marginWickets;
    public bool tied;
    public int prizeMoney;
    public int coins;
    public bool championsLeague;

    public bool decidedBySuperOver => opponent != null && !tied && marginRuns == 0 && marginWickets == 0;
}
