using System.Globalization;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The twelfth man and his box of spare balls, for a six that nobody brings back. The match waits until he is off the grass.</summary>
public sealed class FieldBallBox : ProjectBaseBehavior, IFieldVisitor
{
    private const float K = BallBox.K, BALL = 2 * BallBox.R * K, LEAST_DEPTH = .55f;
    private const string SEASON_OF = "ball_box_season", SEASON_VISITS = "ball_box_season_visits";

    private static readonly Color BOX = Color.Hex("#7D5F3A"), COVER = Color.Hex("#A07C4F"), GRAIN = Color.Hex("#8C6B43"), LINING = Color.Hex("#E9DFC8"),
        INSIDE = Color.Hex("#30363D"), CLASP = Color.Hex("#D5DADF"), SHINE = Color.Hex("#FFE48A");

    // Counts outlive the field; an innings is held weakly, or a finished match would stay.
    private static readonly WeakReference<Inning?> visitedInning = new(null);
    private static int visited;

    private readonly Gulls.Dice dice = new(unchecked((uint)StageClock.TickCount * 2246822519 + 3266489917));
    private readonly Image[] balls = new Image[BallBox.SLOTS];
    private FieldBallPlay play = null!;
    private Field field = null!;
    private FadeGroup group = null!;
    private Node root = null!, box = null!, man = null!, shadow = null!;
    private Image cover = null!, grain = null!, clasp = null!, ball = null!;
    private FieldMarker? marker;
    private BallBox.Visit? visit;
    private Inning? dueInning, dueFor;
    private double started, ticked;
    private int dueBalls;
    private bool due;

    /// <summary>Where the six of this ball came down; none for any other ball.</summary>
    public SixLandings.Place? landedAt;

    /// <summary>For whoever wants to see him: every lost ball brings him.</summary>
    public static bool everySix { get; set; }

    public bool isOn => visit != null;
    public bool isMoving => isOn;
    public bool holdsTheMatch => visit != null && visit.offGrass > ticked - started;
    public BallBox.Visit? way => visit;
    public BallBox.Pose pose { get; private set; }

    // ---- pictures -----------------------------------------------------------------------------------

    public void Init(FieldBallPlay play, Field field, Node layer, Sprite circle)
    {
        (this.play, this.field) = (play, field);
        root = new Node("ball_box", layer) { Size = default, Position = default };
        group = root.Add(new FadeGroup { TakesTaps = false });
        man = Dot("twelfth_man", root, circle, 11.2f, Color.White).Node;
        marker = FieldMarker.On(man.Get<Image>()!);

        box = new Node("box", root) { Size = default };
        Vector2 size = new Vector2(BallBox.W, BallBox.H) * K;
        shadow = Block("shadow", box, size, Color.Black.WithAlpha(.28f)).Node;
        Block("body", box, size, BOX);
        Block("inside", box, size - new Vector2(2 * BallBox.WALL * K), INSIDE);
        for (int i = 0; i < balls.Length; i++)
        {
            balls[i] = Dot("ball", box, circle, BALL, FieldBallPlay.GOLD);
            balls[i].Node.Position = BallBox.Slot(i) * K;
            Dot("shine", balls[i].Node, circle, .96f, SHINE).Node.Position = new(-.45f, .45f);
        }
        cover = Block("lid", box, size, COVER);
        (cover.Node.Pivot, cover.Node.Position) = (new(.5f, 0), new(0, -size.Y / 2));
        grain = Block("grain", box, new(11, .55f), GRAIN);
        clasp = Block("clasp", box, new(2.25f, 1.25f), CLASP);
        ball = Dot("new_ball", root, circle, BALL, FieldBallPlay.GOLD);
        root.On = false;
    }

    private static Image Dot(string name, Node parent, Sprite circle, float across, Color colour) =>
        new Node(name, parent) { Size = new(across), Position = default }.Add(new Image { Sprite = circle, Color = colour, TakesTaps = false });

    private static Image Block(string name, Node parent, Vector2 size, Color colour) =>
        new Node(name, parent) { Size = size, Position = default }.Add(new Image { Color = colour, TakesTaps = false });

    // ---- when he comes ------------------------------------------------------------------------------

    public void AfterBall()
    {
        var inning = MatchController.currentMatchController?.currentInning;
        if (inning == null) { landedAt = null; return; }
        if (AfterBall(inning, inning.isEndOfInning())) (dueInning, dueBalls) = (inning, inning.getBallsBowled());
    }

    void IFieldVisitor.AfterBall(bool overEnded, float after, bool wicket) => AfterBall();

    public void BeforeBall(double now, bool room, Action<string?>? say) { if (!isOn && isDue) if (room) ComeOn(now); else Skip(); }

    public bool AfterBall(Inning inning, bool inningsOver)
    {
        var landed = landedAt;
        (landedAt, due) = (null, false);
        if (inningsOver || isOn || landed is not { } place) return false;
        double roll = dice.Next();
        dueFor = inning;
        return due = BallBox.DueAfter(place, VisitsIn(inning), SeasonSoFar, everySix ? 0 : roll);
    }

    /// <summary>Only until the next ball is bowled.</summary>
    public bool isDue
    {
        get
        {
            if (!due) return false;
            if (dueInning != null && (MatchController.currentMatchController?.currentInning != dueInning || dueInning.getBallsBowled() != dueBalls)) due = false;
            return due;
        }
    }

    private static int VisitsIn(Inning? inning)
    {
        if (inning == null || !visitedInning.TryGetTarget(out var last) || last != inning)
        {
            visitedInning.SetTarget(inning);
            visited = 0;
        }
        return visited;
    }

    /// <summary>Forgets the innings that was counted last.</summary>
    public static void Forget() { visitedInning.SetTarget(null); visited = 0; }

    private static string Season => GameManager.currentGame is { } game && GameManager.currentSeason is { } season
        ? string.Create(CultureInfo.InvariantCulture, $"{game.startingYear}/{season.year}") : "";

    private static int SeasonSoFar => DeviceSettings.GetText(SEASON_OF) == Season ? DeviceSettings.GetInt(SEASON_VISITS) : 0;

    // ---- the visit ----------------------------------------------------------------------------------

    public bool ComeOn(double now)
    {
        due = false;
        if (isOn || field == null || ReducedMotion.Enabled || play.isOff) return false;
        visited = VisitsIn(dueFor) + 1;
        int thisSeason = SeasonSoFar + 1;
        DeviceSettings.Set(SEASON_OF, Season);
        DeviceSettings.Set(SEASON_VISITS, thisSeason);

        List<Vector2> everyone = [CommentaryShot.KEEPER];
        if (field.fieldSetup is { } setup)
            foreach (var position in setup.positions) everyone.Add(new(position.position.x, position.position.y));
        for (int i = 0; i <= 4; i++) everyone.Add(Vector2.Lerp(CommentaryShot.STRIKER, CommentaryShot.NON_STRIKER, i / 4f));
        visit = BallBox.VisitTo(play.middle.look.mark, everyone);
        started = ticked = now;
        if (marker != null) marker.Club = FieldMarker.On(play.bowler).Club;
        root.On = true;
        Paint(0);
        return true;
    }

    public void Skip() => due = false;

    /// <summary>Everybody leaves the field.</summary>
    public void Leave()
    {
        (due, landedAt) = (false, null);
        End();
    }

    private void End()
    {
        visit = null;
        if (root != null) root.On = false;
    }

    protected override void SwitchedOff() => End();

    protected override void Step()
    {
        if (visit == null) return;
        ticked = StageClock.GameTime;
        if (ticked - started >= visit.seconds) End(); else Paint(ticked - started);
    }

    private void Paint(double t)
    {
        bool shows = BallBox.PoseAt(visit, t, out var now);
        group.Opacity = shows ? (float)now.shows : 0;
        if (!shows) return;
        pose = now;
        float turn = BallBox.Turn(now.boxFacing);
        (man.Position, box.Position, box.Turn) = (now.at, now.boxAt, turn);
        // The light comes from where it comes, however the box is held.
        shadow.Position = Vector2.Transform(new Vector2(.4f, -.5f) * K, Matrix3x2.CreateRotation(-turn * MathF.PI / 180));
        for (int i = 0; i < balls.Length; i++) balls[i].Node.On = (now.empty >> i & 1) == 0;
        PaintLid((float)now.lid);
        ball.Node.On = BallBox.BallAt(visit!, now, out var at, out float across);
        (ball.Node.Position, ball.Node.Size) = (at, new(across));
    }

    private void PaintLid(float angle)
    {
        float c = MathF.Cos(angle * MathF.PI / 180), size = BallBox.H * K, depth = MathF.Max(LEAST_DEPTH, MathF.Abs(c) * size);
        (cover.Node.Size, cover.Node.Scale, cover.Color) = (new(BallBox.W * K, depth), new(1, c < 0 ? -1 : 1), c < 0 ? LINING : COVER);
        (grain.Node.On, grain.Node.Position) = (c >= .25f, new(0, depth / 2 - size / 2));
        (clasp.Node.On, clasp.Node.Position) = (c >= .85f, new(0, depth - size / 2 - .625f));
    }
}
