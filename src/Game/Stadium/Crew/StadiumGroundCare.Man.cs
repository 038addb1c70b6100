/*
 * Paints one walking groundsman in two passes. DrawManOnGrass lays his shadows and hose, and
 * DrawMan later puts the figure on top. DrawMan has Stand work out a Walker once, and the part
 * painters for legs, torso, arms and head only read it, so they agree on frames and joints.
 * Nothing sorts by depth: whatever is painted later covers what came earlier, so the order of
 * calls is the depth order. Both passes set the shared pen's alpha to the man's visibility and put
 * it back to 1 at the end.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// A walking groundsman, with his hose or behind his roller. Sizes are in figure units: a man is 1.9 high.
public sealed partial class StadiumGroundCare
{
    /// <summary>
    /// STRIDE and LEAN are lengths in figure units, and BAR is half the width of the roller's
    /// handle, since it is used to both sides.
    /// </summary>
    private const float STRIDE = .75f, LEAN = .1f, BAR = .27f;

    /// <summary>What all parts of one man need to know.</summary>
    private struct Walker
    {
        public GroundCare.Man man;
        public GroundCare.Tip greets;
        public Color32 skin, hair;

        /// <summary>His frames: where he walks, where his body faces, and between the two.</summary>
        public Body going, chest, hips;

        /// <summary>
        /// How far ahead his shoulders hang, in figure units, is 0 unless he pushes. The other two
        /// are page units, already scaled by the camera.
        /// </summary>
        public float lean, hoseWide, coil;

        /// <summary>-1..1: which foot is ahead, and how far.</summary>
        public float step;

        /// <summary>The hand that leads the hose, and the one that raises the cap: 1 right, -1 left.</summary>
        public int lead, capSide;

        /// <summary>
        /// These choose the drawing: whether he is big enough for small details, whether his back
        /// is to the viewer, and whether he coils the hose.
        /// </summary>
        public bool fine, away, winding;

        /// <summary>Points of the page; the last is the raised cap's place.</summary>
        public Vector2 hand, tip, head, cap;

        public readonly float U => chest.U;
        public readonly float Wide(float least, float share) => MathF.Max(least, share * chest.U);
        /// <summary>
        /// The handle stays .44 ahead of his shoulders and .98 up, so his hands and the roller's
        /// shafts meet at the same points.
        /// </summary>
        public readonly Vector2 Bar(float x) => chest.At(lean + .44f, x, .98f);

        /// <summary>A point of the shirt's front.</summary>
        public readonly Vector2 Front(float x, float y) => chest.At(.1f + (y - .9f) * lean / .43f, x, y - .3f * lean * (y - .9f) / .43f);
    }

    /// <summary>
    /// Page units to one figure unit: TALL turns figure units into metres, PER_METRE metres into
    /// picture units, and cam.s those into page units.
    /// </summary>
    private static float Unit(Frame cam) => cam.s * GroundCare.PER_METRE * GroundCare.TALL;

    private static Vector2 OnPage(Frame cam, Vector2 metres) => cam.View(GroundCare.Spot(metres));

    /// <summary>What lies on the grass: shadows, and the hose from the gate to his feet.</summary>
    private void DrawManOnGrass(Frame cam, in GroundCare.Man man)
    {
        var body = new Body(OnPage(cam, man.at), man.going, Unit(cam), GroundCare.E, GroundCare.C);
        pen.alpha = man.see;
        // Whoever pushes the roller has no hose, but his drum gets a shadow of its own below.
        if (!man.pushing)
        {
            float wide = MathF.Max(1, .07f * body.U);
            pen.Stroke(HoseTo(cam, man, default), wide, HOSE);
            // The path is built again for the thin second stroke, moved up and left by .18 of the
            // width, because the shift is in page units and the points are overwritten.
            if (body.U >= GroundCarePen.FINE) pen.Stroke(HoseTo(cam, man, new(-.18f * wide)), .3f * wide, GroundCarePen.Tone(HOSE, .4f));
        }
        pen.Shadow(OnPage(cam, man.at + new Vector2(.12f, .1f) * GroundCare.TALL), body, .38f, GroundCarePen.Fade(SHADE, .26f));
        if (man.pushing) pen.Shadow(OnPage(cam, man.drum + new Vector2(.1f, .08f) * GroundCare.TALL), body, .5f, GroundCarePen.Fade(SHADE, .26f));
        pen.alpha = 1;
    }

    /// <summary>
    /// Fills pen.points with the corners he has already passed and then his own place, and returns
    /// how many points count. HOSE_LENGTHS must rise and run parallel to HOSE_WAY, as the loop
    /// stops at the first length not below man.u. With lengths 0, 4 and 9 and u at 5, two corners
    /// and his place make 3. The buffer is shared, so draw the result before filling it again.
    /// </summary>
    private int HoseTo(Frame cam, in GroundCare.Man man, Vector2 by)
    {
        int count = 0;
        for (int i = 0; i < GroundCare.HOSE_WAY.Length && GroundCare.HOSE_LENGTHS[i] < man.u; i++) pen.points[count++] = OnPage(cam, GroundCare.HOSE_WAY[i]) + by;
        pen.points[count++] = OnPage(cam, man.at) + by;
        return count;
    }

    private void DrawMan(Frame cam, in GroundCare.Man man, float t, Color32 skin, Color32 hair, GroundCare.Tip? lifting)
    {
        var w = Stand(cam, man, skin, hair, lifting);
        pen.alpha = man.see;
        // Aiming up the page puts the roller beyond him, so it is painted before him; otherwise it
        // comes last and covers him.
        if (man.pushing && man.aim.Y < 0) PushedRoller(cam, w);
        // Seen from behind, his arms and the water are on the far side of his body and must be
        // painted first, or they would lie over his back.
        if (w.away) { Water(cam, w, t); Arms(w); Legs(w); Torso(w); HeadAndCap(w); }
        else { Legs(w); Torso(w); Arms(w); HeadAndCap(w); Water(cam, w, t); }
        if (man.pushing && man.aim.Y >= 0) PushedRoller(cam, w);
        pen.alpha = 1;
    }

    private static Walker Stand(Frame cam, in GroundCare.Man man, Color32 skin, Color32 hair, GroundCare.Tip? lifting)
    {
        var pose = GroundCare.PoseOf(man);
        // Pushing or watering he faces what he works at, even when his feet go another way;
        // otherwise he faces where he walks.
        var facing = man.pushing || man.phase == GroundCare.Phase.Watering ? man.aim : man.going;
        // The sum of two unit directions points halfway: (1, 0) and (0, 1) give (1, 1), shortened
        // to about (.71, .71). Opposite directions nearly cancel out, and so small a sum is passed
        // on without being normalised.
        var between = man.going + facing;
        var going = new Body(cam.View(pose.feet), man.going, Unit(cam), GroundCare.E, GroundCare.C);
        // The step comes from the distance walked and not from time, so his feet rest when he
        // does. At u = .375 * TALL the sine is 1 and the right foot is farthest ahead; at 1.125 *
        // TALL it is -1 and the left one is. No greeting becomes a default Tip, whose zeros leave
        // hand and cap alone.
        var w = new Walker
        {
            man = man, skin = skin, hair = hair, greets = lifting ?? default, fine = going.U >= GroundCarePen.FINE,
            going = going, chest = going.Facing(facing), hips = going.Facing(between.LengthSquared() > 1e-8f ? GroundCare.Unit(between) : between),
            lean = man.pushing ? LEAN : 0, away = facing.Y < -.2f, winding = man.phase == GroundCare.Phase.RollingUp && !man.pushing,
            step = MathF.Sin(man.u * MathF.PI / (STRIDE * GroundCare.TALL)), hoseWide = MathF.Max(1, .07f * going.U), coil = pose.coil * cam.s,
            lead = GroundCarePen.Cross(default, facing, man.aim) >= 0 ? 1 : -1, hand = cam.View(pose.hand), tip = cam.View(pose.tip),
        };
        // The cap goes to the hand that does not lead the hose; when winding or pushing, both
        // hands are alike and the right one takes it.
        w.capSide = w.winding || man.pushing ? 1 : -w.lead;
        // Leaning carries the head forward and a little down: upright it is .03 ahead and 1.6 up,
        // with a lean of .1 it is .17 ahead and 1.55 up.
        w.head = w.chest.At(.03f + 1.4f * w.lean, 0, 1.6f - .5f * w.lean);
        w.cap = w.chest.At(w.lean + .03f, GroundCare.TIP_OUT * w.capSide, 1.6f + GroundCare.TIP_HIGH) + new Vector2(w.greets.wave * w.U, 0);
        return w;
    }

    private void Legs(in Walker w)
    {
        // With y down, the ankle with the smaller Y is the farther one, and its leg is painted
        // first so that the near leg covers it.
        int far = Ankle(w, 1).Y < Ankle(w, -1).Y ? 1 : -1;
        Leg(w, far);
        Leg(w, -far);
    }

    /// <summary>
    /// The two feet swing opposite ways, and only the one ahead is lifted. At step 1 the right
    /// ankle is .22 ahead and .085 up, the left .22 behind and .05 up.
    /// </summary>
    private static Vector2 Ankle(in Walker w, int s) => w.going.At(.22f * w.step * s, .11f * s, .05f + .035f * MathF.Max(0, w.step * s));

    private void Leg(in Walker w, int s)
    {
        float U = w.U;
        // The hip follows the hips' frame but the ankle the walking frame, so a man who looks
        // aside still steps along his way. The knee is their middle, pushed forward a little to
        // bend the leg.
        Vector2 hip = w.hips.At(0, .1f * s, .84f), ankle = Ankle(w, s), ahead = w.going.Flat(w.man.going), knee = (hip + ankle) / 2 + .05f * U * ahead;
        pen.Limb(knee, ankle, w.Wide(1, .135f), w.skin);
        pen.Limb(Vector2.Lerp(knee, ankle, .72f), ankle, w.Wide(1, .145f), SOCKS, -.1f);
        pen.Limb(hip, knee, w.Wide(1, .15f), w.skin);
        pen.Limb(hip, Vector2.Lerp(hip, knee, .86f), w.Wide(1.2f, .2f), SHORTS);
        // The hem straddles the end of the shorts at .86 of the thigh, so it has to come after
        // them.
        if (w.fine) pen.Line(Vector2.Lerp(hip, knee, .84f), Vector2.Lerp(hip, knee, .88f), w.Wide(1.2f, .205f), GroundCarePen.Tone(SHORTS, -.16f), round: false);
        // Made a unit vector again after flattening, so the shoe keeps one length on the page
        // whichever way he walks.
        var way = GroundCare.Unit(ahead) * U;
        Vector2 heel = ankle - .04f * way - w.going.Up(.04f), toe = ankle + .12f * way - w.going.Up(.05f), down = new(0, .02f * U);
        // The sole is the same line set lower and painted first; the shoe then leaves only its
        // lower edge showing.
        pen.Line(heel + down, toe + down, w.Wide(1, .12f), GroundCarePen.Tone(TRAINERS, -.3f));
        pen.Line(heel, toe, w.Wide(1, .11f), TRAINERS);
    }

    private void Torso(in Walker w)
    {
        float round = w.Wide(1.4f, .2f), lean = w.lean;
        var (chest, hips) = (w.chest, w.hips);
        pen.Solid(SHORTS, hips.At(0, -.13f, .9f), hips.At(0, .13f, .9f), hips.At(0, .12f, .74f), hips.At(0, -.12f, .74f), round);
        // The upper corners follow the chest and the lower ones the hips, which twists the shirt
        // when the two face different ways. It covers the top of the shorts.
        pen.Trunk(TEAL, -.13f, chest.At(lean + .03f, -.19f, 1.33f - .3f * lean), chest.At(lean + .03f, .19f, 1.33f - .3f * lean), hips.At(0, .14f, .9f), hips.At(0, -.14f, .9f), round);
        if (!w.fine) return;
        if (w.away) { pen.Line(chest.At(lean - .04f, -.09f, 1.38f - .3f * lean), chest.At(lean - .04f, .09f, 1.38f - .3f * lean), w.Wide(.8f, .05f), COLLAR); return; }
        for (int s = -1; s <= 1; s += 2) pen.Line(chest.At(lean + .04f, .1f * s, 1.4f - .3f * lean), w.Front(.02f * s, 1.27f), w.Wide(.8f, .055f), COLLAR);
        pen.Line(w.Front(0, 1.3f), w.Front(0, 1.16f), w.Wide(.6f, .02f), GroundCarePen.Tone(TEAL, -.2f));
        pen.Dot(w.Front(0, 1.2f), .016f * w.U, GroundCarePen.Tone(TEAL, -.35f));
        pen.Line(w.Front(-.2f, 1.1f), w.Front(.2f, 1.1f), w.Wide(.8f, .045f), GroundCarePen.Tone(TEAL, .55f), round: false);
        pen.Dot(w.Front(-.11f, 1.18f), .028f * w.U, BADGE);
    }

    private void Arms(in Walker w)
    {
        // Joins the hose on the grass to his grip; painted before the arms so that the hands close
        // over it.
        if (!w.man.pushing) pen.Line(w.going.at, w.hand, w.hoseWide, HOSE);
        int far = Shoulder(w, 1).Y < Shoulder(w, -1).Y ? 1 : -1;
        Arm(w, far);
        Arm(w, -far);
        if (w.man.pushing) return;
        if (!w.winding)
        {
            pen.Line(w.hand, w.tip, w.Wide(1, .1f), NOZZLE);
            pen.Dot(w.tip, w.Wide(.7f, .05f), BRASS);
            return;
        }
        // The coil is two rings, the inner at .6 of the outer, and both grow with w.coil as more
        // hose is wound up.
        float r = w.coil / 2, wide = w.hoseWide;
        pen.Ring(w.hand, r, .8f * r, wide, HOSE);
        pen.Ring(w.hand, .6f * r, .48f * r, wide, HOSE);
        if (w.fine) pen.Ring(w.hand - new Vector2(.2f * wide), r, .8f * r, .3f * wide, GroundCarePen.Tone(HOSE, .4f));
    }

    private static Vector2 Shoulder(in Walker w, int s) => w.chest.At(w.lean + .03f, .24f * s, 1.3f - .3f * w.lean);

    private void Arm(in Walker w, int s)
    {
        // Outward is his facing turned a quarter and flipped by s, so each elbow bends away from
        // the body, and also a little down the page.
        Vector2 shoulder = Shoulder(w, s), hand = Holds(w, s), outward = w.chest.Flat(new(-w.chest.f.Y, w.chest.f.X)) * s;
        SleevedArm(shoulder, (shoulder + hand) / 2 + w.U * (.1f * outward + new Vector2(0, .06f)), hand, w.U, .62f, .068f, w.skin);
    }

    /// <summary>
    /// Also used for the driver. Each layer hides the joint of the one before: forearm, upper arm,
    /// sleeve, then the hand on top. The sleeve is a share of the upper arm, so .62 puts its hem
    /// from .58 to .64.
    /// </summary>
    private void SleevedArm(Vector2 shoulder, Vector2 elbow, Vector2 hand, float U, float sleeve, float fist, Color32 skin)
    {
        float wide = MathF.Max(1, .125f * U);
        pen.Limb(elbow, hand, .9f * wide, skin);
        pen.Limb(shoulder, elbow, wide, skin);
        pen.Limb(shoulder, Vector2.Lerp(shoulder, elbow, sleeve), 1.15f * wide, TEAL);
        if (U >= GroundCarePen.FINE) pen.Line(Vector2.Lerp(shoulder, elbow, sleeve - .04f), Vector2.Lerp(shoulder, elbow, sleeve + .02f), 1.18f * wide, GroundCarePen.Tone(TEAL, -.2f), round: false);
        pen.Hand(hand, U, fist, skin);
    }

    /// <summary>Where a hand is: on the roller's bar, at the hose, or on its way to the cap and up with it.</summary>
    private static Vector2 Holds(in Walker w, int s)
    {
        // On the bar the hands are .19 out, within its half width of .27. At the coil they hold
        // its two sides. With the hose, the other hand sits a fifth of the way from the leading
        // hand to his feet, which is on the line that Arms draws.
        var at = w.man.pushing ? w.Bar(.19f * s) : w.winding ? w.hand + new Vector2(.4f * w.coil * s, 0) : s == w.lead ? w.hand : Vector2.Lerp(w.hand, w.going.at, .2f);
        return s == w.capSide ? ToTheCap(at, w.head, w.cap, w.greets, w.U) : at;
    }

    private static Vector2 ToTheCap(Vector2 hand, Vector2 head, Vector2 cap, GroundCare.Tip greets, float U)
    {
        var brim = new Vector2(head.X + .35f * (cap.X - head.X), head.Y - .06f * U);
        // Two moves in a row: look brings the hand to the brim, then lift takes it from there to
        // just below the raised cap. With both 0 the hand stays; with lift 1 it is at the cap
        // whatever look is.
        return Vector2.Lerp(Vector2.Lerp(hand, brim, greets.look), cap + new Vector2(0, .1f * U), greets.lift);
    }

    private void HeadAndCap(in Walker w) =>
        PaintHead(w.chest.Facing(GroundCare.TurnedToViewer(w.man.aim, w.greets.look)), w.head, w.chest.At(w.lean + .03f, 0, 1.36f - .3f * w.lean), w.skin, w.hair, w.greets.lift, w.cap);
}
