/*
 * Checks the words a batter says when his aggression bar is moved, and the tutorial tour that
 * opens over the batting view. The answers read the over and whether they are covered through
 * delegates, which the test replaces to steer both by hand. The tour's tests set the career's
 * flags before the view opens or the tour is shown, and then see which popup comes and when the
 * tour counts as done.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

public sealed class BatterAnswersTest() : PageTest("mid-match-batting")
{
    private static FieldFirstPage Page => GameplayTutorial.Page()!;

    [Fact]
    public void A_batter_answers_once_an_over_when_his_bar_rests()
    {
        Open(Scene.BATTING_VIEW);
        var (answers, bar) = (Page.Node.Get<BatterAnswers>()!, Page.Bars()[0]);
        int over = 3;
        answers.Over = () => over;
        answers.Covered = () => false;
        // Neither batter's name nor his runs are hidden.
        for (int row = 0; row < 2; row++)
        {
            answers.Hold(row, 0, 4, 0);
            host.Run(.2);
            Picture("batter answers " + row);
            var bubble = answers.Bubble!.WorldBounds();
            // Two boxes share some height when each one's foot is below the other's top. Neither
            // batter's name nor runs may do so with the bubble.
            Assert.All(new[] { 0, 1 }, k => Assert.DoesNotContain(new[] { Page.Parts(k)!.name, Page.Parts(k)!.runs!.Node },
                node => node.WorldBounds() is var box && box.y < bubble.Top && box.Top > bubble.y));
            answers.Hide();
        }
        bar.SetStep(0);
        host.Run(2);
        // Begins a new over, so an answer to the step above cannot use up the one awaited below.
        over++;

        bar.SetStep(1);
        host.Run(.3);
        bar.SetStep(2);
        host.Run(.3);
        // Each move starts the wait afresh: .6 seconds after the first move but only .3 after the
        // second, nothing is said. Another .3 later comes a reply for step 2, where the bar rests.
        Assert.Null(answers.Saying);
        host.Run(.3);
        Assert.Contains(answers.Saying, BatterReplies.UP[2]!);
        host.Run(1);
        Assert.Null(answers.Saying);
        bar.SetStep(1);
        host.Run(.7);
        // This over has had its answer, so a further move stays silent.
        Assert.Null(answers.Saying);

        over++;
        bar.SetStep(2);
        // The bar rested on 1 before, so going to 2 and straight back is no change, and even a new
        // over brings no answer.
        bar.SetStep(1);
        host.Run(.7);
        Assert.Null(answers.Saying);
        bar.SetStep(0);
        answers.Covered = () => true;
        host.Run(.7);
        answers.Covered = () => false;
        host.Run(.2);
        // An answer that fell due while covered is dropped, not kept for when the view is free
        // again.
        Assert.Null(answers.Saying);
    }

    [Fact]
    public void The_first_step_of_the_tour_goes_on_once_a_bar_was_moved()
    {
        Open(Scene.BATTING_VIEW);
        career.matchTutorialShown = false;
        var switcher = GamePlayScene.live!.viewSwitcher!;
        // A sheet is left open on purpose, because the tour has to close it when it starts.
        switcher.openSheet(2, animate: false);
        GameplayTutorial.Show(GamePlayScene.live);
        host.Run(.5);
        Assert.False(switcher.sheetIsOpen);
        // The first step can be left only after a bar was moved. Moving the second batter's bar is
        // enough.
        Assert.False(Named("tutorial_step_1").Named("primary_button")!.On);
        Page.Bars()[1].increment();
        host.Run(.7);
        foreach (int step in Enumerable.Range(1, 4))
        {
            Assert.False(career.matchTutorialShown);
            Tap(Named("tutorial_step_" + step).Named("primary_button")!);
        }
        Assert.True(career.matchTutorialShown);
        Assert.Null(Popup);
    }

    [Fact]
    public void A_review_that_waits_from_before_is_asked_without_the_tour_above_it()
    {
        (career.matchTutorialShown, GameManager.rirerIraz.totalMatchesPlayed) = (false, 0);
        // The ball is bowled and the review offered before the view opens, so the review is
        // already waiting when the tour would start. Just one popup may then be open.
        var match = career.currentUserMatchController;
        match.bowlOneBall();
        match.offerReview(MatchController.PENDING_BATTING_REVIEW);
        Open(Scene.BATTING_VIEW);
        Assert.Equal(nameof(PotentialDRSOverlay), Assert.Single(Overlay.AllOpen).GetType().Name);
    }

    [Fact]
    public void The_tour_waits_until_the_match_settings_are_closed()
    {
        PlayedCareers.Open("first-ball");
        (career.matchTutorialShown, GameManager.rirerIraz.totalMatchesPlayed) = (false, 0);
        Open(Scene.BATTING_VIEW);
        Back();
        Assert.Equal(nameof(SimSettingsOverlay), Popup);
        // The players have walked out by then.
        host.Run(15);
        // Checked again after the wait, as the tour must not start above settings that are still
        // open.
        Assert.Equal(nameof(SimSettingsOverlay), Popup);
        Back();
        Until(() => Popup == nameof(CoachSpeechOverlay));
    }
}
