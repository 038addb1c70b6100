/*
 * Describes a purchase to a player short of coins; CoinManager.purchase hands it to the screen
 * that offers more. Each Of factory fills one picture source and the closing words, leaving the
 * other sources null.
 */
namespace Kestova.Career;

/// <summary>What coins are wanted for: something to picture, and the words that finish "Get 5 more and ...".</summary>
public sealed class CoinsWant
{
    public Player? player;
    public PlayerAttribute? attribute;
    public AttributePack? pack;
    /// <summary>Path of a picture.</summary>
    public string? art;
    public string? after;

    public static CoinsWant Of(Player player, string after) => new() { player = player, after = after };
    public static CoinsWant Of(PlayerAttribute attribute, string after) => new() { attribute = attribute, after = after };
    public static CoinsWant Of(AttributePack pack, string after) => new() { pack = pack, after = after };
    public static CoinsWant Of(string art, string after) => new() { art = art, after = after };

    public static CoinsWant Heal(Player player) => Of(player, "he's back for the next match");

    /// <summary>
    /// The first matching type wins. Null and items of other types fall to the last arm, so a want
    /// always comes back.
    /// </summary>
    public static CoinsWant Pack(TrainingItem? item) => item switch
    {
        PlayerAttributeTrainingItem trait => Of(trait.attribute, "pick who gets " + trait.getTitle()),
        ContractExtensionTrainingItem => Of("icons/coins/contract_pack", "pick who gets the pack"),
        _ => Of("icons/coins/stack", "pick who gets the pack"),
    };
}
