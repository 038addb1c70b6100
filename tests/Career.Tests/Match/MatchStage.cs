namespace Kestova.Career.Tests;

/// <summary>Plain clubs of known strength, and matches between them that are filed nowhere.</summary>
internal static class MatchStage
{
    /// <summary>Seven who bat (the first keeps wicket) and four who bowl; the fifth to seventh bowl a little, too.</summary>
    public static Team Club(string name, int rating, int traitless = 0)
    {
        var club = new Team(TeamName.getAllTeamNames()[traitless], name, Location.SYDNEY, VornColor.getRandomTeamColor()) { useDefaultTeamLineup = true };
        for (int i = 0; i < 11; i++)
        {
            bool bats = i < 7, bowls = i >= 4;
            var skill = new Skill(bats ? rating : rating / 2, bats ? rating : rating / 2, bowls ? rating - (bats ? 8 : 0) : 5, bowls ? rating - (bats ? 8 : 0) : 5, []);
            var role = i == 0 ? PlayerRole.WICKET_KEEPER : i < 4 ? PlayerRole.BATSMAN : i < 7 ? PlayerRole.ALL_ROUNDER : PlayerRole.BOWLER;
            var bowlerType = !bowls ? null : i % 2 == 0 ? BowlerType.OFF_SPIN : BowlerType.FAST_RIGHT_HAND;
            club.players.Add(new Player(new PlayerProfile("", $"{name} Man{(char)('A' + i)}", Country.AUSTRALIA), 25, role, BatsmanType.MIDDLE_ORDER_RIGHT_HAND,
                bowlerType, skill, LeadershipAttribute.NONE));
        }
        return club;
    }

    /// <summary>Opens a career of a club that takes no part unless a test lets it.</summary>
    public static Game OpenCareer()
    {
        GameManager.rirerIraz = new RirerIrazAppStateEntity();
        return GameManager.OpenCareer(new(Club("Home Side", 60, 3), LeagueType.AUSTRALIA, CurrencyType.DOLLAR, Coach.CORVIN_CARROW_ALTERNATE));
    }

    public static MatchDayCalendarItem Fixture(Team home, Team away, MatchType? type = null) =>
        new(home, away, 0, new DateTime(2026, 5, 2), type ?? MatchType.PVP_EXHIBITION)
        {
            pitchConditions = PitchConditions.MIXED,
            weatherConditions = new WeatherConditions(WeatherConditions.Sunny, 25),
        };

    /// <summary>A match at its first ball.</summary>
    public static MatchController Begun(Team batting, Team bowling, MatchType? type = null)
    {
        var match = new MatchController(Fixture(batting, bowling, type), batting) { rainPlanWorkedOut = true };
        match.currentInning = match.scorecard.startFirstInnings();
        match.currentInning.completeBowlingLineupForSimulation();
        return match;
    }

    public static MatchController Played(Team home, Team away, MatchType? type = null)
    {
        var match = new MatchController(Fixture(home, away, type), home);
        match.simulateGame();
        return match;
    }
}
