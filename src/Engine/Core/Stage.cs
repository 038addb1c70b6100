using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// The stage: the roots of the tree and the one order in which a frame happens. A host feeds it
/// with time, input and a surface to draw on.
/// </summary>
public static class Stage
{
    private static readonly List<Node> roots = [];
    private static readonly List<Component?> steppers = [];
    private static readonly List<Component> unstarted = [];
    private static readonly List<Node> buried = [];
    private static readonly List<Node> drawOrder = [];
    private static Action[] beforeDrawing = [];
    private static readonly HashSet<Action> failing = [];
    private static bool holes, layoutDirty;

    /// <summary>Off: pages pose their end states, nothing moves by itself, and destroying is immediate.</summary>
    public static bool InPlay { get; set; } = true;

    /// <summary>Size of the game area in px.</summary>
    public static Vector2 AreaSize { get; private set; } = new(337, 600);

    /// <summary>The part of the area that nothing covers; on a desktop all of it.</summary>
    public static Rect SafeArea => new(0, 0, AreaSize.X, AreaSize.Y);

    /// <summary>Shows behind the page and beside it.</summary>
    public static Color ClearColor { get; set; } = Color.Bytes(35, 35, 35);

    /// <summary>Frames a second; 0 or less means "unknown". A cap as well as a goal.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>Only a crowd, a flag or a glow moves: ten pictures a second do, until the player touches something.</summary>
    public static bool IsCalm { get; set; }

    /// <summary>Whole pages are rebuilt in it and show in this frame. Anybody may subscribe and unsubscribe.</summary>
    public static event Action BeforeDrawing
    {
        add => beforeDrawing = [.. beforeDrawing, value];
        remove
        {
            int at = Array.LastIndexOf(beforeDrawing, value);
            if (at >= 0) beforeDrawing = [.. beforeDrawing[..at], .. beforeDrawing[(at + 1)..]];
            failing.Remove(value);
        }
    }

    /// <summary>Called once, right before the next picture: by then everything has its place and its size.</summary>
    public static void OnceBeforeDrawing(Action call)
    {
        BeforeDrawing += Once;

        void Once()
        {
            BeforeDrawing -= Once;
            call();
        }
    }

    /// <summary>Counts the pictures that were drawn.</summary>
    internal static int Pictures { get; private set; } = 1;

    /// <summary>True while something changed since the last picture; a window at rest need not draw.</summary>
    public static bool PictureIsStale { get; private set; } = true;

    public static IReadOnlyList<Node> Roots => roots;

    internal static bool Settling { get; private set; }

    /// <summary>Tells the stage the size of its area; canvases follow at the next settling.</summary>
    public static void Resize(int width, int height)
    {
        if (AreaSize == new Vector2(width, height)) return;
        AreaSize = new(width, height);
        LayoutChanged();
    }

    /// <summary>Steps 1 to 10 of a frame: everything but the drawing.</summary>
    public static void Step(double realSeconds)
    {
        StageClock.Advance(realSeconds);
        Pages.CarryOutMove();
        MainThread.RunQueued();
        Pointer.Dispatch();
        Keyboard.Dispatch();
        CallStarts();
        int known = steppers.Count;
        for (int i = 0; i < known; i++)
            if (steppers[i] is { started: true, IsRunning: true } component && component.Wants.Step) component.CallStep();
        Routine.StepAll();
        Tween.StepAll();
        CallStarts();
        Settle();
        known = steppers.Count;
        for (int i = 0; i < known; i++)
            if (steppers[i] is { started: true, IsRunning: true } component && component.Wants.Late) component.CallLateStep();
        if (holes) { steppers.RemoveAll(component => component == null); holes = false; }
        SayLastCalls();
        Settle();
        RaiseBeforeDrawing();
        CallStarts();
        Settle();
    }

    /// <summary>Step 11: draws the area onto a canvas whose px are the area's, y down.</summary>
    public static void Draw(SKCanvas canvas)
    {
        PictureIsStale = false;
        Pictures++;
        drawOrder.Clear();
        drawOrder.AddRange(roots);
        // A stable order: roots of the same number stay in the order in which they came.
        for (int i = 1; i < drawOrder.Count; i++)
            for (int k = i; k > 0 && OrderOf(drawOrder[k]) < OrderOf(drawOrder[k - 1]); k--)
                (drawOrder[k], drawOrder[k - 1]) = (drawOrder[k - 1], drawOrder[k]);
        int saved = canvas.Save();
        canvas.Translate(0, AreaSize.Y);
        canvas.Scale(1, -1);
        Flattened.Tidy();
        Drawing.Tidy();
        Painter.DrawScreen(canvas, drawOrder);
        canvas.RestoreToCount(saved);
    }

    /// <summary>Step 12: routines that wait for "this frame is drawn" go on.</summary>
    public static void AfterDrawing() => Routine.StepDrawn();

    /// <summary>Works out all that layout groups and fitters decide, before it returns.</summary>
    public static void Settle()
    {
        if (!layoutDirty || Settling) return;
        Settling = true;
        try
        {
            // A changed size may change a group above it; chains end within a few rounds.
            for (int round = 0; layoutDirty && round < 8; round++)
            {
                layoutDirty = false;
                for (int i = 0; i < roots.Count; i++)
                {
                    roots[i].Get<Canvas>()?.FitArea();
                    if (roots[i].On && roots[i].NeedsSettling) Layout.SettleTree(roots[i]);
                }
            }
        }
        finally { Settling = false; }
    }

    /// <summary>Puts a tree on the stage. It is created, from parent to child, when it is switched on.</summary>
    public static void AddRoot(Node root)
    {
        if (root.IsRoot) return;
        root.IsRoot = true;
        roots.Add(root);
        LayoutChanged();
        root.Get<Canvas>()?.FitArea();
        root.Tell(true);
    }

    internal static void RemoveRoot(Node root) { root.IsRoot = false; roots.Remove(root); }

    internal static void LayoutChanged() { layoutDirty = true; PictureIsStale = true; }

    /// <summary>Something looks different, though nothing has moved another.</summary>
    public static void PictureChanged() => PictureIsStale = true;

    /// <summary>Something that shows is new in this frame, and not yet as it will be seen.</summary>
    internal static bool IsHalfBuilt => unstarted.Exists(component => component is Graphic { IsRunning: true });

    internal static void Enlist(Component component)
    {
        if (!component.started) unstarted.Add(component);
        if (component.Wants.Step || component.Wants.Late) steppers.Add(component);
    }

    internal static void Dismiss(Component component)
    {
        int at = component.Wants.Step || component.Wants.Late ? steppers.IndexOf(component) : -1;
        if (at >= 0) { steppers[at] = null; holes = true; }
    }

    internal static void Bury(Node node) => buried.Add(node);

    private static void CallStarts()
    {
        // A start may make new components; they start in the same round.
        for (int i = 0; i < unstarted.Count; i++) unstarted[i].CallStart();
        unstarted.Clear();
    }

    private static void SayLastCalls()
    {
        for (int i = 0; i < buried.Count; i++) buried[i].LastCalls();
        buried.Clear();
    }

    private static void RaiseBeforeDrawing()
    {
        // Whoever comes or goes meanwhile makes another list.
        foreach (var listener in beforeDrawing)
        {
            try { listener(); }
            catch (Exception error)
            {
                // It is called again in the next frame, and said once.
                if (failing.Add(listener)) Log.Exception(error, $"{listener.Method.DeclaringType?.Name}, before drawing");
            }
        }
    }

    internal static int OrderOf(Node root) => root.Get<Canvas>()?.Order ?? 0;

    /// <summary>Clears everything, for a new host.</summary>
    public static void Reset()
    {
        foreach (var root in roots.ToArray()) root.DestroyNow();
        SayLastCalls();
        roots.Clear();
        steppers.Clear();
        unstarted.Clear();
        beforeDrawing = [];
        failing.Clear();
        InPlay = true;
        IsCalm = false;
        TargetFrameRate = 60;
        layoutDirty = PictureIsStale = true;
        Flattened.Forget();
        Tween.Reset();
        Routine.Reset();
        Pages.Reset();
        Pointer.Reset();
        Keyboard.Reset();
        AppLife.Reset();
        StageClock.Reset();
    }
}
