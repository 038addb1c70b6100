using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// What the field asks of the ground around it, until the ground is built. Whoever brings the real class
// removes its entry here.

public sealed class StadiumView : Component
{
    public Node? Page, Ground;
    public int Level;
    public DugoutView? DugoutLayer;
    public Rect Shows => default;
    public Vector2 SixTo(Vector2 to) => to;
    public Vector2 OnPage(Vector2 at) => default;
    public void Cheer(Vector2 to, bool six) { }
    public void Cheer(Vector2 to, bool six, float half, bool catches, Vector2 caughtAt, float caughtDelay) { }
    public void CheerBlock(Vector2 at) { }
    public void FlashWicket(bool held) { }
}

public sealed class StadiumArt
{
    public float caughtHold, caughtShrink;
    public static StadiumArt? Load() => null;
}

public sealed class MatchLights : Component { public void SixFlashes(Vector2 to, bool hold) { } }

public sealed class MatchPitch : Component
{
    public bool isBroken;
    public Node? strikersRect => null;
    public static MatchPitch? On(Node field, Node people, int at) => null;
    public void Wear(MatchController? match, bool settled) { }
    public void Break(bool lit) { }
    public void Whole() { }
}

public sealed class FieldSpray : Component
{
    public static FieldSpray? On(Node people, int siblingIndex) => null;
    public Action<float>? Roll(BallSpray.Roll roll, float damp, uint seed) => null;
    public void Clear() { }
}

/// <summary>Marks the node of a fielder; their order among the players is the fielders' numbers.</summary>
public sealed class Fielder : Component;

/// <summary>A dot in a club's colour with a white rim.</summary>
public sealed class FieldMarker : Component
{
    public const float INSIDE = 8.711111f;
    private Image edge = null!, inside = null!;
    private Color club = Color.White;
    private bool red;
    private float alpha = 1;

    public Color Club { get => club; set { club = value; Paint(); } }
    public bool Red { get => red; set { red = value; Paint(); } }
    public float Alpha { get => alpha; set { alpha = value; Paint(); } }

    public static FieldMarker? On(Image? dot)
    {
        if (dot == null) return null;
        if (dot.Node.Get<FieldMarker>() is { } there) return there;
        var marker = new FieldMarker { edge = dot };
        var inside = new Node("club", dot.Node) { Size = dot.Node.Size * (7 / 9f), Position = default };
        marker.inside = inside.Add(new Image { Sprite = dot.Sprite, TakesTaps = false });
        dot.Node.Add(marker);
        marker.Paint();
        return marker;
    }

    public static FieldMarker? Of(Component? fielder) => On(fielder?.Node.Child("dot")?.Get<Image>());

    private void Paint()
    {
        edge.Color = (red ? FieldBallPlay.OUT : Color.White).WithAlpha(alpha);
        inside.Color = (red ? Color.White : club).WithAlpha(alpha);
    }
}

public sealed class FieldTaps : Component
{
    /// <summary>Somebody on the field who can be tapped.</summary>
    public readonly record struct Dot(Node rect, TapAnswers.Role role, string? name);
    public static FieldTaps? On(Node ground, FieldGulls? gulls, FieldDog? dog, FieldBeachBall? ball, FieldPaperPlane? plane, FieldBallPlay play) => null;
    public bool Show(Node? dot, TapAnswers.Moment moment, TapAnswers.Role role, string name, double now, float after, TapAnswers.Fact fact) => false;
    public void Drop() { }
}

public sealed class FieldCalls : Component
{
    public static FieldCalls? On(FieldTaps? taps, FieldBallPlay play) => null;
    public void Hit(bool chased, FieldChase.Plan plan, bool dropped, int runs, bool mixUp, Node striker, Node partner, Node bowler, Node? catcher, Node? other, Node keeper, string? catcherName, float tick, double now) { }
    public void Drop() { }
}

public sealed class FieldBoardTarget : Component
{
    public bool isUp;
    public static FieldBoardTarget? On(Node lines, FieldBallPlay play, FieldTaps? taps) => null;
    public void Hit(double now) { }
    public void Drop() { }
}

public sealed class FieldSixLanding : Component
{
    public sealed class Plan
    {
        public SixLandings.Landing landing;
        public float enters = 1, stop = 1;
        public bool isShort, longest;
        public int metres;
        public SixLandings.Score? score;
    }

    public bool isShowing, holdsTheMatch;
    public Plan? PlanFor(StadiumView view, Vector2 line, Func<float, Vector2> flown, float leaves, Vector2 origin, int number) => null;
    public Plan? PlanScreen(StadiumView view, Vector2 at, Func<float, Vector2> flown, Vector2 origin, int number) => null;
    public Plan? PlanCatch(StadiumView view, Vector2 at, Func<float, Vector2> flown, Vector2 origin, int number) => null;
    public static SixLandings.Score? ScoreAt(Ball ball) => null;
    public static float Left(Plan plan, float travel) => 0;
    public void Play(Plan plan, StadiumView? stadium, float flight, float travel) { }
    public void Hide() { }
}

public sealed class FieldCloseUp : Component { public bool holdsTheMatch; public void Hide() { } }

public sealed class FieldDog : Component
{
    public Action<FieldDog>? stopped;
    public void Init(FieldBallPlay play, Field field, Node layer, Sprite circle) { }
    public void AfterBall(bool overEnded, bool wicket) { }
    public void Leave() { }
}

public sealed class FieldGulls : Component
{
    public void Init(FieldBallPlay play, Field field, Node ground, Node sky, Sprite circle) { }
    public void AfterBall(bool overEnded, float after) { }
    public void Leave() { }
}

public sealed class FieldBeachBall : Component
{
    public void Init(FieldBallPlay play, FieldGulls gulls) { }
    public void AfterBall(bool overEnded, float after) { }
    public void Drop() { }
}

public sealed class FieldPaperPlane : Component
{
    public Action<Vector2, Vector2>? landed;
    public void Init(FieldBallPlay play, Field field, FieldGulls gulls, Node ground, Node sky) { }
    public void AfterBall(bool overEnded, float after) { }
    public void Drop() { }
}

public static class LineRuns
{
    public enum Side { PAST, BESIDE, SHORT, INSIDE }
    public static float Left(double age) => (float)Math.Clamp(1 - (age - 4) / .6, 0, 1);
    public static float Size(Ball ball) => ball is { extrasRuns: null, runsScored: 4 or 6 } ? 18 : 14;
    public static string? Words(Ball? ball) => ball == null || ball.wicket != null || ball is { extrasRuns: null, runsScored: 0 } ? null : Last6Balls.Words(ball);
    public static Vector2 AtOnPage(out Side side, Vector2 from, Vector2 to, Vector2 size, Rect box) { side = Side.PAST; return to + Vector2.Normalize(to - from) * 14; }
}
