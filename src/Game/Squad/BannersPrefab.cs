using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// All that is worth knowing about a player, as rows of badges under his card. A tapped badge unfolds its card below
/// them; one is open in the whole game at a time, and it opens again when its page is drawn anew.
/// </summary>
public sealed class BannersPrefab : Component
{
    public const int BadgesPerRow = 5;
    public const float BannerRowStep = 19, BadgeRowStep = 35;
    private const float StripFallbackWidth = 230, StripGap = 5, CardMargin = 8, Badge = AttributeBadge.CardSize;

    /// <summary>Whose card is open.</summary>
    private static BannersPrefab? openHost;

    public List<BannerConfig> configs = [];
    public readonly List<Button> badgeButtons = [];
    public Player? player;

    /// <summary>The card greys a player who is gone.</summary>
    public bool fadesCard;

    private const float UnfoldSeconds = .2f, NotchReach = 9;

    private Node? stripHost, strip, folding;
    private Action? relayout;

    /// <summary>Without what unfolds.</summary>
    private float badgesExtent;

    /// <summary>A card that was asked for by a tap is seen whole: its list scrolls along.</summary>
    private bool follows;

    /// <summary>The room that the open card takes, now and when it has unfolded.</summary>
    private float stripExtent, stripTarget, stripFrom, unfolded = 1;

    static BannersPrefab() => Leftovers.Forget += () => openHost = null;

    /// <summary>The height that the rows and an open card take.</summary>
    public float rowsExtent => badgesExtent + stripExtent;

    public bool hasRows => rowsExtent > 0;

    public float extentBeyondFirstRow => MathF.Max(0, rowsExtent - BannerRowStep);

    /// <summary>Names the card that grows by what unfolds in it; without one a badge explains itself in a popup.</summary>
    public void HostStrips(Node card, Action relayout) => (stripHost, this.relayout) = (card, relayout);

    protected override void Destroyed() { if (openHost == this) openHost = null; }

    // ---- what there is to show ----------------------------------------------------------------------------------

    public static List<BannerConfig> getPlayerUniqueConfigs(Player player)
    {
        var shown = new List<BannerConfig>();
        if (player.unavailableTimeLeft > 0) shown.Add(new BannerUnavailableConfig(player.unavailableTimeLeft));
        if (player.isRetired || player.currentContract is { } contract && (contract.isPlanningToRetireAtEndOfContract || contract.isPlanningToRetireIfNotOfferedNewContractSoon))
            shown.Add(new BannerRetiringConfig(player));
        if (player.injuryStatus.isCurrentlyInjured) shown.Add(new BannerInjuredConfig(player));
        if (player.team is { } club && club.standInKeeper == player && club.isStandInKeeping()) shown.Add(new BannerStandInKeeperConfig());
        if (SeasonContract.PromiseOf(player) != SeasonContract.NoPromise) shown.Add(new BannerPromiseConfig(player));
        return shown;
    }

    /// <summary>Of another club's player only his traits are known.</summary>
    public static List<BannerConfig> getConfigsToInitialise(Player player)
    {
        var shown = player.isUserTeamPlayer() ? getPlayerUniqueConfigs(player) : [];
        foreach (var trait in (player.currentSkill.attributes ?? []).OrderByDescending(trait => trait.isNegativeAttribute()))
            shown.Add(trait is UnhappyAttribute ? new BannerUnhappyConfig(player, Game.beforeTheBreak(player.unhappinessTimeLeft)) : new BannerPlayerAttributesConfig(player, trait));
        return shown;
    }

    public void Initialize(Player player)
    {
        Node.Clear();
        (strip, folding, badgesExtent, this.player) = (null, null, 0, player);
        Rest(0);
        badgeButtons.Clear();
        configs = getConfigsToInitialise(player);
        bool faded = fadesCard && RosterItemUserTeam.Fades(player);
        if (faded && player.isRetired) configs.RemoveAll(config => config is BannerRetiringConfig);

        foreach (var config in configs.Where(config => !IsBadge(config)))
        {
            var banner = BannersRowPrefab.Create(Node).InitialiseSingle(config);
            banner.Node.PlaceFromCorner(0, badgesExtent, banner.Node.Width, BannerRowStep - StripGap);
            badgesExtent += BannerRowStep;
        }
        (BannerConfig Config, float Notch)? open = null;
        int place = 0;
        Node? row = null;
        foreach (var config in configs.Where(IsBadge).OrderByDescending(config => config.isStatus()))
        {
            if (place % BadgesPerRow == 0)
            {
                row = new Node("attribute_badges", Node).PlaceFromCorner(0, badgesExtent, BadgesPerRow * (Badge + AttributeBadge.Gap) - AttributeBadge.Gap, Badge);
                badgesExtent += BadgeRowStep;
            }
            float left = place++ % BadgesPerRow * (Badge + AttributeBadge.Gap), notch = left + Badge / 2;
            void tapped() => Tapped(config, notch);
            var badge = config.isStatus() ? AttributeBadge.CreateStatus(row!, config, Badge, tapped, owner: player)
                : AttributeBadge.Create(row!, ((BannerPlayerAttributesConfig)config).attribute, Badge, tapped);
            badge.Node.Place(left, 0, Badge, Badge);
            if (faded && !config.isStatus()) badge.Fade();
            badgeButtons.Add(badge.Node.Get<Button>()!);
            if (IsOpen(config)) open = (config, notch);
        }
        if (open is { } shown && stripHost != null) OpenStrip(shown.Config, shown.Notch, unfolds: false);
    }

    private static bool IsBadge(BannerConfig config) => config.isStatus() || config is BannerPlayerAttributesConfig { attribute: var trait } && AttributeIcons.IsBadge(trait);

    private bool IsOpen(BannerConfig config) => config.isStatus() ? AttributeStrip.IsOpen(player, config)
        : config is BannerPlayerAttributesConfig { player: { } owner, attribute: var trait } && AttributeStrip.IsOpen(owner, trait);

    // ---- the card of a badge ------------------------------------------------------------------------------------

    /// <summary>Opens a trait's card as a tap on its badge would; false when it has none here.</summary>
    public bool OpenStrip(PlayerAttribute? attribute)
    {
        int place = configs.Where(IsBadge).OrderByDescending(config => config.isStatus()).ToList()
            .FindIndex(config => !config.isStatus() && config is BannerPlayerAttributesConfig { attribute: var trait } && ReferenceEquals(trait, attribute));
        if (stripHost == null || attribute == null || place < 0) return false;
        if (strip == null || !AttributeStrip.IsOpen(player!, attribute)) badgeButtons[place].Click.Invoke();
        return strip != null;
    }

    public static void CloseOpenStrip()
    {
        AttributeStrip.Close();
        openHost?.CloseStrip();
    }

    /// <summary>While a swap waits, badges are no more than pictures.</summary>
    public void setFixesInteractable(bool on)
    {
        if (!on && strip != null) CloseOpenStrip();
        foreach (var button in badgeButtons)
        {
            button.Interactable = on;
            if (button.Node.Get<Image>() is { } area) area.TakesTaps = on;
        }
    }

    private void Tapped(BannerConfig config, float notch)
    {
        if (stripHost == null) { config.onClickCallback(); return; }
        bool opens = strip == null || !IsOpen(config);
        if (openHost != this) openHost?.CloseStrip();
        if (!opens)
        {
            AttributeStrip.Close();
            CloseStrip();
            return;
        }
        // Another card takes the place of the one that is open.
        AttributeStrip.Remove(strip);
        if (config.isStatus()) AttributeStrip.Open(player!, config);
        else AttributeStrip.Open(player!, ((BannerPlayerAttributesConfig)config).attribute);
        OpenStrip(config, notch, unfolds: true);
    }

    private void OpenStrip(BannerConfig config, float notch, bool unfolds)
    {
        follows = unfolds;
        var card = strip = AttributeStrip.Root(Node, 0, badgesExtent);
        openHost = this;
        // It spans the whole host, in which the badges stand indented.
        var span = new Node("span", card).PlaceFromCorner(0, 0, 0, 0);
        bool fresh = !config.isStatus() && AttributeStrip.TakeFresh(player!, ((BannerPlayerAttributesConfig)config).attribute);
        card.Add<AttributeStripLayout>().Init(StripWidth, width =>
        {
            float reach = StripReach(), height = config.isStatus() ? AttributeStrip.BuildStatusCard(span, config, AttributeStrip.Own(player), width, reach + notch)
                : AttributeStrip.BuildCard(span, player!, ((BannerPlayerAttributesConfig)config).attribute, config.getTitle(), width, reach + notch, fresh);
            fresh = false;
            span.X = -reach;
            card.Size = new(MathF.Max(0, width - reach), height);
            return height;
        }, height =>
        {
            if (strip != card) return;
            if (unfolds) Unfold(height + StripGap); else Rest(height + StripGap);
            unfolds = false;
        }, StripFallbackWidth, StripReach);
    }

    private void CloseStrip()
    {
        if (openHost == this) openHost = null;
        if (strip == null) return;
        folding?.Destroy();
        (folding, strip) = (strip, null);
        folding.Get<AttributeStripLayout>()!.Enabled = false;
        folding.FindOrAdd<FadeGroup>().TakesTaps = false;
        Unfold(0);
    }

    // ---- the row grows with the card, which stays behind the row's edge -------------------------------------------

    private void Unfold(float to)
    {
        if (ReducedMotion.Enabled) { Rest(to); return; }
        (stripFrom, stripTarget, unfolded) = (stripExtent, to, 0);
        Take(stripExtent);
    }

    private void Rest(float extent)
    {
        (stripTarget, unfolded) = (extent, 1);
        Take(extent);
    }

    private void Take(float extent)
    {
        stripExtent = extent;
        if (unfolded >= 1) { folding?.Destroy(); folding = null; }
        if ((strip ?? folding) is { } card)
        {
            var clip = card.FindOrAdd<RectClip>();
            clip.Enabled = unfolded < 1;
            clip.Padding = new(-StripReach() - NotchReach, MathF.Max(0, card.Height - MathF.Max(0, extent - StripGap)), -NotchReach, -NotchReach);
        }
        relayout?.Invoke();
        if (follows && strip != null && stripHost!.Above<ScrollView>() is { } list)
        {
            Layout.Settle(list.Content);
            list.Offset += list.Missing(stripHost!);
        }
    }

    protected override void LateStep()
    {
        if (unfolded >= 1) { follows = false; return; }
        unfolded = MathF.Min(1, unfolded + (float)StageClock.RealDelta / UnfoldSeconds);
        Take(stripFrom + (stripTarget - stripFrom) * (1 - MathF.Pow(1 - unfolded, 3)));
    }

    private float StripWidth() => stripHost == null ? 0 : MathF.Max(0, stripHost.Width - 2 * CardMargin);

    private float StripReach() => stripHost == null ? 0
        : MathF.Max(0, Node.PointIn(stripHost, new Vector2(Node.Rect.x, Node.Rect.Top)).X - stripHost.Rect.x - CardMargin);
}
