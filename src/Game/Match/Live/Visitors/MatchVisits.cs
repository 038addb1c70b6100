using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Counts something in the match being played. A finished match isn't kept alive by it.</summary>
public sealed class MatchVisits
{
    private readonly WeakReference<MatchController?> match = new(null);
    private int count;

    public int Count
    {
        get
        {
            var now = MatchController.currentMatchController;
            match.TryGetTarget(out var before);
            if (before != now) { match.SetTarget(now); count = 0; }
            return count;
        }
    }

    public void Add() => count = Count + 1;

    public void Forget() { match.SetTarget(null); count = 0; }
}
