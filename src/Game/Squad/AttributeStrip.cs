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

    /// <summary>The key of the status whose card is open.</summary>
    public static string? OpenStatus { get; private set; }

    public const string Landing = "landing";

    /// <summary>The page's moment that opened the card, for the books on what is bought.</summary>
    public static string? OpenFrom { get; private set; }

    /// <summary>Raised before a card opens, for pages with cards of their own.</summary>
    public static event Action? CardOpened;

    /// <summary>Lets a change of page close the open card, before the new page could draw it.</summary>
    public static void Listen() { Pages.Building -= PageChanged; Pages.Building += PageChanged; }

    private static void PageChanged(string page) { if (StageClock.Frame > keepThroughFrame) Close(); }

    /// <summary>This very trait of this player: his next one of the same name is another.</summary>
    public static bool IsOpen(Player player, PlayerAttribute? attribute) =>
        attribute != null && ReferenceEquals(attribute, OpenAttribute) && player == OpenPlayer;

    public static bool IsOpen(Player? player, BannerConfig? status) =>
        status != null && OpenStatus != null && OpenStatus == status.getStatusKey() && player == OpenPlayer;

    public static void Open(Player player, PlayerAttribute attribute) => Open(player, attribute, null);

    public static void Open(Player player, BannerConfig status) => Open(player, null, status.getStatusKey());

    private static void Open(Player player, PlayerAttribute? attribute, string? status)
    {
        CardOpened?.Invoke();
        (OpenPlayer, OpenAttribute, OpenStatus, OpenFrom, fresh) = (player, attribute, status, null, false);
    }

    public static void OpenedOnLanding() => OpenFrom = Landing;

    public static void Close() => (OpenPlayer, OpenAttribute, OpenStatus, OpenFrom, fresh) = (null, null, null, null, false);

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
        string? from = IsOpen(player, attribute) ? OpenFrom : null;
        BannersInfoOverlay.upgrade(player, attribute, title, () =>
        {
            Open(player, attribute);
            (OpenFrom, fresh) = (from, true);
            // The page may be opened anew to show the change.
            keepThroughFrame = StageClock.Frame + 3;
        }, from);
    }

    public static void Remove(Player player, PlayerAttribute attribute, string title) => BannersInfoOverlay.remove(player, attribute, title, Close);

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
    private Func<float>? reach;
    private Func<float, float> build = null!;
    private Action<float>? resized;
    private float builtWidth = -1, builtReach;

    public float Height { get; private set; }

    /// <param name="build">Draws at a width and returns the height.</param>
    /// <param name="resized">Told of each new height.</param>
    /// <param name="fallbackWidth">For a page that has no width yet.</param>
    /// <param name="reach">Another measure that the card is drawn by.</param>
    public void Init(Func<float> width, Func<float, float> build, Action<float>? resized, float fallbackWidth, Func<float>? reach = null)
    {
        (this.width, this.build, this.resized, this.reach) = (width, build, resized, reach);
        Draw(width() is > 0 and var room ? room : fallbackWidth);
    }

    protected override void LateStep()
    {
        if (width() is > 0 and var room && (MathF.Abs(room - builtWidth) > .5f || MathF.Abs(reachNow - builtReach) > .5f)) Draw(room);
    }

    private float reachNow => reach?.Invoke() ?? 0;

    private void Draw(float at)
    {
        (builtWidth, builtReach) = (at, reachNow);
        float now = build(at);
        if (MathF.Abs(now - Height) < .01f) return;
        Height = now;
        resized?.Invoke(now);
    }
}
