namespace Kestova.Career;

/// <summary>What a career read from an older save may lack.</summary>
public partial class Game
{
    private const int YearBeforeItWasKept = 2022;

    /// <summary>After any career was read. Running it again changes nothing.</summary>
    public void OnDeserialized()
    {
        gameStateProcessors ??= [];
        if (dailyChallengeManager == null) gameStateProcessors.Add(dailyChallengeManager = new DailyChallengeManager());
        if (startingYear == 0)
        {
            startingYear = YearBeforeItWasKept;
            Log.Info($"Starting year: {startingYear}");
        }
        enlist(stadium);
        enlist(tutorial);
        if (merch == null) gameStateProcessors.Add(merch = new Merch());
        currencyType ??= CurrencyType.DOLLAR;
        if (coaches == null)
        {
            coaches = Coach.getAllCoaches();
            Coach.TAVI_RENDO_ALTERNATE.isLocked = false;
        }
        if (coach?.name == Coach.OSKAR_PELLOW_LEGACY_MISSPELLING)
        {
            coach.name = Coach.OSKAR_PELLOW.name;
            foreach (var listed in coaches)
                if (listed.name == Coach.OSKAR_PELLOW_LEGACY_MISSPELLING) listed.name = Coach.OSKAR_PELLOW.name;
        }

        dailyBonusManager ??= new DailyBonusManager();
        wheelOfFortuneManager ??= new WheelOfFortuneManager();
        youthAcademyManager ??= new YouthAcademyManager();
        tournamentManager ??= new TournamentManager();
        legendsGameManager ??= new MatchCenterLegendsGameManager();
        knockoutCupManager ??= new KnockoutCupManager();
        knockoutCupManager.history ??= [];
        boardObjectives ??= new BoardObjectives();
        transferMarket ??= new TransferMarket();
        enlist(transferMarket);

        loanManager ??= new LoanManager();
        versionManager ??= new VersionManager(VersionManager.LATEST_VERSION);

        if (league?.playerTeam != null)
            foreach (var player in league.playerTeam.players)
                player.injuryStatus?.convertLegacyTimedInjury(StageClock.UtcNow);

        if (!newTaviRendoVersionUpgraded)
        {
            newTaviRendoVersionUpgraded = true;
            for (int i = 0; i < coaches.Count; i++)
                if (Coach.TAVI_RENDO_ALTERNATE.Equals(coaches[i])) coaches[i] = Coach.TAVI_RENDO_ALTERNATE;
            if (Coach.TAVI_RENDO_ALTERNATE.Equals(coach)) coach = Coach.TAVI_RENDO_ALTERNATE;
        }
    }

    private void enlist(GameStateProcessor processor)
    {
        if (processor != null && !gameStateProcessors.Contains(processor)) gameStateProcessors.Add(processor);
    }
}
