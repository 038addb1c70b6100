using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the transfer window asks of the page on which it stands.</summary>
public interface ITransferMarketPage
{
    void PickTab(TransferMarketView.Tab tab);
    void OpenNews();
    void OpenProfile(Player player);
    void Bid(TransferListing listing);
    void Outbid(TransferMarket.RivalBid bid);
    void OpenSaleBid(TransferSale sale, TransferBid bid);
    void OpenBiddingWar(TransferSale sale);
    void KeepHim(Player player);
    void ListAPlayer();
}

/// <summary>
/// The transfer window on the market page: rivals' players for sale, the user's own sales, the news of done deals, and
/// what is left to decide when the window shuts. Each stands in a file of its own; this one has the tabs and the window's row.
/// </summary>
public sealed partial class TransferMarketView : PageView
{
    /// <summary>The free agents are the page's own; above them are only the tabs.</summary>
    public enum Tab { ForSale, YourSales, FreeAgents }

    private const float Side = 10, TabsTop = 8, TabHeight = 32, TabGap = 2, WindowTop = 46, WindowHeight = 44, ListTop = 98, Pip = 16, WordsAt = 50, Right = 10;
    private const int WindowMatches = 2;
    private const string WindowIsShut = "The transfer window is shut", OpensWhen = "It opens at the start of next season";

    private static readonly Color GlassDisc = VornColor.ALERT_YELLOW, Muted = VornColor.TEXT_MUTED, Faint = VornColor.TEXT_FAINT;

    private ITransferMarketPage page = null!;
    private Node column = null!;
    private Tab tab;
    private bool news;

    private static Game? game => GameManager.currentGame;

    public bool ShowingNews => news;
    public bool ShowingShut => shut;

    /// <summary>Whose row is open.</summary>
    public Player? Picked => picked?.player;

    public static TransferMarketView Build(ITransferMarketPage page, Node safeArea) => Hang("transfer_market", safeArea, 1, new TransferMarketView { page = page });

    /// <summary>Shows a tab with whoever is for sale now.</summary>
    /// <param name="onStage">His row is open.</param>
    public void Show(Tab tab, Player? onStage = null)
    {
        this.tab = tab;
        LoadForSale(onStage);
        MarkForLayout();
    }

    public void ShowNews(bool showing) { news = showing; MarkForLayout(); }

    protected override void Layout(float width, float height)
    {
        StopRoutines();
        Node.Clear();
        list = null;
        summary = null;
        column = new Node("column", Node).Place(0, 0, width, height);
        if (shut) { DrawShut(width, height); return; }
        if (news && HasNews(game)) { DrawNews(width, height); return; }
        DrawTabs(width);
        if (tab == Tab.FreeAgents) return;
        if (!TransferMarket.IsOpen(game))
        {
            EmptyListCard.ShowAt(column, Side, WindowTop + 2, width - 2 * Side, "calendar", WindowIsShut, OpensWhen, "See free agents", () => page.PickTab(Tab.FreeAgents));
            return;
        }
        DrawWindow(width, WindowTop, withDeals: true);
        if (tab == Tab.YourSales) DrawSales(width, height);
        else DrawForSale(width, height);
    }

    // ---- tabs -------------------------------------------------------------------------------------------

    private void DrawTabs(float width)
    {
        float wide = (width - 2 * Side - 2 * TabGap) / 3;
        foreach (var (which, words) in new[] { (Tab.ForSale, "For sale"), (Tab.YourSales, "Your sales"), (Tab.FreeAgents, "Free agents") })
        {
            var tile = SuperOverDraw.Fill("tab " + words, column, Palette.Card, Side + (int)which * (wide + TabGap), TabsTop, wide, TabHeight);
            var word = SuperOverDraw.Name("word", tile.Node, words, 12, Color.White, Align.MiddleCentre);
            word.Node.Place(2, 0, wide - 4, TabHeight - ChosenLook.UnderlineHeight);
            ChosenLook.Paint(tile, which == tab, word);
            Tap(tile.Node, () => page.PickTab(which));
        }
        int bids = game?.transferMarket?.BidsWaiting(game) ?? 0;
        if (pending != null) bids -= BidsOn(game, TransferMarket.SaleOf(game, pending)).Count;
        if (bids <= 0) return;
        // It stands out at the corner of the second tab.
        float x = 2 * wide + 7, y = 11;
        SuperOverDraw.Disc("sales_pip", column, x, y, Pip + 3, Palette.Page);
        Number(SuperOverDraw.Disc("disc", column, x, y, Pip, Color.White).Node, bids, Palette.Ink);
    }

    private static void Number(Node disc, int number, Color ink) =>
        SuperOverDraw.Label("number", disc, number.ToString(), 10, ink, Align.MiddleCentre).Node.Fill();

    // ---- the window's row ---------------------------------------------------------------------------------

    private void DrawWindow(float width, float top, bool withDeals)
    {
        int left = TransferMarket.MatchesLeftInWindow(game), deals = withDeals ? DealsDone(game) : 0;
        float row = width - 2 * Side, beside = 2 * Pip + 4, middle = WindowHeight / 2;
        var tile = SuperOverDraw.Fill("window", column, Palette.Card, Side, top, row, WindowHeight).Node;
        Mark("hourglass", tile, "hourglass", GlassDisc, Palette.SignInk, 8, 6, 32);
        if (deals > 0)
        {
            Tap(tile, page.OpenNews);
            var line = SuperOverDraw.Words("deals", tile, utils.countOf(deals, "deal") + " ›", 10, Muted, Align.MiddleRight);
            beside = MathF.Max(Wide(line), beside);
            middle = 14.5f;
            line.Node.Place(row - Right - beside, 25.5f, beside, 12);
        }
        for (int match = 1; match <= WindowMatches; match++)
        {
            int next = WindowMatches + 1 - left;
            var (fill, ink) = match < next ? (VornColor.GREEN.color, Color.White) : match == next ? (GlassDisc, Palette.SignInk) : (Palette.Track, Muted);
            Number(SuperOverDraw.Disc("pip " + match, tile, row - Right - 2 * Pip - 4 + Pip / 2 + (match - 1) * (Pip + 4), middle, Pip, fill).Node, match, ink);
        }
        float room = row - WordsAt - Right - beside - 10;
        SuperOverDraw.Name("title", tile, "Transfer window open", 14, Color.White, Align.MiddleLeft).Node.Place(WordsAt, 6, room, 17);
        bool last = left < WindowMatches;
        SuperOverDraw.Name("shuts", tile, last ? "Shuts at your next match" : "Shuts after match 1", 12, last ? GlassDisc : Muted, Align.MiddleLeft).Node.Place(WordsAt, 24, room, 14);
    }

    // ---- pieces -------------------------------------------------------------------------------------------

    private static float Wide(Label label) => MathF.Ceiling(label.TextWidth) + 2;

    private static float WideAt(Label label, float size)
    {
        float own = label.Size;
        label.Size = size;
        float wide = Wide(label);
        label.Size = own;
        return wide;
    }

    /// <summary>An icon on a disc.</summary>
    public static Node Mark(string name, Node parent, string icon, Color fill, Color ink, float x, float y, float size)
    {
        var disc = SuperOverDraw.Disc(name, parent, x + size / 2, y + size / 2, size, fill).Node;
        new Node("icon", disc) { Size = new(.74f * size), Position = default }
            .Add(new Image { Sprite = Prefabs.loadSprite("icons/attributes/" + icon), Color = ink, KeepAspect = true, TakesTaps = false });
        return disc;
    }

    /// <summary>A tile that acts without changing its look.</summary>
    private static void Tap(Node tile, Action action)
    {
        if (tile.Get<Image>() is { } fill) fill.TakesTaps = true;
        else tile.Add(new Image { Color = Color.Clear });
        tile.Add(new Button { ShowsStates = false }).OnClick(ButtonClickSound.Play).OnClick(action);
    }

    /// <summary>A window of the column whose content may be taller than it.</summary>
    private ScrollView Scroll(string name, float top, float width, float height, out Node content)
    {
        var window = new Node(name, column).Place(0, top, width, MathF.Max(0, height));
        content = new Node("content", window).Place(0, 0, width, 0);
        var scroll = PageList.Scroll(window, content);
        return scroll;
    }

    /// <summary>Three dots that light up in turn: somebody is thinking.</summary>
    private void Dots(Node row, float x, float y)
    {
        for (int i = 0; i < 3; i++)
        {
            var dot = SuperOverDraw.Disc("dot" + i, row, x + 10 * i, y, 6, Faint);
            if (!ReducedMotion.Enabled) Run(Pulse(dot, MotionClock.Now + .15 * i));
        }
    }

    private static System.Collections.IEnumerator Pulse(SmoothDiscGraphic dot, double start)
    {
        while (dot.Exists)
        {
            double t = Math.Max(0, MotionClock.Now - start) % 1, light = t < .4 ? t / .4 : t < .8 ? 2 - t / .4 : 0;
            dot.Color = Faint.WithAlpha(.35f + .65f * (float)light);
            yield return null;
        }
    }
}
