using Kestova.Engine;

namespace Kestova.Career;

public partial class Season
{
    public Scorecard? getScorecardForMatchDay(int matchNumber) =>
        matchNumber >= 0 && matchNumber < scorecards.Count ? scorecards[matchNumber] : null;

    /// <summary>The results of a complete round, counted from 1.</summary>
    public List<Scorecard> getScorecardsForRound(int roundNumber) => scorecards.GetRange((roundNumber - 1) * gamesPerRound, gamesPerRound);

    public List<Scorecard> getScorecardsForTeam(Team team) => scorecards.FindAll(card => card.isTeamPlaying(team));

    public Scorecard? getLastGameScorecardForTeam(Team team) => scorecards.FindLast(card => card.isTeamPlaying(team));

    /// <summary>The user's cup results of the season, those of the running cup included.</summary>
    public List<Scorecard> getCupScorecards()
    {
        List<Scorecard> cards = [.. cupScorecards ?? []];
        Game? game = GameManager.currentGame;
        if (game?.knockoutCupManager is { current: { } cup } manager && manager.seasonOfCurrent(game.seasonManager) == this)
            cards.AddRange(cup.userScorecards.Where(card => !cards.Contains(card)).ToList());
        return cards;
    }

    /// <summary>League and cup results by date. May be the season's own list: read it, never change it.</summary>
    public List<Scorecard> getScorecardsWithCup()
    {
        List<Scorecard> cup = getCupScorecards();
        if (cup.Count == 0) return scorecards;
        List<Scorecard> all = new(scorecards.Count + cup.Count);
        int placed = 0;
        foreach (Scorecard card in scorecards)
        {
            // The other clubs' fixtures carry a day long ago, so that only the user's matches let a cup tie in.
            while (placed < cup.Count && DayOf(cup[placed]) < DayOf(card)) all.Add(cup[placed++]);
            all.Add(card);
        }
        all.AddRange(cup.Skip(placed));
        return all;
    }

    public static DateTime DayOf(Scorecard card) => card.matchDayItem?.dateTime ?? DateTime.MinValue;

    public void keepCupScorecards(List<Scorecard> cards)
    {
        cupScorecards ??= [];
        foreach (Scorecard card in cards)
            if (card != null && !cupScorecards.Contains(card)) cupScorecards.Add(card);
    }

    /// <summary>Mends a loaded season: a result whose fixture is not in the calendar would shift all later ones.</summary>
    public int removeScorecardsNotInCalendar()
    {
        if (calendar == null || scorecards == null) return 0;
        var fixtures = new HashSet<MatchDayCalendarItem>(calendar, ReferenceEqualityComparer.Instance);
        return scorecards.RemoveAll(card => card.matchDayItem == null || !fixtures.Contains(card.matchDayItem));
    }

    /// <summary>Keeps the final table and the user's own matches, and lets everything else go.</summary>
    public void cacheAndScrubSeasonData()
    {
        if (scrubbedSeasonCache != null) return;
        Log.Info($"scrubbing season: {year}");
        ScrubbedSeasonCache cache = tableCache();
        cache.playoffWinner =
            division.arePlayoffsSupported() ? getTeamThatWonPlayoffs()
            : hasChampionsLeagueKnockout() ? getChampionsLeagueWinner()
            : hasTitlePlayOff() ? getTitlePlayOffWinner()
            : null;
        scorecards = scorecards.FindAll(card => card.teamBattingFirst.isUserTeam() || card.teamBattingSecond.isUserTeam());
        calendar = null;
        scrubbedSeasonCache = cache;
    }
}
