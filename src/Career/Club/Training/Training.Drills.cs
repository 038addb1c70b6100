using Kestova.Engine;

namespace Kestova.Career;

// A drill is a session that the user plays: three balls, each graded 0, 1 or 2.
public partial class Training
{
    public const float Contact = 0.72f;
    /// <summary>Seconds.</summary>
    public const float DeliveryTime = 2.6f, FeedbackTime = 1.5f, ShotClock = 6;
    /// <summary>The share of a delivery after which the open lane shows.</summary>
    public const float GapReveal = 0.3f;
    public const float PerfectBand = 0.04f, GoodBand = 0.1f;
    public const float PerfectLine = 0.3f, GoodLine = 0.6f;
    private const float Tolerance = 0.00001f;
    private const int Balls = 3;
    private const string Defend = "defend", Gap = "gap", Length = "length", Release = "release";

    public static readonly string[] Games = [Defend, Gap, Length, Release];
    public static readonly string[] GameTitles = ["Defend", "Find the gap", "Hit your length", "Release"];
    public static readonly string[] LaneNames = ["Off", "Straight", "Leg"];
    /// <summary>Milliseconds.</summary>
    public static readonly int[] Paces = [2200, 2600, 3000];
    /// <summary>The lanes' sectors in the drill's picture, in degrees.</summary>
    public static readonly int[] LaneFrom = [120, 60, -90];
    public static readonly int[] LaneTo = [270, 120, 60];
    public static readonly float[] Lengths = [0.40f, 0.52f, 0.62f, 0.70f];
    public static readonly string[] LengthLabels = ["the short length", "the good length", "the full length", "the yorker"];
    public static readonly float[] Lines = [-0.4f, 0, 0.4f];
    private static readonly float[] ReleaseTargets = [0.30f, 0.52f, 0.74f];

    /// <summary>Why a drill may not begin; null when it may.</summary>
    public string? BeginBlockReason(Player? player)
    {
        EnsureSessions();
        if (player == null) return "Pick a player to coach first.";
        string name = NameOf(player);
        if (Running() is { } running)
        {
            if (running.player == player) return "This session is already under way.";
            return (running.player == null ? "Another session" : NameOf(running.player) + "'s session") + " is still running. Finish it first.";
        }
        int place = PlaceOf(player);
        if (place < 0) return $"{name} is not in coaching. Add them to a place first.";
        int focus = playersBeingTrained[place]!.trainingIndex;
        if (Rating(player, focus) >= Skill.Highest)
            return $"{name}'s {SkillNames[Math.Clamp(focus, 0, 3)].ToLowerInvariant()} is already maxed out. Pick another focus.";
        return Current(player) switch
        {
            null when PlaceUsed(player) => $"This coaching place has already been used for this match. {name} can train after the next one.",
            null => null,
            { status: TrainingSession.Done } => $"{name} has already trained for this match. The next session opens after the next one.",
            _ => $"{name} already has a session for this match.",
        };
    }

    public TrainingSession? Begin(Player? player)
    {
        if (BeginBlockReason(player) != null) return null;
        int index = PlaceOf(player);
        int focus = playersBeingTrained[index]!.trainingIndex;
        var session = new TrainingSession
        {
            player = player!, cycle = sessionCycle, focus = focus, status = TrainingSession.UnderWay, manual = true,
            before = Rating(player!, focus), place = index + 1,
        };
        Challenge(session);
        sessions.Add(session);
        return session;
    }

    /// <summary>A set-up to look at before the drill begins.</summary>
    public static TrainingSession Challenge(int focus)
    {
        var session = new TrainingSession { focus = focus };
        Challenge(session);
        return session;
    }

    public static void Challenge(TrainingSession session)
    {
        var random = new SeededRandom(Chance.Below(int.MinValue, int.MaxValue));
        session.game = Games[Math.Clamp(session.focus, 0, 3)];
        (session.targets, session.paces, session.gaps, session.spots, session.lines) = ([], [], [], [], []);
        switch (session.game)
        {
            case Release:
                session.targets = Shuffled(ReleaseTargets.Select(target => target + (float)(random.NextDouble() * 0.08)), random);
                break;
            case Defend:
                session.paces = Shuffled(Paces, random);
                break;
            case Gap:
                for (int ball = 0; ball < Balls; ball++)
                {
                    var lanes = Enumerable.Range(0, LaneNames.Length).Where(lane => ball == 0 || lane != session.gaps[^1]).ToList();
                    session.gaps.Add(lanes[random.Next(lanes.Count)]);
                }
                break;
            default:
                session.spots = Shuffled(Enumerable.Range(0, Lengths.Length), random)[..Balls];
                session.lines = Shuffled(Lines, random);
                break;
        }
    }

    private static List<T> Shuffled<T>(IEnumerable<T> items, SeededRandom random)
    {
        List<T> list = [.. items];
        for (int m = list.Count; m >= 2; m--)
        {
            int j = random.Next(m);
            (list[m - 1], list[j]) = (list[j], list[m - 1]);
        }
        return list;
    }

    public static void CopyChallenge(TrainingSession? from, TrainingSession? to)
    {
        if (from == null || to == null) return;
        to.game = from.game;
        to.targets = [.. from.targets ?? []];
        to.paces = [.. from.paces ?? []];
        to.gaps = [.. from.gaps ?? []];
        to.spots = [.. from.spots ?? []];
        to.lines = [.. from.lines ?? []];
    }

    // What the current ball asks for. A set-up that lacks it falls back to the middle of the road.

    public static string GameOf(TrainingSession? session) =>
        session == null ? Defend
        : Games.Contains(session.game) ? session.game
        : session.focus >= 2 ? Release : Defend;

    /// <summary>Seconds.</summary>
    public static float Duration(TrainingSession session) => GameOf(session) switch
    {
        Length => ShotClock,
        Defend when BallOf(session.paces, session) is { } pace && Paces.Contains(pace) => pace / 1000f,
        _ => DeliveryTime,
    };

    public static int Lane(TrainingSession session) => BallOf(session.gaps, session) is { } lane and >= 0 and <= 2 ? lane : 1;
    public static int Spot(TrainingSession session) => BallOf(session.spots, session) is { } spot and >= 0 and <= 3 ? spot : 1;
    public static float Line(TrainingSession session) => BallOf(session.lines, session) is { } line and >= -0.7f and <= 0.7f ? line : 0;
    public static float Target(TrainingSession session) =>
        GameOf(session) == Release && BallOf(session.targets, session) is { } target ? target : Contact;

    private static T? BallOf<T>(List<T>? balls, TrainingSession session) where T : struct =>
        balls != null && session.ball >= 0 && session.ball < balls.Count ? balls[session.ball] : null;

    public static int Judge(float position, float target)
    {
        float off = Math.Abs(position - target);
        return off <= PerfectBand + Tolerance ? 2 : off <= GoodBand + Tolerance ? 1 : 0;
    }

    public static int JudgeGap(int lane, int open, float position)
    {
        if (lane is < 0 or > 2) return 0;
        int timing = Judge(position, Contact);
        return lane == open ? timing : Math.Abs(lane - open) == 1 && timing == 2 ? 1 : 0;
    }

    public static int JudgeLength(float x, float y, float length, float line)
    {
        float dy = Math.Abs(y - length), dx = Math.Abs(x - line);
        if (dy <= PerfectBand + Tolerance && dx <= PerfectLine + Tolerance) return 2;
        return dy <= GoodBand + Tolerance && dx <= GoodLine + Tolerance ? 1 : 0;
    }

    /// <summary>The lane of a tap in the drill's picture, where the batter stands at (160, 186) and y grows downwards.</summary>
    public static int LaneAt(float x, float y)
    {
        double angle = Math.Atan2(x - 160, Math.Max(0, 186 - y)) * 180 / Math.PI;
        return angle < -30 ? 0 : angle > 30 ? 2 : 1;
    }

    public static string GapNote(int lane, int open, float position, int outcome) =>
        lane < 0 ? "No shot played"
        : lane != open ? "Cut off in the field"
        : outcome > 0 ? "Through the gap"
        : position < Contact ? "Right gap, too early"
        : "Right gap, too late";

    /// <summary>The session's progress points from the grades of its balls.</summary>
    public static int Outcome(IEnumerable<int> deliveries) => deliveries.Sum() switch { >= 5 => 2, >= 2 => 1, _ => 0 };

    public bool Record(TrainingSession session, bool miss) => Record(session, miss, -1, null);
    public bool RecordLane(TrainingSession session, int lane) => Record(session, false, lane, null);
    public bool RecordAim(TrainingSession session, float x, float y) => Record(session, false, -1, (x, y));

    private bool Record(TrainingSession session, bool miss, int lane, (float x, float y)? aim)
    {
        if (!IsCurrentDrill(session) || session.phase != 0 || session.ball is < 0 or >= Balls) return false;
        session.impact = Math.Min(1, session.elapsed / Duration(session));
        session.deliveries.Add(GradeOf(session, miss, lane, aim));
        session.elapsed = 0;
        session.phase = 1;
        return true;
    }

    private static int GradeOf(TrainingSession session, bool miss, int lane, (float x, float y)? aim)
    {
        switch (GameOf(session))
        {
            case Gap:
                session.lane = miss ? -1 : lane;
                return JudgeGap(session.lane, Lane(session), session.impact);
            case Length:
                session.landed = !miss && aim != null;
                (session.landingX, session.landingY) = session.landed ? aim!.Value : (0, 0);
                return session.landed ? JudgeLength(session.landingX, session.landingY, Lengths[Spot(session)], Line(session)) : 0;
            default:
                return miss ? 0 : Judge(session.impact, Target(session));
        }
    }

    public static void NextBall(TrainingSession session)
    {
        session.ball++;
        session.phase = 0;
        session.elapsed = session.impact = session.landingX = session.landingY = 0;
        session.landed = false;
        session.lane = -1;
    }

    public bool Finish(TrainingSession session)
    {
        if (!IsCurrentDrill(session) || session.deliveries.Count != Balls) return false;
        Award(session, Outcome(session.deliveries));
        return true;
    }

    /// <summary>
    /// The drill that was left in its middle. One whose balls are all in comes back finished, and one that can't be played on is
    /// given up: a broken career must not keep its training centre shut.
    /// </summary>
    public TrainingSession? ReopenDrill()
    {
        EnsureSessions();
        while (Running() is { } session)
        {
            if (!IsCurrentDrill(session) || session.player == null) { sessions.Remove(session); continue; }
            if (session.deliveries.Count < Balls && session.ball < Balls) return session;
            if (session.deliveries.Count == Balls && session is { ball: < Balls, phase: 1 }) return session;
            while (session.deliveries.Count < Balls) session.deliveries.Add(0);
            session.deliveries = session.deliveries[..Balls];
            Finish(session);
            return session;
        }
        return null;
    }

    private bool IsCurrentDrill(TrainingSession? session) =>
        session is { status: TrainingSession.UnderWay } && Current(session.player) == session;
}
