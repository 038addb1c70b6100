/*
 * Builds a lightning bolt as jagged lines: BoltFor picks direction and length, Jag roughens the
 * trunk, and each fork starts from a trunk point. Numbers come from one generator seeded by the
 * strike, so adding, dropping or moving a draw changes the shapes that follow. Points are clamped
 * to the page's width and the given band.
 */
using System.Numerics;

namespace Kestova.Career;

/// <summary>The shape of a bolt: always the same for the same seed.</summary>
public static partial class RainStorm
{
    /// <summary>A bolt's lines, in the page's units, y down.</summary>
    public sealed record Fork(Vector2 from, List<Vector2> trunk, List<List<Vector2>> forks);

    public const int FORKS = 2;
    public const double INSIDE = .36;
    public const float EDGE = 4;

    private static readonly (double From, double To) Lean = (20, 40), Far = (105, 150), Leaves = (.2, .65), Turn = (22, 50), Reach = (.24, .44);
    private static readonly double[] Sway = [.17, .16];
    private static readonly int[] Halvings = [4, 3];

    /// <param name="middle">Of the cloud that it comes from.</param>
    /// <param name="side">Of the page on which that cloud stands; above 0 the right one.</param>
    /// <param name="top">The band that the bolt may fill, y down.</param>
    public static Fork BoltFor(Strike strike, float width, Vector2 middle, int side, float top, float bottom)
    {
        var random = new DrsAnswer.Random(strike.seed);
        double across = side <= 0 ? 1 : -1, centre = (top + bottom) / 2;
        double roll = random.Next();
        // A cloud more than 40 below the band's centre sends the bolt up, one more than 40 above
        // it sends it down; in between the roll decides.
        bool up = middle.Y > centre + 40 || (roll < .5 && middle.Y >= centre - 40);
        double lean = Between(Lean, random.Next()) * Math.PI / 180, length = Between(Far, random.Next());
        // Caps the sideways run so the bolt stays within INSIDE of the width. On a page 400 wide
        // that is 144: a cloud 100 in, at a lean of 30 degrees, allows 44 / 0.5 = 88. A cloud
        // already deeper gives length 0.
        length = Math.Min(length, Math.Max(0, INSIDE * width - Depth(middle)) / Math.Sin(lean));

        var start = Keep(middle);
        var end = Keep(middle + new Vector2((float)(length * Math.Sin(lean) * across), (float)(length * Math.Cos(lean) * (up ? -1 : 1))));
        var trunk = Jag(start, end, random.Next, Halvings[0], Sway[0]).ConvertAll(Keep);
        double reach = Vector2.Distance(start, end), heading = Math.Atan2(end.Y - start.Y, end.X - start.X);

        var forks = new List<List<Vector2>>();
        for (int i = 0; i < FORKS; i++)
        {
            // Each fork gets its own part of the trunk: the first leaves between .2 and .425, the
            // second between .425 and .65.
            double leaves = Leaves.From + (Leaves.To - Leaves.From) * (random.Next() + i) / FORKS;
            var at = trunk[(int)Math.Floor(leaves * (trunk.Count - 1) + .5)];
            double turn = Between(Turn, random.Next()) * Math.PI / 180;
            if (random.Next() < .5) turn = -turn;
            double far = reach * Between(Reach, random.Next());
            // Three halvings add 1 + 2 + 4 = 7 points. Their pushes are drawn in advance, so the
            // mirrored fork can reuse them and trying it costs no extra draws.
            var pushes = new double[(1 << Halvings[1]) - 1];
            for (int n = 0; n < pushes.Length; n++) pushes[n] = random.Next();
            var fork = Along(turn);
            // The fork turns to the other side only if it reaches too far in and its mirror image
            // reaches less far.
            if (Deepest(fork) > INSIDE * width && Along(-turn) is var other && Deepest(other) < Deepest(fork)) fork = other;
            forks.Add(fork);

            List<Vector2> Along(double towards)
            {
                int next = 0;
                var tip = at + new Vector2((float)(far * Math.Cos(heading + towards)), (float)(far * Math.Sin(heading + towards)));
                return Jag(at, Keep(tip), () => pushes[next++], Halvings[1], Sway[1]).ConvertAll(Keep);
            }
        }
        return new(start, trunk, forks);

        // The inner maximum keeps the upper bound from falling below the lower one, which would
        // make Clamp throw on a very narrow page.
        Vector2 Keep(Vector2 p) => new(Math.Clamp(p.X, EDGE, MathF.Max(EDGE, width - EDGE)), Math.Clamp(p.Y, top, MathF.Max(top, bottom)));

        // How far a point lies in from the cloud's side of the page.
        double Depth(Vector2 p) => side <= 0 ? p.X : width - p.X;

        double Deepest(List<Vector2> line) => line.Max(Depth);
    }

    /// <summary>Splits a line again and again, and pushes each new point aside.</summary>
    private static List<Vector2> Jag(Vector2 a, Vector2 b, Func<double> draw, int halvings, double sway)
    {
        List<Vector2> line = [a, b];
        double amplitude = Vector2.Distance(a, b) * sway;
        for (int round = 0; round < halvings; round++)
        {
            List<Vector2> next = [line[0]];
            for (int i = 1; i < line.Count; i++)
            {
                var (p, q) = (line[i - 1], line[i]);
                var d = q - p;
                double n = d.Length(), push = amplitude * (2 * draw() - 1);
                // Avoids dividing by zero when both ends coincide; the new point is then simply
                // the same point.
                if (n == 0) n = 1;
                next.Add(new((float)((p.X + q.X) / 2 - d.Y / n * push), (float)((p.Y + q.Y) / 2 + d.X / n * push)));
                next.Add(q);
            }
            line = next;
            amplitude *= .52;
        }
        return line;
    }
}
