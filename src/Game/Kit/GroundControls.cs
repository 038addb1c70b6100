using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What lies over the picture of a ground, on whichever page it is.</summary>
public static class GroundControls
{
    private static readonly Color disc = Color.Hex("#272C2B").WithAlpha(232 / 255f);

    /// <summary>A round button of 44 u. Its picture is one of the icons "camera-...".</summary>
    public static Button CameraButton(Node parent, string name, string icon, float x, float y, Action action)
    {
        var node = new Node(name, parent).Place(x, y, YouthAcademyUIFactory.CameraButton, YouthAcademyUIFactory.CameraButton);
        node.Add(new Image { Color = Color.Clear });
        SuperOverDraw.Disc("Camera control", node, 22, 22, 33, disc);
        SuperOverDraw.Picture("icon", node, Prefabs.loadSprite("icons/" + icon), 13, 13, 18);
        var button = new SButton { fadesItself = true, FadeSeconds = 0 };
        button.Tints = [.. button.Tints[..4], Color.White.WithAlpha(.4f)];
        return node.Add(button).OnClick(action);
    }
}

/// <summary>
/// The grip under a page's title. A tap or a drag slides the picture of the ground up under the title, and back. The
/// page says how far that is, and lays itself out by <see cref="Fraction"/>.
/// </summary>
public sealed class GroundGrip : Component, IDragged
{
    private const float Width = 84, Around = 7, Barely = .0001f;
    public static readonly Color Hidden = Color.Hex("#3A3C3C"), Mark = Color.Hex("#9AA39F"), Arrow = Color.Hex("#D4DCD5");

    /// <summary>Whoever comes back finds the ground open or slid away, as he left it.</summary>
    private sealed class Left { public bool hidden; }

    private readonly Left left = Scene.Kept(() => new Left());
    private readonly Action moved, rebuild;
    private float travelled, from, to, elapsed = -1;

    private GroundGrip(Node node, Action moved, Action rebuild)
    {
        (this.moved, this.rebuild, Fraction) = (moved, rebuild, left.hidden ? 0 : 1);
        node.Add(new Image { Color = Color.Clear });
        node.Add(new SButton()).OnClick(() => Slide(Fraction > .5f ? 0 : 1));
    }

    /// <summary>How much of the ground is open, 0 to 1.</summary>
    public float Fraction { get; private set; }

    /// <summary>u that the page moves between open and shut.</summary>
    public float Way { get; set; } = 1;

    /// <param name="moved">The fraction changed a little.</param>
    /// <param name="rebuild">The ground is to come back onto the page, or has gone from it, or stands still again.</param>
    public static GroundGrip Create(Node page, Action moved, Action rebuild)
    {
        var node = new Node("Hide ground", page);
        return node.Add(new GroundGrip(node, moved, rebuild));
    }

    /// <summary>Opens the ground at once, without a word to the page.</summary>
    public void Open() => (Fraction, elapsed, left.hidden) = (1, -1, false);

    public void Place(float pageWidth, float title)
    {
        bool shown = Fraction > 0;
        Node.name = shown ? "Hide ground" : "Show ground";
        Node.MoveLast();
        Draw(Node, pageWidth, title, shown);
    }

    /// <summary>
    /// Puts a grip into the middle of a page, under its title, and draws it anew. Over the ground line and arrow stand alone, so
    /// that nothing of it is hidden.
    /// </summary>
    public static void Draw(Node grip, float pageWidth, float title, bool shown)
    {
        float tall = shown ? 12 : 22;
        grip.Clear();
        grip.Place((pageWidth - Width) / 2, title - Around + (shown ? 2 : 4), Width, tall + 2 * Around);
        var face = SuperOverDraw.Fill("face", grip, shown ? Color.Clear : Hidden, 0, Around, Width, tall).Node;
        var line = SuperOverDraw.Fill("line", face, shown ? Color.White : Mark, 21, (tall - 3) / 2, 28, 3);
        var arrow = TrainingChevronGraphic.Add(face, 60, tall / 2, 6, shown ? Color.White : Arrow, shown ? 1 : 0);
        if (!shown) return;
        line.Node.Add<Shadow>();
        arrow.Node.Add<Shadow>();
    }

    public void DragBegan(PointerEvent e)
    {
        (travelled, elapsed) = (0, -1);
        BringBack();
    }

    public void Dragged(PointerEvent e)
    {
        float up = e.DeltaIn(Node).Y;
        travelled += up;
        Fraction = Math.Clamp(Fraction - up / MathF.Max(1, Way), Barely, 1);
        moved();
    }

    public void DragEnded(PointerEvent e) => Slide(GripSlide.Settle(Fraction, travelled));

    private void Slide(float target)
    {
        if (target > 0) BringBack();
        left.hidden = target == 0;
        (from, to, elapsed) = (Fraction, target, GripSlide.Start);
    }

    // While it moves the ground is there, however little of it shows.
    private void BringBack()
    {
        if (Fraction > 0) return;
        Fraction = Barely;
        rebuild();
    }

    protected override void Step()
    {
        if (elapsed < 0) return;
        elapsed += (float)StageClock.RealDelta;
        bool arrived = elapsed >= GripSlide.Seconds;
        Fraction = arrived ? to : MathF.Max(Barely, GripSlide.At(from, to, elapsed));
        if (!arrived) { moved(); return; }
        elapsed = -1;
        rebuild();
    }
}
