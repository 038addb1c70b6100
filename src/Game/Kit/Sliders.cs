/*
 * Shows whole numbers as bars with counting text, announces a change of reputation in a banner,
 * and takes a rating from a row of stars. Both counting sliders start from the number their label
 * shows, so the text itself is the state. The banner inherits the reputation slider: Register
 * files its builder under TEMPLATE, load waits in a coroutine of the current scene and opens it,
 * and updateToNewReputation plays it and destroys the node. Register has to run before the banner
 * is opened. The stars leave the rating to their overlay and ask it whether one was given.
 */
using System.Collections;
using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A bar with a percentage that counts.</summary>
public sealed class PercentSlider : Component
{
    public Slider slider = null!;
    public Label text = null!;

    /// <summary>
    /// Both fields must be set by the time this runs. The empty text makes the first count start
    /// from 0.
    /// </summary>
    protected override void Created() { text.Text = ""; slider.Value = 0; }

    public void updateValue(int percent)
    {
        // "45%" gives 45; text that is no number gives 0. A call in the middle of a count goes on
        // from the number seen at that moment, without a jump.
        int from = int.TryParse(text.Text.TrimEnd('%'), CultureInfo.InvariantCulture, out int shown) ? shown : 0;
        Tween.Number(from, percent, 1, to => text.Text = to.ToString(CultureInfo.InvariantCulture) + "%").BoundTo(Node).OrAtOnce();
        utils.updateSliderAttributesWithoutColor(slider, percent);
    }
}

/// <summary>The club's reputation as a bar and a number.</summary>
public class ReputationSlider : ProjectBaseBehavior
{
    public Slider slider = null!;
    public Label sliderText = null!;

    /// <summary>
    /// Counts from the number shown, so set the old value with updateValueWithoutAnimation first
    /// when it should start elsewhere.
    /// </summary>
    public void updateValue(int value)
    {
        int from = int.TryParse(sliderText.Text, CultureInfo.InvariantCulture, out int shown) ? shown : 0;
        Tween.Number(from, value, .3, to => sliderText.Text = to.ToString(CultureInfo.InvariantCulture)).BoundTo(Node).OrAtOnce();
        utils.updateSliderAttributesWithoutColor(slider, value);
    }

    public void updateValueWithoutAnimation(int value)
    {
        sliderText.Text = value.ToString(CultureInfo.InvariantCulture);
        // The bar runs from 0 to 1, so a reputation of 65 fills .65 of it.
        slider.Value = value / 100f;
    }

    /// <summary>A flat bar with a filled part.</summary>
    public static Slider Bar(Node parent, float x, float y, float width, float height)
    {
        var bar = parent.PlacedBar(x, y, width, height, Color.Grey(70));
        var fill = new Node("fill", bar).Fill();
        // Both anchors stand at the left edge and the offsets are zero, so the filled part has no
        // width until the slider gets a value.
        fill.AnchorMax = new(0, 1);
        fill.OffsetMin = fill.OffsetMax = default;
        fill.Add(new Image { Color = VornColor.GREEN, TakesTaps = false });
        return bar.Add(new Slider { Filled = fill, Interactable = false });
    }
}

internal static class BarPlaces
{
    public static Node PlacedBar(this Node parent, float x, float y, float width, float height, Color colour)
    {
        var bar = new Node("bar", parent).PlaceFromCorner(x, y, width, height);
        bar.Add(new Image { Color = colour, TakesTaps = false });
        return bar;
    }
}

/// <summary>Shows the old reputation and the change, then moves to the new one and goes. It takes no taps and stops no match.</summary>
public sealed class ReputationChangeSlider : ReputationSlider
{
    public const string TEMPLATE = "prefabs/UI/reputation_change_slider";

    public FadeGroup canvasGroup = null!;
    public Label text = null!;

    /// <summary>
    /// Only stores the builder; the nodes are made when the template is loaded.
    /// </summary>
    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        const float side = 14;
        var (root, group, content) = ChangeBanner.Build("reputation_change_slider", "Club reputation");
        var number = ChangeBanner.Number(content).Get<Label>()!;
        var change = new Node("change", content).Write("", 14, VornColor.TEXT_GOOD);
        var bar = Bar(root, side, 40, root.Width - 2 * side, 3);
        // Keeps the bar at the place given above, out of the hands of any layout on the root.
        bar.Node.Add(new LayoutItem { Ignored = true });
        root.Add(new ReputationChangeSlider { canvasGroup = group, sliderText = number, text = change, slider = bar });
        return root;
    });

    public static void load(Node canvas, int previousReputation, int reputationChange) => load(canvas, .5f, previousReputation, reputationChange);

    /// <summary>
    /// The scene runs the wait, so without a current scene nothing is shown.
    /// </summary>
    public static void load(Node canvas, float delay, int previousReputation, int reputationChange) =>
        GameManager.scene?.Run(Later(delay, previousReputation, reputationChange));

    private static IEnumerator Later(float delay, int previousReputation, int reputationChange)
    {
        yield return Wait.Seconds(delay);
        // Loaded after the wait, so no banner exists during the delay.
        Prefabs.loadOverlay<ReputationChangeSlider>(TEMPLATE).updateToNewReputation(previousReputation, reputationChange);
    }

    public void updateToNewReputation(int previousReputation, int reputationChange)
    {
        // Puts the old number into the label, which is where updateValue starts counting from.
        updateValueWithoutAnimation(previousReputation);
        // 5 becomes "+5", -3 becomes "−3" and zero a bare "0".
        text.Text = reputationChange.ToString("+0;−0;0", CultureInfo.InvariantCulture);
        // The label was built in the colour for a gain; zero turns red along with the losses.
        if (reputationChange < 1) text.Color = VornColor.RED;
        canvasGroup.Opacity = 0;
        Tween.Fade(canvasGroup, 1, .4, .3).OnComplete(() =>
        {
            // The count waits until the banner has fully appeared, so the old value is seen first.
            // The fade out is started right after it, and the node goes when that ends.
            updateValue(previousReputation + reputationChange);
            Tween.Fade(canvasGroup, 0, .4, .8).OnComplete(Node.Destroy);
        });
    }
}

public sealed class RateStar : Component
{
    public Image star = null!;
    public void color() => star.Color = VornColor.STAR_GOLD;
    public void white() => star.Color = VornColor.STAR_GREY;
}

/// <summary>What a row of stars rates, once.</summary>
public interface IRatedWithStars
{
    /// <summary>
    /// Has to turn true once a rating is taken, as the row relies on it alone to refuse further
    /// taps.
    /// </summary>
    bool isRated { get; }
    void rate(int stars);
}

/// <summary>Five stars; a tap gilds all up to the one tapped.</summary>
public sealed class RateStars : Component
{
    public List<RateStar> stars = [];
    public IRatedWithStars overlay = null!;

    public static RateStars Create(Node parent, IRatedWithStars overlay, float size = 34, float gap = 10)
    {
        // Five stars and the four gaps between them: 5 x 34 + 4 x 10 = 210 wide by default.
        var row = new Node("stars", parent) { Growth = new(5 * size + 4 * gap, size) };
        var all = row.Add(new RateStars { overlay = overlay });
        for (int i = 0; i < 5; i++)
        {
            // A fresh variable for each star, since the tap handler keeps the variable and not its
            // value; with i itself every star would report the loop's final count.
            int value = i + 1;
            var node = new Node($"star_{value}", row).PlaceFromCorner(i * (size + gap), 0, size, size);
            var star = node.Add(new RateStar { star = node.Add(new Image { Sprite = Prefabs.loadSprite("sprites/star"), KeepAspect = true }) });
            star.white();
            all.stars.Add(star);
            node.Add<SButton>().OnClick(() => all.onClick(value));
        }
        return all;
    }

    public void onClick(int value)
    {
        // Checked before any star is coloured, so a later tap can't change the look of a rating
        // already given.
        if (overlay.isRated) return;
        // A tap on the third star gilds the first three. They are coloured before the overlay is
        // told, and none is turned grey again.
        foreach (var star in stars.Take(value)) star.color();
        overlay.rate(value);
    }
}
