using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The chart of a player's rating; it is drawn from the left whenever it is opened.</summary>
public sealed class PlayerOvrHistoryPanel : Component
{
    private const float SIDE = 12, ABOVE = 8, BELOW = 8, NOTE = 26, DRAW_DELAY = .2f, DRAW_TIME = .9f;

    private Routine? wipe;

    public void Initialize(Player player)
    {
        wipe?.Stop();
        Node.Clear();
        var line = PlayerOvrStepLine.From(player.getOvrHistoryForDisplay(GameManager.currentSeason.year));
        if (line.points.Count == 0) return;
        var chart = new Node("chart", Node).Fill(SIDE, line.IsFlat ? NOTE + BELOW : BELOW, SIDE, ABOVE);
        var clip = chart.Add<RectClip>();
        var graph = new Node("line_graph", chart).Fill().Add<PlayerOvrLineGraph>();
        graph.SetData(line);
        foreach (int tick in line.ticks) Mark("tick_" + tick, tick.ToString(), line.years.Count, tick, new(0, .5f), new(6, 0), new(26, 14), 10, VornColor.TEXT_FAINT, Align.MiddleLeft);
        for (int i = 0; i < line.years.Count; i++)
            Mark("year_" + line.years[i], line.years[i].ToString(), i + .5f, line.low, new(.5f), new(0, 12 - PlayerOvrLineGraph.BOTTOM), new(48, 14), 10, VornColor.TEXT_FAINT, Align.MiddleCentre);
        var last = line.points[^1];
        var now = Mark("now", line.Now.ToString(), last.X, last.Y, new(1, .5f), default, new(60, 30), 24, Color.White, Align.MiddleRight);
        // After a fall the line stands higher where the number begins.
        FollowsWidth.Of(graph.Node, width =>
        {
            float begins = last.X - (now.TextWidth + ABOVE) / MathF.Max(1, width - PlayerOvrLineGraph.LEFT - PlayerOvrLineGraph.RIGHT) * line.years.Count;
            var (anchor, offset) = graph.Place(last.X, line.HighestSince(begins));
            (now.Node.Anchor, now.Node.Position) = (anchor, offset + new Vector2(0, 22));
        });
        if (line.IsFlat)
            new Node("tracking_note", Node) { AnchorMin = default, AnchorMax = new(1, 0), Pivot = new(.5f, 0), Growth = new(-2 * SIDE, NOTE), Position = new(0, BELOW) }
                .Add(new Label { Text = "No change yet · updated after every match", Size = 12, Color = VornColor.TEXT_MUTED, Align = Align.MiddleCentre, TakesTaps = false });
        if (IsRunning) wipe = Run(Wipe(chart, clip));

        Label Mark(string name, string words, float x, float value, Vector2 pivot, Vector2 off, Vector2 size, int font, Color colour, Align align)
        {
            var (anchor, offset) = graph.Place(x, value);
            return new Node(name, graph.Node) { Anchor = anchor, Pivot = pivot, Growth = size, Position = offset + off }
                .Write(words, font, colour, align);
        }
    }

    private static IEnumerator Wipe(Node chart, RectClip clip)
    {
        if (ReducedMotion.Enabled) yield break;
        clip.Padding = new(0, 0, MathF.Max(1000, chart.Width), 0);
        yield return Wait.RealSeconds(DRAW_DELAY);
        for (double began = StageClock.RealTime; StageClock.RealTime - began < DRAW_TIME;)
        {
            float t = (float)(StageClock.RealTime - began) / DRAW_TIME;
            clip.Padding = new(0, 0, (1 - t * t * (3 - 2 * t)) * chart.Width, 0);
            yield return null;
        }
        clip.Padding = default;
    }
}

/// <summary>Draws the steps with a soft fill below them, a grid, and a dot where they end.</summary>
public sealed class PlayerOvrLineGraph : ShapeGraphic
{
    public const float LEFT = 10, RIGHT = 30, TOP = 26, BOTTOM = 26;
    private const float LINE = 3.5f, FILL_ALPHA = .3f;
    private static readonly Color GRID = Color.White.WithAlpha(20 / 255f), BASE = Color.White.WithAlpha(64 / 255f), LineColour = VornColor.GREEN;

    private PlayerOvrStepLine? line;

    public void SetData(PlayerOvrStepLine stepLine) { line = stepLine; Redraw(); }

    private Vector2 Share(float x, float value) => line == null ? new(.5f)
        : new(Math.Clamp(x / line.years.Count, 0, 1), line.high == line.low ? 0 : Math.Clamp((value - line.low) / (line.high - line.low), 0, 1));

    /// <summary>Where a point of the chart lies: a share of the rectangle, and what to add in u.</summary>
    public (Vector2 Anchor, Vector2 Offset) Place(float x, float value)
    {
        var share = Share(x, value);
        return (share, new(float.Lerp(LEFT, -RIGHT, share.X), float.Lerp(BOTTOM, -TOP, share.Y)));
    }

    protected override void Fill(Sketch sketch, Rect rect)
    {
        if (line is not { points.Count: > 1 } data || rect.width <= LEFT + RIGHT || rect.height <= TOP + BOTTOM) return;
        var plot = new Rect(rect.x + LEFT, rect.y + BOTTOM, rect.width - LEFT - RIGHT, rect.height - TOP - BOTTOM);
        Vector2 At(float x, float value) => plot.Min + Share(x, value) * plot.Size;

        foreach (int tick in data.ticks) sketch.Line([At(0, tick), At(data.years.Count, tick)], new Stroke(1) { Square = true }, GRID);
        for (int season = 1; season < data.years.Count; season++)
            sketch.Line([At(season, data.high) + new Vector2(0, 8), At(season, data.low)], new Stroke(1) { Square = true, Dash = new(3, 3) }, GRID);
        sketch.Line([plot.Min, new(plot.Right, plot.y)], new Stroke(1) { Square = true }, BASE);

        var points = data.points.ConvertAll(point => At(point.X, point.Y));
        float top = MathF.Max(plot.y, points.Max(point => point.Y));
        var steps = new List<Vector2> { points[0] };
        for (int i = 1; i < points.Count; i++)
        {
            var (from, to) = (points[i - 1], points[i]);
            if (from.Y > plot.y && to.X > from.X)
                sketch.Box(new Rect(from.X, plot.y, to.X - from.X, from.Y - plot.y), 0, Engine.Fill.Linear(new(0, plot.y), new(0, from.Y),
                    LineColour.WithAlpha(0), LineColour.WithAlpha(FILL_ALPHA * (from.Y - plot.y) / (top - plot.y))));
            steps.Add(new(to.X, from.Y));
            if (MathF.Abs(to.Y - from.Y) >= .01f) steps.Add(to);
        }
        sketch.Line([.. steps], new Stroke(LINE), LineColour);
        sketch.Disc(points[^1], 7, Palette.Page).Disc(points[^1], 5, LineColour);
    }
}
