using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A page's lower bar: back at the left, the way on at the right. Its page implements the two button interfaces.</summary>
public static class LowerBar
{
    public const float Height = 52;

    /// <summary>The bar at the foot of a column. Where it is to slide up when its page opens, add a <see cref="TBottonSlideUp"/>.</summary>
    public static DefaultLowerDualButton Add(Node column, string next, string back = "Back", float backShare = .34f)
    {
        var node = new Node("lower_dual_buttons", column) { AnchorMin = default, AnchorMax = new(1, 0), Pivot = new(.5f, 0), Growth = new(0, Height), Position = default };
        var bar = new DefaultLowerDualButton();
        const float side = 10, gap = 8, room = PopupWidth.Column - 2 * side - gap;
        float middle = (side + room * backShare + gap / 2) / PopupWidth.Column;
        var backButton = SlabLayout.Create(node, "back_button", back, SlabButton.Size.Large, SlabLayout.Role.Back, null);
        var nextButton = SlabLayout.Create(node, "next_button", next, SlabButton.Size.Large, SlabLayout.Role.Go, null);
        Between(backButton.Node, 0, middle, side, gap / 2);
        Between(nextButton.Node, middle, 1, gap / 2, side);
        bar.nextText = nextButton.Node.Find<Label>(withOff: true)!;
        backButton.Click.Bind(bar, nameof(DefaultLowerDualButton.onClickBack));
        nextButton.Click.Bind(bar, nameof(DefaultLowerDualButton.onClickNext));
        return node.Add(bar);

        static void Between(Node button, float from, float to, float left, float right)
        {
            (button.AnchorMin, button.AnchorMax) = (new(from, 1), new(to, 1));
            (button.OffsetMin, button.OffsetMax) = (new(left, -44), new(-right, -4));
        }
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
