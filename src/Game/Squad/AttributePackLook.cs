/*
 * Draws a pack as a pile of three overlapping badges with a small question mark at the top right.
 * Every measure comes from the size of the front badge, so PileWidth lets a caller place the pile
 * before MakePile builds it.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What a pack of traits looks like.</summary>
public static partial class AttributePackLook
{
    public const string Surprise = "?";
    public const float SideOf = .7f, TuckOf = .34f;
    private const float PipRight = 3, PipUp = 3, PipHeight = 14, PipRing = 3;

    public sealed record Pile(Node Root, IReadOnlyList<AttributeBadge> Badges, Node Pip, float Width);

    /// <summary>
    /// Rounded to whole units: a front of 40 gives sides of 28 and a tuck of 14.
    /// </summary>
    private static float Side(float front) => MathF.Round(front * SideOf, MidpointRounding.ToEven);
    private static float Tuck(float front) => MathF.Round(front * TuckOf, MidpointRounding.ToEven);

    /// <summary>
    /// Each side badge sticks out by its size less the tuck, so 40 gives 2 * 14 + 40 = 68.
    /// </summary>
    public static float PileWidth(float front) => 2 * (Side(front) - Tuck(front)) + front;

    /// <summary>Three badges, the middle one in front, and a question mark.</summary>
    /// <param name="ring">The colour of what lies behind.</param>
    public static Pile MakePile(Node parent, AttributePack pack, float front, float x, float y, Color ring)
    {
        float side = Side(front), d = side - Tuck(front), width = PileWidth(front);
        var root = SuperOverDraw.Place(SuperOverDraw.Rect("pile", parent), x, y, width, front);
        // Entries 0, 1 and 2 are read, so the picture needs at least three.
        var shown = pack.picture();
        AttributeBadge Badge(int which, float left, float size)
        {
            var badge = AttributeBadge.Create(root, shown[which], size);
            SuperOverDraw.Place(badge.Node, left, (front - size) / 2, size, size);
            return badge;
        }
        // The middle badge is made last to lie on top, so it is also the last in Badges.
        AttributeBadge[] badges = [Badge(0, 0, side), Badge(2, d + front - Tuck(front), side), Badge(1, d, front)];

        var label = SuperOverDraw.Label("number", root, Surprise, 10, Palette.Ink, Align.MiddleCentre);
        label.Wrap = false;
        float w = MathF.Max(PipHeight, MathF.Ceiling(label.TextWidth) + 6);
        // The right edge stays 3 beyond the front badge, so a wider mark grows to the left.
        var pip = SuperOverDraw.Place(SuperOverDraw.Rect("pip", root), d + front + PipRight - w, -PipUp, w, PipHeight);
        new Node("ring", pip).Fill(-PipRing / 2, -PipRing / 2, -PipRing / 2, -PipRing / 2).Add(StadiumPillGraphic.Plain(ring));
        new Node("face", pip).Fill().Add(StadiumPillGraphic.Plain(Color.White));
        // The label was made earlier because its width sets the pip's. Moved in now, it lies above
        // the ring and the face.
        label.Node.SetParent(pip, keepPlace: false);
        label.Node.Fill();
        return new(root, badges, pip, width);
    }
}
