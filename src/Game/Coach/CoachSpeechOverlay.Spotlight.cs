using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A guided step: the page is dark but for what is being explained, and taps may pass to it.</summary>
public partial class CoachSpeechOverlay
{
    /// <summary>A region to light, by points on the screen.</summary>
    public readonly record struct Lit(SpotlightDim.Shape shape, float pad, Vector2[] points, bool framed = false)
    {
        public Lit Framed() => this with { framed = true };

        public static Lit Round(SpotlightDim.Shape shape, float pad, params ReadOnlySpan<Node?> parts)
        {
            var points = new List<Vector2>();
            foreach (var part in parts) if (part is { OnInTree: true }) points.AddRange(part.WorldCorners());
            return new(shape, pad, [.. points]);
        }
    }

    public const float LitPad = 6;
    private const string EdgesName = "spotlight_edges", DimName = "spotlight_dim";
    private const float LitGap = 12, ScreenMargin = 8, LitEdge = 1, LitFromEdge = 12;

    private bool waitsForTap;
    private List<Node>? through;
    private Func<IEnumerable<Lit>>? lits;

    public bool LetsTapsThrough => through is { Count: > 0 };

    /// <summary>Taps on these parts reach them; the button goes, since the step is left by using them.</summary>
    public void TapsThrough(params IEnumerable<Node?> parts)
    {
        through = [.. parts.OfType<Node>()];
        ShowButton(false);
    }

    public void ShowButton(bool shown = true)
    {
        waitsForTap = !shown;
        if (panel?.Child("primary_button") is { } button) button.On = shown;
    }

    public bool Accepts(Vector2 world) => through == null || !through.Exists(part =>
        part is { Exists: true, OnInTree: true } && part.LocalPoint(world) is { } local && part.Rect.Contains(local));

    public void Spotlight(Func<Lit> lit) => Spotlight(() => [lit()]);

    /// <param name="lits">Asked again when the page's width changes.</param>
    public void Spotlight(Func<IEnumerable<Lit>> lits)
    {
        this.lits = lits;
        Light();
    }

    private void Light()
    {
        if (lits == null) return;
        foreach (string layer in new[] { EdgesName, DimName }) Node.Child(layer)?.Destroy();
        var area = Node.Rect;
        var holes = lits().Select(lit => HoleFor(lit, area)).OfType<SpotlightDim.Hole>().ToList();
        if (holes.Count == 0 || panel == null) return;
        Node.Get<Image>()!.Color = Color.Clear;
        Layer(EdgesName, Color.White, true);
        Layer(DimName, Dim, false);
        var lit = holes.Select(hole => hole.rect).Aggregate((a, b) => Rect.Between(Vector2.Min(a.Min, b.Min), Vector2.Max(a.Max, b.Max))).Intersect(area);
        float h = panel.Height / 2;
        float target = lit.Centre.Y < area.Centre.Y ? lit.Top + LitGap + h : lit.y - LitGap - h;
        // Where the panel doesn't fit, its lower margin wins.
        target = MathF.Max(MathF.Min(target, area.Top - ScreenMargin - h), area.y + ScreenMargin + h);
        panel.Position = new(area.Centre.X, target);

        void Layer(string name, Color color, bool edges)
        {
            var dim = new Node(name, Node).Fill().Add(new SpotlightDim { Color = color, edges = edges, edge = LitEdge });
            dim.Set(holes);
            dim.Node.MoveFirst();
        }
    }

    private SpotlightDim.Hole? HoleFor(Lit lit, Rect area)
    {
        if (lit.points is not { Length: > 0 }) return null;
        var local = lit.points.Select(point => Node.LocalPoint(point)!.Value).ToArray();
        Vector2 min = local.Aggregate(Vector2.Min), max = local.Aggregate(Vector2.Max);
        if (max.X <= min.X || max.Y <= min.Y) return null;
        if (lit.shape == SpotlightDim.Shape.Circle)
        {
            var centre = (min + max) / 2;
            float r = lit.pad + MathF.Max(max.X - min.X, max.Y - min.Y) / 2;
            return new(lit.shape, new(centre.X - r, centre.Y - r, 2 * r, 2 * r));
        }
        min -= new Vector2(lit.pad);
        max += new Vector2(lit.pad);
        if (lit.shape == SpotlightDim.Shape.Rect)
        {
            // A framed region stops short of the screen's sides, so that its ring stays in sight.
            float keep = lit.framed ? LitFromEdge : 0;
            if (min.X <= area.x) min.X = area.x + keep;
            if (min.Y <= area.y) min.Y = area.y + keep;
            if (max.X >= area.Right) max.X = area.Right - keep;
            if (max.Y >= area.Top) max.Y = area.Top - keep;
        }
        return new(lit.shape, Rect.Between(min, max));
    }
}
