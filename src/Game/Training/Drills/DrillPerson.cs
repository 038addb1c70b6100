using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What one of the two people of a drill looks like.</summary>
public readonly record struct DrillLook(Color Skin, Color Hair, Color Beard, Color Shirt)
{
    /// <summary>Who helps the player: he wears no club's colour.</summary>
    public static readonly DrillLook Helper = new(Color.Hex("#B88D65"), Color.Hex("#3D2F28"), Color.Clear, Color.Hex("#8A908C"));

    public Color Shade => Color.Lerp(Shirt, Color.Black, .24f);

    public static DrillLook Of(Player player, Color shirt)
    {
        if (player.profile?.getCustomAvatar() is not { } avatar) return Helper with { Shirt = shirt };
        var hair = AvatarArt.Aged(AvatarArt.Tone(avatar.hairColor), AvatarArt.GreyingFor(avatar, player.age).hair, 1);
        return new(AvatarArt.Tone(avatar.skinColor), string.IsNullOrEmpty(avatar.hair) ? Color.Clear : hair, string.IsNullOrEmpty(avatar.beard) ? Color.Clear : hair, shirt);
    }
}

/// <summary>Draws people 75 units tall, two and a half times the stumps, with the ground between their feet at the origin and y up.</summary>
internal static class DrillPerson
{
    public static readonly Color Whites = Color.Hex("#F7F5EA"), Strap = Color.Hex("#C9C6B6"), Shoe = Color.Hex("#EDEBE0");

    /// <summary>Soft at its rim.</summary>
    public static void Shadow(Pen pen, Vector2 at, float wide)
    {
        for (int i = 0; i < 12; i++) pen.Ellipse(at, new Vector2(wide, wide * .27f) * (1 - .06f * i), Color.Black.WithAlpha(.032f));
    }

    /// <summary>A sleeve, the bare forearm, and between them an elbow that bends downwards.</summary>
    public static void Arm(Pen pen, Vector2 shoulder, Vector2 hand, Color sleeve, Color skin)
    {
        const float half = 13.5f;
        var way = hand - shoulder;
        float apart = MathF.Max(way.Length() / 2, .01f), bend = MathF.Sqrt(MathF.Max(0, half * half - apart * apart));
        var aside = new Vector2(way.Y, -way.X) / (2 * apart);
        var elbow = (shoulder + hand) / 2 + (aside.Y > 0 ? -aside : aside) * MathF.Min(bend, 8);
        pen.Line(elbow, hand, 4, skin);
        pen.Line(shoulder, elbow, 6, sleeve);
    }
}
