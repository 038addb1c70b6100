/*
 * Gives chosen and resting items their colours and keeps a bar that marks the chosen one. Paint
 * colours a tile and its words, Line serves a swatch, and both share Bar, which makes the bar once
 * and afterwards finds it by name.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How a chosen tile, tab or swatch differs from the others.</summary>
public static class ChosenLook
{
    public static readonly Color ChosenFill = Color.Bytes(69, 77, 94), RestFill = Color.Grey(41), Underline = Color.Bytes(97, 135, 230);
    public static readonly Color ChosenWords = Color.White, RestWords = VornColor.TEXT_FAINT;
    public const float UnderlineHeight = 3, LineGap = 2;
    public const string UnderlineName = "chosen";

    public static Color Fill(bool chosen) => chosen ? ChosenFill : RestFill;

    public static Color Words(bool chosen) => chosen ? ChosenWords : RestWords;

    /// <summary>Paints a tile with its words; returns the bar along its lower edge.</summary>
    public static Image? Paint(Graphic? fill, bool chosen, params ReadOnlySpan<Graphic?> words)
    {
        if (fill == null) return null;
        fill.Color = Fill(chosen);
        // Words may be null or already destroyed; both are skipped.
        foreach (var word in words) if (word is { Exists: true }) word.Color = Words(chosen);
        var bar = Bar(fill.Node, 0, chosen);
        bar.Node.MoveLast();
        return bar;
    }

    /// <summary>The bar under a swatch.</summary>
    public static Image? Line(Node? swatch, bool chosen) => swatch == null ? null : Bar(swatch, 1, chosen);

    /// <summary>
    /// A pivotY of 0 puts the bar inside the lower edge; 1 hangs it 2 below. That counts only when
    /// the bar is made, as a found one keeps its place.
    /// </summary>
    private static Image Bar(Node over, float pivotY, bool chosen)
    {
        var bar = over.Child(UnderlineName)?.Get<Image>();
        if (bar == null)
        {
            var node = new Node(UnderlineName, over) { AnchorMin = new(0, 0), AnchorMax = new(1, 0), Pivot = new(.5f, pivotY), Growth = new(0, UnderlineHeight), Position = new(0, -pivotY * LineGap) };
            node.Add(new LayoutItem { Ignored = true });
            bar = node.Add(new Image { TakesTaps = false });
        }
        bar.Color = Underline;
        // Switched off rather than removed, so the next call finds it again.
        bar.Node.On = chosen;
        return bar;
    }
}
