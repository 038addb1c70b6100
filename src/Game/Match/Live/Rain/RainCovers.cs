using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The covers of the square and the men who drag them, as their data tells it. Places are in field units from
/// the pitch's middle, y down; times are seconds of the laying, or of the taking off.
/// </summary>
public sealed class RainCovers
{
    /// <param name="box">Where the picture lies when the piece is home.</param>
    /// <param name="from">How far off it is when it isn't.</param>
    /// <param name="shown">Fades it in from the beginning, not with its own move; 0 for no.</param>
    public sealed record Piece(string name, Rect box, Vector2 from, float delay, float offDelay, float seconds, float shown, List<Ripple> ripples);

    public readonly record struct Ripple(Vector2 at, Vector2 radii, float delay);

    /// <param name="at">From home.</param>
    public readonly record struct Drag(Vector2 at, float shows);

    /// <param name="size">Field units in a unit of a man's body.</param>
    /// <param name="stride">What he covers in two steps.</param>
    /// <param name="turn">Seconds in which he turns.</param>
    /// <param name="gateOut">How far from the middle he begins to fade when he leaves.</param>
    public sealed record Staff(float size, float stride, float turn, float gateOut, Color teal, Color collar, Color shorts, Color trainers, Color rope, Vector2 gate, Vector2 door, List<Man> men);

    public sealed record Man(Color skin, Color hair, Vector2 restAt, Vector2 restFacing, List<Act> on, List<Act> off, List<Act> away);

    /// <summary>What a man does for a while: he moves with a piece, or runs along a path.</summary>
    /// <param name="at">His place by the piece.</param>
    /// <param name="grips">Points of the piece that he holds.</param>
    public sealed record Act(float t0, float t1, Piece? piece, bool off, bool fades, Vector2 at, GroundStaff.How how, List<Vector2> grips, List<Vector2> path);

    public const string ROOT = "no_atlas/rain/covers/";

    private static RainCovers? loaded;

    public float on, off, fade, ringRadius, ringSeconds, rippleSeconds;
    public List<Piece> pieces = [];

    /// <summary>Drops that burst on the covers: place and delay.</summary>
    public List<Vector3> splashes = [];
    public Staff? staff;

    public static RainCovers? Load() => loaded ??= ArtJson.Read(ROOT + "covers") is { } json ? Parse(json) : null;

    public static RainCovers Parse(Dictionary<string, object?> m)
    {
        var ring = ArtJson.Map(m["ring"]);
        var covers = new RainCovers
        {
            on = ArtJson.Positive(m["on"]), off = ArtJson.Positive(m["off"]), fade = ArtJson.Positive(m["fade"]),
            pieces = ArtJson.List(m["pieces"]).ConvertAll(item => ReadPiece(ArtJson.Map(item))),
            splashes = ArtJson.List(m["splashes"]).ConvertAll(item => ArtJson.Numbers(item, 3) is var n ? new Vector3(n[0], n[1], n[2]) : default),
            ringRadius = ArtJson.Number(ring["radius"]), ringSeconds = ArtJson.Positive(ring["seconds"]), rippleSeconds = ArtJson.Positive(ring["rippleSeconds"]),
        };
        if (m.TryGetValue("staff", out var staff)) covers.staff = ReadStaff(ArtJson.Map(staff), covers);
        return covers;
    }

    private static Piece ReadPiece(Dictionary<string, object?> m) => new(
        ArtJson.Text(m["name"]), ArtJson.Box(m["box"]), ArtJson.Point(m["from"]), ArtJson.Number(m["delay"]), ArtJson.Number(m["offDelay"]), ArtJson.Positive(m["seconds"]),
        m.TryGetValue("shown", out var shown) ? ArtJson.Number(shown) : 0,
        ArtJson.List(m["ripples"]).ConvertAll(item => ArtJson.Numbers(item, 5) is var n ? new Ripple(new(n[0], n[1]), new(n[2], n[3]), n[4]) : default));

    private static Staff ReadStaff(Dictionary<string, object?> m, RainCovers covers)
    {
        var wears = ArtJson.Map(m["wears"]);
        return new(ArtJson.Positive(m["size"]), ArtJson.Positive(m["stride"]), ArtJson.Positive(m["turn"]), ArtJson.Number(m["gateOut"]),
            ArtJson.Colour(wears["teal"]), ArtJson.Colour(wears["collar"]), ArtJson.Colour(wears["shorts"]), ArtJson.Colour(wears["trainers"]), ArtJson.Colour(wears["rope"]),
            ArtJson.Point(m["gate"]), ArtJson.Point(m["door"]), ArtJson.List(m["men"]).ConvertAll(item =>
            {
                var man = ArtJson.Map(item);
                var rest = ArtJson.Map(man["rest"]);
                return new Man(ArtJson.Colour(man["skin"]), ArtJson.Colour(man["hair"]), ArtJson.Point(rest["at"]), ArtJson.Point(rest["facing"]),
                    Acts(man["on"], covers), Acts(man["off"], covers), Acts(man["away"], covers));
            }));
    }

    private static List<Act> Acts(object? list, RainCovers covers) => ArtJson.List(list, 1).ConvertAll(item =>
    {
        var m = ArtJson.Map(item);
        float t0 = ArtJson.Number(m["t0"]), t1 = ArtJson.Number(m["t1"]);
        if (!m.TryGetValue("piece", out var name))
            return new Act(t0, t1, null, false, false, default, GroundStaff.How.Run, [], ArtJson.List(m["path"], 1).ConvertAll(ArtJson.Point));
        var piece = covers.pieces.Find(one => one.name == ArtJson.Text(name)) ?? throw new FormatException($"A groundsman drags \"{name}\", which is no cover.");
        return new Act(t0, t1, piece, m["off"] is true, m["fades"] is true, ArtJson.Point(m["at"]),
            m["how"] is "beside" ? GroundStaff.How.Beside : GroundStaff.How.Haul, ArtJson.List(m["grips"], 1).ConvertAll(ArtJson.Point), []);
    });

    /// <param name="off">The covers come off; else they are laid.</param>
    public Drag DragAt(Piece piece, float t, bool off)
    {
        float moved = Math.Clamp((t - (off ? piece.offDelay : piece.delay)) / piece.seconds, 0, 1), s = RainGround.Smooth(0, 1, moved);
        if (off) return new(piece.from * s, 1 - RainGround.Smooth(0, 1, (moved - (1 - fade)) / fade));
        float shows = piece.shown > 0 ? Math.Clamp(t / piece.shown, 0, 1) : t < piece.delay ? 0 : MathF.Min(1, moved / fade);
        return new(piece.from * (1 - s), shows);
    }
}
