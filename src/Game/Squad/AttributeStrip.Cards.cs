using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// The cards that aren't about a trait that somebody has.
public static partial class AttributeStrip
{
    public const string ThisPack = "This pack", HeGets = "He gets";
    private const string CaptainIcon = "armband";
    private const float StatusButtonWidth = 80, StatusGap = 10, StatusLineGap = 2, StatusLeast = 30, SourceBadge = 20, SourceGap = 6, SourceLineGap = 6;

    /// <summary>The place of a card that hangs in no list: below its parent's top, from the left.</summary>
    public static Node Root(Node parent, float x, float y) => new("attribute_strip", parent) { Anchor = new(0, 1), Pivot = new(0, 1), Position = new(x, -y) };

    /// <summary>The card of a trait on offer.</summary>
    /// <param name="word">Stands under its level.</param>
    /// <param name="raised">Lies on a darker popup.</param>
    public static float BuildOffered(Node root, PlayerAttribute attribute, float width, float notchX, string word, bool raised = false)
    {
        float inner = width - 2 * Pad;
        var panel = Begin(root, raised ? Palette.Card : Fill);
        float y = Head(panel, null, attribute, BannerPlayerAttributesConfig.Title(attribute), inner);
        var tiles = TilesOffered(attribute, word);
        if (tiles.Count > 0)
        {
            Levels(panel, tiles, y + Gap, inner, false, raised);
            y += Gap + LevelsHeight;
        }
        return End(root, panel, width, y + Pad, notchX);
    }

    private static List<Tile> TilesOffered(PlayerAttribute attribute, string word)
    {
        if (!attribute.isUpgradableAttribute()) return TilesFor(attribute, null);
        int level = attribute.attributeLevel;
        return [.. Enumerable.Range(0, AttributeIcons.Levels).Select(k => new Tile(AttributeIcons.Signed(AttributeIcons.ValueAt(attribute, k)),
            k < level ? TileState.On : k == level ? TileState.Now : TileState.Off, k == level ? word : $"Level {k + 1}"))];
    }

    /// <summary>What befell him, and what mends it.</summary>
    public static float BuildStatusCard(Node root, BannerConfig status, bool own, float width, float notchX)
    {
        float inner = width - 2 * Pad, buttonHeight = SlabButton.Height(SlabButton.Size.Small);
        var panel = Begin(root, Fill);
        string? word = own ? status.getFixWord() : null;
        int coins = word == null ? 0 : status.getFixCoins();
        float button = coins > 0 ? ButtonWidth : StatusButtonWidth, column = word == null ? inner : inner - button - StatusGap;

        Color colour = status.isStatusGold() && !status.isStatusShining() ? VornColor.GOLD : status.getColor().Equals(VornColor.BANNER_POSITIVE) ? VornColor.TEXT_GOOD : VornColor.TEXT_BAD;
        var name = SuperOverDraw.Label("name", panel, status.getTitle(), 14, colour, Align.UpperLeft);
        var line = SuperOverDraw.Label("line", panel, status.getStatusLine(), 12, VornColor.TEXT_MUTED, Align.UpperLeft);
        float nameHeight = SuperOverDraw.Height(name, column), lineHeight = SuperOverDraw.Height(line, column), words = nameHeight + StatusLineGap + lineHeight;
        float height = MathF.Max(MathF.Max(words, word == null ? 0 : buttonHeight), StatusLeast), top = Pad + (height - words) / 2;
        name.Node.PlaceFromCorner(Pad, top, column, nameHeight);
        line.Node.PlaceFromCorner(Pad, top + nameHeight + StatusLineGap, column, lineHeight);
        if (word != null)
            (coins > 0 ? CoinButton(panel, word, coins, status.onFix) : SuperOverDraw.Slab(panel, "fix", word, SlabButton.Size.Small, SlabLayout.Role.Go, status.onFix))
                .PlaceFromCorner(inner + Pad - button, Pad + (height - buttonHeight) / 2, button, buttonHeight);
        return End(root, panel, width, height + 2 * Pad, notchX);
    }

    /// <summary>Where the change of a skill comes from.</summary>
    public static float BuildSources(Node root, List<SkillSources.Source> sources, float width, float notchX)
    {
        var panel = Begin(root, Fill);
        float y = Pad, room = width - 2 * Pad - SourceBadge - SourceGap;
        foreach (var source in sources)
        {
            if (y > Pad) y += SourceLineGap;
            Color good = source.value > 0 ? VornColor.TEXT_GOOD : VornColor.TEXT_BAD;
            var line = SuperOverDraw.Label("source", panel,
                $"{Markup.Colored(source.name, Color.White)} · {Markup.Colored(AttributeIcons.Signed(source.value), good)} {source.when}", 12, VornColor.TEXT_MUTED, Align.MiddleLeft);
            line.Markup = true;
            float height = MathF.Max(SuperOverDraw.Height(line, room), SourceBadge);
            line.Node.PlaceFromCorner(Pad + SourceBadge + SourceGap, y, room, height);
            BadgeOf(panel, source).Node.PlaceFromCorner(Pad, y + (height - SourceBadge) / 2, SourceBadge, SourceBadge);
            y += height;
        }
        return End(root, panel, width, y + Pad, notchX);
    }

    private static AttributeBadge BadgeOf(Node panel, SkillSources.Source source)
    {
        if (!source.captain && AttributeIcons.IsBadge(source.attribute)) return AttributeBadge.Create(panel, source.attribute, SourceBadge);
        string icon = source.captain ? CaptainIcon : new BannerPlayerAttributesConfig(source.attribute).getStatusIcon() ?? AttributeIcons.Fallback;
        return AttributeBadge.CreateIcon(panel, icon, source.value > 0 ? VornColor.BANNER_POSITIVE : VornColor.BANNER_NEGATIVE, SourceBadge);
    }
}
