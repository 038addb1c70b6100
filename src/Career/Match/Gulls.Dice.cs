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
        public double Next() => DrsAnswer.Random.Next(ref a);

        /// <summary>Between the two, in whichever order they stand; <paramref name="hi"/> itself is possible.</summary>
        public float Between(float lo, float hi) => (hi - lo) * (float)Next() + lo;
    }
}
