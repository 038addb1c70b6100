using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// What the field asks of its extras, until they are built. Whoever brings the real class removes its entry here.

public sealed class FieldBallBox : Component
{
    /// <summary>Where the six of this ball came down; none for any other ball.</summary>
    public SixLandings.Place? landedAt;
    public void Init(FieldBallPlay play, Field field, Node layer, Sprite circle) { }
    public void AfterBall() { }
    public void Leave() { }
    public bool isDue => false;
    public bool isOn => false;
    public bool holdsTheMatch => false;
    public void ComeOn(double now) { }
    public void Skip() { }
}

public sealed class DugoutView : Graphic
{
    public static DugoutView On(Node ground) => new Node("dugout", ground).Add<DugoutView>();
    public override void Paint(Painter painter, Color color) { }
    public void Applaud(double seconds) { }
    public void Cheer(bool six) { }
    public void Dress(Dugout.Kind kind, Color roof) { }
    public void Batting(Color club) { }
    public void People() { }
    public void Empty() { }
    public void Cheer(bool six, bool held) { }
    public void Rest() { }
    public void Sat() { }
    public void Rose(float after) { }
    public void Away(float seconds) { }
    public void Back(float seconds) { }
}

public static class Dugout
{
    public enum Kind { Bench, Shelter }
    public static Kind KindOf(int level) => level > 3 ? Kind.Shelter : Kind.Bench;

    /// <summary>In front of the next batter's seat, and the grass before it.</summary>
    public static readonly Vector2 Door = new(-126.84f, 106.30f), Gate = new(-118.47f, 100.65f);
}
