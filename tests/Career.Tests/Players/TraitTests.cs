/*
 * Checks how traits change a player's ratings during a match, and who may be given which trait.
 * The constructor opens the first innings of the user's next fixture, and At then rewrites its
 * overs so that a test can stand at a chosen point of the innings. Tests set skills, captain and
 * balls faced on the match's own players before asking for a modifier or rating. The last two
 * tests leave the match alone and look at giving traits and at choosing one by number.
 */
using Xunit;

namespace Kestova.Career.Tests;

public class TraitTests
{
    /// <summary>
    /// Field initializers run before the constructor body, which needs the career to find a
    /// fixture. xUnit builds a new instance for each test, so each starts with its own match.
    /// </summary>
    private readonly Game career = Careers.Begin();
    private readonly Scorecard match;

    public TraitTests()
    {
        match = new Scorecard(career.getUserNextFixture()!, career.getUserNextFixture()!.homeTeam);
        match.startFirstInnings();
    }

    /// <summary>The given over is under way and this many of its balls are bowled; those before it are complete.</summary>
    private Inning At(int over, int balls = 0)
    {
        // The innings' overs are replaced, not extended, so At can be called repeatedly in one
        // test. At(5) leaves four overs of six scoreless balls and a fifth with none; over must be
        // at least 1, or there is no last over to take.
        Inning inning = match.currentInning;
        inning.overs = [.. Enumerable.Range(1, over).Select(number => new Over(number))];
        foreach (var done in inning.overs)
            for (int ball = 0; ball < (done.overNumber < over ? 6 : balls); ball++) done.scoreRuns(0);
        // The innings still points at an over of the replaced list, so it has to be moved to the
        // new last one.
        inning.currentOver = inning.overs[^1];
        return inning;
    }

    /// <summary>
    /// Each row gives a trait, its first and last over and its worth there; outside them 0 is
    /// expected. The rows with a level show that worth grows with it: 9 for level 3 and 11 for
    /// level 4, against 4 for the traits left at their starting level.
    /// </summary>
    [Fact]
    public void A_trait_counts_in_its_overs_only()
    {
        (PlayerAttribute trait, int first, int last, int worth)[] cases =
        [
            (new ThrivesAgainstNewBall(), 1, 6, 4),
            (BattingAttribute.POOR_AGAINST_NEW_BALL, 1, 6, -5),
            (new MiddleOversMaestroAttribute(), 7, 16, 4),
            (new FinisherAttribute(), 17, 20, 4),
            (new BigHitterAttribute { attributeLevel = 3 }, 1, 20, 9),
            (new PowerplaySpecialistAttribute(), 1, 6, 4),
            (new MiddleOversSqueezeAttribute(), 7, 16, 4),
            (new DeathBowlerAttribute(), 17, 20, 4),
            (BowlingAttribute.POOR_DEATH_BOWLER, 17, 20, -5),
            (new MysterySpinnerAttribute { attributeLevel = 4 }, 1, 20, 11),
        ];
        foreach (var (trait, first, last, worth) in cases)
            for (int over = 1; over <= 20; over++)
            {
                // One ball is bowled so that the over is clearly under way; the seam between two
                // overs has its own test below.
                At(over, balls: 1);
                // Bowling traits act on incisiveness, the others in this table on aggression, so
                // the trait's type decides which number is asked for.
                int now = trait is BowlingAttribute ? trait.getIncisivennessModifier(match) : trait.getAggressionModifier(match);
                Assert.True(now == (over >= first && over <= last ? worth : 0), $"{trait} gives {now} in over {over}.");
            }
    }

    [Fact]
    public void Ratings_look_ahead_to_the_next_over_but_the_last_ball_doesn_t()
    {
        // Sixteen complete overs: the last ball belongs to over 16, the next to over 17, where a
        // finisher begins to count.
        At(16, balls: 6);
        Player player = match.currentInning.battingEleven.batters[0].batsman;
        player.currentSkill = new Skill(50, 50, 50, 50, [new FinisherAttribute()]);
        // Without a captain no leadership bonus gets into the rating.
        player.team!.teamCaptain = null;
        Assert.Equal(0, player.getAggressionAttributeModifier(match) - match.pitchBattingOVRBoost);
        // The 4 has to reach both batting skills: (54 + 54) / 2 = 54, while on one alone it would
        // give (50 + 54) / 2 = 52. The pitch's boost is subtracted because it belongs to the
        // fixture, not to the trait.
        Assert.Equal(54, player.getBattingOVRWithBoostsApplied(match) - match.pitchBattingOVRBoost);
    }

    [Fact]
    public void An_eye_is_in_after_fifteen_balls_and_only_its_owner_s()
    {
        At(5);
        Batter owner = match.currentInning.battingEleven.batters[4], other = match.currentInning.battingEleven.batters[0];
        // The modifier is given the match and no player, so each eye must find its own batter. Two
        // of them with different counts show a mix-up: 40 balls at the other end mustn't help the
        // owner at 14.
        EyeInAttribute eye = new(), another = new();
        owner.batsman.currentSkill.attributes.Add(eye);
        other.batsman.currentSkill.attributes.Add(another);
        other.ballsFaced = 40;
        owner.ballsFaced = 14;
        Assert.Equal((0, 4), (eye.getConsistencyModifier(match), another.getConsistencyModifier(match)));
        owner.ballsFaced = 15;
        Assert.Equal(4, eye.getConsistencyModifier(match));
    }

    [Fact]
    public void The_captain_leads_everyone_and_a_weak_place_in_the_order_counts_once()
    {
        Team club = match.teamBattingFirst;
        Player player = club.players[1];
        // Batting skills add up to 101. The expected values take 10 from that sum for the wrong
        // place and add 4 for the captain, then halve and drop the fraction: 95 / 2 = 47.
        player.currentSkill = new Skill(50, 51, 2, 3, [BattingAttribute.BATTING_OUT_OF_POSITION_OLD]);
        club.teamCaptain = club.players[0];
        club.players[0].leadershipAttribute = LeadershipAttribute.BORN_WINNER;
        // The pitch would otherwise add to the sums below.
        match.pitchBattingOVRBoost = match.pitchSurfaceBoost = 0;
        At(1);

        Assert.Equal((101 - 10 + 4) / 2, player.getBattingOVRWithBoostsApplied(match));
        Assert.Equal((101 - 10) / 2, player.getBattingOVRWithBoostsButNoCaptain(match));
        Assert.Equal((101 + 4) / 2, player.getBattingOVRWithBoostsApplied(match, outOfPosition: false));
        // The player already carries the out-of-position trait, so passing true must not subtract
        // it again: that would give (101 - 20 + 4) / 2 = 42 instead of 47.
        Assert.Equal((101 - 10 + 4) / 2, player.getBattingOVRWithBoostsApplied(match, outOfPosition: true));

        player.currentSkill.attributes.Add(MentalAttribute.VERY_TIRED);
        // Bowling skills of 2 and 3 leave little to take away, and the rating expected is 0, not a
        // negative number.
        Assert.Equal(0, player.getBowlingOVRWithBoostsApplied(match));
    }

    [Fact]
    public void A_strength_cures_its_weakness_and_nobody_gets_one_twice()
    {
        Player player = Careers.Player(PlayerRole.BATSMAN, 50, 50, 10, 10, BatsmanType.TOP_ORDER_RIGHT_HAND);
        // The weakness is there twice, once as its own class and once as the shared
        // BattingAttribute value; giving the strength must remove both and keep the unrelated
        // trait.
        player.currentSkill.attributes.AddRange([new TheWallAttribute(), new PoorOnGreenBeltsAttribute(), BattingAttribute.POOR_ON_GREEN_BELTS]);

        new ThrivesOnGreenBelts().giveTo(player);

        Assert.Equal([new TheWallAttribute(), new ThrivesOnGreenBelts()], player.currentSkill.attributes);
        Assert.False(new TheWallAttribute().canBeGivenTo(player));
        Assert.False(new FinisherAttribute().canBeGivenTo(player), "an opener finishes nothing");
        Assert.False(new StockBowlerAttribute().canBeGivenTo(player));
        Assert.True(new BigHitterAttribute().canBeGivenTo(player));
        // The same trait was allowed one step earlier, so retirement alone makes the difference.
        player.isRetired = true;
        Assert.False(new BigHitterAttribute().canBeGivenTo(player));
    }

    [Fact]
    public void The_same_number_gives_the_same_strength_that_somebody_can_take()
    {
        // A negative number must still give a strength instead of failing.
        Assert.IsType<MysterySpinnerAttribute>(PlayerAttribute.getUpgradablePositiveAttributeForIndex(-1));
        Assert.IsType<BigHitterAttribute>(PlayerAttribute.getUpgradablePositiveAttributeForIndex(21));
        Assert.IsType<PartnershipBreakerAttribute>(PlayerAttribute.getUpgradablePositiveAttributeForIndex(35));
        Assert.Equal(12, PlayerAttribute.getUpgradablePositiveIndexOf(typeof(EyeInAttribute), 7));
        // The second argument comes back when the type isn't among the strengths, as with this
        // weakness. For EyeInAttribute it is ignored and the real index, 12, is returned.
        Assert.Equal(7, PlayerAttribute.getUpgradablePositiveIndexOf(typeof(PoorAgainstSpinAttribute), 7));

        // A fast bowler can take nothing that helps a batter, nor what a spinner needs.
        List<Player> squad = [Careers.Player(PlayerRole.BOWLER, 10, 10, 50, 50, null, BowlerType.FAST_LEFT_HAND)];
        Assert.IsType<DeathBowlerAttribute>(PlayerAttribute.getUpgradablePositiveAttributeForIndex(3, squad));
        Assert.IsType<DeathBowlerAttribute>(PlayerAttribute.getUpgradablePositiveAttributeForIndex(20, squad));
        // The third argument names the types to choose from, not those to leave out: the result is
        // one of them. The weakness in it can't be chosen, as it isn't among the strengths.
        Assert.IsType<TheWallAttribute>(PlayerAttribute.getUpgradablePositiveAttributeForIndex(3, null, [typeof(PoorAgainstSpinAttribute), typeof(EyeInAttribute), typeof(TheWallAttribute)]));
    }
}
