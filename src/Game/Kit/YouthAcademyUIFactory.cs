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

    /// <summary>Fits a panel to the safe area's sides and top, and to the page's lower edge.</summary>
    public static void FitSafeArea(Node panel, Rect safe)
    {
        float w = MathF.Max(1, Stage.AreaSize.X), h = MathF.Max(1, Stage.AreaSize.Y);
        panel.AnchorMin = new(safe.x / w, 0);
        panel.AnchorMax = new(safe.Right / w, safe.Top / h);
        panel.OffsetMin = panel.OffsetMax = default;
    }

    public static void ClearToPageColour(Color color) => Stage.ClearColor = color;

    public static Image PageBackdrop(Node canvas, Color color)
    {
        var image = new Node("Page backdrop", canvas).Fill().Add(new Image { Color = color });
        image.Node.MoveFirst();
        return image;
    }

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

    public static Node Vertical(string name, Node parent, float height, Color color, float innerMargin = 12, float spacing = 8)
    {
        var node = Container(name, parent, height);
        node.Add(new Image { Color = color });
        node.Add(new ColumnGroup { Padding = Edges.All(innerMargin), Spacing = spacing, StretchesWidth = true });
        return node;
    }

    public static Node Row(string name, Node parent, float height, float spacing = 8, Align alignment = Align.MiddleLeft)
    {
        var node = Container(name, parent, height);
        node.Add(new RowGroup { Spacing = spacing, Align = alignment, SizesWidth = false, StretchesHeight = true });
        return node;
    }

    public static Label Label(string name, Node parent, string value, int size, Color color, float width = -1, Align alignment = Align.MiddleLeft, bool bold = false)
    {
        var node = Container(name, parent);
        var label = node.Add(new Label { Text = value, Size = size, Color = color, Align = alignment, Bold = bold, CutBelow = true, Wrap = true, TakesTaps = false });
        node.Add(new LayoutItem { PreferredWidth = width, FlexibleWidth = width < 0 ? 1 : 0, PreferredHeight = MathF.Max(size + 4, 16) });
        if (parent.Get<LayoutGroup>() == null) node.Fill();
        return label;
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

    public static Button TiltButton(Node parent, string text, float width, Action action, Color? color = null, SlabButton.Size size = SlabButton.Size.Regular)
    {
        var node = Prefabs.load(Prefabs.TILT_BUTTON, parent);
        node.name = text.ToLowerInvariant().Replace(' ', '_');
        var button = node.Get<Button>()!;
        button.Click.RemoveListeners();
        button.OnClick(action);
        if (node.Get<Image>() is { } face) face.Color = color ?? Palette.Action;
        if (node.Find<Label>(withOff: true) is { } label) { label.Text = text; label.Size = SlabButton.FontSize(size); label.Bold = false; }
        var item = node.FindOrAdd<LayoutItem>();
        item.PreferredWidth = MathF.Max(width, SlabButton.MinWidth(size));
        item.PreferredHeight = SlabButton.Height(size);
        item.FlexibleWidth = 0;
        return button;
    }
}
