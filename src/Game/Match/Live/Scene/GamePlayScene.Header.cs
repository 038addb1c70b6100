using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The refresh of the whole page; the clubs' header, its flashes, and the play bar.</summary>
public partial class GamePlayScene
{
    /// <summary>The header card at rest.</summary>
    public static readonly VornColor HEADER_CARD =
        new(MatchHeaderClubs.CardColour.r, MatchHeaderClubs.CardColour.g, MatchHeaderClubs.CardColour.b, MatchHeaderClubs.CardColour.a);

    private PlayBar? playBar;
    private MatchHeaderClubs? clubs;

    /// <summary>Made once for all pages: it holds none of them.</summary>
    private static readonly Action speedChanged = () => SaveGameCheckpoint.yesPleaseSave = true;

    public Node? headerCard => field ??= matchUXContent?.Child("header_card");

    public virtual void updateUI()
    {
        if (match is not { currentInning: { } inning } played) return;
        FreeHit.Sync(inning, inning.battingTeam.isUserTeam());
        if (clubs == null && headerCard != null) clubs = MatchHeaderClubs.Create(headerCard, 0, HEADER_CARD);
        if (clubs != null)
        {
            clubs.card.Color = HEADER_CARD;
            if (!raining || !clubs.hasShown) clubs.Show(played.scorecard, inning, game.playerTeam, game.simulationSettings.runsWicketsReversed, last.scoredBall, clock.paceTick);
        }
        showOnBar(PlayBarRules.SIMULATE);
        viewSwitcher?.UpdateUI();
        sayCommentary();
        paintRain();
    }

    /// <summary>After a change of the match between two balls. A match that runs keeps its word on the bar.</summary>
    public void updateUIBetweenBalls()
    {
        if (ballUnresolved) return;
        var word = simulationState == SimulationState.SIMULATE ? playBar?.label : null;
        updateUI();
        if (word != null && playBar?.label == PlayBarRules.SIMULATE) showOnBar(word);
    }

    protected void showOnBar(string label)
    {
        if (wicketHolds && label == PlayBarRules.SIMULATE) label = PlayBarRules.WICKET;
        if (playBar == null && simulateButtonText != null)
            playBar = PlayBar.On(simulateButtonText, () => GameManager.currentGame?.simulationSettings, speedChanged);
        if (playBar != null) playBar.Show(label);
        else if (simulateButtonText != null) simulateButtonText.Text = label;
    }

    /// <summary>Under a popup nothing blinks.</summary>
    public void flashHeader(VornColor colour, int times) { if (!BatterAnswers.CoversThePage()) clubs?.Flash(colour, times); }

    /// <summary>What the ball was, in colour, sound and touch.</summary>
    private void flashHeadlines(Ball ball)
    {
        Haptics.Play(ball, match!.currentInning.battingTeam.isUserTeam());
        bool boundary = ball.extrasRuns == null && ball.runsScored is 4 or 6;
        if (ball.isWicketTaken() || said.freeHitLine == null && boundary)
        {
            ApplauseShortSound.InstantiateAndPlayAndDestroy();
            CrowdCheerOnceSound.InstantiateAndPlayAndDestroy();
        }
        if (ball.isWicketTaken()) flashHeader(VornColor.FLASH_RED, 4);
        else if (said.freeHitLine != null) flashHeader(VornColor.FLASH_GOLD, 3);
        else if (boundary) flashHeader(VornColor.FLASH_GREEN, 3);
        else if (ball.extrasRuns is ExtrasRuns.WIDE or ExtrasRuns.BYES or ExtrasRuns.NO_BALL) flashHeader(VornColor.ORANGEISH, 3);
    }
}
