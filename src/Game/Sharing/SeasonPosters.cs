/*
 * Turns the finish of a season into pictures to share, each with the same caption. Offered tells
 * whether a finish is worth a poster; Picks then has WordsFor work out the wording once and hands
 * it to every poster. The year and division come from the finish, but the route to the title and
 * the leading players come from the game's current season, so both must belong to the same season.
 */
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Posters of a season in which the club won something. How they are drawn stands in SeasonPosters.Stages.cs.</summary>
public static partial class SeasonPosters
{
    /// <param name="first">The headline but for its last word.</param>
    /// <param name="line">How the title was won.</param>
    /// <param name="says">The caption's sentence.</param>
    /// <param name="trophy">The division whose trophy it is; 0 for the champions league.</param>
    public sealed record Words(string year, string headline, string first, string last, string line, string next, string says, int trophy, bool champions);

    /// <summary>
    /// Without a finish the pattern does not match, so null gives false.
    /// </summary>
    public static bool Offered(SeasonCelebration.Finish? finish) =>
        finish?.kind is SeasonCelebration.Kind.Title or SeasonCelebration.Kind.Champions or SeasonCelebration.Kind.ClWinners;

    public static List<SharePictures.Pick> Picks(Game game, SeasonCelebration.Finish finish)
    {
        var words = WordsFor(game, finish);
        var club = game.playerTeam;
        string caption = ResultShareCard.Caption(words.says);
        List<SharePictures.Pick> picks = [new("season_colour", caption, Colour(words, club)), new("season_stairs", caption, UpTheStairs(words, club, finish))];
        // The poster of two players needs a leader in runs and one in wickets; if either is
        // missing, the list stays at two pictures.
        if (EndSeasonPage.UserLeader(StatisticsLists.Runs, game.currentSeason) is { } batter && EndSeasonPage.UserLeader(StatisticsLists.Wickets, game.currentSeason) is { } bowler)
            picks.Add(new("season_players", caption, TwoWhoWonIt(words, club, batter.player, Total(batter, "run"), bowler.player, Total(bowler, "wicket"))));
        return picks;
    }

    /// <summary>
    /// The statistic arrives as text and has to be a whole number, or the parse throws.
    /// </summary>
    public static string Total(StatItem item, string unit) => utils.countOf(int.Parse(item.value, System.Globalization.CultureInfo.InvariantCulture), unit);

    public static Words WordsFor(Game game, SeasonCelebration.Finish finish)
    {
        bool champions = finish.kind == SeasonCelebration.Kind.ClWinners;
        int trophy = champions ? 0 : finish.kind == SeasonCelebration.Kind.Champions ? 1 : finish.division;
        string headline = champions ? "Champions League Winners!" : $"Division {trophy} Champions";
        // Both headlines contain a space, so the cut always finds one: "Division 2 Champions"
        // becomes "Division 2" and "Champions".
        int blank = headline.LastIndexOf(' ');
        return new($"{finish.year} season", headline, headline[..blank], headline[(blank + 1)..], HowWon(game.currentSeason, finish),
            champions ? $"Back to Division 1 for {finish.year + 1}" : SeasonCelebration.WordsFor(finish).line,
            game.playerTeam.name + (champions ? " won the Champions League" : $" are Division {trophy} champions"), trophy, champions);
    }

    public static string HowWon(Season season, SeasonCelebration.Finish finish)
    {
        const string beat = ": beat ";
        string final = finish.kind == SeasonCelebration.Kind.Title ? "play-off final" : "final";
        // The season's own note goes first, then the finish's opponent, then a fixed phrase.
        // Whatever follows ": beat " is kept to the note's end, so a note ending in ": beat
        // Rovers" gives "Beat Rovers in the final".
        if (EndSeasonPage.FinalNote(season) is { } note && note.IndexOf(beat, StringComparison.Ordinal) is >= 0 and var at) return $"Beat {note[(at + beat.Length)..]} in the {final}";
        return finish.opponent != null ? $"Beat {finish.opponent} in the {final}"
            : finish.kind == SeasonCelebration.Kind.ClWinners ? "Top of the Champions League" : "Top of the table";
    }
}
