/*
 * Builds a band at the column's foot with one large button, and returns the DefaultBackButton on
 * that button's node, whose onClick is bound to the click before the component is added.
 */
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The lower bar of a page with one way out.</summary>
public static class BackBar
{
    public static DefaultBackButton Add(Node column, string words = "Back", SlabLayout.Role role = SlabLayout.Role.Back)
    {
        var bar = new Node("lower_back", column).FootBand(0, LowerBar.Height);
        var back = new DefaultBackButton();
        var button = SlabLayout.Create(bar, "back_button", words, SlabButton.Size.Large, role, null);
        button.Node.Position = new(0, 2);
        button.Click.Bind(back, nameof(DefaultBackButton.onClick));
        return button.Node.Add(back);
    }
}
