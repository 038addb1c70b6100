/*
 * Covers how a club picks its eleven, rates its strength, guards its squad and names its players
 * and itself. Tests of the computer's choices fill the rival through Add, while those of the
 * user's club work on the game's player team. xUnit makes a new instance for each test, so both
 * fields start fresh. Tests that need a real fixture begin a career of their own.
 */
using Xunit;

namespace Kestova.Career.Tests;

public class TeamTests
{
    private readonly Game career = Careers.Open();
    private readonly Team rival = new(TeamName.BEES, Location.getAllLocations()[0]);

    /// <summary>
    /// Gives both batting values the same number, and both bowling values too. Players join in call
    /// order, which matters where the squad's own order is the line-up.
    /// </summary>
    private Player Add(PlayerRole role, int batting, int bowling, BatsmanType? position = null)
    {
        Player player = Careers.Player(role, batting, batting, bowling, bowling, position);
        rival.players.Add(player);
        return player;
    }

    [Fact]
    public void The_computer_picks_one_keeper_the_best_batters_and_enough_bowlers()
    {
        // His 99 for bowling must not help him: the gloves go to the keeper who bats better, 60
        // against 50.
        Player spareKeeper = Add(PlayerRole.WICKET_KEEPER, 50, 99);
        Player keeper = Add(PlayerRole.WICKET_KEEPER, 60, 0, BatsmanType.LOWER_ORDER_RIGHT_HAND);
        Player[] batters = [.. Enumerable.Range(0, 6).Select(i => Add(PlayerRole.BATSMAN, 80 - i, 5,
            i == 5 ? BatsmanType.TOP_ORDER_LEFT_HAND : BatsmanType.MIDDLE_ORDER_RIGHT_HAND))];
        // Batting rises from 10 as bowling falls from 70. The best bowlers are thus the first
        // ones, but they bat in reverse order.
        Player[] bowlers = [.. Enumerable.Range(0, 6).Select(i => Add(PlayerRole.BOWLER, 10 + i, 70 - i))];
        batters[0].isRetired = true;

        // No all-rounder bats: the sixth batter makes room for a fifth bowler. Injury and age keep nobody out.
        Assert.Equal([.. batters[..5], keeper, .. bowlers[..5].Reverse()], rival.getStartingEleven());
        Assert.DoesNotContain(spareKeeper, rival.getStartingEleven());

        // As an all-rounder he counts as a bowling option, so he returns and the fifth bowler
        // drops out. Being a top-order player, he goes in first although others bat better.
        batters[5].role = PlayerRole.ALL_ROUNDER;
        Assert.Equal([batters[5], .. batters[..5], keeper, .. bowlers[..4].Reverse()], rival.getStartingEleven());

        // The default line-up is simply the first eleven of the squad, here both keepers, six
        // batters and three bowlers. No choice is made.
        rival.useDefaultTeamLineup = true;
        Assert.Equal(rival.players[..11], rival.getStartingEleven("any pitch"));
    }

    [Fact]
    public void Strength_counts_the_best_six_and_five_and_a_short_side_is_weak()
    {
        for (int i = 0; i < 8; i++) Add(PlayerRole.BATSMAN, 60 + i, 40 + i);
        // Whole-number division: 387 / 6 gives 64 for batting and 225 / 5 gives 45 for bowling.
        // The two weakest batters are left out.
        Assert.Equal(((67 + 66 + 65 + 64 + 63 + 62) / 6, (47 + 46 + 45 + 44 + 43) / 5), (rival.getBattingAbility(), rival.getBowlingAbility()));
        // A player already in the squad must not be counted a second time.
        Assert.Equal(rival.getTeamAbility(), rival.getTeamAbilityWith(rival.players[0]));
        // Comes to 30, half of 60: three batters add up to 180 but are spread over six places.
        Assert.Equal(60 * 2 * 3 / 12, Team.BattingAbilityOf([Add(PlayerRole.BATSMAN, 60, 0), Add(PlayerRole.BATSMAN, 60, 0), Add(PlayerRole.BATSMAN, 60, 0)]));
    }

    [Fact]
    public void The_user_s_squad_is_locked_while_his_match_is_on()
    {
        Game game = Careers.Begin();
        Team ours = game.playerTeam;
        // A copy, since the club's own list would change along with whatever went wrong.
        List<Player> before = [.. ours.players];
        var match = new MatchController(game.getUserNextFixture()!, ours);
        match.startMatch();
        // Reordering refuses with false, while swapping and removing throw, so callers have to
        // handle them differently.
        Assert.False(ours.reorderPlayers([.. before.AsEnumerable().Reverse()]));
        Assert.Throws<InvalidOperationException>(() => ours.swapPlayerPositions(before[0], before[^1]));
        Assert.Throws<InvalidOperationException>(() => ours.removePlayer(before[0]));
        Assert.Equal(before, ours.players);
    }

    [Fact]
    public void A_match_that_could_not_be_played_never_begins_and_says_why()
    {
        Game game = Careers.Begin();
        Team ours = game.playerTeam;
        var fixture = game.getUserNextFixture()!;
        // Leaves ten players, one too few for a side.
        ours.players.RemoveRange(10, ours.players.Count - 10);
        Assert.Contains("eleven", Assert.Throws<InvalidOperationException>(() => new MatchController(fixture, ours).startMatch()).Message);
        // Now there are eleven, but all are keepers with no bowling, so a different check has to
        // stop the match.
        ours.players = [.. Enumerable.Range(0, 11).Select(_ => Careers.Player(PlayerRole.WICKET_KEEPER, 50, 50, 0, 0))];
        Assert.Contains("bowl", Assert.Throws<InvalidOperationException>(() => new MatchController(fixture, ours).simulateGame()).Message);
        // Nor does it hold the squad.
        Assert.False(ours.isSquadLocked);
    }

    /// <summary>
    /// The newcomer gets a middle initial when first letter and surname both match someone there,
    /// as K Rao would fit two men. A different surname needs none. The player already there keeps
    /// his name, and seedName keeps the one the newcomer came with.
    /// </summary>
    [Theory]
    [InlineData("Kunal Rao", "Karan Rao", "Karan A. Rao")]
    [InlineData("Karan Rao", "Karan Rao", "Karan A. Rao")]
    [InlineData("Kunal Rao", "Karan Das", "Karan Das")]
    public void Who_joins_is_told_apart_on_a_scorecard_and_stays_the_same_for_draws(string there, string joins, string becomes)
    {
        Player first = Careers.Player(PlayerRole.BATSMAN, 50, 50, 10, 10), newcomer = Careers.Player(PlayerRole.BATSMAN, 50, 50, 10, 10);
        (first.name, newcomer.name) = (there, joins);
        career.playerTeam.addPlayer(first);
        career.playerTeam.addPlayer(newcomer);
        Assert.Equal((there, becomes, joins), (first.name, newcomer.name, newcomer.profile.seedName));
    }

    [Fact]
    public void The_user_s_squad_keeps_its_order_its_leaders_and_its_least_size()
    {
        Team ours = career.playerTeam;
        for (int i = 0; i < 12; i++) ours.addPlayer(Careers.Player(PlayerRole.BATSMAN, 50, 50, 10, 10));
        Player captain = ours.players[3], benched = ours.players[11];
        List<Player> before = [.. ours.players];

        // He stands twelfth, outside the eleven, so he cannot keep wicket.
        Assert.False(ours.makeStandInKeeper(benched));
        Assert.True(ours.makeCaptain(captain) && ours.makeStandInKeeper(captain) && captain.keepsWicket());
        // An order must hold each player once. This one names the first twice, and the next is one
        // short.
        Assert.False(ours.reorderPlayers([.. before[..11], before[0]]));
        Assert.False(ours.reorderPlayers(before[..11]));
        Assert.Equal(before, ours.players);
        // The new order may be the squad's own list.
        Assert.True(ours.reorderPlayers(ours.players));

        // A lower place than his own puts a batter out of position; so does leaving him there when the order is marked anew.
        Assert.True(ours.players[0].isBattingOutOfPosition());
        Assert.False(ours.players[4].isBattingOutOfPosition());

        Assert.True(ours.canLosePlayer(captain));
        // Leaving also takes away both of his posts, so neither may still point to a player who is
        // gone.
        ours.removePlayer(captain);
        Assert.Null(ours.teamCaptain);
        Assert.Null(ours.standInKeeper);
        Assert.Equal([captain], ours.formerPlayers);
        Assert.False(ours.canLosePlayer(benched));

        // canLosePlayer only answers a question: it has just said no, yet the removal still goes
        // through. With keptAsFormer false he is not added to the former players.
        ours.removePlayer(benched, keptAsFormer: false);
        Assert.Equal([captain], ours.formerPlayers);
        Assert.True(captain.wasEverUserTeamPlayer());
        Assert.Null(captain.team);
    }

    /// <summary>
    /// The short name drops the club's city from the front. "Royal Bees" does not start with
    /// Bangalore, so it stays whole.
    /// </summary>
    [Theory]
    [InlineData("Bangalore Bees", "Bees")]
    [InlineData("Bangalore Kings XI", "Kings XI")]
    [InlineData("Royal Bees", "Royal Bees")]
    public void A_renamed_club_has_one_short_name_wherever_it_is_called_by_it(string name, string called)
    {
        career.playerTeam.name = name;
        career.playerTeam.location = Location.BANGALORE;
        // The club's history keeps its own record of the name, and both ways to the short name
        // must agree.
        var spell = ClubHistory.SpellAt(career.playerTeam, career, 2026, ClubSpell.Start, 0);
        Assert.Equal([called, called], [ClubShortName.Of(career.playerTeam), ClubHistory.ShortName(spell, career)]);
    }
}
