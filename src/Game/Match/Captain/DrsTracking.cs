using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The ball-tracking picture of a review, seen from behind the bowler: the ball's way to the pad and on to the
/// stumps, onto which the camera closes in. Metres are projected once; each moment only moves, scales and fades what
/// stands there. How it is built stands in DrsTracking.Build.cs.
/// </summary>
public sealed partial class DrsTracking : Component
{
    public const float W = 250, H = 206, MaxWidth = 240, CX = 125, CY = 86, F = 2100, Grow = 1.5f, Zoom = 2.3f;

    // Seconds of the replay.
    public const float Release = .2f, Bounce = .8f, Pad = 1.3f, Project = 1.6f, Stumps = 2.5f, Vanish = .1f, CloseFrom = 1.55f, CloseFor = .55f, ZoneFrom = 1.95f, ZoneIn = .3f,
        MarkIn = .3f, PuffFor = .55f, RingFor = .45f, Done = 2.8f;

    public static readonly Vector3 Eye = new(0, 24, 7), Target = new(0, 1.6f, .3f);

    /// <summary>Turns metres into points of the picture, y down; a left-handed batter's world is mirrored.</summary>
    public readonly record struct Projector(bool mirror, Vector3 d, Vector3 up)
    {
        public static Projector For(bool leftHanded)
        {
            var d = Vector3.Normalize(Target - Eye);
            return new(leftHanded, d, Vector3.Normalize(new(0, d.Z, -d.Y)));
        }

        /// <returns>x, y and how many units a metre has there.</returns>
        public Vector3 At(double x, double y, double z)
        {
            var from = new Vector3((float)(mirror ? -x : x), (float)y, (float)z) - Eye;
            float scale = F / Vector3.Dot(from, d);
            return new(CX + from.X * scale, CY - Vector3.Dot(from, up) * scale, scale);
        }

        public Vector2 Point(double x, double y, double z) => Flat(At(x, y, z));
    }

    /// <summary>One stretch of the ball's way.</summary>
    /// <param name="points">Where the ball is; <paramref name="ground"/> lies below it.</param>
    /// <param name="along">How much of the stretch lies behind each point.</param>
    private sealed record Stretch(float t0, float t1, bool easeOut, Vector3[] points, Vector3[] ground, float[] heights, float[] along, DrsShapeGraphic track)
    {
        public float Progress(float t)
        {
            float p = Math.Clamp((t - t0) / (t1 - t0), 0, 1);
            return easeOut ? 1 - (1 - p) * (1 - p) : p;
        }

        public (Vector3 Ball, Vector3 Ground, float Height) At(float progress)
        {
            int i = 0;
            while (i < along.Length - 2 && progress > along[i + 1]) i++;
            float f = along[i + 1] > along[i] ? Math.Clamp((progress - along[i]) / (along[i + 1] - along[i]), 0, 1) : 1;
            return (Vector3.Lerp(points[i], points[i + 1], f), Vector3.Lerp(ground[i], ground[i + 1], f), float.Lerp(heights[i], heights[i + 1], f));
        }
    }

    private readonly Stretch[] runs = new Stretch[3];
    private Node camera = null!, ball = null!, shadow = null!;
    private FadeGroup ballGroup = null!, zone = null!;
    private SmoothDiscGraphic shadowDisc = null!;
    private FadeGroup bounceMark = null!, padMark = null!, stumpsMark = null!, puff = null!, ring = null!;
    private Vector2 closeOffset;
    private float s0;
    private Tween? playing;

    private static Vector2 Flat(Vector3 point) => new(point.X, point.Y);

    /// <summary>A check's colour: good for the bowler, close, or bad.</summary>
    public static Color Fill(DrsAnswer.CheckTone tone) => tone switch
    {
        DrsAnswer.CheckTone.Good => VornColor.GREEN, DrsAnswer.CheckTone.Close => VornColor.FLASH_GOLD, _ => VornColor.BANNER_NEGATIVE,
    };

    /// <summary>Shoots a little beyond its end and comes back.</summary>
    public static float OutBack(float p) => 1 + 2.56f * (p - 1) * (p - 1) * (p - 1) + 1.56f * (p - 1) * (p - 1);

    public void Play(float from)
    {
        playing?.Kill();
        Apply(from);
        playing = Tween.Number(from, Done, Done - from, Apply).Ease(Ease.Linear).RealTime().BoundTo(Node);
    }

    protected override void SwitchedOff() => playing?.Kill();

    /// <summary>The whole picture at a moment of the replay, forwards or backwards.</summary>
    public void Apply(float t)
    {
        foreach (var each in runs) each.track.SetReveal(each.Progress(t));
        var run = t < Bounce ? runs[0] : t < Project ? runs[1] : runs[2];
        var (at, below, height) = run.At(run.Progress(t));
        bool shows = t is >= Release and < Stumps + Vanish;
        float left = t < Stumps ? 1 : 1 - Math.Clamp((t - Stumps) / Vanish, 0, 1);
        Put(ball, at);
        ballGroup.Opacity = shows ? (run == runs[2] ? .75f : 1) * left : 0;
        Put(shadow, below);
        shadowDisc.Color = Shadow.WithAlpha(shows ? MathF.Max(.12f, .45f - .22f * MathF.Max(0, height)) * left : 0);

        Pop(bounceMark, t - Bounce);
        Pop(padMark, t - Pad);
        Pop(stumpsMark, t - Stumps);
        Open(puff, t - Bounce, PuffFor);
        Open(ring, t - Pad, RingFor);

        float close = Math.Clamp((t - CloseFrom) / CloseFor, 0, 1);
        close = close * close * (3 - 2 * close);
        camera.Scale = new(1 + (Zoom - 1) * close);
        camera.Position = close * new Vector2(closeOffset.X, -closeOffset.Y);
        zone.Opacity = Math.Clamp((t - ZoneFrom) / ZoneIn, 0, 1);

        void Put(Node node, Vector3 point)
        {
            node.Position = new(point.X, -point.Y);
            node.Scale = new(point.Z / s0);
        }

        static void Pop(FadeGroup mark, float since)
        {
            float a = Math.Clamp(since / MarkIn, 0, 1);
            mark.Opacity = since < 0 ? 0 : Math.Clamp(1.6f * a, 0, 1);
            mark.Node.Scale = new(since < 0 ? .3f : .3f + .7f * OutBack(a));
        }

        static void Open(FadeGroup ring, float since, float life)
        {
            float rest = 1 - Math.Clamp(since / life, 0, 1), p = 1 - rest * rest;
            ring.Opacity = since < 0 || since > life ? 0 : .95f * (1 - p);
            ring.Node.Scale = new(.5f + 1.9f * p);
        }
    }
}
