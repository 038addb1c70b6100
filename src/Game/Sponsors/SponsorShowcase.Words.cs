/*
 * Turns sponsor data into the page's texts, art names and colours. Payment, TotalLine and the cash
 * rewards format their sums through Money, so they look alike. Only BonusAmount needs the
 * instance, because a pink day's sum is worked out from the game.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class SponsorShowcase
{
    private static string Money(int amount) => utils.getMoneyForDisplay(amount);

    /// <summary>
    /// Without a match fee the win sum is shown even if it is zero. With a fee, a win sum below 1
    /// is left out.
    /// </summary>
    public static string Payment(Sponsor offer) => offer.moneyPerGame == 0 ? Money(offer.moneyPerWin) + " per win"
        : Money(offer.moneyPerGame) + " per match" + (offer.moneyPerWin >= 1 ? $" + {Money(offer.moneyPerWin)} per win" : "");

    public static string Duration(int seasons) => utils.countOf(seasons, "season");

    /// <summary>Rich text: the sums stand out of the line.</summary>
    public static string TotalLine(int perMatch, int perWin, int size = 14)
    {
        if (perMatch == 0 && perWin == 0) return "No sponsor income yet";
        return perMatch == 0 ? Figure(perWin) + " per win" : Figure(perMatch) + " per match" + (perWin >= 1 ? $"  ·  {Figure(perWin)} per win" : "");

        string Figure(int amount) => $"<size={size}><color={Green.ToHexRGB()}>{Money(amount)}</color></size>";
    }

    /// <summary>
    /// Shortens only titles with this exact phrase: "200+ runs in a match" becomes "200+ in a
    /// match".
    /// </summary>
    public static string Challenge(Sponsor offer) => (offer.sponsorBonus?.getTitle() ?? "No bonus challenge").Replace("+ runs in a match", "+ in a match");

    /// <summary>
    /// The switch binds tighter than the plus, so the sign goes before whichever text is picked. A
    /// missing bonus lands in the last arm and counts as 0.
    /// </summary>
    private string BonusAmount(Sponsor offer) => "+" + offer.sponsorBonus switch
    {
        HitTheBoardSponsorBonus board => BoardTarget.Each(board),
        PinkDayBonus pink => Money(PinkAbout(pink)),
        var bonus => Money(bonus?.getCashReward() ?? 0),
    };

    private static string ChallengeArt(AbstractSponsorBonus bonus) => bonus switch
    {
        WinXMatchesInARowSponsorBonus => "win-2",
        Hit10SixesInAMatchSponsorBonus => "sixes",
        TakeAllTenWicketsInMatchSponsorBonus => "all-out",
        TakeFiveWicketsSponsorBonus => "five-for",
        ScoreCenturySponsorBonus => "tail-50",
        ScoreXPlusRunsInAMatch => "score-200",
        _ => "star",
    };

    private static Color VerdictColour(SponsorMarket.Verdict verdict) => verdict switch
    {
        SponsorMarket.Verdict.Lowball => VornColor.TEXT_BAD,
        SponsorMarket.Verdict.Good => Green,
        SponsorMarket.Verdict.Great => Gold,
        _ => Soft,
    };
}
