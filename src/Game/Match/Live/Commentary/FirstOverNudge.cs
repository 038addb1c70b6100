using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// After the first over of a manager's first match the coach points at the bars, and again some overs later while
/// none was moved: who leaves them alone loses most of his matches.
/// </summary>
public static class FirstOverNudge
{
    public const string Batting = "These bars are yours, boss:\n+ to attack, − to play safe.", Bowling = "This bar is our field, boss:\n+ to attack, − to defend.", CLOSE = "×";

    public const float RING_OFF = 2, RING_THICK = 2, RING_LOW = .35f, RING_BREATH = 1.5f, RING_GLOW = 6, RING_GLOW_ALPHA = .55f, SAY_SIDE = 8, SAY_FACE = 40, FACE_EDGE = 1,
        FACE_GAP = 6, PAD_X = 10, PAD_Y = 8, LINE = 15, TAIL_WIDE = 14, TAIL_BAT = 14, TAIL_BOWL = 4, SAY_GAP = 2, SETTLE = .2f, FROM = .96f, CLOSE_BOX = 16, CLOSE_IN = 3,
        CLOSE_ALPHA = .55f, CLOSE_TAP = 26;
    public const int OVER = 1, CLOSE_SIZE = 14;

    /// <summary>Overs after which he says it again.</summary>
    public const int AGAIN = 4;

    /// <summary>Seconds in sight after which it could be read.</summary>
    public const float READS = 4;

    private static Inning? movedIn, saidIn, readIn;
    private static int readAfter;

    static FirstOverNudge() => Leftovers.Forget += () => movedIn = saidIn = readIn = null;

    public static string LineFor(bool batting) => batting ? Batting : Bowling;

    public static float TailFor(bool batting) => batting ? TAIL_BAT : TAIL_BOWL;

    /// <summary>The strength of the rings: from faint to full and back.</summary>
    public static float Breath(float seconds)
    {
        float t = MathF.Max(seconds, 0) / RING_BREATH;
        t -= 2 * MathF.Floor(t / 2);
        return RING_LOW + (1 - RING_LOW) * Math.Clamp(.5f - .5f * MathF.Cos((1 - MathF.Abs(t - 1)) * MathF.PI), 0, 1);
    }

    public static float Settled(float seconds)
    {
        float left = 1 - Math.Clamp(seconds / SETTLE, 0, 1);
        return 1 - left * left;
    }

    /// <summary>The bar's name in what is counted.</summary>
    public static string BarOf(Inning? inning) => UserBats(inning) ? "batting" : "bowling";

    /// <returns>True for the first move after the nudge.</returns>
    public static bool Moved(Inning? inning)
    {
        if (inning == null || movedIn == inning) return false;
        movedIn = inning;
        return saidIn == inning;
    }

    /// <summary>Of a match that is gone on with, only where the bars stand tells it.</summary>
    public static bool HasMoved(Inning? inning) => inning != null && (movedIn == inning || StandElsewhere(inning));

    private static bool StandElsewhere(Inning inning) => UserBats(inning)
        ? inning.bat1AggressionValue != AggressionLevel.NEUTRAL1.value || inning.bat2AggressionValue != AggressionLevel.NEUTRAL1.value
        : inning.getUserFieldStep() != FieldType.NEUTRAL;

    /// <summary>The coach's line, if it is due; it stays due until it could be read.</summary>
    public static string? Due(Inning inning)
    {
        if (GameManager.rirerIraz?.totalMatchesPlayed != 0 || inning.isSuperOver || inning.isEndOfInning() || HasMoved(inning)
            || inning.getOversCompleted() < (readIn == inning ? readAfter + AGAIN : OVER)) return null;
        saidIn = inning;
        return LineFor(UserBats(inning));
    }

    public static void WasRead(Inning inning) => (readIn, readAfter) = (inning, inning.getOversCompleted());

    private static bool UserBats(Inning? inning) => inning?.battingTeam?.isUserTeam() == true;
}
