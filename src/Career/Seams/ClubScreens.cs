namespace Kestova.Career;

/// <summary>What the club's business asks of the screens. Nothing happens while no screen answers.</summary>
public static class ClubScreens
{
    /// <summary>The coins changed; the purse's previous balance is where the count starts.</summary>
    public static Action? CoinsChanged;
    /// <summary>Something is about to be bought for coins or cash. A screen that isn't meant to sell raises.</summary>
    public static Action? Buying;
    /// <summary>The purse does not cover a purchase: the cost, what for, and the same purchase again.</summary>
    public static Action<int, CoinsWant?, Action>? NotEnoughCoins;
    /// <summary>The wheel's spins grew.</summary>
    public static Action<WheelOfFortuneManager>? SpinsChanged;
    /// <summary>A player took a pack with this title.</summary>
    public static Action<Player, string>? PackApplied;
    /// <summary>A player gained this trait.</summary>
    public static Action<Player, PlayerAttribute>? TraitGained;
    /// <summary>Lets the user pick one of the players for a pack.</summary>
    public static Action<TrainingItem, List<Player>, Action<Player>>? PickPlayer;
    /// <summary>The key of the page on screen.</summary>
    public static Func<string?>? CurrentPage;
}
