using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Lies over the whole ground, unseen, and answers taps on whatever moves there. It also names players, and tells
/// other overlays where somebody stands: page units count from its upper left corner, y down.
/// </summary>
public sealed partial class FieldTaps : Graphic, IClicked
{
    /// <summary>Somebody who can be tapped.</summary>
    public readonly record struct Dot(Node rect, TapAnswers.Role role, string? name);

    /// <summary>Tags keep this far from the sides of the layer.</summary>
    private const float INSET = 6;

    private readonly List<Vector2> board = [];
    private readonly List<TapAnswers.Thing> things = [];
    private readonly List<Dot> dots = [];
    private IReadOnlyList<IFieldVisitor> visitors = [];
    private FieldBallPlay? play;

    /// <summary>What the last tap hit, and whether that answered.</summary>
    public TapAnswers.Kind? lastOn { get; private set; }
    public bool lastAnswered { get; private set; }

    public static FieldTaps On(Node ground, IReadOnlyList<IFieldVisitor> visitors, FieldBallPlay? play) =>
        new Node("taps", ground).Fill().Add(new FieldTaps { Color = Color.Clear, visitors = visitors, play = play });

    public override void Paint(Painter painter, Color color) { }

    public void PointerClick(PointerEvent e) { if (!e.WasDragged && e.PointIn(Node) is { } at) Tap(at, StageClock.GameTime); }

    /// <summary>What is hit by a tap at a point of the layer.</summary>
    public TapAnswers.Kind? Tap(Vector2 point, double now)
    {
        (lastOn, lastAnswered) = (null, false);
        things.Clear();
        if (!ReducedMotion.Enabled) OfferVisitors(now);
        OfferPlayers();
        int hit = TapAnswers.Pick(point, things, perCanvas * TapAnswers.REACH);
        if (hit < 0) return null;
        var thing = things[hit];
        lastOn = thing.kind;
        lastAnswered = thing.kind switch
        {
            TapAnswers.Kind.Dot => Name(dots[thing.index], now),
            TapAnswers.Kind.Board => play!.boardTarget!.Answer(now),
            _ => visitors[thing.index].Tapped(thing.kind, Node.WorldPoint(point), now),
        };
        return lastOn;
    }

    /// <summary>Of two at the same distance the first one answers.</summary>
    private void OfferVisitors(double now)
    {
        for (int i = 0; i < visitors.Count; i++)
        {
            int index = i;
            visitors[i].OfferTaps(now, (kind, world, radius) => Offer(kind, world, radius, index));
        }
    }

    private void OfferPlayers()
    {
        if (play == null) return;
        play.Dots(dots);
        for (int i = 0; i < dots.Count; i++) things.Add(new(TapAnswers.Kind.Dot, Centre(dots[i].rect), Radius(dots[i].rect), i));
        if (play.boardTarget is not { } target || !target.Places(board, out float radius)) return;
        foreach (var spot in board) Offer(TapAnswers.Kind.Board, spot, radius, -1);
    }

    private void Offer(TapAnswers.Kind kind, Vector2 world, float radius, int index) => things.Add(new(kind, Local(world), radius / Zoom, index));

    // ---- where things are ---------------------------------------------------------------------------

    private float Zoom => MathF.Max(Node.WorldScale.X, 1e-6f);

    /// <summary>Units of the layer to one of the page.</summary>
    public float perCanvas
    {
        get
        {
            var root = Node.Root;
            return root.Get<Canvas>() == null ? 1 : root.WorldScale.X / Zoom;
        }
    }

    public Vector2 Local(Vector2 world) => Node.LocalPoint(world) ?? default;

    public Vector2 Centre(Node dot) => dot.PointIn(Node, dot.Rect.Centre);

    public float Radius(Node dot) => dot.Width / 2 * dot.WorldScale.X / Zoom;

    private Vector2 FromTop(Vector2 local) => new(local.X - Node.Rect.x, Node.Rect.Top - local.Y);

    private Rect Box(float k) => new(INSET, 0, Node.Width / k - 2 * INSET, Node.Height / k);

    /// <summary>A point of the world in page units.</summary>
    public Vector2 PagePoint(Vector2 world) => FromTop(Local(world)) / perCanvas;

    /// <summary>The middle of a dot in page units.</summary>
    /// <param name="box">Where tags may stand.</param>
    /// <param name="k">Units of the layer to one of the page.</param>
    public Vector2 PageAt(Node dot, out float radius, out Rect box, out float k)
    {
        k = perCanvas;
        (radius, box) = (Radius(dot) / k, Box(k));
        return FromTop(Centre(dot)) / k;
    }

    /// <summary>Puts a tag beside a dot, above it where there is room.</summary>
    /// <param name="middle">The dot's, in units of the layer from its upper left corner, y down.</param>
    /// <param name="under">Rather below.</param>
    public void PlaceBy(Node label, Node dot, out Vector2 middle, out float radius, out bool below, bool under, float tall)
    {
        float k = perCanvas;
        (middle, radius) = (FromTop(Centre(dot)), Radius(dot));
        var at = TapAnswers.LabelPlace(out below, under, middle / k, radius / k, label.Width, Box(k), tall);
        (label.Scale, label.Position) = (new(k), new(k * at.X, -k * at.Y));
    }
}
