using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// The rectangle: two anchors in the parent's unit square, a pivot in its own, and the pivot's place
/// from the anchor point. y grows up; the local frame has its origin in the pivot.
/// </summary>
public sealed partial class Node
{
    private Vector2 anchorMin = new(.5f), anchorMax = new(.5f), pivot = new(.5f), position, growth = new(100);
    private Vector2 scale = Vector2.One;
    private float turn;
    internal Vector2 toldSize = new(float.NaN);

    public Vector2 AnchorMin { get => anchorMin; set => Change(ref anchorMin, value); }

    public Vector2 AnchorMax { get => anchorMax; set => Change(ref anchorMax, value); }

    /// <summary>Both anchors at once.</summary>
    public Vector2 Anchor { set { Change(ref anchorMin, value); Change(ref anchorMax, value); } }

    /// <summary>Moving the pivot keeps position and size, so the rectangle shifts; see <see cref="MovePivot"/>.</summary>
    public Vector2 Pivot { get => pivot; set => Change(ref pivot, value); }

    /// <summary>The pivot's place from the anchor point (between the anchors, at the pivot's share).</summary>
    public Vector2 Position { get => position; set => Move(ref position, value); }

    public float X { get => position.X; set => Position = new(value, position.Y); }

    public float Y { get => position.Y; set => Position = new(position.X, value); }

    /// <summary>What the size has beyond the part that the anchors span; the size itself where they coincide.</summary>
    public Vector2 Growth { get => growth; set => Change(ref growth, value); }

    public Vector2 Size { get => growth + Span; set => Growth = value - Span; }

    public float Width { get => Size.X; set => Growth = new(value - Span.X, growth.Y); }

    public float Height { get => Size.Y; set => Growth = new(growth.X, value - Span.Y); }

    /// <summary>The lower left corner, from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => position - growth * pivot;
        set { var max = OffsetMax; SetOffsets(value, max); }
    }

    /// <summary>The upper right corner, from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => position + growth * (Vector2.One - pivot);
        set { var min = OffsetMin; SetOffsets(min, value); }
    }

    public Vector2 Scale { get => scale; set => Move(ref scale, value); }

    /// <summary>Turn about the pivot in degrees, anticlockwise.</summary>
    public float Turn
    {
        get => turn;
        set { if (turn == value || !Exists) return; turn = value; PlaceChanged(); }
    }

    /// <summary>The rectangle in the local frame: its origin is the pivot.</summary>
    public Rect Rect { get { var size = Size; return new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y); } }

    private Vector2 Span => anchorMin == anchorMax || Parent == null ? Vector2.Zero : (anchorMax - anchorMin) * Parent.Size;

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        Change(ref growth, max - min);
        Move(ref position, min + growth * pivot);
    }

    private void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value || !Exists) return;
        field = value;
        LayoutChanged();
        if (OnInTree && !Stage.Settling) TellSize();
    }

    private void Move(ref Vector2 field, Vector2 value)
    {
        if (field == value || !Exists) return;
        field = value;
        PlaceChanged();
    }

    /// <summary>What moves, grows or turns as a whole looks the same in its own frame. Groups put their children back.</summary>
    private void PlaceChanged() { if (Parent == null || Parent.Get<LayoutGroup>() != null) LayoutChanged(); else Parent.LookChanged(); }

    /// <summary>Tells the components if the size differs from the one that they last heard of.</summary>
    internal void TellSize()
    {
        var size = Size;
        if (size == toldSize) return;
        toldSize = size;
        for (int i = 0; i < components.Count; i++) components[i].TellSize();
    }

    // ---- placing ----------------------------------------------------------------------------

    /// <summary>Kit frame: x and y from the parent's top left corner, y down, pivot in the middle.</summary>
    public Node Place(float x, float y, float width, float height)
    {
        Anchor = new(0, 1);
        Pivot = new(.5f);
        Growth = new(width, height);
        Position = new(x + width / 2, -(y + height / 2));
        return this;
    }

    /// <summary>Kit frame with the pivot in the node's own top left corner.</summary>
    public Node PlaceFromCorner(float x, float y, float width, float height)
    {
        Anchor = new(0, 1);
        Pivot = new(0, 1);
        Growth = new(width, height);
        Position = new(x, -y);
        return this;
    }

    /// <summary>Fills the parent, with a distance to each of its sides.</summary>
    public Node Fill(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SetOffsets(new(left, bottom), new(-right, -top));
        return this;
    }

    /// <summary>Moves the pivot and leaves the rectangle where it is on screen, turned and scaled ones included.</summary>
    public void MovePivot(Vector2 to)
    {
        var shift = to - pivot;
        var onParent = Vector2.TransformNormal(shift * Size, LocalLinear);
        // Where the anchors lie apart, the anchor point moves with the pivot.
        var anchorPoint = shift * Span;
        Pivot = to;
        Position += onParent - anchorPoint;
    }

    // ---- frames -----------------------------------------------------------------------------

    private Matrix3x2 LocalLinear => Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(turn * MathF.PI / 180);

    /// <summary>From the local frame to the parent's local frame.</summary>
    public Matrix3x2 ToParent
    {
        get
        {
            var place = position;
            if (Parent != null)
            {
                var size = Parent.Size;
                place += (anchorMin + (anchorMax - anchorMin) * pivot - Parent.pivot) * size;
            }
            if (turn == 0) return new Matrix3x2(scale.X, 0, 0, scale.Y, place.X, place.Y);
            var linear = LocalLinear;
            linear.Translation = place;
            return linear;
        }
    }

    /// <summary>From the local frame to the world: px from the lower left corner of the game area.</summary>
    public Matrix3x2 ToWorld
    {
        get
        {
            var matrix = ToParent;
            for (var above = Parent; above != null; above = above.Parent) matrix *= above.ToParent;
            return matrix;
        }
    }

    public Vector2 WorldPoint(Vector2 local) => Vector2.Transform(local, ToWorld);

    /// <summary>A world point in the local frame; none where the node is squeezed to nothing.</summary>
    public Vector2? LocalPoint(Vector2 world) =>
        Matrix3x2.Invert(ToWorld, out var back) ? Vector2.Transform(world, back) : null;

    /// <summary>A point of this node's frame in another's.</summary>
    public Vector2 PointIn(Node other, Vector2 local) => other.LocalPoint(WorldPoint(local)) ?? Vector2.Zero;

    /// <summary>0 bottom left, 1 top left, 2 top right, 3 bottom right.</summary>
    public Vector2[] WorldCorners()
    {
        var r = Rect;
        var m = ToWorld;
        return
        [
            Vector2.Transform(new(r.x, r.y), m), Vector2.Transform(new(r.x, r.Top), m),
            Vector2.Transform(new(r.Right, r.Top), m), Vector2.Transform(new(r.Right, r.y), m),
        ];
    }

    /// <summary>The upright box around the node, in px.</summary>
    public Rect WorldBounds()
    {
        var c = WorldCorners();
        return Rect.Between(
            Vector2.Min(Vector2.Min(c[0], c[1]), Vector2.Min(c[2], c[3])),
            Vector2.Max(Vector2.Max(c[0], c[1]), Vector2.Max(c[2], c[3])));
    }

    /// <summary>The product of all scales up to the root: px per unit of this node.</summary>
    public Vector2 WorldScale
    {
        get
        {
            var all = scale;
            for (var above = Parent; above != null; above = above.Parent) all *= above.scale;
            return all;
        }
    }

    // ---- moving between parents ---------------------------------------------------------------

    private readonly record struct Placement(Matrix3x2 World, Vector2 Size);

    private Placement HoldPlace() => new(ToWorld, Size);

    private void PutBack(Placement place)
    {
        Matrix3x2.Invert(Parent?.ToWorld ?? Matrix3x2.Identity, out var back);
        var local = place.World * back;
        turn = MathF.Atan2(local.M12, local.M11) * 180 / MathF.PI;
        float width = new Vector2(local.M11, local.M12).Length();
        float height = width == 0 ? new Vector2(local.M21, local.M22).Length() : local.GetDeterminant() / width;
        scale = new(width, height);
        Growth = place.Size - Span;
        var at = local.Translation;
        if (Parent != null) at -= (anchorMin + (anchorMax - anchorMin) * pivot - Parent.pivot) * Parent.Size;
        Position = at;
    }
}
