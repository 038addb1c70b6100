using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Serialization;

namespace Kestova.Career;

/// <summary>
/// Makes model objects for loading. No constructor and no field initialiser runs, so whatever the file
/// does not hold stays at zero or null until an after-load hook repairs it.
/// </summary>
public static class JsonHydrate
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, Action<object>[]> hooks = new();
    private static readonly ConcurrentDictionary<(Type, string), FieldInfo?> fields = new();

    public static T Alloc<T>() where T : class => (T)RuntimeHelpers.GetUninitializedObject(typeof(T));

    /// <summary>Writes a field that the loading code cannot reach by name: a private or read-only one.</summary>
    public static void Set(object target, string fieldName, object? value) => Resolve(target.GetType(), fieldName).SetValue(target, value);

    public static object? FieldValue(object target, string fieldName) => Resolve(target.GetType(), fieldName).GetValue(target);

    /// <summary>Runs every <c>OnDeserialized</c> of the object's class, then those of its base classes.</summary>
    public static void RunOnDeserialized(object? target)
    {
        if (target == null) return;
        foreach (var hook in hooks.GetOrAdd(target.GetType(), FindHooks)) hook(target);
    }

    private static FieldInfo Resolve(Type type, string name) =>
        fields.GetOrAdd((type, name), static key => Lineage(key.Item1).Select(t => t.GetField(key.Item2, Own)).FirstOrDefault(f => f != null))
        ?? throw new MissingFieldException(type.FullName, name);

    private static Action<object>[] FindHooks(Type type) =>
    [
        .. from t in Lineage(type)
           from method in t.GetMethods(Own)
           where method.Name == "OnDeserialized"
           select Hook(method),
    ];

    private static Action<object> Hook(MethodInfo method)
    {
        object?[]? arguments = method.GetParameters().Length == 0 ? null : [default(StreamingContext)];
        return target => method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    private static IEnumerable<Type> Lineage(Type type)
    {
        for (Type? t = type; t != null && t != typeof(object); t = t.BaseType) yield return t;
    }
}
