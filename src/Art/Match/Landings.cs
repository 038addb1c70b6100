/*
 * Paints the tiles for a six seen from above, on car parks, pavilions, stand roofs and trees, and
 * writes the list that describes these and the front views. Paint runs its own tasks first, then
 * FrontLandings.Paint, and writes the list last, when both have filled the shared dictionary
 * through Add. Each task aims a Shot, takes a mesh over a drawn ground, saves it and adds its
 * measures. Save, Ground and Speckle also serve FrontLandings.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>Where a six comes down, seen close by: taken of the grounds themselves, so that it is that roof and that stand.</summary>
public static class Landings
{
    /// <summary>Pixels of a tile, and of one of which there are several poses.</summary>
    public const int WIDE = 1120, HIGH = 808, POSE_WIDE = 700, POSE_HIGH = 504;

    private const string FOLDER = "in_match/Stadium/Landings/";
    private static readonly Grain grain = new(31);
    /// <summary>
    /// Guards the dictionary in Paint, since SortedDictionary does not bear writing from several
    /// threads.
    /// </summary>
    private static readonly Lock writing = new();

    public static void Paint(Output output)
    {
        // Sorted by ordinal comparison, so the order in the list depends neither on which task
        // ends first nor on the culture. An id added twice keeps only the later tile.
        var tiles = new SortedDictionary<string, object>(StringComparer.Ordinal);
        void Add(string id, object tile) { lock (writing) tiles[id] = tile; }
        var tasks = new List<Action>();
        // Each turn of the loop has its own lot and level, so the stored actions do not end up
        // sharing the last pair.
        foreach (var (lot, level) in ((string, int)[])[("meadow", 1), ("gravel", 5), ("tarmac", 9)]) tasks.Add(() => Cars(output, Add, lot, level));
        foreach (var (stage, level) in ((int, int)[])[(1, 1), (2, 3), (3, 5), (4, 8), (5, 10)]) tasks.Add(() => Pavilion(output, Add, stage, level));
        foreach (var (kind, level) in ((Stand, int)[])[(Stand.Covered, 5), (Stand.TwoTiers, 8), (Stand.Grandstand, 10)]) tasks.Add(() => Roof(output, Add, kind, level));
        foreach (var shape in Enum.GetValues<TreeShape>()) tasks.Add(() => Trees(output, Add, shape));
        Parallel.ForEach(tasks, new ParallelOptions { MaxDegreeOfParallelism = 3 }, task => task());
        FrontLandings.Paint(output, Add);
        output.Json(FOLDER + "tiles", new { tiles = tiles.Values });
    }

    /// <summary>
    /// The masks flag has to be the same as in the tile's own data, which tells whether a second
    /// picture with the ending -masks exists.
    /// </summary>
    public static void Save(Output output, string path, Taken taken, bool masks)
    {
        output.Picture(path, taken.Colours);
        if (masks) output.Png(path + "-masks", taken.Masks);
    }

    /// <summary>Parked cars around the one that is hit.</summary>
    private static void Cars(Output output, Action<string, object> add, string lot, int level)
    {
        const double size = 1.55, across = 4.6, along = 8.4;
        var shot = Shot.Above(Vector3.Zero, 53, WIDE, HIGH);
        var mesh = new Mesh();
        Ground(mesh);
        bool rows = lot != "meadow";
        for (int row = -2; row <= 2; row++)
            for (int i = -4; i <= 4; i++)
            {
                bool hit = row == 0 && i == 0;
                // Different for each car in the lot: steps of 31 and 7 cannot meet within five
                // rows and nine columns. The level keeps the lots apart.
                int key = row * 31 + i * 7 + level * 100;
                // Leaves some bays empty, but never the middle one, which holds the car that is
                // hit.
                if (!hit && grain.At(key, 1) < .16) continue;
                // Even rows face 90 and odd ones 270; row -1 gives -1 for % 2, which also counts
                // as odd. Parked in rows, cars stray by up to 1 degree, on the meadow by up to 7,
                // and the car that is hit not at all.
                double turn = (row % 2 == 0 ? 90 : 270) + (hit ? 0 : rows ? 2 * grain.At(key, 2) - 1 : 14 * grain.At(key, 2) - 7);
                var at = new Vector3((float)(row * along + (hit || rows ? 0 : grain.At(key, 3) - .5)), (float)(i * across), 0);
                GroundBuilder.CarInto(mesh, Frame.Facing(at, turn, size), hit ? Palette.Cars[0] : Palette.Cars.Pick(grain.At(key, 4)), hit ? 0 : (int)(grain.At(key, 5) * 10), 1);
            }
        using var land = shot.Land(canvas =>
        {
            var surface = lot == "meadow" ? Brush.Hex("#9ACB6B") : lot == "gravel" ? Palette.Gravel : Palette.Tarmac;
            canvas.Clear(surface);
            Speckle(canvas, surface, lot == "tarmac" ? .04 : .1, 2600);
            for (int row = -2; row <= 2 && rows; row++)
                for (int i = -5; i <= 5; i++)
                {
                    double u = row * along, v = (i - .5) * across;
                    // The half step puts each line between two cars: those at v 0 and 4.6 are
                    // parted by one at 2.3.
                    canvas.Line(lot == "tarmac" ? Palette.White : Brush.Light(surface, .55), .16, (u - 3.6, v), (u + 3.6, v));
                }
            for (int i = 0; i < 14 && !rows; i++) canvas.Line(new SKColor(120, 130, 60, 46), .8, (-26, i * 4.4 - 30), (26, i * 4.4 - 28.6));
        });
        using var taken = shot.Take(mesh, land);
        string id = "cars-" + lot;
        Save(output, FOLDER + id, taken, masks: false);
        // The second of units follows from the picture's shape: 53 * 808 / 1120 is about 38.2. A
        // new width in Shot.Above needs both numbers changed.
        add(id, new
        {
            // Its nose points up.
            id, units = (double[])[53, 38.2], masks = false, along = (double[])[0, 1],
            @long = Math.Round(4.5 * size * GroundModel.UNITS, 1), wide = Math.Round(1.84 * size * GroundModel.UNITS, 1),
        });
    }

    private static void Pavilion(Output output, Action<string, object> add, int stage, int level)
    {
        var ground = new GroundModel(level);
        var builder = new GroundBuilder(ground, Scale.Above) { Window = (90, 180) };
        var at = builder.PavilionFrame;
        // A little on the pitch's side of the ridge.
        double deep = ground.PavilionDeep - GroundBuilder.PORCH, ridge = -GroundBuilder.PORCH - deep / 2, down = deep * .1;
        double along = ground.PavilionWidth * .24;
        // The view is centred a tenth of the depth from the ridge towards the pitch, which leaves
        // four tenths of it to roll down. With a depth of 10 and a gutter of 3.7, edge is 7.7
        // before the scale by UNITS.
        var middle = at.At(along, ridge + down, 0);
        var shot = Shot.Above(middle, 75, WIDE, HIGH);
        var mesh = builder.Place().Crowd(cheering: false).Mesh;
        using var land = shot.Land(canvas => new GroundLand(ground, canvas).Draw());
        using var taken = shot.Take(mesh, land);
        Save(output, $"{FOLDER}pavilion-{stage}", taken, masks: true);
        // From the tiles it rolls on over the awning; the larger houses have a balcony there.
        double gutter = stage < 3 ? 3.7 : .6;
        // The tiles fall towards the pitch: to the lower right.
        add($"pavilion-{stage}", new
        {
            id = $"pavilion-{stage}", units = (double[])[75, 54], masks = true, way = (double[])[.7071, -.7071],
            edge = Math.Round((deep / 2 - down + gutter) * GroundModel.UNITS, 1),
        });
    }

    private static void Roof(Output output, Action<string, object> add, Stand kind, int level)
    {
        const double bearing = 206;
        var ground = new GroundModel(level);
        var stand = ground.StandAt(bearing)!;
        // The ball lies a third of the way up the roof.
        double r = stand.RoofR + (stand.OuterR - stand.RoofR) * .35;
        // Unlike the other tiles this one is square, 1392 pixels for 93 units each way, so both of
        // its units are the same.
        var shot = Shot.Above(Mesh.Polar(r, bearing), 93, 1392, 1392);
        var mesh = new GroundBuilder(ground, Scale.Above) { Window = (bearing - 30, bearing + 30) }.Place().Crowd(cheering: false).Mesh;
        using var land = shot.Land(canvas => new GroundLand(ground, canvas).Draw());
        using var taken = shot.Take(mesh, land);
        string id = $"roof-{(int)kind}";
        Save(output, FOLDER + id, taken, masks: true);
        // The way from the ball to the roof's inner edge, scaled first and then held between 7 and
        // 19.
        double edge = Math.Round(Math.Clamp((r - stand.RoofR) * GroundModel.UNITS, 7, 19), 1);
        add(id, new { id, units = (double[])[93, 93], masks = true, angle = bearing, edge });
    }

    private static void Trees(Output output, Action<string, object> add, TreeShape shape)
    {
        var shot = Shot.Above(Vector3.Zero, 59, WIDE, HIGH);
        var mesh = new Mesh();
        Ground(mesh);
        void Plant(double u, double v, double size, TreeShape kind, int key) =>
            GroundBuilder.Crown(mesh, Frame.World.Moved(u, v, 0, size), kind, key, 3, above: true);
        double size = shape switch { TreeShape.Round => 1.08, TreeShape.Tall => 1.55, _ => 1.35 };
        Plant(0, 0, size, shape, 7 + (int)shape * 3);
        for (int i = 0; i < 11; i++)
        {
            // The trees stand about 32.7 degrees apart and stray by at most 14, so they keep their
            // order around the ring. From 8.6 outwards they leave room for the one in the middle.
            double a = i * 360 / 11.0 + 14 * grain.At(i, (int)shape + 20), r = 8.6 + 5.4 * grain.At(i, (int)shape + 30);
            var place = Mesh.Polar(r, a);
            // About seven in ten repeat the shape of the tile, the others are round. The factor
            // 1.2 goes by the tile's shape, so it enlarges round trees among pines too.
            Plant(place.X, place.Y, (.7 + .35 * grain.At(i, 41)) * (shape == TreeShape.Pine ? 1.2 : 1), grain.At(i, 42) < .7 ? shape : TreeShape.Round, 50 + i * 5);
        }
        using var land = shot.Land(canvas =>
        {
            canvas.Clear(Palette.Meadow);
            Speckle(canvas, Palette.Meadow, .08, 2400);
            for (int i = 0; i < 120; i++)
            {
                double x = 60 * grain.At(i, 60) - 30, y = 60 * grain.At(i, 61) - 30;
                canvas.Disc(i % 3 == 0 ? Palette.White : i % 3 == 1 ? Brush.Hex("#F6C445") : Brush.Hex("#EE8FA5"), x, y, .14);
            }
        });
        string id = "trees-" + shape.ToString().ToLowerInvariant();
        using var taken = shot.Take(mesh, land);
        Save(output, FOLDER + id, taken, masks: false);
        // Crown radius at size 1. Times size this gives about 4.4 for Round, 3.9 for Tall and 4.2
        // for the rest, so a new size in the switch above carries over to the tile.
        double wide = shape switch { TreeShape.Round => 4.1, TreeShape.Tall => 2.5, _ => 3.1 };
        add(id, new { id, units = (double[])[59, 42.5], masks = false, radius = Math.Round(wide * size * GroundModel.UNITS, 1) });
    }

    /// <summary>
    /// Lays 36 squares of 20 units, from -60 to 60 both ways, marked as Part.Land. Callers pair
    /// them with a ground drawn through Shot.Land.
    /// </summary>
    public static void Ground(Mesh mesh)
    {
        for (int x = -60; x < 60; x += 20)
            for (int y = -60; y < 60; y += 20) mesh.Face(SKColors.Magenta, Part.Land, new(x, y, 0), new(x + 20, y, 0), new(x + 20, y + 20, 0), new(x, y + 20, 0));
    }

    /// <summary>
    /// Scatters flat spots over a square of 64 units around the origin, dark and light in turn. The
    /// grain's columns are fixed, so calls with the same count share one pattern and differ only in
    /// colour and strength.
    /// </summary>
    public static void Speckle(SKCanvas canvas, SKColor surface, double strength, int count)
    {
        for (int i = 0; i < count; i++)
        {
            double x = 64 * grain.At(i, 90) - 32, y = 64 * grain.At(i, 91) - 32, size = .12 + .5 * grain.At(i, 92);
            canvas.Disc(i % 2 == 0 ? Brush.Dark(surface, strength) : Brush.Light(surface, strength * 1.6), x, y, size, size * .7);
        }
    }
}
