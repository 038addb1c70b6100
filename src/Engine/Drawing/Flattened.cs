using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// For a branch that mostly rests, such as a face, a card or a row: while nothing in it changes it is copied as one
/// picture, also when it moves as a whole. Branches that look the same share their picture. It is drawn piece by
/// piece while it fades, grows or turns, and as long as it holds what can't be copied: pens, meshes, and lights that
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

        public void Clear() { Things.Clear(); Numbers.Clear(); }

        public Look Copy() { var copy = new Look(); copy.Things.AddRange(Things); copy.Numbers.AddRange(Numbers); return copy; }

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

    /// <summary>X and Y lead from the pixel in which the branch's pivot lies to the picture's upper left corner.</summary>
    private sealed record Picture(KeptPixels? Pixels, int X, int Y, (float X, float Y) Within);

    [NotCopied] private static readonly Dictionary<Look, Picture> pictures = [];
    [NotCopied] private static readonly Look scratch = new();
    [NotCopied] private Picture? shown;
    private int lastHash, lastFrame;
    private (float X, float Y) lastWithin;

    /// <summary>Lets go of all pictures; they are made again when they are next shown.</summary>
    public static void Forget() { pictures.Clear(); KeptPixels.Forget(); }

    /// <summary>False when the branch has to be drawn piece by piece.</summary>
    internal bool Draw(Painter painter)
    {
        var canvas = painter.Canvas;
        var at = canvas.TotalMatrix;
        scratch.Clear();
        scratch.Numbers.Add(at.ScaleX); scratch.Numbers.Add(at.SkewX); scratch.Numbers.Add(at.SkewY); scratch.Numbers.Add(at.ScaleY);
        if (!Read(Node, scratch)) return false;
        int hash = scratch.GetHashCode();
        bool isSame = hash == lastHash && lastFrame < StageClock.Frame;
        (float left, float top) = (MathF.Floor(at.TransX), MathF.Floor(at.TransY));
        var within = (at.TransX - left, at.TransY - top);
        bool lies = within == lastWithin;
        if (hash != lastHash || shown is { Pixels.Exists: false }) shown = null;
        (lastHash, lastFrame, lastWithin) = (hash, StageClock.Frame, within);
        // While it moves, a picture that was made a part of a pixel away will do.
        if (shown == null || lies && shown.Within != within)
        {
            scratch.Numbers.Add(within.Item1); scratch.Numbers.Add(within.Item2);
            if (pictures.TryGetValue(scratch, out var known) && known.Pixels is not { Exists: false }) shown = known;
            // One that changes each frame isn't worth a picture.
            else if (!isSame) { if (shown == null) return false; }
            else shown = pictures[scratch.Copy()] = Make(painter, at, within);
        }
        if (shown.Pixels == null) return false;
        shown.Pixels.Draw(canvas, left + shown.X + within.Item1 - shown.Within.X, top + shown.Y + within.Item2 - shown.Within.Y);
        return true;
    }

    private Picture Make(Painter painter, SKMatrix at, (float X, float Y) within)
    {
        if (pictures.Count > 1000)
            foreach (var old in pictures.Where(pair => pair.Value.Pixels is not { Exists: true }).ToArray()) pictures.Remove(old.Key);
        (at.TransX, at.TransY) = within;
        using var drawn = painter.Record(Node, at);
        var ink = SKRectI.Ceiling(drawn.CullRect, outwards: true);
        if (ink.Width > LONGEST_SIDE || ink.Height > LONGEST_SIDE) return new(null, 0, 0, within);
        using var surface = SKSurface.Create(Painter.Info(Math.Max(1, ink.Width), Math.Max(1, ink.Height)));
        surface.Canvas.Translate(-ink.Left, -ink.Top);
        surface.Canvas.DrawPicture(drawn);
        return new(KeptPixels.Keep(surface.Snapshot()), ink.Left, ink.Top, within);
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
                    if (!graphic.IsStill || graphic.Material is { NeedsBelow: true }) return false;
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
