using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class FieldGulls : ProjectBaseBehavior
{
    public void Init(FieldBallPlay play, Field field, Node layer, Node sky, Sprite? circle) { }
    public void AfterBall(bool overEnded, float after) { }
    public void Leave() { }
}

public sealed partial class FieldBeachBall : ProjectBaseBehavior
{
    public void Init(FieldBallPlay play, FieldGulls? gulls) { }
    public void AfterBall(bool overEnded, float after) { }
    public void Drop() { }
}

public sealed partial class FieldDog : ProjectBaseBehavior
{
    public Action<FieldDog>? stopped;
    public bool isOn => false;
    public bool isDue => false;
    public Vector2 worldAt => default;
    public Vector2 at => default;

    public void Init(FieldBallPlay play, Field field, Node layer, Sprite? circle) { }
    public void AfterBall(bool overEnded, bool wicket) { }
    public bool ComeOn(float now, Action<string?> say) => false;
    public void Skip() { }
    public void Hold() { }
    public void Release() { }
    public void Leave() { }
}

public sealed partial class FieldPaperPlane : ProjectBaseBehavior
{
    /// <summary>Gets the point on the field and the one in the world.</summary>
    public Action<Vector2, Vector2>? landed;

    public void Init(FieldBallPlay play, Field field, FieldGulls? gulls, Node ground, Node sky) { }
    public void AfterBall(bool overEnded, float after) { }
    public void Drop() { }
}

public sealed partial class FieldTaps : Component
{
    public record struct Dot(Node rect, TapAnswers.Role role, string? name);

    public static FieldTaps On(Node ground, FieldGulls? gulls, FieldDog? dog, FieldBeachBall? ball, FieldPaperPlane? plane, FieldBallPlay? play) =>
        new Node("taps", ground).Add<FieldTaps>();
    public bool Show(Node? dot, TapAnswers.Moment moment, TapAnswers.Role role, string? name, float now, float after, TapAnswers.Fact fact) => false;
    public void Drop() { }
}

public sealed partial class FieldCalls : Component
{
    public static FieldCalls On(FieldTaps taps, FieldBallPlay play) => new Node("calls", taps.Node.Parent).Add<FieldCalls>();
    public void Hit(bool chased, FieldChase.Plan plan, bool dropped, int runs, bool mixUp, Node? striker, Node? partner, Node? bowler,
        Node? catcher, Node? other, Node? keeper, string? catcherName, float tick, float now) { }
    public void Drop() { }
}

public sealed partial class FieldBoardTarget : Component
{
    public bool isUp => false;

    public static FieldBoardTarget On(Node lines, FieldBallPlay play, FieldTaps taps) => new Node("board_target", lines).Add<FieldBoardTarget>();
    public void Dress(Sponsor? deal, StadiumView? stadium) { }
    public void Hit(float now) { }
    public void Drop() { }
}

public sealed partial class FieldSixLanding : ProjectBaseBehavior
{
    public sealed class Plan
    {
        public SixLandings.Landing landing = new();
        public SixLandings.Tile tile = new();
        public float enters = 1, stop;
        public bool isShort, birds, longest;
        public int number, metres;
        public SixLandings.Score? score;
    }

    public bool isShowing { get; private set; }
    public bool holdsTheMatch => false;

    public Plan? PlanFor(StadiumView? view, Vector2 line, Func<float, Vector2> flown, float leaves, Vector2 middle, int number) => null;
    public Plan? PlanCatch(StadiumView? view, Vector2 at, Func<float, Vector2> flown, Vector2 middle, int number) => null;
    public Plan? PlanScreen(StadiumView? view, Vector2 at, Func<float, Vector2> flown, Vector2 middle, int number) => null;
    public static SixLandings.Score? ScoreAt(Ball? delivery) => null;
    public void Play(Plan? plan, StadiumView? view, float flight, float travel) { }
    public static float Left(Plan plan, float travel) => 0;
    public static SixLandings.Ground? GroundOf(int level) => null;
    public void Hide() { }
}

public sealed partial class FieldCloseUp : ProjectBaseBehavior
{
    public bool isShowing { get; private set; }
    public bool holdsTheMatch => false;

    public bool Open(StadiumView? view, RareCloseUps.Moment moment, Vector2 at, Vector2 toward, string? name, float after, Action? done,
        Player? player, Team? team, Color? club) => false;
    public void Hide() { }
}
