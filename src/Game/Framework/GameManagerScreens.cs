using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the process root shows: members that the career itself can't have, since it draws nothing.</summary>
public static class GameManagerScreens
{
    extension(GameManager)
    {
        /// <summary>The main canvas of the page shown; popups are its last children.</summary>
        public static Node canvas => Pages.Root ?? throw new InvalidOperationException("No page is shown yet.");

        /// <summary>The component of the page shown, or none.</summary>
        public static SceneBaseBehavior? scene => Pages.Root?.Find<SceneBaseBehavior>();
    }
}
