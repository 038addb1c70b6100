using System.Globalization;

namespace Kestova.Career;

/// <summary>
/// Draws that must come out the same whenever the same career state is shown again: a small
/// generator, seeded with the hash of a text that names what is being decided.
/// </summary>
public sealed partial class DrsAnswer
{
    public sealed class Random(uint seed)
    {
        private uint a = seed;

        /// <summary>The next draw in [0, 1).</summary>
        public double Next() => Next(ref a);

        internal static double Next(ref uint a)
        {
            unchecked
            {
                a += 0x6D2B79F5;
                uint t = (a ^ (a >> 15)) * (a | 1);
                t ^= t + (t ^ (t >> 7)) * (t | 61);
                return (t ^ (t >> 14)) / 4294967296.0;
            }
        }

        /// <summary>0 to count - 1.</summary>
        public int Index(int count) => (int)(Next() * count);

        public double Between(double lo, double hi) => lo + (hi - lo) * Next();
    }

    public static uint Hash(string? text) => StableHash.Of(text);

    /// <summary>The index of a weight, drawn by weight; the last one when nothing else is met.</summary>
    public static int Weighted(Random random, IReadOnlyList<double> weights)
    {
        double sum = 0;
        for (int i = 0; i < weights.Count; i++) sum += weights[i];
        double target = sum * random.Next();
        for (int i = 0; i < weights.Count; i++)
        {
            target -= weights[i];
            if (target < 0) return i;
        }
        return weights.Count - 1;
    }

    /// <summary>What tells this ball from every other one of the career.</summary>
    public static string KeyOf(Scorecard? scorecard, Inning? inning, Batter? striker, Bowler? bowler)
    {
        var fixture = scorecard?.matchDayItem;
        return string.Join('|',
            Digits(fixture == null ? 0 : DayTicks(fixture.dateTime)),
            fixture?.homeTeam?.seedName,
            fixture?.awayTeam?.seedName,
            Digits(fixture?.matchNumber ?? 0),
            Digits(IndexOf(scorecard, inning)),
            Digits(inning?.overs?.Count ?? 0),
            Digits(inning?.currentOver?.balls.Count ?? 0),
            striker?.batsman?.profile.seedName,
            bowler?.player?.profile.seedName);
    }

    /// <summary>A fixture's date in ticks of universal time, to the millisecond.</summary>
    public static long DayTicks(DateTime date)
    {
        long ticks = (date.Kind == DateTimeKind.Local ? date.ToUniversalTime() : date).Ticks;
        return ticks - ticks % TimeSpan.TicksPerMillisecond;
    }

    private static int IndexOf(Scorecard? scorecard, Inning? inning)
    {
        if (scorecard == null || inning == null || ReferenceEquals(inning, scorecard.firstInning)) return 0;
        if (ReferenceEquals(inning, scorecard.secondInning)) return 1;
        int place = scorecard.superOvers.IndexOf(inning);
        return place < 0 ? 0 : 2 + place;
    }

    private static string Digits(long number) => number.ToString(CultureInfo.InvariantCulture);
}
