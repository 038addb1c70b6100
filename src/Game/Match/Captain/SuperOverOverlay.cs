/*
 * Opens the popups around a super over. Each factory hands its rows to open, which wraps them in
 * shown as begin, rows, finish, and runs that once straight away. The same delegate runs again
 * when the width changes, so the rows must bear being repeated and read the scorecard anew each
 * time. Buttons go out through Leave with the caller's callback, while CloseAll destroys the
 * popups directly.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The popups that lead through super overs: the tie, the picks, the break and the result. Each grows downwards row
/// by row; the rows stand in SuperOverOverlay.Rows.cs, the picks in SuperOverOverlay.Picks.cs.
/// </summary>
public sealed partial class SuperOverOverlay : Overlay
{
    /// <summary>
    /// There is no bottom padding here: the space that the last row leaves after itself becomes the
    /// panel's lower edge.
    /// </summary>
    private const float Pad = 14, PadTop = 16, Gap = 10;

    private Node? panel;

    /// <summary>Draws what the panel shows now.</summary>
    private Action shown = null!;
    /// <summary>
    /// Set afresh by begin for each drawing. inner is width without the side padding, and y is
    /// where the next row starts, ending as the panel's height.
    /// </summary>
    private float width, inner, y;
    /// <summary>
    /// entered turns true at the end of the first drawing, so that a redraw does not play the
    /// entrance again.
    /// </summary>
    private bool narrow, entered;

    /// <summary>Somebody must play: the back key only leaves a list.</summary>
    public override Button? AndroidBackWayOut() => panel?.Child("back")?.Get<Button>();

    public static SuperOverOverlay Tie(Scorecard scorecard, Action? onPick)
    {
        return open("super_over_tie", popup =>
        {
            // level puts an equals sign between the two numbers. Once the target has moved, the
            // first side's own runs need not match the second's, so the tie score takes their
            // place and the line below names DLS.
            bool moved = LiveMatchLines.TargetMoved(scorecard);
            Inning first = scorecard.firstInning, second = scorecard.secondInning;
            var batting = scorecard.superOverBattingFirst();
            popup.eyebrow(MatchEndOverlay.competitionLine(scorecard));
            popup.heading("Super over!", SuperOverDraw.Won, 30);
            popup.level(first.battingTeam, moved ? scorecard.getTieScore() : first.runsScored, second.battingTeam, second.runsScored);
            popup.line(moved ? "Level on DLS. One over each decides it." : "Scores level. One over each decides it.", Color.White);
            popup.line(batting.isUserTeam() ? "You bat first" : batting.name + " bat first", SuperOverDraw.Muted, lift: -4);
            popup.button("Pick your super over", () => popup.Leave(onPick));
        });
    }

    public static SuperOverOverlay TiedAgain(Scorecard scorecard, Action? onPick)
    {
        return open("super_over_tied_again", popup =>
        {
            // The list holds two innings for each super over, so the last two are the one just
            // tied, in batting order.
            Inning first = scorecard.superOvers[^2], chase = scorecard.superOvers[^1];
            var batting = scorecard.superOverBattingFirst();
            popup.heading("Tied again!", SuperOverDraw.Won, 18);
            popup.level(first.battingTeam, first.runsScored, chase.battingTeam, chase.runsScored);
            popup.line("Another super over. " + (batting.isUserTeam() ? "You bat first." : batting.name + " bat first."), Color.White);
            popup.line(SuperOverWords.SitOut(scorecard, UserIn(scorecard)), SuperOverDraw.Muted, lift: -4);
            popup.button("Pick " + ComingInSentence(scorecard), () => popup.Leave(onPick));
        });
    }

    public static SuperOverOverlay Break(Scorecard scorecard, Action? onStart)
    {
        return open("super_over_break", popup =>
        {
            // The chase must already be in the list although it has not been played; otherwise
            // these indexes would reach back into the wrong pair.
            Inning first = scorecard.superOvers[^2], chase = scorecard.superOvers[^1];
            popup.eyebrow(SuperOverWords.Name(scorecard.superOverNumber()));
            popup.score(first);
            // Equal runs only tie, so the target is one more: after 12 the chasing side needs 13.
            popup.heading(SuperOverWords.Need(chase.battingTeam, first.runsScored + 1), SuperOverDraw.Won, 18);
            popup.line("Off 6 balls, with 2 wickets", SuperOverDraw.Muted, lift: -4);
            popup.button(chase.battingTeam.isUserTeam() ? "Start batting" : "Start bowling", () => popup.Leave(onStart));
        });
    }

    public static SuperOverOverlay Result(Scorecard scorecard, Action? onContinue)
    {
        return open("super_over_result", popup =>
        {
            Inning first = scorecard.superOvers[^2], chase = scorecard.superOvers[^1];
            // Open this only once a winner stands. With null the next line would throw, and the
            // popup could not be drawn.
            var winner = scorecard.getSuperOverWinnerOrNull()!;
            bool won = winner.isUserTeam();
            popup.heading(won ? "Super over won!" : "Super over lost", won ? SuperOverDraw.Won : SuperOverDraw.Lost, 30);
            popup.scoreline(first, chase, winner);
            popup.line(SuperOverWords.Margin(first, chase, winner), SuperOverDraw.Muted);
            popup.line(SuperOverWords.Meaning(scorecard, won), won ? SuperOverDraw.Gold : Color.White, 14, -4);
            popup.button("Continue", () => popup.Leave(onContinue));
        });
    }

    /// <summary>Without their callbacks.</summary>
    public static void CloseAll() { foreach (var popup in AllOpen.OfType<SuperOverOverlay>().ToArray()) popup.Node.Destroy(); }

    /// <summary>
    /// Only the side batting first is checked; if it is not the player's, the other one is returned
    /// unchecked.
    /// </summary>
    private static Team UserIn(Scorecard scorecard) => scorecard.teamBattingFirst.isUserTeam() ? scorecard.teamBattingFirst : scorecard.teamBattingSecond;

    /// <summary>"super over 2".</summary>
    private static string ComingInSentence(Scorecard scorecard)
    {
        // One is added because the super over meant here is the next one. With number 1 just tied,
        // the button reads "Pick super over 2".
        string name = SuperOverWords.Name(scorecard.superOverNumber() + 1);
        return char.ToLowerInvariant(name[0]) + name[1..];
    }

    // ---- the panel --------------------------------------------------------------------------------------------------

    /// <param name="rows">Adds them to the popup, one below the other.</param>
    private static SuperOverOverlay open(string name, Action<SuperOverOverlay> rows)
    {
        var popup = open(name);
        // Kept as a delegate rather than run once, because a change of width needs the whole panel
        // built again.
        popup.shown = () =>
        {
            popup.begin();
            rows(popup);
            popup.finish();
        };
        popup.shown();
        return popup;
    }

    private static SuperOverOverlay open(string name)
    {
        var root = new Node(name, GameManager.canvas).Fill();
        root.Add(new Image { Color = SuperOverDraw.Dim });
        var popup = root.Add<SuperOverOverlay>();
        // The lambda reads popup.shown when it is called, not now, which lets the other open
        // assign it after this method returns.
        FollowsWidth.Later(root, _ => popup.shown());
        popup.WaitToBeSeen();
        return popup;
    }

    /// <summary>An empty panel in place of the last one.</summary>
    private void begin()
    {
        // The old panel goes with all its rows, so a redraw does not stack a second set over the
        // first.
        panel?.Destroy();
        // A parent without a width yet gives 0. That does not count as narrow, and the panel falls
        // back to the column width.
        float parent = Node.Parent!.Width;
        narrow = parent is > 0 and < 300;
        width = PopupWidth.For(parent > 0 ? parent : PopupWidth.Column);
        inner = width - 2 * Pad;
        y = PadTop;
        panel = new Node(PopupEntrance.PanelName, Node);
        // What keeps early taps away lies over it.
        panel.MoveFirst();
        panel.Add(new RoundedBox { Radius = 10, Color = SuperOverDraw.PanelFill, TakesTaps = true });
    }

    private void finish()
    {
        // Only now is the height known, since y has passed all the rows.
        panel!.Size = new(width, y);
        panel.Position = default;
        if (entered) PopupEntrance.SettleIn(panel);
        else PopupEntrance.Attach(Node);
        entered = true;
    }
}
