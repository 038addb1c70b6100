/*
 * Draws a ring round each bar the player can set and a closable bubble with the coach's line above
 * the first. Show reuses the page's one view and calls Draw, which builds everything under a
 * single layer; that layer's presence is what isShowing means. Step then adds up the time in
 * sight, tells read once that is enough, and either hides the layer when gone says so or paints
 * the next moment of the animation. The page hides and shows the layer through Wait, and a change
 * of width draws it all anew.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The coach points at the bars after the first over of a manager's first match: gold rings breathe round them,
/// and his bubble stands above the first. It waits, unseen, while a bowler is chosen.
/// </summary>
public sealed class FirstOverNudgeView : ProjectBaseBehavior
{
    private readonly List<FirstOverNudgeRing> rings = [];
    private FieldFirstPage page = null!;
    private Node? layer;
    /// <summary>
    /// say, fade and words are set while drawing and outlive Hide, so ask isShowing before reading
    /// them.
    /// </summary>
    private Node say = null!;
    private FadeGroup fade = null!;
    private Label words = null!;
    private Func<bool>? gone;
    private Action? read;
    /// <summary>
    /// from is the clock time of the drawing, on which entrance and breathing are based; inSight
    /// adds up only the time in which it could be read.
    /// </summary>
    private double from;
    private double inSight;
    private bool held;

    public bool isShowing => layer != null;
    public string? Saying => isShowing ? words.Text.Replace('\n', ' ') : null;
    public Node? Layer => layer;

    /// <summary>It stands there, or waits for the choice of a bowler, and couldn't be read yet.</summary>
    public bool IsUnread => isShowing && inSight < FirstOverNudge.READS;

    public Node? Row => isShowing ? say : null;
    public Node? Close { get; private set; }
    public IReadOnlyList<FirstOverNudgeRing> Rings => rings;

    /// <param name="gone">Answers when it is no longer wanted.</param>
    /// <param name="read">Told when it could be read, or was closed.</param>
    public static FirstOverNudgeView Show(FieldFirstPage page, string line, Coach? coach, Func<bool>? gone, Action? read)
    {
        // inSight starts again here and not in Draw, so a redraw for a new width keeps the time
        // already counted.
        var view = page.Node.Get<FirstOverNudgeView>() ?? page.Node.Add(new FirstOverNudgeView { page = page });
        (view.inSight, view.read) = (0, read);
        view.Draw(line, coach, gone);
        return view;
    }

    /// <summary>
    /// Switches off the drawing alone. Step goes on asking gone meanwhile, but inSight stands
    /// still.
    /// </summary>
    public void Wait(bool waits) { if (layer != null) layer.On = !waits; }

    /// <summary>Stops its breathing at full strength, for pictures.</summary>
    public void Hold() { held = true; if (isShowing) Paint(); }

    /// <summary>
    /// Clears gone as well, which is why Draw stores its own only after calling this.
    /// </summary>
    public void Hide()
    {
        layer?.Destroy();
        (layer, Close, gone) = (null, null, null);
        rings.Clear();
    }

    protected override void SwitchedOff() => Hide();

    protected override void Step()
    {
        if (!isShowing) return;
        // Time counts only with the layer on, no overlay open and the sheet not open. Once READS
        // is reached this test fails, so Step tells read a single time for each Show.
        if (IsUnread && layer!.On && !Overlay.AnyOpen && GamePlayScene.live?.viewSwitcher?.sheetIsOpen != true)
        {
            inSight += StageClock.RealDelta;
            if (!IsUnread) read?.Invoke();
        }
        if (gone?.Invoke() == true) Hide(); else Paint();
    }

    private void CloseIt()
    {
        // Closing counts as reading, even before READS has passed.
        read?.Invoke();
        Hide();
    }

    private void Draw(string line, Coach? coach, Func<bool>? gone)
    {
        Hide();
        var bars = page.Bars();
        // Without a bar there is nothing to point at: the view stays on the page, but isShowing is
        // false.
        if (bars.Count == 0) return;
        (this.gone, from, held) = (gone, StageClock.RealTime, false);
        layer = new Node("first_over_nudge", page.page).Fill();
        Rect first = default;
        for (int i = 0; i < bars.Count; i++)
        {
            var box = BoxOn(bars[i].Drawn());
            if (i == 0) first = box;
            var ring = FirstOverNudgeRing.On(layer, "ring_" + (i + 1), VornColor.GOLD, FirstOverNudge.RING_THICK, FirstOverNudge.RING_GLOW, FirstOverNudge.RING_GLOW_ALPHA);
            Put(ring.Node, box.Grown(Edges.All(FirstOverNudge.RING_OFF)));
            rings.Add(ring);
        }
        bool batting = !page.isBowling;
        // When batting, the tail aims at the first node the bar draws; otherwise at the middle of
        // all that it draws.
        float aim = (batting ? BoxOn([bars[0].Drawn()[0]]) : first).Centre.X;
        Say(line, coach, first.Top, aim, FirstOverNudge.TailFor(batting));
        OwnCanvas.Give(layer);
        Paint();
        // The band may be up already, and the page calls Wait again only when SetUnder next runs.
        Wait(page.Choosing);
        FollowsWidth.Later(layer, _ =>
        {
            // Draw restarts the clock and clears held, so both are put back; otherwise a change of
            // width would replay the entrance and undo Hold.
            var (since, stands) = (from, held);
            Draw(line, coach, gone);
            (from, held) = (since, stands);
            Paint();
        });
    }

    /// <summary>The coach's face and his bubble, whose tail points down at the bar.</summary>
    private void Say(string line, Coach? coach, float top, float aim, float tail)
    {
        int lines = line.Split('\n').Length;
        float tall = lines * FirstOverNudge.LINE + 2 * FirstOverNudge.PAD_Y, wide = page.page.Width - 2 * FirstOverNudge.SAY_SIDE;
        say = new("say", layer);
        // Raised by the tail's length as well, so that the tail's tip ends SAY_GAP above the box
        // of the first ring. The height is at least the face's, however few lines there are.
        Put(say, new(FirstOverNudge.SAY_SIDE, top + FirstOverNudge.RING_OFF + FirstOverNudge.SAY_GAP + tail, wide, MathF.Max(tall, FirstOverNudge.SAY_FACE)));
        fade = say.Add<FadeGroup>();

        // This from is a distance, the bubble's left edge beside the face, and hides the field of
        // the same name.
        const float face = FirstOverNudge.SAY_FACE, edge = FirstOverNudge.FACE_EDGE, from = face + FirstOverNudge.FACE_GAP;
        // What is written under him must not show beside his head.
        Put(new("coach_ground", say), new(0, 0, face, face)).Add(new Disc { Color = SuperOverDraw.PanelFill.WithAlpha(1), TakesTaps = false });
        Put(new("coach", say), new(0, 0, face, face)).Add(new Image { Sprite = coach?.sprite, Color = coach?.sprite == null ? Color.Clear : Color.White, KeepAspect = true, TakesTaps = false });
        // The ring's line lies inside its box, so a box wider by edge on each side puts it just
        // outside the face.
        Put(FirstOverNudgeRing.On(say, "coach_edge", Color.White, edge, 0, 0).Node, new(-edge, -edge, face + 2 * edge, face + 2 * edge));
        var bubble = Put(new("bubble", say), new(from, 0, wide - from, tall));
        bubble.Add(new RoundedBox { Radius = 6, Color = Palette.Paper });
        words = new Node("words", bubble).Fill(FirstOverNudge.PAD_X, 0, FirstOverNudge.PAD_X, 0)
            .Write(line, 12, Palette.Ink);
        // Sets the lines LINE apart, the distance from which the bubble's height was worked out.
        words.LineSpacing = FirstOverNudge.LINE / words.LineHeight;

        const float cross = FirstOverNudge.CLOSE_BOX, inset = FirstOverNudge.CLOSE_IN + cross, tap = FirstOverNudge.CLOSE_TAP;
        Put(new("close", bubble), new(bubble.Width - inset, tall - inset, cross, cross)).Add(new Label
        {
            Text = FirstOverNudge.CLOSE, Size = FirstOverNudge.CLOSE_SIZE, Color = Palette.Ink.WithAlpha(FirstOverNudge.CLOSE_ALPHA), Align = Align.MiddleCentre, Wrap = false,
            TakesTaps = false,
        });
        // The tap box is sized apart from the drawn cross, which takes no taps itself; both are
        // measured from the bubble's top right corner.
        Close = Put(new("close_tap", bubble), new(bubble.Width - tap, tall - tap, tap, tap));
        Close.Add(new Image { Color = Color.Clear });
        Close.Add(new SButton { ShowsStates = false }).OnClick(CloseIt);

        // Keeps the whole tail under the bubble, even when the bar lies below the face. Math.Clamp
        // throws when its bounds cross, so wide must be at least from + TAIL_WIDE.
        float half = FirstOverNudge.TAIL_WIDE / 2, at = Math.Clamp(aim - FirstOverNudge.SAY_SIDE, from + half, wide - half);
        Put(new("tail", say), new(at - half, -tail, FirstOverNudge.TAIL_WIDE, tail)).Add(new Polygon { Shares = [new(0, 1), new(1, 1), new(.5f, 0)], Color = Palette.Paper });
    }

    private void Paint()
    {
        float since = (float)(StageClock.RealTime - from);
        bool moves = FieldFirstPage.Moves && !held;
        // Held or without motion both are 1: opaque, full size, rings at full strength. Otherwise
        // the bubble grows from FROM at settled 0 to 1 at settled 1.
        float settled = moves ? FirstOverNudge.Settled(since) : 1, breath = moves ? FirstOverNudge.Breath(since) : 1;
        fade.Opacity = settled;
        say.Scale = new(FirstOverNudge.FROM + (1 - FirstOverNudge.FROM) * settled);
        foreach (var ring in rings) ring.Shown = breath;
    }

    /// <summary>What some nodes cover, from the page's lower left corner.</summary>
    private Rect BoxOn(Node[] drawn)
    {
        // The box starts inside out so that the first corner sets both ends; it needs at least one
        // node.
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var node in drawn)
            foreach (var corner in node.WorldCorners())
            {
                var at = page.page.LocalPoint(corner)!.Value - page.page.Rect.Min;
                (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
            }
        return Rect.Between(low, high);
    }

    /// <summary>
    /// Anchors to the parent's lower left corner, from which the rectangle is measured. The pivot
    /// is the middle, so scaling leaves the centre where it is.
    /// </summary>
    private static Node Put(Node node, Rect at)
    {
        (node.Anchor, node.Pivot, node.Growth, node.Position) = (default(Vector2), new(.5f), at.Size, at.Centre);
        return node;
    }
}

/// <summary>A line along the rounded edge of its box, with a glow outside.</summary>
public sealed class FirstOverNudgeRing : ShapeGraphic
{
    private float thick, glow, glowAlpha, shown = 1;

    /// <summary>How much of it shows.</summary>
    public float Shown { get => shown; set { shown = value; DrawOpacity = value; } }
    public float Thick => thick;

    public static FirstOverNudgeRing On(Node parent, string name, Color colour, float thick, float glow, float glowAlpha) =>
        new Node(name, parent).Add(new FirstOverNudgeRing { Color = colour, thick = thick, glow = glow, glowAlpha = glowAlpha });

    protected override void Fill(Sketch sketch, Rect rect)
    {
        float r = MathF.Min(rect.width, rect.height) / 2;
        if (r <= 0) return;
        // Shifted out by half its width, the glow covers the strip from the edge to glow outside
        // it, while the line below covers thick inside. In a box 40 by 20 with thick 2, the line's
        // path has radius 9 and its stroke reaches from 8 to 10.
        if (glow > 0) Outline(rect, glow / 2, glow, glowAlpha * .6f, glow / 3);
        Outline(rect, -thick / 2, thick, 1, 0);

        void Outline(Rect box, float beyond, float width, float alpha, float blur) => sketch.Path(path =>
        {
            var grown = box.Grown(Edges.All(beyond));
            path.AddRoundRect(new SkiaSharp.SKRoundRect(new(grown.x, grown.y, grown.Right, grown.Top), r + beyond));
        }, new Stroke(width), Color.White.WithAlpha(alpha), blur);
    }
}
