using Kestova.Engine;

namespace Kestova.Career.Tests;

/// <summary>Careers and players for the tests, made the way the game makes them.</summary>
internal static class Careers
{
    /// <summary>A new career in its first season, for the last town that the league offers.</summary>
    public static Game Begin(LeagueType league = LeagueType.NEW_ZEALAND, uint seed = 7)
    {
        Game career = Open(league, seed);
        Routine.RunToEnd(career.seasonManager.initNewSeason());
        return career;
    }

    /// <summary>A new career before its first season: one club without players.</summary>
    public static Game Open(LeagueType league = LeagueType.NEW_ZEALAND, uint seed = 7)
    {
        Chance.Seed(seed);
        utils.seed((int)seed);
        GameManager.rirerIraz = new RirerIrazAppStateEntity();
        Country country = TeamGenerator.leagueToCountriesMapping[league][0];
        Location town = Location.getAllLocations().FindLast(place => place.country.Equals(country))!;
        Team club = new(TeamName.TIGERS, town);
        return GameManager.OpenCareer(new(club, league, CurrencyType.DOLLAR, GameManager.selectedCoach));
    }

    public static Player Player(PlayerRole? role, int consistency, int aggression, int economy, int incisiveness,
        BatsmanType? batting = null, BowlerType? bowling = null, LeadershipAttribute? leads = null) =>
        new(PlayerProfile.getRandomProfile(Country.INDIA), 25, role, batting ?? BatsmanType.MIDDLE_ORDER_RIGHT_HAND, bowling ?? BowlerType.NA,
            new Skill(consistency, aggression, economy, incisiveness, []), leads ?? LeadershipAttribute.NONE);
}
