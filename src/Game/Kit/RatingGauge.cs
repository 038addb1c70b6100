/*
 * Builds a rating badge on a node and redraws it when its value, colours, state or size are set.
 * Attach makes the two labels and the component; the setters store their values and end in
 * Repaint, which refreshes the labels and asks for a redraw, and Fill paints disc, track and arc
 * from the stored fields. The arc runs between two ratings, from and shown, on a scale of 0 to
 * 100. Fading is worked out by Shade at painting time, so the stored colours stay unfaded.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A filled disc or ellipse.</summary>
public sealed class SmoothDiscGraphic : Disc;

/// <summary>
/// A player's rating as a badge: a ring open at the bottom, a coloured arc up to the rating, the number,
/// and a small change or gap below it. Bearings count clockwise from the top.
/// </summary>
public sealed class RatingGauge : ShapeGraphic
{
    public enum State { Normal = 0, Boosted = 1, Weakened = 2 }

    /// <summary>
    /// The sweep ends at 225 + 270 = 495, which is bearing 135, leaving a quarter open around the
    /// bottom at 180. STROKE is a share of the badge's width.
    /// </summary>
    public const float START_ANGLE = 225, SWEEP = 270, STROKE = .16f;

    public static readonly Color UpColour = VornColor.TEXT_GOOD.color, DownColour = VornColor.TEXT_BAD.color;
    private static readonly Color track = VornColor.OVR_TRACK_BACKGROUND.color;

    /// <summary>Colour of the badge's disc; owners may change it before a repaint.</summary>
    public Color normalDisc = Palette.Track;
    public Label number = null!;

    private Label change = null!;
    /// <summary>
    /// Kept so that 0 &lt;= from &lt;= shown &lt;= 100; when the two are equal no arc is drawn.
    /// </summary>
    private float shown, from;
    private Color bandColor = Color.White, numberColour = Color.White, gapColour, fadedBehind;
    private State state;
    private int stateChange;
    private string gapText = "";
    private bool faded;
    private float fadedAlpha;

    public static RatingGauge Attach(Node root)
    {
        // A second call returns the gauge already there, so labels aren't stacked.
        if (root.Get<RatingGauge>() is { } there) return there;
        var gauge = new RatingGauge();
        // Both labels are set before the gauge joins the node, because LayOut writes to both.
        gauge.number = new Node("value", root).Fill().Write("", 12, Color.White, Align.MiddleCentre, bold: true);
        gauge.change = new Node("gauge_change", root).Write("", 12, Color.White, Align.MiddleCentre, bold: true);
        root.Add(gauge);
        gauge.LayOut();
        return gauge;
    }

    /// <summary>
    /// As a share of the full circle, where .75 is the 270 degree sweep: 50 gives .375, and
    /// anything over 100 gives .75.
    /// </summary>
    public static float FillAmountFor(float rating) => rating < 0 ? 0 : .75f * MathF.Min(rating, 100) / 100;

    /// <summary>
    /// A rating of 50 gives 225 + 135 = 360, the top. Results may pass 360; Arc relies on end minus
    /// start, so they aren't wrapped.
    /// </summary>
    public static float EndAngleFor(float rating) => START_ANGLE + SWEEP * (rating < 0 ? 0 : MathF.Min(rating, 100) / 100);

    /// <summary>"+3", "−2", "−0".</summary>
    public static string ChangeText(int change) => change > 0 ? "+" + change : "−" + Math.Abs((long)change);

    /// <summary>
    /// The start is reset first because ShowArc clamps to it: after a range from 60, a value of 40
    /// would otherwise show as 60.
    /// </summary>
    public void SetValue(float rating) { from = 0; ShowArc(rating); }

    public void SetRange(float low, float high)
    {
        // The ends may come in either order: 80 and 60 draw the arc from 60 to 80.
        from = Math.Clamp(MathF.Min(low, high), 0, 100);
        ShowArc(MathF.Max(low, high));
    }

    public void SetFillColor(Color color) { bandColor = color; Repaint(); }

    public void SetState(State newState, int ratingChange) { state = newState; stateChange = ratingChange; Repaint(); }

    public void SetGap(string text, Color colour) { gapText = text; gapColour = colour; Repaint(); }

    /// <summary>A grey badge, blended into the card behind it.</summary>
    public void SetFaded(Color behind, float alpha)
    {
        // Saved on the first call only; by a second one the label already holds the faded colour,
        // and ClearFaded would restore that.
        if (!faded) numberColour = number.Color;
        (faded, fadedBehind, fadedAlpha) = (true, behind, alpha);
        Repaint();
    }

    public void ClearFaded()
    {
        if (!faded) return;
        faded = false;
        number.Color = numberColour;
        Repaint();
    }

    public bool IsFaded => faded;

    /// <summary>The rating at which the arc ends.</summary>
    public float Shown => shown;

    /// <summary>
    /// A nonzero change in a state other than Normal takes precedence over the gap text.
    /// </summary>
    internal bool GapShown => (state != State.Normal && stateChange != 0) || gapText.Length > 0;

    public static Color Faded(Color colour, Color behind, float alpha)
    {
        // The colour is reduced to its weighted brightness, then mixed over what lies behind:
        // white at alpha .5 on black gives .5 in each channel, and a clear colour gives the
        // background itself.
        float grey = .299f * colour.r + .587f * colour.g + .114f * colour.b, t = Math.Clamp(colour.a * alpha, 0, 1);
        return new(behind.r + (grey - behind.r) * t, behind.g + (grey - behind.g) * t, behind.b + (grey - behind.b) * t);
    }

    /// <summary>
    /// The size may change before Attach has set the labels; change is set last, so testing it
    /// covers both.
    /// </summary>
    protected override void SizeChanged() { base.SizeChanged(); if (change != null) LayOut(); }

    private Color Shade(Color colour) => faded ? Faded(colour, fadedBehind, fadedAlpha) : colour;

    private void ShowArc(float rating) { shown = Math.Clamp(rating, from, 100); Repaint(); }

    private void LayOut()
    {
        float s = Node.Width;
        // Everything scales with the width: at 100 the number is size 42 and the change size 29,
        // centred 34 below the middle.
        number.Size = MathF.Round(.42f * s, MidpointRounding.ToEven);
        change.Size = MathF.Round(.29f * s, MidpointRounding.ToEven);
        change.Node.Anchor = change.Node.Pivot = new(.5f);
        change.Node.Size = new(s, .3f * s);
        change.Node.Position = new(0, -.34f * s);
        Repaint();
    }

    private void Repaint()
    {
        // Starts from the saved colour, not the label's current one, so repeated repaints don't
        // fade it further.
        if (faded) number.Color = Shade(numberColour);
        change.Node.On = GapShown;
        (change.Text, change.Color) = state != State.Normal && stateChange != 0
            ? (ChangeText(stateChange), Shade(state == State.Boosted ? UpColour : DownColour)) : (gapText, Shade(gapColour));
        float lift = GapShown ? .08f * Node.Width : 0;
        // Equal offsets move the number up without resizing it, making room for the line below.
        number.Node.OffsetMin = number.Node.OffsetMax = new(0, lift);
        Redraw();
    }

    protected override void Fill(Sketch sketch, Rect rect)
    {
        // At width 100 the ring is 16 thick and its midline lies at radius 42, where the round
        // ends are centred.
        float s = rect.width, r = s / 2, middle = s * (.5f - STROKE / 2);
        var c = rect.Centre;
        sketch.Disc(c, r, Shade(normalDisc));
        Arc(START_ANGLE, START_ANGLE + SWEEP, Shade(track));
        // Skipped for an empty range, since the two end discs would still leave a dot.
        if (shown > from) Arc(EndAngleFor(from), EndAngleFor(shown), Shade(bandColor));
        return;

        void Arc(float start, float end, Color color)
        {
            // Turns clockwise bearings from the top into anticlockwise angles from the right: 225
            // becomes −135, and the sweep is negated.
            sketch.Sector(c, r, r - s * STROKE, 90 - start, -(end - start), color);
            foreach (float bearing in new[] { start, end })
            {
                var (sin, cos) = MathF.SinCos(bearing * MathF.PI / 180);
                sketch.Disc(new(c.X + middle * sin, c.Y + middle * cos), s * STROKE / 2, color);
            }
        }
    }
}
