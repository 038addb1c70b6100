/*
 * Builds raised arms from the layers of a pose and moves them by tracks. The nodes form a chain in
 * which each joint carries what hangs below it: the frame, the arm at the shoulder, the wrist, and
 * on the wrist the prop, the hand and the glints. The frame is scaled once, so everything below it
 * is placed in the art's units, with y turned from down to up. The constructor makes the nodes,
 * and Apply then sets their places and turns for a time t.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Raised arms over a portrait, moved by the tracks of a celebration. Angles run clockwise.</summary>
public sealed class MilestoneArms
{
    private readonly MilestoneArt.Art art;
    /// <summary>
    /// Shared by the samples of every track. Each Sample overwrites it, so its values must be used
    /// before the next one.
    /// </summary>
    private readonly double[] v = new double[4];
    /// <summary>
    /// How far down each arm must go to be out of sight. What the hand holds counts for the right
    /// arm, since it may stand higher than the hand.
    /// </summary>
    private readonly float sinks, leftSinks;
    private readonly List<Node> glints = [];

    public Node mask { get; }
    public Node arm { get; }
    public Node wrist { get; }
    public Node? left { get; }
    public Node? prop { get; }

    public static MilestoneArms Build(Node body, float size, MilestoneArt.Art art, MilestoneArt.PoseArt pose, Color kit, Color skin) => new(body, size, art, pose, kit, skin);

    /// <param name="size">The length at which the art's frame is drawn over the body.</param>
    private MilestoneArms(Node body, float size, MilestoneArt.Art art, MilestoneArt.PoseArt pose, Color kit, Color skin)
    {
        this.art = art;
        sinks = art.Sinks(pose.limb.Concat(pose.hand).Concat(pose.prop ?? []));
        leftSinks = pose.left == null ? 0 : art.Sinks(pose.left);
        // Arms may reach out of the portrait on three sides; its foot hides where they begin.
        mask = new Node("arms", body).Fill(-size, 0, -size, -size);
        mask.Add<RectClip>();
        // The mask reaches out by size to the left and above, so this point is the body's upper
        // left corner.
        var frame = Corner("frame", mask, new(size, -size));
        frame.Scale = new(size / art.frame);
        if (pose.left != null)
        {
            left = Pivot("left arm", frame, art.leftShoulder);
            // Mirrors the art about the middle of its frame: x lands at frame - x, so in a frame
            // of 400 a point at 300 is drawn at 100. The pictures below therefore take no origin
            // of their own.
            var mirror = Corner("mirror", left, new(art.frame - art.leftShoulder.X, art.leftShoulder.Y));
            mirror.Scale = new(-1, 1);
            foreach (var layer in pose.left) Picture(mirror, layer, default, kit, skin);
        }
        arm = Pivot("arm", frame, art.shoulder);
        foreach (var layer in pose.limb) Picture(arm, layer, art.shoulder, kit, skin);
        wrist = Pivot("wrist", arm, art.wrist - art.shoulder);
        // The prop is added before the hand, so the fingers lie over it.
        if (pose.prop != null)
        {
            prop = Pivot("prop", wrist, art.prop - art.wrist);
            foreach (var layer in pose.prop) Picture(prop, layer, art.prop, kit, skin);
        }
        var grip = wrist;
        // Scales the hand alone about the wrist. Prop and glints hang on the wrist itself and keep
        // their size.
        if (MathF.Abs(pose.scale - 1) > 1e-6f)
        {
            grip = Corner("grip", wrist, default);
            grip.Scale = new(pose.scale);
        }
        foreach (var layer in pose.hand) Picture(grip, layer, art.wrist, kit, skin);
        foreach (var glint in pose.glints)
        {
            // Starts at scale 0, so it is unseen until its track lets it grow.
            var node = new Node("glint", wrist)
            {
                Anchor = new(0, 1), Growth = new(glint.Z * art.glint.rect.width / MilestoneArt.GLINT_POINT), Position = new(glint.X - art.wrist.X, art.wrist.Y - glint.Y), Scale = default,
            };
            node.Add(new Image { Sprite = art.glint.sprite, TakesTaps = false });
            glints.Add(node);
        }
    }

    /// <summary>Hangs one layer below a node that stands at a point of the art.</summary>
    public static Node Picture(Node parent, MilestoneArt.Layer layer, Vector2 origin, Color kit, Color skin)
    {
        var node = Corner(layer.name, parent, new(layer.rect.x - origin.X, origin.Y - layer.rect.y));
        node.Growth = layer.rect.Size;
        // A missing picture leaves an empty node of the right place and size.
        if (layer.sprite == null) return node;
        var image = node.Add(new Image { Sprite = layer.sprite, TakesTaps = false });
        if (layer.tint == MilestoneArt.Tint.Skin) AvatarArt.Paint(image, AvatarArt.Skin, skin);
        else if (layer.tint == MilestoneArt.Tint.Kit) AvatarArt.Paint(image, AvatarArt.Kit, kit);
        return node;
    }

    public static Node Pivot(string name, Node frame, Vector2 at) => Corner(name, frame, new(at.X, -at.Y));

    /// <summary>
    /// There must be a glint track for each glint of the pose. A left arm or a prop without a track
    /// stays where it was built.
    /// </summary>
    public void Apply(MilestoneMoment.Track armTrack, MilestoneMoment.Track wristTrack, MilestoneMoment.Track? leftTrack, MilestoneMoment.Track[] glintTracks, double t,
        MilestoneMoment.Track? propTrack = null)
    {
        Pose(arm, armTrack, art.shoulder, t, sinks);
        wristTrack.Sample(t, v);
        // Tracks count angles clockwise, while Turn runs the other way.
        wrist.Turn = -(float)v[0];
        if (left != null && leftTrack != null) Pose(left, leftTrack, art.leftShoulder, t, leftSinks);
        if (prop != null && propTrack != null) Pose(prop, propTrack, art.prop - art.wrist, t);
        for (int i = 0; i < glints.Count; i++)
        {
            glintTracks[i].Sample(t, v);
            glints[i].Scale = new((float)v[0]);
            glints[i].Turn = -(float)v[1];
        }
    }

    /// <param name="sinks">Where the arm is out of sight. A track that doesn't sink as far is stretched below the moves that it makes in view.</param>
    private void Pose(Node node, MilestoneMoment.Track track, Vector2 at, double t, float sinks = 0)
    {
        const float seen = 100;
        track.Sample(t, v);
        // The first key is taken as the track's lowest point.
        float down = (float)v[0], lowest = (float)track.keys[0].v[0];
        // Stretches the part beyond 100 so that the lowest point lands on sinks, without a jump at
        // 100. With lowest 300 and sinks 500, 200 becomes 300 and 300 becomes 500, while 60 stays.
        if (down > seen && sinks > lowest) down = seen + (down - seen) * (sinks - seen) / (lowest - seen);
        node.Position = new(at.X, -(at.Y + down));
        node.Turn = -(float)v[1];
    }

    /// <summary>
    /// A node without size, so its children's upper left anchor is the joint itself.
    /// </summary>
    private static Node Corner(string name, Node parent, Vector2 at) => new(name, parent) { Anchor = new(0, 1), Pivot = new(0, 1), Growth = default, Position = at };
}
