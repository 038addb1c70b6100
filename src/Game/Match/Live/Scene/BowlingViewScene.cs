using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The live match while the user's club is in the field. For an over without a bowler the captain's pick is set
/// at once, and the player may take another before he plays on.
/// </summary>
public sealed class BowlingViewScene : GamePlayScene
{
    public const string CHOOSE_BOWLER = "Choose bowler";

    /// <summary>How often the page looks whether a choice is due.</summary>
    public const float CHOICE_LOOK = .1f;

    // The choice that was open when a page closed, for the page that opens next.
    private static Inning? keptFor;
    private static int keptOver;
    private static Player? keptCaptains;

    /// <summary>The over whose bowler is being chosen; 0 when none.</summary>
    private int choosingOver;

    /// <summary>The captain's own pick for it.</summary>
    private Player? captains;
    private Routine? watching;

    private static Inning? inning => match?.currentInning;

    protected override string? getAssistantOverlayText() => Assistant.BOWLING_VIEW;

    static BowlingViewScene() => Leftovers.Forget += ForgetChoice;

    private static void ForgetChoice() => (keptFor, keptOver, keptCaptains) = (null, 0, null);

    protected override bool canBowlNextBall() => inning?.getCurrentBowler() != null && choosingOver == 0 && !SavedChoice(inning);

    public override void updateUI()
    {
        if (inning == null) return;
        chooseIfDue(false);
        base.updateUI();
        showOnBar(NobodyToBowl(inning) && BallToBowl(match, pageBats) ? CHOOSE_BOWLER : PlayBarRules.SIMULATE);
        // What was left open stands there in the page's first picture.
        showChoices(animate: watching != null);
        if (watching == null && IsRunning) watching = Run(chooseWhenDue());
    }

    public override void onClickSimulateOver()
    {
        if (!raining) playWithTheChosen();
        base.onClickSimulateOver();
    }

    public override void onClickNext()
    {
        if (raining) return;
        if (inning?.getCurrentBowler() != null || match?.unresolvedBall() != null)
        {
            playWithTheChosen();
            base.onClickNext();
        }
        else if (chooseIfDue(true)) updateUI();
        else OneClickBowlingSelectionOverlay.load(canvas, match!);
    }

    // ---- the choice ---------------------------------------------------------------------------------------------

    /// <summary>The career was saved while the player was choosing.</summary>
    public static bool SavedChoice(Inning? inning) =>
        inning is { overBeingChosen: > 0 } && inning.overBeingChosen == BowlerChoice.OverToChoose(inning) && inning.getCurrentBowler() != null;

    /// <param name="tapped">The player asked for it; else it waits until the page is clear.</param>
    /// <returns>Whether a choice is open.</returns>
    private bool chooseIfDue(bool tapped)
    {
        bool bowls = inning?.bowlingTeam.isUserTeam() == true;
        int over = bowls ? BowlerChoice.OverToChoose(inning) : 0;
        bool isSet = inning?.getCurrentBowler() != null;
        if (choosingOver == 0 && over > 0 && isSet)
        {
            bool kept = keptFor == inning && keptOver == over;
            if (!kept && SavedChoice(inning)) (kept, keptFor, keptOver, keptCaptains) = (true, inning, over, inning!.getCurrentBowler()!.player);
            if (kept) (choosingOver, captains) = (over, keptCaptains);
        }
        if (choosingOver > 0 && (choosingOver != over || !isSet)) endChoice();
        if (choosingOver > 0 || over == 0 || isSet) return choosingOver > 0;
        if (!tapped && (simulationState == SimulationState.SIMULATE || !pageIsClear())) return false;
        if (BowlerChoice.Open(inning!, match!.scorecard) is not { } pick) return false;
        (choosingOver, captains) = (over, pick);
        (keptFor, keptOver, keptCaptains) = (inning, over, pick);
        inning!.overBeingChosen = over;
        return true;
    }

    private void endChoice()
    {
        (choosingOver, captains) = (0, null);
        if (keptFor != null) keptFor.overBeingChosen = 0;
        if (inning != null) inning.overBeingChosen = 0;
        ForgetChoice();
    }

    // The choices would cover where an over's last six came down.
    private bool pageIsClear() =>
        !pageBusy() && !momentWaits && mainPage() is { heldBowler: null, IsRunning: true, ballPlay: not { showsCard: true } } page && page.Node.Get<MilestoneRow>() is not { isPlaying: true };

    private IEnumerator chooseWhenDue()
    {
        while (true)
        {
            yield return Wait.Seconds(CHOICE_LOOK);
            if (choosingOver == 0 && simulationState == SimulationState.STOPPED && inning is { } now && now.getCurrentBowler() == null
                && BowlerChoice.OverToChoose(now) > 0 && chooseIfDue(false)) updateUI();
        }
    }

    private void showChoices(bool animate)
    {
        if (mainPage()?.layout is not { } page) return;
        if (choosingOver == 0 || raining || inning?.getCurrentBowler() is not { } set) { page.ChooseNobody(animate); return; }
        var choices = BowlerChoice.Choices(inning, captains);
        string question = choices is [var first, ..] && !BowlingLineup.isEligibleBowler(first.player) ? "Only keepers left" : OneClickBowlingSelectionOverlay.Title(choosingOver);
        page.Choose(inning, match!.scorecard, choosingOver, choices, set.player, question.ToUpperInvariant(), choose, animate);
    }

    private void choose(Bowler bowler)
    {
        if (choosingOver == 0 || choosingOver != BowlerChoice.OverToChoose(inning)) return;
        inning!.pickBowlerForNextOver(bowler.player);
        updateUIBetweenBalls();
    }

    private void playWithTheChosen()
    {
        if (choosingOver == 0)
        {
            if (inning != null) inning.overBeingChosen = 0;
            return;
        }
        endChoice();
        showChoices(true);
    }
}
