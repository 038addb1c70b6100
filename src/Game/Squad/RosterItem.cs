using Kestova.Career;

namespace Kestova.Screens;

/// <summary>A row of a squad.</summary>
public abstract partial class RosterItem : ProjectBaseBehavior
{
    /// <summary>A batter sent in where he doesn't belong bats worse, and wears a badge that says so.</summary>
    /// <param name="index">His place in the order, from 0.</param>
    public static void MarkBattingPosition(Player player, int index)
    {
        player.markBattingInCorrectPosition();
        if (player.batsmanType is { } type && !BattingSlots.Fits(type.position, index)) player.markBattingOutOfPosition();
    }
}
