using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Who bowls which over. A tap on a bowler's chip takes him in hand, a tap on an over gives it to him or takes it
/// back; the line between the two always says what to do or what is wrong. The laws of bowling stand in the plan.
/// </summary>
public sealed partial class BowlingLineupBoard : Component
{
    private const int FrontBowlers = 5;

    // One dot for each over that a bowler may bowl; every place that shows them uses these colours.
    public static readonly Color Pip = Color.Grey(85), PipOn = Color.Hex("#CFD6DA"), PipBowled = VornColor.GREEN;

    private BowlingLineup lineup = null!;

    /// <summary>The best first.</summary>
    private List<Player> players = null!;
    private Func<int> firstOpenOver = null!;

    /// <summary>None before a match.</summary>
    private Inning? inning;
    private Action changed = null!;

    /// <summary>The bowler in hand, and whether the part-timers are shown.</summary>
    public sealed class Hand
    {
        public Player? bowler;
        public bool partTimers;

        /// <summary>Why the last tap did nothing.</summary>
        public string? note;
    }

    private Hand hand = null!;

    /// <param name="content">The list that takes the board; it is emptied.</param>
    /// <param name="firstOpenOver">Asked at every tap, since the match may have gone on.</param>
    /// <param name="changed">Told of every change to the plan.</param>
    public static BowlingLineupBoard Show(TListViewContent content, BowlingLineup lineup, List<Player> players, Func<int> firstOpenOver, Inning? inning, Hand hand, Action changed)
    {
        content.clear();
        var node = new Node("bowling_lineup_board", content.Node);
        var board = new BowlingLineupBoard { lineup = lineup, firstOpenOver = firstOpenOver, inning = inning, hand = hand, changed = changed, item = node.Add(new LayoutItem { FlexibleWidth = 1 }) };
        board.players = [.. players.Where(BowlingLineup.isEligibleBowler).Distinct().OrderByDescending(board.ratingOf)];
        board.Build(node);
        node.Add(board);
        board.LayOut(MathF.Max(1, node.Width));
        board.Paint();
        return board;
    }

    public static void PaintDots(Func<int, Node?> dot, int bowled, int planned, Color? plannedColour = null)
    {
        for (int i = 0; dot(i)?.Get<Graphic>() is { } pip; i++) pip.Color = i < bowled ? PipBowled : i < planned ? plannedColour ?? PipOn : Pip;
    }

    /// <summary>Two buttons of a page that clear and fill the plan.</summary>
    public static void ArrangeButtons(Node root)
    {
        if (root.Named("clear_button")?.Get<Button>() is not { } clear || root.Named("auto_select_button")?.Get<Button>() is not { } fill) return;
        SlabLayout.Paint(clear, SlabLayout.Role.Back);
        SlabLayout.Paint(fill, SlabLayout.Role.Go);
        FollowsWidth.Of(clear.Node.Parent!, width => SlabLayout.FitPair(clear, fill, width - 2 * PageList.Side));
    }

    /// <summary>Enter fills an empty plan. One with gaps is written anew only by who has chosen that, and a whole one by no key.</summary>
    public static void KeepFromKeys(Node root, BowlingLineup plan)
    {
        var fill = root.Named("auto_select_button")!.Get<Button>()!;
        OnceChosen.Mark(fill, !plan.isEmpty());
        ByHandOnly.Mark(fill, !plan.isIncomplete());
    }

    /// <summary>What the player planned himself is written over only when he says so.</summary>
    public static void AutoSelect(BowlingLineup plan, Action select)
    {
        if (!plan.isByHand) select();
        else YesNoOverlay.load("Replace the lineup?", "You planned overs yourself. Auto select plans them all anew.", select, null, "Replace", "Keep").Destructive();
    }

    public float Height => item.PreferredHeight;

    /// <summary>The plan changed elsewhere, or a ball was bowled.</summary>
    public void Refresh()
    {
        hand.note = null;
        LayOut(Node.Width > 0 ? Node.Width : laidOutWidth);
        Paint();
    }

    /// <summary>The plan was written anew: nobody is in hand.</summary>
    public void ResetPick()
    {
        (hand.bowler, hand.partTimers) = (null, false);
        Refresh();
    }

    public int ratingOf(Player player) => inning != null && MatchController.isMatchInProgress()
        ? player.getBowlingOVRWithBoostsApplied(MatchController.currentMatchController!.scorecard)
        : player.getBowlingOVR();

    protected override void SizeChanged()
    {
        if (Node.Width <= 0 || MathF.Abs(Node.Width - laidOutWidth) < .01f) return;
        LayOut(Node.Width);
        Paint();
    }

    // ---- taps -----------------------------------------------------------------------------------------------

    private void OnChip(Player player)
    {
        hand.bowler = hand.bowler == player ? null : player;
        hand.note = null;
        Paint();
    }

    private void OnPartTimers()
    {
        hand.partTimers = !hand.partTimers;
        LayOut(laidOutWidth);
        Paint();
    }

    private void OnTile(int over)
    {
        // A second click would take back what the first one gave.
        Pointer.EndDoubleClick();
        int open = firstOpenOver();
        var planned = lineup.getBowlerForOver(over);
        hand.note = null;
        if (over < open) hand.note = $"Over {over} is bowled";
        else if (hand.bowler == null) TakeInHand(planned);
        else if (planned != hand.bowler && lineup.whyNot(hand.bowler, over, open) is { } reason) hand.note = $"{hand.bowler.name} {char.ToLowerInvariant(reason[0])}{reason[1..]}";
        else if (lineup.toggleOver(hand.bowler, over, open)) changed();
        Paint();
    }

    private void TakeInHand(Player? player)
    {
        hand.bowler = player;
        if (player == null) hand.note = "Pick a bowler first";
        else hand.partTimers = IsPartTimer(player);
    }

    private bool IsPartTimer(Player player) => players.IndexOf(player) >= FrontBowlers;

    /// <summary>In a match a plan's gap may be filled by the match itself.</summary>
    private Player? HolderOf(int over) => inning != null ? inning.getBowlerForOver(over) : lineup.getBowlerForOver(over);
}
