namespace Kestova.Art;

public enum TreeShape { Round, Tall, Pine }

public readonly record struct Tree(double U, double V, double Size, TreeShape Shape);

/// <summary><paramref name="Colour"/> picks one of the usual paints, 0 to 1.</summary>
public readonly record struct Car(double U, double V, double Colour);

/// <summary>What stands around the stands. u and v are metres from the middle of the pitch towards bearing 90 and 0.</summary>
public sealed partial class GroundModel
{
    /// <summary>The scoreboard stands between the Main Stand and the Woodland Stand.</summary>
    public const double SCOREBOARD = 226.5;

    /// <summary>Where a debutant's family sits.</summary>
    public const double FAMILY = 348;

    /// <summary>Where the seen-from-above views count units instead of metres; everything beyond the rope stands a little further out there.</summary>
    public const double UNITS = 31 / 13.0, BEYOND_ROPE = 7;

    public static readonly double[] PressSeats = [324, 216, 41];

    private readonly Grain grain = new(2026);

    public double ScoreboardR => BuiltTo(220) + (Level < 4 ? 2 : 0);
    public double PavilionR => PavilionStage switch { 1 => 84, 2 => 86, 3 => 88, _ => 91 };
    public double PavilionWidth => PavilionStage switch { 1 => 17, 2 => 25, 3 => 31, 4 => 37, _ => 43 };

    /// <summary>The bearing at which the builders show what is new at this level.</summary>
    public double Builders => Level switch { 3 => 308, 2 or 4 or 6 or 9 => 221.5, _ => 232 };

    /// <summary>The near edge of the car park.</summary>
    public double CarPark => Level < 8 ? 106 : 122;

    public double TowerR(double bearing) => BuiltTo(bearing) + 5;

    public IEnumerable<Car> Cars
    {
        get
        {
            for (int i = 0; i < 18; i++)
                if (grain.At(i, 72) >= .16) yield return new(CarPark + i % 3 * 11 + grain.At(i, 70), -66 + i / 3 * 8.4, grain.At(i, 71));
        }
    }

    /// <summary>A wood behind the Woodland Stand, rows along the hedges, single ones between.</summary>
    public IEnumerable<Tree> Trees
    {
        get
        {
            for (int i = 0; i < 620; i++)
            {
                double u = -250 + 420 * grain.At(i, 80), v = -262 + 540 * grain.At(i, 81), r = Math.Sqrt(u * u + v * v);
                bool wood = u < -96 && v is > -92 and < 60 && r > 118 && u > -190;
                bool hedge = Math.Abs((u + 400) % 83 - 3) < 3.2 || Math.Abs((v + 400) % 74 - 2) < 2.4;
                if (!wood && !(hedge && grain.At(i, 84) < .9) && grain.At(i, 82) > .1) continue;
                if (r < 124 || InVillage(u, v) || OnWater(u, v) || OnRoad(u, v)) continue;
                double kind = grain.At(i, 85);
                yield return new(u, v, .78 + .5 * grain.At(i, 83), wood ? kind < .45 ? TreeShape.Pine : TreeShape.Round : kind < .2 ? TreeShape.Tall : TreeShape.Round);
            }
            // Near trees shade the banks until a stand takes their place.
            for (int i = 0; i < 46 && Level < 5; i++)
            {
                double a = 160 + i * 6.2 + 3 * grain.At(i, 90), r = 94 + 14 * grain.At(i, 91), bearing = a * Math.PI / 180;
                if (r < BuiltTo(a) + 5 || (Math.Cos(bearing) > .25 && grain.At(i, 92) < .55)) continue;
                yield return new(r * Math.Sin(bearing), r * Math.Cos(bearing), .72 + .4 * grain.At(i, 93), grain.At(i, 94) < .25 ? TreeShape.Tall : TreeShape.Round);
            }
        }
    }

    private static bool InVillage(double u, double v) => (u is > 30 and < 160 && v is > -240 and < -160) || (u is > 96 and < 146 && v is > -76 and < -10) || (u is > 108 and < 146 && v is > 112 and < 146)
        || (u is > -222 and < -176 && v is > -132 and < -92) || (u is > -222 and < -196 && v is > 48 and < 72);

    private static bool OnWater(double u, double v)
    {
        double t = (v + 262) / 560;
        return Math.Abs(u - (176 - 40 * t + 9 * Math.Sin(t * 9))) < 9;
    }

    private static bool OnRoad(double u, double v)
    {
        double t = (u + 264) / 440;
        return Math.Abs(v - (-128 - 46 * t + 16 * Math.Sin(t * 6))) < 10 || (u is > 60 and < 98 && v is > -180 and < -88);
    }
}
