using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The toss at the ground, over the page that opens behind it. It isn't shown yet.</summary>
public sealed partial class TossView : Component
{
    /// <summary>None when no toss is on.</summary>
    public static TossView? Current { get; }

    /// <summary>Who tosses for a club: the user's own captain, or the rival's best leader.</summary>
    public static Player? CaptainOf(Team? team, string pitchType) => team == null ? null : CaptainOf(team, team.getStartingEleven(pitchType));

    public static Player? CaptainOf(Team? team, List<Player>? playing)
    {
        var candidates = playing?.Where(player => player is { profile: not null } && !player.isRetired).ToList();
        if (team == null || candidates is not [var first, ..]) return null;
        return team.isUserTeam() ? candidates.Find(player => player == team.teamCaptain) ?? first : candidates.MaxBy(Leads);
    }

    private static int Leads(Player player) => player.leadershipAttribute switch
    {
        LeadershipBornWinnerAttribute => 2,
        LeadershipAggressiveAttribute or LeadershipMiserlyAttribute => 1,
        LeadershipBadInfluence => -1,
        _ => 0,
    };
}
