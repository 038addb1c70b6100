using System.Numerics;

namespace Kestova.Career;

/// <summary>
/// Where balls pitched and bowlers trod, on the drawn pitch. x runs across it, y towards the
/// striker, so that a larger y is a fuller length.
/// </summary>
public static class PitchWear
{
    public enum Pace { Quick, Medium, Spin }

    public readonly record struct Lengths(
        float lengthFrom, float lengthTo, float shortFrom, float shortTo, float fullFrom, float fullTo, double shortShare, double fullShare);

    /// <param name="facing">Degrees.</param>
    public readonly record struct Print(Vector2 at, float facing);

    public sealed class Wear
    {
        public readonly List<Vector2> marks = [];
        public readonly List<Print> prints = [];
        /// <summary>Finished overs, which left footmarks.</summary>
        public int overs;
    }

    public static readonly Lengths QUICK = new(3, 11, -7, 0, 17, 20, 0.12, 0.10);
    public static readonly Lengths MEDIUM = new(5, 12, -4, 2, 17, 20, 0.08, 0.10);
    public static readonly Lengths SPIN = new(9, 15, 3, 8, 16, 19, 0.06, 0.08);

    // Footmarks an over.
    public const int QUICK_PRINTS = 4, MEDIUM_PRINTS = 3, SPIN_PRINTS = 1;
    /// <summary>Half the width of the marks across the pitch.</summary>
    public const float ACROSS = 5;
    /// <summary>Where the bowler lands in his delivery stride.</summary>
    public static readonly Vector2 LAND = new(1, -22.5f);
    /// <summary>Scatter of a footmark.</summary>
    public const float SPREAD = 1.7f;
    /// <summary>Scatter of its direction, in degrees.</summary>
    public const float TURN = 25;

    private static readonly Vector2 crease = new(0, -20), seamFollowThrough = new(10, 14), spinFollowThrough = new(2, 3);

    [ThreadStatic] private static Dictionary<string, Pace>? paces;
    [ThreadStatic] private static Gulls.Dice? dice;

    public static uint SeedOf(MatchDayCalendarItem? fixture) => DrsAnswer.Hash("pitch:" + RainForecast.KeyOf(fixture));

    public static Wear Of(uint seed, IReadOnlyList<Inning?> innings, Over? unsettled) => Of(seed, innings, unsettled, new Wear());

    /// <param name="unsettled">The over whose last ball is still being shown: it leaves no footmarks yet.</param>
    public static Wear Of(uint seed, IReadOnlyList<Inning?> innings, Over? unsettled, Wear wear)
    {
        wear.marks.Clear();
        wear.prints.Clear();
        wear.overs = 0;
        for (int i = 0; i < innings.Count; i++)
        {
            if (innings[i]?.overs is not { } overs) continue;
            int delivery = 0;
            for (int j = 0; j < overs.Count; j++)
            {
                var over = overs[j];
                var pace = PaceOf(BowlerOf(innings[i]!, over));
                for (int n = over.balls.Count; n > 0; n--) wear.marks.Add(PitchedAt(seed, i, delivery++, pace));
                if (!over.isEndOfOver() || ReferenceEquals(over, unsettled)) continue;
                wear.overs++;
                FootmarksFor(seed, i, j, pace, wear.prints);
            }
        }
        return wear;
    }

    /// <param name="n">The delivery of the innings, wides and no-balls included.</param>
    public static Vector2 PitchedAt(uint seed, int innings, int n, Pace pace)
    {
        var dice = DiceFor(seed, innings, n, 0);
        var at = LengthsOf(pace);
        double length = dice.Next();
        var (from, to) = length < at.shortShare ? (at.shortFrom, at.shortTo)
            : length < at.shortShare + at.fullShare ? (at.fullFrom, at.fullTo)
            : (at.lengthFrom, at.lengthTo);
        double y = from + (to - from) * dice.Next();
        double x = (dice.Next() + dice.Next() - 1) * ACROSS;
        return new((float)x, (float)y);
    }

    public static void FootmarksFor(uint seed, int innings, int over, Pace pace, List<Print> prints)
    {
        var way = crease + (pace == Pace.Spin ? spinFollowThrough : seamFollowThrough) - LAND;
        double angle = Math.Atan2(way.X, way.Y) * 180 / Math.PI;
        var dice = DiceFor(seed, innings, over, 7);
        for (int i = PrintsOf(pace); i > 0; i--)
        {
            double t = Math.Pow(dice.Next(), 1.5), dx = dice.Next(), dy = dice.Next(), turn = dice.Next();
            var at = new Vector2(
                (float)(LAND.X + way.X * t + (2 * dx - 1) * SPREAD),
                (float)(LAND.Y + way.Y * t + (2 * dy - 1) * SPREAD));
            prints.Add(new(at, (float)(angle + (2 * turn - 1) * TURN)));
        }
    }

    public static Lengths LengthsOf(Pace pace) => pace switch
    {
        Pace.Quick => QUICK,
        Pace.Spin => SPIN,
        _ => MEDIUM,
    };

    public static int PrintsOf(Pace pace) => pace switch
    {
        Pace.Quick => QUICK_PRINTS,
        Pace.Spin => SPIN_PRINTS,
        _ => MEDIUM_PRINTS,
    };

    public static Pace PaceOf(string? typeText)
    {
        paces ??= [];
        typeText ??= "";
        if (!paces.TryGetValue(typeText, out var pace)) paces[typeText] = pace = Read(typeText);
        return pace;
    }

    public static Pace PaceOf(Player? bowler) => bowler == null ? Pace.Medium : PaceOf(bowler.bowlerType?.description);

    public static Pace Read(string? typeText) => DrsAnswer.StyleOf(typeText, false)?.pace switch
    {
        "spin" => Pace.Spin,
        "quick" => Pace.Quick,
        _ => Pace.Medium,
    };

    public static Player? BowlerOf(Inning inning, Over over)
    {
        if (inning.bowlingEleven?.bowlers is not { } bowlers) return null;
        foreach (var bowler in bowlers)
            foreach (var bowled in bowler.overs)
                if (ReferenceEquals(bowled, over)) return bowler.player;
        return null;
    }

    /// <summary>This thread's dice, thrown anew for one delivery or over.</summary>
    public static Gulls.Dice DiceFor(uint seed, int innings, int n, int stream)
    {
        // Seeds 0 and 1 share a stream of their own.
        uint from = Math.Max(1, seed);
        return (dice ??= new(0)).From(unchecked((uint)(613 * innings + 131 * n + 17 * stream + 29) + 7477 * from));
    }
}
