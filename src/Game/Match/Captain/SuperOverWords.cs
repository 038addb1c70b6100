/*
 * Puts super overs into words for popups and status lines. Short pieces such as Name, Short and
 * Score are joined into the longer sentences, and Meaning chooses between Cup, PlayOff and the
 * plain league wording by the type of match. It keeps no state, but Score, Meaning and PlayOff
 * depend on more than the innings: the current game decides the order of runs and wickets, and the
 * cup or season decides what a win brings.
 */
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What is said about super overs, wherever one is shown.</summary>
public static class SuperOverWords
{
    /// <summary>
    /// The first one carries no number: 1 gives "Super over", 3 gives "Super over 3".
    /// </summary>
    public static string Name(int number) => number < 2 ? "Super over" : $"Super over {number}";

    public static string Short(Team team) => team.isUserTeam() ? "You" : team.name;

    public static string Need(Team chasing, int target) => $"{Short(chasing)} need {target} to win";

    /// <summary>
    /// Comparing with true also covers a missing game, which then gets runs first. 12 runs for 1
    /// wicket reads "12 / 1", or "1 / 12" when reversed.
    /// </summary>
    public static string Score(int runs, int wickets) =>
        GameManager.currentGame?.simulationSettings.runsWicketsReversed == true ? $"{wickets} / {runs}" : $"{runs} / {wickets}";

    public static string Score(Inning innings) => Score(innings.runsScored, innings.wickets);

    public static string HeaderLine(int number, int ballsLeft, bool over) =>
        over || ballsLeft < 1 ? Name(number) : $"{Name(number)} · {utils.countOf(ballsLeft, "ball")} left";

    /// <summary>How the running super over stands; none when there is nothing to say.</summary>
    public static string? InfoLine(Scorecard? scorecard)
    {
        if (scorecard == null || scorecard.superOvers.Count < 2 || scorecard.SCORECARD_STATE == Scorecard.State.MATCH_ENDED) return null;
        // Two innings make one super over, so four in the list mean number 2.
        int number = scorecard.superOvers.Count / 2;
        Inning first = scorecard.superOvers[^2], chase = scorecard.superOvers[^1];
        // The order matters: while the first innings runs there is no target yet, and once the
        // chase has ended nothing is needed any more. Only between the two is a need worked out.
        if (!first.isEndOfInning()) return HeaderLine(number, first.getBallsLeft(), false);
        if (chase.isEndOfInning()) return Name(number);
        // One more than the difference wins: 12 against 9 leaves 4 to get. A chase already past
        // the score would go below zero, so it stops at 0.
        int need = Math.Max(0, first.runsScored - chase.runsScored + 1);
        return $"{Name(number)} · {Short(chase.battingTeam)} need {need} off {utils.countOf(chase.getBallsLeft(), "ball")}";
    }

    public static string Opens(int number, string striker, string partner) => $"{Name(number)}! {striker} and {partner} to bat.";

    public static string PicksLine(bool userBatsFirst) => $"You {(userBatsFirst ? "bat" : "bowl")} first · 3 batters, 2 wickets";

    public static string Margin(Inning first, Inning chase, Team winner)
    {
        string won = winner.isUserTeam() ? "Won" : winner.name + " won";
        // The side batting first wins by runs, 12 against 9 being 3 runs. The chasing side wins by
        // the balls it did not use.
        if (winner == first.battingTeam) return $"{won} by {utils.countOf(first.runsScored - chase.runsScored, "run")}";
        int left = chase.getBallsLeft();
        return left > 0 ? $"{won} with {utils.countOf(left, "ball")} to spare" : $"{won} off the last ball";
    }

    /// <summary>Who may not play in the next super over, because of an earlier one.</summary>
    public static string SitOut(Scorecard scorecard, Team user)
    {
        // A player who was both out and a bowler earlier is named once. The match is by object, so
        // two players with the same name both stay in the list.
        List<string> names = [.. SuperOverRules.OutEarlier(scorecard, user).Union<Player>(SuperOverRules.BowledEarlier(scorecard, user), ReferenceEqualityComparer.Instance)
            .Select(player => player.getShortName())];
        return names.Count switch
        {
            0 => "Everyone can go again",
            1 => names[0] + " sits it out",
            _ => string.Join(", ", names) + " sit it out",
        };
    }

    /// <summary>What the super over decided.</summary>
    public static string Meaning(Scorecard scorecard, bool won)
    {
        var fixture = scorecard.matchDayItem;
        var game = GameManager.currentGame;
        string opponent = (scorecard.teamBattingFirst.isUserTeam() ? scorecard.teamBattingSecond : scorecard.teamBattingFirst).name;
        // The first match decides. A play-off without a running game or season is not handled by
        // PlayOff but falls through to the checks below.
        if (fixture.matchType.isKnockoutCupMatch()) return Cup(game?.knockoutCupManager?.current, fixture, won);
        if (fixture.matchType.isLeaguePlayoffMatch() && game != null && GameManager.currentSeason is { } season) return PlayOff(season, fixture, opponent, won);
        if (fixture.matchType.isLeagueMatch()) return won ? "3 points" : "No points";
        return won ? "You win!" : opponent + " win";
    }

    private static string Cup(KnockoutCup? cup, MatchDayCalendarItem fixture, bool won)
    {
        // Without the cup, or when the fixture is not found in it, the round is unknown, so the
        // words name none.
        if (cup == null || !cup.locate(fixture, out int round, out _)) return won ? "Through!" : "Out of the cup";
        if (cup.championsLeague) return ChampionsLeagueWords.SuperOverLine(won, round);
        // Rounds count from 0: in a cup of 4, round 3 is the last and wins it, while a win in
        // round 1 names round 2.
        return !won ? "Out of the cup"
            : round >= cup.roundCount - 1 ? "Cup winners!"
            : "Through to " + KnockoutCupRules.RoundInWords(round + 1, cup.roundCount);
    }

    private static string PlayOff(Season season, MatchDayCalendarItem fixture, string opponent, bool won)
    {
        string champions = won ? "Champions!" : opponent + " are champions", final = won ? "Into the final!" : opponent + " go to the final";
        // A stage not listed here leaves the switch, and the season's type and division decide
        // below.
        switch (PlayoffQualificationSummary.StageOf(season, fixture))
        {
            case PlayoffQualificationSummary.Stage.Qualifier1: return won ? "Into the final!" : "Qualifier 2 next";
            case PlayoffQualificationSummary.Stage.Eliminator: return won ? "Into Qualifier 2!" : "Out of the play-off";
            case PlayoffQualificationSummary.Stage.Qualifier2: return final;
            case PlayoffQualificationSummary.Stage.DivisionFinal: return champions;
        }
        if (season.isChampionsLeague()) return fixture.matchNumber == season.numGames + 2 ? champions : final;
        // Division 1 has none above it, so its winner is champion. In Division 3 the winner goes
        // up to Division 2.
        int division = season.division.divisonNumber;
        return division < 2 ? champions : won ? $"Up to Division {division - 1}!" : $"{opponent} go up to Division {division - 1}";
    }
}
