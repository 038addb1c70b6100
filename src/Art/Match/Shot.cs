using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>A close picture of a ground: where one looks, how wide it is, and where its marks lie as shares of the picture.</summary>
public sealed class Shot
{
    private readonly View view;
    private readonly int width, height;
    private readonly Vector3 middle;
    private readonly double across;

    private Shot(View view, int width, int height, Vector3 middle, double across) => (this.view, this.width, this.height, this.middle, this.across) = (view, width, height, middle, across);

    /// <summary>From straight above, u up and v to the right.</summary>
    /// <param name="units">ground units across the picture</param>
    public static Shot Above(Vector3 middle, double units, int width, int height) =>
        new(new AboveView(width / 2.0, height / 2.0, width / units, 0, middle), width, height, middle, units / GroundModel.UNITS);

    /// <summary>From the pitch, a little above the ground. The sun stands behind the viewer's left shoulder.</summary>
    /// <param name="bearing">towards which one looks</param>
    /// <param name="metres">across the picture</param>
    public static Shot Front(Vector3 middle, double bearing, double metres, int width, int height, double elevation = 16) =>
        new(new ParallelView(width / 2.0, height / 2.0, width / metres, bearing + 180, elevation, middle, sunHeight: 40, sunSide: -142), width, height, middle, metres);

    /// <summary>A mark for the game: x from the left, y from the top, both as shares.</summary>
    public double[] Mark(Vector3 place)
    {
        var at = view.At(place);
        return [Math.Round(at.X / width, 4), Math.Round(at.Y / height, 4)];
    }

    public LandDrawing Land(Action<SKCanvas> draw)
    {
        // Far land is seen under a flat angle: more of it lies in the picture, and coarser will do.
        bool above = view is AboveView;
        float reach = (float)(above ? across * .55 : Math.Max(across * 1.8, 16)), pixels = (float)(width / across * (above ? 1 : .45));
        return new(SKRect.Create(middle.X - reach, middle.Y - reach, reach * 2, reach * 2), pixels, draw);
    }

    public Taken Take(Mesh mesh, LandDrawing? land, Part only = Part.Plain)
    {
        using var scene = new Scene(mesh.Near(middle, across * 1.6 + 9), land) { Looks = 8 }.Light(view, middle, view is AboveView ? across * .7 + 4 : across * 1.5 + 8, 2048, 1024);
        return scene.Paint(view, width, height, only);
    }
}
