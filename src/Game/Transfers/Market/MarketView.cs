using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The free agents: one on a large card (MarketView.Card.cs), and all of them in a strip below (MarketView.Strip.cs),
/// which flips over when others are paid for (MarketView.Flip.cs).
/// </summary>
public sealed partial class MarketView : PageView
{
    private const float Tabs = 40, Side = 10, CardTop = 8, CardPadTop = 10, CardPadBottom = 12, HeadRowGap = 10, Gives = 6, HeroMost = 140, SpareOver = .25f,
        HeadTall = 26, StripGap = 8, StripTall = 80, StripFoot = 10, TileGap = 6;
    private static readonly VornColor kit = new("#808080");

    private MarketScene page = null!;
    private Node column = null!;
    private float width, cardTop, padTop, padBottom, stageTall, pitchTall;
    private List<Player> shown = [];
    private bool deal, slide;

    private static Game game => GameManager.currentGame;

    public static MarketView Build(MarketScene page, Node safeArea) => Hang("market", safeArea, 1, new MarketView { page = page });

    public bool HasPlayers => shown.Count > 0;

    /// <summary>Who stands on the card.</summary>
    public Player? Picked { get; private set; }

    /// <param name="dealIn">They are new, and come in one after another.</param>
    public void Show(List<Player> players, bool dealIn, Player? onStage = null)
    {
        (shown, deal, flip) = (players, dealIn, null);
        if (onStage != null && players.Contains(onStage)) Picked = onStage;
        else if (Picked == null || !players.Contains(Picked)) Picked = players.Find(player => !game.market.isSigned(player)) ?? players.FirstOrDefault();
        MarkForLayout();
    }

    private void Pick(Player player)
    {
        if (flip != null || player == Picked) return;
        (Picked, slide, deal) = (player, true, false);
        MarkForLayout();
    }

    private void Step(int by) { if (Picked != null) Pick(shown[(shown.IndexOf(Picked) + by + shown.Count) % shown.Count]); }

    public static string HeadLine(int matchesToNext) =>
        matchesToNext < 1 ? "New players next season" : $"New players in {utils.countOf(matchesToNext, "match")}";

    /// <summary>What he asks for one season, without any promise.</summary>
    public static int AskingPrice(Player player, Game game) => SeasonContract.OfferPrice(player, game, SeasonContract.StartFor(player, game), 1, 0, 0);

    /// <summary>The trait that says most about him, and whether he is often hurt.</summary>
    public static IEnumerable<PlayerAttribute> Badges(Player player)
    {
        var traits = PlayerViewBadges.BadgeAttributes(player);
        return traits.Where(trait => trait is not InjuryProneAttribute).Take(1).Concat(traits.Where(trait => trait is InjuryProneAttribute).Take(1));
    }

    protected override void Layout(float width, float height)
    {
        StopRoutines();
        Node.Clear();
        if (Picked == null) return;
        column = new Node("column", Node).Place(0, Tabs, width, height - Tabs);
        this.width = width;
        float strip = height - Tabs - StripFoot - StripTall, head = strip - StripGap - HeadTall;
        // The card keeps its height whoever stands on it.
        pitchTall = TalkPieces.TallestSaying(column, shown.Concat(flip?.old ?? []).Select(MarketPitch.Says), PitchWidest);
        float room = MathF.Max(0, head - HeadRowGap - CardPadTop - InfoTall - CardPadBottom - CardTop), squeeze = Math.Clamp(HeroMost - room, 0, 4 * Gives), gives = squeeze / 4;
        stageTall = MathF.Min(room + squeeze, HeroMost);
        (padTop, padBottom) = (CardPadTop - gives, CardPadBottom - gives);
        cardTop = CardTop - gives + (room + squeeze - stageTall) * SpareOver;

        var card = DrawPlayer(flip?.was ?? Picked, slide);
        DrawHead(head);
        if (flip != null) DrawFlip(flip, card, strip);
        else for (int i = 0; i < shown.Count; i++) DealIn(DrawTile(column, i, shown[i], strip), i);
        deal = slide = false;
    }
}
