/*
 * Paints the tiles for a six that lands in front of something seen from the pitch, and hands over
 * the data that goes with each. Paint runs its tasks three at a time; a task builds a Mesh, takes
 * it through a Shot, saves the result with Landings.Save and passes an id and marks to add, while
 * Skies only writes pictures. Marks are fractions of the picture's width and height, got from the
 * same Shot that took it, so the two must not drift apart. The tasks share the grain and the add
 * callback.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>What a six hits, seen from the pitch: scoreboards, a mast, a picnic, a row of fans, a sightscreen.</summary>
public static class FrontLandings
{
    /// <summary>
    /// Landings keeps the same path in a constant of its own; the two must agree, since its Paint
    /// writes the list of these tiles there.
    /// </summary>
    private const string FOLDER = "in_match/Stadium/Landings/";
    private static readonly Grain grain = new(57);

    /// <summary>How large the game shows each, in ground units.</summary>
    private static readonly double[] units = [100, 72];

    /// <summary>
    /// Blocks until the last task has ended, which lets Landings.Paint write its list straight
    /// after. Up to three threads may call add at once; the one passed in there takes a lock.
    /// </summary>
    public static void Paint(Output output, Action<string, object> add)
    {
        // For a crowd the level and bearing decide which stand is built, while the kind only sets
        // the number in the name, the height aimed at and the countryside. They must fit each
        // other: level 5 serves OpenSeats at 362 and Covered at 210.
        Action[] tasks =
        [
            () => ScoreBoard(output, add, Scoreboard.Manual), () => ScoreBoard(output, add, Scoreboard.Digital), () => ScoreBoard(output, add, Scoreboard.Video),
            () => Floodlight(output, add), () => Picnic(output, add),
            () => Crowd(output, add, Stand.Bank, 1, 206), () => Crowd(output, add, Stand.Benches, 3, 210), () => Crowd(output, add, Stand.OpenSeats, 5, 362),
            () => Crowd(output, add, Stand.Covered, 5, 210), () => Crowd(output, add, Stand.TwoTiers, 8, 210), () => Crowd(output, add, Stand.Grandstand, 10, 210),
            () => Sightscreen(output, add, 3), () => Sightscreen(output, add, 8), () => Skies(output),
        ];
        Parallel.ForEach(tasks, new ParallelOptions { MaxDegreeOfParallelism = 3 }, task => task());
    }

    /// <summary>What lies behind all of them, by day and by night: they are saved without a sky of their own.</summary>
    private static void Skies(Output output)
    {
        const int WIDE = Landings.POSE_WIDE, HIGH = Landings.POSE_HIGH;
        // The stops are 0, .6 and 1, so colours must hold exactly three. The gradient fills the
        // whole canvas and has to come before draw, or it would hide the clouds and stars.
        void Sky(string name, string[] colours, Action<SKCanvas> draw)
        {
            using var sky = Output.Paint(WIDE, HIGH, canvas =>
            {
                using var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, HIGH), [.. colours.Select(Brush.Hex)], [0, .6f, 1], SKShaderTileMode.Clamp);
                using (var paint = new SKPaint { Shader = shader }) canvas.DrawRect(0, 0, WIDE, HIGH, paint);
                draw(canvas);
            });
            output.Picture(FOLDER + name, sky);
        }
        Sky("sky", ["#6FBCE8", "#BFE4F4", "#EAF6EE"], canvas =>
        {
            // Each cloud is four puffs. Their offsets are scaled by WIDE in both directions, so a
            // cloud keeps its shape whatever the height. The second puff of the first cloud lands
            // at x 98, y about 95, with radii 49 and about 30.
            foreach (var (x, y, size) in ((double, double, double)[])[(.14, .2, .07), (.78, .13, .09), (.52, .34, .05)])
                foreach (var (dx, dy, r) in ((double, double, double)[])[(-1, .15, .7), (0, -.2, 1), (1, .1, .75), (1.8, .3, .5)])
                    canvas.Disc(new SKColor(255, 255, 255, 235), WIDE * (x + dx * size * .8), HIGH * y + WIDE * dy * size * .6, WIDE * size * r, WIDE * size * r * .62);
        });
        Sky("sky-night", ["#18244A", "#2C4373", "#4D6B9C"], canvas =>
        {
            // With grain values from 0 to 1 the alpha stays between 110 and 255 and fits its byte.
            // The cube keeps most stars small: .5 gives a radius of 1.6, 1 gives 3.2. They fill
            // the upper three quarters only.
            for (int i = 0; i < 70; i++)
                canvas.Disc(new SKColor(255, 250, 225, (byte)(110 + 145 * grain.At(i, 3))), WIDE * grain.At(i, 1), HIGH * .75 * grain.At(i, 2), 1.4 + 1.8 * Math.Pow(grain.At(i, 4), 3));
        });
    }

    /// <summary>
    /// Handed to Shot.Land as the drawing of the ground. Clear wipes the canvas, so the speckles
    /// must follow it.
    /// </summary>
    private static void Meadow(SKCanvas canvas)
    {
        canvas.Clear(Palette.Bank);
        Landings.Speckle(canvas, Palette.Bank, .07, 1800);
    }

    /// <summary>Trees behind something that stands on the origin and looks at the viewer.</summary>
    private static void Trees(Mesh mesh, int key)
    {
        for (int i = 0; i < 12; i++)
        {
            // The row runs from x -17 to 17.1, with y between -11 and -16, behind the origin.
            // Columns key to key + 2 of the grain are used, so callers pass different keys to get
            // different rows of trees.
            double x = -17 + i * 3.1, y = -11 - 5 * (float)grain.At(i, key + 1), size = .8 + .45 * grain.At(i, key);
            GroundBuilder.Crown(mesh, Frame.World.Moved(x, y, 0, size), (TreeShape)(int)(grain.At(i, key + 2) * 3), i * 7 + key, 2);
        }
    }

    /// <summary>A few people on a plane: who each is, where, how turned, how large, and what he does.</summary>
    private static void People(Mesh mesh, float high, params ReadOnlySpan<(int Key, double X, double Y, double Turn, double Size, Pose Pose)> people)
    {
        // Facing sets place and turn; Moved with zeros then only scales, so a smaller size makes a
        // child who still stands at the same point.
        foreach (var (key, x, y, turn, size, pose) in people)
            Person.Of(grain, key).Build(mesh, Frame.Facing(new((float)x, (float)y, high), turn).Moved(0, 0, 0, size), pose, 3);
    }

    /// <summary>
    /// Builds all three boards with one set of steps. Only the manual one gets a gable, ruled lines
    /// and plates; the other two get lamps down their sides, and the video one a dimmed lawn as
    /// well.
    /// </summary>
    private static void ScoreBoard(Output output, Action<string, object> add, Scoreboard kind)
    {
        bool manual = kind == Scoreboard.Manual;
        // Before the large screens there is room for the ball to drop and lie.
        double span = manual ? 16 : 18.5;
        var shot = Shot.Front(new(0, 0, 4.6f), 180, span, Landings.WIDE, Landings.HIGH, 9);
        var mesh = new Mesh();
        Landings.Ground(mesh);
        Trees(mesh, 3 + (int)kind);
        var at = Frame.Facing(Vector3.Zero, 0);
        // The face of the board, without its frame: a manual one reaches from 1.7 to 7 in height,
        // the others from 2.2 to 8.1.
        double half = manual ? 5.6 : 6.4, low = manual ? 1.7 : 2.2, top = low + (manual ? 5.3 : 5.9);
        // The legs end at low + .3, above the frame's lower edge at low - .35, so no gap shows
        // between leg and board.
        foreach (int side in (int[])[-1, 1]) mesh.Box(at, side * half * .72 - .25, side * half * .72 + .25, -.9, -.4, 0, low + .3, manual ? Palette.DarkWood : Palette.Steel);
        mesh.Box(at, -half - .35, half + .35, -1.2, 0, low - .35, top + .35, manual ? Palette.White : Palette.DarkSteel);
        // A point on the face as the viewer sees it, with x growing to his right, hence the minus.
        // The .05 lifts it off the front of the box, which lies at y 0, so that the two surfaces
        // do not coincide.
        Vector3 P(double x, double z) => at.At(-x, .05, z);
        mesh.Face(manual ? Palette.BoardGreen : Palette.Screen, Part.Thin, P(-half, low), P(half, low), P(half, top), P(-half, top));
        Vector3[] plates = [];
        if (manual)
        {
            mesh.Gable(at.Moved(0, .3, 0), half * 2 + .7, 2, top + .6, 1.1, Palette.Tiles, Palette.White, .25);
            // Eight lines cut the face into nine equal rows, about .59 high each.
            for (int i = 1; i < 9; i++) mesh.Rod(Brush.Dark(Palette.BoardGreen, .18), P(-half, low + (top - low) * i / 9), P(half, low + (top - low) * i / 9), .025, sides: 3, part: Part.Thin);
            // Three for the total, one for the wickets, two for the overs: the game writes the match's own figures.
            plates = [P(-1.5, top - 1.75), P(0, top - 1.75), P(1.5, top - 1.75), P(-2.5, low + 1.15), P(1.85, low + 1.15), P(3.15, low + 1.15)];
            // Half the size that the tile reports as plate: .6 and .78 here, 1.2 and 1.56 there.
            // Change them together.
            foreach (var plate in plates) Plate(mesh, plate, .6, .78);
        }
        else
            foreach (int side in (int[])[-1, 1])
                for (int i = 0; i < 6; i++) mesh.Ball(at, side * (half + .18), .02, low + (top - low) * (i + .5) / 6, .1, .06, .1, Palette.Lamp, Part.Bright);
        // Some watch from below it.
        People(mesh, 0, (41, -6.6, 1.2, 12, 1.2, Pose.Stands), (46, -5.2, 2.3, -8, 1.2, Pose.Waves), (52, -4.1, 1.9, 14, .85, Pose.Cheers),
            (57, 4.9, 2.2, -14, 1.2, Pose.Stands), (64, 6.2, 1.3, 6, 1.2, Pose.Cheers));
        using var land = shot.Land(Meadow);
        using var taken = shot.Take(mesh, land);
        // The enum member's name becomes both file name and tile id, so renaming a member renames
        // the tile.
        string name = kind.ToString().ToLowerInvariant(), id = "scoreboard-" + name;
        // Lettering and lawn are drawn onto the finished picture, after the mesh is taken and
        // before it is saved. They touch only the colours, not the masks.
        using (var canvas = new SKCanvas(taken.Colours))
        {
            // Pixels to a ground unit. On the manual board that is 1120 / 16 = 70, so a word .34
            // high comes out at about 24 pixels.
            float metre = Landings.WIDE / (float)span;
            void Word(string text, Vector3 place, float high, SKColor ink)
            {
                var mark = shot.Mark(place);
                Words.Write(canvas, text, (float)mark[0] * Landings.WIDE, (float)mark[1] * Landings.HIGH, high * metre, ink);
            }
            if (manual)
            {
                Word("TOTAL", P(0, top - .62), .34f, Palette.White);
                foreach (var (text, x) in ((string, double)[])[("WICKETS", -2.5), ("OVERS", 2.5)]) Word(text, P(x, low + 2.25), .3f, Palette.White);
            }
            else if (kind == Scoreboard.Video) DimLawn(canvas, shot.Mark(P(-half, top)), shot.Mark(P(half, low)));
        }
        Landings.Save(output, FOLDER + id, taken, masks: true);
        // Corners go from lower left to lower right, upper right and upper left, as in the mesh
        // face above and in the sightscreen's marks.
        double[][] face = [shot.Mark(P(-half, low)), shot.Mark(P(half, low)), shot.Mark(P(half, top)), shot.Mark(P(-half, top))];
        // The two anonymous types differ, so the choice only compiles because add takes an object.
        // Select is lazy: the plates are marked when the tile is read, after this method has
        // returned, so neither shot nor plates may change or be disposed of by then.
        add(id, manual
            ? new
            {
                id, units, masks = true, span, marks = new { face, plates = plates.Select(shot.Mark) },
                plate = (double[])[1.2, 1.56], tones = new { board = "#2B5A42", plate = "#F8F4E8" },
            }
            : new { id, units, masks = true, span, marks = new { face } });
    }

    /// <summary>
    /// Works along the world's axes instead of a frame, which suits the board only because that is
    /// set up at the origin with a turn of 0. Its own .05 comes on top of the one in the caller's
    /// point and keeps the plate clear of the face.
    /// </summary>
    private static void Plate(Mesh mesh, Vector3 at, double half, double high)
    {
        Vector3 P(double x, double z) => at + new Vector3((float)x, .05f, (float)z);
        mesh.Face(Palette.White, Part.Thin, P(-half, -high), P(half, -high), P(half, high), P(-half, high));
    }

    /// <summary>Behind its figures the large screen shows the lawn, dimmed, in the rows of its lamps.</summary>
    private static void DimLawn(SKCanvas canvas, double[] topLeft, double[] lowRight)
    {
        // Marks are fractions, so they are multiplied up to pixels. The insets of 10 to 14 pixels
        // leave a rim of the screen's own colour around the lawn.
        var box = new SKRect((float)topLeft[0] * Landings.WIDE + 11, (float)topLeft[1] * Landings.HIGH + 10, (float)lowRight[0] * Landings.WIDE - 14, (float)lowRight[1] * Landings.HIGH - 12);
        using var shader = SKShader.CreateLinearGradient(new(0, box.Top), new(0, box.Bottom), [Brush.Hex("#2F7A4C"), Brush.Hex("#1F5238"), Brush.Hex("#16293A")], [0, .42f, 1], SKShaderTileMode.Clamp);
        using (var paint = new SKPaint { Shader = shader }) canvas.DrawRect(box, paint);
        for (int i = 0; i < 9; i++) canvas.Line(new SKColor(255, 255, 255, 16), 1.6, (box.Left, box.Top + box.Height * i / 9), (box.Right, box.Top + box.Height * i / 9));
    }

    /// <summary>
    /// Shows only the head of the mast. Heights in P count from the frame's origin at 30, and the
    /// view is centred on 31 and about 9.4 units high, so the pole, which starts at 18, runs out of
    /// the picture below.
    /// </summary>
    private static void Floodlight(Output output, Action<string, object> add)
    {
        const double span = 13;
        var shot = Shot.Front(new(0, 0, 31), 180, span, Landings.WIDE, Landings.HIGH, 4);
        var mesh = new Mesh();
        var at = Frame.Facing(new(0, 0, 30), 0);
        Vector3 P(double x, double z, double y = .1) => at.At(-x, y, z);
        mesh.Rod(Palette.Steel, P(0, -12, -1), P(0, 1, -1), .5, .42, 14);
        for (int i = 0; i < 8; i++) mesh.Rod(Palette.DarkSteel, P(-.85, -9 + i, -1), P(.85, -9 + i, -1), .07, sides: 6);
        foreach (int side in (int[])[-1, 1]) mesh.Rod(Palette.DarkSteel, P(side * .85, -10, -1), P(side * .85, -1, -1), .06, sides: 6);
        mesh.Rod(Palette.Steel, P(-5, 1, -.75), P(5, 1, -.75), .26, sides: 10);
        var lamps = new List<Vector3>();
        foreach (int bank in (int[])[-1, 1])
        {
            // Box takes the frame's own x, whereas P mirrors it; the minus before bank puts the
            // panel behind the lamps that P places. Each panel covers .5 to 5.4 on its side, which
            // leaves a gap of 1 in the middle.
            mesh.Box(at, -bank * 2.95 - 2.45, -bank * 2.95 + 2.45, -.55, 0, -.75, 2.85, Palette.DarkSteel, Palette.DarkSteel);
            for (int row = 0; row < 2; row++)
                for (int i = 0; i < 3; i++)
                {
                    // For bank 1 the lamps stand at 1.4, 2.95 and 4.5, in rows at 1.9 and .22. The
                    // list, and so the marks, runs bank by bank, upper row first.
                    var place = P(bank * 2.95 - 1.55 + i * 1.55, 1.9 - row * 1.68);
                    lamps.Add(place);
                    mesh.Rod(Palette.Steel, place - new Vector3(0, .12f, 0), place + new Vector3(0, .1f, 0), .74, .7, 24);
                    mesh.Ball(Frame.World with { Origin = place + new Vector3(0, .1f, 0) }, 0, 0, 0, .6, .16, .6, Palette.Lamp, Part.Bright, 3);
                }
        }
        using var taken = shot.Take(mesh, null);
        // One unit is about 86 pixels here, so the ring of 50 pixels sits just inside the glass,
        // whose radius of .6 makes about 52.
        using (var canvas = new SKCanvas(taken.Colours))
            foreach (var lamp in lamps)
            {
                // A shine on each glass.
                var mark = shot.Mark(lamp);
                float x = (float)mark[0] * Landings.WIDE, y = (float)mark[1] * Landings.HIGH;
                canvas.Disc(SKColors.White, x - 14, y - 16, 14, 11);
                using var edge = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = 4, Color = Brush.Hex("#E8C86A"), IsAntialias = true };
                canvas.DrawCircle(x, y, 50, edge);
            }
        Landings.Save(output, FOLDER + "floodlight-mast", taken, masks: false);
        add("floodlight-mast", new
        {
            id = "floodlight-mast", units, masks = false, span, marks = new { lamps = lamps.Select(shot.Mark) },
            lamp = (double[])[1.34, 1.34], tones = new { panel = "#3B4650" },
        });
    }

    private static void Picnic(Output output, Action<string, object> add)
    {
        const double span = 10;
        var shot = Shot.Front(new(0, -.4f, 1), 180, span, Landings.WIDE, Landings.HIGH, 30);
        var mesh = new Mesh();
        Landings.Ground(mesh);
        Trees(mesh, 9);
        // A chequered rug with room in its middle, the family around it.
        for (int i = 0; i < 80; i++)
        {
            // Both i % 10 and i / 10 are whole numbers: ten columns and eight rows, which cover
            // -2.5 to 2.5 by -1.6 to 1.6.
            double x = -2.5 + i % 10 * .5, y = -1.6 + i / 10 * .4;
            // Adding the row number shifts the colours by one in each row. With ten columns, i
            // alone would give stripes: 0 and 10 are both even, but 10 + 1 is odd.
            mesh.Flat((i + i / 10) % 2 == 0 ? Palette.White : Palette.Shirts[0], Part.Thin, Frame.World, x, x + .5, y, y + .4, .03);
        }
        People(mesh, .1f, (4, -2.6, -1, 60, 1.25, Pose.Sits), (9, -1.3, -1.9, 20, 1.25, Pose.Cheers), (14, 1.2, -2, -15, 1.25, Pose.Sits),
            (21, 2.7, -.8, -60, 1.25, Pose.Waves), (33, 3.3, .7, -80, .85, Pose.Sits));
        var basket = Frame.Facing(new(-2.2f, .5f, .03f), 20);
        mesh.Box(basket, -.5, .5, -.32, .32, 0, .5, Palette.Wood, Palette.DarkWood);
        mesh.Rod(Palette.DarkWood, basket.At(-.42, 0, .5), basket.At(0, 0, .95), .05, sides: 8);
        mesh.Rod(Palette.DarkWood, basket.At(.42, 0, .5), basket.At(0, 0, .95), .05, sides: 8);
        mesh.Rod(Brush.Hex("#B8283A"), new(-1.3f, -.9f, .03f), new(-1.3f, -.9f, .5f), .12, .1, 12);
        var tip = new Vector3(3.9f, -2.2f, 3.4f);
        // A point on the rim of the parasol, 2.2 out from the tip and .8 below it. Eight panels of
        // an eighth turn each share their edges and close the circle.
        Vector3 Hem(double turn) => tip + new Vector3((float)(2.2 * Math.Cos(turn)), (float)(2.2 * Math.Sin(turn)), -.8f);
        for (int i = 0; i < 8; i++) mesh.Face(i % 2 == 0 ? Palette.Shirts[2] : Palette.White, tip, Hem(i * Math.PI / 4), Hem(i * Math.PI / 4 + Math.PI / 4));
        mesh.Rod(Palette.White, tip with { Z = 0 }, tip, .06, sides: 8);
        using var land = shot.Land(Meadow);
        using var taken = shot.Take(mesh, land);
        Landings.Save(output, FOLDER + "picnic-bank", taken, masks: false);
        // A point near the middle of the rug, just above its height of .03. It is wrapped in an
        // array so that it has the same form as marks with several points.
        add("picnic-bank", new { id = "picnic-bank", units, masks = false, span, marks = new { rug = (double[][])[shot.Mark(new(.1f, -.1f, .05f))] } });
    }

    /// <summary>A block of the very stand: seated, one with the ball in his hand, all on their feet.</summary>
    private static void Crowd(Output output, Action<string, object> add, Stand kind, int level, double bearing)
    {
        const double span = 10.5;
        // The stand is taken as present, so a new pair of level and bearing must point at one and
        // not at a gap.
        var ground = new GroundModel(level);
        var stand = ground.StandAt(bearing)!;
        // The height follows the first rake at radius 78.2, plus 1.1; the bank has fixed numbers
        // and its rakes are not read.
        double r = kind == Stand.Bank ? 78.6 : 78.2, h = kind == Stand.Bank ? 2.3 : stand.Rakes[0].HeightAt(78.2) + 1.1;
        var shot = Shot.Front(Mesh.Polar(r, bearing, h), bearing, span, Landings.POSE_WIDE, Landings.POSE_HIGH, 22);
        // A new builder for each use, so that the crowd of one picture does not pile up in the
        // mesh of the next. The window spans 7 degrees to either side.
        GroundBuilder Builder() => new(ground, Scale.Close) { Window = (bearing - 7, bearing + 7), Round = (Mesh.Polar(r, bearing, h), 10), Boarded = false };
        // Built once and added to all three pictures, which therefore differ only in their people.
        // The comparison relies on the order of the members of Stand.
        var place = Builder().Place(countryside: kind < Stand.OpenSeats).Mesh;
        using var land = shot.Land(canvas => new GroundLand(ground, canvas).Draw());
        var probe = Builder();
        // The fan closest to the middle of the view, a little below its centre, among those who
        // look along the bearing towards the pitch. The difference is not wrapped at 360, so Faces
        // must be counted in the same turn as the bearing.
        var catcher = probe.Spectators().Where(fan => Math.Abs(fan.Faces - 180 - bearing) < 7).MinBy(fan => Vector3.Distance(fan.Place, Mesh.Polar(r, bearing, h - 1)));
        // The first test that fits decides, so the catcher keeps his raised hand in both later
        // pictures. He is recognised by ==, which needs fresh builders to seat equal fans. The
        // endings must match the names listed in poses.
        foreach (var (pose, ending) in ((Func<Spectator, Pose?>, string)[])
        [
            (_ => Pose.Sits, ""),
            (fan => fan == catcher ? Pose.Waves : Vector3.Distance(fan.Place, catcher.Place) < 2.6 && fan.Key % 2 == 0 ? Pose.Stands : Pose.Sits, "-catch"),
            (fan => fan == catcher ? Pose.Waves : fan.Key % 5 == 0 ? Pose.Waves : Pose.Cheers, "-up"),
        ])
        {
            var mesh = new Mesh();
            mesh.Add(place);
            mesh.Add(Builder().Crowd(pose).Mesh);
            using var taken = shot.Take(mesh, land);
            Landings.Save(output, $"{FOLDER}crowd-{(int)kind}{ending}", taken, masks: true);
        }
        string id = $"crowd-{(int)kind}";
        // Measured with the pose Waves, which the catcher has in the catch and up pictures; in the
        // first one he sits like the rest.
        double[][] hand = [shot.Mark(Person.RaisedHand(probe.FrameOf(catcher, Pose.Waves), probe.SwayOf(catcher)))];
        add(id, new { id, units, masks = true, span, poses = (string[])["catch", "up"], marks = new { hand } });
    }

    /// <summary>
    /// The name depends only on whether the ground has big screens. The two levels in Paint must
    /// therefore differ in that, or the second would write over the first.
    /// </summary>
    private static void Sightscreen(Output output, Action<string, object> add, int level)
    {
        const double span = 17, bearing = 270;
        var ground = new GroundModel(level);
        var builder = new GroundBuilder(ground, Scale.Close) { Window = (bearing - 14, bearing + 14) };
        var at = builder.ScreenFrame(bearing);
        double half = ground.ScreenWidth / 2, high = ground.ScreenHigh;
        var shot = Shot.Front(at.At(0, 1, ground.HasBigScreens ? 3.6 : 2.9), bearing, span, Landings.POSE_WIDE, Landings.POSE_HIGH, 17);
        var all = builder.Place().Crowd(cheering: false).Mesh;
        using var land = shot.Land(canvas => new GroundLand(ground, canvas).Draw());
        var bare = new Mesh();
        // Leaves out each triangle whose part carries the flag Apart, even combined with others,
        // so the background exists without the screen.
        foreach (var face in all.Triangles) if ((face.Part & Part.Apart) == 0) bare.Add(face);
        string id = "sightscreen-" + (ground.HasBigScreens ? "big" : "small");
        using (var taken = shot.Take(bare, land)) Landings.Save(output, FOLDER + id + "-bare", taken, masks: false);
        // Uses the same shot as the bare picture, so that the two fit when laid over each other.
        // The ending matches the tile's cutout.
        using (var taken = shot.Take(all, land, Part.Apart)) output.Png(FOLDER + id + "-screen", taken.Colours);
        // Looking at it, its right is on the left.
        Vector3 P(double x, double z) => at.At(-x, 0, .7 + z);
        // The feet use the frame directly, without P's mirroring, so half * .8 comes first as the
        // viewer's left one. The front mark lies on the ground 10 units before the screen.
        add(id, new
        {
            id, units, masks = false, span, cutout = "screen",
            marks = new
            {
                face = (double[][])[shot.Mark(P(-half, 0)), shot.Mark(P(half, 0)), shot.Mark(P(half, high)), shot.Mark(P(-half, high))],
                feet = (double[][])[shot.Mark(at.At(half * .8, 0, 0)), shot.Mark(at.At(-half * .8, 0, 0))], front = (double[][])[shot.Mark(at.At(0, 10, 0))],
            },
        });
    }
}
