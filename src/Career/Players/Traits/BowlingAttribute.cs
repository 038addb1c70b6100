/*
 * Groups the bowling traits: it limits them to bowlers and all-rounders, holds the shared objects
 * and lists what a draw can choose from. getRandomAttribute filters a fresh list through
 * PlayerAttribute.getRandomSuiting and gives null when no trait suits.
 */
namespace Kestova.Career;

/// <summary>A trait that changes how a man bowls.</summary>
public abstract class BowlingAttribute(string name) : PlayerAttribute(name)
{
    // Shared by every player who has them: none of these has a level.
    public static readonly ErraticBowlerAttribute ERRATIC = new();
    public static readonly PoorDeathBowlerAttribute POOR_DEATH_BOWLER = new();
    public static readonly PoorPowerPlayBowler POOR_POWERPLAY_BOWLER = new();
    public static readonly InFormBowlerAttribute BOWLING_IN_FORM = new();

    public override bool suitsRole(PlayerRole role) => role.Equals(PlayerRole.BOWLER) || role.Equals(PlayerRole.ALL_ROUNDER);

    /// <summary>
    /// BOWLING_IN_FORM is left out, so a draw from this list can't hand it out. A new bowling trait
    /// has to be added here to be drawn.
    /// </summary>
    public new static List<PlayerAttribute> getAllAttributes() =>
    [
        new DeathBowlerAttribute(), new PartnershipBreakerAttribute(), new StockBowlerAttribute(), new SpeedsterBowlerAttribute(),
        new PowerplaySpecialistAttribute(), new UnconventionalActionBowler(), new MiddleOversSqueezeAttribute(), new MysterySpinnerAttribute(),
        ERRATIC, POOR_DEATH_BOWLER, POOR_POWERPLAY_BOWLER,
    ];

    public static PlayerAttribute? getRandomAttribute(PlayerRole role, BattingPosition position, BowlerType? bowlerType) =>
        getRandomSuiting(getAllAttributes(), role, position, bowlerType);
}
