/*
 * Checks the two ways a career comes to a usable state: begun fresh in each league, or loaded with
 * members missing. The first test begins a career while listening to the log, then goes through
 * clubs, players, contracts and reputation. The second strips a good career of what an older save
 * would lack, calls OnDeserialized and expects the gaps filled, then calls it again to see that
 * nothing is added twice.
 */
using Kestova.Engine;
using Xunit;

namespace Kestova.Career.Tests;

public class NewCareerTests
{
    [Theory]
    [InlineData(LeagueType.INDIA, 38)]
    [InlineData(LeagueType.PAKISTAN, 24)]
    [InlineData(LeagueType.BANGLADESH, 24)]
    [InlineData(LeagueType.AUSTRALIA, 30)]
    [InlineData(LeagueType.NEW_ZEALAND, 24)]
    [InlineData(LeagueType.UNITED_KINGDOM, 32)]
    [InlineData(LeagueType.SOUTH_AFRICA, 24)]
    [InlineData(LeagueType.SRI_LANKA, 24)]
    [InlineData(LeagueType.AFGHANISTAN, 24)]
    [InlineData(LeagueType.WEST_INDIES, 24)]
    public void A_career_starts_with_full_clubs_and_a_fixture_in_every_league(LeagueType league, int clubs)
    {
        List<string> trouble = [];
        void Listen(LogLine line) { if (line.Kind is LogKind.Exception or LogKind.Error) trouble.Add(line.Text + line.Stack); }
        // Log.Written is static, so the listener comes off in the finally block even if Begin
        // throws; otherwise it would go on hearing the log of later tests.
        Log.Written += Listen;
        Game career;
        try { career = Careers.Begin(league); }
        finally { Log.Written -= Listen; }

        Assert.Empty(trouble);
        Assert.Equal(clubs, career.league.teams.Count);
        // Club names have to be unique within the league: a single repeated name makes the
        // distinct count fall below the expected number.
        Assert.Equal(clubs, career.league.teams.Select(club => club.name).Distinct().Count());
        Assert.Contains(career.playerTeam, career.currentSeason.division.teams);
        Assert.NotNull(career.getUserNextFixture());

        foreach (var club in career.league.teams)
        {
            Assert.Equal(11, club.getStartingEleven().Distinct().Count());
            foreach (var player in club.players)
            {
                Assert.Same(club, player.team);
                Assert.InRange(player.getOVR(), 1, 99);
                Assert.Equal(club == career.playerTeam, player.isUserTeamPlayer());
            }
        }

        Team ours = career.playerTeam;
        Assert.Equal(11, ours.players.Count);
        Assert.All(ours.players, player => Assert.False(player.currentContract.isContractExpired()));
        // Together with the line above this pins the length: starting contracts hold in the
        // current year and have run out by the next.
        Assert.All(ours.players, player => Assert.True(player.currentContract.isContractExpired(career.currentYear + 1)));
        // Find takes the first match, so the captain is the first man in squad order whose
        // leadership is NONE.
        Assert.Equal(ours.players.Find(player => player.leadershipAttribute.Equals(LeadershipAttribute.NONE)), ours.teamCaptain);
        // One level of each facility, no rivals passed yet.
        Assert.Equal(3 + career.getReputationFromDivision(career.currentSeason.division.divisonNumber), career.getReputation());
        Assert.Matches("^[A-Za-z0-9/]{10}$", career.leaderboardID);
    }

    [Fact]
    public void A_career_from_an_older_save_is_made_whole_once()
    {
        Game career = Careers.Begin();
        career.startingYear = 0;
        career.merch = null!;
        career.boardObjectives = null!;
        career.knockoutCupManager.history = null!;
        career.newTaviRendoVersionUpgraded = false;
        // The second coach shares name and sprite with the known one but is another object;
        // loading must put the shared instance back, which Assert.Same checks by reference.
        career.coaches = [Coach.OSKAR_PELLOW, new Coach(Coach.TAVI_RENDO_ALTERNATE.name, Coach.TAVI_RENDO_ALTERNATE.spriteName, "old", "", "", false)];
        career.gameStateProcessors.Remove(career.transferMarket);
        career.gameStateProcessors.RemoveAll(processor => processor is Merch);

        career.OnDeserialized();

        Assert.Equal(2022, career.startingYear);
        Assert.NotNull(career.boardObjectives);
        Assert.NotNull(career.knockoutCupManager.history);
        Assert.Same(Coach.TAVI_RENDO_ALTERNATE, career.coaches[1]);
        // Compared as sets, so this proves that the missing processors are back but says nothing
        // about their order.
        Assert.Equal(career.buildGameStateProcessors().ToHashSet(), career.gameStateProcessors.ToHashSet());

        int processors = career.gameStateProcessors.Count;
        career.OnDeserialized();
        Assert.Equal(processors, career.gameStateProcessors.Count);
    }
}
