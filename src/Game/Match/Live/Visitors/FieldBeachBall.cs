using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>When the beach ball comes up in the stands, and who else waits for the same quiet moment.</summary>
public sealed class FieldBeachBall : ProjectBaseBehavior, IFieldVisitor
{
    private readonly BeachBall.Book book = new();
    private Gulls.Dice dice = new(1);
    private FieldBallPlay? play;
    private FieldGulls? gulls;
    private StadiumView? stands;
    private Inning? innings;
    private BeachBall.Route? route;
    private double started, last = -1, waited, comeAt = -1;

    /// <summary>No way for the ball was found in the stands that show.</summary>
    private bool noneFits;

    public int pats { get; private set; }
    public bool isUp => route != null;
    public bool isMoving => isUp;
    public BeachBall.Route? way => route;
    public int visits => book.visits;
    public StadiumView? stadium => stands ??= Node.Above<StadiumView>();

    public void Init(FieldBallPlay play, FieldGulls? gulls)
    {
        (this.play, this.gulls) = (play, gulls);
        if (gulls != null) gulls.sharedWait = true;
        Seed(unchecked((uint)StageClock.TickCount * 0x9E3779B1 + 97));
    }

    public void Seed(uint seed) => dice = new(seed);

    private Gulls.Dice RouteDice() => new((uint)(dice.Next() * 4294967296));

    // ---- when it comes ------------------------------------------------------------------------------

    protected override void Step() { if (play != null) Tick(StageClock.GameTime); }

    private void Tick(double now)
    {
        double before = last;
        last = now;
        var inning = FieldGulls.match?.currentInning;
        if (inning != innings)
        {
            if (innings != null) { (book.visits, comeAt) = (0, -1); Drop(); }
            (innings, noneFits) = (inning, false);
        }
        if (gulls?.waiting() == true)
        {
            waited += before < 0 ? 0 : Math.Min(now - before, 1);
            if (waited >= BeachBall.IDLE)
            {
                waited = 0;
                if (inning != null) Waited(now, inning.getOversCompleted());
            }
        }
        else waited = 0;
        if (comeAt >= 0 && now >= comeAt)
        {
            comeAt = -1;
            if (!noneFits) ComeUp(now);
        }
        if (route != null && stadium?.Ball?.Paint(route, Since(now)) != true) route = null;
    }

    private double Since(double now) => Math.Max(0, now - started) * 1000;

    /// <param name="after">Seconds that the field still needs.</param>
    public void AfterBall(bool overEnded, float after)
    {
        if (FieldGulls.match is not { currentInning: { } inning } match) return;
        if (inning.isEndOfInning()) { Drop(); comeAt = -1; return; }
        if (!overEnded || inning.currentOver is not { } over || match.isRainDue() || isUp || comeAt >= 0) return;
        if (BeachBall.VisitAfterOver(over.overNumber, BeachBall.QuietSpell(inning.overs, over.overNumber), book, dice.Next())) comeAt = StageClock.GameTime + MathF.Max(after, 0);
    }

    /// <summary>Play has waited long enough: the ball or the birds come, and whoever can't hands the moment on.</summary>
    public BeachBall.Wait Waited(double now, int over)
    {
        bool ballMay = !noneFits && !isUp && comeAt < 0 && BeachBall.VisitWhileWaiting(over, book), gullsMay = gulls?.MayComeWhileWaiting(over) == true;
        var choice = BeachBall.WaitGoesTo(gullsMay, ballMay, dice.Next());
        if (choice == BeachBall.Wait.Ball && ComeUp(now)) return choice;
        if (gullsMay && gulls!.Arrive(now, over) > 0) return BeachBall.Wait.Gulls;
        return ballMay && choice == BeachBall.Wait.Gulls && ComeUp(now) ? BeachBall.Wait.Ball : BeachBall.Wait.None;
    }

    /// <summary>True when it is on its way.</summary>
    public bool ComeUp(double now)
    {
        if (isUp || ReducedMotion.Enabled || play == null || play.isOff || stadium?.Ball == null) return false;
        if (stands!.Fans is not { Count: > 0 } fans || !stands.Window(out var box)) return false;
        if (BeachBall.RouteFor(fans, box, RouteDice()) is not { } found) { noneFits = true; return false; }
        book.visits++;
        Begin(found, now);
        return true;
    }

    private void Begin(BeachBall.Route next, double now)
    {
        (route, started) = (next, now);
        stands!.Ball!.Paint(route, 0);
    }

    public void Drop()
    {
        route = null;
        if (stands != null) stands.Ball?.Hide();
    }

    void IFieldVisitor.AfterBall(bool overEnded, float after, bool wicket) => AfterBall(overEnded, after);

    void IFieldVisitor.Leave() => Drop();

    protected override void SwitchedOff()
    {
        Drop();
        (comeAt, last, waited) = (-1, -1, 0);
    }

    // ---- taps ---------------------------------------------------------------------------------------

    public void OfferTaps(double now, OfferTap offer) { if (Place(now, out var at, out float radius)) offer(TapAnswers.Kind.Ball, at, radius); }

    public bool Tapped(TapAnswers.Kind kind, Vector2 world, double now) => Pat(now);

    /// <summary>Where it can be tapped, in the world; not any more once it sinks back.</summary>
    public bool Place(double now, out Vector2 world, out float radius)
    {
        (world, radius) = (default, 0);
        if (stands?.Ball is not { Shown: true } ball || !BeachBall.BallAt(route, Since(now), out var place) || place.pat >= route!.pats.Count) return false;
        (world, radius) = (ball.Ball.WorldPoint(default), ball.Node.WorldScale.X * (float)(place.size * BeachBall.RADIUS));
        return true;
    }

    public bool Pat(double now)
    {
        if (route == null || stadium?.Ball == null || stands!.Fans is not { } fans || !stands.Window(out var box)) return false;
        if (BeachBall.PatOn(route, Since(now), fans, box, RouteDice()) is not { } on) return false;
        pats++;
        Begin(on, now);
        return true;
    }
}
