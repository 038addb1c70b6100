namespace Kestova.Career;

/// <summary>What the club's business asks of the screens. Nothing happens while no screen answers.</summary>
public static class ClubScreens
{
    /// <summary>The coins changed; the purse's previous balance is where the count starts.</summary>
    public static Action? CoinsChanged;
    /// <summary>The wheel's spins grew.</summary>
    public static Action<WheelOfFortuneManager>? SpinsChanged;
    /// <summary>A player took a pack with this title.</summary>
    public static Action<Player, string>? PackApplied;
    /// <summary>A player gained this trait.</summary>
    public static Action<Player, PlayerAttribute>? TraitGained;
}
