using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A large picture that is held as long as it is shown. It fades in when it is there, unless its first frame must have it.</summary>
public sealed class LevelPicture(string path, bool atOnce, Color tone, Action missing) : TextureView
{
    private const double FadeIn = .2;
    private LevelArt.Request? loading;

    protected override void Created()
    {
        TakesTaps = false;
        if (atOnce) Texture = LevelArt.Load(path);
        else
        {
            loading = LevelArt.LoadAsync(path);
            if (loading.texture != null) (Texture, loading) = (loading.texture, null);
        }
        Color = tone.WithAlpha(Texture == null ? 0 : tone.a);
    }

    protected override void Step()
    {
        if (loading is not { isDone: true }) return;
        (Texture, loading) = (loading.texture, null);
        if (Texture == null) missing(); else Tween.Fade(this, tone.a, FadeIn);
    }

    protected override void Destroyed()
    {
        loading?.Cancel();
        LevelArt.Unload(Texture);
    }
}

/// <summary>The areas that a level adds to a ground, as dashed lines.</summary>
public static class CampusOutline
{
    /// <summary>Places are shares of the picture from its upper left corner.</summary>
    public sealed class OutlineData { public List<Polygon> polygons = []; }
    public sealed class Polygon { public List<Place> points = []; }
    public sealed class Place { public float x, y; }

    /// <param name="unit">Pixels of the art; lines are two units wide.</param>
    /// <param name="steady">They don't pulse.</param>
    public static void Add(Node layer, CampusLook look, int level, float unit, bool steady)
    {
        foreach (var polygon in CampusData.Read<OutlineData>($"{look.Folder}/outline-{level}")?.polygons ?? [])
            if (polygon.points.Count > 2)
                new Node("new area", layer).Fill().Add(new TrainingOutlineGraphic
                {
                    points = [.. polygon.points.Select(place => new Vector2(place.x, place.y))], unit = unit, steady = steady,
                });
    }
}

/// <summary>A closed line of dashes that breathes.</summary>
public sealed class TrainingOutlineGraphic : ShapeGraphic
{
    private const double Breath = 1.6;

    /// <summary>Shares of the rectangle from its upper left corner, y down.</summary>
    public Vector2[] points = [];
    public float unit = 1;
    public bool steady;

    protected override void Fill(Sketch sketch, Rect rect)
    {
        if (points.Length < 2) return;
        Vector2[] line = [.. points.Select(point => new Vector2(rect.x + point.X * rect.width, rect.Top - point.Y * rect.height))];
        sketch.Line(line, new Stroke(2 * unit) { Square = true, Dash = new(5 * unit, 3 * unit) }, Color.White, closed: true);
    }

    protected override void Step()
    {
        if (!steady) Color = Color.White.WithAlpha(AlphaAt(ReducedMotion.Enabled ? 0 : MotionClock.Now % Breath));
    }

    /// <summary>Clear at the breath's beginning and end, faint in its middle.</summary>
    public static float AlphaAt(double age) => (float)(1 - .65 * (1 - Math.Abs(age / (Breath / 2) - 1)));
}

/// <summary>A page's colour that runs out into a picture.</summary>
public sealed class TrainingGroundFade : ShapeGraphic
{
    /// <summary>Full at the lower edge instead of the upper one.</summary>
    public bool bottom;

    protected override void Fill(Sketch sketch, Rect rect) =>
        sketch.Box(rect, 0, Engine.Fill.Linear(new(0, bottom ? rect.y : rect.Top), new(0, bottom ? rect.Top : rect.y), Color.White, Color.White.WithAlpha(0)));
}

/// <summary>An angle of two strokes, across its rectangle.</summary>
public sealed class TrainingChevronGraphic : ShapeGraphic
{
    /// <summary>1 up, 2 right, otherwise down.</summary>
    public int direction;
    public float thickness = 2;

    /// <param name="size">Half of its longer side, by .7.</param>
    public static TrainingChevronGraphic Add(Node parent, float x, float y, float size, Color color, int direction, float thickness = 2)
    {
        var box = direction == 2 ? new Vector2(.7f, 1.4f) * size : new Vector2(1.4f, .7f) * size;
        return SuperOverDraw.Place(new Node("chevron", parent), x - box.X / 2, y - box.Y / 2, box.X, box.Y)
            .Add(new TrainingChevronGraphic { Color = color, direction = direction, thickness = thickness });
    }

    protected override void Fill(Sketch sketch, Rect rect)
    {
        float middle = rect.Centre.X;
        Vector2[] line = direction switch
        {
            1 => [rect.Min, new(middle, rect.Top), new(rect.Right, rect.y)],
            2 => [new(rect.x, rect.Top), new(rect.Right, rect.Centre.Y), rect.Min],
            _ => [new(rect.x, rect.Top), new(middle, rect.y), rect.Max],
        };
        sketch.Line(line, new Stroke(thickness), Color.White);
    }
}
