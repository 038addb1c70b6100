namespace Kestova.Career;

/// <summary>A trait for a player whom it suits.</summary>
public class PlayerAttributeTrainingItem(PlayerAttribute attribute) : TrainingItem
{
    public PlayerAttribute attribute = attribute;

    /// <summary>The user's squad; null without a career or club.</summary>
    public static List<Player>? Squad() => GameManager.currentGame?.playerTeam?.players;

    public override string getPackType() =>
        attribute.getRawAggressionModifier_ONLY_USE_FOR_DISPLAY() <= 0 && attribute.getRawConsistencyModifier_ONLY_USE_FOR_DISPLAY() < 1
            ? "Bowling attribute"
            : "Batting attribute";

    public override string getTitle() => TraitWords.Title(attribute);
    public override string getDescription() => $"{getTitle()}: {attribute.getDescription()}";
    public override int getCoinCost() => 10;

    /// <summary>Once the year is over, whoever has played his last season is left out, unless nobody else can take it.</summary>
    public override List<Player> getEligiblePlayers()
    {
        List<Player> able = [.. (Squad() ?? []).Where(attribute.canBeGivenTo)], staying = able.FindAll(player => !player.hasPlayedHisLast());
        return staying.Count > 0 ? staying : able;
    }

    public override void applyToPlayer(Player player)
    {
        attribute.giveTo(player);
        ClubScreens.TraitGained?.Invoke(player, attribute);
    }
}
