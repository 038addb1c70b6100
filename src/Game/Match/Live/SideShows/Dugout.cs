using System.Numerics;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// The batting side's dugout: where it stands, who sits where, and how its people cheer, clap, rise and sit. Its
/// frame has x along its front and y away from the field; times are seconds.
/// </summary>
public static class Dugout
{
    public enum Kind { Bench, Shelter }

    /// <param name="up">0 sits, 1 stands.</param>
    /// <param name="air">Height of a hop.</param>
    /// <param name="clap">Arms swung out, seated.</param>
    /// <param name="applaud">Hands in front, standing; <paramref name="hands"/> says how near they are to each other.</param>
    public readonly record struct Pose(float up, float air = 0, float clap = 0, float applaud = 0, float hands = 0);

    public readonly record struct Seat(int seat, int row, Vector2 at);

    public readonly record struct Side(Vector2 hip, Vector2 knee, Vector2 shoe, Vector2 shoulder, Vector2 elbow, Vector2 hand);

    /// <param name="forward">Steps towards the field.</param>
    public readonly record struct Parts(Side left, Side right, float forward, float size, float bat, float shadowAlpha, Vector2 shadow);

    public const float AT = 146, FRONT = 160, LENGTH = 46, DEPTH = 23, PITCH = 8.6f, OVER = .9f, STEP = 3.2f, GROW = .26f, OUT = 5.5f;
    public static readonly float[] ROW_BACK = [7.8f, 16.3f];
    public static readonly int[] ROW_SEATS = [5, 4];

    /// <summary>People, the next batter's seat, and the lowest ground level with a shelter.</summary>
    public const int PEOPLE = 9, NEXT = 0, SHELTER_FROM = 4, HOPS = 3;

    public const float SIX = 1.8f, RISE = .16f, SIT = .26f, RIPPLE = .035f, FOUR = 1.1f, CLAP_RISE = .2f, CLAP_SIT = .3f, CLAP_BEAT = .3f, CLAP_DRIFT = .04f;
    public const float WALK_RISE = .18f, WALK_FADE = .26f, WALK_SIT = .32f, SHADOW_ALPHA = .2f;

    /// <summary>A cheer runs through the seats in this order.</summary>
    public static readonly int[] ORDER = [0, 5, 2, 7, 4, 1, 6, 3, 8];
    public static readonly Vector2[] FOUR_KEYS = [new(0, 0), new(.2f, 1), new(.7f, 1), new(1, 0)];
    public static readonly Vector2 SHADOW_BY = new(.7f, 1), SHADOW_LIFT = new(1.5f, 2.1f);
    public static readonly Pose SIX_STILL = new(1, .85f), FOUR_STILL = new(0, clap: 1), APPLAUSE_STILL = new(1, applaud: 1, hands: 1);

    private static Seat[]? seats;

    public static Kind KindOf(int level) => level >= SHELTER_FROM ? Kind.Shelter : Kind.Bench;

    public static Seat[] Seats()
    {
        if (seats != null) return seats;
        var all = new List<Seat>();
        for (int row = 0; row < ROW_SEATS.Length; row++)
            for (int n = 0; n < ROW_SEATS[row]; n++) all.Add(new(all.Count, row, new((n - (ROW_SEATS[row] - 1) / 2f) * PITCH, ROW_BACK[row])));
        return seats = [.. all];
    }

    // ---- places -------------------------------------------------------------------------------------

    /// <summary>A point of the dugout's frame on the ground.</summary>
    public static Vector2 FieldOf(Vector2 p) => Bearing.At(AT) * (p.Y + FRONT) + Bearing.At(AT + 90) * p.X;

    /// <summary>In front of the next batter's seat, and the grass before it.</summary>
    public static Vector2 Door => FieldOf(Seats()[NEXT].at - new Vector2(0, STEP));
    public static Vector2 Gate => FieldOf(new(Seats()[NEXT].at.X, -OUT));

    /// <summary>Turns a direction on the page into the frame of something that looks outwards at an angle.</summary>
    public static Vector2 InFrame(Vector2 p, float angle) => Vector2.Transform(p, Matrix3x2.CreateRotation((angle + 90) * MathF.PI / 180));

    public static Vector2 Shade => InFrame(SHADOW_BY, AT);

    // ---- poses --------------------------------------------------------------------------------------

    public static float smooth(float t) => (float)Blend.Smooth(t);

    /// <summary>All of a six's cheer, until the last one sits.</summary>
    public static float SixLasts => SIX + RIPPLE * (PEOPLE - 1);

    public static float StartOf(int seat) => Array.IndexOf(ORDER, seat) * RIPPLE;

    public static float DriftOf(int seat) => Array.IndexOf(ORDER, seat) * CLAP_DRIFT;

    public static Pose SixPose(float t)
    {
        if (t is <= 0 or >= SIX) return default;
        float u = (t - RISE) / (SIX - RISE - SIT);
        return new(MathF.Min(smooth(t / RISE), smooth((SIX - t) / SIT)), u is > 0 and < 1 ? MathF.Abs(MathF.Sin(HOPS * MathF.PI * u)) : 0);
    }

    public static Pose FourPose(float t)
    {
        float u = t / FOUR;
        if (u is <= 0 or >= 1) return default;
        int i = Array.FindIndex(FOUR_KEYS, 1, key => u <= key.X);
        Vector2 a = FOUR_KEYS[i - 1], b = FOUR_KEYS[i];
        return new(0, clap: a.Y + (b.Y - a.Y) * smooth((u - a.X) / (b.X - a.X)));
    }

    public static Pose ApplausePose(float t, float seconds)
    {
        if (!(t > 0 && t < seconds)) return default;
        float up = MathF.Min(smooth(t / CLAP_RISE), smooth((seconds - t) / CLAP_SIT));
        return new(up, applaud: up, hands: .5f - .5f * MathF.Cos(2 * MathF.PI * t / CLAP_BEAT));
    }

    /// <summary>They rise and sit together, but nobody claps in time.</summary>
    public static Pose ApplausePose(float t, float seconds, int seat)
    {
        var pose = ApplausePose(t, seconds);
        return pose.applaud > 0 ? pose with { hands = ApplausePose(MathF.Max(.001f, t - DriftOf(seat)), seconds + 1).hands } : pose;
    }

    // ---- bodies -------------------------------------------------------------------------------------

    public static Parts PartsOf(Pose pose, Vector2 shade)
    {
        float standing = Math.Clamp(pose.up * (1 - pose.applaud), 0, 1);
        return new(sideOf(-1, pose), sideOf(1, pose), pose.up * STEP, 1 + GROW * pose.air + .05f * pose.clap, Lerp(184 + 16 * Math.Clamp(pose.clap, 0, 1), 300, standing),
            SHADOW_ALPHA * (1 - .3f * pose.air),
            new(shade.X * (SHADOW_BY.X + SHADOW_LIFT.X * pose.air) / SHADOW_BY.X, shade.Y * (1 + SHADOW_LIFT.Y * pose.air) - pose.up * STEP));
    }

    /// <param name="side">-1 is his left in the picture.</param>
    private static Side sideOf(int side, Pose pose)
    {
        float u = Math.Clamp(pose.up, 0, 1), c = Math.Clamp(pose.clap, 0, 1), q = Math.Clamp(pose.up * (1 - pose.applaud), 0, 1), p = Math.Clamp(pose.applaud, 0, 1);
        float h = Math.Clamp(pose.hands, 0, 1);
        var hip = Vector2.Lerp(new(1.9f, -.8f), new(1.5f, -.3f), u);
        var knee = new Vector2(hip.X, Lerp(-4.2f, -1.5f, u));
        var elbow = Vector2.Lerp(Vector2.Lerp(Vector2.Lerp(new(3.5f, -2.1f), new(4.7f, -1.4f), c), new(5.2f, -.5f), q), new(4.1f - .5f * pose.hands, -1.9f), p);
        var hand = Vector2.Lerp(Vector2.Lerp(Vector2.Lerp(new(2.3f, -3.5f), new(5.3f, -3.1f), c), new(6.6f + 1.1f * pose.air, -1.4f - 1.2f * pose.air), q),
            new(Lerp(2.7f, .55f, h), Lerp(-3.2f, -3.6f, h)), p);
        return new(On(hip), On(knee), On(knee - new Vector2(0, .8f)), On(new(3.3f, -.2f)), On(elbow), On(hand));

        Vector2 On(Vector2 v) => new(v.X * side, v.Y);
    }

    private static float Lerp(float a, float b, float t) => a + (b - a) * t;
}
