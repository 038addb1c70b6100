using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The "⋯" of a card, and the small menu that hangs from it. While the menu is open a tap anywhere else closes it.</summary>
public static class RowMenu
{
    /// <param name="Icon">Path of its picture.</param>
    public readonly record struct Item(string Words, string Icon, Action Action);

    /// <summary>How far the menu hangs below the top of its card, whose "⋯" stands 8 below it.</summary>
    public const float Below = 58;

    private const float Width = 180, ItemHeight = 44, Edge = 2;

    public static SButton Dots(Node card, float x, float top, bool open, Action action)
    {
        var button = Tappable("more", card, x - 11, top + 6, 44, 44, action);
        if (open) new Node("more open", button.Node).PlaceFromCorner(7, 7, 30, 37).Add(new RoundedBox { Radii = new(3, 3, 0, 0), Color = Palette.Menu });
        SuperOverDraw.Words("dots", button.Node, "⋯", 18, open ? Color.White : VornColor.TEXT_MUTED, Align.MiddleCentre).Node.Fill();
        return button;
    }

    /// <param name="page">Covered whole.</param>
    /// <param name="right">The menu's right edge.</param>
    /// <param name="items">The last one takes something away.</param>
    public static void Open(Node page, float right, float top, Action close, params ReadOnlySpan<Item> items)
    {
        Tappable("close menu", page, 0, 0, 0, 0, close).Node.Fill();
        float left = right - Width, height = items.Length * ItemHeight + 2 * Edge;
        new Node("menu shadow", page).PlaceFromCorner(left - 4, top + 4, Width + 8, height + 10).Add(new RoundedBox { Radius = 8, Color = Color.Black.WithAlpha(.28f) });
        var menu = new Node("row menu", page).PlaceFromCorner(left, top, Width, height);
        menu.Add(new RoundedBox { Radii = new(3, 0, 3, 3), Color = Palette.Menu, TakesTaps = true });
        menu.Add(new OpenMenu(close));
        for (int i = 0; i < items.Length; i++)
        {
            float y = Edge + i * ItemHeight;
            bool last = i == items.Length - 1;
            Color colour = last ? Palette.MenuDanger : Color.White;
            var item = Tappable(items[i].Words, menu, 0, y, Width, ItemHeight, items[i].Action).Node;
            SuperOverDraw.Picture("icon", item, Resources.Sprite(items[i].Icon), 14, 12, 20).Color = colour;
            SuperOverDraw.Words("words", item, items[i].Words, 14, colour).Node.PlaceFromCorner(44, 0, 124, ItemHeight);
            if (last) SuperOverDraw.Fill("rule", menu, Palette.MenuRule, 0, y, Width, 1);
        }
    }

    /// <summary>The list goes on until its open menu is seen whole.</summary>
    public static void Reveal(ScrollView list) => ScrollLook.GlideOn(list, list.Missing(list.Content.Child("row menu")!, below: 8));

    /// <summary>An area that takes taps and shows nothing of its own.</summary>
    private static SButton Tappable(string name, Node parent, float x, float y, float wide, float tall, Action action)
    {
        var node = new Node(name, parent).PlaceFromCorner(x, y, wide, tall);
        node.Add(new Image { Color = Color.Clear });
        var button = node.Add(new SButton());
        button.OnClick(action);
        return button;
    }
}
