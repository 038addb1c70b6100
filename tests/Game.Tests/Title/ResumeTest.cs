using Kestova.Career;

namespace Kestova.Screens.Tests;

/// <summary>Where Continue leads when the career was saved during a match.</summary>
public sealed class ResumeTest() : PageTest("first-ball")
{
    private static MatchController match => career.currentUserMatchController;

    /// <summary>The page that opens, through the innings break where there is one.</summary>
    private (Scene? Page, bool AfterBreak) Resumed()
    {
        Scene? opened = null;
        QovSaveGameSlot.Resume(career, match, scene => opened = scene);
        if (Popup == null) return (opened, false);
        Assert.Null(opened);
        ((InningsCompletedOverlay)Overlay.AllOpen[^1]).onClickAcknowledgeButton();
        host.Frame();
        return (opened, true);
    }

    /// <summary>To the innings' last ball, after which nobody has tidied up yet.</summary>
    private static void PlayOn()
    {
        for (match.bowlOneBall(); !match.currentInning.isEndOfInning(); match.bowlOneBall()) match.postBallCleanup();
    }

    [Fact]
    public void A_match_goes_on_exactly_where_it_was_left()
    {
        Stub(Scene.MAIN_MENU);
        Open(Scene.MAIN_MENU);
        Assert.Equal((Scene.BATTING_VIEW, false), Resumed());
        PlayOn();
        Assert.Equal((Scene.BATTING_VIEW, false), Resumed());
        match.postBallCleanup();

        // Between the innings, and again before the first ball of the chase.
        Assert.Equal((Scene.BOWLING_VIEW, true), Resumed());
        Assert.Equal((MatchState.REGULAR, true), (match.getMatchState(), match.isAtChaseStart()));
        Assert.Equal((Scene.BOWLING_VIEW, true), Resumed());
        match.bowlOneBall();
        match.postBallCleanup();
        Assert.Equal((Scene.BOWLING_VIEW, false), Resumed());

        // Out of reach: a tie would go on in a super over.
        match.scorecard.firstInning.runsScored += 500;
        ((SecondInning)match.currentInning).runsToWin += 500;
        PlayOn();
        match.postBallCleanup();
        var (card, season) = (match.scorecard, career.currentSeason);
        Assert.DoesNotContain(card, season.scorecards);
        for (int again = 0; again < 2; again++)
        {
            Assert.Equal((Scene.MAIN_MENU, false), Resumed());
            Assert.Single(season.scorecards, filed => filed == card);
        }
    }
}
