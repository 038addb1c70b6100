/*
 * Builds a small rounded board with a label on it, which stays empty and without a place until
 * Show gives it its first text, and which Show then recolours at each call.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

/// <summary>A word on the ground, which lights up.</summary>
public sealed class DrillSign
{
    /// <summary>How near to the picture's edge it comes.</summary>
    private const float Inside = 6;

    private static readonly Color dark = Palette.Page.WithAlpha(.62f), lit = VornColor.GOLD.color;

    private readonly RoundedBox board;
    private readonly Label words;
    private readonly Vector2 at;

    internal DrillSign(Node stage, Vector2 at)
    {
        this.at = at;
        var node = new Node("sign", stage);
        board = node.Add(new RoundedBox { Radius = 9, RimColor = Color.White });
        words = Words("words", node, "", 12, Color.White, Align.MiddleCentre);
        words.Node.Fill();
    }

    /// <param name="light">0 to 1.</param>
    /// <param name="isChosen">By the arrow keys.</param>
    public void Show(string text, float light, bool isChosen)
    {
        // The board is measured and placed only when the text changes, and the new text has to be
        // set before its width is read. The clamp needs a parent at least 12 units wider than the
        // board, or its limits cross and it throws.
        if (words.Text != text)
        {
            words.Text = text;
            float wide = MathF.Ceiling(words.TextWidth) + 16;
            Place(board.Node, Math.Clamp(at.X - wide / 2, Inside, board.Node.Parent!.Width - wide - Inside), at.Y - 9, wide, 18);
        }
        board.Color = Color.Lerp(dark, lit, light);
        board.Rim = isChosen ? 1.5f : 0;
        words.Color = Color.Lerp(Color.White, Palette.Page, light);
    }
}
