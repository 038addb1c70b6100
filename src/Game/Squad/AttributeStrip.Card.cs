/*
 * Draws the card that explains one trait: its name and situation, a row of level tiles, and at the
 * foot an offer to upgrade or remove it. BuildCard runs from top to bottom, each part starting at
 * the height where the one before ended. Begin clears the node and makes the notch and panel; End
 * can size them only when the foot's height is known. TilesFor decides what the tiles say, while
 * Levels and Draw only lay them out and paint them.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public static partial class AttributeStrip
{
    /// <summary>
    /// On marks levels already passed, Now the present one and Next the one after it. Max colours
    /// the whole row at the top level, Bad is a harmful value, and Off is what remains.
    /// </summary>
    private enum TileState { Off, On, Now, Next, Max, Bad }

    /// <param name="Coins">Shown below in place of words.</param>
    private readonly record struct Tile(string Value, TileState State, string? Under = null, int Coins = 0);

    /// <summary>
    /// LevelsHeight is the sum of TileHeight, UnderGap and UnderHeight, 30 + 5 + 13 = 48, and must
    /// change with them.
    /// </summary>
    private const float Pad = 8, NotchGap = 5, NotchSize = 9, Gap = 8, HeadGap = 6, TileHeight = 30, TileMost = 48, TileGap = 4, UnderGap = 5, UnderHeight = 13,
        ArrowWidth = 14, RemoveGap = 10, ButtonWidth = 88, MostWidth = 52, CoinSize = 11, LevelsHeight = 48, LineHeight = 17;

    private static readonly Color Fill = Color.Hex("#1F2020"), RaisedTileOff = Color.Hex("#454646"), TileOn = Color.Hex("#1D5C3F"),
        TileNext = Color.Hex("#2C3A52"), TileNextBright = Color.Hex("#3A4C6C");

    /// <summary>Where the notch can stand on a card.</summary>
    public static float NotchAt(float notchX, float width) => Math.Clamp(notchX, NotchSize, MathF.Max(NotchSize, width - NotchSize));

    /// <summary>Draws a trait's card into an empty node and returns its height.</summary>
    /// <param name="notchX">Below the middle of the badge that was tapped.</param>
    /// <param name="fresh">The trait has just been bought.</param>
    /// <param name="notchUnder">The card stands on its badge.</param>
    public static float BuildCard(Node root, Player player, PlayerAttribute attribute, string title, float width, float notchX, bool fresh, bool notchUnder = false)
    {
        float inner = width - 2 * Pad;
        var panel = Begin(root, Fill);
        float y = Head(panel, player, attribute, title, inner) + Gap;
        var tiles = TilesFor(attribute, player);
        // Without tiles the row takes no height, and Foot is told so, because the gap above it is
        // then already counted.
        if (tiles.Count > 0)
        {
            Levels(panel, tiles, y, inner, fresh);
            y += LevelsHeight;
        }
        return End(root, panel, width, Foot(panel, player, attribute, title, inner, y, tiles.Count > 0) + Pad, notchX, notchUnder);
    }

    /// <summary>An empty card with its notch; <see cref="End"/> gives it its size.</summary>
    private static Node Begin(Node root, Color fill)
    {
        root.Clear();
        // A square on its corner, made before the panel so that the panel covers its inner half
        // and a tip remains.
        new Node("notch", root) { Anchor = new(0, 1), Growth = new(NotchSize), Turn = 45 }.Add(new Image { Color = fill, TakesTaps = false });
        var panel = new Node("panel", root);
        panel.Add(new Image { Color = fill });
        return panel;
    }

    private static float End(Node root, Node panel, float width, float height, float notchX, bool notchUnder = false)
    {
        // With the notch on top the panel moves down by 5 to make room; with it below, the panel
        // starts at the top. The total height is the same.
        panel.PlaceFromCorner(0, notchUnder ? 0 : NotchGap, width, height);
        // On a card 250 wide, 2 becomes 9 and 248 becomes 241. On one narrower than 18, NotchAt
        // raises the upper bound to 9, as Math.Clamp throws when the bounds cross.
        root.Child("notch")!.Position = new(NotchAt(notchX, width), notchUnder ? -height : -NotchGap);
        root.Size = new(width, height + NotchGap);
        return height + NotchGap;
    }

    /// <summary>Name and situation, on one line if they fit; returns where they end.</summary>
    private static float Head(Node panel, Player? player, PlayerAttribute attribute, string title, float inner)
    {
        // Caution is asked first, so a trait that is also negative turns yellow and not red.
        Color colour = AttributeIcons.IsCaution(attribute) ? VornColor.ALERT_YELLOW : attribute.isNegativeAttribute() ? VornColor.TEXT_BAD : VornColor.TEXT_GOOD;
        var name = SuperOverDraw.Label("name", panel, title, 14, colour, Align.UpperLeft);
        var when = SuperOverDraw.Label("when", panel, AttributeIcons.WhenLine(attribute, player), 12, VornColor.TEXT_MUTED, Align.UpperLeft);
        float nameWidth = MathF.Min(name.TextWidth, inner);
        // With 234 of room and a name of 80, a situation of 140 fits (226) and one of 150 does not
        // (236). A name cut to the full room fails this test too, so it gets a line of its own.
        if (inner >= nameWidth + HeadGap + when.TextWidth)
        {
            name.Node.PlaceFromCorner(Pad, Pad, nameWidth + 1, LineHeight);
            when.Node.PlaceFromCorner(Pad + nameWidth + HeadGap, Pad + 2, inner - nameWidth - HeadGap + 1, LineHeight);
            return Pad + LineHeight;
        }
        // The situation may wrap here, so its height is measured; the name keeps one line.
        float lines = SuperOverDraw.Height(when, inner);
        name.Node.PlaceFromCorner(Pad, Pad, inner, LineHeight);
        when.Node.PlaceFromCorner(Pad, Pad + LineHeight, inner, lines);
        return Pad + LineHeight + lines;
    }

    /// <summary>What coins can do for the trait; returns where it ends.</summary>
    private static float Foot(Node panel, Player player, PlayerAttribute attribute, string title, float inner, float y, bool hasTiles)
    {
        // BuildCard has already added the gap below the head, so a new one is needed only after
        // tiles.
        float top = hasTiles ? y + Gap : y, right = inner + Pad;
        if (OfferFor(attribute, player) is { } offer)
        {
            // The offer's word also picks the action: anything but "Upgrade" removes. Changing the
            // word in OfferFor means changing it here.
            Action buy = offer == "Upgrade" ? () => Upgrade(player, attribute, title) : () => Remove(player, attribute, title);
            float height = SlabButton.Height(SlabButton.Size.Small);
            CoinButton(panel, offer, CostOf(attribute), buy).PlaceFromCorner(right - ButtonWidth, top, ButtonWidth, height);
            // This trait has no tiles to show what the coins buy, so words beside the button say
            // it.
            if (attribute is InjuryProneAttribute)
                SuperOverDraw.Label("buys", panel, "Remove: he is as fit as anyone", 10, VornColor.TEXT_MUTED, Align.MiddleLeft)
                    .Node.PlaceFromCorner(Pad, top, inner - ButtonWidth - HeadGap, height);
            return top + height;
        }
        // Nothing to add at the foot. Without tiles, the gap that BuildCard added after the head
        // is taken back.
        if (!Own(player) || !AttributeIcons.IsTopLevel(attribute)) return hasTiles ? y : y - Gap;
        SuperOverDraw.Label("max", panel, "Max level", 10, VornColor.GOLD, Align.MiddleRight).Node.PlaceFromCorner(right - MostWidth, top, MostWidth, UnderHeight);
        return top + UnderHeight;
    }

    private static Node CoinButton(Node panel, string word, int coins, Action action)
    {
        var button = SlabLayout.Create(panel, "buy", word, SlabButton.Size.Small, SlabLayout.Role.Go, action);
        SlabLayout.WithCoins(button, word, coins, SlabButton.Size.Small);
        return button.Node;
    }

    private static List<Tile> TilesFor(PlayerAttribute attribute, Player? player)
    {
        if (attribute is InjuryProneAttribute) return [];
        bool offered = OfferFor(attribute, player) != null;
        // Levels count from 0 but are shown from 1. At level 1 the tiles read "Level 1", "Now",
        // then the price or "Level 3", then "Level 4" and so on.
        int level = attribute.attributeLevel;
        string value = AttributeIcons.Signed(AttributeIcons.ValueAt(attribute, level));
        if (attribute.isUpgradableAttribute())
        {
            bool top = AttributeIcons.IsTopLevel(attribute);
            List<Tile> steps = [];
            for (int k = 0; k < AttributeIcons.Levels; k++)
            {
                // The top level is tested first, so there every tile is gold, not just the last.
                var state = top ? TileState.Max : k < level ? TileState.On : k == level ? TileState.Now : k == level + 1 ? TileState.Next : TileState.Off;
                bool priced = k == level + 1 && offered;
                steps.Add(new(AttributeIcons.Signed(AttributeIcons.ValueAt(attribute, k)), state,
                    priced ? null : k == level ? top ? "Max" : "Now" : $"Level {k + 1}", priced ? CostOf(attribute) : 0));
            }
            return steps;
        }
        // Two tiles, before and after: the present value and 0. The second carries the price while
        // removal is offered, and otherwise reads "Removed".
        if (attribute is NegativeAttributeRemovableModifier)
            return [new(value, TileState.Bad, "Now"), offered ? new("0", TileState.Next, null, CostOf(attribute)) : new("0", TileState.Off, "Removed")];
        return [new(value, attribute.isNegativeAttribute() ? TileState.Bad : TileState.Now, AttributeIcons.WhenTitle(attribute))];
    }

    private static void Levels(Node panel, List<Tile> tiles, float y, float inner, bool fresh, bool raised = false)
    {
        // Any list of two is drawn as before and after, with an arrow in a gap of 2 * 10 + 14 =
        // 34.
        bool pair = tiles.Count == 2;
        float gap = pair ? 2 * RemoveGap + ArrowWidth : TileGap;
        // Tiles shrink only when the row is full: in 234, four stay at 48, while five get (234 -
        // 16) / 5 = 43.6. The row is then centred.
        float size = tiles.Count < 3 ? TileMost : MathF.Min(TileMost, (inner - TileGap * (tiles.Count - 1)) / tiles.Count);
        float x = Pad + (inner - size * tiles.Count - gap * (tiles.Count - 1)) / 2;
        if (pair)
            new Node("arrow", panel).PlaceFromCorner(x + size + RemoveGap, y, ArrowWidth, TileHeight)
                .Add(new Image { Sprite = Prefabs.loadSprite("icons/arrow_next"), Color = Color.White.WithAlpha(.7f), KeepAspect = true, TakesTaps = false });
        foreach (var tile in tiles)
        {
            Draw(panel, tile, x, y, size, fresh, raised);
            x += size + gap;
        }
    }

    private static void Draw(Node panel, Tile tile, float x, float y, float size, bool fresh, bool raised)
    {
        bool celebrates = fresh && tile.State == TileState.Now && Stage.InPlay && !ReducedMotion.Enabled;
        if (celebrates)
        {
            // Made before the tile, so it lies behind and shows as it grows past the edges.
            var glow = SuperOverDraw.Fill("glow", panel, VornColor.TEXT_GOOD.color.WithAlpha(.6f), x, y, size, TileHeight);
            Tween.Scale(glow.Node, 1.4f, 1.2, .15);
            Tween.Fade(glow, 0, 1.2, .15);
        }
        var fill = SuperOverDraw.Fill("tile", panel, raised && tile.State == TileState.Off ? RaisedTileOff : ColourOf(tile.State), x, y, size, TileHeight);
        SuperOverDraw.Label("value", fill.Node, tile.Value, 14,
            tile.State == TileState.Off ? VornColor.TEXT_FAINT : tile.State == TileState.Max ? Palette.Ink : Color.White, Align.MiddleCentre).Node.Fill();
        if (celebrates)
        {
            // Set at once, because the tween waits .15 and the tile would otherwise stand at full
            // size first.
            fill.Node.Scale = new(.4f);
            Tween.Scale(fill.Node, 1, .5, .15).Ease(Ease.OutBack);
        }
        // The pulse repeats without end, so it runs only in play and not with reduced motion.
        if (tile.State == TileState.Next && Stage.InPlay && !ReducedMotion.Enabled)
            Tween.Colour(fill, TileNextBright, .7).Ease(Ease.InOutSine).Loops(-1, Loop.ThereAndBack);

        float under = y + TileHeight + UnderGap;
        // Zero coins means that the tile has words below; tiles with a price carry null there.
        if (tile.Coins == 0)
        {
            var words = SuperOverDraw.Label("under", panel, tile.Under, 10, VornColor.TEXT_MUTED, Align.MiddleCentre);
            words.Wrap = false;
            words.Node.PlaceFromCorner(x, under, size, UnderHeight);
            return;
        }
        var price = SuperOverDraw.Label("price", panel, tile.Coins.ToString(), 10, VornColor.TEXT_MUTED, Align.MiddleLeft);
        // Coin, a space of 3 and price are centred as one: on a tile of 48 with text 16 wide, the
        // coin starts at 9 and the price at 23.
        float width = price.TextWidth, left = x + (size - width - 3 - CoinSize) / 2;
        new Node("coin", panel).PlaceFromCorner(left, under + 2, CoinSize, CoinSize).Add(new Image { Sprite = Prefabs.loadSprite("icons/coins/coin"), KeepAspect = true, TakesTaps = false });
        price.Node.PlaceFromCorner(left + CoinSize + 3, under, width + 1, UnderHeight);
    }

    /// <summary>
    /// Off is the one state that falls through, so a new state without its own line would get the
    /// plain card colour.
    /// </summary>
    private static Color ColourOf(TileState state) => state switch
    {
        TileState.On => TileOn,
        TileState.Now => VornColor.BANNER_POSITIVE,
        TileState.Next => TileNext,
        TileState.Max => VornColor.GOLD,
        TileState.Bad => VornColor.BANNER_NEGATIVE,
        _ => Palette.Card,
    };
}
