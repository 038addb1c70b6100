namespace Kestova.Career;

/// <summary>
/// The last way on for a club that can put no eleven out, has nothing to pay with and gets no second loan: a cricketer
/// of the town plays for it. He costs what a man of his rating always does; the club owes it until matches have paid for him.
/// </summary>
public static class TownCricketer
{
    public static bool IsNeeded(Game game)
    {
        var club = game.playerTeam!;
        var able = club.players.FindAll(LineupPick.CanPlay);
        int places = Places(able);
        return places < Team.MIN_SQUAD && !game.loanManager.CanBorrow
            && !club.players.Concat(game.market.players).Any(player => !able.Contains(player) && InReach(player) && Places([.. able, player]) > places);

        int Places(List<Player> players)
        {
            int overseas = players.Count(player => Overseas.Is(player, club));
            return players.Count - overseas + Math.Min(Overseas.MaxInEleven, overseas);
        }

        // Somebody hurt can be healed, anybody else signed.
        bool InReach(Player player)
        {
            if (player.isRetired || player.unavailableTimeLeft > 0) return false;
            int coins = (player.injuryStatus.isCurrentlyInjured ? CoinManager.HEAL_INJURY_COST : 0) + (SeasonContract.Unwilling(player) ? SeasonContract.WinBackCoins : 0);
            if (game.coinManager.coins < coins) return false;
            return player.currentContract?.isContractExpired() == false
                || SeasonContract.MaxSeasonsFor(player, SeasonContract.StartFor(player, game)) > 0 && game.bankBalance >= PriceOf(player, game);
        }
    }

    /// <summary>Until the end of the season.</summary>
    public static int PriceOf(Player player, Game game) => SeasonContract.OfferPrice(player, game, SeasonContract.StartFor(player, game), 1, 0, 0);

    /// <summary>Somebody who may always play: no overseas player, and a keeper for a club without one.</summary>
    public static Player Find(Team club) => PlayerGenerator.genPlayer(club.players.Exists(player => player.isWicketKeeper() && LineupPick.CanPlay(player))
        ? PlayerRole.BOWLER : PlayerRole.WICKET_KEEPER, BowlingStyle.getRandomBowlingStyle(), club.country, Market.MIN_OVR);

    public static void Sign(Player player, Game game)
    {
        var start = SeasonContract.StartFor(player, game);
        int price = PriceOf(player, game);
        game.bank.processTransferExpenditureAllowingNegativeBalance(price);
        game.playerTeam!.addPlayer(player);
        player.originalSigningYear = game.currentYear;
        player.currentContract = PlayerContract.ForSeasons(start.firstYear, start.firstShare, price);
        game.sendOnMarketPlayerBought(player);
        SaveGameCheckpoint.yesPleaseSave = true;
    }
}
