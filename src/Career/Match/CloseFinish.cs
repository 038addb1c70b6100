namespace Kestova.Career;

/// <summary>
/// Gives the chases of the user's matches an exciting end. A ball is drawn several times and the outcome
/// kept from which a close finish is likeliest; whichever side bats, and never in other clubs' matches.
/// </summary>
public static class CloseFinish
{
    /// <summary>Rest: no tie so soon after a super over. SteerAndLevel: one is overdue.</summary>
    public enum Hand { None, Steer, SteerAndLevel, Rest }

    /// <summary>Runs needed at the start of the last over that can still be made exciting.</summary>
    public const int MIN_NEED = 4;
    public const int MAX_NEED = 14;

    /// <summary>Outcomes drawn for a ball of the last over, and for a ball before it.</summary>
    public const int DRAWS = 3;
    public const int EARLY_DRAWS = 2;

    // Counted in user matches since the last super over.
    public const int DUE_AFTER = 30;
    public const int NEW_CLUB = 27;
    public const int REST = 2;

    public const int REDRAWS = 20;

    /// <summary>What it is worth to face the last ball with another need than the wanted one.</summary>
    public const float OPEN = 0.4f;
    public const int LAST_BALL_REACH = 7;

    /// <summary>From how many overs out a chase is steered.</summary>
    public const int LAST_OVER = 1;
    public const int BIG_OVERS = 3;

    public const int IN_HAND = 5;
    public const float LAST_EVEN = 8.9f;
    public const int NEAR = 3;
    public const int FAR = 120;

    /// <summary>The usual outcomes of a ball at the death, in per cent. Wickets are weighed elsewhere.</summary>
    public static readonly (int runs, bool legal, int share)[] USUAL =
        [(0, true, 33), (1, true, 37), (2, true, 9), (3, true, 1), (4, true, 13), (6, true, 4), (1, false, 3)];

    // By the overs left: an even need, what a wicket is worth in runs, and how a surplus carries into the last over.
    private static readonly float[] EVEN = [0, 0, 16.0f, 23.2f];
    private static readonly float[] WICKET = [0, 0, 1.2f, 2.0f];
    private static readonly float[] WEIGH = [0, 0, 0.705f, 0.552f];

    private static readonly Dictionary<int, float[,]> courses = [];
    private static readonly Dictionary<int, float[,]> ways = [];

    public static bool IsResting(Game game) => game.matchesSinceSuperOver < REST;

    public static bool IsDue(Game game) => game.matchesSinceSuperOver >= DUE_AFTER;

    public static Hand HandFor(Scorecard? scorecard, Game? game)
    {
        if (game == null || scorecard?.matchDayItem == null || !scorecard.matchDayItem.isUserTeamGame()) return Hand.None;
        return IsResting(game) ? Hand.Rest : IsDue(game) ? Hand.SteerAndLevel : Hand.Steer;
    }

    public static int CountAfter(int count, Scorecard scorecard) => scorecard.superOvers.Count > 0 ? 0 : count + 1;

    /// <summary>A steered outcome for the next ball, or none when the ordinary draw shall decide.</summary>
    public static BallDraw? Ball(Inning inning, Scorecard scorecard, Hand hand, Func<BallDraw> draw, int overs)
    {
        if (hand == Hand.None || inning is not SecondInning chase || chase != scorecard.secondInning || chase.isSuperOver || chase.isEndOfInning()) return null;
        int left = chase.getBallsLeft();
        if (left < 1) return null;
        if (hand == Hand.Rest) return Rested(chase, scorecard, left >= 7 ? early(chase, left, overs, draw) : null, draw);
        if (left >= 7) return early(chase, left, overs, draw);
        if (left > 1) return InTheLastOver(chase, left, draw);
        return hand == Hand.SteerAndLevel ? Level(chase, scorecard) : null;
    }

    private static BallDraw? InTheLastOver(SecondInning chase, int left, Func<BallDraw> draw)
    {
        int mark = Mark(NeedAtOverStart(chase));
        if (mark == 0) return null;
        int need = chase.getRunsRemaining();
        bool lastWicket = IsLastWicket(chase);
        return BestOf(DRAWS, draw, ball => valueOf(ball, mark, left - 1, need, lastWicket));
    }

    private static BallDraw? early(SecondInning chase, int left, int overs, Func<BallDraw> draw)
    {
        int aim = AimOf(chase, overs);
        if (aim == 0) return null;
        int need = chase.getRunsRemaining();
        bool lastWicket = IsLastWicket(chase);
        int wicketRuns = (int)MathF.Round(WICKET[(left + chase.getCurrentOverBallsBowled()) / 6]);
        return BestOf(EARLY_DRAWS, draw, ball => earlyValueOf(ball, aim, left - 6, need, lastWicket, wicketRuns));
    }

    /// <summary>The first outcome stays unless a later one is strictly better.</summary>
    private static BallDraw BestOf(int draws, Func<BallDraw> draw, Func<BallDraw, float> value)
    {
        var best = draw();
        float most = value(best);
        for (int i = 1; i < draws; i++)
        {
            var other = draw();
            float worth = value(other);
            if (worth > most) (best, most) = (other, worth);
        }
        return best;
    }

    private static BallDraw? Level(SecondInning chase, Scorecard scorecard)
    {
        int toTie = scorecard.getTieScore() - chase.runsScored;
        if (!LevelRuns(toTie) || toTie == 6 && !BallResultComputer.hitsSixes(FreeHit.StrikerPlaysAt(chase))) return null;
        return BallDraw.Runs(toTie);
    }

    /// <summary>Whether one ball can plausibly bring exactly these runs.</summary>
    public static bool LevelRuns(int toTie) => toTie is 0 or 1 or 2 or 4 or 6;

    /// <summary>Draws a tie away. Should that not succeed, a plain single or dot ball decides the match.</summary>
    private static BallDraw? Rested(SecondInning chase, Scorecard scorecard, BallDraw? kept, Func<BallDraw> draw)
    {
        if (chase.getBallsLeft() > 1 && chase.getMaxWickets() - chase.wickets >= 2) return kept;
        var candidate = kept ?? draw();
        for (int i = 0; i < REDRAWS && EndsLevel(chase, scorecard, candidate); i++) candidate = draw();
        if (!EndsLevel(chase, scorecard, candidate)) return candidate;
        return BallDraw.Runs(chase.runsScored == scorecard.getTieScore() ? 1 : 0);
    }

    public static bool EndsLevel(SecondInning chase, Scorecard scorecard, BallDraw outcome)
    {
        if (chase.runsScored + outcome.runs != scorecard.getTieScore()) return false;
        return outcome.isLegal && chase.getBallsLeft() == 1 || IsLastWicket(chase) && outcome.runs == 0;
    }

    private static bool IsLastWicket(Inning chase) => chase.wickets + 1 >= chase.getMaxWickets();

    private static Over? OverInPlay(Inning chase) => chase.isEndOfOver() ? null : chase.currentOver;

    private static int RunsIn(Over? over) => over?.balls.Sum(ball => ball.InningsRuns) ?? 0;

    private static int WicketsIn(Over? over) => over?.balls.Count(ball => ball.isWicketTaken()) ?? 0;

    public static int NeedAtOverStart(SecondInning chase) => chase.getRunsRemaining() + RunsIn(OverInPlay(chase));

    public static int InHandAtOverStart(SecondInning chase) => chase.getMaxWickets() - chase.wickets + WicketsIn(OverInPlay(chase));

    /// <summary>The need that the last ball shall be faced with, for the need at the start of its over.</summary>
    public static int Mark(int need) => need switch { >= 4 and <= 7 => 1, >= 8 and <= 10 => 2, 11 or 12 => 3, 13 or 14 => 4, _ => 0 };

    private static float valueOf(BallDraw ball, int mark, int ballsBefore, int need, bool lastWicket) =>
        ball.isWicket && lastWicket ? 0 : OnCourse(mark, ballsBefore - (ball.isLegal ? 1 : 0), need - ball.runs);

    private static float earlyValueOf(BallDraw ball, int aim, int toCome, int need, bool lastWicket, int wicketRuns) =>
        ball.isWicket && lastWicket ? 0
        : OnTheWay(aim, toCome - (ball.isLegal ? 1 : 0), need + (ball.isWicket ? wicketRuns : 0) - ball.runs);

    private static float OnCourse(int mark, int balls, int need)
    {
        if (balls is < 0 or > 5 || need is < 1 or > MAX_NEED) return 0;
        if (!courses.TryGetValue(mark, out var grid)) courses[mark] = grid = courseTo(mark);
        return grid[balls, need];
    }

    private static float OnTheWay(int aim, int balls, int need)
    {
        if (balls is < 0 or > 12 || need is < 1 or > FAR) return 0;
        if (!ways.TryGetValue(aim, out var grid)) ways[aim] = grid = wayTo(aim);
        return grid[balls, need];
    }

    /// <summary>The need at the start of the last over that is aimed at; 0 when the chase is not steered yet.</summary>
    public static int AimOf(SecondInning chase, int overs)
    {
        int balls = chase.getBallsLeft() + chase.getCurrentOverBallsBowled();
        int oversLeft = balls / 6;
        if (balls <= 11 || oversLeft > overs || IsPowerPlay(oversLeft)) return 0;

        int need = NeedAtOverStart(chase), inHand = InHandAtOverStart(chase);
        int aim = Aim(oversLeft, need, inHand);
        // The aim that was set furthest out holds for the rest of the way.
        var bowled = chase.overs;
        for (int i = bowled.Count - (OverInPlay(chase) == null ? 1 : 2); i >= 0 && ++oversLeft <= overs && !IsPowerPlay(oversLeft); i--)
        {
            need += RunsIn(bowled[i]);
            inHand += WicketsIn(bowled[i]);
            int earlier = Aim(oversLeft, need, inHand);
            if (earlier != 0) aim = earlier;
        }
        return aim;

        bool IsPowerPlay(int left) => chase.getNumOversInMatch() - left < chase.getNumPowerPlayOvers();
    }

    public static int Aim(int oversLeft, int need, int inHand)
    {
        if (oversLeft is not (2 or 3) || need < 1 || inHand < 1) return 0;
        float surplus = need - (EVEN[oversLeft] + WICKET[oversLeft] * (inHand - IN_HAND));
        int aim = (int)MathF.Round(surplus * WEIGH[oversLeft] + LAST_EVEN);
        return aim is >= MIN_NEED and <= MAX_NEED ? aim : 0;
    }

    /// <summary>For every ball of the last over and every need: how near the wanted last ball is.</summary>
    public static float[,] courseTo(int mark)
    {
        var grid = new float[6, MAX_NEED + 1];
        for (int need = 1; need <= MAX_NEED; need++) grid[0, need] = need == mark ? 1 : need > LAST_BALL_REACH ? 0 : OPEN;
        return Fill(grid, DRAWS);
    }

    /// <summary>The same for the two overs before it.</summary>
    public static float[,] wayTo(int aim)
    {
        var grid = new float[13, FAR + 1];
        for (int need = 1; need <= FAR; need++) grid[0, need] = Math.Max(0, 1 - (float)Math.Abs(need - aim) / NEAR);
        return Fill(grid, EARLY_DRAWS);
    }

    private static float[,] Fill(float[,] grid, int draws)
    {
        var values = new float[USUAL.Length];
        var shares = new float[USUAL.Length];
        for (int balls = 1; balls < grid.GetLength(0); balls++)
            for (int need = 1; need < grid.GetLength(1); need++)
            {
                for (int i = 0; i < USUAL.Length; i++)
                {
                    var (runs, legal, share) = USUAL[i];
                    values[i] = need - runs < 1 ? 0 : grid[legal ? balls - 1 : balls, need - runs];
                    shares[i] = share / 100f;
                }
                grid[balls, need] = bestOf(values, shares, draws);
            }
        return grid;
    }

    /// <summary>What the best of several independent outcomes is worth on average.</summary>
    public static float bestOf(float[] values, float[] shares, int draws)
    {
        float sum = 0, below = 0;
        foreach (int i in Enumerable.Range(0, values.Length).OrderBy(i => values[i]))
        {
            float upTo = below + shares[i];
            sum += values[i] * ((float)Math.Pow(upTo, draws) - (float)Math.Pow(below, draws));
            below = upTo;
        }
        return sum;
    }
}
