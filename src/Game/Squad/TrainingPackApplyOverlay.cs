using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The band at a list of players that shows what one of them will be given. A trait unfolds its card.</summary>
public sealed class TrainingPackApplyOverlay : ProjectBaseBehavior, IConditionalAndroidBackBlocker
{
    private const float Height = 50, StripSide = 8, StripDrop = 2, StripFoot = 8;

    private BannerSinglePrefab? bannerSingle;
    private Node list = null!;
    private Node? strip;
    private float listTop, listFoot;

    /// <summary>Somebody has to be picked: there is no way back, and the band takes its place below the list.</summary>
    public bool blocksAndroidBack { get; private set; }

    public static TrainingPackApplyOverlay DockOver(Node list, TrainingItem pack, bool blocks)
    {
        var band = new Node("training_pack_apply", list.Parent!);
        band.MoveAfter(list);
        band.Add(new Image { Color = Palette.Chosen });
        var overlay = band.Add(new TrainingPackApplyOverlay { list = list, listTop = -list.OffsetMax.Y, listFoot = list.OffsetMin.Y, blocksAndroidBack = blocks });
        overlay.Resize(Height);
        overlay.Show(pack);
        return overlay;
    }

    private void Show(TrainingItem pack)
    {
        var kind = SuperOverDraw.Label("pack_type", Node, pack.getPackType(), 12, VornColor.TEXT_MUTED, Align.MiddleRight);
        kind.Wrap = false;
        LiveChipCard.FromRight(kind.Node, 12, 0, MathF.Ceiling(kind.TextWidth) + 1, Height);
        if (pack is PlayerAttributeTrainingItem { attribute: { } trait })
        {
            bannerSingle = BannerSinglePrefab.Create(Node, tappable: true);
            bannerSingle.Initialize(BannerPlayerAttributesConfig.getEmptyPlayerAtttributesConfig(trait));
            bannerSingle.onTap = ToggleStrip;
            Layout.Settle(bannerSingle.Node);
            bannerSingle.Node.PlaceFromCorner(12, (Height - bannerSingle.Node.Height) / 2, bannerSingle.Node.Width, bannerSingle.Node.Height);
            kind.Node.On = bannerSingle.Node.Width + kind.Node.Width + 36 <= Node.Width;
            return;
        }
        string title = pack.getTitle();
        // The other end of the band says what is extended.
        if (pack is ContractExtensionTrainingItem) title = title[(title.IndexOf('\n') + 1)..];
        LiveChipCard.Span(SuperOverDraw.Name("title", Node, title, 14, Color.White, Align.MiddleLeft).Node, 12, kind.Node.Width + 24, 0, Height);
    }

    protected override void SwitchedOn() => AttributeStrip.CardOpened += CloseStrip;

    protected override void SwitchedOff() => AttributeStrip.CardOpened -= CloseStrip;

    public void ToggleStrip()
    {
        if (bannerSingle?.stripAttribute is not { } trait) return;
        if (strip != null) { CloseStrip(); return; }
        BannersPrefab.CloseOpenStrip();
        strip = AttributeStrip.Root(Node, StripSide, Height - StripDrop);
        float width = Node.Width - 2 * StripSide;
        strip.Width = width;
        Resize(Height - StripDrop + AttributeStrip.BuildOffered(strip, trait, width, bannerSingle.badgeMiddleIn(strip), AttributeStrip.ThisPack) + StripFoot);
    }

    public void CloseStrip()
    {
        if (strip == null) return;
        AttributeStrip.Remove(strip);
        strip = null;
        Resize(Height);
    }

    /// <summary>Gives the list its room back.</summary>
    public void Undock()
    {
        list.OffsetMax = new(list.OffsetMax.X, -listTop);
        list.OffsetMin = new(list.OffsetMin.X, listFoot);
        Node.Destroy();
    }

    private void Resize(float height)
    {
        if (blocksAndroidBack)
        {
            Node.FootBand(0, height);
            list.OffsetMin = new(list.OffsetMin.X, height);
            return;
        }
        LiveChipCard.Span(Node, 0, 0, listTop, height);
        list.OffsetMax = new(list.OffsetMax.X, -listTop - height);
    }
}
