/*
 * Builds the nets, halls, floodlights and pennants that both the academy and the training ground
 * place in their meshes. Within a frame x runs across, y is 0 at the front and negative towards
 * the back, and z is the height. The methods only add to the mesh they are given, and surfaces
 * marked Part.Club form the club's share of a picture. Thin layers are set a few centimetres apart
 * throughout, since surfaces in one plane would compete for the same pixels.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>What training grounds and academies are built of. Each stands with its front in the middle of the frame's origin and reaches back.</summary>
public static class CampusParts
{
    private static readonly Grain grain = new(515);

    /// <summary>Practice nets side by side, with a batter at one end and a bowler at the other.</summary>
    public static void Nets(this Mesh mesh, Frame at, int lanes, double lengthwise = 20)
    {
        const double wide = 3.7, high = 3.4;
        // Lanes lie evenly about the middle: two of them have half = 3.7 and their centres at
        // -1.85 and 1.85.
        double half = lanes * wide / 2;
        // The ground lies at .02, the lanes at .04 and the lines at .06, so each shows above the
        // one below.
        mesh.Flat(Brush.Hex("#5FAE52"), Part.Plain, at, -half - .6, half + .6, .6, -lengthwise - .6, .02);
        for (int i = 0; i < lanes; i++)
        {
            double x = -half + wide * (i + .5);
            mesh.Flat(Brush.Hex(i % 2 == 0 ? "#D9C68E" : "#8FCB74"), Part.Plain, at, x - 1.3, x + 1.3, 0, -lengthwise, .04);
            foreach (double y in (double[])[-lengthwise + 2, -2.4]) mesh.Flat(SKColors.White, Part.Plain, at, x - 1.2, x + 1.2, y, y - .12, .06);
            foreach (double s in (double[])[-.22, 0, .22]) mesh.Rod(Brush.Hex("#F3D193"), at.At(x + s, -lengthwise + 1.3, 0), at.At(x + s, -lengthwise + 1.3, .8), .05, sides: 5);
            // The numbers of batter and bowler grow by 7 and 11 a lane, so that neighbours draw
            // different people.
            Person.Of(grain, i * 7 + lanes, .7).Build(mesh, at.Moved(x + .5, -lengthwise + 2.2, 0), Pose.Stands, 2);
            var bowler = at.Moved(x - .3, -2, 0);
            // Both axes are turned, which is a half turn on the spot. Turning only one would
            // mirror the figure.
            Person.Of(grain, i * 11 + 3, .7).Build(mesh, bowler with { Forward = -bowler.Forward, Right = -bowler.Right }, i % 2 == 0 ? Pose.Waves : Pose.Stands, 2);
        }
        // One more net than lanes, as neighbours share the one between them.
        for (int i = 0; i <= lanes; i++)
        {
            double x = -half + wide * i;
            // Posts stand every 5 metres from the front: a length of 12 gets them at 0, -5 and
            // -10. The crossbars below use the same steps and so rest on the posts.
            for (double y = 0; y >= -lengthwise; y -= 5) mesh.Rod(Palette.White, at.At(x, y, 0), at.At(x, y, high), .07, sides: 5);
            foreach (double z in (double[])[.1, high]) mesh.Rod(Palette.White, at.At(x, 0, z), at.At(x, -lengthwise, z), .05, sides: 4);
            // The net itself: a fine grid that one looks through.
            for (double y = -.8; y > -lengthwise; y -= .8) mesh.Rod(Brush.Hex("#3F7A4A"), at.At(x, y, .1), at.At(x, y, high), .018, sides: 3, part: Part.Thin);
            for (double z = .7; z < high; z += .7) mesh.Rod(Brush.Hex("#3F7A4A"), at.At(x, 0, z), at.At(x, -lengthwise, z), .018, sides: 3, part: Part.Thin);
        }
        for (double y = 0; y >= -lengthwise; y -= 5) mesh.Rod(Palette.White, at.At(-half, y, high), at.At(half, y, high), .05, sides: 4);
    }

    /// <summary>A modern house: glass between pale walls, a flat roof, the club's colour along its edge.</summary>
    public static void Hall(this Mesh mesh, Frame at, double wide, double deep, double high, int storeys, bool panels = true)
    {
        // Heights of windows are shares of a storey, so a hall of any height and number of storeys
        // keeps its proportions.
        double w = wide / 2, storey = high / storeys;
        mesh.Box(at, -w, w, -deep, 0, 0, high, Palette.Roof, Palette.Paper);
        for (int floor = 0; floor < storeys; floor++)
        {
            double z = floor * storey;
            // The glass stands .05 before the wall, and the side windows just as far outside
            // theirs.
            mesh.Upright(Palette.Glass, Part.Thin, at, -w + .6, w - .6, .05, z + storey * .25, z + storey * .86);
            foreach (double x in (double[])[-w - .05, w + .05])
            {
                double low = z + storey * .3, top = z + storey * .8;
                mesh.Face(Palette.DarkGlass, Part.Thin, at.At(x, -.7, low), at.At(x, -deep + .7, low), at.At(x, -deep + .7, top), at.At(x, -.7, top));
            }
            // The glass is divided into a whole number of panes about 1.8 wide. A width of 13
            // gives 7 panes of 1.69 and 8 bars, from -5.9 to 5.9. The limit lies .1 beyond the
            // last bar, so rounding errors do not lose it.
            for (double x = -w + .6; x <= w - .5; x += (wide - 1.2) / Math.Round(wide / 1.8)) mesh.Rod(Palette.White, at.At(x, .1, z + storey * .22), at.At(x, .1, z + storey * .88), .07, sides: 4);
        }
        // Doors under a canopy.
        mesh.Upright(Palette.DarkWood, Part.Thin, at, -1.1, 1.1, .12, 0, 2.3);
        // The canopy reaches 1.7 metres out before the frame's origin, so leave that much room in
        // front of a hall.
        mesh.Box(at, -1.9, 1.9, 0, 1.7, 2.5, 2.75, Palette.Tinted, part: Part.Club);
        foreach (int side in (int[])[-1, 1]) mesh.Rod(Palette.White, at.At(side * 1.7, 1.5, 0), at.At(side * 1.7, 1.5, 2.5), .08, sides: 5);
        mesh.Box(at, -w - .35, w + .35, -deep - .35, .35, high, high + .25, Palette.White);
        // The coloured edge begins at .3 and ends at .42, beyond the roof slab's .35, so the slab
        // does not hide it. The next line does the same at both sides.
        mesh.Box(at, -w - .4, w + .4, .3, .42, high - .35, high + .5, Palette.Tinted, part: Part.Club);
        foreach (int side in (int[])[-1, 1]) mesh.Box(at, side * (w + .38) - .05, side * (w + .38) + .05, -deep - .35, .35, high - .1, high + .5, Palette.Tinted, part: Part.Club);
        if (!panels) return;
        // The cast rounds down, so the row ends before the roof does: a width of 13 gets 5 panels,
        // the last ending at 5.95 of 6.5. They rise from .45 to 1.15 above the roof towards the
        // back, and so lean to the front.
        for (int i = 0; i < (int)(wide / 2.6); i++)
        {
            double x0 = -w + 1.5 + i * 2.5 - .95, x1 = -w + 1.5 + i * 2.5 + .95, front = -deep * .32, back = -deep * .74;
            mesh.Face(Brush.Hex("#3E5F8A"), at.At(x0, front, high + .45), at.At(x1, front, high + .45), at.At(x1, back, high + 1.15), at.At(x0, back, high + 1.15));
        }
    }

    /// <summary>A long hall under a round roof of white ribs and clear panels.</summary>
    public static void Vault(this Mesh mesh, Frame at, double wide, double deep, double high)
    {
        double w = wide / 2, wall = high * .28;
        const int steps = 10;
        // A point on the arch: step 0 is the top of the left wall, 5 the crown at full height, 10
        // the right wall. A positive more moves the point outwards, which the ribs use to lie on
        // the skin.
        Vector3 Arc(int i, double y, double more = 0) => at.At(-(w + more) * Math.Cos(Math.PI * i / steps), y, wall + (high - wall + more) * Math.Sin(Math.PI * i / steps));
        mesh.Box(at, -w, w, -deep, 0, 0, wall, Palette.Paper, Palette.Paper);
        mesh.Box(at, -w - .06, w + .06, -deep - .06, .06, wall * .55, wall, Palette.Tinted, part: Part.Club);
        // Bays are about 2.6 deep, and at least three: a depth of 19 gives 7 bays of 2.71.
        int bays = (int)Math.Max(3, Math.Round(deep / 2.6));
        for (int bay = 0; bay < bays; bay++)
        {
            double y0 = -deep * bay / bays, y1 = -deep * (bay + 1) / bays;
            for (int i = 0; i < steps; i++)
                mesh.Face(bay % 3 == 1 ? Brush.Hex("#BFE2EE") : Brush.Dark(Palette.White, bay % 2 * .03), Arc(i, y0), Arc(i + 1, y0), Arc(i + 1, y1), Arc(i, y1));
        }
        // Ribs stand at both ends of every bay, so there is one more than there are bays.
        for (int bay = 0; bay <= bays; bay++)
            for (int i = 0; i < steps; i++) mesh.Rod(Palette.White, Arc(i, -deep * bay / bays, .08), Arc(i + 1, -deep * bay / bays, .08), .13, sides: 5);
        foreach (double y in (double[])[.02, -deep - .02])
        {
            // The arch's points make one face, closed by a straight edge along the top of the
            // wall. It lies .02 outside the end wall.
            var front = new Vector3[steps + 1];
            for (int i = 0; i <= steps; i++) front[i] = Arc(i, y);
            mesh.Face(Palette.Glass, front);
            // Each bar drops from the arch straight to the wall's top. Its height is set in world
            // units, so the frame must stand upright at scale 1.
            for (int i = 1; i < steps; i += 2) mesh.Rod(Palette.White, Arc(i, y) with { Z = (at.Origin.Z + (float)wall) }, Arc(i, y), .07, sides: 4);
        }
        mesh.Upright(Palette.DarkGlass, Part.Thin, at, -1.6, 1.6, .1, 0, wall * .98);
    }

    public static void Light(this Mesh mesh, Vector3 foot, double bearing, double high)
    {
        mesh.Rod(Palette.Steel, foot, foot + new Vector3(0, 0, (float)high), .16, .1, 8);
        var head = Frame.Facing(foot + new Vector3(0, 0, (float)high), bearing);
        mesh.Box(head, -1.1, 1.1, -.2, 0, -.5, .6, Palette.DarkSteel);
        // Two rows of three lamps: the remainder picks the column and whole division the row, so
        // lamp 4 sits at 0 across and .35 up.
        for (int i = 0; i < 6; i++) mesh.Ball(head, -.7 + i % 3 * .7, .04, -.15 + i / 3 * .5, .26, .1, .2, Palette.Lamp, Part.Bright | Part.Thin, 1);
    }

    public static void Pennant(this Mesh mesh, Vector3 foot, double high)
    {
        mesh.Rod(Palette.White, foot, foot + new Vector3(0, 0, (float)high), .07, sides: 6);
        // Takes the world's axes and not a building's, so every pennant flies the same way.
        var at = Frame.World with { Origin = foot };
        Vector3 Waving(double x, double z) => at.At(x, .14 * Math.Sin(x * 3), z);
        // Five strips of .42 make a cloth 2.1 long. A strip begins where the one before ends, and
        // since the wave depends on x alone, their edges meet.
        for (int i = 0; i < 5; i++)
        {
            double x0 = i * .42, x1 = x0 + .42;
            mesh.Face(Palette.Tinted, Part.Club, Waving(x0, high - .1), Waving(x1, high - .1), Waving(x1, high - 1.3), Waving(x0, high - 1.3));
        }
    }
}
