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
        public int Wickets { get; private set; }

        public Task<bool> Save(bool synchronousWrite)
        {
            Wickets = MatchController.currentMatchController!.currentInning.wickets;
            return Task.FromResult(true);
        }

        public void SaveWithNotice() { }
    }

    /// <summary>Or whoever lost a batter could end the program while the ball is still in the air, and have the over again.</summary>
    [Fact]
    public void A_wicket_is_saved_before_it_is_seen()
    {
        PlayedCareers.Open("mid-match-batting");
        var (usual, saver) = (CareerSaver.Answer, new Saver());
        CareerSaver.Answer = saver;
        try
        {
            Open(Scene.BATTING_VIEW);
            var inning = MatchController.currentMatchController!.currentInning;
            int before = inning.wickets;
            while (inning.wickets == before)
            {
                if (Popup == null && !GamePlayScene.live!.isPlaying) GamePlayScene.live.onClickNext();
                host.Frame(.1);
            }
            host.Frame();
            Assert.Equal(inning.wickets, saver.Wickets);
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
