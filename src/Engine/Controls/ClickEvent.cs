using System.Reflection;

namespace Kestova.Engine;

/// <summary>A click's target as data: code can read it, to find a popup's way out.</summary>
public sealed record ClickBinding(Component Target, string Operation)
{
    public void Invoke()
    {
        var method = Target.GetType().GetMethod(Operation, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])
            ?? throw new MissingMethodException(Target.GetType().Name, Operation);
        try { method.Invoke(Target, null); }
        catch (TargetInvocationException error) when (error.InnerException != null)
        {
            System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(error.InnerException);
        }
    }
}

/// <summary>What a click does: bindings first, then the listeners that code added. It can be moved to another button.</summary>
public sealed class ClickEvent
{
    public readonly List<ClickBinding> Bindings = [];
    private Action? listeners;

    public ClickEvent Bind(Component target, string operation) { Bindings.Add(new(target, operation)); return this; }

    public void Add(Action listener) => listeners += listener;

    public void RemoveListeners() => listeners = null;

    public void Invoke()
    {
        foreach (var binding in Bindings.ToArray())
            try { binding.Invoke(); }
            catch (Exception error) { Log.Exception(error, $"{binding.Target.GetType().Name}.{binding.Operation}"); }
        if (listeners == null) return;
        foreach (var listener in listeners.GetInvocationList())
            try { ((Action)listener)(); }
            catch (Exception error) { Log.Exception(error, "click"); }
    }
}
