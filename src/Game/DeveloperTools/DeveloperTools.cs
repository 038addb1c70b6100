/*
 * Plays matches and seasons in one go, alters the squad, opens overlays and moves the game's
 * clock, all on the career that is open. The season methods rest on simulateNextFixture, which
 * plays one match to its end and returns null when the club has none left. It doesn't check for a
 * live match, nor does simulateRemainingSeasonMatches, so callers ask canStartAMatch first. The
 * career and club are read from GameManager at each use, so a career opened later is picked up
 * without any reset here.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Changes the open career for whoever tries something out. The developer overlay has a button for most of it.</summary>
public static class DeveloperTools
{
    private const string NoFixture = "the club has no fixture left this season.";

    private static Game game => GameManager.career;
    private static Team club => game.playerTeam;

    // ---- matches and seasons ------------------------------------------------------------------------------

    public static bool canStartAMatch()
    {
        // The refusal is logged here, so callers just return without a message of their own.
        if (!MatchController.isUserMatchLive()) return true;
        Log.Warning("Developer Tools: a match is being played. Finish it on its page first.");
        return false;
    }

    /// <summary>Plays the club's next match in one call; none when there is none.</summary>
    public static Scorecard? simulateNextFixture()
    {
        if (game.getUserNextFixture() is not { } fixture) return null;
        MatchController match = new(fixture, club);
        // Nobody picks bowlers on this path, so the default line-up is set from the starting
        // eleven before the match is played.
        game.bowlingLineup.assignDefaultBowlingLineup(club.getStartingEleven());
        match.simulateGame();
        return match.scorecard;
    }

    public static void simulateRemainingSeasonMatches()
    {
        // The condition itself plays the match. The null check ends the loop when the club has run
        // out of fixtures while the season isn't complete, which would otherwise go round forever.
        while (!game.isSeasonComplete() && simulateNextFixture() != null) { }
    }

    public static void SimulateNextMatch() => SimulateMatches(1);

    /// <summary>Opens the report of the last one.</summary>
    public static void SimulateMatches(int count)
    {
        if (!canStartAMatch()) return;
        Scorecard? last = null;
        // Stops at count or at the last fixture, whichever comes first. With a count of 5 and two
        // fixtures left, two are played and the second one's report opens; the warning is for when
        // none was played.
        for (int i = 0; i < count && simulateNextFixture() is { } played; i++) last = played;
        if (last != null) MatchScreens.Answer?.OpenMatchReport(last);
        else Log.Warning("Developer Tools: " + NoFixture);
    }

    public static void SimulateSeason()
    {
        if (!canStartAMatch()) return;
        simulateRemainingSeasonMatches();
        Scene.load(Scene.END_SEASON);
    }

    public static void NextSeason()
    {
        if (!canStartAMatch()) return;
        simulateRemainingSeasonMatches();
        // The loop above can also end for lack of fixtures, so completion is asked again before
        // anything is settled. The matches played by then stay played.
        if (!game.isSeasonComplete())
        {
            Log.Warning("Next season: the club has no fixture left, but the season isn't over.");
            return;
        }
        EndSeasonScene.SettleSeason(game);
        EndSeasonScene.ForgetShown();
        EndSeasonScene.StartNewSeason();
    }

    /// <summary>The club goes to the champions league, whatever its season was like.</summary>
    public static void StartChampionsLeague()
    {
        if (!canStartAMatch()) return;
        simulateRemainingSeasonMatches();
        Game career = game;
        SeasonManager manager = career.seasonManager;
        var finish = SeasonCelebration.Finish.From(career);
        // A club that neither won nor qualified gets the finish of a first-division champion, with
        // the prize for first place. Only the finish handed to the celebration is rewritten here,
        // not the league's results.
        if (finish.kind is not (SeasonCelebration.Kind.Champions or SeasonCelebration.Kind.Qualified))
        {
            (finish.kind, finish.division, finish.position, finish.gap, finish.opponent) = (SeasonCelebration.Kind.Champions, 1, 1, 0, null);
            finish.prize = manager.divisions.First(division => division.isFirstDivision()).getWinningsForPosition(1);
        }
        // The order matters: the division changes are given the finished season and the end event
        // is sent while it is still current. Only then does the new season take its place, so
        // listeners to the start event find the new one.
        Division.processEndOfSeasonDivsionChanges(manager.currentSeason, manager.divisions);
        career.sendOnEndSeasonEvent();
        manager.seasons.Add(manager.currentSeason = ChampionsLeague.startChampionsLeagueSeason(manager.currentYear));
        career.sendOnStartSeasonEvent();
        SaveGameCheckpoint.yesPleaseSave = true;
        var canvas = new Node("season_celebration_canvas", GameManager.canvas).Fill();
        SeasonCelebrationView.Show(canvas, finish, career.playerTeam.sprite, PlayerContractScene.OpenContractsEndingOrMainMenu);
    }

    public static void PlaySuperOver()
    {
        // When a match is live, canStartAMatch has already warned and Start isn't called, so this
        // message appears only when Start itself returns false.
        if (canStartAMatch() && !SuperOverDebug.Start(game)) Log.Warning("Play Super Over: " + NoFixture);
    }

    public static void PlayRain(RainDebug.Kind kind)
    {
        if (canStartAMatch() && !RainDebug.Start(game, kind)) Log.Warning("Rain: the club has no fixture left this season, or its next can't rain.");
    }

    public static void OpenDrsReview()
    {
        Player striker = club.players[0];
        // Picks the last player for whose bowling StyleOf has an answer. If there is none, bowler
        // stays null and is passed on as null.
        Player? bowler = club.players.FindLast(player => DrsAnswer.StyleOf(player.bowlerType?.description, false) != null);
        // The ticks make the key differ from one opening to the next.
        var answer = DrsAnswer.For("debug|" + StageClock.UtcNow.Ticks, fielding: false, edge: 0,
            bowler: DrsAnswer.StyleOf(bowler?.bowlerType?.description, striker.batsmanType.isLeftHanded()), picture: true);
        PotentialDRSOverlay.load(new Batter(striker), false, striker, bowler, answer, 1, "mixed",
            result => Log.Info("DRS debug: review " + result), result => Log.Info("DRS debug: OK after " + result), () => Log.Info("DRS debug: not reviewed"));
    }

    // ---- the squad ----------------------------------------------------------------------------------------

    /// <summary>A skill's setter keeps it at 99 at most.</summary>
    public static void ChangePlayerRatings(int amount)
    {
        foreach (Player player in club.players)
        {
            // The cap makes this irreversible near the top: a skill of 97 raised by 5 stops at 99,
            // and lowering it by 5 then gives 94.
            Skill skill = player.currentSkill;
            skill.consistency += amount;
            skill.aggression += amount;
            skill.economy += amount;
            skill.incisiveness += amount;
        }
    }

    public static void GiveInjury()
    {
        // Takes the first in the list, as OpenDrsReview and TriggerRetirement do, so the squad
        // mustn't be empty.
        Player player = club.players[0];
        player.injuryStatus.generateInjury();
        Log.Info($"{player.name} injured for {player.injuryStatus.injuryMatchesRemaining} matches");
    }

    public static void TriggerRetirement() => club.players[0].flagPlanningToRetire();

    public static void RenewAllContracts()
    {
        foreach (Player player in club.players) player.currentContract = new PlayerContract(player.marketCost, PlayerContract.CONTRACT_UNIT_SIZE);
    }

    public static void SignMarketPlayer()
    {
        // The pattern both takes the first player and fails on an empty list.
        if (game.market.players is not [var player, ..])
        {
            Log.Warning("Sign Market Player: the market is empty.");
            return;
        }
        game.market.removePlayer(player);
        club.addPlayer(player);
        // A flat price whatever the player's market cost, unlike RenewAllContracts, which goes by
        // marketCost.
        player.currentContract = new PlayerContract(Money.FIFTY_THOUSAND, PlayerContract.CONTRACT_UNIT_SIZE);
    }

    /// <summary>Puts players up for sale until a rival wants one.</summary>
    public static void AddTransferInterest()
    {
        // Runs over a copy, so a change to the squad during List can't break the loop. Exists
        // stops at the first player with a bid; those tried before him aren't withdrawn here.
        if (!club.players.ToList().Exists(player => game.transferMarket.List(game, player) is { bids.Count: > 0 })) Log.Warning("Add Transfer Interest: nobody wants a player of ours.");
    }

    // ---- the program --------------------------------------------------------------------------------------

    public static void ShowDebugStats(bool show)
    {
        // Set before Instantiate, which returns at once while this flag is off.
        GameManager.debuggingStatsEnabled = show;
        if (show) DebuggingStatsPrefab.Instantiate(GameManager.canvas);
        else foreach (var hud in GameManager.canvas.FindAll<DebuggingStatsPrefab>()) hud.Node.Destroy();
    }

    /// <summary>The new, empty profile reaches its file with the next save.</summary>
    public static void ClearDeviceSettings()
    {
        // The game and the definition get the same new entity, so later changes to the profile
        // reach the one that the definition holds.
        GameManager.rirerIraz = RirerIrazAppStateDefinition.definition.entity = new RirerIrazAppStateEntity();
        DeviceSettings.DeleteAll();
    }

    /// <summary>Leaves the way back as it is.</summary>
    public static void ReloadPage() => Pages.Open(Pages.Name);

    /// <summary>Returns the picture's name below the data folder.</summary>
    public static string TakeScreenshot()
    {
        string name = $"screenshots/s_{Guid.NewGuid()}.png", path = Path.Combine(GameManager.persistentPath, name);
        // WriteAllBytes doesn't create folders, so this has to come first.
        Files.MakeFolder(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, Screenshot.Png());
        Log.Info("Screenshot captured: " + name);
        return name;
    }

    public static void OpenAuction() => Scene.loadAdditive(Scene.PLAYER_AUCTION);

    public static void AdvanceClock(TimeSpan span)
    {
        // Catches both a missing service and one whose timer hasn't been initialised, so the span
        // is added only to a clock that has started.
        if (DezodOdaPrefab.prefab is not { timerInitialised: true } service)
        {
            Log.Warning("Developer Tools: the game's clock hasn't started yet.");
            return;
        }
        service.currentDatetime += span;
        Log.Info("Developer Tools: the clock reads " + service.currentDatetime);
    }
}
