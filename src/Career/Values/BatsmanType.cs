/*
 * Pairs a batter's hand with his place in the order, as six shared instances: three positions,
 * each right-handed and left-handed. The two getRandomPlayerType overloads pick among them: given
 * a position, just the hand is left to chance; given a role, the position is open too.
 * parseBattingPosition leads from a description text back to a position. Equality comes from
 * PlayerType and looks at description and hand, so the three description texts are what keeps the
 * positions apart.
 */
namespace Kestova.Career;

public class BatsmanType(string description, Handedness handedness, BattingPosition position) : PlayerType(description, handedness)
{
    public const string TOP_ORDER_BATSMAN = "Top Order Bat";
    public const string MIDDLE_ORDER_BATSMAN = "Middle Order Bat";
    public const string LOWER_ORDER_BATSMAN = "Lower Order Bat";

    public static readonly BatsmanType TOP_ORDER_RIGHT_HAND = new(TOP_ORDER_BATSMAN, Handedness.RIGHT, BattingPosition.TOP_ORDER);
    public static readonly BatsmanType MIDDLE_ORDER_RIGHT_HAND = new(MIDDLE_ORDER_BATSMAN, Handedness.RIGHT, BattingPosition.MIDDLE_ORDER);
    public static readonly BatsmanType LOWER_ORDER_RIGHT_HAND = new(LOWER_ORDER_BATSMAN, Handedness.RIGHT, BattingPosition.LOWER_ORDER);
    public static readonly BatsmanType TOP_ORDER_LEFT_HAND = new(TOP_ORDER_BATSMAN, Handedness.LEFT, BattingPosition.TOP_ORDER);
    public static readonly BatsmanType MIDDLE_ORDER_LEFT_HAND = new(MIDDLE_ORDER_BATSMAN, Handedness.LEFT, BattingPosition.MIDDLE_ORDER);
    public static readonly BatsmanType LOWER_ORDER_LEFT_HAND = new(LOWER_ORDER_BATSMAN, Handedness.LEFT, BattingPosition.LOWER_ORDER);

    /// <summary>
    /// Not compared by the inherited Equals. The random methods hand out the shared instances
    /// themselves, so assigning here changes the position for everyone holding the same one.
    /// </summary>
    public BattingPosition position = position;

    public bool isLeftHanded() => handedness == Handedness.LEFT;

    /// <summary>
    /// Matches the whole text, case included: "Top Order Bat" gives TOP_ORDER, while "top order
    /// bat", null or an unknown text gives null instead of an exception.
    /// </summary>
    public static BattingPosition? parseBattingPosition(string? text) => text switch
    {
        TOP_ORDER_BATSMAN => BattingPosition.TOP_ORDER,
        MIDDLE_ORDER_BATSMAN => BattingPosition.MIDDLE_ORDER,
        LOWER_ORDER_BATSMAN => BattingPosition.LOWER_ORDER,
        _ => null,
    };

    public static BatsmanType getRandomTopOrderBatsman() => CoinFlip.flip() ? TOP_ORDER_RIGHT_HAND : TOP_ORDER_LEFT_HAND;
    public static BatsmanType getRandomMiddleOrderBatsman() => CoinFlip.flip() ? MIDDLE_ORDER_RIGHT_HAND : MIDDLE_ORDER_LEFT_HAND;
    public static BatsmanType getRandomLowerOrderBatsman() => CoinFlip.flip() ? LOWER_ORDER_RIGHT_HAND : LOWER_ORDER_LEFT_HAND;

    public static BatsmanType getRandomPlayerType(BattingPosition position) => position switch
    {
        BattingPosition.TOP_ORDER => getRandomTopOrderBatsman(),
        BattingPosition.MIDDLE_ORDER => getRandomMiddleOrderBatsman(),
        BattingPosition.LOWER_ORDER => getRandomLowerOrderBatsman(),
        _ => throw new UnexpectedSwitchCaseException(),
    };

    /// <summary>Bowlers bat low; anyone else may bat anywhere.</summary>
    public static BatsmanType getRandomPlayerType(PlayerRole role)
    {
        // Calling Equals on BOWLER compares the role texts and lets a null role pass on to the
        // six-way draw below. Two of the three values, 0 and 1, give a right-hander.
        if (PlayerRole.BOWLER.Equals(role))
            return CoinFlip.flip(3) switch
            {
                0 or 1 => LOWER_ORDER_RIGHT_HAND,
                2 => LOWER_ORDER_LEFT_HAND,
                _ => throw new VornShouldNotBeHereException(),
            };
        // 0 to 2 are right-handers and 3 to 5 left-handers, both from top to lower order, so a 4
        // is a middle-order left-hander.
        return CoinFlip.flip(6) switch
        {
            0 => TOP_ORDER_RIGHT_HAND,
            1 => MIDDLE_ORDER_RIGHT_HAND,
            2 => LOWER_ORDER_RIGHT_HAND,
            3 => TOP_ORDER_LEFT_HAND,
            4 => MIDDLE_ORDER_LEFT_HAND,
            5 => LOWER_ORDER_LEFT_HAND,
            _ => throw new UnexpectedSwitchCaseException(),
        };
    }
}
