namespace Kestova.Career;

/// <summary>What a fixture is played on or under. Its key text is its identity, also in the save.</summary>
public abstract class MatchDayConditions(string type) : IEquatable<MatchDayConditions>
{
    public string type = type;

    public bool Equals(MatchDayConditions? other) => other != null && GetType().IsInstanceOfType(other) && type == other.type;

    public sealed override bool Equals(object? other) => Equals(other as MatchDayConditions);

    public sealed override int GetHashCode() => type.GetHashCode();

    public static bool operator ==(MatchDayConditions? a, MatchDayConditions? b) => a is null ? b is null : a.Equals(b);

    public static bool operator !=(MatchDayConditions? a, MatchDayConditions? b) => !(a == b);

    public sealed override string ToString() => type;
}
