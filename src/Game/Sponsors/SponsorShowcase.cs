using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The sponsor page: one of the club's three slots at a time, either with its deal or with the offers for it, which
/// are tried on shirt, kit and boards before one is signed.
/// </summary>
public sealed partial class SponsorShowcase : PageView
{
    public static readonly string[] Titles = ["Shirt", "Equipment", "Stadium"];

    private const float Side = 10, GlowTime = 1.6f, StampTime = .45f, StampFrom = 1.5f;

    private static readonly Color Card = VornColor.GREY_ITEMS_BACKGROUND, Line = Color.Hex("#3D3D3D"), GlowFrom = Color.Hex("#2F5A45");
    private static readonly Color Ink = Color.White, Muted = VornColor.TEXT_FAINT, Soft = VornColor.TEXT_MUTED, Green = VornColor.TEXT_GOOD, Gold = VornColor.GOLD;

    private sealed class Choices
    {
        public int slot, offer;

        /// <summary>The slot's offers are shown in place of its deal.</summary>
        public bool offers;
    }

    private Game game = null!;
    private Action exit = null!;
    private DefaultLowerDualButton pair = null!;
    private DefaultBackButton single = null!;
    private Choices chosen = null!;
    private bool stampDue, glowDue;

    /// <summary>The coach's word has floated in on this visit of the offers.</summary>
    private bool spoken;
    private List<Node> stampLogos = [];
    private Image? incomeGlow;
    private Routine? glowing, stamping;

    private Sponsoring Model => game.sponsoring;
    private Sponsor? Deal => Model.getSponsorForSlot((SponsorSlotEnum)chosen.slot);
    private List<Sponsor> Offers => Model.offersFor((SponsorSlotEnum)chosen.slot);
    private bool Available => Deal == null;

    public string NextTitle => chosen.offers ? "Sign sponsor" : Offers.Count == 1 ? "See offer" : "Compare offers";

    /// <param name="showOffers">Opens on the slot's offers, if it has any.</param>
    public static SponsorShowcase Create(Node column, Game game, Action exit, bool showOffers)
    {
        if (game.sponsoring.ensureOffers()) SaveGameCheckpoint.yesPleaseSave = true;
        int slot = OpeningSlot(game.sponsoring);
        return Hang("Sponsorships", column, 0, new SponsorShowcase
        {
            game = game, exit = exit,
            chosen = Scene.Kept(() => new Choices { slot = slot, offers = showOffers && game.sponsoring.offersFor((SponsorSlotEnum)slot).Count > 0 }),
            pair = FootBar.AddNext(column, "Compare offers"), single = FootBar.Add(column),
        });
    }

    /// <summary>The first open slot with offers, else the first whose deal runs out, else the shirt.</summary>
    public static int OpeningSlot(Sponsoring model)
    {
        var slots = Enumerable.Range(0, Titles.Length).ToList();
        int open = slots.FindIndex(slot => model.isSponsorSlotOpen((SponsorSlotEnum)slot) && model.offersFor((SponsorSlotEnum)slot).Count > 0);
        return open >= 0 ? open : Math.Max(0, slots.FindIndex(slot => IsFinalSeason(model, (SponsorSlotEnum)slot)));
    }

    /// <summary>A deal of one season that was only just signed is still among its slot's offers.</summary>
    public static bool IsFinalSeason(Sponsoring model, SponsorSlotEnum slot) =>
        model.getSponsorForSlot(slot) is { seasonsLeft: 1 } deal && !model.offersFor(slot).Exists(offer => offer == deal
            || (offer.info.spritePath, offer.moneyPerGame, offer.moneyPerWin, offer.seasonsLeft) == (deal.info.spritePath, deal.moneyPerGame, deal.moneyPerWin, deal.seasonsLeft));

    // ---- what the player does ------------------------------------------------------------------------

    public void Back()
    {
        pair.resetAfterLocalAction();
        single.resetAfterLocalAction();
        if (chosen.offers) ShowOffers(false);
        else exit();
    }

    public void Next()
    {
        if (!chosen.offers && Available)
        {
            chosen.offer = 0;
            ShowOffers(true);
            return;
        }
        var deal = Offers.ElementAtOrDefault(chosen.offer);
        if (Model.sign((SponsorSlotEnum)chosen.slot, deal, game)) Signed(deal!);
        ShowOffers(false);
    }

    private void Signed(Sponsor deal)
    {
        BoardFitters.Signed(game, deal.info.name);
        VornAnalytics.logEvent(LogKeys.EVENT_SPONSOR_SIGNED);
        game.sendOnSponsorSigned();
        stampDue = glowDue = true;
        if (deal.sponsorBonus is PinkDayBonus pink) ShowPinkDay(deal, pink);
    }

    public void ChooseSlot(int value)
    {
        (chosen.slot, chosen.offer) = (value, 0);
        ShowOffers(false);
    }

    public void Select(int value)
    {
        stampDue |= chosen.offer != value;
        chosen.offer = value;
        MarkForLayout();
    }

    private void ShowOffers(bool offers)
    {
        (chosen.offers, spoken) = (offers, false);
        // The bar's buttons change: the second click on "Compare offers" must sign nobody.
        Pointer.EndDoubleClick();
        MarkForLayout();
    }

    // ---- drawing -----------------------------------------------------------------------------------------

    protected override void Layout(float width, float height)
    {
        glowing?.Stop();
        stamping?.Stop();
        Node.Clear();
        chosen.offers &= Available;
        DressFoot();
        if (chosen.offers) BuildOffers(width, height);
        else BuildHome(width, height);
        if (glowDue && incomeGlow != null) Restart(ref glowing, Over(GlowTime, t => incomeGlow.Color = Color.Lerp(GlowFrom, Card, t)));
        if (stampDue && !ReducedMotion.Enabled) Restart(ref stamping, Stamp([.. stampLogos]));
        glowDue = stampDue = false;
    }

    private void DressFoot()
    {
        pair.Node.On = Available;
        single.Node.Parent!.On = !Available;
        pair.nextText.Text = NextTitle;
        var next = pair.nextText.Node.Above<Button>()!;
        next.Interactable = Offers.Count > 0;
        // Who presses Enter through the pages must not be tied to the first sponsor for years.
        ByHandOnly.Mark(next, chosen.offers);
    }

    /// <summary>The logos drop onto the picture from half as large again, and settle.</summary>
    private static IEnumerator Stamp(List<Node> logos) => Over(StampTime, t =>
    {
        float landed = TimingCurve.At(t, .3f, 1.6f, .5f, 1);
        foreach (var logo in logos)
        {
            logo.Scale = new(StampFrom - (StampFrom - 1) * landed);
            logo.Get<FadeGroup>()!.Opacity = Math.Clamp(landed, 0, 1);
        }
    });

    /// <summary>The shown slot's picture, with what the club wears or would wear.</summary>
    private void Art(Sponsor? shown, float y, float w, float h)
    {
        const float fade = 18;
        var panel = SuperOverDraw.Fill("Sponsor artwork", Node, Card, 0, y, w, h).Node;
        panel.Add<RectClip>();
        stampLogos = [];
        if (!SponsorCartoon.CartoonReady())
        {
            Words(panel, "Club display unavailable", 12, h / 2 - 24, w - 24, 24, 18, Muted, Align.MiddleCentre);
            var again = SlabLayout.TryAgain(panel, () => { SponsorCartoon.Forget(); MarkForLayout(); }).Node;
            again.Place((w - again.Width) / 2, h / 2 + 6, again.Width, again.Height);
            return;
        }
        bool pink = PinkDressed(shown);
        stampLogos = SponsorCartoon.CartoonScene(panel, w, h, chosen.slot, shown?.info, game.playerTeam, pink);
        var melt = new Node("Artwork fade", panel).Place(0, h - fade, w, fade);
        // The box fades downwards.
        melt.Turn = 180;
        melt.Add(new RoundedBox { Radius = 0, Color = SuperOverDraw.Page, Lower = Color.White.WithAlpha(0) });
        if (pink) PinkChip(panel, (PinkDayBonus)shown!.sponsorBonus);
    }

    private static Label Words(Node parent, string words, float x, float y, float w, float h, int size, Color colour, Align align = Align.MiddleLeft) =>
        SuperOverDraw.Words(words, parent, words, size, colour, align, x, y, w, h);

    private static void Logo(Node parent, Sponsor sponsor, float x, float y, float size) =>
        SuperOverDraw.Picture("Logo " + sponsor.info.name, parent, Prefabs.loadSprite(sponsor.info.spritePath), x, y, size);
}
