namespace Kestova.Career;

/// <summary>How a league is cut into divisions, and who moves between them.</summary>
public partial class Division
{
    private const int LowestDivision = 4;

    /// <summary>The size of the next division up, with so many clubs left above the last one.</summary>
    private static int NextSize(int left) => left == 16 ? 8 : left <= 10 ? left : 6;

    /// <summary>How many divisions a league of so many clubs will have, the user's included.</summary>
    public static int getExpectedDivisions(int clubs)
    {
        int divisions = 1;
        for (int left = clubs - LowestDivision; left > 0; left -= NextSize(left)) divisions++;
        return divisions;
    }

    /// <summary>Division 1 first. The user's club starts in the lowest one with the three weakest clubs.</summary>
    public static List<Division> getInitialDivisions(League league)
    {
        List<Team> others = league.teams.Where(team => !team.isUserTeam()).OrderBy(team => team.getTeamAbility()).ToList();
        List<List<Team>> groups = [[league.playerTeam, .. others.Take(LowestDivision - 1)]];
        for (int taken = LowestDivision - 1; taken < others.Count;)
        {
            int size = NextSize(others.Count - taken);
            groups.Add(others.GetRange(taken, size));
            taken += size;
        }

        int prize = Money.FIFTY_THOUSAND + 3 * Money.HUNDRED_THOUSAND;
        int step = groups.Count > 3 ? Money.HUNDRED_THOUSAND : Money.TWO_HUNDRED_THOUSAND;
        List<Division> divisions = [];
        foreach (List<Team> group in groups)
        {
            divisions.Insert(0, new Division(group, groups.Count - divisions.Count, getWinningValues(prize, group.Count)));
            prize += step;
        }
        return divisions;
    }

    /// <summary>The last place earns the seed, every place above it 50,000 more.</summary>
    public static int[] getWinningValues(int seed, int places)
    {
        int[] winnings = new int[places + 1];
        for (int place = 1; place <= places; place++) winnings[place] = seed + (places - place) * Money.FIFTY_THOUSAND;
        return winnings;
    }

    /// <summary>One club up and one down between neighbours; every division keeps its size.</summary>
    public static void processEndOfSeasonDivsionChanges(Season endingSeason, List<Division> divisions)
    {
        if (endingSeason.isChampionsLeague()) return;
        for (int i = 0; i < divisions.Count; i++) divisions[i] = copy(divisions[i]);

        List<(Team club, int from, int to)> up = [], down = [];
        for (int i = 0; i < divisions.Count; i++)
        {
            Division division = divisions[i];
            bool top = i == 0, bottom = i == divisions.Count - 1;
            if (top && bottom) return;
            List<Team>? simulated = division.isUserTeamDivision() ? null : division.getSimulatedStandings();
            if (!top) up.Add((simulated?[0] ?? division.getBestTeam(), i, i - 1));
            if (!bottom) down.Add((simulated?[^1] ?? division.getWorstTeam(), i, i + 1));
        }
        foreach ((Team club, int from, int to) in up.Concat(down))
        {
            divisions[to].teams.Add(club);
            divisions[from].teams.Remove(club);
        }
    }
}
