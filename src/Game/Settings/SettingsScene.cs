/*
 * Joins the settings page to the game: it reads the state of career, device and backup, hands it
 * to a SettingsView along with an action for each row, and puts both on a page frame. The view
 * decides its rows once, when built, so a change that adds or removes rows goes through ShowAnew,
 * which builds a new one. Between builds, Step refreshes the backup line and LateStep refits the
 * words to the width.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The settings, with or without a career: what the device and the career hold, and what each row does.</summary>
public sealed class SettingsScene : SceneWithoutManagerBaseBehavior, BackButtonInterface
{
    private const double BackupCheckEvery = 1;

    private SettingsView view = null!;
    private TListViewContent listViewContent = null!;
    /// <summary>
    /// Below any real width, so the next LateStep fits the words even if the root is 0 wide: 1
    /// apart is more than .5.
    /// </summary>
    private float fittedWidth = -1;
    private double nextBackupCheck;

    public static void Register() => Pages.Register(Scene.SETTINGS.name, Build);

    private static Node Build()
    {
        var (root, column) = PageFrame.Build(Scene.SETTINGS.name, Palette.Page);
        var banner = TopBannerPrefab.Add(column);
        banner.showCoach = banner.showSettings = false;
        FootBar.Add(column);
        var page = new SettingsScene();
        // The note that the game is saved has its place below the version.
        var area = new Node("settings", column).Fill(bottom: ToastOverlay.TOP, top: TopBannerPrefab.Height);
        page.Show(area);
        root.Add(page);
        return root;
    }

    private void Show(Node area)
    {
        // The state is read afresh on each call, which is how a rebuilt page gets its new rows.
        view = SettingsView.Build(area, StateNow(), ActionsNow());
        listViewContent = view.root.Add(new TListViewContent { clearOnStart = false });
    }

    protected override void Created()
    {
        base.Created();
        // This runs for the page, not for the view, so rows built later by ShowAnew are not
        // animated from here.
        listViewContent.animateAllChildren();
    }

    public void onClickBack() => unloadActiveScene();

    public static SettingsView.State StateNow()
    {
        bool career = GameManager.currentGame != null;
        return new(career, VornCloudUtils.isUserSignedIn(), career ? SaveGameUploadManager.getLastUploadTimeReadable() : null, GameManager.soundEnabled,
            Haptics.Supported, Haptics.Enabled, DeviceFacts.AppVersion, [.. Enum.GetValues<SettingsView.Network>().Where(network => LinkOf(network) != null)],
            AdsSdk.PrivacyOptionsRequired());
    }

    private SettingsView.Actions ActionsNow() => new()
    {
        save = Save,
        backup = () => VornCloudUtils.signInAndUploadSaveFile(autoUpload: true),
        folder = () => VornCloudUtils.ChooseFolder(ShowAnew),
        match = () => SimSettingsOverlay.load(null, null, null),
        sound = on => GameManager.soundEnabled = on,
        vibration = on => { Haptics.Enabled = on; if (on) Haptics.Play(Haptics.Beat.Six); },
        contact = GetInTouchOverlay.IsPossible ? () => GetInTouchOverlay.MessageUs("settings") : null,
        privacy = AdsSdk.ShowPrivacyOptions,
        delete = () => CloudAccount.AskToDelete(ShowAnew),
        follow = network => Links.Open(LinkOf(network)!),
    };

    /// <summary>With a place for backups the page has other rows than without.</summary>
    private void ShowAnew()
    {
        // This runs as a callback from the folder and delete dialogs, by when the page may be
        // gone.
        if (!Exists) return;
        // The parent has to be taken before the old root is destroyed, as the new view goes into
        // the same area.
        var area = view.root.Parent!;
        view.root.Destroy();
        fittedWidth = -1;
        Show(area);
    }

    private void Save()
    {
        view.SetSaving(true);
        // The page may be gone by the time the career is on disk.
        SaveGameOverlay.saveGame(() => { if (view.root.Exists) view.SetSaving(false); });
    }

    private static string? LinkOf(SettingsView.Network network) => network switch
    {
        SettingsView.Network.Instagram => Publisher.Instagram,
        SettingsView.Network.Twitter => Publisher.Twitter,
        _ => Publisher.Facebook,
    };

    protected override void Step()
    {
        // The view has a backup button only if there was a career and a sign-in when it was built;
        // without one there is nothing to refresh. The next check starts at 0, so the first one
        // isn't held back.
        if (view.backup == null || StageClock.RealTime < nextBackupCheck) return;
        nextBackupCheck = StageClock.RealTime + BackupCheckEvery;
        view.ShowBackup(VornCloudUtils.isUserSignedIn(), SaveGameUploadManager.getLastUploadTimeReadable());
    }

    protected override void LateStep()
    {
        // Changes of up to half a unit are let pass, so the words aren't fitted again on every
        // frame.
        if (MathF.Abs(view.root.Width - fittedWidth) <= .5f) return;
        fittedWidth = view.root.Width;
        view.FitToWidth();
    }
}
