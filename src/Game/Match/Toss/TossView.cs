using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The toss at the ground, over whatever page is open. It starts the match, lives on while the match's page opens below
/// it, and gives way to the players' walk there. What is seen at which instant is <see cref="TossAtGround"/>'s; the
/// ground is built in TossView.Build.cs and drawn anew each frame in TossView.Draw.cs.
/// </summary>
public sealed partial class TossView : Component, IConditionalAndroidBackBlocker
{
    private enum Phase { Arrive, Call, Toss, Choose, After }

    /// <summary>Who goes on with the ground: it waits for the match's page, that page has taken it, or nobody will.</summary>
    private enum Handing { Waiting, Walkout, Alone }

    private const int Order = 20;
    private const float Patience = 8, Dismissal = .15f, LongestStep = .25f;

    /// <summary>None when no toss is on.</summary>
    public static TossView? Current { get; private set; }

    private readonly MatchDayCalendarItem fixture;
    private readonly Team you, them;
    private readonly Action? bat, bowl;
    private readonly bool theyBowlFirst;

    private Phase phase;
    private Handing handing;

    /// <summary>Seconds of the phase, of the squads' drills, and those that the last phase had to wait.</summary>
    private float t, drill = TossWarmUps.START, stalled;
    private float dismissed = -1;
    private double startedAt;
    private int loadedFrame = -1;
    private bool heads, resultHeads, won, userBats, cheered, claimed;

    /// <summary>Taps that came a moment early.</summary>
    private bool? queuedCall, queuedChoice;
    private CoinFlipMotion? motion;

    private TossView(MatchDayCalendarItem fixture, Action? bat, Action? bowl, bool theyBowlFirst)
    {
        (this.fixture, this.bat, this.bowl, this.theyBowlFirst) = (fixture, bat, bowl, theyBowlFirst);
        you = GameManager.currentGame.playerTeam;
        them = fixture.homeTeam.isUserTeam() ? fixture.awayTeam : fixture.homeTeam;
    }

    /// <param name="bat">Starts the match with the user's club batting first; <paramref name="bowl"/> with its rival.</param>
    /// <param name="theyBowlFirst">The rival knows of the rain.</param>
    public static TossView Open(MatchDayCalendarItem fixture, Action? bat, Action? bowl, bool theyBowlFirst)
    {
        Current?.Node.Destroy();
        var root = new Node("toss");
        root.Add(new Canvas { Order = Order, ReferenceSize = new(800, 600) });
        Stage.AddRoot(root);
        root.Survive();
        return Current = root.Add(new TossView(fixture, bat, bowl, theyBowlFirst));
    }

    /// <summary>The match has been started: its page may take over.</summary>
    public bool IsMatchStarted { get; private set; }

    public bool UserBats => userBats;

    /// <summary>The page below hears neither taps nor the back key.</summary>
    public bool blocksAndroidBack => canvas.TakesTaps;

    protected override void Created()
    {
        ThemedDay.Show(this, GameManager.currentGame, fixture);
        if (ReducedMotion.Enabled) phase = Phase.Call;
        Build();
    }

    protected override void SwitchedOn()
    {
        Pages.Loaded += PageLoaded;
        Stage.BeforeDrawing += Settle;
    }

    protected override void SwitchedOff()
    {
        Pages.Loaded -= PageLoaded;
        Stage.BeforeDrawing -= Settle;
    }

    protected override void Destroyed()
    {
        if (Current == this) Current = null;
        ThemedDay.Hide(this);
    }

    private void PageLoaded(string page) => loadedFrame = StageClock.Frame;

    protected override void Step()
    {
        float step = MathF.Min((float)StageClock.GameDelta, LongestStep);
        if (dismissed >= 0 && (dismissed += step) >= Dismissal) { Close(); return; }
        Advance(step);
        if (Node.Exists) Draw();
    }

    // ---- the clock ----------------------------------------------------------------------------------------

    private TossAtGround.Clocks Clocks => phase switch
    {
        Phase.Arrive => new(t, -1, -1),
        Phase.Call => new(TossAtGround.ARRIVE, -1, -1),
        Phase.Toss => new(TossAtGround.ARRIVE, t, -1),
        Phase.Choose => new(TossAtGround.ARRIVE, TossAtGround.CHOICE_IN, -1),
        _ => new(TossAtGround.ARRIVE, won ? TossAtGround.CHOICE_IN : TossAtGround.LOST_TOTAL, t),
    };

    /// <summary>Seconds since the squads broke off; negative before.</summary>
    private float SinceSelection => TossWarmUps.Since(Clocks, won) is >= 0 and var since ? since + stalled : -1;

    private void Advance(float step)
    {
        if (SinceSelection < 0) drill += step;
        switch (phase)
        {
            case Phase.Arrive:
                t += step;
                if (t < TossAtGround.ARRIVE) break;
                Enter(Phase.Call);
                if (queuedCall is { } call) Call(call);
                break;
            case Phase.Toss:
                t += step;
                if (!cheered && t >= TossAtGround.RESULT) Cheer();
                if (won && t >= TossAtGround.CHOICE_IN)
                {
                    Enter(Phase.Choose);
                    if (queuedChoice is { } choice) Choose(choice);
                }
                else if (!won)
                {
                    if (t >= TossAtGround.CHOICE + TossAtGround.DECIDE) StartMatch();
                    if (t >= TossAtGround.LOST_TOTAL) Enter(Phase.After);
                }
                break;
            case Phase.After: Leave(step); break;
        }
    }

    private void Enter(Phase next) => (phase, t) = (next, 0);

    private void Cheer()
    {
        cheered = true;
        if (ClubColours.InMatch(won ? you : them) is { } colour) stadium.Wave(colour, held: false);
    }

    // ---- the player's word --------------------------------------------------------------------------------

    /// <summary>Each match has its own, or whoever lost could leave the game before the match is saved and toss again.</summary>
    public static DrsAnswer.Random LuckOf(MatchDayCalendarItem fixture) => new(DrsAnswer.Hash("toss:" + RainForecast.KeyOf(fixture)));

    public void Call(bool heads)
    {
        if (phase == Phase.Arrive) queuedCall = heads;
        if (phase != Phase.Call) return;
        var luck = LuckOf(fixture);
        this.heads = heads;
        // A player's first match begins with luck.
        won = luck.Next() < .5 || GameManager.rirerIraz.totalMatchesPlayed == 0;
        resultHeads = heads == won;
        userBats = theyBowlFirst || (read.pitchCall != 0 ? read.pitchCall < 0 : luck.Next() < .5);
        motion = new(default, heads, resultHeads, bounceOver: Chance.Real() < 1 / 3f);
        Enter(Phase.Toss);
        if (ReducedMotion.Enabled) t = TossAtGround.RESULT;
        Draw();
    }

    public void Choose(bool bat)
    {
        if (phase == Phase.Toss && won && t >= TossAtGround.CHOICE) queuedChoice = bat;
        if (phase != Phase.Choose) return;
        userBats = bat;
        Enter(Phase.After);
        StartMatch();
        Draw();
    }

    private void StartMatch()
    {
        if (IsMatchStarted) return;
        IsMatchStarted = true;
        startedAt = StageClock.RealTime;
        VornAnalytics.logEvent(LogKeys.EVENT_TOSS, won ? "won" : "lost", userBats ? "bat" : "bowl");
        if (ClubColours.InMatch(userBats ? you : them) is { } colour) stadium.Batting(colour);
        (userBats ? bat : bowl)?.Invoke();
    }

    // ---- the hand-over ------------------------------------------------------------------------------------

    /// <summary>The players' walk to the middle takes a running toss over; none when there is nothing to take.</summary>
    public static TossView? Claim()
    {
        if (Current is not { IsMatchStarted: true, dismissed: < 0 } toss) return null;
        toss.claimed = true;
        return toss;
    }

    /// <summary>The match's field and its title are there: from now on the toss lies exactly over them.</summary>
    public void Ready(Node field, Node titleCard)
    {
        (followed, followedCard) = (field, titleCard);
        if (handing == Handing.Waiting) handing = Handing.Walkout;
    }

    /// <summary>The toss is over, and the squads are out of the way.</summary>
    public bool Going => phase == Phase.After && handing != Handing.Waiting && t >= TossAtGround.GoesAt(won) && (warmUps == null || SinceSelection >= TossWarmUps.OUT_AFTER);

    public void Dismiss() => dismissed = MathF.Max(dismissed, 0);

    private void Leave(float step)
    {
        float goes = TossAtGround.GoesAt(won), before = t;
        if (handing == Handing.Waiting)
        {
            bool pageMayCome = claimed || loadedFrame < 0 || StageClock.Frame - loadedFrame <= 1;
            if (!pageMayCome || StageClock.RealTime - startedAt > Patience) handing = Handing.Alone;
        }
        t = handing == Handing.Waiting ? MathF.Max(t, MathF.Min(t + step, goes)) : t + step;
        stalled += step - (t - before);
        bool over = handing switch
        {
            Handing.Alone => t >= goes + TossAtGround.BACK + InningsWalkout.GLIDE + TossAtGround.LEAVE,
            Handing.Walkout => t >= TossAtGround.AFTER,
            _ => false,
        };
        if (over && warmUps?.Gone != false) Close();
    }

    private void Close()
    {
        if (Current == this) Current = null;
        Node.Destroy();
    }
}
