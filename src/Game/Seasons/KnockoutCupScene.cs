using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The page of the cup that is on: the Champions League in its season, else the knockout cup of the divisions.</summary>
public sealed class KnockoutCupScene : SceneBaseBehavior, BackButtonInterface
{
    // What the next page shows; it takes them as it starts.
    private static int openRound = -1;
    private static CupPageMotion.Kind opening = CupPageMotion.Kind.Arrive;
    private static bool welcome;

    static KnockoutCupScene() => Leftovers.Forget += Reset;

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

    /// <param name="round">-1 for the round that matters now, <see cref="KnockoutCupView.OpenOnGroup"/> for the groups.</param>
    public static void Open(int round)
    {
        openRound = round;
        Scene.loadAdditive(Scene.KNOCKOUT_CUP);
    }

    /// <summary>The pairs fly together as the page opens.</summary>
    public static void OpenJustDrawn(int round)
    {
        opening = CupPageMotion.Kind.Draw;
        Open(round);
    }

    /// <summary>Before its draw, which the player makes.</summary>
    public static void OpenWelcome(int round)
    {
        welcome = true;
        Open(round);
    }

    /// <summary>A Champions League season begins with the draw of its groups.</summary>
    public static void OpenChampionsLeagueDraw()
    {
        (welcome, openRound) = (true, -1);
        Scene.load(Scene.KNOCKOUT_CUP);
    }

    /// <summary>The first page of a new season; contracts that ran out come before the menu.</summary>
    public static void OpenNewSeason()
    {
        if (GameManager.currentGame is { currentSeason: { nextGame: 0 } season } career && season.isChampionsLeagueGroup()
            && career.knockoutCupManager?.cupOf(season) != null) OpenChampionsLeagueDraw();
        else PlayerContractScene.OpenContractsEndingOrMainMenu();
    }

    protected override void Started()
    {
        var host = new Node("Knockout Cup host", Node.Child("safe_area")!).Fill(bottom: FootBar.Height, top: TopBannerPrefab.Height * TopBannerPrefab.Scale(Node));
        host.MoveFirst();
        view = KnockoutCupView.Create(host);
        view.Show(cup, game.playerTeam, openRound, ShowScorecard, opening, welcome, KnockoutCupIntro.FirstCup(game.knockoutCupManager));
        Reset();
    }

    private static void Reset() => (openRound, opening, welcome) = (-1, CupPageMotion.Kind.Arrive, false);

    /// <summary>The page comes back on the same round, at rest.</summary>
    private void ShowScorecard(Scorecard scorecard)
    {
        openRound = view.SelectedRound == KnockoutCupView.GroupStage ? KnockoutCupView.OpenOnGroup : view.SelectedRound;
        opening = CupPageMotion.Kind.Still;
        Scene.loadScorecardAdditive("Back", scorecard, seen: false);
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
