using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The bowler, who comes towards us.</summary>
internal static class DrillBowler
{
    /// <summary>Seconds from the tap to the ball leaving the hand, and from there to the near wicket.</summary>
    private const float Swings = .16f, Flies = .62f;

    private const float Reach = 25;
    private static readonly Color eyes = Color.Hex("#3B3F3C");

    /// <summary>The hand that has the ball, from the shoulder: it goes round behind him, over the top and down before him.</summary>
    private static Vector2 Hand(float arm)
    {
        float up = -MathF.Cos(arm * MathF.Tau);
        return new(-4 - 3 * MathF.Abs(MathF.Sin(arm * MathF.Tau)) - 7 * MathF.Max(0, up), up * Reach);
    }

    /// <param name="side">1 bowls with his right arm, which we see at the left.</param>
    public static Vector2 BallIn(float arm, float side) => (new Vector2(-8, 56) + Hand(arm)) * new Vector2(side, 1);

    /// <summary>His arm while a ball comes that he bowled; towards the end he has the next.</summary>
    public static float After(DrillMoment now) => now.Played
        ? now.Session.ball < 2 ? .5f * Math.Clamp((now.Seconds - DrillMoment.FeedbackTime + .35f) / .35f, 0, 1) : 0
        : .5f + .5f * MathF.Min(now.Seconds / .4f, 1);

    /// <summary>Seconds from the hand's sign until a ball is so far down the pitch.</summary>
    public static float Reaches(float depth) => Swings + Flies * depth / DrillBall.NearWicket;

    /// <summary>A ball that is bowled at the hand's sign, on its way through: the stumps stop it, or it passes them.</summary>
    /// <param name="pitches">The depth at which it comes down.</param>
    /// <param name="across">Its line there, in halves of the pitch.</param>
    public static DrillPicture Delivery(float seconds, float pitches, float across, BatterPose shot)
    {
        float arm = seconds < Swings ? .4f + .1f * seconds / Swings : .5f + .5f * MathF.Min((seconds - Swings) / .35f, 1);
        if (seconds < Swings) return new(null, shot == BatterPose.Aside ? shot : BatterPose.Stance, arm);
        float depth = (seconds - Swings) / Flies * DrillBall.NearWicket, since = seconds - Reaches(DrillBall.NearWicket);
        var bat = shot == BatterPose.Aside ? shot : since < -.2f ? BatterPose.Waiting(depth) : BatterPose.Played(shot, since + .2f);
        var ball = DrillBall.Bowled(depth, pitches, across);
        var atStumps = DrillBall.Bowled(DrillBall.NearWicket, pitches, across);
        if (since < 0 || MathF.Abs(atStumps.X) > 11) return new(ball, bat, arm);
        // It drops from the stumps and rolls back a little.
        return new(atStumps with { Depth = DrillBall.NearWicket - .05f * MathF.Min(since * 2, 1), High = atStumps.High * MathF.Max(0, 1 - since * since * 30) }, bat, arm, Bowled: since);
    }

    public static void Draw(Pen pen, DrillLook look, float arm, float side)
    {
        Vector2 At(float x, float y) => new(x * side, y);
        float stride = MathF.Sin(MathF.Min(arm * 1.3f, 1) * MathF.PI);
        Vector2 shoulder = At(-8, 56), hand = shoulder + Hand(arm) * new Vector2(side, 1), other = At(10 + 3 * stride, 33 + 34 * MathF.Max(0, MathF.Sin(arm * MathF.Tau)));
        DrillPerson.Shadow(pen, At(1, 1), 22);
        bool isBehind = arm < .5f;
        if (isBehind) BowlingArm();
        // He lands on the leg opposite to his arm.
        Leg(At(-4, 34), At(-5 - stride, 18), At(-5 - 2 * stride, 3 + 5 * stride));
        Leg(At(4, 34), At(5 + stride, 18), At(5 + stride, 3 - 3 * stride));
        pen.Polygon([At(-7, 36), At(7, 36), At(9, 56), At(5, 59), At(-5, 59), At(-9, 56)], look.Shirt, 4);
        pen.Polygon([new(3, 36), new(7, 36), new(9, 56), new(6, 58)], look.Shade, 4);
        DrillPerson.Arm(pen, At(9, 56), other, look.Shade, look.Skin);
        Head();
        if (!isBehind) BowlingArm();

        void BowlingArm()
        {
            pen.Line(shoulder, hand, 4, look.Skin);
            pen.Line(shoulder, Vector2.Lerp(shoulder, hand, .45f), 6, look.Shirt);
            pen.Disc(hand, 2.6f, look.Skin);
        }

        void Leg(Vector2 hip, Vector2 knee, Vector2 foot)
        {
            pen.Line(foot + new Vector2(-1.5f, -1), foot + new Vector2(1.5f, -1), 5, DrillPerson.Shoe);
            pen.Line(hip, knee, 8, look.Shade);
            pen.Line(knee, foot, 7, look.Shade);
        }

        void Head()
        {
            Vector2 head = new(0, 67);
            pen.Line(new(0, 58), head, 5.5f, look.Skin);
            pen.Disc(head + new Vector2(0, 1.2f), 7, look.Hair);
            pen.Ellipse(head + new Vector2(0, -.6f), new(5.8f, 6.4f), look.Skin);
            pen.Arc(head + new Vector2(0, -.8f), new(4.9f, 5.2f), 200, 140, 2.6f, look.Beard);
            pen.Ellipse(head + new Vector2(0, 4.6f), new(5.4f, 2.8f), look.Hair);
            pen.Disc(head + new Vector2(-2.2f, .2f), .8f, eyes);
            pen.Disc(head + new Vector2(2.2f, .2f), .8f, eyes);
        }
    }
}
