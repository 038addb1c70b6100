/*
 * Turns a stadium level into the Site that the builders' show plays: machine, load, crew and dust,
 * placed on a ring around the pitch. StadiumSite picks Towers or OnTheRing by the rig in
 * stadiumPlans; both start from the Site that StadiumCrane makes and then replace parts of it.
 * Ring turns metres and degrees into a place of the picture, Outward and AlongRing turn degrees
 * into directions. A finished Site stays in stadiumSites, so later calls for that level get the
 * same object.
 */
using System.Numerics;

namespace Kestova.Screens;

// The building sites of the club's ground, laid out around the pitch: degrees from the viewer's side on, turning right.
public static partial class UpgradeBuilders
{
    private const int STADIUM_LEVELS = GroundCare.LEVELS;

    // Metres from the pitch's middle; the last are degrees.
    private const float TRACK_CRANE = 70.4f, TRACK_CREW = 69, MOBILE_CREW = 66.8f, MOBILE_CRANE = 71, LORRY_CRANE = 70.2f, MOBILE_SOUTH_WEST = 228, LORRY_SOUTH_EAST = 320;

    /// <summary>
    /// ALSO_CRANE and ALSO_SIGNAL are degrees on the ring; the others go unchanged into a Site's
    /// section, far and jib.
    /// </summary>
    private const float STADIUM_SECTION = 2.6f, MOBILE_FAR = 4.5f, ALSO_CRANE = 118, ALSO_SIGNAL = 112, ALSO_JIB = 22;
    private const int ALSO_FROM = 9;

    /// <summary>Where everybody is on one side of the ground; pairs are degrees from and to, or metres and degrees.</summary>
    private sealed record Side(bool near, float crane, float signal, float hammer, Vector2 carry, Vector2 set, Vector2? barrow, Vector2? plank, Vector2[] dust);

    /// <summary>
    /// OnTheRing replaces the mast for a lorry and a mobile crane: the 26 of level 4 becomes 21.
    /// </summary>
    private readonly record struct StadiumPlan(Side side, Rig rig, float mast, float jib, float up);

    /// <summary>
    /// In carry, barrow and plank both numbers are degrees, walked from the first to the second; in
    /// set and dust the first is metres. These fields must stand above stadiumPlans, as static
    /// fields are filled in the order of the text and the plans would otherwise hold null.
    /// </summary>
    private static readonly Side
        MAIN = new(true, 218, 225, 211, new(200, 204), new(86, 221.5f), new(241, 236), new(247, 243), [new(83, 214), new(85, 220), new(83, 226)]),
        SOUTH_WEST = new(false, 222, 228, 234, new(244, 240), new(84, 232), new(211, 207), new(190, 194), [new(82, 225), new(84, 230), new(82, 235)]),
        SOUTH_EAST = new(false, 318, 312, 306, new(296, 300), new(84, 308), null, null, [new(82, 315), new(84, 310), new(82, 305)]);

    /// <summary>
    /// Read at level - 2, so the nine entries serve levels 2 to 10; a higher STADIUM_LEVELS needs
    /// another entry, or the lookup runs past the end.
    /// </summary>
    private static readonly StadiumPlan[] stadiumPlans =
    [
        new(MAIN, Rig.Hands, 20, 24, 2.5f),
        new(SOUTH_EAST, Rig.Lorry, 20, 22, 2),
        new(MAIN, Rig.Mobile, 26, 24, 11),
        new(SOUTH_WEST, Rig.Mobile, 27, 22, 8),
        new(MAIN, Rig.Tower, 29, 24, 14),
        new(SOUTH_WEST, Rig.Tower, 30, 22, 12),
        new(SOUTH_WEST, Rig.Tower, 31, 22, 15),
        new(MAIN, Rig.Tower, 33, 24, 16),
        new(SOUTH_WEST, Rig.Tower, 34, 22, 17),
    ];

    /// <summary>
    /// The index is the level itself; 0 and 1 stay empty.
    /// </summary>
    private static readonly Site?[] stadiumSites = new Site?[STADIUM_LEVELS + 1];

    /// <summary>None where nothing is built.</summary>
    public static Site? StadiumSite(int level) => level is < 2 or > STADIUM_LEVELS ? null : stadiumSites[level] ??= Finished(StadiumRig(level) == Rig.Tower ? Towers(level) : OnTheRing(level));

    private static Rig StadiumRig(int level) => stadiumPlans[level - 2].rig;

    /// <summary>
    /// 0 degrees gives (0, r), the viewer's side, and 90 gives (r, 0), to the right; Spot then
    /// takes these metres into the picture.
    /// </summary>
    private static Vector2 Ring(float r, float a) { var (sin, cos) = MathF.SinCos(a * MathF.PI / 180); return GroundCare.Spot(new(r * sin, r * cos)); }

    private static Vector2 Outward(float a) { var (sin, cos) = MathF.SinCos(a * MathF.PI / 180); return new(sin, cos); }

    private static Site StadiumCrane(int level)
    {
        var (side, _, mast, jib, up) = stadiumPlans[level - 2];
        return new(STADIUM, level)
        {
            near = side.near, crane = Ring(TRACK_CRANE, side.crane), target = Ring(side.set.X, side.set.Y),
            mast = mast, jib = jib, up = up, section = STADIUM_SECTION, load = level < 4 ? LoadKind.Timber : LoadKind.Beam,
            dust = Dust(side.dust, up),
        };
    }

    /// <summary>
    /// Dust hangs at six tenths of the plan's height: 14 at level 6 gives 8.4.
    /// </summary>
    private static Vector3[] Dust(Vector2[] places, float up) => Array.ConvertAll(places, place => new Vector3(Ring(place.X, place.Y), up * .6f));

    private static Site Towers(int level)
    {
        var side = stadiumPlans[level - 2].side;
        var s = StadiumCrane(level);
        s.crew =
        [
            Worker.Signal(Ring(TRACK_CREW, side.signal)), Worker.Hammer(Ring(TRACK_CREW, side.hammer), Outward(side.hammer)), .. Walker(Does.Carry, side.carry, TRACK_CREW),
            .. Walker(Does.Barrow, side.barrow, TRACK_CREW), .. Walker(Does.Carry, side.plank, TRACK_CREW),
        ];
        if (level == 8) s.load = LoadKind.Mast;
        // From level 9 a second crane works on another side. The copy is taken after crew and load
        // are set, so it keeps the load, mast and height of the first and replaces only what is
        // named here.
        if (level >= ALSO_FROM)
            s.also = Aim(s with
            {
                near = false, crane = Ring(TRACK_CRANE, ALSO_CRANE), target = Ring(84, 132), jib = ALSO_JIB,
                crew = [Worker.Signal(Ring(TRACK_CREW, ALSO_SIGNAL))], dust = Dust([new(82, 128), new(84, 132), new(82, 136)], s.up),
            });
        return s;
    }

    /// <summary>By hand, or with a vehicle that comes and goes along the ring.</summary>
    private static Site OnTheRing(int level)
    {
        var (side, rig, _, jib, _) = stadiumPlans[level - 2];
        float crew = rig == Rig.Mobile ? MOBILE_CREW : TRACK_CREW;
        var s = StadiumCrane(level);
        s.rig = rig;
        s.crew =
        [
            .. rig == Rig.Hands ? Walker(Does.Barrow, new(217, 227), crew) : [Worker.Signal(Ring(crew, side.signal))],
            Worker.Hammer(Ring(crew, side.hammer), Outward(side.hammer)), .. Walker(Does.Carry, side.carry, crew), .. Walker(Does.Barrow, side.barrow, crew),
        ];
        (s.tracked, s.trackR, s.trackAt) = (true, TRACK_CRANE, side.crane);
        // The lines from here on override each other, and the crane's place and heading are worked
        // out last because they depend on the final trackR, trackAt and trackWay. At level 3 the
        // lorry stands at 320 degrees, where AlongRing gives about (.77, .64); the -1 turns that
        // into (-.77, -.64).
        if (rig == Rig.Lorry) (s.trackR, s.trackAt, s.trackWay, s.mast, s.jib) = (LORRY_CRANE, LORRY_SOUTH_EAST, -1, 15, 22);
        if (rig == Rig.Mobile) (s.trackR, s.mast, s.jib, s.ahead, s.far) = (MOBILE_CRANE, 21, jib, true, MOBILE_FAR);
        if (level == 5) (s.trackAt, s.load) = (MOBILE_SOUTH_WEST, LoadKind.Mast);
        s.crane = Ring(s.trackR, s.trackAt);
        s.heads = AlongRing(s.trackAt) * s.trackWay;
        return s;
    }

    /// <summary>
    /// The tangent of the ring, toward growing degrees.
    /// </summary>
    private static Vector2 AlongRing(float a) { var (sin, cos) = MathF.SinCos(a * MathF.PI / 180); return new(cos, -sin); }

    /// <summary>
    /// No angles give an empty array, which adds nobody to the crew; that is how a Side goes
    /// without a barrow or a plank.
    /// </summary>
    private static Worker[] Walker(Does does, Vector2? angles, float r) => angles is { } way ? [Worker.Walks(does, Ring(r, way.X), Ring(r, way.Y))] : [];
}
