/*
 * Lists the batters from nextBatsman on and writes a dragged order back into the batting eleven.
 * The rows under content hold the order as shown: batters reads them anew, top to bottom, and both
 * onReordered and UpdateUI start from that. On a page the Reorder and Done controls switch
 * editing, and a starting simulation ends it; in a sheet editing is on from Started, so inSheet
 * must be set before then. SizeChanged and UpdateUI do nothing until hasStarted, because content
 * does not exist earlier.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The batters still to come on a page of their own, which the player drags into another order.</summary>
public sealed class BattingLineupPanel : GameplayViewBaseBehavior
{
    public const string TEMPLATE = "prefabs/gameplay_views/batting_lineup";
    private const float ReorderTop = 124, CardWidth = 300, ContentPadding = 5, ScrollbarGutter = 10;

    /// <summary>In a sheet the order can always be changed.</summary>
    public bool inSheet;

    private TListViewContent content = null!;
    private DragToRepositionScrollView drags = null!;
    private Node? reorderCircle, doneGroup;
    private bool hasStarted;

    public bool editing { get; private set; }

    private static Inning inning => MatchController.currentMatchController!.currentInning;

    private static int nextIn => inning.nextBatsman;

    /// <summary>
    /// Children that are off or carry no RosterItemBatter are left out, so they do not shift the
    /// positions written back.
    /// </summary>
    private List<RosterItemBatter> batters => [.. content.Node.Children.Where(row => row.On).Select(row => row.Get<RosterItemBatter>()).OfType<RosterItemBatter>()];

    public int rows => batters.Count;

    public static void Register() => Templates.Register(TEMPLATE, () => new Node("batting_lineup").Fill().Add(new BattingLineupPanel()).Node);

    protected override void Started()
    {
        content = PageList.Add(Node, inSheet ? 0 : ReorderTop + SquadControlsUI.Height, 0, ContentPadding);
        // On a page the Reorder control stops the simulation; a sheet has none, so the drag itself
        // stops it.
        drags = content.Node.Above<ScrollView>()!.Node.Add(new DragToRepositionScrollView { onDragStarted = inSheet ? GamePlayScene.stopSimulationAndTriggerUIUpdate : null });
        drags.Initialise(onReordered);
        for (int position = nextIn; position < inning.battingEleven.batters.Count; position++) Add(position);
        editing = inSheet;
        showHandles();
        if (inSheet) showWhenEmpty(); else buildReorder();
        hasStarted = true;
        SizeChanged();
    }

    private RosterItemBatter Add(int position)
    {
        var row = Prefabs.load<RosterItemBatter>(RosterItemBatter.TEMPLATE, content.Node);
        row.Initialize(inning.battingEleven[position], position);
        return row;
    }

    private void showHandles() { foreach (var row in batters) if (editing) row.enableLineupEditing(); else row.disableLineupEditing(); }

    // ---- editing ------------------------------------------------------------------------------------------------

    private void buildReorder()
    {
        reorderCircle = SquadControlsUI.circle(Node, "reorder", "Reorder", Palette.Action, "sprites/list_icon", 15, onEnableEditLineup).cell;
        doneGroup = SquadControlsUI.done(Node, onDisableEditLineup);
        doneGroup.On = false;
        foreach (var control in new[] { reorderCircle, doneGroup }) control.Anchor = control.Pivot = new(1, 1);
    }

    /// <summary>In line with the right edge of the cards.</summary>
    private void placeReorder() { foreach (var control in new[] { reorderCircle, doneGroup }) if (control != null) control.Position = new(-cardRightInset(Node.Width), -ReorderTop); }

    /// <summary>
    /// For a width of 337, (337 - 20 - 300) / 2 is 8.5, plus 10 and 5 gives 23.5. A page too narrow
    /// for the card keeps 15.
    /// </summary>
    public static float cardRightInset(float width) => MathF.Max(0, (width - 2 * ScrollbarGutter - CardWidth) / 2) + ScrollbarGutter + ContentPadding;

    protected override void SizeChanged()
    {
        if (!hasStarted) return;
        placeReorder();
        float side = MathF.Max(ContentPadding, (Node.Width - CardWidth) / 2);
        content.Node.Get<ColumnGroup>()!.Padding = new(side, ContentPadding, side, ContentPadding);
    }

    private void edit(bool on)
    {
        editing = on;
        // Both controls are made together, so one check covers the two; a sheet has neither.
        if (reorderCircle != null) (reorderCircle.On, doneGroup!.On) = (!on, on);
        showHandles();
    }

    public void onEnableEditLineup()
    {
        edit(true);
        GamePlayScene.stopSimulationAndTriggerUIUpdate();
    }

    public void onDisableEditLineup() => edit(false);

    public override void OnSimulationStart() { if (!inSheet) edit(false); }

    private void onReordered()
    {
        var order = batters;
        if (order.Count == 0) return;
        // The rows fill the end of the eleven: with 11 batters and 7 rows, first is 4 and
        // positions 4 to 10 are rewritten. Those before them keep their places.
        int first = inning.battingEleven.batters.Count - order.Count;
        for (int i = 0; i < order.Count; i++)
        {
            inning.battingEleven[first + i] = order[i].batter!;
            order[i].Initialize(order[i].batter!, first + i);
        }
        canvas.Find<GamePlayViewSwitcher>()?.refreshChips(true);
    }

    // ---- the match goes on --------------------------------------------------------------------------------------

    public override void UpdateUI()
    {
        if (!hasStarted) return;
        var shown = batters;
        int left = inning.battingEleven.batters.Count - nextIn;
        // A call adds or removes one row at most, at the top, since the next batter in is the
        // first row.
        if (shown.Count > left && shown.Count > 0) shown[0].Node.Destroy();
        else if (shown.Count < left)
        {
            // A wicket was taken back.
            Add(nextIn).Node.MoveFirst();
            // A new row has to be put into the present editing mode, like the rest.
            showHandles();
        }
        if (inSheet) showWhenEmpty();
    }

    private void showWhenEmpty()
    {
        // Removed first, so that repeated calls do not stack cards and the card goes once a batter
        // is back in the list.
        content.Node.Child(EmptyListCard.Name)?.Destroy();
        if (rows == 0) EmptyListCard.Show(content.Node, "player_icons/bat", "The last pair are in", "Everyone else has batted.");
    }
}
