using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Asks whether the umpire's call is to be reviewed, lets the captain ask for it on the field, and shows what ball
/// tracking says. The answer is known before: the popup only shows it. Its pages stand in
/// PotentialDRSOverlay.Question.cs and PotentialDRSOverlay.Tracking.cs.
/// </summary>
public sealed partial class PotentialDRSOverlay : AlertOverlay
{
    private const float PadTop = 22, PadSide = 16, PadBottom = 18, Gap = 10, TitleHeight = 22, SubGap = 4, LineHeight = 16, SaysGap = 2;

    /// <summary>Shows the review being asked for on the field; none where the field can't.</summary>
    public Func<ReviewSignalView?>? signal;

    private Action<DrsAnswer.Result>? decidedCallback, finishedCallback;
    private Action? declinedCallback;
    private Batter? batter;
    private bool fielding, motion, chosen;
    private Player? speaker, bowler;
    private DrsAnswer answer = null!;
    private int reviewsLeft;
    private string? pitchArt;
    private Node panel = null!;
    private float width => panel.Width;
    private float inner => width - 2 * PadSide;

    /// <summary>What stands on the panel besides its title; another page replaces it.</summary>
    private Node? page;
    private readonly List<Node> said = [];
    private Tween? playing;

    private ReviewSignalView? signalling;
    private Node? signalTap;
    private float dimAlpha;

    public bool isSignalling => signalling != null;

    public static void Register() => Templates.Register(Prefabs.POTENTIAL_DRS_OVERLAY, () =>
    {
        var (root, panel) = PopupTemplates.Veiled("potential_drs_overlay", 150);
        root.Add(new PotentialDRSOverlay { title = SuperOverDraw.Label("title", panel, "", 18, Color.White, Align.MiddleCentre) });
        return root;
    });

    /// <param name="answer">Drawn before the question, so that it is the same however often it is asked.</param>
    public static PotentialDRSOverlay load(Batter? batter, bool fielding, Player? speaker, Player? bowler, DrsAnswer answer, int reviewsLeft, string? pitchArt,
        Action<DrsAnswer.Result>? decided, Action<DrsAnswer.Result>? finished, Action? declined)
    {
        var popup = Prefabs.loadOverlay<PotentialDRSOverlay>(Prefabs.POTENTIAL_DRS_OVERLAY);
        (popup.decidedCallback, popup.finishedCallback, popup.declinedCallback) = (decided, finished, declined);
        popup.Show(batter, fielding, speaker, bowler, answer, reviewsLeft, pitchArt);
        popup.WaitToBeSeen();
        return popup;
    }

    /// <param name="animates">None asks the player's setting.</param>
    public void Show(Batter? batter, bool fielding, Player? speaker, Player? bowler, DrsAnswer answer, int reviewsLeft, string? pitchArt, bool? animates = null)
    {
        (this.batter, this.fielding, this.speaker, this.bowler) = (batter, fielding, speaker ?? batter?.batsman, bowler);
        (this.answer, this.reviewsLeft, this.pitchArt) = (answer, reviewsLeft, pitchArt);
        motion = animates ?? !ReducedMotion.Enabled;
        panel = Node.Child(PopupEntrance.PanelName)!;
        Ask();
        FollowsWidth.Later(Node, _ => DrawAgain());
    }

    /// <summary>For another width; tracking goes on where it was.</summary>
    private void DrawAgain()
    {
        if (isSignalling) return;
        if (ok is { Exists: true }) { Track(tracked); return; }
        bool moves = motion;
        motion = false;
        Ask();
        motion = moves;
    }

    /// <summary>The name and the style of a bowler who has one.</summary>
    public static string? BowlerLine(Player? bowler) =>
        bowler?.bowlerType is { style: { } style } type && !style.isNA() ? $"{bowler.getShortName()} · {RoleWords.Bowling(type)}" : null;

    /// <summary>Nothing can be left half-way; the back key works once "OK" does.</summary>
    public override Button? AndroidBackWayOut() => ok is { Exists: true } && okGroup!.Interactable ? ok : null;

    // ---- what the buttons do ------------------------------------------------------------------------------------------

    public void onClickReviewDecision()
    {
        if (chosen) return;
        chosen = true;
        decidedCallback?.Invoke(answer.result);
        if (signal?.Invoke() is { } view) Signal(view); else Track();
    }

    public void onClickSkipReview()
    {
        if (chosen) return;
        chosen = true;
        Node.Destroy();
        declinedCallback?.Invoke();
    }

    public void onClickOk()
    {
        var finished = finishedCallback;
        finishedCallback = null;
        Node.Destroy();
        finished?.Invoke(answer.result);
    }

    // ---- the signal on the field -----------------------------------------------------------------------------------

    /// <summary>The panel makes way for the man who asks for the review.</summary>
    private void Signal(ReviewSignalView view)
    {
        signalling = view;
        SpeechRow.Stop(said);
        dimAlpha = Node.Get<Image>()?.Color.a ?? 0;
        Tween.KillOf(panel.FindOrAdd<FadeGroup>());
        signalTap = new Node("signal_tap", Node).Fill();
        signalTap.Add(new LayoutItem { Ignored = true });
        signalTap.Add(new Image { Color = Color.Clear });
        signalTap.Add(new SButton { ShowsStates = false }).OnClick(EndSignal);
        ApplySignal(motion ? 0 : ReviewSignal.MADE);
        playing = (motion ? Tween.Number(0, ReviewSignal.LENGTH, ReviewSignal.LENGTH, ApplySignal).Ease(Ease.Linear).OnComplete(EndSignal) : Tween.After(ReviewSignal.LENGTH, EndSignal))
            .RealTime().BoundTo(Node);
    }

    private void ApplySignal(float t)
    {
        float left = ReviewSignal.PopUp(t);
        var group = panel.FindOrAdd<FadeGroup>();
        (group.TakesTaps, group.Opacity) = (false, left);
        Dim(left * dimAlpha);
        signalling!.Apply(t);
    }

    private void EndSignal()
    {
        if (signalling is not { } view) return;
        signalling = null;
        playing?.Kill();
        if (view.Exists) view.Gone();
        signalTap?.Destroy();
        Dim(dimAlpha);
        Track();
        var group = panel.FindOrAdd<FadeGroup>();
        group.TakesTaps = true;
        if (motion) PopupEntrance.SettleIn(panel); else group.Opacity = 1;
    }

    private void Dim(float alpha) { if (Node.Get<Image>() is { } dim) dim.Color = dim.Color.WithAlpha(alpha); }

    // ---- pages ------------------------------------------------------------------------------------------------------------

    /// <summary>An empty page under a title.</summary>
    private Node Turn(string words, Color colour)
    {
        SpeechRow.Stop(said);
        said.Clear();
        playing?.Kill();
        page?.Destroy();
        (title!.Text, title.Color) = (words, colour);
        title.Node.Place(PadSide, PadTop, inner, TitleHeight);
        return page = new Node("page", panel).Fill();
    }

    private void Heighten(float height) => PopupWidth.Size(panel, width, height);

    private Label Line(string name, string words, float y, float height = LineHeight, int size = 12, Color? colour = null) =>
        SuperOverDraw.Words(name, page!, words, size, colour ?? VornColor.TEXT_MUTED, Align.MiddleCentre, PadSide, y, inner, height);

    protected override void Destroyed()
    {
        SpeechRow.Stop(said);
        if (signalling is { Exists: true } view) view.Gone();
        base.Destroyed();
    }
}
