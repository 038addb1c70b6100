using System.Runtime.InteropServices;

namespace Kestova.Career;

/// <summary>A flat list of all facts that a club's text depends on. Cheaper to compare than the text is to write.</summary>
public sealed class TeamStamp
{
    private readonly List<int> numbers = new(4096);
    private readonly List<object?> others = new(1024);

    public void Add(int value) => numbers.Add(value);

    public void Add(bool value) => numbers.Add(value ? 1 : 0);

    public void Add(long value)
    {
        numbers.Add(unchecked((int)value));
        numbers.Add((int)(value >> 32));
    }

    public void Add(double value) => Add(BitConverter.DoubleToInt64Bits(value));

    public void Add(DateTime value)
    {
        Add(value.Ticks);
        Add((int)value.Kind);
    }

    public void Add(string? value) => others.Add(value);

    public void Add(Type value) => others.Add(value);

    public void Clear()
    {
        numbers.Clear();
        others.Clear();
    }

    public bool Matches(int[] keptNumbers, object?[] keptOthers)
    {
        if (!CollectionsMarshal.AsSpan(numbers).SequenceEqual(keptNumbers) || others.Count != keptOthers.Length) return false;
        for (int i = 0; i < keptOthers.Length; i++)
            if (!ReferenceEquals(others[i], keptOthers[i]) && !Equals(others[i], keptOthers[i])) return false;
        return true;
    }

    public void CopyTo(ref int[] keptNumbers, ref object?[] keptOthers)
    {
        if (keptNumbers.Length != numbers.Count) keptNumbers = new int[numbers.Count];
        if (keptOthers.Length != others.Count) keptOthers = new object?[others.Count];
        numbers.CopyTo(keptNumbers);
        others.CopyTo(keptOthers);
    }
}
