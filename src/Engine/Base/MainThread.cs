using System.Collections.Concurrent;

namespace Kestova.Engine;

/// <summary>
/// The queue of the main thread. Awaits that begin on the main thread resume through it; the host
/// runs once a frame what was queued before that frame began.
/// </summary>
public static class MainThread
{
    private static readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> queue = new();
    private static int threadId = -1;

    public static bool IsCurrent => Environment.CurrentManagedThreadId == threadId;

    /// <summary>Raised on any thread when work arrives, so that a sleeping window wakes up.</summary>
    public static event Action? Queued;

    /// <summary>Makes the calling thread the main one.</summary>
    public static void Claim()
    {
        threadId = Environment.CurrentManagedThreadId;
        SynchronizationContext.SetSynchronizationContext(new Context());
    }

    public static void Post(Action call) => Enqueue(static state => ((Action)state!)(), call);

    /// <summary>Runs what is queued now; what these calls queue waits for the next round.</summary>
    public static void RunQueued()
    {
        for (int left = queue.Count; left > 0 && queue.TryDequeue(out var item); left--)
        {
            try { item.Call(item.State); }
            catch (Exception error) { Log.Exception(error, "main thread queue"); }
        }
    }

    /// <summary>Completes in the next frame.</summary>
    public static Task NextFrame()
    {
        var done = new TaskCompletionSource();
        Post(done.SetResult);
        return done.Task;
    }

    private static void Enqueue(SendOrPostCallback call, object? state)
    {
        queue.Enqueue((call, state));
        Queued?.Invoke();
    }

    private sealed class Context : SynchronizationContext
    {
        public override void Post(SendOrPostCallback call, object? state) => Enqueue(call, state);

        public override void Send(SendOrPostCallback call, object? state)
        {
            if (IsCurrent) { call(state); return; }
            using var done = new ManualResetEventSlim();
            Exception? error = null;
            Enqueue(_ =>
            {
                try { call(state); }
                catch (Exception e) { error = e; }
                finally { done.Set(); }
            }, null);
            done.Wait();
            if (error != null) throw new InvalidOperationException("A call sent to the main thread failed.", error);
        }

        public override SynchronizationContext CreateCopy() => this;
    }
}
