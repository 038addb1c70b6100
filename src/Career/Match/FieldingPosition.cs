/*
 * Names places in a cricket field by fixed coordinates around an origin, and finds the name for a
 * free point. The positions are shared objects gathered in All; getClosestPosition walks that
 * array and hands back one of them, not a copy, so a write to its name or position shows wherever
 * it is used. The range and side tests read the stored coordinates alone, which are those for a
 * right-handed batter; only the search takes account of a left-hander.
 */
namespace Kestova.Career;

/// <summary>
/// A place in the field. x below 0 is the off side of a right-handed batter; y above 0 lies behind him,
/// towards the keeper.
/// </summary>
public sealed class FieldingPosition
{
    /// <summary>
    /// The range tests measure from the origin and exclude the limit itself: Gully at (-26, 40) is
    /// about 47.7 away and attacking, Backward Point at (-47, 39) about 61.1 and merely inside the
    /// circle.
    /// </summary>
    public const int ATTACKING_DISTANCE = 50;
    public const int INNER_CIRCLE_DISTANCE = 70;
    /// <summary>
    /// The positions below all fit inside this; the farthest, Deep Point and Deep Square Leg, are
    /// about 153 out.
    /// </summary>
    public const int BOUNDARY_DISTANCE = 155;

    public string name;
    public SerializableVector2 position;

    /// <summary>The name as it is read; careers know it by the other spelling.</summary>
    public string Words => name[0] + name[1..].ToLowerInvariant();

    public FieldingPosition(string name, float x, float y) => (this.name, position) = (name, new SerializableVector2(x, y));

    /// <summary>
    /// Static fields are set in the order they are written, so the positions must stay above All,
    /// which would otherwise collect nulls.
    /// </summary>
    public static readonly FieldingPosition SILLY_POINT = new("Silly Point", -15, 20);
    public static readonly FieldingPosition SHORT_LEG = new("Short Leg", 15, 20);
    public static readonly FieldingPosition SILLY_MID_OFF = new("Silly Mid Off", -13, -3);
    public static readonly FieldingPosition SILLY_MID_ON = new("Silly Mid On", 13, -3);
    public static readonly FieldingPosition LEG_SLIP = new("Leg Slip", 2, 47);
    public static readonly FieldingPosition FIRST_SLIP = new("First Slip", -2, 47);
    public static readonly FieldingPosition SECOND_SLIP = new("Second Slip", -13, 45);
    public static readonly FieldingPosition THIRD_SLIP = new("Third Slip", -20, 42);
    public static readonly FieldingPosition GULLY = new("Gully", -26, 40);
    public static readonly FieldingPosition LEG_GULLY = new("Leg Gully", 26, 40);
    public static readonly FieldingPosition BACKWARD_POINT = new("Backward Point", -47, 39);
    public static readonly FieldingPosition BACKWARD_SQUARE_LEG = new("Backward Square Leg", 47, 39);
    public static readonly FieldingPosition SHORT_THIRD_MAN = new("Short Third Man", -20, 60);
    public static readonly FieldingPosition SHORT_FINE_LEG = new("Short Fine Leg", 20, 60);
    public static readonly FieldingPosition COVERS = new("Covers", -60, -14);
    public static readonly FieldingPosition MID_OFF = new("Mid off", -15.8f, -62.3f);
    public static readonly FieldingPosition MID_ON = new("Mid on", 15.8f, -62.3f);
    public static readonly FieldingPosition POINT = new("Point", -60, 20);
    public static readonly FieldingPosition SQUARE_LEG = new("Square leg", 60, 20);
    public static readonly FieldingPosition EXTRA_COVER = new("Extra Cover", -54, -29);
    public static readonly FieldingPosition MID_WICKET = new("Mid Wicket", 54, -29);
    public static readonly FieldingPosition THIRD_MAN = new("Third Man", -88, 124);
    public static readonly FieldingPosition FINE_LEG = new("Fine Leg", 88, 124);
    public static readonly FieldingPosition LONG_OFF = new("Long Off", -31.7f, -147);
    public static readonly FieldingPosition LONG_ON = new("Long On", 31.7f, -147);
    public static readonly FieldingPosition DEEP_POINT = new("Deep Point", -150, 30);
    public static readonly FieldingPosition DEEP_SQUARE_LEG = new("Deep Square Leg", 150, 30);
    public static readonly FieldingPosition DEEP_COVER = new("Deep Cover", -136, -66);
    public static readonly FieldingPosition DEEP_EXTRA_COVER = new("Deep Extra Cover", -106, -108);
    public static readonly FieldingPosition DEEP_MID_WICKET = new("Deep Mid Wicket", 106, -108);
    public static readonly FieldingPosition DEEP_BACKWARD_SQUARE_LEG = new("Deep Backward Square", 134, 69);

    /// <summary>Every named position. On equal distance the earlier one names a point.</summary>
    public static readonly FieldingPosition[] All =
    [
        SILLY_POINT, SHORT_LEG, SILLY_MID_OFF, SILLY_MID_ON, LEG_SLIP,
        FIRST_SLIP, SECOND_SLIP, THIRD_SLIP, GULLY, LEG_GULLY,
        BACKWARD_POINT, BACKWARD_SQUARE_LEG, SHORT_THIRD_MAN, SHORT_FINE_LEG, COVERS,
        MID_OFF, MID_ON, POINT, SQUARE_LEG, EXTRA_COVER,
        MID_WICKET, THIRD_MAN, FINE_LEG, LONG_OFF, LONG_ON,
        DEEP_POINT, DEEP_SQUARE_LEG, DEEP_COVER, DEEP_EXTRA_COVER, DEEP_MID_WICKET,
        DEEP_BACKWARD_SQUARE_LEG,
    ];

    public bool isAttackingPosition() => Distance < ATTACKING_DISTANCE;

    public bool isInsideTheCircle() => Distance < INNER_CIRCLE_DISTANCE;

    /// <summary>
    /// Strictly below zero: First Slip at x = -2 is off side, while a point on the middle line
    /// counts as leg side.
    /// </summary>
    public bool isOffside() => position.x < 0;

    private float Distance => MathF.Sqrt(position.x * position.x + position.y * position.y);

    /// <summary>The named position nearest to a point.</summary>
    public static FieldingPosition getClosestPosition(float position_x, float position_y, bool isLeftHandedBatsman)
    {
        // Mirrors the point into the right-handed frame of the table: (60, 20) becomes (-60, 20)
        // and is Point for a left-hander. The position returned keeps its right-handed
        // coordinates.
        if (isLeftHandedBatsman) position_x = -position_x;
        var closest = All[0];
        float least = float.MaxValue;
        foreach (var candidate in All)
        {
            float dx = candidate.position.x - position_x, dy = candidate.position.y - position_y;
            float distance = MathF.Sqrt(dx * dx + dy * dy);
            // The strict comparison keeps the earlier entry on a tie: (0, 47) is 2 away from both
            // Leg Slip and First Slip, and Leg Slip wins. A NaN coordinate never compares as less,
            // so the first entry, Silly Point, comes back.
            if (distance < least) (closest, least) = (candidate, distance);
        }
        return closest;
    }

    public override string ToString() => name;
}
