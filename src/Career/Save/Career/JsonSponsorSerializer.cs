namespace Kestova.Career;

public sealed class JsonSponsorSerializer
{
    public JObj SponsoringToJson(Sponsoring sponsoring) => new JObj()
        .Set("sponsors", JArr.MapRequired(sponsoring.sponsors, SponsorToJson))
        .Set("availablePrimarySponsors", JArr.MapRequired(sponsoring.availablePrimarySponsors, SponsorToJson))
        .Set("availableSecondarySponsors", JArr.MapRequired(sponsoring.availableSecondarySponsors, SponsorToJson))
        .Set("availableTertiarySponsors", JArr.MapRequired(sponsoring.availableTertiarySponsors, SponsorToJson))
        .Set("matchesToNextOffers", sponsoring.matchesToNextOffers)
        .Set("matchesInRound", sponsoring.matchesInRound)
        .Also(json => { if (sponsoring.charityOfferedYear > 0) json.Set("charityOfferedYear", sponsoring.charityOfferedYear); });

    public static JObj? SponsorToJson(Sponsor? sponsor) => sponsor == null ? null : new JObj()
        .Set("info", sponsor.info.spritePath)
        .Set("moneyPerWin", sponsor.moneyPerWin)
        .Set("moneyPerGame", sponsor.moneyPerGame)
        .Set("seasonsLeft", sponsor.seasonsLeft)
        .Set("sponsorBonus", BonusToJson(sponsor.sponsorBonus))
        .Also(json => { if (sponsor.startsNextSeason) json.Set("startsNextSeason", true); });

    public static JObj BonusToJson(AbstractSponsorBonus bonus)
    {
        if (bonus == null) throw new ArgumentNullException(nameof(bonus), "sponsorBonus was null — Sponsor.OnDeserialized guarantees non-null");
        var json = new JObj().Set("isBonusAchieved", bonus.isBonusAchieved).Set("isRewardClaimed", bonus.isRewardClaimed).Set("type", bonus.GetType().Name);
        switch (bonus)
        {
            case ScoreXPlusRunsInAMatch runs: json.Set("runsToScore", runs.runsToScore).Set("reward", runs.reward); break;
            case WinXMatchesInARowSponsorBonus wins:
                json.Set("numMatches", wins.numMatches).Set("reward", wins.reward).Set("currentWinStreak", wins.currentWinStreak);
                break;
            case PinkDayBonus pink: json.Set("pinkDayMatch", pink.pinkDayMatch); break;
            case TakeAllTenWicketsInMatchSponsorBonus or Hit10SixesInAMatchSponsorBonus or TakeFiveWicketsSponsorBonus
                or ScoreCenturySponsorBonus or HitTheBoardSponsorBonus: break;
            default: throw new InvalidOperationException($"Unknown sponsor bonus type: {bonus.GetType().Name}");
        }
        if (bonus.agreedReward > 0) json.Set("agreedReward", bonus.agreedReward);
        return json;
    }
}
