/*
 * Builds the scene for the cup draw: a bag in two layers, two balls between them, a dashed ring
 * under each crest and a clear surface whose tap ends the show. Attach is the way in: it measures
 * the panel through Build, adds the motion to it and poses the first moment, or the last one under
 * reduced motion. Measurements are taken once, so the panel must have its final layout by then.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class CupDrawMotion
{
    private const float BallSize = 24, BagWidth = 44, BagHeight = 52, BagTop = 10, Mouth = 11, Hide = 31, Clear = 15, Ceiling = 6, BounceHeight = 5, Spin = 240, OpenAngle = 80, Slot = 26, BagSink = 6;

    /// <summary>One club's ball with all that it uncovers. Points run from the panel's upper left corner, y down.</summary>
    private sealed record Ball(Node across, Node up, Node turn, Image[] halves, CupDrawSlot slot, FadeGroup crest, FadeGroup[] lines, Vector2 from, Vector2 to);

    private readonly Ball[] balls = new Ball[2];
    private readonly Image[] bag = new Image[2];
    private Node tap = null!;
    private FadeGroup versus = null!;
    private Vector2 bagRest;
    private float peak;
    private Node? bubble;
    private FadeGroup? bubbleShown;
    private Vector2 bubbleRest;

    /// <param name="cards">Both clubs' cards, the user's first, with their crests and their lines of words.</param>
    public static CupDrawMotion Attach(Node panel, Node[] cards, Node[] crests, Node[][] lines, Node vs, Node? bubble)
    {
        var motion = new CupDrawMotion();
        motion.Build(panel, cards, crests, lines, vs, bubble);
        // Added only once Build has filled the fields that Step and Show read.
        panel.Add(motion);
        if (ReducedMotion.Enabled) motion.Finish(); else motion.Show(0);
        return motion;
    }

    private void Build(Node panel, Node[] cards, Node[] crests, Node[][] lines, Node vs, Node? bubble)
    {
        tap = new Node("draw_tap", panel).Fill();
        tap.MoveFirst();
        tap.Add(new Image { Color = Color.Clear });
        tap.Add(new SButton { ShowsStates = false }).OnClick(Finish);

        Vector2[] targets = [.. crests.Select(crest => FromCorner(panel, crest, crest.Rect.Centre))];
        float top = cards.Min(card => FromCorner(panel, card, card.Rect.Max).Y), bagX = (targets[0].X + targets[1].X) / 2;
        var layer = new Node("draw", panel).PlaceFromCorner(0, 0, 0, 0);
        layer.MoveAfter(vs);
        // Position runs y up from the panel's upper left corner, hence the minus; the pivot is the
        // middle of the bag's foot.
        bagRest = new(bagX, -(top + BagTop + BagHeight));
        // Highest point of the flight. As y runs down, Max keeps it from rising above top +
        // Ceiling. With top at 100 and a crest at 140, min(121, 140) - 15 = 106, which equals that
        // limit.
        peak = MathF.Max(top + Ceiling, MathF.Min(top + BagTop + Mouth, targets[0].Y) - Clear);

        bag[0] = Bag("bag_back", "Cup/Draw/bag-back");
        // Made between the two bag images, so that the balls are drawn in front of the bag's back
        // and behind its front.
        for (int k = 0; k < 2; k++) balls[k] = MakeBall(layer, k, cards[k], crests[k], lines[k], new(bagX, top + BagTop + Hide), targets[k]);
        bag[1] = Bag("bag_front", "Cup/Draw/bag-front");
        versus = vs.FindOrAdd<FadeGroup>();
        if (bubble == null) return;
        this.bubble = bubble;
        // The pivot is moved before the position is read, since bubbleRest must belong to the
        // corner about which Show scales the bubble.
        bubble.MovePivot(default);
        bubbleRest = bubble.Position;
        bubbleShown = bubble.FindOrAdd<FadeGroup>();

        Image Bag(string name, string art) => new Node(name, layer) { Anchor = new(0, 1), Pivot = new(.5f, 0), Size = new(BagWidth, BagHeight), Position = bagRest }
            .Add(new Image { Sprite = Prefabs.loadSprite(art), KeepAspect = true, TakesTaps = false });
    }

    private static Ball MakeBall(Node layer, int k, Node card, Node crest, Node[] lines, Vector2 from, Vector2 to)
    {
        var ring = new Node("slot", card).Add(new CupDrawSlot());
        var middle = FromCorner(card, crest, crest.Rect.Centre);
        ring.Node.Place(middle.X - Slot / 2, middle.Y - Slot / 2, Slot, Slot);
        ring.Node.MoveBefore(crest);

        // Three nested nodes split the motion: across moves sideways, up moves vertically and turn
        // rotates, so ShowBall can set one without disturbing the others.
        var across = new Node($"ball {k + 1}", layer).Place(from.X - BallSize / 2, from.Y - BallSize / 2, BallSize, BallSize);
        var up = new Node("up", across) { Size = new(BallSize) };
        var turn = new Node("turn", up) { Size = new(BallSize) };
        return new(across, up, turn, [Half("left", ImageForm.FromLeft), Half("right", ImageForm.FromRight)], ring, crest.FindOrAdd<FadeGroup>(),
            [.. lines.Select(line => line.FindOrAdd<FadeGroup>())], from, to);

        // They open about the ball's foot.
        Image Half(string name, ImageForm form) => new Node(name, turn) { Anchor = new(.5f, 0), Pivot = new(.5f, 0), Size = new(BallSize), Position = default }
            .Add(new Image { Sprite = Prefabs.loadSprite("Cup/Draw/ball"), Form = form, Share = .5f, TakesTaps = false });
    }

    private static Vector2 FromCorner(Node panel, Node node, Vector2 local)
    {
        var at = node.PointIn(panel, local);
        // Turns y round: in a panel whose left edge is -150 and top 200, the point (0, 50) becomes
        // (150, 150).
        return new(at.X - panel.Rect.x, panel.Rect.Top - at.Y);
    }
}

/// <summary>A dashed ring where a crest will be.</summary>
public sealed class CupDrawSlot : ShapeGraphic
{
    private const float Width = 1.5f;
    private const int Dashes = 14;
    private static readonly Color Line = Color.White.WithAlpha(.2f);

    protected override void Fill(Sketch sketch, Rect rect)
    {
        float outer = MathF.Min(rect.width, rect.height) / 2;
        if (outer <= Width) return;
        // A dash covers half of its step: 360 / 14 is about 25.7 degrees, of which 12.9 are drawn.
        for (int i = 0; i < Dashes; i++) sketch.Sector(rect.Centre, outer, outer - Width, i * 360f / Dashes, 180f / Dashes, Line);
    }
}
