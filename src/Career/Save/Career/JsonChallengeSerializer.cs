/*
 * Converts the daily challenges to JSON and back. Each challenge is written as a class name under
 * "type", the values all challenges share and whatever its own type adds; the reader picks the
 * constructor by that name and then restores the progress. Players are stored as places in the
 * roster handed to the constructor, so both sides need the same squad in the same order. A new
 * kind of challenge with values of its own needs an entry in TagFor, an arm in ChallengeToJson and
 * one in ChallengeFromJson.
 */
namespace Kestova.Career;

/// <summary>Writes the daily challenges. A player is his place in the user's squad.</summary>
public sealed class JsonChallengeSerializer(List<Player> userRoster)
{
    private readonly List<Player> roster = userRoster ?? throw new ArgumentNullException(nameof(userRoster));

    public JObj ManagerToJson(DailyChallengeManager manager) => new JObj(6)
        .Set("currentChallenges", JArr.MapRequired(manager.currentChallenges, ChallengeToJson))
        .Set("swapsLeft", manager.swapsLeft)
        .Set("prizeClaimed", manager.prizeClaimed)
        .Set("weekStars", manager.weekStars)
        .Set("weekPrizesClaimed", manager.weekPrizesClaimed)
        .Set("weekStarted", JsonWriter.Iso(manager.weekStarted));

    /// <summary>
    /// TagFor runs before any other value is read, so a null or unlisted challenge ends in its
    /// exception and nothing is written for it.
    /// </summary>
    public JObj ChallengeToJson(AbstractChallenge challenge)
    {
        // Eleven is the most keys a challenge gets: the seven set here and the four that
        // MatchTaskChallenge adds.
        var json = new JObj(11)
            .Set("type", TagFor(challenge))
            .Set("targetLevel", challenge.targetLevel)
            .Set("rewardMoney", challenge.rewardMoney)
            .Set("rewardPoints", challenge.rewardPoints)
            .Set("currentLevel", challenge.currentLevel)
            .Set("isClaimed", challenge.isClaimed)
            .Set("isUnlocked", challenge.isUnlocked);
        // Adds what only this type has. Renewed players with a negative place are left out, so
        // places 3, -1 and 7 are written as 3 and 7. A match task keeps its "player" key in any
        // case, with -1 if it names nobody. Types without values of their own fall through to the
        // last arm with the shared keys alone.
        return challenge switch
        {
            ContractRenewedChallenge renewed => json.Set("playersRenewed",
                JArr.Map((renewed.playersRenewed ?? []).Select(Place).Where(place => place >= 0), place => place)),
            WinMatchesByXRunsYWicketsChallenge win => json.Set("runsToWinBy", win.runsToWinBy).Set("wicketsToWinBy", win.wicketsToWinBy),
            WinMatchesByXRunsChallenge win => json.Set("runsToWinBy", win.runsToWinBy),
            WinMatchesByXWicketsChallenge win => json.Set("wicketsToWinBy", win.wicketsToWinBy),
            ScoreIndividualRunsInMatchChallenge score => json.Set("runsToScore", score.runsToScore),
            ScoreTeamRunsInMatchChallenge score => json.Set("runsToScore", score.runsToScore),
            MatchTaskChallenge task => json
                .Set("task", task.task ?? "")
                .Set("player", task.player == null ? -1 : Place(task.player))
                .Set("doneLine", task.doneLine ?? "")
                .Set("tier", task.tier),
            _ => json,
        };
    }

    /// <summary>
    /// The tag is the class name itself, which the reader compares with nameof, so renaming a
    /// challenge class makes saves written before unreadable. A class derived from a listed one
    /// passes this check but is written under its own name, and so needs its own arm in the reader.
    /// </summary>
    private static string TagFor(AbstractChallenge? challenge) => challenge switch
    {
        PlayMatchesChallenge or MarketPlayerChallenge or ReleasePlayersChallenge or SignYouthPlayerChallenge or ContractRenewedChallenge
            or BuyTrainingPackChallenge or StadiumUpgradeChallenge or TrainingFacilityUpgradeChallenge or SignSponsorChallenge
            or WinMatchesByXRunsYWicketsChallenge or WinMatchesByXRunsChallenge or WinMatchesByXWicketsChallenge or WinMatchesChallenge
            or ScoreIndividualRunsInMatchChallenge or ScoreTeamRunsInMatchChallenge or Take5WicketsChallenge or MatchTaskChallenge
            => challenge.GetType().Name,
        _ => throw new InvalidOperationException($"Unknown challenge type: {challenge?.GetType().Name ?? "null"}"),
    };

    private int Place(Player player) => JsonGameSerializer.ReferenceIndexOf(roster, player);
}

/// <summary>
/// Builds the challenges again from what JsonChallengeSerializer wrote. The roster must already be
/// filled, in the order it had when the places were written; otherwise a place leads to another
/// player or to none.
/// </summary>
public sealed class JsonChallengeDeserializer(List<Player> userRoster)
{
    private readonly List<Player> roster = userRoster ?? throw new ArgumentNullException(nameof(userRoster));

    public DailyChallengeManager ManagerFromJson(Dictionary<string, object?>? map)
    {
        var manager = new DailyChallengeManager();
        // With no map the new manager goes back just as its constructor left it.
        if (map == null) return manager;
        // If there is no array, the list the constructor made stays. One challenge of unknown type
        // throws out of ConvertAll, and then no manager is returned at all.
        if (J.Arr(J.Get(map, "currentChallenges")) is { } challenges)
            manager.currentChallenges = challenges.ConvertAll(item => ChallengeFromJson(J.Obj(item)));
        manager.swapsLeft = J.Int(J.Get(map, "swapsLeft"));
        manager.prizeClaimed = J.Bool(J.Get(map, "prizeClaimed"));
        manager.weekStars = J.Int(J.Get(map, "weekStars"));
        manager.weekPrizesClaimed = J.Int(J.Get(map, "weekPrizesClaimed"));
        // A start of the week that can't be read becomes J.Epoch.
        manager.weekStarted = J.Date(J.Get(map, "weekStarted"), J.Epoch);
        return manager;
    }

    /// <summary>
    /// The constructor gets the targets and rewards, and the progress follows afterwards. A missing
    /// or unknown type throws instead of being skipped.
    /// </summary>
    public AbstractChallenge ChallengeFromJson(Dictionary<string, object?>? map)
    {
        string? tag = J.Str(J.Get(map, "type"));
        // These are read for every type, but the target isn't passed on for all of them: signing a
        // youth player or a sponsor, scoring individual or team runs and taking five wickets have
        // constructors without it, so the stored targetLevel has no effect there.
        int target = Int("targetLevel"), money = Int("rewardMoney"), points = Int("rewardPoints");
        // The arms mirror TagFor. Among the renewed players, places that lead to nobody are
        // dropped, so the list can come back shorter than it was stored.
        AbstractChallenge challenge = tag switch
        {
            nameof(PlayMatchesChallenge) => new PlayMatchesChallenge(target, money, points),
            nameof(MarketPlayerChallenge) => new MarketPlayerChallenge(target, money, points),
            nameof(ReleasePlayersChallenge) => new ReleasePlayersChallenge(target, money, points),
            nameof(SignYouthPlayerChallenge) => new SignYouthPlayerChallenge(money, points),
            nameof(ContractRenewedChallenge) => new ContractRenewedChallenge(target, money, points)
            {
                playersRenewed = [.. J.ArrOrEmpty(J.Get(map, "playersRenewed")).Select(item => JsonPlayerDeserializer.At(roster, item)).OfType<Player>()],
            },
            nameof(BuyTrainingPackChallenge) => new BuyTrainingPackChallenge(target, money, points),
            nameof(StadiumUpgradeChallenge) => new StadiumUpgradeChallenge(target, money, points),
            nameof(TrainingFacilityUpgradeChallenge) => new TrainingFacilityUpgradeChallenge(target, money, points),
            nameof(SignSponsorChallenge) => new SignSponsorChallenge(money, points),
            nameof(WinMatchesByXRunsYWicketsChallenge) =>
                new WinMatchesByXRunsYWicketsChallenge(Int("runsToWinBy"), Int("wicketsToWinBy"), target, money, points),
            nameof(WinMatchesByXRunsChallenge) => new WinMatchesByXRunsChallenge(Int("runsToWinBy"), target, money, points),
            nameof(WinMatchesByXWicketsChallenge) => new WinMatchesByXWicketsChallenge(Int("wicketsToWinBy"), target, money, points),
            nameof(WinMatchesChallenge) => new WinMatchesChallenge(target, money, points),
            nameof(ScoreIndividualRunsInMatchChallenge) => new ScoreIndividualRunsInMatchChallenge(Int("runsToScore"), money, points),
            nameof(ScoreTeamRunsInMatchChallenge) => new ScoreTeamRunsInMatchChallenge(Int("runsToScore"), money, points),
            nameof(Take5WicketsChallenge) => new Take5WicketsChallenge(money, points),
            nameof(MatchTaskChallenge) => new MatchTaskChallenge(J.Str(J.Get(map, "task")) ?? "", target, money, points,
                JsonPlayerDeserializer.At(roster, J.Get(map, "player")))
            {
                // A stored task without a tier gets -1, which keeps it apart from one stored with
                // tier 0.
                doneLine = J.Str(J.Get(map, "doneLine")) ?? "",
                tier = J.Int(J.Get(map, "tier"), -1),
            },
            _ => throw new InvalidOperationException($"Unknown challenge type: {tag ?? "null"}"),
        };
        // No constructor takes the progress, so it is set here once for all types.
        challenge.currentLevel = Int("currentLevel");
        challenge.isClaimed = J.Bool(J.Get(map, "isClaimed"));
        challenge.isUnlocked = J.Bool(J.Get(map, "isUnlocked"));
        return challenge;

        int Int(string key) => J.Int(J.Get(map, key));
    }
}
