namespace Kestova.Career;

// What a running contract is worth to the club that wants to take it over.
public partial class TransferInterest
{
    public static double PaidSeasonsLeft(PlayerContract contract, Game game) =>
        SeasonContract.SeasonsLeft(game.currentSeason?.year ?? game.currentYear, contract.lastSeason, SeasonContract.ShareLeftThisSeason(game))
        - contract.freeSeasons;

    public static double InHand(double seasonsLeft) => Math.Clamp(seasonsLeft, 0, SeasonsInHand);

    public static double ShareInHand(Player player, Game game)
    {
        if (player.currentContract is not { isSeasonContract: true } contract) return 1;
        double left = PaidSeasonsLeft(contract, game);
        return left <= SeasonsInHand ? 1 : SeasonsInHand / left;
    }

    public static int WorthInHand(Player player, Game game)
    {
        if (player.currentContract is not { } contract || PlayerContract.getPlayerContractValueRemaining(player) < 1) return 0;
        if (contract.isSeasonContract) return (int)(SeasonContract.SeasonPriceOf(player, game) * InHand(PaidSeasonsLeft(contract, game)));
        return (int)((long)player.marketCost * contract.numMatchesRemaining / PlayerContract.CONTRACT_UNIT_SIZE);
    }

    /// <summary>What was paid for beyond the season in hand, and that season at today's price.</summary>
    public static int WorthLeft(Player player, Game game)
    {
        int remaining = PlayerContract.getPlayerContractValueRemaining(player);
        return remaining < 1 ? 0
            : remaining + WorthInHand(player, game) - (int)Math.Round(ShareInHand(player, game) * remaining, MidpointRounding.ToEven);
    }
}
