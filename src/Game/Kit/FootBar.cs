using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The bar at the foot of a page: a way out alone, or beside the way on. Its buttons call the page's <see cref="BackButtonInterface"/> and <see cref="NextButtonInterface"/>.
/// A bar given a <see cref="TBottonSlideUp"/> slides up from below its place.
/// </summary>
public static class FootBar
{
    public const float Height = 52;

    private const float Top = 4, Side = 10, Gap = 8;

    /// <summary>One way out.</summary>
    public static DefaultBackButton Add(Node column, string words = "Back", SlabLayout.Role role = SlabLayout.Role.Back, TBottonSlideUp? slide = null)
    {
        var button = Alone(Bar("lower_back", column, slide), "back_button", words, role);
        var back = new DefaultBackButton();
        button.Click.Bind(back, nameof(DefaultBackButton.onClick));
        return button.Node.Add(back);
    }

    /// <summary>The way on, with the way back at its left where there is one.</summary>
    /// <param name="next">Only for a page that doesn't say it by itself (<see cref="NextButtonInterface.getNextButtonTitle"/>).</param>
    public static DefaultLowerDualButton AddNext(Node column, string next = "", string? back = "Back", float backShare = .34f, TBottonSlideUp? slide = null)
    {
        var node = Bar("lower_dual_buttons", column, slide);
        var bar = new DefaultLowerDualButton();
        Button nextButton;
        if (back == null) nextButton = Alone(node, "next_button", next, SlabLayout.Role.Go);
        else
        {
            const float room = PopupWidth.Column - 2 * Side - Gap;
            float middle = (Side + room * backShare + Gap / 2) / PopupWidth.Column;
            var backButton = SlabLayout.Create(node, "back_button", back, SlabButton.Size.Large, SlabLayout.Role.Back, null);
            nextButton = SlabLayout.Create(node, "next_button", next, SlabButton.Size.Large, SlabLayout.Role.Go, null);
            Between(backButton.Node, 0, middle, Side, Gap / 2);
            Between(nextButton.Node, middle, 1, Gap / 2, Side);
            backButton.Click.Bind(bar, nameof(DefaultLowerDualButton.onClickBack));
        }
        bar.nextText = nextButton.Node.Find<Label>(withOff: true)!;
        nextButton.Click.Bind(bar, nameof(DefaultLowerDualButton.onClickNext));
        return node.Add(bar);
    }

    private static Node Bar(string name, Node column, TBottonSlideUp? slide)
    {
        var bar = new Node(name, column).FootBand(0, Height);
        if (slide != null) bar.Add(slide);
        return bar;
    }

    private static Button Alone(Node bar, string name, string words, SlabLayout.Role role)
    {
        var button = SlabLayout.Create(bar, name, words, SlabButton.Size.Large, role, null);
        (button.Node.Anchor, button.Node.Pivot, button.Node.Position) = (new(.5f, 1), new(.5f, 1), new(0, -Top));
        return button;
    }

    private static void Between(Node button, float from, float to, float left, float right)
    {
        (button.AnchorMin, button.AnchorMax) = (new(from, 1), new(to, 1));
        (button.OffsetMin, button.OffsetMax) = (new(left, -Top - SlabButton.Height(SlabButton.Size.Large)), new(-right, -Top));
    }
}
