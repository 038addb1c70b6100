/*
 * Draws the batter or the bowler of a drill as flat shapes. Build makes a body node and hangs a
 * second node on it for the bat or the bowling arm, each with its own graphic, so that a caller
 * can turn the moving part without touching the body. Fill paints the body back to front, while
 * DrawBat and DrawArm paint the part that moves.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>One of the two people of a drill, in whites and a club's shirt, seen from behind the batter.</summary>
internal sealed class DrillFigure : ShapeGraphic
{
    private static readonly Color Skin = Color.Hex("#B88D65"), Whites = Color.Hex("#E9E7DA"), Pads = Color.Hex("#F7F5EA"), PadLine = Color.Hex("#C5C2B2"), Shoes = Color.Hex("#3B3F3C"),
        Wood = Color.Hex("#D8BC7E"), WoodDark = Color.Hex("#B9975A"), Grip = Color.Hex("#24332D");

    public Color Shirt;
    public bool Bats;

    /// <summary>Hangs the arm that bowls or the bat; both turn about the shoulder or the hands.</summary>
    public static (Node Body, Node Moving) Build(Node pitch, float x, float y, float scale, Color shirt, bool bats)
    {
        var body = new Node(bats ? "batter" : "bowler", pitch).PlaceFromCorner(x, y, 20, 42);
        body.Scale = new(scale);
        // As a child of the body, the part takes on its scale; its place is in the body's own 20
        // by 42 units.
        var moving = bats ? new Node("bat", body).PlaceFromCorner(-8, 17, 6, 27) : new Node("arm", body).PlaceFromCorner(15, 12, 4, 15);
        moving.Add(new ShapeGraphic { Draws = bats ? DrawBat : DrawArm(shirt) });
        body.Add(new DrillFigure { Shirt = shirt, Bats = bats });
        if (bats) moving.MoveLast();
        return (body, moving);
    }

    protected override void Fill(Sketch sketch, Rect rect)
    {
        Vector2 At(float x, float y) => new(rect.x + x, rect.Top - y);
        // A Rect starts at its lower edge, so the height comes off too: with the top at 42, a box
        // 24 down and 15.5 high starts at 2.5.
        Rect Box(float x, float y, float w, float h) => new(rect.x + x, rect.Top - y - h, w, h);
        var shade = Color.Lerp(Shirt, Color.Black, .22f);
        foreach (float x in new[] { 4f, 11f })
        {
            // The shoe comes before the trouser leg, which covers its upper 1.5 units.
            sketch.Box(Box(x - .3f, 38, 6, 3), 1.4f, Shoes);
            sketch.Box(Box(x, 24, 5, 15.5f), 1.6f, Whites);
            if (!Bats) continue;
            sketch.Box(Box(x - .4f, 27, 5.8f, 12), 1.8f, Pads);
            for (float y = 30; y < 38; y += 3) sketch.Line(At(x + .4f, y), At(x + 4.6f, y), new(.5f), PadLine);
        }
        // Shoulders that narrow to the waist, darker on the side away from the light.
        sketch.Polygon([At(4.5f, 10), At(15.5f, 10), At(18, 13.5f), At(15.6f, 25.5f), At(4.4f, 25.5f), At(2, 13.5f)], Shirt);
        sketch.Polygon([At(12.5f, 10), At(15.5f, 10), At(18, 13.5f), At(15.6f, 25.5f), At(12, 25.5f)], shade);
        if (Bats)
        {
            // Both hands hold the bat beside him.
            sketch.Line([At(3.5f, 13), At(-1, 17.5f), At(-4.4f, 18.6f)], new(3.4f), shade);
            sketch.Line([At(15, 14), At(6, 20), At(-3.6f, 20.6f)], new(3.2f), Shirt);
            // The gloves sit near x = -5, the middle of the bat's grip as Build places it. Move
            // one and the other must follow.
            sketch.Disc(At(-4.6f, 18.8f), 2.2f, Pads);
            sketch.Disc(At(-4.2f, 21.4f), 2.2f, Pads);
        }
        else
        {
            // Only the resting arm is painted here; the bowling arm is the moving node.
            sketch.Line([At(3.6f, 13), At(.8f, 18), At(2.4f, 22.6f)], new(3), Shirt);
            sketch.Disc(At(2.6f, 23.4f), 1.7f, Skin);
        }
        sketch.Box(Box(8.4f, 8, 3.2f, 3), .8f, Skin);
        sketch.Disc(At(10, 5), 4.6f, Skin);
        // This box is given by its edges, not by a size: 9.8 wide and 10 high, slightly larger
        // than the head it caps.
        sketch.Path(path => path.AddArc(new(rect.x + 5.1f, rect.Top - 9.6f, rect.x + 14.9f, rect.Top + .4f), 0, 180), Shirt);
        sketch.Box(Box(4.6f, 4, 10.8f, 1.7f), .8f, shade);
    }

    private static void DrawBat(Sketch sketch, Rect rect)
    {
        sketch.Box(new(rect.x + 2, rect.Top - 8, 2, 8), 1, Grip);
        // In a node 27 high the blade reaches up to 20 and the grip down to 19, so no gap shows
        // between them.
        sketch.Box(new(rect.x + .4f, rect.y, 5.2f, rect.height - 7), new Vector4(1, 1, 2, 2), Wood);
        sketch.Box(new(rect.x + 3.7f, rect.y + .8f, 1.9f, rect.height - 8.6f), new Vector4(0, 1, 2, 0), WoodDark);
    }

    /// <summary>
    /// The graphic passes only a sketch and a rectangle, so the shirt's colour is kept in the
    /// closure. The sleeve is painted over the bare arm.
    /// </summary>
    private static Action<Sketch, Rect> DrawArm(Color shirt) => (sketch, rect) =>
    {
        sketch.Line(new Vector2(rect.Centre.X, rect.Top - 1), new(rect.Centre.X, rect.y + 3), new(2.8f), Skin);
        sketch.Line(new Vector2(rect.Centre.X, rect.Top - 1), new(rect.Centre.X, rect.Top - 6), new(3.4f), shirt);
        sketch.Disc(new(rect.Centre.X, rect.y + 1.8f), 1.8f, Skin);
    };
}
