namespace Kestova.Career;

public partial class Season
{
    public bool isTitlePlayOffDivision() => division.isFirstDivision() && teams.Count == TitlePlayOffClubs;

    /// <summary>The table's first four play on: for the title, or in a champions league played as one table.</summary>
    public bool playsTopFourKnockout() => isTitlePlayOffDivision() || (isChampionsLeague() && !isChampionsLeagueGroup());

    public int getKnockoutMatchCount() => isTitlePlayOffDivision() ? 4 : 3;

    /// <summary>The stage is not stored: it follows from the fixture's number and the table.</summary>
    public KnockoutStage getKnockoutStage(MatchDayCalendarItem? fixture)
    {
        if (fixture == null || !fixture.matchType.isLeaguePlayoffMatch() || !playsTopFourKnockout()) return KnockoutStage.None;
        bool title = isTitlePlayOffDivision();
        int match = fixture.matchNumber - numGames;
        if (match == getKnockoutMatchCount() - 1) return KnockoutStage.Final;
        if (!title) return KnockoutStage.SemiFinal;
        if (match == 2) return KnockoutStage.Qualifier2;
        Team first = getTeamsSortedByPoints()[0];
        return fixture.homeTeam == first || fixture.awayTeam == first ? KnockoutStage.Qualifier1 : KnockoutStage.Eliminator;
    }

    public bool isEndOfSeason()
    {
        if (calendar == null) return true;
        if (isChampionsLeague() || isTitlePlayOffDivision())
        {
            if (calendar.Count == numGames) return nextGame == numGames;
            return calendar.Count == numGames + getKnockoutMatchCount() && nextGame == calendar.Count;
        }
        return nextGame == numGames + (division.arePlayoffsSupported() ? 1 : 0);
    }

    /// <summary>A level knockout match goes to the club higher in the table.</summary>
    public Team resolveKnockoutMatchWinner(Scorecard scorecard)
    {
        if (scorecard.getWinningTeamOrNullIfTie() is { } winner) return winner;
        return getTeamsSortedByPoints().First(scorecard.isTeamPlaying);
    }

    /// <summary>The winner of the last match played: ask only once the play-off is over.</summary>
    public Team getTeamThatWonPlayoffs()
    {
        if (scrubbedSeasonCache?.playoffWinner is { } winner) return winner;
        return (scorecards.Count > 0 ? scorecards[^1].getWinningTeamOrNullIfTie() : null) ?? getTeamsSortedByPoints()[0];
    }

    public bool didUserTeamWinPlayOffs() => getTeamThatWonPlayoffs().isUserTeam();

    public bool hasChampionsLeagueKnockout() => isChampionsLeague()
        && (scrubbedSeasonCache != null ? scrubbedSeasonCache.playoffWinner != null : calendar?.Count > numGames);

    public Team getChampionsLeagueWinner() => scrubbedSeasonCache?.playoffWinner
        ?? (scrubbedSeasonCache == null && hasChampionsLeagueKnockout() && scorecards.Count > 0
            ? resolveKnockoutMatchWinner(scorecards[^1])
            : getTeamsSortedByPoints()[0]);

    public bool hasTitlePlayOff()
    {
        if (!division.isFirstDivision()) return false;
        if (scrubbedSeasonCache != null) return scrubbedSeasonCache.playoffWinner != null;
        return isTitlePlayOffDivision() && (Fixtures.Count > numGames || nextGame < numGames);
    }

    public Team? getTitlePlayOffWinner()
    {
        if (!hasTitlePlayOff()) return null;
        if (scrubbedSeasonCache != null) return scrubbedSeasonCache.playoffWinner;
        return isEndOfSeason() && scorecards.Count > 0 ? resolveKnockoutMatchWinner(scorecards[^1]) : null;
    }

    public Team? getDivisionOneChampions() => hasTitlePlayOff() ? getTitlePlayOffWinner() : getTeamsSortedByPoints()[0];

    public List<Team>? getKnockoutFinalists() => calendar?.Count == numGames + getKnockoutMatchCount()
        ? [calendar[^1].homeTeam, calendar[^1].awayTeam]
        : null;

    /// <summary>The club's place after the knockout, 1 to 4; 0 for none.</summary>
    public int getKnockoutPlace(Team team)
    {
        if (getKnockoutFinalists() is not { } finalists || !isEndOfSeason()) return 0;
        if (resolveKnockoutMatchWinner(scorecards[^1]) == team) return 1;
        if (finalists.Contains(team)) return 2;
        if (!isTitlePlayOffDivision())
            return getTeamsSortedByPoints().Take(4).Except(finalists).ToList().IndexOf(team) switch { 0 => 3, 1 => 4, _ => 0 };
        foreach (Scorecard card in scorecards.Skip(numGames))
        {
            if (!card.isTeamPlaying(team) || resolveKnockoutMatchWinner(card) == team) continue;
            switch (getKnockoutStage(card.matchDayItem))
            {
                case KnockoutStage.Eliminator: return 4;
                case KnockoutStage.Qualifier2: return 3;
            }
        }
        return 0;
    }

    /// <summary>Three days after the user's last league match.</summary>
    public DateTime getPlayoffsDateTime() => Fixtures
        .Where(fixture => fixture.matchNumber < numGames && fixture.isUserTeamGame())
        .Max(fixture => fixture.dateTime)
        .AddDays(3);

    public DateTime getKnockoutDateTime(KnockoutStage stage) => getPlayoffsDateTime().AddDays(stage switch
    {
        KnockoutStage.Qualifier2 => 6,
        KnockoutStage.Final => isTitlePlayOffDivision() ? 9 : 3,
        _ => 0,
    });

    /// <summary>The first fixture after the league phase.</summary>
    public MatchDayCalendarItem getPlayoffsCalendarItem() => Fixtures[numGames];

    public bool isUserTeamPromoted() => isEndOfSeason() && !isChampionsLeague() && !division.isFirstDivision()
        && (division.arePlayoffsSupported() ? didUserTeamWinPlayOffs() : isUserTeamFirstPlace());

    public bool isUserTeamRelegated() => isEndOfSeason() && isUserTeamLastPlace()
        && !division.isLastDivision() && (division.isFirstDivision() || division.isMidDivsion());

    public bool isUserTeamQualifiedForPlayoffs() => getUserTeamLeaguePosition() is 1 or 2;

    public bool isUserTeamInChampionsLeagueKnockout() => getUserTeamLeaguePosition() is >= 1 and <= 4;

    public bool didUserTeamWinChampionsLeague()
    {
        if (!isChampionsLeague() || !isEndOfSeason()) return false;
        return isChampionsLeagueGroup()
            ? GameManager.currentGame?.knockoutCupManager.championsLeagueRunFor(year) is { won: true }
            : getChampionsLeagueWinner().isUserTeam();
    }

    public MatchDayCalendarItem? getNextUserKnockoutGame() =>
        playsTopFourKnockout() && nextGame >= numGames ? getPlayerNextGame() : null;

    public MatchDayCalendarItem? getNextUserChampionsLeagueKnockoutGame() => nextGame >= numGames ? getPlayerNextGame() : null;
}
