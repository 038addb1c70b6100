using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The page of the cup that is on: the Champions League in its season, else the knockout cup of the divisions.</summary>
public sealed class KnockoutCupScene : SceneBaseBehavior, BackButtonInterface
{
    /// <param name="Round">-1 for the round that matters now.</param>
    /// <param name="Welcome">The player makes the draw here.</param>
    private sealed record Asked(int Round = -1, CupPageMotion.Kind Opening = CupPageMotion.Kind.Arrive, bool Welcome = false);

    private KnockoutCupView view = null!;

    private static KnockoutCup? cup => GameManager.currentGame.knockoutCupManager?.current;

    public static void Register() => Pages.Register(Scene.KNOCKOUT_CUP.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.KNOCKOUT_CUP.name, Palette.Page);
        var banner = TopBannerPrefab.Add(column);
        if (cup is { championsLeague: true }) banner.pageTitle = ChampionsLeagueRules.Name.ToUpperInvariant();
        FootBar.Add(column);
        root.Add(new KnockoutCupScene());
        return root;
    });

    /// <param name="round">-1 for the round that matters now.</param>
    public static void Open(int round) => Scene.loadAdditive(Scene.KNOCKOUT_CUP, new Asked(round));

    /// <summary>The pairs fly together as the page opens.</summary>
    public static void OpenJustDrawn(int round) => Scene.loadAdditive(Scene.KNOCKOUT_CUP, new Asked(round, CupPageMotion.Kind.Draw));

    /// <summary>Before its draw, which the player makes.</summary>
    public static void OpenWelcome(int round) => Scene.loadAdditive(Scene.KNOCKOUT_CUP, new Asked(round, Welcome: true));

    /// <summary>A Champions League season begins with the draw of its groups.</summary>
    public static void OpenChampionsLeagueDraw() => Scene.load(Scene.KNOCKOUT_CUP, new Asked(Welcome: true));

    /// <summary>The groups have not been drawn before the user's eyes yet.</summary>
    public static bool DrawWaits(Game career) => career.currentSeason is { nextGame: 0 } season && season.isChampionsLeagueGroup()
        && career.knockoutCupManager?.cupOf(season) is { groupsDrawn: false };

    /// <summary>The first page of a new season; contracts that ran out come before the menu.</summary>
    public static void OpenNewSeason()
    {
        if (DrawWaits(GameManager.career)) OpenChampionsLeagueDraw(); else PlayerContractScene.OpenContractsEndingOrMainMenu();
    }

    protected override void Started()
    {
        var host = new Node("Knockout Cup host", Node.Child("safe_area")!).Fill(bottom: FootBar.Height, top: TopBannerPrefab.Height * TopBannerPrefab.Scale(Node));
        host.MoveFirst();
        view = KnockoutCupView.Create(host);
        var asked = Scene.KNOCKOUT_CUP.About<Asked>() ?? new();
        view.Show(cup, game.playerTeam, asked.Round, card => Scene.loadScorecardAdditive("Back", card, seen: false),
            Scene.cameBack ? CupPageMotion.Kind.Still : asked.Opening, asked.Welcome, KnockoutCupIntro.FirstCup(game.knockoutCupManager));
    }

    public void onClickBack() => unloadActiveScene();

    protected override string getAssistantOverlayText()
    {
        if (cup is not { } now) return "There's no cup for us this season, boss. " + KnockoutCupView.EmptyWhen(game);
        if (now.championsLeague)
            return "Here's the Champions League, boss.\n\n" + ChampionsLeagueWords.Rules(game.currentSeason.isChampionsLeagueGroup() ? game.currentSeason.groupLegs : ChampionsLeagueRules.Legs);
        int last = game.seasonManager.divisions.Count;
        return "Here's the Knockout Cup, boss.\n\n" + KnockoutCupWords.Rules(KnockoutCupView.FormatOf(now) ?? [], now.roundCount, now.clubs.Exists(club => club.division == last) ? 0 : last);
    }
}
