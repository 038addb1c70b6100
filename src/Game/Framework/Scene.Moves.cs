using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class Scene
{
    private static readonly PageStack sceneStack = new();
    private static Scene? _currentScene;

    /// <summary>The page shown, or the one whose loading has just been asked for.</summary>
    public static Scene currentScene
    {
        get => _currentScene ??= activeScene;
        set => _currentScene = value;
    }

    public static Scene activeScene => parseScene(Pages.Name);

    /// <summary>The current page was reached by going back; pages then take the state that they left behind.</summary>
    public static bool cameBack { get; private set; }

    public static bool isSceneLoadedInStack(Scene scene) => sceneStack.Contains(scene);

    /// <summary>
    /// What the player chose on the page now shown, such as a tab: the same object when he comes back to it, and when it is
    /// drawn anew. Lists keep their places by themselves.
    /// </summary>
    /// <param name="first">Makes it on a new visit.</param>
    public static T Kept<T>(Func<T> first) where T : class => sceneStack.Visit.Kept(first);

    /// <summary>The page has something new to show to whoever comes back: its lists stay where it puts them.</summary>
    public static void forgetPlaces() => sceneStack.Visit.ForgetPlaces();

    public static void load(Scene scene) => load(scene, null);

    public static void loadAdditive(Scene scene) => loadAdditive(scene, null);

    /// <summary>Goes to a page as a new root: nothing is left to go back to.</summary>
    /// <param name="about">what the page shows; none leaves it with what it has</param>
    public static void load(Scene scene, object? about)
    {
        sceneStack.Clear();
        Move(scene, about);
    }

    /// <summary>Goes to a page over the current one.</summary>
    public static void loadAdditive(Scene scene, object? about)
    {
        if (scene != currentScene) sceneStack.Push(currentScene);
        Move(scene, about);
    }

    /// <summary>Goes to a page in place of the current one.</summary>
    public static void loadInPlace(Scene scene, object? about = null)
    {
        sceneStack.Replace();
        Move(scene, about);
    }

    /// <summary>Goes back one page; from the last one to the main menu, or to the start page without a career.</summary>
    public static void unloadActiveScene()
    {
        if (sceneStack.Count > 0) Move(sceneStack.Pop(), back: true);
        else if (GameManager.currentGame != null) load(MAIN_MENU);
        else load(START_MENU_QOV);
    }

    /// <summary>Builds the current page anew, as the player has left it.</summary>
    public static void reopen()
    {
        sceneStack.Push(currentScene);
        unloadActiveScene();
    }

    /// <summary>Goes back to a page further down; false, and nothing moves, when it isn't there.</summary>
    public static bool backTo(Scene scene)
    {
        if (!sceneStack.DropTo(scene)) return false;
        unloadActiveScene();
        return true;
    }

    private static void Move(Scene scene, object? about = null, bool back = false)
    {
        if (about != null) scene.about = about;
        cameBack = back;
        _currentScene = scene;
        GameStart.CompileAhead();
        MemoryRelief.PageClosing();
        Pages.Open(scene.name, back ? sceneStack.Visit.Return : null);
    }

    /// <summary>The program starts: the player has been nowhere.</summary>
    public static void StartOver()
    {
        sceneStack.Clear();
        _currentScene = null;
        cameBack = false;
    }

    public static void loadBattingView() => load(BATTING_VIEW);

    public static void loadBowlingView() => load(BOWLING_VIEW);

    /// <param name="seen">The player knows how it ended.</param>
    public static void loadScorecardAdditive(string title, Scorecard scorecard, bool seen) => loadAdditive(SCORECARD, ScorecardScene.Opening(scorecard, null, title, seen));

    /// <summary>The scorecard of the match that is on, over its page.</summary>
    public static void loadLiveScorecard(Scorecard scorecard) => loadScorecardAdditive("Back", scorecard, ScorecardScene.LiveResultHeldBack(scorecard));
}
