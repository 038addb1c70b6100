using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class TransferMarketView
{
    private const float DealTall = 48, DealGap = 5, DealWords = 60;

    /// <summary>There are done deals to read of, or there may soon be.</summary>
    public static bool HasNews(Game? game) => TransferMarket.IsOpen(game) || TransferMarket.Live && DealsDone(game) > 0;

    public static int DealsDone(Game? game) => game?.transferMarket?.deals.Count ?? 0;

    /// <summary>Whom a deal was about, wherever he has moved since.</summary>
    public static Player? PlayerOf(Game? game, TransferDeal deal)
    {
        var latest = deal;
        var deals = game?.transferMarket?.deals ?? [];
        // The newer a deal, the nearer to the front.
        for (int i = deals.IndexOf(deal) - 1; i >= 0; i--)
            if (deals[i].player == latest.player && TransferMarket.To(game, latest) is { } club && club == TransferMarket.From(game, deals[i])) latest = deals[i];
        return TransferMarket.PlayerIn(TransferMarket.To(game, latest), latest.player) ?? TransferMarket.PlayerIn(TransferMarket.To(game, deal), deal.player)
            ?? TransferMarket.PlayerIn(TransferMarket.From(game, deal), deal.player);
    }

    private void DrawNews(float width, float height)
    {
        const float top = 6, listTop = top + WindowHeight + 8;
        if (TransferMarket.IsOpen(game)) DrawWindow(width, top, withDeals: false);
        else DrawShutRow(width, top);
        var scroll = Scroll("news", listTop, width, height - listTop, out var rows);
        var deals = game!.transferMarket.deals;
        for (int i = 0; i < deals.Count; i++) DealRow(rows, i, deals[i], (DealTall + DealGap) * i, width - 2 * Side);
        scroll.Content.Place(0, 0, width, (DealTall + DealGap) * deals.Count + 3);
    }

    private void DrawShutRow(float width, float top)
    {
        var row = SuperOverDraw.Fill("window", column, Palette.Card, Side, top, width - 2 * Side, WindowHeight).Node;
        var disc = SuperOverDraw.Disc("calendar", row, 24, 22, 32, Palette.Raised).Node;
        new Node("icon", disc) { Size = new(17), Position = default }.Add(new Image { Sprite = Prefabs.loadSprite("icons/calendar"), KeepAspect = true, TakesTaps = false });
        float room = row.Width - WordsAt - Right;
        SuperOverDraw.Name("title", row, WindowIsShut, 14, Color.White, Align.MiddleLeft).Node.Place(WordsAt, 6, room, 17);
        SuperOverDraw.Name("opens", row, OpensWhen, 12, Muted, Align.MiddleLeft).Node.Place(WordsAt, 24, room, 14);
    }

    private void DealRow(Node parent, int i, TransferDeal deal, float y, float width)
    {
        const float face = 44;
        Team? from = TransferMarket.From(game, deal), to = TransferMarket.To(game, deal);
        var row = SuperOverDraw.Fill("deal " + i, parent, Palette.Card, Side, y, width, DealTall).Node;
        if (PlayerOf(game, deal) is { } player)
        {
            Tap(row, () => page.OpenProfile(player));
            SuperOverDraw.Avatar("face", row, player, to, 6, DealTall - face, face, deal.toYou ? AvatarMood.Happy : AvatarMood.None);
        }
        else SuperOverDraw.Picture("face", row, Prefabs.loadSprite("sprites/silhouette"), 6, DealTall - face, face).Color = Color.Bytes(31, 32, 32);

        var fee = SuperOverDraw.Words("fee", row, utils.getMoneyForDisplay(deal.fee), 14, Color.White, Align.MiddleRight);
        float edge = width - Right, wide = Wide(fee), room = edge - wide - 8 - DealWords;
        var move = Move(row, deal, from, to, 12);
        // A long move takes the fee's place, which goes up to the name.
        bool isLong = move.Width > room;
        if (move.Width > edge - DealWords)
        {
            move.Destroy();
            move = Move(row, deal, from, to, 10);
        }
        move.Place(DealWords, 26, move.Width, 16);
        fee.Node.Place(edge - wide, isLong ? 6 : 0, wide, isLong ? 17 : DealTall);
        var name = SuperOverDraw.Words("name", row, "", 14, Color.White);
        NameFit.Fit(name, deal.player, null, room, 14);
        name.Node.Place(DealWords, 6, room, 17);
    }

    /// <summary>From one club to the other, with both crests.</summary>
    private static Node Move(Node row, TransferDeal deal, Team? from, Team? to, int size)
    {
        var move = new Node("move", row);
        float x = Club("from", from, deal.from, 0);
        var arrow = SuperOverDraw.Words("arrow", move, "›", size, Faint, Align.MiddleCentre);
        arrow.Node.Place(x, 0, Wide(arrow) + 2, 16);
        move.Size = new(Club("to", to, deal.to, x + Wide(arrow) + 6) - 4, 16);
        return move;

        float Club(string name, Team? club, string called, float at)
        {
            SuperOverDraw.Picture(name + "_crest", move, club?.sprite, at, 1, MarkSize);
            var words = SuperOverDraw.Words(name, move, club != null ? ClubShortName.Of(club) : called, size, Muted);
            words.Node.Place(at + 18, 0, Wide(words), 16);
            return at + 18 + Wide(words) + 4;
        }
    }
}
