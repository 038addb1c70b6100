/*
 * Words the notes that tell how a season was settled: the user's last play-off match, the decider
 * between others, and what separated clubs level on points. The three note methods return null
 * when there is nothing to tell, so a caller can leave the note out. They choose the match or the
 * neighbour, while DecidedWords, Margin and LevelWords only turn what was chosen into text. The
 * two play-off notes complement each other: PlayOffNote is silent about a match the club played in
 * unless it is asked to tell that too.
 */
using System.Globalization;
using Kestova.Career;

namespace Kestova.Screens;

// How the season was decided, in words.
public sealed partial class EndSeasonPage
{
    private static bool IsPlayOff(Scorecard card) => card.matchDayItem.matchType.isLeaguePlayoffMatch();

    /// <summary>How the user's last play-off match went.</summary>
    public static string? FinalNote(Season season)
    {
        bool promotion = season.division.arePlayoffsSupported(), title = season.hasTitlePlayOff() && season.calendar != null;
        if (!season.isEndOfSeason() || !(promotion || title || season.hasChampionsLeagueKnockout())) return null;
        var playOffs = season.scorecards.FindAll(IsPlayOff);
        if (playOffs.FindLast(card => card.matchDayItem.isUserTeamGame()) is not { } last) return null;
        // Title play-offs have named stages. Elsewhere the club's last play-off match is the final
        // if no later play-off match is on record, and a semi-final if one is.
        string stage = title ? PlayoffQualificationSummary.StageName(PlayoffQualificationSummary.StageOf(season, last.matchDayItem), false)
            : last == playOffs[^1] ? "Final" : "Semi-final";
        // With promotion play-offs the winner of the whole play-off decides between "beat" and
        // "lost to", otherwise the winner of this one match. The club is taken from the open
        // career.
        Team club = GameManager.career.playerTeam, decider = promotion ? season.getTeamThatWonPlayoffs() : season.resolveKnockoutMatchWinner(last);
        return $"{stage}: {(decider == club ? "beat" : "lost to")} {last.opponentOf(club).name} {Margin(last.getMargin())}";
    }

    /// <summary>Who won the deciding match.</summary>
    /// <param name="evenIfPlayed">Tells it also to a club that played in it.</param>
    public static string? PlayOffNote(Season season, Team club, bool evenIfPlayed)
    {
        if (!season.isEndOfSeason()) return null;
        bool promotion = season.division.arePlayoffsSupported();
        // The kinds are tried in this order, and a champions league group season gets no note
        // here. Without a winner there is nothing to word.
        Team? winner = promotion ? season.getTeamThatWonPlayoffs() : season.hasTitlePlayOff() ? season.getTitlePlayOffWinner()
            : !season.isChampionsLeagueGroup() && season.hasChampionsLeagueKnockout() ? season.getChampionsLeagueWinner() : null;
        if (winner == null) return null;
        string word = promotion ? "Play-off" : "Final";
        // The match number of the last knockout match: numGames 14 and 3 knockout matches give 16.
        // For promotion play-offs the number isn't compared; the last match with the winner in it
        // is taken.
        int final = season.numGames + (promotion ? 0 : season.getKnockoutMatchCount() - 1);
        if (season.scorecards.FindLast(card => IsPlayOff(card) && (promotion || card.matchDayItem.matchNumber == final) && card.isTeamPlaying(winner)) is { } decided)
            return decided.isTeamPlaying(club) && !evenIfPlayed ? null : DecidedWords(word, winner.name, decided.opponentOf(winner).name, Margin(decided.getMargin()));
        // Without a fitting scorecard, the season's totals may still hold a line of the match. It
        // names only the opponent, so the winner is either that opponent or the club itself, and
        // the club therefore played in it.
        if (season.totals?.matches.FindLast(line => line.type == Career.MatchType.LEAGUE_PLAYOFF_MATCH.type && (promotion || line.number == final)
            && (line.opponent == winner || club == winner)) is { } kept)
            return evenIfPlayed ? DecidedWords(word, winner.name, (club == winner ? kept.opponent : club).name, Margin(kept, winner)) : null;
        // With neither record only the names can be told: the loser is the first finalist who
        // isn't the winner, from the top two of the table for promotion play-offs. There is no
        // margin, and without a loser the note just says who won.
        var finalists = promotion ? season.getTeamsSortedByPoints().Take(2) : season.getKnockoutFinalists() ?? [];
        return DecidedWords(word, winner.name, finalists.FirstOrDefault(team => team != winner)?.name, null);
    }

    /// <summary>
    /// A missing margin would leave a space at the end, which is trimmed.
    /// </summary>
    public static string DecidedWords(string match, string winner, string? loser, string? margin) =>
        string.IsNullOrEmpty(loser) ? $"{match}: {winner} won" : $"{match}: {winner} beat {loser} {margin}".TrimEnd();

    /// <summary>
    /// Results 0 and 1 name the winner. With others the margin has no winner and reads "on the
    /// table", unless there was a super over.
    /// </summary>
    public static string Margin(ClubMatchLine line, Team winner) =>
        Margin(new Scorecard.Margin(line.result is 0 or 1 ? winner : null, line.byRuns, line.margin, line.superOver, line.dls, line.result == 3));

    /// <summary>
    /// The super over is tested first, so it is told even when the margin names no winner. By gets
    /// the value in one place and 0 in the other, depending on whether the win was by runs.
    /// </summary>
    public static string Margin(Scorecard.Margin margin) => margin.superOver ? "in a super over"
        : margin.winner == null ? "on the table"
        : KnockoutCupWords.By(margin.byRuns ? margin.value : 0, margin.byRuns ? 0 : margin.value) + (margin.dls ? " on DLS" : "");

    /// <summary>What split the club from a neighbour with as many points.</summary>
    public static string? LevelNote(Season season, Team club)
    {
        // The club above is compared before the one below, and only one is told: in the middle of
        // three level clubs the note is about the upper one. The higher club goes first into
        // getTableSplit.
        var order = season.getTeamsSortedByPoints();
        int at = order.IndexOf(club), points = season.getPoints(club);
        if (at < 0) return null;
        if (at > 0 && season.getPoints(order[at - 1]) == points) return LevelWords(points, season.getTableSplit(order[at - 1], club), season.getNRR(club));
        if (at < order.Count - 1 && season.getPoints(order[at + 1]) == points) return LevelWords(points, season.getTableSplit(club, order[at + 1]), season.getNRR(club));
        return null;
    }

    /// <summary>
    /// Each reason after the first also says that net run rate was level. The rate always carries
    /// its sign and a point as decimal mark: 0.35 reads "+0.35", -0.2 reads "−0.20", and zero has
    /// no sign.
    /// </summary>
    public static string LevelWords(int points, Season.TableSplit split, float ours) => $"Level on {utils.countOf(points, "pt")}" + split switch
    {
        Season.TableSplit.NetRunRate => $", split by net run rate (ours {ours.ToString("+0.00;−0.00;0.00", CultureInfo.InvariantCulture)})",
        Season.TableSplit.HeadToHead => " and net run rate, split by head-to-head",
        Season.TableSplit.Wins => " and net run rate, split by matches won",
        _ => " and net run rate, split by club name",
    };
}
