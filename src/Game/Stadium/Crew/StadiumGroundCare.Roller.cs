/*
 * Paints what a walking groundsman works with. Water draws the hose's fan from nozzle to landing
 * place, from arcs that Arc writes into the pen's two shared point buffers. PushedRoller draws
 * drum and handle, ordered by which way he pushes. Hash supplies repeatable scatter for the drops,
 * here and for the sprinklers.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// What a walking groundsman moves: water, and the roller that he pushes.
public sealed partial class StadiumGroundCare
{
    private void Water(Frame cam, in Walker w, float t)
    {
        float wet = w.man.wet, U = w.U, metre = cam.s * GroundCare.PER_METRE;
        if (wet <= 0) return;
        var land = OnPage(cam, w.man.land);
        // The water fans out to both sides of where he aims.
        var aside = w.going.Flat(new Vector2(-w.man.aim.Y, w.man.aim.X)) * GroundCare.SPREAD * metre;
        // A zero vector has no direction to normalise, so the nozzle's width then runs straight
        // across the page.
        var dir = aside == default ? new(1, 0) : GroundCare.Unit(aside);
        var mouth = dir * w.Wide(2, .16f) / 2;
        // Band fills the space between pen.points and pen.other, so both edges must be written
        // with the same count before it; afterwards pen.points is free for the ribbons.
        int count = Arc(pen.points, w.tip - mouth, land - aside, U);
        Arc(pen.other, w.tip + mouth, land + aside, U);
        pen.Band(count, GroundCarePen.Fade(WATER, .26f * wet));
        for (int i = 0; i < 4; i++)
        {
            float f = i switch { 0 => -1, 1 => -.5f, 2 => .5f, _ => 1 };
            pen.Ribbon(Arc(pen.points, w.tip + mouth * f, land + aside * f, U), w.Wide(1.4f, .13f), GroundCarePen.Fade(WATER, .2f * wet));
        }
        pen.Ribbon(Arc(pen.points, w.tip, land, U), w.Wide(2, .17f), GroundCarePen.Fade(WATER, .72f * wet));
        pen.Cloud(land, MathF.Max(2, GroundCare.WET_R * metre), MathF.Max(1.2f, GroundCare.WET_R * metre * GroundCare.E), GroundCarePen.Fade(WATER, .34f * wet));
        // The drops change ten times a second: at t = 2.34 k is 23, and the same k gives the same
        // places however often the page is painted.
        int k = (int)(t * 10);
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(2 * MathF.PI * Hash(k + 7, i));
            pen.Dot(land + 3.7f * metre * Hash(k, i) * new Vector2(cos, GroundCare.E * sin), MathF.Max(.5f, .3f * metre), GroundCarePen.Fade(WATER, wet * (.35f + .4f * Hash(k + 3, i))));
        }
    }

    private static int Arc(Vector2[] into, Vector2 from, Vector2 to, float U)
    {
        const int POINTS = 7;
        for (int i = 0; i < POINTS; i++)
        {
            float k = i / (POINTS - 1f);
            // 4k(1 - k) is 0 at both ends and 1 in the middle, so the arc starts and lands exactly
            // on the given points and rises most at the fourth of seven.
            into[i] = Vector2.Lerp(from, to, k) - new Vector2(0, 4 * k * (1 - k) * .3f * U * GroundCare.C);
        }
        return POINTS;
    }

    private void PushedRoller(Frame cam, in Walker w)
    {
        var drum = new Body(OnPage(cam, w.man.drum), w.man.aim, w.U, GroundCare.E, GroundCare.C);
        // The frame moves up to the axle, and Handle relies on that: its shafts start at height 0
        // of this frame.
        drum = drum with { at = drum.at + drum.Up(GroundCare.DRUM_R) };
        // The handle lies on the man's side of the drum; when he pushes down the page that is the
        // far side, so it goes first.
        if (w.man.aim.Y >= 0) Handle(w, drum);
        PaintDrum(drum, GroundCare.DRUM_R, GroundCare.DRUM_HALF, -w.man.rolled / (GroundCare.TALL * GroundCare.DRUM_R));
        if (w.man.aim.Y < 0) Handle(w, drum);
    }

    private void Handle(in Walker w, Body drum)
    {
        float wide = w.Wide(1, .055f);
        for (int s = -1; s <= 1; s += 2) pen.Line(drum.At(0, GroundCare.DRUM_HALF * s, 0), w.Bar(BAR * s), wide, RED);
        pen.Line(w.Bar(-BAR), w.Bar(BAR), wide, RED);
        var lit = new Vector2(-.2f, -.25f) * wide;
        if (w.fine) pen.Line(w.Bar(-BAR) + lit, w.Bar(BAR) + lit, .3f * wide, GroundCarePen.Tone(RED, .35f));
    }

    /// <summary>0..1, scattered, and the same for the same numbers.</summary>
    public static float Hash(float a, float b)
    {
        // Keeps the fraction of a large sine value. Floor rounds down, so a negative value stays
        // in range too: -.3 gives .7.
        double x = Math.Sin(a * 127.1 + b * 311.7) * 43758.5453;
        return (float)(x - Math.Floor(x));
    }
}
