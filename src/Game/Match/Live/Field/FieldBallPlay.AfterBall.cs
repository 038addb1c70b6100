using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>From the end of the ball's way until everybody is ready for the next one.</summary>
public sealed partial class FieldBallPlay
{
    /// <summary>Seconds that a four or a six is watched for at least.</summary>
    private const float BOUNDARY_SECONDS = .8f;

    /// <summary>Ticks: a run; the bowler's way back; the change of ends.</summary>
    private const float RUN_TICKS = .5f, BACK_TICKS = .8f, ENDS_TICKS = 1.1f;

    private const float NEW_BATTER_SECONDS = .5f, NEW_BATTER_FROM = .4f;

    /// <summary>The ball has come to its end. Returns the seconds that the field still needs.</summary>
    public float afterBall(CommentaryShot.Shot shot, Ball ball, bool overEnded, float tick)
    {
        bool thrown = chased && plan.throws || dropping || relaying;
        shot = Flown(shot);
        var seen = boundary;
        boundary = null;
        bool stays = shot.kind is CommentaryShot.Kind.PAD or CommentaryShot.Kind.STUMPS;
        if (upstairs != ThirdUmpire.Answer.NONE) AwaitAnswer(shot, ball, tick);
        else if (!stays) showRuns(ball, seen == null ? shot.to : lookRunsAt(seen, shot.to));

        int runs = thrown ? 0 : runsRun(ball);
        float hold = stays ? RUN_OUT_HOLD * tick : 0;
        float after = MathF.Max(hold, runs * tick * RUN_TICKS);
        if (shot.kind is CommentaryShot.Kind.FOUR or CommentaryShot.Kind.SIX) after = MathF.Max(after, BOUNDARY_SECONDS);
        if (chased) after = MathF.Max(after, chaseLeft(plan) * tick);
        if (dropping) after = MathF.Max(after, (float)DeepDrop.Left(drop) * tick);
        if (relaying) after = MathF.Max(after, (float)(relay.end - relay.roll) * tick);
        if (seen != null) after = MathF.Max(after, lookLeft(seen, shot.to, tick));

        bool wicketSeen = seeWicket && ball.isWicketTaken();
        wicketAt = !ball.isWicketTaken() ? 0
            : relaying ? (float)(relay.downAt - relay.roll) * tick
            : chased ? MathF.Max(0, (float)((plan.kind == FieldChase.Kind.RUN_OUT ? plan.arriveAt : plan.reachAt) - plan.roll) * tick)
            : 0;
        lineLands(after);
        if (chased && plan.kind == FieldChase.Kind.CATCH || relaying) calls?.Hush(Now);
        Run(afterTheBall(shot, ball, runs, hold, overEnded, tick, thrown, wicketSeen, seen));

        foreach (var visitor in visitors) visitor.AfterBall(overEnded, after, ball.isWicketTaken());
        return after;
    }

    /// <summary>Ticks of a chase that are left once the ball has stopped.</summary>
    public static float chaseLeft(FieldChase.Plan plan) => (float)(plan.kind switch
    {
        FieldChase.Kind.RUN_OUT => plan.arriveAt + RUN_OUT_HOLD - plan.roll,
        FieldChase.Kind.RUNS => Math.Max(plan.arriveAt, plan.home) - plan.roll,
        _ => Math.Max(0, plan.reachAt - plan.roll),
    });

    private IEnumerator afterTheBall(CommentaryShot.Shot shot, Ball ball, int runs, float hold, bool overEnded, float tick, bool throws, bool seeing, BoundaryLooks.Look? played)
    {
        int since = Hold();
        // Nobody comes in, and nobody changes ends, once the innings is over.
        bool goesOn = match?.currentInning?.isEndOfInning() != true;
        Routine? crossing = null;
        try
        {
            if (shot.kind is CommentaryShot.Kind.FOUR or CommentaryShot.Kind.SIX)
            {
                // The ball is fetched for longer than the next over waits.
                if (overEnded && goesOn) crossing = Run(changeEnds(tick));
                Run(flashRope(shot.to));
                if (stadium != null) cheerFor(played, shot, tick);
                if (hitsBoard && shot.kind == CommentaryShot.Kind.FOUR) target?.Hit(Now);
            }
            hitsBoard = false;
            MarkTheCatcher(shot, ball, seeing, tick);
            if (relaying) Run(relayTaken(field.fielders[relay.catcher], shot, ball, wicketAt));
            else nameCatcher(shot, ball);

            if (hold > 0) yield return Wait.Seconds(hold);
            if (IsPutDownAtSlip(shot, ball)) Run(whileBusy(PutDownAtSlip(shot.to, tick)));
            else if (!throws) hideBall();
            if (played != null) Run(LookJob(lookAfter(played, tick)));
            yield return runBatters(runs, RUN_TICKS * tick);
            while (chasing > 0 || lookJobs > 0 || sixLanding is { holdsTheMatch: true }) yield return null;
            releaseLookFielder();
            while (waitsUpstairs) yield return null;
            if (!seeing)
            {
                endsHeld = overEnded && holdEnds;
                yield return settle(ball.isWicketTaken() && goesOn, overEnded && goesOn && !endsHeld, tick, crossing);
            }
            pitch?.Wear(match, true);
        }
        finally { LetGo(since); }
    }

    private void MarkTheCatcher(CommentaryShot.Shot shot, Ball ball, bool seeing, float tick)
    {
        if (!seeing)
        {
            int taker = relaying ? relay.catcher : shot.fielder;
            if (ball.isWicketTaken() && taker >= 0) Run(catcher(taker, fallsLater ? wicketAt : 0, 2.2f * tick));
            return;
        }
        waitingToWalk = true;
        if (!fallsLater)
            redUntilWalk(shot.fielder >= 0 ? fielderMarker(shot.fielder)
                : ball.wicket!.reason != WicketReason.CAUGHT ? null
                : shot.kind switch { CommentaryShot.Kind.BOWLER => FieldMarker.On(bowler), CommentaryShot.Kind.KEEPER => FieldMarker.On(keeper), _ => null });
        celebrating = Run(celebrate(ball, wicketAt));
    }

    // ---- back to their places -------------------------------------------------------------------

    /// <param name="crossing">The batters change ends already.</param>
    private IEnumerator settle(bool newBatter, bool overEnded, float tick, Routine? crossing)
    {
        if (newBatter)
        {
            var fresh = striker;
            setAlpha(fresh, 1);
            setAt(fresh, CommentaryShot.STRIKER);
            pitch?.Whole();
            Run(tween(NEW_BATTER_SECONDS, t => fresh.Node.Scale = new(NEW_BATTER_FROM + (1 - NEW_BATTER_FROM) * ease(t))));
        }
        var back = runningUp || hasRunIn ? null : Run(BowlerTo(look.mark, BACK_TICKS * tick));
        var kept = hasRunIn || Vector2.DistanceSquared(keeper.Node.Position, look.keeper) <= .25f ? null
            : SendKeeper(walkTo(keeper, look.keeper, (overEnded ? ENDS_TICKS : BACK_TICKS) * tick));
        if (overEnded) yield return crossing ?? Run(changeEnds(tick));
        if (back != null) yield return back;
        if (!overEnded) yield break;
        if (kept != null) yield return kept;
        WaitForTheNextBowler();
    }

    /// <summary>Who bowls the next over may have been named while they walked: a spinner waits elsewhere, and so does his keeper.</summary>
    private void WaitForTheNextBowler()
    {
        if (hasRunIn || waitingToWalk) return;
        SendBack(keeper, look.keeper);
        if (!runningUp) SendBack(bowler, look.mark);
    }

    private IEnumerator changeEnds(float tick)
    {
        skipping?.Stop();
        strikerIsA = !strikerIsA;
        var (near, far) = (striker, nonStriker);
        Vector2 nearFrom = near.Node.Position, farFrom = far.Node.Position;
        return tween(ENDS_TICKS * tick, t =>
        {
            setAt(near, Vector2.Lerp(nearFrom, CommentaryShot.STRIKER, ease(t)));
            setAt(far, DownThePitch(farFrom, ease(t)));
        });
    }

    /// <summary>The review is settled without a wicket: the batters change the ends that they held.</summary>
    public void ChangeEnds(float tick)
    {
        if (!endsHeld || !IsRunning) return;
        endsHeld = false;
        Run(whileBusy(changeEnds(tick)));
    }

    private Routine SendKeeper(IEnumerator way)
    {
        keeperWalk?.Stop();
        return keeperWalk = Run(way);
    }

    /// <summary>Moves somebody at a walking ease.</summary>
    private static IEnumerator walkTo(Image person, Vector2 to, float seconds)
    {
        var from = person.Node.Position;
        return tween(seconds, t => setAt(person, Vector2.Lerp(from, to, ease(t))));
    }
}
