namespace Kestova.Career;

// These name clubs and players instead of holding them, so that they survive saving and loading.

/// <summary>A rival's player on the transfer list.</summary>
public class TransferListing
{
    public string club = "";
    public string player = "";
    public int asking;
    /// <summary>Rivals who want him, keenest first.</summary>
    public List<string> wantedBy = [];
    /// <summary>The seller's last word on the user's bid; 0 without one.</summary>
    public int counter;
    public string bidBy = "";
    public int bid;

    public bool HasBid => !string.IsNullOrEmpty(bidBy) && bid > 0;

    public void OnDeserialized()
    {
        wantedBy ??= [];
        bidBy ??= "";
    }
}

/// <summary>One of the user's players up for sale.</summary>
public class TransferSale
{
    public string player = "";
    /// <summary>Below 1 when unknown.</summary>
    public int age;
    /// <summary>Highest first.</summary>
    public List<TransferBid> bids = [];

    public void OnDeserialized() => bids ??= [];
}

public class TransferBid
{
    public string club = "";
    public int amount;
    public bool final;
}

/// <summary>A transfer done in this window.</summary>
public class TransferDeal
{
    public int year;
    public string player = "";
    public string from = "";
    public string to = "";
    public int fee;
    public bool fromYou;
    public bool toYou;
}

/// <summary>An offer for one of the user's players, as older careers keep it.</summary>
public partial class TransferInterest
{
    /// <summary>The most of a contract that counts as in hand, in seasons.</summary>
    public const double SeasonsInHand = 1.0;

    public string teamInterestedSpriteName = "";
    public string teamInterestedName = "";
    public int bidAmount;
    public int matchesLeft;
    public bool finalOffer;
}
