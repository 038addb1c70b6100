using System.Numerics;
using Kestova.Engine;
using SkiaSharp;

namespace Kestova.Screens;

/// <summary>The speech bubbles in which players call to each other. They lie just below the tap layer and share its frame.</summary>
public sealed class FieldCalls : Component
{
    private sealed class Bubble
    {
        public required Node root, dot;
        public required CallBubble shape;
        public required FadeGroup fade;
        public required Label word;
        public double at;
        public float wide;
        public bool still;

        /// <summary>-1 left of the speaker, 1 right of him.</summary>
        public int side;

        /// <summary>In page units, y down.</summary>
        public Rect drawn;
    }

    private readonly record struct Due(Node dot, string words, double at);

    private static readonly Color PILL = FieldTaps.PILL;

    private readonly List<Bubble> up = [];
    private readonly List<Due> due = [];
    private FieldTaps taps = null!;
    private FieldBallPlay play = null!;

    /// <summary>The words in the picture, oldest first.</summary>
    public List<string> shown => up.ConvertAll(bubble => bubble.word.Text);

    public static FieldCalls On(FieldTaps taps, FieldBallPlay play)
    {
        var node = new Node("calls", taps.Node.Parent).Fill();
        node.MoveBefore(taps.Node);
        return node.Add(new FieldCalls { taps = taps, play = play });
    }

    /// <summary>Queues what is said about a ball.</summary>
    /// <param name="runs">What the chase gives.</param>
    /// <param name="other">The second fielder below a high catch.</param>
    /// <param name="tick">Seconds to a tick of the plan.</param>
    public void Hit(bool chased, FieldChase.Plan plan, bool calledFor, int runs, bool mixUp, Node? striker, Node? partner, Node? bowler,
        Node? catcher, Node? other, Node? keeper, string? catcherName, float tick, double now)
    {
        var calls = RunningCalls.For(chased, plan, calledFor, runs, mixUp);
        var times = RunningCalls.Times(calls, tick);
        for (int i = 0; i < calls.Count; i++)
        {
            var dot = calls[i].who switch
            {
                RunningCalls.Who.STRIKER => striker,
                RunningCalls.Who.PARTNER => partner,
                RunningCalls.Who.BOWLER => bowler,
                RunningCalls.Who.CATCHER => catcher,
                RunningCalls.Who.OTHER => other,
                _ => keeper,
            };
            if (dot != null) due.Add(new(dot, RunningCalls.Say(calls[i].word, catcherName), now + times[i]));
        }
        Place(now);
    }

    public bool Say(Node? dot, RunningCalls.Word word, double now) => Say(dot, RunningCalls.Say(word, null), now);

    /// <summary>False for somebody who can't be seen.</summary>
    public bool Say(Node? dot, string words, double now)
    {
        if (dot is not { OnInTree: true } || !FieldTaps.Visible(dot)) return false;
        if (up.Find(bubble => bubble.dot == dot) is { } old) remove(old);
        var said = make(dot, words);
        (said.at, said.still) = (now, ReducedMotion.Enabled);
        up.Add(said);
        place(said, now);
        if (!up.Exists(other => other != said && Overlap(other.drawn, said.drawn))) return true;
        said.side = -said.side;
        place(said, now);
        return true;
    }

    private static bool Overlap(Rect a, Rect b) => a.x < b.Right && b.x < a.Right && a.y < b.Top && b.y < a.Top;

    protected override void LateStep() { if (due.Count > 0 || up.Count > 0) Place(StageClock.GameTime); }

    public void Place(double now)
    {
        for (int i = 0; i < due.Count; i++)
        {
            if (now < due[i].at) continue;
            var next = due[i];
            due.RemoveAt(i--);
            Say(next.dot, next.words, next.at);
        }
        for (int i = up.Count - 1; i >= 0; i--)
        {
            float age = (float)(now - up[i].at);
            if (!up[i].dot.OnInTree || RunningCalls.Alpha(age, up[i].still) == 0 && age >= RunningCalls.IN) remove(up[i]);
            else place(up[i], now);
        }
    }

    /// <summary>The ball is caught, or put down: whoever still calls for it falls silent as soon as he could be read.</summary>
    public void Hush(double now)
    {
        const float READ = .4f, UP = RunningCalls.IN + RunningCalls.HOLD;
        due.Clear();
        foreach (var bubble in up) bubble.at = Math.Min(bubble.at, Math.Max(now, bubble.at + READ) - UP);
    }

    public void Drop()
    {
        due.Clear();
        while (up.Count > 0) remove(up[^1]);
    }

    protected override void SwitchedOff() => Drop();

    private void remove(Bubble bubble)
    {
        up.Remove(bubble);
        bubble.root.Destroy();
    }

    private Bubble make(Node dot, string words)
    {
        var root = new Node("call", Node) { AnchorMin = new(0, 1), AnchorMax = new(0, 1), Pivot = new(0, 1), Position = default, Size = default };
        var shape = root.Add(new CallBubble { Color = PILL });
        var word = new Node("word", root).Fill().Write(words, 12, Color.White, Align.MiddleCentre);
        float wide = word.TextWidth + 2 * RunningCalls.PAD;
        root.Size = new(wide, RunningCalls.TALL);
        return new() { root = root, shape = shape, dot = dot, fade = root.Add(new FadeGroup { TakesTaps = false, Interactable = false }), word = word, wide = wide };
    }

    private void place(Bubble b, double now)
    {
        var at = taps.PageAt(b.dot, out float radius, out var box, out float k);
        float middle = taps.PagePoint(play.page.WorldAt(RunningCalls.PITCH_MIDDLE)).X;
        var corner = RunningCalls.Place(at, radius, b.wide, box, middle, b.side, out b.side, out float tail);
        b.drawn = new(corner.X, corner.Y, b.wide, RunningCalls.TALL);

        // It grows out of the tip of its tail.
        float size = RunningCalls.Size((float)(now - b.at), b.still);
        var tip = new Vector2(b.side < 0 ? corner.X + b.wide + RunningCalls.TAIL : corner.X - RunningCalls.TAIL, corner.Y + tail);
        var from = tip + size * (corner - tip);
        (b.root.Scale, b.root.Position) = (new(size * k), new(from.X * k, -from.Y * k));
        b.fade.Opacity = RunningCalls.Alpha((float)(now - b.at), b.still);
        b.shape.Point(toRight: b.side < 0, tail);
    }
}

/// <summary>A pill whose tail grows out of one of its ends. Both are one shape: two would show their seam.</summary>
public sealed class CallBubble : ShapeGraphic
{
    private bool right;
    private float down;

    /// <param name="down">From the upper edge to the tail's tip.</param>
    public void Point(bool toRight, float down)
    {
        if (right == toRight && this.down == down) return;
        (right, this.down) = (toRight, down);
        Redraw();
    }

    protected override void Fill(Sketch sketch, Rect rect) => sketch.Path(path =>
    {
        // The tail widens until it meets the round end. It runs the same way round as the pill, or it would cut a hole.
        const float IN = 2, HALF = RunningCalls.TAIL_WIDE / 2 * (RunningCalls.TAIL + IN) / RunningCalls.TAIL;
        float way = right ? 1 : -1, end = right ? rect.Right : rect.x, y = rect.Top - down;
        path.AddRoundRect(new SKRoundRect(new(rect.x, rect.y, rect.Right, rect.Top), rect.height / 2));
        path.AddPoly([new(end + way * RunningCalls.TAIL, y), new(end - way * IN, y + way * HALF), new(end - way * IN, y - way * HALF)], true);
    }, Color.White);
}
