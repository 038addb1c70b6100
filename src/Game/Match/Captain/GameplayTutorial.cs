namespace Kestova.Screens;

/// <summary>The coach shows the match controls. He doesn't yet.</summary>
public static class GameplayTutorial
{
    public static void Offer(GamePlayScene scene) { }
}
