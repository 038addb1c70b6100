using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>Small solids on clear ground, seen from straight above: people, vans, stumps for the sheets.</summary>
public static class Stamp
{
    /// <summary>Paints a mesh around the origin with u up and v to the right, as the view from above has it.</summary>
    public static Taken Above(Mesh mesh, int width, int height, double pixelsPerMetre, Part only = Part.Plain)
    {
        var view = new AboveView(width / 2.0, height / 2.0, pixelsPerMetre / GroundModel.UNITS, lean: 0);
        using var scene = new Scene(mesh, null).Light(view, Vector3.Zero, Math.Max(width, height) / pixelsPerMetre, 1024, 256);
        return scene.Paint(view, width, height, only);
    }
}
