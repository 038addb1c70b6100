using System.Numerics;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Finding the plan. Candidates are judged in a fixed order, and of equal ones the first wins.</summary>
public static partial class FieldChase
{
    /// <summary>The people of one ball: the fielders in order, then the keeper and the bowler where they may take part.</summary>
    private readonly struct People(List<Person> all)
    {
        public readonly List<Person> all = all;

        public Person Nearest(P to)
        {
            var best = all[0];
            double least = double.MaxValue;
            foreach (var person in all)
            {
                double d = gap(person.from, to);
                if (d < least) (best, least) = (person, d);
            }
            return best;
        }

        /// <summary>The nearest fielder of those that a test lets through, or none.</summary>
        public Person? NearestFielder(P to, Predicate<Person> may)
        {
            Person? best = null;
            double least = double.MaxValue;
            foreach (var person in all)
            {
                if (person.who != Who.FIELDER || !may(person)) continue;
                double d = gap(person.from, to);
                if (d < least) (best, least) = (person, d);
            }
            return best;
        }

        /// <summary>Another fielder stands in the ball's way.</summary>
        public bool Blocked(P at, Person chaser)
        {
            foreach (var person in all)
                if (person.who == Who.FIELDER && person != chaser && gap(person.from, BAT) > CLOSE_IN && toSegment(person.from, BAT, at) < CLEAR) return true;
            return false;
        }
    }

    /// <param name="runs">Runs that the batters run.</param>
    /// <param name="extra">Byes or leg byes: the keeper may have to run.</param>
    /// <param name="twoMen">Whether a high catch may draw a second and a third man.</param>
    public static bool TryPlan(CommentaryShot.Shot shot, int runs, bool extra, WicketReason? wicket, bool wideOrNoBall,
        IReadOnlyList<Vector2>? positions, Vector2 keeperAt, out Plan plan, bool twoMen)
    {
        plan = default;
        var kind = KindOf(shot, runs, wicket, wideOrNoBall);
        if (kind == Kind.NONE) return false;
        if (kind is Kind.CATCH or Kind.RUN_OUT && (positions == null || shot.fielder >= positions.Count)) return false;

        var all = new List<Person>();
        for (int i = 0; i < (positions?.Count ?? 0); i++) all.Add(new(Who.FIELDER, i, P.of(positions![i])));
        if (extra) all.Add(new(Who.KEEPER, -1, P.of(keeperAt)));
        if (gap(P.of(shot.to), CREASE) < 45) all.Add(new(Who.BOWLER, -1, CREASE));
        if (all.Count == 0) return false;
        var people = new People(all);
        plan = kind switch
        {
            Kind.CATCH => PlanCatch(people, all[shot.fielder], twoMen),
            Kind.ROPE => PlanRope(people, P.of(shot.to)),
            _ => PlanThrow(people, kind, shot, runs, positions?.Count ?? 0, P.of(keeperAt)),
        };
        return true;
    }

    private static Plan make(Kind kind, P stop, Person person, P reach) => new()
    {
        kind = kind, stop = stop.v, who = person.who, fielder = person.who == Who.FIELDER ? person.index : -1, from = person.from.v, reach = reach.v,
    };

    private static Plan PlanCatch(People people, Person catcher, bool twoMen)
    {
        if (twoMen && outsideTheRing(catcher.from)
            && people.NearestFielder(catcher.from, p => p != catcher && outsideTheRing(p.from) && gap(p.from, catcher.from) <= SKIER_NEAR) is { } second)
            return PlanSkier(people, catcher, second);

        // Square to either side of his line to the bat, or in towards it; always away from the others.
        var u = (BAT - catcher.from) * (1 / Math.Max(gap(catcher.from, BAT), 1));
        Span<P> ways = [new(u.y, -u.x), new(-u.y, u.x), u];
        P stop = default;
        double room = -1;
        foreach (var way in ways)
        {
            var point = catcher.from;
            for (int i = 0; i < 3; i++) point = inside(along(catcher.from, way, Math.Max(0, rollTime(BAT, point) - EARLY - REACT) * PACE));
            double least = double.MaxValue;
            foreach (var person in people.all)
                if (person.who == Who.FIELDER && person != catcher) least = Math.Min(least, gap(person.from, point));
            if (people.Nearest(point) == catcher && least > room) (stop, room) = (point, least);
            else if (way == u && room < 0) stop = point;
        }
        var plan = make(Kind.CATCH, stop, catcher, stop);
        plan.roll = rollTime(BAT, stop);
        plan.reachAt = gap(catcher.from, stop) / PACE + REACT;
        return plan;
    }

    /// <summary>A ball so high that two men go for it, and perhaps a third.</summary>
    private static Plan PlanSkier(People people, Person catcher, Person second)
    {
        var stop = inside(towards(catcher.from, second.from, .5) * SKIER_IN);
        var plan = make(Kind.CATCH, stop, catcher, stop);
        plan.twoMen = true;
        plan.roll = SKIER;
        plan.reachAt = SKIER - UNDER;
        plan.other = second.index;
        plan.otherFrom = second.from.v;
        var third = people.NearestFielder(stop, p =>
            p != catcher && p != second && !outsideTheRing(p.from) && gap(p.from, BAT) > CLOSE_IN && gap(p.from, stop) <= THIRD_NEAR);
        plan.threeMen = third != null;
        plan.third = third?.index ?? -1;
        plan.thirdFrom = third?.from.v ?? default;
        return plan;
    }

    private static Plan PlanRope(People people, P to)
    {
        var at = PastEverybody(people, to);
        var runner = people.Nearest(at);
        double roll = rollTime(BAT, at);
        var end = inside(at);
        double way = gap(runner.from, end), most = Math.Max(0, roll + PULL_UP - REACT) * PACE;
        if (way > most) end = towards(runner.from, end, most / way);
        var plan = make(Kind.ROPE, at, runner, end);
        plan.roll = roll;
        plan.reachAt = gap(runner.from, end) / PACE + REACT;
        return plan;
    }

    /// <summary>The point of the rope nearest to the shot's own that the ball reaches before anybody.</summary>
    private static P PastEverybody(People people, P to)
    {
        double r = to.length, bearing = Math.Atan2(to.y, to.x);
        for (int degrees = 0; degrees <= 60; degrees += 2)
            for (int side = -1; side <= 1; side += 2)
            {
                double angle = bearing + side * degrees * Math.PI / 180;
                var at = new P(r * Math.Cos(angle), r * Math.Sin(angle));
                var chaser = people.Nearest(at);
                if (gap(chaser.from, inside(at)) / PACE + REACT >= rollTime(BAT, at) + BEATEN && !people.Blocked(at, chaser)) return at;
            }
        return to;
    }

    /// <summary>Runs or a run out: the point from which the throw comes in just after, or just before, the batters.</summary>
    private static Plan PlanThrow(People people, Kind kind, CommentaryShot.Shot shot, int runs, int fielders, P keeperAt)
    {
        bool hasNamed = shot.kind != CommentaryShot.Kind.GROUND && shot.fielder >= 0 && shot.fielder < fielders;
        var named = hasNamed ? people.all[shot.fielder] : null;
        int n = kind == Kind.RUN_OUT ? 1 : runs;
        var to = P.of(shot.to);
        Plan best = default;
        double least = double.MaxValue;

        if (named == null)
            for (int i = 0; i < 29; i++) Try(inside(BAT + (to - BAT) * (.6 + .025 * i)), ref best, ref least);
        else if (n == 1)
            for (int i = 0; i < 29; i++) Try(towards(BAT, named.from, .3 + .025 * i), ref best, ref least);
        else
        {
            double r = named.from.length, bearing = Math.Atan2(named.from.y, named.from.x);
            for (int side = -1; side <= 1; side += 2)
                for (int degrees = 4; degrees <= 70; degrees += 2)
                {
                    double angle = bearing + side * degrees * Math.PI / 180;
                    var way = new P(Math.Cos(angle), Math.Sin(angle));
                    foreach (double share in (ReadOnlySpan<double>)[.85, .92, 1]) Try(way * Math.Min(r * share, INSIDE), ref best, ref least);
                }
        }

        if (kind == Kind.RUN_OUT)
        {
            best.turn = clamp(best.arriveAt - START - TURN + SHORT * RUN, TURN_MIN, TURN_MAX);
            best.leave = Math.Max(0, best.arriveAt - (2 * best.turn - SHORT) * RUN - TURN);
        }
        else
        {
            best.runEach = clamp((best.arriveAt - MARGIN - START) / runs, RUN_FASTEST, RUN_SLOWEST);
            best.home = best.runEach * runs + START;
        }
        return best;

        void Try(P p, ref Plan best, ref double least)
        {
            var nearest = people.Nearest(p);
            var chaser = named ?? nearest;
            bool slides = p.length > SLIDE_FROM;
            var plan = make(kind, p, chaser, p);
            plan.roll = rollTime(BAT, p);
            plan.reachAt = gap(chaser.from, p) / PACE + REACT;
            plan.gatherAt = Math.Max(plan.reachAt, plan.roll);
            plan.gather = slides ? GATHER + SLIDE : GATHER;
            var target = kind == Kind.RUN_OUT ? STUMPS : chaser.who == Who.KEEPER ? FAR_STUMPS : keeperAt;
            plan.throwTo = target.v;
            plan.throwTime = clamp(gap(p, target) / THROW_PACE, THROW_MIN, THROW_MAX);
            plan.arriveAt = plan.gatherAt + plan.gather + plan.throwTime;
            plan.target = RUN * n + START + MARGIN;
            double cost = Math.Abs(plan.arriveAt - plan.target) + gap(p, to) * .1 / 150
                + (named != null && nearest != named ? NOT_NEAREST : 0) + (slides ? SLIDE_PENALTY : 0) + (people.Blocked(p, chaser) ? PAST_FIELDER : 0);
            if (cost < least) (best, least) = (plan, cost);
        }
    }
}
