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
        button.Tints = [.. button.Tints[..2], Color.White.WithAlpha(.4f)];
        return node.Add(button).OnClick(action);
    }
}

/// <summary>How much of a ground's picture is open while a grip slides it away and back. Each page lays itself out by it.</summary>
public sealed class GroundSlide(bool isOpen)
{
    private float from, to, travelled, elapsed = -1;

    /// <summary>0 to 1.</summary>
    public float Fraction { get; private set; } = isOpen ? 1 : 0;

    public bool IsHeld { get; private set; }

    public bool IsMoving => elapsed >= 0;

    /// <summary>Where it goes when the hand lets go now.</summary>
    public float Goal => GripSlide.Settle(Fraction, travelled);

    public void Grab() => (IsHeld, travelled, elapsed) = (true, 0, -1);

    /// <param name="up">u</param>
    /// <param name="way">u between open and shut</param>
    public void Drag(float up, float way)
    {
        travelled += up;
        Fraction = Math.Clamp(Fraction - up / MathF.Max(1, way), 0, 1);
    }

    public void To(float target) => (IsHeld, from, to, elapsed) = (false, Fraction, target, GripSlide.Start);

    /// <summary>True when it has arrived.</summary>
    public bool Step(float passed)
    {
        elapsed += passed;
        Fraction = GripSlide.At(from, to, elapsed);
        if (elapsed < GripSlide.Seconds) return false;
        elapsed = -1;
        return true;
    }

    /// <summary>At once to where it was going.</summary>
    public void End() { if (IsMoving) (Fraction, elapsed) = (to, -1); }
}

/// <summary>Lets a grip be dragged.</summary>
/// <param name="way">u between open and shut</param>
/// <param name="letGo">Hears where it is to go.</param>
public sealed class GroundSlideDrag(GroundSlide slide, float way, Action moved, Action<float> letGo) : Component, IDragged
{
    public void DragBegan(PointerEvent e) => slide.Grab();

    public void Dragged(PointerEvent e)
    {
        slide.Drag(e.DeltaIn(Node).Y, way);
        moved();
    }

    public void DragEnded(PointerEvent e) => letGo(slide.Goal);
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
    private GroundSlide slide;

    private GroundGrip(Node node, Action moved, Action rebuild)
    {
        (this.moved, this.rebuild, slide) = (moved, rebuild, new(!left.hidden));
        node.Add(new Image { Color = Color.Clear });
        node.Add(new SButton()).OnClick(() => Slide(Fraction > .5f ? 0 : 1));
    }

    /// <summary>How much of the ground is open, 0 to 1. While it moves the ground is there, however little of it shows.</summary>
    public float Fraction => slide.IsHeld || slide.IsMoving ? MathF.Max(Barely, slide.Fraction) : slide.Fraction;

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
    public void Open() => (slide, left.hidden) = (new(isOpen: true), false);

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

    public void DragBegan(PointerEvent e) => Begin(slide.Grab);

    public void Dragged(PointerEvent e)
    {
        slide.Drag(e.DeltaIn(Node).Y, Way);
        moved();
    }

    public void DragEnded(PointerEvent e) => Slide(slide.Goal);

    private void Slide(float target)
    {
        left.hidden = target == 0;
        Begin(() => slide.To(target));
    }

    private void Begin(Action motion)
    {
        bool isThere = Fraction > 0;
        motion();
        if (!isThere) rebuild();
    }

    protected override void Step()
    {
        if (!slide.IsMoving) return;
        if (slide.Step((float)StageClock.RealDelta)) rebuild(); else moved();
    }
}
