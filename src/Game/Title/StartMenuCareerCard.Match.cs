/*
 * Words the match part of a career's card, from a save that may be damaged. Build asks LiveMatch
 * first and turns to NextMatch only if that gave no label, so a default MatchWords means that
 * there is nothing to say. LiveMatch settles the state of play and leaves the wording to
 * LiveWords; NextMatch picks the earlier of the league fixture and the cup tie. Both give a long
 * line and a short one.
 */
using System.Globalization;
using Kestova.Career;

namespace Kestova.Screens;

public sealed partial class StartMenuCareerCard
{
    /// <summary>What the card says of one match; all empty without one.</summary>
    private readonly record struct MatchWords(string? label, string? crest, string? line, string? shortLine, int runs = 0, int balls = 0);

    private static MatchWords LiveMatch(Game saved, Team club)
    {
        try
        {
            if (saved.currentUserMatchController is not { scorecard: { firstInning: not null } card, currentInning: { } innings } match) return default;
            // A review or a ball still to be settled can change the score, so such a match counts
            // as live even if its scorecard says that it has ended.
            bool pending = match.hasPendingReview() || match.unresolvedBall() != null;
            if (card.isEndOfMatch() && !pending) return default;
            if (Opponent(card.teamBattingFirst, card.teamBattingSecond, club) is not { } opponent) return default;
            // The order matters: a pending ball keeps the innings in play, whatever the scorecard
            // says of its end, and a super over that is due goes before the innings break.
            var state = pending || innings.isSuperOver ? innings.isSuperOver ? LiveState.SuperOver : LiveState.Playing
                : card.isSuperOverDue() ? LiveState.SuperOver
                : innings.isEndOfInning() ? LiveState.InningsBreak
                : LiveState.Playing;
            // Null in a first innings, which makes the target 0 below.
            var chase = innings as SecondInning;
            var (line, shortLine) = LiveWords(state, innings.runsScored, innings.wickets, innings.getOversCompleted(), innings.getCurrentOverBallsBowled(),
                chase?.runsToWin ?? 0, saved.simulationSettings?.runsWicketsReversed == true);
            // The runs and balls still needed are given only while the user's own club bats second
            // and play is on; otherwise both stay 0.
            bool ours = state == LiveState.Playing && chase != null && Same(innings.battingTeam, club);
            return new(Live, Crest(opponent), line, shortLine, ours ? chase!.getRunsRemaining() : 0, ours ? innings.getBallsLeft() : 0);
        }
        catch (Exception)
        {
            // Half a match in a damaged save: the card then shows what comes next.
            return default;
        }
    }

    private static bool Same(Team? one, Team other) => one == other || one?.name == other.name;

    /// <summary>The other side; clubs of a match may be copies, which their names tell.</summary>
    private static Team? Opponent(Team? one, Team? other, Team club)
    {
        if (one == null || other == null) return null;
        // Identity is tried for both sides before names, so a copy's name decides only if neither
        // side is the club itself. If the names don't match either, there is no opponent and no
        // live card.
        if (one == club) return other;
        if (other == club) return one;
        return one.name == club.name ? other : other.name == club.name ? one : null;
    }

    /// <summary>The score of a match in progress, in a long and a short form.</summary>
    /// <param name="target">The score that wins; 0 in a first innings.</param>
    public static (string Line, string ShortLine) LiveWords(LiveState state, int runs, int wickets, int overs, int balls, int target, bool reversed)
    {
        if (state == LiveState.SuperOver) return (SuperOver, SuperOver);
        if (state == LiveState.InningsBreak) return (InningsBreak, InningsBreak);
        // Before the first ball a score would say nothing: a chase gives its target, a first
        // innings "About to start".
        if (overs == 0 && balls == 0) return target >= 1 ? ($"Chasing {target}", $"Chasing {target}") : (AboutToStart, AboutToStart);
        string score = reversed ? $"{wickets}/{runs}" : $"{runs}/{wickets}";
        // With 120 runs, 3 wickets, 14 overs, 2 balls and a target of 151 the lines are "120/3
        // after 14.2 overs · chasing 151" and "120/3 · chasing 151". Only exactly one over takes
        // the singular; 1.1 is "overs".
        string after = $"{score} after {overs}{(balls >= 1 ? "." + balls : "")} {(overs == 1 && balls == 0 ? "over" : "overs")}";
        return target >= 1 ? ($"{after} · chasing {target}", $"{score} · chasing {target}") : (after, after);
    }

    private static (MatchWords Words, bool IsCupTie) NextMatch(Season season, Team club, MatchDayCalendarItem? cupTie, bool leagueOver, bool nothingLeft)
    {
        if (nothingLeft) return (new(Done, null, SeasonDone, SeasonDone), false);
        if (season.calendar == null) return default;
        // The club's lowest match number from nextGame on; null if none is left. A finished league
        // isn't searched at all.
        var fixture = leagueOver ? null : season.calendar
            .Where(item => item.matchNumber >= season.nextGame && (item.homeTeam == club || item.awayTeam == club))
            .MinBy(item => item.matchNumber);
        // The cup tie goes first only if it is strictly earlier; on equal times the league fixture
        // stays.
        if (cupTie != null && (fixture == null || cupTie.dateTime < fixture.dateTime)) fixture = cupTie;
        if (fixture == null) return default;
        bool home = fixture.homeTeam == club;
        // An opponent without a name can't be worded, so the card then says nothing of the next
        // match.
        if ((home ? fixture.awayTeam : fixture.homeTeam) is not { name.Length: > 0 } opponent) return default;

        string versus = "v " + opponent.name, line, shortLine;
        // Play-offs and cup ties name the round instead of ground and day, so both lines are the
        // same.
        if (fixture.matchType?.isLeaguePlayoffMatch() == true) line = shortLine = $"{PlayoffRound(season, fixture)} {versus}";
        else if (fixture.matchType?.isKnockoutCupMatch() == true) line = shortLine = $"{(season.division.isChampionsLeague() ? ChampionsRound(fixture) : "Cup")} {versus}";
        else
        {
            shortLine = $"{versus} {(home ? "(H)" : "(A)")}";
            // A home match on a Saturday against Rovers gives "v Rovers (H) · Sat", and without
            // the day for the short line. The invariant culture keeps the day English on every
            // device.
            line = $"{shortLine} · {fixture.dateTime.ToString("ddd", CultureInfo.InvariantCulture)}";
        }
        return (new(Next, Crest(opponent), line, shortLine), fixture == cupTie);
    }

    private static string PlayoffRound(Season season, MatchDayCalendarItem fixture)
    {
        // A stage that can't be worked out costs only its name, not the whole card.
        try { return PlayoffQualificationSummary.StageName(PlayoffQualificationSummary.StageOf(season, fixture), false); }
        catch (Exception) { return "Play-off"; }
    }

    /// <summary>
    /// Tie is asked with the match number less one, so match 1 asks for 0.
    /// </summary>
    private static string ChampionsRound(MatchDayCalendarItem fixture) => NumberWords.Capital(ChampionsLeagueWords.Tie(fixture.matchNumber - 1));
}
