using System.Globalization;

namespace Kestova.Career;

public partial class Training
{
    /// <summary>Sessions remembered of each player.</summary>
    public const int HistoryLimit = 3;
    public const float GreatChance = 0.2f;
    public const float GoodChance = 0.7f;

    /// <summary>How the three balls of a coach's session may have gone, by its outcome.</summary>
    public static readonly int[][] GreatBalls = [[2, 2, 2], [2, 2, 1]];
    public static readonly int[][] GoodBalls = [[1, 1, 0], [2, 1, 0], [1, 1, 1], [2, 2, 0], [2, 1, 1], [2, 0, 0]];
    public static readonly int[][] PoorBalls = [[0, 0, 0], [1, 0, 0]];

    public void EnsureSessions()
    {
        sessions ??= [];
        playersBeingTrained ??= [null];
        foreach (var session in sessions)
        {
            session.deliveries ??= [];
            session.targets ??= [];
            session.paces ??= [];
            session.gaps ??= [];
            session.spots ??= [];
            session.lines ??= [];
            session.game ??= "";
        }
        if (history == null)
        {
            history = [];
            foreach (var session in sessions.Where(session => session.status == TrainingSession.Done && session.player != null).OrderBy(session => session.cycle))
                RecordHistory(session.player, session.cycle, session.focus, session.amount, session.manual);
        }
        history.RemoveAll(record => record.player == null);
    }

    /// <summary>The player's session since the last match.</summary>
    public TrainingSession? Current(Player? player) =>
        player == null ? null : sessions.Find(session => session.cycle == sessionCycle && session.player == player);

    public TrainingSession? Running() =>
        sessions.Find(session => session.cycle == sessionCycle && session.status == TrainingSession.UnderWay);

    public TrainingSession? Last(Player? player) =>
        player == null ? null : sessions.FindLast(session => session.player == player && session.status == TrainingSession.Done);

    /// <summary>Oldest first.</summary>
    public List<TrainingSessionRecord> History(Player? player) => (history ?? []).FindAll(record => record.player == player);

    public static int Rating(Player player, int focus) => focus switch
    {
        0 => player.currentSkill.consistency,
        1 => player.currentSkill.aggression,
        2 => player.currentSkill.economy,
        _ => player.currentSkill.incisiveness,
    };

    public static int Progress(Player player, int focus) => focus switch
    {
        0 => player.currentSkill.consistencyProgress,
        1 => player.currentSkill.aggressionProgress,
        2 => player.currentSkill.economyProgress,
        _ => player.currentSkill.incisivenessProgress,
    };

    public static void SetRating(Player player, int focus, int value)
    {
        switch (focus)
        {
            case 0: player.currentSkill.consistency = value; break;
            case 1: player.currentSkill.aggression = value; break;
            case 2: player.currentSkill.economy = value; break;
            default: player.currentSkill.incisiveness = value; break;
        }
    }

    public static void SetProgress(Player player, int focus, int value)
    {
        switch (focus)
        {
            case 0: player.currentSkill.consistencyProgress = value; break;
            case 1: player.currentSkill.aggressionProgress = value; break;
            case 2: player.currentSkill.economyProgress = value; break;
            default: player.currentSkill.incisivenessProgress = value; break;
        }
    }

    /// <summary>Progress points that the next skill point takes.</summary>
    public static int Required(int rating) => rating switch { < 50 => 3, < 70 => 4, < 90 => 5, _ => 6 };

    /// <summary>Returns the skill points gained.</summary>
    public static int AddProgress(Player player, int focus, int amount)
    {
        int before = Rating(player, focus), rating = before;
        if (before >= Skill.Highest) return 0;
        int progress = Progress(player, focus) + amount;
        while (rating < Skill.Highest && progress >= Required(rating))
        {
            progress -= Required(rating);
            rating++;
        }
        SetRating(player, focus, rating);
        SetProgress(player, focus, rating >= Skill.Highest ? 0 : progress);
        return rating - before;
    }

    /// <summary>Turns progress that already covers a skill point into that point.</summary>
    public static int SpendBankedPoints(IEnumerable<Player>? players) =>
        (players ?? []).Where(player => player?.currentSkill != null)
            .Sum(player => Enumerable.Range(0, 4).Sum(focus => AddProgress(player, focus, 0)));

    public void Award(TrainingSession session, int amount)
    {
        session.before = Rating(session.player, session.focus);
        session.amount = amount = session.before >= Skill.Highest ? 0 : amount;
        AddProgress(session.player, session.focus, amount);
        session.after = Rating(session.player, session.focus);
        session.progress = Progress(session.player, session.focus);
        session.status = TrainingSession.Done;
        RecordHistory(session.player, session.cycle, session.focus, amount, session.manual);
        if (!session.manual) return;
        string focus = FocusNames[Math.Clamp(session.focus, 0, 3)].ToLowerInvariant().Replace(' ', '_').Replace('-', '_');
        VornAnalytics.logEvent(LogKeys.EVENT_TRAINING_DRILL, focus, amount.ToString(CultureInfo.InvariantCulture));
    }

    public void RecordHistory(Player player, int match, int focus, int amount, bool manual)
    {
        history ??= [];
        history.Add(new TrainingSessionRecord { player = player, match = match, focus = focus, amount = amount, manual = manual });
        for (int extra = history.Count(record => record.player == player) - HistoryLimit; extra > 0; extra--)
            history.RemoveAt(history.FindIndex(record => record.player == player));
    }

    /// <summary>Two sessions in a row gave him nothing, so the coaches see to it that the next one does.</summary>
    public bool OwedASession(Player player) => History(player) is [.., { amount: 0 }, { amount: 0 }];

    /// <summary>A number in [0, 1) that is the same for the same cycle and key.</summary>
    public static double Roll(int cycle, string key)
    {
        uint h = (uint)cycle;
        foreach (char unit in key) h = (h ^ unit) * 16777619;
        h = (h ^ h >> 16) * 0x7FEB352D;
        h = (h ^ h >> 15) * 0x846CA68B;
        return (h ^ h >> 16) / 4294967296.0;
    }

    public int Pick(Player player, string key, int count) =>
        Math.Min(count - 1, (int)(Roll(sessionCycle, player.profile.seedName + key) * count));

    /// <summary>Progress points of a session that the coaches run.</summary>
    public int CoachOutcome(Player player)
    {
        double roll = Roll(sessionCycle, player.profile.seedName + ":session");
        if (OwedASession(player)) return roll < GreatChance / (GreatChance + GoodChance) ? 2 : 1;
        return roll < GreatChance ? 2 : roll < GreatChance + GoodChance ? 1 : 0;
    }

    public List<int> CoachDeliveries(Player player)
    {
        var table = CoachOutcome(player) switch { 2 => GreatBalls, 1 => GoodBalls, _ => PoorBalls };
        List<int> balls = [.. table[Pick(player, ":shape", table.Length)]];
        for (int i = balls.Count - 1; i >= 1; i--)
        {
            int j = Pick(player, ":order:" + i.ToString(CultureInfo.InvariantCulture), i + 1);
            (balls[i], balls[j]) = (balls[j], balls[i]);
        }
        return balls;
    }

    /// <summary>Closes the cycle after a match: the coaches run every session that the user did not play.</summary>
    public void SettleMatch(string key)
    {
        EnsureSessions();
        if (key == lastSettledMatch) return;

        for (int index = 0; index < playersBeingTrained.Count; index++)
            if (playersBeingTrained[index] is { player: { isRetired: false } player } slot) SettlePlace(index, slot, player);

        foreach (var session in sessions.Where(session => session.cycle == sessionCycle && session.status == TrainingSession.Done && !session.matchApplied))
        {
            session.matchApplied = true;
            session.matchBonus = 0;
            if (PlaceOf(session.player) is var place and >= 0)
                playersBeingTrained[place]!.trainingGainFromLastSession = session.after - session.before;
        }
        lastSettledMatch = key;
        sessionCycle++;
        sessions.RemoveAll(session => session.cycle < sessionCycle - 1);
    }

    private void SettlePlace(int index, PlayerTrainingSlot slot, Player player)
    {
        var session = Current(player);
        if (session == null)
        {
            if (PlaceHolder(index, player) != null) return;
            session = new TrainingSession { player = player, cycle = sessionCycle, focus = slot.trainingIndex, place = index + 1 };
            sessions.Add(session);
        }
        if (session.status == TrainingSession.Done) return;
        if (session.manual)
        {
            while (session.deliveries.Count < Balls) session.deliveries.Add(0);
            Finish(session);
        }
        else
        {
            session.deliveries = CoachDeliveries(player);
            Award(session, Outcome(session.deliveries));
        }
    }

    private static string NameOf(Player player) => player.name;
}
