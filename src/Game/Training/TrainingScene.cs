using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The training centre. One page with several views, drawn anew from the career after every change: the ground with the
/// players in coaching (TrainingScene.Home.cs), the next level (TrainingScene.Upgrade.cs), one player's focus
/// (TrainingScene.Focus.cs) and his drill (TrainingScene.Drill.cs).
/// </summary>
public sealed partial class TrainingScene : RedrawnPage, NextButtonInterface, IRefreshesPlayerInPlace
{
    private const string Home = "home", Upgrade = "upgrade", Assignment = "assignment", Preparation = "preparation", Drill = "drill", Result = "result";

    private sealed class Left { public (string View, Player? Player, int Focus) at = (Home, null, 0); }

    private readonly Left left = Scene.Kept(() => new Left());
    private string view = Home;
    private Player? selected;

    /// <summary>The skill by number: 0 consistency, 1 aggression, 2 control, 3 incisiveness.</summary>
    private int focus;

    /// <summary>What the foot's button does; a view without one has only the way back.</summary>
    private Action? forward;
    private string forwardLabel = "";
    private bool forwardEnabled;

    private Node? foot;
    private TrainingGround ground = null!;
    private ScrollView? rosterScroll;
    private float scrolled;
    private TrainingPopup? popup;

    private static Training Model => GameManager.currentGame.training;

    /// <summary>A drill is on: nothing else on the page answers until its third ball.</summary>
    private bool Playing => view == Drill && drillSession is { status: TrainingSession.UnderWay };

    public static void Register() => Register<TrainingScene>(Scene.TRAINING, withFoot: false);

    protected override void Started()
    {
        ground = root.Add(new TrainingGround { Rebuild = Rebuild, Banner = banner });
        (view, selected, focus) = left.at;
        // Who was let go in the meantime can't be coached.
        if (view is Drill or Result || selected is { } player && !_PlayerTeam.players.Contains(player)) view = Home;
        ResumeDrill();
        base.Started();
    }

    protected override void Destroyed()
    {
        left.at = (view, selected, focus);
        base.Destroyed();
    }

    protected override void Step()
    {
        if (Playing) TickDrill();
        // Whatever else ended the session, the player must get out of here.
        else if (view == Drill) LeaveDrill(Result);
    }

    /// <summary>The way from one view to another; closed while a drill is on.</summary>
    private void Go(string next)
    {
        if (Playing) return;
        view = next;
        // Something else lies where the button was, such as "Train now": the rest of a double click must not start a session.
        Pointer.EndDoubleClick();
        if (next == Preparation) preparationDrill = null;
        menuPlayer = null;
        AttributeStrip.Close();
        focusScrolled = 0;
        Rebuild();
    }

    protected override void BeforeRebuild()
    {
        if (rosterScroll != null) scrolled = rosterScroll.Offset;
        KeepFocusScroll();
        (rosterScroll, forward, forwardEnabled) = (null, null, true);
    }

    protected override void Build()
    {
        banner.overArt = false;
        root.Fill(0, view is Drill or Result ? 0 : FootBar.Height, 0, view is Home or Upgrade ? 0 : TopBannerPrefab.Height);
        float w = root.Width, h = root.Height;
        switch (view)
        {
            case Assignment: BuildAssignment(w, h); break;
            case Preparation or Drill: BuildDrillPage(w, h, finished: false); break;
            case Result: BuildResult(w, h); break;
            default: BuildHome(w, h); break;
        }
        BuildFoot();
        banner.Node.FindOrAdd<FadeGroup>().Interactable = !Playing;
    }

    private void BuildFoot()
    {
        foot?.Destroy();
        foot = null;
        if (view is Drill or Result) return;
        if (forward == null) { foot = FootBar.Add(column).Node.Parent; return; }
        var bar = FootBar.AddNext(column, forwardLabel);
        bar.allowOnlyOneBackButtonClick = false;
        foot = bar.Node;
        var next = foot.Child("next_button")!;
        // One drill comes with each match.
        if (view == Preparation) Decides.Mark(next.Get<Button>()!);
        if (forwardEnabled) return;
        next.Get<Button>()!.Interactable = false;
        next.FindOrAdd<FadeGroup>().Opacity = .45f;
    }

    // ---- what the page's buttons and others ask of it ---------------------------------------------------

    public override void onClickBack()
    {
        if (Playing) return;
        if (view == Home) unloadActiveScene(); else Go(Home);
    }

    public bool shouldHandleAndroidBack() => !Playing;

    public void onClickNext() { if (!Playing && forwardEnabled) forward?.Invoke(); }

    public string? getNextButtonTitle() => forward == null ? null : forwardLabel;

    public void refreshPlayer(Player player) => Rebuild();

    protected override string getAssistantOverlayText() => CoachTips.Training(GameManager.currentGame, string.Join("\n\n", CoachLines.TrainingGuide));

    protected override Node? getAssistantSubject() => view != Home ? null : InSight("train now") ?? InSight("add trainee");

    private Node? InSight(string button) =>
        root.FindAll<Button>().Find(found => found.Node.name == button && root.WorldBounds().Contains(found.Node.WorldBounds().Centre))?.Node;

    private static void ShowTrainingToast(string message, bool bad = false) => ToastOverlay.loadToast(message, bad, delay: .5f);
}
