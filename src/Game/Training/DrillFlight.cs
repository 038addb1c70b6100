using System.Numerics;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// Where a drill's ball is at a moment, and how the bat stands. The drill is drawn on 320 by 220 units, y down: the bowler at the
/// top, the batter at the bottom, and a pitch that grows wider towards him. A depth of 0 is the bowler's hand, 1 is just past the bat.
/// </summary>
/// <param name="BatTurn">Degrees.</param>
public readonly record struct DrillFlight(float X, float Y, float ShadowY, float Size, float BatTurn = 0)
{
    public const float Width = 320, Height = 220, Middle = 160;
    private const float Bounce = .56f;

    private static readonly DrillFlight InHand = new(Middle, 32, 50, 3);

    public static float PitchHalf(float depth) => 25 + 29 * depth;

    /// <param name="across">In halves of the pitch's width there.</param>
    public static Vector2 Ground(float across, float depth) => new(Middle + across * PitchHalf(depth), 50 + 195 * depth);

    public static DrillFlight At(TrainingSession session)
    {
        bool played = session.phase == 1;
        float share = played ? session.impact : Math.Clamp(session.elapsed / Training.Duration(session), 0, 1);
        float after = played ? Math.Clamp(session.elapsed / Training.FeedbackTime, 0, 1) : 0;
        int outcome = played && session.deliveries.Count > 0 ? session.deliveries[^1] : 0;
        return Training.GameOf(session) switch
        {
            "release" => played ? Released(after, outcome > 0) : InHand,
            "length" => played && session.landed ? Landing(session, after) : InHand,
            _ when !played => Straight(share),
            "gap" when session.lane >= 0 => Hit(session, share, after, outcome > 0),
            "gap" => Past(share, after),
            _ => outcome > 0 ? Blocked(share, after) : Past(share, after),
        };
    }

    private static DrillFlight Straight(float depth)
    {
        float ground = 50 + 195 * depth;
        return new(Middle, ground - 18 * MathF.Abs(depth - Bounce) / Bounce, ground, 3 + 3 * depth);
    }

    private static DrillFlight Past(float depth, float after) => Straight(MathF.Min(depth + .55f * after, 1.25f));

    private static float Swing(float after) => -65 * MathF.Sin(MathF.Min(3 * after, 1) * MathF.PI);

    private static DrillFlight Blocked(float depth, float after)
    {
        var ball = Straight(depth);
        return new(Middle - 12 * after, ball.Y - 78 * after, ball.ShadowY - 78 * after, ball.Size - 1.4f * after, Swing(after));
    }

    private static DrillFlight Hit(TrainingSession session, float depth, float after, bool scored)
    {
        bool through = scored && session.lane == Training.Lane(session);
        float f = MathF.Min(after * (through ? 1.4f : 2.2f), 1), to = through ? -12 : 76;
        var ball = Straight(depth);
        return new(Middle + f * (60 + 100 * session.lane - Middle), float.Lerp(ball.Y, to, f), float.Lerp(ball.ShadowY, to, f), MathF.Max(ball.Size - 1.6f * f, 2), Swing(after));
    }

    private static DrillFlight Released(float after, bool onLine)
    {
        var ball = Straight(after);
        // The batter swings when the ball has reached him.
        return onLine ? ball with { X = Middle + 5 * MathF.Sin(after * MathF.PI), BatTurn = Swing(MathF.Max(0, after - .6f)) } : ball with { X = Middle + 42 * after * after };
    }

    private static DrillFlight Landing(TrainingSession session, float after)
    {
        float flown = MathF.Min(after / .6f, 1), on = MathF.Max(after - .6f, 0) / .4f, left = 1 - flown;
        float depth = .22f * on + (1 - left * left) * session.landingY, ground = 50 + 195 * depth;
        float high = flown < 1 ? 18 * left : 8 * MathF.Sin(on * MathF.PI);
        return new(Middle + flown * session.landingX * PitchHalf(depth), ground - high, ground, 3 + 3 * depth);
    }
}
