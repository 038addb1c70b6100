using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Base of the game's own components. The ways to open a page stand in ProjectBaseBehavior.Openers.cs.</summary>
public abstract partial class ProjectBaseBehavior : Component
{
    private SceneBaseBehavior? _scene;

    public Node canvas => GameManager.canvas;

    /// <summary>The component of the page shown.</summary>
    public SceneBaseBehavior? scene => _scene is { Exists: true } ? _scene : _scene = GameManager.scene;

    public Game game => GameManager.career;

    /// <summary>The player's club in the open career.</summary>
    public Team _PlayerTeam => game.playerTeam!;
}
