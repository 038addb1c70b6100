namespace Kestova.Career;

public partial class Season
{
    /// <summary>Carried by every fixture the user does not play in; it is no real day.</summary>
    private static readonly DateTime SomeDay = new(2012, 12, 12);

    public Season(Division division, int seasonYear, bool firstSeasonOfCareer)
    {
        this.division = division;
        year = seasonYear;
        List<DateTime> dates = division.isChampionsLeague()
            ? Calendar.getChampionsLeagueCalendar(seasonYear)
            : Calendar.getRegularSeasonCalendar(seasonYear);
        calendar = isChampionsLeagueGroup()
            ? scheduleGroupGames(dates, division.teams)
            : scheduleGames(dates, firstSeasonOfCareer ? weakestRivalFirst(division.teams) : division.teams);
    }

    public List<Team> teams => division.teams;

    /// <summary>Fixtures of the league phase.</summary>
    public int numGames
    {
        get
        {
            int clubs = teams.Count;
            return isChampionsLeagueGroup() ? groupLegs * clubs * (clubs - 1) / 2 : clubs * (clubs - 1);
        }
    }

    /// <summary>How often each pair of a champions league group meets: twice now, once in the oldest careers.</summary>
    public int groupLegs
    {
        get
        {
            int clubs = teams.Count;
            bool twice;
            if (calendar != null) twice = clubs * (clubs - 1) / 2 < calendar.Count;
            else if (totals != null) twice = totals.matches.Count(match => match.type != MatchType.KNOCKOUT_CUP.type) > clubs - 1;
            else twice = scorecards.Count > clubs - 1;
            return twice ? 2 : 1;
        }
    }

    /// <summary>The index of the next fixture: matches are played strictly in calendar order.</summary>
    public int nextGame => scorecards.Count;

    public int gamesPerRound => teams.Count / 2;

    /// <summary>Counted from 1.</summary>
    public int nextRoundNumber => scorecards.Count / gamesPerRound + 1;

    /// <summary>The fixtures of a season still being played or just over.</summary>
    private List<MatchDayCalendarItem> Fixtures =>
        calendar ?? throw new InvalidOperationException($"The season {year} has been compacted; its fixtures are gone.");

    public bool isChampionsLeague() => division.isChampionsLeague();

    public bool isChampionsLeagueGroup() => isChampionsLeague() && teams.Count == ChampionsLeagueRules.GroupSize;

    /// <summary>
    /// Every pair of clubs twice, by the circle method: the first club stays, the others move round it.
    /// The list is back in its old order afterwards.
    /// </summary>
    public static List<MatchDayCalendarItem> scheduleGames(List<DateTime> dates, List<Team> teams)
    {
        List<MatchDayCalendarItem> fixtures = [];
        bool firstAtHome = true;
        int userDate = 0;
        for (int round = 0; round < 2 * (teams.Count - 1); round++)
        {
            for (int pair = 0; pair < teams.Count / 2; pair++)
            {
                Team one = teams[pair], other = teams[teams.Count - 1 - pair];
                DateTime date = one.isUserTeam() || other.isUserTeam() ? dates[userDate++] : SomeDay;
                fixtures.Add(firstAtHome
                    ? new MatchDayCalendarItem(one, other, fixtures.Count, date)
                    : new MatchDayCalendarItem(other, one, fixtures.Count, date));
            }
            rotateTeams(teams);
            firstAtHome = !firstAtHome;
        }
        bubbleUserTeamGamesToFirstOfRound(fixtures, teams);
        return fixtures;
    }

    public static List<MatchDayCalendarItem> scheduleGroupGames(List<DateTime> dates, List<Team> teams)
    {
        List<MatchDayCalendarItem> fixtures = [];
        for (int round = 0; round < ChampionsLeagueRules.Rounds(ChampionsLeagueRules.Legs); round++)
        {
            var pairs = ChampionsLeagueRules.Round(round).OrderByDescending(pair => teams[pair.home].isUserTeam() || teams[pair.away].isUserTeam());
            foreach ((int home, int away) in pairs)
            {
                bool users = teams[home].isUserTeam() || teams[away].isUserTeam();
                fixtures.Add(new MatchDayCalendarItem(teams[home], teams[away], fixtures.Count, users ? dates[round] : SomeDay));
            }
        }
        return fixtures;
    }

    /// <summary>A gentle start: with this order the user's club meets its rivals from the weakest up.</summary>
    public static List<Team> weakestRivalFirst(List<Team> teams) =>
        [.. teams.Where(team => team.isUserTeam()), .. teams.Where(team => !team.isUserTeam()).OrderByDescending(team => team.getTeamAbility())];

    public static void rotateTeams(List<Team> teams)
    {
        if (teams.Count < 3) return;
        Team last = teams[^1];
        teams.RemoveAt(teams.Count - 1);
        teams.Insert(1, last);
    }

    public static void bubbleUserTeamGamesToFirstOfRound(List<MatchDayCalendarItem> calendar, List<Team> teams)
    {
        int perRound = teams.Count / 2;
        for (int i = 0; i < calendar.Count; i++)
        {
            int first = i - i % perRound;
            if (first == i || !calendar[i].isUserTeamGame()) continue;
            (calendar[first], calendar[i]) = (calendar[i], calendar[first]);
            (calendar[first].matchNumber, calendar[i].matchNumber) = (calendar[i].matchNumber, calendar[first].matchNumber);
        }
    }

    public MatchDayCalendarItem getNextGame() => Fixtures[nextGame];

    public MatchDayCalendarItem? getPlayerNextGame() =>
        Fixtures.Find(fixture => fixture.matchNumber >= nextGame && fixture.isUserTeamGame());

    public List<MatchDayCalendarItem> getPlayerCalendar(Team team) =>
        Fixtures.FindAll(fixture => fixture.homeTeam == team || fixture.awayTeam == team);

    public List<MatchDayCalendarItem> getGamesInNextRound() => Fixtures.Skip(nextGame).Take(gamesPerRound).ToList();

    public int getNumRounds() => numGames / gamesPerRound;

    public bool isEndOfLeagueMatches() => nextGame == numGames;
}
