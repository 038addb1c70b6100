namespace Kestova.Screens;

/// <summary>The live match page.</summary>
public static partial class GamePlayScene
{
    /// <summary>Stops a running live match: no ball is bowled until the player goes on. Every popup calls it.</summary>
    public static Action? Stop;

    public static void stopSimulation() => Stop?.Invoke();
}
