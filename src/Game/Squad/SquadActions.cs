using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What can be done with a player of the squad, and why something can't be done now.</summary>
public static class SquadActions
{
    public enum Action { HealPlayerNow, MakeCaptain, KeepWicket, SwapPlaces, OfferContract, Release, PutUpForSale, SeeBids }

    public const string SaleIcon = "icons/sale_tag", ReleaseIcon = "Academy/UI/release";

    public sealed record Row(Action action, string label, string icon)
    {
        public int coins { get; init; }

        /// <summary>Lets him go for good.</summary>
        public bool release { get; init; }

        /// <summary>Begins a group.</summary>
        public bool ruled { get; init; }

        /// <summary>A few words on why not; empty when it can be done.</summary>
        public string blocked { get; init; } = "";

        public string explain { get; init; } = "";

        /// <summary>Who explains; the head coach when it is nobody.</summary>
        public Player? speaker { get; init; }

        public Row Blocked(string why, string says, Player? by = null) => this with { blocked = why, explain = says, speaker = by };
    }

    public static List<Row> menuRows(Player player)
    {
        var rows = new List<Row>();
        var game = GameManager.currentGame;
        if (player.injuryStatus.isCurrentlyInjured && game?.offSeasonHeals() != true)
            rows.Add(new(Action.HealPlayerNow, "Heal player now", "icons/health_icon") { coins = CoinManager.HEAL_INJURY_COST });
        if (!player.isTeamCaptain() && !player.isRetired) rows.Add(new(Action.MakeCaptain, "Make captain", "sprites/star"));
        if (canKeep(player)) rows.Add(new(Action.KeepWicket, "Keep wicket", "player_icons/keeper"));
        rows.Add(new(Action.SwapPlaces, "Swap places", "icons/swap_icon"));
        if (!player.isRetired)
        {
            var offer = new Row(Action.OfferContract, "Offer contract", "Academy/UI/offer-contract");
            rows.Add(player.team is { isSquadLocked: true } ? Stays(offer, player) : offer);
        }
        rows.AddRange(LeaveRows(player, game));
        return rows;
    }

    /// <summary>An eleven without a keeper needs somebody to take the gloves.</summary>
    public static bool canKeep(Player player)
    {
        if (player is not { isRetired: false, team: { } club } || !club.isUserTeam()) return false;
        var eleven = club.getStartingEleven();
        return eleven.Contains(player) && !eleven.Exists(other => other.isWicketKeeper()) && club.keeperOf(eleven) != player;
    }

    public static List<Row> LeaveRows(Player player, Game? game) =>
        LeaveRow(player, game) is { action: not Action.Release } first ? [first, ReleaseRow(player)] : [LeaveRow(player, game)];

    /// <summary>The first way to let him go: a sale, while the window is open.</summary>
    public static Row LeaveRow(Player player, Game? game)
    {
        if (player.isRetired || game?.transferMarket is not { } market || !TransferMarket.IsOpen(game)) return ReleaseRow(player) with { ruled = true };
        if (TransferMarket.SaleOf(game, player) != null) return new(Action.SeeBids, "See bids", SaleIcon) { ruled = true };
        var sale = new Row(Action.PutUpForSale, "Put up for sale", SaleIcon) { ruled = true };
        string name = CoachLines.FirstName(player.name);
        return TransferMarket.LongContract(player, game) ? sale.Blocked(CoachLines.LongContract, CoachLines.LongContractSays, player)
            : market.sales.Count >= TransferMarket.SalePlaces ? sale.Blocked(CoachLines.SalePlacesFull, CoachLines.SalePlacesFullSays(name))
            : Held(player) ? Stays(sale, player)
            : ClubHistory.JoinedThisSeason(player, game) ? sale.Blocked(CoachLines.JoinedThisSeason, CoachLines.JoinedThisSeasonSays(name))
            : !market.CanPutUpForSale(game, player) ? sale.Blocked(CoachLines.CantSell, CoachLines.CantSellSays(name))
            : sale;
    }

    public static Row ReleaseRow(Player player)
    {
        var row = new Row(Action.Release, "Release", ReleaseIcon) { release = true };
        return Held(player) ? Stays(row, player) : row;
    }

    private static bool Held(Player player) => player.team is { } club && (club.isSquadLocked || !club.canLosePlayer(player));

    // A match that is on holds everybody; else it is the squad that is too small.
    private static Row Stays(Row row, Player player) => player.team!.isSquadLocked ? row.Blocked(PlayerLeaves.MatchOngoing, PlayerLeaves.MatchOngoingLine)
        : row.Blocked(CoachLines.SquadMinimum, CoachLines.SquadMinimumSays(CoachLines.FirstName(player.name)));

    public static void Explain(Row row)
    {
        if (row.speaker == null) CoachSpeechOverlay.Say(row.explain);
        else PlayerChatOverlay.Say(GameManager.canvas, row.speaker, row.explain, null);
    }
}
