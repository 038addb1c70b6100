using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The ball in the air with its shadow and tail, and the line that stays behind it.</summary>
public sealed partial class FieldBallPlay
{
    private void paintFlight(CommentaryShot.Shot shot, Vector2 bat, float t)
    {
        var at = BallFlight.at(shot, bat, t);
        setBall(at.air, at.peak > 0 ? BALL + BALL_TOP * at.height / at.peak : BALL);
        ShowShadow(at.ground, shot.lofted ? .6f - MathF.Min(at.height / 250, .2f) : SHADOW_ALPHA);
        float span = MathF.Min(TAIL_LENGTH / MathF.Max(Vector2.Distance(shot.to, bat), 1), .2f);
        for (int i = 0; i < tail.Count; i++)
        {
            float share = t - span * (1 - i / (float)TAIL);
            tail[i].Enabled = share >= 0;
            if (share >= 0) setAt(tail[i], BallFlight.at(shot, bat, share).air);
        }
    }

    private void ShowShadow(Vector2 at, float alpha)
    {
        shadow.Enabled = true;
        shadow.Color = SHADOW.WithAlpha(alpha);
        setAt(shadow, at);
    }

    private void hideFlight()
    {
        shadow.Enabled = false;
        foreach (var dot in tail) dot.Enabled = false;
    }

    private void drawLine(CommentaryShot.Shot shot, Vector2 bat, Color colour)
    {
        lineLands(0);
        PaintArc(colour);
        if (!shot.lofted)
        {
            stretch(trail, bat, shot.to, LINE);
            return;
        }
        var points = BallFlight.Arc(shot, bat, ARC_SEGMENTS);
        for (int i = 0; i < ARC_SEGMENTS; i++) stretch(arc[i], points[i], points[i + 1], LINE);
        if (points.Count > ARC_SEGMENTS + 1) stretch(trail, points[ARC_SEGMENTS], points[ARC_SEGMENTS + 1], LINE);
    }

    /// <summary>Gives the line of the ball a colour, and hides it until it is drawn.</summary>
    private void PaintArc(Color colour)
    {
        foreach (var piece in arc) Ready(piece);
        Ready(trail);

        void Ready(Image piece)
        {
            piece.Enabled = false;
            piece.Color = colour.WithAlpha(LINE_ALPHA);
        }
    }

    /// <summary>
    /// The lines are fresh again and begin to age after some seconds. A later beginning that was asked for stays: the
    /// flight may end a frame after the field was told how long the ball will be watched.
    /// </summary>
    private void lineLands(float after)
    {
        lineLeft = 1;
        lineAlpha = LINE_ALPHA;
        lineGoing = false;
        lineFrom = Math.Max(lineFrom, Now + after);
    }

    private void fadeLines()
    {
        lineAlpha = FADED_ALPHA;
        paintLines();
    }

    private void paintLines()
    {
        trail.Color = withAlpha(trail.Color, lineAlpha * lineLeft);
        foreach (var piece in arc) piece.Color = withAlpha(piece.Color, lineAlpha * lineLeft);
        throwLine.Color = withAlpha(throwLine.Color, lineLeft * LINE_ALPHA);
    }

    private void hideLines()
    {
        trail.Enabled = false;
        foreach (var piece in arc) piece.Enabled = false;
        lineGoing = false;
        lineFrom = -1;
        lineLeft = 1;
        throwLine.Color = withAlpha(throwLine.Color, LINE_ALPHA);
    }

    private void ageLine(double now)
    {
        float left = LineRuns.Left((float)(now - lineFrom));
        if (left >= 1) return;
        if (left <= 0)
        {
            hideLines();
            hideRuns();
            throwLine.Enabled = false;
            return;
        }
        if (!lineGoing)
        {
            lineGoing = true;
            fadeRuns(left * LineRuns.GOES);
        }
        lineLeft = left;
        paintLines();
    }

    /// <summary>Another colour for what was drawn; each piece stays as faded as it is.</summary>
    private void colourLine(Color colour)
    {
        trail.Color = colour.WithAlpha(trail.Color.a);
        foreach (var piece in arc) piece.Color = colour.WithAlpha(piece.Color.a);
    }
}
