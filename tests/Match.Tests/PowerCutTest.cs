using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>A program that ends without a word takes an over with it at the most. Many more cuts are made with "--power-cuts 300".</summary>
public sealed class PowerCutTest() : PageTest(null)
{
    [Fact]
    public void Whoever_continues_has_lost_an_over_at_the_most_and_nothing_counts_twice()
    {
        using var power = new PowerCuts(5);
        power.Run(4, cutsInACareer: 2);
    }

    private sealed class Saver : ICareerSaver
    {
        public (int Balls, int Wickets, int Reviews) Stands { get; private set; }

        public Task<bool> Save(bool synchronousWrite)
        {
            Stands = StandsNow;
            return Task.FromResult(true);
        }

        public void SaveWithNotice() { }
    }

    private static MatchController Match => MatchController.currentMatchController!;

    private static (int Balls, int Wickets, int Reviews) StandsNow =>
        Match.currentInning is var inning ? (GamePlayScene.ballsBowled(inning), inning.wickets, 10 * Match.reviewsLeft + Match.pendingReview) : default;

    /// <summary>Or whoever lost a batter or a match could end the program while the ball is still in the air, and have the over again.</summary>
    [Theory]
    [InlineData("first-ball", true)]
    [InlineData("last-over", false)]
    public void A_wicket_and_each_ball_of_the_last_over_are_saved_before_they_are_seen(string state, bool isWicket)
    {
        PlayedCareers.Open(state);
        var (usual, saver) = (CareerSaver.Answer, new Saver());
        CareerSaver.Answer = saver;
        try
        {
            Open(PageVisits.WhereTheGameIs);
            for (var before = StandsNow; isWicket ? StandsNow.Wickets == before.Wickets : StandsNow == before;)
            {
                if (Popup == null && !GamePlayScene.live!.isPlaying) GamePlayScene.live.onClickNext();
                host.Frame(.1);
            }
            host.Frame();
            Assert.Equal(StandsNow, saver.Stands);
        }
        finally { CareerSaver.Answer = usual; }
    }

    /// <summary>Or whoever lost a review, or has heard what the replays showed, could be asked again.</summary>
    [Theory]
    [InlineData("review")]
    [InlineData("dont_review")]
    public void The_answer_to_a_review_is_saved_as_soon_as_it_is_given(string answer)
    {
        PlayedCareers.Open("mid-match-batting");
        Match.bowlOneBall();
        Match.currentInning.makeLastBallWicket(WicketReason.LBW);
        Match.offerReview(MatchController.PENDING_BATTING_REVIEW);
        Open(PageVisits.WhereTheGameIs);
        Until(() => Popup == nameof(PotentialDRSOverlay));
        host.Run(1);
        var (usual, saver) = (CareerSaver.Answer, new Saver());
        CareerSaver.Answer = saver;
        try
        {
            Tap(answer, .1);
            Assert.Equal((MatchController.REVIEW_DECIDED, StandsNow), (Match.pendingReview, saver.Stands));
        }
        finally { CareerSaver.Answer = usual; }
    }

    [Fact]
    public void A_program_that_ends_leaves_no_save_to_the_next_one()
    {
        PlayedCareers.Open("new");
        bool isSaved = false;
        MainThread.Post(() => SaveGameOverlay.saveGame(() => isSaved = true));
        Relaunch.FinishSaving(host);
        Assert.True(isSaved);
    }
}
