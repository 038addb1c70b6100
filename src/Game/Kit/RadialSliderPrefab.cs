using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A rating badge whose arc runs to each new value. Its number doesn't count: it shows the final words at once.</summary>
public sealed class RadialSliderPrefab : ProjectBaseBehavior
{
    private const double ArcTime = .5;

    /// <summary>Keeps the arc's own colour in place of the rating's.</summary>
    public bool useDefaultColor;

    public int targetSliderValue;
    private RatingGauge? gauge;
    private MultiTextFadeablePrefab? words;
    private Tween? fillTween;
    private float shownValue;
    private bool drawn;

    public static RadialSliderPrefab Create(Node parent, float size) =>
        new Node("radial_slider", parent) { Growth = new(size) }.Add<RadialSliderPrefab>();

    public RatingGauge getGauge() => gauge ??= RatingGauge.Attach(Node);

    /// <param name="fromShown">The arc starts where it stands, not at zero.</param>
    public void Initialize(int sliderValue, bool fromShown = false) => Initialize(sliderValue, [sliderValue.ToString()], [], fromShown);

    /// <param name="sliderText">Shown one after another.</param>
    public void Initialize(int sliderValue, List<string> sliderText, List<Color>? colorOverrides = null, bool fromShown = false)
    {
        bool moves = !drawn || sliderValue != targetSliderValue;
        targetSliderValue = sliderValue;
        var badge = getGauge();
        words ??= badge.number.Node.FindOrAdd<MultiTextFadeablePrefab>();
        words.colorOverrides = colorOverrides ?? [];
        words.setStringsToUse(sliderText);
        if (!useDefaultColor) badge.SetFillColor(VornColor.RatingColour(sliderValue));
        if (!moves) return;
        fillTween?.Kill();
        if (!drawn || !fromShown) shownValue = 0;
        drawn = true;
        badge.SetValue(shownValue);
        fillTween = Tween.Number(shownValue, (float)sliderValue, ArcTime, value => badge.SetValue(shownValue = value)).BoundTo(Node).OrAtOnce();
    }

    /// <summary>Ends a running arc at its value.</summary>
    public void Finish() { if (fillTween is { IsAlive: true } running) running.Complete(); }
}
