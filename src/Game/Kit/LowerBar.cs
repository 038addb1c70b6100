using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A page's lower bar: back at the left, the way on at the right. Its page implements the two button interfaces.</summary>
public static class LowerBar
{
    public const float Height = 52;

    /// <summary>The bar at the foot of a column; it slides up when its page opens.</summary>
    public static DefaultLowerDualButton Add(Node column, string next, string back = "Back", float backShare = .34f)
    {
        var node = new Node("lower_dual_buttons", column) { AnchorMin = default, AnchorMax = new(1, 0), Pivot = new(.5f, 0), Growth = new(0, Height), Position = default };
        var bar = new DefaultLowerDualButton();
        const float side = 10, gap = 8;
        float room = (column.Width > 0 ? column.Width : PopupWidth.Column) - 2 * side - gap, backWidth = MathF.Round(room * backShare);
        var backButton = SlabLayout.Create(node, "back_button", back, SlabButton.Size.Large, SlabLayout.Role.Back, null);
        var nextButton = SlabLayout.Create(node, "next_button", next, SlabButton.Size.Large, SlabLayout.Role.Go, null);
        SuperOverDraw.Place(backButton.Node, side, 4, backWidth, 40);
        SuperOverDraw.Place(nextButton.Node, side + backWidth + gap, 4, room - backWidth, 40);
        bar.nextText = nextButton.Node.Find<Label>(withOff: true)!;
        backButton.Click.Bind(bar, nameof(DefaultLowerDualButton.onClickBack));
        nextButton.Click.Bind(bar, nameof(DefaultLowerDualButton.onClickNext));
        return node.Add(bar);
    }
}

/// <summary>The common frame of a page: its canvas, and a column of at most the design's width in its middle.</summary>
public static class PageFrame
{
    public static (Node Root, Node Column) Build(string name, Color background)
    {
        var root = new Node(name);
        YouthAcademyUIFactory.UseDesignCanvas(root.Add<Canvas>());
        root.Growth = new(MathF.Round(Stage.AreaSize.X * 600 / Stage.AreaSize.Y), 600);
        Stage.ClearColor = background;
        var column = new Node("safe_area", root).Fill();
        column.Add<ColumnWidth>();
        YouthAcademyUIFactory.CapToDesignWidth(column);
        return (root, column);
    }

    /// <summary>Keeps a column in the middle of a window that changes its width.</summary>
    private sealed class ColumnWidth : Component
    {
        protected override void LateStep() => YouthAcademyUIFactory.CapToDesignWidth(Node);
    }
}
