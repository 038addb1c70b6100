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

