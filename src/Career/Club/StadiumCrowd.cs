/*
 * Turns a club's reputation, its ground's level and a sum of percentages into a home crowd and its
 * takings. Draw collects the reasons, and its total is meant as the drawPercent of Wanted, which
 * Crowd caps at the seats and Gate multiplies by the fair ticket price. The methods are pure
 * arithmetic and share only the constants.
 */
namespace Kestova.Career;

/// <summary>How many people come to a home match, why, and what they pay.</summary>
public static partial class StadiumCrowd
{
    public const int FANS_PER_REPUTATION = 450;
    public const int FAIR_PRICE_BASE = 5;
    public const int REPUTATION_PER_DOLLAR = 15;
    public const int SEATS_PER_LEVEL = 5000;
    public const int PERCENT_PER_WIN = 5;
    public const int MOST_FOR_WINS = 25;
    public const int TOP_VISITORS = 20;
    public const int BOTTOM_VISITORS = -10;
    public const int DAY_NIGHT_PERCENT = 10;
    public const int NIGHT_PERCENT = 20;

    /// <summary>Why more or fewer people come. <paramref name="says"/> is the sentence for it.</summary>
    public readonly record struct Reason(string label, int percent, string says);

    public class Draw
    {
        public List<Reason> reasons = [];

        /// <summary>
        /// Percentages add up rather than compound: +10 and -20 give -10, and no reasons give 0.
        /// </summary>
        public int percent => reasons.Sum(reason => reason.percent);

        /// <summary>The label of the reason that weighs most.</summary>
        public string? main => reasons.Count == 0 ? null : reasons.MaxBy(reason => Math.Abs(reason.percent)).label;

        public void Add(string label, int percent, string says) => reasons.Add(new(label, percent, says));
        public void Add(Reason reason) => reasons.Add(reason);
    }

    public static int Seats(int level) => level * SEATS_PER_LEVEL;
    public static double FairPrice(int reputation) => (double)reputation / REPUTATION_PER_DOLLAR + FAIR_PRICE_BASE;

    public static int FairTicket(int reputation) =>
        Math.Max(1, (int)Math.Round(FairPrice(reputation), MidpointRounding.AwayFromZero));

    /// <summary>
    /// Multiplying before the integer division keeps precision: reputation 50 at +10 gives 50 * 110
    /// * 450 / 100 = 24750. Totals below -100 would go negative, hence the floor.
    /// </summary>
    public static int Wanted(int reputation, int drawPercent) =>
        Math.Max(0, reputation * (drawPercent + 100) * FANS_PER_REPUTATION / 100);

    public static int Crowd(int reputation, int level, int drawPercent) => Math.Min(Seats(level), Wanted(reputation, drawPercent));
    public static int Gate(int reputation, int level, int drawPercent) => FairTicket(reputation) * Crowd(reputation, level, drawPercent);
}
