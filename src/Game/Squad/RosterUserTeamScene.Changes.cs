using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// Swapping two players, dragging one, the coach's pick; what changed stays lit for a moment.
public partial class RosterUserTeamScene
{
    public enum SwapLook { None, Picked, Target, JustChanged }

    private const float LitHold = 1.05f, LitFade = .35f;
    private static readonly Color PromptGrey = VornColor.TEXT_FAINT;

    private readonly List<Player> justChanged = [];
    private Player? swapping;
    private Node swapPrompt = null!;
    private Label swapTitle = null!;
    private Routine? settleSwap;

    public float litLevel { get; private set; } = 1;

    public bool isSwapping => swapping != null;

    public SwapLook swapLookFor(Player player) =>
        swapping != null ? swapping == player ? SwapLook.Picked : SwapLook.Target
        : justChanged.Contains(player) ? SwapLook.JustChanged : SwapLook.None;

    private void applyActionStates() => items.ForEach(card => card.applyActionState());

    // ---- swapping -----------------------------------------------------------------------------------------------

    private void buildSwapPrompt()
    {
        swapPrompt = LiveChipCard.Span(new Node("swap_prompt", safeArea) { On = false }, SquadControlsRow.Left, SquadControlsRow.Right, 50, 62);
        swapPrompt.Add<SquadControlsRow>();
        swapTitle = Line("title", 30, 12, 14, Color.White);
        FollowsWidth.Later(swapTitle.Node, sayWhoIsSwapped);
        Line("hint", 10, 36, 12, PromptGrey).Text = "Tap a player";
        var cancel = SlabLayout.Create(swapPrompt, "cancel", "Cancel", SlabButton.Size.Regular, SlabLayout.Role.Back, cancelSwap).Node;
        cancel.Anchor = cancel.Pivot = new(1, .5f);
        (cancel.Position, cancel.Width) = (default, SquadControls.DoneWidth);

        Label Line(string name, float bottom, float top, int size, Color colour) => new Node(name, swapPrompt).Fill(0, bottom, SquadControls.DoneWidth + 10, top)
            .Write("", size, colour);
    }

    private void beginSwap(RosterItemUserTeam item)
    {
        closeMenu();
        if (PlayerLeaves.Locked(club)) return;
        stopSettling();
        swapping = item.player;
        showSwapPrompt(true);
        sayWhoIsSwapped(swapTitle.Node.Width);
        applyActionStates();
    }

    private void sayWhoIsSwapped(float room)
    {
        if (swapping == null) return;
        (swapTitle.Text, swapTitle.Size) = (Words(swapping.name), 14);
        if (swapTitle.TextWidth > room) RosterItemUserTeam.fitLine(swapTitle, Words(swapping.getShortName()), room);

        static string Words(string name) => $"Swap {name} with…";
    }

    private void showSwapPrompt(bool on)
    {
        swapPrompt.On = on;
        controlsRow.On = !on;
    }

    /// <summary>True when the page needed the tap itself.</summary>
    public bool onCardTapped(RosterItemUserTeam item)
    {
        if (menuItem != null) { closeMenu(); return true; }
        if (swapping == null) return false;
        if (item.player != swapping) swapWith(item);
        return true;
    }

    private void swapWith(RosterItemUserTeam target)
    {
        var picked = items.Find(card => card.player == swapping);
        swapping = null;
        showSwapPrompt(false);
        if (picked != null && picked != target && !target.isLeaving && !PlayerLeaves.Locked(club))
        {
            var places = ListGlide.Places(content);
            picked.swapWith(target);
            // Who keeps wicket may have changed on a third card.
            if (picked.player!.isWicketKeeper() || target.player!.isWicketKeeper()) reInitializeAll();
            SaveGameCheckpoint.saveSoon();
            ListGlide.From(content, places, SwapGlideTime, target.Node, picked.Node);
            justChanged.AddRange([picked.player, target.player!]);
            settle();
            updateChecklistCard();
        }
        applyActionStates();
    }

    protected void cancelSwap()
    {
        if (swapping == null) return;
        swapping = null;
        showSwapPrompt(false);
        applyActionStates();
    }

    // ---- the light on what changed ------------------------------------------------------------------------------

    public void lightUp(Player player)
    {
        stopSettling();
        justChanged.Add(player);
        settle();
        applyActionStates();
    }

    private void settle()
    {
        settleSwap?.Stop();
        settleSwap = Run(fadeLight());
    }

    private IEnumerator fadeLight()
    {
        litLevel = 1;
        yield return Wait.RealSeconds(LitHold);
        for (double began = StageClock.RealTime; !ReducedMotion.Enabled;)
        {
            float t = (float)(StageClock.RealTime - began) / LitFade;
            if (t >= 1) break;
            litLevel = 1 - t * t * (3 - 2 * t);
            foreach (var card in items) if (justChanged.Contains(card.player!)) card.showLight();
            yield return null;
        }
        justChanged.Clear();
        (litLevel, settleSwap) = (1, null);
        applyActionStates();
    }

    private void stopSettling()
    {
        settleSwap?.Stop();
        settleSwap = null;
        ListGlide.Land(content);
        justChanged.Clear();
        litLevel = 1;
    }

    // ---- dragging -----------------------------------------------------------------------------------------------

    private void onEnableEditLineup()
    {
        closeMenu();
        if (PlayerLeaves.Locked(club)) return;
        ListGlide.Land(content);
        editLineupSwitchCache = true;
        showReorder(true);
        items.ForEach(card => card.showDraggableButton());
    }

    private void onDisableEditLineup()
    {
        closeMenu();
        ListGlide.Land(content);
        editLineupSwitchCache = false;
        showReorder(false);
        items.ForEach(card => card.hideDraggableButton());
    }

    private void onListReordered()
    {
        cancelSwap();
        closeMenu();
        var order = content.Children.Select(row => row.Get<RosterItemUserTeam>()).OfType<RosterItemUserTeam>().ToList();
        List<Player> players = [.. order.Select(card => card.player!)];
        bool changed = !players.SequenceEqual(club.players);
        // While somebody is still on his way out, or a match is on, the cards go back to the order that holds.
        if (order.Exists(card => card.isLeaving) || !club.reorderPlayers(players)) { placeCards(); return; }
        for (int i = 0; i < order.Count; i++) order[i].Initialize(i, players[i], RosterViewEnum.OVERALL, editLineupSwitchCache);
        if (changed && scroll.Node.Get<DragToRepositionScrollView>()!.dropped?.Node.Get<RosterItemUserTeam>() is { } dropped) lightUp(dropped.player!);
        SaveGameCheckpoint.saveSoon();
        updateChecklistCard();
    }

    // ---- the coach's pick ---------------------------------------------------------------------------------------

    public void pickForMe()
    {
        closeMenu();
        cancelSwap();
        stopSettling();
        var before = club.players.ToList();
        var pick = LineupPick.Mend(club);
        var places = ListGlide.Places(content);
        if (PlayerLeaves.Locked(club) || !club.reorderPlayers(pick.order)) return;
        bool newCaptain = pick.captain != null && pick.captain != club.teamCaptain && RosterItemUserTeam.assignCaptain(pick.captain);
        bool newKeeper = RosterItemUserTeam.assignStandInKeeper(pick.standIn);
        placeCards();
        reInitializeAll();
        ListGlide.From(content, places, SwapGlideTime);
        justChanged.AddRange(club.players.Where((player, i) => player != before[i]));
        if (newCaptain && !justChanged.Contains(pick.captain!)) justChanged.Add(pick.captain!);
        if (newKeeper && !justChanged.Contains(pick.standIn!)) justChanged.Add(pick.standIn!);
        if (justChanged.Count > 0) settle();
        applyActionStates();
        updateChecklistCard();
        SaveGameCheckpoint.saveSoon();
    }
}
