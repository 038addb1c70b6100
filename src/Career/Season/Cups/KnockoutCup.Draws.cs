using Kestova.Engine;

namespace Kestova.Career;

/// <summary>Who takes part, and who meets whom.</summary>
public partial class KnockoutCup
{
    /// <summary>
    /// The national cup of a league season; none when the user's club plays in the lowest division, which has no cup.
    /// </summary>
    /// <param name="previous">The user's last league season before this one, for the seeding.</param>
    public static KnockoutCup? Create(List<Division>? divisions, Season? season, Season? previous)
    {
        if (divisions == null || season == null || season.isChampionsLeague()) return null;
        List<Division> topFirst = divisions.OrderBy(division => division.divisonNumber).ToList();
        if (topFirst.Count < 2 || season.division.divisonNumber == topFirst[^1].divisonNumber) return null;
        topFirst.RemoveAt(topFirst.Count - 1);

        List<int> sizes = topFirst.ConvertAll(division => division.teams.Count);
        if (KnockoutCupRules.FormatFor(sizes) is not { } format) return null;

        KnockoutCup cup = new() { year = season.year };
        for (int round = 0; round < format.Length; round++)
            foreach (KnockoutCupRules.Block block in format[round])
            {
                Division division = topFirst[block.division - 1];
                List<Team> entering = block.isWholeDivision ? division.teams : SeedOrder(division, previous).GetRange(block.from - 1, block.to - block.from + 1);
                foreach (Team team in entering)
                    cup.clubs.Add(new KnockoutCupClub { team = team, division = division.divisonNumber, entryRound = round });
            }

        IEnumerable<DateTime> leagueDates = season.calendar!
            .Where(fixture => fixture.matchNumber < season.numGames && fixture.isUserTeamGame())
            .Select(fixture => fixture.dateTime);
        foreach (DateTime date in KnockoutCupRules.Dates(leagueDates, KnockoutCupRules.RoundCount(format, sizes)))
            cup.rounds.Add(new KnockoutCupRound { date = date });

        cup.draw(0);
        if (cup.userTie(0) != null) cup.notice = NOTICE_JOINS;
        return cup;
    }

    /// <summary>Last season's table where the user's club stayed in its division, else by strength, a newly joined user last.</summary>
    public static List<Team> SeedOrder(Division division, Season? previous)
    {
        List<Team>? table = previous != null && !previous.isChampionsLeague() && previous.division.divisonNumber == division.divisonNumber
            ? previous.getTeamsSortedByPoints()
            : null;
        return division.teams
            .OrderBy(team => table?.IndexOf(team) is >= 0 and var place ? place : 1000)
            .ThenBy(team => table == null && previous != null && team.isUserTeam())
            .ThenByDescending(team => team.getTeamAbility())
            .ToList();
    }

    /// <summary>Draws a round once; the user's tie gets a fixture he can play.</summary>
    public void draw(int round)
    {
        if (championsLeague)
        {
            drawChampionsLeague(round);
            return;
        }
        if (rounds[round].drawn) return;
        List<Team> field = round == 0 ? [] : Winners(round - 1);
        field.AddRange(clubs.Where(club => club.entryRound == round).Select(club => club.team));
        AddTies(round, DrawPairs(field, divisionOf));
    }

    private List<Team> Winners(int round) => rounds[round].ties.ConvertAll(tie => tie.winner!);

    private void AddTies(int round, IEnumerable<(Team home, Team away)> pairs)
    {
        KnockoutCupRound drawn = rounds[round];
        foreach ((Team home, Team away) in pairs)
            drawn.ties.Add(new KnockoutCupTie
            {
                home = home,
                away = away,
                fixture = home.isUserTeam() || away.isUserTeam()
                    ? new MatchDayCalendarItem(home, away, round + 1, drawn.date, MatchType.KNOCKOUT_CUP)
                    : null,
            });
        drawn.drawn = true;
    }

    /// <summary>Draws the nearest divisions together, from the lowest up; the home side is a coin's choice.</summary>
    public static List<(Team home, Team away)> DrawPairs(List<Team> field, Func<Team, int> divisionOf)
    {
        List<(Team, Team)> pairs = [];
        List<Team> pool = [];
        foreach (List<Team> next in field.GroupBy(divisionOf).OrderByDescending(group => group.Key).Select(group => Shuffled([.. group])).ToList())
        {
            int paired = Math.Min(pool.Count, next.Count);
            for (int i = 0; i < paired; i++)
            {
                int drawn = Chance.Below(0, next.Count);
                Pair(pool[i], next[drawn]);
                next.RemoveAt(drawn);
            }
            pool = paired < pool.Count ? Shuffled(pool.GetRange(paired, pool.Count - paired)) : next;
        }
        pool = Shuffled(pool);
        for (int i = 0; i + 1 < pool.Count; i += 2) Pair(pool[i], pool[i + 1]);
        return pairs;

        void Pair(Team one, Team other) => pairs.Add(Chance.Real() < 0.5f ? (one, other) : (other, one));
    }

    public static List<Team> Shuffled(List<Team> list)
    {
        List<Team> shuffled = [.. list];
        for (int n = shuffled.Count; n >= 2; n--)
        {
            int pick = Chance.Below(0, n);
            (shuffled[pick], shuffled[n - 1]) = (shuffled[n - 1], shuffled[pick]);
        }
        return shuffled;
    }
}
