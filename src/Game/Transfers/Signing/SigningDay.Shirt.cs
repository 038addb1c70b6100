/*
 * Builds the shirt's outline, cuffs and collar for any moment of the signing. Each pose is made of
 * two half outlines, and Outline joins them into one closed ring of points around the middle of
 * the neck. ClothAt, CuffAt and the collar's numbers all take their two poses and their blend from
 * MorphAt, so cloth, arms and collar stay in step at the same t. The caller gets the brim once
 * from BrimOf and passes it in, as hooded poses widen with it.
 */
using System.Numerics;

namespace Kestova.Screens;

/// <summary>The shirt's outline in each of its poses.</summary>
public static partial class SigningDay
{
    public enum Shape { Bunch, Hood, HoodLeft, HoodBoth, Wide, Flat }

    /// <summary>One half from the neck over the sleeve to the hem, and what a wide hat does to it.</summary>
    private sealed record Side(Vector2[] points, bool hoods = false, bool hangs = false);

    /// <summary>
    /// Top and foot are the y of the neck's and the hem's middle points, which belong to neither
    /// side; neckline is how far down the collar is moved.
    /// </summary>
    private readonly record struct Pose(float top, float foot, float neckline, Side left, Side right);

    public const int OutlinePoints = 22;

    /// <summary>How far a head without a hat reaches to each side.</summary>
    public const float Head = 162;
    /// <summary>
    /// The flat pose's half neck, so that pose gives 1; the wide one gives 138 / 70, about 1.97.
    /// </summary>
    private const float Collar = 70;

    /// <summary>
    /// Every side needs ten points in the same order, since poses are blended index by index and
    /// CuffOf takes points 3 to 6 for the sleeve. X counts outwards on both sides; Outline mirrors
    /// the left one.
    /// </summary>
    private static readonly Side flat = new([new(70, 0), new(140, 22), new(215, 48), new(262, 94), new(300, 132), new(246, 178), new(182, 132), new(184, 220), new(187, 310), new(190, 400)]),
        bunch = new([new(64, 0), new(130, 14), new(196, 34), new(236, 60), new(268, 86), new(224, 118), new(172, 92), new(176, 120), new(180, 146), new(184, 172)]),
        limp = new([new(56, 0), new(118, 24), new(166, 92), new(178, 190), new(200, 268), new(168, 286), new(168, 220), new(168, 296), new(174, 356), new(202, 404)], hoods: true, hangs: true),
        outside = new([new(56, 0), new(118, 24), new(166, 92), new(240, 150), new(322, 172), new(310, 242), new(170, 238), new(168, 296), new(174, 356), new(202, 404)], hoods: true),
        wide = new([new(138, 0), new(176, 30), new(226, 64), new(270, 104), new(312, 150), new(262, 196), new(196, 150), new(192, 230), new(190, 300), new(190, 360)]);

    /// <summary>
    /// Half widths in the outline's units. Only those above Head stretch a hood, so 155 acts like a
    /// bare head.
    /// </summary>
    private static readonly Dictionary<string, float> brims = new()
    {
        ["baggy_green"] = 176, ["cap_blue"] = 173, ["cap_green"] = 173, ["cap_red"] = 173, ["christmas_hat"] = 188, ["cow_boy_hat"] = 233,
        ["cow_hat"] = 155, ["cricket_hat"] = 213, ["pirate_hat"] = 197, ["police_hat"] = 167, ["straw_hat"] = 222,
        ["tiger_hat"] = 155, ["turban_green"] = 155, ["turban_navy"] = 155, ["turban_orange"] = 155,
    };

    /// <summary>Folds of the bunched shirt.</summary>
    public static readonly (Vector2 from, Vector2 control, Vector2 to)[] Creases =
        [(new(-128, 62), new(0, 90), new(128, 62)), (new(-146, 104), new(0, 136), new(146, 104)), (new(-108, 146), new(0, 166), new(108, 146))];

    private static Pose Of(Shape shape) => shape switch
    {
        Shape.Bunch => new(26, 186, -8, bunch, bunch),
        Shape.Hood => new(16, 414, -18, limp, limp),
        Shape.HoodLeft => new(16, 414, -18, outside, limp),
        Shape.HoodBoth => new(16, 414, -18, outside, outside),
        Shape.Wide => new(60, 374, 26, wide, wide),
        _ => new(34, 416, 0, flat, flat),
    };

    /// <summary>A hooded shirt stretches around a hat.</summary>
    private static Vector2 Point(Side side, int i, float brim)
    {
        var point = side.points[i];
        // Points only ever move outwards. With a brim of 233 a limp side's points 2, 3 and 4 go to
        // 239, 245 and 251; a sleeve that stands out keeps its point 4 at 322.
        if (side.hoods && brim > Head) point.X = MathF.Max(point.X, i switch { 2 => brim + 6, 3 => brim + 12, 4 when side.hangs => brim + 18, _ => point.X });
        return point;
    }

    /// <param name="top">Where its neck is; none for the pose's own.</param>
    public static void Outline(Shape shape, float brim, Span<Vector2> into, float? top = null)
    {
        var pose = Of(shape);
        (into[0], into[11]) = (new(0, top ?? pose.top), new(0, pose.foot));
        for (int i = 0; i < 10; i++)
        {
            into[1 + i] = Point(pose.right, i, brim);
            // The left side is filled from the end backwards, so the ring runs neck, right side,
            // hem, left side and never crosses over.
            into[21 - i] = Point(pose.left, i, brim) * new Vector2(-1, 1);
        }
    }

    public static void ClothAt(float t, float brim, Span<Vector2> into)
    {
        var (from, to, blend) = MorphAt(t);
        Outline(from, brim, into);
        if (from == to || blend <= 0) return;
        Span<Vector2> next = stackalloc Vector2[OutlinePoints];
        Outline(to, brim, next);
        for (int i = 0; i < OutlinePoints; i++) into[i] = Vector2.Lerp(into[i], next[i], blend);
    }

    /// <summary>Where a sleeve ends and how it is turned; -1 is the one at the left of the screen.</summary>
    public static (Vector2 at, float turn) CuffAt(float t, int k, float brim)
    {
        var (from, to, blend) = MorphAt(t);
        var (a, b) = (CuffOf(from, k, brim), CuffOf(to, k, brim));
        return (Vector2.Lerp(a.at, b.at, blend), float.Lerp(a.turn, b.turn, blend));
    }

    private static (Vector2 at, float turn) CuffOf(Shape shape, int k, float brim)
    {
        var side = k < 0 ? Of(shape).left : Of(shape).right;
        // Points 4 and 5 end the sleeve, 3 and 6 lie before them; the line between the two middles
        // is the sleeve's direction. A flat right sleeve gives (51, 42), a turn of about -50
        // degrees, where 0 hangs straight down.
        Vector2 cuff = (Point(side, 4, brim) + Point(side, 5, brim)) / 2, way = cuff - (Point(side, 3, brim) + Point(side, 6, brim)) / 2;
        return (new(k * cuff.X, cuff.Y), -k * MathF.Atan2(way.X, way.Y) * 180 / MathF.PI);
    }

    /// <summary>How wide the collar stands, 1 for at rest.</summary>
    public static float CollarAt(float t) => Between(t, pose => pose.right.points[0].X / Collar);

    public static float NecklineAt(float t) => Between(t, pose => pose.neckline);

    private static float Between(float t, Func<Pose, float> of)
    {
        var (from, to, blend) = MorphAt(t);
        return float.Lerp(of(Of(from)), of(Of(to)), blend);
    }

    /// <summary>How far a hat reaches to each side.</summary>
    public static float BrimOf(string? headgear)
    {
        const string before = "headgear_";
        string hat = headgear ?? "";
        // Cuts a path or file name down to the table's key: "headgear_cap_red.png" becomes
        // "cap_red", hence 173. Null and unlisted names get Head.
        if (hat.LastIndexOf(before, StringComparison.Ordinal) is >= 0 and var at) hat = hat[(at + before.Length)..];
        if (hat.EndsWith(".png", StringComparison.Ordinal)) hat = hat[..^4];
        return brims.GetValueOrDefault(hat, Head);
    }
}
