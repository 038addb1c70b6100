using System.Numerics;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// New sponsors' boards are carried in and hung on the next visit of the ground. Who hangs which when is planned once
/// (BoardFitters.Schedule.cs); where a pair of fitters is follows from the time (BoardFitters.Pair.cs). Places on the ring
/// are degrees from the viewer's side on, turning right, and are not wrapped.
/// </summary>
public static partial class BoardFitters
{
    /// <summary>Metres: the ring's radius, a board's lower edge above the ground, and its height.</summary>
    private const float R = 68.8645f, BASE = .1f, HIGH = 2.4f;

    /// <summary>Degrees that a board leans back, the part of its height that is printed, and how much wider that is than high.</summary>
    private const float LEAN = 35, FACE_FROM = .1f, FACE_TO = .9f, ASPECT = 12.8f;

    private const float SEES = .02f;

    /// <summary>Where crews have their posts: middle and half width of the ring's openings, in degrees.</summary>
    private static readonly (float At, float Half)[] GAPS = [(90, 7), (135, 2.4f), (270, 7)];

    /// <summary>The printed face of a board that hangs.</summary>
    public static readonly Edges STANDS = new(Face(FACE_FROM), Face(FACE_TO));

    private static readonly List<string> signed = [];
    private static object? signedIn;
    private static Strip[]? strips;

    static BoardFitters() => Leftovers.Forget += Forget;

    /// <summary>A board's place on the ring, in degrees.</summary>
    public readonly record struct Strip(int index, float a0, float a1)
    {
        public float Wide => a1 - a0;
        public float Mid => (a0 + a1) / 2;
    }

    /// <summary>A face's lower and upper edge: metres from the pitch's middle, and above the ground.</summary>
    public readonly record struct Edges(Vector2 foot, Vector2 top)
    {
        /// <summary>In the picture.</summary>
        public void At(float a, out Vector2 foot, out Vector2 top) => (foot, top) = (Place(this.foot.X, a, this.foot.Y), Place(this.top.X, a, this.top.Y));
    }

    public readonly record struct Board(int strip, Edges edges);

    /// <summary>Notes a sponsor whose boards are to be hung.</summary>
    public static void Signed(object career, string? sponsor)
    {
        if (career != signedIn) { signed.Clear(); signedIn = career; }
        if (!string.IsNullOrEmpty(sponsor) && !signed.Contains(sponsor)) signed.Add(sponsor);
    }

    /// <summary>Who was signed in this career since the last call.</summary>
    public static List<string> Take(object career)
    {
        List<string> fresh = career == signedIn ? [.. signed] : [];
        Forget();
        return fresh;
    }

    public static Strip[] Strips() => strips ??= MakeStrips();

    /// <summary>Whether the viewer sees the front of a board there.</summary>
    public static bool Faces(float a)
    {
        var (sin, cos) = MathF.SinCos(LEAN * MathF.PI / 180);
        return GroundCare.E * sin - GroundCare.C * cos * MathF.Cos(a * MathF.PI / 180) > SEES;
    }

    public static bool Whole(Strip s) => Faces(s.a0) && Faces(s.a1);

    /// <summary>The picture's point so many metres from the pitch's middle and above the ground.</summary>
    public static Vector2 Place(float r, float a, float up)
    {
        var (sin, cos) = MathF.SinCos(a * MathF.PI / 180);
        return GroundCare.Raised(new(r * sin, r * cos), up);
    }

    private static void Forget() { signed.Clear(); signedIn = null; }

    private static Vector2 Face(float share)
    {
        var (sin, cos) = MathF.SinCos(LEAN * MathF.PI / 180);
        return new(R + share * HIGH * sin, BASE + share * HIGH * cos);
    }

    private static Strip[] MakeStrips()
    {
        float board = ASPECT * (FACE_TO - FACE_FROM) * HIGH / R * 180 / MathF.PI;
        List<Strip> all = [];
        for (int i = 0; i < GAPS.Length; i++)
        {
            float from = GAPS[i].At + GAPS[i].Half, to = i + 1 < GAPS.Length ? GAPS[i + 1].At - GAPS[i + 1].Half : GAPS[0].At - GAPS[0].Half + 360;
            int count = Math.Max(1, (int)MathF.Round((to - from) / board));
            for (int k = 0; k < count; k++) all.Add(new(all.Count, from + (to - from) * k / count, from + (to - from) * (k + 1) / count));
        }
        return [.. all];
    }
}
