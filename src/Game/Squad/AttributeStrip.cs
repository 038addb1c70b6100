using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The card of a trait, which a tap on its badge opens. One is open in the whole game at a time: pages that show
/// badges ask here which one it is, and draw it. How it looks stands in AttributeStrip.Card.cs.
/// </summary>
public static partial class AttributeStrip
{
    private static int keepThroughFrame = -1;

    /// <summary>Its trait has just been bought or upgraded, and nobody has drawn it yet.</summary>
    private static bool fresh;

    public static Player? OpenPlayer { get; private set; }

    public static PlayerAttribute? OpenAttribute { get; private set; }

    /// <summary>Raised before a card opens, for pages with cards of their own.</summary>
    public static event Action? CardOpened;

    /// <summary>Lets a change of page close the open card.</summary>
    public static void Listen() { Pages.Loaded -= PageChanged; Pages.Loaded += PageChanged; }

    private static void PageChanged(string page) { if (StageClock.Frame > keepThroughFrame) Close(); }

    /// <summary>This very trait of this player: his next one of the same name is another.</summary>
    public static bool IsOpen(Player player, PlayerAttribute? attribute) =>
        attribute != null && ReferenceEquals(attribute, OpenAttribute) && player == OpenPlayer;

    public static void Open(Player player, PlayerAttribute attribute)
    {
        CardOpened?.Invoke();
        (OpenPlayer, OpenAttribute, fresh) = (player, attribute, false);
    }

    public static void Close() => (OpenPlayer, OpenAttribute, fresh) = (null, null, false);

    /// <summary>True once after a purchase: that drawing celebrates.</summary>
    public static bool TakeFresh(Player player, PlayerAttribute attribute)
    {
        bool taken = fresh && IsOpen(player, attribute);
        if (taken) fresh = false;
        return taken;
    }

    /// <summary>His traits are the player's to upgrade.</summary>
    public static bool Own(Player? player) => player is { isRetired: false } && player.isUserTeamPlayer();

    public static void Remove(Node? strip)
    {
        if (strip == null) return;
        strip.On = false;
        strip.Destroy();
    }

    // ---- buying -------------------------------------------------------------------------------------------

    public static void Upgrade(Player player, PlayerAttribute attribute, string title)
    {
        int level = attribute.attributeLevel;
        PurchaseWithCoinsOverlay.load($"Upgrade {title}?", AttributeIcons.UpgradeLine(attribute), "Upgrade", attribute.getUpgradeCostInCoins(), $"attribute_upgrade_{level}", () =>
        {
            if (attribute.attributeLevel == level) attribute.attributeLevel++;
            Open(player, attribute);
            fresh = true;
            // The page may be opened anew to show the change.
            keepThroughFrame = StageClock.Frame + 3;
            PlayerStateRefresh.afterChange(player);
            ToastOverlay.loadToast($"{title} is now level {attribute.attributeLevel + 1}");
        }, stillWanted: () => attribute.attributeLevel == level);
    }

    public static void Remove(Player player, PlayerAttribute attribute, string title)
    {
        bool Has() => player.currentSkill.attributes.Exists(trait => ReferenceEquals(trait, attribute));
        PurchaseWithCoinsOverlay.load($"Remove {title}?", AttributeIcons.RemovalLine(attribute), "Remove", CostOf(attribute), "attribute_removed", () =>
        {
            player.currentSkill.attributes.RemoveAll(trait => ReferenceEquals(trait, attribute));
            Close();
            PlayerStateRefresh.afterChange(player);
            ToastOverlay.loadToast(title + " removed");
        }, stillWanted: Has);
    }

    /// <summary>What coins can do for a trait of the player's own man.</summary>
    public static string? OfferFor(PlayerAttribute? attribute, bool own) =>
        attribute == null || !own ? null
        : attribute.isUpgradableAttribute() && !attribute.isFullyUpgraded() ? "Upgrade"
        : attribute is NegativeAttributeRemovableModifier ? "Remove"
        : null;

    private static int CostOf(PlayerAttribute attribute) =>
        attribute is NegativeAttributeRemovableModifier weakness ? weakness.getCoinCost() : attribute.getUpgradeCostInCoins();
}

/// <summary>Draws a card anew whenever the room for it changes.</summary>
public sealed class AttributeStripLayout : Component
{
    private Func<float> width = null!;
    private Func<float, float> build = null!;
    private Action<float>? resized;
    private float builtWidth = -1, height;

    /// <param name="build">Draws at a width and returns the height.</param>
    /// <param name="resized">Told of each new height.</param>
    /// <param name="fallbackWidth">For a page that has no width yet.</param>
    public void Init(Func<float> width, Func<float, float> build, Action<float>? resized, float fallbackWidth)
    {
        (this.width, this.build, this.resized) = (width, build, resized);
        Draw(width() is > 0 and var room ? room : fallbackWidth);
    }

    protected override void LateStep()
    {
        if (width() is > 0 and var room && MathF.Abs(room - builtWidth) > .5f) Draw(room);
    }

    private void Draw(float at)
    {
        builtWidth = at;
        float now = build(at);
        if (MathF.Abs(now - height) < .01f) return;
        height = now;
        resized?.Invoke(now);
    }
}
