using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// One visit to a page, for as long as the player can come back to it: what he chose there, and where its lists stood.
/// It is forgotten when he can't come back any more, at the latest with the career.
/// </summary>
public sealed class PageVisit
{
    private readonly Dictionary<Type, object> kept = [];
    private readonly Dictionary<string, float> lists = [];

    public T Kept<T>(Func<T> first) where T : class
    {
        if (kept.TryGetValue(typeof(T), out object? left)) return (T)left;
        var made = first();
        kept[typeof(T)] = made;
        return made;
    }

    /// <summary>Notes where the lists of the page stand, right before it makes room for another.</summary>
    public void Leave()
    {
        lists.Clear();
        foreach (var (name, list) in Lists()) lists[name] = list.Offset;
    }

    /// <summary>The page stands anew: its lists go back to their places before its first picture, whatever it does with them until then.</summary>
    public void Return() => Stage.OnceBeforeDrawing(() =>
    {
        foreach (var (name, list) in Lists())
            if (lists.TryGetValue(name, out float left)) list.Seek(left);
    });

    public void ForgetPlaces() => lists.Clear();

    private static IEnumerable<(string Name, ScrollView List)> Lists()
    {
        HashSet<string> taken = [];
        foreach (var list in Pages.Root?.FindAll<ScrollView>() ?? [])
        {
            string name = "";
            for (var node = list.Node; node != null; node = node.Parent) name += node.name + "/";
            while (!taken.Add(name)) name += "+";
            yield return (name, list);
        }
    }
}
