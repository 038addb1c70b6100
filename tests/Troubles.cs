using System.Collections.Concurrent;
using System.Reflection;
using Kestova.Engine;
using Xunit;
using Xunit.v3;

[assembly: NoTroubles]

/// <summary>
/// The game lives on after an error: it logs it and goes on without the broken part. A test must not, so it fails
/// when one was logged while it ran. Whoever provokes an error on purpose carries <see cref="ProvokesErrorsAttribute"/>.
/// One that hangs would hold up all others for ever, so it ends the run, and its name is told.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly)]
internal sealed class NoTroublesAttribute : BeforeAfterTestAttribute
{
    private static readonly TimeSpan LONGEST = TimeSpan.FromMinutes(5);

    private static readonly ConcurrentDictionary<string, ConcurrentQueue<string>> troubles = new();
    private static Timer? patience;

    static NoTroublesAttribute() => Log.Written += line =>
    {
        // The context follows a test into the workers it starts, so nobody is blamed for another's late work.
        if (line.Kind is LogKind.Error or LogKind.Exception && TestContext.Current.Test is { } test)
            troubles.GetOrAdd(test.UniqueID, _ => []).Enqueue(line.Stack.Length > 0 ? $"{line.Text}\n{line.Stack}" : line.Text);
    };

    public override void Before(MethodInfo method, IXunitTest test) => patience = new(_ =>
    {
        Console.Error.WriteLine($"{test.TestDisplayName} had not ended after {LONGEST.TotalMinutes:0} minutes.");
        Environment.Exit(1);
    }, null, LONGEST, Timeout.InfiniteTimeSpan);

    public override void After(MethodInfo method, IXunitTest test)
    {
        patience?.Dispose();
        if (!troubles.TryRemove(test.UniqueID, out var logged)) return;
        if (method.IsDefined(typeof(ProvokesErrorsAttribute)) || method.ReflectedType!.IsDefined(typeof(ProvokesErrorsAttribute), inherit: true)) return;
        Assert.Fail($"The game logged {logged.Count} error(s) and went on:\n\n{string.Join("\n\n", logged.Take(3))}");
    }
}

/// <summary>This test, or every test of this class, makes the game log errors on purpose.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Class)]
internal sealed class ProvokesErrorsAttribute : Attribute;
