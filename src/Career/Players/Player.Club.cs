namespace Kestova.Career;

/// <summary>Where a player belongs.</summary>
public partial class Player
{
    // His own last known club: asked for after every match, for every player of every club.
    private Team? clubHint;

    /// <summary>The club whose squad holds him; none for a player on the market or out of the game.</summary>
    public Team? team
    {
        get
        {
            Game career = GameManager.currentGame;
            if (holds(career.playerTeam)) return career.playerTeam;
            if (holds(lastNonUserTeamFeteched)) return lastNonUserTeamFeteched;
            if (career.market?.players?.Contains(this) == true) return null;
            if (!holds(clubHint)) clubHint = findClub(career);
            return clubHint == null ? null : lastNonUserTeamFeteched = clubHint;
        }
    }

    /// <summary>His place in the squad's order, from 0; -1 without a club.</summary>
    public int positionInTeam => team?.players.IndexOf(this) ?? -1;

    // The club search looks into the user's squad first, so no other club need be asked.
    public bool isUserTeamPlayer() => holds(GameManager.currentGame.playerTeam);

    public bool wasEverUserTeamPlayer()
    {
        Team club = GameManager.currentGame.playerTeam;
        return isUserTeamPlayer() || club?.formerPlayers?.Contains(this) == true || ClubHistory.WasEverYours(this);
    }

    public Team? getPlayerTeamForStats() => wasEverUserTeamPlayer() ? GameManager.currentGame.playerTeam : team;

    public bool isTeamCaptain() => team?.teamCaptain == this;

    public int getLastYearActive() => retirementYear != 0 ? retirementYear : GameManager.currentSeason.year;

    private bool holds(Team? club) => club?.players != null && club.players.Contains(this);

    private Team? findClub(Game career)
    {
        TournamentManager? cups = career.tournamentManager;
        Tournament?[] tournaments = [cups?.dailyTournament, cups?.weekendTournament, cups?.t10Tournament];
        foreach (var tournament in tournaments)
            if (tournament != null)
                foreach (var round in tournament.getTournamentRounds())
                    if (holds(round.opponent)) return round.opponent;

        if (career.currentSeason?.division is { } division && among(division.teams) is { } rival) return rival;

        if (career.knockoutCupManager?.current is { championsLeague: true } cup)
            foreach (var entry in cup.clubs)
                if (holds(entry.team)) return entry.team;

        if (among(career.league.teams) is { } club) return club;
        Team? legends = career.legendsGameManager?.currentMatch?.opponentTeam;
        return holds(legends) ? legends : null;
    }

    private Team? among(List<Team> clubs)
    {
        foreach (var club in clubs)
            if (holds(club)) return club;
        return null;
    }
}
