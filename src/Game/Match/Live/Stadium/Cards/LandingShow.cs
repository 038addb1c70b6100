using System.Collections;
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// What happens on a card where a six comes down. First the ball drops into the picture, then the place answers;
/// its steps run side by side, and the last of them ends the show. Points count from the picture's middle, y up.
/// </summary>
internal abstract class LandingShow
{
    private static readonly Color EDGE = FieldBallPlay.EDGE, SHADOW = FieldBallPlay.SHADOW;
    protected static readonly Color CLANG_DARK = Color.Hex("#3B4654");

    /// <summary>Seconds of an impact mark.</summary>
    private const float CLANG = .42f;

    // A ball seen from above: its size and rim in tile units, the height at which it comes in, how much it grows there.
    private const float BALL_ACROSS = 3.4f, BALL_RIM = .45f, BALL_HEIGHT = 13, BALL_GROW = .9f;

    private readonly FieldSixLanding owner;
    private readonly Image shadow, edge, ball;

    protected readonly FieldSixLanding.Plan plan;
    protected readonly SixLandings.Tile tile;
    protected readonly CloseUpFrame frame;
    protected readonly TextureView picture;

    /// <summary>Effects on the picture, and what flies above the ball.</summary>
    protected readonly Node marks, over;

    /// <summary>u to a unit of a picture from above.</summary>
    protected readonly float z;

    /// <summary>Where the ball flies, and the side that it came to: -1 is left.</summary>
    protected readonly Vector2 heading;
    protected readonly int side;

    protected LandingShow(FieldSixLanding owner, FieldSixLanding.Plan plan, CloseUpFrame frame)
    {
        (this.owner, this.plan, tile, this.frame) = (owner, plan, plan.tile, frame);
        z = tile.facing ? frame.Size.X / tile.units.X : frame.Size.X / SixLandings.Shows(plan.landing.place);
        heading = new(plan.frame.v.X, -plan.frame.v.Y);
        side = plan.frame.v.X < 0 ? -1 : 1;

        picture = frame.Picture("close_up", FieldSixLanding.TilePath(tile.id) + Bare, tile.masks, tile.units * z);
        if (!float.IsNaN(tile.angle)) picture.Node.Turn = (float)plan.landing.angle - tile.angle;
        MakeBehind();
        frame.Light();
        marks = Layer("marks");
        shadow = CloseUpFrame.Dot("ball_shadow", frame.Window, SHADOW, new(z * 4.25f, z * 2.38f));
        edge = CloseUpFrame.Dot("ball_edge", frame.Window, EDGE);
        ball = CloseUpFrame.Dot("ball", frame.Window, FieldBallPlay.GOLD);
        over = Layer("over");
        HideBall();
    }

    public static LandingShow Of(FieldSixLanding owner, FieldSixLanding.Plan plan, CloseUpFrame frame) => plan.landing.place switch
    {
        SixLandings.Place.CARS => new CarsShow(owner, plan, frame),
        SixLandings.Place.PAVILION => new PavilionShow(owner, plan, frame),
        SixLandings.Place.ROOF => new RoofShow(owner, plan, frame),
        SixLandings.Place.SCOREBOARD when plan.landing.key == "manual" => new PlatesShow(owner, plan, frame),
        SixLandings.Place.SCOREBOARD => new ScreenBoardShow(owner, plan, frame),
        SixLandings.Place.FLOODLIGHT => new FloodlightShow(owner, plan, frame),
        SixLandings.Place.PICNIC => new PicnicShow(owner, plan, frame),
        SixLandings.Place.CROWD => new CrowdShow(owner, plan, frame),
        SixLandings.Place.SIGHTSCREEN => new SightscreenShow(owner, plan, frame),
        _ => new TreesShow(owner, plan, frame),
    };

    /// <summary>What the picture's name ends with.</summary>
    protected virtual string Bare => "";

    /// <summary>Pictures that the light falls on, too.</summary>
    protected virtual void MakeBehind() { }

    /// <summary>The ball comes into the picture.</summary>
    public virtual IEnumerator Drop()
    {
        var from = -heading * (frame.Size.Y * .5f * .8f);
        return Tween(SixLandings.DROP, t => SetBall(from * (1 - t), BALL_HEIGHT * z * (1 - MathF.Pow(t, 1.6f))));
    }

    public abstract IEnumerator Play();

    /// <summary>All of it as one picture, for players who ask for less motion.</summary>
    public abstract void Still();

    // ---- the ball -----------------------------------------------------------------------------------

    /// <summary>Seen from above.</summary>
    /// <param name="on">The point of the ground below it.</param>
    protected void SetBall(Vector2 on, float height = 0, float alpha = 1, float size = 1)
    {
        float high = height / (BALL_HEIGHT * z), across = z * BALL_ACROSS * (high * BALL_GROW + 1) * size;
        Lay(ball, on + new Vector2(0, height), new(across), alpha);
        Lay(edge, on + new Vector2(0, height), new(across + BALL_RIM * z), alpha);
        Lay(shadow, on, shadow.Node.Size, (.5f - .3f * MathF.Min(high, 1)) * alpha);
    }

    protected void HideBall() => shadow.Node.On = edge.Node.On = ball.Node.On = false;

    protected void Front(Vector2 at, float radius, float size, float alpha, Vector2? floor)
    {
        Lay(ball, at, new(radius * 2 * size), alpha);
        Lay(edge, at, new(radius * (2 * size + .26f)), alpha);
        if (floor is { } ground) Lay(shadow, ground, new(radius * size * 2.4f, radius * size), alpha * .34f);
        else shadow.Node.On = false;
    }

    protected static void Lay(Image image, Vector2 at, Vector2 size, float alpha)
    {
        (image.Node.Position, image.Node.Size, image.Node.On) = (at, size, true);
        image.Color = image.Color.WithAlpha(alpha);
    }

    // ---- pieces of a show ---------------------------------------------------------------------------

    protected Routine Run(IEnumerator steps) => owner.Run(steps);

    protected static IEnumerator Tween(float seconds, Action<float> step) => Routine.Tween(seconds, step);

    /// <summary>Something that is on in even beats and off in odd ones.</summary>
    protected static IEnumerator Blink(int times, float each, Action<int> beat) => Tween(2 * times * each, t => beat(Math.Min((int)(t * 2 * times), 2 * times - 1)));

    /// <summary>A hop over the ground.</summary>
    protected IEnumerator Bounce(Vector2 from, Vector2 to, float height, float seconds) =>
        Tween(seconds, t => SetBall(Vector2.Lerp(from, to, t), (1 - t) * height * z * 4 * t));

    /// <summary>Scales a node along a curve of times and sizes.</summary>
    protected static IEnumerator Keyed(Node node, Vector2[] keys, float seconds) => Tween(seconds, t =>
    {
        int i = 1;
        while (i < keys.Length - 1 && t > keys[i].X) i++;
        float share = Math.Clamp((t - keys[i - 1].X) / (keys[i].X - keys[i - 1].X), 0, 1);
        node.Scale = new(keys[i - 1].Y + (keys[i].Y - keys[i - 1].Y) * share);
    });

    /// <summary>A ring and four strokes where the ball strikes.</summary>
    protected void Clang(Vector2 at, Color colour) { if (!ReducedMotion.Enabled) Run(ClangSteps(at, colour)); }

    private IEnumerator ClangSteps(Vector2 at, Color colour)
    {
        float s = tile.facing ? frame.Size.X / 40 : z;
        var node = new Node("clang", marks) { Size = default, Position = at };
        var fade = node.Add<FadeGroup>();
        new Node("ring", node) { Size = default, Position = default }.Add(new FieldArc { Color = colour }).Set(s * (1.43f - .21f), s * (1.43f + .21f), 0, 360);
        for (int i = 0; i < 4; i++)
        {
            var tick = CloseUpFrame.Block("tick", node, colour, new(1.43f * s, .42f * s)).Node;
            (tick.Turn, tick.Position) = (45 + 90 * i, MatchLights.Toward(45 + 90 * i) * (s * 2.6f * 1.075f));
        }
        yield return Tween(CLANG, t =>
        {
            float e = 1 - (1 - t) * (1 - t);
            (node.Scale, fade.Opacity) = (new(.35f + .65f * e), .95f * (1 - e));
        });
        node.Destroy();
    }

    private Node Layer(string name) => new(name, frame.Window) { Size = default, Position = default };
}

/// <summary>A ground seen from above: the ball has come down in the picture's middle.</summary>
internal abstract class AboveShow(FieldSixLanding owner, FieldSixLanding.Plan plan, CloseUpFrame frame) : LandingShow(owner, plan, frame)
{
    /// <summary>Hops along a way, each a share or a distance of it; answers where the last one ends.</summary>
    protected IEnumerator Hop(float[][] hops, Vector2 step, Color? clang, bool lastClangs)
    {
        var at = Vector2.Zero;
        for (int i = 0; i < hops.Length; i++)
        {
            var to = at + step * hops[i][0];
            yield return Bounce(at, to, hops[i][1], hops[i][2]);
            at = to;
            if (clang is { } colour && (lastClangs || i < hops.Length - 1)) Clang(at, colour);
        }
        SetBall(at);
    }
}

/// <summary>Something seen from the front: the ball flies in from below and strikes it.</summary>
internal abstract class FrontShow(FieldSixLanding owner, FieldSixLanding.Plan plan, CloseUpFrame frame) : LandingShow(owner, plan, frame)
{
    /// <summary>How high the ball's way into the picture is bent, as a share of the card.</summary>
    private const float FAR_LIFT = .14f;

    /// <summary>u to a unit of the thing, and the ball's radius.</summary>
    protected float per => frame.Size.X / tile.span;
    protected float far => frame.Size.X * .03f;

    /// <summary>Where the ball strikes, and where it goes from there.</summary>
    protected Vector2 hit, gone;

    /// <summary>A mark of the picture in the card's frame.</summary>
    protected Vector2 Mark(Vector2 mark) => new((mark.X - .5f) * frame.Size.X, (.5f - mark.Y) * frame.Size.Y);

    protected void Put(Vector2 at, float size = 1, float alpha = 1, Vector2? floor = null) => Front(at, far, size, alpha, floor);

    /// <summary>Below the picture's lower edge.</summary>
    protected float Below => -frame.Size.Y / 2 - far * 2.2f;

    public override IEnumerator Drop()
    {
        var from = new Vector2(hit.X * .4f, Below);
        return Tween(SixLandings.DROP, t =>
        {
            float b = 1 - MathF.Pow(1 - t, 1.6f);
            Put(Vector2.Lerp(from, hit, b) + new Vector2(0, (1 - b) * b * frame.Size.Y * FAR_LIFT * 4), 2.2f - 1.2f * b);
            Dropping(t);
        });
    }

    protected virtual void Dropping(float t) { }

    /// <summary>The ball falls from where it struck, and grows as it comes nearer.</summary>
    protected IEnumerator FallAway(float seconds, float grows, Func<float, float>? alpha = null) =>
        Tween(seconds, t => Put(Vector2.Lerp(hit, gone, t * t), 1 + grows * t, alpha?.Invoke(t) ?? 1));

    /// <summary>A rectangle with a dark rim that can fly about.</summary>
    protected (Node Node, FadeGroup Fade) Thing(string name, bool round, Color colour, Vector2 size)
    {
        var node = new Node(name, over) { Size = default, Position = hit };
        foreach (var (part, tone, by) in (ReadOnlySpan<(string, Color, float)>)[("edge", FieldBallPlay.EDGE, per * .14f), ("fill", colour, 0)])
            if (round) CloseUpFrame.Dot(part, node, tone, size + new Vector2(by)); else CloseUpFrame.Block(part, node, tone, size + new Vector2(by));
        return (node, node.Add(new FadeGroup { Opacity = 0 }));
    }
}
