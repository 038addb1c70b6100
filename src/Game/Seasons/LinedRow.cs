using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The plain look of a row in a list that a line runs down through: a dot on the line, and words beside it.</summary>
public sealed class LinedRow
{
    public const float Width = 313, LineX = 18;

    public readonly Node Root;
    public readonly FadeGroup Up, Down;
    private readonly float height;

    public LinedRow(string name, float height)
    {
        this.height = height;
        Root = new(name) { Growth = new(Width, height) };
        Root.Add(new LayoutItem { PreferredHeight = height, FlexibleWidth = 1 });
        (Up, Down) = (Line("up", 0), Line("down", height / 2));
        SuperOverDraw.Disc("dot", Root, LineX, height / 2, 9, Palette.Lit);

        FadeGroup Line(string half, float y) => SuperOverDraw.Fill(half, Root, DivisionStaircase.Road, LineX - 1, y, 2, height / 2).Node.Add<FadeGroup>();
    }

    /// <param name="tall">None gives the words the whole row.</param>
    public Label Words(string name, float x, float width, int size, Color color, Align align, float y = 0, float? tall = null)
    {
        var label = SuperOverDraw.Name(name, Root, "", size, color, align);
        SuperOverDraw.Place(label.Node, x, y, width, tall ?? height);
        return label;
    }

    /// <summary>A word on a coloured ground.</summary>
    public Image Badge(string name, string words, Color color, float x, float y, float width, float tall = 16)
    {
        var badge = SuperOverDraw.Fill(name, Root, color, x, y, width, tall);
        SuperOverDraw.Stretch(SuperOverDraw.Name("word", badge.Node, words, 10, Color.White, Align.MiddleCentre).Node);
        return badge;
    }
}
