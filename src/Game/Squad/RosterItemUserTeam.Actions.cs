using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// What the player's menu does.
public sealed partial class RosterItemUserTeam
{
    private const float LeaveTime = .35f;

    /// <summary>The club let him go, and the row is closing.</summary>
    public bool isLeaving { get; private set; }

    public void onClick()
    {
        if (page?.onCardTapped(this) == true) return;
        page?.leaveFrom(this);
        loadPlayerView(player!);
    }

    public void onClickAssignCaptain()
    {
        void make() { if (assignCaptain(player)) Changed(); }
        if (!PromiseOverlay.AskBeforeCaptain(player!, make)) make();
    }

    public void onKeepWicketConfirmed() { if (assignStandInKeeper(player)) Changed(); }

    private void Changed()
    {
        page?.reInitializeAll();
        page?.lightUp(player!);
    }

    public static bool assignCaptain(Player? player) => player?.team is { } club && club.makeCaptain(player) && Saved();

    public static bool assignStandInKeeper(Player? player) => player?.team is { } club && club.makeStandInKeeper(player) && Saved();

    private static bool Saved()
    {
        SaveGameCheckpoint.saveSoon();
        return true;
    }

    public void onClickOfferContract()
    {
        if (PlayerContractScene.refuseBeforeNegotiating(player!)) return;
        page?.leaveFrom(this);
        loadPlayerContractNegotitation(player!);
    }

    public void onClickPutUpForSale() => MarketScene.PutUpForSale(player!, () => { if (Exists) page?.leaveFrom(this); });

    public void onClickSeeBids()
    {
        page?.leaveFrom(this);
        MarketScene.ShowSales(null);
    }

    public void onClickRemovePlayer() => PlayerLeaves.Ask(player!, value =>
    {
        isLeaving = true;
        if (value >= 2) Payments.TellCash();
        Run(Leave());
    });

    private IEnumerator Leave()
    {
        var group = Node.FindOrAdd<FadeGroup>();
        group.TakesTaps = false;
        float from = Node.Height;
        for (double start = StageClock.RealTime; !ReducedMotion.Enabled;)
        {
            float t = Math.Clamp((float)(StageClock.RealTime - start) / LeaveTime, 0, 1);
            layout.LeastHeight = layout.PreferredHeight = from * (1 - t * t * (3 - 2 * t));
            group.Opacity = 1 - MathF.Min(1, 1.8f * t);
            if (t >= 1) break;
            yield return null;
        }
        if (page is { } squad) squad.removeCard(this); else Node.Destroy();
    }
}

/// <summary>Lets a player of the user's club go: asked for on his row and on his own page.</summary>
public static class PlayerLeaves
{
    public const string MatchOngoing = "Match ongoing", MatchOngoingLine = "The squad can't change until the match is over.";

    /// <summary>Tells the player of the game why the squad stands still; false when it doesn't.</summary>
    public static bool Locked(Team club)
    {
        if (club.isSquadLocked) NoticeOverlay.load(MatchOngoing, MatchOngoingLine);
        return club.isSquadLocked;
    }

    /// <param name="left">Gets what his contract was still worth; the club was paid half of it.</param>
    public static void Ask(Player player, Action<int> left)
    {
        var game = GameManager.career;
        var club = game.playerTeam;
        if (Locked(club)) return;
        if (!club.canLosePlayer(player))
        {
            CoachSpeechOverlay.Say(CoachLines.SquadMinimumSays(CoachLines.FirstName(player.name)));
            return;
        }
        ReleasePlayerOverlay.load(player, PlayerContract.getPlayerContractValueRemaining(player) / 2, () =>
        {
            if (!club.players.Contains(player) || Locked(club)) return;
            club.removePlayer(player);
            int value = PlayerContract.getPlayerContractValueRemaining(player);
            game.bank.processOtherIncome(value / 2);
            left(value);
        });
    }
}
