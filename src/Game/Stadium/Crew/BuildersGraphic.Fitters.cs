/*
 * Paints the fitters at time t in two rounds over the schedule's gangs: first lights and shadows,
 * then the men and the edges of their boards. BoardFitters.PairAt refills the one shared pair and
 * returns false for a gang that is to be skipped. The helpers read that pair instead of taking it
 * as an argument, so they must be called before PairAt is asked for the next gang.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// Those who hang new boards. The boards themselves are part of the ground's picture; their edges are drawn here.
public sealed partial class BuildersGraphic
{
    private const int BOARD_PIECES = 8;
    private const float LIGHT = .6f, LIGHT_WIDE = .16f, PILE_SHADE = .2f;

    private readonly BoardFitters.Pair pair = new();

    private void DrawFitters(StadiumGroundCare.Frame cam, BoardFitters.Schedule schedule, float t)
    {
        var G = UpgradeBuilders.STADIUM;
        foreach (var gang in schedule.gangs)
        {
            if (!BoardFitters.PairAt(gang, t, pair)) continue;
            if (pair.lit) LightOver(cam, BoardFitters.Strips()[pair.lightStrip]);
            DrawShadow(cam, G, pair.men[0]);
            DrawShadow(cam, G, pair.men[1]);
            // The check also guards the read of pile[0], the lowest board.
            if (pair.piled > 0) PileShadow(cam, pair.pile[0].edges);
        }
        // A second round, so that no gang's shadow or light falls over another gang's men. The
        // pair holds only the last gang by now and has to be filled again.
        foreach (var gang in schedule.gangs)
        {
            if (!BoardFitters.PairAt(gang, t, pair)) continue;
            // Degrees count from the viewer's side, so a negative cosine is the far half of the
            // ring, as at 180. There the men are painted over the edges, on the near half the
            // edges over the men.
            bool facesAway = MathF.Cos(pair.mid * MathF.PI / 180) < 0;
            if (facesAway) BoardEdges(cam);
            int far = pair.men[0].feet.Y <= pair.men[1].feet.Y ? 0 : 1;
            DrawBuilder(cam, G, pair.men[far]);
            DrawBuilder(cam, G, pair.men[1 - far]);
            if (!facesAway) BoardEdges(cam);
        }
    }

    /// <summary>A light that runs over a board while it is pressed home, the way they came.</summary>
    private void LightOver(StadiumGroundCare.Frame cam, BoardFitters.Strip strip)
    {
        // With way below 1 the light runs from a1 to a0. On a strip from 10 to 30 at lightAt .25
        // the middle is 25 then, otherwise 15, and half is 3.2. The ends are held within the
        // strip, and the sine below fades the light in and out.
        float middle = strip.a0 + strip.Wide * (pair.way < 1 ? 1 - pair.lightAt : pair.lightAt), half = LIGHT_WIDE * strip.Wide;
        BoardFitters.STANDS.At(MathF.Max(middle - half, strip.a0), out var foot, out var top);
        BoardFitters.STANDS.At(MathF.Min(middle + half, strip.a1), out var otherFoot, out var otherTop);
        pen.alpha = pair.see * MathF.Sin(pair.lightAt * MathF.PI);
        pen.Fill(cam.View(foot), cam.View(top), cam.View(otherTop), cam.View(otherFoot), GroundCarePen.Fade(GLINT, LIGHT));
        pen.alpha = 1;
    }

    private float AngleAt(int i) => pair.lo + (pair.hi - pair.lo) * i / BOARD_PIECES;

    private void PileShadow(StadiumGroundCare.Frame cam, BoardFitters.Edges lowest)
    {
        for (int i = 0; i <= BOARD_PIECES; i++)
        {
            // The edges' X is a distance from the pitch's middle, so height 0 lays both edges on
            // the ground, half a metre further out.
            pen.points[i] = cam.View(BoardFitters.Place(lowest.foot.X + .5f, AngleAt(i), 0));
            pen.other[i] = cam.View(BoardFitters.Place(lowest.top.X + .5f, AngleAt(i), 0));
        }
        pen.alpha = pair.see;
        pen.Band(BOARD_PIECES + 1, GroundCarePen.Fade(SHADE, PILE_SHADE));
        pen.alpha = 1;
    }

    private void BoardEdges(StadiumGroundCare.Frame cam)
    {
        for (int i = 0; i < pair.piled; i++) BoardEdge(cam, pair.pile[i].edges);
        if (pair.hanging) BoardEdge(cam, pair.hung.edges);
    }

    /// <summary>Along whichever of a board's edges lies lower on the page.</summary>
    private void BoardEdge(StadiumGroundCare.Frame cam, BoardFitters.Edges edges)
    {
        edges.At(pair.lo, out var foot, out var top);
        edges.At(pair.hi, out var otherFoot, out var otherTop);
        var edge = foot.Y + otherFoot.Y >= top.Y + otherTop.Y ? edges.foot : edges.top;
        for (int i = 0; i <= BOARD_PIECES; i++) pen.points[i] = cam.View(BoardFitters.Place(edge.X, AngleAt(i), edge.Y)) + new Vector2(0, .4f);
        pen.alpha = pair.see;
        pen.Ribbon(BOARD_PIECES + 1, MathF.Max(UpgradeBuilders.STADIUM.tall * .09f * UpgradeBuilders.STADIUM.pm * cam.s, .7f), BOARD_EDGE);
        pen.alpha = 1;
    }
}
