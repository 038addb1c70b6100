using Kestova.Career;
using Kestova.Engine;
using Xunit;
using static Kestova.Career.SaveGameAppStateDefinition;

namespace Kestova.Screens.Tests;

/// <summary>Backups that run by themselves, and what they ask before they replace another career's.</summary>
public sealed class BackupTest : PageTest
{
    [Theory]
    [InlineData(-1e8, "Unknown"), InlineData(-5, "Just now"), InlineData(1.9, "Just now"), InlineData(59.9, "59 seconds ago"), InlineData(119, "1 minute ago")]
    [InlineData(120, "2 minutes ago"), InlineData(7199, "1 hour ago"), InlineData(7200, "2 hours ago"), InlineData(180_000, "50 hours ago")]
    public void The_age_of_a_backup_in_words(double seconds, string words) => Assert.Equal(words, SaveGameUploadManager.LastUploadReadable(TimeSpan.FromSeconds(seconds)));

    [Fact]
    public void A_career_is_backed_up_by_itself_and_the_answer_about_another_one_is_kept()
    {
        string shared = Directory.CreateDirectory(Path.Combine(Files.DataFolder, "shared")).FullName, backup = Path.Combine(shared, "saves", "player", CLOUD_JSON_FILE_NAME);
        DeviceSettings.Set(CloudFileStore.FolderSetting, shared);
        SaveGameUploadManager.startedNewCareer();
        Open(Scene.MAIN_MENU);
        ClosePopups();
        Assert.True(Wait(definition.saveGameAsync(false)));
        var backingUp = SaveGameUploadManager.backUpIfDue(SaveGameSlot.SLOT_1, () => true);
        Until(() => backingUp.IsCompleted);
        Assert.True(File.Exists(backup));
        Assert.False(SaveGameUploadManager.shouldUploadSaveFile());

        byte[] first = File.ReadAllBytes(backup);
        career.leaderboardID = "another";
        SaveGameUploadManager.startedNewCareer();
        // The profile was shut while the new career began, and is back with the day of the last one's backup.
        GameManager.rirerIraz.lastSaveUploadTime = StageClock.UtcNow.AddDays(-1);
        VornCloudUtils.signInAndUploadSaveFile(autoUpload: true);
        Until(() => Overlay.AllOpen is [.., { title.Text: BackupClashPopup.Title }]);
        host.Run(1);
        Picture("backup-clash");
        Tap("no");
        Until(() => DeviceSettings.GetText("first_backup_kept_pair").Length > 0 && Overlay.AllOpen is [{ title.Text: "Your backup is kept" }]);
        Assert.Equal(first, File.ReadAllBytes(backup));
        Assert.Equal(FirstBackupGuard.Outcome.Keep, Check());
    }

    [Fact]
    public void A_newer_backup_of_the_same_career_is_not_replaced_unasked()
    {
        PlayedCareers.Open("mid-season");
        string backup = BackUp();
        // Another device wrote it, and here lies an older state of the career.
        SharedBackup.ForgetWritten();
        byte[] newer = File.ReadAllBytes(backup);
        List<Scorecard> played = [.. career.currentSeason.scorecards];
        career.currentSeason.scorecards.RemoveRange(2, played.Count - 2);
        Assert.True(Wait(definition.saveGameAsync(false)));

        // "Continue", pressed while the backup was being looked at, is no answer: the next calm page asks.
        bool calm = false;
        LongAfter();
        var backingUp = SaveGameUploadManager.backUpIfDue(SaveGameSlot.SLOT_1, () => calm);
        host.Run(1);
        Thread.Sleep(1500);
        host.Run(1);
        Assert.False(backingUp.IsCompleted);
        Assert.Null(Popup);
        calm = true;
        Until(() => Overlay.AllOpen is [{ title.Text: BackupClashPopup.Title }]);
        host.Run(1);
        Picture("backup-clash-same-career");
        Tap("no");
        Until(() => backingUp.IsCompleted);
        Assert.Equal(newer, File.ReadAllBytes(backup));
        ClosePopups();
        Assert.Equal(FirstBackupGuard.Outcome.Keep, Check());

        // The other device has gone on: that is another backup than the one he kept.
        File.WriteAllBytes(backup, [.. newer, (byte)' ']);
        Assert.Equal(FirstBackupGuard.Outcome.NotAsked, Check(calm: false));
        File.WriteAllBytes(backup, newer);

        // He may play on past it: what he kept holds matches of its own.
        career.currentSeason.scorecards = played;
        career.bank.processOtherExpenditureAllowingNegativeBalance(9_000);
        Assert.Equal(FirstBackupGuard.Outcome.Keep, Check());
    }

    /// <summary>What lies there; what comes of a backup that runs by itself, without a change here since the last one and with one; and of one by hand.</summary>
    [Theory, ProvokesErrors]
    [InlineData("nothing", "Upload", "Upload", "Upload")]
    [InlineData("nothing any more", "Unreachable", "Unreachable", "Unreachable")]
    [InlineData("nothing yet, on a new computer", "Unreachable", "Unreachable", "Unreachable")]
    [InlineData("my last one", "Upload", "Upload", "Upload")]
    [InlineData("an older one of mine, which a sync program brings back", "Upload", "Upload", "Upload")]
    [InlineData("an older one of mine, from a computer that only looked", "Upload", "Upload", "Upload")]
    [InlineData("mine, from a computer that only looked", "Upload", "Upload", "Upload")]
    [InlineData("mine, played on elsewhere", "Keep, go on?", "Ask", "Ask")]
    [InlineData("mine, played on elsewhere, and declined", "Keep", "Ask", "Ask")]
    [InlineData("mine, played on elsewhere without what was played here last", "Ask", "Ask", "Ask")]
    [InlineData("mine, with coins spent elsewhere", "Keep, go on?", "Ask", "Ask")]
    [InlineData("mine, with a youngster signed elsewhere", "Keep, go on?", "Ask", "Ask")]
    [InlineData("mine, with more coins, from before all that", "Keep", "Ask", "Ask")]
    [InlineData("mine, from before all that", "Keep", "Ask", "Ask")]
    [InlineData("half a file", "Ask", "Ask", "Ask")]
    [InlineData("another program's", "Ask", "Ask", "Ask")]
    [InlineData("my brother's", "Ask", "Ask", "Ask")]
    [InlineData("mine, played on elsewhere, and kept", "Keep", "Keep", "Ask")]
    [InlineData("half a file, and kept", "Keep", "Keep", "Ask")]
    [InlineData("my brother's, kept, and played on", "Keep", "Keep", "Ask")]
    public void Whose_backup_it_is_decides_what_becomes_of_it(string there, string unchanged, string changed, string byHand)
    {
        string beforeThat = Bundle();
        Spend(1_000);
        string backup = BackUp(), older = File.ReadAllText(backup);
        Spend(1_000);
        BackUp();
        string last = File.ReadAllText(backup);
        if (there.StartsWith("nothing")) File.Delete(backup);
        if (there is "nothing" or "nothing yet, on a new computer") SharedBackup.TakeFolderAsItIs();
        if (there.StartsWith("nothing yet")) Assert.False(Restores());
        if (there.StartsWith("an older one")) File.WriteAllText(backup, there.Contains("only looked") ? older + " " : older);
        if (there.Contains("before all")) File.WriteAllText(backup, beforeThat);
        if (there.StartsWith("another program")) File.WriteAllText(backup, "[]");
        if (there.StartsWith("half")) File.WriteAllText(backup, last[..(last.Length / 2)]);
        if (there == "mine, from a computer that only looked") { GameManager.rirerIraz.saves++; Elsewhere(); }
        if (there.StartsWith("mine, played on")) Elsewhere(spent: 5_000, parted: there.Contains("without"));
        if (there.Contains("coins spent")) Elsewhere(coins: -5);
        if (there.Contains("more coins")) Elsewhere(coins: 30, parted: true);
        if (there.Contains("youngster"))
        {
            var (place, before) = (career.youthAcademyManager.youthAcademySlots[0], career.youthAcademyManager.youthAcademySlots[0].player);
            career.youthAcademyManager.admit(place, YouthPlayer.generateYouthPlayer(Country.INDIA, 40));
            Elsewhere();
            place.player = before;
        }
        if (there.Contains("brother")) Elsewhere(id: "his");
        if (there.Contains("kept")) Assert.Equal("Ask", Comes(true, "no"));
        if (there.Contains("declined")) Assert.Equal("Keep, go on?", Comes(false, "no"));
        if (there.Contains("brother's, kept")) Elsewhere(spent: 9_000, id: "his");
        string lies = File.Exists(backup) ? File.ReadAllText(backup) : "";
        Assert.Equal(unchanged, Comes(false));
        Spend(7_000);
        Assert.Equal((changed, byHand), (Comes(false), Comes(true)));
        Assert.Equal(lies, File.Exists(backup) ? File.ReadAllText(backup) : "");

        bool Restores()
        {
            bool done = false;
            var restore = definition.downloadEntityAndParse(null, _ => done = true, null);
            Until(() => restore.IsCompleted);
            return done;
        }
        void Spend(int money) => career.bank.otherExpenditureThisSeason += money;
        void Elsewhere(int spent = 0, int coins = 0, string? id = null, bool parted = false)
        {
            Spend(spent);
            GameManager.rirerIraz.coins += coins;
            File.WriteAllText(backup, Bundle(id, parted ? null : LineHere));
            Spend(-spent);
            GameManager.rirerIraz.coins -= coins;
        }
        string Comes(bool hand, string? answer = null)
        {
            var check = FirstBackupGuard.checkAsync(hand, () => true);
            Until(() => check.IsCompleted || Overlay.AnyOpen);
            string outcome = Overlay.AnyOpen && !check.IsCompleted ? "Ask" : Wait(check).Outcome.ToString();
            if (outcome == "Ask" && answer != null) Tap(answer);
            else if (outcome == "Ask") Overlay.AllOpen[0].Node.Destroy();
            Wait(check);
            if (outcome != "Ask" && Overlay.AnyOpen)
            {
                outcome += ", go on?";
                if (answer != null) Tap(answer);
            }
            ClosePopups();
            return outcome;
        }
    }

    /// <summary>Its note of the last backup holds the file's time, too.</summary>
    [Fact]
    public void Coins_spent_since_a_backup_of_an_older_version_raise_no_question()
    {
        BackUp();
        string path = definition.getCloudJsonStoragePath();
        DeviceSettings.Set("backup_last_upload", $"{path}\n8de4c1f7a3b2900-{Wait(CloudFileStore.Current.Generation(path))}\n{career.leaderboardID}");
        GameManager.rirerIraz.coins -= 5;
        Assert.Equal(FirstBackupGuard.Outcome.Upload, Check(calm: false));
    }

    [Fact, ProvokesErrors]
    public void A_disk_that_never_answers_holds_nobody_up()
    {
        BackUp();
        host.WaitsForWorkers = false;
        var answers = new ManualResetEventSlim();
        FolderCloudStore.Reaching = _ => answers.Wait();
        TimeSpan before = CloudFileStore.StorageRetryTime;
        CloudFileStore.StorageRetryTime = TimeSpan.FromSeconds(.5);
        try
        {
            BackupSaveFileOverlay.load(shouldAutoUpload: true);
            Until(() => Overlay.AllOpen is [{ title.Text: BackupSaveFileOverlay.Failed }]);
            // The next one needn't wait to hear the same.
            CloudFileStore.StorageRetryTime = TimeSpan.FromDays(1);
            Assert.Equal(FirstBackupGuard.Outcome.Unreachable, Check(byHand: true));
        }
        finally
        {
            CloudFileStore.StorageRetryTime = before;
            answers.Set();
        }
    }

    /// <summary>Those who bring it to his other computer read it, too, and there he may have another number.</summary>
    [Fact]
    public void A_backup_has_the_rights_of_the_player_s_other_files()
    {
        if (OperatingSystem.IsWindows()) return;
        string backup = BackUp(), letter = Path.Combine(Directory.CreateDirectory(Path.Combine(Files.DataFolder, "letters")).FullName, "letter.txt");
        File.WriteAllText(letter, "Dear Anna");
        Assert.Equal(File.GetUnixFileMode(letter), File.GetUnixFileMode(backup));
        Assert.Equal(File.GetUnixFileMode(Path.GetDirectoryName(letter)!), File.GetUnixFileMode(Path.GetDirectoryName(backup)!));
    }

    [Fact]
    public void What_was_played_until_the_window_closed_is_in_the_backup()
    {
        // The folder has been chosen, and nothing lies there yet.
        string shared = Directory.CreateDirectory(Path.Combine(Files.DataFolder, "shared")).FullName, backup = Path.Combine(shared, "saves", "player", CLOUD_JSON_FILE_NAME);
        DeviceSettings.Set(CloudFileStore.FolderSetting, shared);
        RirerIrazAppStateDefinition.definition.entity = GameManager.rirerIraz;
        Open(Scene.MAIN_MENU);
        career.points += 7;
        AppLife.Close();
        Assert.Equal(career.points, careerFromBundle(File.ReadAllBytes(backup))!.points);

        // Whoever only looked has nothing to put over what a sync program may have on its way here.
        byte[] before = File.ReadAllBytes(backup);
        _ = definition.saveGameAsync(synchronousWrite: true);
        SaveGameUploadManager.BackUpOnLeaving();
        Assert.Equal(before, File.ReadAllBytes(backup));

        // One that runs just then comes to its end first.
        career.points += 7;
        _ = definition.saveGameAsync(synchronousWrite: true);
        SaveGameUploadManager.backupInProgress = true;
        Task.Delay(300).ContinueWith(_ => MainThread.Post(() => SaveGameUploadManager.backupInProgress = false));
        SaveGameUploadManager.BackUpOnLeaving();
        Assert.Equal(career.points, careerFromBundle(File.ReadAllBytes(backup))!.points);

        // Where somebody has played on meanwhile, he is asked first.
        career.bank.processOtherExpenditureAllowingNegativeBalance(9_000);
        string theirs = buildCloudBundle(JsonGameSerializer.ToJsonString(career), null);
        career.bank.otherExpenditureThisSeason -= 9_000;
        File.WriteAllText(backup, theirs);
        SaveGameUploadManager.BackUpOnLeaving();
        Assert.Equal(theirs, File.ReadAllText(backup));
    }

    [Fact]
    public void Another_computer_s_backup_that_comes_late_is_told_at_once()
    {
        string backup = BackUp();
        career.bank.processOtherExpenditureAllowingNegativeBalance(9_000);
        string theirs = buildCloudBundle(JsonGameSerializer.ToJsonString(career), null);
        career.bank.otherExpenditureThisSeason -= 9_000;
        for (int looks = 0; looks < 3; looks++)
        {
            if (looks == 1) File.WriteAllText(backup, theirs);
            var look = SaveGameUploadManager.backUpIfDue(SaveGameSlot.SLOT_1, () => true);
            Until(() => look.IsCompleted || Overlay.AnyOpen);
            Assert.Equal(looks == 1, Overlay.AllOpen is [{ title.Text: BackupClashPopup.Title }]);
            // It went away without an answer, and isn't asked again just now.
            if (looks == 1) Overlay.AllOpen[0].Node.Destroy();
            Until(() => look.IsCompleted);
        }
        Assert.Equal(theirs, File.ReadAllText(backup));
    }

    /// <summary>He kept his brother's backup for the club before, and none of the new one would be backed up until the next start.</summary>
    [Fact]
    public void An_answer_given_for_one_club_is_none_for_the_next()
    {
        string backup = BackUp(), his = Bundle("his");
        File.WriteAllText(backup, his);
        career.bank.processOtherExpenditureAllowingNegativeBalance(9_000);
        foreach (string club in new[] { "the first", "the next" })
        {
            career.leaderboardID = club;
            SaveGameUploadManager.startedNewCareer();
            for (int looks = 0; looks < 2; looks++)
            {
                var look = SaveGameUploadManager.backUpIfDue(SaveGameSlot.SLOT_1, () => true);
                Until(() => look.IsCompleted || Overlay.AnyOpen);
                Assert.Equal((club, looks == 0), (club, Overlay.AllOpen is [{ title.Text: BackupClashPopup.Title }]));
                if (looks == 0) Tap("no");
                Until(() => look.IsCompleted);
                ClosePopups();
            }
        }
        Assert.Equal(his, File.ReadAllText(backup));
    }

    [Fact]
    public void Two_computers_that_are_both_open_leave_each_other_s_backup_alone()
    {
        string backup = BackUp();
        // The other one has only looked at the career.
        string theirs = buildCloudBundle(JsonGameSerializer.ToJsonString(career), JsonRirerIrazSerializer.Serialize(GameManager.rirerIraz));
        File.WriteAllText(backup, theirs);
        var look = SaveGameUploadManager.backUpIfDue(SaveGameSlot.SLOT_1, () => true);
        Until(() => look.IsCompleted);
        Assert.Equal(theirs, File.ReadAllText(backup));
        // So there is nothing to ask about what is bought here from now on.
        GameManager.rirerIraz.coins -= 10;
        Assert.Equal(FirstBackupGuard.Outcome.Upload, Check(calm: false));
    }

    [Fact]
    public void A_window_that_stays_open_for_days_is_backed_up_meanwhile()
    {
        string backup = BackUp();
        SaveGameUploadManager.backUpWhenDue(SaveGameSlot.SLOT_1, SaveGameUploadManager.mayBackUpNow);
        career.points += 7;
        (DezodOdaPrefab.prefab!.timerInitialised, DezodOdaPrefab.prefab.currentDatetime) = (true, StageClock.UtcNow.AddHours(4));
        Until(() => careerFromBundle(File.ReadAllBytes(backup))!.points == career.points);
    }

    [Theory]
    [InlineData(true, true), InlineData(false, true), InlineData(true, false), InlineData(false, false)]
    public void Who_played_on_at_another_computer_goes_on_from_there(bool continuedAtOnce, bool playedHere)
    {
        PlayedCareers.Open("mid-season");
        GameManager.rirerIraz.saves += 100;
        string theirs = JsonGameSerializer.ToJsonString(career);
        int played = career.currentSeason.scorecards.Count;
        career.currentSeason.scorecards.RemoveRange(2, played - 2);
        File.WriteAllText(BackUp(), buildCloudBundle(theirs, JsonRirerIrazSerializer.Serialize(GameManager.rirerIraz), LineHere));
        if (playedHere) career.bank.processOtherExpenditureAllowingNegativeBalance(9_000);
        Assert.True(Wait(definition.saveGameAsync(false)));
        // This computer's own last backup was a moment ago.
        SaveGameUploadManager.Begin();
        if (continuedAtOnce) SaveGameUploadManager.backUpWhenDue(SaveGameSlot.SLOT_1, SaveGameUploadManager.mayBackUpNow);
        else
        {
            GameManager.currentGame = null;
            Scene.load(Scene.START_MENU_QOV);
        }
        if (playedHere)
        {
            Until(() => Overlay.AllOpen is [{ title.Text: BackupClashPopup.Title }]);
            Tap("no");
        }
        if (continuedAtOnce)
        {
            Until(() => Overlay.AllOpen is [YesNoOverlay { title.Text: "Go on from your backup?" }]);
            host.Run(1);
            Picture("backup-go-on");
            Tap("yes");
        }
        Until(() => Overlay.AllOpen is [.., YesNoOverlay { title.Text: ReturningUserOverlay.Question }]);
        host.Run(1);
        Tap("yes");
        Until(() => Overlay.AllOpen is [{ title.Text: ReturningUserOverlay.Done }]);
        host.Run(1);
        Tap("close");
        Until(() => QovSaveGameSlot.shown is { continueButton.On: true });
        QovSaveGameSlot.shown!.continueGame();
        Until(() => Pages.Name == Scene.MAIN_MENU.name);
        Assert.Equal(played, career.currentSeason.scorecards.Count);
        // The next time he is asked again.
        Assert.Equal("", DeviceSettings.GetText("first_backup_kept_pair"));
    }

    [Fact, ProvokesErrors]
    public void Who_could_not_leave_for_his_backup_is_not_offered_it_when_he_leaves_some_day()
    {
        BackUp();
        // A folder in the way of the temporary file stands for a disk that refuses.
        string inTheWay = Files.BesideOf(JsonSaveExporter.PathForSlot(SaveGameSlot.SLOT_1));
        Directory.CreateDirectory(inTheWay);
        career.points += 7;
        FirstBackupGuard.GoOnFrom(new(Whose.NothingNewHere, IsAhead: true));
        Until(() => Pages.Root!.Find<ToastOverlay>() != null);
        Assert.Equal(Scene.MAIN_MENU.name, Pages.Name);
        Directory.Delete(inTheWay);
        host.Run(3);
        MainMenu.onClickStartupScreen();
        Until(() => QovSaveGameSlot.shown is { continueButton.On: true });
        host.Run(1);
        Assert.Null(Popup);
    }

    [Fact, ProvokesErrors]
    public void The_question_comes_in_the_moment_that_allows_it()
    {
        string backup = BackUp(), whole = File.ReadAllText(backup);
        File.WriteAllText(backup, whole[..(whole.Length / 2)]);
        Stub(Scene.SETTINGS);
        Open(Scene.SETTINGS);
        GameManager.currentGame = null!;
        definition.invalidatePreload();
        int allowed = -1, shown = -1;
        var check = FirstBackupGuard.checkAsync(userInitiated: false, () => { allowed = StageClock.Frame; return true; });
        Until(() => { if (Overlay.AnyOpen && shown < 0) shown = StageClock.Frame; return shown >= 0; });
        Assert.Equal(allowed, shown);
        Tap("no");
        Assert.Equal(FirstBackupGuard.Outcome.Keep, Wait(check).Outcome);
        // Its other half arrives. The answer was not about this.
        File.WriteAllText(backup, whole);
        Assert.Equal(FirstBackupGuard.Outcome.Upload, Check());

        File.WriteAllText(JsonSaveExporter.PathForSlot(SaveGameSlot.SLOT_1), "{");
        definition.invalidatePreload();
        Assert.Equal(FirstBackupGuard.Outcome.Unreachable, Check());
    }

    [Fact]
    public void What_another_computer_writes_while_a_backup_waits_is_asked_about()
    {
        string backup = BackUp(), theirs = Bundle("another");
        LongAfter();
        var backingUp = SaveGameUploadManager.backUpIfDue(SaveGameSlot.SLOT_1, () => true);
        NoticeOverlay.load("In the way", "for a while");
        Thread.Sleep(500);
        host.Run(1);
        File.WriteAllText(backup, theirs);
        ClosePopups();
        Until(() => Overlay.AllOpen is [{ title.Text: BackupClashPopup.Title }]);
        Tap("no");
        Until(() => backingUp.IsCompleted);
        Assert.Equal(theirs, File.ReadAllText(backup));
        // He would lose all that he plays from now on with his disk, and isn't asked again.
        Assert.Equal(BackupSaveFileOverlay.Kept, Overlay.AllOpen[^1].title!.Text);
        host.Run(1);
        Picture("backup-kept");
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_yes_counts_for_the_backup_that_was_shown(bool byHand)
    {
        string backup = BackUp();
        // It grows while the question stands open over night.
        string[] nights = [.. Enumerable.Range(1, 2).Select(_ => { career.bank.otherExpenditureThisSeason += 5_000; return Bundle(); })];
        career.bank.otherExpenditureThisSeason -= 9_000;
        File.WriteAllText(backup, nights[0]);
        LongAfter();
        var backingUp = byHand ? Task.CompletedTask : SaveGameUploadManager.backUpIfDue(SaveGameSlot.SLOT_1, () => true);
        if (byHand) BackupSaveFileOverlay.load(shouldAutoUpload: true);
        for (int night = 0; night < 2; night++)
        {
            Until(() => Overlay.AllOpen is [.., { title.Text: BackupClashPopup.Title }]);
            host.Run(2 * Deliberate.REST);
            File.WriteAllText(backup, nights[1]);
            Tap("yes");
        }
        Until(() => byHand ? Overlay.AllOpen is [{ title.Text: BackupSaveFileOverlay.Done }] : backingUp.IsCompleted);
        Assert.Equal(career.bank.otherExpenditureThisSeason, careerFromBundle(File.ReadAllBytes(backup))!.bank.otherExpenditureThisSeason);
        // A sync program that brings it back asks nothing anew.
        File.WriteAllText(backup, nights[1]);
        // The popup hears a little later than the folder that all is there.
        if (byHand) Until(() => Overlay.AllOpen[^1].AndroidBackWayOut() != null);
        ClosePopups();
        Assert.Equal(FirstBackupGuard.Outcome.Upload, Check(calm: false));
    }

    [Fact]
    public void A_folder_that_is_away_holds_no_less_than_before()
    {
        string backup = BackUp(), shared = DeviceSettings.GetText(CloudFileStore.FolderSetting);
        career.leaderboardID = "another";
        Directory.Move(shared, shared + "-away");
        Assert.Equal(FirstBackupGuard.Outcome.Unreachable, Check(byHand: true));
        // What a disk that isn't mounted leaves in its place.
        Directory.CreateDirectory(shared);
        Assert.Equal(FirstBackupGuard.Outcome.Unreachable, Check(byHand: true));
        VornCloudUtils.SignIn(shared);
        Assert.Equal(FirstBackupGuard.Outcome.Upload, Check(byHand: true));
        Directory.Delete(shared);
        Directory.Move(shared + "-away", shared);
        Assert.True(File.Exists(backup));
    }

    [Fact, ProvokesErrors]
    public void Coins_in_the_backup_outlive_a_profile_that_could_not_be_read()
    {
        (GameManager.rirerIraz.coins, GameManager.rirerIraz.totalMatchesPlayed) = (999, 12);
        string backup = BackUp();
        File.WriteAllText(RirerIrazAppStateDefinition.JsonPath, "{");
        GameManager.currentGame = null!;
        RirerIrazAppStateDefinition.definition.entity = null;
        Scene.load(Scene.START_MENU_QOV);
        Until(() => Overlay.AllOpen.Any(popup => popup.title?.Text == QovSaveGameSlot.ProfileUnreadTitle));
        GameManager.rirerIraz.lastSaveUploadTime = default;
        Assert.False(SaveGameUploadManager.shouldUploadSaveFile());

        // The next start finds the profile that stood in for it, and nothing wrong with that.
        Assert.True(Wait(RirerIrazAppStateDefinition.definition.saveProfileAsync()));
        SaveGameUploadManager.Begin();
        Assert.True(SaveGameUploadManager.shouldUploadSaveFile());
        var upload = definition.uploadEntity(true, null, null, () => Assert.Fail("Not backed up."));
        Until(() => upload.IsCompleted);
        Assert.True(Wait(definition.restoreDownloadedBundle(File.ReadAllBytes(backup))));
        Assert.Equal((999, false), (GameManager.rirerIraz.coins, ProfileStandsIn));
    }

    [Fact]
    public void Coins_in_the_backup_outlive_a_profile_that_is_gone()
    {
        (GameManager.rirerIraz.coins, GameManager.rirerIraz.totalMatchesPlayed) = (999, 12);
        string backup = BackUp();
        File.Delete(RirerIrazAppStateDefinition.JsonPath);
        (GameManager.currentGame, RirerIrazAppStateDefinition.definition.entity) = (null!, null);
        Scene.load(Scene.START_MENU_QOV);
        Until(() => Overlay.AllOpen.Any(popup => popup.title?.Text == QovSaveGameSlot.ProfileUnreadTitle));
        Assert.NotEqual(999, GameManager.rirerIraz.coins);
        GameManager.rirerIraz.coins += 5;
        // The second time they are his own and come from nowhere.
        for (int i = 0; i < 2; i++)
        {
            var upload = definition.uploadEntity(true, null, null, () => Assert.Fail("Not backed up."));
            Until(() => upload.IsCompleted);
            string stored = J.Document(J.Get(JsonReader.ParseObject(File.ReadAllText(backup)), "profile"))!;
            Assert.Equal((1004, 1004), (GameManager.rirerIraz.coins, RirerIrazAppStateDefinition.parseRestoredProfile(stored)!.coins));
        }
    }

    [Fact]
    public void A_brother_s_backup_gives_no_coins_back()
    {
        string backup = BackUp();
        GameManager.rirerIraz.coins = 5_000;
        File.WriteAllText(backup, Bundle("his"));
        (GameManager.rirerIraz.coins, ProfileStandsIn) = (25, true);
        var upload = definition.uploadEntity(true, null, null, () => Assert.Fail("Not backed up."));
        Until(() => upload.IsCompleted);
        Assert.Equal((25, 25, false), (GameManager.rirerIraz.coins, ContentOf(File.ReadAllBytes(backup)).Coins, ProfileStandsIn));
    }

    [Fact]
    public void A_profile_whose_file_was_only_away_is_not_paid_the_backup_s_coins()
    {
        (GameManager.rirerIraz.coins, GameManager.rirerIraz.totalMatchesPlayed) = (999, 12);
        BackUp();
        // Another one stood in for it until a sync program, or the player, put the file back.
        ProfileStandsIn = true;
        BackUp();
        Assert.Equal((999, false), (GameManager.rirerIraz.coins, ProfileStandsIn));
    }

    [Fact]
    public void A_clock_that_ran_ahead_and_another_folder_hold_no_backup_back()
    {
        BackUp();
        Assert.False(SaveGameUploadManager.shouldUploadSaveFile());
        GameManager.rirerIraz.lastSaveUploadTime = StageClock.UtcNow.AddYears(3);
        SaveGameUploadManager.Begin();
        Assert.True(SaveGameUploadManager.shouldUploadSaveFile());

        BackUp();
        DeviceSettings.Set("first_backup_kept_pair", "another/" + career.leaderboardID);
        string other = Directory.CreateDirectory(Path.Combine(Files.DataFolder, "other")).FullName;
        VornCloudUtils.SignIn(other);
        Assert.Equal("Never", SaveGameUploadManager.getLastUploadTimeReadable());
        Until(() => File.Exists(Path.Combine(other, "saves", "player", CLOUD_JSON_FILE_NAME)) && !SaveGameUploadManager.hasNeverBackedUp());

        // Nor does one that is on its way to the folder before.
        int careerAt = SaveGameUploadManager.NewCareers;
        SaveGameUploadManager.backupInProgress = true;
        string third = Directory.CreateDirectory(Path.Combine(Files.DataFolder, "third")).FullName;
        VornCloudUtils.SignIn(third);
        host.Run(2);
        Assert.False(SaveGameUploadManager.Landed(careerAt));
        SaveGameUploadManager.backupInProgress = false;
        Until(() => File.Exists(Path.Combine(third, "saves", "player", CLOUD_JSON_FILE_NAME)));
    }

    [Fact]
    public void A_folder_dialog_that_never_answers_can_be_given_up()
    {
        Open(Scene.SETTINGS);
        var waiting = new List<Action<string?>>();
        FolderDialog.Opener = waiting.Add;
        SignInOverlay.load(() => Assert.Fail("There is no folder."));
        host.Run(.5);
        Tap("choose_folder");
        Picture("backup-folder-awaited");
        Tap("close");
        Assert.Null(Popup);
        // It answers after all.
        waiting[0](Files.DataFolder);
        FolderDialog.Opener = null;
        Assert.False(CloudFileStore.IsAvailable);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void What_a_restore_replaces_is_named_before_it(bool career)
    {
        if (career) BackUp(); else Open(Scene.MAIN_MENU);
        GameManager.rirerIraz.coins = 240;
        ReturningUserOverlay.load(null);
        host.Run(.5);
        string text = Overlay.AllOpen[^1].overlayText!.Text;
        Assert.Equal((true, career), (text.Contains("your 240 coins"), text.Contains("save slots")));
        Picture("backup-restore-coins");
    }

    [Theory, ProvokesErrors]
    [InlineData("a half-copied file"), InlineData("a newer game's"), InlineData("my brother's"), InlineData("another than was offered"), InlineData("nothing"), InlineData("a folder in its place"), InlineData("no disk")]
    public void What_can_t_be_restored_is_told_and_costs_nothing(string there)
    {
        string backup = BackUp(), slot = JsonSaveExporter.PathForSlot(SaveGameSlot.SLOT_1), shared = DeviceSettings.GetText(CloudFileStore.FolderSetting);
        string whole = File.ReadAllText(backup);
        File.Delete(backup);
        if (there == "a half-copied file") File.WriteAllText(backup, whole[..(whole.Length / 2)]);
        if (there == "a newer game's") File.WriteAllText(backup, buildCloudBundle(JsonGameSerializer.ToJsonString(career)[..^1] + ",\"gameVersion\":\"99.0.0\"}", null));
        if (there == "my brother's") File.WriteAllText(backup, Bundle("his"));
        if (there == "another than was offered") File.WriteAllText(backup, whole);
        if (there == "a folder in its place") Directory.CreateDirectory(backup);
        if (there == "no disk") Directory.Delete(shared, recursive: true);
        byte[] before = File.ReadAllBytes(slot);
        ReturningUserOverlay.load(() => Assert.Fail("Nothing came back."), there == "another than was offered" ? new(Whose.NothingNewHere, "an earlier one") : null);
        host.Run(.5);
        Tap("yes");
        Until(() => Overlay.AllOpen is [{ title.Text: ReturningUserOverlay.Failed }]);
        string text = Overlay.AllOpen[0].overlayText!.Text;
        Assert.Equal((there == "a newer game's", there == "my brother's", there == "another than was offered"), (text.Contains("newer version"), text.Contains("Another career"), text.Contains("changed meanwhile")));
        Tap("close");
        Assert.Null(Popup);
        Assert.NotNull(GameManager.currentGame);
        Assert.Equal(before, File.ReadAllBytes(slot));
        // Whoever looked at a restore and turned back is backed up as before.
        Assert.Equal(shared, DeviceSettings.GetText(CloudFileStore.FolderSetting));
    }

    [Theory]
    [InlineData("a file without an end"), InlineData("an empty file"), InlineData("a link to another file"), InlineData("a folder behind a link")]
    public void What_somebody_laid_in_the_backup_s_place_costs_no_other_file(string there)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "links are for administrators there");
        string backup = BackUp(), player = Path.GetDirectoryName(backup)!, elsewhere = Directory.CreateDirectory(Path.Combine(Files.DataFolder, "elsewhere")).FullName;
        string letter = Path.Combine(elsewhere, Path.GetFileName(backup));
        File.WriteAllText(letter, "Dear Anna");
        File.Delete(backup);
        if (there == "a file without an end") using (var file = File.Create(backup)) file.SetLength(1L << 40);
        if (there == "an empty file") File.WriteAllText(backup, "");
        if (there == "a link to another file")
        {
            File.CreateSymbolicLink(backup, letter);
            File.CreateSymbolicLink($"{backup}.{DeviceFacts.InstallationId}{FolderCloudStore.PART}", letter);
        }
        if (there == "a folder behind a link")
        {
            Directory.Delete(player);
            Directory.CreateSymbolicLink(player, elsewhere);
        }
        BackupSaveFileOverlay.load(shouldAutoUpload: true);
        if (there == "a folder behind a link") Until(() => Overlay.AllOpen is [{ title.Text: BackupSaveFileOverlay.Failed }]);
        else
        {
            Until(() => Overlay.AllOpen is [.., { title.Text: BackupClashPopup.Title }]);
            host.Run(2 * Deliberate.REST);
            Tap("yes");
            Until(() => Overlay.AllOpen is [{ title.Text: BackupSaveFileOverlay.Done }]);
            Assert.NotNull(careerFromBundle(File.ReadAllBytes(backup)));
            Assert.Single(Directory.GetFiles(player));
        }
        Assert.Equal("Dear Anna", File.ReadAllText(letter));
        Assert.Single(Directory.GetFiles(elsewhere));
    }

    [Theory]
    [InlineData("savedGames.json"), InlineData(FolderCloudStore.PART)]
    public void Who_may_not_write_in_the_folder_hears_it(string shut)
    {
        BackUp();
        career.points += 7;
        FolderCloudStore.Reaching = file => { if (file.EndsWith(shut, StringComparison.Ordinal)) throw new UnauthorizedAccessException(); };
        BackupSaveFileOverlay.load(shouldAutoUpload: true);
        Until(() => Overlay.AllOpen is [{ title.Text: BackupSaveFileOverlay.Failed }]);
        Assert.StartsWith("You may not write in this folder", Overlay.AllOpen[0].overlayText!.Text);
        Picture("backup-forbidden");
    }

    [Fact, ProvokesErrors]
    public void A_folder_that_takes_nothing_is_told_of_and_keeps_the_last_backup()
    {
        string backup = BackUp();
        byte[] before = File.ReadAllBytes(backup);
        career.points += 7;
        FolderCloudStore.Reaching = file => { if (file.EndsWith(FolderCloudStore.PART, StringComparison.Ordinal)) throw new IOException("No space left on device"); };
        LongAfter();
        var backingUp = SaveGameUploadManager.backUpIfDue(SaveGameSlot.SLOT_1, () => true);
        Until(() => backingUp.IsCompleted);
        Assert.NotNull(Pages.Root!.Find<ToastOverlay>());
        VornCloudUtils.signInAndUploadSaveFile(autoUpload: true);
        Until(() => Overlay.AllOpen is [{ title.Text: BackupSaveFileOverlay.Failed }]);
        Assert.Equal(before, File.ReadAllBytes(backup));
        ClosePopups();

        // Damaged settings forget where the backups lie.
        DeviceSettings.Open(null);
        for (int i = 0; i < 2; i++)
        {
            _ = SaveGameUploadManager.backUpIfDue(SaveGameSlot.SLOT_1, () => true);
            Assert.Equal(i == 0, Overlay.AllOpen is [{ title.Text: "Your backups have stopped" }]);
            ClosePopups();
        }
    }

    /// <summary>What another computer would back up, were it as far as this one.</summary>
    /// <param name="id">Of another career that has come as far.</param>
    /// <param name="line">None in those of older versions.</param>
    private static string Bundle(string? id = null, string? line = null)
    {
        string mine = career.leaderboardID;
        career.leaderboardID = id ?? mine;
        string bundle = buildCloudBundle(JsonGameSerializer.ToJsonString(career), JsonRirerIrazSerializer.Serialize(GameManager.rirerIraz), line);
        career.leaderboardID = mine;
        return bundle;
    }

    /// <summary>What a computer that restored this one's last backup has in its own.</summary>
    private static string LineHere => DeviceSettings.GetText("backup_line");

    /// <summary>Backs the open career up to a shared folder; returns the file.</summary>
    private string BackUp()
    {
        string shared = Directory.CreateDirectory(Path.Combine(Files.DataFolder, "shared")).FullName;
        DeviceSettings.Set(CloudFileStore.FolderSetting, shared);
        RirerIrazAppStateDefinition.definition.entity = GameManager.rirerIraz;
        if (Pages.Name != Scene.MAIN_MENU.name) Open(Scene.MAIN_MENU);
        ClosePopups();
        Assert.True(Wait(definition.saveGameAsync(false)));
        LongAfter();
        var backingUp = SaveGameUploadManager.backUpIfDue(SaveGameSlot.SLOT_1, () => true);
        Until(() => backingUp.IsCompleted);
        string backup = Path.Combine(shared, "saves", "player", CLOUD_JSON_FILE_NAME);
        Assert.True(File.Exists(backup));
        return backup;
    }

    /// <summary>The game has been started anew, long after the last backup.</summary>
    private static void LongAfter()
    {
        SaveGameUploadManager.Begin();
        GameManager.rirerIraz.lastSaveUploadTime = StageClock.UtcNow.AddDays(-1);
    }

    [Fact]
    public void The_player_s_own_backup_waits_for_one_that_runs_by_itself()
    {
        DeviceSettings.Set(CloudFileStore.FolderSetting, Directory.CreateDirectory(Path.Combine(Files.DataFolder, "shared")).FullName);
        Open(Scene.SETTINGS);
        SaveGameUploadManager.backupInProgress = true;
        Tap(Named("backup").Find<Button>()!.Node);
        host.Run(2);
        Picture("backup-waits");
        Assert.Equal(nameof(BackupSaveFileOverlay), Popup);
        Back();
        Assert.Equal(nameof(BackupSaveFileOverlay), Popup);
        SaveGameUploadManager.backupInProgress = false;
        Until(() => Overlay.AllOpen is [{ title.Text: "Your career is backed up" }]);
        Assert.False(SaveGameUploadManager.hasNeverBackedUp());
    }

    private FirstBackupGuard.Outcome Check(bool byHand = false, bool calm = true) => Wait(FirstBackupGuard.checkAsync(byHand, () => calm)).Outcome;

    private T Wait<T>(Task<T> work)
    {
        Until(() => work.IsCompleted);
        return work.Result;
    }
}
