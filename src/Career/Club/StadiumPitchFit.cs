/*
 * Matches the traits of a squad against one pitch and lists a reaction for each trait that the
 * pitch helps or hinders. Reactions does the filtering and leaves the verdict on each trait to
 * Suits.
 */
namespace Kestova.Career;

/// <summary>Whom a pitch suits, and whom it troubles.</summary>
public static class StadiumPitchFit
{
    public readonly record struct Reaction(Player player, PlayerAttribute trait, bool positive);

    /// <summary>
    /// Null and retired players fail the pattern, and a player listed twice counts once. Several
    /// matching traits give him several reactions.
    /// </summary>
    public static List<Reaction> Reactions(IEnumerable<Player?> squad, PitchConditions pitch) =>
    [
        .. from player in squad.Distinct()
           where player is { isRetired: false }
           from trait in player.currentSkill?.attributes ?? []
           let suits = Suits(trait, pitch)
           where suits != null
           select new Reaction(player, trait, suits.Value),
    ];

    /// <summary>
    /// Null means the trait has no bearing on this pitch, which differs from false, a handicap.
    /// </summary>
    private static bool? Suits(PlayerAttribute trait, PitchConditions pitch) => trait switch
    {
        FlatTrackBully when pitch.isFlatTrack() => true,
        ThrivesOnGreenBelts when pitch.isGreenBelt() => true,
        ThrivesOnCrackedPitches when pitch.isCrackedAndUneven() => true,
        PoorOnGreenBeltsAttribute when pitch.isGreenBelt() => false,
        PoorOnCrackedPitchesAttribute when pitch.isCrackedAndUneven() => false,
        _ => null,
    };
}
