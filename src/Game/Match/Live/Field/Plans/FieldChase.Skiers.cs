using System.Numerics;

namespace Kestova.Screens;

/// <summary>How two or three men move under a high ball.</summary>
public static partial class FieldChase
{
    /// <summary>The look whose turn it is, and the turn after it.</summary>
    public static Skier SkierFor(int turn, Plan plan, out int next)
    {
        int count = SKIERS.Length, start = (turn % count + count) % count;
        for (int i = 0; i < count; i++)
        {
            int at = (start + i) % count;
            if (SKIERS[at] == Skier.THREE && !plan.threeMen) continue;
            next = (at + 1) % count;
            return SKIERS[at];
        }
        next = (start + 1) % count;
        return Skier.PULLS_UP;
    }

    public static Plan Skied(Plan plan, Skier look)
    {
        if (!plan.twoMen) return plan;
        plan.skier = look == Skier.THREE && !plan.threeMen ? Skier.PULLS_UP : look;
        plan.reachAt = plan.roll - (plan.skier == Skier.LATE ? LATE_UNDER : UNDER);
        return plan;
    }

    /// <summary>The second man stays where he ends, instead of walking back.</summary>
    public static bool StaysOut(Plan plan) => plan is { twoMen: true, skier: Skier.YOURS or Skier.BACK_UP or Skier.KEEPER or Skier.LATE };

    public static double OtherFor(Plan plan) => StaysOut(plan) ? plan.roll + STAND_PAST : OTHER_BACK;

    public static Vector2 CatcherAt(Plan plan, double t)
    {
        double u = (t - REACT) / Span(plan);
        return towards(P.of(plan.from), P.of(plan.reach), plan.skier == Skier.LATE ? flat(u) : sprint(u)).v;
    }

    public static Vector2 OtherAt(Plan plan, double t)
    {
        P from = P.of(plan.otherFrom), stop = P.of(plan.stop);
        if (from == stop) return plan.otherFrom;
        double span = Span(plan);
        switch (plan.skier)
        {
            case Skier.YOURS:
                return pullsUp(from, stop, t, REACT, span, GIVE, GIVE_FOR, 0).v;
            case Skier.BACK_UP:
                return towards(from, inside(along(stop, unit(BAT, stop), BEHIND)), sprint((t - REACT) / (BACKED_UP - REACT))).v;
            case Skier.KEEPER:
                return towards(from, stop, Math.Min(1, STRIDES / gap(from, stop)) * sprint((t - REACT) / (STOP_BY - REACT))).v;
            case Skier.LATE:
                var p = towards(from, stop, flat((Math.Min(t, JINK) - REACT) / span));
                if (t < JINK) return p.v;
                var aside = inside(along(along(p, unit(P.of(plan.from), stop), JINK_OUT), unit(BAT, stop), JINK_ON));
                return towards(p, aside, sprint((t - JINK) / JINK_FOR)).v;
            default:
                return pullsUp(from, stop, t, REACT, span, PULL, PULL_FOR, BACK_FOR).v;
        }
    }

    public static Vector2 ThirdAt(Plan plan, double t)
    {
        P from = P.of(plan.thirdFrom), stop = P.of(plan.stop);
        return from == stop ? plan.thirdFrom : pullsUp(from, stop, t, THIRD_REACT, THIRD_SPAN, THIRD_PULL, PULL_FOR, THIRD_BACK_FOR).v;
    }

    private static double Span(Plan plan) => Math.Max(1e-6, plan.reachAt - REACT);

    /// <summary>He sprints, slows down from the speed he had, stands, and perhaps walks back.</summary>
    private static P pullsUp(P from, P to, double t, double react, double span, double pull, double pullFor, double backFor)
    {
        double g = gap(from, to), a = clamp((pull - react) / span, 0, 1), run;
        if (t < pull) run = g * sprint((t - react) / span);
        else
        {
            double v = 2 * g * (1 - a) / span * pullFor, x = (t - pull) / pullFor;
            run = g * sprint(a) + (x < 1 ? (x - x * x / 2) * v : v / 2);
            if (x >= 1 && backFor > 0) run *= 1 - smooth((t - pull - pullFor) / backFor);
        }
        return towards(from, to, run / g);
    }

    private static double sprint(double u) { u = clamp(u, 0, 1); return 1 - (1 - u) * (1 - u); }

    private static double flat(double u) => 1 - Math.Pow(1 - clamp(u, 0, 1), 1.4);

    private static double smooth(double u) => u < 0 ? 0 : u < .5 ? 2 * u * u : u < 1 ? 1 - 2 * (1 - u) * (1 - u) : 1;
}
