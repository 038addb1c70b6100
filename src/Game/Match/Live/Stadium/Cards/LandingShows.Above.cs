/*
 * Plays a six coming down on parked cars, a pavilion, a roof or a tree, seen from above. Play
 * animates the landing over time, while Still sets up one moment of it with no motion. Cars and
 * trees cut a piece out of the picture in MakeBehind, which the base constructor calls, and later
 * scale it over the still picture. Lamps, leaves and birds are made only when Play or Still
 * starts, so one of the two should run, once per show. Distances are in tile units and become
 * screen units through z.
 */
using System.Collections;
using System.Numerics;
using Kestova.Engine;
using SkiaSharp;

namespace Kestova.Screens;

/// <summary>A part of the picture that moves by itself: a car, or the crown of a tree.</summary>
internal sealed class SixLandingPiece(TextureView picture, SKPath outline) : Graphic
{
    public override bool TakesTaps { get; set; } = false;

    /// <summary>
    /// The outline is drawn around the node's own origin, the picture's middle, so scaling the node
    /// swells the piece about that point. Detach hands the path to the piece, which then owns it
    /// and disposes it when destroyed.
    /// </summary>
    public static Node On(Node window, TextureView picture, Action<SKPathBuilder> draw)
    {
        using var path = new SKPathBuilder();
        draw(path);
        var node = new Node("piece", window) { Size = default, Position = default };
        node.Add(new SixLandingPiece(picture, path.Detach()));
        return node;
    }

    /// <summary>
    /// Paints the whole picture again but clipped to the outline, so a scaled piece covers the
    /// still one beneath. Save and Restore keep the clip from reaching what is painted next.
    /// </summary>
    public override void Paint(Painter painter, Color color)
    {
        painter.Canvas.Save();
        painter.Canvas.ClipPath(outline, SKClipOperation.Intersect, antialias: true);
        picture.Paint(painter, color * picture.Color);
        painter.Canvas.Restore();
    }

    protected override void Destroyed() => outline.Dispose();
}

/// <summary>A parked car rocks and blinks with all its lamps, the ball hops on.</summary>
internal sealed class CarsShow(FieldSixLanding owner, FieldSixLanding.Plan plan, CloseUpFrame frame) : AboveShow(owner, plan, frame)
{
    private static readonly Color AMBER = Color.Hex("#FFB224"), LAMP = Color.Hex("#FFF1A8");
    /// <summary>
    /// Pairs of time share and scale for Keyed, with times rising. Starting and ending at 1 lets
    /// the piece settle exactly on the picture; at t = .125 the scale is 1.05.
    /// </summary>
    private static readonly Vector2[] ROCK = [new(0, 1), new(.25f, 1.1f), new(.6f, .97f), new(1, 1)];
    private const float CARS_ROCK = .36f, BEYOND = 1.12f;

    private Node piece = null!, lights = null!;

    /// <summary>
    /// Runs inside the base constructor, when tile, z and picture are set but the over layer is
    /// not, so the lamps can't be made here. The outline is a rectangle turned along the car, 12%
    /// larger than it each way. tile.along must not be zero, or normalizing gives NaN.
    /// </summary>
    protected override void MakeBehind()
    {
        var along = Vector2.Normalize(tile.along);
        var across = new Vector2(-along.Y, along.X);
        Vector2 half = new(tile.length * z / 2, tile.wide * z / 2);
        piece = SixLandingPiece.On(frame.Window, picture, path => path.AddPoly(
            [Corner(-BEYOND, -BEYOND), Corner(BEYOND, -BEYOND), Corner(BEYOND, BEYOND), Corner(-BEYOND, BEYOND)], close: true));

        SKPoint Corner(float x, float y) { var at = along * (x * half.X) + across * (y * half.Y); return new(at.X, at.Y); }
    }

    /// <summary>They shine over the light of the evening, so they come last.</summary>
    private Node Lights()
    {
        var along = Vector2.Normalize(tile.along);
        var across = new Vector2(-along.Y, along.X);
        var node = new Node("lights", over) { Size = default, Position = default };
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)])
        {
            // Lamps sit at 86% of the half length and half width: with length 10, width 4 and z 2,
            // that is 8.6 along and 3.44 across.
            var at = (along * (corner.X * tile.length) + across * (corner.Y * tile.wide)) * (z / 2 * .86f);
            CloseUpFrame.Dot("glow", node, AMBER.WithAlpha(.55f), new(z * 5.4f)).Node.Position = at;
            CloseUpFrame.Dot("lamp", node, LAMP, new(z * 1.9f)).Node.Position = at;
        }
        return node;
    }

    public override IEnumerator Play()
    {
        lights = Lights();
        Clang(default, Color.White);
        Run(Keyed(piece, ROCK, CARS_ROCK));
        // Rocking and hopping run beside the blinking, and only the blinking is waited for, so it
        // sets how long Play lasts.
        Run(Hop(SixLandings.CARS_BOUNCES, heading * z, null, false));
        yield return Blink(SixLandings.CARS_BLINKS, SixLandings.CARS_BLINK, beat => lights.On = beat % 2 == 0);
        lights.On = false;
    }

    public override void Still()
    {
        lights = Lights();
        // Adds up the hop distances to put the ball where Hop would leave it; the lamps stay lit.
        SetBall(heading * (z * SixLandings.CARS_BOUNCES.Sum(hop => hop[0])));
    }
}

/// <summary>Two hops down the pavilion's roof, and off its edge.</summary>
internal sealed class PavilionShow(FieldSixLanding owner, FieldSixLanding.Plan plan, CloseUpFrame frame) : AboveShow(owner, plan, frame)
{
    private const float PAST = 1.5f, FALLS = 2;

    /// <summary>
    /// Without a direction of its own the roof takes the ball's heading, since normalizing a zero
    /// vector would give NaN.
    /// </summary>
    private Vector2 Way => tile.way == Vector2.Zero ? heading : Vector2.Normalize(tile.way);

    public override IEnumerator Play()
    {
        Clang(default, Color.White);
        var reach = Way * ((tile.edge + PAST) * z);
        // The fall below starts at reach, so the hop shares must add up to 1 or the ball would
        // jump. The last hop ends beyond the edge and therefore leaves no mark.
        yield return Hop(SixLandings.PAVILION_BOUNCES, reach, Color.White, false);
        yield return Tween(SixLandings.PAVILION_FALL, t => SetBall(reach + Way * (FALLS * z * t), 0, 1 - t, 1 - .45f * t));
        HideBall();
    }

    /// <summary>
    /// Rests at 60% of the way to the edge, still on the roof.
    /// </summary>
    public override void Still() => SetBall(Way * (tile.edge * .6f * z));
}

/// <summary>Three hops, each smaller, and the ball stays up there.</summary>
internal sealed class RoofShow(FieldSixLanding owner, FieldSixLanding.Plan plan, CloseUpFrame frame) : AboveShow(owner, plan, frame)
{
    private const float KEEP = 3, LEAST = 4, MOST = 16;

    /// <summary>
    /// Stops 3 units short of the edge, held between 4 and 16: an edge at 10 gives 7, at 5 gives 4,
    /// at 30 gives 16.
    /// </summary>
    private Vector2 Reach => MatchLights.Toward((float)plan.landing.angle) * (Math.Clamp(tile.edge - KEEP, LEAST, MOST) * z);

    public override IEnumerator Play()
    {
        Clang(default, CLANG_DARK);
        yield return Hop(SixLandings.ROOF_BOUNCES, Reach, CLANG_DARK, true);
        yield return Wait.Seconds(SixLandings.ROOF_REST);
    }

    public override void Still() => SetBall(Reach);
}

/// <summary>The crown shakes and sheds leaves; birds flee, or the ball drops out again and rolls on.</summary>
internal sealed class TreesShow(FieldSixLanding owner, FieldSixLanding.Plan plan, CloseUpFrame frame) : AboveShow(owner, plan, frame)
{
    private sealed record Leaf(Image image, Vector2 from, Vector2 to, float spin);

    /// <summary>
    /// Paint changes reach for each moment, and the body's drawing delegate reads it when the bird
    /// is drawn.
    /// </summary>
    private sealed record Bird(Node node, FadeGroup fade, PenGraphic body, Image shade, float heading, float pace, float delay, float phase) { public float reach; }

    private static readonly Color LEAF = Color.Hex("#C6EA76"), LEAF_DARK = Color.Hex("#1F6B2C"), BIRD = Color.Hex("#2B3140"), WING = Color.Hex("#4B556B");
    private static readonly Vector2[] SHAKE = [new(0, 1), new(.18f, 1.14f), new(.42f, .95f), new(.66f, 1.06f), new(1, 1)];
    /// <summary>
    /// EDGE is the share of the crown's radius where the ball drops out, and ROLL is in tile units.
    /// BEAT counts wing beats per second.
    /// </summary>
    private const float TREES_SHAKE = .5f, BIRD_LONG = 4.6f, BIRD_WING = 3.9f, BEAT = 9, ROLL = 4, EDGE = .9f;
    private const int LEAVES = 8;

    private readonly List<Leaf> leaves = [];
    private readonly List<Bird> birds = [];
    private Node piece = null!;

    protected override void MakeBehind() => piece = SixLandingPiece.On(frame.Window, picture, path => path.AddCircle(0, 0, z * tile.radius * 1.06f));

    /// <summary>
    /// Seeded by the plan's number, so the same number gives the same leaves and birds. They share
    /// one random sequence: adding or moving a Next call changes everything drawn after it.
    /// </summary>
    private void Make()
    {
        var random = new SeededRandom(unchecked(plan.number * 131 + 7));
        float Next() => (float)random.NextDouble();
        float r = tile.radius * z;
        for (int i = 0; i < LEAVES; i++)
        {
            // Each leaf has its own eighth of the circle and strays up to 32.4° into it, so
            // neighbours stay at least 12.6° apart.
            var way = MatchLights.Toward((i * .125f + Next() * .09f) * 360);
            var image = CloseUpFrame.Dot("leaf", over, (i % 2 == 0 ? LEAF : LEAF_DARK).WithAlpha(0), new(z * 3, z * 1.5f));
            leaves.Add(new(image, way * (r * .45f), way * (r + z * (Next() * 7 + 2)), Next() * 360));
        }
        if (!plan.birds) return;
        int count = SixLandings.BirdsFor(plan.number);
        float first = Next() * 360;
        for (int i = 0; i < count; i++)
        {
            // Birds share the circle evenly, give or take 18°. Delays grow by .055 s with at most
            // .04 s of chance, so they take off in order.
            float heading = first + i * 360f / count + (Next() - .5f) * 36, pace = Next() * 10 + 20, delay = i * .055f + Next() * .04f, phase = Next() * MathF.Tau;
            var shade = CloseUpFrame.Dot("bird_shadow", over, FieldBallPlay.SHADOW.WithAlpha(0), new(z * 3.864f, z * 1.84f));
            var node = new Node("bird", over) { Size = default, Position = default, Turn = heading };
            var body = node.Add(new PenGraphic());
            var bird = new Bird(node, node.Add(new FadeGroup { Opacity = 0 }), body, shade, heading, pace, delay, phase);
            // Set after the record exists, because the delegate needs the bird that already holds
            // this body.
            body.Draws = (pen, _) => DrawBird(pen, z * BIRD_LONG, bird.reach);
            birds.Add(bird);
        }
    }

    private static void DrawBird(Pen pen, float length, float reach)
    {
        pen.Polygon([new(-.2f * length, 0), new(.04f * length, -reach), new(.26f * length, 0), new(.04f * length, reach)], WING);
        pen.Ellipse(default, new(.5f * length, .2f * length), BIRD);
        pen.Disc(new(.42f * length, 0), .17f * length, BIRD);
    }

    /// <param name="s">Seconds after the strike.</param>
    private void Paint(float s)
    {
        // Everything here follows from s alone, so Still can ask for a single moment. The leaves'
        // way slows towards its end: at half time, e is .75.
        float a = Math.Clamp(s / SixLandings.TREES_LEAF, 0, 1), e = 1 - (1 - a) * (1 - a);
        foreach (var leaf in leaves)
        {
            leaf.image.Node.Position = Vector2.Lerp(leaf.from, leaf.to, e);
            leaf.image.Node.Turn = a * 200 + leaf.spin;
            // Full until 55% of the time, then fading evenly: at a = .775 the alpha is .5.
            MatchLights.Alpha(leaf.image, a == 0 ? 0 : a < .55f ? 1 : 1 - (a - .55f) / .45f);
        }
        foreach (var bird in birds)
        {
            float g = s - bird.delay;
            // A bird that hasn't started keeps the zero opacity it was made with.
            if (g < 0) continue;
            float lift = MathF.Min(2 * g, 1), shown = MathF.Min(g / .08f, 1);
            // Gathers speed from rest: after .18 s it has covered .09 of its pace, after 1 s about
            // .85.
            var at = MatchLights.Toward(bird.heading) * (g * g / (g + .18f) * bird.pace * z);
            bird.reach = z * BIRD_WING * (MathF.Abs(MathF.Cos(g * BEAT * MathF.PI + bird.phase)) * .7f + .3f);
            (bird.node.Position, bird.node.Scale, bird.fade.Opacity) = (at + new Vector2(0, lift * 3 * z), new(.75f + .6f * lift), shown);
            (bird.shade.Node.Position, bird.shade.Node.Turn) = (at - new Vector2(0, lift * 2 * z), bird.heading);
            // The shadow weakens from .26 to .13 as the bird climbs, while the gap between them
            // widens to 5 units.
            MatchLights.Alpha(bird.shade, shown * .26f * (1 - .5f * lift));
            Stage.PictureChanged();
        }
    }

    public override IEnumerator Play()
    {
        Make();
        HideBall();
        Run(Keyed(piece, SHAKE, TREES_SHAKE));
        if (plan.birds)
        {
            // They fly on until the card has closed.
            const float FLY = SixLandings.TREES_SECONDS + SixLandings.HOLD + SixLandings.CLOSE - .02f;
            // Not waited for, so the birds outlast Play, which returns after TREES_SECONDS.
            Run(Tween(FLY, t => Paint(FLY * t)));
            yield return Wait.Seconds(SixLandings.TREES_SECONDS);
            yield break;
        }
        yield return Tween(SixLandings.TREES_WAIT, t => Paint(SixLandings.TREES_WAIT * t));
        float left = SixLandings.TREES_LEAF - SixLandings.TREES_WAIT;
        // Takes up the leaves' time where the wait left it, so they don't jump, and runs on while
        // the ball drops out and rolls.
        var falling = Run(Tween(left, t => Paint(SixLandings.TREES_WAIT + left * t)));
        var from = heading * (tile.radius * EDGE * z);
        var to = from + heading * (SixLandings.TREES_OUT[0][0] * z);
        yield return Bounce(from, to, SixLandings.TREES_OUT[0][1], SixLandings.TREES_OUT[0][2]);
        yield return Tween(SixLandings.TREES_ROLL_SECONDS, t => SetBall(to + heading * (ROLL * z * (1 - (1 - t) * (1 - t)))));
        // Keeps the show open until the last leaves have faded, should the ball come to rest
        // first.
        yield return falling;
    }

    public override void Still()
    {
        Make();
        HideBall();
        // Picks a moment with the birds well in the air, or with the leaves spread. Without birds
        // the ball lies where Play's roll would end.
        Paint(plan.birds ? .7f : .42f);
        if (!plan.birds) SetBall(heading * ((tile.radius * EDGE + SixLandings.TREES_OUT[0][0] + ROLL) * z));
    }
}
