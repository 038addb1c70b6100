/*
 * Draws the groundsmen from the shapes that GroundStaff works out. Paint takes the time, stores a
 * Shape for each man, eases his heading towards the way he faces and asks for a new picture; Draw
 * then paints from what is stored. Until the first Paint the shapes are empty and nobody is seen.
 * The ground has y down and the pen y up, so positions and headings are mirrored on their way to
 * the pen.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The groundsmen, seen from above: painted anew each frame in which they move.</summary>
public sealed class GroundStaffView : PenGraphic
{
    /// <summary>
    /// Sizes in a man's own frame; the pen scales them by staff.size.
    /// </summary>
    private const float SHADOW_ALPHA = .3f, HIP_OUT = 2.5f, HIP_BACK = -.4f, KNEE = .45f, TOE = .8f, THIGH_WIDE = 3, SHIN_WIDE = 2, SLEEVE_WIDE = 2.7f, FORE_WIDE = 1.9f,
        ROPE_WIDE = .55f, HAND = 1.15f, LIT_SHIFT = .5f, CROWN_SHIFT = .4f, CROWN_AT = .9f, CROWN = 2.15f, BUTTON = .5f;

    private static readonly Vector2 SHADOW_AT = new(1.3f, -1.8f), SHADOW_RADII = new(6.4f, 5), SHOE = new(1.65f, 1.2f), TORSO = new(3.4f, 6.2f), LIT = new(2.8f, 5.6f);

    private readonly RainCovers covers;
    private readonly RainCovers.Staff staff;
    private readonly GroundStaff.Shape[] shapes;
    /// <summary>
    /// The heading drawn for each man, in radians and in the order of staff.men; NaN until he has
    /// one.
    /// </summary>
    private readonly float[] turned;

    private GroundStaffView(RainCovers covers, RainCovers.Staff staff)
    {
        (this.covers, this.staff) = (covers, staff);
        shapes = new GroundStaff.Shape[staff.men.Count];
        turned = new float[staff.men.Count];
        Array.Fill(turned, float.NaN);
    }

    public int count => shapes.Length;

    /// <summary>None without men.</summary>
    public static GroundStaffView? On(Node parent, RainCovers? covers) =>
        covers?.staff is { men.Count: > 0 } staff ? new Node("ground staff", parent) { Growth = default, Position = default }.Add(new GroundStaffView(covers, staff)) : null;

    public GroundStaff.Shape ShapeOf(int index) => shapes[index];

    /// <param name="seconds">Since the last call; below 0 at the beginning of what they do, when all face their way at once.</param>
    public void Paint(float t, GroundStaff.Clock clock, float seconds)
    {
        for (int i = 0; i < shapes.Length; i++)
        {
            var s = shapes[i] = GroundStaff.At(covers, i, t, clock);
            float target = MathF.Atan2(s.facing.Y, s.facing.X);
            // A man who is unseen or new takes his heading at once, so he does not appear in
            // mid-turn.
            if (seconds < 0 || float.IsNaN(turned[i]) || s.shows <= 0) turned[i] = target;
            else turned[i] += MathF.IEEERemainder(target - turned[i], 2 * MathF.PI) * (1 - MathF.Exp(-seconds / (staff.turn / 3)));
        }
        Stage.PictureChanged();
    }

    /// <summary>
    /// Men later in the list are painted over earlier ones.
    /// </summary>
    protected override void Draw(Pen pen, Rect rect)
    {
        for (int i = 0; i < shapes.Length; i++)
            if (shapes[i].shows > 0) Man(pen, staff.men[i], shapes[i], turned[i]);
    }

    private void Man(Pen pen, RainCovers.Man man, GroundStaff.Shape s, float heading)
    {
        var pose = GroundStaff.PoseOf(staff, s, heading);
        // Each colour is scaled by the same share, so the whole man fades together.
        Color Seen(Color colour) => colour.WithAlpha(colour.a * s.shows);
        Color shirt = Seen(Color.Lerp(staff.teal, Color.Black, .24f)), teal = Seen(staff.teal), skin = Seen(man.skin), shorts = Seen(staff.shorts), trainers = Seen(staff.trainers);

        pen.Push(new(s.at.X, -s.at.Y), 0, staff.size);
        // Painted before the heading is pushed, so that the shadow falls the same way however he
        // turns.
        pen.Ellipse(SHADOW_AT, SHADOW_RADII, Color.Black.WithAlpha(SHADOW_ALPHA * s.shows));
        // Negative because mirroring y reverses the sense of a turn; the pen takes degrees. Both
        // pushes are undone at the end, or the next man would be placed relative to this one.
        pen.Push(default, -heading * 180 / MathF.PI);
        Leg(pose.footA, -1);
        Leg(pose.footB, 1);
        Arm(pose.armA, -1);
        Arm(pose.armB, 1);
        // The torso covers the inner ends of the limbs. The smaller, brighter ellipse is shifted
        // against the light's direction and leaves a dark rim on the far side.
        pen.Ellipse(default, TORSO, shirt);
        pen.Ellipse(Up(-LIT_SHIFT * pose.light), LIT, teal);
        Head();
        pen.Disc(Up(new Vector2(CROWN_AT, 0) - CROWN_SHIFT * pose.light), CROWN, teal);
        pen.Disc(new(CROWN_AT, 0), BUTTON, Seen(Color.Lerp(staff.teal, Color.White, .55f)));
        pen.Pop();
        pen.Pop();

        void Leg(float foot, int side)
        {
            // Mirrored by hand, as Up does for the arms. The knee lies at .45 of the foot's reach,
            // so thigh and shin stretch with the stride.
            float y = -side * HIP_OUT;
            pen.Line(new(HIP_BACK, y), new(foot * KNEE, y), THIGH_WIDE, shorts);
            pen.Line(new(foot * KNEE, y), new(foot, y), SHIN_WIDE, skin);
            pen.Ellipse(new(foot + TOE, y), SHOE, trainers);
        }

        void Arm(GroundStaff.Arm arm, int side)
        {
            // The elbow is simply the middle, so arms are straight. The rope goes first and the
            // hand last, which hides the joints.
            Vector2 shoulder = Up(new(GroundStaff.SHOULDER_AHEAD, side * GroundStaff.SHOULDER_OUT)), hand = Up(arm.hand), elbow = (shoulder + hand) / 2;
            if (arm.rope is { } end) pen.Line(hand, Up(end), ROPE_WIDE, Seen(staff.rope));
            pen.Line(elbow, hand, FORE_WIDE, skin);
            pen.Line(shoulder, elbow, SLEEVE_WIDE, teal);
            pen.Disc(hand, HAND, skin);
        }

        void Head()
        {
            // These lie on the middle line or in mirrored pairs, so they need no Up. The last disc
            // covers the hair except for about 1.1 at the back.
            pen.Disc(new(.5f, 0), 3.05f, Seen(staff.collar));
            pen.Disc(new(-.3f, 0), 2.55f, Seen(man.hair));
            pen.Disc(new(-1.7f, 0), 1.15f, skin);
            pen.Disc(new(.8f, -2.5f), .6f, skin);
            pen.Disc(new(.8f, 2.5f), .6f, skin);
            pen.Ellipse(new(3.1f, 0), new(1.9f, 2.3f), Seen(Color.Lerp(staff.teal, Color.Black, .42f)));
            pen.Disc(new(.9f, 0), 2.65f, shirt);
        }
    }

    private static Vector2 Up(Vector2 p) => new(p.X, -p.Y);
}
