using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The live match: it bowls the user's match ball by ball through the match engine, at the pace he chose, and
/// shows what the engine recorded. It never decides a ball. The loop stands in GamePlayScene.Loop.cs.
/// </summary>
public partial class GamePlayScene : SceneBaseBehavior, NextButtonInterface, BackButtonInterface, IAndroidBackTarget
{
    public enum SimulationState { SIMULATE, STOPPED }

    /// <summary>The only switch between running and standing still.</summary>
    public SimulationState simulationState { get; private set; } = SimulationState.STOPPED;

    // Parts of the stored page.
    public Button simulateButton = null!;
    public Label simulateButtonText = null!;

    /// <summary>Where the innings intro is put.</summary>
    public Node content = null!;
    public Node matchUXContent = null!;

    /// <summary>Covers the page while the innings intro plays.</summary>
    public FadeGroup matchUXMask = null!;

    /// <summary>The live match page shown, or none.</summary>
    private static GamePlayScene? shown => Pages.Root?.Find<GamePlayScene>();

    /// <summary>No further ball is bowled until the player goes on. Every popup calls it.</summary>
    public static void stopSimulation()
    {
        if (shown is { } scene) scene.simulationState = SimulationState.STOPPED;
    }

    /// <summary>For pages that changed the match.</summary>
    public static void stopSimulationAndTriggerUIUpdate()
    {
        stopSimulation();
        shown?.updateUIBetweenBalls();
    }

    public void updateUIBetweenBalls() { }

    public virtual void updateUI() { }

    /// <summary>The play button.</summary>
    public virtual void onClickSimulateOver() { }

    public virtual void onClickNext() => onClickSimulateOver();

    public void onClickSettings() { }

    public void onClickBack() => onClickSettings();

    public bool isAndroidBackAvailable() => IsRunning;

    public bool tryHandleAndroidBack() { onClickSettings(); return true; }

    /// <summary>The match runs, or a ball is still being played out.</summary>
    public bool isPlaying => simulationState != SimulationState.STOPPED;

    /// <summary>Rain is being played over the page.</summary>
    public bool raining => false;

    /// <summary>Lines up the guard of honour of a player who retires; true while it stands.</summary>
    public bool standGuardIfDue() => false;
}
