/*
 * Draws the parts of a duck as vector shapes, and cuts a text into halves. Bat, Leg, Trunk and the
 * other makers pass Part a box and a chain of drawing calls; Part makes a node that turns about
 * the part's joint, and Fill runs the chain whenever the graphic is filled. The drawing helpers
 * turn duck units into page units, and later shapes cover earlier ones. HalfGlyph stands apart:
 * its owner sets the text and then calls Cut, which clips away the other half.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A part of the duck, drawn in duck units around its own joint: x to the right, y up.
/// </summary>
public sealed class DuckArt : ShapeGraphic
{
    /// <summary>Page units in a duck unit.</summary>
    public const float UNIT = 10 / 11f;

    public static readonly Color YELLOW = Color.Bytes(255, 216, 74), DARK = Color.Bytes(237, 183, 36), ORANGE = Color.Bytes(242, 135, 28), LOWER = Color.Bytes(217, 111, 14),
        EYE = Color.Bytes(43, 45, 48), BROW = Color.Bytes(122, 90, 18), TEAR = Color.Bytes(143, 211, 244), PADS = Color.Bytes(244, 241, 230), WILLOW = Color.Bytes(233, 211, 161),
        GRIP = Color.Bytes(62, 70, 80);

    private static readonly Vector2[] BILL = [new(3.2f, 1.2f), new(8, -2.6f), new(8.1f, -3.5f), new(7.2f, -3.9f), new(2.2f, -2.4f)];
    private static readonly Vector2 EYE_AT = new(1.3f, .9f);

    private readonly Action<DuckArt> draws;
    /// <summary>
    /// Set by Fill just before the chain runs. The helpers draw on it, so they mustn't be called
    /// from elsewhere.
    /// </summary>
    private Sketch sketch = null!;

    private DuckArt(Action<DuckArt> draws) => this.draws = draws;

    public static Node Bat(string name, Node parent) => Part(name, parent, new(-.8f, -1.5f, 16.6f, 3), art => art
        .Bar(new(0, 0), new(4.6f, 0), .5f, GRIP)
        .Bar(new(5.4f, 0), new(13.85f, 0), 1.15f, WILLOW));

    public static Node Leg(Node parent) => Part("leg", parent, new(-1.6f, -5.6f, 5.6f, 6.4f), art => art
        .Bar(new(0, 0), new(0, -4.6f), .75f, ORANGE)
        .Shape([new(-1, -5.2f), new(3.4f, -5.2f), new(0, -3.9f)], ORANGE)
        .Bar(new(0, -.9f), new(0, -2.9f), 1.25f, PADS));

    public static Node Trunk(Node parent) => Part("trunk", parent, new(-13, 3.5f, 20.5f, 13.5f), art => art
        .Shape([new(-6.4f, 12.6f), new(-12, 15.2f), new(-9.8f, 9.2f)], DARK)
        .Oval(new(-1.2f, 9.8f), new(7.5f, 5.7f), 0, YELLOW));

    public static Node Wing(Node parent) => Part("wing", parent, new(-8, 5, 10.5f, 9), art => art.Oval(new(-2.8f, 9.3f), new(4.3f, 2.9f), -12, DARK));

    /// <summary>
    /// The head's disc covers the root of the bill, so the bill comes first. The tear is a disc at
    /// (1.6, -1.7) with a thin bar above it as its tail.
    /// </summary>
    public static Node SadHead(Node parent) => Part("sad", parent, new(-5, -5, 14, 10), art => art
        .Shape(BILL, ORANGE).Disc(default, 4.5f, YELLOW).Disc(EYE_AT, .9f, EYE).Brow()
        .Disc(EYE_AT + new Vector2(.3f, -2.6f), .75f, TEAR).Bar(EYE_AT + new Vector2(.3f, -1.5f), EYE_AT + new Vector2(.3f, -2.4f), .3f, TEAR));

    /// <summary>
    /// The lower bill is the upper one turned 30 degrees clockwise about (2.7, -.6), which takes
    /// its tip from (8, -2.6) to about (6.3, -5). The box therefore reaches down to -7.5, where the
    /// sad head's ends at -5. A bar stands for the closed eye.
    /// </summary>
    public static Node BawlingHead(Node parent) => Part("bawling", parent, new(-5, -7.5f, 14, 12.5f), art => art
        .Shape(Array.ConvertAll(BILL, p => Turned(p, new(2.7f, -.6f), -30)), LOWER)
        .Shape(BILL, ORANGE).Disc(default, 4.5f, YELLOW).Bar(new(.4f, 1.1f), new(2.3f, .8f), .35f, EYE).Brow());

    public static Node Tear(Node parent) => Part("tear", parent, new(-1.2f, -1.2f, 2.4f, 2.4f), art => art.Disc(default, .8f, TEAR));

    protected override void Fill(Sketch sketch, Rect rect) { this.sketch = sketch; draws(this); }

    /// <param name="box">What it covers, about its joint.</param>
    private static Node Part(string name, Node parent, Rect box, Action<DuckArt> draws)
    {
        // The pivot is the joint's place as a share of the box. For the bat that is .8 / 16.6 and
        // 1.5 / 3, about (.05, .5). It may lie outside the box: the trunk's is below it, at y =
        // -3.5 / 13.5.
        var node = new Node(name, parent) { Anchor = default, Pivot = -box.Min / box.Size, Growth = box.Size * UNIT, Position = default };
        node.Add(new DuckArt(draws));
        return node;
    }

    private DuckArt Brow() => Bar(EYE_AT + new Vector2(-1.5f, 1.2f), EYE_AT + new Vector2(1.3f, 2.2f), .3f, BROW);

    private DuckArt Disc(Vector2 at, float r, Color colour) { sketch.Disc(at * UNIT, r * UNIT, colour); return this; }

    /// <summary>
    /// r is half the thickness, hence the doubled stroke.
    /// </summary>
    private DuckArt Bar(Vector2 from, Vector2 to, float r, Color colour) { sketch.Line(from * UNIT, to * UNIT, new Stroke(2 * r * UNIT), colour); return this; }

    /// <summary>
    /// ConvertAll makes a new array, so the shared BILL keeps its duck units.
    /// </summary>
    private DuckArt Shape(Vector2[] points, Color colour) { sketch.Polygon(Array.ConvertAll(points, p => p * UNIT), colour); return this; }

    /// <summary>
    /// A polygon of 48 points, 7.5 degrees apart, turned about its own centre. The first point
    /// isn't repeated at the end.
    /// </summary>
    private DuckArt Oval(Vector2 at, Vector2 radii, float degrees, Color colour)
    {
        const int points = 48;
        var line = new Vector2[points];
        for (int i = 0; i < points; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / points);
            line[i] = Turned(at + radii * new Vector2(cos, sin), at, degrees);
        }
        return Shape(line, colour);
    }

    /// <summary>
    /// Counterclockwise for positive degrees, as y goes up.
    /// </summary>
    public static Vector2 Turned(Vector2 p, Vector2 about, float degrees) => about + Vector2.Transform(p - about, Matrix3x2.CreateRotation(degrees * MathF.PI / 180));
}

/// <summary>Shows one half of a text, cut down its middle.</summary>
public sealed class HalfGlyph : Component
{
    public bool right;
    public TextGraphic text = null!;

    /// <summary>A node that cuts, with the text below it.</summary>
    public static HalfGlyph Create(string name, Node parent, bool right)
    {
        var node = new Node(name, parent);
        node.Add<RectClip>();
        // The text is empty here. Cut has to be called once it is set, and again when the text,
        // its size or the box changes.
        var text = new Node("glyph", node).Fill().Write("", 12, Color.White, Align.UpperLeft);
        return node.Add(new HalfGlyph { right = right, text = text });
    }

    /// <summary>Finds the middle of the text as it now stands; the halves may overflow their box on the outer sides.</summary>
    public void Cut()
    {
        const float Beyond = 40;
        var rect = Node.Rect;
        // The remainder by 3 gives the column of the alignment: 0 left, 1 centre, 2 right. A
        // centred text 10 wide in a box of 20 starts at 5 and is cut at 10.
        float wide = text.TextWidth, left = rect.x + (rect.width - wide) * ((int)text.Align % 3 / 2f), middle = left + wide / 2;
        // Padding cuts inwards on the side of the hidden half; the negative values open the other
        // three.
        Node.Get<RectClip>()!.Padding = right ? new(middle - rect.x, -Beyond, -Beyond, -Beyond) : new(-Beyond, -Beyond, rect.Right - middle, -Beyond);
    }
}
