using System.Numerics;

namespace Kestova.Screens;

/// <summary>
/// A ball over the practice ground, which is drawn on 320 by 220 units, y down: the bowler at the top, the batter at the bottom, and
/// a pitch that grows wider towards him. A depth of 0 is the bowler's end, 1 is just behind the batter's wicket.
/// </summary>
/// <param name="X">Units to the right of the middle.</param>
/// <param name="High">Units over the ground, as long as they are at the near wicket: its stumps are 30 high.</param>
public readonly record struct DrillBall(float X, float Depth, float High = 0)
{
    public const float Width = 320, Height = 220, Middle = 160, NearWicket = .8f, FarWicket = -.015f;

    /// <summary>Where the bowler lets go, and where a ball pitches that is bowled to be hit.</summary>
    private const float Hand = 78, Bounce = .56f;

    public static float PitchHalf(float depth) => 25 + 29 * depth;

    /// <summary>How large things are there; 1 at the near wicket.</summary>
    public static float Size(float depth) => .607f + .491f * depth;

    /// <param name="across">In halves of the pitch's width there.</param>
    public static Vector2 Ground(float across, float depth) => new(Middle + across * PitchHalf(depth), 50 + 195 * depth);

    public Vector2 Shadow => new(Middle + X, 50 + 195 * Depth);

    public Vector2 Place => Shadow - new Vector2(0, High * Size(Depth));

    /// <summary>It leaves the line after it pitches: whoever doesn't play it sees it pass outside off.</summary>
    /// <param name="off">The batter's off side: 1 is the right.</param>
    public static DrillBall Bowled(float depth, float off) => Bowled(depth, Bounce, 0) with { X = off * 70 * MathF.Max(0, depth - Bounce) };

    /// <param name="pitches">The depth at which it comes down.</param>
    /// <param name="across">Its line there, in halves of the pitch.</param>
    public static DrillBall Bowled(float depth, float pitches, float across)
    {
        float fallen = depth / pitches, risen = MathF.Min((depth - pitches) / .3f, 1);
        return new(across * PitchHalf(depth) * MathF.Min(fallen, 1), depth, fallen < 1 ? Hand * (1 - .5f * fallen - .5f * fallen * fallen) : 26 * risen * (2 - risen));
    }

    /// <summary>From the bat to another place on the ground.</summary>
    /// <param name="seconds">Since the hand's sign; the bat comes down first.</param>
    /// <param name="takes">Seconds for the whole way.</param>
    /// <param name="high">At the top of its arc.</param>
    public DrillBall HitTo(Vector2 place, float seconds, float takes, float high)
    {
        float share = Math.Clamp((seconds - BatterPose.ComesDown) / takes, 0, 1);
        float depth = (place.Y - 50) / 195, eased = 1 - (1 - share) * (1 - share);
        return new(float.Lerp(X, place.X - Middle, eased), float.Lerp(Depth, depth, eased), High * (1 - share) * (1 - share) * (1 - share) + high * MathF.Sin(share * MathF.PI));
    }
}
