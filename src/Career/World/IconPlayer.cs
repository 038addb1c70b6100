/*
 * Replaces the season's end, the shown age and the veteran decline of Player; onEndSeason doesn't
 * call the base method, so its steps don't run for a legend.
 */
namespace Kestova.Career;

/// <summary>A legend: he never ages and keeps his skills.</summary>
public class IconPlayer(PlayerProfile profile, BatsmanType batsmanType, BowlerType bowlerType, Skill currentSkill)
    : Player(profile, 0, PlayerRole.BATSMAN, batsmanType, bowlerType, currentSkill, LeadershipAttribute.NONE)
{
    public override void onEndSeason(Season season)
    {
        if (isUserTeamPlayer()) recordOvrSnapshot(season.year);
        injuryStatus.resetInjury();
    }

    public override string getAgeString() => "-";

    /// <summary>
    /// Empty on purpose: his skills stay.
    /// </summary>
    public override void applyVeteranDeclineIfDue(int completedFixtures, int totalFixtures) { }
}
