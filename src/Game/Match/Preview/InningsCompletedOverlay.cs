using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The break between the innings: what the chase needs, and the first innings as a chart. The career is saved while
/// the player reads; the button comes once that is done.
/// </summary>
public sealed class InningsCompletedOverlay : AlertOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/innings_completed_overlay";
    private const string Moment = "End of first innings", SavingLine = "Saving the match";
    private const float Inset = 14, Pad = 14, PadTop = 16, Gap = 12, ButtonHeight = 40;

    /// <summary>Seconds before the button may show, and those of its rise from a little below its place.</summary>
    private const float ReadyAt = 2, Rise = .35f, RiseFrom = 14, RingFades = .2f;

    /// <summary>The ring's middle below the button's upper edge.</summary>
    private const float RingCentre = 8;

    private readonly List<Tween> tweens = [], waits = [];
    private FadeGroup loadingBar = null!, continueButton = null!;
    private bool revealed;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var (root, panel) = PopupTemplates.Veiled("innings_completed_overlay", 300);
        var popup = new InningsCompletedOverlay { acknowledgeButton = SlabLayout.Create(panel, "continue_button", "", SlabButton.Size.Large, SlabLayout.Role.Go, null) };
        popup.acknowledgeButton.Click.Bind(popup, nameof(onClickAcknowledgeButton));
        popup.continueButton = popup.acknowledgeButton.Node.FindOrAdd<FadeGroup>();
        popup.loadingBar = LoadingBar.Add(panel, SavingLine, 0).Get<LoadingBar>()!.canvasGroup;
        popup.loadingBar.Opacity = 0;
        root.Add(popup);
        return root;
    });

    public static InningsCompletedOverlay load(Scorecard scorecard, Action callback)
    {
        var popup = Prefabs.loadOverlay<InningsCompletedOverlay>(TEMPLATE);
        popup.callback = callback;
        popup.FillPanel(() => popup.Build(scorecard.firstInning, scorecard), popup.acknowledgeButton!.Node, popup.loadingBar.Node);
        return popup;
    }

    public override Button? AndroidBackWayOut() => null;

    public static string ButtonText(Inning first) => first.bowlingTeam.isUserTeam() ? "Start batting" : "Start bowling";

    public static string Line(int overs, bool dls) => $"Off {overs * 6} balls" + (dls ? " · DLS target" : "");

    private void Build(Inning first, Scorecard? scorecard)
    {
        int target = first.runsScored + 1, overs = first.getNumOversInMatch();
        if (scorecard?.secondInning is { } chase) (target, overs) = (scorecard.getTarget(), chase.getNumOversInMatch());
        var panel = Node.Child(PopupEntrance.PanelName)!;
        float width = PopupWidth.For(Node.Parent), inner = width - 2 * Inset;

        SuperOverDraw.Label("competition", panel, Moment, 12, VornColor.TEXT_MUTED, Align.MiddleCentre).Node.Place(Inset, PadTop, inner, 14);
        title = SuperOverDraw.Label("headline", panel, SuperOverWords.Need(first.bowlingTeam, target), 18, VornColor.TEXT_GOOD, Align.MiddleCentre);
        // What is needed must be read: two long names take two lines.
        if (title.TextWidth > inner) title.Size = TextSize.StepBelow((int)title.Size);
        float headline = MathF.Max(22, SuperOverDraw.Height(title, inner)), below = 36 + headline;
        title.Node.Place(Inset, 33, inner, headline);
        bool dls = scorecard?.isDlsResult() == true && target != first.runsScored + 1;
        var summary = SuperOverDraw.Label("summary", panel, Line(overs, dls), 14, Color.White, Align.UpperCentre);
        float lines = SuperOverDraw.Height(summary, inner), y = below + lines + Gap, tall = InningsWorm.HeightFor(inner);
        summary.Node.Place(Inset, below, inner, lines);
        InningsWorm.Draw(new Node("worm", panel).Place(Inset, y, inner, tall), inner, tall, first, null, InningsWorm.Target.Sweep, track, target, overs);
        y += tall + Pad;

        acknowledgeButton!.Node.Find<Label>(withOff: true)!.Text = ButtonText(first);
        float wide = MathF.Min(inner, SlabLayout.WidthFor(acknowledgeButton, SlabButton.Size.Large));
        acknowledgeButton.Node.Place((inner - wide) / 2 + Inset, y, wide, ButtonHeight);
        if (revealed) enableButton(); else hideButton();
        loadingBar.Node.Anchor = new(0, 1);
        loadingBar.Node.Position = new(inner / 2 + Inset, -(y + RingCentre));
        panel.Size = new(width, y + ButtonHeight + Pad);
    }

    protected override void Started()
    {
        base.Started();
        SaveAndGoOn();
    }

    private async void SaveAndGoOn()
    {
        double opened = StageClock.RealTime;
        bool saved = false;
        if (ReducedMotion.Enabled) loadingBar.Opacity = 1;
        else waits.Add(Tween.After(ReadyAt, () => { if (!saved && loadingBar.Exists) waits.Add(Tween.Fade(loadingBar, 1, RingFades).RealTime()); }).RealTime());
        // The over that ended the innings asked for the same save.
        SaveGameCheckpoint.handOffPending();
        try
        {
            if (!await SaveGameAppStateDefinition.definition.saveGameAsync(false)) SayNotSaved();
        }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
            SayNotSaved();
        }
        saved = true;
        GamePlayViewSwitcher.currentIndex = 0;
        if (!Exists) return;
        double left = ReducedMotion.Enabled ? 0 : opened + ReadyAt - StageClock.RealTime;
        if (left <= 0) reveal(); else waits.Add(Tween.After(left, reveal).RealTime());
    }

    /// <summary>The match goes on all the same, and is saved when it next can be.</summary>
    private static void SayNotSaved()
    {
        SaveGameCheckpoint.yesPleaseSave = true;
        if (Pages.Root != null) ToastOverlay.loadToast(SaveGameOverlay.NotSavedToast, bad: true);
    }

    private void hideButton()
    {
        utils.hide(continueButton);
        continueButton.Interactable = false;
    }

    private void reveal()
    {
        if (!Exists || revealed) return;
        revealed = true;
        Tween.KillOf(loadingBar);
        utils.hide(loadingBar);
        loadingBar.Node.On = false;
        if (ReducedMotion.Enabled) { enableButton(); return; }
        var button = continueButton.Node;
        float home = button.Y;
        button.Y = home - RiseFrom;
        waits.Add(Tween.MoveY(button, home, Rise).Ease(Ease.OutCubic).RealTime());
        waits.Add(Tween.Fade(continueButton, 1, Rise).RealTime().OnComplete(enableButton));
    }

    private void enableButton()
    {
        if (!continueButton.Exists) return;
        utils.show(continueButton);
        continueButton.Interactable = true;
    }

    private void track(Tween tween, Action finish) => tweens.Add(tween.OnKill(finish).OrAtOnce());

    protected override void SwitchedOff()
    {
        base.SwitchedOff();
        foreach (var tween in tweens.Concat(waits).ToArray()) tween.Kill();
        tweens.Clear();
        waits.Clear();
    }
}
