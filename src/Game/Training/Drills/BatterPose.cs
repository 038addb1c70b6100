using System.Numerics;

namespace Kestova.Screens;

/// <summary>How a right-handed batter stands, seen from behind his wicket: his bat is at the right. Units as for <see cref="DrillBatter"/>.</summary>
/// <param name="Blade">From the hands to the bat's toe. It is short while the bat points at who watches.</param>
/// <param name="Lean">Of the shoulders over the bat.</param>
public readonly record struct BatterPose(Vector2 Hands, Vector2 Blade, float Lean = 0)
{
    public static readonly BatterPose Stance = new(new(13, 35), new(3, -33)), Lifted = new(new(11, 45), new(7, 21)), Block = new(new(28, 40), new(0, -34), 6),
        Leave = new(new(5, 55), new(9, 25), -2), Aside = new(new(15, 37), new(2, -35), -2);

    /// <summary>Where the bat ends up after a hit through the off side, straight and through the leg side.</summary>
    public static readonly BatterPose[] Hits = [new(new(27, 50), new(24, 16), 5), new(new(15, 62), new(3, 27), 2), new(new(-7, 56), new(-25, 12), -3)];

    /// <summary>Seconds from the hand's sign until he meets the ball.</summary>
    public const float ComesDown = .07f;

    private static readonly BatterPose meets = new(new(26, 38), new(4, -33), 5);

    /// <param name="share">Of the ball's time.</param>
    public static BatterPose Waiting(float share) => Between(Stance, Lifted, (share - .25f) / .25f);

    /// <summary>He has let the ball pass.</summary>
    /// <param name="seconds">Since it was through.</param>
    public static BatterPose Left(float seconds) => Between(Lifted, Stance, (seconds - .3f) / .5f);

    /// <param name="seconds">Since the hand's sign.</param>
    public static BatterPose Played(BatterPose shot, float seconds) => seconds switch
    {
        < ComesDown => Between(Lifted, meets, seconds / ComesDown),
        < .25f => Between(meets, shot, (seconds - ComesDown) / .18f),
        _ => Between(shot, Stance, (seconds - 1) / .35f),
    };

    private static BatterPose Between(BatterPose from, BatterPose to, float share)
    {
        share = Math.Clamp(share, 0, 1);
        share = share * share * (3 - 2 * share);
        return new(Vector2.Lerp(from.Hands, to.Hands, share), Vector2.Lerp(from.Blade, to.Blade, share), float.Lerp(from.Lean, to.Lean, share));
    }
}
