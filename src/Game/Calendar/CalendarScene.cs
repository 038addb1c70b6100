/*
 * Puts the calendar on a page between the top banner and the foot bar, fills it with the season's
 * and the career's models and then loads the picture of the club's ground. The scene owns that
 * picture: it unloads it when a new one arrives and when the scene is destroyed. A static mark,
 * set by ResultPlayed and used up by Started, tells the view to show a new result arriving.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The season's calendar: what was played, what comes next, and all seasons before.</summary>
public sealed class CalendarScene : SceneBaseBehavior, BackButtonInterface
{
    /// <summary>
    /// Held weakly, so the mark doesn't keep a career in memory after it was left.
    /// </summary>
    private static WeakReference<Game>? resultToLandIn;

    private CalendarView view = null!;
    private Texture? ground;
    private LevelArt.Request? groundLoad;

    static CalendarScene() => Leftovers.Forget += () => resultToLandIn = null;

    public static void Register() => Pages.Register(Scene.CALENDAR.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.CALENDAR.name, CalendarView.PageColour);
        var host = new Node("calendar", column).Fill(bottom: FootBar.Height, top: TopBannerPrefab.Height);
        TopBannerPrefab.Add(column);
        FootBar.Add(column);
        root.Add(new CalendarScene { view = host.Add(new CalendarView()) });
        return root;
    });

    /// <summary>The next look into this career's calendar shows how its newest result arrives.</summary>
    public static void ResultPlayed(Game? career) => resultToLandIn = career == null ? null : new(career);

    /// <summary>Answers once, whichever career asks.</summary>
    public static bool TakeResultToLand(Game career)
    {
        bool lands = resultToLandIn != null && resultToLandIn.TryGetTarget(out var played) && played == career;
        resultToLandIn = null;
        return lands;
    }

    public void onClickBack() => unloadActiveScene();

    protected override string getAssistantOverlayText() => CoachTips.Calendar(game, Assistant.CALENDAR);

    protected override void Started()
    {
        base.Started();
        var actions = new CalendarActions(card => Scene.loadScorecardAdditive("Back", card, seen: false), loadStandings, KnockoutCupScene.Open, loadMarket, () =>
        {
            MarketScene.OpenOnNews();
            loadMarket();
        });
        // The view is filled before the ground is asked for, as the loading reports to it through
        // SetArt.
        view.Show(CalendarModelBuilder.Season(game, actions), CalendarModelBuilder.Career(game, actions), TakeResultToLand(game));
        LoadAgain();
    }

    private void LoadAgain() => Run(LoadGround());

    private IEnumerator LoadGround()
    {
        var request = groundLoad = ClubGround.LoadAsync(game.stadium.level);
        // A request that is done at once skips the loading state, so its notice doesn't flash up.
        if (!request.isDone)
        {
            view.SetArt(CalendarView.ArtState.Loading, null, null);
            yield return request;
        }
        // Cleared only if it is still this run's request; a later run may have put its own there,
        // which Destroyed must be able to cancel.
        if (groundLoad == request) groundLoad = null;
        LevelArt.Unload(ground);
        ground = request.texture;
        // LoadAgain goes along so that the view can offer another try.
        view.SetArt(ground != null ? CalendarView.ArtState.Ready : CalendarView.ArtState.Missing, ground, LoadAgain);
    }

    protected override void Destroyed()
    {
        LevelArt.Unload(ground);
        groundLoad?.Cancel();
        base.Destroyed();
    }
}
