using System.Collections;
using System.Reflection;

namespace Kestova.Career.Tests;

/// <summary>Compares two webs of objects field by field: values, and which references lead to the same object.</summary>
public static class ObjectGraph
{
    /// <summary>Of these each object is somebody: two equal ones are not the same. Everything else is a value.</summary>
    private static readonly HashSet<Type> individuals =
    [
        typeof(Player), typeof(IconPlayer), typeof(Team), typeof(Division), typeof(Season), typeof(MatchDayCalendarItem),
        typeof(Scorecard), typeof(FirstInning), typeof(SecondInning), typeof(Over), typeof(Batter), typeof(Bowler),
    ];

    /// <param name="notSaved">"Class.field" of what is worked out anew and need not come back.</param>
    public static List<string> Differences(object first, object second, HashSet<string> notSaved)
    {
        var differences = new List<string>();
        var partners = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var compared = new HashSet<(Identity, Identity)>();
        var open = new Queue<(object? A, object? B, string Path)>();
        open.Enqueue((first, second, first.GetType().Name));
        while (open.Count > 0 && differences.Count < 50)
        {
            var (a, b, path) = open.Dequeue();
            if (a == null || b == null || a.GetType() != b.GetType())
            {
                if (a != null || b != null) differences.Add($"{path}: {Show(a)} became {Show(b)}");
                continue;
            }
            Type type = a.GetType();
            if (a is Delegate or Type) continue;
            if (a is DateTime x && b is DateTime y)
            {
                if (JsonWriter.Iso(x) != JsonWriter.Iso(y)) differences.Add($"{path}: {x:O} became {y:O}");
                continue;
            }
            if (type.IsPrimitive || type.IsEnum || a is string)
            {
                if (!a.Equals(b)) differences.Add($"{path}: {Show(a)} became {Show(b)}");
                continue;
            }
            if (individuals.Contains(type) && !partners.TryAdd(a, b) && !ReferenceEquals(partners[a], b))
                differences.Add($"{path}: leads to another {type.Name} than before");
            if (!type.IsValueType && !compared.Add((new Identity(a), new Identity(b)))) continue;
            if (a is IEnumerable && type.Namespace?.StartsWith("System", StringComparison.Ordinal) == true || type.IsArray)
            {
                object?[] listA = [.. ((IEnumerable)a).Cast<object?>()], listB = [.. ((IEnumerable)b).Cast<object?>()];
                if (listA.Length != listB.Length) differences.Add($"{path}: {listA.Length} items became {listB.Length}");
                else for (int i = 0; i < listA.Length; i++) open.Enqueue((listA[i], listB[i], $"{path}[{i}]"));
                continue;
            }
            for (Type? t = type; t != null && t != typeof(object); t = t.BaseType)
                foreach (FieldInfo field in t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                    if (!notSaved.Contains($"{t.Name}.{field.Name}"))
                        open.Enqueue((field.GetValue(a), field.GetValue(b), $"{path}.{field.Name}"));
        }
        return differences;
    }

    private sealed class Identity(object of) : IEquatable<Identity>
    {
        private readonly object of = of;
        public bool Equals(Identity? other) => ReferenceEquals(of, other?.of);
        public override bool Equals(object? other) => Equals(other as Identity);
        public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(of);
    }

    private static string Show(object? value) => value switch
    {
        null => "nothing",
        string text => $"\"{text}\"",
        _ when value.GetType().IsPrimitive || value.GetType().IsEnum => $"{value}",
        _ => $"a {value.GetType().Name}",
    };

    /// <summary>Another value of the same type; none for what has no plain one.</summary>
    public static object? Another(object? value, Type type) => value switch
    {
        int number => number + 1,
        float number => number + 1,
        double number => number + 1,
        bool so => !so,
        DateTime time => time.AddDays(1),
        string words => words + "x",
        Enum kind => Enum.ToObject(type, Convert.ToInt32(kind) + 1),
        List<string> { Count: 0 } => new List<string> { "x" },
        List<int> { Count: 0 } => new List<int> { 1 },
        null when type == typeof(string) => "x",
        null when Nullable.GetUnderlyingType(type) is { } plain => Activator.CreateInstance(plain),
        _ => null,
    };

    /// <summary>All fields below an object, but those of values that other careers share.</summary>
    public static IEnumerable<(object Owner, FieldInfo Field)> Fields(object owner, HashSet<object> seen)
    {
        if (!seen.Add(owner)) yield break;
        if (owner is IList list)
        {
            foreach (object? item in list)
                if (item != null && IsOurs(item)) foreach (var found in Fields(item, seen)) yield return found;
            yield break;
        }
        for (var type = owner.GetType(); type != null && type != typeof(object); type = type.BaseType)
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (!field.IsInitOnly) yield return (owner, field);
                if (field.GetValue(owner) is { } value && (IsOurs(value) || value is IList)) foreach (var found in Fields(value, seen)) yield return found;
            }
    }

    private static bool IsOurs(object value) => value.GetType() is { Namespace: "Kestova.Career", IsValueType: false } && value is not (Location or Country);
}
