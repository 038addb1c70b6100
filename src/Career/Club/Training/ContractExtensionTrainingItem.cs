/*
 * Lengthens a player's contract by numYears, counted in matches or in seasons depending on the
 * contract's kind. applyToPlayer finds the contract and the current year, Extend does the
 * counting, and Revive first resets a contract that has run out. The screen is told last, after
 * the contract has changed.
 */
namespace Kestova.Career;

/// <summary>Seasons added to a player's contract for nothing.</summary>
public class ContractExtensionTrainingItem(int numYears) : TrainingItem
{
    public int numYears = numYears;

    public static string Seasons(int count) => utils.countOf(count, "season");

    public override string getPackType() => "Contract extension";
    public override string getTitle() => "Contract extension:\n+" + Seasons(numYears);
    public override string getDescription() => $"Extend a player's contract by {NumberWords.Count(numYears, "season", "seasons")}, free.";
    public override int getCoinCost() => 10;
    /// <summary>Whoever has announced his farewell goes all the same, unless he is talked into playing on.</summary>
    protected override bool isFor(Player player) => !player.hasAnnouncedFarewell();

    public override void applyToPlayer(Player player)
    {
        if (player.currentContract is { } contract && GameManager.currentSeason is { } season) Extend(contract, player, season.year);
        ClubScreens.PackApplied?.Invoke(player, getTitle());
    }

    private void Extend(PlayerContract contract, Player player, int year)
    {
        // A revived contract skips the matches branch and goes on to the season additions below,
        // whatever kind it was before.
        if (contract.isContractExpired(year)) Revive(contract, SeasonContract.StartFor(player, GameManager.currentGame));
        else if (!contract.isSeasonContract)
        {
            if (contract.totalContractMatches < 1)
            {
                // With no total recorded, what is left becomes the new baseline. This must come
                // before the matches are added, or the remaining value would be worked out from
                // the lengthened contract.
                contract.amountPaid = PlayerContract.getPlayerContractValueRemaining(player);
                contract.totalContractMatches = contract.numMatchesRemaining;
            }
            int matches = numYears * PlayerContract.CONTRACT_UNIT_SIZE;
            // Both counts rise by the same amount, so the number of matches already played stays
            // the same.
            contract.numMatchesRemaining += matches;
            contract.totalContractMatches += matches;
            return;
        }
        contract.lastSeason += numYears;
        contract.seasonsCovered += numYears;
        contract.freeSeasons += numYears;
    }

    /// <summary>An expired contract counts as one that ended just before a new one would start, so that the extension starts there.</summary>
    private static void Revive(PlayerContract contract, SeasonContract.Start start)
    {
        contract.promise = 0;
        contract.isPlanningToRetireIfNotOfferedNewContractSoon = false;
        contract.hasBeenUpgradedToNewMatchesContract = true;
        contract.matchesBeforeRetirementIfNotOfferedContract = 0;
        contract.amountPaid = 0;
        // Extend adds numYears afterwards: with a first year of 2030 and two seasons, 2029 + 2
        // makes 2031 the last, covering 2030 and 2031.
        contract.lastSeason = start.firstYear - 1;
        contract.seasonsCovered = (float)SeasonContract.Covered(start.firstShare, 0);
    }
}
