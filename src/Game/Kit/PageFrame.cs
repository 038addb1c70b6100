using Kestova.Engine;

namespace Kestova.Screens;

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
