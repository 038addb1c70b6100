using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the market and the contract talks draw alike: lines in the middle below a player's face, and what he says.</summary>
internal static class TalkPieces
{
    private const float PadX = 10, PadY = 8, Tail = 10, IconGap = 6;

    /// <summary>A picture and words, centred together.</summary>
    public static void Centred(Node column, string name, string words, int size, Color color, Sprite? icon, float iconSize, float y, float tall, float side)
    {
        var label = SuperOverDraw.Name(name, column, words, size, color, Align.MiddleLeft);
        float wide = MathF.Min(MathF.Ceiling(label.TextWidth) + 2, column.Width - 2 * side - iconSize - IconGap), x = (column.Width - wide - iconSize - IconGap) / 2;
        SuperOverDraw.Picture(name + "_icon", column, icon, x, y + (tall - iconSize) / 2, iconSize);
        label.Node.Place(x + iconSize + IconGap, y, wide, tall);
    }

    /// <summary>The height of the tallest of these bubbles.</summary>
    /// <param name="most">The widest that a bubble may be.</param>
    public static float TallestSaying(Node column, IEnumerable<string> sayings, float most)
    {
        var probe = SuperOverDraw.Label("say_probe", column, "", 12, Palette.Ink, Align.MiddleCentre);
        float tall = sayings.Max(words => { probe.Text = words; return Measure(probe, most).Tall; });
        probe.Node.DestroyNow();
        return tall;
    }

    private static (float Text, float Tall) Measure(Label words, float most)
    {
        float text = MathF.Min(MathF.Ceiling(words.TextWidth) + 2, most - 2 * PadX);
        return (text, SuperOverDraw.Height(words, text) + 2 * PadY);
    }

    /// <summary>A bubble in the middle, with a tail that points up at the face.</summary>
    public static Node Says(Node column, string name, string says, float y, float most)
    {
        var bubble = new Node(name, column);
        var words = SuperOverDraw.Label("words", bubble, says, 12, Palette.Ink, Align.MiddleCentre);
        var (text, tall) = Measure(words, most);
        bubble.Place((column.Width - text) / 2 - PadX, y, text + 2 * PadX, tall);
        bubble.Add(new Image { Color = Palette.Paper, TakesTaps = false });
        SuperOverDraw.Fill("tail", bubble, Palette.Paper, (bubble.Width - Tail) / 2, -Tail / 2, Tail, Tail).Node.Turn = 45;
        words.Node.MoveLast();
        words.Node.Place(PadX, PadY, text, tall - 2 * PadY);
        return bubble;
    }
}
