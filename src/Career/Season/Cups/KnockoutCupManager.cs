namespace Kestova.Career;

/// <summary>The running cup and the user's record in all the cups before it.</summary>
public class KnockoutCupManager
{
    /// <summary>None while the user's club plays in the lowest division.</summary>
    public KnockoutCup? current;
    /// <summary>Oldest first.</summary>
    public List<KnockoutCupRun> history = [];

    public MatchDayCalendarItem? userPendingFixture => current?.userPendingFixture;

    /// <summary>Starts the national cup of a league season; a champions league season has brought its own.</summary>
    public void startSeason(SeasonManager seasonManager)
    {
        Season? season = seasonManager.currentSeason;
        if (season == null || season.isChampionsLeague()) return;
        Season? previous = seasonManager.seasons.FindLast(old => old != season && !old.isChampionsLeague());
        current = KnockoutCup.Create(seasonManager.divisions, season, previous);
    }

    public void startChampionsLeague(Season season, List<ChampionsLeagueGroup> groups)
    {
        current = KnockoutCup.CreateChampionsLeague(season, groups);
        KnockoutCup.pay(ChampionsLeagueRules.GroupStagePrize);
    }

    /// <summary>Decides what is left of the cup and files the user's part in it.</summary>
    public void endSeason()
    {
        if (current == null) return;
        current.finish();
        seasonOfCurrent(GameManager.currentGame?.seasonManager)?.keepCupScorecards(current.userScorecards);
        if (!current.isUserOutInGroup) history.Add(current.userRun());
        current = null;
    }

    public void onUserMatchEnd(Scorecard scorecard)
    {
        if (current == null || GameManager.currentSeason is not { } season) return;
        if (current.championsLeague)
        {
            if (season.isChampionsLeagueGroup()) current.onChampionsLeagueMatchEnd(scorecard, season);
        }
        else if (!season.isChampionsLeague())
        {
            current.onUserMatchEnd(scorecard, season.isEndOfSeason() ? null : season.getPlayerNextGame());
        }
    }

    public void recordUserResult(Scorecard scorecard) => current?.recordUserResult(scorecard);

    /// <summary>A champions league season has the year of the league season before it; the flag tells their cups apart.</summary>
    public KnockoutCup? cupOf(Season? season) =>
        season != null && current != null && current.year == season.year && current.championsLeague == season.isChampionsLeague() ? current : null;

    public Season? seasonOfCurrent(SeasonManager? seasonManager) =>
        current == null ? null : seasonManager?.seasons?.FindLast(season => cupOf(season) != null);

    public KnockoutCupRun? runFor(int year) => current is { championsLeague: false } cup && cup.year == year
        ? cup.userRun()
        : history.FindLast(run => run.year == year && !run.championsLeague);

    public KnockoutCupRun? championsLeagueRunFor(int year)
    {
        if (current is { championsLeague: true } cup && cup.year == year)
            return !cup.groupsSettled || cup.isUserOutInGroup ? null : cup.userRun();
        return history.FindLast(run => run.year == year && run.championsLeague);
    }
}

/// <summary>The user's part in one cup.</summary>
public class KnockoutCupRun
{
    public int year;
    /// <summary>The user's division on entry, or the number of his champions league group.</summary>
    public int division;
    public int entryRound;
    public int lastRound;
    public int roundCount;
    public bool won;
    public string? opponent;
    public int marginRuns, marginWickets;
    /// <summary>The last tie went by the tie rule.</summary>
    public bool tied;
    public int prizeMoney;
    public int coins;
    public bool championsLeague;

    public bool decidedBySuperOver => opponent != null && !tied && marginRuns == 0 && marginWickets == 0;
}
