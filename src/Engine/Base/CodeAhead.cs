using System.Reflection;
using System.Runtime.CompilerServices;

namespace Kestova.Engine;

/// <summary>
/// Has the runtime compile code before it is first called: a page's first visit, or the first ball of a match, would else
/// wait for hundreds of methods.
/// </summary>
public static class CodeAhead
{
    private const BindingFlags All = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>All code of some assemblies, in their order. It takes a second or two, on a thread of its own.</summary>
    public static void Compile(params Assembly[] assemblies) => new Thread(() =>
    {
        try { foreach (var assembly in assemblies) Array.ForEach(assembly.GetTypes(), Compile); }
        catch (Exception error) { Log.Exception(error, "compiling ahead"); }
    }) { IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();

    /// <summary>All code of a type, at once.</summary>
    public static void Compile(Type type)
    {
        if (type.ContainsGenericParameters || type.IsAssignableTo(typeof(Delegate))) return;
        foreach (var method in type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)))
            if (!method.ContainsGenericParameters && method.GetMethodBody() != null)
            {
                // Else the runtime passes over what only an interface has called so far, such as each step of a routine.
                if (method.IsVirtual) method.MethodHandle.GetFunctionPointer();
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
    }
}
