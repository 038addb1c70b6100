using Kestova.Career;

namespace Kestova.Screens;

public enum SceneMusicConfigEnum { INTRO_MUSIC = 0, MATCH_PREVIEW_MUSIC = 1, IN_MATCH_MUSIC = 2, CONTINUE_WHATEVER_IS_PLAYING = 3, NO_MUSIC = 4 }

/// <summary>
/// The catalogue of the game's pages, and the one place through which the game moves between them: see
/// Scene.Moves.cs. A descriptor is compared by identity.
/// </summary>
public sealed partial class Scene
{
    private static readonly List<Scene> all = [];

    public static readonly Scene PICK_LEAGUE = new("pick_league", "PICK LEAGUE", SceneMusicConfigEnum.INTRO_MUSIC);
    public static readonly Scene PLAYER_CONTRACT_NEGOTITATION = new("player_contract_negotiation", "CONTRACT", SceneMusicConfigEnum.INTRO_MUSIC);
    public static readonly Scene BUILD_TEAM_QOV = new("build_team_qov", "CREATE TEAM", SceneMusicConfigEnum.INTRO_MUSIC);
    public static readonly Scene SPONSORS = new("sponsors", "SPONSORS", SceneMusicConfigEnum.INTRO_MUSIC);
    public static readonly Scene SHOW_DIVSIONS = new("show_divisions", "DIVISIONS", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene MAIN_MENU = new("main_menu", "MAIN MENU", SceneMusicConfigEnum.INTRO_MUSIC);
    public static readonly Scene START_MENU_QOV = new("start_menu_qov", "START MENU", SceneMusicConfigEnum.INTRO_MUSIC);
    public static readonly Scene FINANCES = new("finances", "FINANCES", SceneMusicConfigEnum.INTRO_MUSIC);
    public static readonly Scene MY_CLUB = new("club", "MY CLUB", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene TRAINING = new("training", "TRAINING", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene STADIUM = new("stadium", "STADIUM", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene PLAYER_SELECT = new("player_select", "SELECT PLAYER", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene PLAYER_STATS = new("player_stats", "STATISTICS", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene BOWLING_LINEUP = new("bowling_lineup", "BOWLING LINEUP", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene ROSTER_OTHER_TEAM = new("roster_other", "LINEUP", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene ROSTER_USER = new("roster_user", "SQUAD", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene SCORECARD = new("scorecard", "SCORECARD", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene CALENDAR = new("calendar", "CALENDAR", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene KNOCKOUT_CUP = new("knockout_cup", "KNOCKOUT CUP", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene STANDINGS = new("standings", "STANDINGS", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene STATISTICS = new("statistics", "STATISTICS", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene INVESTMENTS = new("investments", "SHOP", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene MARKET = new("market", "MARKET", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene PICK_CITY = new("pick_city", "PICK CITY", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene PREVIEW = new("preview", "MATCH PREVIEW", SceneMusicConfigEnum.MATCH_PREVIEW_MUSIC);
    public static readonly Scene PREVIEW_SELECT_LINEUP = new("preview_select_lineup", "SELECT LINEUP", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene BATTING_VIEW = new("batting_view", "BATTING VIEW", SceneMusicConfigEnum.IN_MATCH_MUSIC);
    public static readonly Scene BOWLING_VIEW = new("bowling_view", "BOWLING VIEW", SceneMusicConfigEnum.IN_MATCH_MUSIC);
    public static readonly Scene ATTRIBUTE_GROWTH = new("attribute_growth", "MATCH REPORT", SceneMusicConfigEnum.INTRO_MUSIC);
    public static readonly Scene END_SEASON = new("end_season", "END OF SEASON", SceneMusicConfigEnum.INTRO_MUSIC);
    public static readonly Scene PLAYER_VIEW = new("player_view", "PLAYER", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene CHALLENGES = new("challenges", "BOARD OBJECTIVES", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene YOUTH_ACADEMY = new("youth_academy", "Youth Academy", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene YOUTH_CANDIDATES = new("youth_academy_candidates", "YOUTH INTAKE", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene CUSTOM_AVATAR = new("avatar", "EDIT PLAYER", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene FINANCES_LANDING = new("finances_landing", "MANAGE FINANCES", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene LOANS = new("loans", "LOANS", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene TRANSFER_NEGOTIATION = new("player_transfer_negotiation", "TRANSFER OFFER", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene SETTINGS = new("settings", "SETTINGS", SceneMusicConfigEnum.INTRO_MUSIC);
#if DEBUG
    public static readonly Scene PLAYER_AUCTION = new("auction", "PLAYER AUCTION", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene GALLERY = new("gallery", "WIDGETS", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene ONE_BALL = new("one_ball", "ONE BALL", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene GROUND = new("ground", "GROUND", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene CREW = new("crew", "CREW", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene FACES = new("faces", "FACES", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
    public static readonly Scene SHARE = new("share", "SHARE", SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING);
#endif

    private static readonly HashSet<Scene> withoutCareer =
    [
        START_MENU_QOV, PICK_LEAGUE, PICK_CITY, BUILD_TEAM_QOV, SETTINGS,
#if DEBUG
        GALLERY,
#endif
    ];

    public readonly string name;
    public readonly string title;
    public readonly SceneMusicConfigEnum musicConfig;

    private Scene(string name, string title, SceneMusicConfigEnum musicConfig)
    {
        this.name = name;
        this.title = title;
        this.musicConfig = musicConfig;
        all.Add(this);
    }

    /// <summary>
    /// What the page shows: a player, a season, a slot. Whoever opens the page hands it over
    /// (<c>Scene.loadAdditive(Scene.PLAYER_STATS, player)</c>); the way back restores it, and it is forgotten with the career.
    /// </summary>
    public object? about;

    static Scene() => Leftovers.Forget += () => all.ForEach(scene => scene.about = null);

    /// <summary>The same as what it is; none when the page was opened without.</summary>
    public T? About<T>() => about is T subject ? subject : default;

    /// <summary>False for the pages that come before a career, and those that do without.</summary>
    public bool requireGameManager() => !withoutCareer.Contains(this);

    public static List<Scene> getAllScenes() => [.. all];

    /// <summary>None for a page outside the catalogue.</summary>
    public static Scene? find(string name)
    {
        // Asked in every frame: no delegate may be made here.
        foreach (var scene in all) if (scene.name == name) return scene;
        return null;
    }

    public static Scene parseScene(string name) => all.Single(scene => scene.name == name);

    public override string ToString() => name;
}
