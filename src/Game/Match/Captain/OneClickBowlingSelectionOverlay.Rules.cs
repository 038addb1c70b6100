using Kestova.Career;

namespace Kestova.Screens;

public sealed partial class OneClickBowlingSelectionOverlay
{
    private const int MostBadges = 2;

    /// <summary>
    /// Who may bowl the next over, the best first. Overs that are only planned count against a bowler's limit,
    /// and nobody bowls two in a row. Spare keepers come in only when nobody else is left.
    /// </summary>
    /// <param name="overInHandIsOpen">The over to be chosen doesn't count against its present holder.</param>
    public static List<Bowler> getEligibleBowlers(Inning inning, int maximumCount, bool overInHandIsOpen)
    {
        int next = (inning.currentOver?.overNumber ?? 0) + 1;
        var plan = inning.bowlingLineup;
        var eleven = inning.bowlingEleven;
        var able = eleven.bowlers.FindAll(bowler => BowlingLineup.isEligibleBowler(bowler.player) && plan.hasRoomFor(bowler.player, next, overInHandIsOpen));
        var safe = able.FindAll(bowler => plan.leavesInningsBowlable(bowler.player, next, eleven.players));
        var offer = safe.Count > 0 ? safe : able;
        if (offer.Count == 0) offer = eleven.bowlers.FindAll(bowler => plan.mayBowlAsLastResort(bowler.player, next, eleven.players, inning.getWicketKeeper()));
        return [.. offer.OrderByDescending(bowler => bowler.player.getBowlingOVR()).Take(maximumCount)];
    }

    /// <summary>What a bowler's badges warn of and promise: two traits at most, weaknesses first.</summary>
    public static List<PlayerAttribute> Badges(Player player) =>
    [
        .. (player.currentSkill.attributes ?? []).Where(trait => trait is BowlingAttribute && AttributeIcons.IsBadge(trait)).OrderBy(trait => trait.isNegativeAttribute() ? 0 : 1).Take(MostBadges),
    ];
}
