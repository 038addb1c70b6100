using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The water that a ball throws up as it runs over a wet outfield, after rain or in the evening's dew.</summary>
public static class BallSpray
{
    /// <param name="start">The share of the way from which it sprays.</param>
    /// <param name="land">Where a ball in the air first touches the grass.</param>
    public readonly record struct Roll(Vector2 bat, Vector2 to, double start, double land, double length);

    /// <param name="z">Height over the grass.</param>
    public readonly record struct Drop(double x, double y, double z, double r, double a);

    /// <summary>Overs in which the outfield dries after rain, and in which dew comes down.</summary>
    public const int RAIN_OVERS = 4, DEW_OVERS = 3;

    /// <summary>A drier outfield doesn't spray, and nor does the square.</summary>
    public const double LEAST = .04, SQUARE = 25;
    public const double PER_UNIT = .9, AMOUNT = .42, GRAVITY = 240, ALPHA = .95, FADE = 1.6, LIFT = .5, SIZE_WEIGHT = .8, ALPHA_WEIGHT = .65, SPREAD = .75, FRAME = 1 / 60.0;
    public static readonly (double Lo, double Hi) LIFE = (.16, .32), UP = (20, 40), SIDE = (30, 80), DRAG = (.04, .22), SIZE = (1.1, 1.8);
    public static readonly Color COLOUR = Color.Bytes(244, 250, 255);

    // ---- how wet it is ------------------------------------------------------------------------------

    /// <param name="innings">0 or 1.</param>
    /// <param name="legal">Legal balls of it.</param>
    public static double Damp(RainStop? rain, int innings, int legal, bool evening, int overs)
    {
        double wet = 0, dew = 0;
        if (RainStop.WetFrom(rain, out int from, out int ball) && innings == from && legal >= ball) wet = Math.Clamp(1 - (legal - ball) / (RAIN_OVERS * 6.0), 0, 1);
        int late = PitchPhase.LateBalls(overs);
        if (innings == 1 && evening && legal >= late) dew = Blend.Smooth((legal - late + 6) / ((DEW_OVERS + 1) * 6.0));
        return Math.Max(wet, dew);
    }

    public static float Damp(MatchController? match, int legal)
    {
        if (match?.scorecard is not { } card || match.currentInning is not { } inning) return 0;
        int innings = inning == card.firstInning ? 0 : inning == card.secondInning ? 1 : -1;
        return innings < 0 ? 0 : (float)Damp(card.rain, innings, legal, PitchPhase.Evening(MatchTime.Of(match.calendarItem ?? card.matchDayItem)), card.getFormatOvers());
    }

    /// <summary>Whether a shot runs over the grass far enough.</summary>
    public static bool RollOf(CommentaryShot.Shot shot, Vector2 bat, out Roll roll)
    {
        roll = new(bat, shot.to, 0, 0, 0);
        if (shot.kind is CommentaryShot.Kind.SIX or CommentaryShot.Kind.KEEPER or CommentaryShot.Kind.PAD or CommentaryShot.Kind.STUMPS) return false;
        double length = Vector2.Distance(bat, shot.to);
        if (length <= SQUARE) return false;
        double land = !shot.lofted ? 0 : shot.kind == CommentaryShot.Kind.FOUR ? CommentaryShot.LOFTED_FOUR_LANDS : 1;
        roll = new(bat, shot.to, Math.Max(land, SQUARE / length), land, length);
        return roll.start < 1;
    }

    // ---- drops --------------------------------------------------------------------------------------

    /// <summary>The drops of one ball. The same seed and way always throw up the same ones.</summary>
    public sealed class Spray(uint seed)
    {
        private readonly record struct Bit(double x, double y, double vx, double vy, double vz, double born, double life, double size);

        private readonly Gulls.Dice dice = new(seed);
        private readonly List<Bit> bits = [];
        private double carry;

        /// <summary>Those that were not seen to have fallen yet.</summary>
        public int count => bits.Count;

        private double between((double Lo, double Hi) range) => range.Lo + (range.Hi - range.Lo) * dice.Next();

        /// <summary>The ball came from a to b in dt seconds, and is there now.</summary>
        public void Run(Vector2 a, Vector2 b, double dt, double now, double damp)
        {
            double dx = b.X - a.X, dy = b.Y - a.Y, length = Math.Sqrt(dx * dx + dy * dy);
            if (damp < LEAST || length == 0) return;
            dt = Math.Max(dt, .001);
            double speed = length / dt, ux = dx / length, uy = dy / length;
            for (carry += length * PER_UNIT * damp * AMOUNT; carry >= 1; carry--)
            {
                double at = dice.Next(), side = between(SIDE) * SPREAD;
                if (dice.Next() < .5) side = -side;
                double along = speed * between(DRAG), up = between(UP), life = Math.Min(between(LIFE), 2 * up / GRAVITY), size = between(SIZE) * SIZE_WEIGHT;
                bits.Add(new(a.X + at * dx, a.Y + at * dy, ux * along - uy * side, uy * along + ux * side, up, now - (1 - at) * dt, life, size));
            }
        }

        /// <summary>Adds every drop in the air, and forgets those that have fallen.</summary>
        public void At(double now, List<Drop> into)
        {
            for (int i = bits.Count - 1; i >= 0; i--)
            {
                var bit = bits[i];
                double age = now - bit.born;
                if (age >= bit.life) { bits.RemoveAt(i); continue; }
                if (age < 0) continue;
                into.Add(new(bit.x + bit.vx * age, bit.y + bit.vy * age, Math.Max(0, bit.vz * age - GRAVITY * age * age / 2), bit.size,
                    Math.Pow(1 - age / bit.life, FADE) * ALPHA * ALPHA_WEIGHT));
            }
        }
    }
}
