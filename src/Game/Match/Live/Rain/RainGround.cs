using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How the grass gets wet in patches, fills with puddles, and dries. Places are in field units from the pitch's middle, y down.</summary>
public sealed class RainGround
{
    /// <param name="half">Half the side of its square picture.</param>
    /// <param name="dry">How far the ground has dried when it is empty again, 0 to 1.</param>
    /// <param name="ring">How strongly rings show on it.</param>
    /// <param name="across">The radius to which a ring grows.</param>
    /// <param name="rings">Where drops fall: x and y in field units, seconds between two, and delay.</param>
    public sealed record Puddle(string name, Vector2 at, float half, float dry, float ring, float across, List<Vector4> rings);

    public const string ROOT = "no_atlas/rain/ground/";
    public const int MOST_RINGS = 5;

    private static RainGround? loaded;

    public float patchesExtent, depthMin, depthMax, soak, puddle, stagger, grow, dry, edge;
    public Color tone, edgeColour;

    /// <summary>Water shows from a depth on: the lower that level, the fuller the puddle.</summary>
    public float empty, full;
    public float rim, deep, shallow, deepAlpha, edgeAlpha, drain;

    /// <summary>Colours of the water at a puddle's far and near end.</summary>
    public Color far, near;
    public List<Puddle> puddles = [];
    public List<Rect> covered = [];

    public static RainGround? Load() => loaded ??= ArtJson.Read(ROOT + "ground") is { } json ? Parse(json) : null;

    public static RainGround Parse(Dictionary<string, object?> m)
    {
        var (depth, water) = (ArtJson.Map(m["depth"]), ArtJson.Map(m["water"]));
        return new()
        {
            patchesExtent = ArtJson.Positive(ArtJson.Map(m["patches"])["extent"]), depthMin = ArtJson.Number(depth["min"]), depthMax = ArtJson.Number(depth["max"]),
            soak = ArtJson.Positive(m["soak"]), puddle = ArtJson.Number(m["puddle"]), stagger = ArtJson.Number(m["stagger"]), grow = ArtJson.Positive(m["grow"]),
            dry = ArtJson.Positive(m["dry"]), edge = ArtJson.Positive(m["edge"]), tone = ArtJson.Colour(m["tone"]),
            empty = ArtJson.Number(water["empty"]), full = ArtJson.Number(water["full"]), rim = ArtJson.Positive(water["rim"]), deep = ArtJson.Positive(water["deep"]),
            shallow = ArtJson.Number(water["shallow"]), deepAlpha = ArtJson.Number(water["deepAlpha"]), edgeAlpha = ArtJson.Number(water["edgeAlpha"]),
            drain = ArtJson.Positive(water["drain"]), edgeColour = ArtJson.Colour(water["edge"]), near = ArtJson.Colour(water["near"]), far = ArtJson.Colour(water["far"]),
            puddles = ArtJson.List(m["puddles"]).ConvertAll(item => ReadPuddle(ArtJson.Map(item))), covered = ArtJson.List(m["covered"]).ConvertAll(ArtJson.Box),
        };
    }

    private static Puddle ReadPuddle(Dictionary<string, object?> m) => new(
        ArtJson.Text(m["name"]), new(ArtJson.Number(m["x"]), ArtJson.Number(m["y"])), ArtJson.Positive(m["half"]), ArtJson.Number(m["dry"]), ArtJson.Number(m["ring"]), ArtJson.Number(m["across"]),
        ArtJson.List(m["rings"]).ConvertAll(item => ArtJson.Numbers(item, 4) is var n ? new Vector4(n[0], n[1], n[2], n[3]) : default));

    public static float Smooth(float a, float b, float v)
    {
        float x = Math.Clamp((v - a) / (b - a), 0, 1);
        return x * x * (3 - 2 * x);
    }

    /// <param name="build">Seconds in which the rain grew strong.</param>
    public float SoakAfter(float seconds, float build) => Smooth(0, soak + build, seconds);

    /// <summary>The square gets wet like the rest, until it is covered.</summary>
    /// <param name="before">The covers were on before the rain.</param>
    public float SoakUnderCovers(float seconds, float coveredAt, bool before, float build) => before ? 0 : SoakAfter(MathF.Min(seconds, coveredAt), build);

    public float DriedAfter(float seconds) => Smooth(0, dry, seconds);

    /// <summary>A front of dryness runs through the patches, the low ones first.</summary>
    public float WetAt(float patch, float soaked, float dried) =>
        Math.Clamp(soaked, 0, 1) * (1 - Smooth(patch - edge, patch + edge, dried * (1 + 2 * edge) - edge));

    public float PuddleLevel(int index, float sincePour, float dried)
    {
        float left = 1 - Math.Clamp((sincePour - puddle - stagger * index) / grow, 0, 1), dries = puddles[index].dry;
        return empty + (full - empty) * (1 - left * left) * (1 - Smooth(dries - drain, dries, dried));
    }
}
