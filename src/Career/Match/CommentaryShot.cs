using System.Numerics;

namespace Kestova.Career;

/// <summary>
/// Reads from a line of commentary where the ball went, who fielded it and how. Points lie in the frame of
/// the field: the middle of the pitch is the origin, +y runs towards the striker and the keeper, +x is leg.
/// That holds for left-handers, too: the field is set, drawn and told as for a right-hander, whoever bats.
/// </summary>
public static class CommentaryShot
{
    public enum Kind { FIELDER, RUN_OUT, GROUND, FOUR, SIX, BOWLER, KEEPER, PAD, STUMPS }

    /// <summary>Past the slips, between keeper and slip, thick, short of slip, over slip.</summary>
    public enum Edge { NONE, PAST, BEATS, THICK, SHORT, OVER }

    /// <param name="to">Where the ball ends up.</param>
    /// <param name="fielder">Place in the field of who gets it or throws; -1 when nobody.</param>
    /// <param name="land">The share of the way at which a ball in the air comes down.</param>
    public readonly record struct Shot(Kind kind, Vector2 to, int fielder, bool lofted, float land, bool dropped, bool mixUp, Edge edge);

    /// <summary>Where the ball of a line goes, whoever stands in the field. The first thing that is set counts.</summary>
    public sealed class Target
    {
        public FieldingPosition? at;
        public bool slip;
        public bool runOutFromTheDeep;
        public bool runOutFromAnyone;
        public bool runOutFromTheRing;

        /// <summary>Gives only the direction, as <see cref="direction"/> does where no position fits.</summary>
        public FieldingPosition? towards;
        public Vector2 direction;

        /// <summary>Length of the shot as a share of the way to the rope.</summary>
        public float reach;
        public bool isSpot;
        public Vector2 spot;
        public Kind place;
        public bool lofted;
        public bool dropped;
        public bool mixUp;

        /// <summary>The ball stops at the spot although a fielder is named.</summary>
        public bool stopsShort;
        public Edge edge;
    }

    public const float PAST_A_FIELDER = 0.74f;
    public const float TO_THE_ROPE = 1;
    public const float OVER_THE_ROPE = 1.24f;
    public const float NEAR_THE_ROPE = 0.97f;
    public const float LOFTED_FOUR_LANDS = 0.8f;

    private const float WIDE = 16;

    public static readonly Vector2 STRIKER = new(2, 22);
    public static readonly Vector2 NON_STRIKER = new(-5, -24);
    public static readonly Vector2 KEEPER = new(0, 40);

    /// <summary>Where the bowler lets go of the ball.</summary>
    public static readonly Vector2 CREASE = new(0, -20);

    public static readonly Target BYE = Spot(6, 108);

    private static Dictionary<string, Target>? table;

    // Built on first use: the lines are made of this class's own targets.
    public static Dictionary<string, Target> targets => table ??= BuildTargets();

    public static IEnumerable<string> lines => targets.Keys;

    /// <summary>From a reworded line back to its base line; the live page's wordings answer here.</summary>
    public static Func<string, string> BaseLineOf { get; set; } = line => line;

    public static Target At(FieldingPosition position) => new() { at = position };

    public static Target Towards(FieldingPosition position, float reach) => new() { towards = position, reach = reach };

    public static Target Towards(float x, float y, float reach) => new() { direction = new Vector2(x, y), reach = reach };

    public static Target Spot(float x, float y) => new() { isSpot = true, spot = new Vector2(x, y) };

    public static Target Place(Kind kind) => new() { place = kind };

    /// <summary>Past the batter, out of his reach; the keeper comes across to it.</summary>
    public static Target Wide(bool leg) => new() { place = Kind.KEEPER, spot = new(STRIKER.X + (leg ? WIDE : -WIDE), 33) };

    public static Target ShortOfSlip(float x, float y) =>
        new() { slip = true, stopsShort = true, spot = new Vector2(x, y), edge = Edge.SHORT };

    public static Target Flies(Target target)
    {
        target.lofted = true;
        return target;
    }

    public static Target Drops(Target target)
    {
        target.dropped = true;
        return target;
    }

    public static Target Edged(Target target, Edge edge)
    {
        target.edge = edge;
        return target;
    }

    private static Dictionary<string, Target> BuildTargets()
    {
        var table = new Dictionary<string, Target>();
        foreach (var line in CommentaryLines.All)
        {
            table.Add(line.Text, line.Target);
            if (line.Dropped != null) table.Add(line.Dropped, Drops(At(line.Target.at!)));
        }
        return table;
    }

    public static bool knows(string? line) => find(line) != null;

    public static bool flies(string? line) => find(line) is { lofted: true };

    /// <param name="pick">Chooses among equal candidates.</param>
    public static Shot read(string? line, FieldingPosition[] field, int pick)
    {
        var target = find(line) ?? Place(Kind.PAD);
        var (kind, to, fielder) = shotFor(target, field, pick);
        bool lofted = target.lofted || kind == Kind.SIX;
        float land = !lofted ? 0 : kind == Kind.FOUR ? LOFTED_FOUR_LANDS : 1;
        return new Shot(kind, to, fielder, lofted, land, target.dropped && fielder >= 0, target.mixUp, target.edge);
    }

    private static Target? find(string? line) =>
        line == null ? null : standInBye(line) ? BYE : targets.GetValueOrDefault(BaseLineOf(line));

    /// <summary>These lines hold the name of whoever keeps wicket, so that no table can list them.</summary>
    private static bool standInBye(string line)
    {
        if (line == Inning.STAND_IN_BYE_NOBODY) return true;
        foreach (string template in Inning.standInByeStrings)
        {
            int name = template.IndexOf("{0}", StringComparison.Ordinal);
            var before = template.AsSpan(0, name);
            var after = template.AsSpan(name + 3);
            if (line.Length > before.Length + after.Length && line.AsSpan().StartsWith(before) && line.AsSpan().EndsWith(after)) return true;
        }
        return false;
    }

    private static (Kind, Vector2, int) shotFor(Target target, FieldingPosition[] field, int pick)
    {
        if (target.at != null || target.slip)
        {
            var position = !target.slip ? target.at!
                : indexOf(field, FieldingPosition.FIRST_SLIP) >= 0 ? FieldingPosition.FIRST_SLIP : FieldingPosition.SECOND_SLIP;
            int fielder = indexOf(field, position);
            return (Kind.FIELDER, target.stopsShort ? target.spot : PointOf(fielder >= 0 ? field[fielder] : position), fielder);
        }
        if (target.runOutFromAnyone || target.runOutFromTheRing || target.runOutFromTheDeep)
        {
            int thrower = Thrower(target, field, pick);
            return (Kind.RUN_OUT, thrower < 0 ? default : PointOf(field[thrower]), thrower);
        }
        if (target.reach > 0)
        {
            var direction = target.towards != null ? PointOf(target.towards) : target.direction;
            var kind = target.reach > 1 ? Kind.SIX : target.reach == 1 ? Kind.FOUR : Kind.GROUND;
            return (kind, Vector2.Normalize(direction) * FieldingPosition.BOUNDARY_DISTANCE * target.reach, -1);
        }
        return target.isSpot ? (Kind.GROUND, target.spot, -1) : (target.place, target.spot == default ? placeOn(target.place) : target.spot, -1);
    }

    private static int Thrower(Target target, FieldingPosition[] field, int pick)
    {
        var candidates = new List<int>();
        for (int i = 0; i < field.Length; i++)
            if (target.runOutFromAnyone || field[i].isInsideTheCircle() == target.runOutFromTheRing) candidates.Add(i);
        if (candidates.Count == 0) candidates.AddRange(Enumerable.Range(0, field.Length));
        return candidates.Count == 0 ? -1 : candidates[(int)(Math.Abs((long)pick) % candidates.Count)];
    }

    private static int indexOf(FieldingPosition[] field, FieldingPosition position) => Array.IndexOf(FieldNames.Of(field), position);

    private static Vector2 PointOf(FieldingPosition position) => new(position.position.x, position.position.y);

    private static Vector2 placeOn(Kind kind) => kind switch
    {
        Kind.BOWLER => new Vector2(0, -26),
        Kind.KEEPER => KEEPER,
        Kind.STUMPS => new Vector2(0, 25),
        _ => new Vector2(0, 22),
    };
}
