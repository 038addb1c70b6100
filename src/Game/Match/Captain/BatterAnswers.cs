/*
 * Lets a batter answer in a bubble when his bar is moved by hand. A move reaches Changed, which
 * opens or extends one pending change per row; Advance counts it down, turns it into lines, queues
 * them and shows one queued answer at a time. The batter in the row is compared again at each
 * stage, since he may be replaced while an answer waits. Bubble, tail, fade and words are made
 * together by Build at the first Show and then reused. The state of the match is read through
 * replaceable functions.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A batter whose intent was changed by hand answers in a bubble at his row's outer edge, at most once an over. It hides neither his name nor his score.</summary>
public sealed class BatterAnswers : ProjectBaseBehavior
{
    /// <summary>Clear of the tab that stands on the rows, and of the one below them.</summary>
    private const float Left = 72, TailAt = 14;

    /// <summary>A change that may go on.</summary>
    private sealed class Pending
    {
        public required Player player;
        public int from, to;
        public float left;
        public bool asked;
    }

    private readonly record struct Answer(int row, Player player, string[] lines);

    /// <summary>How the match stands.</summary>
    public Func<int> Over = () => inning?.getOversCompleted() ?? 0;
    public Func<bool> Covered = CoversThePage, Asked = CoachAsks, DeathOvers = () => inning is { } now && Inning.Drawn(now.isDeathOvers);
    /// <summary>
    /// Only bat1 or bat2 with no ball faced gives false; any other player, or no innings at all,
    /// gives true.
    /// </summary>
    public Func<Player, bool> Faced = player => !new[] { inning?.bat1, inning?.bat2 }.Any(batter => batter is { ballsFaced: 0 } && batter.batsman == player);

    private readonly EditableLevelBar?[] bars = new EditableLevelBar?[2];
    private readonly Pending?[] pending = new Pending?[2];
    private readonly Queue<Answer> queue = [];
    /// <summary>
    /// The over in which each player last answered; Changed takes -1 for one who has not.
    /// </summary>
    private readonly Dictionary<Player, int> quiet = [];
    private FieldFirstPage page = null!;
    private Node? bubble, tail;
    private FadeGroup fade = null!;
    private Player? showingFor;
    private int said;
    private float clock;
    private bool held;

    private static Inning? inning => MatchController.currentMatchController?.currentInning;

    public int SayingRow { get; private set; } = -1;
    public string? Saying => showingFor == null ? null : Words?.Text.Replace('\n', ' ');
    public Node? Bubble => bubble;
    public Label? Words { get; private set; }

    public static BatterAnswers On(FieldFirstPage page, AggressionPrefab? first, AggressionPrefab? second)
    {
        var answers = new BatterAnswers { page = page };
        for (int i = 0; i < 2; i++)
        {
            int row = i;
            // A missing bar leaves the row mute: Lines gives null for it.
            answers.bars[row] = (row == 0 ? first : second)?.editableLevelBar;
            if (answers.bars[row] is { } bar) bar.onHand = (was, now) => answers.Changed(row, was, now);
        }
        return page.Node.Add(answers);
    }

    /// <summary>A guided step waits for the player to try something.</summary>
    public static bool CoachAsks() => Overlay.AllOpen.Any(popup => popup is CoachSpeechOverlay { LetsTapsThrough: true });

    public static bool CoversThePage() => Overlay.AllOpen.Any(popup => popup is not CoachSpeechOverlay { LetsTapsThrough: true });

    /// <summary>A bar was moved by hand; he answers once it rests.</summary>
    public void Changed(int row, int was, int now)
    {
        if (page.BatterIn(row) is not { profile: not null } player) return;
        if (showingFor == player) Hide();
        // A further move within the wait keeps the first from and restarts the time: 2 to 3, then
        // 3 to 5, is answered as 2 to 5. Whether he may answer in this over is asked at the first
        // move only.
        if (pending[row] is { } waiting && waiting.player == player) (waiting.to, waiting.left) = (now, BatterReplies.SETTLE);
        else pending[row] = !BatterReplies.Answers(quiet.GetValueOrDefault(player, -1), Over()) ? null
            : new() { player = player, from = was, to = now, left = BatterReplies.SETTLE, asked = Asked() };
    }

    /// <summary>Shows an answer that stays.</summary>
    public void Hold(int row, int from, int to, int n)
    {
        if (page.BatterIn(row) is not { } player || Lines(row, player, from, to, asked: false) is not { } lines) return;
        Hide();
        Show(row, player, BatterReplies.Say(lines, n));
        // Set after Show, which clears it. While held, the clock stands still and queued answers
        // wait until Hide.
        held = true;
        Paint();
    }

    public void Hide()
    {
        (showingFor, SayingRow, held) = (null, -1, false);
        if (bubble != null) bubble.On = false;
    }

    protected override void Step() => Advance((float)StageClock.RealDelta);

    public void Advance(float seconds)
    {
        for (int row = 0; row < 2; row++)
            if (pending[row] is { } waiting && (waiting.left -= seconds) <= 0)
            {
                pending[row] = null;
                if (page.BatterIn(row) == waiting.player && Lines(row, waiting.player, waiting.from, waiting.to, waiting.asked) is { } lines) queue.Enqueue(new(row, waiting.player, lines));
            }
        if (showingFor != null && !held)
        {
            clock += seconds;
            if (clock >= BatterReplies.LENGTH || page.BatterIn(SayingRow) != showingFor) Hide(); else Paint();
        }
        // An answer whose batter has left the row, or that comes up while the page is covered, is
        // dropped and not kept for later. quiet is not written for it, so it does not use up his
        // answer for the over.
        while (showingFor == null && queue.TryDequeue(out var answer))
            if (page.BatterIn(answer.row) == answer.player && !Covered())
            {
                quiet[answer.player] = Over();
                Show(answer.row, answer.player, BatterReplies.Say(answer.lines, said++));
            }
    }

    private string[]? Lines(int row, Player player, int from, int to, bool asked) =>
        bars[row] == null ? null : BatterReplies.LinesFor(from, to, page.BarsOf(row), out _, asked, DeathOvers(), Faced(player));

    private void Show(int row, Player player, string line)
    {
        if (page.RowRect(row) is not { } rect) return;
        bubble ??= Build(rect);
        bubble.SetParent(rect, keepPlace: false);
        bubble.MoveLast();
        // Width reads Words, so Build must have run by now.
        float wide = MathF.Ceiling(Width(line)) + 2 * BatterReplies.PAD_X;
        // Row 0's bubble stands on the row's top edge, row 1's hangs from the lower edge. The
        // pivot lies at the tail: its x is 14 / wide and the position 72 + 14, so the left side is
        // at 72 for every width, and scaling grows out of the tail.
        int up = row == 0 ? 1 : 0;
        Words!.Text = line;
        bubble.Anchor = new(0, up);
        bubble.Pivot = new(TailAt / wide, 1 - up);
        bubble.Size = new(wide, BatterReplies.LINE + 2 * BatterReplies.PAD_Y);
        bubble.Position = new(Left + TailAt, 0);
        tail!.Anchor = bubble.Pivot;
        (SayingRow, showingFor, clock, held) = (row, player, 0, false);
        bubble.On = true;
        Paint();
    }

    private void Paint()
    {
        fade.Opacity = held || !FieldFirstPage.Moves ? 1 : BatterReplies.Shown(clock);
        float clear = 1 - fade.Opacity;
        // Grows from .9 to 1 with the opacity, quickest at the start: at opacity .5 the scale is
        // .9875.
        bubble!.Scale = new(.9f + .1f * (1 - clear * clear * clear));
    }

    private Node Build(Node parent)
    {
        var node = new Node("answer", parent);
        fade = node.Add(new FadeGroup { AsOne = true, TakesTaps = false });
        // A square of this side, turned by 45 degrees, has its tip TAIL away from its middle.
        float side = BatterReplies.TAIL * MathF.Sqrt(2);
        tail = new Node("tail", node) { Size = new(side), Position = default, Turn = 45 };
        tail.Add(new Image { Color = Palette.Paper, TakesTaps = false });
        new Node("body", node).Fill().Add(new RoundedBox { Radius = 6, Color = Palette.Paper });
        Words = SuperOverDraw.Label("words", node, "", 12, Palette.Ink, Align.MiddleLeft);
        Words.Wrap = false;
        Words.Node.Fill(BatterReplies.PAD_X, 0, BatterReplies.PAD_X, 0);
        return node;
    }

    private float Width(string line) => Typesetter.Width(line, Words!.Size, Words.Bold);

    protected override void SwitchedOff()
    {
        // quiet is kept, so switching off and on does not win him a second answer in the same
        // over.
        Array.Clear(pending);
        queue.Clear();
        Hide();
    }
}
