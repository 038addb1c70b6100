using System.Numerics;

namespace Kestova.Screens;

/// <summary>
/// How the two squads pass the time before the toss, and how they go in once it is settled: for any instant, where
/// everybody and every ball is. Places are on the field, seconds count on for ever.
/// </summary>
public static class TossWarmUps
{
    /// <summary>The drills are in full swing when the ground comes into view.</summary>
    public const float START = 18.8f;

    /// <summary>The walk of the match's own players begins this long after the squads have turned to go.</summary>
    public const float OUT_AFTER = 2;

    public struct Man { public Vector2 at; public float alpha; }

    /// <param name="with">Who holds it, or is to get it.</param>
    public record struct Ball(Vector2 at, float height, int with, bool shown) { public float alpha; }

    /// <summary>The user's squad first: catching on the left, bowling at a practice strip on the right.</summary>
    public static WarmUpSquad[] Squads() => [new CatchingPractice(), new PracticeStrip()];

    /// <summary>Seconds since it was settled who bats; negative before.</summary>
    public static float Since(TossAtGround.Clocks clocks, bool won) =>
        won ? clocks.after : clocks.toss >= TossAtGround.CHOICE ? clocks.toss - TossAtGround.CHOICE + MathF.Max(clocks.after, 0) : -1;

    public static Vector2 Toward(Vector2 from, Vector2 to, float by)
    {
        float length = Vector2.Distance(from, to);
        return length <= 0 ? from : Vector2.Lerp(from, to, MathF.Min(by / length, 1));
    }

    public static Vector2 Along(ReadOnlySpan<Vector2> way, float s)
    {
        for (int i = 1; i < way.Length; i++)
        {
            float leg = Vector2.Distance(way[i - 1], way[i]);
            if (s <= leg || i == way.Length - 1) return Toward(way[i - 1], way[i], MathF.Max(s, 0));
            s -= leg;
        }
        return way[0];
    }

    public static float Smooth(float x)
    {
        x = Math.Clamp(x, 0, 1);
        return x * x * (3 - 2 * x);
    }

    public static int Mod(int a, int n) => (a % n + n) % n;
}

/// <summary>One squad at its drill, and on its way in.</summary>
public abstract class WarmUpSquad
{
    private const float Pace = 180, Ease = .24f, Gap = .012f, FadeOver = 14, Pick = .26f, Spread = 2.5f, StripFade = .4f;
    private static readonly Vector2 carry = new(4.2f, 2.6f), round = new(46, 112);

    public readonly TossWarmUps.Man[] men;
    public readonly TossWarmUps.Ball[] balls;
    private readonly Vector2[][] ways;
    private readonly float[] went, total;
    private readonly int[] order;

    /// <summary>Whoever sees to the stumps on his way in.</summary>
    private readonly int keeper;

    protected WarmUpSquad(int men, int balls, bool rounds, int keeper = -1)
    {
        (this.men, this.balls, this.keeper) = (new TossWarmUps.Man[men], new TossWarmUps.Ball[balls], keeper);
        (went, total, order) = (new float[men], new float[men], new int[men]);
        ways = [.. Enumerable.Range(0, men).Select(man => new Vector2[3 + (rounds ? 1 : 0) + (man == keeper ? 1 : 0)])];
        Rounds = rounds;
    }

    private bool Rounds { get; }

    /// <summary>Everybody has gone in.</summary>
    public bool Gone => Array.TrueForAll(men, man => man.alpha <= 0);

    public float stumpsAlpha { get; private set; }
    public float stripAlpha { get; private set; }

    /// <summary>Where the stumps of the practice strip stand.</summary>
    protected virtual Vector2 Stumps => default;

    protected abstract void Drill(float s);

    /// <param name="since">Seconds since the squads broke off; negative while they drill.</param>
    /// <param name="level">The ground's, which says how far out its door lies.</param>
    public void At(float drill, float since, int level)
    {
        Array.Clear(balls);
        Drill(drill);
        for (int i = 0; i < men.Length; i++) men[i].alpha = 1;
        for (int i = 0; i < balls.Length; i++) balls[i].alpha = balls[i].shown ? 1 : 0;
        stumpsAlpha = stripAlpha = keeper >= 0 ? 1 : 0;
        if (since >= 0) GoIn(since, level);
    }

    private void GoIn(float since, int level)
    {
        Vector2 corner = InningsWalkout.Point(InningsWalkout.IN, InningsWalkout.AT), door = InningsWalkout.Point(InningsWalkout.DoorOf(level), InningsWalkout.AT);
        for (int i = 0; i < men.Length; i++)
        {
            // They fan out a little rather than walk in one line.
            float aside = (7 * i % 5 - 2) * Spread;
            var way = ways[i];
            int n = 0;
            way[n++] = men[i].at;
            if (i == keeper) way[n++] = Stumps;
            if (Rounds) way[n++] = round + new Vector2(2 * aside, aside);
            way[n++] = corner - new Vector2(aside / MathF.Sqrt(2));
            way[n] = door;
            total[i] = 0;
            for (int leg = 1; leg < way.Length; leg++) total[i] += Vector2.Distance(way[leg - 1], way[leg]);
            order[i] = i;
        }
        // Whoever has the shortest way leaves first.
        for (int i = 1; i < order.Length; i++)
            for (int k = i; k > 0 && total[order[k]] < total[order[k - 1]]; k--) (order[k], order[k - 1]) = (order[k - 1], order[k]);
        for (int k = 0; k < order.Length; k++)
        {
            int man = order[k];
            float s = MathF.Max(0, since - Gap * k);
            went[man] = Pace * (s < Ease ? s * s / (2 * Ease) : s - Ease / 2);
            men[man].at = TossWarmUps.Along(ways[man], went[man]);
            men[man].alpha = Math.Clamp((total[man] - went[man]) / FadeOver, 0, 1);
        }

        float picked = Math.Clamp(since / Pick, 0, 1);
        for (int i = 0; i < balls.Length; i++)
        {
            ref var ball = ref balls[i];
            if (!ball.shown) continue;
            ball.at = Vector2.Lerp(ball.at, men[ball.with].at + carry, picked);
            ball.height *= 1 - picked;
            ball.alpha = men[ball.with].alpha;
        }
        if (keeper < 0) return;
        float lifted = (went[keeper] - Vector2.Distance(ways[keeper][0], ways[keeper][1])) / Pace;
        stumpsAlpha = lifted >= 0 ? 0 : 1;
        stripAlpha = 1 - Math.Clamp(lifted / StripFade, 0, 1);
    }
}
