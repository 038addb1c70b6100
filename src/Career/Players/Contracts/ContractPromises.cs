namespace Kestova.Career;

/// <summary>Keeps the user to what he promised: a place in the eleven, or the captaincy.</summary>
public static class ContractPromises
{
    /// <summary>User matches for which a broken promise rankles.</summary>
    public const int UnhappyMatches = 3;

    public static readonly string[] Dropped =
    [
        "You promised me a place, boss. Why am I not playing?",
        "I signed for less to play every match, boss.",
        "You gave me your word, boss. I should be playing.",
    ];

    public static readonly string[] Armband =
    [
        "You said I'd lead the side, boss.",
        "The armband was mine, boss. You promised.",
        "I signed for less to be captain, boss.",
    ];

    /// <summary>He couldn't have played anyway.</summary>
    public static bool Excused(Player player) => player.isRetired || player.unavailableTimeLeft > 0 || player.injuryStatus.isCurrentlyInjured;

    public static bool AtRisk(Player player, Team? club, List<Player> eleven) =>
        club != null && SeasonContract.PromiseOf(player) is not SeasonContract.NoPromise and var promise && !Excused(player)
        && (!eleven.Contains(player) || promise == SeasonContract.CaptainPromise && club.teamCaptain != player);

    public static bool AtRisk(Player player, Team? club) => club != null && AtRisk(player, club, club.getStartingEleven());

    public static List<Player> AtRisk(Team club)
    {
        List<Player> eleven = club.getStartingEleven();
        return club.players.FindAll(player => AtRisk(player, club, eleven));
    }

    /// <summary>Whose promises a finished match broke, as the players stood when it ended.</summary>
    public static List<Player> BrokenIn(Scorecard? scorecard, Team? club)
    {
        if (club == null || scorecard?.firstInning is not { } innings || !scorecard.isTeamPlaying(club) || innings.neverStarted()) return [];
        List<Player> eleven = innings.battingTeam == club
            ? innings.battingEleven.batters.ConvertAll(batter => batter.batsman)
            : innings.bowlingEleven.players;
        return club.players.FindAll(player => AtRisk(player, club, eleven));
    }

    /// <summary>
    /// A promised place stays promised, and is broken again by the next match without him. A promised armband that
    /// somebody else wore is lost for good.
    /// </summary>
    public static void Break(Player player, Team? club)
    {
        player.makePlayerUnhappy();
        if (SeasonContract.PromiseOf(player) == SeasonContract.CaptainPromise && club?.teamCaptain != player) EndArmband(player, club);
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    public static void EndArmband(Player holder, Team? club)
    {
        EndPromise(holder);
        if (club != null) club.armbandPromiseBrokenIn = SeasonContract.Year;
    }

    /// <summary>Who would lose a promised captaincy to the new captain.</summary>
    public static Player? ArmbandAtStake(Team club, Player? newCaptain) =>
        SeasonContract.ArmbandPromisedTo(club, newCaptain) is { } holder && club.teamCaptain == holder && !Excused(holder) ? holder : null;

    public static void GiveArmbandAway(Player holder, Team? club)
    {
        holder.makePlayerUnhappy();
        EndArmband(holder, club);
        SaveGameCheckpoint.saveSoon();
    }

    public static void EndPromise(Player player)
    {
        if (player.currentContract != null) player.currentContract.promise = SeasonContract.NoPromise;
    }

    public static string LineFor(Player player) =>
        SeasonContract.LineFor(SeasonContract.PromiseOf(player) == SeasonContract.CaptainPromise ? Armband : Dropped, player.name, "");
}
