using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The roller that soaks the water up after rain: its lap of the field, the puddles on its way, and the sawdust
/// that follows. Places are in field units from the pitch's middle, y down; times count from its start.
/// </summary>
public sealed class RainSopper
{
    /// <param name="shows">Its opacity.</param>
    public readonly record struct Rig(Vector2 at, Vector2 facing, float far, float shows);

    /// <param name="box">On the drawn pitch.</param>
    public sealed record Heap(string name, Rect box);

    public readonly record struct Bit(Vector2 at, float r, float delay, float strength, Color colour);

    public const string ROOT = "no_atlas/rain/sopper/";

    private static RainSopper? loaded;

    public float speed, ramp, wheelbase, soft, drain, fade, total, seconds, sweepExtent, drum, markReach, markWide, markAlpha, sawdustAfter, scatter, lands, small;
    public int marks;
    public Vector2 shows, back, shadowBy;
    public Rect body, shadow;
    public Color markColour;
    public List<Vector2> points = [];

    /// <summary>For each puddle of the ground, where on the lap it is entered and left.</summary>
    public List<Vector2> puddles = [];
    public List<Heap> heaps = [];
    public List<Bit> bits = [];
    private readonly List<float> far = [];

    public static RainSopper? Load() => loaded ??= ArtJson.Read(ROOT + "sopper") is { } json ? Parse(json) : null;

    public static RainSopper Parse(Dictionary<string, object?> m)
    {
        var (lap, machine, dust) = (ArtJson.Map(m["lap"]), ArtJson.Map(m["machine"]), ArtJson.Map(m["sawdust"]));
        var slats = ArtJson.Map(machine["marks"]);
        var sopper = new RainSopper
        {
            speed = ArtJson.Positive(lap["speed"]), ramp = ArtJson.Positive(lap["ramp"]), wheelbase = ArtJson.Positive(lap["base"]), soft = ArtJson.Number(lap["soft"]),
            drain = ArtJson.Positive(lap["drain"]), fade = ArtJson.Positive(lap["fade"]), total = ArtJson.Positive(lap["total"]), seconds = ArtJson.Positive(lap["seconds"]),
            shows = ArtJson.Point(lap["shows"]), back = ArtJson.Point(lap["back"]), points = ArtJson.List(lap["points"], 2).ConvertAll(ArtJson.Point),
            sweepExtent = ArtJson.Positive(ArtJson.Map(m["sweep"])["extent"]),
            body = ArtJson.Box(machine["body"]), shadow = ArtJson.Box(machine["shadow"]), shadowBy = ArtJson.Point(machine["shadowBy"]),
            marks = (int)ArtJson.Number(slats["count"]), drum = ArtJson.Positive(slats["drum"]), markReach = ArtJson.Number(slats["reach"]), markWide = ArtJson.Number(slats["wide"]),
            markAlpha = ArtJson.Number(slats["alpha"]), markColour = ArtJson.Colour(slats["colour"]),
            sawdustAfter = ArtJson.Number(dust["after"]), scatter = ArtJson.Number(dust["scatter"]), lands = ArtJson.Positive(dust["lands"]), small = ArtJson.Number(dust["small"]),
            heaps = ArtJson.List(dust["heaps"]).ConvertAll(item => ArtJson.Map(item) is var heap ? new Heap(ArtJson.Text(heap["name"]), ArtJson.Box(heap["box"])) : null!),
            bits = ArtJson.List(dust["bits"]).ConvertAll(item => ArtJson.List(item, 6) is var bit
                ? new Bit(ArtJson.Point(bit), ArtJson.Number(bit[2]), ArtJson.Number(bit[3]), ArtJson.Number(bit[4]), ArtJson.Colour(bit[5])) : default),
            puddles = ArtJson.List(m["puddles"]).ConvertAll(item => ArtJson.Map(item) is var puddle ? new Vector2(ArtJson.Number(puddle["from"]), ArtJson.Number(puddle["to"])) : default),
        };
        for (int i = 0; i < sopper.points.Count; i++)
            sopper.far.Add(i == 0 ? 0 : sopper.far[i - 1] + Vector2.Distance(sopper.points[i - 1], sopper.points[i]));
        return sopper;
    }

    /// <summary>How far it has come.</summary>
    public float Far(float t) => t <= 0 ? 0 : MathF.Min(total, t < ramp ? speed * t * t / (2 * ramp) : speed * (t - ramp / 2));

    /// <summary>When it comes so far.</summary>
    public float When(float far) =>
        far <= 0 ? 0 : far >= total ? total / speed + ramp / 2
        : far < speed * ramp / 2 ? MathF.Sqrt(2 * ramp * far / speed) : far / speed + ramp / 2;

    /// <summary>The place on the lap; before its start it lies on the way there.</summary>
    public Vector2 Point(float far)
    {
        if (far <= 0) return points[0] + Vector2.Normalize(back - points[0]) * -far;
        int i = 0;
        while (i < points.Count - 2 && far > this.far[i + 1]) i++;
        float length = this.far[i + 1] - this.far[i];
        return Vector2.Lerp(points[i], points[i + 1], Math.Clamp((far - this.far[i]) / (length > 0 ? length : 1), 0, 1));
    }

    public Rig At(float t)
    {
        float far = Far(t);
        Vector2 at = Point(far), rear = Point(far - wheelbase);
        return new(at, at == rear ? Vector2.UnitX : Vector2.Normalize(at - rear), far, MathF.Min(RainGround.Smooth(shows.X, shows.Y, far), RainGround.Smooth(0, fade, total - far)));
    }

    /// <summary>Where a slat of the drum shows along the machine, and how much of it.</summary>
    public Vector2 Mark(float far, int index)
    {
        var (sin, cos) = MathF.SinCos(far / drum + 2 * MathF.PI * index / marks);
        return new(drum * sin, MathF.Max(cos, 0));
    }

    /// <summary>A puddle drains once the machine has left it; one that isn't on its way is not swept.</summary>
    public float PuddleLevel(int index, float full, float empty, float lap) =>
        index >= puddles.Count ? full : full + (empty - full) * RainGround.Smooth(0, drain, lap - When(puddles[index].Y));

    /// <summary>How far a heap or speck of sawdust has landed, after the scatter began.</summary>
    public float Landed(float t, float delay) => TimingCurve.EaseOut((t - delay) / lands);
}

/// <summary>The machine over the field, with its shadow and the slats of its drum.</summary>
public sealed class SopperView
{
    private readonly RainSopper rules;
    private readonly Node root, machine, shade;
    private readonly FadeGroup group;
    private readonly List<Image> lines = [];

    /// <summary>None without its pictures.</summary>
    public static SopperView? On(Field? field, RainSopper? rules) =>
        rules != null && field is { players: not null } && Prefabs.loadSprite(RainSopper.ROOT + "sopper") is { } body && Prefabs.loadSprite(RainSopper.ROOT + "sopper-shadow") is { } shadow
            ? new(field, rules, body, shadow) : null;

    private SopperView(Field field, RainSopper rules, Sprite body, Sprite shadow)
    {
        this.rules = rules;
        root = new("sopper", field.Node) { Growth = default, Position = field.players.PointIn(field.Node, field.players.Rect.Centre) - field.Node.Rect.Centre };
        group = root.Add(new FadeGroup { TakesTaps = false, Interactable = false, Opacity = 0 });
        shade = Picture("shadow", shadow, rules.shadow);
        machine = Picture("machine", body, rules.body);
        for (int i = 0; i < rules.marks; i++)
            lines.Add(new Node("line", machine) { Anchor = machine.Pivot, Growth = new(rules.markWide, 2 * rules.markReach) }.Add(new Image { TakesTaps = false }));

        Node Picture(string name, Sprite sprite, Rect box)
        {
            var node = new Node(name, root) { Growth = box.Size, Pivot = new(-box.x / box.width, box.y / box.height + 1) };
            node.Add(new Image { Sprite = sprite, TakesTaps = false });
            return node;
        }
    }

    public void Paint(RainSopper.Rig rig)
    {
        group.Opacity = rig.shows;
        machine.Turn = shade.Turn = -MathF.Atan2(rig.facing.Y, rig.facing.X) * 180 / MathF.PI;
        machine.Position = new(rig.at.X, -rig.at.Y);
        shade.Position = new(rig.at.X + rules.shadowBy.X, -(rig.at.Y + rules.shadowBy.Y));
        for (int i = 0; i < lines.Count; i++)
        {
            var mark = rules.Mark(rig.far, i);
            lines[i].Node.Position = new(mark.X, 0);
            lines[i].Color = rules.markColour.WithAlpha(mark.Y * rules.markAlpha);
        }
    }

    public void Remove() => root.Destroy();
}
