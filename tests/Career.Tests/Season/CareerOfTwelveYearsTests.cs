using Xunit;

namespace Kestova.Career.Tests;

public class CareerOfTwelveYearsTests
{
    private sealed record Kept(Season Season, int UserMatches, int UserRuns, int UserWickets, List<Team> Table, List<int> Points, List<float> Rates, (int Fifties, int Hundreds) Scores, int BestSpells);

    [Fact]
    public void Twelve_years_leave_records_that_add_up()
    {
        using HeadlessCareer career = new();
        Game game = career.Game;
        int[] sizes = Sizes(game);
        List<Kept> seasons = [];

        while (game.currentYear < 2026 + 12)
        {
            // Rivals are raised to the club's strength as the season starts; what it gains afterwards is its lead.
            bool hardTimes = game.currentYear is 2032 or 2033;
            career.Train(hardTimes ? 12 : 97);
            career.PlaySeason();

            Season season = career.Season;
            Assert.True(game.isSeasonComplete());
            CheckTable(season);
            CheckCalendar(season);
            seasons.Add(Keep(season, career.Club));

            career.Train(55);
            Division before = season.division;
            bool up = season.isUserTeamPromoted(), down = season.isUserTeamRelegated(), qualified = ChampionsLeague.isChampionsLeagueQualified();
            int year = game.currentYear;
            career.ChangeSeason();

            Assert.Equal(qualified ? year : year + 1, career.Season.year);
            Assert.Equal(qualified, career.Season.isChampionsLeague());
            if (!before.isChampionsLeague())
                Assert.Equal(before.divisonNumber + (down ? 1 : 0) - (up ? 1 : 0), career.Club.division.divisonNumber);
            Assert.Equal(sizes, Sizes(game));
            Assert.Equal(game.league.teams.Count, game.divisions.SelectMany(division => division.teams).Distinct().Count());
            foreach (Kept kept in seasons) CheckMemory(kept, career.Club, game);
            Assert.Empty(career.Troubles);
        }

        Assert.Contains(seasons, kept => kept.Season.isChampionsLeague());
        Assert.Contains(seasons, kept => kept.Season.totals != null);
        Assert.Contains(game.knockoutCupManager.history, run => !run.championsLeague);
    }

    private static int[] Sizes(Game game) => game.divisions.Select(division => division.teams.Count).ToArray();

    private static void CheckTable(Season season)
    {
        int rounds = season.getNumRounds();
        Assert.All(season.teams, team =>
        {
            Assert.Equal(rounds, season.getGamesPlayedBy(team));
            Assert.Equal(3 * season.getGamesWonFor(team) + season.getGamesTiedFor(team) + season.getGamesNoResultFor(team), season.getPoints(team));
        });
        Assert.Equal(season.teams.Sum(season.getGamesWonFor), season.teams.Sum(season.getGamesLostFor));
        List<int> points = season.getTeamsSortedByPoints().ConvertAll(season.getPoints);
        Assert.Equal(points.OrderDescending(), points);
    }

    private static void CheckCalendar(Season season)
    {
        Assert.Equal(season.calendar!.Count, season.scorecards.Count);
        for (int i = 0; i < season.scorecards.Count; i++)
        {
            Assert.Same(season.calendar[i], season.scorecards[i].matchDayItem);
            Assert.Equal(i, season.calendar[i].matchNumber);
        }
    }

    private static List<Inning> Innings(Season season, Team club) => season.getScorecardsWithCup()
        .Where(card => card.isTeamPlaying(club))
        .SelectMany(card => (Inning[])[card.firstInning, card.secondInning])
        .ToList();

    private static Kept Keep(Season season, Team club)
    {
        List<Inning> innings = Innings(season, club);
        List<Team> table = season.getTeamsSortedByPoints();
        var scores = innings.Where(one => one.battingTeam == club).SelectMany(one => one.battingEleven.batters).Select(batter => batter.runsScored).ToList();
        return new Kept(season, innings.Count / 2,
            innings.Where(one => one.battingTeam == club).Sum(one => one.battingEleven.batters.Sum(batter => batter.runsScored)),
            innings.Where(one => one.bowlingTeam == club).Sum(one => one.bowlingEleven.bowlers.Sum(bowler => bowler.getWicketsTaken())),
            table, table.ConvertAll(season.getPoints), table.ConvertAll(season.getNRR), (scores.Count(runs => runs is >= 50 and < 100), scores.Count(runs => runs >= 100)),
            innings.Where(one => one.bowlingTeam == club).SelectMany(one => one.bowlingEleven.bowlers).Where(bowler => bowler.getWicketsTaken() > 0).GroupBy(bowler => bowler.player)
                .Sum(spells => spells.Max(spell => 1000 * spell.getWicketsTaken() - spell.getRunsConceded())));
    }

    /// <summary>However much of a season has been let go, its table and the club's figures stay what they were.</summary>
    private static void CheckMemory(Kept kept, Team club, Game game)
    {
        Season season = kept.Season;
        int age = game.seasonManager.seasons.Count - 1 - game.seasonManager.seasons.IndexOf(season);
        Assert.Equal(age >= 2, season.calendar == null);
        Assert.Equal(game.currentYear - season.year > 10, season.totals != null);
        Assert.Equal(kept.Table, season.getTeamsSortedByPoints());
        Assert.Equal(kept.Points, kept.Table.ConvertAll(season.getPoints));
        Assert.Equal(kept.Rates, kept.Table.ConvertAll(season.getNRR));

        SeasonTotals totals = season.totals ?? SeasonFold.Of(season, club);
        Assert.Equal(kept.UserMatches, totals.matches.Count);
        Assert.Equal(kept.UserRuns, totals.players.Sum(line => line.runs));
        Assert.Equal(kept.UserWickets, totals.players.Sum(line => line.wickets));
        Assert.Equal((kept.Scores, kept.BestSpells), ((totals.players.Sum(line => line.fifties), totals.players.Sum(line => line.hundreds)), totals.players.Where(line => line.bestWickets > 0).Sum(line => 1000 * line.bestWickets - line.bestConceded)));
    }
}
