using System.Reflection;
using System.Runtime.CompilerServices;

namespace Kestova.Engine;

/// <summary>
/// Has the runtime compile code on a worker before it is first called: where much of it comes at once, as with the first
/// ball of a match, a frame would else wait for it.
/// </summary>
public static class CodeAhead
{
    private const BindingFlags All = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>All methods of some classes, with their routines and local functions.</summary>
    public static Task Compile(params Type[] types) => Task.Run(() => Array.ForEach(types, Compile));

    private static void Compile(Type type)
    {
        if (type.ContainsGenericParameters) return;
        foreach (var method in type.GetMethods(All))
            if (!method.IsAbstract && !method.ContainsGenericParameters) RuntimeHelpers.PrepareMethod(method.MethodHandle);
        foreach (var nested in type.GetNestedTypes(All)) Compile(nested);
    }
}
