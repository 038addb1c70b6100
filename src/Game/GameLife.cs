using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Keeps the career's service object in the frame, whatever page is shown, and has the career saved on leaving.</summary>
public sealed class GameLife : Component, IServiceHost, ICareerScreens
{
    private DezodOdaPrefab? service;
    private bool serviceStarted;
    private YesNoOverlay? closeQuestion;

    public string? CurrentPage => Pages.Name.Length == 0 ? null : Pages.Name;

    /// <summary>Answers the career's calls from now on.</summary>
    public static GameLife Begin()
    {
        var life = new GameLife();
        var root = new Node("42_duvere");
        root.Add(life);
        root.Add<PageKeys>();
        root.Survive();
        DezodOdaPrefab.prefab = null;
        SaveGameUploadManager.Begin();
        Surroundings.Picture = Resources.Texture("StartMenu/night-around");
        ServiceHost.Answer = life;
        CareerScreens.Answer = life;
        return life;
    }

    public void Adopt(DezodOdaPrefab service) => this.service = service;

    void IServiceHost.Run(IEnumerator routine) => Run(routine);

    public void ResultPlayed(Game career) => CalendarScene.ResultPlayed(career);

    public void OfferVideos(int times) => RewardedVideoPopup.turnsAvailable = times;

    protected override void SwitchedOn()
    {
        Stage.BeforeDrawing += BeforeDraw;
        AppLife.CloseAsked += MayClose;
        AppLife.WentToBackground += GoToBackground;
        AppLife.CameBack += Return;
        AppLife.Closing += SaveAtLast;
    }

    protected override void SwitchedOff()
    {
        Stage.BeforeDrawing -= BeforeDraw;
        AppLife.CloseAsked -= MayClose;
        AppLife.WentToBackground -= GoToBackground;
        AppLife.CameBack -= Return;
        AppLife.Closing -= SaveAtLast;
    }

    protected override void Step()
    {
        Surroundings.Veil = Overlay.AnyOpen ? SuperOverDraw.Dim : Color.Clear;
        if (service == null) return;
        if (!serviceStarted) { serviceStarted = true; service.Start(); }
        service.Step();
    }

    private void BeforeDraw() => service?.BeforeDraw();

    /// <summary>Whoever is back on the title page has saved. A sync program may have brought what he has played at another computer since, and nothing goes over that.</summary>
    private static bool IsPutAway => Pages.Name == Scene.START_MENU_QOV.name;

    /// <summary>A career that the disk refuses would be gone without a word.</summary>
    private bool MayClose()
    {
        if (GameManager.currentGame == null || Pages.Root == null || IsPutAway) return true;
        if (SaveGameAppStateDefinition.definition.saveGameAsync(synchronousWrite: true) is { IsCompletedSuccessfully: true, Result: true })
        {
            SaveGameCheckpoint.handOffPending();
            return true;
        }
        if (closeQuestion is not { Exists: true })
            closeQuestion = YesNoOverlay.load("Not saved", "Your game could not be saved. Close anyway?", AppLife.End, null, "Close", "Stay").Destructive();
        return false;
    }

    private void GoToBackground() => service?.GoToBackground(saves: !IsPutAway);

    private void Return() => service?.ReturnToForeground();

    /// <summary>A window that was minimised long ago may have found the disk refusing then.</summary>
    private static void SaveAtLast()
    {
        if (GameManager.currentGame != null && SaveGameCheckpoint.handOffPending() && !IsPutAway) CareerSaver.Answer?.Save(synchronousWrite: true);
        SaveGameUploadManager.BackUpOnLeaving();
    }
}
