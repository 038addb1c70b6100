namespace Kestova.Career;

/// <summary>Who counts as an overseas player, and how many an eleven may hold.</summary>
public static class Overseas
{
    public const int MaxInEleven = 4;
    public const string CoachTitle = "Overseas player";

    public static bool Is(Player? player, Team? team) =>
        player?.profile?.nationality is { } nationality && team != null && !nationality.Equals(team.country);

    public static bool Is(Player? player) => player != null && Is(player, player.team);

    public static int InSquad(Team? club) => club?.players.Count(player => Is(player, club)) ?? 0;

    public static int InEleven(Team? club) => club?.getStartingEleven().Count(player => Is(player, club)) ?? 0;

    public static string CoachLine(int inSquad) =>
        $"He's from overseas, boss. Only {NumberWords.Of(MaxInEleven)} overseas players can play in our XI, and we have "
        + $"{(inSquad < 1 ? "none" : NumberWords.Of(inSquad))} in the squad.";
}
