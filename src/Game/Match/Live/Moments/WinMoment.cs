using System.Numerics;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// The win of the user's club at the end of a live match: when it is due, who is shown, and where the men
/// stand. Its course over time is in WinMoment.Plan.cs.
/// </summary>
public static partial class WinMoment
{
    /// <summary>Won with the bat, or in the field.</summary>
    public enum Side { None, Chase, Field }

    /// <summary>What a raised hand holds; nothing leaves the arm down.</summary>
    public enum Holds { Nothing, Bat, Ball, Glove }

    /// <param name="at">From the middle of the room.</param>
    /// <param name="way">Direction and weight of his walk-in.</param>
    /// <param name="lift">How far the arm ends above its rest, in the art's units.</param>
    /// <param name="front">Men with a lower number stand behind.</param>
    public readonly record struct Place(double size, double at, double way, double lean, double lift, Holds holds, bool mirrored, int front);

    public const string CHASED = "chased down", DEFENDED = "defended";
    public const double RAISE_AT = .2, RAISE = .28, BEAT = .5, REST = .25, LAG = .09, HOP_UP = 3, SWING = 6, WHIP = .6, APART = 30, MEET = .36, FOLLOWS = .12, FADE = .2, SWEEP_AT = .08,
        LEAN = 18, TIGHT_LEAN = 10, HAND_LEAN = 6, ROOM = 180, FACE = 46, TIGHT_FACE = 36, MARGIN = 4, BETWEEN = 8, REACH = 1.86, TIGHT_REACH = 1.69, LINE_TOP = 5, WORD_GAP = 5,
        SIDE = 54, INNER = .83, OUTER = .74, INNER_AT = .74, OUTER_AT = 1.4, OUTER_WAY = 1.6, BALL_UP = 110, STRAGGLE = .35, RUN_MIN = .4, RUN_MAX = 1.5, RUN_GAP = 1.18,
        RUN_LOOSE = .16, RUN_CLEAR = 1.3;
    public const int FIVE = 5;

    public static Side Due(Scorecard? card, Inning? inning)
    {
        if (card == null || inning == null || inning.isSuperOver || inning != card.secondInning || !inning.isEndOfInning() || card.isRainedOff() || card.isNoResult()) return Side.None;
        int ahead = inning.runsScored - card.getTieScore();
        return ahead > 0 && inning.battingTeam.isUserTeam() ? Side.Chase : ahead < 0 && inning.bowlingTeam.isUserTeam() ? Side.Field : Side.None;
    }

    /// <summary>The last wicket of a defended win: nobody goes in after it.</summary>
    public static bool SkipsWicket(Scorecard? card, Inning? inning, Ball? ball) => ball?.isWicketTaken() == true && Due(card, inning) == Side.Field;

    public static int NumberOf(Side side, Scorecard card) => side == Side.Chase ? card.getTarget() : card.getTieScore();

    public static string WordsOf(Side side) => side == Side.Chase ? CHASED : DEFENDED;

    /// <summary>Who is shown after a defended win: first those of the last ball, then the best bowlers.</summary>
    public static List<Player> Who(Inning? inning, Ball? ball, int count)
    {
        var shown = new List<Player>();
        if (inning == null) return shown;
        Offer(inning.getLastBallBowler()?.player);
        Offer(inning.getWicketKeeper());
        Offer(ball?.wicket?.otherPlayerInvolved);
        var ranked = new List<Bowler>();
        foreach (var bowler in inning.bowlingEleven.bowlers)
        {
            if (bowler.getBallsBowled() <= 0) continue;
            int place = ranked.Count;
            while (place > 0 && Better(bowler, ranked[place - 1])) place--;
            ranked.Insert(place, bowler);
        }
        foreach (var bowler in ranked) Offer(bowler.player);
        foreach (var player in inning.bowlingEleven.players) Offer(player);
        return shown;

        void Offer(Player? player)
        {
            if (player != null && shown.Count < count && !shown.Contains(player) && inning.bowlingEleven.players.Contains(player)) shown.Add(player);
        }
    }

    public static bool Better(Bowler a, Bowler b) =>
        a.getWicketsTaken() != b.getWicketsTaken() ? a.getWicketsTaken() > b.getWicketsTaken() : a.getRunsConceded() < b.getRunsConceded();

    /// <summary>Two batters side by side.</summary>
    public static Place[] Pair(double room)
    {
        bool tight = room < ROOM;
        double size = Math.Min(tight ? TIGHT_FACE : FACE, (room - MARGIN - BETWEEN) / (2 * (tight ? TIGHT_REACH : REACH)));
        double at = (size + BETWEEN) / 2, lean = tight ? TIGHT_LEAN : LEAN;
        return [new(size, -at, -1, lean, 0, Holds.Bat, true, 1), new(size, at, 1, lean, 0, Holds.Bat, false, 1)];
    }

    /// <summary>Up to five fielders, the last bowler in front with the ball.</summary>
    public static Place[] Bunch(double room, int count)
    {
        double s = Math.Min(SIDE, (room - 2 * MARGIN) / (2 * OUTER_AT + OUTER));
        Place[] all =
        [
            new(s, 0, 0, HAND_LEAN, BALL_UP, Holds.Ball, false, 3),
            new(s * OUTER, -s * OUTER_AT, -OUTER_WAY, HAND_LEAN, 0, Holds.Glove, true, 1),
            new(s * INNER, s * INNER_AT, 1, HAND_LEAN, 0, Holds.Nothing, false, 2),
            new(s * INNER, -s * INNER_AT, -1, HAND_LEAN, 0, Holds.Nothing, false, 2),
            new(s * OUTER, s * OUTER_AT, OUTER_WAY, HAND_LEAN, 0, Holds.Nothing, false, 1),
        ];
        return all[..Math.Clamp(count, 0, FIVE)];
    }

    /// <summary>A number from 0 to below 1, always the same for the same k.</summary>
    public static double Dice(int k)
    {
        double x = Math.Sin((k + 1) * 12.9898) * 43758.5453;
        return x - Math.Floor(x);
    }

    /// <summary>Places of a huddle around its middle.</summary>
    public static Vector2[] Spots(int count, double gap, double loose)
    {
        var spots = new Vector2[Math.Max(0, count)];
        for (int i = 0; i < spots.Length; i++)
        {
            double angle = 2.39996 * i + .8, radius = .6 * gap * Math.Sqrt(i + .35);
            spots[i] = new((float)(radius * Math.Cos(angle) + (Dice(2 * i) - .5) * 2 * loose), (float)(radius * Math.Sin(angle) + (Dice(2 * i + 1) - .5) * 2 * loose));
        }
        return spots;
    }

    public static double RunSeconds(double distance, double pace) => Math.Clamp(distance / pace, RUN_MIN, RUN_MAX);
}
