namespace Kestova.Career;

/// <summary>Shirts and scarves: money after every match, by the club's reputation.</summary>
public class Merch : GameStateProcessor
{
    public int getMerchIncome() => (int)((GameManager.currentGame?.getReputation() ?? 0) * 0.25f * Money.THOUSAND);

    public override void onUserMatchEnd(Scorecard scorecard) =>
        GameManager.bank?.processMerchIncome(MatchDayBooks.For(scorecard).merchandise = getMerchIncome());
}
