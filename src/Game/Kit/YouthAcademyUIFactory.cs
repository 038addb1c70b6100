using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What concerns a whole page, and builders for pages that are laid out by groups.</summary>
public static class YouthAcademyUIFactory
{
    public static readonly Color Background = Palette.Page, Panel = Palette.Sunk, Raised = Palette.Raised, Blue = Palette.Action,
        Danger = Color.Bytes(166, 38, 38);
    public static readonly Color Muted = VornColor.TEXT_FAINT.color, Green = VornColor.GREEN.color;

    public const float DesignWidth = 337, CanvasHeight = 600, CameraButton = 44, CameraButtonsLeft = 131.5f;

    public static void UseDesignCanvas(Canvas? canvas)
    {
        if (canvas == null) return;
        canvas.ReferenceSize = new(DesignWidth, CanvasHeight);
        canvas.Fit = CanvasFit.Match;
        canvas.Match = 1;
    }

    public static float ColumnWidth(float parentWidth) => parentWidth <= 1 ? DesignWidth : MathF.Min(parentWidth, DesignWidth);

    /// <summary>Keeps a page's root in a column of the design's width; true when that changed something.</summary>
    public static bool CapToDesignWidth(Node root)
    {
        float inset = root.Parent == null ? 0 : MathF.Max(0, (root.Parent.Width - DesignWidth) / 2);
        if (MathF.Abs(root.OffsetMin.X - inset) < .01f && MathF.Abs(root.OffsetMax.X + inset) < .01f) return false;
        root.OffsetMin = new(inset, root.OffsetMin.Y);
        root.OffsetMax = new(-inset, root.OffsetMax.Y);
        return true;
    }

    public static void ClearToPageColour(Color color) => Stage.ClearColor = color;

    /// <summary>One line: smaller as long as it can be read, then cut with "…".</summary>
    public static void FitLine(Label label, float width)
    {
        label.Wrap = false;
        label.FitTo(width);
    }

    /// <summary>The largest size at which a ground's name fits beside the camera buttons; at worst it takes two lines.</summary>
    public static void FitGroundName(Label label, float x, float groundWidth)
    {
        float room = groundWidth - CameraButtonsLeft - 6 - x;
        label.Wrap = false;
        foreach (int size in new[] { 18, 14, 12, 10 })
        {
            label.Size = size;
            if (label.TextWidth <= room) return;
        }
        label.Wrap = true;
        label.Node.Width = room;
    }

    public static Node Container(string name, Node parent, float height = -1)
    {
        var node = new Node(name, parent);
        if (height >= 0) node.Add(new LayoutItem { PreferredHeight = height, FlexibleWidth = 1 });
        return node;
    }

    public static Image Icon(string name, Node parent, string resource, float size, Color? tint = null)
    {
        var node = Container(name, parent);
        node.Size = new(size);
        node.Add(new LayoutItem { PreferredWidth = size, PreferredHeight = size });
        return node.Add(new Image { Sprite = Prefabs.loadSprite(resource), KeepAspect = true, Color = tint ?? Color.White, TakesTaps = false });
    }

    /// <summary>A bar filled to a share; returns the filled part.</summary>
    public static Image Progress(Node parent, float amount, float height = 8)
    {
        var bar = Container("progress", parent, height);
        bar.Add(new Image { Color = Palette.Raised, TakesTaps = false });
        var fill = new Node("fill", bar).Fill();
        fill.AnchorMax = new(Math.Clamp(amount, 0, 1), 1);
        fill.OffsetMin = fill.OffsetMax = default;
        return fill.Add(new Image { Color = Green, TakesTaps = false });
    }
}
