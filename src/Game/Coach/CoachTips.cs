using Kestova.Career;
using Kestova.Engine;
using Kind = Kestova.Screens.SeasonCelebration.Kind;

namespace Kestova.Screens;

/// <summary>What the coach says on a page: up to two lines of the club's news that concern it, then the page's help.</summary>
public static class CoachTips
{
    private const int Most = 2;

    private static readonly string[] SquadTopics =
        ["unfit", "unfits", "unfit-heal", "unfit-sign", "unfits-short", "retiring", "retirings", "injured-season", "injured", "injuries", "unhappy", "unhappies",
         "bench", "benches", "contract", "contracts", "farewell", "farewells", "riser", "risers"];
    private static readonly string[] TableTopics =
        ["finished-in", "finished-down", "finished-out", "down", "bottom", "bottom-level", "drop", "sure", "in", "in-level", "gone", "off", "off-level", "clinch",
         "last-chance", "survive", "safe", "rival-lost", "rival-tied", "rival-won-ahead", "rival-won-behind", "board-risk"];
    private static readonly string[] CalendarTopics =
        ["first", "next", "cup", "knockout", "their-wins", "their-losses", "met-won", "met-lost", "rain", "full-house", "big-crowd"];
    private static readonly string[] StatisticsTopics = ["leader", "leaders", "highest"], AcademyTopics = ["graduate", "graduates", "intake", "intake-room"],
        TrainingTopics = ["coaching", "coachings"], ObjectivesTopics = ["board-met", "board-mets", "board-risk"], LeadersTopics = ["leader", "leaders"];

    public static string Squad(Game? game, string help) => With(News(game, SquadTopics, Most, "Squad"), help);
    public static string Table(Game? game, string help) => With(News(game, TableTopics, Most, "Table"), help);
    public static string Calendar(Game? game, string help) => With(News(game, CalendarTopics, Most, null), help);
    public static string Statistics(Game? game, string help) => With(News(game, StatisticsTopics, Most, null), help);
    public static string Academy(Game? game, string help) => With(News(game, AcademyTopics, Most, "Academy"), help);
    public static string Training(Game? game, string help) => With(News(game, TrainingTopics, Most, "Training"), help);
    public static string Objectives(Game? game, string help) => With(News(game, ObjectivesTopics, Most, "Objectives"), help);

    public static string Finances(Game? game, string help) =>
        game?.bank is not { } bank ? help : With(FinancesLine(SeasonMoney.Earned(bank), bank.getNetExpenditureThisSeason()), help);

    public static List<string> FinancesLine(int earned, int spent) =>
        earned <= 0 && spent <= 0 ? [] : [$"This season we've earned {utils.getMoneyForDisplay(earned)} and {utils.getMoneyForDisplay(spent)} has gone out, boss."];

    public static List<string> News(Game? game, string[] topics, int most, string? here)
    {
        if (game?.currentSeason == null || game.playerTeam == null) return [];
        try { return [.. CoachNews.For(CoachNewsFacts.From(game)).Where(line => topics.Contains(line.topic)).Select(line => Here(line.text, line.page, here)).Take(most)]; }
        catch (Exception error)
        {
            Log.Warning("The coach could not read the career for his tip: " + error.Message);
            return [];
        }
    }

    /// <summary>On the page that a line points to, it says "here".</summary>
    public static string Here(string text, string? page, string? here) =>
        string.IsNullOrEmpty(here) || page != here ? text : text.Replace(" in " + page, " here", StringComparison.Ordinal);

    public static string With(List<string> news, string help) => news.Count == 0 ? help : string.Join(' ', news) + "\n\n" + help;

    public static string EndSeason(Game? game, string help)
    {
        if (game?.currentSeason is not { division: not null } season || game.playerTeam is not { } club) return help;
        try
        {
            int played = season.getGamesPlayedBy(club);
            if (played == 0) return help;
            var review = Review(season.getUserTeamLeaguePosition(), CoachNewsFacts.LeagueOf(game, season), season.getGamesWonFor(club), played, season.isChampionsLeagueGroup());
            var finish = SeasonCelebration.Finish.From(game);
            return Opener(finish.kind, finish.cupWon, help) + "\n\n" + string.Join(' ', [review, .. News(game, LeadersTopics, 1, null)]);
        }
        catch (Exception error)
        {
            Log.Warning("The coach could not read the season: " + error.Message);
            return help;
        }
    }

    public static string Review(int place, string league, int won, int played, bool group) =>
        $"We finished {(place == 1 ? "top of " : CalendarWords.Ordinal(place) + " in ")}{league}, with " +
        $"{(won < 1 ? "no wins" : NumberWords.Count(won, "win", "wins"))} from {played} {(group ? "group" : "league")} {(played == 1 ? "match" : "matches")}.";

    public static string Opener(Kind kind, bool cupWon, string help) => kind switch
    {
        Kind.Title => cupWon ? "We're going up, and we've won the Knockout Cup, boss! What a season." : "We're going up, boss! What a season.",
        Kind.Champions => "Champions, boss, and into the Champions League!" + (cupWon ? " The Knockout Cup too." : ""),
        Kind.Qualified => "We're into the Champions League, boss!" + (cupWon ? " And the Knockout Cup is ours." : " What a season."),
        Kind.ClWinners => "We've won the Champions League, boss! What a season.",
        Kind.LostFinal or Kind.LostPlayOff =>
            cupWon ? "We've won the Knockout Cup, boss! And so close in the league." : "So close, boss. We'll go one better next season.",
        Kind.ClLostFinal => "A Champions League final, boss. So close. We'll be back.",
        Kind.ClLostSemi => "A Champions League semi-final, boss. We'll be back.",
        Kind.Relegated =>
            cupWon ? "We're going down, boss, but the Knockout Cup is ours. We'll come back stronger." : "We're going down, boss. We'll come back stronger.",
        _ => cupWon ? "We've won the Knockout Cup, boss! What a season." : help,
    };
}
