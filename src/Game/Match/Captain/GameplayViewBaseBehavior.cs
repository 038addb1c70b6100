using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A page of the live match: the main page under the field, or one that a chip opens over it.</summary>
public abstract class GameplayViewBaseBehavior : ProjectBaseBehavior
{
    private FadeGroup? _canvasGroup;

    public FadeGroup canvasGroup => _canvasGroup ??= Node.FindOrAdd<FadeGroup>();

    /// <summary>Draws the match as it stands now.</summary>
    public abstract void UpdateUI();

    /// <summary>The player lets the match run.</summary>
    public virtual void OnSimulationStart() { }
}
