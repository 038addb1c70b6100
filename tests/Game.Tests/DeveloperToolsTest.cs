// Player builds have none of it.
#if DEBUG
using System.Text.Json;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

public sealed class DeveloperToolsTest : PageTest
{
    public DeveloperToolsTest() : base("mid-season")
    {
        GameManager.DEBUG_isDebugMode = true;
        Open(Scene.MAIN_MENU);
    }

    public override void Dispose()
    {
        GameManager.DEBUG_isDebugMode = GameManager.disableInjuries = GameManager.debuggingStatsEnabled = false;
        base.Dispose();
    }

    [Fact]
    public void The_overlay_changes_the_squad_the_switches_and_the_clock()
    {
        Tap("debugging_overlay_button");
        Picture("developers-overlay");
        var club = career.playerTeam.players;
        club[0].currentSkill.consistency = 95;
        Tap("trigger_99_rated_players");
        Assert.Equal(99, club[0].currentSkill.consistency);
        int squad = club.Count, offered = career.market.players.Count;
        Tap("sign_player");
        Assert.Equal((squad + 1, offered - 1), (club.Count, career.market.players.Count));

        var list = Pages.Root!.Find<DebuggingOverlay>()!.scrollRect;
        list.Position = 0;
        host.Run(.2);
        Tap(Named("disable_injuries").Find<VornCheckbox>()!.Node);
        Tap(Named("show_debug_data").Find<VornCheckbox>()!.Node);
        Assert.True(GameManager.disableInjuries);
        Picture("developers-overlay-foot");

        list.Position = 1;
        host.Run(.2);
        var before = DezodOdaPrefab.prefab!.currentDatetime;
        Type("date_time", "next Tuesday");
        Tap("set_date_time");
        Assert.Equal(before, DezodOdaPrefab.prefab.currentDatetime);
        Type("date_time", "2027-03-01 10:00");
        Tap("set_date_time");
        Assert.Equal(new DateTime(2027, 3, 1, 10, 0, 0), DezodOdaPrefab.prefab.currentDatetime);
    }

    [Fact]
    public void A_match_that_is_on_keeps_the_next_one_waiting()
    {
        int played = career.currentSeason.scorecards.Count;
        DeveloperTools.SimulateNextMatch();
        Assert.True(career.currentSeason.scorecards.Count > played);
        DeveloperTools.PlaySuperOver();
        var match = career.currentUserMatchController;
        Assert.Equal((MatchState.SUPER_OVER_START, match.scorecard.firstInning.runsScored), (match.getMatchState(), match.scorecard.secondInning.runsScored));
        DeveloperTools.PlayRain(RainDebug.Kind.Chase);
        Assert.Same(match, career.currentUserMatchController);
    }

    [Fact]
    public void Seasons_and_the_champions_league_can_be_had_at_once()
    {
        int year = career.currentYear;
        DeveloperTools.NextSeason();
        Until(() => career.currentYear > year && Popup == null);
        DeveloperTools.StartChampionsLeague();
        host.Run(1);
        Assert.True(career.currentSeason.isChampionsLeague());
        Assert.NotNull(career.getUserNextFixture());
    }

    /// <summary>What a random hand stops at, each time after a step in which all is well.</summary>
    [Fact]
    public void The_books_notice_what_a_player_loses_and_nothing_else()
    {
        var books = new RandomHandBooks();
        var squad = career.playerTeam.players;
        Player man = squad[^1], newcomer = career.market.players[0];
        var strength = PlayerAttribute.getRandomStrengthFor(man)!;

        Fine(() => { });
        Wrong("Nothing came", () => Pay());
        Fine(() => { Pay(); man.currentContract = PlayerContract.ForSeasons(career.currentYear + 5, 6, 1000); });
        Wrong("again and again", () => career.bank.processOtherIncome(1000));
        Fine(() => { career.bank.processOtherIncome(1000); career.numAdsWatched++; });
        Fine(() => career.wheelOfFortuneManager.pendingTrainingPack = new(strength));
        Wrong("Gone", () => career.wheelOfFortuneManager.pendingTrainingPack = null);
        Fine(() => strength.giveTo(man));
        Wrong("twice", () => man.currentSkill.attributes.Add(strength));
        man.currentSkill.attributes.Remove(strength);
        var academy = career.youthAcademyManager;
        Wrong("two places", () => academy.currentIntake().Add(academy.youthAcademySlots[0].player!));
        academy.currentIntake().Clear();
        Wrong("two places", () => squad.Add(newcomer));
        squad.Remove(newcomer);
        Fine(() => career.playerTeam.makeCaptain(man));
        Wrong("is the captain", () => squad.Remove(man));

        void Pay() => career.bank.processTransferExpenditure(1000, () => { }, () => Assert.Fail("The club is poor."));
        void Fine(Action step) { step(); Assert.Empty(books.Compare()); }
        void Wrong(string what, Action step) { step(); Assert.Contains(what, Assert.Single(books.Compare())); }
    }

    [Fact]
    public async Task Runs_without_a_window_play_on_a_copy_and_know_nothing_beyond_it()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "links are for administrators there");
        string his = Directory.CreateDirectory(Path.Combine(Files.DataFolder, "his")).FullName, copy = Directory.CreateDirectory(Path.Combine(Files.DataFolder, "copy")).FullName;
        string settings = $$"""{ "{{CloudFileStore.FolderSetting}}": {{JsonSerializer.Serialize(his)}}, "sound_enabled": 0 }""";
        foreach (var (name, text) in new[] { (DataFiles.Settings, settings), (DataFiles.Career, "a career"), (DataFiles.Profile, ""), ("novel.txt", "Chapter one") })
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(his, name))!);
            File.WriteAllText(Path.Combine(his, name), text);
        }
        File.CreateSymbolicLink(Path.Combine(his, DataFiles.Letters), Path.Combine(his, "novel.txt"));
        using var open = OnlyGame.Claim(his);
        try
        {
            Sandbox.Fill(his, copy);
            Assert.Equal(new[] { DataFiles.Career, DataFiles.Profile, DataFiles.Settings }.Order(), Directory.GetFiles(copy, "*", SearchOption.AllDirectories).Select(path => Path.GetRelativePath(copy, path)).Order());
            Assert.Equal((false, false, "a career"), (CloudFileStore.IsAvailable, GameManager.soundEnabled, File.ReadAllText(Path.Combine(copy, DataFiles.Career))));
            Assert.Equal(Sandbox.NoWeb, (await Web.Get("https://example.org")).Error);
            Assert.Equal(settings, File.ReadAllText(Path.Combine(his, DataFiles.Settings)));
        }
        finally { Web.Use(null); }
    }

    [Fact]
    public void A_script_walks_through_the_game_and_takes_numbered_pictures()
    {
        var guide = new Node("guide");
        guide.Survive();
        var tour = guide.Add(new DeviceQATour { marker = new(["scene:settings", "click:Back", "wait:1", "shot", "scroll:0"], settle: .1f) });
        Assert.True(JsonSaveExporter.Export(career, SaveGameSlot.SLOT_1));
        Scene.load(Scene.START_MENU_QOV);
        string folder = Path.Combine(GameManager.persistentPath, DeviceQATour.OutputFolder);
        Until(() => File.Exists(Path.Combine(folder, "done.txt")));
        Assert.Equal(["00-start_menu_qov.png", "01-main_menu.png", "02-settings.png", "03-main_menu.png"], Directory.GetFiles(folder, "*.png").Select(Path.GetFileName).Order());
        Assert.Equal(("active", "healthy", "none"), (DeviceQAProbe.CurrentState().career, DeviceQAProbe.CurrentState().balanceBand, DeviceQAProbe.CurrentState().matchPhase));
    }
}
#endif
