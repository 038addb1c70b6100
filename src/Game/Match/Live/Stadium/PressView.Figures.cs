/*
 * Draws the photographers and their flashes for the rest of PressView. DrawMen paints each seated
 * man from the places in Who, in a frame turned with his seat. The flashes come from lit, whose
 * entries match Who by index: ShowGlows rebuilds the soft glows as a mesh, and DrawGlints draws
 * the sharp stars. An entry of size 0 is dark and is skipped by both.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How a photographer looks from above. His own frame has x along the seats and y away from the field.</summary>
public sealed partial class PressView
{
    public static readonly Color BIB = Color.Bytes(242, 140, 56), RIM = Color.White, SLEEVE = Color.Bytes(43, 48, 56), TROUSERS = Color.Bytes(58, 64, 72),
        CAMERA = Color.Bytes(34, 38, 43), BARREL = Color.Bytes(244, 241, 232);

    public static readonly Hat[] HATS =
    [
        new(false, Color.Bytes(239, 230, 207), Color.Bytes(217, 204, 170)), new(true, Color.Bytes(43, 48, 56), Color.Bytes(63, 71, 82)),
        new(false, Color.Bytes(217, 199, 154), Color.Bytes(191, 169, 112)),
    ];

    // The glow's opacity in its middle, and part of the way out; how thin a glint is between its points.
    private const float GLOW_FULL = .85f, GLOW_MID = .35f, GLOW_AT = .45f, GLOW_SIZE = 8.5f, GLINT_SIZE = 10, WAIST = 3f / 23;
    /// <summary>
    /// Points on each of a star's four sides, so a star has 20.
    /// </summary>
    private const int GLINT_STEPS = 5;

    private static Texture GlowPicture => MatchLights.Made("press", 64, (u, v) =>
    {
        float r = MathF.Sqrt(u * u + v * v);
        // Falls evenly from .85 in the middle to .35 at .45 of the radius, then to 0 at the edge.
        // Halfway to the bend, at .225, it is .6. Both branches give .35 at the bend, so no ring
        // shows.
        return Color.White.WithAlpha(r < GLOW_AT ? GLOW_FULL + (GLOW_MID - GLOW_FULL) * r / GLOW_AT : GLOW_MID * Math.Clamp((1 - r) / (1 - GLOW_AT), 0, 1));
    });

    /// <summary>
    /// One buffer for all glints; each fills all its points anew before drawing.
    /// </summary>
    private static readonly Vector2[] star = new Vector2[4 * GLINT_STEPS];

    private void DrawMen(Sketch sketch) { foreach (var place in Who) Man(sketch, place); }

    private static void Man(Sketch sketch, PressPhotographers.Place place)
    {
        Vector2 along = PressPhotographers.Along(place.angle), away = PressPhotographers.Away(place.angle);
        // The hats repeat after the last one, so any n from 0 up finds one.
        var hat = HATS[place.n % HATS.Length];
        // The light falls the same way on the page for everybody.
        Oval(place.at + new Vector2(.7f, -1) - 1.4f * away, 4.8f, 4.9f, Color.Black.WithAlpha(.22f));
        // Order matters from here on, as later shapes cover earlier ones: legs and lens first,
        // then the body, the arms and the hat. Negative y points to the field, so the lens reaches
        // out to -9.7.
        Box(-2.9f, -5.2f, 2.9f, 0, 1.6f, TROUSERS);
        Box(-1.1f, -9.4f, 1.1f, -3.6f, .5f, BARREL);
        Box(-1.5f, -9.7f, 1.5f, -7.8f, .5f, CAMERA);
        Box(-2, -4.3f, 2, -1.8f, .6f, CAMERA);
        // Larger than the bib by .4 on every side, which leaves a white edge.
        Oval(P(0, .5f), 4.5f, 3.3f, RIM);
        Oval(P(0, .5f), 4.1f, 2.9f, BIB);
        sketch.Line(P(-3.3f, -.6f), P(-1.7f, -3.3f), new(1.7f), SLEEVE);
        sketch.Line(P(3.3f, -.6f), P(1.7f, -3.3f), new(1.7f), SLEEVE);
        // A cap's brim is a small oval in front of the head; a hat's is a disc wider than its
        // crown.
        if (hat.cap) Oval(P(0, -2.9f), 1.7f, 1.2f, hat.brim); else sketch.Disc(P(0, -1), 2.4f, hat.brim);
        sketch.Disc(P(0, -1), hat.cap ? 2.15f : 1.35f, hat.crown);

        Vector2 P(float x, float y) => place.at + x * along + y * away;

        void Oval(Vector2 middle, float rx, float ry, Color colour)
        {
            Span<Vector2> rim = stackalloc Vector2[24];
            for (int i = 0; i < rim.Length; i++)
            {
                // Points 15 degrees apart, laid on the man's own axes so that the oval turns with
                // him.
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / rim.Length);
                rim[i] = middle + rx * cos * along + ry * sin * away;
            }
            sketch.Polygon(rim, colour);
        }

        // Turned boxes with round corners: a box drawn smaller, with a line as thick as its corners around it.
        void Box(float x0, float y0, float x1, float y1, float r, Color colour)
        {
            // The trousers, from -2.9 to 2.9 with r 1.6, get an inner box from -1.3 to 1.3; the
            // line, 3.2 thick, adds 1.6 outside it. So r must stay within half the shorter side,
            // or the inner box turns inside out.
            ReadOnlySpan<Vector2> inner = [P(x0 + r, y0 + r), P(x0 + r, y1 - r), P(x1 - r, y1 - r), P(x1 - r, y0 + r)];
            sketch.Polygon(inner, colour).Line(inner, new(2 * r), colour, closed: true);
        }
    }

    // ---- flashes ------------------------------------------------------------------------------------

    private void ShowGlows()
    {
        glows.Clear();
        // Opacity follows size down to 0, but the width keeps a base of 40%: 17 units at size 1,
        // 11.9 at .5.
        for (int i = 0; i < lit.Length; i++)
            if (lit[i].size > 0) glows.AddQuad(PressPhotographers.FlashAt(Who[i]), new(2 * (.4f + .6f * lit[i].size) * GLOW_SIZE), Color.White.WithAlpha(lit[i].size));
        glows.Changed();
    }

    private void DrawGlints(Pen pen)
    {
        for (int i = 0; i < lit.Length; i++)
            if (lit[i].size > 0) Glint(pen, PressPhotographers.FlashAt(Who[i]), lit[i]);
    }

    /// <summary>A star with four points and hollow sides.</summary>
    private static void Glint(Pen pen, Vector2 at, PressPhotographers.Glint glint)
    {
        float far = GLINT_SIZE * glint.size, waist = far * WAIST * MathF.Sqrt(2);
        for (int arm = 0; arm < 4; arm++)
        {
            float angle = arm * 90 - glint.turn;
            // Each side is a quadratic curve from one tip to the next. Its control point, pull,
            // lies close to the middle, which hollows the side.
            Vector2 a = MatchLights.Toward(angle) * far, b = MatchLights.Toward(angle + 90) * far, pull = MatchLights.Toward(angle + 45) * waist;
            for (int j = 0; j < GLINT_STEPS; j++)
            {
                // Never reaches 1, since that point is the next arm's tip and would come twice.
                float t = j / (float)GLINT_STEPS;
                star[arm * GLINT_STEPS + j] = at + (1 - t) * (1 - t) * a + 2 * t * (1 - t) * pull + t * t * b;
            }
        }
        pen.Polygon(star, RIM);
    }
}
