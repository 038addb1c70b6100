namespace Kestova.Career;

/// <summary>Three free agents who wait for a call during the season, and the names of those already signed.</summary>
public partial class Market : GameStateProcessor
{
    public const int SIZE = 3;
    /// <summary>League games between draws.</summary>
    public const int ROTATE_EVERY = 3;
    public const int MAX_CEILING = 90;
    public const int MIN_OVR = 20, MAX_OVR = 99;
    public const int GOOD_LOW = 2, GOOD_HIGH = 7;
    public const int MIDDLING_LOW = -5, MIDDLING_HIGH = 0;
    public const int CHEAP_LOW = -15, CHEAP_HIGH = -8;
    public const int REACH_TOP = 2;
    /// <summary>One draw in this many has an injury-prone bargain.</summary>
    public const int PRONE_EVERY = 10;
    public const int PRONE_ABOVE_MIN = 3, PRONE_ABOVE_MAX = 7;

    public enum Tier { Good, Middling, Cheap, Prone }

    public bool marketBuyingTipsShown;
    public List<Player> players = [];
    public int roundsTillRefresh = 4;
    public DateTime lastMarketGenerationTime = DateTime.UnixEpoch;
    public List<string> signedFromFive = [];
}
