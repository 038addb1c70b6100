using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the stairs hold, in their free corner: a number with two words beside it, and facts with their pictures below a rule.</summary>
public sealed class StairsHeadline
{
    private const float Left = 12, Top = 12, Tall = 120, FactsTop = 48, FactIcon = 15, FactX = 23, FactGap = 6;

    private static readonly Color Muted = VornColor.TEXT_FAINT.color;

    public readonly Node Node;

    /// <summary>The number may be empty.</summary>
    public readonly RichLabel Number, Word, Rest;

    private readonly FadeGroup fade;
    private readonly Image rule;
    private readonly List<(Image icon, RichLabel words, float size)> facts = [];

    public StairsHeadline(Node stage)
    {
        Node = new("headline", stage);
        fade = Node.Add(new FadeGroup { TakesTaps = false });
        Number = SuperOverDraw.Line("divisions", Node, "", 30, Palette.Lit, Align.MiddleCentre);
        Word = SuperOverDraw.Line("word", Node, "", 10, Muted, Align.MiddleLeft);
        Word.LetterSpacing = 20;
        Rest = SuperOverDraw.Line("standing", Node, "", 18, Color.White, Align.MiddleLeft);
        rule = SuperOverDraw.Fill("rule", Node, Palette.Lit.WithAlpha(.7f), 0, 39, 28, 2);
    }

    public (Image Icon, RichLabel Words) AddFact(string name, float iconSize)
    {
        var icon = SuperOverDraw.Picture(name + " icon", Node, null);
        icon.KeepAspect = true;
        var words = SuperOverDraw.Line(name, Node, "", 12, Muted, Align.UpperLeft);
        (words.Markup, words.Wrap, words.LineSpacing) = (true, true, 8);
        facts.Add((icon, words, iconSize));
        return (icon, words);
    }

    /// <summary>Returns its lower right end.</summary>
    public Vector2 Place(float width)
    {
        Node.Place(Left, Top, width, Tall);
        Number.Enabled = Number.Text.Length > 0;
        float counted = Number.Enabled ? Number.TextWidth + 2 : 0, x = Number.Enabled ? counted + 8 : 0;
        Number.Node.Place(0, 0, counted, 31);
        Word.Node.Place(x, 1, width - x, 12);
        Rest.Node.Place(x, 14, width - x, 20);
        float right = x + MathF.Max(Word.TextWidth, Rest.TextWidth), y = FactsTop - FactGap;
        foreach (var (icon, words, size) in facts)
        {
            y += FactGap;
            var text = words.SizeIn(new(width - FactX, 999));
            icon.Node.Place(0, y + FactIcon - size, size, size);
            words.Node.Place(FactX, y, width - FactX, text.Y + 2);
            right = MathF.Max(right, FactX + text.X);
            y += MathF.Max(text.Y, size);
        }
        return new(MathF.Min(width, right) + Left, y + Top);
    }

    public void Rise(float t) => Lift(Node, fade, Top, Tall, t);

    /// <summary>Fades something in while it comes up the last bit to its place.</summary>
    public static void Lift(Node node, FadeGroup fade, float top, float height, float t)
    {
        fade.Opacity = TimingCurve.EaseOut(t);
        node.Y = -(top + height / 2) - 4 * (1 - fade.Opacity);
    }
}
