using Kestova.Career;

namespace Kestova.Screens;

/// <summary>A player's row in a batting order.</summary>
public class RosterItem : ProjectBaseBehavior
{
    public PlayerAvatarPrefab avatar = null!;
    public Player? player;

    /// <summary>His place in the order, from 0.</summary>
    public int index;

    public virtual void Initialize(Player player, int index)
    {
        (this.player, this.index) = (player, index);
        MarkBattingPosition(player, index);
        switch (avatar)
        {
            case BatterAvatarPrefab batter: batter.Initialize(new Batter(player)); break;
            case BowlerAvatarPrefab bowler: bowler.Initialize(new Bowler(player)); break;
            default: avatar.Initialize(player); break;
        }
    }

    public void reInitialize() => Initialize(player!, index);

    public void onClickViewProfile() => loadPlayerView(player!);

    /// <summary>A batter sent in where he doesn't belong bats worse, and wears a badge that says so.</summary>
    /// <param name="index">His place in the order, from 0.</param>
    public static void MarkBattingPosition(Player player, int index)
    {
        player.markBattingInCorrectPosition();
        if (player.batsmanType is { } type && !BattingSlots.Fits(type.position, index)) player.markBattingOutOfPosition();
    }
}
