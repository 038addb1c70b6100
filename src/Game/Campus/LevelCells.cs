using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The row of cells that counts the levels of a place, and the round buttons that step through them.</summary>
public static class LevelCells
{
    public const float Top = 19, Height = 22;
    private static readonly Color StripeDark = Color.Hex("#252626");

    public static Image Add(Node parent, int index, float x, float y, float width, bool owned) =>
        SuperOverDraw.Fill("Level " + (index + 1), parent, owned ? VornColor.GREEN : Palette.Vacant, x, y, width, Height);

    /// <summary>Gold stripes mark the level that is for sale.</summary>
    /// <param name="apart">From one stripe to the next.</param>
    public static void Stripe(Image cell, float apart, bool rises)
    {
        cell.Color = StripeDark;
        cell.Node.Add<RectClip>();
        new Node("stripes", cell.Node).Fill().Add(new ShapeGraphic
        {
            Color = VornColor.GOLD,
            Draws = (sketch, rect) =>
            {
                float low = rises ? 0 : rect.height, high = rect.height - low;
                for (float x = rect.x - rect.height; x < rect.Right; x += apart)
                    sketch.Polygon([new(x + low, rect.y), new(x + low + apart / 2, rect.y), new(x + high + apart / 2, rect.Top), new(x + high, rect.Top)], Color.White);
            },
        });
    }

    /// <param name="action">None for a step that can't be taken.</param>
    public static void Stepper(Node parent, string name, string sign, float x, float y, Action? action)
    {
        var node = new Node(name, parent).PlaceFromCorner(x, y, 44, 44);
        node.Add(new Image { Color = Color.Clear });
        SuperOverDraw.Disc("face", node, 22, 22, 30, Palette.Action);
        SuperOverDraw.Words("sign", node, sign, 22, Color.White, Align.MiddleCentre).Node.Fill();
        var button = node.Add(new SButton { Interactable = action != null });
        if (action != null) button.OnClick(action);
    }
}
