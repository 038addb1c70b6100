/*
 * Shows up to six recent balls, rebuilt from the inning at each updateLast6. That call first
 * gathers the free hits, because fill asks for them, then fills the six circles and lets PopNew
 * animate the newest ball if it wasn't there before. A normal inning fills from the right and
 * borrows from the over before, with a mark between the two; a super over goes through
 * showSuperOver and fills from the left. In both, mark 0 is the rightmost circle.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The last six deliveries as circles, the newest at the right, and a mark between two overs.</summary>
public sealed class Last6Balls : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/match/last_6_balls", Words6 = "LAST 6 BALLS", SuperOverWords6 = "SUPER OVER", FREE_HIT_RING = "free_hit_ring";
    private const int Count = 6;

    /// <summary>A circle's words have this box at full scale.</summary>
    private static readonly System.Numerics.Vector2 MarkBox = new(20, 27.5f);

    /// <summary>The newest first.</summary>
    public readonly List<(Image Circle, Label Words)> marks = [];
    public Node overBreakObject = null!;

    /// <summary>
    /// Rebuilt at each update, so IsFreeHit knows only the balls of the overs read last.
    /// </summary>
    private readonly List<Ball> freeHits = [];
    /// <summary>
    /// True until an over has been shown, so that balls already bowled when the strip first fills
    /// don't grow in.
    /// </summary>
    private bool firstInit = true;
    /// <summary>
    /// The template's look of a circle, taken before the first fill changes it and put back when a
    /// circle has no ball.
    /// </summary>
    private (Sprite? Sprite, Color Colour)? empty;
    /// <summary>
    /// The newest ball at the last fill, against which PopNew tells a new one.
    /// </summary>
    private Ball? popped;

    private TextGraphic? label => Node.Child("Text")?.Get<TextGraphic>();

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        const float size = 20;
        var root = new Node(nameof(Last6Balls)) { Growth = new(150, 48) };
        new Node("Text", root) { Growth = new(150, 12) }.Add(new Label { Text = Words6, Size = 10, Color = VornColor.TEXT_FAINT, TakesTaps = false });
        var balls = new Node("balls", root) { Growth = new(150, size) };
        balls.Add(new RowGroup { Spacing = 4, Align = Align.MiddleRight, SizesWidth = false, SizesHeight = false });
        var strip = new Last6Balls();
        foreach (var name in new[] { "six", "five", "four", "three", "two", "one" })
        {
            var node = new Node(name, balls) { Growth = new(size) };
            var circle = node.Add(new Image { Sprite = Prefabs.loadSprite("sprites/circle"), Color = VornColor.HEADLINES_BACKGROUND_COLOR.color.WithAlpha(.55f), TakesTaps = false });
            var words = new Node("words", node) { Growth = MarkBox, Position = default }
                .Write("-", 10, Color.White, Align.MiddleCentre);
            // The nodes are made from left to right, so inserting at the front makes the last one,
            // at the right, marks[0].
            strip.marks.Insert(0, (circle, words));
        }
        strip.overBreakObject = new Node("over_break", balls) { Growth = new(1.5f, 16), On = false };
        strip.overBreakObject.Add(new Image { Color = Color.White.WithAlpha(.35f), TakesTaps = false });
        root.Add(strip);
        return root;
    });

    /// <summary>Keeps the words' size while their circles shrink.</summary>
    public void MarksUnder(float circles)
    {
        // Undoes the scale that the circles stand under. At .8 the words get scale 1.25 and a box
        // of 16 by 22, so they draw at full size in a box that fits the smaller circle. The scale
        // must not be zero.
        foreach (var (_, words) in marks) (words.Node.Scale, words.Node.Size) = (new(1 / circles), MarkBox * circles);
    }

    public void updateLast6(Inning? inning)
    {
        if (inning == null) return;
        freeHits.Clear();
        if (inning.currentOver is { } current) AddFreeHits(current);
        if (label is { } caption) caption.Text = inning.isSuperOver ? SuperOverWords6 : Words6;
        if (inning.isSuperOver) { showSuperOver(inning.currentOver); return; }

        // The over before the last one in the list, from which the circles are filled up when the
        // current over has fewer than six balls.
        var before = inning.overs.Count > 1 ? inning.overs[^2] : null;
        if (before != null) AddFreeHits(before);
        var newest = new List<Ball>();
        if (inning.currentOver is { } over)
            for (int i = over.balls.Count - 1; i >= Math.Max(0, over.balls.Count - Count); i--) newest.Add(over.balls[i]);
        // An over of six balls or more, as extras can make it, fills the strip alone and needs no
        // mark.
        bool between = inning.currentOver != null && before != null && newest.Count < Count;
        overBreakObject.On = between;
        if (between)
        {
            // With two balls in the current over the mark goes to index 4: four circles of the
            // last over, the mark, then the two new ones. With none it stands at the far right.
            overBreakObject.SiblingIndex = Count - newest.Count;
            for (int i = before!.balls.Count - 1; i >= 0 && newest.Count < Count; i--) newest.Add(before.balls[i]);
        }
        for (int i = 0; i < Count; i++) fill(i, i < newest.Count ? newest[i] : null);
        PopNew(0, newest.Count > 0 ? newest[0] : null);
        // Without an over nothing has been shown yet, so the next fill still counts as the first.
        if (inning.currentOver != null) firstInit = false;
    }

    /// <summary>
    /// The kind of extra wins over the runs: a no ball reads "Nb" whatever was scored off it, and a
    /// plain ball with four runs reads "4".
    /// </summary>
    public static string Words(Ball ball) => ball.extrasRuns switch
    {
        ExtrasRuns.BYES => "1b",
        ExtrasRuns.WIDE => "Wd",
        ExtrasRuns.LEG_BYES => "1lb",
        ExtrasRuns.NO_BALL => "Nb",
        _ => ball.runsScored.ToString(),
    };

    /// <summary>
    /// Asks for the same object, not an equal one.
    /// </summary>
    public bool IsFreeHit(Ball ball) => freeHits.Exists(hit => ReferenceEquals(hit, ball));

    /// <summary>A super over fills the circles from the left.</summary>
    private void showSuperOver(Over? over)
    {
        overBreakObject.On = false;
        // Over six balls the oldest drop out: with eight, from is 2 and shown is 6.
        int from = Math.Max(0, (over?.balls.Count ?? 0) - Count), shown = (over?.balls.Count ?? 0) - from;
        for (int i = 0; i < Count; i++) fill(Count - 1 - i, i < shown ? over!.balls[from + i] : null);
        // The newest ball's mark: with two shown they take marks 5 and 4, and 6 - 2 is 4. With
        // none the mark would be 6, past the end, but PopNew returns on a null ball before using
        // it.
        PopNew(Count - shown, shown > 0 ? over!.balls[^1] : null);
        firstInit = false;
    }

    private void AddFreeHits(Over over)
    {
        for (int i = 0; i < over.balls.Count; i++)
            if (FreeHit.WasFreeHit(over.balls, i)) freeHits.Add(over.balls[i]);
    }

    /// <summary>The strip is filled anew at each pause; only a ball that wasn't there before grows in.</summary>
    private void PopNew(int mark, Ball? newest)
    {
        // When a new over starts without a ball, the newest is still the last ball of the over
        // before, so nothing grows in again.
        bool isNew = newest != null && newest != popped && !firstInit;
        popped = newest;
        if (!isNew) return;
        var circle = marks[mark].Circle.Node;
        // Ends a growth still running, which would otherwise write to the same scale as the new
        // one.
        Tween.KillOf(circle);
        circle.Scale = default;
        Tween.Scale(circle, 1, .5).OrAtOnce();
    }

    private void fill(int mark, Ball? ball)
    {
        var (circle, words) = marks[mark];
        // marks[0] can stand for all six, since the template gives them one look and no fill has
        // touched it yet.
        empty ??= (marks[0].Circle.Sprite, marks[0].Circle.Color);
        words.Size = 10;
        // Circles are reused for other balls, so a ring made for an earlier free hit is switched
        // off rather than removed.
        if (ball != null && IsFreeHit(ball)) FreeHitRing.On(circle.Node).Node.On = true;
        else if (circle.Node.Child(FREE_HIT_RING) is { } ring) ring.On = false;
        if (ball == null) (circle.Sprite, circle.Color, words.Text) = (empty.Value.Sprite, empty.Value.Colour, "-");
        else if (ball.isWicketTaken()) (circle.Sprite, circle.Color, words.Text) = (Prefabs.loadSprite("in_match/wicket"), VornColor.WHITE, "");
        else (circle.Sprite, circle.Color, words.Text) = (Prefabs.loadSprite("sprites/circle"), VornColor.HEADLINES_BACKGROUND_COLOR, Words(ball));
    }
}

/// <summary>A gold ring round a free hit.</summary>
public sealed class FreeHitRing : ShapeGraphic
{
    public const float Width = 2;

    /// <summary>The ring of a circle, made once.</summary>
    public static FreeHitRing On(Node circle) =>
        circle.Child(Last6Balls.FREE_HIT_RING)?.Get<FreeHitRing>()
        ?? new Node(Last6Balls.FREE_HIT_RING, circle).Fill().Add(new FreeHitRing { Color = VornColor.GOLD });

    protected override void Fill(Sketch sketch, Rect rect)
    {
        float r = MathF.Min(rect.width, rect.height) / 2;
        // In a circle of 20 the ring runs from radius 8 to 10; at a radius of 2 or less the inner
        // one is 0 and the ring becomes a full disc.
        if (r > 0) sketch.Ring(rect.Centre, r, MathF.Max(r - Width, 0), Color.White);
    }
}
