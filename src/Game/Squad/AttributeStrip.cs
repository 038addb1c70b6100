using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The card of a trait, which a tap on its badge opens. One is open on a page at a time: whatever shows badges asks
/// here which one it is, and draws it. It is still open when the player comes back from another page. How it looks stands in AttributeStrip.Card.cs.
/// </summary>
public static partial class AttributeStrip
{
    public const string Landing = "landing";

    private sealed class Card
    {
        public Player? player;
        public PlayerAttribute? attribute;

        /// <summary>The key of a status, in place of a trait.</summary>
        public string? status;

        /// <summary>The page's moment that opened it, for the books on what is bought.</summary>
        public string? from;

        /// <summary>Its trait has just been bought or upgraded, and nobody has drawn it yet.</summary>
        public bool fresh;
    }

    private static Card open => Scene.Kept(static () => new Card());

    /// <summary>Raised before a card opens, for pages with cards of their own.</summary>
    public static event Action? CardOpened;

    /// <summary>This very trait of this player: his next one of the same name is another.</summary>
    public static bool IsOpen(Player player, PlayerAttribute? attribute) =>
        attribute != null && ReferenceEquals(attribute, open.attribute) && player == open.player;

    public static bool IsOpen(Player? player, BannerConfig? status) =>
        status != null && open.status != null && open.status == status.getStatusKey() && player == open.player;

    public static void Open(Player player, PlayerAttribute attribute) => Open(player, attribute, null);

    public static void Open(Player player, BannerConfig status) => Open(player, null, status.getStatusKey());

    private static void Open(Player player, PlayerAttribute? attribute, string? status)
    {
        CardOpened?.Invoke();
        Set(player, attribute, status, null, fresh: false);
    }

    private static void Set(Player? player, PlayerAttribute? attribute, string? status, string? from, bool fresh)
    {
        var card = open;
        (card.player, card.attribute, card.status, card.from, card.fresh) = (player, attribute, status, from, fresh);
    }

    public static void OpenedOnLanding() => open.from = Landing;

    public static void Close() => Set(null, null, null, null, fresh: false);

    /// <summary>True once after a purchase: that drawing celebrates.</summary>
    public static bool TakeFresh(Player player, PlayerAttribute attribute)
    {
        bool taken = open.fresh && IsOpen(player, attribute);
        if (taken) open.fresh = false;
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
        string? from = IsOpen(player, attribute) ? open.from : null;
        BannersInfoOverlay.upgrade(player, attribute, title, () =>
        {
            CardOpened?.Invoke();
            Set(player, attribute, null, from, fresh: true);
        }, from);
    }

    public static void Remove(Player player, PlayerAttribute attribute, string title) => BannersInfoOverlay.remove(player, attribute, title, Close);

    /// <summary>What coins can do for a trait of the player's own man. Nothing once he has played his last: he would take it with him.</summary>
    public static string? OfferFor(PlayerAttribute? attribute, Player? player) =>
        attribute == null || !Own(player) || player!.hasPlayedHisLast() ? null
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
