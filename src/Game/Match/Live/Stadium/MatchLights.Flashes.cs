/*
 * Picks a fan and a delay for each flash from a fixed table when a six is hit at night, and either
 * draws them all at once as a still picture or starts a clock. While the clock runs, StepFlashes,
 * called from Step, redraws the mesh in every frame from the stored places and delays, until
 * FlashesOut ends it. A negative flashedAt means that nothing is animated. BuildFlashes has to
 * make the layer first, or SixFlashes does nothing.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The cameras that flash in the stands when a six is hit at night.</summary>
public sealed partial class MatchLights
{
    public enum Cameras { Play, Held, None }

    public const int FlashCount = 22;

    // Milliseconds.
    public const float FlashOver = 1700, FlashLife = 140;
    public const float FlashWedge = 40, FlashNear = 172, FlashFar = 300, FlashSpike = 8;

    /// <summary>
    /// Three numbers for each flash, in this order: angle, distance from the middle, delay. Flash 2
    /// reads entries 6, 7 and 8.
    /// </summary>
    private static readonly float[] flashThrows = Throws();

    private MeshGraphic? flashLayer;
    private readonly (Vector2 At, float Delay)[] flashes = new (Vector2, float)[FlashCount];
    private double flashedAt = -1;

    /// <summary>The same numbers in every game.</summary>
    public static IReadOnlyList<float> FlashThrows() => flashThrows;

    private static float[] Throws()
    {
        var random = new SeededRandom(20261010);
        return [.. Enumerable.Range(0, 3 * FlashCount).Select(_ => (float)random.NextDouble())];
    }

    private void BuildFlashes(bool night)
    {
        if (night) flashLayer = new Node("match_lights_flashes", stands!.Ground!) { Size = new(2 * Extent), Position = default }.Add(new MeshGraphic { Texture = FlashPicture, Material = additive });
    }

    /// <param name="to">Where the six went; only its direction counts.</param>
    /// <param name="hold">Shows them as a picture.</param>
    public void SixFlashes(Vector2 to, bool hold) => SixFlashes(to, CamerasFor(hold, Stage.InPlay, ReducedMotion.Enabled), MotionClock.Now);

    /// <summary>
    /// Hold, or a page not in play, wins over reduced motion, since a still picture moves nothing.
    /// </summary>
    public static Cameras CamerasFor(bool hold, bool playing, bool reducedMotion) => hold || !playing ? Cameras.Held : reducedMotion ? Cameras.None : Cameras.Play;

    public void SixFlashes(Vector2 to, Cameras cameras, double now)
    {
        if (light != MatchTime.Light.Night || flashLayer == null) return;
        FlashesOut();
        if (cameras == Cameras.None) return;
        double way = Bearing.Of(to);
        var crowd = StadiumArt.CrowdAt(level);
        var flashing = new HashSet<CrowdLife.Fan>();
        for (int i = 0; i < FlashCount; i++)
        {
            // Every other one goes off where the ball went.
            float r = flashThrows[3 * i];
            // Odd flashes land within 40 degrees to either side of the ball's way: a throw of .75
            // gives way + 20. Even ones go anywhere round the ground, .75 giving 270.
            double angle = i % 2 == 1 ? way + (2 * r - 1) * FlashWedge : r * 360;
            flashes[i] = (FanNear(Bearing.At(angle, FlashNear + flashThrows[3 * i + 1] * (FlashFar - FlashNear))), flashThrows[3 * i + 2] * FlashOver / 1000);
            if (cameras == Cameras.Held) flashLayer.AddQuad(flashes[i].At, new(2 * FlashSpike), Color.White.WithAlpha(.9f));
        }
        // For held cameras it stays at -1, so StepFlashes leaves the quads as drawn above.
        if (cameras == Cameras.Play) flashedAt = now;
        flashLayer.Changed();

        // Between the stands lie lawns, roofs and trees, and nobody there has a camera.
        Vector2 FanNear(Vector2 spot)
        {
            var fan = crowd.Where(fan => !flashing.Contains(fan)).MinBy(fan => (fan.x - spot.X) * (fan.x - spot.X) + (fan.y - spot.Y) * (fan.y - spot.Y));
            flashing.Add(fan);
            return new((float)fan.x, (float)fan.y);
        }
    }

    /// <summary>How bright a flash is, some seconds after it went off.</summary>
    public static float FlashLevel(float age)
    {
        float x = age * 1000 / FlashLife;
        // It rises over the first 12% of its life, 16.8 ms, and falls over the rest: at 70 ms x is
        // .5 and the level about .57. Before its delay is over the age is negative, which gives 0.
        return x is < 0 or >= 1 ? 0 : x < .12f ? x / .12f : 1 - (x - .12f) / .88f;
    }

    public void FlashesOut()
    {
        flashedAt = -1;
        flashLayer?.Clear();
    }

    private void StepFlashes()
    {
        if (flashedAt < 0) return;
        double since = MotionClock.Now - flashedAt;
        // The longest delay is 1.7 s and a flash lives .14 s, so after 1.84 s none is left to
        // draw.
        if (flashLayer == null || since >= (FlashOver + FlashLife) / 1000) { FlashesOut(); return; }
        flashLayer.Clear();
        foreach (var (at, delay) in flashes)
            if (FlashLevel((float)since - delay) is > 0 and var level) flashLayer.AddQuad(at, new(2 * FlashSpike * (.55f + .45f * level)), Color.White.WithAlpha(level));
        flashLayer.Changed();
    }
}
