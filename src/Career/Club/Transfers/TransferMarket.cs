namespace Kestova.Career;

/// <summary>
/// The transfer window at the start of each league season. Rivals list players, the user buys and sells,
/// rivals bid for each other's men, and the window shuts before the user's second league match.
/// </summary>
public partial class TransferMarket : GameStateProcessor
{
    public const int ShutsAfterMatch = 1;
    public const bool LiveByDefault = true;
    public const int ListingsPerRival = 2;
    public const int SalePlaces = 3;
    public const int MostListings = 8;
    public const decimal SpareAsking = 1.1m, PrizedAsking = 1.35m;
    public const decimal BidLow = 0.9m, BidHigh = 1.2m;
    public const int WantedBidChance = 75, UnwantedBidChance = 30;
    public const int LowBallChance = 25;
    public const decimal LowBallLow = 0.5m, LowBallHigh = 0.7m;
    public const bool ChoosyByDefault = true;
    public const decimal RivalLimitHigh = 1.3m;
    public const decimal KeenLimitLow = 1.1m, KeenLimitHigh = 1.45m;
    public const decimal KeenBidLow = 1.05m, KeenBidHigh = 1.35m;
    public const int KeenLowBallChance = 10;
    public const decimal Raise = 0.05m;
    public const int SquadFloor = 13, SquadCeiling = 16;
    public const int Outfield = 10;
    public const int GoodPlayerChance = 20;
    public const int YourSideByDefault = 35;
    public const int MostWanters = 2;
    public const int WantedSellChance = 50, UnwantedSellChance = 20;
    public const int MostNewBids = 2, MostBids = 2;

    /// <summary>Off, there is no window at all.</summary>
    public static bool Live = LiveByDefault;
    /// <summary>Rivals bid by need and odds.</summary>
    public static bool Choosy = ChoosyByDefault;
    /// <summary>Percent of draws in which a rival lists somebody who would walk into the user's side.</summary>
    public static int YourSideChance = YourSideByDefault;
    /// <summary>Set, it decides whether a due shut waits for the user.</summary>
    public static bool? HoldShut;
    public static bool shutting;
    /// <summary>Listings that drew a rival's bid at the latest draw.</summary>
    public static readonly HashSet<string> justBid = [];

    static TransferMarket() => Leftovers.Forget += () => { shutting = false; justBid.Clear(); };

    public List<TransferListing> listings = [];
    public List<TransferSale> sales = [];
    /// <summary>Newest first; they stay until the next window.</summary>
    public List<TransferDeal> deals = [];
    /// <summary>Listings that the user and the seller have stopped talking about.</summary>
    public List<string> refused = [];
    public int tradedBefore;
    public bool closed;

    /// <summary>A rival's bid for another rival's listed player.</summary>
    public record RivalBid(TransferListing listing, Team seller, Team buyer, Player player, int fee);

    public void EnsureLists()
    {
        listings ??= [];
        sales ??= [];
        deals ??= [];
        refused ??= [];
    }

    public void OnDeserialized() => EnsureLists();
}
