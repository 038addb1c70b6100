/*
 * Builds round badges from nested nodes: an optional level ring, a coloured disc with its icon,
 * slashes for a weakness and a tap area. The builders start with Root, which fixes the size and
 * adds the component, and then Disc; CreatePack and Named get there through Create. AttributeIcons
 * decides a trait's colour, icon, ring and slash, so this code holds only the geometry.
 * AttributeRing keeps the lit count given to Show and draws from it in Fill.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The disc by which a trait is known wherever a player is shown, with a ring for its level and a slash for a weakness.</summary>
public sealed partial class AttributeBadge : Component
{
    /// <summary>
    /// The shares are of the badge's size, except IconOfDisc, which is of the disc. A ringed badge
    /// of 30 has a disc of 22.8 and an icon of about 16.9.
    /// </summary>
    public const float CardSize = 30, PageSize = 36, Gap = 6, DiscWithRing = .76f, DiscWithoutRing = .88f, IconOfDisc = .74f,
        SlashLength = .72f, SlashBand = .15f, SlashLine = .065f, TapHeight = 44, FadedAlpha = .4f;

    public PlayerAttribute? attribute;

    public static AttributeBadge Create(Node parent, PlayerAttribute? attribute, float size, Action? onTap = null)
    {
        var badge = Root("attribute_badge", parent, size);
        badge.attribute = attribute;
        bool ring = AttributeIcons.HasRing(attribute);
        // HasRing is false for null, so the trait can be read here. Stored levels start at 0,
        // hence the one added: a new trait lights one segment.
        if (ring)
            Centred("level_ring", badge.Node, size).Add<AttributeRing>().Show(attribute!.attributeLevel + 1, AttributeIcons.IsTopLevel(attribute));
        var fill = AttributeIcons.DiscColour(attribute);
        // The ring covers the outer .08 of the size, from radius .42 to .5. The smaller disc ends
        // at .38, which leaves a gap of .04 between them.
        var disc = Disc(badge.Node, size * (ring ? DiscWithRing : DiscWithoutRing), fill, AttributeIcons.Icon(attribute));
        if (AttributeIcons.IsStruck(attribute))
        {
            // The band cuts the icon on both sides of the line.
            Slash("slash_band", disc, size, SlashBand, fill);
            Slash("slash_line", disc, size, SlashLine, Color.White);
        }
        if (onTap != null) badge.TapArea(disc, size, onTap);
        return badge;
    }

    /// <summary>Always reacts to a press, so that no tap falls through a pack's picture.</summary>
    public static AttributeBadge CreatePack(Node parent, PlayerAttribute? attribute, float size, Action? onTap = null) =>
        Create(parent, attribute, size, onTap ?? (() => { }));

    public static AttributeBadge CreateIcon(Node parent, string iconName, Color discColour, float size)
    {
        var badge = Root("icon_badge", parent, size);
        Disc(badge.Node, size * DiscWithoutRing, discColour, AttributeIcons.Picture(iconName));
        return badge;
    }

    /// <summary>A badge with the trait's title beside it.</summary>
    public static Node Named(Node parent, PlayerAttribute attribute, Color textColour, float size, int fontSize, Action? onTap = null)
    {
        var row = new Node("attribute_named_badge", parent);
        row.Add(new RowGroup { Spacing = 8, Align = Align.MiddleLeft });
        row.Add(new Fitter { Width = true });
        Create(row, attribute, size, onTap);
        new Node("name", row).Write(BannerPlayerAttributesConfig.Title(attribute), fontSize, textColour);
        return row;
    }

    /// <summary>
    /// Replaces the reach set by TapArea, whose Image it needs; a badge built without onTap has
    /// none and stays as it is. TapReach takes its sides in another order than this method.
    /// </summary>
    public void Reach(float left, float right, float up, float down) { if (Node.Get<Image>() is { } area) area.TapReach = new(left, down, right, up); }

    public void Fade()
    {
        Greyed.Set(Node, true, 1);
        // The group is reused if there is one, so fading twice doesn't fade further.
        Node.FindOrAdd<FadeGroup>().Opacity = FadedAlpha;
    }

    private static AttributeBadge Root(string name, Node parent, float size)
    {
        var node = Centred(name, parent, size);
        // Least and preferred size are the same, so a row such as the one in Named has no smaller
        // size to give the badge.
        node.Add(new LayoutItem { LeastWidth = size, LeastHeight = size, PreferredWidth = size, PreferredHeight = size });
        return node.Add<AttributeBadge>();
    }

    private static Node Centred(string name, Node parent, float size) => new(name, parent) { Growth = new(size) };

    /// <summary>
    /// The pictures take no taps; presses are left to the clear image that TapArea puts on the
    /// badge itself.
    /// </summary>
    private static Node Disc(Node badge, float size, Color colour, Sprite? icon, Color? ink = null)
    {
        var disc = Centred("disc", badge, size);
        disc.Add(new Image { Sprite = Prefabs.loadSprite("sprites/circle"), Color = colour, TakesTaps = false });
        Centred("icon", disc, size * IconOfDisc).Add(new Image { Sprite = icon, Color = ink ?? Color.White, KeepAspect = true, TakesTaps = false });
        return disc;
    }

    private static void Slash(string name, Node disc, float size, float thickness, Color colour) =>
        new Node(name, disc) { Growth = new(size * SlashLength, size * thickness), Turn = -45 }.Add(new Image { Color = colour, TakesTaps = false });

    private void TapArea(Node disc, float size, Action onTap)
    {
        // Small badges are made up to TapHeight: one of 30 gets 7 above and 7 below. From 44
        // upwards nothing is added. The 3 at each side is half of Gap, so neighbours that far
        // apart meet without overlapping.
        float above = MathF.Max(0, (TapHeight - size) / 2);
        Node.Add(new Image { Color = Color.Clear, TapReach = new(3, above, 3, above) });
        // The button tints the disc, since the image that takes the press is clear.
        var button = Node.Add(new SButton { Target = disc.Get<Graphic>() });
        // Copied before two entries are changed, so the new colours go into this button's own
        // list.
        button.Tints = [.. button.Tints];
        (button.Tints[(int)ButtonState.Pressed], button.Tints[(int)ButtonState.Disabled]) = (Color.Hex("#E0E0E0"), Color.White);
        button.OnClick(onTap);
    }
}

/// <summary>Five segments around a badge, lit up to the trait's level.</summary>
public sealed class AttributeRing : ShapeGraphic
{
    /// <summary>
    /// Fill reckons with 72 degrees a segment, which is 360 / 5; a change here needs one there.
    /// </summary>
    public const int Segments = 5;
    public const float GapDegrees = 14, Thickness = .08f;

    private int lit;
    private bool topLevel;

    /// <summary>
    /// Fill reads these fields only when it draws, so a change must be followed by Redraw.
    /// </summary>
    public void Show(int litSegments, bool isTopLevel) { (lit, topLevel) = (Math.Clamp(litSegments, 0, Segments), isTopLevel); Redraw(); }

    protected override void Fill(Sketch sketch, Rect rect)
    {
        float size = MathF.Min(rect.width, rect.height);
        if (size <= 0) return;
        Color on = topLevel ? VornColor.ATTRIBUTE_RING_MAX : VornColor.ATTRIBUTE_RING_LIT, off = VornColor.ATTRIBUTE_RING_UNLIT;
        // Each segment gives up half the gap at both ends. The first runs from 83 to 25 degrees,
        // the second from 11 to -47. With three lit, segments 0 to 2 get the lit colour.
        for (int i = 0; i < Segments; i++)
            sketch.Sector(rect.Centre, size / 2, size / 2 - Thickness * size, 90 - (i * 72 + GapDegrees / 2), -(72 - GapDegrees), i < lit ? on : off);
    }
}
