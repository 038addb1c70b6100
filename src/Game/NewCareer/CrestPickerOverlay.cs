/*
 * Opens a popup with a grid of all crests over a dimmed canvas. Show creates the node and gives
 * MakePanel a callback that builds the panel from the canvas width. A tapped tile closes the popup
 * and hands its index on through Leave, while Cancel leaves without one. The popup keeps no choice
 * itself; the chosen index only marks a tile.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>All crests at once.</summary>
public sealed class CrestPickerOverlay : Overlay
{
    private const float PanelMax = 309, Side = 14, Pad = 12, PadTop = 16, PadBottom = 18, Title = 22, TitleGap = 12, Gap = 6, CloseGap = 16, TileArt = .8f;
    private const int Columns = 6;

    private Button close = null!;

    /// <param name="chosen">Index of the crest now worn; -1 for none.</param>
    /// <param name="onPick">Gets the index of the crest that was tapped.</param>
    public static CrestPickerOverlay Show(Node canvas, int chosen, Action<int> onPick)
    {
        var node = SuperOverDraw.Stretch(SuperOverDraw.Rect("crest_picker", canvas));
        node.Add(new Image { Color = SuperOverDraw.Dim });
        var popup = node.Add<CrestPickerOverlay>();
        // A canvas without a width yet falls back to the usual popup column.
        popup.MakePanel(() => popup.BuildPanel(canvas.Width > 0 ? canvas.Width : PopupWidth.Column, chosen, onPick));
        return popup;
    }

    private void BuildPanel(float canvasWidth, int chosen, Action<int> onPick)
    {
        // A canvas of 390 would allow 362, so the cap of 309 holds: inner is 285 and a tile (285 -
        // 30) / 6 = 42.5.
        float width = MathF.Min(canvasWidth - 2 * Side, PanelMax), inner = width - 2 * Pad, tile = (inner - (Columns - 1) * Gap) / Columns, top = PadTop + Title + TitleGap;
        var panel = SuperOverDraw.Rect(PopupEntrance.PanelName, Node);
        panel.Add(new RoundedBox { Radius = 10, Color = SuperOverDraw.PanelFill, TakesTaps = true });
        title = SuperOverDraw.Label("title", panel, "Pick a crest", 18, SuperOverDraw.Won, Align.MiddleCentre);
        SuperOverDraw.Place(title.Node, Pad, PadTop, inner, Title);
        var crests = TeamName.getAllTeamNames();
        for (int i = 0; i < crests.Count; i++)
        {
            // Copied so that each handler keeps its own index after the loop has moved on.
            int index = i;
            // Column from the remainder, row from the quotient: crest 8 stands in column 2 of row
            // 1, both counted from 0.
            var fill = SuperOverDraw.Fill("crest " + crests[i].postfix, panel, ChosenLook.Fill(i == chosen), Pad + (tile + Gap) * (i % Columns), top + (tile + Gap) * (i / Columns), tile, tile);
            SuperOverDraw.Pressable(fill, .83f).OnClick(() => Close(() => onPick(index)));
            var art = SuperOverDraw.Picture("crest", fill.Node, Prefabs.loadSprite(crests[i].spriteName));
            SuperOverDraw.Place(art.Node, tile * (1 - TileArt) / 2, tile * (1 - TileArt) / 2, tile * TileArt, tile * TileArt);
            ChosenLook.Paint(fill, i == chosen);
        }
        // Rounds up, so a last row that is only partly filled still gets its height: 20 crests
        // make 4 rows.
        int rows = (crests.Count + Columns - 1) / Columns;
        float y = top + tile * rows + Gap * (rows - 1) + CloseGap, high = SlabButton.Height(SlabButton.Size.Large);
        close = SlabLayout.Create(panel, "close", "Cancel", SlabButton.Size.Large, SlabLayout.Role.Go, () => Close(null));
        float slab = MathF.Min(inner, close.Node.Width);
        SuperOverDraw.Place(close.Node, Pad + (inner - slab) / 2, y, slab, high);
        panel.Anchor = panel.Pivot = new(.5f);
        // The height follows from where the button ends, so the panel can be sized only after the
        // rows are counted.
        panel.Size = new(width, y + high + PadBottom);
        panel.Position = default;
    }

    protected override void Started() => PopupEntrance.Attach(Node);

    /// <summary>
    /// The back key acts as the Cancel button, but only while that exists and can be pressed;
    /// otherwise there is no way out to offer.
    /// </summary>
    public override Button? AndroidBackWayOut() => close is { Exists: true, Interactable: true } ? close : null;

    public void Close(Action? then) => Leave(then);
}
