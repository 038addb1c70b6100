using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// One kind of drill: what its three balls ask for, how they are judged, what is seen of them and what is said. A new kind is a
/// class of its own beside the others, and a name in <see cref="All"/>.
/// </summary>
public abstract class DrillKind
{
    /// <summary>The moment at which a ball reaches the bat, as a share of its time.</summary>
    protected const float Contact = .72f;

    /// <summary>How far from the moment, or the length, a ball is perfect or good.</summary>
    public const float PerfectBand = .04f, GoodBand = .1f;

    private const float Tolerance = .00001f;

    private static readonly DrillKind defend = new DefendDrill(), release = new ReleaseDrill();

    public static readonly DrillKind[] All = [defend, new GapDrill(), new LengthDrill(), release];

    /// <summary>A saved session knows its drill by this.</summary>
    public abstract string Key { get; }

    /// <summary>The skill it trains, by number.</summary>
    public abstract int Focus { get; }

    public bool Bats => Focus < 2;

    // ---- its words ------------------------------------------------------------------------------------------

    public abstract string Title { get; }

    /// <summary>What has to be done, before it begins.</summary>
    public abstract string Task { get; }

    /// <summary>What the hand does.</summary>
    public abstract string Hint { get; }

    /// <summary>What does the same on the keyboard.</summary>
    public abstract string Keys { get; }

    /// <summary>Under the ground while it is played.</summary>
    public virtual string Legend => "Gold: Perfect · Green: Good";

    /// <summary>What became of a ball.</summary>
    public abstract string Note(TrainingSession session, int outcome);

    // ---- its balls ------------------------------------------------------------------------------------------

    protected abstract void SetUp(TrainingSession session, SeededRandom random);

    /// <summary>Seconds until the ball counts as missed.</summary>
    public virtual float Duration(TrainingSession session) => 2.6f;

    /// <summary>The moment to hit, as a share of the ball's time. Without one there is a clock to watch.</summary>
    public virtual float? Target(TrainingSession session) => Contact;

    /// <summary>0, 1 or 2.</summary>
    /// <param name="hand">The place that was tapped or aimed at; null for a ball that nobody played.</param>
    public abstract int Judge(TrainingSession session, Vector2? hand);

    // ---- its hands ------------------------------------------------------------------------------------------

    /// <summary>A tap says where the ball goes, and counts only on the ground.</summary>
    public virtual bool IsPlaced => false;

    /// <summary>The aim that a drag makes, by how far it has pulled (y up). Without it a tap plays the ball at once.</summary>
    public virtual Func<Vector2, Vector2>? Pull => null;

    /// <summary>Where the arrow keys take the aim.</summary>
    /// <param name="aim">Null before the first of them.</param>
    /// <param name="way">1 or -1 for each arrow, y down; 0 asks where a ball goes that was not aimed.</param>
    public virtual Vector2 Steer(Vector2? aim, Vector2 way) => default;

    // ---- its picture ----------------------------------------------------------------------------------------

    public abstract DrillPicture At(DrillMoment now);

    /// <summary>Hangs what is only seen in this drill onto the ground; the call shows it as it is at a moment.</summary>
    public virtual Action<DrillMoment>? Mark(DrillGround ground) => null;

    // ---- what they share ------------------------------------------------------------------------------------

    /// <summary>Sessions that the coach ran have none, and are shown as the simplest.</summary>
    public static DrillKind Of(TrainingSession session)
    {
        foreach (var kind in All) if (kind.Key == session.game) return kind;
        return session.focus < 2 ? defend : release;
    }

    /// <summary>One of the drills for that skill, to look at before it begins.</summary>
    public static TrainingSession Challenge(Player player, int focus)
    {
        var kinds = All.Where(kind => kind.Focus == focus).ToArray();
        return kinds[Chance.Below(0, kinds.Length)].Challenge(player);
    }

    public TrainingSession Challenge(Player player)
    {
        var session = new TrainingSession { player = player, focus = Focus, game = Key };
        SetUp(session, new(Chance.Below(int.MinValue, int.MaxValue)));
        return session;
    }

    /// <summary>Settles the ball that is on its way; false when there is none.</summary>
    public static bool Play(Training centre, TrainingSession session, Vector2? hand)
    {
        var kind = Of(session);
        return centre.Record(session, kind.Duration(session), () => kind.Judge(session, hand));
    }

    /// <summary>A finger that taps in the right moment, as long as nobody has played a ball.</summary>
    protected DrillFinger? TapsInTime(DrillMoment now, Vector2? at = null) =>
        now.Teaches && Target(now.Session) is { } target ? DrillFinger.Tap(at ?? new(248, 140), now.Seconds - target * Duration(now.Session)) : null;

    protected static int Timing(TrainingSession session, float target) => Grade(MathF.Abs(session.impact - target));

    protected static int Grade(float off, float perfect = PerfectBand, float good = GoodBand) => off <= perfect + Tolerance ? 2 : off <= good + Tolerance ? 1 : 0;

    /// <summary>How a ball was mistimed, in front of what came of it.</summary>
    protected string Mistimed(TrainingSession session, string note) =>
        session.impact >= 1 ? note : (session.impact < Target(session) ? "Too early: " : "Too late: ") + char.ToLowerInvariant(note[0]) + note[1..];

    /// <summary>What the present ball asks for; a damaged set-up has nothing to say.</summary>
    protected static T? Ball<T>(List<T> balls, TrainingSession session) where T : struct => session.ball >= 0 && session.ball < balls.Count ? balls[session.ball] : null;

    protected static List<T> Shuffled<T>(IEnumerable<T> items, SeededRandom random)
    {
        List<T> list = [.. items];
        for (int m = list.Count; m >= 2; m--)
        {
            int j = random.Next(m);
            (list[m - 1], list[j]) = (list[j], list[m - 1]);
        }
        return list;
    }
}
