/*
 * Turns the state of a knockout match into the words and road steps shown to the user. StageOf
 * translates a season's fixture into a Stage, and the other methods choose their text by that
 * value or by plain figures. LastPlayOffResult joins the two halves: it finds a scorecard, works
 * out stage, winner and margin, and passes them to PlayOffResult. Nothing is stored between calls,
 * so their order is free. Margins travel as a pair of runs and wickets, of which the one that does
 * not apply is 0.
 */
namespace Kestova.Career;

/// <summary>The words of the play-offs: stages, roads to the trophy, results and what the coach says.</summary>
public static class PlayoffQualificationSummary
{
    /// <summary>
    /// Playoff is the promotion play-off and also the fallback for a fixture without a recognised
    /// knockout stage.
    /// </summary>
    public enum Stage { Playoff, ChampionsLeagueSemi, ChampionsLeagueFinal, Qualifier1, Eliminator, Qualifier2, DivisionFinal }

    /// <summary>One stop on the road to a trophy.</summary>
    /// <param name="trophy">The key of the trophy's picture.</param>
    public record struct Step(string label, bool done, bool now, string? trophy)
    {
        /// <summary>
        /// Tells a lost stop from one still ahead, since both have done and now false.
        /// </summary>
        public bool lost;
        /// <summary>The prize shown with the stop.</summary>
        public string? prize;
    }

    /// <summary>An earlier meeting of two clubs.</summary>
    public readonly record struct Meeting(int match, bool won, bool tied, string text);

    /// <summary>
    /// Both competitions share one Final value in the season, so the kind of division decides which
    /// final is meant. The other stages translate one to one.
    /// </summary>
    public static Stage StageOf(Season season, MatchDayCalendarItem? fixture) => season.getKnockoutStage(fixture) switch
    {
        Season.KnockoutStage.SemiFinal => Stage.ChampionsLeagueSemi,
        Season.KnockoutStage.Qualifier1 => Stage.Qualifier1,
        Season.KnockoutStage.Eliminator => Stage.Eliminator,
        Season.KnockoutStage.Qualifier2 => Stage.Qualifier2,
        Season.KnockoutStage.Final => season.isTitlePlayOffDivision() ? Stage.DivisionFinal : Stage.ChampionsLeagueFinal,
        _ => Stage.Playoff,
    };

    /// <summary>
    /// The plain promotion play-off is not included, although it too belongs to a division.
    /// </summary>
    public static bool IsDivisionPlayOff(Stage stage) => stage is Stage.Qualifier1 or Stage.Eliminator or Stage.Qualifier2 or Stage.DivisionFinal;

    private static bool IsChampionsLeague(Stage stage) => stage is Stage.ChampionsLeagueSemi or Stage.ChampionsLeagueFinal;

    /// <summary>
    /// The sentence form brings its own article and small letter, so callers can put it straight
    /// after a verb, as in "Won the semi-final". The two qualifiers read the same in both forms.
    /// </summary>
    public static string StageName(Stage stage, bool inSentence) => stage switch
    {
        Stage.ChampionsLeagueSemi => inSentence ? "the semi-final" : "Semi-final",
        Stage.ChampionsLeagueFinal or Stage.DivisionFinal => inSentence ? "the final" : "Final",
        Stage.Qualifier1 => "Qualifier 1",
        Stage.Eliminator => inSentence ? "the Eliminator" : "Eliminator",
        Stage.Qualifier2 => "Qualifier 2",
        _ => inSentence ? "the play-off" : "Play-off",
    };

    /// <summary>
    /// The division number is ignored for Champions League stages. Qualifier 1 in division 1 gives
    /// "Division 1 · Qualifier 1".
    /// </summary>
    public static string Competition(Stage stage, int division) =>
        (IsChampionsLeague(stage) ? "Champions League" : $"Division {division}") + " · " + StageName(stage, false);

    /// <param name="secondChance">The club has lost Qualifier 1.</param>
    public static string Title(Stage stage, bool secondChance) => stage switch
    {
        Stage.Qualifier2 when secondChance => "Second chance",
        Stage.DivisionFinal => "Play-off final",
        Stage.ChampionsLeagueSemi or Stage.ChampionsLeagueFinal => "Champions League",
        _ => "Play-off qualification",
    };

    /// <summary>The road through the title play-offs, past matches included.</summary>
    public static List<Step> DivisionRoad(Stage now, IEnumerable<(Stage stage, bool won)> played)
    {
        // After losing Qualifier 1 and reaching Qualifier 2, the road reads League (done),
        // Qualifier 1 (lost), Qualifier 2 (now), Final (ahead). The caller must pass the played
        // matches in order and leave out the present one, or it would appear twice.
        List<Step> road = [new("League", true, false, null)];
        foreach ((Stage stage, bool won) in played) road.Add(new(StageName(stage, false), won, false, null) { lost = !won });
        bool final = now == Stage.DivisionFinal;
        // The final has its own entry at the end, which is marked as the present stop instead of
        // adding a second one.
        if (!final) road.Add(new(StageName(now, false), false, true, null));
        // Only the Eliminator has a further match before the final; a win in either qualifier
        // leads straight there.
        if (now == Stage.Eliminator) road.Add(new(StageName(Stage.Qualifier2, false), false, false, null));
        road.Add(new("Final", false, final, "league-d1"));
        return road;
    }

    /// <summary>
    /// The title play-offs have no case here, as DivisionRoad builds theirs. In the fallback the
    /// goal is the division above: from division 3 the last stop is "Division 2" with the picture
    /// "league-d2".
    /// </summary>
    public static List<Step> Road(Stage stage, int division) => stage switch
    {
        Stage.ChampionsLeagueFinal => [new("League", true, false, null), new("Semi-final", true, false, null), new("Final", false, true, "champions-cup")],
        Stage.ChampionsLeagueSemi => [new("League", true, false, null), new("Semi-final", false, true, null), new("Final", false, false, "champions-cup")],
        _ => [new("League", true, false, null), new("Play-off", false, true, null), new($"Division {division - 1}", false, false, $"league-d{division - 1}")],
    };

    /// <summary>
    /// Wickets are used whenever runs is 0, so a margin by wickets must come with runs at 0.
    /// </summary>
    private static string By(int runs, int wickets) => "by " + (runs > 0 ? utils.countOf(runs, "run") : utils.countOf(wickets, "wicket"));

    public static string PlayOffResult(Stage stage, bool won, bool tied, int runs, int wickets, bool superOver)
    {
        // Tested first, because a tie has no margin to print; won then only says who goes through.
        if (tied) return won ? "Through on a tie" : "Out on a tie";
        string result = (won ? "Won " : "Lost ") + StageName(stage, true);
        // A super over replaces the margin: "Won the final in a super over".
        return superOver ? result + " in a super over" : $"{result} {By(runs, wickets)}";
    }

    /// <summary>The result line of the club's latest play-off match of the season, if it played one.</summary>
    public static string? LastPlayOffResult(Season season, Team club)
    {
        // Takes the last match in list order, so the scorecards must stand in the order of play. A
        // card without a second innings has no result to report yet and is passed over.
        Scorecard? card = season.scorecards.FindLast(card =>
            card.matchDayItem.matchType.isLeaguePlayoffMatch() && card.isTeamPlaying(club) && card.secondInning != null);
        if (card == null) return null;
        Scorecard.Margin margin = card.getMargin();
        // Winner and tie are asked separately, because a tied knockout match still sends one club
        // through. The single margin value is split by its kind, with 0 for the other, as By
        // expects.
        return PlayOffResult(StageOf(season, card.matchDayItem), season.resolveKnockoutMatchWinner(card) == club,
            card.getWinningTeamOrNullIfTie() == null, margin.byRuns ? margin.value : 0, margin.byRuns ? 0 : margin.value, card.wasDecidedBySuperOver());
    }

    /// <summary>
    /// Points are shown only outside the Champions League.
    /// </summary>
    public static string Place(Stage stage, int position, int points) =>
        MatchEndSummary.Ordinal(position) + (IsChampionsLeague(stage) ? " in the league" : $" · {points} pts");

    public static string Margin(bool won, bool tied, int runs, int wickets, bool superOver)
    {
        // Unlike PlayOffResult, this does not say who went through after a tie.
        if (tied) return "Tied";
        string verb = won ? "Won " : "Lost ";
        return verb + (superOver ? "the super over" : By(runs, wickets));
    }

    /// <summary>The line of a semi-final the club has won.</summary>
    public static string SemiLine(bool tied, int runs, int wickets, bool superOver) =>
        superOver ? "Won the semi in a super over" : tied ? "Through on a tie" : "Won the semi " + By(runs, wickets);

    /// <param name="places">The champions league places of the career's league.</param>
    public static string CoachLine(Stage stage, string opponent, bool userFinishedHigher, int meetings, int meetingsLost, int places, bool secondChance)
    {
        // With more than one Champions League place, reaching the final is also announced as
        // qualifying; with a single place only the final is promised.
        string final = places > 1 ? "we're in the final and the Champions League" : "we're in the final";
        // The last three cases serve the promotion play-off, and their order matters: finishing
        // higher wins over a bad record against the opponent. That record counts only from two
        // meetings, all lost: 2 of 2 gives "They beat us twice", while 1 of 1 falls to the plain
        // line.
        return stage switch
        {
            Stage.ChampionsLeagueSemi => "Win this, boss, and we're in the final.",
            Stage.ChampionsLeagueFinal or Stage.DivisionFinal => "One more win, boss, and we're champions!",
            Stage.Qualifier1 => $"Win this, boss, and {final}. Lose, and we get another go.",
            Stage.Eliminator => "Lose this and we're out, boss. Win it and we're one match from the final.",
            Stage.Qualifier2 => (secondChance ? "Second chance, boss. Win this and " : "Win this, boss, and ") + final + ".",
            _ when userFinishedHigher => $"We're in the play-off, boss! Beat {opponent} and we go up.",
            _ when meetings > 1 && meetingsLost == meetings => $"They beat us {Times(meetings)}, boss. We have to win this one.",
            _ => $"Beat {opponent} and we go up, boss.",
        };
    }

    /// <summary>
    /// CoachLine calls this only with counts above 1, so the plural "times" fits.
    /// </summary>
    public static string Times(int count) => count == 2 ? "twice" : NumberWords.Of(count) + " times";
}
