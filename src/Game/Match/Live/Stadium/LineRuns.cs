using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The runs at the end of the ball's line: what they say, and where they neither cover the line nor leave the page.</summary>
public static class LineRuns
{
    /// <summary>Past the line's end, beside the end, short of it, or wherever there is room.</summary>
    public enum Side { PAST, BESIDE, SHORT, INSIDE }

    /// <summary>Room between label and line, the label's outline, and the digits' height as a share of their size.</summary>
    public const float GAP = 4, EDGE = 1.2f, DIGITS = .8f;

    // Seconds.
    public const float POP = .25f, STAYS = 4, GOES = .6f;

    private const double SLACK = 1e-9;

    /// <summary>None for a wicket and for a ball without any run.</summary>
    public static string? Words(Ball? ball) => ball is null or { wicket: not null } or { extrasRuns: null, runsScored: 0 } ? null : Last6Balls.Words(ball);

    public static int Size(Ball ball) => ball is { extrasRuns: null, runsScored: 4 or 6 } ? 18 : 14;

    /// <summary>What is left of the label some seconds after it came.</summary>
    public static float Left(float age) => Math.Clamp(1 - (age - STAYS) / GOES, 0, 1);

    /// <summary>The label's middle on the page, y up.</summary>
    public static Vector2 AtOnPage(out Side side, Vector2 from, Vector2 to, Vector2 size, Rect box)
    {
        var at = At(out side, new(from.X, -from.Y), new(to.X, -to.Y), size, new(box.x, -box.Top, box.width, box.height), GAP);
        return new(at.X, -at.Y);
    }

    /// <summary>The same in a frame with y down.</summary>
    public static Vector2 At(out Side side, Vector2 from, Vector2 to, Vector2 size, Rect box, float gap)
    {
        double dx = to.X - from.X, dy = to.Y - from.Y, length = Math.Sqrt(dx * dx + dy * dy), ux = 0, uy = -1, halfW = size.X / 2.0, halfH = size.Y / 2.0;
        if (length > .01) (ux, uy) = (dx / length, dy / length);

        double past = Math.Min(Reach(halfW, ux), Reach(halfH, uy));
        var beyond = (X: to.X + ux * past, Y: to.Y + uy * past);
        side = Side.PAST;
        if (Fits(beyond)) return new((float)beyond.X, (float)beyond.Y);

        // First on the side of the box's middle.
        double turn = ux * (box.Centre.Y - to.Y) - uy * (box.Centre.X - to.X) >= 0 ? 1 : -1;
        side = Side.BESIDE;
        for (int back = 0; back <= length; back++)
        {
            foreach (double way in (ReadOnlySpan<double>)[turn, -turn])
            {
                double nx = -uy * way, ny = ux * way, reach = gap + Math.Abs(nx) * halfW + Math.Abs(ny) * halfH;
                var beside = (X: to.X - ux * back + nx * reach, Y: to.Y - uy * back + ny * reach);
                if (Fits(beside)) return new((float)beside.X, (float)beside.Y);
            }
            side = Side.SHORT;
        }
        side = Side.INSIDE;
        return new((float)Pin(beyond.X, box.x + halfW, box.Right - halfW), (float)Pin(beyond.Y, box.y + halfH, box.Top - halfH));

        double Reach(double half, double u) => Math.Abs(u) <= SLACK ? double.PositiveInfinity : (half + gap) / Math.Abs(u);

        bool Fits((double X, double Y) p) =>
            p.X - halfW >= box.x - SLACK && p.X + halfW <= box.Right + SLACK && p.Y - halfH >= box.y - SLACK && p.Y + halfH <= box.Top + SLACK;
    }

    public static double Pin(double v, double lo, double hi) => Math.Max(lo, Math.Min(hi, v));
}
