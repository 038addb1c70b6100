namespace Kestova.Career;

/// <summary>How the computer bends its eleven to the pitch: seamers for a green one, spinners for a cracked one.</summary>
public static class PitchPick
{
    /// <summary>Bowlers of the favoured style that an attack should hold.</summary>
    public const int WANTED = 2;
    /// <summary>How far below another a bowler may be rated and still take his place.</summary>
    public const int MARGIN = 5;

    public static BowlingStyle? Favours(string? type) =>
        type == PitchConditions.GREEN_BELT.type ? BowlingStyle.SEAM
        : type == PitchConditions.CRACKED_AND_UNEVEN.type ? BowlingStyle.SPIN
        : null;

    public static bool Is(Player player, BowlingStyle style) => style.Equals(player.bowlerType?.style);

    /// <summary>The bowlers who would really bowl, the best first.</summary>
    public static List<Player> AttackOf(IEnumerable<Player> players)
    {
        var bowlers = players
            .Where(player => player.bowlerType != null && !player.bowlerType.style.isNA() && BowlingLineup.isEligibleBowler(player))
            .OrderByDescending(player => player.getBowlingOVR())
            .ToList();
        if (bowlers.Count < 6) return bowlers;
        int least = bowlers[4].getBowlingOVR() - MARGIN;
        return bowlers.FindAll(player => player.getBowlingOVR() >= least);
    }

    public static int CountIn(IEnumerable<Player> batters, IEnumerable<Player> bowlers, BowlingStyle style) =>
        AttackOf(batters.Concat(bowlers)).Count(player => Is(player, style));

    /// <summary>Swaps bowlers for benched ones of the style the pitch favours; returns the number of swaps.</summary>
    public static int Adjust(List<Player> batters, List<Player> bowlers, List<Player> bench, string? type)
    {
        if (Favours(type) is not { } wanted) return 0;
        int count = CountIn(batters, bowlers, wanted);
        for (int swaps = 0; ; swaps++)
        {
            if (count >= WANTED) return swaps;
            var goes = bowlers.Where(player => !Is(player, wanted)).MinBy(player => player.getBowlingOVR());
            var comes = bench.Where(player => Is(player, wanted) && !bowlers.Contains(player)).MaxBy(player => player.getBowlingOVR());
            if (goes == null || comes == null || comes.getBowlingOVR() < goes.getBowlingOVR() - MARGIN) return swaps;

            int place = bowlers.IndexOf(goes);
            bowlers[place] = comes;
            int now = CountIn(batters, bowlers, wanted);
            if (now <= count)
            {
                bowlers[place] = goes;
                return swaps;
            }
            count = now;
        }
    }
}
