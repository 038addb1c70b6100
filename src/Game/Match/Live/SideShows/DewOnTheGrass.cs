using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Evening dew, from the second half of the chase: damp grass, a shine where the floodlights fall, and a few stars
/// that twinkle. A field that the rain has made wet shows no dew.
/// </summary>
public sealed class DewOnTheGrass : Component
{
    private const float ComesDown = 1.6f, Grass = MatchLights.Grass, ShineBack = .35f;

    private Field field = null!;
    private WetGround? wet;
    private TextureView? shine, pools;
    private double downAt;
    private float painted = -1;
    private Vector2 placedAt;

    public bool isDown { get; private set; }
    public bool damp => wet != null;
    public DewSparkles? Sparkles { get; private set; }

    public float shown => !isDown ? 0 : ReducedMotion.Enabled || !IsRunning ? 1 : (float)Math.Clamp((StageClock.GameTime - downAt) / ComesDown, 0, 1);

    /// <summary>Whether there is dew now: late in the chase of an evening's match, and in its super overs.</summary>
    public static bool Down(MatchController? match)
    {
        if (match is not { scorecard: { } card, currentInning: { } inning } || !PitchPhase.Evening(MatchTime.Of(match.calendarItem ?? card.matchDayItem))) return false;
        return inning.isSuperOver || inning == card.secondInning && inning.getBallsBowled() >= PitchPhase.LateBalls(inning.getFormatOvers());
    }

    /// <summary>To be called whenever the match's page is refreshed between two balls.</summary>
    public static DewOnTheGrass? Dress(Field? field, MatchController? match)
    {
        if (field == null) return null;
        bool down = Down(match);
        if (!down && field.Node.Get<DewOnTheGrass>() == null) return null;
        var dew = On(field);
        // Whoever comes later finds it there.
        dew.Show(down, down && match!.currentInning is { isSuperOver: false } inning && inning.getBallsBowled() == PitchPhase.LateBalls(inning.getFormatOvers()));
        return dew;
    }

    public static DewOnTheGrass On(Field field) => field.Node.Get<DewOnTheGrass>() ?? field.Node.Add(new DewOnTheGrass { field = field });

    public void Show(bool down, bool arriving)
    {
        if (down && !isDown) downAt = StageClock.GameTime - (arriving ? 0 : ComesDown);
        isDown = down;
        Paint();
    }

    protected override void Step() { if (isDown) Paint(); }

    protected override void Destroyed() => Clear();

    private void Clear()
    {
        wet?.Remove();
        (wet, painted) = (null, -1);
    }

    private void Paint()
    {
        float soaked = shown;
        bool rainy = WetGround.IsWet(field, but: wet);
        if (wet != null && (rainy || !isDown)) Clear();
        if (isDown && !rainy && wet == null && (wet = WetGround.On(field)) != null) painted = -1;
        if (wet != null)
        {
            var place = field.Node.WorldPoint(default) + field.Node.WorldScale;
            if (MathF.Abs(soaked - painted) > 1e-4f || Vector2.DistanceSquared(place, placedAt) > 1e-10f)
            {
                wet.Paint(soaked, soaked, 0, 0, raining: false, lap: -1);
                (painted, placedAt) = (soaked, place);
            }
        }
        float amount = wet == null ? 0 : soaked;
        Shine(amount);
        Sparkle(amount);
    }

    /// <summary>The wet grass throws the floodlights' pools back.</summary>
    private void Shine(float amount)
    {
        if (amount > 0 && pools is not { Exists: true }) pools = field.Node.Child("match_lights_grass/pools")?.Get<TextureView>();
        if (amount <= 0 || pools is not { Exists: true, Node.Parent: { } lights })
        {
            if (shine != null) shine.Node.On = false;
            return;
        }
        shine ??= Layer("dew_shine").Add(new TextureView { TakesTaps = false });
        if (shine.Node.SiblingIndex != lights.SiblingIndex + 1) shine.Node.MoveAfter(lights);
        (shine.Texture, shine.Material) = (pools.Texture, pools.Material);
        shine.Color = pools.Color.WithAlpha(amount * ShineBack * pools.Color.a);
        shine.Node.On = true;
    }

    private void Sparkle(float amount)
    {
        if (amount <= 0) { if (Sparkles != null) Sparkles.Node.On = false; return; }
        if (Sparkles == null)
        {
            Sparkles = Layer("dew_sparkles").Add(new DewSparkles());
            OwnCanvas.Give(Sparkles.Node);
        }
        if (field.players is { } players && Sparkles.Node.SiblingIndex > players.SiblingIndex) Sparkles.Node.MoveBefore(players);
        Sparkles.Node.On = true;
        Sparkles.Show(amount, ReducedMotion.Enabled || !IsRunning ? -1 : StageClock.GameTime);
    }

    private Node Layer(string name)
    {
        var layer = new Node(name, field.Node) { Size = new(2 * Grass), Position = default };
        if (field.players is { } players) layer.MoveBefore(players);
        return layer;
    }
}

/// <summary>Small stars over the grass that open and close, each in its turn.</summary>
public sealed class DewSparkles : PenGraphic
{
    /// <param name="at">From the middle of the field.</param>
    public readonly record struct Place(Vector2 at, float size);

    public const int Count = 14, Still = 3, Seed = 20261012;

    /// <summary>Seconds from one twinkle to the next, and of one.</summary>
    public const float Every = 7, Lit = .98f;

    private const float Size = 11, Inner = .2f, Outer = .9f, Waist = .1f, GlowReach = .82f, GlowAlpha = .5f;

    /// <summary>The same in every match.</summary>
    private static readonly Place[] Scattered = Scatter();
    private readonly Vector2[] star = new Vector2[8];
    private float amount;
    private double at = -1;

    public static List<Vector2> Places => [.. Scattered.Select(place => place.at)];
    public int showing => Enumerable.Range(0, Count).Count(i => OpenAt(i, at) * amount > .001f);

    private static Place[] Scatter()
    {
        var random = new SeededRandom(Seed);
        float Next() => (float)random.NextDouble();
        return [.. Enumerable.Range(0, Count).Select(_ => new Place(Bearing.At(360 * Next(), (Inner + (Outer - Inner) * MathF.Sqrt(Next())) * MatchLights.Grass), (.8f + .4f * Next()) * Size))];
    }

    /// <param name="now">Below 0 for a picture that stands still.</param>
    public void Show(float amount, double now)
    {
        if (now < 0 && at < 0 && MathF.Abs(amount - this.amount) < 1e-4f) return;
        (this.amount, at) = (amount, now);
        PaintAnew();
    }

    /// <summary>How far one is open, 0 to 1.</summary>
    public static float OpenAt(int index, double now)
    {
        if (now < 0) return index < Still ? 1 : 0;
        float t = (float)((now + index * Every / Count) % Every);
        if (t >= Lit) return 0;
        return (float)Blend.Smooth(t < Lit / 2 ? t / (Lit / 2) : 2 - t / (Lit / 2));
    }

    protected override void Draw(Pen pen, Rect rect)
    {
        for (int i = 0; i < Count; i++)
        {
            float open = OpenAt(i, at) * amount;
            if (open <= .001f) continue;
            var middle = rect.Centre + Scattered[i].at;
            float reach = (.8f * open + .2f) * Scattered[i].size / 2;
            // Discs in one another make a glow that is gone at its rim.
            for (int ring = 1; ring <= 4; ring++) pen.Disc(middle, GlowReach * reach * ring / 4, Color.White.WithAlpha(GlowAlpha * open / 5));
            for (int k = 0; k < star.Length; k++) star[k] = middle + Bearing.At(45 * k, k % 2 == 0 ? reach : Waist * MathF.Sqrt(2) * reach);
            pen.Polygon(star, Color.White.WithAlpha(open));
        }
    }
}
