using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The pieces that every page drawn in code is made of: pictures, single lines, buttons out of pictures.</summary>
public static partial class SuperOverDraw
{
    /// <summary>A picture keeps its own proportions; without one it is a plain box.</summary>
    public static Image Picture(string name, Node parent, Sprite? sprite) =>
        Rect(name, parent).Add(new Image { Sprite = sprite, KeepAspect = sprite != null, TakesTaps = false });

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

    /// <summary>Makes a button of a picture, which darkens to a shade of grey while it is pressed.</summary>
    public static SButton Pressable(Image image, float pressed)
    {
        image.TakesTaps = true;
        return image.Node.Add(new SButton
        {
            Target = image, FadeSeconds = .05f, Tints = [Color.White, Color.White, new(pressed, pressed, pressed), Color.White, Color.White],
        });
    }
}
