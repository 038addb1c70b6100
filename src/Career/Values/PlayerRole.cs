/*
 * Defines the four roles and draws one at random with fixed weights. Both public draws share one
 * table and differ only in how far they roll.
 */
namespace Kestova.Career;

/// <summary>What a player is in the side for. Roles are the same when their texts are.</summary>
public class PlayerRole(string role, string spriteName)
{
    public static readonly PlayerRole BATSMAN = new("Batsman", "icons/bat");
    public static readonly PlayerRole BOWLER = new("Bowler", "icons/bowl");
    public static readonly PlayerRole ALL_ROUNDER = new("All Rounder", "icons/allrounder");
    public static readonly PlayerRole WICKET_KEEPER = new("Wicket Keeper", "icons/keeper");

    public string role = role;
    public string spriteName = spriteName;

    public static List<PlayerRole> getAllPlayerRoles() => [BATSMAN, BOWLER, ALL_ROUNDER, WICKET_KEEPER];

    public static PlayerRole getRandomPlayerRoleWithRealLifeProbability() => drawn(utils.random(9));

    /// <summary>
    /// Rolls 0 to 7 and so cannot reach 8, the keeper's number. The keeper must therefore stay last
    /// in the table.
    /// </summary>
    public static PlayerRole getRandomPlayerRoleWithRealLifeProbabilityExceptKeepers() => drawn(utils.random(8));

    /// <summary>
    /// Out of nine values, four are batsmen, three bowlers, and one each all-rounder and keeper.
    /// The order of the cases matters: "&lt;= 6" means 4 to 6 only because 0 to 3 are already
    /// taken.
    /// </summary>
    private static PlayerRole drawn(int roll) => roll switch
    {
        >= 0 and <= 3 => BATSMAN,
        <= 6 => BOWLER,
        7 => ALL_ROUNDER,
        8 => WICKET_KEEPER,
        _ => throw new VornShouldNotBeHereException(),
    };

    public override bool Equals(object? other) => other is PlayerRole same && same.role == role;
    public override int GetHashCode() => role.GetHashCode();
}
