using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// The pages to go back to. A page that is left can leave a keeper: it captures the page's state at that
/// moment and gives back an action that restores it when the player returns.
/// </summary>
public sealed class PageStack
{
    public readonly record struct Entry(Scene scene, Func<Action?>? keeper, Action? restore);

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
        entries.Push(new(showing, keeper, restore));
        keeper = null;
    }

    public Scene Pop()
    {
        var entry = entries.Pop();
        keeper = entry.keeper;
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
