using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Who bowls which over of the next match. The plan is the career's, and each change is saved.</summary>
public sealed class BowlingLineupScene : SceneBaseBehavior, BackButtonInterface
{
    private const float ButtonsTop = 58, ListTop = 96;

    private TListViewContent content = null!;
    private BowlingLineupBoard board = null!;

    public static void Register() => Pages.Register(Scene.BOWLING_LINEUP.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.BOWLING_LINEUP.name, Palette.Page);
        TopBannerPrefab.Add(column);
        FootBar.Add(column);
        var page = new BowlingLineupScene { content = PageList.Add(column, ListTop) };
        Button("clear_button", "Clear", -64, nameof(onClickClearLineup));
        Button("auto_select_button", "Auto select", 64, nameof(onClickAutoSelectLineup));
        root.Add(page);
        return root;

        void Button(string name, string words, float x, string operation)
        {
            var button = SlabLayout.Create(column, name, words, SlabButton.Size.Regular, SlabLayout.Role.Go, null);
            (button.Node.Anchor, button.Node.Pivot, button.Node.Position) = (new(.5f, 1), new(.5f, 1), new(x, -ButtonsTop));
            button.Click.Bind(page, operation);
        }
    });

    private void changed()
    {
        SaveGameCheckpoint.saveSoon();
        BowlingLineupBoard.KeepFromKeys(Node, game.bowlingLineup);
    }

    protected override void Created()
    {
        base.Created();
        var hand = Scene.Kept(() => new BowlingLineupBoard.Hand());
        if (hand.bowler is { } held && !_PlayerTeam.getStartingEleven().Contains(held)) hand.bowler = null;
        board = BowlingLineupBoard.Show(content, game.bowlingLineup, _PlayerTeam.getStartingEleven(), () => 1, null, hand, changed);
        BowlingLineupBoard.ArrangeButtons(Node);
        BowlingLineupBoard.KeepFromKeys(Node, game.bowlingLineup);
    }

    public void updateLineup() => board.Refresh();

    public void resetBoard() => board.ResetPick();

    public void onClickAutoSelectLineup() => BowlingLineupBoard.AutoSelect(game.bowlingLineup, () =>
    {
        game.bowlingLineup.autoSelect(_PlayerTeam.getStartingEleven(), 1);
        changed();
        resetBoard();
    });

    public void onClickClearLineup() => YesNoOverlay.load("Clear the lineup?", "Every over comes off every bowler. Auto select can fill it again.", () =>
    {
        game.bowlingLineup.clear(0);
        changed();
        resetBoard();
    }, null, "Clear", "Keep").Destructive();

    protected override string getAssistantOverlayText() => Assistant.BOWLING_LINEUP;

    public void onClickBack() => unloadActiveScene();
}
