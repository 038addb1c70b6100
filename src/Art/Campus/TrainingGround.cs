/*
 * Describes the training ground as a Campus and paints its eight levels. Buildings, hedge and
 * paths are set out in a and b, two axes turned by 45 degrees, which At and Facing change to the
 * world's. Paint first writes the bare land and the land with trees, then for each level the whole
 * picture, a sharper detail, the club's parts and the outlines. The presentation it writes last
 * says where the detail and each stage lie, so its numbers must agree with the pictures.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>The training ground: two nets and a shed at first, a covered centre in the end.</summary>
public static class TrainingGround
{
    private const string FOLDER = "Training/";
    /// <summary>
    /// In picture units. The detail and the club pictures are both taken from this part at scale 4,
    /// which makes them 2080 x 1320 pixels, and the presentation repeats it so that they can be
    /// laid in place.
    /// </summary>
    private static readonly SKRect detail = SKRect.Create(260, 250, 520, 330);
    private static readonly Grain grain = new(616);

    /// <summary>Everything that is built at a level: its middle, and how much of the picture that is across.</summary>
    private static readonly Vector3[] seen =
        [new(430, 464, 340), new(430, 438, 410), new(473, 450, 430), new(497, 466, 460), new(527, 466, 524), new(527, 466, 524), new(507, 438, 540), new(507, 438, 540)];

    // Everything is laid out along two slanting ways: a runs to the right and nearer, b to the right and away.
    private static Vector3 At(double a, double b) => new((float)((a + b) * .70711), (float)((a - b) * .70711), 0);
    /// <summary>
    /// The usual bearing of -45 turns the front towards falling b, and 45 towards rising a. At
    /// keeps lengths, since .70711 is the sine of 45 degrees: At(10, 0) is (7.07, 7.07), still 10
    /// from the origin.
    /// </summary>
    private static Frame Facing(double a, double b, double bearing = -45) => Frame.Facing(At(a, b), bearing);

    /// <summary>
    /// The picture's 900 units show 104 metres. The shed's range ends at level 6, because the vault
    /// comes to its corner at level 7. The other buildings stay once they have come.
    /// </summary>
    public static readonly Campus Place = new(900, 900, 225 / 26.0, 40, new(450, 480), Land,
    [
        new(1, 8, mesh =>
        {
            // Tries, not trees: the next lines drop those on the lawn and in the lane to the gate,
            // and 10 in 100 at the back but 45 in 100 elsewhere.
            for (int i = 0; i < 150; i++)
            {
                double a = -78 + 156 * grain.At(i, 1), b = -78 + 156 * grain.At(i, 2);
                // Around the grounds, thicker towards the back.
                if (a is > -31 and < 36 && b is > -17 and < 30 || Math.Abs(a + 4) < 5 && b < -10 || grain.At(i, 3) < (b > 20 ? .1 : .45)) continue;
                double size = .62 + .4 * grain.At(i, 4);
                // The place is turned from a and b first, and then the frame is scaled. Shape 2
                // needs a value of at least .83, so it is about one tree in six.
                GroundBuilder.Crown(mesh, (Frame.World with { Origin = At(a, b) }).Moved(0, 0, 0, size), (TreeShape)(int)(grain.At(i, 5) * 2.4), i * 7, 1);
            }
            void Bush(double a, double b) => GroundBuilder.Bush(mesh, At(a, b).X, At(a, b).Y, .92 + .2 * grain.At((int)(a * 11), (int)(b * 11)), (int)(a * 7 + b * 13), 2);
            foreach (double edge in (double[])[-31, 35]) for (double b = -17; b < 28; b += 1.35) Bush(edge, b);
            // The front row stays open between a = -7.5 and -1.5, where Land draws the lane from
            // -6.2 to -2.6.
            for (double a = -31; a <= 35; a += 1.35) { Bush(a, 28); if (a is < -7.5 or > -1.5) Bush(a, -17); }
        }),
    ],
    [
        new(1, 8, mesh => mesh.Nets(Facing(10, -3, 45), 2)),
        new(1, 6, mesh => mesh.House(Facing(-15, -6), 5, 3.6, 2.5, 1.5, Palette.Wood, Palette.Tiles, 2)),
        new(2, 8, mesh => { mesh.House(Facing(-10, 4.6), 10, 6.5, 3.2, 2.2, Palette.White, Palette.Tiles, 4, chimney: true); mesh.Pennant(At(-15.6, 5), 6); }),
        new(3, 8, mesh => mesh.House(Facing(5.5, 13.4), 9.5, 7, 5.6, 2.4, Palette.Cream, Palette.Tiles, 4, storeys: 2)),
        new(3, 8, mesh => mesh.Nets(Facing(10, -10.4, 45), 1)),
        new(4, 8, mesh => mesh.Hall(Facing(15.4, 14), 9.4, 8, 4.4, 1)),
        new(4, 8, mesh => mesh.Light(At(-12, -14), 10, 9)),
        new(4, 8, mesh => mesh.Light(At(13, -14), -60, 9)),
        new(5, 8, mesh => { mesh.Hall(Facing(25, 13.6), 8.6, 9, 7.6, 2); mesh.Pennant(At(20.2, 11.4), 8); }),
        new(6, 8, mesh =>
        {
            // The pool under its low roof, with a terrace.
            mesh.Hall(Facing(17.4, 5.4), 8.4, 5.6, 3.4, 1, panels: false);
            var pool = Facing(26.2, 5.2);
            mesh.Box(pool, -3.6, 3.6, -4.8, 0, 0, .14, Palette.White);
            // The water lies .03 above the white block and .6 inside its edges, which leaves a
            // rim. Three lines .9 apart divide its 3.6 metres into four lanes.
            mesh.Flat(Palette.Water, Part.Plain, pool, -3, 3, -.6, -4.2, .17);
            for (int i = 1; i < 4; i++) mesh.Rod(Palette.Shirts[0], pool.At(-3, -.6 - i * .9, .2), pool.At(3, -.6 - i * .9, .2), .05, sides: 4);
        }),
        new(7, 8, mesh => mesh.Vault(Facing(-21.5, -6), 12.5, 19, 7.4)),
        new(8, 8, mesh =>
        {
            // A round house of glass in the middle of everything.
            var at = Facing(3, 6.2);
            mesh.Rod(Palette.Paper, at.At(0, 0, 0), at.At(0, 0, 2.6), 4.3, sides: 24);
            mesh.Rod(Palette.Tinted, at.At(0, 0, 2.1), at.At(0, 0, 2.8), 4.45, sides: 24, part: Part.Club);
            mesh.Ball(at, 0, 0, 2.8, 4.2, 4.2, 3.3, Brush.Hex("#A8D9EA"), detail: 2, from: 0);
            for (int i = 0; i < 8; i++)
                for (int k = 0; k < 6; k++)
                {
                    // Point n of a rib climbs 15 degrees a step: n = 0 is at the foot, 4.25 from
                    // the middle, and n = 6 at the top, 6.15 high, where all eight ribs meet.
                    // Their sizes are .05 larger than the dome's, so they lie on the glass and not
                    // in it.
                    Vector3 Rib(int n)
                    {
                        double t = n * Math.PI / 12, turn = i * Math.PI / 4, r = 4.25 * Math.Cos(t);
                        return at.At(r * Math.Cos(turn), r * Math.Sin(turn), 2.8 + 3.35 * Math.Sin(t));
                    }
                    mesh.Rod(Palette.White, Rib(k), Rib(k + 1), .1, sides: 5);
                }
            mesh.Door(at, 0, 0, 4.3, 2, 2);
        }),
    ]);

    public static void Paint(Output output)
    {
        var whole = SKRect.Create(900, 900);
        // Both pictures are taken at level 1, so they show the paths of that level.
        using (var land = Place.Take(1, whole, 2, houses: false, trees: false)) output.Picture(FOLDER + "land", land.Colours);
        using (var trees = Place.Take(1, whole, 2, houses: false)) output.Picture(FOLDER + "landscaping", trees.Colours);
        var details = new SKBitmap[Campus.LEVELS];
        // Up to three levels are painted at once, and each run fills only its own place in
        // details.
        Parallel.For(0, Campus.LEVELS, new ParallelOptions { MaxDegreeOfParallelism = 3 }, i =>
        {
            int level = i + 1;
            // The braces free the large picture of the whole before the two details are painted.
            using (var taken = Place.Take(level, whole, 2))
            {
                output.Picture($"{FOLDER}level-{level}", taken.Colours);
                Campus.Thumbnail(output, $"Club/training-{level}", taken, SKRect.Create(2 * 250, 2 * 262, 2 * 500, 2 * 321));
            }
            // A copy, because the picture taken is disposed at the end of this line while the
            // detail is needed after the loop.
            using (var sharp = Place.Take(level, detail, 4)) details[i] = sharp.Colours.Copy();
            using (var club = Place.Take(level, detail, 4, only: Part.Club)) output.Png($"{FOLDER}club-{level}", club.Colours);
            // Level 1 gets no outlines, so a reader must begin at level 2.
            if (level > 1) output.Json($"{FOLDER}outline-{level}", Place.Outlines(level));
        });
        // Needs the details of all eight levels, so it comes after the loop and before they are
        // disposed.
        LevelArtFile.Write(output, details, level => $"{FOLDER}level-{level}-detail");
        foreach (var picture in details) picture.Dispose();
        // Positions are in picture units, not pixels. A stage is three quarters as high as it is
        // wide: level 1 is 340 by 255. Its texture is the name under which the club picture was
        // written above, without the folder.
        output.Json(FOLDER + "presentation", new
        {
            detailCrop = new { x = detail.Left, y = detail.Top, width = detail.Width, height = detail.Height },
            stages = Enumerable.Range(1, Campus.LEVELS).Select(level => new
            {
                centre = new { x = seen[level - 1].X, y = seen[level - 1].Y }, netCentre = new { x = 448, y = 502 }, width = seen[level - 1].Z, height = .75f * seen[level - 1].Z,
                club = (object[])[new { x = detail.Left, y = detail.Top, width = detail.Width, height = detail.Height, texture = $"club-{level}" }],
            }),
        });
    }

    private static void Land(SKCanvas canvas, int level)
    {
        canvas.Clear(Brush.Hex("#A2C16C"));
        for (int i = 0; i < 900; i++)
        {
            double u = 200 * grain.At(i, 20) - 100, v = 200 * grain.At(i, 21) - 100;
            canvas.Disc(Brush.Hex(i % 2 == 0 ? "#99BB64" : "#AECB79"), u, v, .5 + 1.6 * grain.At(i, 22), .4 + grain.At(i, 23));
        }
        // Takes a rectangle in a and b and turns each corner by itself, so it lies slanting on the
        // canvas, in line with the houses.
        void Area(SKColor colour, double a0, double a1, double b0, double b1)
        {
            (double, double) P(double a, double b) { var at = At(a, b); return (at.X, at.Y); }
            canvas.Fill(colour, P(a0, b0), P(a1, b0), P(a1, b1), P(a0, b1));
        }
        // The fenced lawn, striped; paths between the houses; the square before them.
        Area(Brush.Hex("#8DB85C"), -31, 35, -17, 28);
        // Eleven stripes of 5.82 reach from -30 to about 34, which leaves a darker rim of a metre
        // inside the hedge.
        for (int i = 0; i < 11; i++) Area(i % 2 == 0 ? Brush.Hex("#77BE5E") : Brush.Hex("#82C868"), -30 + i * 5.82, -30 + (i + 1) * 5.82, -16, 27);
        var path = level < 4 ? Palette.Lane : Palette.Paving;
        Area(path, -6.2, -2.6, -60, -16);
        Area(path, -18, level < 4 ? 13 : 33, .6, 3.4);
        // From level 3 this path runs on to 12.8, the far edge of the cross path that is added at
        // that level.
        Area(path, -6.2, -2.6, -16, level < 3 ? 3.4 : 12.8);
        if (level == 2) Area(path, -12, -9, 3, 5);
        if (level >= 3) Area(path, -6, 33, 10.2, 12.8);
        if (level >= 4) Area(path, 10, 13, 1, 12);
        // The paving under the round house, which stands at (3, 6.2) with a radius of about 4.3
        // and so fits within it.
        if (level >= 8) Area(path, -3, 9, 1.5, 11);
    }
}
