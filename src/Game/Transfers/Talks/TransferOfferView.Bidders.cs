using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class TransferOfferView
{
    private const float BidderGap = 6, BidderPad = 8, BidderWords = 38, Gauge = 22;

    /// <summary>The clubs of a bidding war side by side. Returns their height.</summary>
    private float Bidders(float width)
    {
        var bidders = model!.buying!.bidders;
        var strip = new Node("bidders", Node);
        float wide = (width - 2 * Side - (bidders.Count - 1) * BidderGap) / bidders.Count, room = wide - BidderWords - BidderPad;
        var lines = bidders.Select((bidder, i) =>
        {
            var card = new Node("bidder " + i, strip);
            card.Add(new Image { Color = Palette.Card, TakesTaps = false });
            return (Card: card, Name: SuperOverDraw.Name("name", card, bidder.name, 14, Color.White, Align.MiddleLeft),
                Place: SuperOverDraw.Words("place", card, bidder.place, 12, VornColor.TEXT_FAINT));
        }).ToList();
        // One long name puts the places of all below their names.
        bool under = lines.Exists(line => line.Place.Text.Length > 0 && Wide(line.Name) > room - BidderGap - Wide(line.Place));
        float tall = under ? 99 : 91;
        for (int i = 0; i < bidders.Count; i++)
        {
            var (card, name, place) = lines[i];
            card.Place(Side + i * (wide + BidderGap), BidderPad, wide, tall);
            PlaceName(name, place, room, under);
            FillCard(card, bidders[i], wide, under ? 44 : 36);
            if (model.onClub == null) continue;
            Chevron(card, wide - 18, tall - 23);
            Opens(card, i == 0 ? TransferTalkModel.Who.Club : TransferTalkModel.Who.Rival);
        }
        strip.Place(0, 0, width, tall + BidderPad);
        return tall + BidderPad;
    }

    private static void PlaceName(Label name, Label place, float room, bool under)
    {
        float placed = place.Text.Length > 0 ? Wide(place) : 0;
        if (under)
        {
            name.Node.Place(BidderWords, BidderPad, room, 18);
            place.Node.Place(BidderWords, 26, room, 14);
            return;
        }
        float named = MathF.Min(Wide(name), room - (placed > 0 ? placed + BidderGap : 0));
        name.Node.Place(BidderWords, BidderPad, named, 24);
        place.Node.Place(BidderWords + named + BidderGap, BidderPad + 1, placed, 24);
    }

    private void FillCard(Node card, TransferTalkModel.Bidder bidder, float width, float ratings)
    {
        SuperOverDraw.Picture("crest", card, bidder.crest, BidderPad, BidderPad, 24);
        var squad = SuperOverDraw.Words("squad", card, "Squad", 12, VornColor.TEXT_MUTED);
        squad.Node.Place(BidderPad, ratings, Wide(squad), Gauge);
        float x = BidderPad + Wide(squad) + 4;
        var now = SuperOverDraw.Gauge("rating_now", card, bidder.now, x, ratings, Gauge);
        var arrow = SuperOverDraw.Words("arrow", card, "›", 12, VornColor.TEXT_FAINT, Align.MiddleCentre);
        arrow.Node.Place(x + Gauge + 4, ratings, Wide(arrow), Gauge);
        var with = SuperOverDraw.Gauge("rating_with", card, bidder.with, x + Gauge + 8 + Wide(arrow), ratings, Gauge);
        var bid = SuperOverDraw.Words("bid", card, utils.getMoneyForDisplay(bidder.bid), 18, bidder.top && !bidder.gone ? VornColor.TEXT_GOOD : VornColor.TEXT_MUTED);
        float room = width - 2 * BidderPad - (model!.onClub != null ? 15 : 0);
        if (Wide(bid) > room) bid.Size = TextSize.StepBelow(18);
        bid.Node.Place(BidderPad, ratings + 26, room, 22);
        if (!bidder.gone) return;
        card.Add(new FadeGroup { Opacity = .4f });
        foreach (var gauge in new[] { now, with })
        {
            gauge.Add(new FadeGroup { IgnoresAbove = true });
            gauge.Get<RatingGauge>()!.SetFaded(Palette.Card, .4f);
        }
    }
}
