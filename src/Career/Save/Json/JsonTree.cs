namespace Kestova.Career;

/// <summary>
/// An object to be written. Members keep the order in which they are set. The trees hold only values
/// (texts, int, long, float, double, bool, null and these nodes), never a live object of the career:
/// a worker turns them into text while the game goes on.
/// </summary>
public sealed class JObj
{
    public readonly List<KeyValuePair<string, object?>> Entries;

    public JObj() => Entries = [];

    /// <summary>With room for as many members as the caller is going to set.</summary>
    public JObj(int members) => Entries = new(members);

    public JObj Set(string key, object? value)
    {
        Entries.Add(new(key, value));
        return this;
    }

    /// <summary>What changes without the player's doing, such as with a new day or a look at a page. It is saved, but makes no other state of the career.</summary>
    public JObj SetPassing(string key, object? value) => Set(key, new JPassing(value));

    /// <summary>Adds optional members in the middle of a chained expression.</summary>
    public JObj Also(Action<JObj> add)
    {
        add(this);
        return this;
    }
}

/// <summary>A list to be written.</summary>
public sealed class JArr
{
    public readonly List<object?> Items;

    public JArr() => Items = [];

    public JArr(int items) => Items = new(items);

    public JArr Add(object? value)
    {
        Items.Add(value);
        return this;
    }

    /// <summary>Null for no source, which is written as null.</summary>
    public static JArr? Map<T>(IEnumerable<T>? source, Func<T, object?> f) => source == null ? null : MapRequired(source, f);

    public static JArr MapRequired<T>(IEnumerable<T>? source, Func<T, object?> f)
    {
        if (source == null) throw new ArgumentNullException(nameof(source), "required collection was null — inline-initialize the field");
        var array = source.TryGetNonEnumeratedCount(out int count) ? new JArr(count) : new JArr();
        foreach (T item in source) array.Items.Add(f(item));
        return array;
    }
}

/// <summary>The value of a member that was set as passing.</summary>
public sealed class JPassing(object? value)
{
    public readonly object? Value = value;
}

/// <summary>One finished JSON value, written as it is.</summary>
public sealed class JRaw(string json)
{
    public readonly string Json = json;
}
