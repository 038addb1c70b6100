using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// What all people on the grounds have in common. Sizes are shares of a man's unit.
public sealed partial class GroundCarePen
{
    /// <summary>From this many page units to a man's unit on he has a face, a collar and the like.</summary>
    public const float FINE = 12;

    private const float SHADED = -.16f;

    public void Shadow(Vector2 at, Body body, float radius, Color32 colour) => Dot(at, radius * body.U, radius * body.U * body.E, colour);

    /// <summary>Neck, hair and face; the body faces where he looks.</summary>
    public void Head(Body look, Vector2 centre, Vector2 neck, Color32 skin, Color32 hair)
    {
        float U = look.U, r = .175f * U;
        Vector2 ahead = look.Flat(look.f) * U, aside = look.Flat(new(-look.f.Y, look.f.X)) * U;
        Line(neck, centre + new Vector2(0, .1f * U), MathF.Max(1, .11f * U), Tone(skin, -.1f));
        Dot(centre - .05f * ahead, 1.02f * r, 1.04f * r, hair);
        if (U >= FINE)
            for (int s = -1; s <= 1; s += 2) Dot(centre + r / U * s * aside + new Vector2(0, .02f * U), .035f * U, .045f * U, Tone(skin, -.14f));
        var face = centre + .035f * ahead;
        Dot(face, .94f * r, r, skin);
        Dot(face + new Vector2(.05f, .03f) * U, .55f * r, .62f * r, Tone(skin, -.07f));
        if (U < FINE || look.f.Y <= -.15f) return;
        for (int s = -1; s <= 1; s += 2) Dot(centre + .1008f * ahead + .062f * s * aside + new Vector2(0, .045f * U), .018f * U, .022f * U, hair);
        Dot(centre + .14f * ahead + new Vector2(0, .075f * U), .022f * U, .02f * U, Tone(skin, -.16f));
        var mouth = centre + .119f * ahead + new Vector2(0, .12f * U);
        Line(mouth - .04f * aside, mouth + .04f * aside, MathF.Max(.6f, .02f * U), Tone(skin, -.3f));
    }

    /// <summary>A shirt or vest by its shoulders and waist; the side to the page's right lies in the shade.</summary>
    public void Trunk(Color32 colour, float by, Vector2 shoulder, Vector2 otherShoulder, Vector2 otherWaist, Vector2 waist, float round)
    {
        Solid(colour, shoulder, otherShoulder, otherWaist, waist, round);
        if (shoulder.X > otherShoulder.X) (shoulder, otherShoulder, otherWaist, waist) = (otherShoulder, shoulder, waist, otherWaist);
        Solid(Tone(colour, by), Vector2.Lerp(shoulder, otherShoulder, .62f), otherShoulder, otherWaist, Vector2.Lerp(waist, otherWaist, .62f), .55f * round);
    }

    public void Limb(Vector2 p, Vector2 q, float w, Color32 colour) => Limb(p, q, w, colour, SHADED);

    public void Hand(Vector2 at, float U, float radius, Color32 skin)
    {
        Dot(at, radius * U, skin);
        Dot(at + new Vector2(.02f, .015f) * U, .04f * U, Tone(skin, -.1f));
    }
}
