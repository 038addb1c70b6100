/*
 * Appends houses and their parts to the mesh's triangle list, passing every corner through a
 * Frame, so that a turned or enlarged frame carries the whole building with it. House stacks a
 * box, a base and a Gable, then spreads Window and Door over the front and Window over both ends.
 * Nothing is cut out of a wall: openings and clock faces are flat sheets a little in front of it.
 * They carry Part.Thin, which keeps them out of the shadow casters in Casting.
 */
using SkiaSharp;

namespace Kestova.Art;

// Houses: a body with its front at y = 0, reaching back to -deep; the ridge runs along x.
public sealed partial class Mesh
{
    /// <summary>A gabled roof with eaves, a lit ridge and rows of tiles.</summary>
    public void Gable(Frame at, double wide, double deep, double z, double rise, SKColor tiles, SKColor wall, double eaves = .7, Part wallPart = Part.Plain)
    {
        // The slope runs on past the walls, so the eaves hang below z: with deep 8, rise 3 and
        // eaves .7 the slope is .75 and low is z - .525.
        double w = wide / 2, e = eaves, slope = rise / (deep / 2), low = z - slope * e;
        double ridge = z + rise, thick = .22;
        // One corner order serves both ends, though it winds the opposite way at one: Scene turns
        // normals towards the viewer.
        foreach (int side in (int[])[-1, 1])
            Face(wall, wallPart, at.At(side * w, 0, z), at.At(side * w, -deep, z), at.At(side * w, -deep / 2, ridge));
        foreach (var (y0, shade) in ((double, double)[])[(0, 0), (-deep, .05)])
        {
            double outer = y0 == 0 ? e : -deep - e;
            var colour = Brush.Dark(tiles, shade);
            Face(colour, at.At(-w - e, outer, low + thick), at.At(w + e, outer, low + thick), at.At(w + e, -deep / 2, ridge + thick), at.At(-w - e, -deep / 2, ridge + thick));
            Face(Brush.Dark(tiles, .3), at.At(-w - e, outer, low), at.At(w + e, outer, low), at.At(w + e, outer, low + thick), at.At(-w - e, outer, low + thick));
            foreach (double x in (double[])[-w - e, w + e])
                Face(Palette.White, at.At(x, outer, low - .08), at.At(x, -deep / 2, ridge - .08), at.At(x, -deep / 2, ridge + thick), at.At(x, outer, low + thick));
            // A depth of 10 gives 6 courses and so 5 lines, as the loop leaves out eaves and
            // ridge.
            int courses = Math.Clamp((int)(deep / 1.6), 2, 7);
            for (int i = 1; i < courses; i++)
            {
                double t = (double)i / courses, y = outer + (-deep / 2 - outer) * t, h = low + thick + (ridge - low) * t + .03;
                // Rod takes its radius in world units, so the frame's scale has to be multiplied
                // in here.
                Rod(Brush.Dark(tiles, .16), at.At(-w - e, y, h), at.At(w + e, y, h), .05 * at.Right.Length(), sides: 3, part: Part.Thin);
            }
        }
        Rod(Brush.Light(tiles, .22), at.At(-w - e, -deep / 2, ridge + thick), at.At(w + e, -deep / 2, ridge + thick), .17 * at.Right.Length(), sides: 5);
    }

    public void House(Frame at, double wide, double deep, double high, double rise, SKColor wall, SKColor tiles, int windows, int storeys = 1, bool door = true, bool chimney = false)
    {
        double w = wide / 2;
        Box(at, -w, w, -deep, 0, 0, high, wall);
        Box(at, -w - .08, w + .08, -deep - .08, .08, 0, .45, Brush.Dark(wall, .25));
        Gable(at, wide, deep, high, rise, tiles, wall);
        double storey = high / storeys;
        for (int floor = 0; floor < storeys; floor++)
        {
            for (int i = 0; i < windows; i++)
            {
                // Middles of equal bays: 10 wide with 5 windows gives -4, -2, 0, 2, 4, and the
                // door takes the one at 0. An even number puts it off the middle, towards larger
                // x; with no windows there is no door either.
                double x = -w + wide * (i + .5) / windows, z = floor * storey;
                if (door && floor == 0 && i == windows / 2) Door(at, x, 0, 0);
                else Window(at, x, z + storey * .34, Math.Min(1.3, wide / windows * .5), storey * .46);
            }
            foreach (int side in (int[])[-1, 1])
            {
                // A quarter turn makes forward point out of the end wall, so that Window's offsets
                // along y lift its sheets off it.
                var end = new Frame(at.At(side * w, -deep / 2, 0), at.Forward * -side, at.Right * side, at.Up);
                Window(end, 0, floor * storey + storey * .34, 1.2, storey * .46);
            }
        }
        if (!chimney) return;
        // Starts at the top of the walls, hidden under the roof, and ends 1.5 above the ridge.
        Box(at, w * .45, w * .45 + 1.1, -deep * .42, -deep * .42 + 1.1, high, high + rise + 1.5, Palette.Ink, Palette.Brick);
    }

    /// <summary>A window in the front wall: x of its middle, z of its sill.</summary>
    public void Window(Frame at, double x, double z, double wide, double high)
    {
        double w = wide / 2;
        // Each layer has a larger y than the one before, so that no two share a plane.
        Face(Palette.White, Part.Thin, at.At(x - w - .16, .04, z - .16), at.At(x + w + .16, .04, z - .16), at.At(x + w + .16, .04, z + high + .16), at.At(x - w - .16, .04, z + high + .16));
        Face(Palette.Glass, Part.Thin, at.At(x - w, .08, z), at.At(x + w, .08, z), at.At(x + w, .08, z + high), at.At(x - w, .08, z + high));
        Face(Brush.Light(Palette.Glass, .45), Part.Thin, at.At(x - w, .1, z + high * .45), at.At(x - w + wide * .5, .1, z + high), at.At(x - w, .1, z + high));
    }

    /// <summary>
    /// Takes z before y, unlike Clock and Frame.At; y is the plane of the wall.
    /// </summary>
    public void Door(Frame at, double x, double z, double y, double wide = 1.5, double high = 2.3)
    {
        double w = wide / 2;
        Face(Palette.White, Part.Thin, at.At(x - w - .2, y + .04, z), at.At(x + w + .2, y + .04, z), at.At(x + w + .2, y + .04, z + high + .2), at.At(x - w - .2, y + .04, z + high + .2));
        Face(Palette.DarkWood, Part.Thin, at.At(x - w, y + .08, z), at.At(x + w, y + .08, z), at.At(x + w, y + .08, z + high), at.At(x - w, y + .08, z + high));
    }

    /// <summary>A round clock on a wall that faces forward.</summary>
    public void Clock(Frame at, double x, double y, double z, double r)
    {
        void Round(SKColor colour, double radius, double out_)
        {
            var points = new System.Numerics.Vector3[20];
            for (int i = 0; i < 20; i++) points[i] = at.At(x + radius * Math.Cos(i * Math.PI / 10), y + out_, z + radius * Math.Sin(i * Math.PI / 10));
            Face(colour, Part.Thin, points);
        }
        Round(Palette.Ink, r, .05);
        Round(Palette.White, r * .84, .09);
        // The hands' ends are shares of r, so they stay within the white disc at any size.
        foreach (var (dx, dz) in ((double, double)[])[(0, .62), (.42, .1)])
            Rod(Palette.Ink, at.At(x, y + .14, z), at.At(x + dx * r, y + .14, z + dz * r), r * .07, sides: 3, part: Part.Thin);
    }
}
