/*
 * Plays a moment over the bowler's row: the balls of an over appear side by side, a total counts
 * up with words by it, and the bowler's face fades and sinks. Play checks the over and the row,
 * gets a plan from BigOverMoment, and has Build measure the texts, fix the layout in fit and make
 * the nodes. From then on Apply sets their look from the plan for a time t. It remembers two
 * things between calls: the number last written and the covered callback that is still to be
 * called. A plan that isn't null means that the moment is playing, so Close clears it.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The balls of a big over fall on the bowler's row, the total counts up, and his face sinks with every run.</summary>
public sealed class BigOverRow : RowMoment
{
    private const float NUMBER = 24, WORD = 10, TIGHT_LINE = 12, LINE = 14;

    /// <summary>
    /// In the order of over.balls. Apply asks the plan for BallShow and BallSize by the same index,
    /// so the order must stay.
    /// </summary>
    private readonly List<(Node Node, FadeGroup Group)> balls = [];
    private BigOverMoment.Plan? plan;
    private BigOverMoment.Fit fit;
    private Action? covered;
    private Node band = null!;
    private Label number = null!, words = null!;
    private (Node Node, FadeGroup Group)? bust;
    /// <summary>
    /// Where the face rests, at the middle of its foot. Apply measures the sinking from here, so it
    /// doesn't add up from call to call.
    /// </summary>
    private Vector2 bustAt;
    private float face;
    /// <summary>
    /// Play sets it to -1, which no count of runs equals, so the first Apply replaces the full
    /// total that Build wrote for measuring.
    /// </summary>
    private int counted;

    public override bool isPlaying => plan != null;
    public BigOverMoment.Plan? Playing => plan;
    public BigOverMoment.Fit Laid => fit;
    public int Balls => balls.Count;
    public Node? Bowler => bust?.Node;
    public Label Number => number;
    public Label Words => words;

    public static BigOverRow On(FieldFirstPage page) => On<BigOverRow>(page);

    /// <param name="still">Shows one picture of it, until it is ended.</param>
    /// <param name="covered">Called once the bowler's row is hidden beneath.</param>
    /// <returns>False when it can't be shown; the match then goes on at once.</returns>
    public bool Play(Over? over, Player? bowler, SimulationSpeed speed, bool still, Action? covered, Action? ended)
    {
        // Comes before the checks, so a call that is then refused has ended the running moment
        // too.
        End();
        if (page.isBowling || over == null || bowler == null || over.balls.Count == 0) return false;
        // Row 2 is the bowler's. It must show this very bowler, with an avatar that is on the tree
        // and a fill, because Build takes its measures from them.
        if (page.Parts(2) is not { card: { customAvatar: not null, Node.OnInTree: true } card, fill: not null } parts || card.player != bowler) return false;
        plan = BigOverMoment.For(BigOverMoment.RunsOf(over), speed);
        (this.covered, this.ended, start, held, counted) = (covered, ended, still ? double.MaxValue : StageClock.GameTime, still ? plan.poster : null, -1);
        Open("big over");
        Build(parts, over, bowler);
        // Draws a first picture before returning, so the nodes aren't seen as Build left them.
        // With still this is the plan's poster, and covered may then be called from within Play.
        Apply(held ?? 0);
        return true;
    }

    protected override double Length => plan!.T;

    protected override void Close()
    {
        (plan, covered, bust) = (null, null, null);
        balls.Clear();
    }

    // ---- building -----------------------------------------------------------------------------------

    private void Build(FieldFirstPage.RowParts parts, Over over, Player bowler)
    {
        var at = InLayer(parts.fill!.Node);
        Warm(parts.fill);
        Give(parts.card.Node);
        Give(page.view.last6Balls?.Node);
        var card = Place("card", layer, at);
        card.Add<RectClip>();
        band = Light(card, at);

        // Written with the full total, so the width measured below has room for the number at the
        // end of the count and nothing shifts while it runs.
        number = Say("number", card, NUMBER, MilestoneRow.GOLD, $"{plan!.total}", bold: true);
        words = Say("words", card, BigOverMoment.Tight(at.width) ? TIGHT_LINE : LINE, Color.White, BigOverMoment.WORDS);
        // The words are measured at the size they have now. For the stacked layout the width is
        // scaled to WORD: 70 wide at size 14 becomes 50 at size 10.
        float numberWide = MathF.Ceiling(number.TextWidth), wordsWide = MathF.Ceiling(words.TextWidth), gap = (float)BigOverMoment.WORD_GAP;
        float line = numberWide + gap + wordsWide, stack = MathF.Max(numberWide, MathF.Ceiling(words.TextWidth * WORD / words.Size));
        var his = InLayer(parts.card.customAvatar!.Node);
        fit = BigOverMoment.Lay(over.balls.Count, at.width, line, stack, MathF.Max(InLayer(parts.name).x, his.Right) - at.x);
        Lay(at.width, at.height / 2, line, stack, numberWide, wordsWide, gap);

        if (fit.bowler) Face(card, bowler, his with { x = his.x - at.x, y = his.y - at.y });
        for (int i = 0; i < over.balls.Count; i++) Ball(card, over.balls[i], i, at.height / 2);
        // The face and the balls were added after the two labels, so these move behind them in the
        // order of children to be drawn on top.
        number.Node.MoveLast();
        words.Node.MoveLast();
        TapEnds(Place("over", layer, at));
    }

    /// <summary>
    /// Places the texts against the right edge, less fit.pad, either stacked or side by side. The
    /// number's pivot is the point about which Apply scales it.
    /// </summary>
    private void Lay(float wide, float middle, float line, float stack, float numberWide, float wordsWide, float gap)
    {
        float right = wide - (float)fit.pad;
        number.Node.Pivot = new(.5f, .3f);
        if (fit.stacked)
        {
            // The two boxes meet at middle - 7: the number is 26 tall with its pivot at .3, so its
            // foot is at .8 - 7.8 = -7, which is where the words have their top.
            words.Size = WORD;
            (number.Align, words.Align, words.Node.Pivot) = (Align.UpperCentre, Align.UpperCentre, new(.5f, 1));
            (number.Node.Growth, number.Node.Position) = (new(stack, 26), new(right - stack / 2, middle + .8f));
            (words.Node.Growth, words.Node.Position) = (new(stack, 12), new(right - stack / 2, middle - 7));
            return;
        }
        // The number's box is 28 tall and runs from middle - 14 to middle + 14, since -5.6 - .3 *
        // 28 = -14.
        float left = right - line;
        (number.Align, words.Align, words.Node.Pivot) = (Align.UpperRight, Align.UpperLeft, new(0, 1));
        (number.Node.Growth, number.Node.Position) = (new(numberWide, 28), new(left + numberWide / 2, middle - 5.6f));
        // Both stand on one line.
        (words.Node.Growth, words.Node.Position) = (new(wordsWide, 16), new(left + numberWide + gap, middle + 14 - FieldFirstPage.PACE_DROP * (NUMBER - words.Size)));
    }

    private void Face(Node card, Player bowler, Rect his)
    {
        (face, bustAt) = (his.height, new(his.Centre.X, his.y));
        var node = new Node("bowler", card) { Anchor = default, Pivot = new(.5f, 0), Growth = his.Size, Position = bustAt };
        bust = (node, node.Add(new FadeGroup { TakesTaps = false }));
        Portrait(node, bowler, face, AvatarMood.Gutted);
    }

    /// <summary>
    /// Ball i stands (1 + SPACE) ball sizes to the right of the one before it, starting from
    /// fit.left.
    /// </summary>
    private void Ball(Node card, Ball ball, int i, float middle)
    {
        float size = (float)fit.size;
        var node = new Node($"ball {i}", card) { Anchor = default, Growth = new(size), Position = new((float)fit.left + size / 2 + (1 + (float)BigOverMoment.SPACE) * size * i, middle) };
        balls.Add((node, node.Add(new FadeGroup { TakesTaps = false })));
        var kind = BigOverMoment.KindOf(ball);
        bool isWicket = kind == BigOverMoment.Kind.Wicket, isBoundary = kind == BigOverMoment.Kind.Boundary;
        node.Add(new Image { Sprite = isWicket ? Resources.Sprite("in_match/wicket") : Sprite.Disc, Color = isWicket ? Color.White : isBoundary ? MilestoneRow.GOLD : Palette.Ink, TakesTaps = false });
        if (isWicket) return;
        // The text steps down with the ball: 14 from a size of 26, 12 from 19, otherwise 10. A
        // ball of 22 gets 12. A wicket has returned above, as its picture needs no mark.
        new Node("mark", node).Fill().Add(new Label
        {
            Text = Last6Balls.Words(ball), Size = size >= 26 ? 14 : size >= 19 ? 12 : 10, Bold = isBoundary, Color = isBoundary ? Palette.Ink : Color.White,
            Align = Align.MiddleCentre, Wrap = false, TakesTaps = false,
        });
    }

    // ---- playing ------------------------------------------------------------------------------------

    protected override void Apply(double t)
    {
        var now = plan!.At(t);
        KeepPage(now.wash, 1 - now.wash);
        band.X = bandWide * (float)now.sweep;
        for (int i = 0; i < balls.Count; i++) (balls[i].Group.Opacity, balls[i].Node.Scale) = ((float)plan.BallShow(i, t), new((float)plan.BallSize(i, t)));
        // Writes the text only when the count has changed, not on each call.
        if (now.soFar != counted) number.Text = $"{counted = now.soFar}";
        (number.Node.Scale, number.DrawOpacity, words.DrawOpacity) = (new((float)now.numberSize), (float)now.numberShow, (float)now.word);
        if (bust is { } him) (him.Group.Opacity, him.Node.Position) = ((float)now.face, bustAt - new Vector2(0, face * (float)(now.sink * BigOverMoment.DEEP)));
        // The callback waits for a full wash, when the row is hidden, and isn't called once the
        // plan is leaving.
        if (now.wash < 1 || t >= plan.leaves) return;
        var tell = covered;
        // Cleared before the call, so it runs once even if the callback leads back into Apply, and
        // a new one set by it isn't lost.
        covered = null;
        tell?.Invoke();
    }
}
