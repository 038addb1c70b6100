using System.Numerics;
using Kestova.Career;
using static Kestova.Screens.TossWarmUps;
using Ball = Kestova.Screens.TossWarmUps.Ball;

namespace Kestova.Screens;

/// <summary>One man hits catches to two others, with three balls on the go.</summary>
public sealed class CatchingPractice : WarmUpSquad
{
    private const float Every = 2.6f, Loose = 3, Reach = 7, Edge = 146, Hand = 6, TossUp = .32f, Hold = .38f, BackHome = .7f, Lifted = 150, Through = -70, SwingFrom = .11f, SwingTo = .15f,
        Ready = .5f;
    private const int Hits = 12, Seed = 7;
    private static readonly Vector2 hitter = new(-66, -124);
    private static readonly Vector2[] deep = [new(-140, -36), new(-139, 24)];

    /// <param name="aim">Degrees from the hitter.</param>
    private readonly record struct Hit(int who, Vector2 land, float air, float back, float high, float aim);

    private readonly Vector2[] homes = new Vector2[deep.Length];
    private readonly Hit[] hits = new Hit[Hits];

    /// <summary>Degrees to which the bat is turned.</summary>
    public float batTurn { get; private set; }

    public CatchingPractice() : base(men: 1 + deep.Length, balls: 3, rounds: false)
    {
        var random = new DrsAnswer.Random(Seed);
        for (int i = 0; i < homes.Length; i++) homes[i] = deep[i] + new Vector2(Aside(), Aside());
        for (int j = 0; j < Hits; j++) hits[j] = Next(j);

        float Draw() => (float)(random.Next() * 256 % 1);
        float Aside() => (2 * Draw() - 1) * Loose;

        Hit Next(int j)
        {
            // Nobody gets two in a row, not even when the row begins anew.
            int[] free = [.. Enumerable.Range(0, homes.Length).Where(man => (j == 0 || man != hits[j - 1].who) && (j < Hits - 1 || man != hits[0].who))];
            float draw = Draw();
            int who = free.Length > 0 ? free[Math.Min(free.Length - 1, (int)(draw * free.Length))] : (int)(draw * homes.Length);
            float angle = Draw() * MathF.Tau, radius = MathF.Sqrt(Draw()) * Reach;
            var land = homes[who] + radius * new Vector2(MathF.Cos(angle), MathF.Sin(angle));
            if (land.Length() > Edge) land *= Edge / land.Length();
            float far = Vector2.Distance(land, hitter);
            return new(who, land, .65f + .009f * far, far / 130, MathF.Min(1, .55f + far / 280), float.RadiansToDegrees(MathF.Atan2(land.Y - hitter.Y, land.X - hitter.X)));
        }
    }

    protected override void Drill(float s)
    {
        men[0].at = hitter;
        for (int i = 0; i < homes.Length; i++) men[i + 1].at = homes[i];
        int now = (int)MathF.Floor(s / Every);
        for (int j = now - 1; j <= now + 1; j++) Follow(hits[Mod(j, Hits)], s - Every * j, ref balls[Mod(j, balls.Length)]);
        TurnBat(s);
    }

    private void Follow(Hit hit, float u, ref Ball ball)
    {
        var home = homes[hit.who];
        int catcher = hit.who + 1;
        float held = hit.air + Hold;
        if (u >= 0 && u < held) men[catcher].at = Vector2.Lerp(home, hit.land, Smooth((u / hit.air - .25f) / .55f));
        else if (u >= held && u < held + BackHome) men[catcher].at = Vector2.Lerp(hit.land, home, Smooth((u - held) / BackHome));

        Vector2 start = Toward(hitter, hit.land, Hand), end = Toward(hit.land, hitter, Hand);
        if (u >= -TossUp && u < 0) ball = new(start, .25f * Arc((u + TossUp) / TossUp), 0, true);
        else if (u >= 0 && u < hit.air) ball = new(Vector2.Lerp(start, end, u / hit.air), hit.high * Arc(u / hit.air), catcher, true);
        else if (u >= hit.air && u < held) ball = new(end, 0, catcher, true);
        else if (u >= held && u < held + hit.back) ball = new(Vector2.Lerp(end, start, (u - held) / hit.back), .3f * Arc((u - held) / hit.back), 0, true);
    }

    private static float Arc(float share) => MathF.Sin(MathF.PI * share);

    private void TurnBat(float s)
    {
        int n = (int)MathF.Round(s / Every, MidpointRounding.ToEven);
        float u = s - Every * n, aim = hits[Mod(n, Hits)].aim, next = hits[Mod(n + 1, Hits)].aim;
        batTurn = u < SwingTo
            ? aim + Lifted + (Through - Lifted) * Smooth((u + SwingFrom) / (SwingFrom + SwingTo))
            : float.Lerp(aim + Through, next + Lifted, Smooth((u - SwingTo) / Ready));
    }
}

/// <summary>Two bowlers take turns at a strip; the keeper lobs the ball back.</summary>
public sealed class PracticeStrip : WarmUpSquad
{
    private const float Lead = 1.3f, Every = 3.3f, RunUp = .62f, Followed = .28f, Stand = .36f, Walk = 46, Clear = .35f, StepUp = .45f, Flight = .48f, Keep = .7f, Lob = 1, X = 112, Aside = 15;
    private const int Bowlers = 2;
    private static readonly float[] miss = [1.6f, -2.4f, .4f, 2.8f, -1.2f, 0, -2.8f];
    private static readonly Vector2 mark = new(X, -55), release = new(X, -15), rest = new(X, -7), turn = new(X + Aside, -15), behind = new(X + Aside, -68), keeper = new(X, 42),
        glove = new(X, 35.5f), hand = new(0, 6.5f);
    public static readonly Vector2 STUMPS = new(X, 29), MIDDLE = new(X, 7.5f);

    public PracticeStrip() : base(men: Bowlers + 1, balls: 1, rounds: true, keeper: Bowlers) { }

    protected override Vector2 Stumps => STUMPS;

    protected override void Drill(float s)
    {
        s += Lead;
        for (int i = 0; i < Bowlers; i++) men[i].at = BowlerAt(s - Every * i);
        men[Bowlers].at = keeper;

        int ball = (int)MathF.Floor(s / Every), bowler = Mod(ball, Bowlers), next = Mod(bowler + 1, Bowlers);
        float u = s - Every * ball, beaten = RunUp + Flight, back = beaten + Keep;
        var past = glove + new Vector2(miss[Mod(ball, miss.Length)], 0);
        balls[0] = u < RunUp ? new(men[bowler].at + hand, 0, bowler, true)
            : u < beaten ? new(Vector2.Lerp(release + hand, past, (u - RunUp) / Flight), .18f * MathF.Sin(MathF.PI * (u - RunUp) / Flight), Bowlers, true)
            : u < back ? new(Vector2.Lerp(past, glove, MathF.Min((u - beaten) / .14f, 1)), 0, Bowlers, true)
            : u < back + Lob ? new(Vector2.Lerp(glove, mark + hand, (u - back) / Lob), .55f * MathF.Sin(MathF.PI * (u - back) / Lob), next, true)
            : new(men[next].at + hand, 0, next, true);
    }

    private static Vector2 BowlerAt(float s)
    {
        const float cycle = Every * Bowlers;
        s -= cycle * MathF.Floor(s / cycle);
        if (s < RunUp) return Vector2.Lerp(mark, release, MathF.Pow(s / RunUp, 1.4f));
        if (s < RunUp + Followed) return Vector2.Lerp(release, rest, CoinFlipMotion.OutQuad((s - RunUp) / Followed));
        float walked = (s - RunUp - Followed - Stand) * Walk, first = Vector2.Distance(rest, turn);
        if (walked < first + Vector2.Distance(turn, behind)) return Along([rest, turn, behind], walked);
        return Vector2.Lerp(behind, mark, Smooth((s - Every - Clear) / StepUp));
    }
}
