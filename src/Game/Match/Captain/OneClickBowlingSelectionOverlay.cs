/*
 * Runs the popup in which the player picks the next bowler. Initialise takes the innings from the
 * controller and sets up the fixed parts, and Draw, called on width changes and when a player is
 * refreshed, asks getEligibleBowlers for the offer and builds a row for each. Relayout then stacks
 * the rows and fits the panel around them, and it can run alone when just a row's height has
 * changed. A tap on a row closes the popup and hands the bowler to the innings.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Asks who bowls the next over, when nobody is set for it: a tap on a row sends him on, the button leads to the
/// plan. Who is offered stands in OneClickBowlingSelectionOverlay.Rules.cs.
/// </summary>
public sealed partial class OneClickBowlingSelectionOverlay : AlertOverlay, IRefreshesPlayerInPlace
{
    public const string TEMPLATE = "prefabs/UI/Overlay/one_click_bowling_selection_overlay";
    private const string OnlyKeepersLeft = "Only keepers left", NoEligibleBowlers = "No eligible bowlers";
    private const int MostRows = 4;
    private const float PadTop = 14, PadSide = 8, PadFoot = 16, Gap = 10, TitleHeight = 24, RowGap = 6;

    private readonly List<Row> rows = [];
    private Node panel = null!, list = null!;
    private Inning inning = null!;
    private Scorecard scorecard = null!;
    private int over;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var (root, panel) = PopupTemplates.Veiled("one_click_bowling_selection_overlay", 150);
        var popup = new OneClickBowlingSelectionOverlay
        {
            title = SuperOverDraw.Label("title", panel, "", 18, Color.White, Align.MiddleCentre),
            acknowledgeButton = SlabLayout.Create(panel, "yes_button", "Bowling plan", SlabButton.Size.Regular, SlabLayout.Role.Go, null),
        };
        popup.title.Bold = true;
        // Bound by method name, so that method must be found on the popup under this name.
        popup.acknowledgeButton.Click.Bind(popup, nameof(onClickAcknowledgeButton));
        root.Add(popup);
        return root;
    });

    public static OneClickBowlingSelectionOverlay load(Node canvas, MatchController controller)
    {
        var popup = Prefabs.loadOverlay<OneClickBowlingSelectionOverlay>(TEMPLATE);
        popup.Initialise(controller);
        return popup;
    }

    public static string Title(int over) => $"Who bowls over {over}?";

    /// <summary>Somebody must bowl: the back key does nothing.</summary>
    public override Button? AndroidBackWayOut() => null;

    public void Initialise(MatchController controller)
    {
        callback = loadInMatchBowlingLineup;
        (inning, scorecard) = (controller.currentInning, controller.scorecard);
        // Overs count from 1: with no over begun this is 1, and during over 7 it is 8.
        over = (inning.currentOver?.overNumber ?? 0) + 1;
        panel = Node.Child(PopupEntrance.PanelName)!;
        LiveChipCard.Span(title!.Node, PadSide, PadSide, PadTop, TitleHeight);
        var button = acknowledgeButton!.Node;
        // Tied to the middle of the panel's foot, so the button keeps its place when Relayout
        // changes the height.
        button.Anchor = button.Pivot = new(.5f, 0);
        button.Position = new(0, PadFoot);
        list = new Node("bowlers", panel);
        // Initialise leaves drawing to this callback, as the names and figures are fitted to the
        // panel's width. The list has to exist by then.
        FollowsWidth.Of(Node, _ => Draw());
    }

    private void Draw()
    {
        // Must be read before Drop. AddRow may open the card again for the same trait; if no new
        // row did, the open state is closed as well, below.
        bool hadStrip = strip.card != null;
        strip.Drop();
        rows.Clear();
        list.Clear();

        var offer = getEligibleBowlers(inning, MostRows, overInHandIsOpen: false);
        // The first bowler decides the title: when even he isn't ordinarily eligible, the offer
        // came from the last resort.
        title!.Text = offer.Count == 0 ? NoEligibleBowlers : BowlingLineup.isEligibleBowler(offer[0].player) ? Title(over) : OnlyKeepersLeft;
        foreach (var bowler in offer) AddRow(bowler);
        if (hadStrip && strip.card == null) AttributeStrip.Close();
        Relayout();
    }

    private void Relayout()
    {
        float y = 0;
        foreach (var row in rows)
        {
            LiveChipCard.Span(row.node, 0, 0, y, row.height);
            y += row.height + RowGap;
        }
        // The loop leaves one gap too many, and with no rows the result would be -6, hence the
        // floor at 0. Three plain rows give 3 * 66 - 6 = 192.
        float all = MathF.Max(0, y - RowGap), top = PadTop + TitleHeight + Gap;
        LiveChipCard.Span(list, PadSide, PadSide, top, all);
        panel.Height = top + (rows.Count > 0 ? all + Gap : 0) + SlabButton.Height(SlabButton.Size.Regular) + PadFoot;
    }

    private void OnClickBowler(Bowler bowler)
    {
        // Closing comes first and acts as the gate: when closeOnce returns false, the tap picks
        // nobody.
        if (!closeOnce()) return;
        inning.pickBowlerForNextOver(bowler.player);
        (scene as GamePlayScene)?.updateUIBetweenBalls();
    }

    /// <summary>A trait was bought or removed.</summary>
    public void refreshPlayer(Player player) { if (list != null) Draw(); }

    protected override void SwitchedOff()
    {
        base.SwitchedOff();
        strip.Shut();
    }
}
