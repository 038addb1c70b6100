/*
 * Draws the loads, benches and barrow of the builders, placed through w.chest, so that they turn
 * and move with the man. Several methods return at once unless the man does the matching work.
 * Bar, Pane and Block are the shared shapes, and they build their shading from overlapping strokes
 * or toned faces, so their order of drawing matters. Trestle changes the pen's alpha for a while
 * and puts the man's own back at its end.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// What builders work with and at. Sizes are in man heights.
public sealed partial class BuildersGraphic
{
    private void CarriedPiece(in Worker w)
    {
        if (!w.Is(UpgradeBuilders.Does.Carry) || !w.man.working) return;
        var piece = w.man.carries;
        float half = .95f * piece.length;
        // The piece reaches equally far to both sides of a point .1 ahead, and its front end is
        // slightly higher. Length 1 spans from -.85 to 1.05.
        Vector2 a = w.chest.At(.1f - half, .22f, 1.5f), b = w.chest.At(.1f + half, .22f, 1.57f);
        // A height above 0 marks a pane, which hangs down from the line a to b. Such a piece must
        // have an edge colour, or Value throws.
        if (piece.tall > 0) { Pane(a, b, w.chest.Up(-piece.tall), piece.colour, piece.edge!.Value, w.Wide(.045f, .8f)); return; }
        float wide = piece.thick * w.Wide(.11f, 1.4f);
        Bar(a, b, wide, .35f * wide, piece.colour);
    }

    /// <summary>A bar with its shaded underside.</summary>
    private void Bar(Vector2 a, Vector2 b, float wide, float lower, Color32 colour)
    {
        // The dark line goes first and lower; the narrower one above leaves it showing as the
        // underside.
        pen.Line(a + new Vector2(0, lower), b + new Vector2(0, lower), wide, GroundCarePen.Tone(colour, -.25f), round: false);
        pen.Line(a, b, .8f * wide, colour, round: false);
    }

    /// <summary>An upright pane of glass by its upper edge.</summary>
    private void Pane(Vector2 a, Vector2 b, Vector2 down, Color32 colour, Color32 edge, float wide)
    {
        pen.Fill(a, b, b + down, a + down, GroundCarePen.Fade(colour, .85f));
        (pen.points[0], pen.points[1], pen.points[2], pen.points[3], pen.points[4]) = (a, b, b + down, a + down, a);
        // Five points for four corners: the first is repeated to close the outline.
        pen.Stroke(5, wide, edge);
    }

    private void Turf(in Worker w)
    {
        // The front end stays at .72 while the back end runs from .42 to -1.48 as laid goes from 0
        // to 1. The soil edge is put on the side given by the sign of chest.X.
        float from = .42f - 1.9f * w.man.laid, near = w.man.chest.X >= 0 ? .42f : -.42f;
        pen.Fill(w.chest.At(from, -.42f, .02f), w.chest.At(.72f, -.42f, .02f), w.chest.At(.72f, .42f, .02f), w.chest.At(from, .42f, .02f), LAY_TURF);
        pen.Line(w.chest.At(from, near, .02f), w.chest.At(.72f, near, .02f), w.Wide(.05f, .8f), UpgradeBuilders.SOIL, round: false);
    }

    private void Roll(in Worker w)
    {
        // Lies at .72, where the strip of Turf ends. The wider soil goes first and a little lower,
        // so it shows around the turf.
        pen.Line(w.chest.At(.72f, -.42f, .16f), w.chest.At(.72f, .42f, .16f), w.Wide(.32f, 1.6f), UpgradeBuilders.SOIL);
        pen.Line(w.chest.At(.72f, -.42f, .2f), w.chest.At(.72f, .42f, .2f), w.Wide(.24f, 1.2f), LAY_ROLLED);
    }

    private void Trestle(in Worker w)
    {
        if (!w.Is(UpgradeBuilders.Does.Hammer)) return;
        // Once work stops the trestle fades three times as fast as the cheer grows: cheer .2
        // leaves .4, and from a third on nothing is drawn.
        float see = w.man.working ? 1 : MathF.Max(1 - 3 * w.man.cheer, 0);
        if (see <= 0) return;
        pen.alpha = w.man.see * see;
        for (int n = -1; n <= 1; n += 2) pen.Line(w.chest.At(.52f, .32f * n, .76f), w.chest.At(.52f, .4f * n, 0), w.Wide(.05f, .8f), GroundCarePen.Tone(TIMBER, -.3f));
        Vector2 a = w.chest.At(.52f, -.42f, .78f), b = w.chest.At(.52f, .42f, .78f);
        float wide = w.Wide(.1f, 1.4f);
        Bar(a, b, wide, .4f * wide, TIMBER);
        if (w.man.bench == UpgradeBuilders.Bench.Brick)
        {
            var up = w.chest.Up(.2f);
            float high = MathF.Max(.3f * w.U * w.chest.C, 2);
            pen.Line(a + up, b + up, high, UpgradeBuilders.BRICK, round: false);
            // The last 40 percent of the row is drawn again in a darker tone for shade.
            pen.Line(Vector2.Lerp(a, b, .6f) + up, b + up, high, GroundCarePen.Tone(UpgradeBuilders.BRICK, -.2f), round: false);
        }
        else if (w.glazes)
        {
            var glass = UpgradeBuilders.LoadOf(UpgradeBuilders.LoadKind.Glass);
            var up = w.chest.Up(.8f);
            // Starts .8 above the beam and reaches down by the same amount, so the pane's lower
            // edge rests on it.
            Pane(a + up, b + up, -up, glass.pane, glass.colour, w.Wide(.045f, .8f));
        }
        pen.alpha = w.man.see;
    }

    private void Barrow(in Worker w)
    {
        if (!w.Is(UpgradeBuilders.Does.Barrow)) return;
        var (body, tip, U) = (w.chest, w.man.tip, w.U);
        for (int n = -1; n <= 1; n += 2) pen.Line(body.At(.58f, .2f * n, .42f), body.At(.52f, .23f * n, 0), w.Wide(.05f, .8f), STEEL);
        for (int n = -1; n <= 1; n += 2) pen.Line(body.At(1.1f, .16f * n, .5f), body.At(1.46f, .05f * n, .2f), w.Wide(.05f, .8f), STEEL);
        // The wheel narrows to half its width as body.f.X nears 0.
        pen.Dot(body.At(1.46f, 0, .2f), .2f * U * (.5f + .5f * MathF.Abs(body.f.X)), .2f * U * body.C, TYRE);
        Block(body, .55f, 1.32f, .62f, .42f + .1f * tip, .74f + .1f * tip, BARROW, GroundCarePen.Tone(BARROW, -.38f));
        // The same cargo is drawn twice, in the barrow and on the ground ahead of the wheel. Tip
        // fades one into the other: at .25 they show at .75 and .25.
        pen.Dot(body.At(.94f, 0, .8f), .31f * U, .18f * U, GroundCarePen.Fade(w.man.cargo, 1 - tip));
        pen.Dot(body.At(1.95f, 0, .05f), .46f * U, .26f * U, GroundCarePen.Fade(w.man.cargo, tip));
        bool holds = w.man.working && w.man.cheer < .5f;
        // The handles follow his hands only while he holds them; otherwise they end at a fixed
        // height behind the barrow.
        for (int n = -1; n <= 1; n += 2) pen.Line(body.At(.6f, .24f * n, .62f), holds ? w.Hand(n) : body.At(.05f, .26f * n, .5f), w.Wide(.05f, .8f), TIMBER);
    }

    /// <summary>A box from a0 to a1 ahead, so wide, h0 to h1 up: only the sides that are seen.</summary>
    private void Block(Body F, float a0, float a1, float wide, float h0, float h1, Color32 colour, Color32 top)
    {
        const float DARK = -.3f, LIT = -.14f;
        // Picks the side and the end that face the viewer; the other two are left out, so the top
        // and these must cover them.
        float half = wide / 2, side = half * F.Near, end = F.f.Y > 0 ? a1 : a0;
        // Light comes from the left.
        bool endIsRight = F.f.X * F.f.Y > 0;
        // Side and end are never both dark: the side is dark when f.X and f.Y differ in sign, the
        // end when they agree. With .6 and .8 the end is dark and the side lit; if either is 0,
        // both are lit.
        pen.Face(F.At(a0, side, h0), F.At(a1, side, h0), F.At(a1, side, h1), F.At(a0, side, h1), GroundCarePen.Tone(colour, -F.f.Y * MathF.Sign(F.f.X) > 0 ? DARK : LIT));
        pen.Face(F.At(end, -half, h0), F.At(end, half, h0), F.At(end, half, h1), F.At(end, -half, h1), GroundCarePen.Tone(colour, endIsRight ? DARK : LIT));
        pen.Face(F.At(a0, -half, h1), F.At(a1, -half, h1), F.At(a1, half, h1), F.At(a0, half, h1), top);
    }
}
