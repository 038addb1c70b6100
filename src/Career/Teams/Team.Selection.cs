namespace Kestova.Career;

/// <summary>Who plays, and how strong the side is.</summary>
public partial class Team
{
    /// <summary>Why the club can't take the field, in a sentence for its manager; none when it can.</summary>
    public string? whyNoMatch()
    {
        var eleven = getStartingEleven();
        if (eleven.Count < ElevenSize) return $"A match takes eleven players, and {name} have {eleven.Count}.";
        return eleven.Exists(BowlingLineup.isEligibleBowler) ? null : $"Somebody has to bowl, and keepers can't: {name} need other players in the eleven.";
    }

    public List<Player> getStartingEleven()
    {
        if (!useDefaultTeamLineup && (GameManager.chooseBestUserTeamLineupForGames || !isUserTeam())) return getStartingElevenForAI(null);
        return players.GetRange(0, Math.Min(ElevenSize, players.Count));
    }

    /// <summary>Only a computer club minds the pitch.</summary>
    public List<Player> getStartingEleven(string? pitchType) =>
        string.IsNullOrEmpty(pitchType) || useDefaultTeamLineup || isUserTeam() ? getStartingEleven() : getStartingElevenForAI(pitchType);

    /// <summary>
    /// The computer's eleven, in batting order. It looks at roles and ratings alone: an injury or a full
    /// overseas quota keeps nobody out. One keeper plays at most.
    /// </summary>
    public List<Player> getStartingElevenForAI(string? pitchType)
    {
        List<Player> fielders = players.FindAll(player => !player.isWicketKeeper());
        Player? keeper = players.Where(player => player.isWicketKeeper()).MaxBy(player => player.getBattingOVR());

        List<Player> batters = keeper == null ? [] : [keeper];
        batters.AddRange(fielders.OrderByDescending(player => player.getBattingOVR()).Take(keeper == null ? 7 : 6));

        // An all-rounder among the batters makes the fifth bowler; without one a batter makes room.
        int bowlersWanted = 4;
        if (!batters.Exists(player => player.isAllRounder()))
        {
            if (batters.Count > 0) batters.RemoveAt(batters.Count - 1);
            bowlersWanted = 5;
        }
        List<Player> eleven = [.. batters.OrderBy(player => player.batsmanType.position)];
        List<Player> bench = fielders.FindAll(player => !eleven.Contains(player));
        List<Player> bowlers = [.. bench.OrderByDescending(player => player.getBowlingOVR()).Take(bowlersWanted)];
        PitchPick.Adjust(eleven, bowlers, bench, pitchType);
        eleven.AddRange(bowlers.OrderByDescending(player => player.getBattingOVR()));
        return eleven;
    }

    /// <summary>The mean of the six best batters' skills. A short side counts the missing ones as 0.</summary>
    public static int BattingAbilityOf(IEnumerable<Player> side) => bestOf(side, 6, static skill => skill.consistency + skill.aggression);

    /// <summary>The mean of the five best bowlers' skills.</summary>
    public static int BowlingAbilityOf(IEnumerable<Player> side) => bestOf(side, 5, static skill => skill.economy + skill.incisiveness);

    private static int bestOf(IEnumerable<Player> side, int places, Func<Skill, int> worth) =>
        // By the rating first: of two players rated alike the one who stands first in the squad counts, odd point or not.
        side.Select(player => worth(player.currentSkill)).OrderByDescending(sum => sum / 2).Take(places).Sum() / (2 * places);

    private IEnumerable<Player> active => players.Where(player => !player.isRetired);

    public int getBattingAbility() => BattingAbilityOf(active);
    public int getBowlingAbility() => BowlingAbilityOf(active);
    public int getTeamAbility() => (getBattingAbility() + getBowlingAbility()) / 2;

    /// <summary>What the club would be worth with one more player.</summary>
    public int getTeamAbilityWith(Player? extra)
    {
        if (extra == null || extra.isRetired || players.Contains(extra)) return getTeamAbility();
        List<Player> side = [.. active, extra];
        return (BattingAbilityOf(side) + BowlingAbilityOf(side)) / 2;
    }

    public int getElevenBattingAbility(string? pitchType) => BattingAbilityOf(getStartingEleven(pitchType));
    public int getElevenBowlingAbility(string? pitchType) => BowlingAbilityOf(getStartingEleven(pitchType));
}
