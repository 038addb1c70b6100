namespace Kestova.Art;

public enum TreeShape { Round, Tall, Pine }

public readonly record struct Tree(double U, double V, double Size, TreeShape Shape);

/// <param name="Bearing">where its nose points</param>
/// <param name="Colour">picks one of the usual paints, 0 to 1</param>
public readonly record struct Car(double U, double V, double Bearing, double Colour);

/// <summary>A house in the countryside; its front looks along the bearing.</summary>
public readonly record struct Cottage(double U, double V, double Wide, double Bearing, int Kind);

/// <summary>What stands around the stands. u and v are metres from the middle of the pitch towards bearing 90 and 0.</summary>
public sealed partial class GroundModel
{
    /// <summary>The scoreboard stands between the Main Stand and the Woodland Stand.</summary>
    public const double SCOREBOARD = 226.5;

    /// <summary>Where a debutant's family sits.</summary>
    public const double FAMILY = 348;

    /// <summary>Where the seen-from-above views count units instead of metres; everything beyond the rope stands a little further out there.</summary>
    public const double UNITS = 31 / 13.0, BEYOND_ROPE = 7;

    /// <summary>Where the ice-cream van parks at a small ground: in the gap between the south and the east side.</summary>
    public const double VAN = 335;

    public static readonly double[] PressSeats = [324, 216, 41];

    private static readonly Grain grain = new(2026);

    /// <summary>The players' door, in ground units from the middle: the walk-outs start there.</summary>
    public int PlayersDoor => Level switch { 1 => 187, 2 or 3 => 190, < 7 => 205, < 10 => 216, _ => 222 };
    public double PavilionFront => (PlayersDoor - BEYOND_ROPE) / UNITS;
    public double PavilionWidth => PavilionStage switch { 1 => 17, 2 => 25, 3 => 31, 4 => 36, _ => 42 };
    public double PavilionDeep => 10 + PavilionStage * 1.2;
    public double PavilionHigh => PavilionStage switch { 1 => 3.3, 2 => 3.9, 3 => 7, 4 => 7.6, _ => 10.4 };
    public double PavilionRise => 2.7 + PavilionStage * .55;

    /// <summary>Behind everything that the neighbours have built, and clear of their roofs.</summary>
    public double ScoreboardR => Math.Max(BuiltTo(220), BuiltTo(232)) + 3.5;

    /// <summary>From above it hangs over the neighbours' roofs, and no farther out than the live match's page reaches.</summary>
    public (double R, double H) ScoreboardAbove => (Math.Min(ScoreboardR, 94),
        Math.Max(3, 1.5 + Stands.Where(stand => stand.From < SCOREBOARD + 14 && stand.To > SCOREBOARD - 14).Max(stand => Math.Max(stand.Top, stand.RoofH))));

    /// <summary>The bearing at which the builders show what is new at this level.</summary>
    public double Builders => Level switch { 3 => 308, 2 or 4 or 6 or 9 => 221.5, _ => 232 };

    public double TowerR(double bearing) => BuiltTo(bearing) + 3.5;

    // ---- the countryside, the same at every level -------------------------------------------------

    /// <summary>The car park: between the ground and the stream.</summary>
    public const double LotLeft = 108, LotRight = 143, LotTop = -74, LotBottom = -14;

    public static (double U, double V) Stream(double t) => (176 - 40 * t + 9 * Math.Sin(t * 9), -262 + 560 * t);

    public static (double U, double V) Road(double t) => (-264 + 520 * t, RoadAt(-264 + 520 * t));

    public static double RoadAt(double u) => -152 - .06 * (u + 100) + 9 * Math.Sin(u * .016 + .4);

    /// <summary>The lane from the village street to the pavilion's door.</summary>
    public static readonly (double U, double V)[] Lane = [(88, RoadAt(88)), (86, -140), (80, -120), (76, -104), (74, -92), (68, -78)];

    /// <summary>From the lane to the car park.</summary>
    public static readonly (double U, double V)[] LotLane = [(83, -130), (104, -114), (122, -96), (125, -72)];

    /// <summary>Through the wood, from the gates on that side to the next village.</summary>
    public static readonly (double U, double V)[] WoodLane = [(-119, 0), (-136, 4), (-166, -5), (-206, 3), (-262, -4)];

    public IEnumerable<Car> Cars
    {
        get
        {
            // Four rows, nose to nose.
            for (int row = 0; row < 4; row++)
                for (int i = 0; i < 17; i++)
                {
                    if (grain.At(i, 72 + row) >= .5 + .04 * Level) continue;
                    double u = LotLeft + 4.5 + row / 2 * 16.5 + row % 2 * 8 + .5 * grain.At(i, 76 + row);
                    yield return new(u, LotTop + 4 + i * 3.3, row % 2 == 0 ? 90 : 270, grain.At(i, 80 + row));
                }
            // At a village match some watch from their bonnets.
            for (int i = 0; i < 4 && Level < 4; i++) yield return new(97 + i % 2, -15 - i * 5.6, 278 - i * 3, grain.At(i, 90));
        }
    }

    public static IEnumerable<Cottage> Cottages
    {
        get
        {
            foreach (double u in (double[])[20, 38, 55, 71, 108, 126, 143])
            {
                yield return new(u, RoadAt(u) - 9, 9.5 + 3 * grain.At((int)u, 20), 4 * grain.At((int)u, 21) - 2, (int)(grain.At((int)u, 22) * 5));
                if (u is not 71) yield return new(u + 7, RoadAt(u + 7) - 33, 9 + 3 * grain.At((int)u, 23), 16 * grain.At((int)u, 24) - 8, (int)(grain.At((int)u, 25) * 5));
            }
            // Far enough from the street that their roofs don't hide it.
            foreach (double u in (double[])[14, 32, 50, 112, 130])
                yield return new(u, RoadAt(u) + 21, 9.5 + 2 * grain.At((int)u, 26), 180 + 4 * grain.At((int)u, 27) - 2, (int)(grain.At((int)u, 28) * 5));
            // Two farms, and a house by the lower meadow.
            yield return new(-204, -118, 13, 20, 1);
            yield return new(-186, -112, 16, -70, 5);
            yield return new(-208, 66, 12, 8, 2);
            yield return new(106, 118, 11, 200, 3);
            yield return new(120, 132, 10, 150, 0);
        }
    }

    public const double ChurchU = 92, ChurchV = -214;

    // ---- fields and hedges ------------------------------------------------------------------------

    /// <summary>Fields in a loose grid: a corner lies near its crossing, never on it.</summary>
    public const int FieldColumns = 8, FieldRows = 9;

    public static (double U, double V) Corner(int column, int row) =>
        (-300 + 78 * column + 30 * grain.At(column, row + 300) - 15, -300 + 70 * row + 26 * grain.At(column, row + 340) - 13);

    /// <summary>The hedges between the fields; some farmers did without.</summary>
    public static IEnumerable<((double U, double V) From, (double U, double V) To)> Hedges
    {
        get
        {
            for (int column = 0; column < FieldColumns; column++)
                for (int row = 0; row < FieldRows; row++)
                {
                    if (grain.At(column, row + 400) < .8) yield return (Corner(column, row), Corner(column + 1, row));
                    if (grain.At(column, row + 440) < .8) yield return (Corner(column, row), Corner(column, row + 1));
                }
        }
    }

    /// <summary>A wood behind the Woodland Stand, trees along the hedges, single ones between.</summary>
    public IEnumerable<Tree> Trees
    {
        get
        {
            int number = 0;
            foreach (var (from, to) in Hedges)
                for (double t = .06 + .1 * grain.At(++number, 170); t < .96; t += .07 + .2 * grain.At(number++, 171))
                {
                    double u = from.U + (to.U - from.U) * t, v = from.V + (to.V - from.V) * t;
                    if (Math.Sqrt(u * u + v * v) < 124 || !Free(u, v, 5)) continue;
                    yield return new(u, v, .66 + .56 * grain.At(number, 172), grain.At(number, 173) switch { < .16 => TreeShape.Tall, > .95 => TreeShape.Pine, _ => TreeShape.Round });
                }
            for (int i = 0; i < 620; i++)
            {
                double u = -252 + 430 * grain.At(i, 180), v = -264 + 540 * grain.At(i, 181), r = Math.Sqrt(u * u + v * v);
                // The wood has a soft edge.
                double wood = 1 - Math.Sqrt(Math.Pow((u + 150) / 56, 2) + Math.Pow((v + 14) / 84, 2)) + .35 * grain.Smooth(u / 19, v / 19);
                if (r < 121 || !Free(u, v, 5) || (wood < .16 && grain.At(i, 182) > .045)) continue;
                double kind = grain.At(i, 185);
                yield return new(u, v, .8 + .5 * grain.At(i, 183), wood >= .16 ? kind < .42 ? TreeShape.Pine : TreeShape.Round : kind < .3 ? TreeShape.Tall : TreeShape.Round);
            }
            // Near trees shade the ground's edge until a stand takes their place.
            for (int i = 0; i < 74; i++)
            {
                double a = 82 + i * 4.95 + 3 * grain.At(i, 190), r = 99 + 15 * grain.At(i, 191), bearing = a * Math.PI / 180;
                double u = r * Math.Sin(bearing), v = r * Math.Cos(bearing);
                if (r < BuiltTo(a) + (Level < 5 ? 7 : 12) || !Free(u, v, 4) || (a % 360 is > 112 and < 158) || grain.At(i, 192) < (Math.Cos(bearing) > .3 ? .5 : .12)) continue;
                if (Math.Abs(a - SCOREBOARD) < 12 || Towers.Any(tower => Math.Abs((tower - a) % 360) < 5)) continue;
                yield return new(u, v, .72 + .4 * grain.At(i, 193), grain.At(i, 194) switch { < .2 => TreeShape.Tall, < .32 => TreeShape.Pine, _ => TreeShape.Round });
            }
        }
    }

    /// <summary>Whether a place is free of water, roads, houses and the car park, with some room to spare.</summary>
    public static bool Free(double u, double v, double room)
    {
        double t = (v + 262) / 560;
        if (Math.Abs(u - Stream(t).U) < 7 + room || Math.Abs(v - RoadAt(u)) < 4.5 + room) return false;
        if (u > LotLeft - 3 - room && u < LotRight + room && v > LotTop - room && v < LotBottom + room) return false;
        for (int i = 1; i < Lane.Length; i++)
        {
            var (from, to) = (Lane[i - 1], Lane[i]);
            if (v > from.V - room && v < to.V + room && Math.Abs(u - (from.U + (to.U - from.U) * (v - from.V) / (to.V - from.V))) < 3 + room) return false;
        }
        // The ways from its gates, and where they meet.
        if (u > WoodLane[0].U - room && u < -88 && Math.Abs(v) < 9 + room) return false;
        for (int i = 1; i < WoodLane.Length; i++)
        {
            var (from, to) = (WoodLane[i - 1], WoodLane[i]);
            if (u < from.U + room && u > to.U && Math.Abs(v - (from.V + (to.V - from.V) * (u - from.U) / (to.U - from.U))) < 1.2 + room) return false;
        }
        foreach (var house in Cottages)
            if (Math.Abs(house.U - u) < house.Wide * .6 + room && Math.Abs(house.V - v) < 7 + room) return false;
        return Math.Abs(ChurchU - u) > 15 + room || Math.Abs(ChurchV - v) > 9 + room;
    }
}
