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

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var (root, panel) = PopupTemplates.Veiled("match_end_overlay", 200);
        var popup = new MatchEndOverlay
        {
            title = SuperOverDraw.Label("title", panel, "", 30, Color.White, Align.MiddleCentre),
            acknowledgeButton = SlabLayout.Create(panel, "yes_button", "Continue", SlabButton.Size.Regular, SlabLayout.Role.Go, null),
        };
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
        this.callback = callback;
        bool justFinished = isJustFinishedMatch(scorecard);
        // Filing the match makes for a long frame.
        if (justFinished) PopupEntrance.Attach(Node).afterBusyFrame = true;
        title!.Text = MatchResultContent.Title(scorecard, out var colour);
        title.Color = colour;
        if (justFinished && scorecard.didUserTeamWin())
        {
            CrowdCheerOnceSound.InstantiateAndPlayAndDestroy();
            Haptics.Play(Haptics.Beat.Win);
        }
        Build(scorecard);
    }

    private void Build(Scorecard scorecard)
    {
        var panel = Node.Child(PopupEntrance.PanelName)!;
        float width = PopupWidth.For(Node.Parent), inner = width - 2 * Inset;
        float y = new MatchResultContent(live: true, Track).Draw(panel, title!, scorecard, Inset, PadTop, inner, tableLine(scorecard)) + 2;
        var button = acknowledgeButton!.Node;
        float wide = SlabLayout.WidthFor(acknowledgeButton, SlabButton.Size.Regular);
        button.Place((width - wide) / 2, y, wide, ButtonHeight);
        panel.Size = new(width, y + ButtonHeight + Inset);
    }

    private void Track(Tween tween, Action finish) => tweens.Add(tween.OnKill(finish));

    protected override void SwitchedOff()
    {
        base.SwitchedOff();
        foreach (var tween in tweens) tween.Kill();
        tweens.Clear();
    }
}
