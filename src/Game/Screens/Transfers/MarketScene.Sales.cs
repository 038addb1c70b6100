using Kestova.Career;

namespace Kestova.Screens;

// The ways into the market from a player of the user's own.
public static partial class MarketScene
{
    /// <summary>Whose bids the page opens on.</summary>
    public static Player? salesOf;

    /// <summary>The market page, on the user's players who are for sale.</summary>
    public static void ShowSales(Player player, bool justListed)
    {
        salesOf = player;
        if (!Scene.backTo(Scene.MARKET)) Scene.loadAdditive(Scene.MARKET);
    }

    /// <param name="leaving">Runs before another page opens.</param>
    public static void PutUpForSale(Player player, Action? leaving)
    {
        var game = GameManager.career;
        if (PlayerLeaves.Locked(game.playerTeam) || !game.transferMarket.CanPutUpForSale(game, player)) return;
        ReleasePlayerOverlay.PutUpForSale(player, () =>
        {
            if (game.transferMarket.List(game, player) == null) return;
            leaving?.Invoke();
            ShowSales(player, true);
        });
    }
}
