using System.Numerics;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>How a quick bowler and a spinner come in, and where the keeper stands for them.</summary>
public static class BowlerLooks
{
    /// <summary>Ticks of a run-up that fit between two balls; a longer one starts early.</summary>
    public const float RUN_UP = .4f;

    /// <param name="mark">Where the run-up starts.</param>
    /// <param name="keeper">Where the keeper stands, and a ball that passes the bat ends.</param>
    /// <param name="loop">How far the ball rises on its way to the bat.</param>
    /// <param name="runTicks">Length of the run-up.</param>
    /// <param name="power">The run-up's progress is its time raised to this: slow first, quick at the end.</param>
    /// <param name="strides">Bobs during the approach.</param>
    /// <param name="bob">How much larger the bowler gets at the top of a bob.</param>
    /// <param name="leap">The same for the leap into the delivery stride.</param>
    /// <param name="leapAt">The leap's share of the run-up, at its end.</param>
    /// <param name="through">The follow-through, from <see cref="LETS_GO"/>.</param>
    public readonly record struct Look(
        Vector2 mark, Vector2 keeper, float loop, float runTicks, float power, int strides, float bob, float leap, float leapAt, Vector2 through, float throughTicks)
    {
        /// <summary>Ticks by which the run-up starts early.</summary>
        public float lead => MathF.Max(runTicks - RUN_UP, 0);

        public int earlyTenths(int tickTenths) => Math.Clamp((int)MathF.Round(lead * tickTenths, MidpointRounding.ToEven), 0, tickTenths);

        /// <summary>The bowler's size at a share of the run-up's time, having come as far as <paramref name="p"/>.</summary>
        public float size(float p, float t)
        {
            float leapFrom = 1 - leapAt;
            if (t > leapFrom) return 1 + leap * MathF.Sin(MathF.PI * (t - leapFrom) / leapAt);
            float s = MathF.Sin(strides * MathF.PI * p / MathF.Pow(leapFrom, power));
            return 1 + bob * s * s;
        }
    }

    /// <summary>Where he lets go of the ball: a man's width from the line on which the non-striker waits and runs.</summary>
    public static readonly Vector2 LETS_GO = CommentaryShot.CREASE + new Vector2(8.3f, 0);

    public static readonly Look SEAM = new(new(0, -100), CommentaryShot.KEEPER, 0, 1.1f, 2.2f, 7, .12f, .35f, .18f, new(3, 14), .4f);
    public static readonly Look SPIN = new(new(0, -44), new(0, 34), 8, .5f, 1.2f, 4, .07f, .16f, .2f, new(1, 3), .15f);

    public static Look For(Player? bowler) => bowler?.bowlerType?.style.isSpin() == true ? SPIN : SEAM;
}
