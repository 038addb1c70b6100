using Kestova.Career;

namespace Kestova.Screens;

public sealed partial class MarketScene
{
    /// <summary>How the page opens next; nothing said opens it plainly.</summary>
    private record struct Arrival
    {
        public TransferMarketView.Tab? tab;
        public Player? onStage, justListed, askToList;

        /// <summary>The free agent on the card.</summary>
        public Player? agent;

        /// <summary>Has just been bought, and puts on the club's shirt in place of this one.</summary>
        public Player? signing;
        public VornColor? signingFrom;
        public bool news, newsAlone, shut;
    }

    /// <summary>How the page was left; nothing said before.</summary>
    private sealed class Left { public Arrival at; }

    private static Arrival next;

    /// <summary>After the window has shut the player goes on to his match.</summary>
    private static bool playOn;
    private static WeakReference<Season>? seenSeason;
    private static int seenPlayed = -1;

    static MarketScene() => Leftovers.Forget += () => (next, playOn, seenSeason, seenPlayed) = (default, false, null, -1);

    // What happened meanwhile, a signing or a pick, goes before what was left; the window's last page stays open through all of it.
    private static Arrival TakeArrival(Arrival left)
    {
        if (next == default) return left;
        var arrival = next with { shut = left.shut, agent = left.agent };
        next = default;
        Scene.forgetPlaces();
        return arrival;
    }

    /// <summary>Three new players are on offer that the player hasn't seen since his last match.</summary>
    public static bool NewThreeWaiting(Game? game)
    {
        if (game is not { currentSeason: { } season, playerTeam: { } club, market: { players.Count: > 0 } market } || !market.isNewThree(season, club)) return false;
        return seenSeason == null || !seenSeason.TryGetTarget(out var seen) || seen != season || seenPlayed != season.getGamesPlayedBy(club);
    }

    /// <summary>The market page was looked at.</summary>
    public static void MarkSeen(Season season, Team club) => (seenSeason, seenPlayed) = (new(season), season.getGamesPlayedBy(club));

    /// <summary>From the window-shut screen the player goes on to his match.</summary>
    public static void PlayOnAfterShut() => playOn = true;

    /// <summary>Answers once.</summary>
    public static bool TakePlayOn() { bool was = playOn; playOn = false; return was; }

    /// <summary>The page opens with the news of done deals, and closes with them.</summary>
    public static void OpenOnNews() => next = new() { news = true, newsAlone = true };

    /// <summary>For a piece of news that was tapped.</summary>
    public static void OpenFor(string topic)
    {
        if (topic == "window-shut") OpenOnNews();
        else if (topic == "market") next = new() { tab = TransferMarketView.Tab.FreeAgents };
    }

    /// <summary>He has just signed, and stands open among those for sale.</summary>
    /// <param name="from">The colour of the club he came from.</param>
    public static void Bought(Player player, VornColor from) => next = new() { tab = TransferMarketView.Tab.ForSale, onStage = player, signing = player, signingFrom = from };

    public static void ShowSales(Player? justListed)
    {
        next = new() { tab = TransferMarketView.Tab.YourSales, justListed = justListed };
        if (!Scene.backTo(Scene.MARKET)) Scene.loadAdditive(Scene.MARKET);
    }

    /// <summary>From the squad: asks, lists him and shows the user's sales.</summary>
    /// <param name="leaving">Told before the page changes.</param>
    public static void PutUpForSale(Player player, Action? leaving = null)
    {
        if (PlayerTransferNegotiationScene.MatchOngoing(buying: false) || !transfers.CanPutUpForSale(GameManager.currentGame, player)) return;
        AskToSell(player, () =>
        {
            if (transfers.List(GameManager.currentGame, player) == null) return;
            leaving?.Invoke();
            ShowSales(player);
        });
    }

    private static void AskToSell(Player player, Action onYes) => ReleasePlayerOverlay.PutUpForSale(player, onYes);

    private static string NobodyWillGoSays(Game game)
    {
        var left = game.playerTeam.players.FindAll(player => !player.isRetired && game.playerTeam.canLosePlayer(player) && TransferMarket.SaleOf(game, player) == null);
        bool isLong = left.Exists(player => TransferMarket.LongContract(player, game));
        bool isNew = left.Exists(player => !TransferMarket.LongContract(player, game) && ClubHistory.JoinedThisSeason(player, game));
        return (isNew, isLong) switch
        {
            (true, true) => CoachLines.LongOrJoinedSays,
            (true, false) => CoachLines.AllJoinedThisSeasonSays,
            _ => CoachLines.NobodyWillGoSays,
        };
    }
}
