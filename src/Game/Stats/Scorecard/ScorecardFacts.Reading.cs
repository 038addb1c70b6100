using System.Globalization;
using Kestova.Career;

namespace Kestova.Screens;

public sealed partial class ScorecardFacts
{
    private const int BestBatterFrom = 20, BestBowlerFrom = 2;

    /// <summary>One innings, ball by ball and man by man.</summary>
    public sealed class Innings
    {
        public required Inning inning { get; init; }
        public required Team batting { get; init; }
        public required Team bowling { get; init; }

        /// <summary>In play, and not over yet.</summary>
        public bool live, superOver, allOut;
        public int runs, wickets;

        /// <summary>Legal balls.</summary>
        public int legal;
        public int extras;

        /// <summary>The overs it may have.</summary>
        public int slots;
        public int ballsLeft;

        /// <summary>For a chase; what is still needed only while it is live.</summary>
        public int? target, need;
        public string score = "", overs = "", extrasWords = "";

        /// <summary>Overs with at least one ball.</summary>
        public readonly List<OverFact> overList = [];
        public readonly List<BatterRow> batters = [];
        public readonly List<Player> yetToBat = [];
        public readonly List<BowlerRow> bowlers = [];
        public readonly List<Fall> falls = [];
        public readonly List<Stand> stands = [];

        public int OpeningOver => overList.FindIndex(over => over.current) is >= 0 and var current ? current : Biggest;

        public int Biggest
        {
            get
            {
                int biggest = 0;
                for (int i = 1; i < overList.Count; i++)
                    if (overList[i].runs > overList[biggest].runs) biggest = i;
                return biggest;
            }
        }

        public string OverTitle(int index) => superOver
            ? "The super over"
            : $"Over {overList[index].number}{(overList[index].current ? " · now" : index == Biggest ? " · the biggest" : "")}";

        public string StillToBatTitle => live ? "Still to bat" : "Did not bat";
    }

    private void Read(Inning inning, List<Innings> into, Inning? current, int? target) =>
        into.Add(ReadInnings(inning, ReferenceEquals(inning, current) && !ended && !inning.isEndOfInning(), target));

    public static Innings ReadInnings(Inning inning, bool live, int? target)
    {
        Innings facts = new()
        {
            inning = inning, batting = inning.battingTeam, bowling = inning.bowlingTeam, live = live, superOver = inning.isSuperOver,
            runs = inning.runsScored, wickets = inning.wickets, allOut = inning.wickets >= inning.getMaxWickets(),
            slots = inning.getNumOversInMatch(), ballsLeft = inning.getBallsLeft(), score = inning.getScoreForDisplay(), target = target,
            need = live && target is { } aim ? Math.Max(0, aim - inning.runsScored) : null,
        };
        ReadOvers(facts);
        Reconcile(facts);
        ReadBatters(facts);
        ReadBowlers(facts);
        if (!facts.superOver) ReadStands(facts);
        return facts;
    }

    private static void ReadOvers(Innings facts)
    {
        Inning inning = facts.inning;
        int runs = 0, wickets = 0;
        int[] extras = new int[4];
        foreach (Over over in inning.overs)
        {
            if (over.balls.Count == 0) continue;
            int runsBefore = runs, wicketsBefore = wickets, legalBefore = facts.legal;
            foreach (Ball ball in over.balls)
            {
                runs += RunsOf(ball);
                if (ball.IsLegal) facts.legal++;
                if (ball.extrasRuns is { } kind) extras[(int)kind]++;
                if (ball.wicket is { } wicket) facts.falls.Add(new(++wickets, runs, facts.legal, wicket.batsman));
            }
            Player? bowler = inning.bowlingEleven.FirstOrDefault(one => one.overs.Contains(over))?.player;
            bool current = facts.live && ReferenceEquals(over, inning.currentOver) && !over.isEndOfOver();
            facts.overList.Add(new(over.overNumber, bowler, [.. over.balls.Select(BallOf)], runs - runsBefore, wickets - wicketsBefore, runs, wickets,
                facts.legal - legalBefore, current));
        }
        facts.overs = OversText(facts.legal);
        facts.extras = extras.Sum();
        facts.extrasWords = string.Join(", ", new[] { (ExtrasRuns.WIDE, "wide"), (ExtrasRuns.NO_BALL, "no ball"), (ExtrasRuns.BYES, "bye"), (ExtrasRuns.LEG_BYES, "leg bye") }
            .Where(kind => extras[(int)kind.Item1] > 0).Select(kind => utils.countOf(extras[(int)kind.Item1], kind.Item2)));
    }

    /// <summary>Old records may differ from the sum of their balls. The recorded score is the true one.</summary>
    private static void Reconcile(Innings facts)
    {
        if (facts.overList is not [.., var last] || (last.total == facts.runs && last.wicketsSoFar == facts.wickets)) return;
        if (last.total >= 1)
            for (int i = 0; i < facts.overList.Count; i++)
                facts.overList[i] = facts.overList[i] with { total = (int)MathF.Round((float)facts.overList[i].total * facts.runs / last.total) };
        facts.overList[^1] = facts.overList[^1] with { total = facts.runs, wicketsSoFar = facts.wickets };
    }

    private static void ReadBatters(Innings facts)
    {
        Inning inning = facts.inning;
        bool neverStarted = inning.neverStarted();
        foreach (Batter batter in inning.battingEleven)
        {
            Player player = batter.batsman;
            if (neverStarted || batter.hasNotBatted())
            {
                if (!facts.allOut && !facts.superOver) facts.yetToBat.Add(player);
                continue;
            }
            bool onStrike = facts.live && batter.isOnStrike();
            (BatterStatus status, string how) = batter.isOut() ? (BatterStatus.Out, batter.wicketTaken?.generateReasonString() ?? "out")
                : facts.live ? (BatterStatus.Batting, onStrike ? "batting · on strike" : "batting")
                : (BatterStatus.NotOut, "not out");
            string name = PlayerMarks.Name(player.name, PlayerMarks.MarkIn(player, facts.batting, inning.battingEleven));
            facts.batters.Add(new(player, name, how, StrikeRate(batter), status, onStrike && status == BatterStatus.Batting,
                batter.runsScored, batter.ballsFaced, batter.fours, batter.sixes));
        }
        if (facts.batters.MaxBy(row => row.runs) is { runs: >= BestBatterFrom } best) best.best = true;
    }

    private static void ReadBowlers(Innings facts)
    {
        Inning inning = facts.inning;
        Player? now = facts.live ? inning.getCurrentBowler()?.player : null;
        foreach (Bowler bowler in inning.bowlingEleven)
        {
            if (bowler.overs.TrueForAll(over => over.balls.Count == 0)) continue;
            Player player = bowler.player;
            string name = PlayerMarks.Name(player.name, PlayerMarks.MarkIn(player, facts.bowling, inning.bowlingEleven.players));
            facts.bowlers.Add(new(player, name, bowler.getOversBowledString(), Economy(bowler),
                bowler.getRunsConceded(), bowler.getWicketsTaken(), bowler.getDotBalls(), player == now));
        }
        var best = facts.bowlers.OrderByDescending(row => row.wickets).ThenBy(row => row.runs).FirstOrDefault();
        if (best is { wickets: >= BestBowlerFrom }) best.best = true;
    }

    private static void ReadStands(Innings facts)
    {
        Inning inning = facts.inning;
        var partnerships = new PartnershipsManager().computeInitialPartnerships(inning.battingEleven, inning.overs, inning.isEndOfInning());
        for (int i = 0; i < partnerships.Count; i++)
        {
            bool last = i == partnerships.Count - 1;
            facts.stands.Add(new(i + 1, partnerships[i].runs, partnerships[i].balls, partnerships[i].bat1.batsman, partnerships[i].bat2.batsman,
                last && !facts.allOut, last && facts.live));
        }
    }

    private static string StrikeRate(Batter batter) =>
        batter.ballsFaced == 0 ? "–" : utils.getNumberWithDecimalPointForDisplay(batter.runsScored * 100.0 / batter.ballsFaced);

    private static string Economy(Bowler bowler) =>
        bowler.getBallsBowled() == 0 ? "–" : utils.getNumberWithDecimalPointForDisplay(bowler.getRunsConceded() * 6f / bowler.getBallsBowled());
}
