/*
 * Paints heads with caps and roller drums as stacked pen shapes, where each later call covers the
 * earlier ones. Both methods take scale, heading and projection from a Body, and leave out small
 * details while its unit is below GroundCarePen.FINE. PaintHead lets the pen draw neck, hair and
 * face, then adds the cap, seated or lifted. PaintDrum works in the pen's shared point buffer,
 * which other pen calls overwrite, so points must be set just before they are used.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// Heads with their caps, and the drums of all rollers.
public sealed partial class StadiumGroundCare
{
    /// <summary>
    /// Both rims together take 2 * 20 = 40 of the pen's 64 points, so RIM can't go above 32.
    /// </summary>
    private const int DRUM_LINES = 6, RIM = 20;

    /// <param name="look">Faces where he looks.</param>
    /// <param name="doff">How far the cap is on its way to its raised place, 0..1.</param>
    private void PaintHead(Body look, Vector2 centre, Vector2 neck, Color32 skin, Color32 hair, float doff, Vector2 cap)
    {
        float U = look.U;
        bool fine = U >= GroundCarePen.FINE;
        var ahead = look.Flat(look.f) * U;
        pen.Head(look, centre, neck, skin, hair);
        var c = centre - .02f * ahead + look.Up(.105f);
        if (doff > .03f)
        {
            // Hair goes where the cap sat, before c moves. Dot reads c at each call, so the same
            // helper then paints the cap at its new place.
            Dot(0, .015f, .17f, .17f * look.E * 1.2f, hair);
            if (fine) Dot(-.04f, -.02f, .07f, .045f, GroundCarePen.Tone(hair, .16f));
            c = Vector2.Lerp(c, cap, doff);
        }
        // The peak points up a little, or nobody who looks this way would have a face.
        var peak = new Vector2(look.f.X, look.f.Y * .3f) * U;
        // For f.Y = 1 the peak shifts .21 * .3 = .063 units down, not .21.
        pen.Dot(c + .21f * peak + new Vector2(0, .035f * U), .14f * U, .14f * U * look.E * 1.05f, GroundCarePen.Tone(TEAL, -.24f));
        if (fine) pen.Dot(c + .197f * peak + new Vector2(0, .025f * U), .115f * U, .115f * U * look.E, GroundCarePen.Tone(TEAL, -.14f));
        Dot(0, 0, .19f, .19f * look.E * 1.25f, TEAL);
        Dot(.05f, .025f, .12f, .12f * look.E * 1.25f, GroundCarePen.Tone(TEAL, -.11f));
        Dot(-.05f, -.04f, .07f, .05f, GroundCarePen.Tone(TEAL, .2f));
        if (!fine) return;
        Dot(0, -.03f, .024f, .02f, GroundCarePen.Tone(TEAL, .45f));
        pen.Line(c - new Vector2(0, .03f * U), c + .17f * ahead + new Vector2(0, .02f * U), MathF.Max(.5f, .012f * U), GroundCarePen.Tone(TEAL, -.2f));
        // The same limit as for the face in pen.Head: badge and face vanish together as he turns
        // away.
        if (look.f.Y > -.15f) pen.Dot(c + .1f * ahead + new Vector2(0, .03f * U), .04f * U, .032f * U, COLLAR);

        void Dot(float x, float y, float rx, float ry, Color32 colour) => pen.Dot(c + new Vector2(x, y) * U, rx * U, ry * U, colour);
    }

    /// <param name="body">Stands in the drum's middle and faces the way it rolls.</param>
    /// <param name="turned">Radians.</param>
    private void PaintDrum(Body body, float r, float half, float turned)
    {
        var (U, aim, fine) = (body.U, body.f, body.U >= GroundCarePen.FINE);
        Vector2 End(int side) => body.At(0, half * side, 0);
        Vector2 Rim(Vector2 end, float angle) { var (sin, cos) = MathF.SinCos(angle); return end + body.At(r * cos, 0, r * sin) - body.at; }

        for (int i = 0; i < RIM; i++) (pen.points[i], pen.points[RIM + i]) = (Rim(End(-1), i * 2 * MathF.PI / RIM), Rim(End(1), i * 2 * MathF.PI / RIM));
        // The hull of both rims is the drum's silhouette at any heading.
        pen.Fill(pen.Hull(2 * RIM), IRON);
        Along(.58f * MathF.PI, MathF.Max(.8f, .13f * U), GroundCarePen.Tone(IRON, .3f));
        if (fine)
            for (int k = 0; k < DRUM_LINES; k++)
            {
                float angle = 2 * MathF.PI * k / DRUM_LINES + turned;
                var (sin, cos) = MathF.SinCos(angle);
                // Skips lines on the side turned from view: with aim.Y 0, all those with sin at or
                // below 0.
                if (body.E * sin + body.C * aim.Y * cos > .15f) Along(angle, MathF.Max(.5f, .022f * U), GroundCarePen.Tone(IRON, -.22f));
            }
        float side = MathF.Abs(aim.X);
        if (side <= .08f) return;
        var near = End(aim.X > 0 ? 1 : -1);
        // Set anew, since Hull and the straight-ended lines of Along have overwritten the points.
        for (int i = 0; i < RIM; i++) pen.points[i] = Rim(near, i * 2 * MathF.PI / RIM);
        pen.Fill(RIM, DRUM_END);
        if (fine)
        {
            // Stroke doesn't close its line, so the first point is repeated.
            pen.points[RIM] = pen.points[0];
            pen.Stroke(RIM + 1, MathF.Max(.6f, .03f * U), GroundCarePen.Tone(IRON, .2f));
            for (int k = 0; k < 2; k++) pen.Line(Rim(near, turned + k * MathF.PI / 2), Rim(near, turned + (k + 2) * MathF.PI / 2), MathF.Max(.5f, .025f * U), GroundCarePen.Tone(DRUM_END, -.25f));
        }
        pen.Dot(near, MathF.Max(.7f, side * .07f * U), MathF.Max(.7f, .07f * U), RED);

        void Along(float angle, float width, Color32 colour) => pen.Line(Rim(End(-1), angle), Rim(End(1), angle), width, colour, round: false);
    }
}
