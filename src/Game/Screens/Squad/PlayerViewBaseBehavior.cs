using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What a player's page opens with.</summary>
public static partial class PlayerViewBaseBehavior
{
    public static Player? playerToLoad;

    public static void Open(Player player) => playerToLoad = player;
}
