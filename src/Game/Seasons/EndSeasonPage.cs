/*
 * Gathers what the season's summary shows into one object, so that the view only has to lay it
 * out. From reads the current season, the user's club and the bank, turns the sorted teams into
 * rows, derives the legend from the zones in those rows, and takes the notes and the two leaders
 * from their own methods. The result is a snapshot: later changes in the bank reach it only when
 * somebody writes them into its fields.
 */
using System.Globalization;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What the summary of a finished season shows. Three notes tell how it was decided.</summary>
public sealed partial class EndSeasonPage
{
    public sealed record Row(Team team, int position, int won, int lost, int tied, int noResults, int points, StandingsEnum zone, bool user);

    /// <param name="player">None when nobody scored or took anything.</param>
    public sealed record Leader(string caption, Player? player, string line);

    public string title = "";
    public List<Row> table = [];
    /// <summary>
    /// Whether any row has a tie or a match without result. The table gives these a column only
    /// then.
    /// </summary>
    public bool ties, noResults;
    public List<StandingsEnum> legend = [];
    /// <summary>
    /// Runs parallel to legend: the word at an index belongs to the zone at the same index.
    /// </summary>
    public List<string> legendWords = [];
    /// <summary>
    /// Null where there is nothing to tell; the view leaves that note out.
    /// </summary>
    public string? finalNote, playOffNote, levelNote;
    /// <summary>
    /// Spending is kept as a positive amount and gets its minus sign when it is drawn.
    /// </summary>
    public int income, spending, cash;
    public Leader batting = null!, bowling = null!;

    public static EndSeasonPage From(Game game)
    {
        Season season = game.currentSeason;
        Team club = game.playerTeam;
        var order = season.getTeamsSortedByPoints();
        // The place shown counts from 1, while ZoneFor gets the index from 0: the top club has
        // position 1 and index 0.
        List<Row> rows = [.. order.Select((team, i) => new Row(team, i + 1, season.getGamesWonFor(team), season.getGamesLostFor(team), season.getGamesTiedFor(team),
            season.getGamesNoResultFor(team), season.getPoints(team), StandingsScene.ZoneFor(season, team, i, order.Count), team == club))];
        var legend = StandingsScene.LegendOrder(rows.Select(row => row.zone));
        // Only a champions league group season has a group to name. If its cup or group isn't
        // found, the title falls back to the division's.
        var group = season.isChampionsLeagueGroup() ? game.knockoutCupManager.cupOf(season)?.userGroup : null;
        return new()
        {
            title = group != null ? "Group " + group.name : season.division.printableDivsionTitle,
            table = rows, ties = rows.Exists(row => row.tied > 0), noResults = rows.Exists(row => row.noResults > 0),
            legend = legend, legendWords = legend.ConvertAll(zone => StandingsScene.LabelFor(season, zone)),
            finalNote = FinalNote(season), playOffNote = PlayOffNote(season, club, false), levelNote = LevelNote(season, club),
            income = game.bank.getNetIncomeThisSeason(), spending = game.bank.getNetExpenditureThisSeason(), cash = game.bank.balance,
            batting = LeaderOf(StatisticsLists.Runs, season, "Most runs", "run", "No runs scored"),
            bowling = LeaderOf(StatisticsLists.Wickets, season, "Most wickets", "wicket", "No wickets taken"),
        };
    }

    /// <summary>
    /// The figure comes back from the leader as text and is parsed with the invariant culture, so
    /// the device's language has no say in it. Without a leader the player is null and the line is
    /// the text for none.
    /// </summary>
    public static Leader LeaderOf(StatisticsLists.Stat stat, Season season, string caption, string unit, string none) => UserLeader(stat, season) is { } leader
        ? new(caption, leader.player, utils.countOf(int.Parse(leader.value, CultureInfo.InvariantCulture), unit))
        : new(caption, null, none);

    /// <summary>The first of the club's list who is still with it.</summary>
    public static StatItem? UserLeader(StatisticsLists.Stat stat, Season? season) =>
        season != null && GameManager.currentGame?.playerTeam is { } club
        && StatisticsLists.Of([season], club).RowsOf(stat, true).Find(row => row.player.isUserTeamPlayer()) is { } row
            ? new(row.player, (int)row.key) : null;
}
