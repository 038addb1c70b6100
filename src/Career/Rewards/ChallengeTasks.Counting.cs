/*
 * Moves a match task on when the user's club has finished a match, and turns its state into the
 * words and pictures the player sees. Record picks a measure by the task's id and hands it to
 * Count or Best, which raise the level and, once the target is reached, store a sentence in
 * doneLine. From then on Words returns that stored sentence, while before that it builds a
 * progress line from the level and the catalogue entry. Title, Meter, Art and ScoreboardDigits
 * only read the challenge, so they can be called at any time.
 */
using System.Globalization;

namespace Kestova.Career;

public static partial class ChallengeTasks
{
    private const string BLANK_SCOREBOARD = "score-board";

    /// <summary>Targets with a picture of their own.</summary>
    private static readonly int[] SCOREBOARDS = [130, 150, 160, 200];
    /// <summary>
    /// The index is the number itself, so the order matters; InWords falls back to digits past the
    /// end, as in "13".
    /// </summary>
    private static readonly string[] WORDS =
        ["Zero", "One", "Two", "Three", "Four", "Five", "Six", "Seven", "Eight", "Nine", "Ten", "Eleven", "Twelve"];

    /// <summary>Counts a finished match of the user towards a task.</summary>
    public static void Record(MatchTaskChallenge challenge, Scorecard scorecard)
    {
        // A complete task returns here, so a later match can't overwrite its doneLine. A locked
        // one counts nothing, and neither does a scorecard for which ClubMatch.Of gives null.
        if (challenge.isComplete() || !challenge.isUnlocked || ClubMatch.Of(scorecard) is not { } match) return;
        var batters = match.batting.battingEleven.batters;
        var bowlers = match.bowling.bowlingEleven.bowlers;
        switch (challenge.task)
        {
            case WIN when match.won:
                Count(challenge, $"Beat {match.town} {match.margin}");
                break;
            case CHASE when match.won && scorecard.teamBattingSecond == match.us:
                Count(challenge, $"Chased {Digits(scorecard.getTarget())} against {match.town}");
                break;
            case AWAY when match.won && match.league && scorecard.matchDayItem?.homeTeam == match.them:
                Count(challenge, $"Won at {match.town} {match.margin}");
                break;
            // WasAbove comes last because it swaps the season's scorecards for a moment; a defeat
            // or a match outside the league never gets that far.
            case ABOVE when match.won && match.league && WasAbove(match):
                Count(challenge, $"Beat {match.them.name} {match.margin}");
                break;
            case FIRST_MATCH:
                // A tie is asked for first, since won alone would call it a defeat. Any result
                // counts for this task.
                Count(challenge, match.tied ? "Tied with " + match.town : $"{(match.won ? "Won" : "Lost")} {match.margin} against {match.town}");
                break;
            case WIN_2 when match.won:
                CountSecondWin(challenge, match);
                break;
            case SCORE_150 or SCORE_160 or SCORE_200:
                Best(challenge, match.batting.runsScored, () => $"{Total(match.batting)} against {match.town}");
                break;
            case SIXES_5 or SIXES_8:
                int sixes = ValueOf("sixes", match);
                Best(challenge, sixes, () => $"{InWords(sixes)} sixes against {match.town}");
                break;
            case DOTS_30:
                int dots = ValueOf("dots", match);
                Best(challenge, dots, () => $"{Digits(dots)} dot balls against {match.town}");
                break;
            case WICKETS_6:
                Best(challenge, match.bowling.wickets, () => $"{Digits(match.bowling.wickets)} wickets against {match.town}");
                break;
            // Measured by wickets like WICKETS_6, so a part of the side still shows as progress;
            // only the closing sentence differs.
            case ALL_OUT:
                Best(challenge, match.bowling.wickets, () => $"{match.town} all out for {Digits(match.bowling.runsScored)}");
                break;
            case NAMED_50:
                // With a named player only his own innings counts, and nothing happens if he isn't
                // among the batters. Without one the top scorer stands in; MaxBy gives null for an
                // empty list.
                var batter = challenge.player is { } named ? batters.Find(entry => entry.batsman == named) : batters.MaxBy(entry => entry.runsScored);
                if (batter != null) Best(challenge, batter.runsScored, () => $"{Digits(batter.runsScored)} off {Digits(batter.ballsFaced)} against {match.town}");
                break;
            case NAMED_3W:
                var bowler = challenge.player is { } one ? bowlers.Find(entry => entry.player == one) : bowlers.MaxBy(entry => entry.getWicketsTaken());
                if (bowler != null) Best(challenge, bowler.getWicketsTaken(), () => $"{Figures(bowler)} against {match.town}");
                break;
            case TAIL_50:
                int at = TailAt(batters);
                // TailAt returns an index from zero, so index 5 is told as number 6.
                if (at >= 0) Best(challenge, batters[at].runsScored, () => $"{batters[at].batsman.name} made {Digits(batters[at].runsScored)} at number {Digits(at + 1)}");
                break;
            case MAIDEN:
                if (bowlers.Find(entry => entry.overs.Exists(IsMaiden)) is { } tight) Best(challenge, 1, () => "A maiden from " + tight.player.name);
                break;
            case HAUL_3 or FIVE_FOR:
                // Between equal hauls the one with fewer runs conceded is told: 3 for 20 goes
                // before 3 for 31.
                var best = bowlers.OrderByDescending(entry => entry.getWicketsTaken()).ThenBy(entry => entry.getRunsConceded()).FirstOrDefault();
                if (best != null) Best(challenge, best.getWicketsTaken(), () => $"{best.player.name} took {Figures(best)}");
                break;
        }
    }

    private static void CountSecondWin(MatchTaskChallenge challenge, ClubMatch match)
    {
        if (challenge.currentLevel == 0)
        {
            challenge.raiseCurrentLevelTo(1);
            // Until the second win doneLine holds only the first town, which CountSecondWin reads
            // back next time. Words doesn't show it, because it returns doneLine only for a
            // complete task.
            challenge.doneLine = match.town;
            return;
        }
        string first = challenge.doneLine;
        Count(challenge, string.IsNullOrEmpty(first) ? $"Beat {match.town} {match.margin}"
            : first == match.town ? $"Beat {match.town} twice"
            : $"Beat {first} and {match.town}");
    }

    public static void Count(MatchTaskChallenge challenge, string doneLine) => Best(challenge, challenge.currentLevel + 1, () => doneLine);

    /// <summary>
    /// Keeps the best value so far: raiseCurrentLevelTo never lowers the level and stops at the
    /// target. With a target of 150 and a level of 120, a score of 90 changes nothing, while 170
    /// sets the level to 150. The sentence is a function so that it is built only on completion,
    /// and it tells the real 170, not the capped level.
    /// </summary>
    public static void Best(MatchTaskChallenge challenge, int value, Func<string> doneLine)
    {
        challenge.raiseCurrentLevelTo(value);
        if (challenge.isComplete()) challenge.doneLine = doneLine();
    }

    /// <summary>
    /// The over must be finished, or one broken off after a few dot balls would pass as a maiden.
    /// </summary>
    private static bool IsMaiden(Over over) => over.isEndOfOver() && over.getBowlerRunsConceded() == 0;

    /// <summary>Whether the opponent stood above the user's club before this match.</summary>
    public static bool WasAbove(ClubMatch match)
    {
        if (GameManager.currentSeason is not { } season) return false;
        // Whoever goes through the matches just now keeps his list whole.
        var all = season.scorecards;
        // Puts a shorter copy in place, holding just the matches before this one, so that this
        // result doesn't count in the table below. For the match at index 11 it holds the first
        // 11. A match that isn't in the list leaves the list as it is.
        if (all.IndexOf(match.scorecard) is >= 0 and var at) season.scorecards = all[..at];
        try
        {
            // Before the club's first match there is no standing to compare. The finally block
            // restores the list on this return too.
            if (season.getGamesPlayedBy(match.us) < 1) return false;
            var table = season.getTeamsSortedByPoints();
            int them = table.IndexOf(match.them);
            // A lower index is a higher place. IndexOf gives -1 for a side missing from the table,
            // which must not pass as first.
            return them >= 0 && them < table.IndexOf(match.us);
        }
        finally
        {
            season.scorecards = all;
        }
    }

    public static string Title(MatchTaskChallenge challenge)
    {
        if (Find(challenge.task) is not { } task) return "";
        string named = challenge.task switch
        {
            NAMED_50 => challenge.player?.name ?? "a batter",
            NAMED_3W => challenge.player?.name ?? "one bowler",
            _ => "",
        };
        // Uses the challenge's own target, not the catalogue's, since targets are set to the
        // club's form. Titles without {0} or {1} ignore those values.
        return string.Format(CultureInfo.InvariantCulture, task.title, named, NumberWords.Of(challenge.targetLevel));
    }

    /// <summary>How far the task is.</summary>
    public static string Words(MatchTaskChallenge challenge, Game? game)
    {
        if (challenge.isComplete()) return challenge.doneLine;
        if (Find(challenge.task) is not { } task) return "";
        if (task.measure == Measure.Fixture)
        {
            bool away = task.id == AWAY;
            // Both lookups return null without a game or a club, so a fixture found here means
            // that game and playerTeam are there for the next line.
            if ((away ? NextAwayFixture(game) : NextFixtureAbove(game)) is not { } next) return task.none;
            return $"{(away ? "Next away" : "Next")}: {Opponent(next, game!.playerTeam)!.name}, {next.dateTime.ToString("ddd", CultureInfo.InvariantCulture)}";
        }
        int count = challenge.currentLevel;
        if (count == 0) return task.none;
        // Only unfinished tasks get here, so WIN_2 can only stand at one win. Runs fall to the
        // last case and show the bare number.
        return challenge.task switch
        {
            WIN_2 => $"Won {Digits(count)} of 2",
            FIVE_FOR or HAUL_3 or NAMED_3W or ALL_OUT or WICKETS_6 => "Best today: " + Plural(count, "wicket", "wickets"),
            SIXES_5 or SIXES_8 => "Best today: " + Plural(count, "six", "sixes"),
            DOTS_30 => "Best today: " + Plural(count, "dot ball", "dot balls"),
            _ => "Best today: " + Digits(count),
        };
    }

    /// <summary>The share of the target reached; -1 when there is nothing to measure.</summary>
    public static float Meter(MatchTaskChallenge challenge) =>
        Find(challenge.task) is { measure: not Measure.Fixture } && challenge.currentLevel > 0 && challenge.currentLevel < challenge.targetLevel
            ? (float)challenge.currentLevel / challenge.targetLevel
            : -1;

    public static string Art(MatchTaskChallenge challenge)
    {
        string art = Find(challenge.task)?.art ?? "win";
        // For scores the catalogue only says that it is a scoreboard; the target picks which one.
        // 150 has its own picture, 170 gets the blank board.
        if (!art.StartsWith("score-", StringComparison.Ordinal)) return art;
        return SCOREBOARDS.Contains(challenge.targetLevel) ? "score-" + Digits(challenge.targetLevel) : BLANK_SCOREBOARD;
    }

    /// <summary>The three digits on the blank scoreboard, "" where it stays dark; null for other pictures.</summary>
    public static string[]? ScoreboardDigits(MatchTaskChallenge challenge)
    {
        if (Art(challenge) != BLANK_SCOREBOARD) return null;
        // Padding to three places keeps the slice below within the string and puts the digits on
        // the right: 95 becomes "", "9", "5". Math.Max keeps a minus sign off the board.
        string digits = Digits(Math.Max(0, challenge.targetLevel)).PadLeft(3);
        return [.. digits[^3..].Select(digit => digit == ' ' ? "" : digit.ToString())];
    }

    /// <summary>The ground of the away task: the next one, or the one where it was done.</summary>
    public static Team? AwaySide(MatchTaskChallenge challenge, Game? game)
    {
        if (challenge.task != AWAY || game?.playerTeam is not { } club) return null;
        // Once done, it is the home side of the latest away win in the current season, or null if
        // that season has none.
        return challenge.isComplete()
            ? game.currentSeason?.scorecards.FindLast(card => card.matchDayItem?.awayTeam == club && card.didUserTeamWin())?.matchDayItem.homeTeam
            : NextAwayFixture(game)?.homeTeam;
    }

    public static string InWords(int n) => n >= 0 && n < WORDS.Length ? WORDS[n] : Digits(n);
    public static string Plural(int n, string one, string many) => $"{Digits(n)} {(n == 1 ? one : many)}";
    public static string Total(Inning innings) =>
        innings.wickets >= Inning.WICKETS ? Digits(innings.runsScored) + " all out" : $"{Digits(innings.runsScored)} for {Digits(innings.wickets)}";
    public static string Figures(Bowler bowler) => $"{Digits(bowler.getWicketsTaken())} for {Digits(bowler.getRunsConceded())}";

    /// <summary>
    /// The invariant culture keeps these texts, and the picture names made from them, the same in
    /// every locale.
    /// </summary>
    private static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);
}
