/*
 * Turns names, numbers and game objects into ready nodes for screens: text, fills, discs, crests,
 * faces and rating gauges. The usual path is that Rect makes an empty node under the parent, Place
 * gives it a box, and Add hangs the graphic on it, so what comes back is already in the tree.
 * Richer pieces build on plainer ones: RangeGauge starts from Gauge, and the Avatar overloads
 * narrow down to the one that takes a kit colour. These helpers keep nothing between calls, so
 * calling one twice makes two nodes.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Builds popups and pages by placing things: x and y run from the parent's top left corner, y down.</summary>
public static partial class SuperOverDraw
{
    public static readonly Color PanelFill = Palette.Popup.WithAlpha(245 / 255f), Dim = new(.2794f, .2774f, .2774f, .759f), Page = Palette.Page, Card = Palette.Card,
        Lip = Color.Bytes(27, 28, 28), Chosen = Palette.Chosen, SwapBlue = Palette.Action, AttributeGreen = Color.Bytes(23, 154, 94), GaugeDisc = Palette.Track;

    public static readonly Color Won = VornColor.TEXT_GOOD.color, Lost = VornColor.TEXT_BAD.color, Gold = VornColor.GOLD.color, Muted = VornColor.TEXT_MUTED.color;

    public static Node Rect(string name, Node? parent) => new(name, parent);

    public static Node Place(Node node, float x, float y, float w, float h) => node.Place(x, y, w, h);

    /// <summary>
    /// Fill fits the node to its parent, but a scale left from before would still make it look
    /// larger or smaller than that, so the scale goes back to 1.
    /// </summary>
    public static Node Stretch(Node node) { node.Fill(); node.Scale = new(1); return node; }

    /// <summary>
    /// A null value becomes an empty text, so callers can pass optional words straight through. The
    /// label leaves taps alone, so words on a button do not take the button's tap.
    /// </summary>
    public static Label Label(string name, Node parent, string? value, int size, Color color, Align align) =>
        Rect(name, parent).Add(new Label { Text = value ?? "", Size = size, Color = color, Align = align, Wrap = true, TakesTaps = false });

    /// <summary>What somebody says in a bubble: no word stands alone in its last line.</summary>
    public static Label Speech(string name, Node parent, string? words, Color color, float lineSpacing = 1.1f)
    {
        var label = Label(name, parent, words, 12, color, Align.UpperLeft);
        (label.LineSpacing, label.Even) = (lineSpacing, true);
        return label;
    }

    /// <summary>A label that shrinks to fit its box, as long as it can be read.</summary>
    public static Label Name(string name, Node parent, string? value, int size, Color color, Align align) => OneLine(Label(name, parent, value, size, color, align));

    /// <summary>
    /// Changes the given label and returns the same one. Its size at this moment becomes the upper
    /// end of the fitting, so set Size before the call: a label of 14 may shrink from 14 down to
    /// TextSize.Label.
    /// </summary>
    public static Label OneLine(Label label)
    {
        (label.CutBelow, label.BestFit) = (true, true);
        (label.SmallestSize, label.LargestSize) = (TextSize.Label, label.Size);
        return label;
    }

    /// <summary>The whole height that a label needs at a width.</summary>
    public static float Height(TextGraphic text, float width) => MathF.Ceiling(MathF.Max(text.HeightAt(width), text.Size + 2));

    public static Image Fill(string name, Node parent, Color color, float x, float y, float w, float h) =>
        Place(Rect(name, parent), x, y, w, h).Add(new Image { Color = color, TakesTaps = false });

    /// <summary>A disc about a middle.</summary>
    public static SmoothDiscGraphic Disc(string name, Node parent, float x, float y, float size, Color color) =>
        Place(Rect(name, parent), x - size / 2, y - size / 2, size, size).Add(new SmoothDiscGraphic { Color = color });

    public static Image Crest(string name, Node parent, Team team, float x, float y, float size, bool onColour = false) =>
        Place(Rect(name, parent), x, y, size, size).Add(new Image { Sprite = onColour ? team.spriteOnColour : team.sprite, KeepAspect = true, TakesTaps = false });

    public static Node Avatar(string name, Node parent, Player player, Team? team, float x, float y, float size, AvatarMood mood) =>
        Avatar(name, parent, player, team, x, y, size, AvatarLook.Of(mood));

    /// <summary>
    /// A player without a team wears the unassigned jersey colour.
    /// </summary>
    public static Node Avatar(string name, Node parent, Player player, Team? team, float x, float y, float size, AvatarLook look) =>
        Avatar(name, parent, player, team == null ? VornColor.JERSEY_UNASSIGNED : ClubColours.Shown(team), x, y, size, look);

    /// <summary>A player's face in a square that clips it.</summary>
    public static Node Avatar(string name, Node parent, Player player, VornColor? kit, float x, float y, float size, AvatarLook look)
    {
        var square = Place(Rect(name, parent), x, y, size, size);
        square.Add<RectClip>();
        // Without a profile there is no face to build, but the caller still gets the square in its
        // place, so a layout around it holds.
        if (player.profile == null) return square;
        var portrait = PortraitTemplate.Build(grounded: true);
        portrait.SetParent(square, keepPlace: false);
        // Filling is relative to the parent, so the portrait has to be under the square first.
        portrait.Fill();
        portrait.Get<CustomAvatarPrefab>()!.Initialise(player.profile.getCustomAvatar(), kit ?? VornColor.JERSEY_UNASSIGNED, player.age, look.WithInjury(player.injuryStatus));
        return square;
    }

    public static Node Swap(Node parent, float x, float y)
    {
        // Disc takes x and y as the middle. The icon is then centred by hand: (16 - 9) / 2 = 3.5
        // from the disc's corner.
        var disc = Disc("swap", parent, x, y, 16, Palette.Action).Node;
        Place(Rect("icon", disc), 3.5f, 3.5f, 9, 9).Add(new Image { Sprite = Prefabs.loadSprite("icons/swap_icon"), KeepAspect = true, TakesTaps = false });
        return disc;
    }

    public static Node Gauge(string name, Node parent, int rating, float x, float y, float size)
    {
        var square = Place(Rect(name, parent), x, y, size, size);
        var gauge = RatingGauge.Attach(square);
        gauge.SetFillColor(VornColor.RatingColour(rating));
        gauge.SetValue(rating);
        gauge.number.Text = rating.ToString();
        return square;
    }

    /// <summary>A rating that is known only as a band.</summary>
    public static Node RangeGauge(string name, Node parent, int low, int high, float x, float y, float size)
    {
        // Gauge first draws a rating of 0; the colour, value and number it sets are all replaced
        // below, so those calls must follow it.
        var square = Gauge(name, parent, 0, x, y, size);
        var gauge = square.Get<RatingGauge>()!;
        // The colour is that of the band's middle. Dividing by 2f keeps the half: 60 to 71 gives
        // 65.5.
        gauge.SetFillColor(VornColor.RatingColour((low + high) / 2f));
        gauge.SetRange(low, high);
        gauge.number.Text = "?";
        return square;
    }

    public static Node Slab(Node parent, string name, string text, SlabButton.Size size, SlabLayout.Role role, Action? action) =>
        SlabLayout.Create(parent, name, text, size, role, action).Node;
}
