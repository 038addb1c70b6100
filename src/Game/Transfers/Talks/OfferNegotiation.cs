using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.TransferTalkModel;
using Stage = Kestova.Screens.TransferTalkModel.Stage;

namespace Kestova.Screens;

/// <summary>A club wants one of the user's players: he sells, asks for more, or keeps him.</summary>
public sealed class OfferNegotiation : Negotiation
{
    public const string OfferGone = "The offer is gone.";
    private const int NoThanks = 4;
    private readonly TransferSale sale;
    private readonly TransferBid bid;

    private OfferNegotiation(TransferSale sale, TransferBid bid, Player player, Team club) : base(player, club, null)
    {
        (this.sale, this.bid) = (sale, bid);
        (talk.bid, talk.final) = (bid.amount, bid.final);
        talk.bidLine = TransferTalk.ClubSays(bid.final ? TransferTalk.Final : TransferTalk.Bid, club.name, player.name, bid.amount);
        string why = TransferBidTalk.OfferWhy(game, club, otherShort, player);
        talk.coachLine = (why.Length > 0 ? why + " " : "") + TransferTalk.CoachSays(bid.amount, TransferMarket.SaleWorth(player, game), club.name);
    }

    /// <summary>None when the offer no longer stands.</summary>
    public static OfferNegotiation? Begin(TransferSale sale, TransferBid bid) =>
        market.BidStands(game, sale, bid) ? new(sale, bid, TransferMarket.PlayerOf(game, sale)!, TransferMarket.Club(game, bid.club)!) : null;

    public override bool StillOn => market.BidStands(game, sale, bid);

    protected override void Answer(int pick)
    {
        if (pick == NoThanks) { Decline(); return; }
        if (PlayerTransferNegotiationScene.MatchOngoing(buying: false)) return;
        if (pick == 0) AskToSell(talk.player, other, talk.bid, () => Settle(0, TransferTalk.Answer.Yes));
        else Settle(pick, TransferTalk.Roll(pick));
    }

    /// <summary>A player can't be bought back: the user is asked once more.</summary>
    public static void AskToSell(Player player, Team buyer, int price, Action onYes) => ReleasePlayerOverlay.Sell(player, buyer, price, onYes);

    private void Settle(int reply, TransferTalk.Answer answer)
    {
        if (talk.stage != Stage.Open) return;
        int price = TransferTalk.PriceAt(talk.bid, reply);
        if (answer == TransferTalk.Answer.Counter)
        {
            You(TransferTalk.YouReply(reply, price));
            int counter = TransferTalk.CounterPrice(talk.bid, reply);
            market.CounterBid(sale, bid, counter);
            onceSaid = () => (talk.bid, talk.final) = (counter, true);
            TheySay(Stage.Open, thinks: true, false, new Line(Who.Club, TransferTalk.ClubSays(TransferTalk.Counter, other.name, talk.player.name, counter)));
            return;
        }
        bool sold = answer == TransferTalk.Answer.Yes;
        string says = sold ? Says(ReleaseSays.Moment.Gone) : TransferTalk.HeSaysUnsettled(talk.player.name);
        if (sold) { if (market.Sell(game, sale, bid, price) == null) { IsOff(OfferGone); return; } }
        else
        {
            market.DropBid(sale, bid);
            talk.player.makePlayerUnhappy();
        }
        Note(sold ? "sold" : "walked_away");
        You(TransferTalk.YouReply(reply, price));
        (talk.fee, talk.hisLine) = (price, says);
        TheySay(sold ? Stage.Sold : Stage.Gone, thinks: reply > 0, false, new Line(Who.Club, TransferTalk.ClubSays(sold ? TransferTalk.Yes : TransferTalk.No, other.name, talk.player.name, price)));
    }

    private void Decline()
    {
        talk.hisLine = Says(ReleaseSays.Moment.Kept);
        market.DropBid(sale, bid);
        Note("declined");
        You("No thanks. He's not for sale.");
        TheySay(Stage.Declined, thinks: false, false, new Line(Who.Club, TransferTalk.ClubSays(TransferTalk.Declined, other.name, talk.player.name, talk.bid)));
    }

    public static void Note(string outcome)
    {
        VornAnalytics.logEvent(LogKeys.EVENT_TRANSFER_OFFER, outcome);
        SaveGameCheckpoint.saveSoon();
    }

    private string Says(ReleaseSays.Moment moment) => ReleaseSays.Say(moment, ReleaseSays.Of(talk.player, game.playerTeam, game.currentYear, otherShort), Chance.Within(0, int.MaxValue - 1));
}
