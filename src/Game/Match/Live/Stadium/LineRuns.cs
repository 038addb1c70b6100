using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The runs beside the ball's line.</summary>
public static partial class LineRuns
{
    public enum Side { PAST, BESIDE, SHORT, INSIDE }

    public const float GAP = 4, EDGE = 1.2f, DIGITS = .8f, POP = .25f, STAYS = 4, GOES = .6f;

    public static string? Words(Ball? ball) => null;
    public static int Size(Ball ball) => 14;
    public static float Left(float age) => 0;
    public static Vector2 AtOnPage(out Side side, Vector2 from, Vector2 to, Vector2 size, Rect box) { side = default; return to; }
}
