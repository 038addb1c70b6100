using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

/// <summary>A sponsor slot as a row of a list: its deal, or the way to its offers.</summary>
public sealed class SponsorPrefab : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/sponsors/sponsor";

    private const float Width = PopupWidth.Widest, Height = 102, Logo = 48, Side = 10;

    private Node sponsorNotSignedGO = null!, sponsorSignedGO = null!;
    private Image sponsorLogo = null!;
    private SponsorDetailsPrefab sponsorDetailsPrefab = null!;
    private SponsorSlotEnum slot;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = new Node("sponsor") { Growth = new(Width, Height) };
        root.Add(new LayoutItem { PreferredWidth = Width, PreferredHeight = Height });
        root.Add(new Image { Color = Palette.Card, TakesTaps = false });
        Node open = new Node("not_signed", root).Fill(), signed = new Node("signed", root).Fill();
        Place(Words("words", open, "No sponsor yet", 14, Color.White).Node, Side, 0, 160, Height);
        var row = new SponsorPrefab
        {
            sponsorNotSignedGO = open, sponsorSignedGO = signed, sponsorLogo = Picture("logo", signed, null, Side, Side, Logo), sponsorDetailsPrefab = SponsorDetailsPrefab.Create(signed, 2 * Side + Logo, Width - 3 * Side - Logo),
        };
        var slab = Slab(open, "sign_button", "Sign sponsor", SlabButton.Size.Small, SlabLayout.Role.Go, row.onClickSignSponsor);
        Place(slab, Width - Side - slab.Width, (Height - slab.Height) / 2, slab.Width, slab.Height);
        root.Add(row);
        return root;
    });

    public void Initialize(SponsorSlotEnum slot)
    {
        this.slot = slot;
        var deal = game.sponsoring.getSponsorForSlot(slot);
        (sponsorNotSignedGO.On, sponsorSignedGO.On) = (deal == null, deal != null);
        if (deal == null) return;
        (sponsorLogo.Sprite, sponsorLogo.KeepAspect, sponsorLogo.Color) = (Prefabs.loadSprite(deal.info.spritePath), true, Color.White);
        sponsorDetailsPrefab.Initialize(deal);
    }

    public void onClickSignSponsor() => loadSponsorSelect((int)slot);
}

/// <summary>What a deal pays, how long it runs, and its challenge.</summary>
public sealed class SponsorDetailsPrefab : ProjectBaseBehavior
{
    private Label sponsorName = null!, seasonsLeft = null!, sponsorBonusText = null!, sponsorBonusStatus = null!;
    private MoneyTextPrefab perGame = null!, perWin = null!, sponsorBonusCashReward = null!;

    public static SponsorDetailsPrefab Create(Node parent, float x, float width)
    {
        var root = new Node("details", parent).PlaceFromCorner(x, 8, width, 110);
        float half = width / 2;
        Label Text(string name, float left, float y, float w, int size, Color color, Align align = Align.MiddleLeft)
        {
            var label = Name(name, root, "", size, color, align);
            Place(label.Node, left, y, w, 18);
            return label;
        }
        MoneyTextPrefab Sum(string name, string words, float left, float y)
        {
            Text(name + "_words", left, y, 60, 10, VornColor.TEXT_FAINT).Text = words;
            return Text(name, left + 58, y, half - 60, 12, Color.White).Node.Add<MoneyTextPrefab>();
        }

        var details = new SponsorDetailsPrefab
        {
            sponsorName = Text("name", 0, 0, width - 70, 14, Color.White), seasonsLeft = Text("seasons", width - 70, 0, 70, 12, VornColor.TEXT_MUTED, Align.MiddleRight),
            perGame = Sum("per_game", "Per match", 0, 22), perWin = Sum("per_win", "Per win", half, 22),
            sponsorBonusText = Text("bonus", 0, 48, width - 28, 12, VornColor.TEXT_MUTED), sponsorBonusCashReward = Sum("reward", "Reward", 0, 70),
            sponsorBonusStatus = Text("status", half, 70, half, 10, VornColor.TEXT_FAINT, Align.MiddleRight),
        };
        HelpButton.CreateAt(root, width - 12, 57, details.onClickBonusDetails);
        return root.Add(details);
    }

    public void Initialize(Sponsor? sponsor)
    {
        Node.On = sponsor != null;
        if (sponsor == null) return;
        (sponsorName.Text, seasonsLeft.Text) = (sponsor.info.name, SponsorShowcase.Duration(sponsor.seasonsLeft));
        (perGame.number, perWin.number) = (sponsor.moneyPerGame, sponsor.moneyPerWin);
        (sponsorBonusText.Text, sponsorBonusCashReward.number, sponsorBonusStatus.Text) = (sponsor.sponsorBonus.getTitle(), sponsor.sponsorBonus.getCashReward(), sponsor.sponsorBonus.getProgressText());
    }

    public void onClickBonusDetails() => CoachSpeechOverlay.Explain("Sponsor challenge",
        "Complete this exclusive challenge once before the sponsor deal expires. The cash reward is paid automatically after the match.");
}
