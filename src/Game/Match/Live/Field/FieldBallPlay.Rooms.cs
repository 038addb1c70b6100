using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.FieldDots;

namespace Kestova.Screens;

/// <summary>What there is on the field: its layers, a class for each topic of a ball, and the side-shows.</summary>
public sealed partial class FieldBallPlay
{
    /// <summary>The ball, its tail and lines, and the runs.</summary>
    public static readonly Color GOLD = VornColor.STAR_GOLD;

    /// <summary>Whatever tells of a wicket.</summary>
    public static readonly Color OUT = CommentaryCard.RED;
    public static readonly Color EDGE = Color.Bytes(67, 55, 28);
    public static readonly Color SHADOW = Color.Bytes(16, 37, 26);

    public const float DOT = 11.2f, BATTER_EDGE = 1.6f, BALL = 9.5f;

    // ---- a class for each topic of a ball -------------------------------------------------------

    /// <summary>Whatever holds the people, and a batter's way off and on, for which the match waits.</summary>
    internal readonly Jobs busy = new(), walks = new();

    /// <summary>For catches that go over the rope and back.</summary>
    internal readonly Gulls.Dice relayDice = new(unchecked(977 + (uint)StageClock.TickCount * 2654435761));

    public Field field { get; private set; } = null!;
    public StadiumView stadium { get; private set; } = null!;
    public FieldOnPage page { get; private set; } = null!;
    public Middle middle { get; private set; } = null!;
    public FieldBall ball { get; private set; } = null!;
    public BallLine line { get; private set; } = null!;
    public FieldJoy joy { get; private set; } = null!;
    public CloseCall closeCall { get; private set; } = null!;

    private EdgeMoves edge = null!;
    private FoursAndSixes boundary = null!;
    private BoundaryMarks marks = null!;
    private FieldSpray spray = null!;
    private InsideForRain rain = null!;
    private BattersWalk walk = null!;
    private KeepApart apart = null!;

    public HonourGuard guard { get; private set; } = null!;
    public NameTags names { get; private set; } = null!;
    public LandedSix six { get; private set; } = null!;
    public FieldCloseUps closeUps { get; private set; } = null!;

    // ---- what else lives here -------------------------------------------------------------------

    public IFieldVisitor[] visitors { get; private set; } = [];
    public FieldDog dogView { get; private set; } = null!;
    public FieldBallBox ballBoxView { get; private set; } = null!;
    public FieldPaperPlane planeView { get; private set; } = null!;
    public FieldGulls gullsView { get; private set; } = null!;
    public FieldTaps tapsView { get; private set; } = null!;
    public FieldCalls callsView { get; private set; } = null!;
    public FieldBoardTarget boardTarget { get; private set; } = null!;
    public FieldSixLanding landingView { get; private set; } = null!;
    public FieldCloseUp closeUpView { get; private set; } = null!;

    /// <summary>None where its art is missing.</summary>
    public MatchPitch? pitchView { get; private set; }

    // ---- building -------------------------------------------------------------------------------

    protected override void Created()
    {
        field = Node.Get<Field>() ?? throw new InvalidOperationException("The ball is played on a node that has a Field.");
        stadium = Node.Above<StadiumView>() ?? throw new InvalidOperationException("The ball is played on a field in a stadium.");
        // Lines and marks lie under the fielders, people and ball above them. What is built later is drawn later.
        var lines = Layer("ball_lines", field.players.SiblingIndex);
        var people = Layer("ball_people", field.players.SiblingIndex + 1);
        foreach (var layer in (Node[])[lines, field.players, people]) OwnCanvas.GiveForLater(layer);
        page = new(people, stadium);
        middle = new(this, people, busy);
        middle.leaver.Node.On = false;
        pitchView = MatchPitch.On(field.Node, people, middle.leaver.Node.SiblingIndex + 1);
        ball = new(people);
        spray = FieldSpray.On(people, ball.shadow.Node.SiblingIndex);
        line = Node.Add(new BallLine());
        line.Build(lines, people, page);
        marks = new(this, lines);
        BuildSideShows(lines, people);
        BuildTopics();
        middle.Place();
        middle.Forget();
    }

    private void BuildSideShows(Node lines, Node people)
    {
        gullsView = Node.FindOrAdd<FieldGulls>();
        gullsView.Init(this, field, Own("gulls", field.players.SiblingIndex), Own("gulls_sky", people.SiblingIndex + 1), Sprite.Disc);
        var beachBall = Node.FindOrAdd<FieldBeachBall>();
        beachBall.Init(this, gullsView);
        dogView = Node.FindOrAdd<FieldDog>();
        dogView.Init(this, field, Own("dog", field.players.SiblingIndex), Sprite.Disc);
        ballBoxView = Node.FindOrAdd<FieldBallBox>();
        ballBoxView.Init(this, field, Own("ball_box", people.SiblingIndex), Sprite.Disc);
        planeView = Node.FindOrAdd<FieldPaperPlane>();
        planeView.Init(this, field, gullsView, Own("paper_plane", field.players.SiblingIndex), Own("paper_plane_sky", people.SiblingIndex + 1));
        // Of two at the same place the first one answers a tap.
        visitors = [beachBall, dogView, gullsView, planeView, ballBoxView];
        // What lies on the whole band of the page counts as the field, where the field stands in one.
        var ground = Node.Above<FieldFirstPage>() is { } page && page.band == Node.Parent ? page.band : Node;
        tapsView = FieldTaps.On(ground, visitors, this);
        callsView = FieldCalls.On(tapsView, this);
        boardTarget = FieldBoardTarget.On(lines, this, tapsView);
        landingView = Node.FindOrAdd<FieldSixLanding>();
        closeUpView = Node.FindOrAdd<FieldCloseUp>();
    }

    private void BuildTopics()
    {
        closeCall = new();
        rain = new(this, field, middle, busy, stadium);
        joy = new(this, field, middle, ball, line, closeCall, stadium);
        edge = new(field, middle, joy);
        six = new(page, landingView, closeUpView, ballBoxView, stadium);
        boundary = new(this, field, ball, line, joy, marks, six, page, stadium);
        closeUps = new(closeUpView, landingView, rain, stadium);
        (dogView.stopped, planeView.landed) = (closeUps.dogStopped, closeUps.planeLanded);
        names = new(field, middle, tapsView, callsView, closeUps, rain);
        guard = new(this, field, middle, joy, walks);
        apart = new(field, middle, rain, walks);
        walk = new(this, middle, joy, guard, names, apart, walks, stadium);
    }

    private Node Own(string name, int order) { var layer = Layer(name, order); OwnCanvas.Give(layer); return layer; }

    /// <summary>A new layer that shares the fielders' frame, at a place in the drawing order of the field.</summary>
    private Node Layer(string name, int order)
    {
        var like = field.players;
        return new Node(name, like.Parent)
        {
            AnchorMin = like.AnchorMin, AnchorMax = like.AnchorMax, Pivot = like.Pivot,
            Position = like.Position, Growth = like.Growth, SiblingIndex = order,
        };
    }

    // ---- while it is shown ----------------------------------------------------------------------

    protected override void Step() { if (closeCall.Mends() && !awaitsWalk) pitchView?.Whole(); }

    protected override void LateStep() => apart.Step();

    protected override void SwitchedOff()
    {
        PutBack();
        middle.Forget();
    }

    /// <summary>Dresses the people for an innings and, while nothing moves, puts them in their places.</summary>
    public void place(Inning? inning)
    {
        middle.Dress(ClubColours.InMatch(inning?.battingTeam)?.color, ClubColours.InMatch(inning?.bowlingTeam)?.color);
        middle.readLook(inning);
        if (isBusy) return;
        pitchView?.Wear(match, true);
        if (!joy.isOn) middle.Place();
    }

    // ---- what others read -----------------------------------------------------------------------

    /// <summary>The match of the open career.</summary>
    public static MatchController? match => MatchController.currentMatchController;

    private static double Now => StageClock.GameTime;

    public bool isBusy => busy.Any || walks.Any;

    /// <summary>Rain has sent everybody inside.</summary>
    public bool isOff => rain.isOff;

    /// <summary>A batter walks off or on.</summary>
    public bool isWalking => walks.Any;

    /// <summary>The batter who is out has not set off yet.</summary>
    public bool awaitsWalk => joy.awaitsWalk;

    /// <summary>A close-up stands beside the field.</summary>
    public bool showsCard => landingView.holdsTheMatch || closeUpView.holdsTheMatch;

    /// <summary>Something is shown on the field, or somebody is on it, for which the next ball waits. A catch put down in the deep takes longest.</summary>
    public bool holdsTheMatch => showsCard || closeCall.isShown || fielding is DroppedCatch && isBusy || Array.Exists(visitors, visitor => visitor.holdsTheMatch);

    /// <summary>A bird, a ball or whoever else doesn't belong to the match crosses the picture.</summary>
    public bool isVisited => Array.Exists(visitors, visitor => visitor.isMoving);

    /// <summary>There is a fielder for every position.</summary>
    public bool fieldIsSet => @field.fielders.Count > 0 && @field.fielders.Count == @field.fieldSetup?.positions.Length;

    public Image keeper => middle.keeper;
    public Image bowler => middle.bowler;
    public Image striker => middle.striker;
    public Image nonStriker => middle.nonStriker;
    public Image ballDot => ball.dot;

    /// <summary>Keeper, bowler, both batters and the one who walks off.</summary>
    public IReadOnlyList<Image> persons => middle.persons;

    /// <summary>Everybody who can be seen, for who taps on the field.</summary>
    public void Dots(List<FieldTaps.Dot> into)
    {
        into.Clear();
        if (isOff) return;
        var inning = match?.currentInning;
        for (int i = 0; i < field.fielders.Count; i++) Add(field.fielders[i], field.fielders[i].Find<Graphic>(), TapAnswers.Role.Fielder, field.fieldSetup!.positions[i].Words);
        Add(keeper.Node, keeper, TapAnswers.Role.Keeper, inning?.getWicketKeeper()?.getShortName());
        Add(bowler.Node, bowler, TapAnswers.Role.Bowler, inning == null || inning.isEndOfInning() ? null : inning.getCurrentBowler()?.player?.getShortName());
        Add(striker.Node, striker, TapAnswers.Role.Striker, middle.NameOf(striker, inning?.battingState?.onStrike, isBusy));
        Add(nonStriker.Node, nonStriker, TapAnswers.Role.Partner, middle.NameOf(nonStriker, inning?.battingState?.offStrike, isBusy));

        void Add(Node who, Graphic? dot, TapAnswers.Role role, string? name) { if (shows(dot)) into.Add(new(who, role, name)); }
    }
}
