using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A cricket ball that turns while something is awaited. It is drawn in units of a twentieth of its box;
/// the seam and the two rows of stitches are circles on the sphere, seen from the front.
/// </summary>
public sealed class LoadingBall : PenGraphic
{
    public const float Size = 28.8f, Box = 20, Radius = 9.6f;
    private const float SeamHalf = 5, StitchHalf = 2.1f, Row = 13, Lean = 18, Still = .09f, TurnSeconds = 2, Edge = .04f;
    private const int Stitches = 20, Steps = 96;
    public static readonly Color Leather = Color.Bytes(193, 39, 29), Seam = Color.Bytes(246, 230, 195);
    private static readonly Vector2 Light = new(-3.6f, 4.4f), LightSize = new(2.6f, 1.8f);
    private static readonly Vector2[] left = new Vector2[Steps + 1], outline = new Vector2[2 * (Steps + 1)], shade = new Vector2[66];

    private float turn = Still;

    protected override void Step()
    {
        if (FadeGroup.OpacityAt(Node) <= 0) return;
        Show((float)(StageClock.RealTime / TurnSeconds % 1));
    }

    /// <summary>A fixed pose, in turns.</summary>
    public void Show(float turns) { turn = turns - MathF.Floor(turns); Stage.PictureChanged(); }

    /// <summary>A point of a circle around the ball's axis; z points to the viewer.</summary>
    public static Vector3 SeamPoint(float angle, float rowDegrees, float t)
    {
        var (sinA, cosA) = MathF.SinCos(angle);
        var (sinR, cosR) = MathF.SinCos(rowDegrees * MathF.PI / 180);
        var (sinT, cosT) = MathF.SinCos(t);
        return new(cosA * sinR + sinA * cosR * sinT, cosR * cosT, cosA * cosR * sinT - sinA * sinR);
    }

    protected override void Draw(Pen pen, Rect rect)
    {
        float unit = MathF.Min(rect.width, rect.height) / Box;
        if (unit <= 0) return;
        pen.Push(rect.Centre, 0, unit);
        pen.Disc(default, Radius, Leather);
        pen.Push(default, -Lean);
        float angle = turn * MathF.Tau;
        Band(pen, angle, 0, SeamHalf, 0, MathF.Tau, Seam);
        foreach (float row in (ReadOnlySpan<float>)[Row, -Row])
            for (int i = 0; i < Stitches; i++)
                Band(pen, angle, row, StitchHalf, i * MathF.Tau / Stitches, (i + .5f) * MathF.Tau / Stitches, Seam.WithAlpha(.8f));
        pen.Pop();
        Shade(pen);
        pen.Ellipse(Light, LightSize, Color.White.WithAlpha(.4f));
        pen.Pop();
    }

    /// <summary>Fills the visible pieces of a band around the ball, each as one shape.</summary>
    private static void Band(Pen pen, float angle, float row, float half, float from, float to, Color fill)
    {
        int samples = (int)MathF.Ceiling((to - from) / MathF.Tau * Steps - .0001f), seen = 0;
        if (samples < 3) samples = 2;
        for (int j = 0; j <= samples; j++)
        {
            float t = from + (to - from) * j / samples;
            Vector3 a = SeamPoint(angle, row - half, t), b = SeamPoint(angle, row + half, t);
            if (a.Z > Edge && b.Z > Edge)
            {
                left[seen] = new Vector2(a.X, a.Y) * Radius;
                outline[seen++] = new Vector2(b.X, b.Y) * Radius;
                if (j < samples) continue;
            }
            // A single sample has no area.
            if (seen >= 2)
            {
                for (int i = 0; i < seen; i++) outline[seen + i] = left[seen - 1 - i];
                pen.Polygon(outline.AsSpan(0, 2 * seen), fill);
            }
            seen = 0;
        }
    }

    // A crescent along the lower half.
    private static void Shade(Pen pen)
    {
        for (int i = 0; i <= 32; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI + i * MathF.PI / 32);
            shade[i] = new(Radius * cos, Radius * sin);
            shade[65 - i] = new(Radius * cos, 7 * sin);
        }
        pen.Polygon(shade, Color.Black.WithAlpha(.22f));
    }
}

/// <summary>The loading ring: the ball, and a line that says what the game waits for.</summary>
public sealed class LoadingBar : Component
{
    public const string DefaultLine = "Loading", CheckingTheDate = "Checking the date", FindingAVideo = "Finding a video",
        LineName = "waiting_for", BallName = "ball", Prefab = "prefabs/UI/loading_bar";
    public const float LineTop = 26, LineWidth = 260, LineHeight = 20, BallRadius = 14.4f;

    /// <summary>From the ball's middle down to the middle of ball and line together.</summary>
    private const float MiddleBelowBall = 15.8f;

    public FadeGroup canvasGroup = null!;
    public string waitingFor = DefaultLine;
    private Label? line;
    private LoadingBall? ball;

    public static void Register() => Templates.Register(Prefab, () =>
    {
        var root = new Node("loading_bar") { Growth = new(LoadingBall.Size) };
        root.Add(new LoadingBar { canvasGroup = root.Add(new FadeGroup { TakesTaps = false }) });
        return root;
    });

    /// <summary>Changes the line of the ring at or below a node; an empty line leaves the ball alone.</summary>
    public static void Say(Node ring, string? waitingFor)
    {
        if (ring.Find<LoadingBar>(withOff: true) is not { } bar) return;
        bar.waitingFor = waitingFor ?? "";
        bar.showBall();
        bar.showLine();
    }

    /// <param name="centreFromTop">From the parent's top to the middle of ball and line.</param>
    public static Node Add(Node parent, string? waitingFor, float centreFromTop)
    {
        var ring = Prefabs.load(Prefab, parent);
        ring.Anchor = new(.5f, 1);
        ring.Position = new(0, MiddleBelowBall - centreFromTop);
        Say(ring, waitingFor);
        return ring;
    }

    public void hide() => Kestova.Career.utils.hide(canvasGroup);

    protected override void Created() { showBall(); showLine(); }

    private void showBall()
    {
        if (ball != null) return;
        ball = Node.Child(BallName)?.Get<LoadingBall>();
        if (ball != null) return;
        var node = new Node(BallName, Node) { Growth = new(LoadingBall.Size) };
        node.MoveFirst();
        ball = node.Add<LoadingBall>();
        OwnCanvas.Give(node);
    }

    private void showLine()
    {
        if (line == null && waitingFor.Length == 0) return;
        if (line == null)
        {
            float scale = Node.Scale.Y > 0 ? Node.Scale.Y : 1;
            var node = new Node(LineName, Node) { Scale = new(1 / scale), Pivot = new(.5f, 1), Growth = new(LineWidth, LineHeight), Position = new(0, -LineTop / scale) };
            line = node.Write("", 14, Color.White, Align.UpperCentre);
        }
        line.Text = waitingFor;
        line.Node.On = waitingFor.Length > 0;
    }
}
