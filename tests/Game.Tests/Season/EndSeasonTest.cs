using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

public sealed class EndSeasonTest() : PageTest("end-of-season")
{
    [Fact]
    public void A_season_is_settled_once_and_the_next_one_starts()
    {
        int year = career.currentYear, prize = SeasonCelebration.Prize(career.currentSeason), before = career.bankBalance;
        Assert.True(prize > 0);
        Open(Scene.END_SEASON);
        int settled = career.bankBalance;
        Celebrate();
        Assert.True(settled >= before + prize);
        Assert.True(career.currentSeason.prizeMoneyAwarded);
        Picture("end-of-season");
        Tap("attribute_badge");
        Assert.NotNull(Find("attribute_strip"));
        Picture("end-of-season-pack");
        Named("end of season").Find<ScrollView>()!.Offset = 2000;
        host.Run(1);
        Picture("end-of-season-below");
        Tap("Best players button");
        Until(() => Pages.Name == Scene.STATISTICS.name);
        Open(Scene.END_SEASON);
        Assert.Equal(settled, career.bankBalance);
        Tap("back_button");
        Until(() => Pages.Name != Scene.END_SEASON.name);
        Assert.Equal(year + 1, career.currentYear);
        Assert.False(EndSeasonScene.animationShown);
    }

    [Fact]
    public void Who_closes_the_game_while_a_season_starts_is_asked_about_ended_contracts_all_the_same()
    {
        int year = career.currentYear;
        career.playerTeam.players.ForEach(player => player.currentContract!.lastSeason = year);
        EndSeasonScene.animationShown = true;
        Open(Scene.END_SEASON);
        Tap("back_button", 0);
        Until(() => career.currentYear > year && !SeasonManager.isChangingSeason);
        // The cover still stands, and closing the window saves the new season.
        Assert.Equal((nameof(FullScreenOverlay), Scene.PLAYER_CONTRACT_NEGOTITATION), (Popup, PlayerContractScene.ContractsEndingOrMainMenu()));
    }

    [Fact]
    public void No_key_starts_a_season_while_a_reward_waits()
    {
        int year = career.currentYear;
        Open(Scene.END_SEASON);
        var objectives = career.boardObjectives.current;
        objectives.ForEach(o => (o.result, o.claimed) = (BoardObjectives.MET, false));
        // In its first moments the bar with the way on waits below the window.
        foreach (var key in (Key[])[Key.Enter, Key.Right, Key.Enter, Key.Left, Key.Enter]) { host.TapKey(key); host.Run(.3); }
        Celebrate();
        // The lowest button of all.
        host.TapKey(Key.Left);
        host.TapKey(Key.Enter);
        Until(() => Scene.currentScene != Scene.END_SEASON);
        host.Run(1);
        Back();
        for (int i = 0; i < 30 && !objectives.TrueForAll(o => o.claimed); i++)
        {
            // A pack goes to who is chosen, and a wheel without spins is left as any popup is.
            host.TapKey(Scene.currentScene == Scene.PLAYER_SELECT ? Key.Right : Popup == nameof(WheelOfFortuneOverlay) && career.wheelOfFortuneManager.spinsLeft == 0 ? Key.Escape : Key.Enter);
            host.TapKey(Key.Enter);
            host.Run(2);
            Assert.Equal(year, career.currentYear);
        }
        Assert.All(objectives, o => Assert.True(o.claimed));
        Back();
        for (int i = 0; i < 20 && career.currentYear == year; i++) { host.TapKey(Key.Enter); host.Run(1); }
        Assert.Equal(year + 1, career.currentYear);
    }

    [Fact]
    public void Rewards_wait_until_the_champions_league_is_over()
    {
        using var top = new Kestova.Career.Tests.HeadlessCareer();
        top.JoinTopDivision();
        top.Train(97);
        top.PlaySeason();
        int reward = career.boardObjectives.current[0].reward;
        EndSeasonScene.animationShown = true;
        Open(Scene.END_SEASON);
        Assert.Equal(("Champions League", true), (Text("back_button"), Says("waits until the Champions League is over")));
        top.ChangeSeason();
        top.PlaySeason();
        EndSeasonScene.animationShown = true;
        Open(Scene.END_SEASON);
        Assert.True(Says("goes when the new season starts"));
        // Both seasons may have asked for the same.
        foreach (var (card, season) in new[] { ("Board objectives", career.boardObjectives.current), ("Kept from the league season", career.boardObjectives.waiting) })
            Assert.Equal([card, .. season.Select(o => o.title)], Named(card).FindAll<Label>().Where(label => label.Node.name == "title").Select(label => label.Text));
        Picture("end-of-season-champions");
        int before = career.bankBalance;
        Tap(Pages.Root!.FindAll<Button>().Last(button => button.Node.name == "claim_button" && button.Node.Parent!.Parent!.name.EndsWith(BoardRules.League, StringComparison.Ordinal)).Node);
        Assert.Equal(before + reward, career.bankBalance);
        top.ChangeSeason();
        Assert.Empty(career.boardObjectives.waiting);

        static bool Says(string words) => Pages.Root!.FindAll<Label>().Exists(label => label.Text.Contains(words));
    }

    private void Celebrate()
    {
        host.Run(4);
        Picture("season-celebration");
        Tap("continue");
        Until(() => Find("season_celebration") == null);
        host.Run(1);
    }

    [Theory]
    [InlineData("ten-seasons")]
    [InlineData("champions-league")]
    public void The_cup_run_is_told(string state)
    {
        PlayedCareers.Open(state, 7);
        PlayedCareers.PlaySeason(career);
        Assert.True(EndSeasonCupCard.Shows(career.knockoutCupManager.current, career.currentSeason), "no cup");
        Open(Scene.END_SEASON);
        Celebrate();
        Named("end of season").Find<ScrollView>()!.Offset = 330;
        host.Run(1);
        Picture("end-of-season-cup-" + state);
        Assert.Equal(EndSeasonCupCard.Headline(career.knockoutCupManager.current!, career.knockoutCupManager.current!.userRun()), Text("headline"));
    }

    [Fact]
    public void A_new_face_in_the_greatest_eleven_is_shown_once()
    {
        EndSeasonScene.SettleSeason(career);
        for (var start = career.seasonManager.initNewSeason(); start.MoveNext();) { }
        PlayedCareers.PlaySeason(career);
        var batter = career.currentSeason.scorecards.SelectMany(card => new[] { card.firstInning, card.secondInning })
            .First(innings => innings.battingTeam == career.playerTeam).battingEleven.batters[0];
        batter.batsman = career.currentSeason.teams.First(team => team != career.playerTeam).players.First(player => GreatestEleven.PartOf(player) == GreatestEleven.Part.Batter);
        batter.runsScored = 9999;
        Open(Scene.END_SEASON);
        Celebrate();
        Until(() => Popup == nameof(GreatestElevenPopup));
        Strip("greatest-eleven", 8, .25);
        Picture("greatest-eleven-end");
        Tap("great_button");
        Assert.Null(Popup);
        Open(Scene.END_SEASON);
        host.Run(2);
        Assert.Null(Popup);
    }

    [Fact]
    public void What_was_claimed_is_saved_before_the_season_changes_and_the_new_season_as_soon_as_it_is_there()
    {
        int year = career.currentYear;
        var (usual, saver) = (CareerSaver.Answer, new Saver());
        CareerSaver.Answer = saver;
        try
        {
            Open(Scene.END_SEASON);
            SaveGameCheckpoint.yesPleaseSave = true;
            EndSeasonScene.StartNewSeason();
            Until(() => career.currentYear > year);
            Assert.Equal(year, saver.Years[0]);
            Until(() => saver.Years.Contains(year + 1));
        }
        finally { CareerSaver.Answer = usual; }
    }

    [Fact]
    public void A_season_whose_claims_the_disk_refuses_does_not_change()
    {
        int year = career.currentYear;
        var usual = CareerSaver.Answer;
        CareerSaver.Answer = new Saver { Lands = false };
        try
        {
            Open(Scene.END_SEASON);
            SaveGameCheckpoint.yesPleaseSave = true;
            EndSeasonScene.StartNewSeason();
            Until(() => Stage.Roots.Any(root => root.Find<ToastOverlay>()?.toastText.Text == SaveGameOverlay.NotSavedToast));
            Assert.Equal((year, true, Scene.END_SEASON.name), (career.currentYear, SaveGameCheckpoint.yesPleaseSave, Pages.Name));
        }
        finally { CareerSaver.Answer = usual; }
    }

    private sealed class Saver : ICareerSaver
    {
        public bool Lands { get; init; } = true;
        public List<int> Years { get; } = [];

        public Task<bool> Save(bool synchronousWrite)
        {
            Years.Add(GameManager.career.currentYear);
            return Task.FromResult(Lands);
        }

        public void SaveWithNotice() { }
    }

    [Fact]
    public void Its_words_fit_what_happened()
    {
        var loser = career.currentSeason.getTeamsSortedByPoints()[1];
        Assert.Equal("Final: A won", EndSeasonPage.DecidedWords("Final", "A", null, null));
        Assert.Equal("Play-off: A beat B by 1 run", EndSeasonPage.DecidedWords("Play-off", "A", "B", EndSeasonPage.Margin(new Scorecard.Margin(loser, true, 1, false, false, false))));
        Assert.Equal("by 6 wickets on DLS", EndSeasonPage.Margin(new Scorecard.Margin(loser, false, 6, false, true, false)));
        Assert.Equal("on the table", EndSeasonPage.Margin(new Scorecard.Margin(null, false, 0, false, false, false)));
        Assert.Equal("in a super over", EndSeasonPage.Margin(new Scorecard.Margin(loser, false, 0, true, false, false)));
        Assert.Equal("Level on 1 pt, split by net run rate (ours −0.50)", EndSeasonPage.LevelWords(1, Season.TableSplit.NetRunRate, -.5f));
    }

    [Fact]
    public void A_season_that_does_not_start_leaves_the_last_save_alone()
    {
        SaveGameCheckpoint.yesPleaseSave = true;
        bool gone = false;
        EndSeasonScene.SeasonDidNotStart(() => gone = true);
        Assert.Equal((true, true, false), (gone, QovSaveGameSlot.seasonDidNotStart, SaveGameCheckpoint.yesPleaseSave));
        Assert.Null(GameManager.currentGame);
        QovSaveGameSlot.seasonDidNotStart = false;
    }
}
