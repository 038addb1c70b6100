/*
 * Lists the moments to be photographed, each with the career it needs, the page to open, an action
 * on that page and a wait before the picture. The actions reach the career and the page through
 * GameManager and Pages.Root, so both must be in place before an action runs. Some helpers press
 * buttons by name, as a player would; others write a state straight into the career and open the
 * page again so that it is built from it. Steps set off with Tween.After must be over before the
 * stop's wait is.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// What the tour looks at beside every page as it opens: popups, and pages in a state that a player must bring about.
/// Each stands alone, in a career of its own.
/// </summary>
public static partial class TourStops
{
    /// <param name="State">The career, of <see cref="PlayedCareers"/>.</param>
    /// <param name="Act">Does what the player would do on that page.</param>
    /// <param name="After">Seconds from there to the picture.</param>
    public sealed record Stop(string Name, string State, Scene Page, Action Act, double After = 2);

    /// <summary>
    /// Building the list runs none of the actions, so no career has to be open for it; the drills
    /// and shared pictures are merely spread into stops of their own. The wait counts from the
    /// action, delayed presses included: "stadium builders arrive" confirms at 1.2 seconds and is
    /// taken at 2.2, one second into the building work. Whoever changes a delay in a helper must
    /// look at the waits here. The stadium previews start one level below the one they are named
    /// for, so "stadium preview 5" sets level 4.
    /// </summary>
    public static readonly IReadOnlyList<Stop> All =
    [
        new("wheel of fortune", "mid-season", Scene.MAIN_MENU, WheelOfFortuneOverlay.load),
        new("shop, training packs", "mid-season", Scene.INVESTMENTS, () => Press("tab_training")),
        new("shop, attribute packs", "mid-season", Scene.INVESTMENTS, () => Press("tab_packs")),
        new("attribute pack opened", "mid-season", Scene.INVESTMENTS, () => { Press("tab_packs"); AttributePack.BATTING.buy(item => AttributePackOverlay.Show(GameManager.canvas, AttributePack.BATTING, item)); }, After: 1),
        new("club with its greatest eleven", "ten-seasons", Scene.MY_CLUB, () => Pages.Root!.Find<ScrollView>()!.Position = 0),
        new("club renamed", "mid-season", Scene.MY_CLUB, () => Press("pencil")),
        new("colour picker", "mid-season", Scene.MY_CLUB, () => { Press("club colour"); Press("colour 8"); }),
        new("daily bonus, ready", "mid-season", Scene.INVESTMENTS, () => BonusDay(9, hours: 24)),
        new("daily bonus, claimed", "mid-season", Scene.INVESTMENTS, () => { BonusDay(9, hours: 24); Tween.After(.5, () => Press("Button")); }),
        new("daily bonus, a pack", "mid-season", Scene.INVESTMENTS, () => BonusDay(10, hours: 24)),
        new("daily bonus, waiting", "mid-season", Scene.INVESTMENTS, () => BonusDay(16, hours: 7)),
        new("daily bonus, month complete", "mid-season", Scene.INVESTMENTS, () => { BonusDay(29, hours: 24); Tween.After(.5, () => Press("Button")); }, After: 4),
        new("daily bonus, offline", "mid-season", Scene.INVESTMENTS, () => { BonusDay(3, hours: 24); Tween.After(.5, LoseTheTime); }),
        new("supporter rewards", "mid-season", Scene.INVESTMENTS, () => VIPExperienceClaimRewardsOveraly.load()),
        new("next bowler", "mid-match-bowling", Scene.BOWLING_VIEW, () => OneClickBowlingSelectionOverlay.load(GameManager.canvas, GameManager.currentGame.currentUserMatchController)),
        new("match info", "mid-match-batting", Scene.BATTING_VIEW, () => Press("info")),
        new("match controls shown", "mid-match-batting", Scene.BATTING_VIEW, () => GameplayTutorial.Show((GamePlayScene)GameManager.scene!)),
        new("coach points at the bars", "mid-match-batting", Scene.BATTING_VIEW,
            () => FirstOverNudgeView.Show(GameplayTutorial.Page()!, FirstOverNudge.LineFor(batting: true), CoachSpeechOverlay.currentCoach(), null, null)),
        new("squad menu", "mid-season", Scene.ROSTER_USER, () => Press("more")),
        new("squad swap", "mid-season", Scene.ROSTER_USER, () => { Press("more"); Press("Swap places"); }),
        new("squad reordered", "mid-season", Scene.ROSTER_USER, () => Press("reorder")),
        new("player bid for", "mid-season", Scene.MARKET, () =>
        {
            // The first rival and the last man of its squad, so the stop needs a rival with at
            // least one player.
            var club = TransferMarket.Rivals(GameManager.currentGame)[0];
            ProjectBaseBehavior.loadClubSquad(club, club.players[^1]);
        }),
        new("play-off", "end-of-season", Scene.MAIN_MENU, () => PlayoffQualificationOverlay.load(GameManager.currentSeason.getPlayerCalendar(GameManager.currentGame.playerTeam)[^1])),
        new("having fun", "mid-season", Scene.MAIN_MENU, () => HavingFunOverlay.load(HavingFunCheckPoint.Line(GameManager.currentGame))),
        new("feedback", "mid-season", Scene.MAIN_MENU, () => RequestFeedbackOverlay.load(null, null)),
        new("get in touch", "mid-season", Scene.MAIN_MENU, () => GetInTouchOverlay.load(GetInTouchOverlay.MessageUsTitle, GetInTouchOverlay.MessageUsLine)),
        new("backup folder, none yet", "mid-season", Scene.SETTINGS, () => { BackupsIn(null); SignInOverlay.load(() => { }); }),
        new("backup folder", "mid-season", Scene.SETTINGS, () => { BackupsIn(Gone); SignInOverlay.load(() => { }); }),
        new("backup, never made", "mid-season", Scene.SETTINGS, () => { BackupsIn(Gone); BackupSaveFileOverlay.load(shouldAutoUpload: false); }),
        new("backup, under way", "mid-season", Scene.SETTINGS, () => { BackupsIn(There); SharedBackup.backupInProgress = true; BackupSaveFileOverlay.load(shouldAutoUpload: true); }),
        new("backup, failed", "mid-season", Scene.SETTINGS, () => { BackupsIn(Gone); BackupSaveFileOverlay.load(shouldAutoUpload: true); }, After: 4),
        new("backup, made", "mid-season", Scene.SETTINGS, () => { BackupsIn(There); BackupSaveFileOverlay.load(shouldAutoUpload: true); }, After: 4),
        new("backup, begin anew", "mid-season", Scene.MAIN_MENU, () => AskAboutBackup(BackupQuestion.BeginAnew, GameManager.career)),
        new("backup, go on", "mid-season", Scene.MAIN_MENU, () => AskAboutBackup(BackupQuestion.GoOn, GameManager.career)),
        new("backup, update first", "mid-season", Scene.MAIN_MENU, () => AskAboutBackup(BackupQuestion.Update, GameManager.career)),
        new("restore, asked", "mid-season", Scene.START_MENU_QOV, () => AskAboutBackup(BackupQuestion.Restore, GameManager.career)),
        new("restore, asked for coins", "mid-season", Scene.START_MENU_QOV, () => { GameManager.rirerIraz.coins = 240; AskAboutBackup(BackupQuestion.Restore, null); }),
        new("restore, failed", "mid-season", Scene.START_MENU_QOV, () => { BackupsIn(Gone); JsonSaveExporter.DeleteSlot(SaveGameSlot.SLOT_1); ReturningUserOverlay.load(null); }, After: 4),
        new("restore, done", "mid-season", Scene.START_MENU_QOV, Restore, After: 6),
        new("backup clash", "mid-season", Scene.MAIN_MENU, () => BackupClashPopup.Show(AnotherCareer, OpenCareer(25), null, () => { }, () => { })),
        new("backup clash, same career", "mid-season", Scene.MAIN_MENU, () => BackupClashPopup.Show(OpenCareer(350), OpenCareer(25), BackupClashPopup.PartedGone, () => { }, () => { })),
        new("backup clash, unreadable", "mid-season", Scene.MAIN_MENU, () => BackupClashPopup.Show(null, OpenCareer(25), null, () => { }, () => { })),
        new("backup kept", "mid-season", Scene.MAIN_MENU, () => FirstBackupGuard.TellWhatIsNotBackedUp(canGoOn: false)),
        new("backup kept, same career", "mid-season", Scene.MAIN_MENU, () => FirstBackupGuard.TellWhatIsNotBackedUp(canGoOn: true)),
        new("backup, deleting another career", "mid-season", Scene.SETTINGS, () => BackupClashPopup.AskToDelete(AnotherCareer, own: false, () => { }, () => { })),
        .. SharedPictures(),
        new("picker with one picture", "mid-season", Scene.MAIN_MENU, () => Picker("result")),
        new("picker with three pictures", "mid-season", Scene.MAIN_MENU, () => Picker("result", "hundred", "six")),
        new("match settings", "mid-season", Scene.MAIN_MENU, () => SimSettingsOverlay.load(null, null, null)),
        new("shirt offers", "mid-season", Scene.SPONSORS, () => Sponsors("shirt", taps: 1)),
        new("equipment offers", "mid-season", Scene.SPONSORS, () => Sponsors("equipment", taps: 1)),
        new("stadium offers", "mid-season", Scene.SPONSORS, () => Sponsors("stadium", taps: 1)),
        new("sponsors signed", "mid-season", Scene.SPONSORS, () => { foreach (string slot in SponsorCartoon.Slots) Sponsors(slot, taps: 2); }),
        new("pink day offered", "mid-season", Scene.SPONSORS, () => PinkDay(taps: 1)),
        new("pink day signed", "mid-season", Scene.SPONSORS, () => PinkDay(taps: 2)),
        new("pink day to come", "mid-season", Scene.SPONSORS, () => { PinkDay(taps: 2); Press("great_button"); }),
        new("income of ten seasons", "ten-seasons", Scene.FINANCES, () => Earn(GameManager.bank)),
        new("expenses of ten seasons", "ten-seasons", Scene.FINANCES, () => { Spend(GameManager.bank); Page<FinancesScene>().onClickExpenses(); }),
        new("finances with a loan", "mid-season", Scene.FINANCES_LANDING, () => { GameManager.currentGame.loanManager.Borrow(1, 0); GameManager.bank.processLoanIncome(100_000); Pages.Open(Scene.FINANCES_LANDING.name); }),
        new("loan running", "mid-season", Scene.LOANS, () => Page<LoansScene>().CaptureRunning()),
        new("loan missed", "mid-season", Scene.LOANS, () => { Page<LoansScene>().CaptureMoved(); CoachSpeechOverlay.CloseAll(); }),
        new("loan asked for", "mid-season", Scene.LOANS, () => Page<LoansScene>().CaptureBorrow()),
        new("loan paid off", "mid-season", Scene.LOANS, () => Page<LoansScene>().CapturePaidOff()),
        new("intake list", "mid-season", Scene.YOUTH_CANDIDATES, () => { Press("meet_button"); CoachSpeechOverlay.CloseAll(); Press("sign"); }),
        new("academy full", "mid-season", Scene.YOUTH_ACADEMY, () => { AcademyAt(8); Press("hide ground"); }),
        new("academy 4", "mid-season", Scene.YOUTH_ACADEMY, () => AcademyAt(4)),
        new("academy 8", "mid-season", Scene.YOUTH_ACADEMY, () => AcademyAt(8)),
        new("training 1", "mid-season", Scene.TRAINING, () => TrainingAt(1)),
        new("training 4", "mid-season", Scene.TRAINING, () => TrainingAt(4)),
        new("training 8", "mid-season", Scene.TRAINING, () => TrainingAt(8)),
        new("training preview", "mid-season", Scene.TRAINING, () => { TrainingAt(3); Tween.After(.5, () => Press("upgrade")); }),
        new("training focus", "mid-season", Scene.TRAINING, () => Press("add trainee")),
        .. DrillKind.All.Select(kind => new Stop("drill, " + kind.Title.ToLowerInvariant(), "mid-season", Scene.TRAINING, () => StartDrill(kind), After: 1.7)),
        new("drill, result", "mid-season", Scene.TRAINING, () => StartDrill(DrillKind.All[0], perfect: true), After: 2.5),
        new("stadium 1", "mid-season", Scene.STADIUM, () => StadiumAt(1), After: 18),
        new("stadium 5", "mid-season", Scene.STADIUM, () => StadiumAt(5), After: 8),
        new("stadium 10", "mid-season", Scene.STADIUM, () => StadiumAt(10)),
        new("stadium preview 2", "mid-season", Scene.STADIUM, () => StadiumAt(1, "Preview stadium upgrade")),
        new("stadium preview 5", "mid-season", Scene.STADIUM, () => StadiumAt(4, "Preview stadium upgrade")),
        new("stadium preview 10", "mid-season", Scene.STADIUM, () => StadiumAt(9, "Preview stadium upgrade")),
        new("stadium builders arrive", "mid-season", Scene.STADIUM, () => BuildStadium(4), After: 2.2),
        new("stadium builders lift", "mid-season", Scene.STADIUM, () => BuildStadium(5), After: 3.4),
        new("stadium builders set down", "mid-season", Scene.STADIUM, () => BuildStadium(9), After: 4.8),
        new("stadium builders done", "mid-season", Scene.STADIUM, () => BuildStadium(1), After: 6),
        new("stadium pitch 1", "mid-season", Scene.STADIUM, () => StadiumAt(1, "Edit pitch")),
        new("stadium pitch 10", "mid-season", Scene.STADIUM, () => StadiumAt(10, "Edit pitch", "Pitch choice green")),
        new("floodlights", "mid-season", Scene.STADIUM, () => BuildStadium(4), After: 14),
        new("academy preview", "mid-season", Scene.YOUTH_ACADEMY, () => Press("preview academy upgrade")),
    ];

    /// <summary>
    /// The first word names the picture, the others change the career or the result, as in "hundred
    /// light long". Wanted is one static field for all of these stops, so it is set inside the
    /// action, just before the page opens and reads it. Set while the list is built, it would keep
    /// the last text for every stop.
    /// </summary>
    private static IEnumerable<Stop> SharedPictures() => from shown in new[]
        {
            "result", "result loss", "result tie long", "result rain", "hundred", "hundred light long", "hat_trick", "six", "season_colour", "season_colour cup", "season_stairs", "season_players long",
        }
        select new Stop("shared " + shown, "mid-season", Scene.MAIN_MENU, () => { ShareScene.Wanted = shown; PageVisits.Open(Scene.SHARE.name); });

    /// <summary>
    /// The kinds only filter: the pictures come in the order of Picks, and a kind it doesn't know
    /// is left out without a word. Picks gets no words here, so the result is the ordinary one.
    /// </summary>
    private static void Picker(params string[] kinds) => SharePickerOverlay.Show(GameManager.canvas, ShareScene.Picks().FindAll(pick => kinds.Contains(pick.id)), dim: true, null);

    /// <summary>Presses buttons there, one after another.</summary>
    private static void StadiumAt(int level, params string[] buttons)
    {
        (GameManager.career.stadium.level, GameManager.bank.balance) = (level, 50_000_000);
        // The presses are spread out, at 0.5, 1.2 and 1.9 seconds, so that each finds what the one
        // before has opened. Two buttons are through after 1.2 seconds, which leaves 0.8 of the
        // usual wait of 2.
        for (int i = 0; i < buttons.Length; i++)
        {
            // A copy for each round, because the press happens after the loop has ended. By then i
            // equals the number of buttons, and buttons[i] inside the action would be out of
            // range.
            string button = buttons[i];
            Tween.After(.5 + .7 * i, () => Press(button));
        }
    }

    /// <summary>
    /// Takes the level before the building work. The balance that StadiumAt sets is there to pay
    /// for the upgrade when the second press confirms it.
    /// </summary>
    private static void BuildStadium(int from) => StadiumAt(from, "Preview stadium upgrade", "Confirm upgrade");

    /// <summary>With everybody of the intake who finds a place.</summary>
    private static void AcademyAt(int level)
    {
        // Levels only go up: an academy that is already at the level or above it stays as it is.
        // The loop relies on each upgrade raising currentLevel, and would not end otherwise.
        var academy = GameManager.career.youthAcademyManager;
        while (academy.currentLevel < level) academy.upgrade();
        // Walks a copy, so that the loop doesn't depend on what signing does to the intake.
        foreach (var candidate in academy.currentIntake().ToArray()) academy.signIntakeCandidate(candidate);
        // The page was built before the academy changed, so it is opened once more to show the new
        // state. TrainingAt and StartDrill end the same way.
        PageVisits.Open(Scene.YOUTH_ACADEMY.name);
    }

    /// <summary>With so many places, most of them taken.</summary>
    private static void TrainingAt(int places)
    {
        // Adds places up to the number and takes none away, so a career that has more keeps them.
        var training = GameManager.career.training;
        while (training.getTrainingLevel() < places) training.AddPlace();
        // Half of the places, rounded down, and one more: 8 places get 5 players, 4 get 3, and a
        // single place is filled. A squad smaller than that gives all it has.
        foreach (var player in GameManager.career.playerTeam.players.Take(places / 2 + 1)) training.Assign(player, 0);
        PageVisits.Open(Scene.TRAINING.name);
    }

    /// <param name="perfect">All three balls have been played, and the last one is just being judged.</param>
    private static void StartDrill(DrillKind kind, bool perfect = false)
    {
        var training = GameManager.career.training;
        // The first man in squad order who can be coached in what the drill trains. The career
        // must have one, since the next lines use him without a check.
        var player = GameManager.career.playerTeam.players.Find(player => Training.Coachable(player, kind.Focus))!;
        // He is given his place before the session begins, in the same focus as the drill.
        training.Assign(player, kind.Focus);
        var session = training.Begin(player, kind.Challenge(player))!;
        // Puts the session straight into its last moment instead of playing it: three deliveries
        // are filled in, and ball 2 is the third, counted from zero. It has to happen before the
        // page opens, which then finds the session in this state.
        if (perfect) (session.deliveries, session.ball, session.phase) = ([2, 2, 2], 2, 1);
        PageVisits.Open(Scene.TRAINING.name);
    }

    /// <summary>
    /// Looks for a node by its name on the page that is open now. If there is none, or it has no
    /// button, this throws, so renaming a button in a page means changing the name here too. A
    /// press that depends on an earlier one must wait until that one has built its part.
    /// </summary>
    private static void Press(string button) => Pages.Root!.Named(button)!.Get<Button>()!.Press();

    /// <param name="taps">On the way on: one shows the offers, the next signs the first.</param>
    private static void Sponsors(string slot, int taps)
    {
        Press("Tab " + slot);
        // With 0 taps the tab is merely opened. "sponsors signed" passes 2 for each slot, so each
        // goes through its offers to a signature before the next tab is pressed.
        for (int i = 0; i < taps; i++) Page<SponsorScene>().onClickNext();
    }

    private static void PinkDay(int taps)
    {
        var game = GameManager.currentGame;
        // Takes the first place among the offers, because the second tap signs the first one. It
        // must be there before Sponsors opens the tab, and the list must already hold an offer to
        // replace.
        game.sponsoring.availableTertiarySponsors[0] = SponsorMarket.CharityOffer(SponsorMarket.Club.Of(game));
        Sponsors("stadium", taps);
    }

    private static void Earn(Bank bank)
    {
        // One sum for each of four kinds of income, 1,987,300 together, on top of what the
        // career's seasons have brought.
        bank.processSponsorIncome(412_300);
        bank.processPrizeMoneyIncome(1_250_000);
        bank.processInvestmentIncome(75_000);
        bank.processLoanIncome(250_000);
    }

    private static void Spend(Bank bank)
    {
        // Four kinds of expense, 2,792,500 together. Both callbacks are empty, so nothing here
        // follows from either outcome of a payment.
        bank.processTransferExpenditure(1_480_000, () => { }, () => { });
        bank.processStadiumUpgradeExpenditure(900_000, () => { }, () => { });
        bank.processTrainingUpgradedExpenditure(400_000, () => { }, () => { });
        bank.processOtherExpenditure(12_500, () => { }, () => { });
    }

    /// <summary>
    /// Works only while a page of that type is open: the null that Get finds on another one would
    /// fail at the first use.
    /// </summary>
    private static T Page<T>() where T : SceneBaseBehavior => Pages.Root!.Get<T>()!;

    private static void LoseTheTime()
    {
        var bonus = Pages.Root!.Find<DailyBonusOverlayManager>()!;
        // The overlay is taken off the timer before it hears of the error, so that a time which
        // arrives later doesn't reach it and replace the offline state. The stop waits half a
        // second before this, so that the overlay is there to be found.
        DezodOdaPrefab.prefab!.removeTimerCallback(bonus);
        bonus.onTimerError();
    }

    private static void BonusDay(int day, double hours)
    {
        // The last bonus is dated back from the time the timer itself reports, not from the
        // machine's clock, so the distance is right whatever that clock says. Stops that want the
        // bonus ready pass 24 hours, the one that waits passes 7.
        var bonus = GameManager.career.dailyBonusManager;
        (bonus.currentDay, bonus.lastDailyBonusDateTime) = (day, DezodOdaPrefab.prefab!.currentDatetime.AddHours(-hours));
        // Loaded after day and time are set, so that the overlay opens on them.
        DailyBonusOverlay.load();
    }
}
