namespace Kestova.Career;

/// <summary>Where in the order a batter belongs. Neighbouring positions share a slot.</summary>
public static class BattingSlots
{
    public const int XI = 11;

    public static int First(BattingPosition position) => slots(position).first;

    public static int Last(BattingPosition position) => slots(position).last;

    /// <summary>Whether he is in his place at an index of the squad, counted from 0. The bench suits everybody.</summary>
    public static bool Fits(BattingPosition position, int index)
    {
        if (index is < 0 or >= XI) return true;
        var (first, last, _) = slots(position);
        return index + 1 >= first && index + 1 <= last;
    }

    public static string Kind(BattingPosition position) => slots(position).kind;

    public static string Place(string? kind) => kind switch
    {
        "top" => "in the top three",
        "middle" => "between 3 and 6",
        "lower" => "at 6 or below",
        _ => "where he's used to",
    };

    public static string Place(BattingPosition position) => Place(Kind(position));

    private static (int first, int last, string kind) slots(BattingPosition position) => position switch
    {
        BattingPosition.TOP_ORDER => (1, 3, "top"),
        BattingPosition.MIDDLE_ORDER => (3, 6, "middle"),
        BattingPosition.LOWER_ORDER => (6, XI, "lower"),
        _ => throw new UnexpectedSwitchCaseException(),
    };
}
