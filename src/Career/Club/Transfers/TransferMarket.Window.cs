using System.Globalization;
using System.Text;
using Kestova.Engine;

namespace Kestova.Career;

public partial class TransferMarket
{
    public static int MatchesLeftInWindow(Game? game) =>
        HasWindow(game) && !game!.transferMarket.closed ? Math.Max(0, ShutsAfterMatch + 1 - Played(game)) : 0;

    public static bool IsOpen(Game? game) => Live && MatchesLeftInWindow(game) > 0;
    public static bool PastTheWindow(Game? game) => Live && HasWindow(game) && (game!.transferMarket.closed || Played(game) > ShutsAfterMatch);

    /// <summary>A rival's bid on a player for sale waits for an answer.</summary>
    public bool HasBidsOnYours() => sales.Exists(sale => sale.bids.Count > 0);
    public bool LeftToDecide() => listings.Count > 0 || HasBidsOnYours();

    /// <summary>Over, but held until the user has decided.</summary>
    public static bool Shutting(Game? game) => PastTheWindow(game) && game!.transferMarket.LeftToDecide();
    public static bool ShutDue(Game? game) => IsOpen(game) && MatchesLeftInWindow(game) == 1;
    public static bool WindowShutsNext(Game? game) => Shutting(game) || ShutDue(game) && game!.transferMarket.LeftToDecide();
    public static bool CanTrade(Game? game) => IsOpen(game) || Shutting(game);
    public static bool HoldsTheShut() => HoldShut ?? (StageClock.Frame > 0 && !GameManager.simulateGames);
    public static bool MidMatch() => GameManager.currentGame != null && MatchController.isMatchOn();

    /// <summary>The other clubs of the user's division.</summary>
    public static List<Team> Rivals(Game? game) =>
        game?.currentSeason?.division?.teams is { } clubs ? clubs.FindAll(club => club != game.playerTeam) : [];

    private static bool HasWindow(Game? game) =>
        game is { currentSeason: { division: not null } season, playerTeam: not null, transferMarket: not null } && !season.isChampionsLeague();

    public static int Played(Game? game) =>
        game is { currentSeason: { } season, playerTeam: { } club } ? season.getGamesPlayedBy(club) : 0;

    /// <summary>The same for the same state of the rivals' squads, so that a draw cannot be had again by loading.</summary>
    public static int SeedFor(Game game, string phase)
    {
        var text = new StringBuilder();
        text.Append(CultureInfo.InvariantCulture, $"{phase}|{game.currentYear}|{Played(game)}");
        foreach (var club in Rivals(game))
        {
            text.Append('|').Append(club.name);
            foreach (var player in club.players)
                if (player != null) text.Append(',').Append(player.profile.seedName);
        }
        return Seed(text.ToString());
    }

    private static int Seed(string key) => (int)SeasonContract.Mix(SeasonContract.NameHash(key));

    public void StartWindow(Game game)
    {
        listings.Clear();
        sales.Clear();
        deals.Clear();
        refused.Clear();
        tradedBefore = 0;
        closed = false;
        EnsureDrawn(game);
    }

    /// <summary>Lists the rivals' players once a window. True when it did.</summary>
    public bool EnsureDrawn(Game? game)
    {
        if (!IsOpen(game) || listings.Count > 0 || deals.Count > 0) return false;
        utils.Isolated(SeedFor(game!, "draw"), rng =>
        {
            TopUpAll(game!, rng);
            EnsureAGoodOne(game!, rng);
        });
        RefreshWanters(game!);
        return listings.Count > 0;
    }

    public void AfterLeagueMatch(Game? game)
    {
        if (!Live || !HasWindow(game) || Played(game) < 1) return;
        if (PastTheWindow(game))
        {
            if (listings.Count > 0 || sales.Count > 0) Shut(game);
            return;
        }
        List<TransferListing> before = [.. listings];
        utils.Isolated(SeedFor(game!, "after"), rng =>
        {
            Prune(game!);
            RefreshWanters(game!);
            DrawBids(game!, Played(game), before);
            TopUpAll(game!, rng);
            EnsureAGoodOne(game!, rng);
            RefreshWanters(game!);
            foreach (var sale in sales.ToList()) NewBids(game!, sale, rng);
        });
        refused.Clear();
    }

    public void Prune(Game game)
    {
        listings.RemoveAll(listing => PlayerOf(game, listing) == null);
        PruneSales(game);
    }

    /// <summary>Ends a window whose time has come. True while it waits for the user's decisions.</summary>
    public bool Close(Game? game)
    {
        if (ShutDue(game))
        {
            closed = true;
            sales.RemoveAll(sale => sale.bids.Count == 0);
            if (!LeftToDecide() || !HoldsTheShut()) Shut(game);
            SaveGameCheckpoint.yesPleaseSave = true;
        }
        return Shutting(game);
    }

    /// <summary>Carries out the rivals' bids for each other's players and ends the window. Does nothing during a match.</summary>
    public List<TransferDeal> Shut(Game? game)
    {
        List<TransferDeal> done = [];
        if (game == null || MidMatch()) return done;
        shutting = true;
        try
        {
            Trade(game, RivalBids(game), done);
        }
        finally
        {
            shutting = false;
        }
        FillSquads(game);
        listings.Clear();
        sales.Clear();
        refused.Clear();
        justBid.Clear();
        SaveGameCheckpoint.yesPleaseSave = true;
        return done;
    }

    /// <summary>Ends a held window once the user's last decision is made.</summary>
    public void ShutWhenNoneLeft(Game? game)
    {
        if (!shutting && !LeftToDecide() && !IsOpen(game) && PastTheWindow(game)) Shut(game);
    }

    public override void onStartSeason(Season season)
    {
        if (Live && !season.isChampionsLeague() && GameManager.currentGame is { } game) StartWindow(game);
    }

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        if (scorecard.matchDayItem?.matchType?.Equals(MatchType.LEAGUE_GROUP_MATCH) == true) AfterLeagueMatch(GameManager.currentGame);
    }

    public override void onMarketPlayerBought(Player player) => Arrived(player, ClubSpell.FreeAgent);
    public override void onYouthAcademyPlayerSigned(Player player) => Arrived(player, ClubSpell.Academy);

    private void Arrived(Player player, int how)
    {
        if (GameManager.currentGame is not { playerTeam: { } club } game) return;
        ClubHistory.Joined(player, club, how, 0, game);
        PruneSales(game);
    }

    // Raised whenever a player leaves the user's squad, in the middle of a sale too.
    public override void onPlayerReleased(Player player)
    {
        if (GameManager.currentGame is not { } game) return;
        sales.RemoveAll(sale => sale.player == NameOf(player) && (sale.age < 1 || sale.age == player.age));
        if (game.playerTeam is { } club && !club.players.Contains(player)) ClubHistory.Left(player, club, game);
        ShutWhenNoneLeft(game);
    }
}
