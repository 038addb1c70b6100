using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Men run after the ball and throw it in, and the batters run.</summary>
public sealed partial class FieldBallPlay
{
    /// <summary>Ticks for which a run out, or a ball at the pads or the stumps, is held.</summary>
    public const float RUN_OUT_HOLD = 1.2f;

    /// <summary>How faint the batter gets who is run out.</summary>
    public const float RUN_OUT_ALPHA = .35f;

    /// <summary>Jobs that run side by side; whoever started them waits for all.</summary>
    private sealed class Jobs(FieldBallPlay play)
    {
        private int left;
        public bool Running => left > 0;

        public void Start(IEnumerator job)
        {
            left++;
            play.Run(Count(job));
        }

        private IEnumerator Count(IEnumerator job)
        {
            try { yield return job; }
            finally { left--; }
        }
    }

    private IEnumerator chase(FieldChase.Plan plan, float tick)
    {
        int since = Hold();
        chasing++;
        var jobs = new Jobs(this);
        try
        {
            var chaser = plan.who switch
            {
                FieldChase.Who.KEEPER => keeper.Node,
                FieldChase.Who.BOWLER => bowler.Node,
                _ => heldFielder = field.Hold(plan.fielder),
            };
            if (plan.twoMen && chaser != null) StartSkier(jobs, plan, chaser, tick);
            else if (chaser != null) jobs.Start(after((float)FieldChase.REACT * tick, RunTo(chaser, plan.reach, (float)(plan.reachAt - FieldChase.REACT) * tick)));
            if (plan.kind == FieldChase.Kind.RUNS) jobs.Start(after((float)FieldChase.START * tick, runBatters(chaseRuns, (float)plan.runEach * tick)));
            if (plan.kind == FieldChase.Kind.RUN_OUT) jobs.Start(sentBack(plan, tick));
            if (plan.throws) jobs.Start(after((float)(plan.gatherAt + plan.gather) * tick, throwIn(plan, tick)));
            while (jobs.Running) yield return null;
        }
        finally
        {
            if (since == clearings)
            {
                keepForWalk(heldFielder);
                heldFielder = null;
                chasing--;
            }
            LetGo(since);
        }
    }

    /// <summary>Two men under a high ball, and for one of the looks a third.</summary>
    private void StartSkier(Jobs jobs, FieldChase.Plan plan, Node catcher, float tick)
    {
        jobs.Start(Follow(catcher, plan.reachAt, t => FieldChase.CatcherAt(plan, t)));
        if ((otherFielder = field.Hold(plan.other)) is { } second)
            jobs.Start(then(Follow(second, FieldChase.OtherFor(plan), t => FieldChase.OtherAt(plan, t)), () =>
            {
                if (!FieldChase.StaysOut(plan)) { releaseOther(); return; }
                keepForWalk(second);
                otherFielder = null;
            }));
        if (plan.skier == FieldChase.Skier.THREE && (thirdFielder = field.Hold(plan.third)) is { } third)
            jobs.Start(then(Follow(third, FieldChase.THIRD_FOR, t => FieldChase.ThirdAt(plan, t)), releaseThird));

        // The field may just have been changed: each comes into his planned way from where he stands. A huddle takes him out of it.
        IEnumerator Follow(Node man, double lasts, Func<double, Vector2> way)
        {
            var apart = man.Position - way(0);
            return tween((float)lasts * tick, p => { if (!HasRunIn(man)) man.Position = way(lasts * p) + apart * (1 - p); });
        }
    }

    private IEnumerator RunTo(Node person, Vector2 to, float seconds)
    {
        // He may have walked a step since the plan was made.
        var from = person.Position;
        return tween(seconds, t => { if (!HasRunIn(person)) person.Position = Vector2.Lerp(from, to, t); });
    }

    private IEnumerator throwIn(FieldChase.Plan plan, float tick)
    {
        ball.Color = GOLD;
        showBall(true);
        yield return tween((float)plan.throwTime * tick, t => ThrowBall(plan.stop, plan.throwTo, t));
        if (plan.kind == FieldChase.Kind.RUN_OUT)
        {
            if (upstairs == ThirdUmpire.Answer.OUT)
            {
                setBall(plan.throwTo, BALL);
                pitch?.Break(stumpsLit);
                while (waitsUpstairs) yield return null;
            }
            ball.Color = OUT;
            setBall(plan.throwTo, OUT_BALL);
            setAlpha(striker, RUN_OUT_ALPHA);
            if (pitch is { isBroken: false }) pitch.Break(stumpsLit);
            if (upstairs == ThirdUmpire.Answer.NONE) TurnRed(plan.fielder);
            yield return Wait.Seconds(RUN_OUT_HOLD * tick);
        }
        else if (upstairs == ThirdUmpire.Answer.NOT_OUT) pitch?.Break(LedStumps.BigGround(stadium?.Level ?? 0));
        hideBall();
    }

    // ---- the batters ----------------------------------------------------------------------------

    /// <summary>From the middle of a batter to that of a fielder whom he just doesn't touch.</summary>
    private const float PASSES = DOT + BATTER_EDGE;

    /// <summary>The runs that the batters run: boundaries, wides and no-balls are not run.</summary>
    public static int runsRun(Ball ball) => ball switch
    {
        { wicket: not null } or { extrasRuns: ExtrasRuns.WIDE or ExtrasRuns.NO_BALL } => 0,
        { extrasRuns: not null } => 1,
        { runsScored: 4 or 6 } => 0,
        _ => ball.runsScored,
    };

    /// <summary>
    /// The way of whoever goes to the bowler's end. Two batters don't fit on one line, so he leaves the pitch, on the side
    /// where the bowler doesn't end his run.
    /// </summary>
    private static Vector2 DownThePitch(Vector2 from, float e)
    {
        const float ASIDE = 15;
        return Vector2.Lerp(from, CommentaryShot.NON_STRIKER, e) - new Vector2(4 * ASIDE * e * (1 - e), 0);
    }

    /// <summary>How far the non-striker must skip so that a ball hit straight along the grass doesn't go through him.</summary>
    private static Vector2 SkipFrom(CommentaryShot.Shot shot)
    {
        const float CLEAR = 11;
        var way = shot.to - CommentaryShot.STRIKER;
        if (shot.lofted || way.Y > CommentaryShot.NON_STRIKER.Y - CommentaryShot.STRIKER.Y) return default;
        var side = Vector2.Normalize(new(way.Y, -way.X));
        float off = Vector2.Dot(CommentaryShot.NON_STRIKER - CommentaryShot.STRIKER, side);
        return MathF.Abs(off) >= CLEAR ? default : side * (MathF.CopySign(CLEAR, off) - off);
    }

    /// <summary>The non-striker skips out of the ball's way, and back unless he runs.</summary>
    private void MakeWay(CommentaryShot.Shot shot, float tick)
    {
        const float SKIP = .1f, STANDS = .15f, BACK = .3f;
        var skip = SkipFrom(shot);
        if (skip == default) return;
        var (him, aside) = (nonStriker, CommentaryShot.NON_STRIKER + skip);
        skipping = Run(whileBusy(Skip()));

        IEnumerator Skip()
        {
            yield return tween(SKIP * tick, t => setAt(him, Vector2.Lerp(CommentaryShot.NON_STRIKER, aside, t)));
            yield return Wait.Seconds(STANDS * tick);
            yield return walkTo(him, CommentaryShot.NON_STRIKER, BACK * tick);
        }
    }

    private IEnumerator runBatters(int runs, float each)
    {
        for (int i = 0; i < runs; i++)
        {
            skipping?.Stop();
            var (near, far) = (striker, nonStriker);
            var from = far.Node.Position;
            yield return tween(each, t =>
            {
                float e = ease(t);
                setAt(near, DownThePitch(CommentaryShot.STRIKER, e));
                setAt(far, Vector2.Lerp(from, CommentaryShot.STRIKER, e));
            });
            strikerIsA = !strikerIsA;
        }
    }

    /// <summary>The striker sets off, is sent back and will not make it.</summary>
    private IEnumerator sentBack(FieldChase.Plan plan, float tick)
    {
        var (runner, partner) = (striker, nonStriker);
        float run = (float)FieldChase.RUN * tick, turn = (float)plan.turn, backUp = (float)FieldChase.BACK_UP, left = (float)FieldChase.SHORT;
        if (plan.leave > 0) yield return Wait.Seconds(plan.leave * tick);
        Run(tween(backUp * run, p => Partner(backUp * p)));
        yield return tween(turn * run, p => Runner(turn * p));
        Run(tween(backUp * run, p => Partner((1 - p) * backUp)));
        yield return Wait.Seconds(FieldChase.TURN * tick);
        yield return tween((turn - left) * run, p => Runner(turn - (turn - left) * p));

        void Runner(float f) => setAt(runner, Vector2.Lerp(CommentaryShot.STRIKER, CommentaryShot.NON_STRIKER, Math.Clamp(f, 0, 1)));
        void Partner(float f) => setAt(partner, Vector2.Lerp(CommentaryShot.NON_STRIKER, CommentaryShot.STRIKER, Math.Clamp(f, 0, 1)));
    }

    // ---- giving men back ------------------------------------------------------------------------

    /// <summary>He has left his part of the ball for the joy in the middle: nothing else moves him, and he stays there.</summary>
    private bool HasRunIn(Node man) => hasRunIn || huddled.Contains(man);

    private void GiveBack(Node? man) { if (man != null && !HasRunIn(man)) field.Release(man); }

    /// <summary>A man stays where he is until the batter has walked off; without a wicket he goes home.</summary>
    private void keepForWalk(Node? held)
    {
        if (held != null && waitingToWalk && !huddled.Contains(held)) huddled.Add(held);
        else GiveBack(held);
    }

    private void releaseOther()
    {
        GiveBack(otherFielder);
        otherFielder = null;
    }

    private void releaseThird()
    {
        GiveBack(thirdFielder);
        thirdFielder = null;
    }

    private void letOtherGo()
    {
        releaseOther();
        releaseThird();
    }
}
