namespace Kestova.Screens;

/// <summary>The page shown and those to go back to, each with what it was about and how it was left.</summary>
public sealed class PageStack
{
    private readonly record struct Entry(Scene scene, object? about, PageVisit visit);

    private readonly Stack<Entry> entries = new();

    /// <summary>To the page now shown, or asked for.</summary>
    public PageVisit Visit { get; private set; } = new();

    public int Count => entries.Count;

    public bool Contains(Scene scene) => entries.Any(entry => entry.scene == scene);

    /// <summary>Another page takes the place of the one shown.</summary>
    public void Replace() => Visit = new();

    public void Clear()
    {
        entries.Clear();
        Replace();
    }

    public void Push(Scene showing)
    {
        Visit.Leave();
        entries.Push(new(showing, showing.about, Visit));
        Replace();
    }

    public Scene Pop()
    {
        var entry = entries.Pop();
        entry.scene.about = entry.about;
        Visit = entry.visit;
        return entry.scene;
    }

    public bool DropTo(Scene scene)
    {
        if (!Contains(scene)) return false;
        while (entries.Peek().scene != scene) entries.Pop();
        return true;
    }
}
