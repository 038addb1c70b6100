using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Evening and floodlight over the ground and its grass. All of it lies still but for the few seconds in which
/// the towers come on, one after another, at the first ball of a day-night chase.
/// </summary>
public sealed partial class MatchLights : ProjectBaseBehavior
{
    /// <summary>Where the evening sun stands, in degrees.</summary>
    public const float SunFrom = 135;

    // Opacities.
    public const float Wash = .3f, GrassWash = .16f, Shade = .16f, PoolAlpha = .16f;

    // Lengths in units of the ground; the pools' and the spill's are shares.
    public const float GlowCore = 7, GlowHalo = 70, SpillLength = .72f, SpillWidth = 130, PoolAt = .92f, PoolSize = .9f, Grass = 159, Extent = 500, SunReach = 250;

    // Milliseconds of the switch-on.
    public const float First = 400, Each = 320, Flicker = 900, NightIn = 1400;

    /// <summary>How far the evening has come at the first ball of an innings.</summary>
    public const float EveningFrom = .5f;
    public const int LinearSize = 128;

    /// <summary>A tower's brightness over its flicker.</summary>
    public static readonly Vector2[] FlickerKeys = [new(0, 0), new(.1f, .8f), new(.16f, .1f), new(.3f, .9f), new(.38f, .35f), new(.55f, 1), new(1, 1)];

    private StadiumView? stands;
    private Node? field;
    private MatchTime.Light light;
    private bool championsLeague, fromDusk, switchedThisPage;
    private int level = -1;
    private float evening = 1, shownShadow;
    private double switchedAt = -1;

    public MatchTime.Light Light => light;

    /// <summary>Milliseconds since the switch-on; without end when none runs.</summary>
    public double Since => switchedAt < 0 ? double.PositiveInfinity : (MotionClock.Now - switchedAt) * 1000;

    /// <summary>The lights of a stadium, or none by day.</summary>
    /// <param name="chase">Not the first innings.</param>
    /// <param name="bowled">The share of the innings that is over.</param>
    public static MatchLights? Dress(StadiumView? stands, Node? field, MatchDayCalendarItem? fixture, bool chase, float bowled)
    {
        if (stands?.Ground == null || field == null) return null;
        var slot = MatchTime.Of(fixture);
        var light = MatchTime.LightOf(slot, chase);
        var lights = stands.Node.Get<MatchLights>();
        if (lights == null && light == MatchTime.Light.Day) return null;
        lights ??= stands.Node.Add<MatchLights>();
        lights.Show(stands, field, light, MatchTime.IsChampionsLeague(fixture), stands.Level, chase && slot == MatchTime.Time.DayNight,
            EveningFrom + (1 - EveningFrom) * MathF.Pow(Math.Clamp(bowled, 0, 1), 1.5f));
        return lights;
    }

    public void Show(StadiumView stands, Node field, MatchTime.Light light, bool championsLeague, int level, bool fromDusk, float evening)
    {
        bool same = layer != null && this.stands == stands && this.field == field && this.light == light && this.championsLeague == championsLeague && this.level == level;
        (this.stands, this.field, this.light, this.championsLeague, this.level) = (stands, field, light, championsLeague, level);
        (this.fromDusk, this.evening) = (fromDusk, Math.Clamp(evening, 0, 1));
        if (!same) Build();
        Paint();
    }

    /// <summary>Brings the towers on, once. Whoever comes later finds them burning.</summary>
    public void SwitchOn()
    {
        if (light != MatchTime.Light.Night || !fromDusk || switchedThisPage) return;
        switchedThisPage = true;
        if (!Stage.InPlay || ReducedMotion.Enabled) return;
        switchedAt = MotionClock.Now;
        Paint();
    }

    protected override void Step()
    {
        StepFlashes();
        if (switchedAt < 0) return;
        if (Since > banks.Count * Each + First + Flicker + NightIn) switchedAt = -1;
        Paint();
    }

    /// <summary>How bright a tower is some milliseconds after the switch-on.</summary>
    public static float BankAt(int bank, double ms)
    {
        float u = (float)((ms - First - Each * bank) / Flicker);
        if (u <= 0) return 0;
        for (int i = 1; i < FlickerKeys.Length; i++)
        {
            Vector2 a = FlickerKeys[i - 1], b = FlickerKeys[i];
            if (u <= b.X) return a.Y + (b.Y - a.Y) * (u - a.X) / (b.X - a.X);
        }
        return 1;
    }

    /// <summary>Gives every layer the opacity of the moment.</summary>
    private void Paint()
    {
        if (light == MatchTime.Light.Day || layer == null) return;
        if (light == MatchTime.Light.Dusk)
        {
            foreach (var one in (ReadOnlySpan<Graphic?>)[duskSky, sun, grassDusk, grassSun]) Alpha(one, evening);
            shownShadow = shadowAlpha * evening;
            return;
        }
        double ms = Since;
        float sky = Ramp(ms, First, NightIn), pools = 0;
        for (int i = 0; i < banks.Count; i++)
        {
            Alpha(banks[i].Spill, BankAt(i, ms));
            Alpha(banks[i].Halo, BankAt(i, ms));
            Alpha(banks[i].Head, BankAt(i, ms));
            pools += Ramp(ms, First + Each * i, Flicker) / banks.Count;
        }
        if (banks.Count == 0) pools = sky;
        Alpha(nightSky, sky);
        Alpha(board, sky);
        Alpha(duskSky, 1 - sky);
        Alpha(grassPools, pools);
        Alpha(grassDusk, 1 - pools);
        shownShadow = pools * shadowAlpha;
    }

    private static float Ramp(double ms, float from, float lasts) => (float)Math.Clamp((ms - from) / lasts, 0, 1);

    public static void Alpha(Graphic? graphic, float a)
    {
        if (graphic != null && MathF.Abs(graphic.Color.a - a) > 1e-6f) graphic.Color = graphic.Color.WithAlpha(a);
    }

    /// <summary>The colour that the light gives to a point of the ground.</summary>
    public Color StandsAt(Vector2 at)
    {
        var colour = Color.White;
        if (light == MatchTime.Light.Day || layer == null) return colour;
        float r = at.Length();
        if (duskSky != null) colour *= Color.Lerp(Color.White, RampAt(DuskRadii, Dusk, r), duskSky.Color.a);
        if (nightSky != null) colour *= Color.Lerp(Color.White, RampAt(NightRadii, NightColours(championsLeague), r), nightSky.Color.a);
        return colour.WithAlpha(1);
    }

    /// <summary>Lays the light of a place over a card's window.</summary>
    /// <param name="point">In the world.</param>
    public static Image? Over(StadiumView? stands, Node window, Vector2 point)
    {
        if (stands?.Ground?.LocalPoint(point) is not { } at || stands.Node.Get<MatchLights>() is not { } lights || lights.StandsAt(at) is var colour && colour == Color.White) return null;
        return new Node("in_the_lights", window).Fill().Add(new Image { Color = colour, Material = inTheLights ??= Material.Multiply(), TakesTaps = false });
    }
}
