/*
 * Writes the cup manager as JSON and lists the clubs and scorecards that cup data refers to.
 * ManagerToJson goes through CupToJson and TieToJson for the running cup and RunToJson for past
 * ones, and asks the season registry for each club's number. The static methods need no registry:
 * they only walk the data, so that clubs and cards can be gathered before anything is written. A
 * club that is added to the cup's data has to be covered by them too.
 */
namespace Kestova.Career;

/// <summary>Writes the running cup and the user's record in all cups before it. Clubs are numbers of the registry.</summary>
public sealed class JsonCupSerializer(JsonSeasonSerializer registry)
{
    /// <summary>
    /// Without a manager the result is null and not an empty object.
    /// </summary>
    public JObj? ManagerToJson(KnockoutCupManager? manager) => manager == null ? null : new JObj()
        .Set("current", CupToJson(manager.current))
        .Set("history", JArr.Map(manager.history, RunToJson));

    /// <summary>The clubs of the running cup, in the order in which the registry must meet them.</summary>
    public static IEnumerable<Team?> Teams(KnockoutCupManager? manager) => manager?.current is { } cup
        ? cup.groups.SelectMany(group => group.teams).Concat(cup.clubs.Select(club => club.team))
        : [];

    /// <summary>
    /// Goes through the running cup round by round and tie by tie; ties without a card are left
    /// out, and without a cup the sequence is empty.
    /// </summary>
    public static IEnumerable<Scorecard> Scorecards(KnockoutCupManager? manager) =>
        from round in manager?.current?.rounds ?? []
        from tie in round.ties
        where tie.scorecard != null
        select tie.scorecard;

    /// <summary>
    /// These cards are kept by the seasons themselves, apart from the running cup, whose cards
    /// Scorecards lists. Missing seasons, lists and cards are passed over.
    /// </summary>
    public static IEnumerable<Scorecard> KeptScorecards(SeasonManager? manager) =>
        from season in manager?.seasons ?? []
        from card in season?.cupScorecards ?? []
        where card != null
        select card;

    /// <summary>The clubs that only stored cup matches and folded seasons still name.</summary>
    public static IEnumerable<Team?> KeptTeams(SeasonManager? manager)
    {
        // The clubs come season by season, first from the cards and then from the totals. The same
        // club can turn up several times and null can be among them, so whoever enumerates this
        // must cope with both.
        foreach (Season season in manager?.seasons ?? [])
        {
            foreach (Scorecard card in season.cupScorecards ?? [])
            {
                yield return card.teamBattingFirst;
                yield return card.teamBattingSecond;
                // A card may have no fixture; it then yields null twice.
                yield return card.matchDayItem?.homeTeam;
                yield return card.matchDayItem?.awayTeam;
            }
            // Only a season with totals has lines to look through; for the others the cards above
            // are all there is.
            if (season.totals == null) continue;
            foreach (ClubMatchLine line in season.totals.matches) yield return line.opponent;
            foreach (PlayerSeasonLine line in season.totals.players)
            {
                // A player's best performances name clubs of their own, which needn't appear in
                // the match lines.
                yield return line.bestAgainst;
                yield return line.bestSpellAgainst;
            }
        }
    }

    /// <summary>
    /// The key groupsDrawn is written only when it is true, and the reader takes it with J.Bool
    /// like the other flags. Clubs in groups, results and the club list are written as numbers
    /// without a null check; only the winner of a tie may be missing.
    /// </summary>
    private JObj? CupToJson(KnockoutCup? cup) => cup == null ? null : new JObj()
        .Set("year", cup.year)
        .Set("notice", cup.notice)
        .Set("championsLeague", cup.championsLeague)
        .Also(json => { if (cup.groupsDrawn) json.Set("groupsDrawn", true); })
        .Set("groups", JArr.Map(cup.groups, group => new JObj()
            .Set("name", group.name)
            .Set("teams", JArr.Map(group.teams, team => registry.TeamIndex(team)))
            .Set("results", JArr.Map(group.results, result => new JObj()
                .Set("home", registry.TeamIndex(result.home))
                .Set("away", registry.TeamIndex(result.away))
                .Set("winner", registry.TeamIndex(result.winner))
                .Set("marginRuns", result.marginRuns)
                .Set("marginWickets", result.marginWickets)))))
        .Set("clubs", JArr.Map(cup.clubs, club => new JObj()
            .Set("team", registry.TeamIndex(club.team))
            .Set("division", club.division)
            .Set("entryRound", club.entryRound)))
        .Set("rounds", JArr.Map(cup.rounds, round => new JObj()
            .Set("date", JsonWriter.Iso(round.date))
            .Set("drawn", round.drawn)
            .Set("ties", JArr.Map(round.ties, TieToJson))));

    /// <summary>
    /// An undecided tie keeps null as its winner, which the reader tells apart from a club number.
    /// The fixture is written together with whether its card has begun, and it must be there for
    /// the card to be read back.
    /// </summary>
    private JObj TieToJson(KnockoutCupTie tie) => new JObj()
        .Set("home", registry.TeamIndex(tie.home))
        .Set("away", registry.TeamIndex(tie.away))
        .Set("winner", tie.winner == null ? null : registry.TeamIndex(tie.winner))
        .Set("marginRuns", tie.marginRuns)
        .Set("marginWickets", tie.marginWickets)
        .Set("tied", tie.tied)
        .Set("fixture", tie.fixture == null ? null : registry.MatchDayToJson(tie.fixture, JsonSeasonSerializer.Begun(tie.scorecard)))
        .Set("scorecard", tie.scorecard == null ? null : registry.ScorecardForMatchDayToJson(tie.scorecard));

    /// <summary>
    /// The opponent is written as it stands and not as a registry number, so past runs add no clubs
    /// to those that Teams lists.
    /// </summary>
    private static JObj RunToJson(KnockoutCupRun run) => new JObj()
        .Set("year", run.year)
        .Set("division", run.division)
        .Set("entryRound", run.entryRound)
        .Set("lastRound", run.lastRound)
        .Set("roundCount", run.roundCount)
        .Set("won", run.won)
        .Set("opponent", run.opponent)
        .Set("marginRuns", run.marginRuns)
        .Set("marginWickets", run.marginWickets)
        .Set("tied", run.tied)
        .Set("prizeMoney", run.prizeMoney)
        .Set("coins", run.coins)
        .Set("championsLeague", run.championsLeague);
}
