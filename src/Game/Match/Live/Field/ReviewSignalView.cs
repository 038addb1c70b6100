using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A player asks for a review: a pill with the sign beside his dot, and a gold ring that grows round it.</summary>
public sealed class ReviewSignalView : FieldPill
{
    private static readonly Color INK = Color.Grey(28);

    private const float Words = ReviewSignal.PAD + ReviewSignal.DISC + ReviewSignal.GAP;

    private readonly Node dot;
    private Node ring = null!;
    private FieldArc arc = null!;
    private float wide;

    private ReviewSignalView(Node dot) => this.dot = dot;

    public Node by => dot;
    public float fullWidth => wide;
    public float ringAlpha => arc.Color.a;

    protected override float Length => ReviewSignal.LENGTH;

    /// <summary>Shows it whole; then it can be played, or posed by whoever asked for it.</summary>
    public static ReviewSignalView? Show(FieldTaps? taps, Node? dot)
    {
        if (taps == null || dot == null) return null;
        var view = new Node("review_signal", taps.Node).Fill().Add(new ReviewSignalView(dot));
        view.ring = Corner("ring", view.Node, new(.5f));
        view.arc = view.ring.Add(new FieldArc());
        view.Build(taps);
        view.Sign();
        view.Apply(ReviewSignal.MADE);
        return view;
    }

    private void Sign()
    {
        pill.Add<RectClip>();
        var disc = new Node("disc", pill) { Anchor = new(0, .5f), Pivot = new(0, .5f), Growth = new(ReviewSignal.DISC), Position = new(ReviewSignal.PAD, 0) };
        disc.Add(new SmoothDiscGraphic { Color = VornColor.GOLD });
        const float unit = ReviewSignal.GLYPH_SHOW / ReviewSignal.GLYPH_BOX, inset = (ReviewSignal.DISC - ReviewSignal.GLYPH_SHOW) / 2;
        foreach (var bar in new[] { ReviewSignal.ACROSS, ReviewSignal.UP })
            new Node("bar", disc).PlaceFromCorner(bar.x * unit + inset, bar.y * unit + inset, bar.width * unit, bar.height * unit).Add(new Image { Color = INK, TakesTaps = false });
        var word = new Node("word", pill) { AnchorMin = default, AnchorMax = new(0, 1), Pivot = new(0, .5f), Growth = default, Position = new(Words, 0) }
            .Write(ReviewSignal.WORD, 12, Color.White);
        wide = Words + word.TextWidth + ReviewSignal.END;
    }

    protected override float TimeAt(float seconds) => still ? ReviewSignal.MADE : ReviewSignal.RivalAt(seconds);

    public override void Apply(float t)
    {
        shown = t;
        float opened = ReviewSignal.Opened(t), left = ReviewSignal.Left(t), grown = ReviewSignal.Ring(t);
        var (middle, radius, s) = PlaceBy(dot, wide);
        float now = TALL + opened * (wide - TALL);
        pill.X -= s * (wide - now) / 2;
        pill.Width = now;
        Fade(opened * left);
        float outer = radius / s + ReviewSignal.RING_GROW / 2;
        (ring.Size, ring.Position) = (new(2 * outer), new(middle.X, -middle.Y));
        ring.Scale = new(s * (ReviewSignal.RING_FROM + (1 - ReviewSignal.RING_FROM) * grown));
        arc.Set(outer - ReviewSignal.RING_WIDE, outer, 0, 360);
        arc.Color = VornColor.GOLD.color.WithAlpha(left * grown);
    }
}
