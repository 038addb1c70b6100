using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// What the field asks of the live page's moments. Whoever brings the real class removes its entry here.

public static class ThirdUmpire
{
    public enum Answer { NONE, OUT, NOT_OUT }
    public static Answer Of(CommentaryShot.Shot shot, Ball? ball, bool chased, FieldChase.Plan plan, int ballsBefore) => Answer.NONE;
}

public sealed class ThirdUmpireView : Component
{
    public static ThirdUmpireView? Show(FieldTaps? taps, Node? stumps, Node? keeper, ThirdUmpire.Answer answer) => null;
    public void Play() { }
    public void Gone() { }
}

public sealed class ReviewSignalView : Component { public static ReviewSignalView? Show(FieldTaps? taps, Node? dot) => null; }

public static class ReviewSignal
{
    public static Player? By(Inning? inning, bool fielding) => null;
    public static int CaptainPlace(List<Vector2> fielders) => -1;
}

public static class InningsWalkout
{
    public static Vector2 Point(float r, float degrees) => new Vector2(MathF.Cos(degrees * MathF.PI / 180), MathF.Sin(degrees * MathF.PI / 180)) * r;
}

public static class WicketMoment
{
    public static float LeapSize(float t) =>
        t is >= 0 and < .45f ? 1 + MathF.Sin(t * MathF.PI / .45f) * .45f : t is >= .45f and < .85f ? 1 + MathF.Sin((t - .45f) * MathF.PI / .4f) * .28f : 1;

    public static float Seconds(float distance, bool fast) => Math.Clamp(distance / (fast ? 300 : 150), .45f, 1.8f);

    public static Vector2 HuddleSpot(Vector2 from, Vector2 hero, Vector2 batterA, Vector2 batterB)
    {
        float d = Vector2.Distance(from, hero);
        if (d <= 24) return from;
        return Clear(Clear(hero + (from - hero) * (MathF.Max(d * .5f, 24) / d), batterA), batterB);

        static Vector2 Clear(Vector2 spot, Vector2 batter)
        {
            float gap = Vector2.Distance(spot, batter);
            return gap >= 16 ? spot : gap <= 1e-6f ? batter + new Vector2(16, 0) : batter + (spot - batter) * (16 / gap);
        }
    }
}

public static class WinMoment
{
    public static double Dice(int k) { double x = Math.Sin((k + 1) * 12.9898) * 43758.5453; return x - Math.Floor(x); }

    public static Vector2[] Spots(int count, double gap, double loose)
    {
        var spots = new Vector2[Math.Max(0, count)];
        for (int i = 0; i < spots.Length; i++)
        {
            double angle = 2.39996 * i + .8, r = .6 * gap * Math.Sqrt(i + .35);
            spots[i] = new((float)(r * Math.Cos(angle) + (Dice(2 * i) - .5) * 2 * loose), (float)(r * Math.Sin(angle) + (Dice(2 * i + 1) - .5) * 2 * loose));
        }
        return spots;
    }

    public static float RunSeconds(float distance, float pace) => Math.Clamp(distance / pace, .4f, 1.5f);
}
