namespace Kestova.Career;

/// <summary>Fills the world around the user's club with clubs.</summary>
public class TeamGenerator
{
    /// <summary>Whose towns make up each league.</summary>
    public static readonly Dictionary<LeagueType, List<Country>> leagueToCountriesMapping = new()
    {
        [LeagueType.INDIA] = [Country.INDIA],
        [LeagueType.PAKISTAN] = [Country.PAKISTAN],
        [LeagueType.BANGLADESH] = [Country.BANGLADESH],
        [LeagueType.AUSTRALIA] = [Country.AUSTRALIA],
        [LeagueType.NEW_ZEALAND] = [Country.NEW_ZEALAND],
        [LeagueType.UNITED_KINGDOM] = [Country.ENGLAND, Country.IRELAND, Country.SCOTLAND],
        [LeagueType.SOUTH_AFRICA] = [Country.SOUTH_AFRICA],
        [LeagueType.SRI_LANKA] = [Country.SRI_LANKA],
        [LeagueType.AFGHANISTAN] = [Country.AFGHANISTAN],
        [LeagueType.WEST_INDIES] = [Country.WEST_INDIES],
    };

    /// <summary>A league's clubs, the user's last. They are always an even number.</summary>
    public static List<Team> getTeamsForLeague(Team playerTeam, LeagueType type)
    {
        List<TeamName> nicknames = TeamName.getAllTeamNames();
        nicknames.Remove(playerTeam.teamName);
        List<Location> taken = [playerTeam.location];
        List<Team> clubs = [];
        foreach (LocationSizeEnum size in (LocationSizeEnum[])[LocationSizeEnum.BIG_CITY, LocationSizeEnum.REGULAR_CITY])
            foreach (Country country in leagueToCountriesMapping[type])
                clubs.AddRange(GetTeamsForCountry(country, nicknames, taken, size));

        if (clubs.Count > 0 && clubs.Count % 2 == 0) clubs.RemoveAt(clubs.Count - 1);
        foreach (Team club in clubs) club.color = ClubColours.Unlike(club.color, playerTeam.color);
        clubs.Add(playerTeam);
        Log.Info($"Num teams:{clubs.Count}\nPlayer team: {playerTeam.location.getTownAndCountryString()}");
        return clubs;
    }

    /// <summary>One club for each free town of that size. Nicknames it uses are taken from the pool.</summary>
    public static List<Team> GetTeamsForCountry(Country country, List<TeamName> eligibleTeamNames, List<Location> uneligibleLocations, LocationSizeEnum size)
    {
        List<Team> clubs = [];
        foreach (Location town in Location.getLocationsForCountryOfSize(country, size))
        {
            if (uneligibleLocations.Contains(town)) continue;
            if (eligibleTeamNames.Count == 0) break;
            int drawn = utils.random(eligibleTeamNames.Count);
            clubs.Add(new Team(eligibleTeamNames[drawn], town));
            eligibleTeamNames.RemoveAt(drawn);
        }
        return clubs;
    }

    /// <summary>A club from anywhere, with a squad around the rating.</summary>
    public static Team generateRandomTeamForTournament(int ovr)
    {
        TeamName nickname = oneOf(TeamName.getAllTeamNames());
        Location town = oneOf(Location.getAllLocations());
        Team club = new(nickname, town);
        if (GameManager.currentGame?.playerTeam is { } own) club.color = ClubColours.Unlike(club.color, own.color);
        club.players = PlayerGenerator.getSquadForCountry([], town.country, ovr);
        return club;
    }

    private static T oneOf<T>(List<T> items) => items[utils.random(items.Count)];
}
