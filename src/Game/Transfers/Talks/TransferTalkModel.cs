using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A negotiation as its page shows it. The talk's own page knows the rules; it changes this and shows it again.</summary>
public sealed class TransferTalkModel
{
    public enum Stage
    {
        /// <summary>The user may answer.</summary>
        Open,
        /// <summary>The other side thinks.</summary>
        Talking,
        Sold,
        /// <summary>The other side has left, or the player has gone elsewhere.</summary>
        Gone,
        /// <summary>The user has turned it down.</summary>
        Declined,
    }

    public enum Who { You, Club, Rival }

    public readonly record struct Line(Who who, string text);

    public required Player player;

    /// <summary>The user's club.</summary>
    public Team? club;

    /// <summary>The other club: it bids for the user's player, or sells its own.</summary>
    public required Team other;
    public VornColor otherKit => ClubColours.Shown(other) ?? VornColor.JERSEY_UNASSIGNED;

    /// <summary>The amount on the table.</summary>
    public int bid;

    /// <summary>It is their last word.</summary>
    public bool final;

    /// <summary>How the other club opens the talk.</summary>
    public string bidLine = "";

    /// <summary>Empty when the coach has nothing to say.</summary>
    public string coachLine = "";
    public Sprite? coachFace;

    public List<Line> said = [];
    public Stage stage;

    /// <summary>The reply that the user has chosen; -1 for none.</summary>
    public int pick = -1;
    public int fee;

    /// <summary>The player's words at the end.</summary>
    public string hisLine = "";

    public Action<int>? onPick;
    public Action? onSend, onContinue;

    /// <summary>Opens a club's squad; without it clubs can't be tapped.</summary>
    public Action<Who>? onClub;

    /// <summary>None when a club just bids for one of the user's players.</summary>
    public Auction? buying;

    /// <summary>What the user's own bids and a war of two clubs have besides.</summary>
    public sealed class Auction
    {
        public VornColor? sellerKit;
        public Sprite? rivalCrest;
        public bool rivalThinks, clubOut, rivalOut;
        public List<Reply> replies = [];
        public string send = "";
        public SlabLayout.Role sendRole;

        /// <summary>In a war the bidding clubs stand above the talk.</summary>
        public List<Bidder> bidders = [];
        public AvatarMood cardMood;

        // The end.
        public bool doneGood, hisHappy, moneyIn;
        public string doneTitle = "", doneMoney = "", doneCaption = "";
        public Color? doneColour;
        public VornColor hisKit = VornColor.JERSEY_UNASSIGNED;
    }

    /// <param name="side">A note at the right, when there is neither a price nor a chance.</param>
    /// <param name="shares">The chances of a yes and of a counter in per cent; the rest walks away.</param>
    public sealed record Reply(string name, string say, string side = "", int[]? shares = null, string price = "");

    /// <param name="place">In the league.</param>
    /// <param name="now">The squad's rating, and with the player.</param>
    /// <param name="top">The highest bid that still stands.</param>
    public sealed record Bidder(Sprite? crest, string name, string place, int now, int with, int bid, bool top, bool gone);
}
