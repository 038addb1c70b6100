/*
 * Draws the ladder as engine nodes and keeps hold of them so that they can be repainted and moved
 * later. Build clears everything and makes it anew from back to front: step fronts, grey road,
 * amber path, shadows, trophies, pulse, tag and finally the tap areas. Choose only notes a
 * division and lets Paint recolour the steps, which makes no nodes. The step list, the two paths
 * and the indices are shared with the layout and motion halves of the class, whose Lay, Time and
 * Pose are called from Build.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The divisions as stairs that climb to the Champions League, each with its trophy. An amber path leads to the
/// lit step. Where the steps stand is in DivisionStaircase.Geometry.cs, how they move in DivisionStaircase.Motion.cs.
/// </summary>
public sealed partial class DivisionStaircase : Component
{
    /// <summary>A step as it is built.</summary>
    private sealed record Stair(Step geometry, StepFace fill, Image trophy, Image shadow, RichLabel label);

    /// <summary>
    /// WideTag is the least step width, not tag width, at which the wide words are used.
    /// </summary>
    private const float TagHeight = 16, WideTag = 56, RoadWidth = 2, PathWidth = 3;

    public static readonly Color StepLabel = VornColor.TEXT_FAINT.color, Road = Color.Hex("#4A4A4A");

    private static readonly StepFace.Look plain = new("#2D2D2D", "#272727", .45f), litLook = new("#4A3A1C", "#302816", .5f), chosenLook = new("#3E3E3E", "#303030", .45f);

    /// <summary>
    /// Serves every trophy that is neither lit nor chosen, and outlives rebuilds; it is disposed
    /// only with the component.
    /// </summary>
    private readonly Material muted = Material.Muted(MutedSaturation, MutedBrightness);
    /// <summary>
    /// Keyed by step index. The lit trophy gets a material of its own, so changing it leaves the
    /// muted trophies alone.
    /// </summary>
    private readonly Dictionary<int, Material> shining = [];
    private readonly List<Stair> steps = [];
    private Path road = null!, litPath = null!;
    private Path? fromPath;
    private ShapeGraphic spot = null!, pulse = null!;
    private Node tag = null!;
    private FadeGroup tagFade = null!;
    private Vector2 size;
    /// <summary>
    /// These two count differently: lit is a step index from the lowest division, chosen a division
    /// number with 0 for the cup and -1 for none. With four divisions, division 3 has index 1.
    /// </summary>
    private int lit, chosen = -1;

    /// <summary>
    /// Stays false after a Build without room, because the steps are cleared before it returns
    /// early.
    /// </summary>
    public bool Built => steps.Count > 0;
    public int StepCount => steps.Count;
    public Step StepAt(int index) => steps[index].geometry;

    public static DivisionStaircase Create(Node parent)
    {
        var node = Stretch(Rect("stairs", parent));
        return node.Add<DivisionStaircase>();
    }

    /// <summary>Builds the stairs anew.</summary>
    /// <param name="headlineEnd">The lower right corner of a headline that the steps keep clear of.</param>
    /// <param name="lit">Index of the lit step, from the lowest division.</param>
    /// <param name="tagRoom">Kept free above the lit step's trophy.</param>
    /// <param name="narrowTag">The tag's words where the wide ones have no room.</param>
    /// <param name="onChoose">Makes the steps tappable; it gets a division's number, 0 for the cup.</param>
    /// <param name="choosable">Which of them are; none for all.</param>
    public void Build(Vector2 size, int divisions, Vector2? headlineEnd, int lit, float tagRoom, string wideTag, string narrowTag,
        Action<int>? onChoose = null, Func<int, bool>? choosable = null)
    {
        // The old images go before the materials they were drawn with. The mark in chosen is left
        // as it is, so Paint can show it again on the new steps.
        Node.Clear();
        steps.Clear();
        foreach (var material in shining.Values) material.Dispose();
        shining.Clear();
        fromPath = null;
        wonGlow = null;
        celebrating = false;
        goal = litFrom = won = -1;
        if (size.X <= 0 || size.Y <= 0) return;
        // The index may equal the number of divisions, since the cup stands above division 1: with
        // four divisions, 0 is division 4, 3 is division 1 and 4 is the cup. The old stairs are
        // already gone when this throws.
        if (divisions < 1 || lit < 0 || lit > divisions) throw new ArgumentException($"There is no step {lit} among {divisions} divisions.");

        // Stored before anything is drawn, because the drawing methods read size and Paint reads
        // lit.
        this.size = size;
        this.lit = lit;
        var laid = Lay(size, divisions, headlineEnd, lit, tagRoom);
        // ToArray makes Select run at once, so the fronts of all steps exist before the road is
        // laid over them.
        var faces = laid.Select(DrawFace).ToArray();
        road = new(this, laid, laid.Length - 1, Road, RoadWidth, glows: false);
        litPath = new(this, laid, lit, Palette.Lit, PathWidth, glows: true);
        // The shadows of all steps are made before the first trophy, so no shadow falls across a
        // neighbouring trophy.
        var shadows = laid.Select(DrawShadow).ToArray();
        for (int i = 0; i < laid.Length; i++) steps.Add(new(laid[i], faces[i].fill, DrawTrophy(laid[i]), shadows[i], faces[i].label));
        // Must precede Paint, which looks up the lit step's material here and would throw without
        // it.
        shining[lit] = new(muted);
        Paint();
        DrawPulse(laid[lit]);
        DrawTag(laid[lit], laid[lit].width >= WideTag ? wideTag : narrowTag);
        // Tap areas come last and so lie above the drawing. Without a choosable test the
        // comparison is null against false, which lets every step through.
        if (onChoose != null)
            foreach (var step in laid)
                if (choosable?.Invoke(step.division) != false) DrawTapTarget(step, onChoose);
        Time();
        Pose();
    }

    /// <summary>Marks a division.</summary>
    public void Choose(int division)
    {
        // Kept even while there are no steps; the next Build paints it. A number that no step has
        // marks nothing.
        chosen = division;
        if (Built) Paint();
    }

    protected override void Destroyed()
    {
        // The materials belong to this component, not to the nodes that show them, so they have to
        // be released here.
        muted.Dispose();
        foreach (var material in shining.Values) material.Dispose();
    }

    // ---- drawing --------------------------------------------------------------------------------

    private (StepFace fill, RichLabel label) DrawFace(Step step)
    {
        // The front runs from the step's surface to the foot of the area: with a height of 300 and
        // a top of 180 it is 120 high.
        var node = PlaceBottom(Rect(step.cup ? "cup step" : "division " + step.division, Node), step.left, size.Y, step.width, size.Y - step.top);
        var face = node.Add<StepFace>();
        var label = Label("label", node, step.cup ? "CUP" : "DIV " + step.division, 10, StepLabel, Align.UpperCentre);
        label.LetterSpacing = 4;
        Place(label.Node, 0, 9, step.width, 14);
        if (step.lit)
        {
            // Right behind its own step: the higher steps stand before the light.
            float side = MathF.Min(2.4f * step.size, 2 * MathF.Min(step.centre, size.X - step.centre));
            // Centred half the step's size above its surface and narrowed so that it stays within
            // the nearer side edge. With size 50 and centre 40 in a width of 360, the wanted 120
            // shrinks to 80.
            spot = Place(Rect("spotlight", Node), step.centre - side / 2, step.top - step.size / 2 - side / 2, side, side).Add(new ShapeGraphic
            {
                Draws = (sketch, rect) => sketch.Disc(rect.Centre, rect.width / 2, Fill.Radial(rect.Centre, rect.width / 2, Palette.Lit.WithAlpha(.4f), Palette.Lit.WithAlpha(0))),
            });
        }
        return (face, label);
    }

    private Image DrawShadow(Step step)
    {
        // Sized so that .514 of the picture's side equals 1.1 times the step's size: a size of
        // 51.4 gives a side of 110. Of that, .945 lies above the step's surface, the rest below.
        float side = step.size * 1.1f / .514f;
        var image = Picture("shadow", Node, Prefabs.loadSprite("no_atlas/trophies/cl/cl_shadow"));
        image.KeepAspect = false;
        Place(image.Node, step.centre - side / 2, step.top - .945f * side, side, side);
        return image;
    }

    private Image DrawTrophy(Step step)
    {
        var image = Picture(step.cup ? "champions cup" : "trophy", Node,
            Prefabs.loadSprite(step.cup ? "no_atlas/trophies/cl/cl_trophy" : "Calendar/Trophies/league-d" + step.division));
        PlaceBottom(image.Node, step.centre - TrophyWidth(step) / 2, step.top, TrophyWidth(step), TrophyHeight(step));
        return image;
    }

    private void DrawPulse(Step step)
    {
        // A flat oval centred on the step's surface. It is drawn 1 inside its rectangle because
        // half of the stroke of 2 falls outside the outline.
        float w = 1.5f * step.size, h = .34f * step.size;
        pulse = Place(Rect("pulse", Node), step.centre - w / 2, step.top - h / 2, w, h).Add(new ShapeGraphic
        {
            Draws = (sketch, rect) => sketch.Path(path => path.AddOval(new(rect.x + 1, rect.y + 1, rect.Right - 1, rect.Top - 1)), new Stroke(2), Color.White),
        });
    }

    private void DrawTag(Step step, string words)
    {
        tag = Rect("tag", Node);
        tagFade = tag.Add(new FadeGroup { AsOne = true });
        var fill = tag.Add(new Image { Color = Palette.Lit, TakesTaps = false });
        var point = Rect("point", tag);
        point.Add(new Image { Color = Palette.Lit, TakesTaps = false });
        var label = Label("words", tag, words, 10, Palette.Ink, Align.MiddleCentre);
        label.LetterSpacing = 4;
        Stretch(label.Node);
        // Measured after the letter spacing is set, with 6 to spare on either side of the words.
        float width = label.TextWidth + 12, edge = TagEdge(size.X);
        // Keeps the tag inside the area when the step is near a side. With a width of 360, an edge
        // of 8 and a tag of 70, the centre stays between 43 and 317, so a step centred at 30 gets
        // its tag at 43.
        float centre = MathF.Min(size.X - edge - width / 2, MathF.Max(step.centre, edge + width / 2));
        PlaceBottom(tag, centre - width / 2, TagFoot(step), width, TagHeight);
        // The square's middle lies at 13.17 + 2.83 = 16, the tag's lower edge. Turned by 45
        // degrees its diagonal is about 8, so a tip of 4 shows below.
        Place(point, width / 2 - 2.83f, 13.17f, 5.66f, 5.66f).Turn = 45;
    }

    private void DrawTapTarget(Step step, Action<int> onChoose)
    {
        // The lit step's area also takes in the tag above its trophy; the others begin 4 above the
        // trophy.
        float top = step.lit ? TagFoot(step) - TagHeight - 4 : step.top - TrophyHeight(step) - 4;
        var area = Rect((step.cup ? "cup" : "division " + step.division) + " tap", Node);
        // An invisible image gives the area a surface that can be tapped.
        area.Add(new Image { Color = Color.Clear });
        Place(area, step.left - 2, top, step.width + 4, size.Y - top);
        area.Add(new SButton { ShowsStates = false }).OnClick(() =>
        {
            (hopDivision, hopAt) = (step.division, MotionClock.Now);
            // Called after the hop is noted, so whatever it sets off already finds the tapped
            // division there.
            onChoose(step.division);
        });
    }

    private void Paint()
    {
        for (int i = 0; i < steps.Count; i++)
        {
            var stair = steps[i];
            // The lit look wins over the mark, so choosing the lit division changes no step. A
            // marked trophy gets no material and shows its picture unaltered.
            bool marked = i != lit && chosen >= 0 && stair.geometry.division == chosen;
            stair.fill.Shown = i == lit ? litLook : marked ? chosenLook : plain;
            stair.label.Color = i == lit ? Palette.Lit : marked ? Color.White : StepLabel;
            stair.trophy.Material = i == lit ? shining[i] : marked ? null : muted;
        }
    }

    /// <summary>A step's front: lightest at its surface, one with the page at its foot.</summary>
    private sealed class StepFace : ShapeGraphic
    {
        public readonly record struct Look(string top, string middle, float at);

        private Look look = plain;

        public Look Shown { set => Change(ref look, value); }

        /// <summary>
        /// Top is the upper edge and y the lower one here, whereas Place counts downwards. The
        /// engine's Fill is written out in full because this method hides its name.
        /// </summary>
        protected override void Fill(Sketch sketch, Rect rect) => sketch.Box(rect, 0, Engine.Fill.Linear(new(0, rect.Top), new(0, rect.y),
            (0, Color.Hex(look.top)), (look.at, Color.Hex(look.middle)), (1, Palette.Ink)));
    }

    /// <summary>A line along the tops of the steps and up their risers, which can be drawn in part from its beginning.</summary>
    private sealed class Path
    {
        /// <param name="before">How much further it is drawn at its beginning and at its end, so that treads and risers meet without a notch.</param>
        private readonly record struct Segment(Image image, float x, float y, float length, bool riser, float before, float after);

        /// <summary>
        /// In the order of travel: tread, riser, tread and so on, ending with a tread. Draw relies
        /// on it.
        /// </summary>
        private readonly List<Segment> segments = [];
        private readonly List<(Image image, float from, float length)> glows = [];
        private readonly float thickness;

        /// <summary>
        /// The sum of the bare segment lengths, without the overlaps at the corners.
        /// </summary>
        public float Length { get; private set; }

        public Path(DivisionStaircase stairs, Step[] steps, int last, Color color, float thickness, bool glows)
        {
            this.thickness = thickness;
            for (int i = 0; i <= last; i++)
            {
                var step = steps[i];
                // Every tread but the last runs on by 2 to where its riser stands.
                float length = i == last ? step.width : step.width + 2;
                if (glows)
                {
                    var glow = Place(Rect("road glow", stairs.Node), step.left - 4, step.top - 6, length + 8, 12).Add(new RoadGlow());
                    // Length is read before the tread is added, so it is the distance at which the
                    // path enters this step.
                    this.glows.Add((glow, Length, length));
                }
                float half = thickness / 2;
                // Treads fill the corners and risers are cut back by half the thickness at both
                // ends, so each corner is covered by a tread. At a thickness of 3 a riser of 40 is
                // drawn 37 high.
                Add("road", step.left, step.top, length, false, i == 0 ? 0 : StairGap / 2 + half, i == last ? 0 : half);
                if (i < last) Add("road riser", step.left + step.width + 2, step.top, step.top - steps[i + 1].top, true, -half, -half);
            }
            Draw(Length);

            void Add(string name, float x, float y, float length, bool riser, float before, float after)
            {
                segments.Add(new(Rect(name, stairs.Node).Add(new Image { Color = color, TakesTaps = false }), x, y, length, riser, before, after));
                Length += length;
            }
        }

        public void Draw(float length)
        {
            // Each segment uses up its share of the length. With segments of 50, 40 and 50 and a
            // length of 70, the first is whole, the second half drawn and the third, left with
            // -20, is clamped to nothing.
            foreach (var segment in segments)
            {
                float shown = Math.Clamp(length / segment.length, 0, 1) * (segment.before + segment.length + segment.after);
                // A riser grows upwards, so its upper edge moves while its foot stays in place.
                if (segment.riser) Place(segment.image.Node, segment.x - thickness / 2, segment.y + segment.before - shown, thickness, shown);
                else Place(segment.image.Node, segment.x - segment.before, segment.y - thickness / 2, shown, thickness);
                length -= segment.length;
            }
        }

        public void Fade(float alpha)
        {
            foreach (var segment in segments) segment.image.Color = segment.image.Color.WithAlpha(alpha);
            foreach (var glow in glows) glow.image.Color = Color.White.WithAlpha(alpha);
        }

        /// <summary>Each step begins to glow when the path crosses it.</summary>
        public void GlowTo(float length)
        {
            // A glow grows with the distance covered on its step: entered at 90 and 50 long, it is
            // at half strength when the path reaches 115. The least divisor of 1 guards against a
            // step without length.
            foreach (var glow in glows) glow.image.Color = Color.White.WithAlpha(Math.Clamp((length - glow.from) / MathF.Max(glow.length, 1), 0, 1));
        }

        /// <summary>Puts the whole path behind another one.</summary>
        public void MoveBehind(Path other)
        {
            // Moving each in turn before the same node keeps their order among themselves. The
            // other path needs glows if this one has them.
            foreach (var glow in glows) glow.image.Node.MoveBefore(other.glows[0].image.Node);
            foreach (var segment in segments) segment.image.Node.MoveBefore(other.segments[0].image.Node);
        }
    }

    /// <summary>Light along a line, strongest in its middle.</summary>
    private sealed class RoadGlow : Image
    {
        /// <summary>
        /// Painted once at first use and shared by all glows. The strip is one pixel wide, and
        /// squaring k makes the light fall off quickly: about .40 in the middle rows, under .01 at
        /// the edges.
        /// </summary>
        private static readonly Lazy<Sprite> light = new(() => new(Pixels.Paint(1, 16, (_, row) =>
        {
            float k = 1 - MathF.Abs(2 * (row + .5f) / 16 - 1);
            return Palette.Lit.WithAlpha(.45f * k * k);
        })));

        public RoadGlow() { Sprite = light.Value; TakesTaps = false; }
    }

    // ---- the drawing kit under this class's name -----------------------------------------------------

    public static Node Rect(string name, Node? parent) => SuperOverDraw.Rect(name, parent);
    public static Node Stretch(Node node) => SuperOverDraw.Stretch(node);
    public static Image Picture(string name, Node parent, Sprite? sprite) => SuperOverDraw.Picture(name, parent, sprite);
    public static Node Place(Node node, float x, float y, float width, float height) => SuperOverDraw.Place(node, x, y, width, height);
    public static Node PlaceBottom(Node node, float x, float bottom, float width, float height) => SuperOverDraw.PlaceBottom(node, x, bottom, width, height);
    public static RichLabel Label(string name, Node parent, string value, int size, Color colour, Align alignment) => SuperOverDraw.Line(name, parent, value, size, colour, alignment);
    public static Color WithAlpha(Color colour, float alpha) => colour.WithAlpha(alpha);
    /// <summary>
    /// Accepts null, so a caller need not check whether the node was ever made.
    /// </summary>
    public static void Remove(Node? node) => node?.Destroy();
    public static float CubicBezier(float t, float x1, float y1, float x2, float y2) => TimingCurve.At(t, x1, y1, x2, y2);
    public static float Ease(float t) => TimingCurve.Ease(t);
    public static float EaseOut(float t) => TimingCurve.EaseOut(t);
    public static float EaseInOut(float t) => TimingCurve.EaseInOut(t);
    public static float Overshoot(float t) => TimingCurve.Overshoot(t);
    public static float Bezier(float u, float a, float b) => TimingCurve.Coordinate(u, a, b);
    public static float BezierSlope(float u, float a, float b) => TimingCurve.Slope(u, a, b);
}
