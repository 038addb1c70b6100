using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A paper plane that a fan throws when the match has waited for half a minute. It lies on the grass until the next over has ended.</summary>
public sealed partial class FieldPaperPlane : ProjectBaseBehavior, IFieldVisitor
{
    /// <summary>Seconds between two looks whether a sheet covers the page.</summary>
    private const double LOOK_EVERY = .5;

    private static readonly MatchVisits visits = new();

    private readonly List<Vector2> people = [];
    private Gulls.Dice dice = new(1);
    private FieldBallPlay? play;
    private Field? field;
    private FieldGulls? gulls;
    private StadiumView? stands;
    private Inning? innings;
    private PaperPlane.Flight? flight;
    private double started, last = -1, clearAt = -1, lookedAt = -1;
    private int oversSince;
    private bool noneFits, covered, thrown, touched;

    /// <summary>Called when a thrown plane comes down, with its points on the field and in the world.</summary>
    public Action<Vector2, Vector2>? landed;

    public bool isAbout => flight != null;
    public bool isMoving => isAbout && !Lies(StageClock.GameTime);
    public PaperPlane.Flight? way => flight;
    public PaperPlane.Pose pose { get; private set; }
    public double Waited { get; private set; }
    public int flicks { get; private set; }

    private StadiumView? stadium => stands ??= Node.Above<StadiumView>();

    public static void Forget() => visits.Forget();

    public void Init(FieldBallPlay play, Field field, FieldGulls? gulls, Node ground, Node sky)
    {
        (this.play, this.field, this.gulls) = (play, field, gulls);
        Seed(unchecked(1013 + (uint)StageClock.TickCount * 2246822519));
        FieldGulls.DrawAhead(() => Build(ground, sky));
    }

    public void Seed(uint seed) => dice = new(seed);

    private Gulls.Dice FlightDice() => new((uint)(dice.Next() * 4294967296));

    // ---- when it comes ------------------------------------------------------------------------------

    protected override void Step() { if (play != null) Tick(StageClock.GameTime); }

    private void Tick(double now)
    {
        double passed = last < 0 ? 0 : Math.Min(now - last, 1);
        last = now;
        var inning = FieldGulls.match?.currentInning;
        if (inning != innings)
        {
            if (innings != null) { Drop(); Waited = 0; }
            (innings, noneFits) = (inning, false);
        }
        if (isAbout || noneFits || inning == null || gulls?.waiting() != true || Covered(now)) Waited = 0;
        else
        {
            Waited += passed;
            if (PaperPlane.ComesNow(Waited, inning.getBallsBowled(), visits.Count)) { Waited = 0; Come(now); }
        }
        if (!isAbout) return;
        double gone = clearAt >= 0 ? Math.Clamp((now - clearAt) * 1000 / PaperPlane.FADE_MS, 0, 1) : 0;
        if (gone >= 1) { Drop(); return; }
        Paint(Math.Max(now - started, 0), (float)(1 - gone));
    }

    private bool Covered(double now)
    {
        if (lookedAt >= 0 && now - lookedAt < LOOK_EVERY) return covered;
        lookedAt = now;
        return covered = play!.closeUps.sheetOpen;
    }

    private bool Window(out BeachBall.Box box)
    {
        box = default;
        if (stadium?.Window(out var all) != true) return false;
        box = new(all.left + 1, all.right - 1, all.top - 1, all.bottom + 1);
        return true;
    }

    private void Look()
    {
        FieldGulls.People(field, play, people);
        if (gulls is { staying: true }) people.Add(gulls.spot);
    }

    /// <summary>A fan throws one.</summary>
    public bool Come(double now)
    {
        if (isAbout || ReducedMotion.Enabled || play == null || play.isOff || stadium?.Fans is not { Count: > 0 } fans || !Window(out var box)) return false;
        Look();
        flight = PaperPlane.FlightFor(fans, people, box, FlightDice());
        if (flight == null) { noneFits = true; return false; }
        visits.Add();
        (started, clearAt, oversSince, thrown, touched) = (now, -1, 0, true, false);
        Paint(0, 1);
        return true;
    }

    /// <param name="after">Seconds that the field still needs.</param>
    public void AfterBall(bool overEnded, float after)
    {
        if (FieldGulls.match?.currentInning is not { } inning) return;
        if (inning.isEndOfInning()) { Drop(); return; }
        if (!overEnded || !isAbout || clearAt >= 0 || ++oversSince < PaperPlane.STAY) return;
        clearAt = Math.Max(StageClock.GameTime + MathF.Max(after, 0), started + flight!.seconds + PaperPlane.LIE);
    }

    public void Drop()
    {
        (flight, oversSince, clearAt) = (null, 0, -1);
        HideFigure();
    }

    void IFieldVisitor.AfterBall(bool overEnded, float after, bool wicket) => AfterBall(overEnded, after);

    void IFieldVisitor.Leave() => Drop();

    public void OfferTaps(double now, OfferTap offer) { if (Place(now, out var at)) offer(TapAnswers.Kind.Plane, at); }

    public bool Tapped(TapAnswers.Kind kind, Vector2 world, double now) => Flick(now);

    protected override void SwitchedOff()
    {
        Drop();
        (last, Waited) = (-1, 0);
    }

    // ---- taps ---------------------------------------------------------------------------------------

    /// <summary>The place in the world of a plane that lies still.</summary>
    public bool Place(double now, out Vector2 world)
    {
        bool lies = Lies(now);
        world = lies ? Body.WorldPoint(default) : default;
        return lies;
    }

    private bool Lies(double now) => isAbout && clearAt < 0 && now - started >= flight!.seconds + PaperPlane.SKID_MS / 1000;

    /// <summary>Flies on for a short way.</summary>
    public bool Flick(double now)
    {
        if (ReducedMotion.Enabled || play == null || play.isOff || !Place(now, out _) || !Window(out var box)) return false;
        Look();
        if (!PaperPlane.PlaneAt(flight, now - started, out var lying)) return false;
        if (PaperPlane.FlickFrom(lying.at.X, lying.at.Y, lying.facing, people, box, FlightDice()) is not { } on) return false;
        (flight, started, thrown) = (on, now, false);
        flicks++;
        Paint(0, 1);
        return true;
    }
}
