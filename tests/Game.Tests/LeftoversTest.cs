using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

/// <summary>A career is many megabytes, and what is known of one is wrong for the next.</summary>
public sealed class LeftoversTest
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    private const BindingFlags Shared = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private const string NeverWritten = nameof(Scorecard.NoSuperOvers);

    private readonly HashSet<Type> partsOfACareer = [];
    private readonly Dictionary<Type, bool> holds = [];

    /// <summary>
    /// Every static field that can hold a piece of a career gets one, and must have let go of it when the career has been left, or
    /// another has taken its place: see <see cref="Leftovers"/> for how a class does that.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Whatever_a_class_keeps_of_a_career_goes_with_it(bool another)
    {
        Gather(typeof(Game));
        GameManager.LeaveCareer();
        // One may forget what another keeps.
        foreach (var type in typeof(Game).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters)) RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        List<FieldInfo> keepers = [];
        foreach (var type in new[] { typeof(Game), typeof(GameStart) }.SelectMany(one => one.Assembly.GetTypes()).Where(type => !type.ContainsGenericParameters))
            foreach (var field in type.GetFields(Shared).Where(field => !field.IsLiteral && field.Name != NeverWritten && Holds(field.FieldType)))
            {
                RuntimeHelpers.RunClassConstructor(type.TypeHandle);
                // What is there without a career is the game's own.
                if (!IsEmpty(field.GetValue(null)) || field.IsInitOnly && !Fill(field.GetValue(null))) continue;
                if (!field.IsInitOnly) field.SetValue(null, Blank(field.FieldType));
                keepers.Add(field);
            }
        Assert.True(keepers.Count > 30);
        Assert.All(keepers, field => Assert.False(IsEmpty(field.GetValue(null)), field.Name));
        if (another) GameManager.OpenCareer((Game)Blank(typeof(Game))); else GameManager.LeaveCareer();
        var left = keepers.Where(field => field.GetValue(null) is var kept && kept != GameManager.currentGame && !IsEmpty(kept)).ToList();
        GameManager.LeaveCareer();
        foreach (var field in left.Where(field => !field.IsInitOnly)) field.SetValue(null, null);
        Assert.Empty(left.Select(field => $"{field.DeclaringType!.Name}.{field.Name}"));
    }

    /// <summary>Kinds and countries, crests and coaches are the same in every career.</summary>
    private static bool IsCatalogue(Type type) => type.GetFields(Shared).Any(field => field.IsInitOnly && field.FieldType == type);

    private static bool IsOurs(Type type) => type.Assembly.GetName().Name!.StartsWith("Kestova", StringComparison.Ordinal);

    private static IEnumerable<FieldInfo> FieldsOf(Type type)
    {
        for (var at = type; at != null && IsOurs(at); at = at.BaseType) foreach (var field in at.GetFields(Own)) yield return field;
    }

    private void Gather(Type type)
    {
        if (type.IsArray) Gather(type.GetElementType()!);
        foreach (var part in type.GenericTypeArguments) Gather(part);
        if (!IsOurs(type) || !type.IsClass || type.IsSubclassOf(typeof(Delegate)) || IsCatalogue(type) || !partsOfACareer.Add(type)) return;
        foreach (var field in FieldsOf(type)) Gather(field.FieldType);
    }

    private bool Holds(Type type)
    {
        if (partsOfACareer.Contains(type)) return true;
        if (holds.TryGetValue(type, out bool known)) return known;
        holds[type] = false;
        if (type.IsSubclassOf(typeof(Delegate)) || type.IsSubclassOf(typeof(Component)) || type == typeof(Node) || type.Name is "WeakReference`1" or "ConditionalWeakTable`2") return false;
        return holds[type] = type.IsArray && Holds(type.GetElementType()!) || type.GenericTypeArguments.Any(Holds)
            || IsOurs(type) && !IsCatalogue(type) && FieldsOf(type).Any(field => Holds(field.FieldType));
    }

    /// <summary>One that holds something, without anything in it.</summary>
    private object Blank(Type type)
    {
        if (type.IsArray) return Array.CreateInstance(type.GetElementType()!, 1);
        if (Nullable.GetUnderlyingType(type) is { } inner) return Blank(inner);
        if (type.IsAssignableTo(typeof(ICollection)))
        {
            object list = Activator.CreateInstance(type)!;
            Fill(list);
            return list;
        }
        object made = RuntimeHelpers.GetUninitializedObject(type);
        if (type.IsValueType) foreach (var field in type.GetFields(Own).Where(field => Holds(field.FieldType))) field.SetValue(made, Blank(field.FieldType));
        return made;
    }

    /// <summary>False for what can't be filled.</summary>
    private bool Fill(object? collection)
    {
        if (collection is null or Array || collection.GetType() is not { IsGenericType: true } type || type.GetMethod("Add", type.GenericTypeArguments) is not { } add) return false;
        add.Invoke(collection, [.. type.GenericTypeArguments.Select(Blank)]);
        return true;
    }

    private bool IsEmpty(object? value) => value switch
    {
        null => true,
        _ when value.GetType() is { IsValueType: true } type => type.GetFields(Own).Where(field => Holds(field.FieldType)).All(field => IsEmpty(field.GetValue(value))),
        IEnumerable many => !many.Cast<object>().Any(),
        _ => false,
    };
}
