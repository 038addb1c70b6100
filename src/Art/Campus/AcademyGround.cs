/*
 * Describes the academy as a Campus and paints its eight levels. Place joins the flat ground from
 * Land with trees and buildings, each with the first and last level at which it stands. Paint
 * takes a picture of each level, colours it through Worn.By, writes its thumbnail and outlines,
 * and at the end hands the coloured grounds together to LevelArtFile. Scattered things get their
 * places from one fixed Grain, so they stay put from level to level.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>The youth academy: a practice field and a hut, later a school with a boarding house and a hall.</summary>
public static class AcademyGround
{
    /// <summary>
    /// The second argument of At keeps the uses apart: 1 to 5 for trees, 20 to 23 for flecks on the
    /// ground, 30 and 31 for the people. Using one twice would tie two scatterings together.
    /// </summary>
    private static readonly Grain grain = new(717);

    /// <summary>How far right of the middle the field lies.</summary>
    private const float FIELD = -3.5f;

    /// <summary>The hedge's sides. Builders need room between it and the nets.</summary>
    private const double HEDGE = 31.8;

    private static Frame Facing(double u, double v, double bearing) => Frame.Facing(new((float)u, (float)v, 0), bearing);

    /// <summary>
    /// The picture's 1600 units show 71 metres, and the world's origin lies at (800, 640), 40 units
    /// below the middle. The first list holds the trees, the second the pieces that also get
    /// outlines.
    /// </summary>
    public static readonly Campus Place = new(1600, 1200, 1600 / 71.0, 38, new(800, 640), Land,
    [
        new(1, 8, mesh =>
        {
            // These are 64 tries, not 64 trees: a try is dropped inside the hedge, in the way to
            // the gate, or by chance. The chance is 5 in 100 on the far side (v below -20) and 40
            // in 100 elsewhere, so the wood is thicker at the back.
            for (int i = 0; i < 64; i++)
            {
                double u = -40 + 80 * grain.At(i, 1), v = -46 + 88 * grain.At(i, 2);
                bool inside = Math.Abs(u) < HEDGE + .5 && v is > -24 and < 27;
                if (inside || Math.Abs(u - 2) < 5 && v > 20 || grain.At(i, 3) < (v < -20 ? .05 : .4)) continue;
                double size = .55 + .3 * grain.At(i, 4);
                // At * 2.3 cut to a whole number gives shapes 0, 1 and 2, the last only from .87
                // upwards, so about one tree in eight.
                GroundBuilder.Crown(mesh, Frame.World.Moved(u, v, 0, size), (TreeShape)(int)(grain.At(i, 5) * 2.3), i * 5, 2);
            }
            // A low hedge all around, open at the gate.
            void Bush(double u, double v) => GroundBuilder.Bush(mesh, u, v, .62 + .14 * grain.At((int)(u * 11), (int)(v * 11)), (int)(u * 7 + v * 13), 2);
            for (double t = -HEDGE; t <= HEDGE; t += .95)
            {
                Bush(t, -23.5);
                // Leaves the gate open from u = -.6 to 4.6, around the lane that Land draws at u =
                // 2.
                if (Math.Abs(t - 2) > 2.6) Bush(t, 26.5);
            }
            // Starts .9 beyond the far row at -23.5, so the corners do not get two bushes in one
            // place.
            for (double v = -22.6; v < 26; v += .95) { Bush(-HEDGE, v); Bush(HEDGE, v); }
        }),
    ],
    [
        new(1, 8, Lesson),
        new(1, 8, mesh => { mesh.House(Facing(3, -17, 0), 7.5, 5, 2.9, 1.9, Palette.White, Palette.Tiles, 3); mesh.Pennant(new(8.2f, -16, 0), 5.4f); }),
        new(2, 8, mesh => mesh.Nets(Facing(25.2, 2, 90), 2, 12)),
        new(3, 4, mesh => mesh.House(Facing(-15.6, -6.2, 45), 10, 6.5, 3.6, 2.4, Palette.Cream, Palette.Tiles, 4, chimney: true)),
        new(4, 5, mesh => mesh.House(Facing(19.6, -7, -45), 10.5, 6.5, 5.8, 2.4, Palette.White, Palette.Tiles, 4, storeys: 2, chimney: true)),
        new(5, 8, mesh => mesh.Hall(Facing(-15.2, -6, 45), 13, 8, 6.4, 2)),
        new(5, 8, mesh => mesh.Pennant(new(-9.4f, -12.2f, 0), 8)),
        new(6, 8, mesh => mesh.House(Facing(19, -7, -45), 13.5, 7.5, 8.2, 2.8, Brush.Hex("#D9926E"), Palette.Slate, 5, storeys: 3)),
        new(6, 8, mesh => mesh.Light(new(-18.5f, 19, 0), 100, 8)),
        new(6, 8, mesh => mesh.Light(new(13, 21, 0), -70, 8)),
        new(7, 8, mesh =>
        {
            // The tower with the clock, between school and field.
            var at = Facing(-21.6, -.4, 45);
            // No panels here, as the tower rises through the roof of this hall: the hall is 4
            // high, the tower 10.5. The clock at -1.14 stands just before the tower's wall at
            // -1.2, which would otherwise cover it.
            mesh.Hall(at, 7, 6, 4, 1, panels: false);
            mesh.Box(at, -1.7, 1.7, -4.6, -1.2, 0, 10.5, Palette.Cream);
            mesh.Clock(at, 0, -1.14, 8.8, 1.1);
            mesh.Gable(at.Moved(0, -1.2, 0), 3.4, 3.4, 10.5, 2.2, Palette.Copper, Palette.Cream, .4);
        }),
        new(8, 8, mesh => mesh.Vault(Facing(-10.5, -15.5, 45), 11, 15, 7)),
    ]);

    /// <summary>Boys and girls on the field, with their coach.</summary>
    private static void Lesson(Mesh mesh)
    {
        // Nine people stand about 40 degrees apart in a ring of radius 4.4 to 6 around (FIELD,
        // 11). Adding 180 to the bearing turns them to its middle. The first is built at 1.12 and
        // the others at .86, which makes the coach the tallest.
        for (int i = 0; i < 9; i++)
        {
            double turn = i * 40 + 12 * grain.At(i, 30), r = 4.4 + 1.6 * grain.At(i, 31);
            var at = Facing(FIELD + r * Math.Sin(turn * Math.PI / 180), 11 + r * Math.Cos(turn * Math.PI / 180), turn + 180);
            Person.Of(grain, i * 9 + 2, .8).Build(mesh, at.Moved(0, 0, 0, i == 0 ? 1.12 : .86), i % 4 == 1 ? Pose.Waves : Pose.Stands, 2);
        }
        for (int i = 0; i < 7; i++) mesh.Rod(Brush.Hex("#F28F3E"), new(FIELD - 5 + i * 1.5f, 17.2f, 0), new(FIELD - 5 + i * 1.5f, 17.2f, .55f), .2, .03, 10);
        // Three stumps at each end, 5 metres from the middle. They must stay on the strip that
        // Land paints from -6 to 6 around v = 11, so move both together.
        foreach (int end in (int[])[-1, 1])
            foreach (double s in (double[])[-.2, 0, .2])
            {
                var foot = new Vector3(FIELD + end * 5, (float)(11 + s), 0);
                mesh.Rod(Brush.Hex("#F3D193"), foot, foot with { Z = .8f }, .045, sides: 6);
            }
    }

    public static void Paint(Output output)
    {
        var levels = new SKBitmap[Campus.LEVELS];
        // Up to three levels are painted at once. Each run writes only its own place in the array,
        // and what it shares with the others, such as Place and grain, is only read.
        Parallel.For(0, Campus.LEVELS, new ParallelOptions { MaxDegreeOfParallelism = 3 }, i =>
        {
            int level = i + 1;
            using var taken = Place.Take(level, SKRect.Create(1600, 1200), 2);
            // This bitmap outlives the run: LevelArtFile needs all eight, and only then does the
            // loop at the end dispose them.
            levels[i] = Worn.By(Brush.Hex("#4E86C8"), taken.Colours, taken.Masks);
            // The crop counts in pixels of a picture taken at scale 2, hence the doubled numbers.
            Campus.Thumbnail(output, $"Club/academy-{level}", taken, SKRect.Create(2 * 110, 2 * 130, 2 * 1380, 2 * 887));
            if (level > 1) output.Json($"Academy/outline-{level}", Place.Outlines(level));
        });
        LevelArtFile.Write(output, levels, level => $"Academy/ground-{level}");
        foreach (var picture in levels) picture.Dispose();
    }

    /// <summary>
    /// Draws in metres around the world's origin, with v growing towards the viewer. Later strokes
    /// cover earlier ones, so the order is grass, paths, field.
    /// </summary>
    private static void Land(SKCanvas canvas, int level)
    {
        canvas.Clear(Brush.Hex("#A2C16C"));
        for (int i = 0; i < 700; i++)
        {
            double u = 130 * grain.At(i, 20) - 65, v = 130 * grain.At(i, 21) - 65;
            canvas.Disc(Brush.Hex(i % 2 == 0 ? "#9ABC66" : "#ACCA78"), u, v, .3 + grain.At(i, 22), .25 + .6 * grain.At(i, 23));
        }
        canvas.Area(Brush.Hex("#92BE62"), -HEDGE, -23.5, HEDGE, 26.5);
        var path = level < 3 ? Palette.Lane : Palette.Paving;
        // From the gate around the field to every door that is there.
        (double, double)[][] ways = [[(2, 60), (2, 24), (-14, 22), (-18.5, 9), (-11, -3), (3, -14)], [(2, 24), (18, 21), (20, 6.5)], [(3, -14), (13, -7)]];
        // Level 1 has the first way only, levels 2 and 3 have two, and from level 4 there are
        // three.
        foreach (var line in ways.Take(level < 2 ? 1 : level < 4 ? 2 : 3))
        {
            // The darker line is .4 wider and goes first, which leaves a rim of .2 on both sides
            // of the path.
            canvas.Line(Brush.Dark(path, .1), 2.9, line);
            canvas.Line(path, 2.5, line);
        }
        // Short ends to the doors of the houses that come at levels 3 and 4. Their levels must
        // match those in Place.
        if (level >= 3) canvas.Line(path, 3, (-11, -3), (-13.4, -4.4));
        if (level >= 4) canvas.Line(path, 3, (13, -7), (17.4, -5));
        // The field: an oval, mown in stripes, with its strip.
        canvas.Translate(FIELD, 0);
        canvas.Disc(Brush.Hex("#5FAE52"), 0, 11, 13.6, 10.2);
        canvas.Save();
        // The clip cuts the stripes to the oval. Twelve stripes of 2.2 run from -13.2 to 13.2, a
        // little beyond the oval's 12.9, so no edge stays bare.
        using (var oval = new SKPathBuilder()) { oval.AddOval(SKRect.Create(-12.9f, 1.5f, 25.8f, 19)); using var clip = oval.Detach(); canvas.ClipPath(clip, antialias: true); }
        for (int i = 0; i < 12; i++) canvas.Area(i % 2 == 0 ? Palette.Lawn : Palette.LawnStripe, -13.2 + i * 2.2, 0, -13.2 + (i + 1) * 2.2, 22);
        canvas.Restore();
        using (var rope = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = .22f, Color = SKColors.White, IsAntialias = true }) canvas.DrawOval(0, 11, 12.5f, 9.1f, rope);
        canvas.Area(Palette.Turf, -6, 9.7, 6, 12.3);
        foreach (double u in (double[])[-4, 4]) canvas.Line(SKColors.White, .1, (u, 9.8), (u, 12.2));
        // Restore took away the clip but not the shift, which was made before Save, so it is
        // undone here.
        canvas.Translate(-FIELD, 0);
    }
}
