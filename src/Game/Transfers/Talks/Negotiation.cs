using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.TransferTalkModel;

namespace Kestova.Screens;

/// <summary>A talk about a transfer: what was said, and what each answer does. The page that shows it may close and open again meanwhile.</summary>
public abstract class Negotiation
{
    private const float ThinksFor = 1;

    public readonly TransferTalkModel talk;
    private PlayerTransferNegotiationScene page = null!;

    protected Negotiation(Player player, Team other, TransferTalkModel.Auction? auction)
    {
        talk = new()
        {
            player = player, club = game.playerTeam, other = other,
            coachFace = CoachSpeechOverlay.currentCoach()?.sprite, buying = auction, onPick = Pick, onSend = Send, onContinue = Leave, onClub = OpenClub,
        };
        (this.other, otherShort) = (other, ClubShortName.Of(other));
    }

    /// <summary>Who has given up. The page learns it with the line that says so.</summary>
    protected bool clubIsOut, rivalIsOut;

    /// <summary>What a club's answer changes on the page, once its line is there.</summary>
    protected Action? onceSaid;

    protected readonly Team other;
    protected readonly string otherShort;

    protected static Game game => GameManager.currentGame;
    protected static TransferMarket market => game.transferMarket;

    /// <summary>The talk can still come to something.</summary>
    public abstract bool StillOn { get; }

    /// <summary>The title of its page; none keeps the page's own.</summary>
    public virtual string? Title => null;

    public virtual string CoachExplains => Assistant.TRANSFER_OFFER;

    /// <summary>A club that bids against another one.</summary>
    protected virtual Team? Rival => null;

    protected virtual void Dress() { }

    /// <summary>Carries out the answer that the user has picked.</summary>
    protected abstract void Answer(int pick);

    public void ShowOn(PlayerTransferNegotiationScene page, bool asLeft)
    {
        this.page = page;
        if (talk.stage != TransferTalkModel.Stage.Talking) ShowWhatIsKnown();
        if (asLeft) page.view.ShowAsLeft(talk); else page.view.Show(talk);
    }

    protected void Show()
    {
        ShowWhatIsKnown();
        page.view.Show(talk);
    }

    private void ShowWhatIsKnown()
    {
        Dress();
        if (talk.buying is { } auction) (auction.clubOut, auction.rivalOut) = (clubIsOut, rivalIsOut);
    }

    private void Pick(int row)
    {
        if (talk.stage != TransferTalkModel.Stage.Open) return;
        talk.pick = row;
        Show();
    }

    private void Send() { if (talk.stage == TransferTalkModel.Stage.Open && talk.pick >= 0) Answer(talk.pick); }

    protected void You(string words)
    {
        talk.pick = -1;
        talk.said.Add(new(Who.You, words));
    }

    /// <summary>The clubs' answer, at once or after a moment's thought.</summary>
    protected void TheySay(TransferTalkModel.Stage next, bool thinks, bool rivalThinks, params Line[] lines)
    {
        if (!thinks) { Land(); return; }
        if (talk.buying is { } buying) buying.rivalThinks = rivalThinks;
        talk.stage = TransferTalkModel.Stage.Talking;
        page.view.Show(talk);
        Tween.After(ThinksFor, Land).RealTime().BoundTo(page.Node);

        void Land()
        {
            onceSaid?.Invoke();
            onceSaid = null;
            talk.said.AddRange(lines);
            talk.stage = next;
            Show();
        }
    }

    protected void Leave() => page.unloadActiveScene();

    /// <summary>What was agreed can't be done any more: the user hears why, and the talk is over.</summary>
    protected void IsOff(string why) => AlertOverlay.load(TransferBidTalk.NoDeal, why, Leave);

    protected static void Short(int price) => YesNoOverlay.loadNotEnoughMoneyForPurchaseOverlay(null, price);

    private void OpenClub(Who who)
    {
        var club = who switch { Who.Club => other, Who.Rival => Rival, _ => null };
        if (club == null || talk.stage == TransferTalkModel.Stage.Talking) return;
        page.VisitClub(club);
    }
}
