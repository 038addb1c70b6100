using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Opens any page at once, as if the player had come to it.</summary>
public static class PageVisits
{
    /// <summary>Something for each page to be about.</summary>
    private static readonly Dictionary<Scene, Func<Game, object?>> examples = new()
    {
        [Scene.PLAYER_CONTRACT_NEGOTITATION] = game => game.playerTeam.players[0],
        [Scene.PREVIEW] = NextFixture,
        [Scene.PREVIEW_SELECT_LINEUP] = NextFixture,
        [Scene.ROSTER_OTHER_TEAM] = game => new RosterOtherTeamScene.Asked(game.currentSeason.teams.First(club => !club.isUserTeam()), true, null, null),
        [Scene.SCORECARD] = game => (MatchController.isMatchOn() ? game.currentUserMatchController.scorecard : game.currentSeason.scorecards.LastOrDefault()) is { } card
            ? ScorecardScene.Opening(card, null, "Back", seen: true) : null,
        [Scene.SPONSORS] = _ => false,
        [Scene.SHOW_DIVSIONS] = _ => false,
        [Scene.CUSTOM_AVATAR] = game => game.playerTeam.players[0],
        [Scene.PLAYER_STATS] = game => game.playerTeam.players[0],
        [Scene.STANDINGS] = game => game.currentSeason,
        [Scene.PLAYER_VIEW] = game => game.playerTeam.players[0],
        [Scene.PLAYER_SELECT] = game => new PlayerSelectScene.Asked(game.playerTeam.players, _ => { }),
        [Scene.TRANSFER_NEGOTIATION] = Negotiate,
    };

    /// <summary>What has to happen before a page makes sense, where that is more than its subject.</summary>
    private static readonly Dictionary<Scene, Action<Game>> given = new()
    {
        [Scene.BATTING_VIEW] = game => BeInAMatch(game, batting: true),
        [Scene.BOWLING_VIEW] = game => BeInAMatch(game, batting: false),
        [Scene.BUILD_TEAM_QOV] = _ => (BuildTeamQovScene.leagueType, BuildTeamQovScene.citySelected) = (LeagueType.INDIA, Location.BANGALORE),
        [Scene.PICK_CITY] = _ => PickCityScene.selectLeague(LeagueType.INDIA),
    };

    /// <summary>The page on which a match goes on, when one is on.</summary>
    public static Scene WhereTheGameIs => GameManager.currentGame is not { } game ? Scene.START_MENU_QOV
        : MatchController.isMatchOn() && Pages.Has(Scene.BATTING_VIEW.name)
            ? game.currentUserMatchController.currentInning.battingTeam.isUserTeam() ? Scene.BATTING_VIEW : Scene.BOWLING_VIEW
        : game.isSeasonComplete() && Pages.Has(Scene.END_SEASON.name) ? Scene.END_SEASON
        : Scene.MAIN_MENU;

    /// <summary>About a player for whom another club bids, too: that keeps the window open.</summary>
    private static Negotiation? Negotiate(Game game)
    {
        var clubs = TransferMarket.Rivals(game);
        var listing = new TransferListing { club = clubs[0].name, player = clubs[0].players[0].name, asking = 50000, bidBy = clubs[1].name, bid = 55000 };
        game.transferMarket.listings.Add(listing);
        return BidNegotiation.Begin(listing);
    }

    private static MatchDayCalendarItem NextFixture(Game game) =>
        game.getUserNextFixture() ?? throw new ArgumentException("The club has no match left this season, so this page has nothing to show. Take another --state.");

    private static void BeInAMatch(Game game, bool batting)
    {
        if (MatchController.isMatchOn()) return;
        NextFixture(game);
        PlayedCareers.PlayInto(game, userBatsFirst: batting, chase: false, overs: 5);
    }

    internal static void Register() => Pages.Building += name =>
    {
        if (GameManager.currentGame == null && Scene.find(name)?.requireGameManager() == true)
        {
            PlayedCareers.OpenThrowAway();
            Prepare(Scene.find(name));
        }
    };

    /// <summary>A name that no page has gets a sentence, and so does a career that can't come to the page.</summary>
    public static void Open(string name)
    {
        if (!Pages.Has(name))
        {
            string why = Scene.find(name) == null ? "There is no page" : "Nobody has built the page";
            throw new ArgumentException($"{why} \"{name}\". --pages lists those that can be opened.");
        }
        Scene? scene = Scene.find(name);
        Prepare(scene);
        if (scene != null) Scene.load(scene);
        else Pages.Open(name);
    }

    /// <summary>Stores what the page needs to know, as the way to it would have done.</summary>
    public static void Prepare(Scene? scene)
    {
        if (scene == null) return;
        // The coach explains a page on the first visit, and would stand in the picture.
        if (GameManager.currentGame is { } career) career.scenesOverlayShownFor = [.. career.scenesOverlayShownFor.Union([scene.name, .. career.playerTeam.players.Select(RosterUserTeamScene.Benched)])];
        if (GameManager.currentGame == null && scene.requireGameManager()) return;
        if (examples.TryGetValue(scene, out var example)) scene.about = example(GameManager.currentGame!);
        if (given.TryGetValue(scene, out var give)) give(GameManager.currentGame!);
    }
}
