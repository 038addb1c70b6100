using Kestova.Engine;

namespace Kestova.Career;

public partial class Training
{
    /// <summary>How long a set of packs stays in the shop.</summary>
    public static readonly TimeSpan ShopTime = TimeSpan.FromDays(1);

    public DateTime nextPacksAt => lastTrainingPackTime + ShopTime;

    public void renewDuePacks(DateTime now) { if (nextPacksAt <= now) renewPacks(now); }

    /// <summary>Fills the shop anew, and its day begins.</summary>
    public void renewPacks(DateTime now)
    {
        regnerateTrainingItems();
        lastTrainingPackTime = now;
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    /// <summary>Fills the shop with five new packs, cheapest first.</summary>
    public void regnerateTrainingItems()
    {
        var squad = PlayerAttributeTrainingItem.Squad();
        List<TrainingItem> packs =
        [
            new BattingSkillGainTrainingItem(Chance.Within(1, 2), Chance.Within(1, 2)),
            new BowlingSkillGainTrainingItem(Chance.Within(1, 2), Chance.Within(1, 2)),
            Chance.Within(0, 1) == 1
                ? new BowlingSkillGainTrainingItem(Chance.Within(3, 6), Chance.Within(3, 6))
                : new BattingSkillGainTrainingItem(Chance.Within(3, 6), Chance.Within(3, 6)),
            Chance.Within(0, 1) == 1
                ? new ContractExtensionTrainingItem(Chance.Within(2, 3))
                : new PlayerAttributeTrainingItem(PlayerAttribute.getRandomAttributePositiveAttribute(squad)),
            new PlayerAttributeTrainingItem(PlayerAttribute.getRandomAttributePositiveAttribute(squad)),
        ];
        trainingItems = [.. packs.OrderBy(pack => pack.getCoinCost())];
    }
}
