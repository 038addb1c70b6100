using System.Collections.Concurrent;

namespace Kestova.Career;

/// <summary>What a club is called where space is short: its nickname. May be asked from any thread.</summary>
public static class ClubShortName
{
    private static readonly ConcurrentDictionary<(string crest, string name), string> known = new();

    /// <param name="crest">The club's sprite name, with or without its folder.</param>
    public static string Of(string? name, string? crest) =>
        string.IsNullOrEmpty(name) ? "" : known.GetOrAdd((crest ?? "", name), static club => WorkOut(club.name, club.crest));

    private static string WorkOut(string name, string crest)
    {
        foreach (var nickname in TeamName.getAllTeamNames())
            if ((nickname.spriteName == crest || nickname.spriteName == "team_logos/" + crest)
                && (Ends(nickname.postfix) || Ends(nickname.displayPostfix)))
                return nickname.displayPostfix;
        return name;

        bool Ends(string? postfix) => name.EndsWith(" " + postfix, StringComparison.Ordinal);
    }
}
