/*
 * Moves a drawn paper plane and its shadow across a card's picture. The constructor works out the
 * path once from the tile's marks and leaves the plane switched off. Glide then carries it from
 * start to touch and Skid from touch to spot, while Lie puts it straight where the skid ends. All
 * three only reckon a pose and hand it to Put, which sets the nodes.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The paper plane on its own card: it glides in from the left and skids to rest. Points count from the card's upper left corner, y down.</summary>
internal sealed class CardPlane
{
    private static readonly Color SHADE = Color.Bytes(18, 61, 28);

    private readonly Vector2 size, spot, start, touch;
    private readonly float length, heading;
    private readonly Node root, squash, turned, tip;
    private readonly Image shadow;

    public CardPlane(CloseUpFrame frame, RareCloseUps.Tile tile)
    {
        size = frame.Size;
        length = RareCloseUps.PLANE_LONG * Vector2.Distance(tile.Mark("metre", 0) * size, tile.Mark("metre", 1) * size);
        spot = tile.Mark("spot", 0) * size;
        // The ground point under the start. It lies PLANE_HIGH below the mark, and Glide's first
        // height lifts the plane by as much, so it appears level with the mark.
        start = new(RareCloseUps.PLANE_FROM * size.X, (tile.Mark("from", 0).Y + RareCloseUps.PLANE_HIGH) * size.Y);
        touch = spot - new Vector2(1, .12f) * (RareCloseUps.PLANE_SHORT * size.X);
        heading = (float)Bearing.Of(touch - start);

        shadow = CloseUpFrame.Dot("plane_shadow", frame.Window, SHADE.WithAlpha(0));
        root = Inner("paper_plane", frame.Window);
        // Outside the turn, so it flattens the picture's vertical whatever the heading; tip lies
        // inside and scales along the plane's own axis.
        squash = Inner("squash", root);
        turned = Inner("turned", squash);
        tip = Inner("tip", turned);
        FieldPaperPlane.Wear(tip, "wing_right", left: false, mono: false);
        FieldPaperPlane.Wear(tip, "wing_left", left: true, mono: false);
        FieldPaperPlane.Fold(tip);
        root.On = false;

        static Node Inner(string name, Node parent) => new(name, parent) { Size = default, Position = default };
    }

    /// <param name="at">The ground point below it.</param>
    /// <param name="lying">How far it has settled, from 0 to 1.</param>
    private void Put(Vector2 at, float up, float scale, float heading, float lying)
    {
        root.On = true;
        root.Position = OnCard(at - new Vector2(0, up));
        float a = length * scale / (float)PaperPlane.LONG;
        squash.Scale = new(a, (1 + .6f * lying) * a * RareCloseUps.PLANE_SQUASH);
        turned.Turn = -heading;
        tip.Scale = new(1, 1 - .35f * lying);
        shadow.Node.Position = OnCard(at + new Vector2(0, .06f * length * scale));
        shadow.Node.Size = new Vector2(.9f, .24f) * (length * scale);
        // .4 on the ground, fainter with height, and .06 from 1.87 lengths up.
        MatchLights.Alpha(shadow, .4f * Math.Clamp(1 - up / (2.2f * length), .15f, 1));
    }

    private Vector2 OnCard(Vector2 at) => new(at.X - size.X / 2, size.Y / 2 - at.Y);

    public void Glide(float t)
    {
        float e = 1 - MathF.Pow(1 - t, 1.4f), b = 1 - e;
        // The sway takes off most at e = .5, where 4 * e * b is 1; Max keeps the plane from
        // sinking below its ground point.
        float up = MathF.Max(0, (MathF.Pow(b, 1.25f) * RareCloseUps.PLANE_HIGH - 4 * RareCloseUps.PLANE_SWAY * e * b) * size.Y);
        // At t = 1 height, scale and heading are those that Skid starts with, so nothing jumps
        // between the two.
        Put(Vector2.Lerp(start, touch, e), up, RareCloseUps.PLANE_FAR + (1 - RareCloseUps.PLANE_FAR) * e, heading - 8 * b, 0);
    }

    public void Skid(float t)
    {
        float e = 1 - (1 - t) * (1 - t);
        Put(Vector2.Lerp(touch, spot, e), 0, 1, heading + RareCloseUps.PLANE_YAW * e, e);
    }

    public void Lie() => Put(spot, 0, 1, heading + RareCloseUps.PLANE_YAW, 1);
}
