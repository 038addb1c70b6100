using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The result card of a finished match, right after it or later from its scorecard. What it means for the table or
/// the cup stands in MatchEndOverlay.Lines.cs.
/// </summary>
public sealed partial class MatchEndOverlay : AlertOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/match_end_overlay";
    private const float Inset = 14, PadTop = 16, ButtonHeight = 30;

    private readonly List<Tween> tweens = [];
    private Scorecard scorecard = null!;
    private Button shareButton = null!;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var (root, panel) = PopupTemplates.Veiled("match_end_overlay", 200);
        var popup = new MatchEndOverlay
        {
            title = SuperOverDraw.Label("title", panel, "", 30, Color.White, Align.MiddleCentre),
            acknowledgeButton = SlabLayout.Create(panel, "yes_button", "Continue", SlabButton.Size.Regular, SlabLayout.Role.Go, null),
            shareButton = SlabLayout.Create(panel, "share_button", "Share", SlabButton.Size.Regular, SlabLayout.Role.Back, null),
        };
        popup.shareButton.OnClick(popup.onClickShare);
        popup.acknowledgeButton.Click.Bind(popup, nameof(onClickAcknowledgeButton));
        root.Add(popup);
        return root;
    });

    public static MatchEndOverlay load(Scorecard scorecard, Action? callback)
    {
        var popup = Prefabs.loadOverlay<MatchEndOverlay>(TEMPLATE);
        popup.Initialize(scorecard, callback);
        return popup;
    }

    /// <summary>The match that is being played, or was a moment ago.</summary>
    public static bool isJustFinishedMatch(Scorecard scorecard) => MatchController.currentMatchController?.scorecard == scorecard;

    /// <summary>The only way on is the button.</summary>
    public override Button? AndroidBackWayOut() => null;

    private void Initialize(Scorecard scorecard, Action? callback)
    {
        (this.scorecard, this.callback) = (scorecard, callback);
        bool justFinished = isJustFinishedMatch(scorecard);
        // Filing the match makes for a long frame.
        if (justFinished)
        {
            PopupEntrance.Attach(Node).afterBusyFrame = true;
            WaitToBeSeen();
        }
        title!.Text = MatchResultContent.Title(scorecard, out var colour);
        title.Color = colour;
        if (justFinished && scorecard.didUserTeamWin())
        {
            CrowdCheerOnceSound.InstantiateAndPlayAndDestroy();
            Haptics.Play(Haptics.Beat.Win);
        }
        FillPanel(Build, title.Node, acknowledgeButton!.Node, shareButton.Node);
    }

    private void Build()
    {
        var panel = Node.Child(PopupEntrance.PanelName)!;
        float width = PopupWidth.For(Node.Parent), inner = width - 2 * Inset;
        float y = new MatchResultContent(live: true, Track).Draw(panel, title!, scorecard, Inset, PadTop, inner, tableLine(scorecard)) + 2;
        placePair(y, inner, ShareCoinsKey.Dress(shareButton, SlabButton.Size.Regular));
        panel.Size = new(width, y + ButtonHeight + Inset);
    }

    /// <param name="goWidth">What the share button needs with its coins.</param>
    private void placePair(float y, float inner, float goWidth)
    {
        float wide = MathF.Max(goWidth, MathF.Max(SlabLayout.WidthFor(acknowledgeButton!, SlabButton.Size.Regular), SlabLayout.WidthFor(shareButton, SlabButton.Size.Regular)));
        wide = MathF.Min(wide, (inner - SlabLayout.PairGap) / 2);
        float x = (inner - 2 * wide - SlabLayout.PairGap) / 2 + Inset;
        acknowledgeButton!.Node.Place(x, y, wide, ButtonHeight);
        shareButton.Node.Place(x + wide + SlabLayout.PairGap, y, wide, ButtonHeight);
    }

    /// <summary>The result makes room for the pictures of it.</summary>
    private void onClickShare()
    {
        if (SharePickerOverlay.Open != null) return;
        VornAnalytics.logClick(LogKeys.CLICK_SHARE_ICON, "result");
        var shown = Node.Child(PopupEntrance.PanelName)!.FindOrAdd<FadeGroup>();
        if (SharePickerOverlay.Show(GameManager.canvas, SharePictures.AfterMatch(scorecard, tableLine(scorecard)), dim: false, () => Give(true)) != null) Give(false);

        void Give(bool back) { if (shown.Exists) (shown.Opacity, shown.TakesTaps) = (back ? 1 : 0, back); }
    }

    private void Track(Tween tween, Action finish) => tweens.Add(tween.OnKill(finish).OrAtOnce());

    protected override void SwitchedOff()
    {
        base.SwitchedOff();
        foreach (var tween in tweens) tween.Kill();
        tweens.Clear();
    }
}
