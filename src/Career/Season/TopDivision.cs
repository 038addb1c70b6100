using Kestova.Engine;

namespace Kestova.Career;

/// <summary>Keeps the first division a contest, however strong the user's club has become.</summary>
public static class TopDivision
{
    /// <summary>The strongest rival stands this much above the user's club, the weakest that much below.</summary>
    public const int RungAbove = 2, RungBelow = 10;
    public const int ChampionsFrom = -3, ChampionsTo = 3, SecondFrom = -7, SecondTo = -1;

    private const int Passes = 8;

    /// <summary>At a season's start the rivals are raised to their rungs, never lowered.</summary>
    public static void KeepUp(Season season, Team club)
    {
        if (!season.division.isFirstDivision() || !season.teams.Contains(club)) return;
        int ability = club.getTeamAbility();
        List<Team> rivals = season.teams.Where(team => team != club).OrderByDescending(team => team.getTeamAbility()).ToList();
        int[] ladder = Ladder(rivals.Count);
        for (int i = 0; i < rivals.Count; i++) ShiftTo(rivals[i], ability + ladder[i], lower: false);
    }

    public static int[] Ladder(int rivals)
    {
        int[] steps = new int[rivals];
        for (int i = 0; i < rivals; i++)
            steps[i] = rivals == 1 ? RungAbove : RungAbove - (int)Math.Round(i * (double)(RungAbove + RungBelow) / (rivals - 1), MidpointRounding.ToEven);
        return steps;
    }

    /// <summary>Moves a whole squad until the club's ability meets the target; caps on single skills may need several passes.</summary>
    public static void ShiftTo(Team team, int target, bool lower)
    {
        target = Math.Clamp(target, 1, 99);
        int ability = team.getTeamAbility();
        for (int pass = 0; pass < Passes; pass++)
        {
            if (ability == target || (ability > target && !lower)) return;
            foreach (Player player in team.players)
                if (!player.isRetired) Shift(player, target - ability);
            int before = ability;
            ability = team.getTeamAbility();
            if (ability == before) return;
        }
    }

    /// <summary>The strength of a club generated for the champions league.</summary>
    public static int Visitor(int clubRating, bool champions) =>
        Math.Clamp(clubRating + (champions ? Chance.Within(ChampionsFrom, ChampionsTo) : Chance.Within(SecondFrom, SecondTo)), 30, 99);

    public static void Shift(Player player, int by)
    {
        Shift(player.currentSkill, by);
        if (player.seasonStartSkill != null && player.seasonStartSkill != player.currentSkill) Shift(player.seasonStartSkill, by);
    }

    public static void Shift(Skill skill, int by)
    {
        skill.consistency = Moved(skill.consistency, by);
        skill.aggression = Moved(skill.aggression, by);
        skill.economy = Moved(skill.economy, by);
        skill.incisiveness = Moved(skill.incisiveness, by);
    }

    /// <summary>A skill of 0 is one the player does not have; it stays 0.</summary>
    public static int Moved(int value, int by) => value < 1 ? value : Math.Clamp(value + by, 1, 99);
}
