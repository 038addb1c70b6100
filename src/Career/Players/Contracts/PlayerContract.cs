namespace Kestova.Career;

/// <summary>
/// A player's contract with the user's club. Contracts made now run to the end of a named season; careers of older
/// versions still hold contracts counted in matches, or in years.
/// </summary>
public class PlayerContract
{
    public int contractCost;
    public int yearContractSigned;
    public int yearContractExpiring;
    public bool isPlanningToRetireAtEndOfContract;

    /// <summary>Matches that count as one season of contract.</summary>
    public static int CONTRACT_UNIT_SIZE = 10;

    /// <summary>False only for a contract counted in years.</summary>
    public bool hasBeenUpgradedToNewMatchesContract = true;

    /// <summary>Counts down on a contract counted in matches only.</summary>
    public int numMatchesRemaining;

    // Out of contract, he may give the club a few matches to offer him a new one.
    public bool isPlanningToRetireIfNotOfferedNewContractSoon;
    public int matchesBeforeRetirementIfNotOfferedContract;

    public int amountPaid;

    /// <summary>The matches that <see cref="amountPaid"/> bought; 0 when nobody noted them.</summary>
    public int totalContractMatches;
    public int farewellReprievesPurchased;

    /// <summary>The year of the last season covered; 0 unless the contract runs by seasons.</summary>
    public int lastSeason;

    /// <summary>Seasons covered at signing; the first one counts with the share that was still to play.</summary>
    public float seasonsCovered;

    /// <summary>Seasons among them that nobody paid for.</summary>
    public float freeSeasons;

    /// <summary>What the user promised for a lower price: one of the promises of <see cref="SeasonContract"/>.</summary>
    public int promise;

    public PlayerContract(int contractCost, int numMatchesRemaining)
    {
        this.contractCost = contractCost;
        this.numMatchesRemaining = numMatchesRemaining;
    }

    public PlayerContract(int contractCost, int numMatchesRemaining, int amountPaid) : this(contractCost, numMatchesRemaining)
    {
        this.amountPaid = amountPaid;
        totalContractMatches = numMatchesRemaining;
    }

    public static PlayerContract ForSeasons(int lastSeason, double seasonsCovered, int amountPaid) =>
        new(0, (int)Math.Ceiling(CONTRACT_UNIT_SIZE * seasonsCovered), amountPaid)
        {
            lastSeason = lastSeason,
            seasonsCovered = (float)seasonsCovered,
        };

    public bool isSeasonContract => hasBeenUpgradedToNewMatchesContract && lastSeason > 0;

    public bool isContractExpired() => isContractExpired(SeasonContract.Year);

    public bool isContractExpired(int year) =>
        !hasBeenUpgradedToNewMatchesContract ? yearContractExpiring < year
        : isSeasonContract ? lastSeason < year
        : numMatchesRemaining < 1;

    public bool isInLastSeason(int year) => isSeasonContract && lastSeason == year;

    /// <summary>Ends it at once.</summary>
    public void terminate()
    {
        numMatchesRemaining = 0;
        lastSeason = 0;
        hasBeenUpgradedToNewMatchesContract = true;
        isPlanningToRetireAtEndOfContract = false;
        isPlanningToRetireIfNotOfferedNewContractSoon = false;
        matchesBeforeRetirementIfNotOfferedContract = 0;
    }

    /// <summary>The money still owed on a player's contract.</summary>
    public static int getPlayerContractValueRemaining(Player? player)
    {
        if (player is not { isRetired: false, hasRetirementContractSettlement: false, currentContract: { } contract }) return 0;
        if (contract.isContractExpired()) return 0;
        if (contract.isSeasonContract)
        {
            double left = SeasonContract.SeasonsLeft(SeasonContract.Year, contract.lastSeason,
                SeasonContract.ShareLeftThisSeason(GameManager.currentGame)) - contract.freeSeasons;
            return SeasonContract.ValueRemaining(contract.amountPaid, left, contract.seasonsCovered - contract.freeSeasons);
        }
        return contract.totalContractMatches >= 1
            ? (int)((float)(contract.amountPaid * contract.numMatchesRemaining) / contract.totalContractMatches)
            : (int)((float)(player.marketCost * contract.numMatchesRemaining) / CONTRACT_UNIT_SIZE);
    }
}
