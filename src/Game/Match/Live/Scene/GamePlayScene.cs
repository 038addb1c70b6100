using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The live match: it bowls the user's match ball by ball through the match engine, at the pace he chose, and
/// shows what the engine recorded. It never decides a ball. A match goes through .Opening.cs, .Loop.cs for each ball,
/// .Delivery.cs while it is on its way, .AfterBall.cs and .States.cs; the other files are what may come between.
/// </summary>
public partial class GamePlayScene : SceneBaseBehavior, NextButtonInterface, BackButtonInterface, IAndroidBackTarget
{
    public enum SimulationState { SIMULATE, STOPPED }

    /// <summary>The page that is open, or none.</summary>
    public static GamePlayScene? live { get; private set; }

    /// <summary>The only switch between running and standing still.</summary>
    public SimulationState simulationState { get; private set; } = SimulationState.STOPPED;

    // ---- parts of the stored page ---------------------------------------------------------------

    public Button? simulateButton;
    public TextGraphic? simulateButtonText;

    /// <summary>Where the innings intro is put.</summary>
    public Node? content;

    /// <summary>Holds everything of the match, with the header card.</summary>
    public Node? matchUXContent;

    /// <summary>Covers the page while the innings intro plays.</summary>
    public FadeGroup? matchUXMask;
    public GamePlayViewSwitcher? viewSwitcher;

    // ---- the ball -------------------------------------------------------------------------------

    /// <summary>Number of the loop's present run; older ones end at their next look.</summary>
    private int simulationRun;

    /// <summary>A ball is bowled, and the field still plays it.</summary>
    private bool ballUnresolved;
    private readonly BallClock clock = new();
    private LastBall last = new(null);

    /// <summary>How many run-outs of this innings went to the third umpire. Each innings has a page of its own.</summary>
    private int upstairsSent;

    /// <summary>What the ball made, while it is shown.</summary>
    private MomentShow moments => field ??= new(() => raining ? null : livePage, releaseBowler);

    protected bool momentWaits => moments.momentDue != null;

    // ---- the page -------------------------------------------------------------------------------

    /// <summary>Uncovered: the match may be played.</summary>
    private bool pageIsUp;

    /// <summary>The innings whose first ball was asked for. What the player stopped then stays stopped, on every page.</summary>
    private static Inning? startedInning;

    /// <summary>Until then a press of play means the start that has just come by itself.</summary>
    private double startedItselfUntil = -1;

    private FieldAnimationPrefab? intro;

    static GamePlayScene() => Leftovers.Forget += () =>
    {
        guardGiven = startedInning = null;
        CommentaryLog.Forget();
    };

    /// <summary>The match of the open career.</summary>
    protected static MatchController? match => MatchController.currentMatchController;

    protected static double Now => StageClock.GameTime;

    /// <summary>No further ball is bowled until the player goes on. Every popup calls it.</summary>
    public static void stopSimulation()
    {
        live?.stop();
        live?.clubs?.StopFlash();
    }

    private void stop() => simulationState = SimulationState.STOPPED;

    /// <summary>For pages that changed the match.</summary>
    public static void stopSimulationAndTriggerUIUpdate()
    {
        stopSimulation();
        live?.updateUIBetweenBalls();
    }

    /// <summary>The field of the next ball.</summary>
    public FieldSetup getFieldSetup()
    {
        var inning = match!.currentInning;
        return inning.bowlingTeam.isUserTeam() ? inning.getUserFieldForNextBall() : FieldSetup.getFieldForInningState(inning);
    }

    // ---- buttons and the back key ---------------------------------------------------------------

    public virtual void onClickNext() => onClickSimulateOver();

    public string? getNextButtonTitle() => null;

    public void onClickSettings()
    {
        if (raining) return;
        stop();
        SimSettingsOverlay.load(null, null, null, match?.currentInning, updateUIBetweenBalls);
    }

    public void onClickBack() => onClickSettings();

    public string getBackButtonText() => "Settings";

    public bool isAndroidBackAvailable() => IsRunning;

    /// <summary>The key never leaves a match: it shuts a chip's page, or opens the settings.</summary>
    public bool tryHandleAndroidBack()
    {
        if (!raining && viewSwitcher?.closeSheetIfOpen() != true) onClickSettings();
        return true;
    }
}
