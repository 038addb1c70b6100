namespace Kestova.Screens;

/// <summary>The queue of players whose contracts have ended.</summary>
public static class ContractQueue
{
    /// <summary>Who is to be decided on next: from the one just settled to the end, then from the start.</summary>
    public static T? NextToDecide<T>(IReadOnlyList<T> queue, T? him, Func<T, bool> decided) where T : class
    {
        int at = 0;
        while (at < queue.Count && !ReferenceEquals(queue[at], him)) at++;
        // Without him the search begins at the start.
        return queue.Skip(at + 1).Concat(queue.Take(at)).FirstOrDefault(entry => !ReferenceEquals(entry, him) && !decided(entry));
    }
}
