namespace Kestova.Art;

/// <summary>What a spectator stands or sits on, from a grass bank to a grandstand.</summary>
public enum Stand { Bank = 1, Benches, OpenSeats, Covered, TwoTiers, Grandstand }

public enum Scoreboard { Manual, Digital, Video }

/// <summary>One rake of seats: from the inner foot to the outer top, in metres.</summary>
public readonly record struct Rake(double FromR, double ToR, double FromH, double ToH)
{
    public double HeightAt(double r) => FromH + (ToH - FromH) * Math.Clamp((r - FromR) / (ToR - FromR), 0, 1);
}

/// <summary>A stand between two bearings (degrees; 0 lies towards the viewer of the side view, 180 away from him).</summary>
/// <param name="RoofR">where the roof begins, seen from the field; it ends behind the stand</param>
public sealed record StandPart(double From, double To, Stand Kind, IReadOnlyList<Rake> Rakes, double RoofR, double RoofH, double OuterR)
{
    public bool HasRoof => RoofH > 0;
    public double Top => Rakes[^1].ToH;
}

/// <summary>
/// One ground at one of its ten levels, in metres around the middle of the pitch: radius r, bearing a,
/// height h. Every picture of the ground, its masks and its data come from these numbers, so that a fan
/// waves from a painted seat and a tower glows where its mast stands.
/// </summary>
public sealed partial class GroundModel
{
    public const double ROPE = 65, STANDS = 74, PAVILION = 135;

    /// <summary>Where the grass banks end; the country doesn't come nearer where they are gone.</summary>
    public const double BANKS = 92;

    /// <summary>The sixteen strips of the board ring; the gaps are sightscreens and the players' gate.</summary>
    public static readonly (double From, double To)[] Strips =
    [
        (97, 114.8), (114.8, 132.6), (137.4, 158.333), (158.333, 179.267), (179.267, 200.2), (200.2, 221.133), (221.133, 242.067), (242.067, 263),
        (277, 297.75), (297.75, 318.5), (318.5, 339.25), (339.25, 360), (360, 380.75), (380.75, 401.5), (401.5, 422.25), (422.25, 443),
    ];

    /// <summary>The ring of boards leans back: where its foot and its upper edge are.</summary>
    public static readonly (double R, double H) BoardFoot = (69, .3), BoardTop = (70.1, 1.87);

    public GroundModel(int level)
    {
        Level = level;
        // F beside the pavilion, Main Stand, Woodland Stand, the south side, the east side.
        Stand F = At((3, Stand.Benches), (5, Stand.OpenSeats), (6, Stand.Covered), (9, Stand.TwoTiers));
        Stand M = At((2, Stand.Benches), (4, Stand.Covered), (8, Stand.TwoTiers), (9, Stand.Grandstand));
        Stand W = At((3, Stand.Benches), (5, Stand.Covered), (8, Stand.TwoTiers), (10, Stand.Grandstand));
        Stand S = At((3, Stand.OpenSeats), (8, Stand.Covered), (10, Stand.TwoTiers));
        Stand E = At((3, Stand.Benches), (5, Stand.OpenSeats), (10, Stand.TwoTiers));
        double main = level is 6 or 7 ? 1.3 : 1, wood = level == 7 ? 1.5 : 1;
        var stands = new List<StandPart>
        {
            Part(158, 186, F, level is 6 or 7 ? main : 1), Part(186, 226, M, main), Part(227, 262, W, wood), Part(278, level <= 3 ? 331 : 338, S, 1), Part(338, 442, E, 1),
        };
        if (level >= 9) { stands.Add(Part(98, 112, Stand.TwoTiers, 1)); stands.Add(Part(153, 158, Stand.TwoTiers, 1)); }
        Stands = stands;
        PavilionStage = level switch { 1 => 1, 2 or 3 => 2, < 7 => 3, < 10 => 4, _ => 5 };
        Board = level < 5 ? Scoreboard.Manual : level < 8 ? Scoreboard.Digital : Scoreboard.Video;
        Towers = level < 5 ? [] : level < 8 ? [216, 40, 158, 320] : [216, 40, 158, 320, 0, 180];
    }

    public int Level { get; }

    /// <summary>At first it is a green with a few benches: cars come up to the grass, and nothing is paved.</summary>
    public bool IsVillage => Level < 4;

    public IReadOnlyList<StandPart> Stands { get; }
    public int PavilionStage { get; }
    public Scoreboard Board { get; }

    /// <summary>The floodlight towers in the order in which they come on.</summary>
    public IReadOnlyList<double> Towers { get; }

    /// <summary>The stand at a bearing, or none.</summary>
    public StandPart? StandAt(double bearing)
    {
        double a = (bearing % 360 + 360) % 360;
        foreach (var stand in Stands)
            if ((a >= stand.From && a <= stand.To) || (a + 360 >= stand.From && a + 360 <= stand.To)) return stand;
        return null;
    }

    /// <summary>The gaps behind the sightscreens, over which the last level leads its roofs.</summary>
    public static readonly (double From, double To)[] Bridges = [(262, 278), (82, 98)];

    /// <summary>The radius up to which the ground itself has built at a bearing.</summary>
    public double BuiltTo(double bearing)
    {
        if (StandAt(bearing) is { } stand) return stand.OuterR;
        double a = (bearing % 360 + 360) % 360;
        foreach (var (from, to) in Level == 10 ? Bridges : [])
            if (a > from && a < to) return Math.Max(StandAt(from - 1)!.OuterR, StandAt(to + 1)!.OuterR);
        return BANKS;
    }

    /// <summary>How far the ground reaches beyond its stands: a wide mean keeps its edge round.</summary>
    public double Precinct(double bearing) =>
        Enumerable.Range(-32, 65).Sum(i => (1 + Math.Cos(i * Math.PI / 33)) * Math.Max(BuiltTo(bearing + i * .75), BANKS)) / 66;

    private Stand At(params (int From, Stand Kind)[] steps)
    {
        var kind = Stand.Bank;
        foreach (var (from, next) in steps) if (Level >= from) kind = next;
        return kind;
    }

    private static StandPart Part(double from, double to, Stand kind, double size)
    {
        Rake[] rakes = kind switch
        {
            Stand.Bank => [new(STANDS, 84, 0, 2.4)],
            Stand.Benches => [new(STANDS, 84, .5, 3.8)],
            Stand.OpenSeats => [new(STANDS, 87, .8, 6.6)],
            Stand.Covered => [new(STANDS, STANDS + 15 * size, .8, 7.6 * size)],
            Stand.TwoTiers => [new(STANDS, 87, .8, 6.4), new(86, 98, 9.5, 17)],
            _ => [new(STANDS, 88, .8, 7), new(87, 103, 10.5, 21)],
        };
        double outer = rakes[^1].ToR + 1.5, top = rakes[^1].ToH;
        double roof = kind switch { Stand.Covered => top + 4.2, Stand.TwoTiers => top + 4.6, Stand.Grandstand => top + 5.4, _ => 0 };
        double roofR = kind switch { Stand.Covered => STANDS + 6.2 * size, Stand.TwoTiers => 89, _ => 91 };
        return new(from, to, kind, rakes, roofR, roof, outer);
    }
}
