using System.Collections;
using Kestova.Career;

namespace Kestova.Screens.Tests;

/// <summary>The network's time for tests that need one. Without it no test has any.</summary>
internal sealed class TrustedTime : IDisposable
{
    public static readonly DateTime Start = new(2026, 5, 2, 12, 0, 0, DateTimeKind.Utc);

    private readonly Func<Action<long>, Action, IEnumerator> before = DezodOdaPrefab.NetworkTime;

    public TrustedTime() => DezodOdaPrefab.NetworkTime = Tell;

    public void Dispose() => DezodOdaPrefab.NetworkTime = before;

    private static IEnumerator Tell(Action<long> set, Action failed)
    {
        yield return null;
        set(new DateTimeOffset(Start).ToUnixTimeSeconds());
    }
}
