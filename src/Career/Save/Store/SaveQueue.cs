namespace Kestova.Career;

/// <summary>
/// One save at a time, and at most one waiting: everybody who asks while one runs shares the next, which
/// starts from the state of that moment. Main thread only.
/// </summary>
internal sealed class SaveQueue
{
    private const int LookAgainMs = 25;

    private bool running;
    private TaskCompletionSource<bool>? next;

    public bool Busy => running || next != null;

    /// <summary>Completes with this save's own result, after the save that was asked for meanwhile has ended too.</summary>
    public async Task<bool> Run(Func<Task<bool>> save)
    {
        if (running) return await Join();
        running = true;
        bool landed = false;
        try
        {
            landed = await save();
        }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
        }
        running = false;
        if (next is { } waiting)
        {
            next = null;
            waiting.SetResult(await Run(save));
        }
        return landed;
    }

    /// <summary>The result of the save after the running one.</summary>
    public Task<bool> Join() => (next ??= new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously)).Task;

    /// <summary>Completes once nothing runs or waits. Loading and restoring touch the files only then.</summary>
    public async Task Drain()
    {
        while (Busy) await Task.Delay(LookAgainMs);
    }
}
