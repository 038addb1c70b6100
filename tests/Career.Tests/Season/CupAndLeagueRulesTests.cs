/*
 * Exercises the rules of the competitions: cup formats, seeding, prize money and dates, Champions
 * League groups, and what the board asks for. Format, date, standing and board rules are called
 * with plain numbers, often over whole ranges of league sizes or season lengths. Seeding, prizes
 * and group draws need a running HeadlessCareer, because they read or change the state of its
 * game.
 */
using Kestova.Engine;
using Xunit;

namespace Kestova.Career.Tests;

public class CupAndLeagueRulesTests
{
    /// <summary>
    /// Sizes are clubs per division from the top, and fields are the clubs in each round. With 5
    /// clubs, 2 play first, their winner joins the other 3 to make 4, and then 2 meet in the final.
    /// Null means that no cup can be made.
    /// </summary>
    [Theory]
    [InlineData("8,8,6,6,4", "16,16,16,8,4,2")]
    [InlineData("8,8,6,6,6", "12,8,16,16,8,4,2")]
    [InlineData("8,6,6", "4,4,16,8,4,2")]
    [InlineData("6,6", "4,4,8,4,2")]
    [InlineData("10", "4,8,4,2")]
    [InlineData("8", "8,4,2")]
    [InlineData("5", "2,4,2")]
    [InlineData("3", null)]
    [InlineData("8,0", null)]
    public void Cup_formats_halve_down_to_a_final(string sizes, string? fields)
    {
        int[] clubs = sizes.Split(',').Select(int.Parse).ToArray();
        KnockoutCupRules.Block[][]? format = KnockoutCupRules.FormatFor(clubs);
        Assert.Equal(fields, format == null ? null : string.Join(',', KnockoutCupRules.Fields(format, clubs)));
    }

    /// <summary>Whatever size the league has, the cup above its lowest division takes every club exactly once.</summary>
    [Fact]
    public void Every_league_has_a_cup_that_all_its_clubs_can_enter()
    {
        // Builds a league of each even size from the bottom up, with a lowest division of 4. Each
        // new division goes in front, so sizes[0] in the loop step is the one just added. For 24
        // clubs, 20 are left: 6, 6 and then the last 8 give 8, 6, 6, 4.
        for (int clubs = 12; clubs <= 40; clubs += 2)
        {
            List<int> sizes = [4];
            for (int left = clubs - 4; left > 0; left -= sizes[0]) sizes.Insert(0, left == 16 ? 8 : left <= 10 ? left : 6);
            // Ties the sizes made here to the game's own count of divisions. If that rule changes,
            // the loop above must follow it.
            Assert.Equal(sizes.Count, Division.getExpectedDivisions(clubs));
            // The lowest division has no cup, so it must go before the format is made.
            sizes.RemoveAt(sizes.Count - 1);

            KnockoutCupRules.Block[][] format = KnockoutCupRules.FormatFor(sizes)!;
            // Turns each block into pairs of division and place. A whole division takes its places
            // from its size, since its from and to hold no range. Divisions count from 1, hence
            // the index minus one.
            var entered = format.SelectMany(blocks => blocks).SelectMany(block => block.isWholeDivision
                ? Enumerable.Range(1, sizes[block.division - 1]).Select(place => (block.division, place))
                : Enumerable.Range(block.from, block.to - block.from + 1).Select(place => (block.division, place)));
            // Comparing sorted pairs catches both a club left out and one entered twice, as either
            // changes the sequence.
            Assert.Equal(sizes.SelectMany((size, i) => Enumerable.Range(1, size).Select(place => (i + 1, place))), entered.Order());
            List<int> fields = KnockoutCupRules.Fields(format, sizes);
            // An odd field would leave a club without an opponent.
            Assert.All(fields, field => Assert.Equal(0, field % 2));
            Assert.Equal(2, fields[^1]);
        }
    }

    [Fact]
    public void Last_season_s_table_seeds_the_cup()
    {
        using HeadlessCareer career = new();
        career.PlaySeason();
        List<Team> table = career.Season.getTeamsSortedByPoints();
        Assert.Equal(table, KnockoutCup.SeedOrder(career.Season.division, career.Season));
        // Without last season there is no table to follow, so the order has to differ.
        Assert.NotEqual(table, KnockoutCup.SeedOrder(career.Season.division, null));
    }

    [Fact]
    public void The_cup_pays_for_every_round_that_is_reached()
    {
        using HeadlessCareer career = new();
        // The club starts in the lowest division, which plays no cup. Joining the top one also
        // starts the cup again with the club in it.
        career.JoinTopDivision();
        KnockoutCup cup = career.Game.knockoutCupManager.current!;
        List<int> paid = [];
        while (!cup.isFinished)
        {
            if (cup.userPendingFixture is not { } fixture) { cup.advance(); continue; }
            // The user's side makes 180 and the other 120, at home or away, so he wins every tie.
            // Income is read before the result is filed, so that the difference is the prize for
            // that win alone.
            int before = career.Game.bank.prizeMoneyIncomeThisSeason, home = fixture.homeTeam == career.Club ? 180 : 120;
            cup.onUserMatchEnd(HeadlessCareer.Result(fixture, home, 300 - home), null);
            paid.Add(career.Game.bank.prizeMoneyIncomeThisSeason - before);
        }
        // Each win pays for the round it leads to: quarter-final, semi-final, final, and then the
        // trophy.
        Assert.Equal([100_000, 150_000, 250_000, 400_000], paid);
    }

    [Fact]
    public void Whoever_reaches_the_champions_league_is_paid_for_its_groups()
    {
        using HeadlessCareer career = new();
        career.Game.knockoutCupManager.startChampionsLeague(career.Season, ChampionsLeague.drawGroups());
        Assert.Equal(ChampionsLeagueRules.GroupStagePrize, career.Game.bank.prizeMoneyIncomeThisSeason);
    }

    [Fact]
    public void Clubs_of_one_league_meet_after_the_champions_league_s_groups()
    {
        using HeadlessCareer career = new();
        // One draw could keep the clubs of a league apart by luck, so it is repeated.
        for (int draw = 0; draw < 20; draw++)
        {
            var groups = ChampionsLeague.drawGroups();
            Assert.Equal([4, 4, 4, 4], groups.Select(group => group.teams.Count));
            // Looks up each club's league through its country. Four different leagues among four
            // clubs mean that no two share one.
            Assert.All(groups, group => Assert.Equal(4, group.teams
                .Select(team => TeamGenerator.leagueToCountriesMapping.First(league => league.Value.Contains(team.country)).Key).Distinct().Count()));
        }
    }

    [Fact]
    public void Cup_days_never_fall_on_league_days()
    {
        for (int matches = 1; matches <= 22; matches++)
            for (int rounds = 1; rounds <= 8; rounds++)
            {
                List<DateTime> league = Calendar.getRegularSeasonCalendar(2030).Take(matches).ToList();
                List<DateTime> cup = KnockoutCupRules.Dates(league, rounds);
                Assert.Equal(rounds, cup.Count);
                // The final comes six days after the last league match. The earlier rounds are
                // checked below for rising dates without repeats.
                Assert.Equal(league[^1].AddDays(6), cup[^1]);
                Assert.Empty(cup.Intersect(league));
                Assert.Equal(cup.SkipLast(1).Distinct().Order(), cup.SkipLast(1));
            }
    }

    /// <summary>
    /// Clubs are indexes into the points, and "1-2" is a match still to play. At 12, 9, 3, 0, club
    /// 1 is through even if club 2 wins. At 9, 6, 6, 0 the two are level, so club 1 has to win.
    /// </summary>
    [Theory]
    [InlineData("12,9,3,0", "1-2", 0, ChampionsLeagueRules.Standing.Through)]
    [InlineData("12,9,3,0", "1-2", 1, ChampionsLeagueRules.Standing.Through)]
    [InlineData("12,9,3,0", "1-2", 3, ChampionsLeagueRules.Standing.Out)]
    [InlineData("9,6,6,0", "1-2", 1, ChampionsLeagueRules.Standing.Win)]
    [InlineData("9,6,6,0", "0-3,1-2", 1, ChampionsLeagueRules.Standing.Open)]
    [InlineData("6,6,6,0", "", 0, ChampionsLeagueRules.Standing.Open)]
    public void Group_standings_look_at_every_outcome(string points, string left, int club, ChampionsLeagueRules.Standing standing)
    {
        // Reads one digit on each side of the dash, so club indexes must stay below ten.
        List<(int, int)> fixtures = left.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(pair => (pair[0] - '0', pair[2] - '0')).ToList();
        Assert.Equal(standing, ChampionsLeagueRules.StandingOf(points.Split(',').Select(int.Parse).ToList(), fixtures, club));
    }

    /// <summary>
    /// The last club of eight is asked to finish 7th either way. In division 2 that means staying
    /// up, but in the bottom division nobody goes down, so the title names the place instead.
    /// </summary>
    [Theory]
    [InlineData(1, 8, 2, 2, "Reach the play-offs")]
    [InlineData(8, 8, 2, 7, "Stay up")]
    [InlineData(8, 8, 3, 7, "Finish 7th or higher")]
    [InlineData(1, 10, 1, 2, "Qualify for the Champions League")]
    [InlineData(10, 10, 1, 9, "Stay up")]
    public void The_board_asks_for_what_the_squad_can_reach(int rank, int teams, int division, int place, string title)
    {
        Assert.Equal(new BoardRules.Place(place, title), BoardRules.LeagueTarget(rank, teams, division, 2, bottom: division == 3, titlePlayOff: false));
        // Each title must also have a wording for the board, so a new title needs one there too.
        Assert.NotEmpty(BoardRules.BoardWants(title));
    }
}
