namespace Kestova.Career;

/// <summary>A finished match from the user club's side.</summary>
/// <param name="batting">The innings in which the club batted.</param>
/// <param name="bowling">The innings in which it bowled.</param>
public record ClubMatch(Scorecard scorecard, Team us, Team them, Inning batting, Inning bowling, bool won, bool league, string town)
{
    /// <summary>A tie or no result.</summary>
    public bool tied => scorecard.getResultWinnerOrNullIfTie() == null;

    public string margin
    {
        get
        {
            if (scorecard.wasDecidedBySuperOver()) return "in a super over";
            var margin = scorecard.getMargin();
            return "by " + utils.countOf(margin.value, margin.byRuns ? "run" : "wicket");
        }
    }

    /// <summary>Null for a match that was not finished, was no match of the user's club, or was an exhibition.</summary>
    public static ClubMatch? Of(Scorecard? scorecard)
    {
        if (scorecard is not { teamBattingFirst: { } first, teamBattingSecond: { } second, firstInning: { } one, secondInning: { } two }) return null;
        var type = scorecard.matchDayItem?.matchType;
        if (type?.isPVPExhibitionMatch() == true || !first.isUserTeam() && !second.isUserTeam()) return null;
        var (us, them) = first.isUserTeam() ? (first, second) : (second, first);
        var (batting, bowling) = one.battingTeam == us ? (one, two) : (two, one);
        return new(scorecard, us, them, batting, bowling, scorecard.didUserTeamWin(), type == null || type.isLeagueMatch(), ChallengeTasks.Town(them));
    }

    public static Inning? UserInnings(Scorecard scorecard) =>
        scorecard.teamBattingFirst.isUserTeam() ? scorecard.firstInning : scorecard.secondInning;

    public static Inning? OpponentInnings(Scorecard scorecard) =>
        scorecard.teamBattingFirst.isUserTeam() ? scorecard.secondInning : scorecard.firstInning;
}

/// <summary>The club's last matches, which decide how hard a task is.</summary>
public class Form(Game? game, List<ClubMatch> matches)
{
    private const int MatchesSearched = 100;
    private readonly Dictionary<string, List<int>> values = [];

    /// <summary>Newest first, ten at most.</summary>
    public readonly List<ClubMatch> matches = matches;
    public readonly int wins = matches.Count(match => match.won);
    public int played => matches.Count;

    /// <summary>What the club reached in each of the matches.</summary>
    public List<int> Values(string kind)
    {
        if (!values.TryGetValue(kind, out var list)) values[kind] = list = matches.ConvertAll(match => ChallengeTasks.ValueOf(kind, match));
        return list;
    }

    /// <summary>A player's runs or wickets in the last matches in which he had a go.</summary>
    public List<int> PlayerValues(Player player, bool batting) =>
        [.. ChallengeTasks.ClubMatchesNewestFirst(game).Take(MatchesSearched)
            .Select(match => batting ? RunsOf(match, player) : WicketsOf(match, player))
            .OfType<int>().Take(ChallengeTasks.FORM)];

    private static int? RunsOf(ClubMatch match, Player player) =>
        match.batting.battingEleven.batters.Find(batter => batter.batsman == player) is { } batter && !batter.hasNotBatted() ? batter.runsScored : null;

    private static int? WicketsOf(ClubMatch match, Player player) =>
        match.bowling.bowlingEleven.bowlers.Find(bowler => bowler.player == player) is { } bowler && bowler.getBallsBowled() > 0 ? bowler.getWicketsTaken() : null;
}
