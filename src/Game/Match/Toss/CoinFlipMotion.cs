using System.Numerics;

namespace Kestova.Screens;

/// <summary>
/// How a tossed coin moves: pressed, flicked, spinning, landing with a small bounce and wobbling to rest. It rests with
/// the called face up exactly when the toss went as called.
/// </summary>
/// <param name="from">Where the coin lies at first.</param>
/// <param name="bounceOver">It turns over once more as it bounces.</param>
public sealed class CoinFlipMotion(Vector2 from, bool calledHeads, bool isHeads, bool bounceOver)
{
    // Seconds.
    public const float FLICK = .2f, FLIGHT = 1.4f, APEX = .67f, BOUNCE = .3f, SETTLE = .7f, PRESS = .32f,
        Launch = FLICK, Landed = FLICK + FLIGHT, Settling = Landed + BOUNCE, AtRest = Settling + SETTLE;

    public const int HALF_TURNS = 12;
    public const float LIFT = 110, NEAR = .75f, REST_SCALE = 1.2f, THICKNESS = .075f;
    public static readonly Vector2 LANDING = new(0, 90);

    public readonly int halfTurns = HALF_TURNS + (calledHeads ^ isHeads ^ bounceOver ? 1 : 0);

    /// <param name="spin">Radians about the coin's level axis; <paramref name="twist"/> is in degrees in the picture.</param>
    public readonly record struct Frame(Vector2 position, float scale, float height, float spin, float twist, float tilt, float precess, float flight, float squeeze);

    /// <summary>How the face lies to the viewer.</summary>
    /// <param name="squash">Its height as a share of its width.</param>
    /// <param name="angle">Degrees by which the squashed axis is turned.</param>
    /// <param name="edge">How much of the rim is seen, as a share of the width.</param>
    public readonly record struct Pose(bool calledFaceUp, float squash, float angle, float edge, float light);

    public static float OutQuad(float p) => 1 - (1 - p) * (1 - p);
    public static float InQuad(float p) => p * p;
    public static float Progress(float t, float start, float length) => Math.Clamp((t - start) / length, 0, 1);

    public Frame At(float t)
    {
        float flight = Progress(t, Launch, FLIGHT), hop = t < Landed + BOUNCE / 2 ? OutQuad(Progress(t, Landed, BOUNCE / 2)) : 1 - InQuad(Progress(t, Landed + BOUNCE / 2, BOUNCE / 2));
        float height = t < Launch + APEX ? OutQuad(Progress(t, Launch, APEX)) : t < Landed ? 1 - InQuad(Progress(t, Launch + APEX, FLIGHT - APEX)) : .14f * hop;
        float spin = MathF.PI * halfTurns * flight;
        // It turns over, or only rocks.
        if (t >= Landed) spin += bounceOver ? MathF.PI * Progress(t, Landed, BOUNCE) : .4f * hop;
        float settled = Progress(t, Settling, SETTLE), tilt = t < Settling ? 0 : .5f * (1 - settled) * (1 - settled), precess = 9 * MathF.PI * settled * settled;
        float squeeze = t < Launch ? 1 - .12f * OutQuad(Progress(t, 0, FLICK)) : .88f + .12f * OutQuad(Progress(t, Launch, .12f));
        if (t >= AtRest) squeeze *= 1 + .1f * MathF.Sin(MathF.PI * Progress(t, AtRest, PRESS));
        return new(from + flight * (LANDING - from) + new Vector2(0, LIFT * height), (1 + (REST_SCALE - 1) * flight) * (1 + NEAR * height) * squeeze,
            height, spin, 38 * OutQuad(flight), tilt, precess, flight, squeeze);
    }

    public static Pose PoseOf(Frame frame)
    {
        // Where the called face looks; z is towards the viewer.
        var normal = new Vector3(MathF.Cos(frame.precess) * MathF.Sin(frame.tilt), MathF.Sin(frame.spin) * MathF.Cos(frame.tilt) + MathF.Sin(frame.precess) * MathF.Sin(frame.tilt),
            MathF.Cos(frame.spin) * MathF.Cos(frame.tilt));
        if (normal.Length() > 1e-5f) normal = Vector3.Normalize(normal);
        if (normal.Z < 0) normal = -normal with { Z = normal.Z };
        float aside = new Vector2(normal.X, normal.Y).Length(), squash = MathF.Max(MathF.Abs(normal.Z), .02f);
        return new(normal.Z >= 0, squash, aside < 1e-6f ? 0 : float.RadiansToDegrees(MathF.Atan2(-normal.X, normal.Y)), aside * THICKNESS, .8f + .2f * squash);
    }
}
