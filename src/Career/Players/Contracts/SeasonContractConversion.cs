namespace Kestova.Career;

/// <summary>Turns the older contracts of a squad, by year and by matches, into contracts by season.</summary>
public static class SeasonContractConversion
{
    /// <summary>Converts the user's squad; returns the players whose contracts changed.</summary>
    public static List<Player> Convert(Game game)
    {
        int year = SeasonContract.Year;
        int matchesLeft = SeasonContract.LeagueMatchesLeft(game);
        int seasonMatches = SeasonContract.SeasonMatches(SeasonContract.LeagueClubs(game));
        double shareLeft = SeasonContract.ShareLeftThisSeason(game);
        return game.playerTeam.players.FindAll(player => Convert(player, year, matchesLeft, seasonMatches, shareLeft));
    }

    public static bool Convert(Player player, int year, int leagueMatchesLeft, int seasonMatches, double shareLeft)
    {
        if (player.currentContract is not { isSeasonContract: false } contract || player.isRetired) return false;

        int last, amount;
        if (contract.hasBeenUpgradedToNewMatchesContract)
        {
            if (contract.numMatchesRemaining < 1) return false;
            amount = PlayerContract.getPlayerContractValueRemaining(player);
            last = SeasonContract.LastSeasonFor(contract.numMatchesRemaining, year, leagueMatchesLeft, seasonMatches);
        }
        else
        {
            last = contract.yearContractExpiring;
            if (last < year) return false;
            amount = player.marketCost * (last - year + 1);
        }

        contract.lastSeason = last;
        contract.hasBeenUpgradedToNewMatchesContract = true;
        contract.amountPaid = amount;
        contract.seasonsCovered = (float)SeasonContract.SeasonsLeft(year, last, shareLeft);
        return true;
    }
}
