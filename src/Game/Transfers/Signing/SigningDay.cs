using System.Numerics;

namespace Kestova.Screens;

/// <summary>
/// The timeline of a signing: a player holds up his new shirt, it flies over his head, and he puts it on. Places are
/// points of a square with a side of 512, y down; the shirt's own lie around the middle of its neck.
/// </summary>
public static partial class SigningDay
{
    public enum Ease { Linear, In, Out, InOut, Pop, Step }

    /// <summary>Values at a time, and how the way from here to the next key is crossed.</summary>
    public readonly record struct Key(float t, Ease ease, float[] v);

    private readonly record struct Morph(float t, Shape shape, Ease ease);

    /// <summary>The length of the show, and when his face, his portrait's shirt and the two arms come into it.</summary>
    public const float T = 2.4f, Face = .06f, FaceTime = .3f, OwnShirt = 2, BackGone = .94f;

    private const float Glint = .2f, GlintIn = .4f, GlintTurn = 40, GlintEnd = 90, ShoulderX = 200, ShoulderY = 1100;

    // ---- x, y, turn in degrees, and scale ------------------------------------------------------------------------

    /// <summary>The shirt's back, with his name.</summary>
    public static readonly Track Back = new(
        K(0, Ease.Out, 0, 150, 0, 1, 1),
        K(.24f, Ease.InOut, 0, -180, 0, 1, 1),
        K(.32f, Ease.InOut, 0, -166, 0, 1, 1),
        K(.56f, Ease.InOut, 0, -170, -1.5f, 1, 1),
        K(.8f, Ease.In, 0, -166, 1, 1, 1),
        K(.94f, Ease.Linear, 0, 160, 0, 1, 1));

    /// <summary>The shirt's front.</summary>
    public static readonly Track Place = new(
        K(0, Ease.Step, 0, 600, 0, 1, 1),
        K(.94f, Ease.Out, 0, 600, 0, 1, 1),
        K(1.12f, Ease.InOut, 0, -38, 0, 1, 1),
        K(1.2f, Ease.In, 0, -44, 0, .98f, 1.05f),
        K(1.36f, Ease.Out, 0, 76, 0, 1.05f, .95f),
        K(1.44f, Ease.InOut, 0, 64, 0, 1, 1),
        K(1.5f, Ease.InOut, -26, 65, -4, 1, 1),
        K(1.58f, Ease.InOut, 26, 65, 4, 1, 1),
        K(1.66f, Ease.InOut, -16, 64, -2.5f, 1, 1),
        K(1.72f, Ease.InOut, 0, 64, 0, 1, 1),
        K(1.8f, Ease.In, 0, 50, 0, .97f, 1.04f),
        K(1.9f, Ease.Linear, 0, 250, 0, 1, 1),
        K(2.0f, Ease.Out, 0, 448, 0, 1.05f, .95f),
        K(2.08f, Ease.Linear, 0, 432, 0, 1, 1));

    // ---- the rest ------------------------------------------------------------------------------------------------

    /// <summary>The two hands: how far from the middle, and y.</summary>
    public static readonly Track ReachAt = new(
        K(0, Ease.Out, 150, 596),
        K(.24f, Ease.InOut, 150, 266),
        K(.32f, Ease.InOut, 150, 280),
        K(.56f, Ease.InOut, 150, 276),
        K(.8f, Ease.In, 150, 280),
        K(.94f, Ease.Out, 198, 690),
        K(1.12f, Ease.InOut, 198, 52),
        K(1.2f, Ease.In, 198, 46),
        K(1.36f, Ease.In, 210, 486),
        K(1.46f, Ease.Linear, 228, 660));

    /// <summary>How far his head drops in hundredths of the portrait, its turn and its scale.</summary>
    public static readonly Track HeadMoves = new(
        K(0, Ease.Step, 0, 0, 1, 1),
        K(1.72f, Ease.In, 0, 0, 1, 1),
        K(1.8f, Ease.Out, 4, 0, 1.02f, .95f),
        K(1.94f, Ease.InOut, -3, 0, .98f, 1.05f),
        K(2.02f, Ease.InOut, 1, -6, 1.02f, .98f),
        K(2.1f, Ease.InOut, 0, 4, 1, 1),
        K(2.18f, Ease.InOut, 0, -2, 1, 1),
        K(2.26f, Ease.Linear, 0, 0, 1, 1));

    /// <summary>How far his left and right arm on the screen are out of their sleeves.</summary>
    public static readonly Track[] Arms = [Arm(1.5f, 1.6f), Arm(1.62f, 1.72f)];

    public static readonly Track CreasesShown = new(K(0, Ease.Step, 1), K(1.2f, Ease.In, 1), K(1.34f, Ease.Linear, 0));

    /// <summary>All that is drawn fades once he wears the shirt.</summary>
    public static readonly Track Art = new(K(0, Ease.Step, 1), K(2.08f, Ease.Linear, 1), K(2.2f, Ease.Linear, 0));

    /// <summary>He hops, in u.</summary>
    public static readonly Track Hero = new(K(0, Ease.Step, 0), K(2, Ease.Out, 0), K(2.12f, Ease.In, 14), K(2.24f, Ease.Out, 0), K(2.32f, Ease.In, 4), K(2.4f, Ease.Linear, 0));

    /// <summary>Where each glint shines, and its size and turn.</summary>
    public static readonly (Vector2 at, Track moves)[] Glints = [GlintOf(70, 196, 1, .36f), GlintOf(436, 196, 1.1f, .46f), GlintOf(404, 64, .8f, .58f)];

    private static readonly Morph[] morphs =
    [
        new(0, Shape.Bunch, Ease.Step), new(1.2f, Shape.Bunch, Ease.In), new(1.36f, Shape.Hood, Ease.Step), new(1.5f, Shape.Hood, Ease.Out),
        new(1.58f, Shape.HoodLeft, Ease.Step), new(1.62f, Shape.HoodLeft, Ease.Out), new(1.7f, Shape.HoodBoth, Ease.Step), new(1.8f, Shape.HoodBoth, Ease.In), new(1.9f, Shape.Wide, Ease.Linear),
        new(2.0f, Shape.Flat, Ease.Linear),
    ];

    private static Key K(float t, Ease ease, params float[] v) => new(t, ease, v);

    private static Track Arm(float from, float to) => new(K(0, Ease.Step, 0), K(from, Ease.Pop, 0), K(to, Ease.Linear, 1));

    private static (Vector2, Track) GlintOf(float x, float y, float size, float start) => (new(x, y),
        new(K(0, Ease.Step, 0, 0), K(start, Ease.Out, 0, 0), K(start + Glint * GlintIn, Ease.In, size, GlintTurn), K(start + Glint, Ease.Linear, 0, GlintEnd)));

    /// <summary>The shirt's two poses around a time, and how far it is from the first to the second.</summary>
    public static (Shape from, Shape to, float blend) MorphAt(float t)
    {
        if (t >= morphs[^1].t) return (morphs[^1].shape, morphs[^1].shape, 0);
        int i = 0;
        while (morphs[i + 1].t < t) i++;
        return (morphs[i].shape, morphs[i + 1].shape, Along(morphs[i].ease, morphs[i].t, morphs[i + 1].t, t));
    }

    public static float Along(Ease ease, float from, float to, float t) =>
        to - from <= 1e-9f || t >= to ? 1 : ease == Ease.Step ? 0 : Curve(ease, MathF.Max(0, (t - from) / (to - from)));

    private static float Curve(Ease ease, float x) => ease switch
    {
        Ease.In => TimingCurve.At(x, .42f, 0, 1, 1),
        Ease.Out => TimingCurve.EaseOut(x),
        Ease.InOut => TimingCurve.EaseInOut(x),
        Ease.Pop => TimingCurve.At(x, .3f, 1.5f, .5f, 1),
        _ => x,
    };

    /// <summary>An arm that reaches up points at its shoulder, far below the picture.</summary>
    public static float ReachTurn(float x, float y, int k) => -k * MathF.Atan2(ShoulderX - x, ShoulderY - y) * 180 / MathF.PI;

    public sealed class Track(params Key[] keys)
    {
        public float End => keys[^1].t;

        /// <summary>The first of the values.</summary>
        public float At(float t) => At(t, 0);

        public float At(float t, int value)
        {
            if (t <= keys[0].t) return keys[0].v[value];
            int j = 0;
            while (j < keys.Length - 1 && keys[j + 1].t < t) j++;
            if (j == keys.Length - 1) return keys[j].v[value];
            float from = keys[j].v[value];
            return from + (keys[j + 1].v[value] - from) * Along(keys[j].ease, keys[j].t, keys[j + 1].t, t);
        }
    }
}
