using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

/// <summary>The title page as a player meets it: with and without a career on disk, through taps.</summary>
public sealed class TitleTest : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("kestova").FullName;
    private readonly HeadlessHost host = new(scale: 1) { FrameSeconds = 1 / 30.0, Draws = false };

    public TitleTest()
    {
        GameManager.persistentPath = folder;
        NewProcess.Begin();
        GameStart.Register();
        foreach (var scene in new[] { Scene.PICK_LEAGUE, Scene.MAIN_MENU, Scene.END_SEASON }) Pages.Register(scene.name, () => { var root = new Node(scene.name); root.Add<Canvas>(); return root; });
    }

    public void Dispose()
    {
        host.Dispose();
        // What was read from this folder must not be written to another.
        NewProcess.Begin();
        GameManager.persistentPath = "";
        Directory.Delete(folder, recursive: true);
    }

    private static string SlotFile => JsonSaveExporter.PathForSlot(SaveGameSlot.SLOT_1);

    private static void SaveCareer(int matches)
    {
        using var career = new HeadlessCareer();
        for (int i = 0; i < matches; i++) career.PlayNextMatch();
        Assert.True(JsonSaveExporter.Export(career.Game, SaveGameSlot.SLOT_1));
        JsonSaveExporter.WriteAtomic(RirerIrazAppStateDefinition.JsonPath, JsonRirerIrazSerializer.Serialize(new RirerIrazAppStateEntity()));
    }

    private void OpenTitle()
    {
        Scene.load(Scene.START_MENU_QOV);
        host.Frame();
        Until(() => Shown("Menu") && (Shown("Returning career") || Shown("New game")));
        host.Run(.1);
    }

    private void ContinueNewCareer()
    {
        SaveCareer(matches: 0);
        OpenTitle();
        QovSaveGameSlot.shown!.continueGame();
        Until(() => Scene.currentScene == Scene.MAIN_MENU && Pages.Name == Scene.MAIN_MENU.name);
    }

    /// <summary>Workers read the files, so frames go by until they have.</summary>
    private void Until(Func<bool> condition)
    {
        for (int i = 0; i < 2000 && !condition(); i++) { host.Frame(); Thread.Sleep(5); }
        Assert.True(condition());
    }

    private static bool Shown(string name) => GameManager.canvas.Named(name) is { OnInTree: true } node && FadeGroup.OpacityAt(node) > 0;

    private void Tap(string name) => host.Tap(GameManager.canvas.Named(name)!);

    private static StartMenuPresentation Page => GameManager.canvas.Find<StartMenuPresentation>()!;

    [Fact]
    public void Without_a_career_the_crowd_asks_who_you_will_be_and_a_new_game_can_be_left_again()
    {
        OpenTitle();
        Assert.False(Shown("Returning career"));
        host.Run(5);
        var first = Page.Spelled!;
        Assert.Equal("WHO WILL YOU BE?", first.top);
        // A tap on the grass does nothing, one on the stand turns the cards.
        host.Tap(168, 330);
        Assert.Same(first, Page.Spelled);
        host.Tap(168, 150);
        Assert.NotSame(first, Page.Spelled);

        PickCityScene.selectLeague(LeagueType.INDIA);
        Tap("New game");
        host.Frame();
        Assert.Equal(Scene.PICK_LEAGUE, Scene.currentScene);
        Assert.Equal(LeagueType.AUSTRALIA, PickCityScene.leaguePicked);
        Scene.unloadActiveScene();
        Until(() => Shown("Restore save"));
        Assert.Equal(Scene.START_MENU_QOV, Scene.currentScene);
    }

    [Fact]
    public void A_saved_career_is_shown_and_opened_once_however_often_one_taps()
    {
        SaveCareer(matches: 2);
        OpenTitle();
        Assert.False(Shown("New game"));
        Until(() => Shown("Career summary"));
        int loads = 0;
        void Count(LogLine line) { if (line.Text.Contains("consumed the preloaded game")) loads++; }
        Log.Written += Count;
        var slot = QovSaveGameSlot.shown!;
        slot.continueGame();
        slot.continueGame();
        slot.newGame();
        Until(() => Scene.currentScene == Scene.MAIN_MENU && Pages.Name == Scene.MAIN_MENU.name);
        Log.Written -= Count;
        Assert.Equal(1, loads);
        Assert.Equal(2, GameManager.currentGame.currentSeason.scorecards.Count(card => card.isTeamPlaying(GameManager.currentGame.playerTeam)));
    }

    [Fact]
    public void Whoever_leaves_finds_career_and_coins_as_they_were()
    {
        ContinueNewCareer();
        (GameManager.currentGame.points, GameManager.rirerIraz.coins) = (7, 77);
        AppLife.Close();
        Assert.Equal(7, JsonSaveImporter.Import(SaveGameSlot.SLOT_1)!.points);
        Assert.Contains("\"coins\":77", File.ReadAllText(RirerIrazAppStateDefinition.JsonPath));
    }

    /// <summary>A window stays open over night, and the folder of saved careers is kept in step with another computer's.</summary>
    /// <param name="newer">A later game played there, and names the states in a way that nobody knows yet.</param>
    [Theory]
    [InlineData(true, false), InlineData(false, false), InlineData(true, true), InlineData(false, true)]
    public void A_career_that_comes_from_another_computer_stays_where_nobody_played(bool atTitle, bool newer)
    {
        ContinueNewCareer();
        if (atTitle) MainMenu.onClickStartupScreen();
        if (atTitle) Until(() => Pages.Name == Scene.START_MENU_QOV.name && Shown("Career summary"));
        GameManager.currentGame.points += 7;
        string theirs = $"{JsonGameSerializer.ToJsonString(GameManager.currentGame)[..^1]}{GameManager.currentGame.sitting.Line.Then(7, 1).Member}}}";
        GameManager.currentGame.points -= 7;
        if (newer) theirs = "{\"packed\":\"x\",\"gameVersion\":\"99.0.0\"}";
        File.WriteAllText(SlotFile, theirs);
        // As when the day's packs come in the night.
        SaveGameCheckpoint.yesPleaseSave = true;
        host.Close();
        Assert.True(AppLife.IsClosing);
        Assert.Equal(theirs, File.ReadAllText(SlotFile));
    }

    [Fact, ProvokesErrors]
    public void One_that_a_newer_game_has_played_meanwhile_is_neither_opened_nor_replaced()
    {
        ContinueNewCareer();
        MainMenu.onClickStartupScreen();
        Until(() => Pages.Name == Scene.START_MENU_QOV.name && Shown("Career summary"));
        string theirs = JsonGameSerializer.ToJsonString(GameManager.currentGame)[..^1] + ",\"gameVersion\":\"99.0.0\"}";
        File.WriteAllText(SlotFile, theirs);
        QovSaveGameSlot.shown!.continueGame();
        Until(() => Pages.Name == Scene.MAIN_MENU.name || Overlay.AllOpen.Any(popup => popup.overlayText?.Text == QovSaveGameSlot.SaveNewerText));
        host.Close();
        Assert.Equal((Scene.START_MENU_QOV.name, theirs), (Pages.Name, File.ReadAllText(SlotFile)));
    }

    [Fact, ProvokesErrors]
    public void A_save_that_failed_on_minimising_is_made_up_for_on_closing()
    {
        ContinueNewCareer();
        GameManager.currentGame.points = 7;
        // A folder in the way of the temporary file stands for a disk that refuses.
        Directory.CreateDirectory(Files.BesideOf(SlotFile));
        AppLife.GoToBackground();
        Directory.Delete(Files.BesideOf(SlotFile));
        Assert.NotEqual(7, JsonSaveImporter.Import(SaveGameSlot.SLOT_1)!.points);
        AppLife.Close();
        Assert.Equal(7, JsonSaveImporter.Import(SaveGameSlot.SLOT_1)!.points);
    }

    [Fact, ProvokesErrors]
    public void A_damaged_save_is_reported_and_no_new_game_is_offered_over_it()
    {
        SaveCareer(matches: 0);
        File.WriteAllText(SlotFile, "{ \"half\": ");
        OpenTitle();
        Assert.False(Shown("New game"));
        for (int round = 0; round < 2; round++)
        {
            Tap("Continue");
            Until(() => Overlay.AllOpen.Any(popup => popup.title?.Text == QovSaveGameSlot.SaveUnreadTitle));
            ((AlertOverlay)Overlay.AllOpen[^1]).onClickAcknowledgeButton();
            host.Frame();
        }
        Assert.Equal(Scene.START_MENU_QOV, Scene.currentScene);
    }

    [Fact, ProvokesErrors]
    public void A_career_that_fails_on_its_way_to_its_page_is_not_saved_half_changed()
    {
        SaveCareer(matches: 0);
        byte[] good = File.ReadAllBytes(SlotFile);
        OpenTitle();
        QovSaveGameSlot.shown!.continueGame();
        Until(() => GameManager.currentGame != null);
        GameManager.currentGame.seasonManager = null!;
        Until(() => Overlay.AllOpen.Any(popup => popup.title?.Text == QovSaveGameSlot.SaveUnreadTitle));
        Assert.Null(GameManager.currentGame);
        AppLife.Close();
        Assert.Equal(good, File.ReadAllBytes(SlotFile));
    }

    [Fact]
    public void A_deleted_club_stays_deleted()
    {
        SaveCareer(matches: 0);
        OpenTitle();
        Until(() => Shown("Career summary"));
        Tap("Delete save");
        host.Run(.5);
        SaveGameCheckpoint.yesPleaseSave = true;
        ((YesNoOverlay)Overlay.AllOpen[^1]).onClickYes();
        Until(() => Shown("New game"));
        Assert.False(File.Exists(SlotFile));
        Assert.False(SaveGameCheckpoint.yesPleaseSave);
        Assert.False(Shown("Returning career"));
    }

    [Fact]
    public void A_backup_brings_a_deleted_career_back()
    {
        string cloud = Directory.CreateDirectory(Path.Combine(folder, "cloud")).FullName;
        DeviceSettings.Set(CloudFileStore.FolderSetting, "");
        SaveCareer(matches: 1);
        OpenTitle();
        FolderDialog.Opener = chosen => chosen(cloud);
        try
        {
            VornCloudUtils.signInAndUploadSaveFile(autoUpload: true);
            Tap("choose_folder");
            host.Frame();
            Tap("continue");
            Until(() => Overlay.AllOpen.Any(popup => popup.title?.Text == BackupSaveFileOverlay.Done));
            string saved = File.ReadAllText(SlotFile);

            // On another computer, where nobody has played yet.
            GameManager.persistentPath = Directory.CreateDirectory(Path.Combine(folder, "other")).FullName;
            NewProcess.Begin();
            DeviceSettings.DeleteAll();
            OpenTitle();
            Tap("Restore save");
            Until(() => Overlay.AnyOpen);
            Tap("choose_folder");
            host.Frame();
            Tap("continue");
            Until(() => Overlay.AllOpen.Any(popup => popup.title?.Text == ReturningUserOverlay.Done));
            Tap("close");
            Until(() => Shown("Returning career"));
            Assert.Equal(saved, File.ReadAllText(SlotFile));
        }
        finally
        {
            FolderDialog.Opener = null;
            DeviceSettings.Set(CloudFileStore.FolderSetting, "");
        }
    }

    [Fact]
    public void A_card_is_built_from_a_career_that_nobody_has_opened()
    {
        using var career = new HeadlessCareer();
        for (int i = 0; i < 3; i++) career.PlayNextMatch();
        var saved = career.Game;
        var open = StartMenuCareerCard.Build(saved)!;
        GameManager.LeaveCareer();
        var card = StartMenuCareerCard.Build(saved)!;
        Assert.Null(GameManager.currentGame);
        Assert.Equal((open.club, open.details, open.position, open.hook), (card.club, card.details, card.position, card.hook));
        Assert.Equal(3, card.form.Count);
        Assert.Equal("NEXT", card.nextLabel);
        Assert.Matches(@"^v .+ \((H|A)\) · (Mon|Tue|Wed|Thu|Fri|Sat|Sun)$", card.hook);
        Assert.Matches(@"^\d(ST|ND|RD|TH) OF \d+$", card.position);
        saved.league.playerTeam.name = "";
        Assert.Null(StartMenuCareerCard.Build(saved));
    }

    [Fact]
    public void The_card_says_whether_the_next_match_is_at_home()
    {
        using var career = new HeadlessCareer();
        var places = new HashSet<string>();
        for (int matches = 0; matches < 6; matches++, career.PlayNextMatch())
        {
            var next = career.Game.getUserNextFixture()!;
            if (!next.matchType.Equals(Career.MatchType.LEAGUE_GROUP_MATCH)) continue;
            string place = next.homeTeam == career.Club ? "(H)" : "(A)";
            Assert.Contains(place, StartMenuCareerCard.Build(career.Game)!.hook);
            places.Add(place);
        }
        Assert.Equal(2, places.Count);
    }

    [Theory]
    [InlineData(false, "RUNNERS-UP")]
    [InlineData(true, "CHAMPIONS LEAGUE WINNERS")]
    public void The_champions_league_is_decided_in_its_final(bool won, string says)
    {
        var saved = PlayedCareers.Open("champions-league");
        PlayedCareers.PlaySeason(saved);
        var final = saved.knockoutCupManager.current!.rounds[^1].ties[0];
        final.home = saved.playerTeam;
        final.winner = won ? final.home : final.away;
        GameManager.LeaveCareer();
        Assert.Equal(says, StartMenuCareerCard.Build(saved)!.position);
    }

    [Theory]
    [InlineData(87, 3, 12, 4, 156, false, "87/3 after 12.4 overs · chasing 156", "87/3 · chasing 156")]
    [InlineData(1, 0, 1, 0, 0, false, "1/0 after 1 over", "1/0 after 1 over")]
    [InlineData(41, 2, 1, 3, 0, true, "2/41 after 1.3 overs", "2/41 after 1.3 overs")]
    [InlineData(0, 0, 0, 0, 156, false, "Chasing 156", "Chasing 156")]
    [InlineData(0, 0, 0, 0, 0, false, "About to start", "About to start")]
    public void A_match_in_progress_in_a_line(int runs, int wickets, int overs, int balls, int target, bool reversed, string line, string shortLine) =>
        Assert.Equal((line, shortLine), StartMenuCareerCard.LiveWords(StartMenuCareerCard.LiveState.Playing, runs, wickets, overs, balls, target, reversed));
}
