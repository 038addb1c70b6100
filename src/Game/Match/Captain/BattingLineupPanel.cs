using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The batters still to come on a page of their own: their grips show only while the order is being changed. The rows,
/// and what happens to a drop that comes too late, are those of <see cref="BattingOrderPage"/>.
/// </summary>
public sealed class BattingLineupPanel : GameplayViewBaseBehavior
{
    private const float CardWidth = 300, ReorderTop = 124;

    /// <summary>In a sheet the order can always be changed.</summary>
    public bool inSheet;

    private BattingOrderPage order = null!;
    private Button? reorder, done;

    public bool editing { get; private set; }

    protected override void Created()
    {
        order = BattingOrderPage.Create(Node);
        order.Node.Fill();
        editing = inSheet;
        if (inSheet) return;
        reorder = Add("Reorder", SlabLayout.Role.Go, onEnableEditLineup);
        done = Add("Done", SlabLayout.Role.Go, onDisableEditLineup);
        SizeChanged();
    }

    private Button Add(string words, SlabLayout.Role role, Action action)
    {
        var button = SlabLayout.Create(Node, words.ToLowerInvariant(), words, SlabButton.Size.Regular, role, action);
        button.Node.Anchor = button.Node.Pivot = new(1, 1);
        return button;
    }

    public static float cardRightInset(float width) => MathF.Max(0, (width - 20 - CardWidth) / 2) + 15;

    protected override void SizeChanged()
    {
        foreach (var button in new[] { reorder, done }) if (button != null) button.Node.Position = new(-cardRightInset(Node.Width), -ReorderTop);
    }

    public override void UpdateUI()
    {
        order.UpdateUI();
        foreach (var grip in order.Node.FindAll<DraggableListViewBars>(withOff: true)) grip.Node.On = editing;
        if (reorder != null) reorder.Node.On = !editing;
        if (done != null) done.Node.On = editing;
    }

    public override void OnSimulationStart() { if (!inSheet) onDisableEditLineup(); }

    public void onEnableEditLineup()
    {
        editing = true;
        GamePlayScene.stopSimulationAndTriggerUIUpdate();
        UpdateUI();
    }

    public void onDisableEditLineup()
    {
        editing = false;
        UpdateUI();
    }
}
