using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A part of a ring around the middle of its node, for marks on the rope and the boards.</summary>
public sealed class FieldArc : PenGraphic
{
    /// <summary>Degrees of a full piece.</summary>
    private const float PIECE = 4;

    private float inner, outer, from, to;

    /// <summary>0 points to the right; angles grow anticlockwise.</summary>
    public void Set(float inner, float outer, float from, float to)
    {
        if ((this.inner, this.outer, this.from, this.to) == (inner, outer, from, to)) return;
        (this.inner, this.outer, this.from, this.to) = (inner, outer, from, to);
        Stage.PictureChanged();
    }

    protected override void Draw(Pen pen, Rect rect)
    {
        if (outer <= 0 || from >= to) return;
        int n = Math.Max(2, (int)MathF.Ceiling((to - from) / PIECE));
        Span<Vector2> rim = n <= 90 ? stackalloc Vector2[2 * (n + 1)] : new Vector2[2 * (n + 1)];
        for (int i = 0; i <= n; i++)
        {
            float angle = (from + (to - from) * i / n) * MathF.PI / 180;
            var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
            rim[i] = rect.Centre + way * outer;
            rim[2 * n + 1 - i] = rect.Centre + way * MathF.Max(inner, 0);
        }
        pen.Polygon(rim, Color.White);
    }
}
