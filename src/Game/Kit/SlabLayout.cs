/*
 * Turns the tilt button prefab into coloured slabs whose width follows their text, and places them
 * in pairs or beside level cells. Create sets text, font and colour first and measures last,
 * because WidthFor reads the text width of the labels. WithCoins replaces the label of an existing
 * button and only returns a width, which the caller applies or hands to FitPair as goWidth. On a
 * separate path, FootSlabs picks out flat bars at the foot of tiles by shape and colour and gives
 * them a SlabButton component.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Makes slab buttons by size and role, and lays them out alone or in pairs.</summary>
public static class SlabLayout
{
    public enum Role { Go = 0, Danger = 1, Back = 2 }

    public const float PairGap = 12, LevelInset = 3.5f, LevelGap = 10, LevelSlabAbove = 2;
    public const string UpgradeWords = "Upgrade", TryAgainWords = "Try again";

    public static readonly Color Go = Palette.Action, Danger = Palette.Danger, Back = Palette.Quiet, BackLabel = Color.Grey(226);

    /// <summary>
    /// Goes by the face colour alone, compared exactly; a button without an image is no slab.
    /// </summary>
    public static bool IsSlab(Button button) => button.Node.Get<Image>()?.Color is { } face && (face == Go || face == Back || face == Danger);

    public static Color ColorOf(Role role) => role switch { Role.Danger => Palette.Danger, Role.Back => Palette.Quiet, _ => Palette.Action };

    public static Button Create(Node parent, string name, string text, SlabButton.Size size, Role role, Action? action)
    {
        var node = Prefabs.load(Prefabs.TILT_BUTTON, parent);
        node.name = name;
        var button = node.Get<Button>()!;
        // The prefab's button may bring listeners along; after this only the given action answers
        // a tap, or none when it is null.
        button.Click.RemoveListeners();
        if (action != null) button.OnClick(action);
        if (node.Find<Label>(withOff: true) is { } label) { label.Text = text; label.Size = SlabButton.FontSize(size); label.Bold = false; }
        Paint(button, role);
        node.Size = new(WidthFor(button, size), SlabButton.Height(size));
        return button;
    }

    /// <summary>
    /// Labels that are switched off are coloured too, so they match when they are shown later. A
    /// null button is let pass.
    /// </summary>
    public static void Paint(Button? button, Role role)
    {
        if (button == null) return;
        if (role == Role.Danger) Decides.Mark(button);
        if (button.Node.Get<Image>() is { } face) face.Color = ColorOf(role);
        foreach (var label in button.Node.FindAll<Label>(withOff: true)) label.Color = role == Role.Back ? BackLabel : Color.White;
    }

    /// <summary>
    /// Both sides together, so it is added once to the text width.
    /// </summary>
    private static float SideMargin(SlabButton.Size size) => size switch { SlabButton.Size.Small => 24, SlabButton.Size.Large => 32, _ => 28 };

    /// <summary>
    /// The widest label decides, even one that is switched off, but never below the minimum: a
    /// regular slab with 100.2 of text needs 101 + 28 = 129, while 60 of text stays at 116.
    /// </summary>
    public static float WidthFor(Button button, SlabButton.Size size) =>
        button.Node.FindAll<Label>(withOff: true).Aggregate(SlabButton.MinWidth(size), (most, label) => MathF.Max(most, MathF.Ceiling(label.TextWidth) + SideMargin(size)));

    /// <summary>
    /// Changes the font only; measure with WidthFor afterwards, as the text widths change with it.
    /// </summary>
    public static void SizeLabels(Button? button, SlabButton.Size size)
    {
        if (button != null) foreach (var label in button.Node.FindAll<Label>(withOff: true)) label.Size = SlabButton.FontSize(size);
    }

    /// <summary>Word, coin and price in place of the label; returns the width that the slab needs.</summary>
    public static float WithCoins(Button button, string word, string coins, SlabButton.Size size)
    {
        ByHandOnly.Mark(button);
        int font = SlabButton.FontSize(size);
        // Looked up before the new labels are added, since a later search could find one of those
        // instead.
        var label = button.Node.Find<Label>(withOff: true);
        var face = new Node("face", button.Node).Fill();
        // Takes over the old label's upper and lower offsets, so the row stands at the same height
        // on the slab, but uses its full width.
        if (label != null) { face.OffsetMin = new(0, label.Node.OffsetMin.Y); face.OffsetMax = new(0, label.Node.OffsetMax.Y); }
        face.Add(new RowGroup { Spacing = 4, Align = Align.MiddleCentre });
        var color = label?.Color ?? Color.White;
        var first = CoinLabel("word", face, word, font, color);
        YouthAcademyUIFactory.Icon("coin", face, "icons/coins/coin", font);
        var price = CoinLabel("price", face, coins, font, color);
        // The old label is only switched off, and WidthFor still counts it. That method also
        // measures labels singly, not as a row, so use the width returned here.
        if (label != null) label.Node.On = false;
        // Margin, word, gap, coin as wide as the font size, gap and price: at regular size a word
        // of 50 and a price of 20 give 28 + 50 + 4 + 13 + 4 + 20 = 119.
        return MathF.Max(SlabButton.MinWidth(size), SideMargin(size) + MathF.Ceiling(first.TextWidth) + 4 + font + 4 + MathF.Ceiling(price.TextWidth));
    }

    public static float WithCoins(Button button, string word, int coins, SlabButton.Size size) => WithCoins(button, word, coins.ToString(), size);

    public static Label CoinLabel(string name, Node parent, string value, int size, Color color)
    {
        var label = new Node(name, parent).Write(value, size, color, Align.MiddleCentre);
        // Lets the value carry tags, such as those that Price puts around a sum that is out of
        // reach.
        label.Markup = true;
        return label;
    }

    /// <summary>A price on anything that is pressed: it turns red while the purse doesn't reach. For labels that read tags.</summary>
    public static string Price(string words, long price, long purse) => purse < price ? Red(words) : words;

    /// <summary>Red can't be read on a coloured button, nor on a chosen tile: there it stands on a dark pill.</summary>
    public static string Red(string words) => Markup.On(Palette.Popup, Markup.Colored(words, VornColor.TEXT_BAD));

    /// <summary>The same for a label that is there.</summary>
    public static void Redden(Label label) => (label.Text, label.Markup) = (Red(label.Text), true);

    /// <summary>One width for both, side by side about their common centre.</summary>
    public static void FitPair(Button? back, Button? go, float room = 0, float goWidth = 0)
    {
        if (back == null || go == null) return;
        // A goWidth above 0 replaces the measured width, for a button whose face is a row of
        // coins.
        float w = MathF.Max(WidthFor(back, SlabButton.Size.Regular), goWidth > 0 ? goWidth : WidthFor(go, SlabButton.Size.Regular));
        // The room wins over text and minimum width: with 240 each gets (240 - 12) / 2 = 114, less
        // than the regular 116.
        if (room > 0) w = MathF.Min(w, (room - PairGap) / 2);
        // Read before either button is moved, so the pair stays about the point where it stood.
        float centre = (back.Node.X + go.Node.X) / 2;
        back.Node.Width = go.Node.Width = w;
        back.Node.X = centre - (w + PairGap) / 2;
        go.Node.X = centre + (w + PairGap) / 2;
    }

    public static Button TryAgain(Node parent, Action action) => Create(parent, "try_again", TryAgainWords, SlabButton.Size.Regular, Role.Back, action);

    /// <summary>
    /// What the cells may take beside a small slab of least width: of 200 there remain 200 - 7 - 10
    /// - 80 = 103.
    /// </summary>
    public static float LevelCellsWidth(float widget) => widget - 2 * LevelInset - LevelGap - SlabButton.MinWidth(SlabButton.Size.Small);

    public static Button LevelUpgrade(Node parent, string name, float left, float widget, float cellsTop, Action action)
    {
        var slab = Create(parent, name, UpgradeWords, SlabButton.Size.Small, Role.Go, action);
        slab.Node.Anchor = slab.Node.Pivot = new(0, 1);
        // Measured back from the right edge, so a wider slab grows to the left. With left 0,
        // widget 200 and width 80 it starts at 116.5, which is 10 after cells that begin at 3.5
        // and are 103 wide.
        slab.Node.Position = new(left + widget - LevelInset - slab.Node.Width, -(cellsTop - LevelSlabAbove));
        return slab;
    }

    /// <summary>Turns the flat foot bars of tiles into slabs; returns how many.</summary>
    public static int FootSlabs(Node? root)
    {
        if (root == null) return 0;
        // The whole list is made before the first bar is changed, so the search doesn't run over
        // nodes that are being altered.
        var bars = root.FindAll<Image>(withOff: true).Where(IsFootBar).ToArray();
        foreach (var bar in bars) FootSlab(bar);
        return bars.Length;
    }

    public static SlabButton? FootSlab(Image? bar)
    {
        if (bar == null) return null;
        // Calling this again on the same bar reuses its component.
        var slab = bar.Node.FindOrAdd<SlabButton>();
        slab.restingSprite = Faces.Resting;
        slab.sunkSprite = Faces.Sunk;
        slab.sinksWithTile = true;
        bar.Sprite = slab.restingSprite;
        bar.Form = ImageForm.NineSlice;
        // With the aspect kept, SlabButton.DrawnHeight could come out lower than the bar, and the
        // lip is reckoned from it.
        bar.KeepAspect = false;
        // Inside a tile the state is left to the tile; a bar without one is set raised here.
        if (bar.Node.Above<SButton>() is { } tile) tile.ForgetPress(); else slab.Show(false);
        return slab;
    }

    public static bool IsFootBar(Image? image)
    {
        if (image == null || image.Node.Get<Button>() != null) return false;
        // Stretched along the lower edge of its parent and anchored nowhere else.
        if (image.Node.AnchorMin != Vector2.Zero || image.Node.AnchorMax != new Vector2(1, 0)) return false;
        // The nearest button above must be an SButton that already has a height, so tiles need
        // their size first. On a tile 60 high a bar of 30 passes and one of 31 doesn't.
        return image.Node.Above<Button>() is SButton { Node.Height: > 0 } tile && image.Node.Height <= tile.Node.Height / 2
            && image.Color.ToHexRGBA() == Palette.Action.ToHexRGBA();
    }

    /// <summary>The two pictures of a slab: corners stay, the lip keeps its share of the height.</summary>
    internal static class Faces
    {
        public static Sprite? Resting => Sliced("sprites/button");
        public static Sprite? Sunk => Sliced("sprites/button_pressed");

        private static Sprite? Sliced(string path)
        {
            var sprite = Prefabs.loadSprite(path);
            // Without a lower border SlabButton.Lip falls back on its share of the height: 30 x 6
            // / 61, about 2.95.
            if (sprite != null) sprite.Border = new(14, 0, 14, 0);
            return sprite;
        }
    }
}
