using Kestova.Engine;

namespace Kestova.Career;

/// <summary>A feat that a sponsor pays for once, or for the charity a pink day.</summary>
public abstract class AbstractSponsorBonus : GameStateProcessor
{
    public bool isBonusAchieved;
    /// <summary>Set at the start of the match after the one that paid it.</summary>
    public bool isRewardClaimed;
    /// <summary>The reward of the offer; 0 when none was agreed.</summary>
    public int agreedReward;

    public abstract string getTitle();

    /// <summary>The reward before any agreement, which also grades how hard the feat is.</summary>
    public abstract int getListReward();

    public int getCashReward() => agreedReward >= 1 ? agreedReward : getListReward();

    /// <param name="below">Draws a whole number in [0, n); the stage's own chance when left out. A loading thread brings its own.</param>
    public static AbstractSponsorBonus getRandomSponsorBonus(Func<int, int>? below = null) => getRandomSponsorBonuses(1, below)[0];

    /// <summary>New bonuses, as different in kind as the number allows.</summary>
    public static List<AbstractSponsorBonus> getRandomSponsorBonuses(int count, Func<int, int>? below = null)
    {
        List<List<AbstractSponsorBonus>> families =
        [
            [new TakeAllTenWicketsInMatchSponsorBonus(), new Hit10SixesInAMatchSponsorBonus(), new TakeFiveWicketsSponsorBonus(), new ScoreCenturySponsorBonus()],
            [new ScoreXPlusRunsInAMatch(200, 100_000), new ScoreXPlusRunsInAMatch(220, 125_000), new ScoreXPlusRunsInAMatch(250, 175_000)],
            [new WinXMatchesInARowSponsorBonus(3, 100_000), new WinXMatchesInARowSponsorBonus(4, 125_000), new WinXMatchesInARowSponsorBonus(5, 175_000)],
        ];
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(count, families.Sum(family => family.Count));

        below ??= n => Chance.Below(0, n);
        foreach (var family in families) shuffle(family, below);
        var picked = new List<AbstractSponsorBonus>(count);
        while (picked.Count < count)
        {
            shuffle(families, below);
            foreach (var family in families)
            {
                if (picked.Count == count) break;
                if (family.Count == 0) continue;
                picked.Add(family[^1]);
                family.RemoveAt(family.Count - 1);
            }
        }
        return picked;
    }

    public static void shuffle<T>(List<T> list) => shuffle(list, n => Chance.Below(0, n));

    private static void shuffle<T>(List<T> list, Func<int, int> below)
    {
        for (int n = list.Count; n > 1; n--)
        {
            int k = below(n);
            (list[n - 1], list[k]) = (list[k], list[n - 1]);
        }
    }
}
