using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public interface IShowAssistantOverlayOnFirstVisit { bool shouldShowAssistantOverlayOnStart() => true; }

/// <summary>
/// Base of every page's root component: it spreads the start-up work over the first frames, lets the
/// coach speak on the first visit, and goes back once.
/// </summary>
public abstract class SceneBaseBehavior : ProjectBaseBehavior
{
    private static readonly HashSet<string> sessionOverlayShownFor = [];

    static SceneBaseBehavior() => Leftovers.Forget += resetSessionAssistantOverlays;

    private string? sceneName;

    private bool backNavigationStarted;

    /// <summary>Seconds of real time at which the back key was last for this page.</summary>
    internal double lastBackHandledAt = -1;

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
        if (GameManager.DEBUG_isDebugMode) yield break;
        // One speech a visit: whatever else there is to say is still true on the next.
        if (this is IShowAssistantOverlayOnFirstVisit visit && visit.shouldShowAssistantOverlayOnStart() && isSceneBeingShownForTheFirstTime() && getAssistantOverlayText() is { } text)
            SayOnce(sceneName!, text);
        else if (!Overlay.AnyOpen && getAssistantRemark() is var (topic, remark)) SayOnce(topic, remark);
    }

    /// <summary>What the page gives the coach reason to say, besides its own speech. He says each topic once in a career.</summary>
    /// <returns>null while there is no reason.</returns>
    protected virtual (string Topic, string Says)? getAssistantRemark() => null;

    /// <summary>Says nothing when it was said before in this career.</summary>
    protected void SayOnce(string topic, string text)
    {
        if (WasSaid(topic)) return;
        CoachSpeechOverlay.Say(text, null, getAssistantCoach());
        sessionOverlayShownFor.Add(topic);
        if (GameManager.currentGame == null) return;
        GameManager.currentGame.scenesOverlayShownFor.Add(topic);
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    public bool isSceneBeingShownForTheFirstTime() => !WasSaid(Pages.Name);

    /// <summary>Whether the coach has said it in this career.</summary>
    protected static bool WasSaid(string topic) => sessionOverlayShownFor.Contains(topic) || GameManager.currentGame?.scenesOverlayShownFor.Contains(topic) == true;

    protected static void LetItBeSaidAgain(string topic)
    {
        sessionOverlayShownFor.Remove(topic);
        GameManager.career.scenesOverlayShownFor.Remove(topic);
    }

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

    /// <summary>The page's own way back.</summary>
    public virtual void unloadActiveScene()
    {
        if (backNavigationStarted)
        {
            VornAnalytics.logEvent(LogKeys.EVENT_BACK_BUTTON_IGNORED);
            Log.Info("Back button clicked twice... ignoring");
            return;
        }
        backNavigationStarted = true;
        ButtonClickSound.Play();
        Scene.unloadActiveScene();
    }
}

/// <summary>Base of the pages that are shown without a career.</summary>
public abstract class SceneWithoutManagerBaseBehavior : SceneBaseBehavior;
