/*
 * Plays the league and play-off matches without the user's club, by running each fixture through
 * simulateLeagueMatch in calendar order. finishSimulatingRound is the way in after a match of his:
 * it fills up the round and, once the league matches are over, appends play-off fixtures to
 * season.calendar. The place in the season is season.nextGame, the number of scorecards, so a
 * simulated match must have left its scorecard before the next fixture is asked for. In a top-four
 * knockout the first two matches must be scheduled before advanceTopFourKnockout takes turns at
 * playing and drawing.
 */
namespace Kestova.Career;

/// <summary>The matches nobody watches: the rest of a round, and the play-offs without the user's club.</summary>
public partial class SeasonManager
{
    /// <summary>Plays on after a league or play-off match of the user's club, up to his next one.</summary>
    public void finishSimulatingRound()
    {
        Season season = currentSeason;
        if (season.isEndOfSeason()) return;
        // With all league places filled, the match just played was a play-off match: there is no
        // round to complete, only the knockout to carry on.
        if (season.playsTopFourKnockout() && season.nextGame >= season.numGames)
        {
            advanceTopFourKnockout();
            return;
        }

        // Starts at 1 because the user's match already fills one place of the round: ten clubs
        // make five matches, so four are played here.
        for (int match = 1; match < season.gamesPerRound; match++)
        {
            MatchDayCalendarItem fixture = season.getNextGame();
            if (fixture.isUserTeamGame())
            {
                VornAnalytics.logError(LogKeys.ERROR_ROUND_SWEEP_HIT_USER_GAME);
                break;
            }
            simulateLeagueMatch(fixture, fixture.homeTeam);
        }

        if (!season.isEndOfLeagueMatches()) return;
        if (season.division.arePlayoffsSupported()) PlayPromotionFinal(season);
        else if (season.playsTopFourKnockout())
        {
            scheduleTopFourKnockout();
            advanceTopFourKnockout();
        }
    }

    private void PlayPromotionFinal(Season season)
    {
        List<Team> table = season.getTeamsSortedByPoints();
        // The number is the count of scorecards so far, so the final's own scorecard lands at that
        // index, where winnerOf would look for it.
        var final = new MatchDayCalendarItem(table[0], table[1], season.nextGame, season.getPlayoffsDateTime(), MatchType.LEAGUE_PLAYOFF_MATCH);
        season.calendar!.Add(final);
        if (!final.isUserTeamGame()) simulateLeagueMatch(final, final.homeTeam);
    }

    /// <summary>Appends the first two play-off matches, the one without the user first.</summary>
    public void scheduleTopFourKnockout()
    {
        Season season = currentSeason;
        List<MatchDayCalendarItem> calendar = season.calendar!;
        // A calendar longer than the league part already holds play-off matches, so a second call
        // adds nothing.
        if (calendar.Count > season.numGames) return;
        List<Team> table = season.getTeamsSortedByPoints();
        (Team home, Team away)[] pairs = season.isTitlePlayOffDivision()
            ? [(table[0], table[1]), (table[2], table[3])]
            : [(table[0], table[3]), (table[1], table[2])];
        // False sorts before true, so the user's pair comes last and the other match can be
        // simulated before play stops for him. calendar.Count is read afresh for each fixture:
        // after 90 league matches they get 90 and 91.
        foreach ((Team home, Team away) in pairs.OrderBy(pair => pair.home.isUserTeam() || pair.away.isUserTeam()))
            calendar.Add(new MatchDayCalendarItem(home, away, calendar.Count, season.getPlayoffsDateTime(), MatchType.LEAGUE_PLAYOFF_MATCH));
    }

    /// <summary>Plays and draws on until the user's turn comes or the winner is known.</summary>
    public void advanceTopFourKnockout()
    {
        Season season = currentSeason;
        List<MatchDayCalendarItem> calendar = season.calendar!;
        while (true)
        {
            while (season.nextGame < calendar.Count)
            {
                MatchDayCalendarItem fixture = season.getNextGame();
                if (fixture.isUserTeamGame()) return;
                simulateLeagueMatch(fixture, fixture.homeTeam);
            }
            // All drawn matches have a scorecard by now, which the draw needs to name winners.
            // Each draw adds one fixture, and null after the final ends the loop.
            if (drawNextKnockoutMatch() is not { } next) return;
            calendar.Add(next);
        }
    }

    /// <summary>The next match that the results so far allow, the club higher in the table at home.</summary>
    public MatchDayCalendarItem? drawNextKnockoutMatch()
    {
        Season season = currentSeason;
        List<MatchDayCalendarItem> calendar = season.calendar!;
        int first = season.numGames, drawn = calendar.Count - first;
        if (season.isTitlePlayOffDivision())
        {
            // Two drawn matches lead to the second qualifier, three to the final; after four there
            // is nothing left to draw.
            if (drawn is not (2 or 3)) return null;
            (MatchDayCalendarItem qualifier, MatchDayCalendarItem eliminator) = (calendar[first], calendar[first + 1]);
            // Scheduling may have put the eliminator first to keep the user's match last, so the
            // stage decides which is which, not the position.
            if (season.getKnockoutStage(qualifier) != Season.KnockoutStage.Qualifier1) (qualifier, eliminator) = (eliminator, qualifier);
            Team straightThrough = winnerOf(qualifier);
            if (drawn == 3) return Draw(Season.KnockoutStage.Final, straightThrough, winnerOf(calendar[first + 2]));
            Team secondChance = qualifier.opponentOf(straightThrough);
            return Draw(Season.KnockoutStage.Qualifier2, secondChance, winnerOf(eliminator));
        }
        return drawn == 2 ? Draw(Season.KnockoutStage.Final, winnerOf(calendar[first]), winnerOf(calendar[first + 1])) : null;

        MatchDayCalendarItem Draw(Season.KnockoutStage stage, Team one, Team other)
        {
            List<Team> table = season.getTeamsSortedByPoints();
            (Team home, Team away) = table.IndexOf(one) < table.IndexOf(other) ? (one, other) : (other, one);
            return new MatchDayCalendarItem(home, away, calendar.Count, season.getKnockoutDateTime(stage), MatchType.LEAGUE_PLAYOFF_MATCH);
        }
    }

    /// <summary>
    /// matchNumber doubles as the index into the current season's scorecards, so the match must
    /// have been played.
    /// </summary>
    public Team winnerOf(MatchDayCalendarItem fixture) => currentSeason.resolveKnockoutMatchWinner(currentSeason.scorecards[fixture.matchNumber]);
}
