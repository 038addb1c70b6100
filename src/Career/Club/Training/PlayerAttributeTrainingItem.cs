/*
 * Wraps one trait as a training item: the trait itself decides who may have it and supplies the
 * description, while this class adds the title, pack label and price.
 */
namespace Kestova.Career;

/// <summary>A trait for a player whom it suits.</summary>
public class PlayerAttributeTrainingItem(PlayerAttribute attribute) : TrainingItem
{
    public PlayerAttribute attribute = attribute;

    /// <summary>The user's squad; null without a career or club.</summary>
    public static List<Player>? Squad() => GameManager.currentGame?.playerTeam?.players;

    /// <summary>
    /// Both conditions must hold for the bowling label; an aggression modifier of 0 with a
    /// consistency modifier of exactly 1 counts as batting.
    /// </summary>
    public override string getPackType() =>
        attribute.getRawAggressionModifier_ONLY_USE_FOR_DISPLAY() <= 0 && attribute.getRawConsistencyModifier_ONLY_USE_FOR_DISPLAY() < 1
            ? "Bowling attribute"
            : "Batting attribute";

    public override string getTitle() => TraitWords.Title(attribute);
    public override string getDescription() => $"{getTitle()}: {attribute.getDescription()}";
    public override int getCoinCost() => 10;
    protected override bool isFor(Player player) => attribute.canBeGivenTo(player);

    /// <summary>
    /// The trait is given first, so whoever handles TraitGained sees a player who already has it.
    /// </summary>
    public override void applyToPlayer(Player player)
    {
        attribute.giveTo(player);
        ClubScreens.TraitGained?.Invoke(player, attribute);
    }
}
