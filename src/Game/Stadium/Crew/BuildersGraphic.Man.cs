/*
 * Paints one man from an UpgradeBuilders.Man, a builder's or a fitter's alike. Pose first works
 * out a Worker: the frames for his feet, hips and chest, the state of his swings and where his
 * hands are. The methods for the parts of the body then only read it, and DrawBuilder calls them
 * from back to front, in an order that depends on whether he faces away. Swings are computed from
 * man.beat and man.walked, so nothing is kept between frames. His shadow is a separate call, so
 * that callers can lay the shadows under all figures.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// A builder or fitter in hard hat and vest. Sizes are in man heights.
public sealed partial class BuildersGraphic
{
    /// <summary>
    /// The legs' sine is back at 0 after .75 walked, then the other foot leads until 1.5. BLOWS and
    /// WAVES are full swings to one unit of man.beat.
    /// </summary>
    private const float STRIDE = .75f, BLOWS = 2.6f, WAVES = 1.7f;

    /// <summary>What all parts of one man need to know.</summary>
    private struct Worker
    {
        public UpgradeBuilders.Man man;

        /// <summary>His frames: where he walks, where his body faces, and between the two.</summary>
        public Body going, chest, hips;

        public Color32 skin;

        /// <summary>0..1: how far he is at work, and how far his hammer is up; -1..1: his wave.</summary>
        public float work, blow, wave;

        /// <summary>-1..1: which foot is ahead, and how far.</summary>
        public float step;

        /// <summary>
        /// How far the shoulders are shifted ahead, in units of the frame, 0 when upright.
        /// Shoulders, head and hands also sink by a share of it.
        /// </summary>
        public float lean;
        public bool fine, away;

        /// <summary>His hands, points of the page.</summary>
        public Vector2 left, right;

        public readonly float U => chest.U;
        /// <summary>
        /// A share of the man's scale, but no less than so many page units, so that thin parts stay
        /// visible when he is small.
        /// </summary>
        public readonly float Wide(float share, float least) => MathF.Max(share * chest.U, least);
        public readonly bool Is(UpgradeBuilders.Does does) => man.does == does;
        /// <summary>
        /// Hammer work at a pane is done without a hammer: it has hand positions of its own, and
        /// Arm leaves the tool out.
        /// </summary>
        public readonly bool glazes => Is(UpgradeBuilders.Does.Hammer) && man.bench == UpgradeBuilders.Bench.Pane;
        public readonly Vector2 Hand(int n) => n > 0 ? right : left;

        /// <summary>A point of the vest's front, or of its back where that is seen.</summary>
        public readonly Vector2 Front(float across, float up) =>
            chest.At((away ? -.1f : .1f) + (up - .9f) * lean / .45f, across, up - .35f * lean * (up - .9f) / .45f);
    }

    /// <summary>
    /// metres is the size of one unit of the frame: G.tall for men, G.gear for vehicles. faces must
    /// have length 1, or Body.At would stretch the figure.
    /// </summary>
    private static Body Stand(StadiumGroundCare.Frame cam, UpgradeBuilders.Ground G, Vector2 at, Vector2 faces, float metres) => new(cam.View(at), faces, metres * G.pm * cam.s, G.E, G.C);

    private void DrawShadow(StadiumGroundCare.Frame cam, UpgradeBuilders.Ground G, in UpgradeBuilders.Man man)
    {
        if (man.see <= 0 || man.aloft) return;
        var body = Stand(cam, G, man.feet, man.going, G.tall);
        pen.alpha = man.see;
        pen.Shadow(body.at + new Vector2(.12f, .07f) * body.U, body, .38f, GroundCarePen.Fade(SHADE, .26f));
        pen.alpha = 1;
    }

    private void DrawBuilder(StadiumGroundCare.Frame cam, UpgradeBuilders.Ground G, in UpgradeBuilders.Man man)
    {
        if (man.see <= 0) return;
        var w = Pose(cam, G, man);
        pen.alpha = man.see;
        if (w.Is(UpgradeBuilders.Does.Lay)) Turf(w);
        // Seen from behind, bench, barrow and arms are beyond his body and go first; seen from the
        // front they go over it. The carried piece differs: it covers everything from behind, but
        // from the front it lies under arms and head.
        if (w.away)
        {
            if (w.Is(UpgradeBuilders.Does.Lay)) Roll(w);
            Trestle(w);
            Barrow(w);
            Arms(w);
            Legs(w);
            Torso(w);
            Head(w);
            CarriedPiece(w);
        }
        else
        {
            Legs(w);
            Torso(w);
            CarriedPiece(w);
            if (w.Is(UpgradeBuilders.Does.Lay)) Roll(w);
            Arms(w);
            Head(w);
            Trestle(w);
            Barrow(w);
        }
        pen.alpha = 1;
    }

    private static Worker Pose(StadiumGroundCare.Frame cam, UpgradeBuilders.Ground G, in UpgradeBuilders.Man man)
    {
        var going = Stand(cam, G, man.feet, man.going, G.tall);
        // The hips face halfway between walk and chest. Opposite ways such as (1, 0) and (-1, 0)
        // cancel out and leave no direction; the test against default below is for that case and
        // falls back on the walk.
        var between = GroundCare.Unit(man.going + man.chest);
        float work = man.working ? 1 - man.cheer : 0;
        var w = new Worker
        {
            man = man, going = going, chest = going.Facing(man.chest), hips = going.Facing(between == default ? man.going : between),
            skin = SKIN[man.index % SKIN.Length], work = work, fine = going.U >= GroundCarePen.FINE, away = man.chest.Y < -.2f,
            blow = (MathF.Sin(man.beat * 2 * MathF.PI * BLOWS) + 1) / 2, wave = MathF.Sin(man.beat * 2 * MathF.PI * WAVES),
            step = man.walking ? MathF.Sin(man.walked * MathF.PI / STRIDE) : 0,
            lean = man.bend ?? work * man.does switch { UpgradeBuilders.Does.Hammer => .2f, UpgradeBuilders.Does.Barrow => .1f, UpgradeBuilders.Does.Lay => .3f, _ => 0 },
        };
        // The hands come last because HandOf reads the chest frame, the lean and the swings set
        // above.
        w.right = HandOf(w, 1, man.holdRight, cam.View(man.gripRight));
        w.left = HandOf(w, -1, man.holdLeft, cam.View(man.gripLeft));
        return w;
    }

    /// <summary>At its work, up for a cheer, or drawn to what it holds.</summary>
    private static Vector2 HandOf(in Worker w, int n, float hold, Vector2 grip)
    {
        float bounce = .05f * MathF.Abs(MathF.Sin(w.man.beat * 2 * MathF.PI * 2.2f));
        // First a blend from the working or resting pose to raised arms by cheer, then a pull
        // toward the grip. Cheering loosens the grip: with hold 1 and cheer .25 the hand goes 75%
        // of the way.
        var at = Vector3.Lerp(w.man.working ? WorkingHand(w, n) : new(.05f, .27f * n, .93f), new(.02f, .34f * n, 1.98f + bounce), w.man.cheer);
        var hand = w.chest.At(at.X + w.lean, at.Y, at.Z - .2f * w.lean);
        return hold > 0 ? Vector2.Lerp(hand, grip, Math.Clamp(hold, 0, 1) * (1 - w.man.cheer)) : hand;
    }

    /// <summary>Ahead, across and up.</summary>
    private static Vector3 WorkingHand(in Worker w, int n)
    {
        float blow = w.blow, waves = MathF.Abs(w.wave), swing = .14f * w.step;
        bool right = n > 0;
        // The guarded Hammer case must stand before the plain one, which would also match it. For
        // the plain one the right hand moves from .46 ahead and .9 up at blow 0 to .36 ahead and
        // 1.36 up at blow 1. What has no case of its own gets the waving pose.
        return w.man.does switch
        {
            UpgradeBuilders.Does.Hammer when w.glazes => right ? new(.46f, .02f + .22f * blow, 1.02f + .3f * waves) : new(.44f, -.2f, .95f),
            UpgradeBuilders.Does.Hammer => right ? new(.36f + .1f * (1 - blow), .17f, .9f + .46f * blow) : new(.44f, -.12f, .84f),
            UpgradeBuilders.Does.Lay => new(.42f, .2f * n, .46f),
            UpgradeBuilders.Does.Fix => right ? new(.3f + .1f * (1 - blow), .17f, 1.4f + .46f * blow) : new(.4f, -.14f, 1.28f),
            UpgradeBuilders.Does.Barrow => new(.3f, .24f * n, .76f),
            UpgradeBuilders.Does.Carry => right ? new(.2f, .23f, 1.5f) : new(swing + .05f, -.27f, .95f),
            UpgradeBuilders.Does.Bear => new(.05f - swing * n, .27f * n, .93f),
            _ => right ? new(.1f, .32f + .14f * w.wave, 1.94f + .06f * waves) : new(.1f, -.25f, .98f),
        };
    }

    private void Legs(in Worker w)
    {
        // The foot higher on the page is the farther one and goes first, so that the near leg
        // covers it. Arms does the same by the shoulders.
        int far = Ankle(w, 1).Y < Ankle(w, -1).Y ? 1 : -1;
        Leg(w, far);
        Leg(w, -far);
    }

    /// <summary>
    /// The feet swing in opposite ways and only the leading one is lifted: at step 1 the right is
    /// .22 ahead and .095 up, the left .22 behind and .06 up.
    /// </summary>
    private static Vector2 Ankle(in Worker w, int n) => w.going.At(.22f * w.step * n, .11f * n, .06f + .035f * MathF.Max(w.step * n, 0));

    private void Leg(in Worker w, int n)
    {
        float U = w.U;
        // The hip turns with the body but the ankle follows the walk, so the legs keep their
        // direction when he looks aside. The knee is pushed the way he walks, which makes it bend
        // forward.
        Vector2 hip = w.hips.At(0, .1f * n, .86f), ankle = Ankle(w, n), ahead = w.going.Flat(w.man.going) * U, knee = (hip + ankle) / 2 + .05f * ahead;
        pen.Limb(knee, ankle, w.Wide(.15f, 1), TROUSERS);
        pen.Limb(hip, knee, w.Wide(.18f, 1.2f), TROUSERS);
        Vector2 heel = ankle - .04f * ahead + new Vector2(0, .04f * U), toe = ankle + .13f * ahead + new Vector2(0, .05f * U), sole = new(0, .035f * U);
        pen.Line(heel, toe, w.Wide(.13f, 1), BOOTS);
        if (w.fine) pen.Line(heel + sole, toe + sole, w.Wide(.04f, .6f), GroundCarePen.Tone(BOOTS, -.4f));
    }

    private void Torso(in Worker w)
    {
        var (hips, lean) = (w.hips, w.lean);
        float round = w.Wide(.2f, 1.4f);
        pen.Solid(TROUSERS, hips.At(0, -.13f, .9f), hips.At(0, .13f, .9f), hips.At(0, .12f, .76f), hips.At(0, -.12f, .76f), round);
        // The upper corners belong to the chest's frame and the lower ones to the hips', so the
        // vest twists when the two face different ways.
        pen.Trunk(VEST, -.14f, w.chest.At(lean + .03f, -.2f, 1.35f - .35f * lean), w.chest.At(lean + .03f, .2f, 1.35f - .35f * lean), hips.At(0, .15f, .9f), hips.At(0, -.15f, .9f), round);
        pen.Line(w.Front(-.2f, 1.03f), w.Front(.2f, 1.03f), w.Wide(.06f, 1), BAND, round: false);
        if (!w.fine) return;
        for (int n = -1; n <= 1; n += 2) pen.Line(w.Front(.1f * n, 1.36f), w.Front(.1f * n, .93f), w.Wide(.05f, .8f), BAND, round: false);
    }

    private void Arms(in Worker w)
    {
        int far = Shoulder(w, 1).Y < Shoulder(w, -1).Y ? 1 : -1;
        Arm(w, far);
        Arm(w, -far);
    }

    private static Vector2 Shoulder(in Worker w, int n) => w.chest.At(w.lean + .03f, .25f * n, 1.31f - .35f * w.lean);

    private void Arm(in Worker w, int n)
    {
        float U = w.U, wide = w.Wide(.13f, 1);
        Vector2 shoulder = Shoulder(w, n), hand = w.Hand(n), outward = w.chest.Flat(new(-w.chest.f.Y, w.chest.f.X)) * n * U;
        // Halfway, pushed out to the arm's own side. The elbow sags when the hand is below the
        // shoulder and rises slightly when it is above, where Y is smaller.
        var elbow = (shoulder + hand) / 2 + .09f * outward + new Vector2(0, (hand.Y < shoulder.Y ? -.02f : .06f) * U);
        pen.Limb(elbow, hand, .9f * wide, SHIRT);
        pen.Limb(shoulder, elbow, wide, SHIRT);
        // Only in the right hand, once he is more than half at work, and before the hand is
        // painted so that the hand covers the handle.
        if (n > 0 && w.work > .5f && (w.Is(UpgradeBuilders.Does.Fix) || w.Is(UpgradeBuilders.Does.Hammer) && !w.glazes)) Hammer(w, hand);
        if (w.fine) pen.Hand(hand, U, .07f, w.skin);
        else pen.Dot(hand, .07f * U, w.skin);
    }

    private void Hammer(in Worker w, Vector2 hand)
    {
        // From 10 degrees below level at blow 0 to 100 degrees, just past upright, at blow 1.
        var (sin, cos) = MathF.SinCos((w.blow * 110 - 10) * MathF.PI / 180);
        var chest = w.chest;
        // An offset on the page, without the frame's own position, so that it can be added to the
        // hand.
        Vector2 Way(float ahead, float up) => chest.At(ahead, 0, up) - chest.at;
        Vector2 end = hand + Way(.3f * cos, .3f * sin), across = Way(-.07f * sin, .07f * cos);
        pen.Line(hand, end, w.Wide(.045f, .8f), TIMBER);
        pen.Line(end - across, end + across, w.Wide(.09f, 1.2f), STEEL);
    }

    private void Head(in Worker w)
    {
        float U = w.U, lean = w.lean;
        var hat = w.Is(UpgradeBuilders.Does.Signal) ? WHITE_HAT : HAT;
        var centre = w.chest.At(1.3f * lean + .03f, 0, 1.62f - .45f * lean);
        var ahead = w.chest.Flat(w.man.chest) * U;
        pen.Head(w.chest, centre, w.chest.At(lean + .03f, 0, 1.37f - .35f * lean), w.skin, HAIR[w.man.index % HAIR.Length]);
        // The hat sits high, or nobody who looks this way would have a face.
        var c = centre + w.chest.Up(.15f);
        // Shifted the way the chest faces, so the hat shows where he looks; the smaller discs over
        // it model the crown.
        pen.Dot(c + new Vector2(.14f * w.man.chest.X, .05f * w.man.chest.Y + .025f) * U, .2f * U, .22f * U * w.chest.E, GroundCarePen.Tone(hat, -.22f));
        Dot(0, .02f, .215f, .247f * w.chest.E, GroundCarePen.Tone(hat, -.12f));
        Dot(0, -.045f, .18f, .165f, hat);
        Dot(.055f, -.02f, .1f, .12f, GroundCarePen.Tone(hat, -.1f));
        Dot(-.06f, -.09f, .06f, .045f, GroundCarePen.Tone(hat, .45f));
        if (w.fine) pen.Line(c - .16f * ahead - new Vector2(0, .1f * U), c + .16f * ahead - new Vector2(0, .06f * U), w.Wide(.04f, .8f), GroundCarePen.Tone(hat, -.14f));

        void Dot(float x, float y, float rx, float ry, Color32 colour) => pen.Dot(c + new Vector2(x, y) * U, rx * U, ry * U, colour);
    }
}
