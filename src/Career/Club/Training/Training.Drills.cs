namespace Kestova.Career;

// A drill is a session that the user plays: three balls, each graded 0, 1 or 2. How they are played belongs to the screen.
public partial class Training
{
    private const int Balls = 3;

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

    /// <param name="setUp">What its balls ask for, as the player has seen it before.</param>
    public TrainingSession? Begin(Player? player, TrainingSession setUp)
    {
        if (BeginBlockReason(player) != null) return null;
        int index = PlaceOf(player);
        int focus = playersBeingTrained[index]!.trainingIndex;
        var session = new TrainingSession
        {
            player = player!, cycle = sessionCycle, focus = focus, status = TrainingSession.UnderWay, manual = true,
            before = Rating(player!, focus), place = index + 1,
            game = setUp.game, targets = [.. setUp.targets], paces = [.. setUp.paces], gaps = [.. setUp.gaps], spots = [.. setUp.spots], lines = [.. setUp.lines],
        };
        sessions.Add(session);
        return session;
    }

    /// <summary>The session's progress points from the grades of its balls.</summary>
    public static int Outcome(IEnumerable<int> deliveries) => deliveries.Sum() switch { >= 5 => 2, >= 2 => 1, _ => 0 };

    /// <summary>Settles the ball that is on its way; false when there is none.</summary>
    /// <param name="duration">Seconds that the ball takes.</param>
    /// <param name="judge">Grades it, once the session knows the moment of the shot.</param>
    public bool Record(TrainingSession session, float duration, Func<int> judge)
    {
        if (!IsCurrentDrill(session) || session.phase != 0 || session.ball is < 0 or >= Balls) return false;
        session.impact = Math.Min(1, session.elapsed / duration);
        session.deliveries.Add(judge());
        session.elapsed = 0;
        session.phase = 1;
        return true;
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
