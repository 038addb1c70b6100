using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The shop's packs: a surprise trait for coins. An opened pack that waits for its player keeps all others shut.</summary>
public sealed class AttributePackShopTab : ProjectBaseBehavior
{
    private const float ToRows = 10, RowGap = 10, Every = .25f, Side = 10;

    private readonly List<AttributePackLook.Row> rows = [];
    private Node column = null!;
    private double nextLook;

    public static AttributePackShopTab AddTo(Node panel) => panel.Add(new AttributePackShopTab { column = new Node("packs", panel) });

    /// <summary>A row takes taps when there is something to buy, or somebody to remind.</summary>
    public static bool Taps(bool offered, bool waiting) => offered || waiting;

    private void Build()
    {
        column.Clear();
        rows.Clear();
        (column.Anchor, column.Pivot, column.Position) = (new(.5f, 1), new(.5f, 1), new(0, -ToRows));
        column.Size = new(AttributePackLook.RowWidth, AttributePack.ALL.Count * (AttributePackLook.RowHeight + RowGap) - RowGap);
        column.Scale = new(MathF.Min(1, (Node.Width - 2 * Side) / AttributePackLook.RowWidth));
        foreach (var pack in AttributePack.ALL)
            rows.Add(AttributePackLook.MakeRow(column, pack, 0, rows.Count * (AttributePackLook.RowHeight + RowGap), AttributePackLook.RowWidth, () => Tapped(pack)));
        Look();
    }

    protected override void SizeChanged() => rows.Clear();

    protected override void LateStep()
    {
        if (rows.Count == 0) Build();
        else if (StageClock.RealTime >= nextLook) Look();
    }

    private void Look()
    {
        nextLook = StageClock.RealTime + Every;
        bool waiting = AttributePack.owed() != null;
        foreach (var row in rows)
        {
            row.Price.Interactable = row.Whole.Interactable = Taps(row.Pack.isOffered(), waiting);
            AttributePackLook.Afford(row, game.coinManager.coins);
        }
    }

    private void Tapped(AttributePack pack)
    {
        if (AttributePackOverlay.Open != null || AttributePackAskOverlay.Open != null) return;
        if (AttributePack.owed() != null) AttributePackOverlay.Remind(canvas);
        else if (pack.isOffered()) AttributePackAskOverlay.Show(canvas, pack, () => pack.buy(drawn => AttributePackOverlay.Show(GameManager.canvas, pack, drawn)));
    }
}
