namespace Kestova.Career;

/// <summary>
/// The last way on for a club that can put no eleven out, has nothing to pay with and gets no second loan: cricketers of the
/// town play for it until the season ends. They want nothing, are weak, and bring nothing when they leave.
/// </summary>
public static class TownCricketers
{
    /// <summary>How many the club lacks for an eleven; 0 while it can pay for somebody by itself. A loan would also help.</summary>
    public static int Lacking(Game game)
    {
        var club = game.playerTeam!;
        var able = club.players.FindAll(LineupPick.CanPlay);
        int places = LineupPick.Places(able, club);
        bool helpsItself = club.players.Concat(game.market.players).Any(player => !able.Contains(player) && InReach(player) && LineupPick.Places([.. able, player], club) > places);
        return helpsItself ? 0 : Math.Max(0, Team.MIN_SQUAD - places);

        // Somebody hurt can be healed, anybody else signed.
        bool InReach(Player player)
        {
            if (player.isRetired || player.unavailableTimeLeft > 0) return false;
            int coins = (player.injuryStatus.isCurrentlyInjured ? CoinManager.HEAL_INJURY_COST : 0) + (SeasonContract.Unwilling(player) ? SeasonContract.WinBackCoins : 0);
            if (game.coinManager.coins < coins) return false;
            if (player.currentContract?.isContractExpired() == false) return true;
            var start = SeasonContract.StartFor(player, game);
            return SeasonContract.MaxSeasonsFor(player, start) > 0 && game.bankBalance >= SeasonContract.OfferPrice(player, game, start, 1, 0, 0);
        }
    }

    /// <summary>Those who have helped before come first.</summary>
    public static void Join(int count, Game game)
    {
        var club = game.playerTeam!;
        var known = new Queue<Player>(club.players.Where(player => IsOne(player) && player.currentContract!.isContractExpired()
            && !player.isRetired && !player.injuryStatus.isCurrentlyInjured && player.unavailableTimeLeft < 1));
        for (; count > 0; count--)
        {
            if (!known.TryDequeue(out var player))
            {
                bool keeps = !club.players.Exists(other => other.isWicketKeeper() && LineupPick.CanPlay(other));
                player = PlayerGenerator.genPlayer(keeps ? PlayerRole.WICKET_KEEPER : PlayerRole.BOWLER, BowlingStyle.getRandomBowlingStyle(), club.country, Market.MIN_OVR);
                player.profile = PlayerGenerator.NamedApart(player.profile, club.players);
                club.addPlayer(player);
                player.originalSigningYear = game.currentYear;
                game.transferMarket?.onMarketPlayerBought(player);
            }
            player.currentContract = PlayerContract.ForSeasons(SeasonContract.StartFor(player, game).firstYear, seasonsCovered: 0, amountPaid: 0);
        }
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    /// <summary>His contract covers nothing that was paid for.</summary>
    public static bool IsOne(Player player) => player.currentContract is { isSeasonContract: true, amountPaid: 0, seasonsCovered: 0 };
}
