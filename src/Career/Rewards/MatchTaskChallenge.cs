namespace Kestova.Career;

/// <summary>One task of the catalogue, which is what today's sets are made of.</summary>
public class MatchTaskChallenge(string task, int targetLevel, int rewardMoney, int rewardPoints, Player? player)
    : AbstractChallenge(targetLevel, rewardMoney, rewardPoints)
{
    public string task = task;
    /// <summary>The batter or bowler whom the task names.</summary>
    public Player? player = player;
    /// <summary>What to say once it is done; until then the two-wins task keeps its first beaten town here.</summary>
    public string doneLine = "";
    /// <summary>The tier it was drawn at; -1 for none.</summary>
    public int tier = -1;

    public override string getTitle() => ChallengeTasks.Title(this);
    public override void onUserMatchEnd(Scorecard scorecard) => ChallengeTasks.Record(this, scorecard);
}
