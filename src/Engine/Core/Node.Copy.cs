/*
 * Copies a branch of nodes in passes that share one map from each source node and component to its
 * twin. The bare tree is built first, then the components' fields are filled by reflection, with
 * references looked up in the map. Only then do the components join their nodes, which may run
 * their "created" and "on" calls, so those find their fields in place. The parent comes last;
 * without one the copy stays a root.
 */
using System.Collections;
using System.Reflection;

namespace Kestova.Engine;

/// <summary>A field that a copy of its component must make for itself, such as a cached drawing.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotCopiedAttribute : Attribute;

public sealed partial class Node
{
    private static readonly Dictionary<Type, FieldInfo[]> copiedFields = [];

    /// <summary>
    /// A copy of the node with all below it. References and click bindings inside it point into the
    /// copy, those to the outside stay, and listeners that code added are left behind.
    /// </summary>
    public Node Copy(Node? parent = null)
    {
        var twins = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = CopyTree(this, twins);
        // Waits until the map is complete, because a field may point to a node or component that
        // comes later in the tree.
        foreach (var (source, twin) in twins)
            if (source is Component) CopyFields(source, twin, twins);
        JoinTree(copy);
        if (parent != null) copy.SetParent(parent, keepPlace: false);
        return copy;
    }

    private static Node CopyTree(Node source, Dictionary<object, object> twins)
    {
        var copy = new Node(source.name)
        {
            layer = source.layer, on = source.on, anchorMin = source.anchorMin, anchorMax = source.anchorMax,
            pivot = source.pivot, position = source.position, growth = source.growth, scale = source.scale, turn = source.turn,
        };
        twins[source] = copy;
        foreach (var component in source.components)
        {
            // Needs a constructor without parameters, public or not. The twin goes straight into
            // the list, so none of its lifecycle calls run yet.
            var twin = (Component)Activator.CreateInstance(component.GetType(), nonPublic: true)!;
            copy.components.Add(twin);
            twins[component] = twin;
        }
        foreach (var child in source.children)
        {
            var below = CopyTree(child, twins);
            below.Parent = copy;
            copy.children.Add(below);
        }
        return copy;
    }

    private static void JoinTree(Node copy)
    {
        foreach (var component in copy.components) component.Join(copy);
        foreach (var child in copy.children) JoinTree(child);
    }

    private static void CopyFields(object source, object twin, Dictionary<object, object> twins)
    {
        foreach (var field in FieldsOf(source.GetType())) field.SetValue(twin, Twin(field.GetValue(source), twins));
    }

    private static object? Twin(object? value, Dictionary<object, object> twins)
    {
        switch (value)
        {
            case null or string: return value;
            // Set to null even where the twin's constructor had put something: listeners and
            // running work stay with the source.
            case Delegate or Tween or Routine: return null;
            case ClickEvent click:
                var copy = new ClickEvent();
                foreach (var binding in click.Bindings) copy.Bindings.Add(new((Component)Twin(binding.Target, twins)!, binding.Operation));
                return copy;
            // The clone keeps the element type and length; each element is then swapped for its
            // twin. Arrays of value types need only the clone.
            case Array array when !array.GetType().GetElementType()!.IsValueType:
                var items = (Array)array.Clone();
                for (int i = 0; i < items.Length; i++) items.SetValue(Twin(items.GetValue(i), twins), i);
                return items;
            case Array array: return array.Clone();
            case IList list when value.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(List<>):
                var made = (IList)Activator.CreateInstance(type)!;
                foreach (var item in list) made.Add(Twin(item, twins));
                return made;
            // With a field to a child inside the branch and one to a node outside, the first finds
            // its twin and the second misses and stays as it is. Boxed numbers and structs miss
            // too, since keys are compared by reference.
            default: return twins.GetValueOrDefault(value, value);
        }
    }

    private static FieldInfo[] FieldsOf(Type type)
    {
        if (copiedFields.TryGetValue(type, out var known)) return known;
        var fields = new List<FieldInfo>();
        // Private fields of base classes are not reported for a derived type, so each level is
        // asked separately. It stops before Component, whose node and running state belong to each
        // instance.
        for (var t = type; t != null && t != typeof(Component); t = t.BaseType)
            fields.AddRange(t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(f => f.GetCustomAttribute<NotCopiedAttribute>() == null && !f.IsInitOnly));
        return copiedFields[type] = [.. fields];
    }
}
