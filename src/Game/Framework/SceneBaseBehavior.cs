using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public interface IShowAssistantOverlayOnFirstVisit { bool shouldShowAssistantOverlayOnStart() => true; }

/// <summary>
/// Base of every page's root component: it spreads the start-up work over the first frames, lets the
/// coach speak on the first visit, and hears the back key (SceneBaseBehavior.Back.cs).
/// </summary>
public abstract partial class SceneBaseBehavior : ProjectBaseBehavior
{
    private static readonly HashSet<string> sessionOverlayShownFor = [];

    static SceneBaseBehavior() => Leftovers.Forget += resetSessionAssistantOverlays;

    private string? sceneName;

    /// <summary>Pages that extend it call it first.</summary>
    protected override void Created()
    {
        DezodOdaPrefab.Instantiate();
        foreach (var list in Node.FindAll<TListViewContent>())
            if (list.clearOnStart) list.clear();
        Run(StartUp());
    }

    protected virtual string? getAssistantOverlayText() => null;

    /// <summary>None lets the current coach speak.</summary>
    protected virtual Coach? getAssistantCoach() => null;

    // One piece of the start-up work a frame: the page is drawn before the rest is there.
    private IEnumerator StartUp()
    {
        sceneName = Pages.Name;
        yield return null;
        Sounds.InstantiateFirst();
        yield return null;
        Sounds.InstantiateRest();
        yield return null;
        Run(SayOnceArrived());
#if DEBUG
        DebuggingStatsPrefab.Instantiate(canvas);
        if (GameManager.DEBUG_isDebugMode) DebuggingOverlayButton.AddTo(canvas);
#endif
        yield return null;
        Log.Info(GameManager.currentGame is not { } career ? sceneName : string.Join('\n', sceneName, career.currentYear,
            career.currentSeason?.division?.printableDivsionTitle, career.bankBalance, career.coinManager?.coins, "Total matches played: " + (GameManager.rirerIraz?.totalMatchesPlayed ?? 0)));
        VornAnalytics.logEvent(LogKeys.EVENT_SCENE_VISIT, sceneName);
    }

    /// <summary>Seconds in which the page's parts come in. Nobody speaks over them.</summary>
    protected virtual double arrivesFor => 0;

    private IEnumerator SayOnceArrived()
    {
        if (arrivesFor > 0) yield return Wait.Seconds(arrivesFor);
        SayOnFirstVisit();
    }

    private void SayOnFirstVisit()
    {
        if (this is not IShowAssistantOverlayOnFirstVisit visit || !visit.shouldShowAssistantOverlayOnStart()) return;
        if (!isSceneBeingShownForTheFirstTime() || GameManager.DEBUG_isDebugMode || getAssistantOverlayText() is not { } text) return;
        CoachSpeechOverlay.Say(text, null, getAssistantCoach());
        sessionOverlayShownFor.Add(sceneName!);
        if (GameManager.currentGame == null) return;
        GameManager.currentGame.scenesOverlayShownFor.Add(sceneName!);
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    public bool isSceneBeingShownForTheFirstTime() =>
        !sessionOverlayShownFor.Contains(Pages.Name) && GameManager.currentGame?.scenesOverlayShownFor.Contains(Pages.Name) != true;

    /// <summary>A new career hears every coach speech again.</summary>
    public static void resetSessionAssistantOverlays() => sessionOverlayShownFor.Clear();

    /// <summary>The page's coach speech, whether or not it was heard before.</summary>
    public void loadOverlay()
    {
        if (getAssistantOverlayText() is not { } text) return;
        var speech = CoachSpeechOverlay.Say(text, null, getAssistantCoach());
        if (getAssistantSubject() is { } subject) speech.Spotlight(() => CoachSpeechOverlay.Lit.Round(SpotlightDim.Shape.Rect, CoachSpeechOverlay.LitPad, subject));
    }

    /// <summary>The control that the coach talks about: it stays lit while he does.</summary>
    protected virtual Node? getAssistantSubject() => null;
}

/// <summary>Base of the pages that are shown without a career.</summary>
public abstract class SceneWithoutManagerBaseBehavior : SceneBaseBehavior;
