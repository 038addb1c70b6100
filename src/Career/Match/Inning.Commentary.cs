/*
 * Picks the sentence that describes a ball whose result is already known. For runs and for catches
 * by fielders, CommentaryLines builds the pool from the on-strike field and from whether the
 * striker keeps the ball down; extras and the other dismissals draw from fixed arrays.
 * getShotPlayedDescription may then swap the drawn line for one about a near catch. No score
 * changes here, but the answer depends on battingState and currentOver at the moment of the call.
 */
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// The line that tells of a ball. It is more than decoration: the live field reads the shot and the
/// fielder from its exact text.
/// </summary>
public partial class Inning
{
    public const string SUCCESSFUL_BATTING_REVIEW_DESCRIPTION = "Review successful. Not out!";
    public const string BEATEN_THE_BAT_DESCRIPTION = "Good delivery! He's missed that completely!";
    public const string WINNING_NO_BALL_DESCRIPTION = "No ball! And that's the match!";
    /// <summary>
    /// getShotPlayedDescription compares the drawn line with this text, so a pool line must match
    /// it exactly for the slip variant to appear.
    /// </summary>
    public const string BLOCKED_INTO_THE_OFF_SIDE = "Blocked into the off side. No runs.";
    public const string SHORT_OF_SLIP_DESCRIPTION = "Edged, and it falls short of slip. No runs.";
    public const string STAND_IN_BYE_NOBODY = "Nobody behind the stumps. Byes!";

    // How often a line lies in its pool.
    public const int DOT_TO_A_FIELDER = 4;
    public const int DOT_TO_NOBODY = 2;
    public const int DOT_BEATS_THE_BAT = 5;
    public const int FOUR_ALONG_THE_GRASS = 4;
    public const int FOUR_IN_THE_AIR = 2;
    public const int FOUR_OVER_THE_KEEPER = 1;
    public const int FOUR_PAST_THE_BOWLER = 2;
    public const int FOUR_STRAIGHT_IN_THE_AIR = 1;
    public const int FOUR_PAST_THE_SLIPS = 2;
    public const int FOUR_PAST_KEEPER_AND_SLIP = 1;
    public const int FOUR_OVER_SLIP = 1;
    public const int CATCH_IN_THE_DEEP = 2;

    // One chance in so many.
    public const int SLIP_DROP_ODDS = 25;
    public const int DEEP_DROP_ODDS = 80;
    /// <summary>
    /// Used as a divisor of DEEP_DROP_ODDS: 80 / 2 leaves 40 of the 80 equally likely remainders,
    /// one chance in two.
    /// </summary>
    public const int SHORT_OF_SLIP_ONE_IN = 2;

    public static readonly string[] wideStrings = CommentaryLines.TextsOf(CommentaryLines.Wides);
    public static readonly string[] noballStrings = CommentaryLines.TextsOf(CommentaryLines.NoBalls);
    public static readonly string[] legbyeStrings = CommentaryLines.TextsOf(CommentaryLines.LegByes);
    public static readonly string[] byeStrings = CommentaryLines.TextsOf(CommentaryLines.Byes);
    public static readonly string[] wicketCleanBowledStrings = CommentaryLines.TextsOf(CommentaryLines.Bowled);
    public static readonly string[] wicketLBWStrings = CommentaryLines.TextsOf(CommentaryLines.LegBefore);
    public static readonly string[] wicketRunOut = CommentaryLines.TextsOf(CommentaryLines.RunOuts);
    public static readonly string[] wicketCaughtAndBowledStrings = CommentaryLines.TextsOf(CommentaryLines.CaughtAndBowled);
    public static readonly string[] wicketCaughtBehindStrings = CommentaryLines.TextsOf(CommentaryLines.CaughtBehind);

    /// <summary>{0} is the man who keeps wicket in a pinch.</summary>
    public static readonly string[] standInByeStrings =
    [
        "Byes! {0}, keeping in a pinch, can't gather it.",
        "Past {0} behind the stumps. Byes!",
        "{0} isn't a keeper, and it shows. Byes!",
    ];

    /// <summary>A very defensive batter hits nothing in the air.</summary>
    public bool strikerKeepsItDown() => FreeHit.StrikerPlaysAt(this).isVeryDefensive();

    /// <summary>
    /// False before the first over. On a free hit the lines about dropped catches are held back.
    /// </summary>
    private bool IsFreeHit => currentOver != null && currentOver.isFreeHitNext();

    private uint Field => FieldNames.MaskOf(battingState.onStrikeField.positions);

    private string[] Pool(CommentaryLine[] lines, bool slipDrops = false) =>
        CommentaryLines.Pool(lines, Field, strikerKeepsItDown(), slipDrops);

    public string[] getAllowedNoRuns()
    {
        // The chance is rolled only when a slip stands, and one value in 25 passes. Each call
        // rolls anew, so two calls for the same ball can return different pools.
        bool dropped = (Field & CommentaryLines.Slips) != 0 && Chance.Below(0, SLIP_DROP_ODDS) == 0 && !IsFreeHit;
        return Pool(CommentaryLines.Dots, dropped);
    }

    public string[] getAllowedOneRuns() => Pool(CommentaryLines.Ones);

    public string[] getAllowedTwoRuns() => Pool(CommentaryLines.Twos);

    public string[] getAllowedThreeRuns() => Pool(CommentaryLines.Threes);

    public string[] getAllowedFourStrings() => Pool(CommentaryLines.Fours);

    public string[] getAllowedSixStrings() => Pool(CommentaryLines.Sixes);

    public string[] getAllowedCaughtStrings() => Pool(CommentaryLines.Catches);

    public string getShotPlayedDescription(int result)
    {
        var pool = result switch
        {
            0 => getAllowedNoRuns(),
            1 => getAllowedOneRuns(),
            2 => getAllowedTwoRuns(),
            3 => getAllowedThreeRuns(),
            4 => getAllowedFourStrings(),
            6 => getAllowedSixStrings(),
            _ => throw new UnexpectedSwitchCaseException(),
        };
        // One roll picks the line and, with what is left of it, whether the ball was nearly caught.
        int roll = Chance.Below(0, DEEP_DROP_ODDS * pool.Length);
        string line = pool[roll % pool.Length];
        int rest = roll / pool.Length;
        // Only the lowest pool.Length rolls leave a rest of 0, one in 80. A line without an entry
        // in DeepDrops stays as drawn.
        if (rest == 0 && currentOver != null && !IsFreeHit && !strikerKeepsItDown()) line = droppedInTheDeep(line) ?? line;
        // Looks at the line after the possible swap above and reuses the same rest: values 0 to 39
        // of 0 to 79 pass, so half of the blocked balls change while a slip stands.
        if (line == BLOCKED_INTO_THE_OFF_SIDE && rest < DEEP_DROP_ODDS / SHORT_OF_SLIP_ONE_IN && (Field & CommentaryLines.Slips) != 0)
            line = SHORT_OF_SLIP_DESCRIPTION;
        return line;
    }

    /// <summary>The line for the same stroke when the catch goes down; none when it has no such twin.</summary>
    public static string? droppedInTheDeep(string line) => CommentaryLines.DeepDrops.GetValueOrDefault(line);

    public string getWicketTakenDescription(Wicket wicket) => AnyOf(wicket.reason switch
    {
        WicketReason.CAUGHT => CaughtPool(wicket.otherPlayerInvolved, wicket.bowlerInvolved),
        WicketReason.BOWLED => wicketCleanBowledStrings,
        WicketReason.LBW => wicketLBWStrings,
        WicketReason.RUN_OUT => wicketRunOut,
        _ => throw new UnexpectedSwitchCaseException(),
    });

    private string[] CaughtPool(Player? catcher, Player? bowler)
    {
        // Bowler and keeper are tested before the field pool, because that pool is built from
        // positions and does not know who took the catch.
        if (catcher == bowler) return wicketCaughtAndBowledStrings;
        if (catcher == getWicketKeeper()) return wicketCaughtBehindStrings;
        // An empty pool would leave AnyOf nothing to draw from, so the caught-behind lines step
        // in.
        return getAllowedCaughtStrings() is { Length: > 0 } pool ? pool : wicketCaughtBehindStrings;
    }

    /// <summary>
    /// Byes with no keeper give the one fixed line instead of a draw; a value outside these four
    /// throws.
    /// </summary>
    public string getExtrasDescription(ExtrasRuns extrasRuns) => extrasRuns switch
    {
        ExtrasRuns.WIDE => AnyOf(wideStrings),
        ExtrasRuns.BYES => getWicketKeeper() == null ? STAND_IN_BYE_NOBODY : AnyOf(byeStrings),
        ExtrasRuns.LEG_BYES => AnyOf(legbyeStrings),
        ExtrasRuns.NO_BALL => AnyOf(noballStrings),
        _ => throw new VornShouldNotBeHereException(),
    };

    public string getStandInByeDescription() =>
        getWicketKeeper() is { } keeper ? Braces.Fill(AnyOf(standInByeStrings), ("0", keeper.name)) : STAND_IN_BYE_NOBODY;

    /// <summary>
    /// Each place in the pool is equally likely, and the pool must hold at least one line.
    /// </summary>
    private static string AnyOf(string[] pool) => pool[Chance.Below(0, pool.Length)];
}
