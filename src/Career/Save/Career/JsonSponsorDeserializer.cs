using Kestova.Engine;

namespace Kestova.Career;

public sealed class JsonSponsorDeserializer
{
    private const int Slots = 3;

    private static readonly Dictionary<string, SponsorInfo> infoByPath = SponsorInfo.sponsorInfos.ToDictionary(info => info.spritePath);

    public Sponsoring SponsoringFromJson(Dictionary<string, object?>? map)
    {
        var sponsoring = new Sponsoring();
        if (map == null) return sponsoring;
        if (J.Arr(J.Get(map, "sponsors")) is { } slots)
            for (int i = 0; i < Slots; i++) sponsoring.sponsors[i] = i < slots.Count ? SponsorFromJson(J.Obj(slots[i])) : null;
        sponsoring.availablePrimarySponsors = AvailableFromJson(map, "availablePrimarySponsors");
        sponsoring.availableSecondarySponsors = AvailableFromJson(map, "availableSecondarySponsors");
        sponsoring.availableTertiarySponsors = AvailableFromJson(map, "availableTertiarySponsors");
        sponsoring.matchesToNextOffers = J.Int(J.Get(map, "matchesToNextOffers"));
        sponsoring.matchesInRound = J.Int(J.Get(map, "matchesInRound"), 3);
        sponsoring.charityOfferedYear = J.Int(J.Get(map, "charityOfferedYear"));
        return sponsoring;
    }

    /// <summary>None for a business the game doesn't know.</summary>
    public static Sponsor? SponsorFromJson(Dictionary<string, object?>? map)
    {
        if (J.Str(J.Get(map, "info")) is not { } path || !infoByPath.TryGetValue(path, out var info)) return null;
        int perWin = J.Int(J.Get(map, "moneyPerWin")), perGame = J.Int(J.Get(map, "moneyPerGame"));
        // A career may be read on a worker while another one draws from the game's own chance.
        var bonus = J.Obj(J.Get(map, "sponsorBonus")) is { } saved
            ? BonusFromJson(saved)
            : AbstractSponsorBonus.getRandomSponsorBonus(new SeededRandom(perWin ^ perGame).Next);
        return new Sponsor(info, perWin, perGame, J.Int(J.Get(map, "seasonsLeft")), bonus)
        {
            startsNextSeason = J.Bool(J.Get(map, "startsNextSeason")),
        };
    }

    public static AbstractSponsorBonus BonusFromJson(Dictionary<string, object?> map)
    {
        string? type = J.Str(J.Get(map, "type"));
        int reward = J.Int(J.Get(map, "reward"));
        AbstractSponsorBonus bonus = type switch
        {
            nameof(TakeAllTenWicketsInMatchSponsorBonus) => new TakeAllTenWicketsInMatchSponsorBonus(),
            nameof(Hit10SixesInAMatchSponsorBonus) => new Hit10SixesInAMatchSponsorBonus(),
            nameof(ScoreXPlusRunsInAMatch) => new ScoreXPlusRunsInAMatch(J.Int(J.Get(map, "runsToScore")), reward),
            nameof(WinXMatchesInARowSponsorBonus) => new WinXMatchesInARowSponsorBonus(J.Int(J.Get(map, "numMatches")), reward)
            {
                currentWinStreak = J.Int(J.Get(map, "currentWinStreak")),
            },
            nameof(TakeFiveWicketsSponsorBonus) => new TakeFiveWicketsSponsorBonus(),
            nameof(ScoreCenturySponsorBonus) => new ScoreCenturySponsorBonus(),
            nameof(PinkDayBonus) => new PinkDayBonus { pinkDayMatch = J.Int(J.Get(map, "pinkDayMatch"), -1) },
            nameof(HitTheBoardSponsorBonus) => new HitTheBoardSponsorBonus(),
            _ => throw new InvalidOperationException($"Unknown sponsor bonus type: {type}"),
        };
        bonus.isBonusAchieved = J.Bool(J.Get(map, "isBonusAchieved"));
        bonus.isRewardClaimed = J.Bool(J.Get(map, "isRewardClaimed"));
        bonus.agreedReward = J.Int(J.Get(map, "agreedReward"));
        return bonus;
    }

    private static List<Sponsor> AvailableFromJson(Dictionary<string, object?> map, string key) =>
        [.. J.ArrOrEmpty(J.Get(map, key)).Select(item => SponsorFromJson(J.Obj(item))).OfType<Sponsor>()];
}
