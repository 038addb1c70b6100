/*
 * Shows both clubs of a live match in a band: crests at the two ends, a finished side's total
 * beside its crest, and the batting side's score in the middle. Create builds the nodes, and Show
 * is then called for each new state. Describe turns the scorecard into one Side per club, plain
 * data that the Paint methods write into the labels. The middle goes through PaintOrMove, which
 * may let the score count up and which keeps the shown figures for the next comparison. Flash and
 * StopFlash work on the card's colour alone.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The band at the top of the live match: both clubs' crests, the player's own on the left, and between them
/// the score of the side that bats. The score's motion stands in MatchHeaderClubs.Motion.cs.
/// </summary>
public sealed partial class MatchHeaderClubs : Component
{
    /// <summary>
    /// Decides what a club gets: Batting fills the middle and lights the bat, Batted shows the
    /// total at the club's end, YetToBat leaves the crest alone.
    /// </summary>
    public enum State { Batting, Batted, YetToBat }

    /// <summary>What the band says of one club.</summary>
    public record struct Side(Team team, State state)
    {
        /// <summary>
        /// The initialiser runs with the record's constructor; a default Side would hold null here.
        /// </summary>
        public string score = "";
        public string? overs, line2;

        /// <summary>The second line says what a chase still needs.</summary>
        public bool need;
        /// <summary>
        /// Describe fills runs and wickets for the side that bats, and the two chase figures
        /// together with need. For a side that has batted they stay 0, and its score is in the
        /// text.
        /// </summary>
        public int runs, wickets, runsToWin, ballsLeft;
        public bool reversed;
    }

    private sealed record End(RowGroup layout, Image crest, LayoutItem crestSize, Image bat, Label total);

    /// <summary>
    /// The rect is switched off while neither club bats.
    /// </summary>
    private sealed record Middle(Node rect, Label line1, Label line2);

    public const float Height = 52;
    private const float Pad = 6, Crest = 36, NarrowCrest = 30, NarrowBelow = 300, SlotGap = 6, NarrowSlotGap = 4, Bat = 16, LineGap = 3, Line1 = 24, Line2 = 14;

    /// <summary>The fill of every card of the live match.</summary>
    public static readonly Color CardColour = new(.1985f, .1985f, .1985f, .897f);
    public static readonly Color Quiet = Color.White.WithAlpha(.62f);
    /// <summary>
    /// The same colour as Quiet for use in markup: 0.62 × 255 is about 158, which is 9E. Change
    /// both together.
    /// </summary>
    public const string QuietHex = "#FFFFFF9E";

    public Image card = null!;

    /// <summary>The card's colour between two flashes.</summary>
    private Color rest;
    private End left = null!, right = null!;
    private Middle middle = null!;
    private Inning? shownInnings;
    /// <summary>
    /// -1 means no score has been shown yet, so a first score can't count up from it.
    /// </summary>
    private int shownRuns = -1, shownWickets = -1;
    private bool shownReversed;
    private Routine? flash;

    /// <summary>
    /// Becomes true with the first batting side painted for a given innings and stays so through
    /// the breaks.
    /// </summary>
    public bool hasShown => shownInnings != null;

    /// <summary>
    /// Starts false, in step with the wide sizes that MakeEnd sets; FitWidth changes sizes when
    /// this changes.
    /// </summary>
    public bool isNarrow { get; private set; }

    public static MatchHeaderClubs Create(Node headerCard, int siblingIndex, Color fill)
    {
        // Hangs from the card's top edge across its full width, 52 high.
        var band = new Node("clubs", headerCard) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = new(0, Height), Position = default };
        band.SiblingIndex = siblingIndex;
        var header = new MatchHeaderClubs { rest = fill, card = band.Add(new Image { Color = fill, TakesTaps = false }) };
        header.left = MakeEnd(band, "end_left", Align.MiddleLeft);
        header.right = MakeEnd(band, "end_right", Align.MiddleRight);
        header.middle = MakeMiddle(band);
        // The component joins the band after its ends and middle are made, since a size change
        // reads them.
        return band.Add(header);
    }

    /// <summary>The card flashes; the last flash ends first.</summary>
    public void Flash(VornColor colour, int times)
    {
        // The line after a boundary comes just as the card lights up again: cut off there, that would be a flicker of one frame.
        bool lit = flash is { Running: true } && card.Color != rest;
        // Stopped before the next begins, so that two routines don't colour the same card.
        flash?.Stop();
        flash = utils.beginImageFlash(card, colour, GamePlayScene.HEADER_CARD, times);
        if (lit) card.Color = colour.color;
    }

    public void StopFlash()
    {
        if (flash is not { Running: true }) return;
        flash.Stop();
        // A flash can be stopped while the card is lit, so the resting colour is put back by hand.
        card.Color = rest;
    }

    // ---- building -------------------------------------------------------------------------------------

    private static End MakeEnd(Node band, string name, Align align)
    {
        // Both ends and the middle fill the whole band and differ in alignment, so they overlap
        // where the band is too narrow for them.
        var end = new Node(name, band).Fill();
        var row = end.Add(new RowGroup { Padding = new(Pad, 0, Pad, 0), Spacing = SlotGap, Align = align });
        var crest = new Node("crest", end).Add(new Image { KeepAspect = true, TakesTaps = false });
        var crestSize = crest.Node.Add(new LayoutItem { PreferredWidth = Crest, PreferredHeight = Crest });
        var bat = new Node("bat", end).Add(new Image
        {
            Sprite = Prefabs.loadSprite("player_icons/bat"), Material = SilhouetteMaterial.Shared, Color = VornColor.GOLD, KeepAspect = true, TakesTaps = false,
        });
        bat.Node.Add(new LayoutItem { PreferredWidth = Bat, PreferredHeight = Bat });
        var total = Line(end, "total", 12, Line2, align);
        total.Color = Quiet;
        // From the middle outwards both ends read total, bat, crest.
        if (align == Align.MiddleRight) { crest.Node.MoveLast(); total.Node.MoveFirst(); }
        return new(row, crest, crestSize, bat, total);
    }

    private static Middle MakeMiddle(Node band)
    {
        var column = new Node("middle", band).Fill();
        column.Add(new ColumnGroup { Spacing = LineGap, Align = Align.MiddleCentre });
        var score = Line(column, "score", (int)Line1, Line1, Align.LowerCentre);
        // The score line carries colour and size tags for the overs and for hidden parts; without
        // markup they would show as text.
        score.Markup = true;
        return new(column, score, Line(column, "line2", 12, Line2, Align.UpperCentre));
    }

    private static Label Line(Node parent, string name, int size, float height, Align align)
    {
        var label = SuperOverDraw.Words(name, parent, "", size, Color.White, align);
        // A fixed height keeps the row in place while its text is empty.
        label.Node.Add(new LayoutItem { PreferredHeight = height });
        return label;
    }

    // ---- what is said -----------------------------------------------------------------------------------

    /// <summary>Left and right: the player's club stands on the left, wherever it bats.</summary>
    public static (Team Left, Team Right) Clubs(Scorecard scorecard, Team? user) => user != null && user == scorecard.teamBattingSecond
        ? (user, scorecard.teamBattingFirst)
        : (scorecard.teamBattingFirst, scorecard.teamBattingSecond);

    /// <summary>
    /// Covers the two main innings; null means the club has none yet, which Describe shows as yet
    /// to bat.
    /// </summary>
    public static Inning? InningsOf(Scorecard scorecard, Team team) =>
        scorecard.firstInning?.battingTeam == team ? scorecard.firstInning : scorecard.secondInning?.battingTeam == team ? scorecard.secondInning : null;

    /// <summary>A club's innings in the super over that is on; none while it has yet to bat.</summary>
    public static Inning? SuperOverInningsOf(Scorecard scorecard, Inning current, Team team)
    {
        // Rounds down to the first innings of the pair: index 3 gives 2. An innings not in the
        // list has index -1, which also rounds to 0, hence the Contains check below.
        int at = scorecard.superOvers.IndexOf(current) / 2 * 2;
        if (!scorecard.superOvers.Contains(current) || at + 1 >= scorecard.superOvers.Count) return null;
        var first = scorecard.superOvers[at];
        // While the first innings of the pair is on, the other club gets null even though its
        // innings is already in the list.
        return first.battingTeam == team ? first : current == first ? null : scorecard.superOvers[at + 1];
    }

    public static Side Describe(Scorecard scorecard, Inning? current, Team team, bool reversed)
    {
        // During a super over both clubs are described by that pair, not by their main innings.
        // With no current innings, every innings found counts as batted.
        var innings = current is { isSuperOver: true } ? SuperOverInningsOf(scorecard, current, team) : InningsOf(scorecard, team);
        if (innings == null) return new(team, State.YetToBat);
        var side = new Side(team, innings == current ? State.Batting : State.Batted) { score = LiveMatchLines.headerScore(innings.runsScored, innings.wickets, reversed) };
        // A finished side needs its score text and nothing more.
        if (side.state == State.Batted) return side;
        (side.runs, side.wickets, side.reversed) = (innings.runsScored, innings.wickets, reversed);
        if (innings.isSuperOver) return SuperOverSide(scorecard, innings, side);

        int overs = innings.getOversCompleted(), balls = innings.getCurrentOverBallsBowled();
        bool first = innings == scorecard.firstInning;
        // Overs lost to rain are passed on for a first innings still in progress, otherwise 0.
        side.overs = LiveMatchLines.headerOvers(overs, balls, first && !innings.isEndOfInning() ? innings.rainOvers : 0);
        if (!first)
        {
            // A live chase keeps its overs and says what is needed. A second innings that is no
            // longer one drops the overs and falls through to the run rate.
            if (Chases(scorecard.getRunsToWin(), innings, ref side)) return side;
            side.overs = null;
        }
        side.line2 = first && overs == 0 && balls == 0 ? LiveMatchLines.BattingFirst : LiveMatchLines.headerRunRate(innings.runsScored, overs, balls);
        return side;
    }

    /// <summary>
    /// Side is a struct, so the changes are made to a copy and the caller must use the returned
    /// value.
    /// </summary>
    public static Side SuperOverSide(Scorecard scorecard, Inning current, Side side)
    {
        int at = scorecard.superOvers.IndexOf(current);
        bool over = current.isEndOfInning();
        // Odd places in the list are the second innings of a pair, the one that chases. An unknown
        // target or a finished innings falls through to the general line.
        if (!over && at % 2 == 1 && current is SecondInning { runsToWin: < SecondInning.UnknownTarget } chase && Chases(chase.getRunsRemaining(), chase, ref side)) return side;
        // Indices 0 and 1 give super over 1, indices 2 and 3 give 2.
        side.line2 = SuperOverWords.HeaderLine(at / 2 + 1, current.getBallsLeft(), over);
        return side;
    }

    /// <summary>
    /// Writes into the caller's side and returns true for a live chase; on false the side is left
    /// untouched, so the caller can choose another line.
    /// </summary>
    private static bool Chases(int runsToWin, Inning innings, ref Side side)
    {
        int ballsLeft = innings.getBallsLeft();
        // Rain may end it with runs still to get and balls left.
        if (innings.isEndOfInning() || !LiveMatchLines.isLiveChase(runsToWin, ballsLeft, innings.wickets)) return false;
        (side.need, side.runsToWin, side.ballsLeft) = (true, runsToWin, ballsLeft);
        side.line2 = LiveMatchLines.chaseLine(runsToWin, ballsLeft);
        return true;
    }

    public static string ScoreLine(Side side) => MatchHeaderScore.WithOvers(side.score, side.overs, QuietHex);

    // ---- painting ---------------------------------------------------------------------------------------

    /// <param name="current">None between innings.</param>
    /// <param name="ball">The ball just bowled; none paints without motion.</param>
    /// <param name="tickSeconds">Between two balls at the present pace.</param>
    public void Show(Scorecard scorecard, Inning? current, Team? user, bool reversed, Ball? ball, float tickSeconds)
    {
        var (ours, theirs) = Clubs(scorecard, user);
        Show(Describe(scorecard, current, ours, reversed), Describe(scorecard, current, theirs, reversed), current, ball, tickSeconds);
    }

    public void Show(Side leftSide, Side rightSide, Inning? current = null, Ball? ball = null, float tickSeconds = 0)
    {
        Paint(left, leftSide);
        Paint(right, rightSide);
        bool batting = leftSide.state == State.Batting || rightSide.state == State.Batting;
        // Otherwise Step would go on rewriting a score that is hidden, and the copies would stay
        // behind.
        if (!batting) motion?.Finish();
        middle.rect.On = batting;
        // The side being painted may belong to either end, as the player's club stays on the left
        // when the other bats.
        if (batting) PaintOrMove(leftSide.state == State.Batting ? leftSide : rightSide, current, ball, tickSeconds);
        FitWidth();
    }

    private static void Paint(End end, Side side)
    {
        end.crest.Sprite = side.team.sprite;
        end.bat.Node.On = side.state == State.Batting;
        end.total.Node.On = side.state == State.Batted;
        end.total.Text = side.state == State.Batted ? side.score : "";
    }

    /// <summary>
    /// The middle at rest. Motion.Finish ends here too, so a counted score and one painted at once
    /// look the same.
    /// </summary>
    private void Paint(Side side)
    {
        middle.line1.Text = ScoreLine(side);
        middle.line2.Text = side.line2 ?? "";
        middle.line2.Color = side.need ? Color.White : Quiet;
    }

    /// <summary>
    /// A size change may come before Create has set the ends; there is nothing to fit then.
    /// </summary>
    protected override void SizeChanged() { if (left != null) FitWidth(); }

    private void FitWidth()
    {
        bool narrow = Node.Width < NarrowBelow;
        // Sizes are touched when the width crosses 300, not at every change: 299 is narrow, 300 is
        // not.
        if (narrow == isNarrow) return;
        isNarrow = narrow;
        foreach (var end in new[] { left, right })
        {
            end.crestSize.PreferredWidth = end.crestSize.PreferredHeight = narrow ? NarrowCrest : Crest;
            end.total.Size = narrow ? 10 : 12;
            end.layout.Spacing = narrow ? NarrowSlotGap : SlotGap;
        }
    }
}
