/*
 * Reduces one club's scorecards to a SeasonTotals with a line per player and a line per match.
 * SeasonFold.Of makes a tally for one season, passes each readable card to Add and calls Close
 * once at the end. Add settles the result first, then sends the club's batting to AddBatting and
 * its bowling to AddBowling, which share one line per player through LineFor, and finally credits
 * the award and builds the match line. The order of the cards matters: it decides the order of the
 * players, bowlOrder and which of two equal performances is kept.
 */
namespace Kestova.Career;

/// <summary>Adds up one club's season, match by match.</summary>
internal class SeasonTally(Team club)
{
    private readonly SeasonTotals totals = new();
    /// <summary>
    /// Keyed by reference, as SeasonTotals.lineOf searches, so two Player objects never share a
    /// line even if they compare equal.
    /// </summary>
    private readonly Dictionary<Player, PlayerSeasonLine> lines = new(ReferenceEqualityComparer.Instance);
    /// <summary>All lines in the order they were begun; those of the batting elevens are listed first in the totals.</summary>
    private readonly List<PlayerSeasonLine> begun = [];
    /// <summary>
    /// Lines already in totals.players, so that a player in many elevens is listed once.
    /// </summary>
    private readonly HashSet<PlayerSeasonLine> listed = [];
    /// <summary>
    /// Lines already credited with the current match. A player can stand in both the batting and
    /// the bowling eleven, yet has played only once.
    /// </summary>
    private readonly HashSet<PlayerSeasonLine> inThisMatch = [];
    private int nextBowler;

    private PlayerSeasonLine LineFor(Player player)
    {
        if (lines.TryGetValue(player, out PlayerSeasonLine? line)) return line;
        // -1 means that he has not been in a bowling eleven yet; real orders start at 0.
        line = new PlayerSeasonLine { player = player, bowlOrder = -1 };
        lines.Add(player, line);
        begun.Add(line);
        return line;
    }

    /// <summary>
    /// Completes the lines that no batting eleven listed and hands out the bowling orders still
    /// open, continuing the count: if seven players have 0 to 6, the next gets 7. Returns the
    /// tally's own object, not a copy.
    /// </summary>
    public SeasonTotals Close()
    {
        foreach (PlayerSeasonLine line in begun)
        {
            if (listed.Add(line)) totals.players.Add(line);
            if (line.bowlOrder < 0) line.bowlOrder = nextBowler++;
        }
        return totals;
    }

    public void Add(Scorecard card, Inning first, Inning second)
    {
        Scorecard.Margin margin = card.getMargin();
        // No result is asked first, because without a winner such a match would otherwise count as
        // tied.
        int result = margin.noResult ? SeasonFold.NoResult
            : margin.winner == null ? SeasonFold.Tied
            : margin.winner == club ? SeasonFold.Won
            : SeasonFold.Lost;
        // Whether the match counts for the players hangs on the first innings alone. If only the
        // second never started, the club's batsmen still get a match, but no innings.
        bool played = !first.neverStarted();
        inThisMatch.Clear();

        Inning? ours = null, theirs = null;
        foreach (Inning innings in (Inning[])[first, second])
        {
            bool started = !innings.neverStarted();
            if (innings.battingTeam == club)
            {
                ours = innings;
                if (played) AddBatting(innings, started, result);
            }
            else
            {
                theirs = innings;
            }
            // The bowling eleven counts only once its innings has begun; an eleven that never took
            // the field gets its match through the batting side.
            if (innings.bowlingTeam == club && started) AddBowling(innings, played, result);
        }

        // A line may stem from an earlier match, so the award counts only if the player was in the
        // club's batting eleven today.
        if (card.MOTM != null && ours != null && lines.TryGetValue(card.MOTM, out PlayerSeasonLine? best) && Batted(ours, card.MOTM)) best.motm++;
        // A match that never started gets its line too: SeasonFold.Fold compares the number of
        // lines with the number of cards and gives up on the season if they differ.
        if (ours != null && theirs != null) totals.matches.Add(MatchLine(card, ours, theirs, margin, result));
    }

    private void CountMatch(PlayerSeasonLine line, int result)
    {
        if (!inThisMatch.Add(line)) return;
        line.matches++;
        if (result == SeasonFold.Won) line.won++;
    }

    private static bool Batted(Inning innings, Player player) => innings.battingEleven.batters.Exists(batter => ReferenceEquals(batter.batsman, player));

    private void AddBatting(Inning innings, bool started, int result)
    {
        foreach (Batter batter in innings.battingEleven.batters)
        {
            if (batter.batsman == null) continue;
            PlayerSeasonLine line = LineFor(batter.batsman);
            if (listed.Add(line)) totals.players.Add(line);
            CountMatch(line, result);
            if (started) Bat(line, batter, innings.bowlingTeam);
        }
    }

    private static void Bat(PlayerSeasonLine line, Batter batter, Team against)
    {
        int runs = batter.runsScored;
        bool notOut = batter.isBatting();
        line.runs += runs;
        line.balls += batter.ballsFaced;
        line.fours += batter.fours;
        line.sixes += batter.sixes;
        if (batter.isOut())
        {
            line.outs++;
            if (runs == 0) line.ducks++;
            // Every other reason, or none at all, goes to outRunOut, so the four counters always
            // add up to outs.
            switch (batter.wicketTaken?.reason)
            {
                case WicketReason.LBW: line.outLbw++; break;
                case WicketReason.BOWLED: line.outBowled++; break;
                case WicketReason.CAUGHT: line.outCaught++; break;
                default: line.outRunOut++; break;
            }
        }
        if (notOut) line.notOuts++;
        // An innings counts in one of the two only: 100 adds a hundred and no fifty, 99 a fifty.
        if (runs >= 100) line.hundreds++;
        else if (runs >= 50) line.fifties++;
        // Who has not batted gets no innings, and his 0 must not become a high score.
        if (batter.hasNotBatted()) return;

        line.innings++;
        // The first innings sets the mark even with 0. Afterwards an equal score can only add the
        // not out: 45 followed by 45 not out gives 45 not out.
        if (line.innings == 1 || runs > line.high) (line.high, line.highNotOut) = (runs, notOut);
        else if (runs == line.high && notOut) line.highNotOut = true;

        // The best innings, unlike the high score, needs at least one run and prefers fewer balls
        // on equal runs: 60 off 35 replaces 60 off 40, while a second 60 off 40 leaves the earlier
        // one.
        if (runs == 0 || runs < line.bestRuns || (runs == line.bestRuns && batter.ballsFaced >= line.bestBalls)) return;
        line.bestRuns = runs;
        line.bestBalls = batter.ballsFaced;
        line.bestFours = batter.fours;
        line.bestSixes = batter.sixes;
        line.bestAgainst = against;
        line.bestNotOut = notOut;
    }

    private void AddBowling(Inning innings, bool played, int result)
    {
        foreach (Bowler bowler in innings.bowlingEleven.bowlers)
        {
            if (bowler.player == null) continue;
            PlayerSeasonLine line = LineFor(bowler.player);
            // Follows the place in the bowling eleven and is given even to a player who bowls no
            // ball in this innings.
            if (line.bowlOrder < 0) line.bowlOrder = nextBowler++;
            if (played) CountMatch(line, result);
            if (bowler.getBallsBowled() > 0) Bowl(line, bowler, innings.battingTeam);
        }
        // Fielders come after the bowlers, whose loop begins the lines looked up here. The lookup
        // begins none itself, so nobody gets a line for fielding alone.
        foreach (Over over in innings.overs)
            foreach (Ball ball in over.balls ?? [])
            {
                if (ball.wicket?.otherPlayerInvolved is not { } fielder || !lines.TryGetValue(fielder, out PlayerSeasonLine? line)) continue;
                if (ball.wicket.reason == WicketReason.RUN_OUT) line.runOuts++;
                else if (ball.wicket.reason == WicketReason.CAUGHT) line.catches++;
            }
    }

    private static void Bowl(PlayerSeasonLine line, Bowler bowler, Team against)
    {
        int balls = bowler.getBallsBowled(), conceded = bowler.getRunsConceded(), wickets = bowler.getWicketsTaken();
        line.ballsBowled += balls;
        line.runsConceded += conceded;
        line.wickets += wickets;
        line.dots += bowler.getDotBalls();
        foreach (Over over in bowler.overs)
        {
            if (over.balls == null) continue;
            // An over needs six counted balls to be a maiden; a shorter one without runs is none.
            if (over.numBallsBowled() > 5 && over.getBowlerRunsConceded() == 0) line.maidens++;
            foreach (Ball ball in over.balls)
            {
                if (ball.extrasRuns == ExtrasRuns.WIDE) line.wides++;
                else if (ball.extrasRuns == ExtrasRuns.NO_BALL) line.noBalls++;
                // A run out adds to none of these three, so they need not add up to the wickets.
                switch (ball.wicket?.reason)
                {
                    case WicketReason.LBW: line.tookLbw++; break;
                    case WicketReason.BOWLED: line.tookBowled++; break;
                    case WicketReason.CAUGHT: line.tookCaught++; break;
                }
            }
        }

        line.bowledIn++;
        // Five wickets count in both: a spell of 5 raises fourWickets and fiveWickets.
        if (wickets >= 4) line.fourWickets++;
        if (wickets >= 5) line.fiveWickets++;
        // bowledIn is raised before this test, so the first spell always becomes the best, even
        // without a wicket. Later, 3 for 20 replaces 3 for 25, but an equal 3 for 25 does not.
        if (line.bowledIn > 1 && (wickets < line.bestWickets || (wickets == line.bestWickets && conceded >= line.bestConceded))) return;
        line.bestSpellAgainst = against;
        line.bestWickets = wickets;
        line.bestConceded = conceded;
        line.bestSpellBalls = balls;
    }

    private ClubMatchLine MatchLine(Scorecard card, Inning ours, Inning theirs, Scorecard.Margin margin, int result)
    {
        ClubMatchLine line = new()
        {
            opponent = card.opponentOf(club),
            battedFirst = card.teamBattingFirst == club,
            runs = ours.runsScored,
            wickets = ours.wickets,
            balls = LegalBalls(ours),
            theirRuns = theirs.runsScored,
            theirWickets = theirs.wickets,
            theirBalls = LegalBalls(theirs),
            result = result,
            byRuns = margin.byRuns,
            margin = margin.value,
            superOver = margin.superOver,
            dls = margin.dls,
            motmName = NameOf(card.MOTM),
            motm = card.MOTM != null && Batted(ours, card.MOTM) ? card.MOTM : null,
        };
        // Without a fixture the line keeps its defaults: number 0, an empty type, not at home and
        // the date DateTime.UnixEpoch.
        if (card.matchDayItem is { } fixture)
        {
            line.number = fixture.matchNumber;
            line.type = fixture.matchType?.type ?? "";
            line.home = fixture.homeTeam == club;
            line.date = fixture.dateTime;
        }
        if (Top(ours) is { } bat)
            (line.topBat, line.topBatRuns, line.topBatBalls, line.topBatNotOut) = (bat.batsman, bat.runsScored, bat.ballsFaced, bat.isBatting());
        // The club bowled in the opponents' innings, so its best bowler is found in theirs, and
        // the opponents' best bowler in ours.
        if (Best(theirs) is { } bowl)
            (line.topBowl, line.topBowlWickets, line.topBowlRuns) = (bowl.player, bowl.getWicketsTaken(), bowl.getRunsConceded());
        if (Top(theirs) is { } theirBat)
            (line.theirTopBat, line.theirTopBatRuns, line.theirTopBatBalls) = (NameOf(theirBat.batsman), theirBat.runsScored, theirBat.ballsFaced);
        if (Best(ours) is { } theirBowl)
            (line.theirTopBowl, line.theirTopBowlWickets, line.theirTopBowlRuns) = (NameOf(theirBowl.player), theirBowl.getWicketsTaken(), theirBowl.getRunsConceded());
        return line;
    }

    private static int LegalBalls(Inning innings) => innings.overs.Sum(over => over.balls == null ? 0 : over.numBallsBowled());

    private static string NameOf(Player? player) => player?.profile?.playerName ?? "";

    /// <summary>
    /// Most runs, then fewest balls; on a full tie the one earlier in the eleven, since the sort is
    /// stable. Null if nobody batted, which leaves the match line's fields at their defaults.
    /// </summary>
    private static Batter? Top(Inning innings) => innings.battingEleven.batters
        .Where(batter => batter.batsman != null && !batter.hasNotBatted())
        .OrderByDescending(batter => batter.runsScored)
        .ThenBy(batter => batter.ballsFaced)
        .FirstOrDefault();

    /// <summary>The best bowler of the side that bowled in this innings.</summary>
    private static Bowler? Best(Inning innings) => innings.bowlingEleven.bowlers
        .Where(bowler => bowler.player != null && bowler.getBallsBowled() > 0)
        .OrderByDescending(bowler => bowler.getWicketsTaken())
        .ThenBy(bowler => bowler.getRunsConceded())
        .FirstOrDefault();
}
