/*
 * Searches breadth first from the static fields of the loaded assemblies whose names start with
 * "Kestova", through instance fields and array elements, until it meets the wanted object. Each
 * object is noted with the one that led to it, so the way back can be read off as a short path.
 */
using System.Reflection;

namespace Kestova.Screens.Tests;

/// <summary>Finds which static field keeps an object alive, and by which way.</summary>
internal static class Holders
{
    /// <summary>
    /// Past this count nothing new is queued, but what already waits is still looked through.
    /// </summary>
    private const int Most = 3_000_000;
    /// <summary>
    /// A type doesn't list its bases' private fields, so each level of the hierarchy is asked for
    /// its own.
    /// </summary>
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static string PathTo(object wanted)
    {
        Dictionary<object, (object? From, string By)> seen = new(ReferenceEqualityComparer.Instance);
        Queue<object> next = [];
        void Look(object? at, object? from, string by)
        {
            // The first way to an object wins, which also ends cycles. Structs are boxed anew at
            // each read, so they never count as seen.
            if (at is null or string or Type or Assembly or WeakReference || at.GetType().IsPrimitive || seen.Count > Most || !seen.TryAdd(at, (from, by))) return;
            next.Enqueue(at);
        }
        foreach (var type in AppDomain.CurrentDomain.GetAssemblies().Where(assembly => assembly.GetName().Name!.StartsWith("Kestova", StringComparison.Ordinal))
            .SelectMany(assembly => assembly.GetTypes()))
            if (!type.ContainsGenericParameters)
                foreach (var field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                    if (!field.IsLiteral) Look(field.GetValue(null), null, $"{type.Name}.{field.Name}");
        while (next.TryDequeue(out var at))
        {
            if (ReferenceEquals(at, wanted)) return string.Join(" -> ", Way(at).Reverse());
            if (at is Array array && !array.GetType().GetElementType()!.IsPrimitive) foreach (object? item in array) Look(item, at, "[]");
            for (var type = at.GetType(); type != null; type = type.BaseType)
                foreach (var field in type.GetFields(Own))
                    if (!field.FieldType.IsPointer && !field.FieldType.IsByRefLike) Look(field.GetValue(at), at, $"{type.Name}.{field.Name}");
        }
        return "no static field: a running task, perhaps";

        IEnumerable<string> Way(object? at)
        {
            // Runs from the find back to the static field, whose From is null: "[]", "A.b" is
            // reversed to "A.b -> []".
            for (; at != null; at = seen[at].From) yield return seen[at].By;
        }
    }
}
