/*
 * Plays whole seasons without a screen and checks what they do to injuries, form, age and the
 * club's results, then tests separately how the greatest eleven is picked. The long test plays a
 * season to its end, examines the players and the results, and only then changes the season.
 * CheckForm compares the list of results with the season's own count of wins. The eleven is tested
 * on made-up records, so its outcome doesn't depend on any match.
 */
namespace Kestova.Career.Tests;

/// <summary>What matches and years do to players when a whole career is played.</summary>
public class YearsOfPlayTests
{
    [Fact]
    public void Matches_and_years_leave_their_marks_on_players()
    {
        using HeadlessCareer career = new(LeagueType.PAKISTAN, seed: 21);
        Game game = career.Game;
        int injuries = 0;
        Player[] started = [.. game.league.teams.SelectMany(club => club.players)];
        // Age is turned into a year of birth once, at the start, so that later seasons can be
        // checked against a number that mustn't move.
        Dictionary<Player, int> bornIn = started.ToDictionary(player => player, player => game.currentYear - player.age);

        for (int season = 0; season < 4; season++)
        {
            int played = 0;
            while (career.PlayNextMatch())
            {
                int hurt = career.Club.getInjuredPlayers().Count;
                Assert.InRange(hurt, 0, 2);
                // The count of matches rises only in the starting year, because && skips the
                // increment otherwise. In that year nobody may be hurt after the first three
                // matches.
                if (game.currentYear == game.startingYear && ++played <= 3) Assert.Equal(0, hurt);
                // A player who is out for several matches is added after each of them; the sum
                // serves only to show that injuries happen at all.
                injuries += hurt;
            }
            foreach (Player player in game.league.teams.SelectMany(club => club.players))
            {
                Assert.InRange(player.currentBattingForm, Player.LOWEST_FORM, Player.HIGHEST_FORM);
                // The trait and the form must agree in both directions: present from IN_FORM
                // upwards, absent below it.
                Assert.Equal(player.currentBattingForm >= Player.IN_FORM, player.currentSkill.attributes.Contains(BattingAttribute.BATTING_IN_FORM));
                Assert.Equal(player.currentBowlingForm >= Player.IN_FORM, player.currentSkill.attributes.Contains(BowlingAttribute.BOWLING_IN_FORM));
                // Players who joined later have no entry and are passed over.
                if (bornIn.TryGetValue(player, out int born)) Assert.Equal(game.currentYear, born + player.age);
            }
            // Has to come before ChangeSeason, while career.Season is still the one just played.
            CheckForm(career);
            career.ChangeSeason();
        }
        Assert.True(injuries > 0);
        Assert.Empty(career.Troubles);
    }

    private static void CheckForm(HeadlessCareer career)
    {
        List<ClubResults.Played> results = ClubResults.ThisSeason(career.Game, career.Season, career.Club);
        // Sorting must change nothing. The last check below relies on this order, taking the last
        // result as the newest.
        Assert.Equal(results.Select(result => result.date).Order(), results.Select(result => result.date));
        // A win is counted if its match stands in the calendar before index numGames. Results
        // without a scorecard, or whose match isn't in the calendar (index -1), are left out, as
        // they aren't part of the season's own count.
        Assert.Equal(career.Season.getGamesWonFor(career.Club),
            results.Count(result => result.scorecard?.matchDayItem is { } match && career.Season.calendar!.IndexOf(match) is >= 0 and var index
                && index < career.Season.numGames && result.winner == career.Club));
        char[] form = ClubResults.LastFive(career.Game, career.Season, career.Club);
        Assert.Equal(5, form.Length);
        Assert.Equal(results[^1].winner == career.Club, form[^1] == 'W');
    }

    [Fact]
    public void The_greatest_eleven_has_room_for_the_best_of_each_kind()
    {
        Careers.Begin();
        // B1 has 100 runs and B7 has 700, so the order of runs is the reverse of the order in
        // which they are handed over.
        GreatestEleven.Record[] batters = [.. Enumerable.Range(1, 7).Select(i => record("B" + i, GreatestEleven.Part.Batter, 100 * i, 0))];
        GreatestEleven.Record hitter = record("Hitter", GreatestEleven.Part.AllRounder, 450, 2), worker = record("Worker", GreatestEleven.Part.AllRounder, 300, 10);
        GreatestEleven.Record bowler = record("Bowler", GreatestEleven.Part.Bowler, 0, 9);
        List<GreatestEleven.Record> before = GreatestEleven.Pick([bowler, .. batters, hitter, worker]);
        // Batters get five places, and B2 and B1 stay out even though fewer than eleven are
        // picked. Hitter's 450 runs beat B4's 400 but don't win him a batter's place, and among
        // the all-rounders Worker's ten wickets outweigh them.
        Assert.Equal("B7 B6 B5 B4 B3 Worker Bowler", told(before));

        // The best newcomer takes the place of the last to have held one.
        batters[0].runs = 900;
        // The batters now run B1 900, B7 700, B2 650, B6 600, B5 500, so B4 and B3 drop out. B7,
        // B6 and B5 move without counting as changes.
        batters[1].runs = 650;
        List<GreatestEleven.Record> after = GreatestEleven.Pick([bowler, .. batters, hitter, worker]);
        List<GreatestEleven.Change> changes = GreatestEleven.Changes(before, after);
        Assert.Equal([(0, "B1", "B3"), (2, "B2", "B4")], changes.Select(change => (change.place, change.into.player.name, change.outOf!.name)));
        Assert.Equal("B1 and B2 are in.", GreatestEleven.Line(changes));
        // One change names both players; with two, only those who came in are named.
        Assert.Equal("B1 takes B3's place.", GreatestEleven.Line(changes[..1]));

        static string told(List<GreatestEleven.Record> eleven) => string.Join(' ', eleven.Select(record => record.player.name));
        static GreatestEleven.Record record(string name, GreatestEleven.Part part, int runs, int wickets)
        {
            Player player = Careers.Player(PlayerRole.BATSMAN, 1, 1, 1, 1);
            player.name = name;
            return new(player, part) { runs = runs, wickets = wickets, matches = 3 };
        }
    }
}
