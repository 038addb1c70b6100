using Kestova.Career;

namespace Kestova.Screens;

public sealed partial class MatchEndOverlay
{
    /// <summary>Competition and stage of a match; empty for one of an older season.</summary>
    public static string competitionLine(Scorecard scorecard)
    {
        var fixture = scorecard.matchDayItem;
        var type = fixture.matchType;
        var game = GameManager.currentGame;
        if (type.isTournamentMatch()) return type.isT10Tournament() ? "T10 Tournament" : "Tournament";
        if (type.isLegendsMatch()) return "Legends";
        if (type.isPVPExhibitionMatch()) return "Friendly";
        var cup = game?.knockoutCupManager?.current;
        if (type.isKnockoutCupMatch())
        {
            if (cup == null || !cup.locate(fixture, out int round, out _)) return cup is { championsLeague: true } ? ChampionsLeagueRules.Name : KnockoutCupRules.Name;
            return cup.championsLeague ? ChampionsLeagueWords.Competition(round) : KnockoutCupWords.Competition(round, cup.roundCount);
        }
        if (game == null || GameManager.currentSeason is not { } season || season.calendar?.Contains(fixture) != true) return "";

        string league = !season.isChampionsLeague() ? $"Division {season.division.divisonNumber}"
            : season.isChampionsLeagueGroup() && cup?.userGroup is { } group ? ChampionsLeagueWords.CompetitionGroup(group.name)
            : ChampionsLeagueRules.Name;
        if (type.isLeaguePlayoffMatch()) return $"{league} · {PlayoffQualificationSummary.StageName(PlayoffQualificationSummary.StageOf(season, fixture), false)}";
        var club = fixture.isUserTeamGame() ? game.playerTeam : fixture.homeTeam;
        var games = season.getPlayerCalendar(club).FindAll(item => !item.matchType.isLeaguePlayoffMatch());
        int place = games.IndexOf(fixture) + 1;
        return place < 1 ? league : $"{league} · Match {place} of {games.Count}";
    }

    /// <summary>What the match just played means for the club's place; none for any other match.</summary>
    public static string? tableLine(Scorecard scorecard)
    {
        var type = scorecard.matchDayItem.matchType;
        if (!isJustFinishedMatch(scorecard) || GameManager.currentGame is not { playerTeam: { } user } game) return null;
        if (type.isKnockoutCupMatch()) return cupLine(scorecard, user);
        if (!type.isLeagueMatch() || type.isLeaguePlayoffMatch() || !scorecard.isTeamPlaying(user)) return null;
        if (GameManager.currentSeason is not { } season || !season.scorecards.Contains(scorecard)) return null;
        int position = season.getTeamsSortedByPoints().IndexOf(user) + 1;
        if (position < 1) return null;
        string competition = !season.isChampionsLeague() ? $"Division {season.division.divisonNumber}"
            : season.isChampionsLeagueGroup() && game.knockoutCupManager?.current?.userGroup is { } group ? "Group " + group.name
            : "the Champions League";
        return MatchEndSummary.TableLine(scorecard.didUserTeamWin(), scorecard.getWinningTeamOrNullIfTie() == null, CoachNewsFacts.WinsInARow(game, season, user), position, competition);
    }

    private static string? cupLine(Scorecard scorecard, Team user)
    {
        var cup = GameManager.currentGame.knockoutCupManager?.current;
        if (cup == null || !cup.locate(scorecard.matchDayItem, out int round, out int at)) return null;
        var tie = cup.rounds[round].ties[at];
        if (!tie.isPlayed) return null;
        var opponent = tie.opponentOf(user);
        bool won = tie.winner == user;
        return cup.championsLeague
            ? ChampionsLeagueWords.ResultLine(won, round, opponent.name, tie.decidedBySuperOver)
            : KnockoutCupWords.ResultLine(won, tie.tied, round, cup.roundCount, opponent.name, cup.divisionOf(user) != cup.divisionOf(opponent), tie.decidedBySuperOver);
    }
}
