using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A texture of which only the part before a line is drawn; beyond it, it would be clear anyway.</summary>
public sealed class LightBand : StadiumGroundPicture
{
    public Vector2 Along { get; init; }

    /// <summary>Where the line lies across that way, from the middle.</summary>
    public float To { get; init; }

    public override void Paint(Painter painter, Color color)
    {
        var canvas = painter.Canvas;
        var rect = Node.Rect;
        float reach = rect.width + rect.height, degrees = MathF.Atan2(Along.Y, Along.X) * 180 / MathF.PI;
        canvas.Save();
        canvas.Translate(rect.Centre.X, rect.Centre.Y);
        canvas.RotateDegrees(degrees);
        canvas.ClipRect(new(-reach, -reach, To, reach));
        canvas.RotateDegrees(-degrees);
        canvas.Translate(-rect.Centre.X, -rect.Centre.Y);
        base.Paint(painter, color);
        canvas.Restore();
    }
}
