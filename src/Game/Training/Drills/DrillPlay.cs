/*
 * Paints the moving part of a drill from back to front. Draw asks the session's drill kind for the
 * picture at the moment in Now, then draws far wicket, bowler, batter and near wicket in that
 * order, with the ball slipped in between by its depth and the teaching finger on top. Places come
 * in ground units with y down; At turns them into pen coordinates with y up, using the rect that
 * Draw stores first.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>All that moves: the two people, their wickets, the ball, and the finger that shows how to play.</summary>
internal sealed class DrillPlay(DrillLook player) : PenGraphic
{
    private static readonly Color wood = Color.Hex("#F3E7BE"), woodDark = Color.Hex("#C4A869"), ballColour = Color.Hex("#FFFDF2"), ballEdge = Color.Hex("#6B5A33"), seam = Color.Hex("#C9BFA0");

    /// <summary>
    /// Here x is the distance from the middle line. Depth follows from y as (y - 50) / 195, so the
    /// batter at 198 stands at about .76 and the bowler at 57 at about .04.
    /// </summary>
    private static readonly Vector2 batterAt = new(19, 198), asideAt = new(76, 196), bowlerAt = new(13, 57);

    public DrillMoment Now;
    public bool HidesBall;

    private Rect rect;

    protected override void Draw(Pen pen, Rect rect)
    {
        this.rect = rect;
        var kind = DrillKind.Of(Now.Session);
        var picture = kind.At(Now);
        bool bats = kind.Bats;
        float arm = !bats && Now.Session.player.bowlerType.description.Contains("left", StringComparison.OrdinalIgnoreCase) ? -1 : 1, off = Now.Off;
        // A played ball stays fully visible for 1.2 of the 1.5 seconds of feedback, then fades: at
        // 1.35 seconds this is 5 * .1 = .5.
        float seen = Now.Played ? MathF.Min(5 * (1 - Now.Seconds / DrillMoment.FeedbackTime), 1) : 1;

        var bowler = new Vector2(DrillBall.Middle + arm * bowlerAt.X, bowlerAt.Y);
        var batter = picture.Bat == BatterPose.Aside ? new Vector2(DrillBall.Middle - off * asideAt.X, asideAt.Y) : new(DrillBall.Middle - off * batterAt.X, batterAt.Y);
        float near = DrillBall.Size((batter.Y - 50) / 195), far = DrillBall.Size((bowler.Y - 50) / 195);

        const float beforeHim = .69f;
        Ball(float.MinValue, DrillBall.FarWicket);
        Wicket(pen, DrillBall.FarWicket, null);
        Ball(DrillBall.FarWicket, .03f);
        pen.Push(At(bowler), 0, far);
        DrillBowler.Draw(pen, bats ? DrillLook.Helper : player, picture.Arm, arm);
        // A picture without a ball means that the bowler still holds it, so it is drawn inside his
        // frame and scaled with him.
        if (picture.Ball == null && !HidesBall) DrawBall(pen, DrillBowler.BallIn(picture.Arm, arm), 2.6f, 1);
        pen.Pop();
        Ball(.03f, beforeHim);
        pen.Push(At(batter), 0, near);
        DrillBatter.Draw(pen, bats ? player : DrillLook.Helper, picture.Bat, off);
        pen.Pop();
        Ball(beforeHim, DrillBall.NearWicket);
        Wicket(pen, DrillBall.NearWicket, picture.Bowled);
        Ball(DrillBall.NearWicket, float.MaxValue);
        if (picture.Finger is { } finger) Finger(pen, finger);

        // Who is nearer hides it.
        void Ball(float from, float to)
        {
            // Each band leaves out its lower end and takes in its upper one, so a ball exactly on
            // a boundary is painted once, not twice.
            if (HidesBall || picture.Ball is not { } ball || ball.Depth <= from || ball.Depth > to) return;
            float size = DrillBall.Size(ball.Depth) * 3.1f;
            pen.Ellipse(At(ball.Shadow), new(size * 1.15f, size * .45f), Color.Black.WithAlpha(.28f * seen));
            DrawBall(pen, At(ball.Place), size, seen);
        }
    }

    private Vector2 At(Vector2 place) => new(rect.x + place.X, rect.Top - place.Y);

    private static void DrawBall(Pen pen, Vector2 at, float size, float seen)
    {
        pen.Disc(at, size + .5f, ballEdge.WithAlpha(.75f * seen));
        pen.Disc(at, size, ballColour.WithAlpha(seen));
        pen.Line(at + new Vector2(-.35f, -.8f) * size, at + new Vector2(.35f, .8f) * size, size * .22f, seam.WithAlpha(seen));
    }

    /// <param name="bowled">Seconds since a ball hit it.</param>
    private void Wicket(Pen pen, float depth, float? bowled)
    {
        // The stumps take a quarter of a second to fall; by then the top of the middle one has
        // dropped from 29 to 14, the outer ones only to 28.
        float since = bowled ?? 0, falls = MathF.Min(since * 4, 1);
        pen.Push(At(DrillBall.Ground(0, depth)), 0, DrillBall.Size(depth));
        pen.Ellipse(new(3, 0), new(15, 2.4f), Color.Black.WithAlpha(.22f));
        for (int i = -1; i <= 1; i++)
        {
            // The middle stump is knocked back, the others lean away from it.
            var top = bowled == null ? new Vector2(8 * i, 29) : new Vector2(8 * i + i * 5 * falls + (i == 0 ? 4 * falls : 0), 29 - (i == 0 ? 15 : 1) * falls);
            pen.Line(new(8 * i + .7f, 1), top + new Vector2(.7f, 0), 3.2f, woodDark);
            pen.Line(new(8 * i, 1), top, 2.6f, wood);
        }
        for (int i = -1; i <= 1; i += 2)
        {
            // The bails fly up and apart, peak after about .23 seconds and are down after about
            // .74, when the next line lays them 28 units from the middle.
            var bail = new Vector2(4 * i, 31) + (bowled == null ? default : new Vector2(i * 34 * since, 70 * since - 150 * since * since));
            if (bail.Y < 0) bail = new(4 * i + i * 24, 0);
            float turn = since * 9 * i;
            var half = new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * 3.4f;
            pen.Line(bail - half, bail + half, 2, wood);
        }
        pen.Pop();
    }

    private void Finger(Pen pen, DrillFinger finger)
    {
        Vector2 at = At(finger.At);
        // A drag shows its start and the line pulled from it; a tap has a ring that spreads from 9
        // to 22 as the press fades.
        if (finger.From is { } from)
        {
            pen.Line(At(from), at, 2.4f, Color.White.WithAlpha(.55f * finger.Down));
            pen.Ring(At(from), 5, 1.6f, Color.White.WithAlpha(.7f * finger.Down));
        }
        else if (finger.Down > 0) pen.Ring(at, 9 + 13 * (1 - finger.Down), 2, Color.White.WithAlpha(.9f * finger.Down));
        pen.Disc(at, 8.6f, Color.Black.WithAlpha(.22f));
        pen.Disc(at, 7.6f, Color.White.WithAlpha(.6f + .35f * finger.Down));
    }
}
