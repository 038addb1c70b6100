using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>One of three lanes opens while the ball is on its way: it has to be hit there, in time.</summary>
public sealed class GapDrill : DrillKind
{
    /// <summary>The share of a ball's time after which the open lane shows, and the seconds in which it does.</summary>
    private const float Opens = .3f, OpensFor = .3f;

    private static readonly Color open = Color.Hex("#FFF3B0"), shut = Color.Hex("#0D2A12");
    private static readonly string[] names = ["Off", "Straight", "Leg"];

    // By their place on the screen, from the left: the sectors in degrees, the signs, and where balls go that are cut off or get through.
    private static readonly (float From, float To)[] sectors = [(120, 270), (60, 120), (-90, 60)];
    private static readonly Vector2[] signs = [new(44, 150), new(160, 84), new(276, 150)], cutOff = [new(62, 84), new(128, 62), new(258, 84)], through = [new(20, -6), new(122, -10), new(300, -6)];

    public override string Key => "gap";
    public override int Focus => 1;
    public override string Title => "Find the gap";
    public override string Task => "Tap the open lane with the marker in the green";
    public override string Hint => "Tap the lane that opens";
    public override string Keys => "arrows, then Space";

    public override string Note(TrainingSession session, int outcome)
    {
        if (session.lane < 0) return "No shot played";
        bool isRight = session.lane == Lane(session);
        if (Timing(session, Contact) == 0) return (isRight ? "Right gap, too " : "Wrong gap, too ") + (session.impact < Contact ? "early" : "late");
        return isRight ? "Through the gap" : "Cut off in the field";
    }

    protected override void SetUp(TrainingSession session, SeededRandom random)
    {
        for (int ball = 0; ball < 3; ball++)
        {
            int[] lanes = [.. Enumerable.Range(0, names.Length).Where(lane => ball == 0 || lane != session.gaps[^1])];
            session.gaps.Add(lanes[random.Next(lanes.Length)]);
        }
    }

    public override int Judge(TrainingSession session, Vector2? hand)
    {
        session.lane = hand is { } at ? Swapped(PlaceOf(at), session) : -1;
        int timing = Timing(session, Contact), off = Math.Abs(session.lane - Lane(session));
        return hand == null ? 0 : off == 0 ? timing : off == 1 && timing == 2 ? 1 : 0;
    }

    public override bool IsPlaced => true;

    public override Vector2 Steer(Vector2? aim, Vector2 way) => way == default ? aim ?? signs[1] : signs[way.X < 0 ? 0 : way.X > 0 ? 2 : 1];

    public override DrillPicture At(DrillMoment now)
    {
        var ball = DrillBall.Bowled(now.Share, now.Off);
        int lane = now.Session.lane;
        if (!now.Played) return new(ball, BatterPose.Waiting(now.Share), DrillBowler.After(now), Finger: TapsInTime(now, signs[Swapped(Lane(now.Session), now.Session)] + new Vector2(0, 24)));
        var bat = lane < 0 ? BatterPose.Left(now.Seconds) : BatterPose.Played(BatterPose.Hits[lane], now.Seconds);
        if (lane < 0 || Timing(now.Session, Contact) == 0) return new(DrillBall.Bowled(now.Share + now.Seconds / Duration(now.Session), now.Off), bat, DrillBowler.After(now));
        bool scored = lane == Lane(now.Session);
        var to = (scored ? through : cutOff)[Swapped(lane, now.Session)];
        return new(ball.HitTo(to, now.Seconds, scored ? 1.1f : .7f, scored ? 46 : 8), bat, DrillBowler.After(now));
    }

    /// <summary>The lanes, under everybody's feet, and their signs.</summary>
    public override Action<DrillMoment> Mark(DrillGround ground)
    {
        var lanes = Array.ConvertAll(sectors, sector => ground.OnGrass("lane", DrillBall.Middle, 186, 20)
            .Add(new RingSector { Outer = 900, Thickness = 900, From = sector.From, Sweep = sector.To - sector.From, Color = Color.Clear }));
        var boards = Array.ConvertAll(signs, at => ground.Sign(at));
        return now =>
        {
            float shown = now.Played ? 1 : Math.Clamp((now.Seconds - Opens * Duration(now.Session)) / OpensFor, 0, 1);
            for (int i = 0; i < 3; i++)
            {
                int lane = Swapped(i, now.Session);
                bool isOpen = lane == Lane(now.Session);
                lanes[i].Color = isOpen ? open.WithAlpha((now.Outcome > 0 ? .5f : .36f) * shown) : shut.WithAlpha(.32f * shown);
                boards[i].Show(names[lane], isOpen ? shown : 0, now.Aim is { } aim && PlaceOf(aim) == i);
            }
        };
    }

    private static int Lane(TrainingSession session) => Ball(session.gaps, session) is { } lane and >= 0 and <= 2 ? lane : 1;

    /// <summary>Which of the three lanes on the screen a place lies in, seen from the batter.</summary>
    private static int PlaceOf(Vector2 at)
    {
        double angle = Math.Atan2(at.X - DrillBall.Middle, Math.Max(0, 186 - at.Y)) * 180 / Math.PI;
        return angle < -30 ? 0 : angle > 30 ? 2 : 1;
    }

    /// <summary>From a lane to its place on the screen, or back: off is where the bat is.</summary>
    private static int Swapped(int lane, TrainingSession session) => DrillMoment.OffOf(session) > 0 ? 2 - lane : lane;
}
