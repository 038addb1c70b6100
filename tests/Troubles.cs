using System.Collections.Concurrent;
using System.Reflection;
using Kestova.Engine;
using Xunit;
using Xunit.v3;

[assembly: NoTroubles]

/// <summary>
/// The game lives on after an error: it logs it and goes on without the broken part. A test must not, so it fails
/// when one was logged while it ran. Whoever provokes an error on purpose carries <see cref="ProvokesErrorsAttribute"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly)]
internal sealed class NoTroublesAttribute : BeforeAfterTestAttribute
{
    private static readonly ConcurrentDictionary<string, ConcurrentQueue<string>> troubles = new();

    static NoTroublesAttribute() => Log.Written += line =>
    {
        // The context follows a test into the workers it starts, so nobody is blamed for another's late work.
        if (line.Kind is LogKind.Error or LogKind.Exception && TestContext.Current.Test is { } test)
            troubles.GetOrAdd(test.UniqueID, _ => []).Enqueue(line.Stack.Length > 0 ? $"{line.Text}\n{line.Stack}" : line.Text);
    };

    public override void After(MethodInfo method, IXunitTest test)
    {
        if (!troubles.TryRemove(test.UniqueID, out var logged)) return;
        if (method.IsDefined(typeof(ProvokesErrorsAttribute)) || method.ReflectedType!.IsDefined(typeof(ProvokesErrorsAttribute), inherit: true)) return;
        Assert.Fail($"The game logged {logged.Count} error(s) and went on:\n\n{string.Join("\n\n", logged.Take(3))}");
    }
}

/// <summary>This test, or every test of this class, makes the game log errors on purpose.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Class)]
internal sealed class ProvokesErrorsAttribute : Attribute;
