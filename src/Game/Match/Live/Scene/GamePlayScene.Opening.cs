using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How the page opens: over a new innings, or over a match that was left in any state.</summary>
public partial class GamePlayScene
{
    /// <summary>How often the page looks whether the first ball may come.</summary>
    public const float START_LOOK = .1f;

    /// <summary>Seconds in which a player may still press play for the ball that has just come by itself.</summary>
    public const float START_SETTLES = 1.5f;

    /// <summary>Uncovered: the match may be played.</summary>
    private bool pageIsUp;

    /// <summary>The innings whose first ball was asked for. What the player stopped then stays stopped, on every page.</summary>
    private static Inning? startedInning;

    /// <summary>Until then a press of play means the start that has just come by itself.</summary>
    private double startedItselfUntil = -1;

    private FieldAnimationPrefab? intro;

    protected override void Created()
    {
        live = this;
        base.Created();
        if (match is not { } played) return;
        last = new(played.currentInning);
        played.currentInning?.healStuckOver();
        ThemedDay.Show(this, game, played.calendarItem);
        LeadersCaps.Begin(this, game, played.scorecard, CapsCount(played));
        RainOnThePage.PaintAheadFor(played);
    }

    /// <summary>The caps are those of the league season that is on.</summary>
    private bool CapsCount(MatchController played) =>
        played.calendarItem?.matchType?.isLeagueMatch() == true && GameManager.currentSeason != null && LeadersCaps.LeagueSeason(game) == GameManager.currentSeason;

    protected override void Started()
    {
        if (match == null) return;
        if (rainBeforeStart())
        {
            updateUI();
            pageIsUp = true;
        }
        else
        {
            playIntro();
            takeUpTheMatch();
            updateUI();
            Run(guardAtTheStart());
        }
        Run(startItself());
        Run(breathe());
    }

    protected override void SwitchedOff() => AppLife.IsWatched = Stage.IsCalm = false;

    protected override void Destroyed()
    {
        ThemedDay.Hide(this);
        LeadersCaps.End(this);
        if (live == this) live = null;
    }

    private void playIntro()
    {
        if (content == null || !match!.isInningsIntroDue() || game.simulationSettings.hideInningsIntroAnimation)
        {
            openPage();
            return;
        }
        intro = Prefabs.load<FieldAnimationPrefab>(FieldAnimationPrefab.TEMPLATE, content);
        if (matchUXMask != null)
        {
            matchUXMask.Node.On = true;
            utils.show(matchUXMask);
            ReachScreenTop.On(matchUXMask.Node);
        }
        intro.Initialise(match, getFieldSetup(), this, () =>
        {
            if (match?.currentInning is { } inning) inning.startInningsApplauseDone = true;
            openPage();
        });
    }

    private void openPage()
    {
        uncoverPage();
        Run(offerTutorial());
        pageIsUp = true;
    }

    private void uncoverPage()
    {
        if (matchUXMask == null) return;
        utils.hide(matchUXMask);
        matchUXMask.Node.On = false;
    }

    /// <summary>Never over anything else: what lies there would cover the bars that the tour wants tapped, and he could neither go on nor leave.</summary>
    private IEnumerator offerTutorial()
    {
        if (match!.hasPendingReview() || match.unresolvedBall() != null) yield break;
        // Such as the match settings, opened by a key during the intro.
        while (Overlay.AnyOpen) yield return null;
        if (game.shouldShowMatchTutorial()) GameplayTutorial.Offer(this);
    }

    /// <summary>Goes on exactly where the match was left: at a question, behind a ball that was not cleared up, or between two balls.</summary>
    private void takeUpTheMatch()
    {
        if (match!.hasPendingReview()) { showPendingReview(held: false); return; }
        if (match.unresolvedBall() is not { } ball) { afterBall(); return; }
        said.milestoneLine = Quietly(DrsAnswer.ForDecided(match)?.replay);
        if ((RivalReview.ForDecided(match) ?? RivalReview.ForLastBall(match)) is { } review)
        {
            last.rivalReview = review;
            match.resolveRivalReview(review);
            ball = match.unresolvedBall() ?? ball;
            said.milestoneLine = new(review.line, RivalFlash(review));
        }
        last.isAppealedFor = bringsAnAppeal(ball);
        stopAfterBall(ball);
    }

    // ---- the first ball, and the wait for the player ----------------------------------------------

    protected virtual bool touchedNow => Pointer.IsHeld;

    protected virtual double startClock => Now;

    protected virtual bool canBowlNextBall() => true;

    /// <summary>The first ball of an innings comes by itself, once the page has been clear for a moment.</summary>
    private IEnumerator startItself()
    {
        for (double clearSince = -1; ;)
        {
            if (match?.currentInning is not { isSuperOver: false } inning || startedInning == inning || inning.isEndOfInning() || ballsBowled(inning) > 0) yield break;
            if (!PlayBarRules.StartsItself(false, canBowlNextBall(), busyAtTheStart(), simulationState == SimulationState.SIMULATE)) clearSince = -1;
            else if (clearSince < 0) clearSince = startClock;
            else if (startClock - clearSince >= PlayBarRules.BEAT)
            {
                onClickSimulateOver();
                startedItselfUntil = Now + START_SETTLES;
                yield break;
            }
            yield return Wait.Seconds(START_LOOK);
        }
    }

    /// <summary>The play button breathes once the player has kept a clear page waiting.</summary>
    private IEnumerator breathe()
    {
        double touched = startClock, waitsSince = -1, looksAt = 0, popupMoved = touched;
        bool covered = false;
        while (true)
        {
            double now = startClock;
            if (touchedNow) touched = now;
            bool waits = playBar?.label is { } word && !word.StartsWith("Stop", StringComparison.Ordinal);
            if (now >= looksAt) (covered, looksAt) = (waits && pageBusy(), now + START_LOOK);
            waitsSince = !waits || covered ? -1 : waitsSince < 0 ? now : waitsSince;
            bool breathes = PlayBarRules.Breathes(waits, covered, waitsSince < 0 ? 0 : (float)(now - Math.Max(waitsSince, touched)));
            playBar?.Breathe(breathes);
            // Who is asked for the next batter may be away for an hour.
            if (touchedNow || !Overlay.AnyOpen || Tween.AnyEnds) popupMoved = now;
            // A match that waits for its player may do so all night.
            AppLife.IsWatched = !waits && !Overlay.AnyOpen;
            var field = currentBallPlay();
            Stage.IsCalm = field is not { isVisited: true }
                && (now - popupMoved >= PlayBarRules.BREATHE_AFTER || breathes && field is not ({ isWalking: true } or { holdsTheMatch: true }));
            yield return null;
        }
    }
}
