namespace Kestova.Career;

public static partial class Gulls
{
    /// <summary>
    /// The dice of the field's side-shows: the numbers of <see cref="DrsAnswer.Random"/>, but kept by
    /// its owner and thrown anew from any seed without making another.
    /// </summary>
    public sealed class Dice(uint seed)
    {
        public uint a = seed;

        public Dice From(uint seed)
        {
            a = seed;
            return this;
        }

        /// <summary>The next draw in [0, 1).</summary>
        public double Next()
        {
            unchecked
            {
                a += 0x6D2B79F5;
                uint t = (a ^ (a >> 15)) * (a | 1);
                t ^= t + (t ^ (t >> 7)) * (t | 61);
                return (t ^ (t >> 14)) / 4294967296.0;
            }
        }

        /// <summary>Between the two, in whichever order they stand; <paramref name="hi"/> itself is possible.</summary>
        public float Between(float lo, float hi) => (hi - lo) * (float)Next() + lo;
    }
}
