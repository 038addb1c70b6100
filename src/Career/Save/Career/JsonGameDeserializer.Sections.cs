/*
 * Fills the sections of a career that don't need the shared registry of teams and players.
 * ReadProgressAndEconomy, ReadFacilities and ReadMeta each take the document's root and write
 * straight onto the same Game, helped by small readers for bank, loans and stadium. Single values
 * that are missing get a fallback chosen for that field. Missing sections are either built from
 * fallbacks or left alone, and EnsureBaselineFields later supplies some of the latter, such as the
 * stadium, timeline and checkpoint manager.
 */
namespace Kestova.Career;

public static partial class JsonGameDeserializer
{
    private static void ReadProgressAndEconomy(Game game, Dictionary<string, object?> root)
    {
        game.bank = BankFromJson(J.Obj(J.Get(root, "bank")));
        game.coinManager = new CoinManager { previousBalance = J.Int(J.Get(root, "coinManagerPreviousBalance")) };
        // The key with the underscore is tried first, then the plain one, and the fixed name
        // serves only when neither gives a usable name.
        game.playerName = J.Name(J.Get(root, "_playerName")) ?? J.Name(J.Get(root, "playerName")) ?? "Wendel Horrocks";
        game.currentWinningStreak = J.Int(J.Get(root, "currentWinningStreak"));
        game.matchesSinceSuperOver = J.Int(J.Get(root, "matchesSinceSuperOver"), 27);
        game.previousReputation = J.Int(J.Get(root, "previousReputation"));
        // The older-style key is read as the fallback of the other: a document with only
        // reputation 40 gives 40, and one with both takes _reputation.
        game._reputation = J.Int(J.Get(root, "_reputation"), J.Int(J.Get(root, "reputation")));
        game.scenesOverlayShownFor = J.StrList(J.Get(root, "scenesOverlayShownFor"))!;
        game.mainMenuOverlaysShown = J.StrList(J.Get(root, "mainMenuOverlaysShown"))!;
        game.leaderboardID = J.Str(J.Get(root, "leaderboardID"))!;
        // A document without this key counts as already fixed, the opposite of the other flags
        // around it.
        game.playerCountIssueFixed = J.Bool(J.Get(root, "playerCountIssueFixed"), true);
        game.lastDailyBonusDateTime = J.Date(J.Get(root, "lastDailyBonusDateTime"), J.Epoch);
        game.timeToMakeAdsAvailable = J.ByOwnClock(J.Get(root, "timeToMakeAdsAvailable"));
        // Analytics, sitting and icons start afresh on each load; nothing of them is read from the
        // document.
        game.analytics = new VornAnalytics();
        game.sitting = new Sitting(Lineage.None);
        game.playerIcons = new PlayerIcons();
        var invites = J.Obj(J.Get(root, "inviteFriendBonus"));
        game.inviteFriendBonus = new InviteFriendBonus
        {
            bonus_1_claimed = J.Bool(J.Get(invites, "bonus_1_claimed")),
            bonus_2_claimed = J.Bool(J.Get(invites, "bonus_2_claimed")),
            bonus_3_claimed = J.Bool(J.Get(invites, "bonus_3_claimed")),
            bonus_4_claimed = J.Bool(J.Get(invites, "bonus_4_claimed")),
        };
        // Without saved settings the field stays unset here, and EnsureBaselineFields gives it a
        // new SimulationSettings.
        if (J.Obj(J.Get(root, "simulationSettings")) is { } settings) game.simulationSettings = JsonMiscDeserializer.SimulationSettingsFromJson(settings);
        string? currency = J.Str(J.Get(root, "currencyType")), coach = J.Str(J.Get(root, "coach"));
        // The saved string only selects one of the known currency objects, so an unknown or
        // missing type ends as the dollar.
        game.currencyType = CurrencyType.getCurrencyTypes().Find(type => type.type == currency) ?? CurrencyType.DOLLAR;
        // The old spelling has to be swapped before the lookup below, which compares exact names;
        // otherwise such a career would lose its coach to the fallback.
        if (coach == Coach.OSKAR_PELLOW_LEGACY_MISSPELLING) coach = Coach.OSKAR_PELLOW.name;
        // The coach is one of the listed objects, picked by name, and not rebuilt from the
        // document.
        game.coach = Coach.getAllCoaches().Find(known => known.name == coach) ?? Coach.CORVIN_CARROW_ALTERNATE;
        game.numAdsWatched = J.Int(J.Get(root, "numAdsWatched"));
        game.matchesLeftBeforeComputingTransferInterest = J.Int(J.Get(root, "matchesLeftBeforeComputingTransferInterest"), 3);
    }

    /// <summary>
    /// Builds a bank even when the map is null, with each figure then taken from its fallback, so a
    /// loaded career has one in any case.
    /// </summary>
    public static Bank BankFromJson(Dictionary<string, object?>? map)
    {
        var bank = JsonHydrate.Alloc<Bank>();
        // Read once into a local because it also serves as the fallback for the season's starting
        // balance. SetAuto finds the field behind the property by its implicit name, so moving
        // Bank.balance onto a hand-named field would break the next step.
        int balance = J.Int(J.Get(map, "balance"));
        // The property would raise a save request and move the previous balance.
        SetAuto(bank, nameof(Bank.balance), balance);
        bank.previousBalance = J.Int(J.Get(map, "previousBalance"));
        // Without a saved starting balance the season is counted from the current one: a balance
        // of 5000 and no key gives 5000, so the season opens with neither gain nor loss.
        bank.seasonStartingBalance = J.Int(J.Get(map, "seasonStartingBalance"), balance);
        bank.playerContractExpenditureThisSeason = J.Int(J.Get(map, "playerContractExpenditureThisSeason"));
        bank.releasedPlayerExpenditureThisSeason = J.Int(J.Get(map, "releasedPlayerExpenditureThisSeason"));
        bank.otherExpenditureThisSeason = J.Int(J.Get(map, "otherExpenditureThisSeason"));
        bank.trainingPacksExpenditureThisSeason = J.Int(J.Get(map, "trainingPacksExpenditureThisSeason"));
        bank.stadiumUpgradeExpenditureThisSeason = J.Int(J.Get(map, "stadiumUpgradeExpenditureThisSeason"));
        // The key's spelling belongs to the saved format. Changing the string alone would make
        // this figure drop out of existing careers.
        bank.loanPaymentsExpendiureThisSeason = J.Int(J.Get(map, "loanPaymentsExpendiureThisSeason"));
        bank.sponsorIncomeThisSeason = J.Int(J.Get(map, "sponsorIncomeThisSeason"));
        bank.investmentIncomeThisSeason = J.Int(J.Get(map, "investmentIncomeThisSeason"));
        bank.stadiumIncomeThisSeason = J.Int(J.Get(map, "stadiumIncomeThisSeason"));
        bank.prizeMoneyIncomeThisSeason = J.Int(J.Get(map, "prizeMoneyIncomeThisSeason"));
        bank.merchIncomeThisSeason = J.Int(J.Get(map, "merchIncomeThisSeason"));
        bank.otherIncomeThisSeason = J.Int(J.Get(map, "otherIncomeThisSeason"));
        bank.loanIncomeThisSeason = J.Int(J.Get(map, "loanIncomeThisSeason"));
        bank.loanRepaymentLastMatch = J.Int(J.Get(map, "loanRepaymentLastMatch"));
        return bank;
    }

    /// <summary>
    /// The arguments go by position and must keep the order of the Repayments constructor. The
    /// first is fixed at 0 and isn't read from the document; the other five come from the map.
    /// </summary>
    private static LoanManager.Repayments UntoldFromJson(Dictionary<string, object?>? map) => new(0, J.Int(J.Get(map, "moved")),
        J.Int(J.Get(map, "movedAmount")), J.Int(J.Get(map, "lateFees")), J.Int(J.Get(map, "finished")), J.Int(J.Get(map, "starsEarned")));

    /// <summary>
    /// Null in, null out: a missing map means that this loan slot is empty, which differs from a
    /// loan whose amounts are all zero.
    /// </summary>
    public static Loan? LoanFromJson(Dictionary<string, object?>? map)
    {
        if (map == null) return null;
        var loan = JsonHydrate.Alloc<Loan>();
        loan.initialLoanAmount = J.Int(J.Get(map, "initialLoanAmount"));
        loan.loanLeft = J.Int(J.Get(map, "loanLeft"));
        loan.interestRate = J.Int(J.Get(map, "interestRate"));
        loan.repaymentMatches = J.Int(J.Get(map, "repaymentMatches"));
        loan.repaymentAmountPerMatch = J.Int(J.Get(map, "repaymentAmountPerMatch"));
        loan.ladderStep = J.Int(J.Get(map, "ladderStep"));
        loan.totalMatches = J.Int(J.Get(map, "totalMatches"));
        loan.movedRepayments = J.Int(J.Get(map, "movedRepayments"));
        return loan;
    }

    /// <summary>Sets what stands behind a property without running its setter.</summary>
    private static void SetAuto(object target, string property, object? value) => JsonHydrate.Set(target, $"<{property}>k__BackingField", value);

    private static void ReadFacilities(Game game, Dictionary<string, object?> root)
    {
        // A missing stadium is left for EnsureBaselineFields, which creates one with the defaults
        // of its own constructor rather than the fallbacks used in StadiumFromJson.
        if (J.Obj(J.Get(root, "stadium")) is { } stadium) game.stadium = StadiumFromJson(stadium);
        // A career without this section keeps whatever loanManager it has. Inside the section,
        // each of the two loans may be missing on its own.
        if (J.Obj(J.Get(root, "loanManager")) is { } loans)
            game.loanManager = new LoanManager
            {
                smallLoan = LoanFromJson(J.Obj(J.Get(loans, "smallLoan"))),
                largeLoan = LoanFromJson(J.Obj(J.Get(loans, "largeLoan"))),
                bankStars = J.Int(J.Get(loans, "bankStars")),
                untold = UntoldFromJson(J.Obj(J.Get(loans, "untold"))),
            };
        // The reader is called even when the section is missing, so it has to cope with null and
        // decides what an unsponsored career gets.
        game.sponsoring = new JsonSponsorDeserializer().SponsoringFromJson(J.Obj(J.Get(root, "sponsoring")));
        game.lastAdClickTime = J.Date(J.Get(root, "lastAdClickTime"), J.Epoch);
        game.likedInstagram = J.Bool(J.Get(root, "likedInstagram"));
        game.likedFacebook = J.Bool(J.Get(root, "likedFacebook"));
        game.likedTwitter = J.Bool(J.Get(root, "likedTwitter"));
        game.feedbackGiven = J.Bool(J.Get(root, "feedbackGiven"));
        game.requestFeedbackShown = J.Bool(J.Get(root, "requestFeedbackShown"));
        game.sharedOnFacebook = J.Bool(J.Get(root, "sharedOnFacebook"));
        game.sharedOnWA = J.Bool(J.Get(root, "sharedOnWA"));
        game.matchTutorialShown = J.Bool(J.Get(root, "matchTutorialShown"));
        var tutorial = J.Obj(J.Get(root, "tutorial"));
        game.tutorial = new Tutorial
        {
            rosterViewed = J.Bool(J.Get(tutorial, "rosterViewed")),
            playerBought = J.Bool(J.Get(tutorial, "playerBought")),
            quitDuringTutorialFeedbackAsked = J.Bool(J.Get(tutorial, "quitDuringTutorialFeedbackAsked")),
        };
        var version = J.Obj(J.Get(root, "versionManager"));
        // A missing version counts as the latest one, so such a career isn't taken for an old one.
        // The notices already shown are restored separately, flag by flag.
        game.versionManager = new VersionManager(J.Int(J.Get(version, "version"), VersionManager.LATEST_VERSION))
        {
            mainMenuNoticeForVersionOneShown = J.Bool(J.Get(version, "mainMenuNoticeForVersionOneShown")),
            playerContractNoticeForVersionOneShown = J.Bool(J.Get(version, "playerContractNoticeForVersionOneShown")),
            attributesGainNoticeForVersionOneShown = J.Bool(J.Get(version, "attributesGainNoticeForVersionOneShown")),
            mainMenuNoticeForVersionTwoShown = J.Bool(J.Get(version, "mainMenuNoticeForVersionTwoShown")),
            playerContractNoticeForVersionTwoShown = J.Bool(J.Get(version, "playerContractNoticeForVersionTwoShown")),
        };
    }

    private static Stadium StadiumFromJson(Dictionary<string, object?> map)
    {
        // Only the type string is saved; it is matched against the known conditions below, and an
        // unknown or missing one becomes MIXED.
        string? pitch = J.Str(J.Get(map, "selectedPitchConditions"));
        // A partly saved stadium is still usable: level falls back to 1, the ticket price to 11
        // and each of the three surface strengths to 2.
        var stadium = new Stadium
        {
            level = J.Int(J.Get(map, "level"), 1),
            ticketPrice = J.Int(J.Get(map, "ticketPrice"), 11),
            pitchTier = J.Int(J.Get(map, "pitchTier")),
            pitchBoost = J.Int(J.Get(map, "pitchBoost")),
            flatTrackStrength = J.Int(J.Get(map, "flatTrackStrength"), 2),
            crackedSurfaceStrength = J.Int(J.Get(map, "crackedSurfaceStrength"), 2),
            greenWicketStrength = J.Int(J.Get(map, "greenWicketStrength"), 2),
            selectedPitchConditions = PitchConditions.getAllPitchConditions().Find(known => known.type == pitch) ?? PitchConditions.MIXED,
            isPitchCustomisationUnlocked = J.Bool(J.Get(map, "isPitchCustomisationUnlocked")),
        };
        // Has to come after the initializer, since it works on the pitch values just read, and
        // before the stadium is handed to the career.
        stadium.MigratePitchProgression();
        return stadium;
    }

    private static void ReadMeta(Game game, Dictionary<string, object?> root)
    {
        game.points = J.Int(J.Get(root, "points"));
        game.lastDailyChallengeDateTime = J.Date(J.Get(root, "lastDailyChallengeDateTime"), J.Epoch);
        // Daily bonus and wheel are replaced only when their section is an object; otherwise the
        // career's field is left alone.
        if (J.Obj(J.Get(root, "dailyBonusManager")) is { } bonus)
            game.dailyBonusManager = new DailyBonusManager
            {
                lastDailyBonusDateTime = J.Date(J.Get(bonus, "lastDailyBonusDateTime"), J.Epoch),
                todaysBonusClaimed = J.Bool(J.Get(bonus, "todaysBonusClaimed")),
                currentDay = J.Int(J.Get(bonus, "currentDay")),
            };
        // A missing spinsLeft gives one spin, while a negative one is raised to 0. The pending
        // prize is kept only from 0 up to NUM_PRIZES - 1, so -1 and NUM_PRIZES both become null
        // and can't point outside the prizes. A pending pack that turns out to be some other
        // training item also becomes null, through the cast.
        if (J.Obj(J.Get(root, "wheelOfFortuneManager")) is { } wheel)
            game.wheelOfFortuneManager = new WheelOfFortuneManager
            {
                spinsLeft = Math.Max(0, J.Int(J.Get(wheel, "spinsLeft"), 1)),
                previousSpinsLeft = J.Int(J.Get(wheel, "previousSpinsLeft")),
                firstSpinTaken = J.Bool(J.Get(wheel, "firstSpinTaken")),
                pendingPrizeIndex = J.IntOrNull(J.Get(wheel, "pendingPrizeIndex")) is >= 0 and < WheelOfFortuneManager.NUM_PRIZES and var prize ? prize : null,
                pendingTrainingPack = JsonTrainingItems.FromJson(J.Obj(J.Get(wheel, "pendingTrainingPack"))) as PlayerAttributeTrainingItem,
            };
        game.startingYear = J.Year(J.Get(root, "startingYear"), 2026);
        // If there is no array the timeline isn't touched, and EnsureBaselineFields supplies an
        // empty one.
        if (J.Arr(J.Get(root, "timeline"), J.Growing) is { } timeline)
        {
            // Items are pushed one by one, so the saved order has to be reversed for the first to
            // end on top. Saved as C, B, A, they are pushed as A, B, C, and C is on top again.
            // Without the reversal the timeline would flip on each load.
            game.timelineManager = new TimelineManager();
            // Saved from the top down.
            foreach (var item in timeline.Select(J.Obj).Reverse())
                game.timelineManager.timeline.Push(new TimelineItem(
                    J.Int(J.Get(item, "year")), J.Str(J.Get(item, "description"))!, J.Str(J.Get(item, "bannerText")), null));
        }
        // These counters and flags record which prompts have been shown. Losing the section only
        // means that EnsureBaselineFields starts them anew.
        if (J.Obj(J.Get(root, "checkpointManager")) is { } prompts)
            game.checkpointManager = new CheckpointManager
            {
                randomEventCheckpointsShownThisSeason = J.Int(J.Get(prompts, "randomEventCheckpointsShownThisSeason")),
                positiveEventCheckpointShown = J.Bool(J.Get(prompts, "positiveEventCheckpointShown")),
                lowOnCashCheckpointShownThisSeason = J.Bool(J.Get(prompts, "lowOnCashCheckpointShownThisSeason")),
                rateUsShownThisSeason = J.Bool(J.Get(prompts, "rateUsShownThisSeason")),
                havingFunAskedYear = J.Int(J.Get(prompts, "havingFunAskedYear")),
            };
    }
}
