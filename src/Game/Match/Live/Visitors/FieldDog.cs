using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A dog that runs onto the field once in some twenty matches; play waits until it is gone. A tap pats it, three
/// times at most.
/// </summary>
public sealed partial class FieldDog : ProjectBaseBehavior, IFieldVisitor
{
    /// <summary>A close-up that never lets it go holds it no longer than this beyond its own length.</summary>
    private const float LONGEST_HOLD = .5f;

    private static readonly MatchVisits visits = new();

    private readonly List<double> pets = [];
    private readonly List<Vector2> people = [];
    private Gulls.Dice dice = new(1);
    private FieldBallPlay? play;
    private Field? field;
    private DogStopsPlay.Route? route;
    private double started, ticked, heldAt = -1;
    private Action<string?>? say;
    private bool due, stopSaid;
    private Inning? dueInning;
    private int dueBalls;

    /// <summary>Called when it stands still for the first time.</summary>
    public Action<FieldDog>? stopped;

    public bool isOn => route != null;
    public bool isMoving => isOn;
    public bool holdsTheMatch => isOn;
    public bool isHeld => heldAt >= 0;
    public DogStopsPlay.Route? way => route;
    public DogStopsPlay.Pose pose { get; private set; }
    public int petted => pets.Count;

    /// <summary>On the field.</summary>
    public Vector2 at { get; private set; }
    public Vector2 worldAt => root?.WorldPoint(default) ?? default;

    public static void Forget() => visits.Forget();

    public void Init(FieldBallPlay play, Field field, Node layer, Sprite? circle)
    {
        (this.play, this.field) = (play, field);
        Seed(unchecked((uint)StageClock.TickCount * 0x85EBCA77 + 311));
        Build(layer);
    }

    public void Seed(uint seed) => dice = new(seed);

    // ---- when it comes ------------------------------------------------------------------------------

    public void AfterBall(bool overEnded, bool wicket)
    {
        if (!overEnded || FieldGulls.match?.currentInning is not { currentOver: { } over } inning || inning.isEndOfInning()) return;
        double roll = dice.Next();
        if (isOn) return;
        due = DogStopsPlay.DueAfterOver(over.overNumber, wicket, visits.Count, roll);
        (dueInning, dueBalls) = (due ? inning : null, inning.getBallsBowled());
    }

    void IFieldVisitor.AfterBall(bool overEnded, float after, bool wicket) => AfterBall(overEnded, wicket);

    public void BeforeBall(double now, bool room, Action<string?>? say) { if (!isOn && isDue) if (room && say != null) ComeOn(now, say); else Skip(); }

    /// <summary>It comes before the very next ball or not at all.</summary>
    public bool isDue
    {
        get
        {
            if (due && dueInning != null && (FieldGulls.match?.currentInning != dueInning || dueInning.getBallsBowled() != dueBalls)) due = false;
            return due;
        }
    }

    /// <summary>Makes it due now, for whoever wants to see it.</summary>
    public void Call() => (due, dueInning) = (true, null);

    public void Skip() => due = false;

    /// <param name="say">Gets its two lines; none when it is sent away.</param>
    public bool ComeOn(double now, Action<string?>? say)
    {
        due = false;
        if (isOn || play == null || play.isOff || ReducedMotion.Enabled) return false;
        FieldGulls.People(field, play, people);
        route = DogStopsPlay.RouteFor(people, dice);
        if (route == null) return false;
        visits.Add();
        (started, ticked, heldAt, this.say, stopSaid) = (now, now, -1, say, false);
        pets.Clear();
        root!.On = true;
        Paint(0, 0);
        say?.Invoke(DogStopsPlay.ON);
        return true;
    }

    // ---- while it is on -----------------------------------------------------------------------------

    protected override void Step() { if (isOn) Tick(StageClock.GameTime); }

    private void Tick(double now)
    {
        ticked = now;
        if (isHeld)
        {
            if (now - heldAt <= RareCloseUps.WholeSeconds(RareCloseUps.Moment.Dog) + LONGEST_HOLD) return;
            Release();
        }
        double wall = Math.Max(0, now - started), visit = DogStopsPlay.VisitClock(wall, pets);
        if (visit >= route!.seconds) { end(DogStopsPlay.OFF); return; }
        Paint(visit, wall);
        if (stopSaid || pose is not { part: 1, alpha: >= 1 }) return;
        stopSaid = true;
        stopped?.Invoke(this);
    }

    /// <summary>Stands still while its close-up is shown.</summary>
    public void Hold() { if (isOn && !isHeld) heldAt = ticked; }

    public void Release()
    {
        if (!isHeld) return;
        started += ticked - heldAt;
        heldAt = -1;
    }

    /// <summary>Sends it away without a word.</summary>
    public void Leave() => end(null);

    public void OfferTaps(double now, OfferTap offer) { if (isOn && pose.alpha >= 1) offer(TapAnswers.Kind.Dog, worldAt); }

    public bool Tapped(TapAnswers.Kind kind, Vector2 world, double now) => Pet(now);

    protected override void SwitchedOff() => end(null);

    private void end(string? line)
    {
        bool was = isOn;
        var last = say;
        (route, heldAt, say) = (null, -1, null);
        if (root != null) root.On = false;
        if (was) last?.Invoke(line);
    }

    public bool Pet(double now)
    {
        if (!isOn || isHeld || pose.alpha < 1 || pets.Count >= DogStopsPlay.PET_MOST) return false;
        double t = Math.Max(0, now - started);
        if (pets.Count > 0 && t - pets[^1] < DogStopsPlay.PET_SECONDS) return false;
        pets.Add(t);
        return true;
    }
}
