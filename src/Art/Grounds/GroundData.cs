using System.Numerics;

namespace Kestova.Art;

/// <summary>What the live match must know of the picture from above: where fans sit, umbrellas open and sixes land. All in ground units, y up.</summary>
public sealed class GroundData(GroundModel ground)
{
    private static readonly Grain grain = new(4711);
    private readonly GroundBuilder builder = new(ground, Scale.Above);

    private const double BOARD_END = 217.5;

    private static double[] At(Vector3 place)
    {
        var (x, y) = AboveView.Units(place);
        return [Round(x), Round(y)];
    }

    private static double Round(double value) => Math.Round(value, 1);
    private static double Bearing(double[] at) => Round((Math.Atan2(at[1], at[0]) * 180 / Math.PI + 360) % 360);
    private static double Distance(double[] a, double[] b) => Math.Sqrt((a[0] - b[0]) * (a[0] - b[0]) + (a[1] - b[1]) * (a[1] - b[1]));

    /// <summary>Numbers that lie evenly between 0 and 1, whatever their count.</summary>
    private static double Even(int i, double step) => Math.Round(i * step % 1, 3);

    /// <summary>Under the scoreboard, or so near that a raised card or an umbrella would lie over it.</summary>
    private bool UnderBoard(Vector3 place, double room)
    {
        static Vector2 Seen(Vector3 point) { var (x, y) = AboveView.Units(point); return new((float)x, (float)y); }
        Vector2 middle = Seen(builder.BoardMiddle), to = Seen(place) - middle;
        bool Within(Vector2 half) => Math.Abs(Vector2.Dot(to, Vector2.Normalize(half))) < half.Length() + (room + 2) * GroundModel.UNITS;
        return Within(Seen(builder.BoardAbove.At(builder.BoardWide / 2, 0, builder.BoardWide / 4)) - middle) && Within(Seen(builder.BoardAbove.At(0, 0, builder.BoardWide / 2)) - middle);
    }

    /// <summary>Not under a roof or the scoreboard, seen from above.</summary>
    private bool Open(Vector3 place, double room)
    {
        if (UnderBoard(place, room)) return false;
        double r = Math.Sqrt(place.X * place.X + place.Y * place.Y), bearing = Mesh.Bearing(place.X, place.Y);
        if (ground.StandAt(bearing) is not { HasRoof: true } stand) return true;
        return r / (1 - place.Z / AboveView.LEAN) + room < stand.RoofR / (1 - stand.RoofH / AboveView.LEAN);
    }

    /// <summary>The heads of all who can be seen, six units apart at least.</summary>
    private List<(double[] At, Spectator Who)> Heads()
    {
        var heads = new List<(double[] At, Spectator Who)>();
        var near = new Dictionary<(int, int), List<double[]>>();
        foreach (var who in builder.Spectators())
        {
            if (!Open(who.Place, .9)) continue;
            var at = At(who.Place + new Vector3(0, 0, (float)(Scale.Above.PersonTall * .8)));
            var (cx, cy) = ((int)Math.Floor(at[0] / 6), (int)Math.Floor(at[1] / 6));
            bool close = false;
            for (int i = 0; i < 9 && !close; i++)
                close = near.TryGetValue((cx + i % 3 - 1, cy + i / 3 - 1), out var others) && others.Exists(other => Distance(other, at) < 6);
            if (close) continue;
            if (!near.TryGetValue((cx, cy), out var here)) near[(cx, cy)] = here = [];
            here.Add(at);
            heads.Add((at, who));
        }
        return heads;
    }

    public object Fans()
    {
        // Their order is shuffled, so that neighbours differ in all three numbers.
        var heads = Heads().OrderBy(head => grain.At(head.Who.Key, 1)).ToList();
        return new { fans = heads.Select((head, i) => (double[])[.. head.At, Even(i + 1, .754877666), Even(i + 1, .569840291), Even(i + 1, .618033989)]) };
    }

    public object Umbrellas()
    {
        var up = new List<double[]>();
        foreach (var (at, who) in Heads())
        {
            if (grain.At(who.Key, 2) > .62) continue;
            double radius = Round(6.4 + 2.6 * grain.At(who.Key, 3));
            if (!Open(who.Place, 1.2 + radius / GroundModel.UNITS) || up.Exists(other => Distance(other, at) < (other[2] + radius) * .8)) continue;
            bool golf = grain.At(who.Key, 4) < .3;
            int colour = grain.At(who.Key, 5) < .34 ? -1 : (int)(grain.At(who.Key, 6) * 6);
            up.Add([.. at, golf ? radius + 1 : radius, Math.Round(grain.At(who.Key, 7), 3), (int)(grain.At(who.Key, 8) * 8), colour, golf ? 1 : 0]);
        }
        return new { umbrellas = up };
    }

    public object Landings()
    {
        var pavilion = PavilionRoof();
        double[] sides = [.. pavilion.Select(Bearing)];
        var covered = ground.Stands.Where(stand => stand.HasRoof).ToArray();
        double[][] cars = [.. ground.Cars.Where((_, i) => i % 3 == 0).Select(car => At(new((float)car.U, (float)car.V, 1)))];
        var trees = ground.Trees.Select(tree => (Tree: tree, At: At(new((float)tree.U, (float)tree.V, (float)(5 * tree.Size)))))
            .Where(tree => Distance(tree.At, [0, 0]) < 345).ToArray();
        double[] board = At(builder.BoardMiddle);
        double[][] lights = [.. ground.Towers.Select(bearing => At(Mesh.Polar(ground.TowerR(bearing), bearing, GroundBuilder.TOWER_HIGH)))];
        double[][] picnics = [.. builder.Picnics.Select(At)];
        return new
        {
            level = ground.Level, stage = ground.PavilionStage, lot = ground.IsVillage ? "meadow" : ground.Level < 7 ? "gravel" : "tarmac",
            pavilion = (double[])[sides.Min(), Round(sides.Max() - sides.Min())],
            roofs = covered.Select(stand => (double[])[stand.From, stand.To, (int)stand.Kind]),
            cars = cars.Select(Bearing), trees = trees.Select(tree => (double[])[.. tree.At, (int)tree.Tree.Shape]),
            // Sixes over cover pass it by a few degrees more than a six may miss: it counts from its nearer end.
            boards = (double[][])[[Math.Min(Bearing(board), BOARD_END), (int)ground.Board]], lights = lights.Select(Bearing), picnics = picnics.Select(Bearing),
            stands = ground.Stands.Select(stand => (double[])[stand.From, stand.To, (int)stand.Kind]),
            screens = (double[][])[[90, ground.HasBigScreens ? 1 : 0], [270, ground.HasBigScreens ? 1 : 0]],
            spots = new
            {
                pavilion, roofs = covered.Select(stand => (double[])[Round(Out(stand.RoofR, stand.RoofH)), Round(Out(stand.OuterR, stand.RoofH))]),
                cars, boards = (double[][])[board], lights, picnics, litBoard = LitBoard(), score = builder.ScoreFace.Select(At),
                lamps = ground.Towers.Select(Lamps),
            },
        };
    }

    /// <summary>The corners of the scoreboard's face, in order, where it shines by itself; none for a painted one.</summary>
    private double[][] LitBoard()
    {
        double half = builder.BoardWide / 2;
        double[] Corner(double x, double z) => At(builder.BoardAbove.At(x, .06, z));
        return ground.Board == Scoreboard.Manual ? [] : [Corner(-half, 0), Corner(half, 0), Corner(half, half), Corner(-half, half)];
    }

    /// <summary>The corners of a tower's head, in order: x and y of each.</summary>
    private double[] Lamps(double tower)
    {
        var head = builder.LampsAbove(tower);
        double[] Corner(double x, double z) => At(head.At(x, .1, z));
        const double HALF = GroundBuilder.LAMPS_HALF, LOW = GroundBuilder.LAMPS_LOW, TOP = GroundBuilder.LAMPS_TOP;
        return [.. Corner(-HALF, LOW), .. Corner(HALF, LOW), .. Corner(HALF, TOP), .. Corner(-HALF, TOP)];
    }

    private static double Out(double r, double h) => (r * GroundModel.UNITS + GroundModel.BEYOND_ROPE) / (1 - h / AboveView.LEAN);

    /// <summary>The four corners of the pavilion's roof, in order.</summary>
    public double[][] PavilionRoof()
    {
        var at = builder.PavilionFrame;
        double w = ground.PavilionWidth / 2 + .5, z = ground.PavilionHigh, back = -ground.PavilionDeep - .5;
        return [At(at.At(-w, -2.6, z)), At(at.At(w, -2.6, z)), At(at.At(w, back, z)), At(at.At(-w, back, z))];
    }

    /// <summary>The foot of the pavilion's flag pole, on its ridge.</summary>
    public double[] FlagPole() => At(builder.PavilionFrame.At(-ground.PavilionWidth * .3, -1.6 - ground.PavilionDeep / 2, ground.PavilionHigh + ground.PavilionRise));
}
