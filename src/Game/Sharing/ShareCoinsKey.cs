/*
 * Dresses a share button with the coins on offer and swaps that for a badge once they are paid.
 * Dress adds the component, or finds the one already there, and Pays listens to the static
 * ShareCoins.Paid event. The payment leads to ShowPaid, which after a short hold goes back to
 * Plain. Every way out of the waiting state drops the subscription, so one payment is shown once.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Says on a share button what a picture pays, and for a moment that it was paid.</summary>
public sealed class ShareCoinsKey : Component
{
    public enum Look { Plain, Pays, Paid }

    private const float Hold = 2.6f, MarkLeft = 3, MarkRight = 7, MarkTaller = 6, Hop = 5, Margin = 6;
    private const string Tick = " ✓", Price = "+5";

    /// <summary>
    /// Kept from Pays because ShowPaid runs later, from an event that carries no size.
    /// </summary>
    private SlabButton.Size size;
    private Label? label;
    private Node? face;

    public Look Showing { get; private set; }

    /// <summary>Returns the width that the button needs, or 0 where there is nothing to earn.</summary>
    public static float Dress(Button? button, SlabButton.Size size) => button == null || !ShareCoins.Offered ? 0 : button.Node.FindOrAdd<ShareCoinsKey>().Pays(button, size);

    private float Pays(Button button, SlabButton.Size size)
    {
        this.size = size;
        // Clears an earlier dressing first; otherwise a button dressed twice would be subscribed
        // twice.
        Plain();
        label = button.Node.Find<Label>(withOff: true);
        if (label == null) return 0;
        float width = SlabLayout.WithCoins(button, label.Text, Price, size);
        face = button.Node.Child("face");
        Showing = Look.Pays;
        ShareCoins.Paid += ShowPaid;
        return width;
    }

    private void ShowPaid()
    {
        ShareCoins.Paid -= ShowPaid;
        face?.Destroy();
        Showing = Look.Paid;
        int font = SlabButton.FontSize(size);
        face = new Node("face", Node).Fill();
        (face.OffsetMin, face.OffsetMax) = (new(0, label!.Node.OffsetMin.Y), new(0, label.Node.OffsetMax.Y));
        face.Add(new RowGroup { Spacing = 4, Align = Align.MiddleCentre });
        var word = SlabLayout.CoinLabel("word", face, label.Text, font, label.Color);

        // The row holds its place; what hops is in it.
        var badge = new Node("badge", face);
        var mark = new Node("mark", badge).Fill();
        mark.Add(new RoundedBox { Radius = 99, Color = VornColor.GOLD });
        mark.Add(new RowGroup { Spacing = 3, Padding = new(MarkLeft, 0, MarkRight, 0), Align = Align.MiddleCentre });
        YouthAcademyUIFactory.Icon("coin", mark, "icons/coins/coin", font);
        float price = MathF.Ceiling(SlabLayout.CoinLabel("price", mark, Price + Tick, font, Palette.Ink).TextWidth);
        // Icon, left padding, the row's spacing of 3, price and right padding: with a font of 14
        // and a price 30 wide that is 14 + 3 + 3 + 30 + 7 = 57.
        float wide = font + MarkLeft + 3 + price + MarkRight;
        badge.Add(new LayoutItem { PreferredWidth = wide, PreferredHeight = font + MarkTaller });
        // In a narrow window the badge says enough.
        word.Node.On = word.TextWidth + 4 + wide + 2 * Margin <= Node.Width;
        // The hop is a parabola: 0 at the start, 5 halfway, 0 again at the end. Linear easing
        // leaves that curve as it is.
        if (!ReducedMotion.Enabled)
            Tween.Number(0f, 1f, .4, t => mark.Y = Hop * (1 - (2 * t - 1) * (2 * t - 1)), .15).Ease(Ease.Linear).BoundTo(mark);
        Tween.After(Hold, Plain).BoundTo(Node);
    }

    /// <summary>The button as it was made.</summary>
    public void Plain()
    {
        ShareCoins.Paid -= ShowPaid;
        face?.Destroy();
        face = null;
        if (label != null) label.Node.On = true;
        Showing = Look.Plain;
    }

    /// <summary>
    /// The event is static and would otherwise go on holding and calling a component whose button
    /// is gone.
    /// </summary>
    protected override void Destroyed() => ShareCoins.Paid -= ShowPaid;
}
