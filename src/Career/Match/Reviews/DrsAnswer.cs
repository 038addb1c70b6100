namespace Kestova.Career;

/// <summary>
/// Everything about one leg-before review: what ball tracking shows, the verdict, what the reviewing
/// player says before it and what the replays say after it. Made anew whenever a page asks, always
/// the same for the same ball.
/// </summary>
public sealed partial class DrsAnswer
{
    /// <summary>What tracking shows.</summary>
    public enum Answer { Plumb, Clipping, ImpactClose, OutsideLeg, OutsideLine, Over, DownLeg, PastOff }

    public enum Call { Out, UmpiresCall, NotOut }

    /// <summary>For the side that reviews.</summary>
    public enum Result { Overturned, Kept, Lost }

    /// <summary>The reviewing player's advice; he may agree with the umpire.</summary>
    public enum Word { Sure, Unsure, Agrees }

    /// <summary>What a sure keeper claims.</summary>
    public enum Sure { Plumb, Hitting, InFront }

    public enum Tone { Won, Lost, Gold }

    /// <summary>What an answer asks of the tracked ball.</summary>
    /// <param name="miss">'o' over the top, 'l' down leg, 'f' past off.</param>
    public readonly record struct Wants(bool pitchesOutsideLeg, Impact impact, Wickets wickets, char? miss);

    /// <summary>A bowler's style as it bears on a review.</summary>
    /// <param name="pace">"quick", "medium" or "spin".</param>
    /// <param name="turns">"in" or "away", for a spinner.</param>
    /// <param name="angle">"angled-in" or "across", for a seamer.</param>
    /// <param name="left">He bowls with the left arm.</param>
    /// <param name="across">A seamer whose arm is the other side from the batter's hand.</param>
    /// <param name="turn">+1 or -1 for a spinner, 0 for a seamer.</param>
    /// <param name="hand">+1 for a right-handed batter, -1 for a left-handed one.</param>
    public sealed record Style(string type, string pace, string? turns, string? angle, bool left, bool spin, bool across, int turn, int hand);

    /// <summary>Answers forced by hand while developing.</summary>
    public readonly record struct Pin(Answer? answer, Word? word, Answer? claim);

    public static readonly Answer[] NotOutReasons = [Answer.OutsideLeg, Answer.OutsideLine, Answer.Over, Answer.DownLeg, Answer.PastOff];

    // By answer.
    public static readonly double[] BattingOdds = [60, 11, 4, 6, 5, 6, 5, 3];
    public static readonly double[] FieldingOdds = [25, 14, 6, 12, 10, 13, 10, 10];

    // Weights of sure, unsure and agrees: when the review succeeds, at umpire's call, when it fails.
    public static readonly double[][] BattingWords = [[60, 30, 10], [25, 55, 20], [15, 35, 50]];
    public static readonly double[][] FieldingWords = [[60, 30, 10], [30, 50, 20], [15, 35, 50]];

    // Per cent of reviews that overturn the umpire, moved by the rating edge, and that are kept.
    public const double Overturned = 25, PerPoint = 0.2, Min = 12, Max = 40, KeptBatting = 15, KeptFielding = 20;

    /// <summary>Factors on the odds of an answer, by what is known of the bowler.</summary>
    public static readonly Dictionary<string, (Answer answer, double factor)[]> StyleMix = new()
    {
        ["quick"] = [(Answer.Over, 2.2), (Answer.Clipping, 1.2)],
        ["medium"] = [(Answer.Over, 1.3)],
        ["angled-in"] = [(Answer.OutsideLeg, 0.3), (Answer.PastOff, 0)],
        ["across"] = [(Answer.OutsideLeg, 1.8), (Answer.PastOff, 1.3), (Answer.DownLeg, 0), (Answer.OutsideLine, 0), (Answer.ImpactClose, 0.4)],
        ["in"] =
        [
            (Answer.DownLeg, 2.2), (Answer.OutsideLine, 1.8), (Answer.ImpactClose, 1.2), (Answer.PastOff, 0), (Answer.OutsideLeg, 0),
            (Answer.Over, 0.35),
        ],
        ["away"] =
        [
            (Answer.PastOff, 2.4), (Answer.OutsideLeg, 1.6), (Answer.DownLeg, 0), (Answer.OutsideLine, 0), (Answer.ImpactClose, 0),
            (Answer.Over, 0.35),
        ],
    };

    public static Pin? Pinned { get; set => field = GameManager.ForDevelopers ? value : null; }

    public Answer answer;
    public Call call;
    public Result result;
    /// <summary>The fielding side reviews.</summary>
    public bool fielding;
    public Word word;
    /// <summary>The reason for "not out" that the reviewing player names.</summary>
    public Answer claim;
    public string line = "";
    public string replay = "";
    public double edge;
    /// <summary>Per cent: overturned, kept, lost. They add up to 100.</summary>
    public int[] odds = [];
    public Path? path;
    public Style? bowler;

    public string VerdictTitle => call switch
    {
        Call.Out => "Out!",
        Call.UmpiresCall => "Umpire's call",
        _ => "Not out!",
    };

    public Tone VerdictTone => call == Call.UmpiresCall ? Tone.Gold : result == Result.Overturned ? Tone.Won : Tone.Lost;

    public string VerdictLine => result switch
    {
        Result.Overturned => "Overturned · review kept",
        Result.Kept => fielding ? "Still not out · review kept" : "Still out · review kept",
        _ => "Review lost",
    };

    /// <param name="picture">A tracked path is wanted too: the costly part.</param>
    public static DrsAnswer For(
        string key, bool fielding, double edge, Answer? forcedAnswer = null, Word? forcedWord = null, Answer? forcedClaim = null,
        Style? bowler = null, bool picture = false)
    {
        // Each draw has its place: what is forced is drawn all the same, or everything after it would change.
        var random = new Random(Hash(key));
        var rolled = CallFor((Result)Weighted(random, Shares(fielding, edge)), fielding);
        var candidates = Enum.GetValues<Answer>().Where(answer => CallOf(answer) == rolled).ToArray();
        var mix = MixFor(bowler);
        double[] odds = fielding ? FieldingOdds : BattingOdds;
        var answer = candidates[Weighted(random, [.. candidates.Select(one => odds[(int)one] * mix.GetValueOrDefault(one, 1))])];
        answer = forcedAnswer ?? answer;
        var call = CallOf(answer);
        var word = (Word)Weighted(random, WordOdds(fielding, call));
        double lineRoll = random.Next();
        string replay = DrsWords.Replay(random, answer);
        var path = !picture ? null : bowler == null ? PathFor(random, answer) : BowledPathFor(random, answer, bowler);
        var claim = forcedClaim ?? DoubtOf(answer, path);
        word = forcedWord ?? word;
        return new DrsAnswer
        {
            answer = answer,
            call = call,
            result = ResultOf(call, fielding),
            fielding = fielding,
            word = word,
            claim = claim,
            line = DrsWords.Line(lineRoll, fielding, word, answer, claim, bowler),
            replay = replay,
            edge = edge,
            odds = Odds(fielding, edge, word),
            path = path,
            bowler = bowler,
        };
    }

    /// <summary>The answer to a review of the last ball.</summary>
    public static DrsAnswer ForLastBall(MatchController controller, bool fielding)
    {
        var (key, edge, style) = LastBall(controller, fielding);
        return For(key, fielding, edge, Pinned?.answer, Pinned?.word, Pinned?.claim, style, picture: true);
    }

    public static DrsAnswer? ForPending(MatchController? controller) => controller?.hasPendingReview() == true
        ? ForLastBall(controller, controller.pendingReview == MatchController.PENDING_FIELDING_APPEAL)
        : null;

    public static DrsAnswer? ForDecided(MatchController? controller) =>
        controller is { pendingReview: MatchController.REVIEW_DECIDED } && controller.unresolvedBall() != null
            ? ForLastBall(controller, controller.currentInning?.battingTeam?.isUserTeam() != true)
            : null;

    /// <summary>The ball's key, the reviewing side's rating edge on it and the bowler's style.</summary>
    internal static (string key, int edge, Style? style) LastBall(MatchController controller, bool fielding)
    {
        var inning = controller.currentInning;
        var striker = inning?.battingState?.onStrike;
        var bowler = inning?.getLastBallBowler();
        return (
            KeyOf(controller.scorecard, inning, striker, bowler),
            Edge(striker?.batsman?.getBattingOVR() ?? 0, bowler?.player?.getBowlingOVR() ?? 0, fielding),
            StyleOf(bowler?.player?.bowlerType?.description, striker?.batsman?.batsmanType?.isLeftHanded() == true));
    }

    public static int Edge(int battingOvr, int bowlingOvr, bool fielding) => fielding ? bowlingOvr - battingOvr : battingOvr - bowlingOvr;

    public static Style? StyleOf(string? type, bool batterLeft)
    {
        string t = (type ?? "").ToLowerInvariant();
        if (t is "" or "n/a") return null;
        bool spin = t.Contains("spin") || t.Contains("slow") || t.Contains("chinaman"), left = t.Contains("left");
        int hand = batterLeft ? -1 : 1;
        if (spin)
        {
            int turn = (t.Contains("off spin") || t.Contains("wrist") || t.Contains("chinaman") ? 1 : -1) * hand;
            return new(type!, "spin", turn > 0 ? "in" : "away", null, left, true, false, turn, hand);
        }
        bool across = left != batterLeft;
        return new(type!, t.Contains("fast") ? "quick" : "medium", null, across ? "across" : "angled-in", left, false, across, 0, hand);
    }

    public static Wants WantsOf(Answer answer) => answer switch
    {
        Answer.Plumb => new(false, Impact.InLine, Wickets.Hitting, null),
        Answer.Clipping => new(false, Impact.InLine, Wickets.UmpiresCall, null),
        Answer.ImpactClose => new(false, Impact.UmpiresCall, Wickets.Hitting, null),
        Answer.OutsideLeg => new(true, Impact.InLine, Wickets.Hitting, null),
        Answer.OutsideLine => new(false, Impact.Outside, Wickets.Hitting, null),
        Answer.Over => new(false, Impact.InLine, Wickets.Missing, 'o'),
        Answer.DownLeg => new(false, Impact.InLine, Wickets.Missing, 'l'),
        Answer.PastOff => new(false, Impact.InLine, Wickets.Missing, 'f'),
        _ => throw new UnexpectedSwitchCaseException(),
    };

    public static Call CallOf(Answer answer)
    {
        var wants = WantsOf(answer);
        if (wants.pitchesOutsideLeg || wants.impact == Impact.Outside || wants.wickets == Wickets.Missing) return Call.NotOut;
        return wants.impact == Impact.UmpiresCall || wants.wickets == Wickets.UmpiresCall ? Call.UmpiresCall : Call.Out;
    }

    public static Result ResultOf(Call call, bool fielding) =>
        call == Call.UmpiresCall ? Result.Kept : call == CallFor(Result.Overturned, fielding) ? Result.Overturned : Result.Lost;

    public static Call CallFor(Result result, bool fielding) =>
        result == Result.Kept ? Call.UmpiresCall : result == Result.Overturned == fielding ? Call.Out : Call.NotOut;

    /// <summary>Weights of overturned, kept and lost.</summary>
    public static double[] Shares(bool fielding, double edge)
    {
        double overturned = Math.Clamp(Overturned + PerPoint * edge, Min, Max), kept = fielding ? KeptFielding : KeptBatting;
        return [overturned, kept, 100 - overturned - kept];
    }

    public static double[] WordOdds(bool fielding, Call call) => (fielding ? FieldingWords : BattingWords)[(int)ResultOf(call, fielding)];

    /// <summary>Per cent of overturned, kept and lost for a player who has heard this word.</summary>
    public static int[] Odds(bool fielding, double edge, Word word)
    {
        double[][] words = fielding ? FieldingWords : BattingWords;
        double[] weights = [.. Shares(fielding, edge).Select((share, result) => share * words[result][(int)word])];
        double[] exact = [.. weights.Select(weight => weight / (weights[0] + weights[1] + weights[2]) * 100)];
        int[] odds = [.. exact.Select(one => (int)one)];
        foreach (int result in Enumerable.Range(0, 3).OrderByDescending(i => exact[i] - odds[i]).Take(100 - odds.Sum()).ToArray()) odds[result]++;
        return odds;
    }

    /// <summary>Factors on the odds of some answers; the others keep theirs.</summary>
    public static Dictionary<Answer, double> MixFor(Style? style)
    {
        var mix = new Dictionary<Answer, double>();
        if (style == null) return mix;
        foreach (string? tag in new[] { style.pace, style.turns, style.angle })
            if (tag != null && StyleMix.TryGetValue(tag, out var factors))
                foreach (var (answer, factor) in factors) mix[answer] = mix.GetValueOrDefault(answer, 1) * factor;
        return mix;
    }

    /// <summary>The reason for "not out" that comes to mind: the true one, or the nearest to it.</summary>
    public static Answer DoubtOf(Answer answer, Path? path)
    {
        if (CallOf(answer) == Call.NotOut) return answer;
        if (answer == Answer.ImpactClose) return Answer.OutsideLine;
        if (path == null) return Answer.Over;
        double[] margins =
        [
            StumpsHalf - path.bounceX, path.padX + StumpsHalf, StumpsHeight - path.stumpsZ, StumpsHalf - path.stumpsX, path.stumpsX + StumpsHalf,
        ];
        return NotOutReasons[Array.IndexOf(margins, margins.Min())];
    }

    public static Sure SureOf(Answer answer) =>
        answer == Answer.Plumb ? Sure.Plumb : WantsOf(answer).wickets == Wickets.Hitting ? Sure.Hitting : Sure.InFront;
}
