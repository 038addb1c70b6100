namespace Kestova.Career;

/// <summary>The traits that rewards and events choose from, and how they choose.</summary>
public abstract partial class PlayerAttribute
{
    /// <summary>New strengths on every call, so that each can have a level of its own.</summary>
    public static List<PlayerAttribute> getAllAttributes() =>
        [.. BattingAttribute.getAllAttributes(), .. BowlingAttribute.getAllAttributes(), .. MentalAttribute.getAllAttributes()];

    /// <summary>A strength for one player; an all-rounder gets one of either discipline.</summary>
    public static PlayerAttribute? getRandomStrengthFor(Player player)
    {
        bool batting = player.isBatsman() || player.isWicketKeeper() || (!player.isBowler() && CoinFlip.flip());
        List<PlayerAttribute> traits = batting ? BattingAttribute.getAllAttributes() : BowlingAttribute.getAllAttributes();
        return anyOf(traits.FindAll(trait => !trait.isNegativeAttribute() && trait.canBeGivenTo(player)));
    }

    /// <summary>A strength that somebody in the squad can take, if there is one.</summary>
    public static PlayerAttribute getRandomAttributePositiveAttribute(List<Player>? squad)
    {
        List<PlayerAttribute> strengths = getAllAttributes().FindAll(trait => !trait.isNegativeAttribute());
        return anyOf(strengths.FindAll(trait => someoneCanTake(trait, squad))) ?? anyOf(strengths)!;
    }

    public static PlayerAttribute getUpgradablePositiveAttributeForIndex(int index) => getUpgradablePositiveAttributeForIndex(index, null, null);

    public static PlayerAttribute getUpgradablePositiveAttributeForIndex(int index, List<Player>? squad) =>
        getUpgradablePositiveAttributeForIndex(index, squad, null);

    /// <summary>
    /// The same number gives the same strength: the first from there on that somebody in the squad can
    /// take. A fixed pool narrows the choice to its classes.
    /// </summary>
    public static PlayerAttribute getUpgradablePositiveAttributeForIndex(int index, List<Player>? squad, List<Type>? fixedPool)
    {
        List<PlayerAttribute> pool = upgradable();
        if (fixedPool != null)
        {
            List<PlayerAttribute> narrowed = [.. fixedPool.Select(kind => pool.Find(trait => trait.GetType() == kind)).OfType<PlayerAttribute>()];
            if (narrowed.Count > 0) pool = narrowed;
        }
        int start = (index % pool.Count + pool.Count) % pool.Count;
        for (int step = 0; step < pool.Count; step++)
        {
            PlayerAttribute trait = pool[(start + step) % pool.Count];
            if (someoneCanTake(trait, squad)) return trait;
        }
        return pool[start];
    }

    public static int getUpgradablePositiveIndexOf(Type? kind, int otherwise)
    {
        int index = kind == null ? -1 : upgradable().FindIndex(trait => trait.GetType() == kind);
        return index < 0 ? otherwise : index;
    }

    private static List<PlayerAttribute> upgradable() => getAllAttributes().FindAll(trait => trait.isUpgradableAttribute());
}
