using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The flag on the pavilion: a cloth that follows the wind at its hoist a little late.</summary>
public static class GroundFlag
{
    /// <param name="by">Degrees.</param>
    /// <param name="every">Seconds.</param>
    public readonly record struct Swing(double by, double every);

    public sealed class Look
    {
        /// <summary>Where the wind blows, in degrees.</summary>
        public float to;
        public float length, width, ripple, hoist, pole, shade;
        public List<Swing> swings = [];
        /// <summary>How late the end of the cloth is, as a share of the first swing's time.</summary>
        public double lag;
        public double waves, beat;
        public Color gold, poleColour, poleEdge;
        public Vector2 shadow;
        public int points;
        /// <summary>Where it stands at each level of the ground.</summary>
        public List<Vector2> at = [];
    }

    /// <param name="back">Seconds ago.</param>
    public static double Heading(Look look, double t, double back)
    {
        double heading = look.to;
        foreach (var swing in look.swings) heading += swing.by * Math.Sin(2 * Math.PI * (t - back) / swing.every);
        return heading;
    }

    /// <summary>Fills the line through the middle of the cloth; the hoist is the origin.</summary>
    public static void Cloth(Look look, double t, Vector2[] line)
    {
        line[0] = default;
        if (look.points < 2) return;
        double piece = look.length / (look.points - 1), late = look.lag * look.swings[0].every, x = 0, y = 0;
        double sin = Math.Sin(look.to * Math.PI / 180), cos = Math.Cos(look.to * Math.PI / 180);
        for (int i = 1; i < look.points; i++)
        {
            double d = (double)i / (look.points - 1), way = Heading(look, t, late * d) * Math.PI / 180;
            double ripple = d * look.ripple * Math.Sin(2 * Math.PI * (d * look.waves - look.beat * t));
            x += piece * Math.Cos(way);
            y += piece * Math.Sin(way);
            line[i] = new((float)(x - sin * ripple), (float)(y + cos * ripple));
        }
    }

    /// <summary>How many points of the line the gold stripe takes.</summary>
    public static int HoistPoints(Look look) => Math.Max(2, (int)MathF.Round(look.hoist * (look.points - 1), MidpointRounding.ToEven) + 1);

    /// <summary>The farthest that the cloth swings from the wind's direction.</summary>
    public static double Widest(Look look) => look.swings.Sum(swing => swing.by);
}
