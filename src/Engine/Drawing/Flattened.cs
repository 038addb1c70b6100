using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// For a pile of images that lie in one frame, such as a face: once they rest they are drawn as one
/// picture, which all nodes with the same pile share. What fades or moves is drawn layer by layer.
/// </summary>
public sealed class Flattened : Component
{
    private const int MOST = 400;

    /// <summary>All that the pile looks like: what it shows, and how.</summary>
    private sealed class Look : IEquatable<Look>
    {
        public readonly List<object?> Things = [];
        public readonly List<float> Numbers = [];

        public void Clear() { Things.Clear(); Numbers.Clear(); }

        public Look Copy() { var copy = new Look(); copy.Things.AddRange(Things); copy.Numbers.AddRange(Numbers); return copy; }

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

    private sealed class Picture { public required SKImage Image; public int Used; }

    [NotCopied] private static readonly Dictionary<Look, Picture> pictures = [];
    [NotCopied] private static readonly Look scratch = new();
    private int lastHash, lastFrame;

    /// <summary>Lets go of all pictures; they are made again when they are next shown.</summary>
    public static void Forget() => pictures.Clear();

    /// <summary>False when the pile has to be drawn layer by layer.</summary>
    internal bool Draw(Painter painter)
    {
        var canvas = painter.Canvas;
        var matrix = canvas.TotalMatrix;
        var rect = Node.Rect;
        if (matrix.SkewX != 0 || rect.width <= 0 || rect.height <= 0 || canvas.QuickReject(new SKRect(rect.x, rect.y, rect.Right, rect.Top))) return false;
        float scale = painter.PixelsPerUnit;
        int width = (int)MathF.Ceiling(rect.width * scale), height = (int)MathF.Ceiling(rect.height * scale);
        scratch.Clear();
        scratch.Numbers.Add(rect.width * scale);
        scratch.Numbers.Add(rect.height * scale);
        if (!Read(Node, scratch)) return false;
        if (!pictures.TryGetValue(scratch, out var picture))
        {
            // A pile that changes each frame isn't worth a picture.
            int hash = scratch.GetHashCode();
            bool rests = hash == lastHash && lastFrame < StageClock.Frame;
            (lastHash, lastFrame) = (hash, StageClock.Frame);
            if (!rests) return false;
            if (pictures.Count >= MOST)
                foreach (var old in pictures.OrderBy(pair => pair.Value.Used).Take(MOST / 2).ToArray()) pictures.Remove(old.Key);
            pictures[scratch.Copy()] = picture = new() { Image = painter.Picture(Node, width, height, scale) };
        }
        picture.Used = StageClock.Frame;
        canvas.Save();
        canvas.Scale(1, -1);
        // The picture begins in the lower left corner and reaches up to a pixel beyond the rectangle.
        canvas.DrawImage(picture.Image, new SKRect(rect.x, -rect.y - height / scale, rect.x + width / scale, -rect.y), new SKSamplingOptions(SKFilterMode.Linear));
        canvas.Restore();
        return true;
    }

    private static bool Read(Node node, Look look)
    {
        foreach (var component in node.components)
            switch (component)
            {
                case Graphic { Enabled: false }: break;
                case Image image:
                    look.Things.Add(image.Sprite);
                    look.Things.Add(image.Material);
                    look.Numbers.Add(image.Material?.Version ?? 0);
                    Add(look, image.Color * image.Tint);
                    look.Numbers.Add(image.DrawOpacity);
                    look.Numbers.Add((int)image.Form + (image.KeepAspect ? 16 : 0));
                    look.Numbers.Add(image.Share);
                    break;
                case Graphic or RectClip or FadeGroup { Opacity: not 1 }: return false;
                case PictureMask mask: look.Numbers.Add(mask.Enabled ? 1 : 2); break;
            }
        foreach (var child in node.children)
        {
            if (!child.On) continue;
            if (child.Turn != 0) return false;
            var box = child.ToParent;
            look.Things.Add(child.name);
            look.Numbers.Add(box.M11); look.Numbers.Add(box.M22); look.Numbers.Add(box.M31); look.Numbers.Add(box.M32);
            look.Numbers.Add(child.Width); look.Numbers.Add(child.Height);
            if (!Read(child, look)) return false;
        }
        return true;
    }

    private static void Add(Look look, Color color) { look.Numbers.Add(color.r); look.Numbers.Add(color.g); look.Numbers.Add(color.b); look.Numbers.Add(color.a); }
}
