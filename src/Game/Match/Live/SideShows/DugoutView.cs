/*
 * Animates the people in the dugout by turning start times on the game clock into a pose and a
 * visibility for each seat. Cheers, rising, sitting down and fading have their own time fields,
 * where -1 means idle. Calls such as Cheer, Rose and Away set these fields or jump straight to an
 * end state. While something moves, Step hands the clock to Advance, which works everything out
 * from the elapsed time. The seat Dugout.NEXT is shared by the cheers and the batter who comes or
 * goes, and seated() puts it back to normal.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Draws the dugout and moves its people.</summary>
public sealed partial class DugoutView : PenGraphic
{
    private enum Playing { Six, Four, Applause }

    /// <summary>Seconds until the next batter's seat is taken again, and in which people come in.</summary>
    private const float SEAT_WAIT = 3.2f, COME_IN = .4f;

    private readonly Dugout.Pose[] poses = new Dugout.Pose[Dugout.PEOPLE];
    private readonly float[] shows = new float[Dugout.PEOPLE];
    private Playing playing;
    /// <summary>
    /// Times on the game clock, -1 when idle. The first four are starts, and roseAt may lie in the
    /// future; seatDue is the moment at which the empty seat is filled.
    /// </summary>
    private double cheerAt = -1, roseAt = -1, satAt = -1, fadeAt = -1, seatDue = -1;
    private float applauseFor, fadeFrom, fadeTo, fadeSeconds, everyone = 1;
    private bool peopled = true;

    public Dugout.Kind Kind { get; private set; } = Dugout.Kind.Shelter;
    public bool isCheering => cheerAt >= 0;
    protected override bool IsStill => !isMoving;
    /// <summary>
    /// seatDue counts as moving although nothing is seen to change: Step gives up when this is
    /// false, and the seat of the batter who left would stay empty.
    /// </summary>
    public bool isMoving => cheerAt >= 0 || roseAt >= 0 || satAt >= 0 || fadeAt >= 0 || seatDue >= 0;
    public Dugout.Pose PoseOf(int seat) => poses[seat];
    public float ShowsOf(int seat) => shows[seat] * everyone;

    private static double Now => StageClock.GameTime;
    private bool StandsStill => ReducedMotion.Enabled || !IsRunning;

    public static DugoutView On(Node ground)
    {
        var node = new Node("dugout", ground) { Size = new(58, 41), Pivot = new(.5f, 27f / 41), Position = Dugout.FieldOf(default), Turn = Dugout.AT + 90 };
        var view = node.Add(new DugoutView());
        Array.Fill(view.shows, 1);
        view.Batting(view.kit);
        OwnCanvas.Give(node);
        node.Add<Flattened>();
        return view;
    }

    public void Dress(Dugout.Kind kind, Color roof)
    {
        if (Kind == kind && this.roof == roof) return;
        (Kind, this.roof) = (kind, roof);
        PaintAnew();
    }

    /// <summary>The kit of the side that bats; another side's cheer ends.</summary>
    public void Batting(Color club)
    {
        // An alpha of 0 in kitDark means that the shades are not derived yet, so a first call goes
        // through even with an equal colour, as the one in On does.
        if (kitDark.a > 0 && kit == club) return;
        if (kitDark.a > 0) Rest();
        (kit, kitDark, kitLight) = (club, Color.Lerp(club, Color.Black, .3f).WithAlpha(1), Color.Lerp(club, Color.White, LIGHT).WithAlpha(1));
        PaintAnew();
    }

    // ---- cheers -------------------------------------------------------------------------------------

    public void Cheer(bool six, bool held = false) => Play(six ? Playing.Six : Playing.Four, six ? Dugout.SIX_STILL : Dugout.FOUR_STILL, held);

    public void Applaud(double seconds, bool held = false)
    {
        applauseFor = MathF.Max(0, (float)seconds);
        Play(Playing.Applause, Dugout.APPLAUSE_STILL, held);
    }

    private void Play(Playing what, Dugout.Pose still, bool held)
    {
        if (held)
        {
            // Without a cheer time AdvanceCheer does not run, so it cannot overwrite the held
            // poses.
            cheerAt = -1;
            Array.Fill(poses, still);
            PaintAnew();
        }
        else if (!StandsStill) (playing, cheerAt) = (what, Now);
    }

    public void Rest()
    {
        cheerAt = -1;
        Array.Clear(poses);
        seated();
        // A fade under way jumps to its end: Away stopped halfway leaves everyone at 0, not at .5.
        if (fadeAt >= 0) (everyone, fadeAt) = (fadeTo, -1);
        PaintAnew();
    }

    protected override void SwitchedOff() => Rest();

    // ---- coming and going ---------------------------------------------------------------------------

    public void Empty()
    {
        (peopled, fadeAt, everyone) = (false, -1, 0);
        PaintAnew();
    }

    public void People()
    {
        if (peopled) return;
        peopled = true;
        fade(1, COME_IN);
    }

    public void Away(float seconds) => fade(0, seconds);

    public void Back(float seconds) => fade(1, seconds);

    /// <summary>
    /// Starts from the present value, so Back called when Away has reached .5 runs from .5 to 1
    /// without a jump. Zero seconds must be settled at once, since Advance divides by fadeSeconds.
    /// </summary>
    private void fade(float to, float seconds)
    {
        seated();
        if (seconds <= 0 || StandsStill) (everyone, fadeAt) = (to, -1);
        else (fadeFrom, fadeTo, fadeSeconds, fadeAt) = (everyone, to, seconds, Now);
        PaintAnew();
    }

    /// <summary>The next batter stands up and goes; after a while another one sits there.</summary>
    public void Rose(float after)
    {
        satAt = -1;
        if (!IsRunning) return;
        double from = Now + MathF.Max(0, after);
        // Counted from the rise, not from the call: with after = 1 the batter gets up at 1 s and
        // the seat is filled at 4.2 s.
        seatDue = from + SEAT_WAIT;
        if (ReducedMotion.Enabled) { shows[Dugout.NEXT] = 0; roseAt = -1; PaintAnew(); }
        else roseAt = from;
    }

    /// <summary>A batter comes in and sits down.</summary>
    public void Sat()
    {
        (roseAt, seatDue) = (-1, -1);
        if (StandsStill) { seated(); return; }
        satAt = Now;
        poses[Dugout.NEXT] = new(1);
    }

    private void seated()
    {
        (roseAt, satAt, seatDue) = (-1, -1, -1);
        shows[Dugout.NEXT] = 1;
        poses[Dugout.NEXT] = default;
        PaintAnew();
    }

    // ---- each frame ---------------------------------------------------------------------------------

    protected override void Step()
    {
        if (!isMoving) return;
        Advance(Now);
        PaintAnew();
    }

    public void Advance(double now)
    {
        // The cheer goes first because it writes every seat; the pose of the walking batter then
        // replaces it in Dugout.NEXT.
        if (cheerAt >= 0) AdvanceCheer((float)(now - cheerAt));
        if (roseAt >= 0 && now >= roseAt)
        {
            float r = (float)(now - roseAt);
            poses[Dugout.NEXT] = new(Dugout.smooth(r / Dugout.WALK_RISE));
            shows[Dugout.NEXT] = 1 - Math.Clamp((r - Dugout.WALK_RISE / 2) / Dugout.WALK_FADE, 0, 1);
            if (r >= Dugout.WALK_RISE + Dugout.WALK_FADE) (roseAt, shows[Dugout.NEXT]) = (-1, 0);
        }
        if (satAt >= 0)
        {
            float e = (float)(now - satAt);
            // COME_IN serves as a share here: the batter is in full view after .4 of the time that
            // sitting down takes.
            shows[Dugout.NEXT] = Math.Clamp(e / (COME_IN * Dugout.WALK_SIT), 0, 1);
            poses[Dugout.NEXT] = new(1 - Dugout.smooth(e / Dugout.WALK_SIT));
            if (e >= Dugout.WALK_SIT) seated();
        }
        if (fadeAt >= 0)
        {
            float t = Math.Clamp((float)(now - fadeAt) / fadeSeconds, 0, 1);
            everyone = fadeFrom + (fadeTo - fadeFrom) * t;
            if (t >= 1) fadeAt = -1;
        }
        if (seatDue >= 0 && now >= seatDue) seated();
    }

    private void AdvanceCheer(float e)
    {
        // Once its length is over, a cheer puts every seat back to the default pose and stops, so
        // applause of 0 seconds ends at its first step.
        float lasts = playing switch { Playing.Six => Dugout.SixLasts, Playing.Four => Dugout.FOUR, _ => applauseFor };
        for (int seat = 0; seat < poses.Length; seat++)
            poses[seat] = e >= lasts ? default : playing switch
            {
                Playing.Six => Dugout.SixPose(e - Dugout.StartOf(seat)),
                Playing.Four => Dugout.FourPose(e),
                _ => Dugout.ApplausePose(e, applauseFor, seat),
            };
        if (e >= lasts) cheerAt = -1;
    }
}
