namespace Kestova.Career;

/// <summary>What a club is called where space is short: its name without its town. A name that doesn't begin with the town stays whole.</summary>
public static class ClubShortName
{
    public static string Of(Team? club) => club == null ? "" : Town(club) is { Length: > 0 } town ? club.name[(town.Length + 1)..] : club.name;

    /// <summary>As far as the club's name begins with it.</summary>
    public static string Town(Team club) =>
        club.location?.teamPrefix is { Length: > 0 } prefix && club.name.StartsWith(prefix + " ", StringComparison.Ordinal) ? prefix : "";
}
