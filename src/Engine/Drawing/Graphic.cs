using System.Numerics;

namespace Kestova.Engine;

/// <summary>Something that a node shows. It is coloured, faded and clipped by what stands above it.</summary>
public abstract class Graphic : Component
{
    private Color color = Color.White, tint = Color.White;
    private float drawOpacity = 1;
    private Material? material;
    private Rect? clip;

    /// <summary>Multiplied with the picture; its alpha is one factor of the opacity.</summary>
    public Color Color { get => color; set { if (color.Equals(value)) return; color = value; LookChanged(); } }

    /// <summary>The graphic's own opacity while it is drawn, for cross-fades.</summary>
    public float DrawOpacity { get => drawOpacity; set { if (drawOpacity == value) return; drawOpacity = value; LookChanged(); } }

    /// <summary>The state tint that a button lays on it.</summary>
    public Color Tint { get => tint; set { tint = value; LookChanged(); } }

    /// <summary>None draws the plain picture.</summary>
    public Material? Material { get => material; set { material = value; LookChanged(); } }

    /// <summary>Clips this graphic alone, in the frame of the root above it, wherever the graphic moves meanwhile.</summary>
    public Rect? Clip { get => clip; set { if (clip == value) return; clip = value; LookChanged(); } }

    /// <summary>Whether the graphic can be hit by a tap, visible or not.</summary>
    public virtual bool TakesTaps { get; set; } = true;

    /// <summary>How far taps reach beyond the rectangle on each side, in u.</summary>
    public Edges TapReach { get; set { field = value; LookChanged(); } }

    /// <summary>Whether a point of the local frame, inside the rectangle and its reach, counts as hit.</summary>
    public virtual bool AcceptsTap(Vector2 local) => true;

    /// <summary>Whether it changes its look only together with its own settings, so that its pixels may be kept.</summary>
    protected internal virtual bool IsStill => false;

    /// <summary>Grows when it is to be drawn differently.</summary>
    internal int Version { get; private protected set; }

    /// <summary>Tells that it is to be painted anew, for settings of a subclass.</summary>
    protected void PaintAnew() { Version++; LookChanged(); }

    /// <summary>Adds what it shows; pictures of the same things may be shared.</summary>
    internal virtual void Describe(Flattened.Look look) { look.IsOfPage = true; look.Things.Add(this); look.Numbers.Add(Version); }

    /// <summary>Copies pixels that were kept; false if there are none.</summary>
    internal virtual bool DrawKept(Painter painter, Color color) => false;

    /// <summary>Called in place of <see cref="Paint"/> while nothing of it would show; see <see cref="Painter.PaintAhead"/>.</summary>
    protected internal virtual void WhileUnseen(Painter painter) { }

    /// <summary>Draws in the local frame: origin in the pivot, y up. The colour holds every factor.</summary>
    public abstract void Paint(Painter painter, Color color);
}

/// <summary>Copies of a graphic or label behind it, each at an offset in u.</summary>
public abstract class BehindCopies : Component
{
    private Color color = new(0, 0, 0, .8f);

    public Color Color { get => color; set { color = value; LookChanged(); } }

    public abstract ReadOnlySpan<Vector2> Offsets { get; }
}

public sealed class Shadow : BehindCopies
{
    private Vector2[] offsets = [new(0, -1)];
    public Vector2 Offset { get => offsets[0]; set { offsets[0] = value; LookChanged(); } }
    public override ReadOnlySpan<Vector2> Offsets => offsets;
}

public sealed class Outline : BehindCopies
{
    private Vector2[] offsets = new Vector2[4];
    public Outline() => Reach = new(1, -1);
    public Vector2 Reach
    {
        get => offsets[0];
        set { (offsets[0], offsets[1], offsets[2], offsets[3]) = (value, new(-value.X, value.Y), new(value.X, -value.Y), -value); LookChanged(); }
    }
    public override ReadOnlySpan<Vector2> Offsets => offsets;
}
