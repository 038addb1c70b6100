using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Puts the game onto the stage: templates, pages, and what answers the career's calls.</summary>
public static class GameStart
{
    private static bool compilesAhead;

    public static void Register()
    {
        Scene.StartOver();
        DeviceQAFixtureRuntime.Initialize();
        PopupTemplates.Register();
        ToastOverlay.Register();
        KitTemplates.Register();
        Sounds.Register();

        QovStartMenu.Register();
        PickLeagueScene.Register();
        PickCityScene.Register();
        BuildTeamQovScene.Register();
        ShowDivisionsScene.Register();
        DivisionRulesOverlay.Register();
        MainMenuView.Register();
        CoachNews.Register();
        GetInTouchOverlay.Register();
        HavingFunOverlay.Register();
        RequestFeedbackOverlay.Register();
        SettingsScene.Register();
        FieldPicture.Register();
        SimSettingsOverlay.Register();
        Preview.Register();
        MarketScene.Register();
        PlayerTransferNegotiationScene.Register();
        PlayerContractScene.Register();
        SponsorScene.Register();
        FinancesLandingScene.Register();
        FinancesScene.Register();
        LoansScene.Register();
        CoinTossOverlay.Register();
        LivePages.Register();
        InningsCompletedOverlay.Register();
        AttributeGrowthScene.Register();
        CustomAvatarScene.Register();
        SquadPages.Register();
        StadiumScene.Register();
        ScorecardScene.Register();
        StandingsScene.Register();
        KnockoutCupScene.Register();
        EndSeasonScene.Register();
        ChallengesScene.Register();
        CalendarScene.Register();
        AcademyPlaceRows.Register();
        YouthAcademyScene.Register();
        YouthAcademyCandidatesScene.Register();
        TrainingScene.Register();
        WheelOfFortuneOverlay.Register();
        InvestmentsScene.Register();
        ClubScene.Register();
        DailyBonusOverlay.Register();
        VIPExperienceClaimRewardsOveraly.Register();
        Statistics.Register();
        PlayerStatsScene.Register();
        CheckpointPrompts.Register();
        CaptainTemplates.Register();
        LivePageTemplates.Register();

        SignInOverlay.Register();
        BackupSaveFileOverlay.Register();
        ReturningUserOverlay.Register();

        CareerSaver.Answer = SaveGameOverlay.Saver;
        SaveGameOverlay.Toast = (text, bad) =>
        {
            if (Pages.Root != null) ToastOverlay.loadToast(text, bad, delay: .5f);
        };
        MemoryRelief.Listen();
        GameLife.Begin();
        AdsSdk.StartAtLaunch();
        AppLife.FocusGained += () => ReducedMotion.Forget();
#if DEBUG
        PageVisits.Register();
        DebuggingStatsPrefab.Register();
        DebuggingOverlay.Register();
        AuctionScene.Register();
        DeviceQATour.BeginIfAsked();
#endif
    }

    /// <summary>Has the code of all pages compiled while the player is on the way into a career; on the title page it would only take memory.</summary>
    public static void CompileAhead()
    {
        if (!compilesAhead) CodeAhead.Compile(typeof(GameStart).Assembly, typeof(Stage).Assembly, typeof(Game).Assembly);
        compilesAhead = true;
    }
}
