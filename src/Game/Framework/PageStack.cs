using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// The pages to go back to, each with what it was about. A page that is left can leave a keeper, too: it captures
/// how the page was left (a tab, a place in a list) and gives back an action that restores it when the player returns.
/// </summary>
public sealed class PageStack
{
    public readonly record struct Entry(Scene scene, object? about, Func<Action?>? keeper, Action? restore);

    private readonly Stack<Entry> entries = new();
    private Func<Action?>? keeper;

    public int Count => entries.Count;

    public IEnumerable<Scene> Scenes => entries.Select(entry => entry.scene);

    public bool Contains(Scene scene) => entries.Any(entry => entry.scene == scene);

    public void Keep(Func<Action?> next) => keeper = next;

    public void Replace() => keeper = null;

    public void Clear() { entries.Clear(); keeper = null; }

    public void Push(Scene showing)
    {
        Action? restore = null;
        try { restore = keeper?.Invoke(); }
        catch (Exception error) { VornAnalytics.logHandledException(error); }
        entries.Push(new(showing, showing.about, keeper, restore));
        keeper = null;
    }

    public Scene Pop()
    {
        var entry = entries.Pop();
        keeper = entry.keeper;
        entry.scene.about = entry.about;
        // A failing restore must not lock the player on the page: he goes back without it.
        try { entry.restore?.Invoke(); }
        catch (Exception error) { VornAnalytics.logHandledException(error); }
        return entry.scene;
    }

    public bool DropTo(Scene scene)
    {
        if (!Contains(scene)) return false;
        while (entries.Peek().scene != scene) entries.Pop();
        return true;
    }
}
