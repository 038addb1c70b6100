using System.Globalization;
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// A rival's offer for one of the user's players. A reply is a number: 0 takes the offer, 1 to 3 ask for more and
/// more, 4 turns it down.
/// </summary>
public static class TransferTalk
{
    public enum Answer { Yes, Counter, Walk }

    public const int NoThanks = 4;
    /// <summary>Seconds that the other side thinks.</summary>
    public const float Think = 1;
    /// <summary>Matches for which a player sulks when the talks break up.</summary>
    public const int UnsettledMatches = 3;
    /// <summary>What the coach calls big, fair and low, in times the player's worth.</summary>
    public const double BigOffer = 1.8, FairPrice = 1.3, LowOffer = 0.8;
    public const string YouDecline = "No thanks. He's not for sale.";

    /// <summary>By reply, in percent: what is asked on top, and the odds of a yes and of a counter-price.</summary>
    public static readonly int[] Raises = [0, 10, 20, 50];
    public static readonly int[] Chances = [100, 70, 50, 25];
    public static readonly int[] Counters = [0, 20, 25, 25];
    public static int Replies => Raises.Length;

    public static readonly string[] Unsettled = ["You tried to sell me, boss?", "So you wanted me gone, boss?", "Selling me behind my back, boss?"];
    public static readonly string[] Bid = ["{price} for him. Deal?", "We'll pay {price}. Deal?", "How does {price} sound?"];
    public static readonly string[] Yes = ["Deal! {price} it is.", "Done. {price} it is.", "You drive a hard bargain. Deal!"];
    public static readonly string[] No = ["Too rich for us. We're out.", "{price}? No chance. Goodbye.", "Forget it. The deal's off."];
    public static readonly string[] Counter = ["Too rich. We'll go to {price}.", "Too much. {price}, final offer.", "No. But we'd pay {price}."];
    public static readonly string[] Final = ["{price}, and that's final.", "Our last offer: {price}.", "{price}. Take it or leave it."];
    public static readonly string[] Declined = ["Fair enough. Another time.", "Shame. Good luck, then.", "Your loss. We'll look elsewhere."];
    public static readonly string[] YouSay = ["Deal!", "How about {price}?", "I want {price}.", "{price}, or no deal."];
    public static readonly string[] CoachBig = ["That's a big offer for him, boss.", "That's well over his worth, boss.", "They're paying over the odds, boss."];
    public static readonly string[] CoachFair = ["That's a fair price, boss.", "That's a decent offer, boss.", "A fair offer for him, boss."];
    public static readonly string[] CoachWorth = ["That's about what he's worth, boss.", "That's roughly his price, boss.", "That's close to his worth, boss."];
    public static readonly string[] CoachLow = ["That's a low ball, boss.", "That's well under his worth, boss.", "They're trying it on, boss."];

    public static int PriceAt(int bid, int reply) => bid + (int)((long)bid * Raises[reply] / 100);

    /// <summary>The bidder counters at the next lower step.</summary>
    public static int CounterPrice(int bid, int reply) => PriceAt(bid, reply - 1);

    public static Answer AnswerTo(int reply, int roll) =>
        roll <= Chances[reply] ? Answer.Yes : roll <= Chances[reply] + Counters[reply] ? Answer.Counter : Answer.Walk;

    public static Answer Roll(int reply) => AnswerTo(reply, Chance.Within(1, 100));
    public static bool Accepts(int roll, int chance) => chance >= roll;

    public static string HeSaysUnsettled(string name) => LineOf(Unsettled, name);

    public static string[] CoachLines(int bid, int worth)
    {
        if (worth < 1) return bid < 1 ? CoachLow : CoachBig;
        return ((double)bid / worth) switch { >= BigOffer => CoachBig, >= FairPrice => CoachFair, >= LowOffer => CoachWorth, _ => CoachLow };
    }

    public static string CoachSays(int bid, int worth, string club) => ClubSays(CoachLines(bid, worth), club, null, bid);

    /// <summary>A club says the same line of a table every time.</summary>
    public static string ClubSays(string[] lines, string club, string? player, int price) => Fill(LineOf(lines, club), player, price);

    public static string Fill(string line, string? player, int price) =>
        Braces.Fill(line, ("price", utils.getMoneyForDisplay(price)), ("player", player ?? ""));

    public static string YouReply(int reply, int price) => Fill(YouSay[reply], null, price);

    public static string SendLabel(int reply, int bid) => reply switch
    {
        < 0 => "Pick a reply",
        NoThanks => "Turn the offer down",
        0 => "Sell for " + utils.getMoneyForDisplay(PriceAt(bid, 0)),
        _ => "Ask for " + utils.getMoneyForDisplay(PriceAt(bid, reply)),
    };

    public static string Odds(int chance) => chance < 100 ? chance.ToString(CultureInfo.InvariantCulture) + "% chance" : "Sure thing";

    private static string LineOf(string[] lines, string name) => lines[(uint)SeasonContract.NameHash(name) % lines.Length];
}
