/*
 * Marks a player as prone to injury; On looks for the trait by class and gives false when the
 * player, his skill or his trait list is null.
 */
namespace Kestova.Career;

public class InjuryProneAttribute() : PlayerAttribute("Injury Prone"), NegativeAttributeRemovableModifier
{
    public const int RemovalCoins = 25;

    public int getCoinCost() => RemovalCoins;

    public override string getDescription() => "Hurt twice as often as anyone.";

    public static bool On(Player? player) => player?.currentSkill?.attributes?.Exists(trait => trait is InjuryProneAttribute) == true;
}
