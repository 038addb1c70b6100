/*
 * Decides who enters the champions league and deals the clubs into groups. startGroupSeason runs
 * the whole path: drawGroups takes the home clubs from ownLeagueClubs, has generatedClubs make
 * visitors for the other leagues, and passes them all to groupsOf. The user's own group becomes
 * the division of the new Season, and the full set of groups goes to the knockoutCupManager. The
 * draw depends on the league season still being the current one, because ownLeagueClubs reads its
 * table and play-offs.
 */
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>Who plays the champions league, and in which group.</summary>
public static class ChampionsLeague
{
    /// <summary>Played in groups. Only old careers hold a champions league played as one table.</summary>
    public const bool GroupFormat = true;

    /// <summary>
    /// When no clean draw turns up in this many tries, the last one stands, even with two clubs of
    /// one league in a group.
    /// </summary>
    private const int CleanDrawTries = 500;

    /// <summary>
    /// Ten leagues send 16 clubs in all. groupsOf deals the clubs out by position, so a change here
    /// has to fit ChampionsLeagueRules.Clubs and Groups.
    /// </summary>
    public static readonly IReadOnlyDictionary<LeagueType, int> leagueToNumCLSpotsMapping = new Dictionary<LeagueType, int>
    {
        [LeagueType.INDIA] = 2,
        [LeagueType.PAKISTAN] = 2,
        [LeagueType.BANGLADESH] = 2,
        [LeagueType.AUSTRALIA] = 2,
        [LeagueType.NEW_ZEALAND] = 1,
        [LeagueType.UNITED_KINGDOM] = 2,
        [LeagueType.SOUTH_AFRICA] = 1,
        [LeagueType.SRI_LANKA] = 2,
        [LeagueType.AFGHANISTAN] = 1,
        [LeagueType.WEST_INDIES] = 1,
    };

    public static int getNumCLSpotsForCurrentLeague() => leagueToNumCLSpotsMapping[GameManager.currentGame!.league.leagueType];

    public static bool isChampionsLeagueQualified() => GameManager.currentSeason is { } season && season.division.isFirstDivision()
        && qualifiers(season, getNumCLSpotsForCurrentLeague()).Exists(team => team.isUserTeam());

    /// <summary>The clubs that a season sends, in order; none yet while its play-offs are open and one place is at stake.</summary>
    public static List<Team> qualifiers(Season season, int places)
    {
        if (!season.hasTitlePlayOff()) return season.getTeamsSortedByPoints().Take(places).ToList();
        if (season.getKnockoutFinalists() is not { } finalists) return [];
        if (season.isEndOfSeason())
        {
            Team? champions = season.getTitlePlayOffWinner();
            // True sorts above false and the sort is stable, so the champions come first and the
            // other finalist second; with one place only the champions go.
            return finalists.OrderByDescending(team => team == champions).Take(places).ToList();
        }
        // With two places both finalists go whoever wins, so the answer is known before the final
        // is played.
        return places >= 2 ? finalists.Take(places).ToList() : [];
    }

    /// <summary>The user's club went from that league season to the champions league.</summary>
    public static bool clubWentFrom(Season? season) => season != null && !season.isChampionsLeague()
        && GameManager.currentGame!.seasonManager.seasons.Exists(other => other != season && other.year == season.year && other.isChampionsLeague());

    public static Season startChampionsLeagueSeason(int year) => startGroupSeason(year);

    public static Season startGroupSeason(int year)
    {
        List<ChampionsLeagueGroup> groups = drawGroups();
        List<Team> own = groups.Find(group => group.teams.Exists(team => team.isUserTeam()))!.teams;
        Season season = new(new Division([.. own], 0, new int[own.Count + 1]), year, firstSeasonOfCareer: false);
        GameManager.currentGame!.knockoutCupManager.startChampionsLeague(season, groups);
        return season;
    }

    public static List<ChampionsLeagueGroup> drawGroups()
    {
        Game game = GameManager.currentGame!;
        List<List<Team>> leagues = [ownLeagueClubs(game, game.playerTeam)];
        List<TeamName> names = getEligibleRandomizedTeamNames();
        // One list of names serves the whole draw: those of the home clubs are struck out here,
        // and generatedClubs removes each entry it uses, so the next league cannot take it again.
        names.RemoveAll(name => leagues[0].Exists(team => team.teamName.Equals(name)));
        foreach ((LeagueType league, int places) in leagueToNumCLSpotsMapping.Where(entry => entry.Key != game.league.leagueType).OrderBy(_ => Chance.Real()))
            leagues.Add(generatedClubs(league, names, places));
        return groupsOf(leagues, game.playerTeam);
    }

    /// <summary>The league's leading clubs; the user's club takes the last place when it is not among them.</summary>
    public static List<Team> ownLeagueClubs(Game game, Team club)
    {
        int places = leagueToNumCLSpotsMapping[game.league.leagueType];
        Season? season = game.currentSeason;
        // Union keeps the order and drops repeats, so qualifiers come first and the table fills
        // the places left. While the play-offs are undecided qualifiers may be empty, and then the
        // table alone decides. Without a league season the strongest clubs of the division are
        // taken.
        List<Team> clubs = season != null && !season.isChampionsLeague()
            ? qualifiers(season, places).Union(season.getTeamsSortedByPoints()).Take(places).ToList()
            : club.division.teams.OrderByDescending(team => team.getTeamAbility()).Take(places).ToList();
        // With a single place this replaces the league's leading club, and groupsOf then treats
        // the user's club as champions.
        if (!clubs.Contains(club)) clubs[^1] = club;
        return clubs;
    }

    /// <summary>Visitors made for the occasion around the strength of the user's club, the strongest first.</summary>
    public static List<Team> generatedClubs(LeagueType league, List<TeamName> names, int places)
    {
        Team user = GameManager.currentGame!.playerTeam;
        Country country = TeamGenerator.leagueToCountriesMapping[league].OrderBy(_ => Chance.Real()).First();
        List<Location> towns = Towns(LocationSizeEnum.BIG_CITY);
        if (towns.Count < places) towns.AddRange(Towns(LocationSizeEnum.REGULAR_CITY));

        int ability = user.getTeamAbility();
        // groupsOf takes the first club of each league as its champions, so the strengths are put
        // in order before the clubs are made from them.
        List<int> strengths = Enumerable.Range(0, places).Select(i => TopDivision.Visitor(ability, i == 0)).OrderDescending().ToList();
        List<Team> clubs = [];
        for (int i = 0; i < places; i++)
        {
            Team club = new(names[0], towns[i]);
            names.RemoveAt(0);
            club.color = ClubColours.Unlike(club.color, user.color);
            PlayerGenerator.getSquadForCountry(club.players, country, strengths[i]);
            TopDivision.ShiftTo(club, strengths[i], lower: true);
            clubs.Add(club);
        }
        return clubs;

        List<Location> Towns(LocationSizeEnum size) => Location.getLocationsForCountryOfSize(country, size).OrderBy(_ => Chance.Real()).ToList();
    }

    /// <summary>
    /// Each group takes two champions and two others, and no two clubs of one league if a clean draw can be found.
    /// </summary>
    /// <param name="leagues">Each league's clubs, its champions first.</param>
    public static List<ChampionsLeagueGroup> groupsOf(List<List<Team>> leagues, Team club)
    {
        Dictionary<Team, int> leagueOf = new(ReferenceEqualityComparer.Instance);
        for (int league = 0; league < leagues.Count; league++)
            foreach (Team team in leagues[league]) leagueOf[team] = league;

        const int InPot = ChampionsLeagueRules.Clubs / 2;
        // If the user's club leads its league, its key of -1 sorts it ahead of the random keys and
        // so into pot1; the shuffle of that pot then decides its group.
        List<Team> champions = leagues.Select(league => league[0])
            .OrderBy(team => team == club ? -1 : Chance.Real())
            .ToList();
        List<Team> pot1 = champions.Take(InPot).OrderBy(_ => Chance.Real()).ToList();
        List<Team> pot2 = [.. champions.Skip(InPot), .. leagues.SelectMany(league => league.Skip(1))];

        List<List<Team>> groups;
        int tries = 0;
        // Group i takes entries 2i and 2i + 1 of each pot, so group 1 gets entries 2 and 3. Only
        // pot2 is shuffled again: pot1 holds one club per league, so a clash always involves a
        // club from pot2.
        do
        {
            pot2 = KnockoutCup.Shuffled(pot2);
            groups = Enumerable.Range(0, ChampionsLeagueRules.Groups)
                .Select(i => (List<Team>)[pot1[2 * i], pot1[2 * i + 1], pot2[2 * i], pot2[2 * i + 1]])
                .ToList();
        }
        while (++tries < CleanDrawTries && !groups.TrueForAll(group => group.DistinctBy(team => leagueOf[team]).Count() == group.Count));

        return groups.Select((teams, i) => new ChampionsLeagueGroup { name = ChampionsLeagueRules.GroupName(i), teams = teams }).ToList();
    }

    /// <summary>
    /// Makes a new list on each call, so drawGroups may strike names from it.
    /// </summary>
    public static List<TeamName> getEligibleRandomizedTeamNames() => TeamName.getAllTeamNames().OrderBy(_ => Chance.Real()).ToList();
}
