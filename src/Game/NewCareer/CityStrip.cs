/*
 * Shows the towns as chips in a strip that scrolls sideways, with an alphabet rail that follows
 * the strip and steers it. Chips fill one column after another, so index / Rows is a town's column
 * and index % Rows its row. Build makes the nodes and LayOut places them and fills columnEdges,
 * which revealing, the rail and the fades all rely on. Scrolling calls Edges, which sets the fades
 * and repaints the rail; touches on the rail go through RailAt to Go, which moves the strip.
 */
using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>All towns as chips, three high, in a strip that scrolls sideways; below it an alphabet to jump along.</summary>
public sealed class CityStrip : Component
{
    /// <summary>
    /// The width is what the chip needs by itself; LayoutChips sets it and then gives the whole
    /// column the widest one.
    /// </summary>
    private sealed record CityChip(Image fill, Node ball, RichLabel name) { public float width; }

    /// <param name="first">Index of the letter's first town.</param>
    public readonly record struct LetterRun(char letter, int first, int count);

    /// <summary>
    /// Three rows come to 3 * 34 + 2 * 6 = 114. With the rail and the space around it Height is 114
    /// + 6 + 18 + 10 = 148.
    /// </summary>
    private const float Chip = 34, ChipGap = 6, ChipPad = 12, ChosenPad = 9, ChipPinWidth = 10, ChipPinGap = 6, Fade = 28, RailGap = 6, Rail = 18, RailBottom = 10,
        RailLetters = 12, Track = 2, RailReachUp = 6, RailReachDown = 8, LetterLit = .3f, Reveal = .3f, Chips = Rows * Chip + (Rows - 1) * ChipGap;
    private const int Rows = 3;

    /// <summary>The strip, the alphabet and the space below them.</summary>
    public const float Height = Chips + RailGap + Rail + RailBottom;

    private static readonly Color Muted = VornColor.TEXT_FAINT.color;

    private readonly List<CityChip> chips = [];
    private readonly List<RichLabel> letters = [];
    /// <summary>
    /// Left and right of each column in the strip's own coordinates, before scrolling.
    /// </summary>
    private readonly List<(float left, float right)> columnEdges = [];
    private List<LetterRun> runs = [];
    private Node content = null!, rail = null!, track = null!, bar = null!;
    private Graphic fadeStart = null!, fadeEnd = null!;
    private ScrollView scroll = null!;
    /// <summary>
    /// Both are -1 while there is none: no town chosen, no letter touched yet.
    /// </summary>
    private int chosen = -1, scrubRun = -1;
    private Routine? reveal;

    public static CityStrip Build(Node parent, List<string> names, Action<int> onTapped)
    {
        var node = SuperOverDraw.Rect("cities", parent);
        node.Add(new Image { Color = Color.Clear });
        var clip = SuperOverDraw.Stretch(SuperOverDraw.Rect("window", node));
        clip.Add<RectClip>();
        var strip = new CityStrip { content = SuperOverDraw.Rect("strip", clip) };
        strip.scroll = node.Add(new ScrollView { Across = true, Sensitivity = 12, Content = strip.content, Viewport = clip });
        strip.scroll.Changed += strip.Edges;
        for (int i = 0; i < names.Count; i++) strip.AddChip(names[i], i, onTapped);
        strip.fadeStart = strip.EdgeFade("fade start", node, 0);
        strip.fadeEnd = strip.EdgeFade("fade end", node, 1);
        // The rail hangs on the parent beside the strip, so LayOut has to place it separately.
        strip.BuildRail(parent, names);
        return node.Add(strip);
    }

    private void AddChip(string name, int index, Action<int> onTapped)
    {
        var fill = SuperOverDraw.Picture("city " + name, content, null);
        SuperOverDraw.Pressable(fill, .83f).OnClick(() => onTapped(index));
        var (ball, _) = CricketBall.Build("ball", fill.Node);
        chips.Add(new(fill, ball, SuperOverDraw.Line("name", fill.Node, name, 12, ChosenLook.RestWords, Align.MiddleLeft)));
    }

    /// <summary>
    /// Side 0 runs from the page colour at the left edge to clear, side 1 the same from the right,
    /// so chips seem to vanish at the border.
    /// </summary>
    private ShapeGraphic EdgeFade(string name, Node parent, float side) => SuperOverDraw.Rect(name, parent).Add(new ShapeGraphic
    {
        Draws = (sketch, rect) => sketch.Box(rect, 0, Fill.Linear(new(side == 0 ? rect.x : rect.Right, 0), new(side == 0 ? rect.Right : rect.x, 0),
            Palette.Page, Palette.Page.WithAlpha(0))),
    });

    private void BuildRail(Node parent, List<string> names)
    {
        rail = SuperOverDraw.Rect("letters", parent);
        // The clear image makes the whole rail touchable. The track and its bar take no taps, so
        // touches on them still reach the rail.
        rail.Add(new Image { Color = Color.Clear });
        rail.Add(new RailWatch { strip = this });
        // Made before the labels: letters[i] belongs to runs[i], and PaintRail relies on that.
        runs = LetterRuns(names);
        foreach (var run in runs) letters.Add(SuperOverDraw.Line(run.letter.ToString(), rail, run.letter.ToString(), 10, Muted, Align.MiddleCentre));
        track = SuperOverDraw.Rect("track", rail);
        track.Add(new Image { Color = Palette.Track, TakesTaps = false });
        bar = SuperOverDraw.Rect("bar", track);
        bar.Add(new Image { Color = Palette.Lit, TakesTaps = false });
    }

    /// <summary>One run for each initial letter, of names in alphabetical order.</summary>
    public static List<LetterRun> LetterRuns(IReadOnlyList<string> names)
    {
        var runs = new List<LetterRun>();
        for (int i = 0; i < names.Count; i++)
        {
            // Bath, Bolton, Crewe give B from 0 with 2 towns and C from 2 with 1. An empty name
            // would throw, and names out of order would give a letter a second run.
            char letter = char.ToUpperInvariant(names[i][0]);
            if (runs.Count > 0 && runs[^1].letter == letter) runs[^1] = runs[^1] with { count = runs[^1].count + 1 };
            else runs.Add(new(letter, i, 1));
        }
        return runs;
    }

    /// <summary>
    /// Repaints but doesn't lay out. The chosen chip needs more width for its ball, so LayOut has
    /// to follow; -1 leaves no chip chosen.
    /// </summary>
    public void Choose(int index)
    {
        chosen = index;
        for (int i = 0; i < chips.Count; i++)
        {
            ChosenLook.Paint(chips[i].fill, i == index, chips[i].name);
            chips[i].ball.On = i == index;
        }
    }

    // ---- layout -----------------------------------------------------------------------------------

    public void LayOut(float top, float width)
    {
        SuperOverDraw.Place(Node, 0, top, width, Chips);
        float railWidth = width - 2 * ChipPad;
        // The rail's node reaches 6 above and 8 below what is seen, which makes it easier to hit.
        // Letters and track are moved down by RailReachUp to make up for it.
        SuperOverDraw.Place(rail, ChipPad, top + Chips + RailGap - RailReachUp, railWidth, RailReachUp + Rail + RailReachDown);
        // Each letter gets the same width however many towns it has; LetterPlace allows for that.
        for (int i = 0; i < letters.Count; i++) SuperOverDraw.Place(letters[i].Node, railWidth / letters.Count * i, RailReachUp, railWidth / letters.Count, RailLetters);
        SuperOverDraw.Place(track, 0, RailReachUp + Rail - Track, railWidth, Track);
        LayoutChips(width);
        SuperOverDraw.Place(fadeStart.Node, 0, 0, Fade, Chips);
        SuperOverDraw.Place(fadeEnd.Node, width - Fade, 0, Fade, Chips);
        // Comes last, because fades and bar depend on the new column edges and widths.
        Edges();
    }

    private void LayoutChips(float width)
    {
        // The name starts at 9 + 10 + 6 = 25 in the chosen chip, behind the ball, and at 12 in the
        // others.
        float NameLeft(int i) => i == chosen ? ChosenPad + ChipPinWidth + ChipPinGap : ChipPad;
        // A name 60 wide needs 12 + 60 + 1 + 12 = 85, or 98 when chosen.
        for (int i = 0; i < chips.Count; i++) chips[i].width = NameLeft(i) + chips[i].name.TextWidth + 1 + ChipPad;
        var columns = chips.Chunk(Rows).Select(column => column.Max(chip => chip.width)).ToArray();
        float all = columns.Sum() + (columns.Length - 1) * ChipGap, contentWidth = all + 2 * ChipPad;
        // The half unit keeps rounding from making a strip scroll that just fits.
        bool scrolls = contentWidth > width + .5f;
        // The offset is kept while the content is resized and put back at the end. Columns that
        // all fit are centred instead of starting at the left.
        float offset = scroll.Offset, x = scrolls ? ChipPad : (width - all) / 2;
        columnEdges.Clear();
        for (int column = 0; column < columns.Length; column++)
        {
            // The last column may be short: with 7 towns it runs from 6 to below 7, not to 9.
            for (int i = column * Rows; i < Math.Min(chips.Count, (column + 1) * Rows); i++)
            {
                SuperOverDraw.Place(chips[i].fill.Node, x, (Chip + ChipGap) * (i % Rows), columns[column], Chip);
                SuperOverDraw.Place(chips[i].ball, ChosenPad + .5f, (Chip - 9) / 2, 9, 9);
                SuperOverDraw.Place(chips[i].name.Node, NameLeft(i), 0, columns[column] - NameLeft(i) - 2, Chip);
            }
            columnEdges.Add((x, x + columns[column]));
            x += columns[column] + ChipGap;
        }
        content.PlaceFromCorner(0, 0, scrolls ? contentWidth : width, Chips);
        scroll.Offset = offset;
    }

    private void Edges()
    {
        // Scrolling can report a change before the first layout, when there are no columns to
        // measure by.
        if (!Exists || columnEdges.Count == 0) return;
        // Each fade shows only if more than 2 units are hidden on its side.
        fadeStart.Enabled = scroll.Offset > 2;
        fadeEnd.Enabled = scroll.Range - scroll.Offset > 2;
        PaintRail();
    }

    private void PaintRail()
    {
        // The left and right ends of the window, both turned into places along the alphabet.
        float from = LetterPlace(scroll.Offset, columnEdges, chips.Count, runs), to = LetterPlace(scroll.Offset + Node.Width, columnEdges, chips.Count, runs);
        // A window from 2 to 4.5 of 10 letters on a track of 300 gives a bar at 60 that is 75
        // wide.
        SuperOverDraw.Place(bar, track.Width * from / runs.Count, 0, track.Width * (to - from) / runs.Count, Track);
        // A letter lights up when at least .3 of its run is in the window. If the window ends at
        // 4.5, the letter with index 4 shows half and is lit; at 4.2 it isn't.
        for (int i = 0; i < letters.Count; i++) letters[i].Color = MathF.Min(to, i + 1) - MathF.Max(from, i) >= LetterLit ? Color.White : Muted;
    }

    /// <summary>A place along the strip as a place along the alphabet, in letters.</summary>
    public static float LetterPlace(float x, IReadOnlyList<(float left, float right)> columns, int cities, IReadOnlyList<LetterRun> runs)
    {
        // Goes from x to a town and from the town to a letter. With columns 0 to 100 and 106 to
        // 206, and runs of 2 and 4 towns, x = 156 is halfway through the second column: town (1 +
        // .5) * 3 = 4.5, so letter 1 + (4.5 - 2) / 4 = 1.625. Beyond the last column it stays at
        // the number of towns.
        float city = cities;
        for (int i = 0; i < columns.Count; i++)
        {
            // The gap after a column still belongs to it, and the clamp below holds it at the
            // column's end, so the bar doesn't jump there.
            if ((i + 1 < columns.Count ? columns[i + 1].left : columns[i].right) <= x) continue;
            city = (Math.Clamp((x - columns[i].left) / (columns[i].right - columns[i].left), 0, 1) + i) * Rows;
            break;
        }
        // A short last column counts as three towns above: 7 towns could come out as 9 and are cut
        // back to 7.
        city = Math.Clamp(city, 0, cities);
        // Takes the first run that ends beyond the town. At the very end there is none, and the
        // result is the number of letters.
        for (int i = 0; i < runs.Count; i++)
            if (runs[i].first + runs[i].count > city) return i + (city - runs[i].first) / runs[i].count;
        return runs.Count;
    }

    // ---- scrolling ----------------------------------------------------------------------------------

    /// <summary>Brings the chosen chip into view: just so far when it moves smoothly, else to the middle.</summary>
    public void RevealChip(bool smooth)
    {
        // Nothing to do without a chosen town or when the whole strip fits.
        if (chosen < 0 || scroll.Range <= .5f) return;
        var (left, right) = columnEdges[chosen / Rows];
        float now = scroll.Offset, window = Node.Width;
        // With a window of 300 at offset 0 and a column from 350 to 450, a smooth move stops at
        // 450 + 12 - 300 = 162, and a jump goes to (350 + 450 - 300) / 2 = 250. A column already
        // in view stays put when smooth.
        Go(!smooth ? (left + right - window) / 2 : left - ChipPad < now ? left - ChipPad : right + ChipPad > now + window ? right + ChipPad - window : now, smooth);
    }

    /// <summary>A touch on the alphabet: a press glides to the letter, a drag jumps along.</summary>
    private void RailAt(PointerEvent e, bool press)
    {
        if (e.PointIn(track) is not { } point) return;
        // The track is cut into equal parts, like the letters above it. The clamp keeps a drag
        // past either end on the first or last letter.
        int run = Math.Clamp((int)MathF.Floor((point.X - track.Rect.x) / track.Width * runs.Count), 0, runs.Count - 1);
        // A drag within the same letter does nothing more. A press always counts, as the strip may
        // have been scrolled away since.
        if (run == scrubRun && !press) return;
        scrubRun = run;
        if (scroll.Range > .5f) Go(columnEdges[runs[run].first / Rows].left - ChipPad, smooth: press);
    }

    private void Go(float offset, bool smooth)
    {
        // An earlier glide and the scroll view's own movement are stopped first, or they would go
        // on changing the offset against this move.
        reveal?.Stop();
        scroll.Stop();
        // Keeps the target within the strip: letters near the end can't all be brought to the left
        // edge.
        offset = Math.Clamp(offset, 0, scroll.Range);
        if (smooth && !ReducedMotion.Enabled) { reveal = Run(ScrollTo(offset)); return; }
        scroll.Offset = offset;
        Edges();
    }

    private IEnumerator ScrollTo(float to)
    {
        float from = scroll.Offset;
        double start = MotionClock.Now;
        // Progress follows the clock and not the number of frames, so slow frames don't lengthen
        // the glide. The clamp makes the last step land on 1.
        for (float t = 0; t < 1;)
        {
            yield return null;
            t = Math.Clamp((float)((MotionClock.Now - start) / Reveal), 0, 1);
            scroll.Offset = from + (to - from) * TimingCurve.EaseInOut(t);
            Edges();
        }
    }

    /// <summary>
    /// Sits on the rail's node, while the strip sits on its own, and passes touches on to it.
    /// </summary>
    private sealed class RailWatch : Component, IPressed, IMayDrag, IDragged
    {
        public CityStrip strip = null!;

        public void PointerDown(PointerEvent e) => strip.RailAt(e, press: true);
        /// <summary>
        /// With no threshold even the smallest movement counts as a drag, so the strip follows the
        /// finger at once.
        /// </summary>
        public void DragMayFollow(PointerEvent e) => e.DragThreshold = 0;
        public void DragBegan(PointerEvent e) { }
        public void Dragged(PointerEvent e) => strip.RailAt(e, press: false);
        public void DragEnded(PointerEvent e) { }
    }
}
