using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What follows an innings: the break, the super overs, the end. And what is saved on the way.</summary>
public partial class GamePlayScene
{
    /// <summary>Opens the page of the side that the user plays in the current innings.</summary>
    private void openInnings()
    {
        GamePlayViewSwitcher.currentIndex = 0;
        if (match!.currentInning.battingTeam.isUserTeam()) loadBattingView(); else loadBowlingView();
    }

    // ---- super overs -----------------------------------------------------------------------------------------

    private void superOverStart()
    {
        var card = match!.scorecard;
        if (card.superOvers.Count > 0) SuperOverOverlay.TiedAgain(card, pick);
        else
        {
            CrowdCheerOnceSound.InstantiateAndPlayAndDestroy();
            SuperOverOverlay.Tie(card, pick);
        }

        void pick() => SuperOverOverlay.Picks(card, startSuperOver);
    }

    private void startSuperOver(SuperOverRules.Picks picks)
    {
        var card = match!.scorecard;
        bool userBatsFirst = card.superOverBattingFirst().isUserTeam();
        var theirs = SuperOverRules.Suggest(card, userBatsFirst ? card.superOverChasing() : card.superOverBattingFirst());
        if (userBatsFirst) match.startSuperOver(picks, theirs); else match.startSuperOver(theirs, picks);
        SaveGameCheckpoint.yesPleaseSave = true;
        openInnings();
    }

    private void superOverBreak() => SuperOverOverlay.Break(match!.scorecard, () =>
    {
        match!.advanceToSuperOverChase();
        SaveGameCheckpoint.yesPleaseSave = true;
        openInnings();
    });

    private void superOverEnd()
    {
        var card = match!.scorecard;
        if (card.getSuperOverWinnerOrNull() is not { } winner) { finishMatch(); return; }
        if (winner.isUserTeam())
        {
            ApplauseShortSound.InstantiateAndPlayAndDestroy();
            CrowdCheerOnceSound.InstantiateAndPlayAndDestroy();
        }
        saveBeforeTheNextPicture();
        SuperOverOverlay.Result(card, finishMatch);
    }

    // ---- the end ---------------------------------------------------------------------------------------------

    /// <summary>Files the match and shows its result. Several popups and the rain lead here; only the first call counts.</summary>
    private void finishMatch()
    {
        if (match!.scorecard.SCORECARD_STATE == Scorecard.State.MATCH_ENDED) return;
        // Filed before anything is drawn: whatever goes wrong on the page, the result stands.
        match.endMatch();
        RainOnThePage.ForgetUnusedClouds();
        _PlayerTeam.markBattingPositions();
        saveBeforeTheNextPicture();
        updateUI();
        MatchEndOverlay.load(match.scorecard, loadAttributeGrowthScene);
    }

    // ---- saving ----------------------------------------------------------------------------------------------

    /// <summary>After each over, and as soon as an innings is on: a program that ends without a word takes no more than an over with it.</summary>
    private static void saveTheOver(Inning inning)
    {
        if (inning.isEndOfOver() || inning.isEndOfInning() || ballsBowled(inning) == 0) SaveGameCheckpoint.saveSoon();
    }

    private static void saveBeforeTheNextPicture()
    {
        SaveGameCheckpoint.saveSoon();
        DezodOdaPrefab.saveFlushBeforeDraw = true;
    }
}
