/*
 * Paints the ride-on roller and its driver from boxes, drums and limbs placed in one Body frame.
 * DrawRigOnGrass lays the shadow, and DrawRig builds the machine over it. As there is no depth
 * test, DrawRig picks one of two opposite orders by whether the rig faces down or up the page, and
 * the parts sort their own near and far sides through o.Near. The driver borrows the sleeve, cap
 * and head painting of the walking men.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// The roller with a seat, and its driver. Sizes are in figure units.
public sealed partial class StadiumGroundCare
{
    private void DrawRigOnGrass(Frame cam, in GroundCare.Rig rig)
    {
        var o = RigBody(cam, rig);
        var by = new Vector2(.14f, .1f) * o.U;
        pen.alpha = rig.see;
        // The shadow is the machine's outline at height 0, moved aside by a fixed share of its
        // size.
        pen.Fill(o.At(1.11f, -.59f, 0) + by, o.At(1.11f, .59f, 0) + by, o.At(-1.11f, .59f, 0) + by, o.At(-1.11f, -.59f, 0) + by, GroundCarePen.Fade(SHADE, .26f));
        pen.alpha = 1;
    }

    /// <summary>
    /// Both passes take their frame from here, so the shadow and the machine cannot drift apart.
    /// </summary>
    private static Body RigBody(Frame cam, in GroundCare.Rig rig) => new(OnPage(cam, rig.at), rig.facing, Unit(cam), GroundCare.E, GroundCare.C);

    private void DrawRig(Frame cam, in GroundCare.Rig rig, GroundCare.Tip? lifting)
    {
        var o = RigBody(cam, rig);
        pen.alpha = rig.see;
        Drum(o, -GroundCare.RIG_DRUM_AT, rig.rolled);
        Block(o, -1.08f, .34f, .54f, .66f, .74f, RED, .06f);
        Block(o, -.92f, -.4f, .3f, .74f, .86f, SEAT, .1f);
        // Facing down the page, the front drum is nearest and goes last; facing up, the back of
        // the seat does. Rear drum, base and seat are painted before either order, so the rest may
        // cover them.
        if (o.f.Y >= 0)
        {
            SeatBack(o);
            Driver(o, rig.reverse, lifting ?? default);
            SteeringWheel(o);
            Bonnet(o);
            Front(o, rig.rolled);
        }
        else
        {
            Front(o, rig.rolled);
            Bonnet(o);
            SteeringWheel(o);
            Driver(o, rig.reverse, lifting ?? default);
            SeatBack(o);
        }
        pen.alpha = 1;
    }

    /// <summary>A box from a0 to a1 ahead, w to both sides, h0 to h1 up: only the sides that are seen.</summary>
    private void Block(Body o, float a0, float a1, float w, float h0, float h1, Color32 colour, float top)
    {
        // Of the two ends only the one towards the viewer is painted: a1 when the rig faces down
        // the page, a0 when it faces up.
        float end = o.f.Y >= 0 ? a1 : a0, near = o.Near * w;
        // A side seen almost edge-on would be a sliver, so below .05 it is left out. The top needs
        // no such test, as the view is from above.
        if (MathF.Abs(o.f.Y) > .05f) pen.Face(o.At(end, -w, h0), o.At(end, w, h0), o.At(end, w, h1), o.At(end, -w, h1), GroundCarePen.Tone(colour, -.26f));
        if (MathF.Abs(o.f.X) > .05f) pen.Face(o.At(a0, near, h0), o.At(a1, near, h0), o.At(a1, near, h1), o.At(a0, near, h1), GroundCarePen.Tone(colour, -.13f));
        pen.Face(o.At(a0, -w, h1), o.At(a1, -w, h1), o.At(a1, w, h1), o.At(a0, w, h1), GroundCarePen.Tone(colour, top));
    }

    /// <summary>
    /// The centre is raised by the radius, so the drum touches the grass. Distance rolled over
    /// radius, both in metres, is the turn in radians: rolling one radius turns it by 1.
    /// </summary>
    private void Drum(Body o, float ahead, float rolled) =>
        PaintDrum(o with { at = o.At(ahead, 0, GroundCare.RIG_DRUM_R) }, GroundCare.RIG_DRUM_R, GroundCare.RIG_DRUM_HALF, -rolled / (GroundCare.RIG_DRUM_R * GroundCare.TALL));

    private void SeatBack(Body o) => Block(o, -1.02f, -.9f, .3f, .86f, 1.28f, SEAT, .1f);

    private void Bonnet(Body o)
    {
        float U = o.U;
        Block(o, -.08f, .34f, .36f, .74f, 1.04f, RED, .14f);
        // Grille and lamps sit on the bonnet's front at .34 ahead, so they are painted only when
        // Block has painted that end, by the same limit of .05.
        if (U >= GroundCarePen.FINE && o.f.Y > .05f)
        {
            for (int i = 0; i < 3; i++) pen.Line(o.At(.34f, -.2f, .82f + .07f * i), o.At(.34f, .2f, .82f + .07f * i), MathF.Max(.6f, .025f * U), GroundCarePen.Tone(RED, -.45f), round: false);
            for (int s = -1; s <= 1; s += 2) pen.Dot(o.At(.34f, .29f * s, .9f), .04f * U, LAMP);
        }
        pen.Line(o.At(.14f, .2f, 1.04f), o.At(.14f, .2f, 1.32f), MathF.Max(.8f, .05f * U), WHEEL);
        pen.Dot(o.At(.14f, .2f, 1.32f), .035f * U, .025f * U, GroundCarePen.Tone(SEAT, .3f));
    }

    private void Front(Body o, float rolled)
    {
        // Far arm, drum, near arm: the drum hides the first and is crossed by the second.
        Arm(-o.Near);
        Drum(o, GroundCare.RIG_DRUM_AT, rolled);
        Arm(o.Near);

        void Arm(int e) => pen.Line(o.At(.3f, .51f * e, .7f), o.At(.7f, .54f * e, .36f), MathF.Max(1, .07f * o.U), GroundCarePen.Tone(RED, -.2f));
    }

    private void SteeringWheel(Body o)
    {
        float U = o.U;
        pen.Line(o.At(-.1f, 0, .74f), o.At(-.2f, 0, 1.12f), MathF.Max(.8f, .045f * U), WHEEL);
        pen.Ring(o.At(-.22f, 0, 1.15f), .15f * U * (.45f + .55f * MathF.Abs(o.f.X)), .11f * U, MathF.Max(.8f, .04f * U), WHEEL);
    }

    private void Driver(Body o, bool reverse, GroundCare.Tip greets)
    {
        float U = o.U;
        bool away = o.f.Y < -.2f;
        int near = o.Near;
        Vector2 head = o.At(-.6f, 0, 1.68f), cap = o.At(-.6f, GroundCare.TIP_OUT, 1.68f + GroundCare.TIP_HIGH) + new Vector2(greets.wave * U, 0);
        // Facing the viewer, his limbs lie in front of his body; facing away, the body is painted
        // after them instead.
        if (!away) DriversBody(o, away);
        // Both loops begin at -near, the far side, and flip the sign once, so the near limb covers
        // the far one.
        for (int i = 0, e = -near; i < 2; i++, e = -e) DriversLeg(o, e);
        for (int i = 0, e = -near; i < 2; i++, e = -e)
        {
            Vector2 shoulder = o.At(-.6f, .24f * e, 1.42f), elbow = o.At(-.42f, .28f * e, 1.22f), hand = o.At(-.24f, .12f * e, 1.16f);
            // Only the right hand leaves the wheel for the cap. Its elbow slides to the middle
            // between shoulder and hand as look grows, or the arm would stay bent for steering.
            if (e > 0)
            {
                hand = ToTheCap(hand, head, cap, greets, U);
                elbow = Vector2.Lerp(elbow, (shoulder + hand) / 2, greets.look);
            }
            SleevedArm(shoulder, elbow, hand, U, .66f, .065f, SKIN);
        }
        if (away) DriversBody(o, away);
        // In reverse he looks back over his right shoulder.
        var look = reverse ? GroundCare.Unit(new Vector2(-.8f, .6f) * o.f.X + new Vector2(-.6f, -.8f) * o.f.Y) : o.f;
        // With the rig facing (1, 0) in reverse, look is (-.8, .6): backwards and down the page,
        // which is his right. A greeting then turns the head from there to the viewer.
        PaintHead(o.Facing(GroundCare.TurnedToViewer(look, greets.look)), head, o.At(-.6f, 0, 1.44f), SKIN, HAIR, greets.lift, cap);
    }

    private void DriversLeg(Body o, int e)
    {
        float U = o.U;
        Vector2 hip = o.At(-.6f, .1f * e, .96f), knee = o.At(-.3f, .13f * e, 1.02f), ankle = o.At(-.16f, .13f * e, .82f), toe = o.At(-.05f, .13f * e, .79f);
        pen.Limb(knee, ankle, MathF.Max(1, .13f * U), SKIN);
        pen.Limb(Vector2.Lerp(knee, ankle, .7f), ankle, MathF.Max(1, .14f * U), SOCKS, -.1f);
        pen.Line(ankle, toe, MathF.Max(1, .11f * U), TRAINERS);
        // The shorts come after the shin and cover the thigh; the bare knee is then dotted on top.
        pen.Limb(hip, knee, MathF.Max(1.2f, .19f * U), SHORTS);
        pen.Dot(knee, .07f * U, SKIN);
    }

    private void DriversBody(Body o, bool away)
    {
        float U = o.U, round = MathF.Max(1.4f, .2f * U);
        pen.Solid(SHORTS, o.At(-.66f, -.14f, 1), o.At(-.66f, .14f, 1), o.At(-.6f, .14f, .9f), o.At(-.6f, -.14f, .9f), round);
        pen.Trunk(TEAL, -.13f, o.At(-.6f, -.19f, 1.42f), o.At(-.6f, .19f, 1.42f), o.At(-.66f, .15f, .96f), o.At(-.66f, -.15f, .96f), round);
        // A small figure needs no collar, stripe or badge; from behind, only the collar is left to
        // see.
        if (U < GroundCarePen.FINE) return;
        if (away) { pen.Line(o.At(-.66f, -.09f, 1.46f), o.At(-.66f, .09f, 1.46f), MathF.Max(.8f, .05f * U), COLLAR); return; }
        for (int e = -1; e <= 1; e += 2) pen.Line(o.At(-.54f, .1f * e, 1.48f), o.At(-.5f, .02f * e, 1.35f), MathF.Max(.8f, .055f * U), COLLAR);
        pen.Line(o.At(-.5f, -.2f, 1.18f), o.At(-.5f, .2f, 1.18f), MathF.Max(.8f, .045f * U), GroundCarePen.Tone(TEAL, .55f), round: false);
        pen.Dot(o.At(-.5f, -.11f, 1.26f), .028f * U, BADGE);
    }
}
