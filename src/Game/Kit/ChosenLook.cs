using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How a chosen tile, pill or swatch differs from the others: its fill, its words and a bar at its foot.</summary>
public static class ChosenLook
{
    public static readonly Color ChosenFill = Palette.ChosenTab, RestFill = Palette.Sunk, Underline = Palette.Underline;
    public static readonly Color ChosenWords = Color.White, RestWords = VornColor.TEXT_FAINT.color;
    public const float UnderlineHeight = 3, LineGap = 2;
    public const string UnderlineName = "chosen";

    public static Color Fill(bool chosen) => chosen ? Palette.ChosenTab : Palette.Sunk;

    public static Color Words(bool chosen) => chosen ? ChosenWords : RestWords;

    /// <summary>Paints a tile and its words; returns the bar along its foot.</summary>
    public static Image? Paint(Graphic? fill, bool chosen, params ReadOnlySpan<Graphic?> words)
    {
        if (fill == null) return null;
        fill.Color = Fill(chosen);
        foreach (var word in words) if (word is { Exists: true }) word.Color = Words(chosen);
        var bar = Bar(fill.Node, chosen, new(.5f, 0), 0);
        bar.Node.MoveLast();
        return bar;
    }

    /// <summary>The bar under a swatch, whose own colour must stay as it is.</summary>
    public static Image? Line(Node? swatch, bool chosen) => swatch == null ? null : Bar(swatch, chosen, new(.5f, 1), -LineGap);

    private static Image Bar(Node tile, bool chosen, Vector2 pivot, float y)
    {
        var node = tile.Child(UnderlineName) ?? new Node(UnderlineName, tile);
        var bar = node.FindOrAdd<Image>();
        bar.TakesTaps = false;
        bar.Color = Palette.Underline;
        bar.Enabled = chosen;
        (node.AnchorMin, node.AnchorMax, node.Pivot, node.Growth, node.Position) = (default, new(1, 0), pivot, new(0, UnderlineHeight), new(0, y));
        return bar;
    }
}
