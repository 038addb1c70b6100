/*
 * Words a player's role, batting and bowling for display. Role, Batting, Hand and Bowling each
 * word one trait, and Of chooses which of them stands for the whole player. Shorter and Shortest
 * cut words that are already made, by matching their text, so a label reworded here must still fit
 * the endings and beginnings they look for.
 */
namespace Kestova.Career;

/// <summary>What pages call a player's role and types.</summary>
public static class RoleWords
{
    public const string DoesNotBowl = "Doesn't bowl";

    /// <summary>
    /// Keyed by the description text, not by the type object. Both kinds of left-arm wrist spin
    /// lead to the same words.
    /// </summary>
    private static readonly Dictionary<string, string> bowling = new()
    {
        [BowlerType.FAST_RIGHT_HAND.description] = "Right-arm fast",
        [BowlerType.FAST_MEDIUM_RIGHT_HAND.description] = "Right-arm fast-medium",
        [BowlerType.MEDIUM_RIGHT_HAND.description] = "Right-arm medium",
        [BowlerType.FAST_LEFT_HAND.description] = "Left-arm fast",
        [BowlerType.FAST_MEDIUM_LET_HAND.description] = "Left-arm fast-medium",
        [BowlerType.MEDIUM_LEFT_HAND.description] = "Left-arm medium",
        [BowlerType.OFF_SPIN.description] = "Off spinner",
        [BowlerType.LEG_SPIN.description] = "Leg spinner",
        [BowlerType.SLOW_LEFT_ARM.description] = "Slow left-arm",
        [BowlerType.LEFT_ARM_CHINAMAN.description] = "Left-arm wrist spin",
        [BowlerType.LEFT_ARM_WRIST_SPIN.description] = "Left-arm wrist spin",
    };

    /// <summary>
    /// Any role that isn't matched by name, not just BATSMAN, ends up as "Batter".
    /// </summary>
    public static string Role(PlayerRole? role) =>
        role == null ? ""
        : role.Equals(PlayerRole.BOWLER) ? "Bowler"
        : role.Equals(PlayerRole.ALL_ROUNDER) ? "All-rounder"
        : role.Equals(PlayerRole.WICKET_KEEPER) ? "Wicketkeeper"
        : "Batter";

    /// <summary>
    /// A position outside the three named ones falls back to the type's own description.
    /// </summary>
    public static string Batting(BatsmanType? type) => BatsmanType.parseBattingPosition(type?.description) switch
    {
        BattingPosition.TOP_ORDER => "Top-order bat",
        BattingPosition.MIDDLE_ORDER => "Middle-order bat",
        BattingPosition.LOWER_ORDER => "Lower-order bat",
        _ => type?.description ?? "",
    };

    /// <summary>
    /// A missing type counts as right-handed, since null == true is false.
    /// </summary>
    public static string Hand(BatsmanType? type) => type?.isLeftHanded() == true ? "Left-hand bat" : "Right-hand bat";

    /// <summary>
    /// Null stands for a player who doesn't bowl, so that callers can choose their own fallback:
    /// Bowling says so in words, Of names the role instead. A description without an entry comes
    /// back unchanged.
    /// </summary>
    public static string? BowlingOrNull(BowlerType? type) =>
        string.IsNullOrEmpty(type?.description) || type.description == BowlerType.NA.description ? null
        : bowling.GetValueOrDefault(type.description, type.description);

    public static string Bowling(BowlerType? type) => BowlingOrNull(type) ?? DoesNotBowl;

    /// <summary>For a line that is too short: "Right fast-medium" says it, too.</summary>
    public static string Shorter(string words) => words.Replace("-arm ", " ");

    /// <summary>For one where even that is too long: "Fast-medium", "Top-order", "Keeper".</summary>
    public static string Shortest(string words)
    {
        string shorter = Shorter(words);
        // Tested first, because the keeper's label has neither ending nor side to cut.
        if (shorter == Role(PlayerRole.WICKET_KEEPER)) return "Keeper";
        if (shorter.EndsWith(" bat", StringComparison.Ordinal)) return shorter[..^" bat".Length];
        // "Right-arm fast-medium" arrives as "Right fast-medium"; side is 6, which leaves
        // "fast-medium" for the capital. Without a side in front it is 0 and nothing is cut.
        int side = shorter.StartsWith("Right ", StringComparison.Ordinal) || shorter.StartsWith("Left ", StringComparison.Ordinal) ? shorter.IndexOf(' ') + 1 : 0;
        return NumberWords.Capital(shorter[side..])!;
    }

    /// <summary>The one line that tells what a player is.</summary>
    public static string Of(PlayerRole? role, BatsmanType? batting, BowlerType? bowling)
    {
        if (role == null) return "";
        if (role.Equals(PlayerRole.ALL_ROUNDER) || role.Equals(PlayerRole.WICKET_KEEPER)) return Role(role);
        // A batter without a type still gets a word.
        if (role.Equals(PlayerRole.BATSMAN)) return batting == null ? "Batter" : Batting(batting);
        // A bowler without a bowling style reads "Bowler", not "Doesn't bowl".
        return BowlingOrNull(bowling) ?? Role(role);
    }

    public static string Of(Player? player) => player == null ? "" : Of(player.role, player.batsmanType, player.bowlerType);
}
