namespace Kestova.Career;

/// <summary>The pitch of a match cut into stretches that behave alike, and what it means for the toss.</summary>
public static class PitchReport
{
    /// <summary>A stretch of an innings with one pitch state, or without play.</summary>
    public sealed class Piece
    {
        /// <summary>None when it rains and nobody plays.</summary>
        public PitchPhase.Kind kind;
        /// <summary>0 the first, 1 the chase.</summary>
        public int innings;
        /// <summary>Overs of the innings.</summary>
        public double from, to;
        public string name = "";
        /// <summary>What the pitch gives, such as "Spin +3".</summary>
        public string says = "";
        /// <summary>Too short for a label of its own.</summary>
        public bool sliver;
        /// <summary>It begins where the rain falls.</summary>
        public bool afterRain;
        /// <summary>The minute of the day of that rain; 0 otherwise.</summary>
        public int rainAt;
        /// <summary>The minute of the day at which it begins.</summary>
        public int at;
        public RainRules.Sky sky;
    }

    /// <summary>How a club would bowl: among its five best bowlers.</summary>
    public readonly record struct Attack(int seam, int spin);

    /// <summary>Overs.</summary>
    public const int Sliver = 5;
    public const double SeamWeight = 1.5;
    /// <summary>The least lean of the pitch, in a 20-over match, that decides the toss.</summary>
    public const int Margin = 25;
    public const string FirstInnings = "1st innings", SecondInnings = "2nd innings";

    /// <param name="newBall">The chase's new ball gets a piece of its own.</param>
    public static List<Piece> Strip(string? pitchType, MatchTime.Time time, int format, bool sunny, RainPlan? plan, bool newBall)
    {
        int start = MatchTime.StartOf(time), rainInnings = -1;
        bool cloudy = !sunny, washed = false;
        double[] end = [format, format], wet = [-1, -1];
        if (plan != null)
        {
            bool inChase = plan.when == RainPlan.When.Second;
            rainInnings = inChase ? 1 : 0;
            washed = RainWords.EndsPlay(plan, format);
            if (washed)
            {
                end[rainInnings] = plan.over;
                if (!inChase) end[1] = 0;
            }
            else
            {
                int left = format - plan.lost, kept = Math.Max(plan.over, left);
                end[rainInnings] = kept;
                if (!inChase) end[1] = left;
                if (!inChase && plan.over >= kept) wet[1] = 0;
                else wet[rainInnings] = plan.over;
            }
        }

        var pieces = new List<Piece>();
        for (int i = 0; i < 2; i++)
        {
            AddPlay(i);
            if (washed && i >= rainInnings && end[i] < format)
                pieces.Add(new() { innings = i, from = end[i], to = format, name = "Rain", afterRain = i == rainInnings });
        }
        for (int i = 0; i < pieces.Count; i++) Time(pieces[i], i + 1 < pieces.Count ? pieces[i + 1] : null);
        return pieces;

        void AddPlay(int i)
        {
            int newBallOvers = PitchPhase.NewBallOvers(format);
            bool showNew = i == 1 && newBall && !(wet[1] >= 0 && wet[1] < newBallOvers);
            int turns = i == 0 ? PitchPhase.SeamingBalls(format, cloudy)
                : PitchPhase.Evening(time) ? PitchPhase.LateBalls(format)
                : PitchPhase.GripsFrom(PitchPhase.SurfaceOf(pitchType), format) * 6;

            var cuts = new SortedSet<double> { 0 };
            if (showNew) Cut(newBallOvers);
            Cut(turns / 6.0);
            Cut(wet[i]);
            if (wet[i] >= 0) Cut(wet[i] + PitchPhase.DryBalls / 6);
            Cut(end[i]);

            bool any = false;
            foreach (var (x, y) in cuts.Zip(cuts.Skip(1)))
            {
                bool rained = wet[i] >= 0 && wet[i] <= x;
                int rainBall = Round(wet[i] * 6), first = Round(x * 6);
                if (!rained && i == 1 && !showNew) first = Math.Max(first, newBallOvers * 6);
                var best = State(first);
                for (int over = (first + 5) / 6; over < y; over++)
                {
                    var state = State(over * 6);
                    if (Math.Abs(state.own) > Math.Abs(best.own)) best = state;
                }
                bool afterRain = rained && x == wet[i];
                string says = Says(best);
                if (!afterRain && any && pieces[^1].kind == best.kind && pieces[^1].says == says) pieces[^1].to = y;
                else
                    pieces.Add(new()
                    {
                        kind = best.kind, innings = i, from = x, to = y, name = PitchWords.Name(best.kind), says = says, afterRain = afterRain,
                    });
                any = true;

                PitchPhase.Now State(int ball) => PitchPhase.At(pitchType, time, format, i, ball, rained, cloudy, ball - rainBall);
            }

            void Cut(double over)
            {
                if (over > 0 && over <= end[i]) cuts.Add(over);
            }
        }

        void Time(Piece piece, Piece? next)
        {
            bool chase = piece.innings == 1;
            bool beforeRain = next != null && next.innings == piece.innings && next.afterRain;
            piece.sliver = chase && piece.kind == PitchPhase.Kind.Seaming || beforeRain && piece.to - piece.from < Sliver;
            // After the rain the clock runs later by the overs it took.
            int shift = plan != null && !washed && piece.innings == rainInnings && wet[piece.innings] >= 0 && piece.from >= wet[piece.innings]
                ? plan.lost : 0;
            piece.at = Minute(piece.from);
            int until = Minute(piece.to);
            if (piece.afterRain && plan != null) piece.rainAt = Round(MatchClock.RainAt(plan, format, start));
            piece.sky = piece.afterRain || piece.kind == PitchPhase.Kind.None ? RainRules.Sky.Rain
                : beforeRain ? RainRules.Sky.Cloud
                : until >= MatchTime.Sunset
                    ? piece.at < MatchTime.Sunset ? RainRules.Sky.Sunset : sunny ? RainRules.Sky.Moon : RainRules.Sky.MoonAndCloud
                : sunny ? RainRules.Sky.Sunny : RainRules.Sky.SunAndCloud;

            int Minute(double over) => Round(MatchClock.Now(chase, Round((over + shift) * 6), format, start));
        }
    }

    public static string Says(PitchPhase.Now now) =>
        now.wet ? "Spin " + PitchWords.Signed(now.own)
        : now.own < 1 ? ""
        : (now.kind == PitchPhase.Kind.Seaming ? "Seam " : "Spin ") + PitchWords.Signed(now.own);

    public static int ChaseStart(MatchTime.Time time, int format) => Round(MatchClock.Now(true, 0, format, MatchTime.StartOf(time)));

    public static Attack AttackOf(Team? club, string? pitchType)
    {
        if (club == null) return default;
        var best = club.getStartingEleven(pitchType)
            .Where(BowlingLineup.isEligibleBowler)
            .OrderByDescending(player => player.getBowlingOVR())
            .Take(5)
            .ToList();
        return new(best.Count(player => PitchPick.Is(player, BowlingStyle.SEAM)), best.Count(player => PitchPick.Is(player, BowlingStyle.SPIN)));
    }

    /// <summary>How much the pitch favours batting first; below 0 it favours bowling first.</summary>
    public static float Lean(string? pitchType, MatchTime.Time time, int format, Attack us, Attack them, bool cloudy)
    {
        int spinGain = 0, seamLoss = 0;
        for (int over = 0; over < format; over++)
        {
            var first = PitchPhase.At(pitchType, time, format, 0, over * 6, false, cloudy, 0);
            var chase = PitchPhase.At(pitchType, time, format, 1, over * 6, false, cloudy, 0);
            spinGain += chase.spin - first.spin;
            seamLoss += first.seam - chase.seam;
        }
        return spinGain / 5f * (us.spin + them.spin) - seamLoss * (float)SeamWeight / 5f * (us.seam + them.seam);
    }

    /// <summary>1 bat first, -1 bowl first, 0 no matter.</summary>
    public static int Call(float lean, int format) => Math.Abs(lean) < format * Margin / 20f ? 0 : lean > 0 ? 1 : -1;

    private static int Round(double value) => (int)MathF.Round((float)value);
}
