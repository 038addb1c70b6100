/*
 * Holds the base commentary as pools of weighted lines, grouped by outcome, and filters a pool for
 * the field in play. Small builders tie a text to its Target and to the bits of the positions it
 * depends on. Pool keeps the lines that fit the field mask and repeats each by its weight, so a
 * uniform pick from the result is a weighted one. CommentaryShot walks All to map texts back to
 * targets, so a text must not occur twice across the pools. Static fields fill in the order
 * written, so DeepDrops has to stay below Ones and Twos.
 */
using static Kestova.Career.CommentaryShot;
using static Kestova.Career.FieldingPosition;

namespace Kestova.Career;

/// <summary>One line of commentary: when a ball may be told with it, and where its ball goes.</summary>
public sealed record CommentaryLine(string Text, Target Target)
{
    /// <summary>How often the line lies in its pool.</summary>
    public int Weight { get; init; } = 1;

    /// <summary>Positions that must be manned, and positions that must be empty.</summary>
    public uint Holds { get; init; }
    /// <summary>
    /// Both masks are built with Bit. Holds asks for all of its bits, Lacks rules the line out as
    /// soon as one of its bits is manned, and zero in either asks for nothing.
    /// </summary>
    public uint Lacks { get; init; }

    /// <summary>Said only with a first or second slip in the field.</summary>
    public bool NeedsSlip { get; init; }

    /// <summary>Never said of a batter who keeps the ball down.</summary>
    public bool InTheAir { get; init; }

    /// <summary>
    /// Such a line enters a pool only when the caller passes slipDrops to Pool. Unlike NeedsSlip,
    /// it makes Pool check no position, so the caller's flag decides alone.
    /// </summary>
    public bool SlipDrop { get; init; }

    /// <summary>The line for the same stroke when the catch goes down.</summary>
    public string? Dropped { get; init; }
}

/// <summary>
/// Every base line of commentary, once. The match picks its lines here; the live page reads strokes and
/// fielders back from the very same texts.
/// </summary>
public static class CommentaryLines
{
    /// <summary>
    /// A third slip does not count here, in step with shotFor in CommentaryShot, which looks for
    /// first slip and then second. Bit numbers are indexes into FieldingPosition.All, so a mask has
    /// room for 32 positions; a higher index would wrap round onto a low bit.
    /// </summary>
    public static readonly uint Slips = Bit(FIRST_SLIP) | Bit(SECOND_SLIP);

    /// <summary>
    /// The lines at the end, to the bowler, the keeper or a spot, have no Holds and so fit any
    /// field. In spots, negative x is the off side and y grows towards the striker: (-16, 10) lies
    /// on the off side, between the middle of the pitch and the bat.
    /// </summary>
    public static readonly CommentaryLine[] Dots =
    [
        ToFielder(MID_ON, "Driven straight to mid on. No runs.", Inning.DOT_TO_A_FIELDER),
        ToFielder(MID_OFF, "Driven straight to mid off. No runs.", Inning.DOT_TO_A_FIELDER),
        ToFielder(SHORT_FINE_LEG, "Flicked straight to short fine leg. No runs.", Inning.DOT_TO_A_FIELDER),
        ToFielder(SHORT_THIRD_MAN, "Glided straight to short third man. No runs.", Inning.DOT_TO_A_FIELDER),
        ToFielder(SHORT_THIRD_MAN, "Edged towards short third man. No runs.", Inning.DOT_TO_A_FIELDER),
        ToFielder(COVERS, "Driven straight to covers. No runs.", Inning.DOT_TO_A_FIELDER),
        ToFielder(POINT, "Cut straight to point. No runs.", Inning.DOT_TO_A_FIELDER),
        ToFielder(SQUARE_LEG, "Flicked straight to square leg. No runs.", Inning.DOT_TO_A_FIELDER),
        ToFielder(MID_WICKET, "Flicked right to mid wicket. No runs.", Inning.DOT_TO_A_FIELDER),
        ToFielder(EXTRA_COVER, "Driven straight to extra cover. No runs.", Inning.DOT_TO_A_FIELDER),
        ToFielder(GULLY, "Hit straight to gully. No runs.", Inning.DOT_TO_A_FIELDER),
        ToFielder(LEG_GULLY, "Flicked to leg gully. No runs.", Inning.DOT_TO_A_FIELDER),
        DroppedAtSlip("He's edged that. It's dropped at slip!"),
        DroppedAtSlip("Edged... and it's dropped at slip!"),
        new("Driven straight to the bowler. No runs.", Place(Kind.BOWLER)) { Weight = Inning.DOT_TO_NOBODY },
        new("Defended back down the pitch. No runs.", Spot(1, 0)) { Weight = Inning.DOT_TO_NOBODY },
        new("Dug out at his feet. No runs.", Spot(4, 17)) { Weight = Inning.DOT_TO_NOBODY },
        new(Inning.BLOCKED_INTO_THE_OFF_SIDE, Spot(-16, 10)) { Weight = Inning.DOT_TO_NOBODY },
        new("Blocked into the leg side. No runs.", Spot(16, 10)) { Weight = Inning.DOT_TO_NOBODY },
        new(Inning.BEATEN_THE_BAT_DESCRIPTION, Place(Kind.KEEPER)) { Weight = Inning.DOT_BEATS_THE_BAT },
    ];

    /// <summary>
    /// Runs to the deep carry a twin text for a dropped catch; pushes into the ring do not. The two
    /// quick singles ask for no fielder and weigh 1, so this pool is never empty, whatever the
    /// field.
    /// </summary>
    public static readonly CommentaryLine[] Ones =
    [
        ToTheDeep(LONG_ON, "Driven down to long on. One run.", "Dropped at long on! One run."),
        ToTheDeep(LONG_OFF, "Driven down to long off. One run.", "Dropped at long off! One run."),
        ToTheDeep(DEEP_MID_WICKET, "Pulled to deep mid wicket. One run.", "Dropped at deep mid wicket! One run."),
        ToTheDeep(FINE_LEG, "Flicked down to fine leg. One run.", "Dropped at fine leg! One run."),
        ToTheDeep(DEEP_COVER, "Driven to deep cover. One run.", "Dropped at deep cover! One run."),
        ToTheDeep(DEEP_EXTRA_COVER, "Driven to deep extra cover. One run.", "Dropped at deep extra cover! One run."),
        ToTheDeep(DEEP_POINT, "Cut to deep point. One run.", "Dropped at deep point! One run."),
        ToTheDeep(DEEP_BACKWARD_SQUARE_LEG, "Flicked to deep backward square. One run.", "Dropped at deep backward square! One run."),
        ToTheDeep(THIRD_MAN, "Glided down to third man. One run.", "Dropped at third man! One run."),
        ToFielder(MID_OFF, "Pushed towards mid off. One run."),
        ToFielder(MID_ON, "Pushed towards mid on. One run."),
        ToFielder(COVERS, "Pushed towards covers. One run."),
        ToFielder(EXTRA_COVER, "Tapped towards extra cover. One run."),
        ToFielder(POINT, "Dabbed towards point. One run."),
        ToFielder(MID_WICKET, "Worked towards mid wicket. One run."),
        ToFielder(SQUARE_LEG, "Tucked towards square leg. One run."),
        ToFielder(BACKWARD_POINT, "Steered towards backward point. One run."),
        ToFielder(BACKWARD_SQUARE_LEG, "Glanced towards backward square leg. One run."),
        new("Defended onto the leg side. Quick single.", Spot(24, -20)),
        new("Defended onto the off side. Quick single.", Spot(-24, -20)),
    ];

    /// <summary>
    /// A line built with Past needs the man it names, yet its ball ends beyond him at 0.74 of the
    /// way to the rope, and the shot reports no fielder (-1). Where x and y are given instead of a
    /// position, only their direction counts, because shotFor normalizes them. The two "Placed"
    /// lines fit any field and keep the pool from running empty.
    /// </summary>
    public static readonly CommentaryLine[] Twos =
    [
        Past(MID_ON, "Driven past mid on. Two runs!", Towards(MID_ON, PAST_A_FIELDER)),
        Past(MID_OFF, "Driven past mid off. Two runs!", Towards(MID_OFF, PAST_A_FIELDER)),
        Past(COVERS, "Driven past covers. Two runs!", Towards(COVERS, PAST_A_FIELDER)),
        Past(MID_WICKET, "Pulled past mid wicket. Two runs!", Towards(MID_WICKET, PAST_A_FIELDER)),
        Past(POINT, "Cut past point. Two runs!", Towards(-0.996f, 0.087f, PAST_A_FIELDER)),
        Past(SQUARE_LEG, "Clipped past square leg. Two runs!", Towards(0.996f, 0.087f, PAST_A_FIELDER)),
        Past(EXTRA_COVER, "Driven past extra cover. Two runs!", Towards(-0.743f, -0.669f, PAST_A_FIELDER)),
        ToTheDeep(LONG_ON, "Driven down to long on - Two runs!", "Dropped at long on! Two runs."),
        ToTheDeep(LONG_OFF, "Driven down to long off - Two runs!", "Dropped at long off! Two runs."),
        ToTheDeep(DEEP_MID_WICKET, "Pulled to deep mid wicket - Two runs!", "Dropped at deep mid wicket! Two runs."),
        ToTheDeep(DEEP_COVER, "Driven to deep cover - Two runs!", "Dropped at deep cover! Two runs."),
        ToTheDeep(DEEP_EXTRA_COVER, "Driven to deep extra cover - Two runs!", "Dropped at deep extra cover! Two runs."),
        ToTheDeep(DEEP_POINT, "Cut to deep point - Two runs!", "Dropped at deep point! Two runs."),
        ToTheDeep(DEEP_BACKWARD_SQUARE_LEG, "Flicked to deep backward square - Two runs!", "Dropped at deep backward square! Two runs."),
        ToTheDeep(THIRD_MAN, "Glided down to third man - Two runs!", "Dropped at third man! Two runs."),
        new("Thick edge, down to third man - Two runs!", Edged(Towards(-0.469f, 0.883f, NEAR_THE_ROPE), Edge.THICK))
        {
            // This target gives only a direction, so nothing ties it to third man unless his bit
            // is set by hand. Its reach of 0.97 stays below 1, which makes shotFor read it as
            // GROUND; at exactly 1 it would be a FOUR.
            Holds = Bit(THIRD_MAN),
            Lacks = Bit(SHORT_THIRD_MAN),
        },
        ToTheDeep(FINE_LEG, "Flicked down to fine leg - Two runs!", "Dropped at fine leg! Two runs."),
        new("Placed into the off side. Two runs.", Spot(-104, -52)),
        new("Placed into the leg side. Two runs.", Spot(104, -52)),
    ];

    /// <summary>
    /// These use ToFielder even for the deep, so they have no dropped twin and DeepDrops has no
    /// entry for them. The wording must still differ from that of the twos, since both land in the
    /// same table of targets.
    /// </summary>
    public static readonly CommentaryLine[] Threes =
    [
        ToFielder(LONG_ON, "Driven down to long on - Three runs!"),
        ToFielder(LONG_OFF, "Driven down to long off - Three runs!"),
        ToFielder(DEEP_MID_WICKET, "Pulled to deep mid wicket - Three runs!"),
        ToFielder(DEEP_COVER, "Driven to deep cover - Three runs!"),
        ToFielder(DEEP_EXTRA_COVER, "Driven to deep extra cover - Three runs!"),
        ToFielder(DEEP_POINT, "Cut to deep point - Three runs!"),
        ToFielder(DEEP_BACKWARD_SQUARE_LEG, "Flicked to deep backward square - Three runs!"),
        ToFielder(THIRD_MAN, "Glided down to third man - Three runs!"),
        ToFielder(FINE_LEG, "Flicked down to fine leg - Three runs!"),
        new("Placed into the off side. Three runs.", Spot(-104, -52)),
        new("Placed into the leg side. Three runs.", Spot(104, -52)),
    ];

    /// <summary>
    /// Most of these need a gap: with deep point manned, both "Cut past point" and "Over point"
    /// drop out. The reach has to be exactly 1, as shotFor compares for equality; less is a ball
    /// along the ground and more is a six. A lofted four comes down at 0.8 of the way.
    /// </summary>
    public static readonly CommentaryLine[] Fours =
    [
        Four(THIRD_MAN, "Glided down to third man. Four!"),
        Four(FINE_LEG, "Worked down to fine leg. Four!"),
        Four(DEEP_POINT, "Cut past point. Four!"),
        FourOver(DEEP_POINT, "Over point! Four runs!", Inning.FOUR_IN_THE_AIR),
        Four(DEEP_COVER, "Driven through the covers. Four!"),
        FourOver(DEEP_COVER, "Over the covers. Four runs!", Inning.FOUR_IN_THE_AIR),
        Four(DEEP_MID_WICKET, "Pulled through mid wicket. Four!"),
        FourOver(DEEP_MID_WICKET, "Over midwicket! Four runs!", Inning.FOUR_IN_THE_AIR),
        FourOver(LONG_ON, "Hit straight back over mid on. Four runs!", Inning.FOUR_STRAIGHT_IN_THE_AIR),
        FourOver(LONG_OFF, "Hit straight back over mid off. Four runs!", Inning.FOUR_STRAIGHT_IN_THE_AIR),
        Four(DEEP_SQUARE_LEG, "Clipped through square leg. Four!"),
        FourOver(DEEP_SQUARE_LEG, "Flicked over square leg. Four runs!", Inning.FOUR_IN_THE_AIR),
        FourOver(DEEP_EXTRA_COVER, "Smashed over extra! Four runs!", Inning.FOUR_IN_THE_AIR),
        new("Finds the gap between midwicket & long on. Four!", Towards(0.62f, -0.78f, TO_THE_ROPE))
        {
            Weight = Inning.FOUR_ALONG_THE_GRASS,
            Holds = Bit(DEEP_MID_WICKET) | Bit(LONG_ON),
        },
        new("Straight back past the bowler! Four runs!", Towards(0.07f, -1, TO_THE_ROPE)) { Weight = Inning.FOUR_PAST_THE_BOWLER },
        new("Smashed over the bowler! Four runs!", Flies(Towards(-0.05f, -1, TO_THE_ROPE)))
        {
            // InTheAir and Flies are set separately and do different work. InTheAir keeps the line
            // from a batter who keeps the ball down, while Flies makes read report a lofted shot.
            // A new aerial four needs both.
            Weight = Inning.FOUR_STRAIGHT_IN_THE_AIR,
            InTheAir = true,
        },
        new("That's over the keeper's head! Four runs!", Flies(Towards(0, 1, TO_THE_ROPE)))
        {
            // The direction (0, 1) runs straight behind the striker, through the keeper. No
            // position is asked for or ruled out, so only keepsItDown can take this line out of a
            // pool.
            Weight = Inning.FOUR_OVER_THE_KEEPER,
            InTheAir = true,
        },
        new("Edged past the slips. Four!", Edged(Towards(-0.413f, 0.911f, TO_THE_ROPE), Edge.PAST))
        {
            // The edges fan out on the off side from the line through the keeper: about 9 degrees
            // over slip, 15 between keeper and slip, 24 here and 28 for the thick edge in Twos.
            // This ball stays down, so it is open to a batter who never lofts.
            Weight = Inning.FOUR_PAST_THE_SLIPS,
            Lacks = Bit(SHORT_THIRD_MAN),
        },
        new("Edged, and it beats keeper and slip! Four!", Edged(Towards(-0.255f, 0.967f, TO_THE_ROPE), Edge.BEATS))
        {
            // NeedsSlip is met by either man in Slips. Holds could not say this, because it would
            // demand both of them at once.
            Weight = Inning.FOUR_PAST_KEEPER_AND_SLIP,
            NeedsSlip = true,
        },
        new("Edged, and it flies over slip's head! Four!", Flies(Edged(Towards(-0.152f, 0.988f, TO_THE_ROPE), Edge.OVER)))
        {
            // Flies and Edged each mark the Target they are given and hand the same object back,
            // so they can be nested in either order.
            Weight = Inning.FOUR_OVER_SLIP,
            NeedsSlip = true,
            InTheAir = true,
        },
    ];

    /// <summary>
    /// Weights are shares of the pool. The two deep point lines exclude each other, so one of them
    /// fits any field: with fine leg manned the pool has 28 entries, 6 of them over deep mid
    /// wicket, and without him 26. No line is marked InTheAir, so keepsItDown leaves this pool
    /// whole. Flies is not needed either, as read treats a SIX as lofted.
    /// </summary>
    public static readonly CommentaryLine[] Sixes =
    [
        Six(6, "Smashed over deep mid wicket! Six!", DEEP_MID_WICKET),
        Six(5, "Smashed over long on! Six!", LONG_ON),
        Six(4, "Smashed over long off! Six!", LONG_OFF),
        Six(4, "Pulled over deep backward square! Six runs!", DEEP_BACKWARD_SQUARE_LEG),
        new("Smashed over the bowler's head. Six runs!", Towards(0, -1, OVER_THE_ROPE)) { Weight = 3 },
        Six(2, "He's flicked it over fine leg's head! Six runs!", FINE_LEG) with { Holds = Bit(FINE_LEG) },
        Six(2, "Smashed over cover! Six runs!", DEEP_COVER),
        Six(1, "He's cut that over deep point! Six runs!", DEEP_POINT) with { Holds = Bit(DEEP_POINT) },
        Six(1, "Smashed over point! Six runs!", DEEP_POINT) with { Lacks = Bit(DEEP_POINT) },
        Six(1, "Upper cut over third man. Six!", THIRD_MAN),
    ];

    /// <summary>
    /// Each catch needs its man in place, so there is no line here that fits any field: with none
    /// of these positions manned, Pool returns an empty array. A batter who keeps the ball down
    /// loses the deep catches but can still be caught closer in.
    /// </summary>
    public static readonly CommentaryLine[] Catches =
    [
        CaughtDeep(THIRD_MAN, "Caught at deep third man!"),
        Caught(SILLY_POINT, "Caught at silly point!"),
        Caught(SHORT_THIRD_MAN, "Caught at short third man!"),
        Caught(MID_OFF, "Caught at mid off!"),
        Caught(MID_ON, "Caught at mid on!"),
        Caught(FIRST_SLIP, "Caught at first slip!"),
        Caught(SECOND_SLIP, "Caught at second slip!"),
        Caught(THIRD_SLIP, "Caught at third slip!"),
        Caught(GULLY, "Caught at gully!"),
        Caught(LEG_GULLY, "Caught at leg gully!"),
        Caught(POINT, "Caught at point!"),
        Caught(SQUARE_LEG, "Caught at square leg!"),
        CaughtDeep(DEEP_EXTRA_COVER, "Caught at deep extra cover!"),
        Caught(EXTRA_COVER, "Caught at extra cover!"),
        CaughtDeep(DEEP_POINT, "Caught at deep point!"),
        CaughtDeep(DEEP_SQUARE_LEG, "Caught at deep square leg!"),
        CaughtDeep(LONG_OFF, "Caught at long off!"),
        CaughtDeep(LONG_ON, "Caught at long on!"),
        CaughtDeep(DEEP_MID_WICKET, "Caught at deep mid wicket!"),
        CaughtDeep(DEEP_COVER, "Caught at deep cover!"),
        CaughtDeep(DEEP_BACKWARD_SQUARE_LEG, "Caught at deep backward square!"),
        CaughtDeep(FINE_LEG, "Caught at fine leg!"),
        Caught(COVERS, "Caught at cover!"),
        Caught(MID_WICKET, "Caught at mid wicket!"),
        Caught(BACKWARD_POINT, "Caught at backward point!"),
        Caught(BACKWARD_SQUARE_LEG, "Caught at backward square leg!"),
        Caught(SHORT_FINE_LEG, "Caught at short fine leg!"),
        Caught(SHORT_LEG, "Caught at short leg!"),
        Caught(SILLY_MID_OFF, "Caught at silly mid off!"),
        Caught(SILLY_MID_ON, "Caught at silly mid on!"),
        Caught(LEG_SLIP, "Caught at leg slip!"),
    ];

    /// <summary>
    /// The keeper is a place and not a position of the field, so no bit is asked for and the shot
    /// has fielder -1. The ball ends at KEEPER and, being lofted, lands at 1, the full way.
    /// </summary>
    public static readonly CommentaryLine[] CaughtBehind =
    [
        new("Caught behind the wicket!", Flies(Place(Kind.KEEPER))),
        new("Edged... and the keeper takes it!", Flies(Place(Kind.KEEPER))),
    ];

    /// <summary>
    /// As with the keeper, the bowler is found by place: the ball ends at (0, -26) and the shot
    /// names no fielder.
    /// </summary>
    public static readonly CommentaryLine[] CaughtAndBowled =
    [
        new("Caught and bowled!", Flies(Place(Kind.BOWLER))),
        new("Straight back to the bowler! Caught and bowled!", Flies(Place(Kind.BOWLER))),
    ];

    /// <summary>
    /// The ball ends at (0, 25), a little behind the striker at y = 22.
    /// </summary>
    public static readonly CommentaryLine[] Bowled = Going(Kind.STUMPS,
        "Clean bowled!", "Completely beaten! Bowled!", "Right through him! Out!", "What a delivery! Bowled!");

    /// <summary>
    /// The ball ends at (0, 22). PAD is also what read falls back on for a line it does not know.
    /// </summary>
    public static readonly CommentaryLine[] LegBefore = Going(Kind.PAD,
        "Hit on the pad, right in front! LBW!", "He's missed that completely! LBW!");

    /// <summary>
    /// The flag tells Thrower whom to choose from: men outside the circle, men inside it, or the
    /// whole field. When nobody qualifies it takes the whole field, so these lines need no Holds.
    /// Only the mix-up line sets mixUp, which read passes on in the shot.
    /// </summary>
    public static readonly CommentaryLine[] RunOuts =
    [
        new("Run out... That's good fielding in the deep!", new Target { runOutFromTheDeep = true }),
        new("A sharp throw from the deep and he's run out!", new Target { runOutFromTheDeep = true }),
        new("Direct hit! That's out!", new Target { runOutFromAnyone = true }),
        new("Sent back, but too late! Run out!", new Target { runOutFromAnyone = true }),
        new("A mix-up, and he's run out by yards!", new Target { runOutFromAnyone = true, mixUp = true }),
        new("Sharp work in the ring! He's run out!", new Target { runOutFromTheRing = true }),
        new("Quick throw from the ring. Run out!", new Target { runOutFromTheRing = true }),
    ];

    /// <summary>
    /// The place is the keeper, but Wide also sets a spot, and that wins in shotFor: x is 2 + 16 =
    /// 18 down leg and 2 - 16 = -14 outside off, both at y = 33.
    /// </summary>
    public static readonly CommentaryLine[] Wides =
    [
        new("That's a wide down leg side!", Wide(leg: true)),
        new("That's way down the leg side. Wide!", Wide(leg: true)),
        new("Too far outside off. Wide!", Wide(leg: false)),
        new("Straying in line! Wide!", Wide(leg: true)),
    ];

    /// <summary>
    /// The winning no-ball text lies in Instead and not here, so a pick from this pool cannot bring
    /// it up.
    /// </summary>
    public static readonly CommentaryLine[] NoBalls = Going(Kind.KEEPER,
        "No ball! That's a free hit!", "He has overstepped! Free hit!", "No ball! Free hit coming up!");

    /// <summary>
    /// The shared spot lies on the leg side, behind the striker: x is above 0, and y is 46 against
    /// his 22.
    /// </summary>
    public static readonly CommentaryLine[] LegByes =
    [
        new("Clips the pad, one run.", Spot(30, 46)),
        new("Off the pad, one run.", Spot(30, 46)),
        new("That's off the pad. Quick single.", Spot(30, 46)),
        new("Clips the pad & it's a quick single.", Spot(30, 46)),
    ];

    public static readonly CommentaryLine[] Byes =
    [
        new("Oh, the keeper has missed that. Bye!", BYE),
        new("Dropped by the keeper, batters sneak a bye!", BYE),
    ];

    /// <summary>Said only in place of another line.</summary>
    public static readonly CommentaryLine[] Instead =
    [
        new(Inning.SHORT_OF_SLIP_DESCRIPTION, ShortOfSlip(-10.3f, 40.2f)),
        new(Inning.SUCCESSFUL_BATTING_REVIEW_DESCRIPTION, Place(Kind.PAD)),
        new(Inning.WINNING_NO_BALL_DESCRIPTION, Place(Kind.KEEPER)),
    ];

    /// <summary>
    /// A pool left out here would stay unknown to CommentaryShot, and read would send its balls to
    /// the pad. A text that occurs twice, dropped twins included, makes the building of the table
    /// throw.
    /// </summary>
    public static IEnumerable<CommentaryLine> All =>
        new[]
        {
            Dots, Ones, Twos, Threes, Fours, Sixes, Catches, CaughtBehind, CaughtAndBowled, Bowled, LegBefore, RunOuts,
            Wides, NoBalls, LegByes, Byes, Instead,
        }.SelectMany(lines => lines);

    /// <summary>From a run to the deep to its twin with a dropped catch.</summary>
    public static readonly Dictionary<string, string> DeepDrops =
        Ones.Concat(Twos).Where(line => line.Dropped != null).ToDictionary(line => line.Text, line => line.Dropped!);

    /// <summary>
    /// The array in the key compares by reference, so callers should pass the static pools
    /// themselves; a copy with equal lines would get an entry of its own. Entries are never
    /// removed.
    /// </summary>
    private static readonly Dictionary<(CommentaryLine[], uint, bool, bool), string[]> pools = [];

    /// <summary>The lines that fit a field, each as often as it weighs.</summary>
    /// <param name="field">The manned positions, see <see cref="Bit"/>.</param>
    public static string[] Pool(CommentaryLine[] lines, uint field, bool keepsItDown, bool slipDrops)
    {
        // Holds is compared as a whole because all its positions must be manned. The line between
        // midwicket and long on holds two bits: with only long on manned, the AND leaves one of
        // them, which differs from Holds, and the line is dropped. For Lacks a single common bit
        // is enough to drop it.
        if (pools.TryGetValue((lines, field, keepsItDown, slipDrops), out var pool)) return pool;
        pool = lines
            .Where(line => (field & line.Holds) == line.Holds && (field & line.Lacks) == 0
                && (!line.NeedsSlip || (field & Slips) != 0)
                && (!line.InTheAir || !keepsItDown)
                && (!line.SlipDrop || slipDrops))
            .SelectMany(line => Enumerable.Repeat(line.Text, line.Weight))
            .ToArray();
        // Later calls with the same four values get this same array, so callers must only read it.
        return pools[(lines, field, keepsItDown, slipDrops)] = pool;
    }

    /// <summary>
    /// Takes each text once, in the order of the pool, without regard to weights or conditions.
    /// </summary>
    public static string[] TextsOf(CommentaryLine[] lines) => Array.ConvertAll(lines, line => line.Text);

    /// <summary>A position as one bit of a field.</summary>
    public static uint Bit(FieldingPosition position) => 1u << Array.IndexOf(FieldingPosition.All, position);

    /// <summary>
    /// One position feeds both the target and Holds, so Pool offers the line only when that man is
    /// in the field, and shotFor can then find his index.
    /// </summary>
    private static CommentaryLine ToFielder(FieldingPosition position, string text, int weight = 1) =>
        new(text, At(position)) { Weight = weight, Holds = Bit(position) };

    /// <summary>
    /// Only the text of the twin is kept here. BuildTargets makes it a new target from the position
    /// in Target.at, which therefore must be set, and marks that one as dropped, leaving the target
    /// of the base line alone.
    /// </summary>
    private static CommentaryLine ToTheDeep(FieldingPosition position, string text, string dropped) =>
        ToFielder(position, text) with { Dropped = dropped };

    /// <summary>
    /// Names no particular man: shotFor takes first slip if he is in the field and second slip
    /// otherwise.
    /// </summary>
    private static CommentaryLine DroppedAtSlip(string text) =>
        new(text, new Target { slip = true }) { Weight = Inning.DOT_TO_A_FIELDER, SlipDrop = true };

    /// <summary>
    /// The target comes from the caller, since the ball runs on beyond the fielder and does not
    /// always follow his exact direction.
    /// </summary>
    private static CommentaryLine Past(FieldingPosition position, string text, Target target) => new(text, target) { Holds = Bit(position) };

    /// <summary>
    /// The position gives the direction of the ball and is also the one that must be empty.
    /// </summary>
    private static CommentaryLine Four(FieldingPosition gap, string text) =>
        new(text, Towards(gap, TO_THE_ROPE)) { Weight = Inning.FOUR_ALONG_THE_GRASS, Lacks = Bit(gap) };

    /// <summary>
    /// The gap must be empty here too, although the ball goes over it. The weight is passed in
    /// because straight hits have one of their own.
    /// </summary>
    private static CommentaryLine FourOver(FieldingPosition gap, string text, int weight) =>
        new(text, Flies(Towards(gap, TO_THE_ROPE))) { Weight = weight, Lacks = Bit(gap), InTheAir = true };

    /// <summary>
    /// The position only gives a direction; whether a man stands there does not matter unless the
    /// caller adds Holds or Lacks.
    /// </summary>
    private static CommentaryLine Six(int weight, string text, FieldingPosition over) =>
        new(text, Towards(over, OVER_THE_ROPE)) { Weight = weight };

    /// <summary>
    /// InTheAir stays unset although the target flies, so close catches remain open to a batter who
    /// keeps the ball down.
    /// </summary>
    private static CommentaryLine Caught(FieldingPosition position, string text) =>
        new(text, Flies(At(position))) { Holds = Bit(position) };

    /// <summary>
    /// The copy made by "with" keeps Holds and the target from Caught and changes only the weight
    /// and InTheAir.
    /// </summary>
    private static CommentaryLine CaughtDeep(FieldingPosition position, string text) =>
        Caught(position, text) with { Weight = Inning.CATCH_IN_THE_DEEP, InTheAir = true };

    /// <summary>
    /// Place runs once per text, so each line owns its Target. The lines weigh 1 and set no
    /// conditions, which makes them equally likely in any field.
    /// </summary>
    private static CommentaryLine[] Going(Kind place, params string[] texts) =>
        Array.ConvertAll(texts, text => new CommentaryLine(text, Place(place)));
}
