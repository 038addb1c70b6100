/*
 * Reckons the ball's place anew in each LateStep from the motion clock and the start of the last
 * throw, so a flight needs no routine of its own. Aim sets the goal, BowlBall the start and the
 * time, and PoseOfBall turns a share of the flight into a place, a height and a turn. LateStep
 * lays ball, shadow, town light, scuff and dust by that pose. PutAway and TakeOut switch the down
 * flag, which hides the ball and refuses throws meanwhile. CricketBall builds the nodes that
 * LateStep moves and turns.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// On the small map a ball marks the club's town. To another town it is bowled: it hops, pitches in a puff of dust,
/// bounces on and settles, and the town lights up.
/// </summary>
public sealed class MapBall(PickCityTowns.Map map) : Component
{
    /// <param name="x">On the ground, y down.</param>
    /// <param name="lift">Height above that point.</param>
    /// <param name="rot">Degrees, clockwise.</param>
    public readonly record struct BallPose(float x, float y, float lift, float rot);

    public const float Box = 88;
    /// <summary>
    /// BallPitchAt and BallLands are shares of the flight's time, BallPitch a share of its way.
    /// PoseOfBall divides by the stretches between them, so 0 &lt; BallPitchAt &lt; BallLands &lt;
    /// 1 must hold.
    /// </summary>
    private const float MapRoom = 76, MapMax = 1.25f, BallSize = 9, BallTravel = .64f, BallArrive = .7f, BallPitch = .6f, BallPitchAt = .55f, BallLands = .88f, BallHop = 14,
        BallSecondHop = 6, BallArriveHigh = 18, BallArriveIn = 34, BallArriveHop = 7, BallBounce = 1.5f, BallSpin = 2, BallSpot = 12, BallSpotTime = .56f, BallPuffReach = 5,
        BallPuffTime = .28f, BallShadowFade = 28, ShadowWidth = 8, ShadowHeight = 3, ShadowAlpha = .45f;

    private static readonly Color Dust = Color.Hex("#E9DFC6"), Scuff = Color.Hex("#FFD27A");

    private readonly Vector2 size = PictureSize(map);
    private Location? from, to;
    /// <summary>
    /// Both lie far back on the motion clock: such a flight is long over, so the ball rests at its
    /// town, and such a pitch has scuff and dust wholly faded.
    /// </summary>
    private double ballStart = -1000, pitchedAt = -1000;
    private float ballTime = BallTravel;
    private bool down = true, pitched = true;
    private Vector2 scuffAt;
    private Node ball = null!, leather = null!;
    private Graphic light = null!, shadow = null!, scuff = null!;
    private Graphic[] dust = [];

    /// <summary>The map's size in u, fitted to its box.</summary>
    public static Vector2 PictureSize(PickCityTowns.Map map) => new Vector2(map.width, map.height) * MathF.Min(MathF.Min(MapRoom / map.width, MapRoom / map.height), MapMax);

    protected override void Created()
    {
        light = SuperOverDraw.Rect("light", Node).Add(new Image { Color = Palette.Lit, TakesTaps = false });
        // The scuff glows only through the dots of the land.
        var dots = SuperOverDraw.Stretch(SuperOverDraw.Rect("lit dots", Node));
        dots.Add(new Image { Sprite = Resources.Sprite(map.sprite), TakesTaps = false });
        dots.Add(new PictureMask());
        scuff = SuperOverDraw.Rect("scuff", dots).Add(new ShapeGraphic
        {
            Draws = (sketch, rect) => sketch.Disc(rect.Centre, rect.width / 2, Fill.Radial(rect.Centre, rect.width / 2, (0, Scuff), (.45f, Palette.Lit), (1, Palette.Lit.WithAlpha(0)))),
        });
        shadow = SuperOverDraw.Rect("shadow", Node).Add(new Disc());
        (ball, leather) = CricketBall.Build("ball", Node);
        dust = [.. Enumerable.Range(0, 4).Select(_ => SuperOverDraw.Rect("dust", Node).Add(new Disc()))];
    }

    /// <summary>The town that the ball lies on, or is on its way to.</summary>
    public void Aim(Location town)
    {
        to = town;
        var row = map.Of(town);
        SuperOverDraw.Place(light.Node, row.x * size.X, row.y * size.Y, row.width * size.X, row.height * size.Y);
    }

    /// <param name="town">None bowls it in from beside the map.</param>
    public void BowlBall(Location? town)
    {
        // With no throw the old start time stands, so under reduced motion the ball just lies at
        // the town that Aim named last.
        if (!down || ReducedMotion.Enabled) return;
        (from, ballStart, ballTime, pitched) = (town, MotionClock.Now, town == null ? BallArrive : BallTravel, false);
    }

    /// <summary>Hides the ball until it is taken out.</summary>
    public void PutAway() => down = false;

    public void TakeOut()
    {
        // This comes first, because BowlBall turns away a ball that isn't down.
        down = true;
        BowlBall(null);
    }

    /// <summary>Where a ball from beside the map begins: at the side that has room, best at the right.</summary>
    public static Vector2 BallIn(Vector2 to, float roomLeft, float roomRight)
    {
        // With 20 u of room at the right and 60 at the left, right is 11 and left is 34: 11 is
        // under 12 and under 34, so the ball starts 34 to the left of the town.
        float right = MathF.Min(roomRight - BallSize, BallArriveIn), left = MathF.Min(roomLeft - BallSize, BallArriveIn);
        return right >= 12 || right >= left ? new(to.X + MathF.Max(right, 0), to.Y) : new(to.X - MathF.Max(left, 0), to.Y);
    }

    /// <param name="t">The share of the flight.</param>
    public static BallPose PoseOfBall(bool fromTown, float t, Vector2 a, Vector2 b, float roomLeft, float roomRight)
    {
        if (!fromTown) a = BallIn(b, roomLeft, roomRight);
        t = Math.Clamp(t, 0, 1);
        var pitch = Vector2.Lerp(a, b, BallPitch);
        // The spin slows towards the end: half way it has done .75 of its 720 degrees, which is
        // 540. A ball that goes left turns the other way.
        float turn = (1 - (1 - t) * (1 - t)) * 360 * BallSpin * (b.X < a.X ? -1 : 1);
        if (t < BallPitchAt)
        {
            float u = t / BallPitchAt;
            // From a town the ball rises and falls in an arc. From beside the map it starts 18
            // high and drops ever faster: half way to the pitch it is still at 18 * (1 - .25) =
            // 13.5.
            return At(Vector2.Lerp(a, pitch, u), fromTown ? Arc(BallHop, u) : BallArriveHigh * (1 - u * u));
        }
        if (t < BallLands)
        {
            float u = (t - BallPitchAt) / (BallLands - BallPitchAt);
            return At(Vector2.Lerp(pitch, b, u), Arc(fromTown ? BallSecondHop : BallArriveHop, u));
        }
        return At(b, Arc(BallBounce, (t - BallLands) / (1 - BallLands)));

        BallPose At(Vector2 ground, float lift) => new(ground.X, ground.Y, lift, turn);
        // A parabola, 0 at both ends and at its full height at u = .5, so one hop joins the next
        // on the ground.
        static float Arc(float high, float u) => 4 * high * u * (1 - u);
    }

    protected override void LateStep()
    {
        ball.On = shadow.Enabled = down;
        if (to == null) return;
        var b = TownPoint(to);
        var a = from == null ? b : TownPoint(from);
        float t = Math.Clamp((float)((MotionClock.Now - ballStart) / ballTime), 0, 1);
        if (t >= BallPitchAt && !pitched)
        {
            // Taken at the exact moment of the pitch and not at t, since the first frame after it
            // may already show the ball further on. The flag lets this happen once in a throw.
            var place = Pose(BallPitchAt);
            (pitched, scuffAt, pitchedAt) = (true, new(place.x, place.y), MotionClock.Now);
        }
        light.Enabled = down && t >= BallLands;
        var pose = Pose(t);
        SuperOverDraw.PlaceBottom(ball, pose.x - BallSize / 2, pose.y - pose.lift, BallSize, BallSize);
        leather.Turn = -pose.rot;
        // At a lift of 14 this is .5: the shadow shrinks to .75 of its size and its alpha falls
        // from .45 to about .29.
        float high = MathF.Min(pose.lift / BallShadowFade, 1);
        SuperOverDraw.Place(shadow.Node, pose.x - ShadowWidth / 2, pose.y - ShadowHeight / 2, ShadowWidth, ShadowHeight).Scale = new(1 - .5f * high);
        shadow.Color = Color.Black.WithAlpha((1 - .7f * high) * ShadowAlpha);
        PosePitch((float)(MotionClock.Now - pitchedAt));

        // The picture stands in the middle of the box, so the rooms are measured from the town to
        // the box's edges. With a picture 46 wide and a town at 30 they are 51 and 37, together
        // the box's 88.
        BallPose Pose(float at) => PoseOfBall(from != null, at, a, b, (Box - size.X) / 2 + b.X, (Box + size.X) / 2 - b.X);
    }

    private void PosePitch(float since)
    {
        float u = since / BallSpotTime, glow = TimingCurve.EaseOut(u);
        scuff.Color = Color.White.WithAlpha(u < 1 ? 1 - glow : 0);
        SuperOverDraw.Place(scuff.Node, scuffAt.X - BallSpot / 2, scuffAt.Y - BallSpot / 2, BallSpot, BallSpot).Scale = new(.4f + .8f * glow);
        float o = since / BallPuffTime, spread = TimingCurve.EaseOut(o);
        for (int k = 0; k < dust.Length; k++)
        {
            // Half a step of offset puts the four puffs at 45, 135, 225 and 315 degrees. The .45
            // flattens their ring to lie on the ground, and the -1 lifts it a little as it
            // spreads.
            var (sin, cos) = MathF.SinCos((k + .5f) * MathF.Tau / dust.Length);
            var at = scuffAt + spread * new Vector2(BallPuffReach * cos, BallPuffReach * .45f * sin - 1);
            SuperOverDraw.Place(dust[k].Node, at.X - 1, at.Y - 1, 2, 2).Scale = new(1 - .4f * spread);
            dust[k].Color = Dust.WithAlpha(o < 1 ? (1 - spread) * .95f : 0);
        }
    }

    private Vector2 TownPoint(Location town) => PickCityScene.Centre(map, town) * size / new Vector2(map.width, map.height);
}

/// <summary>A small cricket ball: turning leather under a light that stands still.</summary>
public static class CricketBall
{
    private static readonly Color Leather = LoadingBall.Leather, Seam = LoadingBall.Seam;

    /// <summary>Drawn 20 wide, y up, and scaled to whatever size is wanted.</summary>
    private const float Wide = 20, Radius = 9.6f;

    /// <summary>
    /// The caller places and sizes the ball node, and both layers stretch with it. Only the leather
    /// may be turned, or the light would roll along.
    /// </summary>
    public static (Node ball, Node leather) Build(string name, Node parent)
    {
        var ball = SuperOverDraw.Rect(name, parent);
        var leather = SuperOverDraw.Stretch(SuperOverDraw.Rect("leather", ball));
        leather.Add(new ShapeGraphic { Draws = DrawLeather });
        SuperOverDraw.Stretch(SuperOverDraw.Rect("light", ball)).Add(new ShapeGraphic { Draws = DrawLight });
        return (ball, leather);
    }

    private static void DrawLeather(Sketch sketch, Rect rect)
    {
        // For the map's ball, 9 wide, k is .45 and the radius 4.32, which keeps the disc just
        // inside its rect.
        float k = rect.width / Wide;
        var c = rect.Centre;
        sketch.Disc(c, Radius * k, Leather);
        Curve(new(-7.4f, 6.1f), new(-2.6f, 2), new(2.6f, -2), new(7.4f, -6.1f), new Stroke(1.7f * k), Seam);
        var stitches = new Stroke(.7f * k) { Dash = new Vector2(.9f, 1.1f) * k, Square = true };
        Curve(new(-8.4f, 4.3f), new(-4, 1), new(.6f, -2.6f), new(4.9f, -7.9f), stitches, Seam.WithAlpha(.8f));
        Curve(new(-4.9f, 7.9f), new(-.6f, 2.6f), new(4, -1), new(8.4f, -4.3f), stitches, Seam.WithAlpha(.8f));

        void Curve(Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3, Stroke stroke, Color color)
        {
            var (a, b, d, e) = (c + p0 * k, c + p1 * k, c + p2 * k, c + p3 * k);
            sketch.Path(path => { path.MoveTo(a.X, a.Y); path.CubicTo(b.X, b.Y, d.X, d.Y, e.X, e.Y); }, stroke, color);
        }
    }

    private static void DrawLight(Sketch sketch, Rect rect)
    {
        float k = rect.width / Wide, r = Radius * k, low = 7 * k;
        var c = rect.Centre;
        sketch.Path(path =>
        {
            // A half circle out and a flatter half ellipse back along the same side, which is why
            // the second sweep is negative. Between them lies a crescent of shade, 2.6 * k thick
            // at its middle.
            path.ArcTo(new(c.X - r, c.Y - r, c.X + r, c.Y + r), 180, 180, true);
            path.ArcTo(new(c.X - r, c.Y - low, c.X + r, c.Y + low), 0, -180, false);
            path.Close();
        }, Color.Black.WithAlpha(.22f));
        sketch.Ellipse(c + new Vector2(-3.6f, 4.4f) * k, new Vector2(2.6f, 1.8f) * k, Color.White.WithAlpha(.4f));
    }
}
