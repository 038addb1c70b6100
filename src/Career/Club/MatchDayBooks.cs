namespace Kestova.Career;

/// <summary>
/// What the user's last match brought in, noted where it is booked. Worked out anew for the report it could differ: by
/// then the table, the reputation and the sponsors have moved on.
/// </summary>
public sealed class MatchDayBooks
{
    private static MatchDayBooks? last;

    private readonly Scorecard match;
    public int gate, pinkCaps, merchandise, sponsors, sponsorBonus, board, manOfTheMatch, loanRepayment;

    static MatchDayBooks() => Leftovers.Forget += () => last = null;

    private MatchDayBooks(Scorecard match) => this.match = match;

    /// <summary>The page of that match; every other one is closed.</summary>
    public static MatchDayBooks For(Scorecard match) => last?.match == match ? last : last = new(match);

    /// <summary>None when it was not this program that played the match.</summary>
    public static MatchDayBooks? Of(Scorecard match) => last?.match == match ? last : null;
}
