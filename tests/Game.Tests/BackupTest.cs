using Kestova.Career;
using Kestova.Engine;
using Xunit;
using static Kestova.Career.SaveGameAppStateDefinition;

namespace Kestova.Screens.Tests;

/// <summary>Backups that run by themselves, and what they ask before they replace another career's.</summary>
public sealed class BackupTest : PageTest
{
    [Theory]
    [InlineData(CloudBackup.None, null, false, "", false, "", FirstBackupGuard.Step.Upload)]
    [InlineData(CloudBackup.Unreachable, null, true, "", false, "", FirstBackupGuard.Step.Unreachable)]
    [InlineData(CloudBackup.Found, "mine", false, "", true, "", FirstBackupGuard.Step.Upload)]
    [InlineData(CloudBackup.Found, "other", false, "", true, "other", FirstBackupGuard.Step.Ask)]
    [InlineData(CloudBackup.Found, "other", false, "", false, "other", FirstBackupGuard.Step.Upload)]
    [InlineData(CloudBackup.Found, "other", false, "other/mine", false, "third", FirstBackupGuard.Step.Keep)]
    [InlineData(CloudBackup.Found, "other", true, "other/mine", false, "third", FirstBackupGuard.Step.Ask)]
    [InlineData(CloudBackup.Found, null, false, "", false, "", FirstBackupGuard.Step.Ask)]
    public void Another_career_s_backup_is_never_replaced_unasked(CloudBackup cloud, string? holds, bool byHand, string kept, bool neverBackedUp, string last, FirstBackupGuard.Step step) =>
        Assert.Equal(step, FirstBackupGuard.Decide(cloud, holds, "mine", byHand, kept, neverBackedUp, last));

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
        Assert.Equal(FirstBackupGuard.Outcome.Keep, Wait(FirstBackupGuard.checkAsync(userInitiated: false, () => true)));
    }

    [Fact]
    public void A_newer_backup_of_the_same_career_is_not_replaced_unasked()
    {
        PlayedCareers.Open("mid-season");
        string backup = BackUp();
        // Another device wrote it, and here lies an older state of the career.
        FirstBackupGuard.ForgetUpload();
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
        Assert.Equal(FirstBackupGuard.Outcome.Keep, Wait(FirstBackupGuard.checkAsync(userInitiated: false, () => true)));

        // The other device has gone on: that is another backup than the one he kept.
        File.WriteAllBytes(backup, [.. newer, (byte)' ']);
        Assert.Equal(FirstBackupGuard.Outcome.NotAsked, Wait(FirstBackupGuard.checkAsync(userInitiated: false, () => false)));
        File.WriteAllBytes(backup, newer);

        // Played on past it, this one counts again.
        career.currentSeason.scorecards = played;
        Assert.Equal(FirstBackupGuard.Outcome.Upload, Wait(FirstBackupGuard.checkAsync(userInitiated: false, () => true)));
    }

    [Theory]
    [InlineData(0, 0, FirstBackupGuard.Outcome.Upload), InlineData(5_000, 0, FirstBackupGuard.Outcome.NotAsked), InlineData(0, 30, FirstBackupGuard.Outcome.NotAsked)]
    public void What_was_bought_or_earned_elsewhere_between_two_matches_is_asked_about(int spent, int coins, FirstBackupGuard.Outcome outcome)
    {
        string backup = BackUp();
        // The other computer took the backup over, and backed up in its turn.
        career.bank.processOtherExpenditureAllowingNegativeBalance(spent);
        GameManager.rirerIraz.coins += coins;
        File.WriteAllText(backup, buildCloudBundle(JsonGameSerializer.ToJsonString(career), JsonRirerIrazSerializer.Serialize(GameManager.rirerIraz)));
        career.bank.otherExpenditureThisSeason -= spent;
        GameManager.rirerIraz.coins -= coins;
        Assert.Equal(outcome, Wait(FirstBackupGuard.checkAsync(userInitiated: false, () => false)));
        if (outcome == FirstBackupGuard.Outcome.Upload) return;

        // Kept, it stays until more has happened here.
        DeviceSettings.Set("first_backup_kept_pair", FirstBackupGuard.KeptPair(career.leaderboardID, career.leaderboardID));
        Assert.Equal(FirstBackupGuard.Outcome.Keep, Wait(FirstBackupGuard.checkAsync(userInitiated: false, () => true)));
        career.bank.processOtherExpenditureAllowingNegativeBalance(9_000);
        Assert.Equal(coins > 0 ? FirstBackupGuard.Outcome.NotAsked : FirstBackupGuard.Outcome.Upload, Wait(FirstBackupGuard.checkAsync(userInitiated: false, () => false)));
    }

    /// <summary>Its note of the last backup holds the file's time, too.</summary>
    [Fact]
    public void Coins_spent_since_a_backup_of_an_older_version_raise_no_question()
    {
        BackUp();
        string path = definition.getCloudJsonStoragePath();
        FirstBackupGuard.Uploaded(path, "8de4c1f7a3b2900-" + Wait(CloudFileStore.Current.Metadata(path)).Hash, career.leaderboardID);
        GameManager.rirerIraz.coins -= 5;
        Assert.Equal(FirstBackupGuard.Outcome.Upload, Wait(FirstBackupGuard.checkAsync(userInitiated: false, () => false)));
    }

    [Fact, ProvokesErrors]
    public void A_disk_that_never_answers_holds_nobody_up()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "needs a pipe in the place of a file");
        string backup = BackUp();
        host.WaitsForWorkers = false;
        File.Delete(backup);
        using (var pipe = System.Diagnostics.Process.Start("mkfifo", [backup])) pipe.WaitForExit();
        TimeSpan before = CloudFileStore.StorageRetryTime;
        CloudFileStore.StorageRetryTime = TimeSpan.FromSeconds(.5);
        try
        {
            BackupSaveFileOverlay.load(shouldAutoUpload: true);
            Until(() => Overlay.AllOpen is [{ title.Text: BackupSaveFileOverlay.Failed }]);
            // The next one needn't wait to hear the same.
            CloudFileStore.StorageRetryTime = TimeSpan.FromDays(1);
            Assert.Equal(FirstBackupGuard.Outcome.Unreachable, Wait(FirstBackupGuard.checkAsync(userInitiated: true, () => true)));
        }
        finally
        {
            CloudFileStore.StorageRetryTime = before;
            // Lets the worker go that still waits for the pipe.
            File.Open(backup, FileMode.Open, FileAccess.Write, FileShare.ReadWrite).Dispose();
        }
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
        Assert.Equal(FirstBackupGuard.Outcome.Upload, Wait(FirstBackupGuard.checkAsync(userInitiated: false, () => false)));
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
    [InlineData(true), InlineData(false)]
    public void Who_played_on_at_another_computer_goes_on_from_there(bool continuedAtOnce)
    {
        PlayedCareers.Open("mid-season");
        string backup = BackUp();
        FirstBackupGuard.ForgetUpload();
        int played = career.currentSeason.scorecards.Count;
        career.currentSeason.scorecards.RemoveRange(2, played - 2);
        Assert.True(Wait(definition.saveGameAsync(false)));
        // This computer's own last backup was a moment ago.
        SaveGameUploadManager.Begin();
        if (continuedAtOnce) SaveGameUploadManager.backUpWhenDue(SaveGameSlot.SLOT_1, SaveGameUploadManager.mayBackUpNow);
        else
        {
            GameManager.currentGame = null;
            Scene.load(Scene.START_MENU_QOV);
        }
        Until(() => Overlay.AllOpen is [{ title.Text: BackupClashPopup.Title }]);
        Tap("no");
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
        Assert.Equal(FirstBackupGuard.Outcome.Keep, Wait(check));
        // Its other half arrives. The answer was not about this.
        File.WriteAllText(backup, whole);
        Assert.Equal(FirstBackupGuard.Outcome.Upload, Wait(FirstBackupGuard.checkAsync(userInitiated: false, () => true)));

        File.WriteAllText(JsonSaveExporter.PathForSlot(SaveGameSlot.SLOT_1), "{");
        definition.invalidatePreload();
        Assert.Equal(FirstBackupGuard.Outcome.Unreachable, Wait(FirstBackupGuard.checkAsync(userInitiated: false, () => true)));
    }

    [Fact]
    public void What_another_computer_writes_while_a_backup_waits_is_asked_about()
    {
        string backup = BackUp(), mine = career.leaderboardID;
        LongAfter();
        var backingUp = SaveGameUploadManager.backUpIfDue(SaveGameSlot.SLOT_1, () => true);
        NoticeOverlay.load("In the way", "for a while");
        Thread.Sleep(500);
        host.Run(1);
        career.leaderboardID = "another";
        string theirs = buildCloudBundle(JsonGameSerializer.ToJsonString(career), null);
        career.leaderboardID = mine;
        File.WriteAllText(backup, theirs);
        ClosePopups();
        Until(() => Overlay.AllOpen is [{ title.Text: BackupClashPopup.Title }]);
        Tap("no");
        Until(() => backingUp.IsCompleted);
        Assert.Equal(theirs, File.ReadAllText(backup));
    }

    [Fact]
    public void A_folder_that_is_away_holds_no_less_than_before()
    {
        string backup = BackUp(), shared = DeviceSettings.GetText(CloudFileStore.FolderSetting);
        career.leaderboardID = "another";
        Directory.Move(shared, shared + "-away");
        Assert.Equal(FirstBackupGuard.Outcome.Unreachable, Wait(FirstBackupGuard.checkAsync(userInitiated: true, () => true)));
        // What a disk that isn't mounted leaves in its place.
        Directory.CreateDirectory(shared);
        Assert.Equal(FirstBackupGuard.Outcome.Unreachable, Wait(FirstBackupGuard.checkAsync(userInitiated: true, () => true)));
        VornCloudUtils.SignIn(shared);
        Assert.Equal(FirstBackupGuard.Outcome.Upload, Wait(FirstBackupGuard.checkAsync(userInitiated: true, () => true)));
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
            string stored = J.Str(J.Get(JsonReader.ParseObject(File.ReadAllText(backup)), "profile"))!;
            Assert.Equal((1004, 1004), (GameManager.rirerIraz.coins, RirerIrazAppStateDefinition.parseRestoredProfile(stored)!.coins));
        }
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
        DeviceSettings.Set("first_backup_kept_pair", FirstBackupGuard.KeptPair("another", career.leaderboardID));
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
    [InlineData("a half-copied file"), InlineData("a newer game's"), InlineData("nothing"), InlineData("a folder in its place"), InlineData("no disk")]
    public void What_can_t_be_restored_is_told_and_costs_nothing(string there)
    {
        string backup = BackUp(), slot = JsonSaveExporter.PathForSlot(SaveGameSlot.SLOT_1), shared = DeviceSettings.GetText(CloudFileStore.FolderSetting);
        string whole = File.ReadAllText(backup);
        File.Delete(backup);
        if (there == "a half-copied file") File.WriteAllText(backup, whole[..(whole.Length / 2)]);
        if (there == "a newer game's") File.WriteAllText(backup, buildCloudBundle(JsonGameSerializer.ToJsonString(career)[..^1] + ",\"gameVersion\":\"99.0.0\"}", null));
        if (there == "a folder in its place") Directory.CreateDirectory(backup);
        if (there == "no disk") Directory.Delete(shared, recursive: true);
        byte[] before = File.ReadAllBytes(slot);
        ReturningUserOverlay.load(() => Assert.Fail("Nothing came back."));
        host.Run(.5);
        Tap("yes");
        Until(() => Overlay.AllOpen is [{ title.Text: ReturningUserOverlay.Failed }]);
        Assert.Equal(there == "a newer game's", Overlay.AllOpen[0].overlayText!.Text.Contains("newer version"));
        Tap("close");
        Assert.Null(Popup);
        Assert.NotNull(GameManager.currentGame);
        Assert.Equal(before, File.ReadAllBytes(slot));
        // Whoever looked at a restore and turned back is backed up as before.
        Assert.Equal(shared, DeviceSettings.GetText(CloudFileStore.FolderSetting));
    }

    [Fact, ProvokesErrors]
    public void A_folder_that_takes_nothing_is_told_of_and_keeps_the_last_backup()
    {
        string backup = BackUp();
        byte[] before = File.ReadAllBytes(backup);
        // In the way of the file beside it: the same as a disk that is full or write-protected.
        Directory.CreateDirectory(backup + ".part/held");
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

    private T Wait<T>(Task<T> work)
    {
        Until(() => work.IsCompleted);
        return work.Result;
    }
}
