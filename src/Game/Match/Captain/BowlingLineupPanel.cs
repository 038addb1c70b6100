using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The bowling plan as a page of the match: the board, and two buttons that fill and clear it.</summary>
public sealed class BowlingLineupPanel : GameplayViewBaseBehavior, LiveChipCard.IPage
{
    private const float Foot = 28, ButtonGap = 12;

    private Node content = null!;
    private BowlingLineupBoard? board;
    private Inning? boardInning;

    private static Inning? inning => MatchController.currentMatchController?.currentInning;

    public static BowlingLineupPanel Create(Node body)
    {
        var page = new Node("bowling_lineup_page", body);
        var list = new Node("list", page).Fill(0, Foot, 0, 0);
        list.Add(new RectClip { Padding = new(0, 0, -ScrollLook.BarWidth, 0) });
        var content = LiveChipCard.ScrollContent(list);
        content.Add(new ColumnGroup { StretchesWidth = true });
        content.Add<Fitter>();
        content.Add(new TListViewContent { clearOnStart = false });
        var panel = new BowlingLineupPanel { content = content };
        Slab("clear_button", "Clear", SlabLayout.Role.Back, -1, nameof(onClickClearLineup));
        Slab("auto_select_button", "Auto select", SlabLayout.Role.Go, 1, nameof(onClickAutoSelectLineup));
        return page.Add(panel);

        void Slab(string name, string words, SlabLayout.Role role, float side, string operation)
        {
            var slab = SlabLayout.Create(page, name, words, SlabButton.Size.Small, role, null);
            slab.Node.Anchor = slab.Node.Pivot = new(.5f, 0);
            slab.Node.Position = new(side * (slab.Node.Width + ButtonGap) / 2, 0);
            slab.Click.Bind(panel, operation);
        }
    }

    /// <summary>The over after the one that was begun last.</summary>
    public static int firstOpenOver(Inning inning) => (inning.currentOver?.overNumber ?? 0) + 1;

    public override void UpdateUI() => redrawStuff();

    public void redrawStuff()
    {
        if (inning is not { } now) return;
        BowlingLineupBoard.KeepFromKeys(Node, now.bowlingLineup);
        if (board != null && boardInning == now)
        {
            board.Refresh();
            return;
        }
        boardInning = now;
        BowlingLineupBoard.ArrangeButtons(Node);
        board = BowlingLineupBoard.Show(content.Get<TListViewContent>()!, now.bowlingLineup, now.bowlingEleven.players, () => firstOpenOver(now), now, new(),
            GamePlayScene.stopSimulationAndTriggerUIUpdate);
    }

    public void onClickAutoSelectLineup()
    {
        if (inning is { } shown) BowlingLineupBoard.AutoSelect(shown.bowlingLineup, () => Rewrite(now => now.bowlingLineup.autoSelect(now.bowlingEleven.players, firstOpenOver(now))));
    }

    public void onClickClearLineup() => YesNoOverlay.load("Clear the lineup?", "Every over still to come loses its bowler. Auto select can fill it again.",
        () => Rewrite(now => now.bowlingLineup.clear(now.overs.Count)), null, "Clear", "Keep").Destructive();

    private void Rewrite(Action<Inning> write)
    {
        if (inning is not { } now) return;
        write(now);
        GamePlayScene.stopSimulationAndTriggerUIUpdate();
        redrawStuff();
        board!.ResetPick();
    }

    public float PreferredHeight(float width) => (board?.Height ?? 0) + Foot;

    public void Arrive() { }
}
