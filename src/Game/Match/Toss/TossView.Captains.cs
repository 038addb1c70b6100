using Kestova.Career;

namespace Kestova.Screens;

public sealed partial class TossView
{
    /// <summary>Who goes out for a club on a pitch.</summary>
    public static Player? CaptainOf(Team? team, string? pitchType) => team == null ? null : CaptainOf(team, team.getStartingEleven(pitchType));

    /// <summary>The user's own captain if he plays; of another club the man who leads best.</summary>
    public static Player? CaptainOf(Team? team, IEnumerable<Player>? playing)
    {
        if (team == null || playing == null) return null;
        var eligible = playing.Where(player => player is { isRetired: false, profile: not null });
        return team.isUserTeam()
            ? eligible.FirstOrDefault(player => player == team.teamCaptain) ?? eligible.FirstOrDefault()
            : eligible.MaxBy(player => LineupPick.LeadershipTier(player.leadershipAttribute));
    }
}
