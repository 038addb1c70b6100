using Kestova.Career;

namespace Kestova.Screens;

public sealed partial class PlayerStatsPage
{
    /// <summary>What a season or a career comes to.</summary>
    public sealed class Tally
    {
        public int matches, motm, innings, notOuts, outs, runs, balls, fours, sixes, fifties, hundreds, bowledIn, ballsBowled, runsConceded, wickets, fourWickets, fiveWickets;
        public int? high;
        public bool highNotOut;

        /// <summary>The best spell.</summary>
        public Match? best;

        public float? Average => Share(runs, outs);
        public float? StrikeRate => Share(runs * 100, balls);
        public float? BowlingAverage => Share(runsConceded, wickets);
        public float? Economy => ballsBowled < 1 ? null : runsConceded / (ballsBowled / 6f);
        public float? BowlingStrikeRate => Share(ballsBowled, wickets);

        private static float? Share(int amount, int of) => of < 1 ? null : (float)amount / of;

        public void Add(Tally other)
        {
            matches += other.matches;
            motm += other.motm;
            innings += other.innings;
            notOuts += other.notOuts;
            outs += other.outs;
            runs += other.runs;
            balls += other.balls;
            fours += other.fours;
            sixes += other.sixes;
            fifties += other.fifties;
            hundreds += other.hundreds;
            bowledIn += other.bowledIn;
            ballsBowled += other.ballsBowled;
            runsConceded += other.runsConceded;
            wickets += other.wickets;
            fourWickets += other.fourWickets;
            fiveWickets += other.fiveWickets;
            if (other.high is { } top) Top(top, other.highNotOut);
            if (other.best is { } spell) Spell(spell);
        }

        /// <summary>Of two equal scores the one not out counts.</summary>
        internal void Top(int runs, bool notOut)
        {
            if (high == null || runs > high) (high, highNotOut) = (runs, notOut);
            else if (runs == high) highNotOut |= notOut;
        }

        /// <summary>More wickets, or as many for fewer runs.</summary>
        internal void Spell(Match spell)
        {
            if (best == null || spell.wickets > best.wickets || (spell.wickets == best.wickets && spell.runsConceded < best.runsConceded)) best = spell;
        }
    }

    public static Tally TallyOf(List<Match> matches)
    {
        Tally tally = new();
        foreach (var match in matches)
        {
            tally.matches++;
            if (match.motm) tally.motm++;
            if (match.batted)
            {
                tally.innings++;
                if (match.notOut) tally.notOuts++; else tally.outs++;
                tally.runs += match.runs;
                tally.balls += match.balls;
                tally.fours += match.fours;
                tally.sixes += match.sixes;
                if (match.runs >= 100) tally.hundreds++;
                else if (match.runs >= 50) tally.fifties++;
                tally.Top(match.runs, match.notOut);
            }
            if (!match.bowled) continue;
            tally.bowledIn++;
            tally.ballsBowled += match.ballsBowled;
            tally.runsConceded += match.runsConceded;
            tally.wickets += match.wickets;
            if (match.wickets >= 4) tally.fourWickets++;
            if (match.wickets >= 5) tally.fiveWickets++;
            tally.Spell(match);
        }
        return tally;
    }

    /// <summary>A season whose scorecards were folded away.</summary>
    public static Tally TallyFrom(PlayerSeasonLine line) => new()
    {
        matches = line.matches, motm = line.motm, innings = line.innings, notOuts = line.notOuts, outs = line.innings - line.notOuts, runs = line.runs, balls = line.balls,
        fours = line.fours, sixes = line.sixes, fifties = line.fifties, hundreds = line.hundreds, bowledIn = line.bowledIn, ballsBowled = line.ballsBowled,
        runsConceded = line.runsConceded, wickets = line.wickets, fourWickets = line.fourWickets, fiveWickets = line.fiveWickets,
        high = line.innings >= 1 ? line.high : null, highNotOut = line.innings >= 1 && line.highNotOut,
        best = line.bowledIn < 1 ? null : new(null, Competition.League, line.bestSpellAgainst!, false, false, 0, 0, 0, 0, line.bestSpellBalls, line.bestConceded, line.bestWickets, false),
    };
}
