namespace Kestova.Career;

/// <summary>One goal of the career: a target, a count that career events move on, and its rewards.</summary>
public abstract class AbstractChallenge : GameStateProcessor
{
    public int targetLevel;
    public int currentLevel;
    public int rewardMoney;
    public int rewardPoints;
    public bool isClaimed;
    /// <summary>It counts only while this is set.</summary>
    public bool isUnlocked;

    protected AbstractChallenge(int targetLevel, int rewardMoney, int rewardPoints)
    {
        this.targetLevel = targetLevel;
        this.rewardMoney = rewardMoney;
        this.rewardPoints = rewardPoints;
    }

    public abstract string getTitle();

    public int getTargetLevel() => targetLevel;
    public int getCurrentLevel() => currentLevel;
    public int getRewardMoney() => rewardMoney;
    public int getRewardPoints() => rewardPoints;
    public bool isComplete() => currentLevel >= targetLevel;

    /// <summary>Counts one. Reaching the target unlocks the next challenge of the set.</summary>
    public void incrementCurrentLevel()
    {
        if (!isUnlocked || currentLevel == targetLevel) return;
        currentLevel++;
        if (currentLevel == targetLevel) GameManager.currentGame?.dailyChallengeManager.unlockNextLevel();
    }

    public void raiseCurrentLevelTo(int level)
    {
        if (isUnlocked) currentLevel = Math.Max(currentLevel, Math.Min(level, targetLevel));
    }
}
