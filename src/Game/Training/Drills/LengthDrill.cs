/*
 * Runs the aiming drill, in which a ball is judged by where it lands and not by when it is played.
 * SetUp deals three targets into the session, Pull or Steer turns the hand or the keys into an
 * aim, and Judge stores that aim as the landing and grades it. At, Mark and Note then read the
 * stored landing, so they depend on Judge having run. An aim has x in halves of the pitch's width
 * and y as depth.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The bowler's: a ball has to pitch on a target. It is aimed as with a catapult.</summary>
public sealed class LengthDrill : DrillKind
{
    private const float PerfectLine = .3f, GoodLine = .6f;

    /// <summary>Units of pull for half the pitch's width, and for its whole depth.</summary>
    private const float PullAcross = 70, PullDeep = 150;

    /// <summary>
    /// With a good band of .1 the targets overlap: .60 is good for the good length and perfect for
    /// the full one. Only the present ball's target counts.
    /// </summary>
    private static readonly (float Depth, string Name)[] lengths = [(.40f, "the short length"), (.52f, "the good length"), (.62f, "the full length"), (.70f, "the yorker")];
    private static readonly float[] lines = [-.4f, 0, .4f];
    private static readonly Color good = Color.Hex("#2E8B57").WithAlpha(.5f), perfect = Color.Hex("#F5C542").WithAlpha(.92f), landed = Color.Hex("#FFF5C4");

    public override string Key => "length";
    public override int Focus => 2;
    public override string Title => "Hit your length";
    public override string Task => "Drag back on the ground and let go on the target";
    public override string Hint => "Draw back and let go";
    public override string Keys => "arrows, then Space";
    public override string Legend => "Drag back to aim · Let go to bowl";

    public override string Note(TrainingSession session, int outcome)
    {
        if (!session.landed) return "Shot clock ran out";
        var (length, name) = Length(session);
        float off = session.landingY - length;
        // A ball of the right length that still isn't perfect must have missed the line, hence
        // "Wide of". Landing at .45 for .52 gives "Short of the good length".
        return $"{(outcome == 2 ? "On" : MathF.Abs(off) <= PerfectBand ? "Wide of" : off < 0 ? "Short of" : "Past")} {name}";
    }

    protected override void SetUp(TrainingSession session, SeededRandom random)
    {
        // Three of the four lengths are dealt, none twice, and each of the three lines comes once.
        session.spots = Shuffled(Enumerable.Range(0, lengths.Length), random)[..3];
        session.lines = Shuffled(lines, random);
    }

    /// <summary>The shot clock.</summary>
    public override float Duration(TrainingSession session) => 6;

    public override float? Target(TrainingSession session) => null;

    public override int Judge(TrainingSession session, Vector2? hand)
    {
        // When the clock runs out the landing is set to zeros, which are no real place, so whoever
        // reads it has to check this flag first.
        session.landed = hand != null;
        (session.landingX, session.landingY) = hand is { } at ? (at.X, at.Y) : (0, 0);
        if (hand == null) return 0;
        // The worse of the two grades counts: .05 off the length is 1, .1 off the line is 2, and
        // the ball gets 1.
        return Math.Min(Grade(MathF.Abs(session.landingY - Length(session).Depth)), Grade(MathF.Abs(session.landingX - Line(session)), PerfectLine, GoodLine));
    }

    /// <summary>
    /// Pulling 35 to the left and 78 up aims at (.5, .52): the ball goes right, and the further up
    /// the pull, the nearer to us it lands.
    /// </summary>
    public override Func<Vector2, Vector2> Pull => pull => Within(new(-pull.X / PullAcross, pull.Y / PullDeep));

    // A hand that hasn't pulled bowls nothing; a key always does.
    public override Vector2 Steer(Vector2? aim, Vector2 way) => Vector2.Max(Within((aim ?? new(0, .5f)) + way * new Vector2(.2f, .04f)), new(-2, .1f));

    private static Vector2 Within(Vector2 aim) => Vector2.Clamp(aim, new(-1.2f, 0), new(1.2f, 1));

    public override DrillPicture At(DrillMoment now)
    {
        // No ball in the picture leaves it in the bowler's hand, and his arm rises as the aim gets
        // deeper, to about .16 for .52.
        if (!now.Played) return new(null, BatterPose.Aside, .1f + .12f * (now.Aim?.Y ?? 0), Finger: now is { Teaches: true, Aim: null } ? Shown(now).Finger : null);
        if (!now.Session.landed) return new(null, BatterPose.Aside, .1f);
        return DrillBowler.Delivery(now.Seconds, now.Session.landingY, now.Session.landingX, BatterPose.Aside);
    }

    /// <summary>The target, the ring that is aimed with, and the one where the ball came down.</summary>
    public override Action<DrillMoment> Mark(DrillGround ground)
    {
        var band = ground.OnGrass("good length", 0, 0, 1).Add(new RoundedBox { Radius = 3, Color = good }).Node;
        var box = ground.OnGrass("perfect length", 0, 0, 1).Add(new RoundedBox { Radius = 2, Color = perfect }).Node;
        var mark = ground.OnGrass("landing", 0, 0, 14).Add(new RingSector { Thickness = 2, Color = landed }).Node;
        var ring = ground.OnGrass("aim ring", 0, 0, 20).Add(new RingSector { Thickness = 2, Color = Color.White }).Node;
        return now =>
        {
            float length = Length(now.Session).Depth, half = DrillBall.PitchHalf(length);
            var middle = DrillBall.Ground(Line(now.Session), length);
            // Both boxes use the bands that Judge grades by, so what is seen is what counts. 195
            // units make the whole depth, which gives 19.5 to either side here and 7.8 for the
            // perfect box.
            Lay(band, middle, GoodLine * half, 195 * GoodBand);
            Lay(box, middle, PerfectLine * half, 195 * PerfectBand);
            Show(mark, now is { Played: true, Session: { landed: true, landingX: var x, landingY: var y } } && now.Seconds >= DrillBowler.Reaches(y) ? new(x, y) : null);
            Show(ring, now.Played ? null : now.Aim ?? (now.Teaches ? Shown(now).Aim : null));
        };

        static void Lay(Node node, Vector2 middle, float wide, float tall) => node.Place(middle.X - wide, middle.Y - tall, 2 * wide, 2 * tall);

        static void Show(Node ring, Vector2? aim)
        {
            ring.On = aim != null;
            // Ground counts y down and Position counts it up, hence the -1.
            if (aim is { } at) ring.Position = DrillBall.Ground(at.X, at.Y) * new Vector2(1, -1);
        }
    }

    /// <summary>A finger that draws back until the ring lies on the target, again and again.</summary>
    private static (DrillFinger? Finger, Vector2? Aim) Shown(DrillMoment now)
    {
        const float every = 2.4f, pulls = 1.2f, rests = 1.7f;
        float at = now.Seconds % every, pulled = Math.Clamp(at / pulls, 0, 1);
        // One round draws back for 1.2 seconds, holds until 1.7, fades until 2.0 and shows nothing
        // until it starts again at 2.4.
        if (at > rests + .3f) return default;
        pulled = pulled * pulled * (3 - 2 * pulled);
        var aim = new Vector2(Line(now.Session), Length(now.Session).Depth) * pulled;
        var from = new Vector2(250, 150);
        // This is Pull turned round: for a target at (.4, .52) the finger ends at (222, 72). The
        // ring goes as soon as the finger starts to let go.
        return (new(from - aim * new Vector2(PullAcross, PullDeep), at < rests ? 1 : 1 - (at - rests) / .3f, from), at < rests ? aim : null);
    }

    /// <summary>
    /// A missing or impossible spot falls back to the good length, as Line falls back to the
    /// middle, so a damaged session can still be played.
    /// </summary>
    private static (float Depth, string Name) Length(TrainingSession session) => lengths[Ball(session.spots, session) is { } spot and >= 0 and <= 3 ? spot : 1];

    private static float Line(TrainingSession session) => Ball(session.lines, session) is { } line and >= -.7f and <= .7f ? line : 0;
}
