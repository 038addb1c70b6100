namespace Kestova.Career;

public partial class KnockoutCup
{
    public KnockoutCupClub? clubFor(Team? team) => team == null ? null : clubs.Find(club => club.team == team);

    /// <summary>0 for a club that does not take part.</summary>
    public int divisionOf(Team? team) => clubFor(team)?.division ?? 0;

    public KnockoutCupClub? userClub => clubs.Find(club => club.team.isUserTeam());

    public int userDivision => userClub?.division ?? 0;

    public int userEntryRound => userClub?.entryRound ?? -1;

    public int roundCount => rounds.Count;

    /// <summary>The first round that is not complete, or -1.</summary>
    public int currentRoundIndex => rounds.FindIndex(round => !round.isComplete);

    public bool isFinished => currentRoundIndex < 0;

    public KnockoutCupTie? userTie(int round) => round < 0 || round >= rounds.Count
        ? null
        : rounds[round].ties.Find(tie => tie.home.isUserTeam() || tie.away.isUserTeam());

    /// <summary>The latest round in which the user's club has a tie, or -1.</summary>
    public int userLastRound
    {
        get
        {
            for (int round = rounds.Count - 1; round >= 0; round--)
                if (userTie(round) != null) return round;
            return -1;
        }
    }

    public KnockoutCupTie? userPendingTie => userTie(userLastRound) is { isPlayed: false } tie ? tie : null;

    public MatchDayCalendarItem? userPendingFixture => userPendingTie?.fixture;

    public bool isUserOut => userTie(userLastRound)?.winner is { } winner && !winner.isUserTeam();

    public bool didUserWin => userTie(rounds.Count - 1)?.winner is { } winner && winner.isUserTeam();

    public List<Scorecard> userScorecards => rounds.SelectMany(round => round.ties).Select(tie => tie.scorecard).OfType<Scorecard>().ToList();

    public int userEarned => championsLeague ? ChampionsLeagueRules.Earned(userLastRound, didUserWin)
        : userEntryRound < 0 ? 0
        : KnockoutCupRules.Earned(userEntryRound, userLastRound, didUserWin, roundCount);

    /// <summary>Finds the tie of this very fixture; both places are -1 when it is not one of the cup's.</summary>
    public bool locate(MatchDayCalendarItem? fixture, out int round, out int tie)
    {
        if (fixture != null)
            for (round = 0; round < rounds.Count; round++)
            {
                tie = rounds[round].ties.FindIndex(drawn => ReferenceEquals(drawn.fixture, fixture));
                if (tie >= 0) return true;
            }
        round = tie = -1;
        return false;
    }

    /// <summary>The user's part in this cup, as it stands.</summary>
    public KnockoutCupRun userRun()
    {
        int last = userLastRound;
        KnockoutCupTie? tie = userTie(last);
        bool superOver = tie != null && tie.decidedBySuperOver;
        return new KnockoutCupRun
        {
            year = year,
            division = userDivision,
            entryRound = userEntryRound,
            lastRound = last,
            roundCount = roundCount,
            won = didUserWin,
            opponent = tie?.opponentOf(GameManager.currentGame!.playerTeam).name,
            marginRuns = tie == null || superOver ? 0 : tie.marginRuns,
            marginWickets = tie == null || superOver ? 0 : tie.marginWickets,
            tied = tie is { tied: true },
            prizeMoney = userEarned,
            championsLeague = championsLeague,
        };
    }
}
