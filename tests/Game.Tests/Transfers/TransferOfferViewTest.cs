/*
 * Checks the thread of a transfer talk, from opening and replying to a sale or a bidding war, and
 * two helpers that need no page: the placing of numbers and the queue of contracts. The view draws
 * whatever the shared `talk` model holds, so a test changes the model first and then calls Show.
 * The model's callbacks, set here, play the page's part: onPick stores the choice and onSend adds
 * the next line.
 */
using Kestova.Career;
using Kestova.Engine;
using Xunit;
using static Kestova.Screens.TransferTalkModel;

namespace Kestova.Screens.Tests;

/// <summary>A negotiation's thread on a page of its own.</summary>
public sealed class TransferOfferViewTest : PageTest
{
    private const string Page = "talk";
    private TransferOfferView view = null!;
    private readonly TransferTalkModel talk;
    private readonly Team other;

    public TransferOfferViewTest() : base("new")
    {
        Pages.Register(Page, () =>
        {
            var (root, safeArea) = PageFrame.Build(Page, SuperOverDraw.Page);
            view = TransferOfferView.Build(safeArea);
            return root;
        });
        // The builder registered above sets `view`, so the page has to be open before a test or
        // callback uses it.
        Pages.Open(Page);
        host.Run(.2);
        other = TransferMarket.Rivals(career)[0];
        talk = new()
        {
            player = career.playerTeam.players[2], club = career.playerTeam, other = other, bid = 120000,
            bidLine = "$120,000 for him. Deal?", coachLine = "That's a fair price, boss. The Tentacles need a batter who stays in.", coachFace = career.coach.sprite, onClub = _ => { },
        };
        // Set after the model is made, because the callback needs `talk` itself. Without the
        // second Show the view would not learn of the pick.
        talk.onPick = pick => { talk.pick = pick; view.Show(talk); };
    }

    /// <summary>
    /// Adds the line and moves the stage before the one Show, so the view never draws the new line
    /// with the old stage.
    /// </summary>
    private void Say(Who who, string text, Kestova.Screens.TransferTalkModel.Stage stage)
    {
        talk.said.Add(new(who, text));
        talk.stage = stage;
        view.Show(talk);
    }

    [Fact]
    public void A_player_is_sold_after_asking_for_more()
    {
        talk.onSend = () => Say(Who.You, "How about $132,000?", Kestova.Screens.TransferTalkModel.Stage.Talking);
        view.Show(talk);
        Strip("talk-opens", 6, .25);
        Tap("send");
        // Nothing was picked yet. Since onSend is what adds a line, an empty list proves that the
        // tap did not get through to it.
        Assert.Empty(talk.said);
        Tap("reply 1");
        Picture("talk-picked");
        Tap("send", .1);
        Strip("talk-thinks", 4, .3);
        (talk.fee, talk.hisLine) = (132000, "Thanks for everything, boss.");
        // The fee and his line are set before this call, because Say draws the model at once and
        // the money shown at the end comes from the fee.
        Say(Who.Club, "You drive a hard bargain. Deal!", Kestova.Screens.TransferTalkModel.Stage.Sold);
        Strip("talk-sold", 8, .3);
        Assert.Equal("+$132,000", Text("money"));
    }

    [Fact]
    public void A_club_whose_name_has_no_room_is_called_without_its_town()
    {
        // The club's name is built from the same town, so taking the town off the front leaves
        // just "Chameleons".
        other.location = new("Thiruvananthapuram-on-the-Hill", Country.INDIA, other.location.locationSize);
        other.name = other.location.town + " Chameleons";
        view.Show(talk);
        host.Run(.2);
        Assert.Contains(view.Node.FindAll<Label>(), line => line.Text == "Chameleons");
    }

    [Fact]
    public void Two_clubs_bid_against_each_other()
    {
        var rival = TransferMarket.Rivals(career)[1];
        talk.buying = new()
        {
            rivalCrest = rival.sprite, send = "Sell to the Tentacles",
            replies = [new("more", "Ask for more", shares: [50, 35]), new("sell", "Sell", price: "$150,000"), new("keep", "No thanks", side: "He stays")],
            bidders = [new(other.sprite, ClubShortName.Of(other), "3rd", 41, 44, 150000, true, false), new(rival.sprite, ClubShortName.Of(rival), "1st", 47, 48, 140000, false, true)],
        };
        talk.said = [new(Who.Club, "$150,000."), new(Who.Rival, "Too rich for us. We're out.")];
        view.ShowAsLeft(talk);
        host.Run(.2);
        Picture("talk-war");
        // Of the two bidders' amounts, 150000 and 140000, the page must show the leading one.
        Assert.Equal("$150,000", Text("bid"));
    }

    [Fact]
    public void Numbers_never_lie_on_each_other()
    {
        // Three numbers 20 wide, centred on 42, 96 and 114, would start at 32, 86 and 104. The
        // last would end at 124, past 120, so it moves to 100. The middle one must then end 3
        // before that, which gives 100 - 3 - 20 = 77. The first has room and stays at 32.
        float[] lefts = TransferOfferView.NumberLefts([42, 96, 114], [20, 20, 20], 0, 120, 3);
        Assert.Equal([32, 77, 100], lefts);
    }

    /// <summary>
    /// After C comes D, which is decided, then the search wraps to A, also decided, and finds B.
    /// After D it wraps straight to A. When B alone is undecided and was the last one, the answer
    /// is null. X is not in the queue, so the search begins at its head.
    /// </summary>
    [Theory]
    [InlineData("C", "AD", "B")]
    [InlineData("D", "", "A")]
    [InlineData("B", "ACD", null)]
    [InlineData("X", "A", "B")]
    public void The_next_contract_is_looked_for_from_the_last_one_on(string him, string decided, string? next)
    {
        string[] queue = ["A", "B", "C", "D"];
        // A name missing from the queue makes FirstOrDefault return null, and `?? him` then passes
        // the unknown name on, which the X case needs.
        Assert.Equal(next, ContractQueue.NextToDecide(queue, queue.FirstOrDefault(entry => entry == him) ?? him, entry => decided.Contains(entry)));
    }
}
