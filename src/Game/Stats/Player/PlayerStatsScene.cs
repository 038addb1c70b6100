using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>One player's numbers, season by season.</summary>
public sealed class PlayerStatsScene : SceneBaseBehavior, BackButtonInterface
{
    /// <summary>How the page was left.</summary>
    public sealed record Left(Player player, int pick, float scrolled);

    public static Player? player => Scene.PLAYER_STATS.About<Player>();
    public static Left? cameBackTo;

    static PlayerStatsScene() => Leftovers.Forget += () => cameBackTo = null;

    public PlayerStatsView? view;

    public static void Register() => Pages.Register(Scene.PLAYER_STATS.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.PLAYER_STATS.name, Palette.Page);
        TopBannerPrefab.Add(column);
        FootBar.Add(column);
        root.Add(new PlayerStatsScene());
        return root;
    });

    /// <summary>Answers once.</summary>
    public static Left? Reopens(bool cameBack, Player shown)
    {
        var left = cameBack && cameBackTo?.player == shown ? cameBackTo : null;
        cameBackTo = null;
        return left;
    }

    /// <summary>Reads the view when another page opens over it, and puts everything back when the player returns.</summary>
    public static Func<Action?> Kept(Player shown, Func<PlayerStatsView?> view) => () =>
    {
        var left = view() is { Exists: true } there ? new Left(shown, there.Picked, there.Scrolled) : null;
        return () => cameBackTo = left;
    };

    protected override void Started()
    {
        if (view != null || player is not { } shown || Node.Child("safe_area") is not { } safeArea) return;
        var left = Reopens(Scene.cameBack, shown);
        view = PlayerStatsView.Build(safeArea, PlayerStatsPage.From(game, shown), openScorecard, left?.pick, left?.scrolled ?? 0);
        Scene.Keep(Kept(shown, () => view));
    }

    public void openScorecard(Scorecard scorecard) => Scene.loadScorecardAdditive("Back", scorecard, seen: true);

    public void onClickBack() => unloadActiveScene();

    protected override string getAssistantOverlayText() => Assistant.PLAYER_STATS;
}

public abstract partial class ProjectBaseBehavior
{
    public static void loadPlayerStatsAdditive(Player player) => Scene.loadAdditive(Scene.PLAYER_STATS, player);
}
