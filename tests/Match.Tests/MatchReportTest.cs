using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>The page after a match: what it shows, and what can be done from it.</summary>
public sealed class MatchReportTest() : PageTest("match-day")
{
    private static readonly string[] Reasons = ["BATTING", "TRAINING", "AGE"];

    private Player[] BringNews()
    {
        var players = career.playerTeam.players.Take(5).ToArray();
        var changes = PlayerPerformanceProgression.lastMatchOvrChanges;
        changes.Clear();
        for (int i = 0; i < 3; i++)
            changes.Add(new(players[i], 60 + i, i == 2 ? 60 : 63, Reasons[i]));
        var injured = career.currentUserMatchController!.scorecard.playersInjured;
        foreach (var player in new[] { players[0], players[3] })
        {
            player.injuryStatus.markInjured("torn hamstring", [3]);
            injured.Add(player);
        }
        return players;
    }

    [Fact]
    public void An_injured_player_is_healed_from_the_report()
    {
        var players = BringNews();
        career.coinManager.coins = 20;
        Open(Scene.ATTRIBUTE_GROWTH);
        host.Run(3);
        Picture("report");
        Tap(Named("heal"));
        Assert.Equal(nameof(PurchaseWithCoinsOverlay), Popup);
        Picture("report-heal");
        ((YesNoOverlay)Overlay.AllOpen[^1]).yesButton!.Press();
        host.Run(.4);
        Picture("report-healed");
        Assert.False(players[0].injuryStatus.isCurrentlyInjured);
        Assert.Equal(15, career.coinManager.coins);
        Assert.Equal(MatchReport.Fit, Named("row 0").Child("line")!.Get<Label>()!.Text);
    }

    [Fact]
    public void Whoever_looks_at_the_opponent_first_still_hears_of_the_play_off()
    {
        PlayedCareers.Open("new");
        TopDivision.ShiftTo(career.playerTeam, 95, lower: false);
        while (!career.currentSeason.isEndOfLeagueMatches()) Assert.NotNull(PlayedCareers.PlayNextMatch(career));
        Open(Scene.ATTRIBUTE_GROWTH);
        for (int look = 0; look < 2; look++)
        {
            Assert.Equal(nameof(PlayoffQualificationOverlay), Popup);
            Tap(Named("side opponent").Child("crest")!, 1);
            Assert.Equal(Scene.ROSTER_OTHER_TEAM, Scene.currentScene);
            Back();
            host.Run(1);
        }
        Tap("done_button");
        Assert.Null(Popup);
    }

    [Fact]
    public void The_money_of_the_report_is_what_the_bank_has_booked()
    {
        int before = career.bankBalance, played = 0;
        for (; PlayedCareers.PlayNextMatch(career) != null; played++, before = career.bankBalance)
            Assert.Equal(career.bankBalance - before, MatchReport.From(career, career.currentUserMatchController).Total);
        Assert.True(played > 0);
        Open(Scene.ATTRIBUTE_GROWTH);
        ClosePopups();
        ((AttributeGrowthScene)GameManager.scene!).onClickBack();
        host.Run(.2);
        Assert.Equal(career.isSeasonComplete() ? Scene.END_SEASON : Scene.MAIN_MENU, Scene.currentScene);
        Assert.True(career.isSeasonComplete());
    }

#if DEBUG
    // Only developers' builds let rain be ordered.

    /// <summary>A result shows what was played for, and no more.</summary>
    [Theory]
    [InlineData(RainPlan.When.Second, 12, true, true)]
    [InlineData(RainPlan.When.First, 6, true, false)]
    [InlineData(RainPlan.When.Before, 0, false, false)]
    public void A_match_washed_out_has_a_chart_of_what_was_bowled_and_a_target_only_for_a_chase(RainPlan.When when, int over, bool chart, bool target)
    {
        RainRules.PinRain(career.getUserNextFixture(), new(when, over, RainPlan.All), storm: false);
        var card = PlayedCareers.PlayNextMatch(career)!;
        Stub(Scene.CALENDAR);
        Open(Scene.CALENDAR);
        MatchEndOverlay.load(card, null);
        host.Run(3);
        Picture($"washed out {when}");
        Assert.Equal((chart, target), (Find("worm") != null, Find("target") != null));
        Assert.Equal(card.isNoResult() ? 1 : 0, Overlay.AllOpen[^1].Node.FindAll<TextGraphic>().Count(line => line.Text.Contains("point each", StringComparison.OrdinalIgnoreCase)));
    }
#endif

    [Fact]
    public void The_chart_between_the_innings_is_not_drawn_anew_for_a_new_width()
    {
        Stub(Scene.CALENDAR);
        Open(Scene.CALENDAR);
        InningsCompletedOverlay.load(career.currentSeason.scorecards[0], () => { });
        host.Run(3);
        Stage.Resize(560, 1200);
        host.Frame();
        Assert.Equal(1, Named("flag").Scale.X);
    }

    [Fact]
    public void The_man_of_the_match_raises_his_bat_below_the_charts_numbers()
    {
        Stub(Scene.CALENDAR);
        Open(Scene.CALENDAR);
        var card = career.currentSeason.scorecards.Find(card => card.MOTM is { } man && MatchResultContent.figuresFor(card, man).Contains("off"))!;
        MatchEndOverlay.load(card, null);
        float highest = 0;
        for (int frame = 0; frame < 300; frame++)
        {
            host.Frame();
            highest = Math.Max(highest, Find("bat")?.WorldBounds().Top ?? 0);
        }
        Assert.InRange(highest, Named("man_of_the_match").WorldBounds().Top, Named("axis 5").WorldBounds().y);
    }
}
