using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class BowlerChoices
{
    private const float BarGap = 4, BarTall = 4, BarFoot = 4, Fade = 18;

    private Node viewport = null!, row = null!;
    private ScrollView scroll = null!;
    private ScrollBar bar = null!;
    private RectClip mask = null!;
    private Rest rest = null!;

    /// <summary>u that the row is scrolled.</summary>
    public float At => scroll.Offset;

    public float Furthest => scroll.Range;

    /// <summary>More tiles lie beyond an edge that fades.</summary>
    public bool FadesBefore => RunsOn && At > .5f;

    public bool FadesAfter => RunsOn && At < Furthest - .5f;

    private void BuildRow(Node band)
    {
        viewport = new Node("viewport", band);
        viewport.Add(new Image { Color = Color.Clear });
        mask = viewport.Add<RectClip>();
        row = new Node("tiles", viewport) { Anchor = default, Pivot = default };
        scroll = viewport.Add(new ScrollView { Content = row, Viewport = viewport, Across = true, Inertia = 0, Sensitivity = 70 });
        scroll.Changed += FadeSides;
        rest = viewport.Add(new Rest { choices = this });
        bar = ScrollLook.RowBar(band);
        bar.View = scroll;
        (bar.Node.AnchorMin, bar.Node.AnchorMax) = (default, new(1, 0));
        (bar.Node.OffsetMin, bar.Node.OffsetMax) = (new(Pad, BarFoot), new(-Pad, BarFoot + BarTall));
    }

    /// <param name="width">The page's.</param>
    /// <param name="keep">How far the row is scrolled; not a number keeps its place.</param>
    public void Layout(float width, float keep)
    {
        pageWidth = width;
        float inner = MathF.Max(0, width - 2 * Pad), whole = tiles.Count == 0 ? 0 : 2 * Pad + Tile * tiles.Count + Gap * (tiles.Count - 1);
        float at = float.IsNaN(keep) ? At : keep;
        RunsOn = whole > inner + .01f;
        // The page may still raise the band; its final width is known.
        viewport.AnchorMin = default;
        viewport.AnchorMax = new(0, 1);
        viewport.Pivot = default;
        (viewport.OffsetMin, viewport.OffsetMax) = (new(0, RunsOn ? BarGap + BarTall + BarFoot : Pad), new(inner, -Pad));
        row.Size = new(whole, TileHeight);
        if (!RunsOn) row.Position = default;
        scroll.Movable = bar.Node.On = RunsOn;
        mask.Softness = new(RunsOn ? Fade : 0, 0);
        MoveTo(at);
    }

    public void MoveTo(float at)
    {
        scroll.Stop();
        if (RunsOn) scroll.Offset = at;
        FadeSides();
    }

    private void FadeSides()
    {
        // Where nothing lies beyond, the fade falls outside the window.
        mask.Padding = new(FadesBefore ? 0 : -Fade, 0, FadesAfter ? 0 : -Fade, 0);
        PointStrip();
    }

    /// <summary>Where a row comes to rest that was let go somewhere: at the edge of a tile.</summary>
    public static float RestFor(float at, float furthest)
    {
        const float step = Tile + Gap;
        return at > furthest - step / 2 ? MathF.Max(0, furthest) : Math.Clamp(MathF.Round(at / step, MidpointRounding.ToEven) * step, 0, MathF.Max(0, furthest));
    }

    /// <summary>Brings the row to rest after a drag.</summary>
    private sealed class Rest : Component, IDragged
    {
        private const double RestSeconds = .2;

        public BowlerChoices choices = null!;
        private Tween? settling;

        public void Stop() => settling?.Kill();

        public void DragBegan(PointerEvent e) => Stop();

        public void Dragged(PointerEvent e) { }

        public void DragEnded(PointerEvent e)
        {
            if (!choices.RunsOn) return;
            float target = RestFor(choices.At, choices.Furthest);
            if (FieldFirstPage.Moves) settling = Tween.Number(choices.At, target, RestSeconds, choices.MoveTo).BoundTo(Node);
            else choices.MoveTo(target);
        }
    }
}
