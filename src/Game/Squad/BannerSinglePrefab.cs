using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>One fact about a player as a coloured bar with its title, or as its badge with the title beside it.</summary>
public sealed class BannerSinglePrefab : Component
{
    public const float NamedBadgeSize = 30;
    private const float BarHeight = 14, BarPad = 6, Spacing = 8, EndPad = 2;

    public Image image = null!;
    public Label text = null!;
    public BannerConfig? config;
    public BannersLevel? bannersLevel;

    /// <summary>In place of what the fact itself does when it is tapped.</summary>
    public Action? onTap;

    public static BannerSinglePrefab Create(Node parent, bool tappable = false)
    {
        var node = new Node("banner", parent);
        var banner = new BannerSinglePrefab { image = node.Add(new Image { TakesTaps = tappable }) };
        node.Add(new RowGroup { Padding = new(BarPad, 0, BarPad, 0), Spacing = Spacing, Align = Align.MiddleLeft });
        node.Add(new Fitter { Width = true, Height = false });
        node.Height = BarHeight;
        banner.text = new Node("title", node).Write("", 10, Color.White);
        banner.bannersLevel = BannersLevel.Create(node);
        if (tappable) node.Add<SButton>().Click.Bind(banner, nameof(onClick));
        return node.Add(banner);
    }

    public void Initialize(BannerConfig config)
    {
        this.config = config;
        text.Text = config.getTitle();
        image.Color = config.getColor();
        var trait = (config as BannerPlayerAttributesConfig)?.attribute;
        if (bannersLevel != null)
        {
            bool upgrades = trait?.isUpgradableAttribute() == true;
            bannersLevel.Node.On = upgrades;
            if (upgrades) bannersLevel.Initialise(trait!.attributeLevel);
        }
        if (AttributeIcons.IsBadge(trait)) TurnIntoBadge(() => AttributeBadge.Create(Node, trait, NamedBadgeSize));
        else if (config.isStatus()) TurnIntoBadge(() => AttributeBadge.CreateStatus(Node, config, NamedBadgeSize, pip: false));
    }

    private void TurnIntoBadge(Func<AttributeBadge> make)
    {
        if (Badge != null) return;
        image.Color = Color.Clear;
        if (bannersLevel != null) bannersLevel.Node.On = false;
        make().Node.MoveFirst();
        Node.Get<RowGroup>()!.Padding = new(0, 0, EndPad, 0);
        if (text.Size <= 12) text.Size = 14;
        Node.Height = NamedBadgeSize;
    }

    private Node? Badge => Node.Child("attribute_badge") ?? Node.Child("status_badge");

    /// <summary>The trait whose card a tap could open.</summary>
    public PlayerAttribute? stripAttribute => config is BannerPlayerAttributesConfig { attribute: var trait } && AttributeIcons.IsBadge(trait) ? trait : null;

    /// <summary>Where the middle of its badge lies in a card, from the card's left edge.</summary>
    public float badgeMiddleIn(Node strip)
    {
        var badge = Badge ?? Node;
        return badge.PointIn(strip, badge.Rect.Centre).X - strip.Rect.x;
    }

    public void onClick() { if (onTap != null) onTap(); else config?.onClickCallback(); }
}

/// <summary>A single fact as a row of a list.</summary>
public sealed class BannersRowPrefab : Component
{
    public BannerSinglePrefab bannerOne = null!;

    public static BannersRowPrefab Create(Node parent, bool tappable = false)
    {
        var node = new Node("banners_row", parent);
        return node.Add(new BannersRowPrefab { bannerOne = BannerSinglePrefab.Create(node, tappable) });
    }

    public BannersRowPrefab InitialiseSingle(BannerConfig config)
    {
        bannerOne.Initialize(config);
        Layout.Settle(bannerOne.Node);
        var size = bannerOne.Node.Size;
        bannerOne.Node.PlaceFromCorner(0, 0, size.X, size.Y);
        Node.Size = size;
        return this;
    }
}

/// <summary>A trait's level as five small lights.</summary>
public sealed class BannersLevel : Component
{
    private const float Pip = 4, Gap = 2;

    public List<Image> levels = [];

    public static BannersLevel Create(Node parent)
    {
        var node = new Node("levels", parent);
        node.Add(new RowGroup { Spacing = Gap, Align = Align.MiddleCentre });
        var lights = new BannersLevel();
        for (int i = 0; i < AttributeIcons.Levels; i++)
        {
            var pip = new Node("pip", node);
            pip.Add(new LayoutItem { PreferredWidth = Pip, PreferredHeight = Pip });
            lights.levels.Add(pip.Add(new Image { TakesTaps = false }));
        }
        return node.Add(lights);
    }

    public void Initialise(int level)
    {
        for (int i = 0; i < levels.Count; i++) levels[i].Color = i <= level ? VornColor.BANNERS_LEVEL_HIGHLIGHTED : VornColor.BANNERS_LEVEL_GRAY;
    }
}
