namespace Kestova.Career.Tests;

public class TrainingTests
{
    private readonly Game career = Careers.Begin();
    private Training Centre => career.training;

    [Theory]
    [InlineData(49, 2, 2, 50, 1)]
    [InlineData(69, 3, 5, 70, 4)]
    [InlineData(98, 5, 2, 99, 0)]
    [InlineData(99, 0, 2, 99, 0)]
    public void Progress_turns_into_skill(int skill, int progress, int amount, int then, int left)
    {
        var player = Careers.Player(PlayerRole.BATSMAN, skill, 1, 1, 1);
        Training.SetProgress(player, 0, progress);
        Assert.Equal(then - skill, Training.AddProgress(player, 0, amount));
        Assert.Equal((then, left), (Training.Rating(player, 0), Training.Progress(player, 0)));
    }

    [Fact]
    public void Every_place_trains_one_player_a_match()
    {
        var (first, second) = (career.playerTeam.players[0], career.playerTeam.players[1]);
        Assert.True(Centre.Assign(first, 0));
        Assert.False(Centre.Assign(second, 0));
        var drill = Centre.Begin(first, new())!;
        Assert.Equal((false, false), (Centre.Remove(first), Centre.Assign(first, 1)));
        for (int ball = 0; ball < 3; ball++)
        {
            drill.elapsed = 1.5f;
            Assert.True(Centre.Record(drill, 3, () => drill.impact == .5f ? 2 : 0));
            Assert.False(Centre.Record(drill, 3, () => 2));
            Training.NextBall(drill);
        }
        Assert.True(Centre.Finish(drill));
        Assert.Equal((2, 1), (drill.amount, Centre.History(first).Count));

        // The newcomer in a used place waits for the next match; the one who comes back has trained already.
        Assert.True(Centre.Remove(first) && Centre.Assign(second, 1) && Centre.PlaceUsed(second));
        Assert.Null(Centre.Begin(second, new()));
        Centre.SettleMatch("one");
        Centre.SettleMatch("one");
        Assert.Equal((1, 0), (Centre.sessionCycle, Centre.History(second).Count));
        Centre.SettleMatch("two");
        Assert.Single(Centre.History(second));
    }

    /// <summary>Careers can be damaged: whatever lies in a drill, the page must get out of it.</summary>
    [Theory]
    [InlineData(1, 1, 0, TrainingSession.UnderWay)]
    [InlineData(3, 2, 1, TrainingSession.UnderWay)]
    [InlineData(3, 2, 0, TrainingSession.Done)]
    [InlineData(1, 3, 0, TrainingSession.Done)]
    [InlineData(5, 0, 0, TrainingSession.Done)]
    public void A_drill_that_was_left_can_always_be_ended(int graded, int ball, int phase, int status)
    {
        Centre.Assign(career.playerTeam.players[0], 0);
        var drill = Centre.Begin(career.playerTeam.players[0], new())!;
        (drill.deliveries, drill.ball, drill.phase) = ([.. Enumerable.Repeat(2, graded)], ball, phase);
        Assert.Equal((drill, status), (Centre.ReopenDrill(), drill.status));

        drill.status = TrainingSession.UnderWay;
        Centre.sessions.Insert(0, new TrainingSession { player = drill.player, cycle = Centre.sessionCycle });
        Assert.Equal((null, null), (Centre.ReopenDrill(), Centre.Running()));
    }

    [Fact]
    public void Coaches_never_fail_a_player_three_times_running_and_repeat_themselves()
    {
        var player = career.playerTeam.players[0];
        Centre.Assign(player, 0);
        var outcomes = new List<int>();
        for (int match = 0; match < 300; match++)
        {
            Training.SetRating(player, 0, 10);
            int foretold = Centre.CoachOutcome(player);
            Assert.Equal(foretold, Training.Outcome(Centre.CoachDeliveries(player)));
            Centre.SettleMatch(match.ToString());
            outcomes.Add(Centre.Last(player)!.amount);
            Assert.Equal(foretold, outcomes[^1]);
        }
        Assert.DoesNotContain(Enumerable.Range(2, 298), i => outcomes[i] + outcomes[i - 1] + outcomes[i - 2] == 0);
        Assert.InRange(outcomes.Count(amount => amount == 2), 40, 85);
    }

    [Fact]
    public void The_shop_offers_five_packs_that_somebody_can_use()
    {
        for (int i = 0; i < 50; i++)
        {
            Centre.regnerateTrainingItems();
            Assert.Equal(5, Centre.trainingItems.Count);
            Assert.All(Centre.trainingItems, pack => Assert.NotEmpty(pack.getEligiblePlayers()));
            Assert.Equal(Centre.trainingItems.Select(pack => pack.getCoinCost()).Order(), Centre.trainingItems.Select(pack => pack.getCoinCost()));
        }
    }

    [Fact]
    public void A_contract_extension_counts_from_this_season_when_the_contract_had_run_out()
    {
        int year = career.currentYear;
        var player = career.playerTeam.players[0];
        player.currentContract = PlayerContract.ForSeasons(year, 1, 1000);
        new ContractExtensionTrainingItem(2).applyToPlayer(player);
        Assert.Equal(year + 2, player.currentContract.lastSeason);

        player.currentContract = PlayerContract.ForSeasons(year - 3, 1, 1000);
        new ContractExtensionTrainingItem(2).applyToPlayer(player);
        Assert.Equal((year + 1, 0), (player.currentContract.lastSeason, PlayerContract.getPlayerContractValueRemaining(player)));

        player.currentContract = new PlayerContract(1000, 5);
        new ContractExtensionTrainingItem(2).applyToPlayer(player);
        Assert.Equal((25, 25), (player.currentContract.numMatchesRemaining, player.currentContract.totalContractMatches));
    }

    [Fact]
    public void After_the_year_s_last_match_two_more_seasons_are_two_whole_ones()
    {
        using var career = new HeadlessCareer();
        career.PlaySeason();
        int year = career.Season.year;
        var player = career.Club.players.Find(player => !player.isRetired)!;
        player.currentContract = PlayerContract.ForSeasons(year - 1, 1, 1000);
        new ContractExtensionTrainingItem(2).applyToPlayer(player);
        Assert.Equal((year + 2, 0), (player.currentContract.lastSeason, PlayerContract.getPlayerContractValueRemaining(player)));
    }

    [Fact]
    public void Nothing_is_given_to_somebody_who_goes()
    {
        using var career = new HeadlessCareer();
        var player = career.Club.players[0];
        player.farewellSeasonYear = career.Season.year;
        TrainingItem extension = new ContractExtensionTrainingItem(1), trait = new PlayerAttributeTrainingItem(PlayerAttribute.getRandomStrengthFor(player)!);
        Assert.Equal((false, true), (extension.getEligiblePlayers().Contains(player), trait.getEligiblePlayers().Contains(player)));
        career.PlaySeason();
        (player.isRetired, player.farewellSeasonYear) = (false, career.Season.year);
        Assert.DoesNotContain(player, trait.getEligiblePlayers());
        Assert.DoesNotContain(player, new BattingSkillGainTrainingItem(2, 2).getEligiblePlayers());
        foreach (var other in career.Club.players) other.isRetired = other != player;
        Assert.Equal([player], trait.getEligiblePlayers());
        // A gift is his, but he is sold nothing.
        Assert.DoesNotContain(AttributePack.ALL, pack => pack.isOffered());
    }

    [Theory]
    [InlineData(99, 99, 2, 2, false)]
    [InlineData(99, 98, 2, 0, false)]
    [InlineData(99, 98, 2, 1, true)]
    [InlineData(98, 99, 1, 2, true)]
    public void Points_are_sold_only_to_whom_they_raise(int first, int second, int a, int b, bool sold)
    {
        var player = career.playerTeam.players[0];
        player.currentSkill = new Skill(first, second, first, second, []);
        foreach (var pack in new TrainingItem[] { new BattingSkillGainTrainingItem(a, b), new BowlingSkillGainTrainingItem(a, b) })
            Assert.Equal(sold, pack.getEligiblePlayers().Contains(player));
    }
}
