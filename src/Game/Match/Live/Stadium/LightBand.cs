using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A texture of which only the part between two lines is drawn; beyond them it would be clear anyway.</summary>
public sealed class LightBand : StadiumGroundPicture
{
    public Vector2 Along { get; private set; } = Vector2.UnitX;
    public float From { get; private set; } = float.NegativeInfinity;
    public float To { get; private set; } = float.PositiveInfinity;

    /// <summary>Both lines lie across a direction, at distances from the middle.</summary>
    public void Keep(Vector2 along, float from, float to)
    {
        (Along, From, To) = (along, from, to);
        Stage.PictureChanged();
    }

    public override void Paint(Painter painter, Color color)
    {
        if (Texture == null || float.IsNegativeInfinity(From) && float.IsPositiveInfinity(To)) { base.Paint(painter, color); return; }
        var canvas = painter.Canvas;
        var rect = Node.Rect;
        float reach = rect.width + rect.height, degrees = MathF.Atan2(Along.Y, Along.X) * 180 / MathF.PI;
        canvas.Save();
        canvas.Translate(rect.Centre.X, rect.Centre.Y);
        canvas.RotateDegrees(degrees);
        canvas.ClipRect(new(MathF.Max(From, -reach), -reach, MathF.Min(To, reach), reach));
        canvas.RotateDegrees(-degrees);
        canvas.Translate(-rect.Centre.X, -rect.Centre.Y);
        base.Paint(painter, color);
        canvas.Restore();
    }
}
