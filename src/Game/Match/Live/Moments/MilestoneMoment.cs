using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// Plans how a fifty, a hundred, five wickets or a hat-trick is celebrated on the player's row. The tracks
/// of the celebration itself stand in MilestoneMoment.Beats.cs, what a track is in MilestoneMoment.Track.cs.
/// </summary>
public static partial class MilestoneMoment
{
    public enum Kind { Fifty, Hundred, FiveWickets, HatTrick }

    /// <summary>A drawing of the player.</summary>
    public enum Pose { Bat, Both, Ball, Flip, Fist, Helmet }

    /// <summary>How a fifty is celebrated.</summary>
    public enum Move { BatUp, FistPump, BatFlip }

    /// <param name="theirs">Of a rival's player.</param>
    /// <param name="staged">A hundred over both batters' rows.</param>
    /// <param name="T">Its length in seconds.</param>
    public sealed record Moment(Kind kind, Move move, bool theirs, bool staged, Pose pose, double T, int waves, Beats k, Row row, Stage? stage);

    // Sizes in which the row lays the celebration out.
    public const double GROW = 1.25, SHIFT = 22, BADGE = 18, SWEEP_WIDE = .26, STAGE_FACE = 58, TIGHT_FACE = 52, STAGE_INSET = 14, TIGHT_INSET = 8, STAGE_GAP = 24,
        TIGHT_GAP = 20, STAGE_ROOM = 90;

    public const double BIG = 1.35, THEIRS = .65, LEAST = .9, RAISE = .28, LOWER = .25, SLACK = .56, BEAT = .5, ENTER = .22, LEAVE = .2, DROP = 330;

    private static readonly Move[] FIFTY_MOVES = [Move.BatUp, Move.FistPump, Move.BatFlip];

    public static bool IsBig(Kind kind) => kind is Kind.Hundred or Kind.HatTrick;

    public static bool IsBowlers(Kind kind) => kind is Kind.FiveWickets or Kind.HatTrick;

    public static Pose PoseOf(Kind kind) => PoseOf(kind, Move.BatUp, false);

    public static Pose PoseOf(Kind kind, Move move, bool staged) => kind switch
    {
        Kind.Fifty => move switch { Move.FistPump => Pose.Fist, Move.BatFlip => Pose.Flip, _ => Pose.Bat },
        Kind.Hundred => staged ? Pose.Helmet : Pose.Both,
        _ => Pose.Ball,
    };

    /// <summary>What the commentary has to say before it is celebrated.</summary>
    public static Kind? Of(LiveMatchLines.Moment? said) => said switch
    {
        LiveMatchLines.Moment.Fifty => Kind.Fifty,
        LiveMatchLines.Moment.Hundred => Kind.Hundred,
        LiveMatchLines.Moment.FiveWickets => Kind.FiveWickets,
        LiveMatchLines.Moment.HatTrick => Kind.HatTrick,
        _ => null,
    };

    /// <summary>Never the same celebration twice in a row.</summary>
    public static Move Pick(int number, Move? last)
    {
        var moves = FIFTY_MOVES.Where(move => move != last).ToArray();
        return moves[(int)(Math.Abs((long)number) % moves.Length)];
    }

    public static string NumberOf(Kind kind) => kind switch { Kind.Fifty => "50", Kind.Hundred => "100", Kind.FiveWickets => "5", _ => "3" };

    public static int WavesOf(Kind kind) => IsBig(kind) ? 3 : 2;

    /// <summary>Seconds that a moment holds the match.</summary>
    public static double HoldOf(SimulationSpeed speed) => speed switch { SimulationSpeed.SLOW => 2.6, SimulationSpeed.FAST => 1.6, SimulationSpeed.VERY_FAST => 1, _ => 2.4 };

    public static double HoldFor(Kind kind, SimulationSpeed speed, bool theirs) =>
        Math.Max(LEAST, HoldOf(speed) * (IsBig(kind) ? BIG : 1) * (theirs ? THEIRS : 1));

    public static int WavesFor(Kind kind, double seconds) => Math.Clamp((int)Math.Floor((seconds - RAISE - LOWER - SLACK) * 2 + Tiny), 0, WavesOf(kind));

    public static Moment For(Kind kind, SimulationSpeed speed, bool theirs, Move move, bool staged)
    {
        double seconds = HoldFor(kind, speed, theirs);
        int waves = WavesFor(kind, seconds);
        staged &= kind == Kind.Hundred && !theirs;
        if (kind != Kind.Fifty || theirs) move = Move.BatUp;
        var beats = staged ? HelmetUp(seconds, ENTER, LEAVE, waves, DROP)
            : move == Move.BatFlip ? Flip(seconds, ENTER, LEAVE, DROP)
            : move == Move.FistPump ? Pump(seconds, ENTER, LEAVE, DROP)
            : Choreograph(seconds, ENTER, LEAVE, waves, IsBig(kind), DROP);
        if (move != Move.BatUp) waves = 0;
        return new(kind, move, theirs, staged, PoseOf(kind, move, staged), seconds, waves, beats, RowTracks(seconds, beats), staged ? StageTracks(seconds, beats) : null);
    }
}
