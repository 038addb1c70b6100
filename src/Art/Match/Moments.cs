/*
 * Renders five small scenes at two grounds, saves each pose as a picture, and writes one list of
 * where things lie in them. Paint queues one job per scene and ground; a job gets its own Place,
 * aims a Shot, builds the stand and hands its poses to Tile. Tile takes them all with one shot
 * over one drawing of the land, so the poses of a scene lie exactly over one another. Where a
 * scene tilts and returns marks, the same turn has to go to the figures and to the marks, or the
 * marks miss what was painted.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>Rare close-ups beside the stands: a dog on the grass, and what a debutant's family brings along. Each in two or more poses on one canvas.</summary>
public static class Moments
{
    private const string FOLDER = "in_match/Stadium/Moments/";
    /// <summary>
    /// Shared by all jobs. People are picked from it by a key of their number and the stage, never
    /// of the pose, so the same faces come back in every pose of a tile.
    /// </summary>
    private static readonly Grain grain = new(91);

    public static void Paint(Output output)
    {
        // Jobs finish in any order. Sorting by method name and stage, Banner-2 before Banner-5
        // before Bats-2, keeps the written list the same from run to run. Renaming a scene's
        // method can therefore move its tile in the list.
        var tiles = new SortedDictionary<string, object>(StringComparer.Ordinal);
        var all = new List<Action>();
        var writing = new Lock();
        foreach (var (stage, level) in ((int, int)[])[(2, 3), (5, 8)])
            foreach (var paint in (Func<Output, Place, object>[])[Outfield, Banner, Shirt, Heads, Bats])
                all.Add(() => { object tile = paint(output, new(stage, level)); lock (writing) tiles[$"{paint.Method.Name}-{stage}"] = tile; });
        Parallel.ForEach(all, new ParallelOptions { MaxDegreeOfParallelism = 3 }, task => task());
        output.Json(FOLDER + "tiles", new { tiles = tiles.Values });
    }

    /// <summary>A block of a stand, looked at from the pitch.</summary>
    private sealed class Place(int stage, int level)
    {
        public const double BEARING = 210;
        public readonly int Stage = stage;
        private readonly GroundModel ground = new(level);

        /// <summary>The stand with its crowd; a space around a place is left free for those who matter.</summary>
        public Mesh Stand(Vector3 free, double room, bool boarded)
        {
            // The builder is held to bearings 202 to 218. For the crowd, Near turns the angle
            // between a fan and the free place into a length along the row: with a room of 3.4,
            // seats less than 3.4 to either side stay empty, from the front up to .7 behind the
            // place. A room of 0 leaves nobody out.
            var builder = new GroundBuilder(ground, Scale.Close) { Window = (BEARING - 8, BEARING + 8), Round = (Mesh.Polar(78, BEARING, 3), 9), Boarded = boarded };
            return builder.Place(countryside: false).Crowd(fan => Near(fan.Place, free, room) ? null : Pose.Sits).Mesh;
        }

        // Whoever sits before them would hide them; whoever sits beside them needn't go.
        private static bool Near(Vector3 fan, Vector3 free, double room) =>
            room > 0 && Math.Abs((Math.Atan2(fan.X, fan.Y) - Math.Atan2(free.X, free.Y)) * free.Length()) < room && new Vector2(fan.X, fan.Y).Length() < new Vector2(free.X, free.Y).Length() + .7;

        /// <summary>The nearest place to stand: feet fit between the backs of one row and the seats of the next.</summary>
        public Vector3 Row(double near)
        {
            // There must be a stand at this bearing; its first rake is the one that people stand
            // in.
            var rake = ground.StandAt(BEARING)!.Rakes[0];
            // The rake is cut into whole rows, so the step may differ a little from the nominal
            // depth. Feet stand .17 of a step into a row: with a step of .8 and near lying 5
            // beyond FromR, 5 / .8 - .17 = 6.08 gives row 6, and the place lies 6.17 * .8 = 4.94
            // beyond FromR. The row isn't clamped, so near has to lie within the rake.
            double rows = Math.Round((rake.ToR - rake.FromR) / Scale.Close.RowDepth), step = (rake.ToR - rake.FromR) / rows, row = Math.Round((near - rake.FromR) / step - .17);
            return Mesh.Polar(rake.FromR + (row + .17) * step, BEARING, rake.FromH + row * (rake.ToH - rake.FromH) / rows);
        }

        /// <summary>
        /// The caller owns the drawing and disposes of it, as Tile does once its last pose is
        /// taken.
        /// </summary>
        public LandDrawing Land(Shot shot) => shot.Land(canvas => new GroundLand(ground, canvas).Draw());
    }

    /// <summary>Takes every pose of a tile and writes it.</summary>
    private static object Tile(Output output, Place place, string moment, Shot shot, Mesh stand, (string Pose, Action<Mesh> Add)[] poses, object marks)
    {
        string id = $"{moment}-{place.Stage}";
        using var land = place.Land(shot);
        foreach (var (pose, add) in poses)
        {
            // A fresh mesh for each pose, or the figures of the last one would still stand in the
            // next; the stand itself is built only once and added again.
            var mesh = new Mesh();
            mesh.Add(stand);
            add(mesh);
            using var taken = shot.Take(mesh, land);
            Landings.Save(output, $"{FOLDER}{id}-{pose}", taken, masks: true);
        }
        // The id and the pose names make up the file names saved above, so a reader can put them
        // together from this entry.
        return new { id, moment, stage = place.Stage, masks = true, poses = poses.Select(pose => pose.Pose), marks };
    }

    private static object Outfield(Output output, Place place)
    {
        const double b = Place.BEARING;
        var shot = Shot.Front(Mesh.Polar(68.6, b, 1.1), b, 11, Landings.POSE_WIDE, Landings.POSE_HIGH, 22);
        var spot = Mesh.Polar(63.2, b);
        // Small things are as much larger than life here as the dog.
        const double DOG = 2.9;
        // To the right of the picture, a little towards the viewer.
        void Dogged(Mesh mesh, double turned, double tail, bool panting) => Dog.Build(mesh, Frame.Facing(spot, b - 112).Moved(0, -.25, 0, DOG), turned, tail, panting);
        // A room of 0 keeps every seat taken, so the free place is never looked at and may be left
        // at its default. The empty pose gives the bare ground. The two metre marks lie DOG apart
        // around the spot, which tells the reader how long an enlarged metre is in this picture.
        return Tile(output, place, "outfield", shot, place.Stand(default, 0, boarded: true),
        [
            ("empty", _ => { }), ("stand", mesh => Dogged(mesh, 0, 0, false)), ("look", mesh => Dogged(mesh, 48, -1, true)), ("wag", mesh => Dogged(mesh, 48, 1, true)),
        ], new
        {
            // Where the paper plane comes into the picture, high above the grass.
            from = (double[][])[[0, .34]], spot = (double[][])[shot.Mark(spot)],
            metre = (double[][])[shot.Mark(Along(spot, b, -DOG / 2)), shot.Mark(Along(spot, b, DOG / 2))],
        });
    }

    /// <summary>A place so many metres to the right in the picture.</summary>
    private static Vector3 Along(Vector3 place, double bearing, double metres) => place + Mesh.Polar(metres, bearing - 90);

    /// <summary>
    /// The size goes into the frame, so whatever is placed through it later, a raised hand or a
    /// mark on the back, grows with the figure.
    /// </summary>
    private static Frame Fan(Vector3 at, double faces, double size = 1.42) => Frame.Facing(at, faces).Moved(0, 0, 0, size);

    private static object Banner(Output output, Place place)
    {
        // Half the cloth's width and its full height, in metres; figures, hem and marks are all
        // derived from these two.
        const double b = Place.BEARING, half = 2.7, high = 1.2;
        var row = place.Row(77);
        var shot = Shot.Front(row + new Vector3(0, 0, 1.5f), b, 8.4, Landings.POSE_WIDE, Landings.POSE_HIGH, 15);
        Frame Cloth(double turn) => Frame.Facing(row + Mesh.Polar(-.55, b, .62), b + 180).Tilted(-turn);
        // Seen from the pitch its right is on the left; the name runs from left to right.
        Vector3[] Corners(double turn, double w, double z0, double z1) { var at = Cloth(turn); return [at.At(w, 0, z1), at.At(-w, 0, z1), at.At(-w, 0, z0), at.At(w, 0, z0)]; }
        void Held(Mesh mesh, double turn)
        {
            // The coloured face is larger by .14 at the sides and .12 above and below, and shows
            // as a hem around the white one. The white one is pulled .02 towards the pitch, since
            // two faces in one plane would fight over the same pixels.
            mesh.Face(Palette.Tinted, Part.Club, Corners(turn, half + .14, -.12, high + .12));
            var cloth = Corners(turn, half, 0, high);
            for (int i = 0; i < 4; i++) cloth[i] += Mesh.Polar(-.02, b);
            mesh.Face(Palette.White, cloth);
            for (int i = 0; i < 5; i++)
            {
                // One is a child.
                bool small = i == 3;
                // Five holders from -2.3 to 2.3, 1.15 apart. They rise and sink with the cloth: at
                // a turn of 2.4 the outermost move by .06 * 2.3 * 2.4 / 4 = .083. The child stands
                // .25 lower.
                double x = -2.3 + i * 1.15, up = .06 * x * turn / 4 + (small ? -.25 : 0);
                var holder = Person.Of(grain, i * 7 + place.Stage, 1);
                holder.Build(mesh, Fan(Along(row, b, x) + new Vector3(0, 0, (float)up), b + 180, small ? 1.12 : 1.42), Pose.Stands, 3);
                // A hand on the upper edge. The cloth faces the pitch, so its own x runs against
                // the picture's; hence -x.
                mesh.Ball(Frame.World with { Origin = Cloth(turn).At(-x - .3, .06, high + .02) }, 0, 0, 0, .12, .12, .1, holder.Skin, detail: 2);
            }
        }
        // Corners run from the top left of the picture clockwise. They keep 3% clear of each side
        // and 6% of the upper and lower edges, so that a name stays off the hem.
        double[][] Marks(double turn) => [.. Corners(turn, half * .97, high * .06, high * .94).Select(shot.Mark)];
        return Tile(output, place, "banner", shot, place.Stand(row, 3.4, boarded: false), [("a", mesh => Held(mesh, 2.4)), ("b", mesh => Held(mesh, -2.4))], new { a = Marks(2.4), b = Marks(-2.4) });
    }

    private static object Shirt(Output output, Place place)
    {
        const double b = Place.BEARING, size = 1.5;
        var row = place.Row(76.6);
        var shot = Shot.Front(row + new Vector3(0, 0, 1.85f), b, 3.3, Landings.POSE_WIDE, Landings.POSE_HIGH, 10);
        // He turns his back to the pitch, so that everybody can read the name.
        Frame Man(double turn) => Fan(row, b, size).Tilted(turn);
        // Only the right neighbour changes between the poses: he waves at turn 3 and cheers at
        // turn -3.
        void Shown(Mesh mesh, double turn)
        {
            new Person(Palette.Tinted, Palette.Skins[1], Palette.Hair[0], Club: true).Build(mesh, Man(turn), Pose.Cheers, 3, turn / 4);
            foreach (var (x, key, pose, tall) in ((double, int, Pose, double)[])[(-1.25, 5, Pose.Stands, 1.36), (1.3, 12, turn > 0 ? Pose.Waves : Pose.Cheers, 1.3)])
                Person.Of(grain, key + place.Stage, .9).Build(mesh, Fan(Along(row, b, x), b + 180 + (x < 0 ? -20 : 20), tall), pose, 3);
        }
        double[][] Marks(double turn)
        {
            // The marks go through the man's own frame and so follow his size and tilt. He faces
            // away from the viewer, which puts negative x on the left of the picture, and y -.18
            // lies on his back.
            var at = Man(turn);
            return [shot.Mark(at.At(-.25, -.18, 1.26)), shot.Mark(at.At(.25, -.18, 1.26)), shot.Mark(at.At(.25, -.18, 1.1)), shot.Mark(at.At(-.25, -.18, 1.1))];
        }
        return Tile(output, place, "shirt", shot, place.Stand(row, 2, boarded: false), [("a", mesh => Shown(mesh, 3)), ("b", mesh => Shown(mesh, -3))], new { a = Marks(3), b = Marks(-3) });
    }

    private static object Heads(Output output, Place place)
    {
        const double b = Place.BEARING;
        var row = place.Row(76.6);
        var shot = Shot.Front(row + new Vector3(0, 0, 2.4f), b, 5.2, Landings.POSE_WIDE, Landings.POSE_HIGH, 13);
        (Frame At, Vector3 Hand, Vector3 Foot, Vector3 Head) Holder(int i, double turn)
        {
            // One holder stands left of the middle, one right. The stick leans from the upright by
            // the turn, sideways in the picture: tan 7° moves it .12 for every metre of height.
            var at = Fan(Along(row, b, i == 0 ? -1.15 : 1.05), b + 180);
            var hand = Person.RaisedHand(at);
            var up = Vector3.Normalize(Vector3.UnitZ + Mesh.Polar(Math.Tan(turn * Math.PI / 180), b - 90));
            return (at, hand, hand + up * .3f, hand + up * 1.45f);
        }
        void Held(Mesh mesh, double turn)
        {
            for (int i = 0; i < 2; i++)
            {
                var (at, hand, _, head) = Holder(i, i == 0 ? turn : -turn);
                Person.Of(grain, 31 + i * 8 + place.Stage, 1).Build(mesh, at, Pose.Waves, 3);
                // The rod runs from .15 below the hand to .4 of the way to the head mark, .58
                // above it. It thus reaches .28 past the foot mark, so a picture laid between the
                // marks covers its end and leaves no gap.
                mesh.Rod(Palette.Wood, hand - new Vector3(0, 0, .15f), hand + (head - hand) * .4f, .035, sides: 8);
            }
        }
        double[][] Marks(double turn)
        {
            var (left, right) = (Holder(0, turn), Holder(1, -turn));
            return [shot.Mark(left.Foot), shot.Mark(left.Head), shot.Mark(right.Foot), shot.Mark(right.Head)];
        }
        return Tile(output, place, "heads", shot, place.Stand(row, 2.2, boarded: false), [("a", mesh => Held(mesh, 7)), ("b", mesh => Held(mesh, -5))], new { a = Marks(7), b = Marks(-5) });
    }

    private static object Bats(Output output, Place place)
    {
        const double b = Place.BEARING;
        var row = place.Row(76.4);
        var shot = Shot.Front(row + new Vector3(0, 0, 2f), b, 6, Landings.POSE_WIDE, Landings.POSE_HIGH, 14);
        void Held(Mesh mesh, int beat)
        {
            for (int i = 0; i < 4; i++)
            {
                // The four heights come out as 1.02, 1.20, 1.14 and 1.08. On beat 0 the bats tilt
                // by 6, -8, 10 and -4, on beat 1 by -10, 8, -6 and 12, so neighbours always swing
                // against each other. Those on the beat also hop by .12.
                double x = -2 + i * 1.32, tall = 1.02 + .12 * (i * 3 % 4) / 2, turn = (i % 2 == beat ? 9 : -7) + i * 2 - 3;
                var at = Fan(Along(row, b, x) + new Vector3(0, 0, i % 2 == beat ? .12f : 0), b + 180, tall);
                Person.Of(grain, 71 + i * 5 + place.Stage, .8).Build(mesh, at, Pose.Waves, 3);
                // The hand is found in the fan's enlarged frame; 1 / tall takes that enlargement
                // out again, so all bats are of one length whoever holds them.
                var grip = new Frame(Person.RaisedHand(at), at.Right, at.Forward, at.Up).Moved(0, 0, 0, 1 / tall).Tilted(turn);
                mesh.Rod(Palette.Ink, grip.At(0, 0, -.12), grip.At(0, 0, .26), .045, sides: 10);
                mesh.Box(grip, -.13, .13, -.035, .035, .26, 1.0, Brush.Hex("#F0D9A6"), Brush.Hex("#E6C98C"));
                // The coloured panel is a little thicker than the blade, by .005 on one face and
                // .01 on the other, so that it isn't lost inside the wood.
                mesh.Box(grip, -.11, .11, -.04, .045, .52, .8, Palette.Tinted, part: Part.Club);
            }
        }
        return Tile(output, place, "bats", shot, place.Stand(row, 3, boarded: false), [("a", mesh => Held(mesh, 0)), ("b", mesh => Held(mesh, 1))], new { });
    }
}
