using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The batters still to come, in their order, which the player changes by dragging: the one on top goes in next. A
/// row stands in BattingOrderPage.Row.cs.
/// </summary>
public sealed partial class BattingOrderPage : GameplayViewBaseBehavior, LiveChipCard.IPage, IRefreshesPlayerInPlace
{
    private const float RowHeight = 48, Gap = 4;

    /// <summary>Where an innings stood when a row was lifted.</summary>
    private readonly record struct Moment(Inning inning, int wickets, Batter bat1, Batter bat2)
    {
        public static Moment Of(Inning inning) => new(inning, inning.wickets, inning.bat1, inning.bat2);
    }

    private readonly Dictionary<Node, Batter> rows = [];
    private readonly AttributeStripHost strip = new();
    private Node content = null!;
    private DragToRepositionScrollView drag = null!;

    /// <summary>Names whom the rows show; none has them drawn anew.</summary>
    private string? drawn;

    /// <summary>Set while a row is held.</summary>
    private Moment? dragged;

    private static Inning? inning => MatchController.currentMatchController?.currentInning;

    public static BattingOrderPage Create(Node body)
    {
        var node = new Node("batting_order_page", body);
        var page = new BattingOrderPage { content = LiveChipCard.ScrollContent(node) };
        page.content.Add(new ColumnGroup { Spacing = Gap, StretchesWidth = true });
        page.content.Add<Fitter>();
        page.content.Add(new TListViewContent { clearOnStart = false });
        page.drag = node.Add(new DragToRepositionScrollView { onDragStarted = page.OnDragStarted, onReArrangeCallback = page.OnReordered });
        return node.Add(page);
    }

    public static List<Batter> ToCome(Inning inning) => inning.battingEleven.batters[Math.Min(inning.nextBatsman, inning.battingEleven.batters.Count)..];

    public float PreferredHeight(float width) => content.Height;

    public void Arrive() { }

    public override void UpdateUI()
    {
        if (inning is not { } now || dragged != null) return;
        var left = ToCome(now);
        string key = string.Join("|", left.Select(batter => batter.batsman.name));
        if (key == drawn) return;
        Draw(now, left);
        drawn = key;
    }

    /// <summary>A trait was bought or removed.</summary>
    public void refreshPlayer(Player player) => Redraw();

    private void Redraw()
    {
        drawn = null;
        UpdateUI();
    }

    private void Draw(Inning now, List<Batter> left)
    {
        var dropped = drag.dropped != null && rows.TryGetValue(drag.dropped.Node, out var moved) ? moved : null;
        bool hadStrip = strip.card != null;
        strip.Drop();
        rows.Clear();
        content.Clear();

        int first = now.battingEleven.batters.Count - left.Count;
        for (int i = 0; i < left.Count; i++)
        {
            left[i].batsman.markBattingPosition(first + i);
            var row = MakeRow(left[i], isNext: i == 0);
            rows[row] = left[i];
            // The drop settles on the row that now stands for the batter.
            if (left[i] == dropped) drag.redrawnAs = row.Get<DragToRepositionScrollViewItem>();
        }
        if (left.Count == 0) EmptyListCard.Show(content, "player_icons/bat", "The last pair are in", "Everyone else has batted.");
        if (hadStrip && strip.card == null) AttributeStrip.Close();
        Layout.Settle(content);
    }

    // ---- dragging ---------------------------------------------------------------------------------------------

    private void OnDragStarted()
    {
        ListGlide.Land(content);
        CloseBadge();
        if (inning is { } now) dragged ??= Moment.Of(now);
        GamePlayScene.stopSimulationAndTriggerUIUpdate();
    }

    private void OnReordered()
    {
        if (rows.Keys.Any(row => row.Parent != content)) return;
        var before = dragged;
        dragged = null;
        if (inning is not { } now) return;
        // Another wicket or a new innings meanwhile: the order dragged is no longer the one to come.
        if (before == Moment.Of(now))
        {
            List<Batter> order = [.. content.Children.Where(row => row.On && rows.ContainsKey(row)).Select(row => rows[row])];
            int first = now.battingEleven.batters.Count - order.Count;
            for (int i = 0; i < order.Count; i++) now.battingEleven[first + i] = order[i];
            SaveGameCheckpoint.yesPleaseSave = true;
        }
        Redraw();
        canvas.Find<GamePlayViewSwitcher>()?.refreshChips(true);
    }

    // ---- life ---------------------------------------------------------------------------------------------------

    protected override void LateStep()
    {
        // The row in hand keeps the width that it has in the list.
        foreach (var row in rows.Keys)
            if (row.Get<LayoutItem>() is { } item && MathF.Abs(item.PreferredWidth - content.Width) > .5f) item.PreferredWidth = content.Width;
    }

    protected override void SwitchedOff() => strip.Shut();

    protected override void Destroyed()
    {
        foreach (var row in rows.Keys)
            if (row.Exists && !row.IsBelow(Node)) row.Destroy();
    }
}
