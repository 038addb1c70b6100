using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The pictures of raised arms, hands and what they hold, and how they make up a pose. Points are in the art's
/// own units, from the upper left corner of its square frame, y down.
/// </summary>
public static class MilestoneArt
{
    public enum Tint { None, Kit, Skin }

    /// <param name="sprite">None when the picture is missing.</param>
    public sealed record Layer(string name, Tint tint, Rect rect, Sprite? sprite);

    /// <param name="left">The other arm, drawn as a right one and mirrored.</param>
    /// <param name="prop">What the hand holds.</param>
    /// <param name="scale">Of the hand about the wrist.</param>
    /// <param name="glints">Place and size.</param>
    public sealed record PoseArt(List<Layer> limb, List<Layer> hand, List<Layer>? left, List<Layer>? prop, float scale, List<Vector3> glints);

    public sealed class Art
    {
        // It leans while it is down.
        private const float Spare = 24;

        public float frame, punchLong, reachLeft, reachTop, reachRight;
        public Vector2 shoulder, leftShoulder, wrist, prop, punch;
        public Layer glint = null!;
        public readonly Dictionary<string, Layer> layers = [];
        public readonly Dictionary<MilestoneMoment.Pose, PoseArt> poses = [];

        /// <summary>How far a raised arm has to sink until the frame's foot hides it, whatever it holds.</summary>
        public float Sinks(IEnumerable<Layer> arm) => MathF.Max((float)MilestoneMoment.DROP, frame + Spare - arm.Min(layer => layer.rect.y));

        /// <summary>Whether all these layers exist, with their pictures.</summary>
        public bool Has(params ReadOnlySpan<string> names)
        {
            foreach (var name in names)
                if (!layers.TryGetValue(name, out var layer) || layer.sprite == null) return false;
            return true;
        }
    }

    public const string ROOT = "in_match/Milestone/";

    /// <summary>A glint of this size is as wide as its picture.</summary>
    public const float GLINT_POINT = 44;

    private static readonly Dictionary<string, MilestoneMoment.Pose> POSES = new()
    {
        ["bat"] = MilestoneMoment.Pose.Bat, ["both"] = MilestoneMoment.Pose.Both, ["ball"] = MilestoneMoment.Pose.Ball,
        ["flip"] = MilestoneMoment.Pose.Flip, ["fist"] = MilestoneMoment.Pose.Fist, ["helmet"] = MilestoneMoment.Pose.Helmet,
    };

    private static Art? loaded;

    /// <summary>Read once; none while there is no such art.</summary>
    public static Art? Load() => loaded ??= ArtJson.Read(ROOT + "milestone") is { } json ? Parse(json) : null;

    public static Art Parse(Dictionary<string, object?> json)
    {
        var wrist = ArtJson.Point(json["wrist"]);
        var reach = ArtJson.Map(json["reach"]);
        var art = new Art
        {
            frame = ArtJson.Positive(json["frame"]), shoulder = ArtJson.Point(json["shoulder"]), leftShoulder = ArtJson.Point(json["leftShoulder"]), wrist = wrist,
            prop = json.TryGetValue("prop", out var prop) ? ArtJson.Point(prop) : wrist,
            reachLeft = ArtJson.Number(reach["left"]), reachTop = ArtJson.Number(reach["top"]), reachRight = ArtJson.Number(reach["right"]),
        };
        if (json.TryGetValue("punch", out var value))
        {
            var punch = ArtJson.Map(value);
            (art.punch, art.punchLong) = (ArtJson.Point(punch["at"]), ArtJson.Number(punch["long"]));
        }
        foreach (var (name, one) in ArtJson.Map(json["layers"]))
        {
            var layer = ArtJson.Map(one);
            var tint = layer["tint"] switch { "kit" => Tint.Kit, "skin" => Tint.Skin, _ => Tint.None };
            art.layers[name] = new(name, tint, ArtJson.Box(layer["rect"]), Prefabs.loadSprite(ROOT + name));
        }
        art.glint = art.layers["glint"];
        var glints = ArtJson.Map(json["glints"]);
        foreach (var (key, one) in ArtJson.Map(json["poses"]))
        {
            var pose = ArtJson.Map(one);
            var made = new PoseArt(Layers(art, pose["limb"]), Layers(art, pose["hand"]),
                pose.TryGetValue("left", out var left) ? Layers(art, left) : null, pose.TryGetValue("prop", out var held) ? Layers(art, held) : null,
                pose.TryGetValue("scale", out var scale) ? ArtJson.Number(scale) : 1,
                ArtJson.List(glints[ArtJson.Text(pose["glints"])]).ConvertAll(glint => ArtJson.Numbers(glint, 3) is var n ? new Vector3(n[0], n[1], n[2]) : default));
            if (POSES.TryGetValue(key, out var known)) art.poses[known] = made;
        }
        return art;
    }

    public static List<Layer> Layers(Art art, object? names) => ArtJson.List(names).ConvertAll(name => art.layers[ArtJson.Text(name)]);
}
