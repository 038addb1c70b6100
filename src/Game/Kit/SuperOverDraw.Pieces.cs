using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The pieces that every page drawn in code is made of: pictures, single lines, buttons out of pictures.</summary>
public static partial class SuperOverDraw
{
    /// <summary>A picture keeps its own proportions; without one it is a plain box.</summary>
    public static Image Picture(string name, Node parent, Sprite? sprite) =>
        Rect(name, parent).Add(new Image { Sprite = sprite, KeepAspect = sprite != null, TakesTaps = false });

    /// <summary>A square picture at its place; without one nothing is seen there.</summary>
    public static Image Picture(string name, Node parent, Sprite? sprite, float x, float y, float size)
    {
        var picture = Picture(name, parent, sprite);
        if (sprite == null) picture.Color = Color.Clear;
        picture.Node.Place(x, y, size, size);
        return picture;
    }

    /// <summary>Stands on a line: grows upwards from it when it is scaled.</summary>
    public static Node PlaceBottom(Node node, float x, float bottom, float w, float h)
    {
        node.Anchor = new(0, 1);
        node.Pivot = new(.5f, 0);
        node.Size = new(w, h);
        node.Position = new(x + w / 2, -bottom);
        return node;
    }

    /// <summary>One line that never breaks.</summary>
    public static RichLabel Line(string name, Node parent, string value, int size, Color color, Align align) =>
        Rect(name, parent).Add(new RichLabel { Text = value, Size = size, Color = color, Align = align, Wrap = false, TakesTaps = false });

    /// <summary>Puts a plain line on a node, as wide as its words are.</summary>
    public static Label Write(this Node node, string words, float size, Color color, Align align = Align.MiddleLeft, bool bold = false) =>
        node.Add(new Label { Text = words, Size = size, Color = color, Align = align, Bold = bold, Wrap = false, TakesTaps = false });

    /// <summary>The same on a node of its own.</summary>
    public static Label Words(string name, Node parent, string words, float size, Color color, Align align = Align.MiddleLeft) =>
        Rect(name, parent).Write(words, size, color, align);

    /// <summary>A plain line in its box.</summary>
    public static Label Words(string name, Node parent, string? words, float size, Color color, Align align, float x, float y, float w, float h)
    {
        var label = Words(name, parent, words ?? "", size, color, align);
        Place(label.Node, x, y, w, h);
        return label;
    }

    /// <summary>The same, but it keeps its left end when it is made wider or narrower.</summary>
    public static Label WordsFromLeft(string name, Node parent, string? words, float size, Color color, Align align, float x, float y, float w, float h)
    {
        var label = Words(name, parent, words ?? "", size, color, align);
        label.Node.PlaceFromCorner(x, y, w, h);
        return label;
    }

    /// <summary>Makes a line smaller as long as it can be read, then ends it with "…" where its room ends.</summary>
    /// <param name="least">So many letters stay, whatever the room.</param>
    public static void FitTo(this TextGraphic line, float room, int least = 1)
    {
        while (line.TextWidth > room && line.Size > TextSize.Label) line.Size = TextSize.StepBelow((int)line.Size);
        line.Cut(line.Text, () => line.TextWidth <= room, least);
    }

    /// <summary>A batter's form as four blocks.</summary>
    public static Node Blocks(Node parent, PlayerForm form, float x, float y, bool narrow)
    {
        var node = Rect("set", parent);
        var slider = node.Add<PlayerFormSlider>();
        slider.Dress(narrow);
        slider.Initialize(form);
        return Place(node, x, y, PlayerFormSlider.Width(narrow), PlayerFormSlider.HEIGHT);
    }

    /// <summary>Names the first trait that helps a player in this super over; none when he has no such trait.</summary>
    public static Node? CountingBadge(Node parent, Player player, bool batting, bool chasing, float maxWidth)
    {
        if (SuperOverRules.CountingAttributes(player, batting, chasing) is not [var attribute, ..]) return null;
        var badge = Rect("attribute", parent);
        badge.Add(new Image { Color = AttributeGreen, TakesTaps = false });
        var name = Label("name", badge, BannerPlayerAttributesConfig.Title(attribute), 10, Color.White, Align.MiddleCentre);
        float width = MathF.Min(maxWidth, MathF.Ceiling(name.TextWidth) + 8);
        badge.Anchor = new(0, 1);
        badge.Size = new(width, MathF.Max(14, Height(name, width - 8) + 2));
        name.Node.Fill(4, 0, 4, 0);
        return badge;
    }

    /// <summary>Makes a button of a picture, which darkens to a shade of grey while it is pressed.</summary>
    public static SButton Pressable(Image image, float pressed)
    {
        image.TakesTaps = true;
        return image.Node.Add(new SButton
        {
            Target = image, FadeSeconds = .05f, Tints = [Color.White, new(pressed, pressed, pressed), Color.White],
        });
    }
}
