using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A part of a ring around the middle of its node, for marks on the rope and the boards.</summary>
public sealed class FieldArc : PenGraphic
{
    /// <summary>Degrees of a full piece.</summary>
    private const float PIECE = 4;

    public float innerRadius { get; private set; }
    public float outerRadius { get; private set; }

    /// <summary>0 points to the right; angles grow anticlockwise.</summary>
    public float fromDegrees { get; private set; }
    public float toDegrees { get; private set; } = 360;

    public float inner => innerRadius;
    public float outer => outerRadius;

    /// <summary>Straight pieces of which the ring is made; none where nothing is drawn.</summary>
    public int pieces => outerRadius <= 0 || fromDegrees >= toDegrees ? 0 : Math.Max(2, (int)MathF.Ceiling((toDegrees - fromDegrees) / PIECE));

    public void Set(float inner, float outer, float from, float to)
    {
        if (innerRadius == inner && outerRadius == outer && fromDegrees == from && toDegrees == to) return;
        (innerRadius, outerRadius, fromDegrees, toDegrees) = (inner, outer, from, to);
        Stage.PictureChanged();
    }

    protected override void Draw(Pen pen, Rect rect)
    {
        int n = pieces;
        if (n == 0) return;
        float least = MathF.Max(innerRadius, 0);
        Span<Vector2> rim = n <= 90 ? stackalloc Vector2[2 * (n + 1)] : new Vector2[2 * (n + 1)];
        for (int i = 0; i <= n; i++)
        {
            float angle = (fromDegrees + (toDegrees - fromDegrees) * i / n) * MathF.PI / 180;
            var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
            rim[i] = rect.Centre + way * outerRadius;
            rim[2 * n + 1 - i] = rect.Centre + way * least;
        }
        pen.Polygon(rim, Color.White);
    }
}
