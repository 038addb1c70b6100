using System.Runtime.CompilerServices;

namespace Kestova.Career;

/// <summary>The texts of finished matches of seasons that are still whole. Main thread only.</summary>
public static class ScorecardSerializationCache
{
    private static readonly ConditionalWeakTable<Scorecard, Entry> entries = [];

    public static Entry? Get(Scorecard? scorecard) => scorecard != null && entries.TryGetValue(scorecard, out Entry? entry) ? entry : null;

    public static void Store(Scorecard scorecard, Entry entry) => entries.AddOrUpdate(scorecard, entry);

    public static void Invalidate(Scorecard? scorecard)
    {
        if (scorecard != null) entries.Remove(scorecard);
    }

    public static void ClearAll() => entries.Clear();

    /// <summary>The match is over and was decided without super overs.</summary>
    public static bool IsFinished(Scorecard? scorecard) =>
        scorecard is { SCORECARD_STATE: Scorecard.State.MATCH_ENDED, firstInning: not null, secondInning: not null }
        && scorecard.superOverInnings is not { Count: > 0 };

    /// <summary>
    /// A text with the objects it was made from. What happened inside a finished match is taken not to
    /// change; only what may still be set from outside is compared.
    /// </summary>
    public sealed class Entry(IdTemplate template, Scorecard card, Season season, int matchDayIndex)
    {
        public readonly IdTemplate template = template;
        private readonly List<MatchDayCalendarItem>? calendar = season.calendar;
        private readonly int calendarCount = season.calendar?.Count ?? 0;
        private readonly MatchDayCalendarItem matchDayItem = card.matchDayItem;
        private readonly Team teamBattingSecond = card.teamBattingSecond;
        private readonly Inning firstInning = card.firstInning, secondInning = card.secondInning;
        private readonly PartnershipsManager? firstPartnerships = card.firstInning.partnershipsManager;
        private readonly PartnershipsManager? secondPartnerships = card.secondInning.partnershipsManager;
        private readonly float matchStartTime = card.matchStartTime, matchEndTime = card.matchEndTime;
        private readonly int longestSix = card.longestSix;
        private readonly Player? motm = card.MOTM;
        private readonly List<Player>? playersInjured = card.playersInjured;
        private readonly Player[] injuredPlayers = [.. card.playersInjured ?? []];

        public bool MatchesShape(Scorecard? card, Season currentSeason) =>
            IsFinished(card)
            && season == currentSeason
            && calendar != null && currentSeason.calendar == calendar && calendar.Count == calendarCount
            && matchDayIndex < calendar.Count && calendar[matchDayIndex] == matchDayItem && card!.matchDayItem == matchDayItem
            && card.teamBattingSecond == teamBattingSecond
            && card.firstInning == firstInning && card.secondInning == secondInning
            && card.firstInning.partnershipsManager == firstPartnerships && card.secondInning.partnershipsManager == secondPartnerships
            && card.matchStartTime == matchStartTime && card.matchEndTime == matchEndTime
            && card.longestSix == longestSix
            && card.MOTM == motm
            && card.playersInjured == playersInjured
            && JsonSeasonSerializer.SameOrder(injuredPlayers, card.playersInjured ?? []);
    }
}
