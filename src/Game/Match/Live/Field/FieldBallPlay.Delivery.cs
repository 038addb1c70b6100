using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The run-up, the ball to the bat, and what the ball will get afterwards.</summary>
public sealed partial class FieldBallPlay
{
    /// <summary>Share of the way from the bat in the time a ball rolls that nobody chases.</summary>
    public const float FLIGHT_SCALE = .4f;

    /// <summary>Shares of a tick: the delivery, and the throw of a run out without a chase.</summary>
    private const float DELIVERY = .12f, THROWN_BACK = .15f;
    private const float ROLL = .2f, ROLL_OVER = 300, ROLL_LEAST = .25f, ROLL_MOST = .48f, ROLL_THROWN = .33f;

    private const float SHADOW_ALPHA = .45f, THROW_LINE = .7f * LINE;

    /// <summary>The bowler of the innings' next ball decides where bowler and keeper wait.</summary>
    public void readLook(Inning? inning) => look = BowlerLooks.For(inning?.getCurrentBowler()?.player);

    /// <summary>Tenths of the wait before a ball after which the run-up must already be on.</summary>
    public int earlyRunUpTenths(Inning inning, int tickTenths)
    {
        readLook(inning);
        return look.earlyTenths(tickTenths);
    }

    // ---- the bowler -----------------------------------------------------------------------------

    /// <summary>Counts an animation among those that hold the people, and out again whatever ends it.</summary>
    private IEnumerator whileBusy(IEnumerator animation)
    {
        int since = Hold();
        try { yield return animation; }
        finally { LetGo(since); }
    }

    private int Hold()
    {
        busy++;
        return clearings;
    }

    private void LetGo(int since)
    {
        if (since == clearings) busy--;
    }

    /// <summary>Moves the bowler until somebody else does.</summary>
    private IEnumerator moveBowler(float seconds, Action<float> step)
    {
        int move = ++bowlerMove;
        Tween.KillOf(bowler.Node);
        double start = Now;
        while (move == bowlerMove)
        {
            float t = seconds <= 0 ? 1 : (float)Math.Clamp((Now - start) / seconds, 0, 1);
            step(t);
            if (t >= 1) yield break;
            yield return null;
        }
    }

    public void runUp(float seconds)
    {
        throwLine.Enabled = false;
        fadeLines();
        fadeRuns(.2f);
        showRope(false);
        pitch?.Whole();
        runningUp = true;
        var now = look;
        var from = bowler.Node.Position;
        Run(whileBusy(moveBowler(seconds, t =>
        {
            float p = MathF.Pow(t, now.power);
            setAt(bowler, PastTheNonStriker(BowlerLooks.LETS_GO, from, 1 - Math.Clamp(p, 0, 1)));
            bowler.Node.Scale = new(t >= 1 ? 1 : now.size(p, t));
        })));
    }

    /// <summary>The ball is not bowled after all.</summary>
    public void walkBack(float seconds)
    {
        runningUp = false;
        bowler.Node.Scale = Vector2.One;
        Run(whileBusy(BowlerTo(look.mark, seconds)));
    }

    private IEnumerator BowlerTo(Vector2 to, float seconds)
    {
        var from = bowler.Node.Position;
        return moveBowler(seconds, t => setAt(bowler, PastTheNonStriker(from, to, ease(t))));
    }

    /// <summary>On his way from the crease to his mark he stays out as long as the non-striker is beside him, and only then turns in.</summary>
    private static Vector2 PastTheNonStriker(Vector2 crease, Vector2 mark, float e)
    {
        const float PAST = 36;
        float far = MathF.Abs(mark.Y - crease.Y), turned = MathF.Min(1, e * MathF.Max(1, far / PAST));
        return new(crease.X + (mark.X - crease.X) * turned * turned, crease.Y + (mark.Y - crease.Y) * e);
    }

    private void FollowThrough(BowlerLooks.Look his, CommentaryShot.Shot shot, float tick)
    {
        runningUp = false;
        bowler.Node.Scale = Vector2.One;
        if (chased && plan.who == FieldChase.Who.BOWLER || shot.kind == CommentaryShot.Kind.BOWLER)
        {
            bowlerMove++;
            setAt(bowler, BowlerLooks.LETS_GO);
            return;
        }
        // The non-striker may need the room beside him.
        var through = his.through + new Vector2(MathF.Max(0, SkipFrom(shot).X), 0);
        Run(whileBusy(moveBowler(his.throughTicks * tick, t => setAt(bowler, BowlerLooks.LETS_GO + through * (1 - (1 - t) * (1 - t))))));
    }

    // ---- the ball -------------------------------------------------------------------------------

    /// <summary>Plays a ball that was bowled. Returns the seconds until it has come to its end.</summary>
    /// <param name="shot">Read from the ball's line.</param>
    /// <param name="places">Where the fielders stand; without them nobody goes for the ball.</param>
    /// <param name="tick">Seconds of one step of the pace.</param>
    /// <param name="number">Legal balls of the innings before this one.</param>
    public float play(CommentaryShot.Shot shot, Ball delivery, List<Vector2>? places, Player? ballBowler, float tick, int number)
    {
        if (endsHeld)
        {
            endsHeld = false;
            strikerIsA = !strikerIsA;
            setAt(striker, CommentaryShot.STRIKER);
            setAt(nonStriker, CommentaryShot.NON_STRIKER);
        }
        dropEdge();
        shotField = places;
        var his = BowlerLooks.For(ballBowler);
        ballKeeper = his.keeper;
        chaseRuns = runsRun(delivery);
        PlanFielding(shot, delivery, places, tick);
        catcherName = delivery.wicket?.otherPlayerInvolved?.getShortName();
        lastChase = chased ? plan.kind : FieldChase.Kind.NONE;
        SendUpstairs(shot, delivery, number);

        facedBy = striker;
        sprayDamp = (float)BallSpray.Damp(match, number);
        sprayBall = (uint)number + 1;
        stumpsLit = delivery.wicket is { } wicket && LedStumps.Lights(wicket.reason, stadium?.Level ?? 0);
        shot = Flown(shot);
        FollowThrough(his, shot, tick);
        boundary = shot.kind is CommentaryShot.Kind.FOUR or CommentaryShot.Kind.SIX ? pickLook(shot, places, number) : null;
        avoidWords = boundary == null ? null : BoundaryLooks.Avoid(boundary.name);

        float deliver = tick * DELIVERY * SpeedGun.FlightTime(paceChange), rise = SpeedGun.FlightLoop(paceChange, his.loop);
        paceChange = SpeedGun.Change.NONE;
        bool wicketFalls = delivery.isWicketTaken();
        if (shot.kind is CommentaryShot.Kind.PAD or CommentaryShot.Kind.STUMPS)
        {
            Run(bowlTo(shot, wicketFalls, deliver, 0, 0, rise, tick));
            return deliver;
        }
        float back = shot.kind == CommentaryShot.Kind.RUN_OUT && !chased ? tick * THROWN_BACK : 0;
        float travel = RollOf(shot) * tick;
        if (shot.edge == CommentaryShot.Edge.OVER) travel = MathF.Max(travel, tick);
        if (boundary != null) travel = lookTravel(boundary, shot.to, travel, tick);
        PlanLanding(shot, delivery, deliver, travel, number);
        Run(bowlTo(shot, wicketFalls, deliver, travel, back, rise, tick));
        return back + deliver + travel;
    }

    /// <summary>A dropped catch in the deep, else a chase, else a catch over the rope and back.</summary>
    private void PlanFielding(CommentaryShot.Shot shot, Ball delivery, List<Vector2>? places, float tick)
    {
        chased = dropping = relaying = false;
        relayLook = null;
        if (places == null || !SlowMoments.Chases(tick)) return;
        dropping = DeepDrop.TryPlan(shot, chaseRuns, places, ballKeeper, out drop);
        if (dropping) return;
        chased = FieldChase.TryPlan(shot, chaseRuns, delivery.extrasRuns is ExtrasRuns.BYES or ExtrasRuns.LEG_BYES, delivery.wicket?.reason,
            delivery.extrasRuns is ExtrasRuns.WIDE or ExtrasRuns.NO_BALL, places, ballKeeper, out plan, twoMen: true);
        if (!chased) return;
        if (plan.kind == FieldChase.Kind.CATCH && delivery.isWicketTaken() && seeWicket && !ReducedMotion.Enabled && pickRelay(shot, places, out relay))
        {
            relaying = true;
            relayLook = relay.look;
            chased = false;
        }
        else if (plan.twoMen) plan = FieldChase.Skied(plan, pickSkier(plan));
    }

    /// <summary>The shot as the field plays it: to where the ball is fielded, dropped or lands.</summary>
    private CommentaryShot.Shot Flown(CommentaryShot.Shot shot)
    {
        if (chased) shot = shot with { to = plan.stop };
        if (dropping) shot = DeepDrop.Flown(shot, drop);
        if (relaying) shot = RelayCatch.Flown(shot, relay);
        return landed(shot);
    }

    private CommentaryShot.Shot landed(CommentaryShot.Shot shot) => shot.kind switch
    {
        CommentaryShot.Kind.SIX when stadium != null => shot with { to = stadium.SixTo(shot.to) },
        CommentaryShot.Kind.KEEPER when shot.to == CommentaryShot.KEEPER => shot with { to = ballKeeper },
        CommentaryShot.Kind.BOWLER => shot with { to = shot.to + BowlerLooks.LETS_GO - CommentaryShot.CREASE },
        _ => shot,
    };

    /// <summary>Where the ball comes past the batter, or meets his bat.</summary>
    private Vector2 BatFor(CommentaryShot.Shot shot) => IsWide(shot) ? CommentaryShot.STRIKER with { X = shot.to.X } : CommentaryShot.STRIKER;

    private bool IsWide(CommentaryShot.Shot shot) => shot.kind == CommentaryShot.Kind.KEEPER && shot.to != ballKeeper;

    /// <summary>Ticks that the ball travels from the bat.</summary>
    private float RollOf(CommentaryShot.Shot shot)
    {
        if (dropping) return (float)drop.roll;
        if (relaying) return (float)relay.roll;
        if (chased) return (float)plan.roll;
        float most = shot.kind == CommentaryShot.Kind.RUN_OUT ? ROLL_THROWN : ROLL_MOST;
        return Math.Clamp(ROLL + Vector2.Distance(shot.to, CommentaryShot.STRIKER) * FLIGHT_SCALE / ROLL_OVER, ROLL_LEAST, most);
    }

    private IEnumerator bowlTo(CommentaryShot.Shot shot, bool wicket, float deliver, float travel, float back, float rise, float tick)
    {
        int since = Hold();
        try
        {
            var seen = boundary;
            hideLines();
            hideRuns();
            hideFlight();
            ball.Color = GOLD;
            showBall(true);
            setBall(CommentaryShot.CREASE, BALL);
            var bat = BatFor(shot);
            yield return tween(deliver, t =>
            {
                var ground = Vector2.Lerp(CommentaryShot.CREASE, bat, t);
                setBall(ground + new Vector2(0, MathF.Sin(MathF.PI * t) * rise), BALL);
                if (rise > 0) ShowShadow(ground, SHADOW_ALPHA);
            });
            hideFlight();
            pitch?.Wear(match, false);
            bool stays = shot.kind is CommentaryShot.Kind.PAD or CommentaryShot.Kind.STUMPS;
            StartFielding(shot, stays, travel, tick);
            if (stays)
            {
                if (!wicket) yield break;
                ball.Color = OUT;
                setBall(CommentaryShot.STRIKER, OUT_BALL);
                if (shot.kind == CommentaryShot.Kind.STUMPS) pitch?.Break(stumpsLit);
                yield break;
            }
            if (!wicket) MakeWay(shot, tick);
            yield return Fly(shot, seen, wicket, travel, tick);
            if (back <= 0) yield break;
            yield return tween(back, t => ThrowBall(shot.to, CommentaryShot.STRIKER, t));
            pitch?.Break(stumpsLit);
        }
        finally { LetGo(since); }
    }

    /// <summary>The ball has met the bat, or missed it: whoever has something to do sets off.</summary>
    private void StartFielding(CommentaryShot.Shot shot, bool stays, float travel, float tick)
    {
        if (chased && !stays) Run(chase(plan, tick));
        int chaser = chased && plan.who == FieldChase.Who.FIELDER ? plan.fielder : -1;
        if (shot.edge != CommentaryShot.Edge.NONE && EdgeLooks.TryPlan(shot, CommentaryShot.STRIKER, shotField, ballKeeper, travel, chaser, out var edge))
            Run(edgeMoves(edge));
        if (IsWide(shot)) SendKeeper(RunTo(keeper.Node, shot.to, travel));
        if (dropping) Run(spill(drop, tick));
        if (relaying) Run(relayAtRope(relay, tick));
        bool two = chased && plan.twoMen;
        calls?.Hit(chased, plan, dropping || relaying, chaseRuns, shot.mixUp, striker.Node, nonStriker.Node, bowler.Node,
            two ? heldFielder : null, two ? otherFielder : null, keeper.Node, catcherName, tick, Now);
    }

    private IEnumerator Fly(CommentaryShot.Shot shot, BoundaryLooks.Look? seen, bool wicket, float travel, float tick)
    {
        var bat = BatFor(shot);
        if (seen?.name == BoundaryLooks.Name.OVER) Run(LookJob(chaseOver(seen, shot.to, travel, tick)));
        var flown = seen?.name == BoundaryLooks.Name.BOARDS ? shot with { to = seen.hit } : shot;
        var wets = spray != null && BallSpray.RollOf(flown, bat, out var roll) ? spray.Roll(roll, sprayDamp, sprayBall) : null;
        yield return tween(travel, t =>
        {
            if (seen == null || !paintLook(seen, bat, t)) paintFlight(flown, bat, t);
            wets?.Invoke(t);
        });
        hideFlight();
        setBall(flown.to, BALL);
        if (seen != null && (landLook(seen, bat) || landCatch(seen, flown, bat))) yield break;
        drawLine(flown, bat, wicket && !fallsLater ? OUT : GOLD);
    }

    private void ThrowBall(Vector2 from, Vector2 to, float t)
    {
        var at = Vector2.Lerp(from, to, t);
        setBall(at, BALL);
        stretch(throwLine, from, at, THROW_LINE);
    }

    /// <summary>Moves the ball; whether it can be seen stays as it is.</summary>
    private void setBall(Vector2 at, float size)
    {
        setAt(ball, at);
        setAt(ballEdge, at);
        ball.Node.Size = new(size);
        ballEdge.Node.Size = new(size + BALL_EDGE);
    }

    private void showBall(bool on) => ball.Enabled = ballEdge.Enabled = on;

    private void hideBall()
    {
        showBall(false);
        ball.Color = GOLD;
        ballEdge.Color = EDGE;
        setBall(ball.Node.Position, BALL);
        hideFlight();
    }
}
