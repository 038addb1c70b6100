using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// For a branch that mostly rests, such as a face, a card or a row: while nothing in it changes it is copied as one
/// picture, also when it moves as a whole. Branches that look the same share their picture. It is drawn piece by
/// piece while it grows or turns or (unless told) fades, and as long as it holds what can't be copied: pens, meshes, and lights that
/// need the picture below them.
/// </summary>
public sealed class Flattened : Component
{
    /// <summary>Larger branches are drawn piece by piece.</summary>
    private const int LONGEST_SIDE = 4096;

    /// <summary>Everything that a branch looks like, but for its place.</summary>
    internal sealed class Look : IEquatable<Look>
    {
        public readonly List<object?> Things = [];
        public readonly List<float> Numbers = [];

        /// <summary>Some things are nodes of a page, and nobody else can look like them.</summary>
        public bool IsOfPage;

        public void Clear() { Things.Clear(); Numbers.Clear(); IsOfPage = false; }

        public Look Copy() { var copy = new Look { IsOfPage = IsOfPage }; copy.Things.AddRange(Things); copy.Numbers.AddRange(Numbers); return copy; }

        public void Add(Color color) { Numbers.Add(color.r); Numbers.Add(color.g); Numbers.Add(color.b); Numbers.Add(color.a); }

        public void Add(Rect rect) { Numbers.Add(rect.x); Numbers.Add(rect.y); Numbers.Add(rect.width); Numbers.Add(rect.height); }

        public bool Equals(Look? other) => other != null && CollectionsMarshal.AsSpan(Numbers).SequenceEqual(CollectionsMarshal.AsSpan(other.Numbers))
            && CollectionsMarshal.AsSpan(Things).SequenceEqual(CollectionsMarshal.AsSpan(other.Things));

        public override bool Equals(object? other) => Equals(other as Look);

        public override int GetHashCode()
        {
            var hash = new HashCode();
            foreach (var thing in Things) hash.Add(thing == null ? 0 : System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(thing));
            hash.AddBytes(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(Numbers)));
            return hash.ToHashCode();
        }
    }

    /// <summary>The ink as it lies when the pivot is in a pixel's corner, or that part of a pixel beside it.</summary>
    private sealed record Picture(SKRectI Ink, (float X, float Y) Within, KeptPixels? Pixels);

    private static readonly Dictionary<Look, Picture> pictures = [];
    private static readonly Look scratch = new();
    private static int measured, measuredIn;

    [NotCopied] private Picture? shown;
    private bool isStill;
    private int hash, readAt, inputs, since;
    private (float, float, float, float, Vector2) shape;
    private (float X, float Y) lastWithin;

    /// <summary>Lets go of all pictures; they are made again when they are next shown.</summary>
    public static void Forget() { pictures.Clear(); KeptPixels.Forget(); TonedPictures.Forget(); }

    internal static void PageGone() { KeptPixels.PageGone(); TonedPictures.Forget(); DropEmpty(); }

    /// <summary>A new picture begins.</summary>
    internal static void Tidy() { if (KeptPixels.Tidy()) DropEmpty(); }

    private static void DropEmpty()
    {
        foreach (var (look, picture) in pictures)
            if (picture.Pixels is not { Exists: true }) pictures.Remove(look);
    }

    /// <summary>Fades as the one picture that it is, where groups above it fade; else the lower layers of a face shine through the upper ones.</summary>
    public bool FadesWhole;

    /// <summary>False when the branch has to be drawn piece by piece.</summary>
    internal bool Draw(Painter painter, float opacity)
    {
        var canvas = painter.Canvas;
        var at = canvas.TotalMatrix;
        LookForChanges(at);
        if (!isStill) return false;
        float left = MathF.Floor(at.TransX), top = MathF.Floor(at.TransY);
        (float X, float Y) within = (at.TransX - left, at.TransY - top);
        bool lies = within == lastWithin;
        lastWithin = within;
        var visible = canvas.DeviceClipBounds;
        if (shown != null && !Shows(shown)) return true;
        // While it moves, a picture that was made a part of a pixel away will do.
        if (shown?.Pixels is not { Exists: true } || lies && shown.Within != within)
        {
            Describe(at);
            scratch.Numbers.Add(within.X); scratch.Numbers.Add(within.Y);
            if (pictures.TryGetValue(scratch, out var known) && known.Pixels is { Exists: true }) shown = known;
            // One that changes each frame isn't worth a picture.
            else if (since >= StageClock.Frame) { if (shown?.Pixels is not { Exists: true }) return false; }
            else if (!Make(painter, at, within)) return false;
            if (!Shows(shown!)) return true;
        }
        shown!.Pixels!.Draw(canvas, left + shown.Ink.Left + within.X - shown.Within.X, top + shown.Ink.Top + within.Y - shown.Within.Y, opacity);
        return true;

        bool Shows(Picture picture) => Reaches(picture.Ink, (int)left, (int)top, visible);
    }

    /// <summary>Whether the ink, or the pixel beside it into which it may be pushed, lies in what is drawn.</summary>
    private static bool Reaches(SKRectI ink, int left, int top, SKRectI visible) =>
        SKRectI.Create(ink.Left + left - 1, ink.Top + top - 1, ink.Width + 2, ink.Height + 2).IntersectsWith(visible);

    private void LookForChanges(SKMatrix at)
    {
        // A branch that fills its parent marks no change when that one grows.
        var now = (at.ScaleX, at.SkewX, at.SkewY, at.ScaleY, Node.Size);
        if (now == shape && inputs == Material.InputChanges && !Node.LooksNewSince(readAt)) return;
        (shape, inputs, readAt) = (now, Material.InputChanges, Stage.Pictures);
        int before = hash;
        isStill = Describe(at);
        hash = isStill ? scratch.GetHashCode() : 0;
        if (hash != before) (shown, since) = (null, StageClock.Frame);
    }

    private bool Describe(SKMatrix at)
    {
        scratch.Clear();
        scratch.Numbers.Add(at.ScaleX); scratch.Numbers.Add(at.SkewX); scratch.Numbers.Add(at.SkewY); scratch.Numbers.Add(at.ScaleY);
        return Read(Node, scratch);
    }

    /// <summary>Draws the branch apart, or only measures it while it is out of sight. False: piece by piece, for now.</summary>
    private bool Make(Painter painter, SKMatrix at, (float X, float Y) within)
    {
        const int MEASURED_AT_ONCE = 8, FRAMES_TO_NEXT_TRY = 60;
        var r = Node.Rect;
        var visible = painter.Canvas.DeviceClipBounds;
        var around = at.MapRect(new SKRect(r.x - r.width, r.y - r.height, r.Right + r.width, r.Top + r.height));
        bool isFar = !around.IntersectsWith(visible);
        if (measuredIn != Stage.Pictures) (measuredIn, measured) = (Stage.Pictures, 0);
        if (isFar && measured++ >= MEASURED_AT_ONCE) return false;
        var corner = new SKPointI((int)MathF.Floor(at.TransX), (int)MathF.Floor(at.TransY));
        (at.TransX, at.TransY) = within;
        using var drawn = painter.Record(Node, at);
        var ink = SKRectI.Ceiling(drawn.CullRect, outwards: true);
        isStill = ink.Width <= LONGEST_SIDE && ink.Height <= LONGEST_SIDE;
        if (!isStill) return false;
        shown = new(ink, within, null);
        if (!Reaches(ink, corner.X, corner.Y, visible)) return true;
        using var surface = SKSurface.Create(Painter.Info(Math.Max(1, ink.Width), Math.Max(1, ink.Height)));
        surface.Canvas.Translate(-ink.Left, -ink.Top);
        surface.Canvas.DrawPicture(drawn);
        if (KeptPixels.Keep(surface.Snapshot(), scratch.IsOfPage) is not { } pixels) { (shown, since) = (null, StageClock.Frame + FRAMES_TO_NEXT_TRY); return false; }
        pictures[scratch.Copy()] = shown = new(ink, within, pixels);
        return true;
    }

    private static bool Read(Node node, Look look)
    {
        look.Add(node.Rect);
        for (int i = 0; i < node.components.Count; i++)
        {
            var component = node.components[i];
            if (!component.Enabled) continue;
            switch (component)
            {
                case Graphic graphic:
                    if (!graphic.IsStill || graphic.Clip != null || graphic.Material is { NeedsBelow: true }) return false;
                    look.Things.Add(graphic.Material);
                    look.Numbers.Add(graphic.Material?.InputsSeen ?? 0);
                    look.Add(graphic.Color * graphic.Tint);
                    look.Numbers.Add(graphic.DrawOpacity);
                    graphic.Describe(look);
                    break;
                case FadeGroup group: look.Numbers.Add(group.IgnoresAbove ? -1 - group.Opacity : group.Opacity); break;
                case RectClip clip: look.Add(clip.Window); look.Numbers.Add(clip.Softness.X); look.Numbers.Add(clip.Softness.Y); break;
                case PictureMask mask: look.Numbers.Add(mask.ShowsPicture ? 1 : 2); break;
                case BehindCopies copies:
                    look.Add(copies.Color);
                    foreach (var offset in copies.Offsets) { look.Numbers.Add(offset.X); look.Numbers.Add(offset.Y); }
                    break;
            }
        }
        for (int i = 0; i < node.children.Count; i++)
        {
            var child = node.children[i];
            if (!child.On) continue;
            var box = child.ToParent;
            look.Numbers.Add(box.M11); look.Numbers.Add(box.M12); look.Numbers.Add(box.M21); look.Numbers.Add(box.M22);
            look.Numbers.Add(box.M31); look.Numbers.Add(box.M32);
            if (!Read(child, look)) return false;
        }
        return true;
    }
}
