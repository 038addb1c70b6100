/*
 * Checks a career against the snapshot taken at the previous look and puts each imbalance into
 * words. Compare belongs after a step: it writes a new snapshot, keeps it for the next call, and
 * holds money, squad, purchases and things owed against the old one. Doubles and Strangers need no
 * earlier snapshot and read the live career alone. Gives must be set before the look that is to
 * judge the pick, since Compare clears it.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The accounts of a <see cref="RandomHand"/>: the career after a step beside the one before it. Whoever pays gets something, whoever
/// is paid can't be paid again for the same, and no man and nothing that the player was promised goes astray.
/// </summary>
public sealed class RandomHandBooks
{
    /// <summary>Trees, since texts are needed only where something went or came.</summary>
    /// <param name="Men">The squad, with all that can be done for a man.</param>
    /// <param name="Bought">What else is sold for cash or coins.</param>
    /// <param name="Owed">What waits for the player, each in words.</param>
    private sealed record Entry(string Career, int Year, int Cash, int Coins, JArr Men, JArr Bought, JObj All, List<string> Owed);

    /// <summary>
    /// Null until the first look. A look that Compare turns away at its start leaves this as it is,
    /// so the next comparison spans all that happened in between.
    /// </summary>
    private Entry? last;

    /// <summary>The step picks somebody for a pack.</summary>
    public bool Gives { get; set; }

    /// <summary>What doesn't balance since the last look; empty where no career is open.</summary>
    public List<string> Compare()
    {
        (bool gave, Gives) = (Gives, false);
        if (GameManager.currentGame is not { currentSeason: not null } career || SeasonManager.isChangingSeason) return [];
        var before = last;
        var now = last = Write(career);
        List<string> faults = [.. Doubles(career), .. Strangers(career)];
        if (Scene.currentScene == Scene.MAIN_MENU && PlayerContractScene.Due(career) != null) faults.Add("The contracts that have ended are left to themselves, though he was never asked whether he wants to leave them.");
        // The checks above need one state. From here on two are compared, so the first look and
        // the first one after a change of career end here.
        if (before?.Career != now.Career) return faults;

        // Both can be true: cash from 500 to 400 with coins from 10 to 12 is an exchange, and the
        // one-sided checks below let it pass.
        bool paid = now.Cash < before.Cash || now.Coins < before.Coins, earned = now.Cash > before.Cash || now.Coins > before.Coins;
        string moved = $"cash went from {before.Cash} to {now.Cash}, coins from {before.Coins} to {now.Coins}";
        if (paid && !earned && HasGotNothing()) faults.Add($"Nothing came for what was paid: {moved}.");
        // Money came while the rest of the save stayed the same, so no trace is left that could
        // stop a second claim. The balances must be taken out first, or the rise itself would
        // count as a trace.
        if (earned && !paid && AreAlike(BesidesMoney(before.All), BesidesMoney(now.All))) faults.Add($"It can be had again and again, since nothing else tells of it: {moved}.");
        // What was owed counts as lost only within one year, and if no money, no new promise, no
        // man and no purchase came in its place.
        if (before.Owed.Except(now.Owed).ToArray() is { Length: > 0 } gone && before.Year == now.Year && !earned && !now.Owed.Except(before.Owed).Any() && HasGotNothing())
            faults.Add($"Gone, and nothing came of it: {string.Join(", ", gone)}.");
        if (gave && Scene.currentScene != Scene.PLAYER_SELECT && !Overlay.AnyOpen && HasGotNothing()) faults.Add("Somebody was picked for a pack, and nobody has got it.");
        return faults;

        bool HasGotNothing() => AreAlike(before.Men, now.Men) && AreAlike(before.Bought, now.Bought);
    }

    /// <summary>
    /// Owed yields its texts lazily, and the spread into a list fixes them now. Read later, they
    /// would tell of the career after the next step, and nothing would seem to have gone.
    /// </summary>
    private static Entry Write(Game career) => new(career.leaderboardID, career.currentYear, career.bankBalance, career.coinManager.coins,
        JArr.MapRequired(career.playerTeam.players, JsonPlayerSerializer.PlayerToJson), Bought(career), JsonGameSerializer.GameToJson(career), [.. Owed(career)]);

    /// <summary>
    /// Order counts, since texts are compared: two men who change places make the squads differ.
    /// </summary>
    private static bool AreAlike(object before, object now) => JsonWriter.Serialize(before) == JsonWriter.Serialize(now);

    /// <summary>
    /// The values carry no names, so their order tells them apart. A change in one of them is
    /// enough to pass as something received.
    /// </summary>
    private static JArr Bought(Game career) => new JArr()
        .Add(career.stadium.level).Add(career.stadium.selectedPitchConditions.type).Add(career.stadium.PitchStrength(career.stadium.selectedPitchConditions))
        .Add(career.training.playersBeingTrained.Count).Add(JArr.Map(career.training.trainingItems, item => item.getTitle()))
        .Add(JArr.Map(career.youthAcademyManager.youthAcademySlots, JsonMiscSerializer.YouthAcademySlotToJson)).Add(career.youthAcademyManager.currentLevel)
        .Add(JArr.Map(career.market.players, JsonPlayerSerializer.PlayerToJson))
        .Add(JsonGameSerializer.LoanToJson(career.loanManager.smallLoan)).Add(JsonGameSerializer.LoanToJson(career.loanManager.largeLoan))
        // A player came with a wish of his, and was heard.
        .Add(career.checkpointManager.randomEventCheckpointsShownThisSeason)
        .Add(career.training.shopPack?.getTitle()).Add(career.wheelOfFortuneManager.spinsLeft);

    /// <summary>
    /// Leaves out the balances, at the top and inside "profile", and keeps the other values without
    /// their keys. If "bank" goes from 500 to 900 and nothing else moves, both results are alike.
    /// </summary>
    private static JArr BesidesMoney(JObj all) => JArr.MapRequired(all.Entries.Where(entry => entry.Key is not ("bank" or "coins" or "coinManagerPreviousBalance")),
        entry => entry is { Key: "profile", Value: JObj device } ? BesidesMoney(device) : entry.Value);

    /// <summary>
    /// Compare matches these texts as they are, so the wording for one thing must not change
    /// between looks: it would read as one thing gone and another come.
    /// </summary>
    private static IEnumerable<string> Owed(Game career)
    {
        var wheel = career.wheelOfFortuneManager;
        if (wheel.pendingTrainingPack is { } won) yield return $"{won.getTitle()}, won on the wheel";
        if (career.training.shopPack is { } pack) yield return $"{pack.getTitle()} from a pack";
        if (wheel.pendingPrizeIndex is { } prize && WheelOfFortuneManager.PRIZE_NAMES[prize] != "lose") yield return $"{WheelOfFortuneManager.PRIZE_NAMES[prize]}, won on the wheel";
        foreach (var youngster in career.youthAcademyManager.currentIntake()) yield return $"{youngster.profile.playerFullName}, who could have come to the academy";
        foreach (var objective in career.boardObjectives.current.Concat(career.boardObjectives.waiting))
            if (objective is { result: BoardObjectives.MET, claimed: false }) yield return $"the board's reward for \"{objective.title}\"";
    }

    private static IEnumerable<string> Doubles(Game career)
    {
        var squad = career.playerTeam.players;
        var youngsters = career.youthAcademyManager.youthAcademySlots.Select(slot => slot.player).Concat(career.youthAcademyManager.currentIntake());
        var elsewhere = career.league.teams.Where(team => team != career.playerTeam).SelectMany(team => team.players)
            .Concat(career.market.players).Concat(youngsters.Select(youngster => youngster?.player).OfType<Player>());
        // Grouped by reference: namesakes are no doubles, but one man listed twice in the squad
        // is.
        foreach (var man in squad.Concat(elsewhere).GroupBy(man => man, ReferenceEqualityComparer.Instance).Where(same => same.Count() > 1)) yield return $"{((Player)man.Key!).name} is in two places.";
        foreach (var man in squad)
            foreach (var trait in man.currentSkill.attributes.GroupBy(trait => (trait.GetType(), trait.name)).Where(same => same.Count() > 1)) yield return $"{man.name} has {trait.Key.name} twice.";
    }

    /// <summary>Whoever has left does nothing for the club any more.</summary>
    private static IEnumerable<string> Strangers(Game career)
    {
        var club = career.playerTeam;
        (string Does, IEnumerable<Player?> Men)[] posts =
        [
            ("is the captain", [club.teamCaptain]), ("stands in as the keeper", [club.standInKeeper]), ("bowls", career.bowlingLineup.lineup),
            ("is coached", career.training.playersBeingTrained.Select(place => place?.player)),
        ];
        foreach (var (does, men) in posts)
            foreach (var man in men.OfType<Player>().Except(club.players)) yield return $"{man.name} {does}, and isn't in the squad.";
        foreach (var sale in career.transferMarket.sales)
            if (!club.players.Exists(man => TransferMarket.NameOf(man) == sale.player)) yield return $"{sale.player} is for sale, and isn't in the squad.";
    }
}
