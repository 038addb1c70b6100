using Kestova.Career;

namespace Kestova.Screens;

public sealed partial class PlayerContractScene
{
    public const string RetiredLine = "Sorry, boss, I've retired and I'm not interested in a new contract.",
        FarewellLine = "Sorry, boss, I'm retiring at the end of the season. I won't be signing a new contract.";

    /// <summary>True when he won't talk; he says why.</summary>
    public static bool refuseBeforeNegotiating(Player player)
    {
        if (WhyNot(player, GameManager.career) is not { } reason) return false;
        PlayerChatOverlay.load(GameManager.canvas, player, reason, null);
        return true;
    }

    private static string? WhyNot(Player player, Game game)
    {
        if (player.isRetired) return RetiredLine;
        if (SeasonContract.SignsNoMore(player, game)) return FarewellLine;
        if (player.currentContract is not { } contract || contract.isContractExpired() || contract.isInLastSeason(game.currentYear)) return null;
        if (contract.isSeasonContract) return $"My contract runs until the end of {contract.lastSeason}, boss. Let's talk in my last season.";
        return contract.numMatchesRemaining < PlayerContract.CONTRACT_UNIT_SIZE ? null : "I'm happy with my current terms. Let's talk again closer to the end of my contract.";
    }

    /// <summary>Coins bring back a player who walked out; he still wants more than before.</summary>
    public static void winBack(Player player, Action? onWon)
    {
        var traits = player.currentSkill.attributes;
        PurchaseWithCoinsOverlay.load($"Win back {player.name}?", "He'll talk about a new contract again.", "Win back", SeasonContract.WinBackCoins, "win_back_player", () =>
        {
            traits.RemoveAll(trait => trait is UnwillingToSignAttribute);
            if (!SeasonContract.Unhappy(player)) traits.Add(MentalAttribute.UNHAPPY_WITH_CONTRACT);
            onWon?.Invoke();
            PlayerStateRefresh.afterChange(player);
            SaveGameCheckpoint.yesPleaseSave = true;
        }, CoinsWant.Of(player, "win him back"), stillWanted: () => SeasonContract.Unwilling(player));
    }
}

public abstract partial class ProjectBaseBehavior
{
    public static void loadPlayerContractNegotitation(Player player) => PlayerContractScene.TalkTo(player);
}
