using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The five seconds in which builders are at work after an upgrade was paid: at the ground, the training centre and the
/// academy. Each new level has a <see cref="Site"/> with a machine, its load and a crew (UpgradeBuilders.StadiumSites.cs
/// and .CampusSites.cs); where everything is at a moment follows from the time alone (.Motion.cs, .Rigs.cs, .Crew.cs).
/// Places are points of the facility's picture, y down, or metres on its ground, the second toward the viewer.
/// </summary>
public static partial class UpgradeBuilders
{
    public const float SECONDS = 5;

    private const float GLOW_IN = .15f, GLOW_OUT = .65f, FADE_FROM = .9f / 5.6f, FADE_TO = 3.3f / 5.6f;

    /// <summary>How a facility's picture is seen.</summary>
    /// <param name="pm">Pixels a metre.</param>
    /// <param name="E">How far depth is shortened.</param>
    /// <param name="C">How far height is shortened.</param>
    /// <param name="tall">A worker in metres; giants where life-size would be dots.</param>
    /// <param name="gear">How many times as large as life machines are.</param>
    public readonly record struct Ground(float pm, float E, float C, float tall, float gear)
    {
        public static Ground SeenFrom(float elevation, float pm, float tall, float gear)
        {
            var (sin, cos) = MathF.SinCos(elevation * MathF.PI / 180);
            return new(pm, sin, cos, tall, gear);
        }

        public Vector2 From(Vector2 p, float x, float z, float up) => new(p.X + pm * x, p.Y + pm * z * E - pm * up * C);

        public Vector2 Metres(Vector2 p, Vector2 q) => (q - p) / pm / new Vector2(1, E);

        /// <summary>A direction in the picture, as one on the ground.</summary>
        public Vector2 Way(float dx, float dy) => GroundCare.Unit(new(dx, dy / E));
    }

    public static Ground STADIUM { get; } = Ground.SeenFrom(38, GroundCare.PER_METRE, 4.5f, 3);
    public static Ground TRAINING { get; } = Ground.SeenFrom(40, 225 / 26f, 1.3f, 1.15f);
    public static Ground ACADEMY { get; } = Ground.SeenFrom(38, 1600 / 71f, 2, 1.45f);

    public static float Span(float u, float a, float b) => Math.Clamp((u - a) / (b - a), 0, 1);

    /// <summary>0..1, softly, between two shares of the show.</summary>
    public static float Ease(float u, float a, float b) => GroundCare.Halt((u - a) / (b - a));

    /// <summary>Seconds to wait with the change of the balance: until the builders are gone, where there are any.</summary>
    public static float CashAfter(bool builds) => builds ? SECONDS + .2f : 3;

    /// <summary>Seconds to wait with the message after an upgrade.</summary>
    public static float ToastAfter(bool builds) => builds ? SECONDS + .2f : 0;

    /// <summary>The former level's picture while the new one appears.</summary>
    public static float OldOpacity(float t, float seconds) => 1 - Ease(t / seconds, FADE_FROM, FADE_TO);

    /// <summary>The light around what is new.</summary>
    public static float Glow(float t, float seconds) => (t / seconds) switch
    {
        <= 0 or >= 1 => 0,
        < GLOW_IN and var x => x / GLOW_IN,
        < GLOW_OUT => 1,
        var x => 1 - (x - GLOW_OUT) / (1 - GLOW_OUT),
    };
}
