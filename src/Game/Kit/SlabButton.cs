using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A coloured slab with a darker lip: raised at rest, sunk while it is pressed or disabled.</summary>
public sealed class SlabButton : Component
{
    public enum Size { Small = 0, Regular = 1, Large = 2 }

    /// <summary>The lip's share of the drawn height, when the picture has no lower border.</summary>
    public const float LipShare = 6 / 61f;

    public Sprite? restingSprite, sunkSprite;

    /// <summary>The slab is the foot of a tile, and sinks when that is pressed.</summary>
    public bool sinksWithTile;

    private Image? image;
    private bool sunk;
    private float appliedOffset;
    private Edges? basePadding;

    public static float Height(Size size) => size switch { Size.Small => 26, Size.Large => 40, _ => 30 };

    public static int FontSize(Size size) => size switch { Size.Small => 11, Size.Large => 16, _ => 13 };

    public static float MinWidth(Size size) => size switch { Size.Small => 80, Size.Large => 160, _ => 116 };

    public void Show(bool sink)
    {
        image ??= Node.Get<Image>();
        sunk = sink;
        if (image != null && (sunk ? sunkSprite : restingSprite) is { } sprite) image.Sprite = sprite;
        Refresh();
    }

    public void Refresh()
    {
        // The corners of the drawn slab grow with its height.
        if (image is { Sprite: { } face }) image.CornerScale = DrawnHeight() / face.NaturalSize.Y;
        if (Node.Get<LayoutGroup>() is { } group) { PadLayout(group); return; }
        float target = Lip() / 2 * (sunk ? -1 : 1);
        if (MathF.Abs(target - appliedOffset) < .01f) return;
        foreach (var child in Node.Children) child.Y += target - appliedOffset;
        appliedOffset = target;
    }

    public float Lip()
    {
        var measured = restingSprite ?? image?.Sprite;
        return image is { Form: ImageForm.NineSlice } && measured is { Border.bottom: > 0 }
            ? measured.Border.bottom * 100 / measured.PixelsPerUnit * image.CornerScale : DrawnHeight() * LipShare;
    }

    public float DrawnHeight()
    {
        float height = Node.Height;
        return image is { KeepAspect: true, Sprite.NaturalSize: { X: > 0 } natural } ? MathF.Min(height, Node.Width * natural.Y / natural.X) : height;
    }

    protected override void SwitchedOn() => Show(sunk);

    protected override void SizeChanged() { if (image != null) Refresh(); }

    private void PadLayout(LayoutGroup group)
    {
        float lip = MathF.Round(Lip(), MidpointRounding.ToEven);
        var plain = basePadding ??= group.Padding;
        var padded = plain with { top = plain.top + (sunk ? lip : 0), bottom = plain.bottom + (sunk ? 0 : lip) };
        if (group.Padding != padded) group.Padding = padded;
    }
}
