/*
 * Checks the league table, the top-four play-offs and the end of the season. PlayLeague files
 * made-up results until the table has a chosen order, and the play-off tests then schedule and
 * advance the knockout before they look for the user's match. PlayOff files that match and lets
 * the season manager finish the round. The last test skips these helpers and files single results
 * to see how level clubs are split.
 */
using Xunit;

namespace Kestova.Career.Tests;

public class TableAndPlayOffTests
{
    /// <summary>
    /// The away total in every filed match. The home total is moved around it to choose the winner.
    /// </summary>
    private const int Par = 150;

    /// <summary>Plays out the league phase so that the table is the given order.</summary>
    private static void PlayLeague(HeadlessCareer career, List<Team> order)
    {
        Season season = career.Season;
        while (!season.isEndOfLeagueMatches())
        {
            MatchDayCalendarItem fixture = season.getNextGame();
            // Positive when the home club stands higher in the wanted order. First at home to
            // fourth gives 0 and 3, so 153 plays 150, and the return match gives 147 to 150. Two
            // different clubs never give 0, so no match is level.
            int lead = order.IndexOf(fixture.awayTeam) - order.IndexOf(fixture.homeTeam);
            // Filing the card is what moves the season on to its next game and ends the loop.
            season.scorecards.Add(HeadlessCareer.Result(fixture, Par + lead, Par));
        }
        Assert.Equal(order, season.getTeamsSortedByPoints());
    }

    private static List<Team> Order(HeadlessCareer career, int userPlace)
    {
        List<Team> order = career.Season.division.getNonUserTeamsInDivison();
        // Places count from 1 and the list from 0.
        order.Insert(userPlace - 1, career.Club);
        return order;
    }

    private static MatchDayCalendarItem PlayOff(HeadlessCareer career, bool win)
    {
        MatchDayCalendarItem fixture = career.Season.getNextUserKnockoutGame()!;
        bool home = fixture.homeTeam == career.Club;
        // The home side wins when home and win agree. A user who is away and should win gives
        // false against true, so the home side makes 149 and loses to his 150.
        career.Season.scorecards.Add(HeadlessCareer.Result(fixture, home == win ? Par + 1 : Par - 1, Par));
        // Needs the card filed first, as the next knockout match depends on who won.
        career.Game.seasonManager.finishSimulatingRound();
        return fixture;
    }

    /// <summary>
    /// Third place hosts fourth in the Eliminator, then visits the loser of Qualifier 1 in
    /// Qualifier 2, and then visits its winner in the final.
    /// </summary>
    [Fact]
    public void The_third_club_can_win_the_title_the_long_way()
    {
        using HeadlessCareer career = new(LeagueType.INDIA);
        career.JoinTopDivision();
        Season season = career.Season;
        List<Team> table = Order(career, userPlace: 3);
        PlayLeague(career, table);
        DateTime playOffs = season.getPlayoffsDateTime();
        career.Game.seasonManager.scheduleTopFourKnockout();
        career.Game.seasonManager.advanceTopFourKnockout();

        Assert.False(season.isEndOfSeason());
        MatchDayCalendarItem eliminator = PlayOff(career, win: true);
        Assert.Equal((Season.KnockoutStage.Eliminator, playOffs), (season.getKnockoutStage(eliminator), eliminator.dateTime));
        Assert.Equal((career.Club, table[3]), (eliminator.homeTeam, eliminator.awayTeam));
        Assert.Equal(0, career.Game.boardObjectives.current.Count(objective => objective.title == BoardRules.QualifyForTheChampionsLeague));

        MatchDayCalendarItem secondChance = PlayOff(career, win: true);
        // League cards fill the first numGames places, so this index is the first play-off card,
        // Qualifier 1.
        Team straightThrough = season.resolveKnockoutMatchWinner(season.scorecards[season.numGames]);
        Assert.Equal((Season.KnockoutStage.Qualifier2, playOffs.AddDays(6)), (season.getKnockoutStage(secondChance), secondChance.dateTime));
        // The one of the top two who did not go straight through lost Qualifier 1 and hosts the
        // second chance.
        Assert.Equal(table.Take(2).Single(team => team != straightThrough), secondChance.homeTeam);

        MatchDayCalendarItem final = PlayOff(career, win: true);
        Assert.Equal((Season.KnockoutStage.Final, playOffs.AddDays(9)), (season.getKnockoutStage(final), final.dateTime));
        Assert.Equal(straightThrough, final.homeTeam);
        Assert.True(season.isEndOfSeason());
        // Places follow the round of the exit: the loser of the final is second, of Qualifier 2
        // third and of the Eliminator fourth.
        Assert.Equal([1, 2, 3, 4], new[] { career.Club, straightThrough, secondChance.homeTeam, table[3] }.Select(season.getKnockoutPlace));
        Assert.True(ChampionsLeague.isChampionsLeagueQualified());
    }

    /// <summary>
    /// A knockout place of 0 means that the club took no part. Fourth loses the Eliminator and
    /// keeps place 4.
    /// </summary>
    [Theory]
    [InlineData(4, true, 4)]
    [InlineData(5, false, 0)]
    [InlineData(8, false, 0)]
    public void The_season_ends_with_the_clubs_last_chance(int place, bool plays, int knockoutPlace)
    {
        using HeadlessCareer career = new(LeagueType.INDIA);
        career.JoinTopDivision();
        PlayLeague(career, Order(career, place));
        career.Game.seasonManager.scheduleTopFourKnockout();
        career.Game.seasonManager.advanceTopFourKnockout();
        // Without the user in the play-offs, advancing them is enough to end the season. With him
        // it waits for his match.
        Assert.Equal(!plays, career.Season.isEndOfSeason());
        if (plays) PlayOff(career, win: false);

        Assert.True(career.Season.isEndOfSeason());
        Assert.Equal(knockoutPlace, career.Season.getKnockoutPlace(career.Club));
        Assert.Equal(place == 8, career.Season.isUserTeamRelegated());
        Assert.False(ChampionsLeague.isChampionsLeagueQualified());
        Assert.NotEqual(-1, career.Game.matchesBeforeTheBreak());
    }

    [Fact]
    public void In_a_champions_league_without_groups_the_first_meets_the_fourth()
    {
        using HeadlessCareer career = new();
        SeasonManager manager = career.Game.seasonManager;
        // A division with index 0 and two clubs borrowed from the top division stands in for a
        // Champions League.
        manager.currentSeason = new Season(new Division([.. career.Season.teams, .. manager.divisions[0].teams.Take(2)], 0, []), career.Season.year, firstSeasonOfCareer: false);
        List<Team> table = Order(career, userPlace: 2);
        PlayLeague(career, table);
        manager.scheduleTopFourKnockout();
        // Past the league fixtures come two semi-finals, first against fourth and second against
        // third, not the qualifiers of a league.
        Assert.Equal([(table[0], table[3]), (table[1], table[2])], career.Season.calendar!.Skip(career.Season.numGames).Select(fixture => (fixture.homeTeam, fixture.awayTeam)));
    }

    [Fact]
    public void Clubs_level_on_points_and_run_rate_are_split_by_their_own_match_then_by_name()
    {
        using HeadlessCareer career = new();
        Season season = career.Season;
        (Team bees, Team ants, Team cats, Team dogs) = (season.teams[0], season.teams[1], season.teams[2], season.teams[3]);
        (bees.name, ants.name, cats.name, dogs.name) = ("Bees", "ants", "Cats", "Dogs");

        // Every win is 160 to 150, so clubs with one win and one defeat are level on run rate too.
        Beats(ants, bees);
        Beats(bees, dogs);
        Beats(dogs, cats);
        Beats(cats, ants);
        // Each has one win in the circle, so names decide, capital letters first.
        Assert.Equal([bees, cats, dogs, ants], season.getTeamsSortedByPoints());
        Assert.Equal(Season.TableSplit.Name, season.getTableSplit(bees, cats));

        // Dogs now have two wins and cats none. Ants and bees have one each, and ants go ahead
        // because they beat bees, although the name alone would put Bees first.
        season.scorecards.Clear();
        Beats(ants, bees);
        Beats(bees, dogs);
        Beats(dogs, ants);
        Beats(dogs, cats);
        Assert.Equal([dogs, ants, bees, cats], season.getTeamsSortedByPoints());
        Assert.Equal(Season.TableSplit.Points, season.getTableSplit(dogs, ants));
        Assert.Equal(Season.TableSplit.HeadToHead, season.getTableSplit(ants, bees));

        // Takes the fixture in which the winner is at home, so each ordered pair can be used once.
        void Beats(Team winner, Team loser) => season.scorecards.Add(HeadlessCareer.Result(
            season.calendar!.Find(fixture => fixture.homeTeam == winner && fixture.awayTeam == loser)!, Par + 10, Par));
    }
}
