using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Heals an injured player for coins.</summary>
public static class BannersInjuryOverlay
{
    private static PurchaseWithCoinsOverlay? healing;

    public static void healWithCoins(Player player)
    {
        if (healing is { Exists: true } || player.injuryStatus is not { isCurrentlyInjured: true } injury) return;
        healing = PurchaseWithCoinsOverlay.load(SentenceCase.Of($"Heal {injury.injury}?"), $"{player.name} plays again from the next match.", "Heal",
            CoinManager.HEAL_INJURY_COST, "heal_player", () =>
            {
                injury.resetInjury();
                GameManager.scene!.Node.FindOrAdd<MedicalBubblesEffect>().runEffect();
                PlayerStateRefresh.afterChange(player);
                ToastOverlay.loadToast($"{player.name} is fit");
            }, CoinsWant.Heal(player));
    }
}
