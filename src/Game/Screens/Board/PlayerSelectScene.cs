using Kestova.Career;

namespace Kestova.Screens;

// The picker of Part 15.109 isn't built yet: this keeps what it will be asked. Whoever builds it replaces this file.
public static class PlayerSelectScene
{
    public static List<Player> playersToLoad = [];
    public static Action<Player>? callback;
    public static bool showBackButton;
    public static PlayerAttributeTrainingItem? trainingItemBeingApplied;
    public static string? pickWord, pageTitle;
}

public abstract partial class ProjectBaseBehavior
{
    public static void loadPlayerSelect(List<Player> players, Action<Player> callback, bool showBackButton, PlayerAttributeTrainingItem? trainingItem, string? pickWord, string? pageTitle)
    {
        (PlayerSelectScene.playersToLoad, PlayerSelectScene.callback, PlayerSelectScene.showBackButton) = (players, callback, showBackButton);
        (PlayerSelectScene.trainingItemBeingApplied, PlayerSelectScene.pickWord, PlayerSelectScene.pageTitle) = (trainingItem, pickWord, pageTitle);
        Scene.loadAdditive(Scene.PLAYER_SELECT);
    }
}
