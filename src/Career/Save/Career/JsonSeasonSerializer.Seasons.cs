/*
 * Writes the season manager and everything below it: divisions, seasons, calendars, cached tables
 * and totals. SeasonManagerToJson sends each season through SeasonToJsonCached, which either
 * reuses kept text or comes back to SeasonToJson here. Clubs and players go out as registry
 * numbers, so a document can be read only with a registry in the same order. Totals are stored as
 * lines without keys, whose order must match the initialisers in JsonSeasonDeserializer.
 */
using System.Globalization;

namespace Kestova.Career;

public sealed partial class JsonSeasonSerializer
{
    public JObj SeasonManagerToJson(SeasonManager manager)
    {
        // Found by identity. If the second season is the current one, 1 is written; a current
        // season missing from the list gives -1, which the reader treats like null.
        int current = manager.seasons.FindIndex(season => ReferenceEquals(season, manager.currentSeason));
        return new JObj()
            .Set("currentYear", manager.currentYear)
            .Set("divisions", JArr.MapRequired(manager.divisions, DivisionToJson))
            .Set("seasons", JArr.MapRequired(manager.seasons, season => SeasonToJsonCached(manager, season)))
            .Set("currentSeason", manager.currentSeason == null ? null : current);
    }

    /// <summary>
    /// No card counts as not begun, while a finished match still counts as begun.
    /// </summary>
    public static bool Begun(Scorecard? card) => card != null && card.SCORECARD_STATE != Scorecard.State.MATCH_NOT_STARTED;

    /// <summary>
    /// The card serves only to tell whether the match has begun, which decides the pitch that is
    /// written; nothing else of it goes out.
    /// </summary>
    public JObj TournamentMatchDayToJson(MatchDayCalendarItem fixture, Scorecard? card) => MatchDayToJson(fixture, Begun(card));

    /// <summary>The user's home pitch follows his groundsman until the match has begun.</summary>
    public JObj MatchDayToJson(MatchDayCalendarItem fixture, bool begun = false) => new JObj(9)
        .Set("home", TeamIndex(fixture.homeTeam))
        .Set("away", TeamIndex(fixture.awayTeam))
        .Set("matchNumber", fixture.matchNumber)
        .Set("dateTime", JsonWriter.Iso(fixture.dateTime))
        .Set("weatherType", fixture.weatherConditions.type)
        .Set("weatherTemp", fixture.weatherConditions.temperature)
        .Set("pitch", fixture.getPitchConditions(begun).type)
        .Set("matchType", fixture.matchType.type)
        .Set("opponentUser", PvpUserToJson(fixture.opponentUser))
        .Also(json => { if (fixture.groundLevel > 0) json.Set("groundLevel", fixture.groundLevel); });

    private static JObj? PvpUserToJson(PVPUser? user) => user == null ? null : new JObj()
        .Set("name", user.name)
        .Set("cloudUID", user.cloudUID)
        .Set("teamID", user.teamID)
        .Set("teamOVR", user.teamOVR)
        .Set("timestampTicks", user.timestampTicks)
        .Set("deviceOS", user.deviceOS)
        .Set("appVersion", user.appVersion);

    /// <summary>
    /// The total comes from the running game, not from this division, and is 0 when no game is
    /// loaded. The clubs keep their order, which the reader compares to find shared divisions.
    /// </summary>
    private JObj DivisionToJson(Division division) => new JObj()
        .Set("number", division.divisonNumber)
        .Set("totalDivisions", GameManager.currentGame?.divisions.Count ?? 0)
        .Set("winnings", JArr.MapRequired(division.winnings, n => n))
        .Set("reputationChange", JArr.Map(division.reputationChange, n => n))
        .Set("teams", JArr.MapRequired(division.teams, team => TeamIndex(team)));

    /// <summary>
    /// Finished cards may come from kept text. While the whole season is being made into a
    /// template, ScorecardToJsonCached writes them plainly, so that the names in them are marked in
    /// the season's own text.
    /// </summary>
    private JObj SeasonToJson(Season season) => new JObj()
        .Set("year", season.year)
        .Set("division", DivisionToJson(season.division))
        .Set("prizeMoneyAwarded", season.prizeMoneyAwarded)
        .Set("calendar", CalendarToJson(season))
        .Set("scorecards", JArr.Map(season.scorecards, card => ScorecardToJsonCached(card, season)))
        .Set("scrubbedCache", season.scrubbedSeasonCache == null ? null : ScrubbedCacheToJson(season.scrubbedSeasonCache))
        .Also(json =>
        {
            if (season.totals != null) json.Set("totals", TotalsToJson(season.totals));
            if (season.foldFailed) json.Set("foldFailed", true);
            // Cup cards are written anew each time, without the store of kept texts.
            if (season.cupScorecards is { Count: > 0 } cards) json.Set("cupScorecards", JArr.Map(cards, card => ScorecardToJson(card, season)));
        });

    private JArr? CalendarToJson(Season season)
    {
        // Null is not the same as an empty calendar: it is part of how IsMemoizedSeason knows an
        // old season.
        if (season.calendar == null) return null;
        // Gathers the begun fixtures once, by identity, from league and cup cards alike, so that
        // the cards need not be searched again for each fixture.
        var begun = new HashSet<MatchDayCalendarItem>(ReferenceEqualityComparer.Instance);
        foreach (Scorecard card in (season.scorecards ?? []).Concat(season.cupScorecards ?? []))
            if (Begun(card) && card.matchDayItem != null) begun.Add(card.matchDayItem);
        return JArr.Map(season.calendar, fixture => MatchDayToJson(fixture, begun.Contains(fixture)));
    }

    /// <summary>
    /// The order of leaguePositions is the table itself. An empty or null matchesNoResult leaves
    /// its key out.
    /// </summary>
    private JObj ScrubbedCacheToJson(ScrubbedSeasonCache cache) => new JObj()
        .Set("playoffWinner", TeamOrNull(cache.playoffWinner))
        .Set("leaguePositions", JArr.MapRequired(cache.leaguePositions, team => TeamIndex(team)))
        .Set("pointsScored", TeamMapToJson(cache.pointsScored))
        .Set("matchesPlayed", TeamMapToJson(cache.matchesPlayed))
        .Set("matchesWon", TeamMapToJson(cache.matchesWon))
        .Set("matchesLost", TeamMapToJson(cache.matchesLost))
        .Set("nrr", TeamMapToJson(cache.nrr))
        .Also(json => { if (cache.matchesNoResult is { Count: > 0 } map) json.Set("matchesNoResult", TeamMapToJson(map)); });

    private JObj TeamMapToJson<T>(Dictionary<Team, T> map)
    {
        var json = new JObj(map.Count);
        // JSON keys are text, so club 12 becomes "12". The invariant culture keeps the form that
        // the reader's parser accepts.
        foreach (var (team, value) in map) json.Set(TeamIndex(team).ToString(CultureInfo.InvariantCulture), value);
        return json;
    }

    private JObj TotalsToJson(SeasonTotals totals) => new JObj()
        .Set("players", JArr.MapRequired(totals.players, PlayerLineToJson))
        .Set("matches", JArr.MapRequired(totals.matches, MatchLineToJson));

    /// <summary>Lines carry no keys: their order is the format, shared with the reader.</summary>
    private static JArr Line(params object?[] values)
    {
        // A null still takes up its place in the line; skipping it would move every later value
        // one field along.
        var line = new JArr(values.Length);
        line.Items.AddRange(values);
        return line;
    }

    /// <summary>
    /// The 46 values must match PlayerLineFromJson one for one. The player's number comes first
    /// because the reader drops the line when it names nobody. Add a new value only at the end,
    /// where older lines fall back to defaults.
    /// </summary>
    private JArr PlayerLineToJson(PlayerSeasonLine l) => Line(
        PlayerId(l.player), l.bowlOrder, l.matches, l.won, l.innings, l.runs, l.balls, l.outs, l.notOuts, l.fours, l.sixes,
        l.fifties, l.hundreds, l.ducks, l.high, l.highNotOut,
        l.bestRuns, l.bestBalls, l.bestFours, l.bestSixes, l.bestNotOut, TeamOrNull(l.bestAgainst),
        l.outCaught, l.outBowled, l.outLbw, l.outRunOut,
        l.bowledIn, l.ballsBowled, l.runsConceded, l.wickets, l.maidens, l.dots, l.wides, l.noBalls, l.fourWickets, l.fiveWickets,
        l.tookCaught, l.tookBowled, l.tookLbw, l.bestWickets, l.bestConceded, l.bestSpellBalls, TeamOrNull(l.bestSpellAgainst),
        l.catches, l.runOuts, l.motm);

    /// <summary>
    /// The user's side is stored by player number and the opponents by plain name, so their names
    /// need no registry. The same rule of order holds against MatchLineFromJson.
    /// </summary>
    private JArr MatchLineToJson(ClubMatchLine l) => Line(
        l.number, JsonWriter.Iso(l.date), l.type, TeamOrNull(l.opponent), l.home, l.battedFirst,
        l.runs, l.wickets, l.balls, l.theirRuns, l.theirWickets, l.theirBalls,
        l.result, l.byRuns, l.margin, l.superOver, l.dls, PlayerOrNull(l.motm), l.motmName,
        PlayerOrNull(l.topBat), l.topBatRuns, l.topBatBalls, l.topBatNotOut,
        PlayerOrNull(l.topBowl), l.topBowlWickets, l.topBowlRuns,
        l.theirTopBat, l.theirTopBatRuns, l.theirTopBatBalls,
        l.theirTopBowl, l.theirTopBowlWickets, l.theirTopBowlRuns);
}
