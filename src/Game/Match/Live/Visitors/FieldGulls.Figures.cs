/*
 * Paints the birds' sprites from layered distance shapes and keeps each under its name. A figure
 * hands Painted a name and a paint function, which runs on the first request; draw then makes a
 * sprite whose pivot is the shapes' origin. PaintAhead asks for the day's figures inside
 * DrawAhead, so that workers fill in the pixels, while a request outside it goes through finished,
 * which waits for paintings under way. Shapes point along +x with the left wing on +y, and mono
 * variants are all white so that an image's colour can tint them into shadows.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Gulls, pigeons and the kite, seen from above with their heads to the right.</summary>
public sealed partial class FieldGulls
{
    /// <summary>Colours as 0xRRGGBB; 0 for what a plumage doesn't have.</summary>
    public readonly record struct Coat(int body, int head, int tail, int bar, int rump, int patch, int wing, int tip);

    /// <summary>
    /// A plumage number picks the row here and is cast to Gulls.Plumage for the sprite's name, so
    /// the rows and that enum must keep the same order. Since 0 means that a bar, rump or patch is
    /// left out, pure black can't be used for those three.
    /// </summary>
    public static readonly Coat[] COATS =
    [
        new(0xC3CCD6, 0x6D7C90, 0x4A525C, 0x2F343B, 0xFFFFFF, 0, 0xCDD5DE, 0x3A4049),
        new(0xF7F7F4, 0x8792A0, 0xC5CBD2, 0, 0, 0x8792A0, 0xF7F7F4, 0x8792A0),
        new(0x8A95A3, 0x5B6572, 0x3B4148, 0, 0, 0, 0x939EAB, 0x33383F),
        new(0xDCB8A6, 0xAD705A, 0xEADFD8, 0xA0624E, 0, 0, 0xE8D2C5, 0xAD705A),
    ];

    public static readonly Color SHADOW = Color.Bytes(22, 48, 12), GREY = Color.Bytes(170, 180, 189), TIP = Color.Bytes(43, 45, 48), BEAK = TIP;

    public const int KITE_WING = 0x6E4B33, KITE_DARK = 0x2B241F, KITE_BAND = 0xC39A6F, KITE_TAIL = 0xB8642F, KITE_BODY = 0x8F5632, KITE_HEAD = 0xDDD6C8;

    /// <summary>Half the sizes of the gulls' pictures, in units of their shapes.</summary>
    public const float FOLDED_HALF = 1.7f, OPEN_HALF = 4;

    /// <summary>
    /// The name is the whole key, so it must tell apart whatever changes the picture, such as
    /// plumage, side and mono; two figures with one name would share the first one's sprite.
    /// </summary>
    private static readonly Dictionary<string, Sprite> painted = [];

    // Every figure is painted when it is first needed, and never again.
    private static Sprite Painted(string name, Func<string, Sprite> paint)
    {
        // The sprite is kept even while a worker still owes its pixels; finished settles that on a
        // later request, as the texture is filled in place.
        if (!painted.TryGetValue(name, out var sprite)) painted[name] = sprite = paint(name);
        return finished(sprite);
    }

    /// <summary>Begins with all that may fly over the ground on a day, the paper plane included.</summary>
    public static void PaintAhead(Gulls.Kinds kinds) => DrawAhead(() =>
    {
        _ = (GullFolded, GullOpen);
        if (kinds.grass == Gulls.Grass.Pigeon)
            for (int plumage = 0; plumage < COATS.Length; plumage++) _ = (PigeonFolded(plumage), PigeonOpen(plumage));
        foreach (bool mono in (ReadOnlySpan<bool>)[false, true])
        {
            if (kinds.sky == Gulls.Sky.Kite) _ = (KiteTail(mono), KiteBody(mono));
            foreach (bool left in (ReadOnlySpan<bool>)[false, true])
            {
                // Wings are painted whatever the sky's kind is, because Passer builds its gull
                // parts even on a kite's day.
                _ = (HalfWing(left, mono), FieldPaperPlane.Wing(left, mono));
                if (kinds.sky == Gulls.Sky.Kite) _ = KiteWing(left, mono);
            }
        }
    });

    // ---- gulls --------------------------------------------------------------------------------------

    private static Sprite GullFolded => Painted("gull_folded", name => draw(name, FOLDED_HALF,
        new(ellipse(default, 1.35f, .72f), Color.White), new(ellipse(new(-.3f, 0), .8f, .4f), GREY), new(circle(-1.3f, 0, .26f), TIP)));

    private static Sprite GullOpen => Painted("gull_open", name => draw(name, OPEN_HALF,
        new(Nearer(GullWing(1), GullWing(-1)), Color.White), new(Nearer(GullTip(1), GullTip(-1)), TIP), new(ellipse(new(.1f, 0), 1.2f, .42f), Color.White)));

    /// <param name="side">1 is the left wing.</param>
    private static Distance GullWing(int side) => p => curve(p, new(-.9f, 3.4f * side), new(.5f, 1.6f * side), new(.2f, 0)) - .425f;

    /// <summary>
    /// The width of .85 is twice the .425 by which GullWing thickens its curve, and both start at
    /// the same point, so the tip covers the full breadth of the wing's end.
    /// </summary>
    private static Distance GullTip(int side) => stroke(new(-.9f, 3.4f * side), new(-.55f, 2.55f * side), .85f);

    private static Distance Nearer(Distance a, Distance b) => p => MathF.Min(a(p), b(p));

    /// <summary>One wing, for a bird that beats and banks; all white for shadows.</summary>
    private static Sprite HalfWing(bool left, bool mono) => Painted("gull_wing_" + Suffix(left, mono),
        name => draw(name, OPEN_HALF, new(GullWing(left ? 1 : -1), Color.White), new(GullTip(left ? 1 : -1), mono ? Color.White : TIP)));

    private static string Suffix(bool left, bool mono) => (left ? "left" : "right") + (mono ? "_mono" : "");

    // ---- pigeons ------------------------------------------------------------------------------------

    private static Sprite PigeonFolded(int plumage) => Painted("pigeon_folded_" + (Gulls.Plumage)plumage, name =>
    {
        var coat = COATS[plumage];
        List<Layer> layers = [new(ellipse(new(-1.2f, 0), .5f, .3f), rgb(coat.tail)), new(ellipse(default, 1.15f, .68f), rgb(coat.body))];
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            if (coat.bar != 0)
            {
                layers.Add(new(stroke(new(-.3f, .6f * s), new(-.12f, .2f * s), .17f), rgb(coat.bar)));
                layers.Add(new(stroke(new(-.72f, .5f * s), new(-.55f, .14f * s), .17f), rgb(coat.bar)));
            }
        if (coat.patch != 0) layers.Add(new(ellipse(new(-.3f, -.2f), .5f, .3f), rgb(coat.patch)));
        if (coat.rump != 0) layers.Add(new(ellipse(new(-.92f, 0), .2f, .24f), rgb(coat.rump)));
        layers.Add(new(circle(.95f, 0, .42f), rgb(coat.head)));
        layers.Add(new(circle(1.42f, 0, .1f), BEAK));
        return draw(name, new Rect(-1.8f, -.8f, 3.5f, 1.6f), [.. layers]);
    });

    private static Sprite PigeonOpen(int plumage) => Painted("pigeon_open_" + (Gulls.Plumage)plumage, name =>
    {
        var coat = COATS[plumage];
        var layers = new List<Layer>();
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            // Each outline has 21 corners, one start and two curves of 10. For s = -1 they run the
            // other way round, which polygon allows because it counts crossings.
            layers.Add(new(Outline(new(.55f, .3f * s), new(.8f, 1.7f * s), new(-.15f, 2.8f * s), new(-.8f, 1.9f * s), new(-.75f, .3f * s)), rgb(coat.wing)));
            // The first and last corner, at 1.95, lie on the wing's own front and back edges, so
            // they have to move along when the wing's outline changes.
            layers.Add(new(Outline(new(.39f, 1.95f * s), new(.25f, 2.45f * s), new(-.15f, 2.8f * s), new(-.5f, 2.45f * s), new(-.56f, 1.95f * s)), rgb(coat.tip)));
        }
        layers.Add(new(polygon([.. curveTo([new(-.8f, 0), new(-1.85f, -.6f)], new(-2.1f, 0), new(-1.85f, .6f))]), rgb(coat.tail)));
        layers.Add(new(ellipse(new(.05f, 0), 1.15f, .5f), rgb(coat.body)));
        if (coat.patch != 0) layers.Add(new(ellipse(new(-.2f, -.12f), .45f, .24f), rgb(coat.patch)));
        if (coat.rump != 0) layers.Add(new(ellipse(new(-.75f, 0), .2f, .22f), rgb(coat.rump)));
        layers.Add(new(circle(1, 0, .4f), rgb(coat.head)));
        layers.Add(new(circle(1.45f, 0, .1f), BEAK));
        return draw(name, new Rect(-2.2f, -2.9f, 3.9f, 5.8f), [.. layers]);

        static Distance Outline(Vector2 from, Vector2 pull, Vector2 to, Vector2 back, Vector2 end) => polygon([.. curveTo(curveTo([from], pull, to), back, end)]);
    });

    // ---- the kite -----------------------------------------------------------------------------------

    private static Color KiteTone(int colour, bool mono) => mono ? Color.White : rgb(colour);

    /// <summary>
    /// The root of the tail is at x = 0, so the sprite pivots there and a turn swings only the far
    /// end.
    /// </summary>
    private static Sprite KiteTail(bool mono) => Painted("kite_tail" + (mono ? "_mono" : ""), name => draw(name, new Rect(-2.5f, -1.1f, 2.6f, 2.2f),
        new Layer(polygon(new(0, .32f), new(-2.35f, 1), new(-1.7f, 0), new(-2.35f, -1), new(0, -.32f)), KiteTone(KITE_TAIL, mono))));

    private static Sprite KiteWing(bool left, bool mono) => Painted("kite_wing_" + Suffix(left, mono), name =>
    {
        int s = left ? 1 : -1;
        var wing = polygon(new(.55f, .3f * s), new(1, 2.2f * s), new(.35f, 4.3f * s), new(-.75f, 3.9f * s), new(-.95f, 2.1f * s), new(-.75f, .3f * s));
        // Taking .12 off the distance widens the wing by that much all round and rounds its
        // corners.
        List<Layer> layers = [new(p => wing(p) - .12f, KiteTone(KITE_WING, mono))];
        // These two lie within the wing's outline, so a shadow loses nothing without them; the
        // feathers below stick out and are drawn for both.
        if (!mono)
        {
            layers.Add(new(polygon(new(1, 2.2f * s), new(.35f, 4.3f * s), new(-.75f, 3.9f * s), new(-.9f, 2.75f * s)), rgb(KITE_DARK)));
            layers.Add(new(stroke(new(.1f, .6f * s), new(.42f, 2.05f * s), .5f), rgb(KITE_BAND)));
        }
        foreach (var (x0, y0, x1, y1) in (ReadOnlySpan<(float, float, float, float)>)
            [(.3f, 4.1f, .55f, 4.85f), (.05f, 4.15f, .15f, 5), (-.2f, 4.1f, -.25f, 4.95f), (-.45f, 4, -.62f, 4.75f), (-.65f, 3.85f, -.95f, 4.45f)])
            layers.Add(new(stroke(new(x0, y0 * s), new(x1, y1 * s), .27f), KiteTone(KITE_DARK, mono)));
        // The box ends at y = 0 on the body's side, so the pivot lies on that edge and scaling
        // along y folds the wing towards the body. The longest feather reaches 5 + .135, just
        // inside 5.2.
        return draw(name, new Rect(-1.2f, left ? 0 : -5.2f, 2.5f, 5.2f), [.. layers]);
    });

    private static Sprite KiteBody(bool mono) => Painted("kite_body" + (mono ? "_mono" : ""), name =>
    {
        List<Layer> layers = [new(ellipse(new(-.1f, 0), 1.25f, .46f), KiteTone(KITE_BODY, mono)), new(ellipse(new(1.3f, 0), .5f, .36f), KiteTone(KITE_HEAD, mono))];
        if (!mono) layers.Add(new(circle(1.82f, 0, .1f), rgb(KITE_DARK)));
        return draw(name, new Rect(-1.5f, -.6f, 3.5f, 1.2f), [.. layers]);
    });
}
