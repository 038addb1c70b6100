using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Marks a fielder's node on the live field.</summary>
public sealed class Fielder : Component { }

/// <summary>A fielder's dot: a white ring around the club's colour.</summary>
public sealed partial class FieldMarker : Component
{
    public Color Club { get; set; }
    public bool Red { get; set; }
    public float Alpha { get; set; } = 1;

    public static FieldMarker? On(Image? dot) => dot?.Node.FindOrAdd<FieldMarker>();
    public static FieldMarker? Of(Fielder? fielder) => On(fielder?.Node.Child("dot")?.Get<Image>());
}

/// <summary>Water that a rolling ball throws up.</summary>
public sealed partial class FieldSpray : Component
{
    public static FieldSpray On(Node people, int at) => new Node("ball_spray", people).Add<FieldSpray>();
    public Action<float>? Roll(BallSpray.Roll roll, double damp, uint seed) => null;
    public void Clear() { }
}

/// <summary>The stands' shadows on the grass by day.</summary>
public sealed partial class FieldShadows : Component
{
    public static FieldShadows? Dress(StadiumView? stands, Node? field, MatchDayCalendarItem? fixture, bool chase) => null;
}
