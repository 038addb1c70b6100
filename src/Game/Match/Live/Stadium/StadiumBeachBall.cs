/*
 * Shows a beach ball that travels over the stands. Build makes the nodes once and leaves them
 * switched off; after that Paint places everything for a route and a time, and Hide takes it away.
 * The positions come from BeachBall, and no time is kept here. The hands go to a StadiumPatches
 * given from outside, which is cleared and filled again as the ball moves. The ball's two pictures
 * are computed pixel by pixel and shared by all instances.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The beach ball over the stands, its shadow, and the hands that rise under it.</summary>
public sealed class StadiumBeachBall : Component
{
    /// <summary>
    /// PanelAt sets these 120 degrees apart, so a fourth would fall on the first and never show.
    /// </summary>
    public static readonly Color[] PANELS = [Color.Bytes(232, 72, 63), Color.Bytes(246, 198, 54), Color.Bytes(61, 127, 224)];
    public static readonly Color SHADOW = Color.Bytes(29, 26, 20), EDGE = FieldBallPlay.EDGE;
    /// <summary>
    /// EDGE_OUT is in units of the ground and is added on each side of the ball, while CAP is a
    /// share of the ball's radius.
    /// </summary>
    public const float EDGE_OUT = .55f, EDGE_ALPHA = .55f, SHADOW_FLAT = .82f, CAP = .2f;
    public const int PIXELS = 96;

    /// <summary>Where the panels meet, and where the light falls; the ball's radius is 1.</summary>
    private static readonly Vector2 POLE = new(.2f, .12f), LIGHT_AT = new(-.32f, .4f);
    /// <summary>
    /// Distances from LIGHT_AT are divided by LIGHT_REACH before they are compared, so the light
    /// ends at .45 * 1.5 = .675 radii and the shade begins at 1.05.
    /// </summary>
    private const float LIGHT_REACH = 1.5f, LIGHT_WHITE = .5f, LIGHT_TO = .45f, SHADE_FROM = .7f, SHADE_DARK = .32f;

    /// <summary>
    /// Painted by the first Build and kept for later ones.
    /// </summary>
    private static Sprite? panels, light;

    private Node ball = null!, turning = null!;
    private Image shadow = null!;
    private FadeGroup fade = null!;
    /// <summary>
    /// Kept between calls so that Paint needs no new list for each frame.
    /// </summary>
    private readonly List<BeachBall.Hands> up = [];

    public bool Shown => Node is { Exists: true, On: true };
    public Node Ball => ball;
    public Node Turning => turning;
    public Image Shadow => shadow;
    public StadiumPatches? Hands { get; private set; }
    public float Alpha => fade.Opacity;

    public static StadiumBeachBall Build(Node ground, StadiumPatches? patches)
    {
        const float ACROSS = 2 * (float)BeachBall.RADIUS;
        var made = new StadiumBeachBall { Hands = patches };
        var root = new Node("beach_ball", ground) { Size = default, Position = default };
        made.shadow = Picture("shadow", root, new(ACROSS, ACROSS * SHADOW_FLAT), Sprite.Disc, SHADOW);
        made.ball = new Node("ball", root) { Size = default, Position = default };
        // The fade covers the ball's own pictures only; the shadow is a sibling, and Paint works
        // its alpha into its colour.
        made.fade = made.ball.Add(new FadeGroup { TakesTaps = false });
        Picture("edge", made.ball, new(ACROSS + 2 * EDGE_OUT), Sprite.Disc, EDGE.WithAlpha(EDGE_ALPHA));
        // Only the node of the panels is turned. The light is its sibling, so the bright spot
        // stays in place while the ball spins.
        made.turning = Picture("panels", made.ball, new(ACROSS), panels ??= Paint("beach_ball_panels", PanelAt), Color.White).Node;
        Picture("light", made.ball, new(ACROSS), light ??= Paint("beach_ball_light", LightAt), Color.White);
        OwnCanvas.Give(root);
        root.On = false;
        return root.Add(made);
    }

    private static Image Picture(string name, Node parent, Vector2 size, Sprite sprite, Color colour) =>
        new Node(name, parent) { Size = size, Position = default }.Add(new Image { Sprite = sprite, Color = colour, TakesTaps = false });

    /// <summary>False once the ball is down again.</summary>
    /// <param name="t">Milliseconds since the route began.</param>
    public bool Paint(BeachBall.Route? route, double t)
    {
        // The route! further down relies on BallAt giving true only when there is a route.
        if (!Exists || !BeachBall.BallAt(route, t, out var place)) { Hide(); return false; }
        Node.On = true;
        // A pat marked yours may lift the ball up to PAT_LIFT, others up to 1. The range check
        // comes first because pat can lie outside the list.
        double most = place.pat >= 0 && place.pat < route!.pats.Count && route.pats[place.pat].yours ? BeachBall.PAT_LIFT : 1;
        // Height above the hands as a share of the farthest flight's lift, never below 0.
        float c = (float)Math.Clamp((place.h - BeachBall.HANDS) / BeachBall.FlightLift(BeachBall.FAR_MAX), 0, most), alpha = (float)place.alpha, size = (float)place.size;
        var at = new Vector2((float)place.at.x, (float)place.at.y);
        // The higher the ball, the farther, smaller and fainter its shadow. At c = .5 the offset
        // is 1.5 times the base, the scale .875 and the alpha factor .775.
        shadow.Node.Position = at + (1 + c) * new Vector2((float)BeachBall.SHADOW_DX, -(float)BeachBall.SHADOW_DY);
        shadow.Node.Scale = new((1 - .25f * c) * size);
        shadow.Color = SHADOW.WithAlpha((1 - .45f * c) * alpha * (float)BeachBall.SHADOW_ALPHA);
        ball.Position = at + new Vector2(0, (float)place.h);
        ball.Scale = new((1 + (float)BeachBall.GROW * c) * size);
        fade.Opacity = alpha;
        turning.Turn = -(float)place.angle;
        if (Hands == null) return true;
        // Cleared first, or the hands of the last frame would stay.
        Hands.Clear();
        BeachBall.HandsAt(route!, t, up);
        foreach (var hand in up) Hands.Add(new((float)hand.at.x, (float)hand.at.y), (float)hand.alpha);
        return true;
    }

    /// <summary>
    /// The hands are cleared even when this component is gone, because they belong to another one.
    /// </summary>
    public void Hide()
    {
        if (Exists) Node.On = false;
        Hands?.Clear();
    }

    // ---- how it looks -------------------------------------------------------------------------------

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static Sprite Paint(string name, Func<Vector2, Color> colourAt)
    {
        const float HALF = PIXELS / 2f;
        var pixels = new byte[PIXELS * PIXELS * 4];
        for (int i = 0; i < PIXELS * PIXELS; i++)
        {
            // The centre of the pixel, with the ball's radius as 1: column 0 gives about -.99 and
            // column 95 about .99.
            var p = new Vector2(i % PIXELS + .5f - HALF, i / PIXELS + .5f - HALF) / HALF;
            Color32 colour = colourAt(p);
            (pixels[4 * i], pixels[4 * i + 1], pixels[4 * i + 2]) = (colour.r, colour.g, colour.b);
            // Smooths the rim over one pixel: the factor is 1 half a pixel inside the circle, .5
            // on it and 0 half a pixel outside.
            pixels[4 * i + 3] = (byte)(colour.a * Math.Clamp((1 - p.Length()) * HALF + .5f, 0, 1));
        }
        var texture = Texture.FromPixels(PIXELS, PIXELS, pixels);
        texture.name = name;
        // HALF pixels to the unit makes the sprite 2 units across, matching a radius of 1.
        return new(texture, pixelsPerUnit: HALF);
    }

    /// <summary>Three coloured panels between white ones, and a white cap where they meet.</summary>
    private static Color PanelAt(Vector2 p)
    {
        var d = p - POLE;
        if (d.Length() <= CAP) return Color.White;
        for (int i = 0; i < PANELS.Length; i++)
        {
            // The sides of the panel run from POLE to bearings 60 degrees apart: 30 and -30 for
            // the first colour, -90 and -150 for the second. The signs of the two cross products
            // tell whether d lies between them; the gaps fall through to white.
            Vector2 first = Bearing.At(-120 * i + 30) - POLE, last = Bearing.At(-120 * i - 30) - POLE;
            if (first.X * d.Y - first.Y * d.X <= 0 && last.X * d.Y - last.Y * d.X >= 0) return PANELS[i];
        }
        return Color.White;
    }

    /// <summary>
    /// White fades out from LIGHT_AT, then comes a clear ring, then black grows towards the far
    /// rim, where the clamp holds it at SHADE_DARK.
    /// </summary>
    private static Color LightAt(Vector2 p)
    {
        float d = Vector2.Distance(p, LIGHT_AT) / LIGHT_REACH;
        return d < LIGHT_TO ? Color.White.WithAlpha((1 - d / LIGHT_TO) * LIGHT_WHITE)
            : d < SHADE_FROM ? Color.Clear : Color.Black.WithAlpha(Math.Clamp((d - SHADE_FROM) / (1 - SHADE_FROM), 0, 1) * SHADE_DARK);
    }
}
