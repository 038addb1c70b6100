/*
 * Decides when a flock lands on the outfield or a lone bird flies over, and scatters the flock
 * when something comes near. AfterBall draws at the end of an over and notes due times in arriveAt
 * and passAt; Tick compares them with the game's clock each frame, calls Arrive or PassNow, looks
 * for moving things and then moves the birds. A long wait for the player can bring a flock too.
 * Init has to come first, since Step ticks only once play is set. The draws share one dice, so
 * adding or moving one changes the later ones.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Gulls or pigeons that come down on the outfield between overs, and one bird that crosses the sky. They hop and
/// peck until the ball, a runner, the dog or a tap scatters them. Points lie in the frame of the field.
/// </summary>
public sealed partial class FieldGulls : ProjectBaseBehavior, IFieldVisitor
{
    /// <summary>A thing that was seen farther from its last place has jumped there, not run.</summary>
    public const float JUMP_BALL = 120, JUMP_RUNNER = 60;

    /// <summary>
    /// Init makes this many birds and Arrive gives them landings by index, so a flock must not have
    /// more than 8.
    /// </summary>
    private const int MOST_BIRDS = 8;

    private readonly List<Bird> birds = [];
    private readonly Dictionary<Node, (Vector2 At, double Time)> seen = [];
    private readonly List<Vector2> people = [];
    private readonly int[] turnsTaken = new int[4];
    private readonly Gulls.Book book = new();
    private Gulls.Dice dice = new(1);
    private FieldBallPlay? play;
    private Field? field;
    private Node layer = null!, sky = null!;
    private Inning? innings;
    /// <summary>
    /// Times on the game's clock, with -1 for no step so far or nothing due; waited sums the
    /// seconds of an idle match.
    /// </summary>
    private double last = -1, arriveAt = -1, passAt = -1, waited;
    private int arriveOver, since;
    private Gulls.Kinds? pinned;
    private MatchDayCalendarItem? kindsDay;
    private Gulls.Kinds kindsOfDay = Gulls.AS_BUILT;

    /// <summary>The beach ball counts the waiting time for both, and decides who comes.</summary>
    public bool sharedWait;

    public Vector2 spot { get; private set; }
    public int scatters { get; private set; }
    public bool scatteredByBall { get; private set; }
    public bool pigeons { get; private set; }
    public float space => (float)(pigeons ? Gulls.PIGEON_SPACE : Gulls.SPACE);
    public int Turns(Gulls.Ground kind) => turnsTaken[(int)kind];

    /// <summary>Between two steps a bird on the grass stands still.</summary>
    public bool isMoving => passing || birds.Exists(bird => bird.state is not (State.Off or State.Down));
    public bool any => birds.Exists(bird => bird.state != State.Off);
    public bool staying => birds.Exists(bird => bird.stays);
    public int stayingCount => birds.Count(bird => bird.stays);

    internal static MatchController? match => MatchController.currentMatchController;

    /// <param name="layer">Lies just below the players.</param>
    /// <param name="sky">Lies above them.</param>
    public void Init(FieldBallPlay play, Field field, Node layer, Node sky, Sprite? circle)
    {
        (this.play, this.field, this.layer, this.sky) = (play, field, layer, sky);
        Seed((uint)StageClock.TickCount);
        PaintAhead(kinds);
        // Passer asks for its sprites while it is being built. Outside DrawAhead the first request
        // would wait for all the paintings that PaintAhead has just begun.
        DrawAhead(() =>
        {
            for (int i = 0; i < MOST_BIRDS; i++) birds.Add(new(layer));
            passer = new(layer, sky);
            if (kinds.sky == Gulls.Sky.Kite) passer.BuildKite();
        });
    }

    public void Seed(uint seed) => dice = new(seed);

    /// <summary>Holds the kinds of birds, for whoever wants to see some.</summary>
    public void Dress(Gulls.Kinds? kinds) => pinned = kinds;

    private Gulls.Kinds kinds
    {
        get
        {
            if (pinned is { } held) return held;
            var day = match?.calendarItem ?? match?.scorecard?.matchDayItem;
            if (day == null) return Gulls.AS_BUILT;
            // The kinds come from the day's own seed, not from dice, so they cost no draw, and
            // they are worked out again only when the day changes.
            if (day != kindsDay) (kindsDay, kindsOfDay) = (day, Gulls.KindsOf(Gulls.SeedOf(day)));
            return kindsOfDay;
        }
    }

    // ---- when they come -----------------------------------------------------------------------------

    /// <summary>The match stands still and waits for the player.</summary>
    public bool waiting() => match?.currentInning is { } inning && !inning.isEndOfInning() && play is { isOff: false, isBusy: false, awaitsWalk: false, isWalking: false }
        && scene is GamePlayScene { simulationState: GamePlayScene.SimulationState.STOPPED } && !Overlay.AnyOpen;

    public bool MayComeWhileWaiting(int over) => !any && arriveAt < 0 && Gulls.VisitWhileWaiting(over, book);

    /// <param name="after">Seconds that the field still needs.</param>
    public void AfterBall(bool overEnded, float after)
    {
        if (match?.currentInning is not { } inning) return;
        OverEnded(inning.isEndOfInning(), overEnded ? inning.currentOver : null, after, StageClock.GameTime, overEnded && match.isRainDue());
    }

    void IFieldVisitor.AfterBall(bool overEnded, float after, bool wicket) => AfterBall(overEnded, after);

    private void OverEnded(bool inningsOver, Over? over, float after, double now, bool rainDue)
    {
        if (inningsOver) { leaveAll(now); return; }
        if (over == null || rainDue) return;
        if (staying)
        {
            // Arrive sets since to 0, so with a STAY of 2 the flock would leave at the second end
            // of an over after its landing. That over draws no new visit.
            if (++since >= Gulls.STAY) leaveAll(now);
            return;
        }
        double due = now + MathF.Max(after, 0);
        // The order of the draws is part of the rules.
        bool visit = Gulls.VisitAfterOver(over.overNumber, Gulls.Quiet(over.balls), book, dice.Next());
        if (visit) (arriveOver, arriveAt) = (over.overNumber, due);
        // The pass is drawn only if no bird is flying or due, as && stops before dice.Next(); a
        // change to these tests shifts the later draws.
        if (!passing && passAt < 0 && Gulls.PassAfterOver(over.overNumber, visit, book, dice.Next())) passAt = due;
    }

    /// <summary>A flock comes down; the answer is its number of birds.</summary>
    public int Arrive(double now, int over)
    {
        if (ReducedMotion.Enabled || play == null || play.isOff) return 0;
        People(field, null, people);
        // Without a clear spot the visit is lost, as Tick has already cleared its due time, and
        // the book doesn't count it.
        if (!Gulls.Spot(people, out var clear)) return 0;
        spot = clear;
        pigeons = kinds.grass == Gulls.Grass.Pigeon;
        var landings = Gulls.Flock(spot, dice, kinds.grass);
        // The direction from the field's origin out to the spot; a draw between 0 and 1 turns it
        // by up to 30 degrees to either side.
        double way = Math.Atan2(spot.Y, spot.X) + (dice.Next() - .5) * Math.PI / 3;
        for (int i = 0; i < landings.Count; i++)
            birds[i].Arrive(landings[i], pigeons, way, now + (double)i / landings.Count * Gulls.ARRIVE_STAGGER, dice.Between(Gulls.ARRIVE_MIN, Gulls.ARRIVE_MAX));
        book.visits++;
        (book.last, since) = (over, 0);
        return landings.Count;
    }

    /// <summary>Where people stand whom the side-shows keep clear of.</summary>
    /// <param name="play">Adds those who are moving about, too.</param>
    internal static void People(Field? field, FieldBallPlay? play, List<Vector2> into)
    {
        into.Clear();
        if (field?.fieldSetup is { } setup)
            foreach (var position in setup.positions) into.Add(new(position.position.x, position.position.y));
        into.AddRange(Gulls.AROUND);
        if (play == null) return;
        foreach (var person in play.persons)
            if (person.IsRunning) into.Add(person.Node.Position);
    }

    // ---- each frame ---------------------------------------------------------------------------------

    protected override void Step()
    {
        if (begun.Count > 0) finishDrawings(false);
        if (play != null) Tick(StageClock.GameTime);
    }

    private void Tick(double now)
    {
        // The first step counts no time, and a long gap counts as one second, so that a pause
        // can't use up the idle wait at once.
        double passed = last < 0 ? 0 : Math.Min(now - last, 1);
        last = now;
        var inning = match?.currentInning;
        if (inning != innings)
        {
            if (innings != null) NewInnings();
            innings = inning;
        }
        if (!sharedWait && arriveAt < 0 && !any && inning != null && waiting())
        {
            waited += passed;
            if (waited >= Gulls.IDLE)
            {
                // Starts over even if nobody comes, so the question is asked once per IDLE, not
                // each frame.
                waited = 0;
                int over = inning.getOversCompleted();
                if (Gulls.VisitWhileWaiting(over, book)) Arrive(now, over);
            }
        }
        else waited = 0;
        // The due time is cleared before the check, so a flock that finds birds still there is
        // dropped, not put off.
        if (arriveAt >= 0 && now >= arriveAt)
        {
            arriveAt = -1;
            if (!any) Arrive(now, arriveOver);
        }
        if (passAt >= 0 && now >= passAt)
        {
            passAt = -1;
            if (!staying) PassNow(now);
        }
        if (passing) passer!.Step(now, dice);
        // Looking comes before moving, so the first scattered bird can leave in this same frame.
        // With none on the grass the old places are forgotten, or the next flock would see false
        // speeds.
        if (AnyGrounded) lookOut(now); else seen.Clear();
        foreach (var bird in birds)
            if (bird.state != State.Off) bird.Move(now, this);
    }

    /// <summary>
    /// The -99 puts the last visit well before the first over.
    /// </summary>
    private void NewInnings()
    {
        (book.visits, book.last, book.passes, arriveAt, passAt) = (0, -99, 0, -1, -1);
        hidePasser();
        foreach (var bird in birds) bird.Hide();
    }

    /// <summary>
    /// last goes back to -1 so that the time spent switched off doesn't count as waiting.
    /// </summary>
    protected override void SwitchedOff()
    {
        foreach (var bird in birds) bird.Hide();
        seen.Clear();
        (arriveAt, passAt, last, waited) = (-1, -1, -1, 0);
        hidePasser();
    }

    // ---- what scatters them -------------------------------------------------------------------------

    private bool AnyGrounded
    {
        get
        {
            foreach (var bird in birds) if (bird.grounded) return true;
            return false;
        }
    }

    /// <summary>
    /// Stops at the first thing that scatters the flock. The others keep their older place and time
    /// in seen, so their next velocity is still measured over the right span.
    /// </summary>
    private void lookOut(double now)
    {
        if (Watch(play!.ballDot, true, now) || Watch(play.ball.shadow, true, now)) return;
        foreach (var person in play.persons)
            if (Watch(person, false, now)) return;
        if (field != null)
            foreach (var fielder in field.fielders)
                if (watch(fielder, false, fielder.Position, now)) return;
        if (play.dogView is { isOn: true } dog) watch(dog.Node, false, dog.at, now);
        else if (play.dogView != null) seen.Remove(play.dogView.Node);
    }

    private bool Watch(Image? image, bool ball, double now)
    {
        if (image == null) return false;
        if (image.IsRunning) return watch(image.Node, ball, image.Node.Position, now);
        // Forgotten while hidden, so that it doesn't seem to race from its old place when it shows
        // again.
        seen.Remove(image.Node);
        return false;
    }

    private bool watch(Node key, bool ball, Vector2 at, double now)
    {
        // These hold for a first sight and for a jump: a runner that is 70 from its last place has
        // passed JUMP_RUNNER, so it counts as standing still at the new one.
        Vector2 velocity = default, was = at;
        if (seen.TryGetValue(key, out var before) && Vector2.Distance(before.At, at) <= (ball ? JUMP_BALL : JUMP_RUNNER))
        {
            was = before.At;
            if (now > before.Time) velocity = (at - was) / (float)(now - before.Time);
        }
        seen[key] = (at, now);
        foreach (var bird in birds)
        {
            if (!bird.grounded || !Gulls.Startles(bird.at, ball, at, was, velocity)) continue;
            scatteredByBall = ball;
            scatter(now, at);
            return true;
        }
        return false;
    }

    /// <summary>The nearest flies first, away from what scared it.</summary>
    private void scatter(double now, Vector2 from)
    {
        scatters++;
        bool first = true;
        foreach (var bird in birds.Where(bird => bird.grounded).OrderBy(bird => Vector2.DistanceSquared(bird.at, from)).ToArray())
        {
            // Only the first is sure of its turn; the others draw their own delays and may
            // overtake each other.
            double delay = first ? 0 : dice.Between(Gulls.FOLLOW_MIN, Gulls.FOLLOW_MAX);
            first = false;
            bird.TakeOff(now + delay, Gulls.TakeOffWay(bird.at, from, dice.Between(-Gulls.LEAVE_TURN, Gulls.LEAVE_TURN)), dice.Between(Gulls.LEAVE_MIN, Gulls.LEAVE_MAX), false);
        }
    }

    private void leaveAll(double now)
    {
        (arriveAt, passAt) = (-1, -1);
        int gone = 0;
        // Birds still arriving vanish at once, those on the grass leave one after another, and
        // those in other states are left alone.
        foreach (var bird in birds)
            if (bird.state == State.Arriving) bird.Hide();
            else if (bird.grounded)
            {
                // Outwards from the field's origin, turned by up to .4 radians for a draw between
                // 0 and 1.
                double way = Math.Atan2(bird.at.Y, bird.at.X) + (dice.Next() - .5) * .8;
                bird.TakeOff(now + gone++ * Gulls.CALM_STAGGER, (float)way, dice.Between(Gulls.CALM_MIN, Gulls.CALM_MAX), true);
            }
    }

    /// <summary>Every bird goes, in its own time.</summary>
    public void Leave() => leaveAll(StageClock.GameTime);

    // ---- taps ---------------------------------------------------------------------------------------

    public void OfferTaps(double now, OfferTap offer)
    {
        Grounded(tappable);
        foreach (var bird in tappable) offer(TapAnswers.Kind.Gulls, bird);
        if (Overhead(out var at)) offer(TapAnswers.Kind.Bird, at);
    }

    public bool Tapped(TapAnswers.Kind kind, Vector2 world, double now) => kind == TapAnswers.Kind.Bird ? Spook(world, now) : Shoo(world, now);

    private readonly List<Vector2> tappable = [];

    /// <summary>The places in the world of all birds on the grass.</summary>
    public int Grounded(List<Vector2> into)
    {
        into.Clear();
        foreach (var bird in birds) if (bird.grounded) into.Add(bird.world);
        return into.Count;
    }

    public bool Shoo(Vector2 world, double now)
    {
        if (!AnyGrounded || layer.LocalPoint(world) is not { } at) return false;
        scatteredByBall = false;
        // Taking off the centre turns the layer's local point into the birds' frame, where the
        // middle of the layer is (0, 0).
        scatter(now, at - layer.Rect.Centre);
        return true;
    }
}
