using SkiaSharp;

namespace Kestova.Art;

public enum TreeShape { Round, Tall, Pine }

public readonly record struct Tree(double U, double V, double Size, TreeShape Shape);

public enum FieldLife { None, Bales, Orchard, Sheep, Cows }

/// <param name="Bearing">where its nose points</param>
/// <param name="Colour">picks one of the usual paints, 0 to 1</param>
public readonly record struct Car(double U, double V, double Bearing, double Colour);

/// <summary>A house in the countryside; its front looks along the bearing.</summary>
public readonly record struct Cottage(double U, double V, double Wide, double Bearing, int Kind);

// The country around the ground, and what grows and drives there. u and v are metres from the middle of the pitch towards bearing 90 and 0.
public sealed partial class GroundModel
{
    private static readonly Grain grain = new(2026);

    /// <summary>
    /// The car park: between the ground and the stream, and so far from the pavilion that a six comes down on either. Each car has
    /// its place, wide enough that none hides another.
    /// </summary>
    public const double LOT_LEFT = 103, LOT_RIGHT = 138, LOT_TOP = 36, LOT_BOTTOM = 96, LOT_PLACE = 4.1;
    public const int LOT_PLACES = 14;

    public static (double U, double V) Stream(double t) => (176 - 40 * t + 9 * Math.Sin(t * 9), -262 + 560 * t);

    /// <summary>How far right it flows at a place of its way.</summary>
    public static double StreamAt(double v) => Stream((v + 262) / 560).U;

    public static (double U, double V) Road(double t) => (-264 + 520 * t, RoadAt(-264 + 520 * t));

    public static double RoadAt(double u) => -152 - .06 * (u + 100) + 9 * Math.Sin(u * .016 + .4);

    /// <summary>The lane from the village street to the pavilion's door.</summary>
    public static readonly (double U, double V)[] Lane = [(88, RoadAt(88)), (86, -140), (80, -120), (76, -104), (74, -92), (68, -78)];

    /// <summary>From the lane to the car park.</summary>
    public static readonly (double U, double V)[] LotLane = [(83, -130), (104, -114), (122, -96), (127, -66), (131, -20), (131, 10), (126, 38)];

    /// <summary>Through the wood, from the gates on that side to the next village.</summary>
    public static readonly (double U, double V)[] WoodLane = [(-119, 0), (-136, 4), (-166, -5), (-206, 3), (-262, -4)];

    public IEnumerable<Car> Cars
    {
        get
        {
            // Four rows, nose to nose.
            for (int row = 0; row < 4; row++)
                for (int i = 0; i < LOT_PLACES; i++)
                {
                    if (grain.At(i, 72 + row) >= .5 + .04 * Level) continue;
                    double u = LOT_LEFT + 4.5 + row / 2 * 16.5 + row % 2 * 8 + .5 * grain.At(i, 76 + row);
                    yield return new(u, LOT_TOP + 3.4 + i * LOT_PLACE, row % 2 == 0 ? 90 : 270, grain.At(i, 80 + row));
                }
            // At a village match some watch from their bonnets, on both sides of the trees.
            foreach (int first in IsVillage ? (int[])[79, 349] : [])
                for (int i = 0; i < 4; i++)
                {
                    var place = Mesh.Polar(99 + i * .5, first - i * 3.3);
                    yield return new(place.X, place.Y, first + 180 - i * 3, grain.At(i + first, 90));
                }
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

    /// <summary>The old oak beside the pavilion.</summary>
    public const double OAK_U = 56, OAK_V = -105;

    public const double CHURCH_U = 92, CHURCH_V = -214;

    /// <summary>Where families spread their rugs once the banks are gone: in the meadows beyond the hedge, clear of trees and of the ways in.</summary>
    public static readonly (double U, double V)[] Meadows = [(110.7, 8.3), (-113.5, 28.3), (-85, 82)];

    // ---- fields and hedges ------------------------------------------------------------------------

    /// <summary>The hedged ground of a house; the street stays clear.</summary>
    public static (double Left, double Top, double Right, double Bottom) GardenOf(Cottage house)
    {
        double half = house.Wide * .72, street = RoadAt(house.U), top = house.V - 9, bottom = house.V + 9;
        return house.V < street ? (house.U - half, top, house.U + half, Math.Min(bottom, street - 5.6)) : (house.U - half, Math.Max(top, street + 5.6), house.U + half, bottom);
    }

    /// <summary>The wood that the Woodland Stand has its name from: above 0 inside, with a soft and ragged edge.</summary>
    public static double Wood(double u, double v) => 1 - Math.Sqrt(Math.Pow((u + 160) / 50, 2) + Math.Pow((v + 14) / 84, 2)) + 1.1 * (grain.Smooth(u / 27, v / 27) - .5);

    /// <summary>What the field whose first corner this is grows.</summary>
    public static SKColor CropOf(int column, int row) => crops[(int)(grain.At(column * 31 + row * 17, 310) * crops.Length)];

    public static FieldLife LifeOf(int column, int row)
    {
        // Straw lies where corn stood; neighbours never keep the same.
        if (CropOf(column, row).Red > 215) return (column + row) % 2 == 0 ? FieldLife.Bales : FieldLife.None;
        return ((column * 3 + row * 5) % 8) switch { 0 or 6 => FieldLife.Sheep, 3 or 7 => FieldLife.Cows, 5 => FieldLife.Orchard, _ => FieldLife.None };
    }

    private static readonly SKColor[] crops =
        [.. new[] { "#C9D272", "#A8D070", "#E2CC78", "#B6D67A", "#92C564", "#E6D484", "#BBD478", "#DAC470", "#ACD174", "#9DCB68", "#A2CE6C" }.Select(SKColor.Parse)];

    /// <summary>Fields in a loose grid: a corner lies near its crossing, never on it.</summary>
    public const int FIELD_COLUMNS = 8, FIELD_ROWS = 9;
    private const double FIELDS_FROM = -300, FIELD_WIDE = 78, FIELD_DEEP = 70;

    public static (double U, double V) Corner(int column, int row) =>
        (FIELDS_FROM + FIELD_WIDE * column + 30 * grain.At(column, row + 300) - 15, FIELDS_FROM + FIELD_DEEP * row + 26 * grain.At(column, row + 340) - 13);

    /// <summary>The hedges between the fields; some farmers did without.</summary>
    public static IEnumerable<((double U, double V) From, (double U, double V) To)> Hedges
    {
        get
        {
            for (int column = 0; column < FIELD_COLUMNS; column++)
                for (int row = 0; row < FIELD_ROWS; row++)
                {
                    if (grain.At(column, row + 400) < .8) yield return (Corner(column, row), Corner(column + 1, row));
                    if (grain.At(column, row + 440) < .8) yield return (Corner(column, row), Corner(column, row + 1));
                }
        }
    }

    /// <summary>Firs keep clear of round crowns, out of which only their tips would look.</summary>
    public IEnumerable<Tree> Trees
    {
        get
        {
            Tree[] planted = [.. Planted], round = Array.FindAll(planted, tree => tree.Shape == TreeShape.Round);
            return planted.Where(tree => tree.Shape != TreeShape.Pine || !Array.Exists(round, other => Math.Sqrt(Math.Pow(tree.U - other.U, 2) + Math.Pow(tree.V - other.V, 2)) < 4.6 * other.Size));
        }
    }

    /// <summary>A wood behind the Woodland Stand, trees along the hedges, single ones between.</summary>
    private IEnumerable<Tree> Planted
    {
        get
        {
            // It has seen every match that was played here.
            yield return new(OAK_U, OAK_V, 1.75, TreeShape.Round);
            int number = 0;
            foreach (var (from, to) in Hedges)
                for (double t = .06 + .1 * grain.At(++number, 170); t < .96; t += .07 + .2 * grain.At(number++, 171))
                {
                    double u = from.U + (to.U - from.U) * t, v = from.V + (to.V - from.V) * t;
                    if (Math.Sqrt(u * u + v * v) < 124 || !Free(u, v, 5)) continue;
                    yield return new(u, v, .66 + .56 * grain.At(number, 172), grain.At(number, 173) switch { < .16 => TreeShape.Tall, > .95 => TreeShape.Pine, _ => TreeShape.Round });
                }
            for (int i = 0; i < 21 * 30; i++)
            {
                double u = -222 + i % 21 * 6.2 + 5 * grain.At(i, 180), v = -106 + i / 21 * 6.2 + 5 * grain.At(i, 181);
                // Near its edge it thins out, and from the side one looks onto the lane that crosses it.
                if (Wood(u, v) < .1 + .25 * grain.At(i, 184) || Math.Sqrt(u * u + v * v) < 119 || !Free(u, v, 3) || !Free(u, v - 6, 3)) continue;
                double kind = grain.At(i, 185);
                yield return new(u, v, .78 + .4 * grain.At(i, 183), kind < .3 ? TreeShape.Pine : kind < .4 ? TreeShape.Tall : TreeShape.Round);
            }
            // Single ones stand where cattle look for shade.
            for (int i = 0; i < 60; i++)
            {
                double u = -252 + 430 * grain.At(i, 186), v = -264 + 540 * grain.At(i, 187);
                if (Math.Sqrt(u * u + v * v) < 126 || !Free(u, v, 5) || LifeOf((int)((u - FIELDS_FROM) / FIELD_WIDE), (int)((v - FIELDS_FROM) / FIELD_DEEP)) is not (FieldLife.Sheep or FieldLife.Cows)) continue;
                yield return new(u, v, .8 + .5 * grain.At(i, 188), grain.At(i, 189) < .2 ? TreeShape.Tall : TreeShape.Round);
            }
            // Near trees shade the ground's edge until a stand takes their place.
            for (int i = 0; i < 74; i++)
            {
                double a = 82 + i * 4.95 + 3 * grain.At(i, 190), r = 99 + 15 * grain.At(i, 191), bearing = a * Math.PI / 180;
                double u = r * Math.Sin(bearing), v = r * Math.Cos(bearing);
                if (r < BuiltTo(a) + (Level < 5 ? 7 : 12) || !Free(u, v, 4) || (a % 360 is > 112 and < 158) || grain.At(i, 192) < (Math.Cos(bearing) > .3 ? .5 : .12)) continue;
                if (Math.Abs(a - SCOREBOARD) < 12 || IsByTower(a, 5)) continue;
                if (!IsVillage && HidesKiosk(u, v)) continue;
                yield return new(u, v, .72 + .4 * grain.At(i, 193), grain.At(i, 194) switch { < .2 => TreeShape.Tall, < .32 => TreeShape.Pine, _ => TreeShape.Round });
            }
        }
    }

    /// <summary>Whether a tree at this place would stand before a kiosk or its tables, as they are seen from the side.</summary>
    private bool HidesKiosk(double u, double v) => Kiosks.Where(bearing => (int)bearing % 3 != 1).Any(bearing =>
    {
        var (sin, cos) = Math.SinCos(bearing * Math.PI / 180);
        double r = KioskR(bearing);
        return Math.Abs(u - r * sin) < 5 && v - r * cos is > 0 and < 11;
    });

    /// <summary>Where kiosks, tubs and tables stand behind the stands, by turns.</summary>
    public static readonly double[] Kiosks = [.. Enumerable.Range(0, 28).Select(i => FIRST_KIOSK + KIOSK_STEP * i)];
    public const double FIRST_KIOSK = 84, KIOSK_STEP = 13;

    public double KioskR(double bearing) => BuiltTo(bearing) + 6.5;

    /// <summary>Whether a place is free of water, roads, houses and the car park, with some room to spare.</summary>
    public static bool Free(double u, double v, double room)
    {
        if (Math.Abs(u - StreamAt(v)) < 7 + room || Math.Abs(v - RoadAt(u)) < 4.5 + room) return false;
        if (u > LOT_LEFT - 3 - room && u < LOT_RIGHT + room && v > LOT_TOP - room && v < LOT_BOTTOM + room) return false;
        foreach (var lane in ((double U, double V)[][])[Lane, LotLane])
            for (int i = 1; i < lane.Length; i++)
            {
                var (from, to) = (lane[i - 1], lane[i]);
                if (v > from.V - room && v < to.V + room && Math.Abs(u - (from.U + (to.U - from.U) * (v - from.V) / (to.V - from.V))) < 3 + room) return false;
            }
        if (Math.Abs(u - OAK_U) < 6 + room && Math.Abs(v - OAK_V) < 6 + room) return false;
        foreach (var rug in Meadows) if (Math.Abs(u - rug.U) < 4 + room && Math.Abs(v - rug.V) < 4 + room) return false;
        // The ways from its gates, and where they meet.
        if (u > WoodLane[0].U - room && u < -88 && Math.Abs(v) < 9 + room) return false;
        for (int i = 1; i < WoodLane.Length; i++)
        {
            var (from, to) = (WoodLane[i - 1], WoodLane[i]);
            if (u < from.U + room && u > to.U && Math.Abs(v - (from.V + (to.V - from.V) * (u - from.U) / (to.U - from.U))) < 1.2 + room) return false;
        }
        foreach (var house in Cottages)
            if (Math.Abs(house.U - u) < house.Wide * .6 + room && Math.Abs(house.V - v) < 7 + room) return false;
        return Math.Abs(CHURCH_U - u) > 15 + room || Math.Abs(CHURCH_V - v) > 9 + room;
    }
}
