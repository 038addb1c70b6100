/*
 * Paints each sprinkler of the level as a turning jet. DrawSprinklers asks for every head's reach
 * and visibility, and DrawSprinkler layers shadow, trailing mist, stream, flying drops, splash and
 * finally the head itself. Each ribbon goes through the shared pen.points, so it is drawn as soon
 * as it is filled.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// Sprinklers that rise from the grass, turn once, and sink again. Sizes are shares of a jet's full reach.
public sealed partial class StadiumGroundCare
{
    /// <summary>
    /// POINTS counts the pieces of a ribbon, which takes one point more: 15 places in the buffer.
    /// </summary>
    private const int GHOSTS = 18, POINTS = 14;

    /// <summary>The fan of spray behind a jet: degrees, and how thick it is; then where it begins and how wide it is.</summary>
    private const float WAKE = 62, MIST = .17f, FROM = .1f, GHOST_WIDE = .13f;

    /// <summary>
    /// The solid core ends at STREAM; beyond it drops fly GAP apart and need FLOW seconds to cover
    /// one gap.
    /// </summary>
    private const float STREAM = .2f, CORE_THIN = .025f, CORE_WIDE = .045f, GLOW = .14f, GAP = .1f, FLOW = .22f;

    private void DrawSprinklers(Frame cam, float t)
    {
        var heads = GroundCare.Heads(level);
        for (int n = 0; n < heads.Length; n++)
        {
            GroundCare.Water(t, n, out float reach, out float see);
            if (see > 0) DrawSprinkler(cam, t, n, heads[n], reach, see);
        }
    }

    private void DrawSprinkler(Frame cam, float t, int n, GroundCare.Head head, float reach, float see)
    {
        // The turn is counted from the moment this head came up, so each starts at its own phase.
        float full = cam.s * GroundCare.REACH * GroundCare.PER_METRE, angle = GroundCare.Angle(t - GroundCare.UpAt(n), head.phase);
        var at = OnPage(cam, head.at);
        Vector2 Jet(float deg, float u, float up) => at + GroundCare.Along(deg, u, up) * cam.s * reach;
        int Along(float deg, float from, float to, int pieces)
        {
            for (int i = 0; i <= pieces; i++) pen.points[i] = Jet(deg, from + (to - from) * i / pieces, 1);
            return pieces + 1;
        }

        pen.Dot(at + new Vector2(.03f, .025f) * full, MathF.Max(1.4f, .07f * full), MathF.Max(.9f, .04f * full), GroundCarePen.Fade(SHADE, .28f * see));
        // Goes from the oldest mist to the newest, so the fresher lies on top. k = 9 trails by 31
        // degrees at a strength of about .064; k = 18 comes to 0, and k above 15 falls below the
        // limit and is skipped.
        for (int k = GHOSTS; k >= 1; k--)
        {
            float strength = MIST * MathF.Pow(1 - k / (float)GHOSTS, 1.4f);
            if (strength >= .012f) pen.Ribbon(Along(angle - WAKE * k / GHOSTS, FROM, 1, POINTS), MathF.Max(.9f, GHOST_WIDE * full * reach), GroundCarePen.Fade(WATER, strength * see));
        }
        pen.Ribbon(Along(angle, 0, 1, POINTS), MathF.Max(1.6f, .099f * full), GroundCarePen.Fade(WATER, GLOW * see));
        pen.Ribbon(Along(angle, 0, STREAM, 3), MathF.Max(.8f, CORE_THIN * full), GroundCarePen.Fade(WATER, .7f * see));
        float flows = t / FLOW + head.phase;
        // Only the fraction of flows counts: at .5 the drops are at .25, .35 and so on to .95.
        // When it wraps to 0, each has reached the next one's place, so no jump shows.
        for (float u = STREAM + GAP * (flows - MathF.Floor(flows)); u <= 1; u += GAP)
        {
            // From 0 at the core's end to 1 at the tip, the drops grow wider and fade from .7 to
            // .4.
            float i = (u - STREAM) / (1 - STREAM);
            pen.Dot(Jet(angle, u, 1), .62f * MathF.Max(.8f, full * (CORE_THIN + (CORE_WIDE - CORE_THIN) * i)), GroundCarePen.Fade(WATER, (.7f - .3f * i) * see));
        }

        var land = Jet(angle, 1, 0);
        pen.Cloud(land, MathF.Max(1.2f, .08f * full), MathF.Max(.8f, GroundCare.E * .08f * full), GroundCarePen.Fade(WATER, .22f * see));
        // The factor on n gives each head other drops at the same moment.
        int drop = 31 * n + (int)(t * 10);
        for (int j = 0; j < 3; j++)
        {
            float far = full * reach * (.04f + .08f * Hash(drop, j));
            var (sin, cos) = MathF.SinCos(2 * MathF.PI * Hash(drop + 7, j));
            pen.Dot(land + new Vector2(far * cos, GroundCare.E * far * sin - .03f * full * Hash(drop + 5, j)), MathF.Max(.5f, .018f * full), GroundCarePen.Fade(WATER, see * (.35f + .4f * Hash(drop + 3, j))));
        }
        // The head grows with the water and has its full size from a reach of .4; at .2 it is half
        // as big.
        float q = MathF.Max(.9f, .04f * full) * MathF.Min(1, 2.5f * reach);
        pen.Dot(at - new Vector2(0, .5f * q), q, .8f * q, GroundCarePen.Fade(HEAD, see));
        pen.Dot(at - new Vector2(0, .85f * q), .6f * q, .34f * q, GroundCarePen.Fade(HEAD_TOP, see));
    }
}
