/*
 * Shows a player's status and attribute badges in centred rows under his nameplate and pushes the
 * page's tabs and panels down to fit. Show builds the block and Fill lays out its badges, again
 * after a tap. AttributeStrip holds which badge is open, so Tapped changes that first and then
 * refills the block. Unfold builds the open badge's card and passes the total height to
 * PlayerViewBadgesLayout.Place. That component slides tabs and panels over several steps and clips
 * the card at the tabs' edge.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The badges under a player's nameplate on his own page. A tapped one unfolds its card, and the tabs make room.</summary>
public static class PlayerViewBadges
{
    public const float Gap = 4, RowGap = 5, TabsGap = 8, HelpSize = 20, MaxWidth = 320, ScreenMargin = 12;
    private const int MostInRow = 8;
    private const string BlockName = "attribute_badges", StripName = "attribute_strip", FoldingName = "attribute_strip_folding",
        HelpText = "Each badge makes him better or worse at one moment of a match. The ring shows its level: upgrade the good ones with coins, up to 5, or pay to remove a weakness.";
    private const float Badge = AttributeBadge.CardSize, Step = Badge + AttributeBadge.Gap;

    /// <summary>
    /// A node that has no width yet gets MaxWidth. A width of 300 gives 276; one of 360 gives 320,
    /// because 336 is over the limit.
    /// </summary>
    public static float Width(Node inside) => inside.Width > 0 ? MathF.Min(inside.Width - 2 * ScreenMargin, MaxWidth) : MaxWidth;

    /// <summary>Weaknesses first.</summary>
    public static List<PlayerAttribute> BadgeAttributes(Player player) =>
        [.. (player.currentSkill.attributes ?? []).Where(AttributeIcons.IsBadge).OrderByDescending(trait => trait.isNegativeAttribute())];

    /// <summary>
    /// Status banners come first, then the attributes. Other banner configs are dropped, so an
    /// entry here that is no status is a BannerPlayerAttributesConfig, and the casts further down
    /// rely on that.
    /// </summary>
    public static List<BannerConfig> Badges(Player player) =>
        [.. BannersPrefab.getConfigsToInitialise(player).Where(config => config.isStatus()), .. BadgeAttributes(player).Select(trait => new BannerPlayerAttributesConfig(player, trait))];

    /// <param name="nameLine">The lowest line of the nameplate.</param>
    /// <param name="tabs">Moves down with all that hangs below it.</param>
    public static void Show(Node nameLine, Node tabs, Node panels, Player player)
    {
        var parent = nameLine.Parent!;
        // One layout stays on the parent through repeated calls, because it remembers where the
        // tabs stood before they were first moved.
        var layout = parent.FindOrAdd<PlayerViewBadgesLayout>();
        layout.Init(nameLine, tabs, panels);
        foreach (var old in parent.Children.Where(child => child.name == BlockName).ToArray()) old.Destroy();
        if (Badges(player).Count == 0) { layout.Place(0, false, null, null); return; }
        var block = new Node(BlockName, parent) { AnchorMin = nameLine.AnchorMin, AnchorMax = nameLine.AnchorMax, Pivot = new(.5f, 1) };
        block.Size = new(Width(parent), 0);
        block.Position = new(nameLine.X, nameLine.Y - nameLine.Height - Gap);
        Fill(block, player, layout, unfold: false);
    }

    private static void Fill(Node block, Player player, PlayerViewBadgesLayout layout, bool unfold)
    {
        var configs = Badges(player);
        Node? leaving = null;
        // A card folds away gradually only after a tap that leaves no badge open. When another
        // badge opens instead, the old card is destroyed with the rest and the new one unfolds.
        if (unfold && layout.Moves && !configs.Exists(config => IsOpen(player, config)) && block.Child(StripName) is { } folding)
        {
            // The new name keeps a further tap from taking this card for the current one. Its
            // layout is switched off because its height callback would call Place with it as the
            // open card.
            leaving = folding;
            folding.name = FoldingName;
            folding.Get<AttributeStripLayout>()!.Enabled = false;
            var group = folding.FindOrAdd<FadeGroup>();
            (group.TakesTaps, group.Interactable) = (false, false);
        }
        foreach (var child in block.Children.Where(child => child != leaving).ToArray()) child.Destroy();

        float width = block.Width, notch = 0, height = 0;
        // Room for the help button is set aside in each row, so it still fits behind a full last
        // one. At least 1 per row keeps the loop moving: with 10 badges and 8 per row, rows start
        // at 0 and 8 and hold 8 and 2.
        int perRow = Math.Clamp((int)((width - HelpSize) / Step), 1, MostInRow);
        BannerConfig? open = null;
        for (int start = 0; start < configs.Count; start += perRow)
        {
            int count = Math.Min(perRow, configs.Count - start);
            bool last = start + count == configs.Count;
            // Centres the row, counting the help button in the last one. The division start /
            // perRow is between integers and gives the row's index.
            float left = (width - (count * Step - AttributeBadge.Gap + (last ? AttributeBadge.Gap + HelpSize : 0))) / 2, top = start / perRow * (Badge + RowGap);
            for (int i = 0; i < count; i++, left += Step)
            {
                var config = configs[start + i];
                void tapped() => Tapped(block, player, layout, config);
                var badge = config.isStatus() ? AttributeBadge.CreateStatus(block, config, Badge, tapped, ring: Palette.Page, owner: player)
                    : AttributeBadge.Create(block, ((BannerPlayerAttributesConfig)config).attribute, Badge, tapped);
                badge.Node.Place(left, top, Badge, Badge);
                if (IsOpen(player, config)) (open, notch) = (config, left + Badge / 2);
            }
            // The loop has already moved left one Step past the last badge, so the button lands
            // one gap behind it.
            if (last) HelpButton.CreateAt(block, left + HelpSize / 2, top + Badge / 2, () => CoachSpeechOverlay.Explain("Badges", HelpText), "help");
            height = top + Badge;
        }
        block.Height = height;
        if (open == null) { layout.Place(height, unfold, null, leaving); return; }
        Unfold(block, player, layout, open, notch, height, unfold);
    }

    private static void Unfold(Node block, Player player, PlayerViewBadgesLayout layout, BannerConfig config, float notch, float badges, bool unfold)
    {
        var card = AttributeStrip.Root(block, 0, badges + RowGap);
        var trait = config.isStatus() ? null : ((BannerPlayerAttributesConfig)config).attribute;
        bool fresh = trait != null && AttributeStrip.TakeFresh(player, trait);
        // The build and height callbacks can run again, for instance at a new width. Clearing
        // fresh and unfold after the first run keeps the card from being shown as new, or sliding
        // open, a second time.
        card.Add<AttributeStripLayout>().Init(() => block.Width, width =>
        {
            float height = trait == null ? AttributeStrip.BuildStatusCard(card, config, AttributeStrip.Own(player), width, notch)
                : AttributeStrip.BuildCard(card, player, trait, config.getTitle(), width, notch, fresh);
            fresh = false;
            return height;
        }, height =>
        {
            block.Height = badges + RowGap + height;
            layout.Place(block.Height, unfold, card, null);
            unfold = false;
        }, block.Width);
    }

    private static bool IsOpen(Player player, BannerConfig config) =>
        config.isStatus() ? AttributeStrip.IsOpen(player, config) : AttributeStrip.IsOpen(player, ((BannerPlayerAttributesConfig)config).attribute);

    private static void Tapped(Node block, Player player, PlayerViewBadgesLayout layout, BannerConfig config)
    {
        if (IsOpen(player, config)) AttributeStrip.Close();
        else if (config.isStatus()) AttributeStrip.Open(player, config);
        else AttributeStrip.Open(player, ((BannerPlayerAttributesConfig)config).attribute);
        Fill(block, player, layout, unfold: true);
    }
}

/// <summary>Moves a page's tabs and panels below a block of badges, and clips the card that unfolds from behind them.</summary>
public sealed class PlayerViewBadgesLayout : Component
{
    public const float UnfoldTime = .25f;
    private const float NotchReach = 9;

    private Node tabs = null!, panels = null!;
    private Node? open, leaving;
    /// <summary>
    /// Base positions are those before any shift. The progress in unfolded runs from 0 to 1, and 1
    /// means at rest.
    /// </summary>
    private float tabsBase, panelsBase, room, from, unfolded = 1;
    private bool recorded;

    /// <summary>How far down they belong, and how far down they are.</summary>
    public float Shift { get; private set; }

    public float Shown { get; private set; }

    /// <summary>Unset follows the player's wish for less motion.</summary>
    public bool? Motion;

    public bool Moves => Motion ?? !ReducedMotion.Enabled;

    public void Init(Node nameLine, Node tabs, Node panels)
    {
        (this.tabs, this.panels) = (tabs, panels);
        // Recorded once only, since later calls find the tabs already shifted. The room is
        // measured anew because the lowest nameplate line can change.
        if (!recorded) (tabsBase, panelsBase, recorded) = (tabs.Y, panels.OffsetMax.Y, true);
        room = nameLine.Y - nameLine.Height - tabsBase;
    }

    public void Place(float height, bool unfold, Node? open, Node? leaving)
    {
        this.open = open;
        if (this.leaving != leaving) this.leaving?.Destroy();
        this.leaving = leaving;
        Shift = MathF.Max(0, (height > 0 ? height + PlayerViewBadges.Gap : 0) + PlayerViewBadges.TabsGap - room);
        // Starts from Shown, so a tap in mid-slide carries on from the present place. Differences
        // up to half a unit are applied at once.
        if (unfold && Moves && MathF.Abs(Shift - Shown) > .5f) (from, unfolded) = (Shown, 0);
        else (Shown, unfolded) = (Shift, 1);
        Apply();
    }

    protected override void LateStep()
    {
        if (unfolded >= 1) return;
        unfolded = MathF.Min(1, unfolded + (float)StageClock.RealDelta / UnfoldTime);
        // Fast at first, then slowing: halfway through the time, 1 - .5³ = .875 of the distance is
        // covered.
        Shown = from + (Shift - from) * (1 - MathF.Pow(1 - unfolded, 3));
        Apply();
    }

    private void Apply()
    {
        tabs.Y = tabsBase - Shown;
        panels.OffsetMax = new(panels.OffsetMax.X, panelsBase - Shown);
        // A folding card has to last until the tabs have come to rest over its place.
        if (unfolded >= 1) { leaving?.Destroy(); leaving = null; }
        Clip(open);
        Clip(leaving);
    }

    private void Clip(Node? card)
    {
        // Fill may have destroyed the card before Place hands over the next one.
        if (card is not { Exists: true }) return;
        float limit = tabs.PointIn(Node, new(0, tabs.Rect.Top)).Y + PlayerViewBadges.TabsGap, bottom = card.PointIn(Node, card.Rect.Min).Y;
        // The part of the card below the limit is cut off, at most all of it with its notch. Once
        // the tabs have made full room, the cut is 0 or less and the clip is switched off.
        float cut = MathF.Min(limit - bottom, card.Height + NotchReach);
        if (cut > .5f)
        {
            var clip = card.FindOrAdd<RectClip>();
            (clip.Enabled, clip.Padding) = (true, new(-NotchReach, cut, -NotchReach, -NotchReach));
        }
        else if (card.Get<RectClip>() is { } clip) clip.Enabled = false;
    }
}
