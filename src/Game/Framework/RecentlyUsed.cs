namespace Kestova.Screens;

/// <summary>A cache that remembers on which page each item was last used; "found nothing" is kept too.</summary>
public sealed class RecentlyUsed<T> where T : class
{
    private readonly Dictionary<string, (T? Item, int Page)> items = new(StringComparer.Ordinal);

    public int Count => items.Count;

    /// <summary>Whether the key is known; asking doesn't count as using.</summary>
    public bool ContainsKey(string key) => items.ContainsKey(key);

    public bool TryGetValue(string key, out T? item)
    {
        bool found = items.TryGetValue(key, out var entry);
        item = entry.Item;
        if (found) items[key] = (entry.Item, MemoryRelief.Page);
        return found;
    }

    public void Set(string key, T? item) => items[key] = (item, MemoryRelief.Page);

    public void ReleaseUnusedSince(double since)
    {
        List<string>? old = null;
        foreach (var (key, entry) in items)
            if (MemoryRelief.ClosedBefore(entry.Page, since)) (old ??= []).Add(key);
        old?.ForEach(key => items.Remove(key));
    }

    public void Clear() => items.Clear();
}
