/*
 * Paints the signing at the moment held in at, which Apply sets before it redraws both arts.
 * DrawBack paints on the art behind the face, DrawFront on the one over the portrait. Positions
 * come from the tracks in SigningDay, the cloth's form from its outline methods, and the colours
 * from TakeColours, which Begin calls before the first drawing. Every piece opens its frame with
 * Enter and closes it with one Back.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class SigningDayCartoon
{
    private const float Dark = -.14f, Light = .14f, Deep = -.38f, ShadeLine = 88, Crease = 9, Reach = 52, ReachLong = 760, ArmWide = 46, ArmLong = 64, FistSize = 60, Tuck = 150,
        NameTop = 12, GlintReach = 46, GlintWaist = 6, Below = 512 + 60;

    private static readonly (Vector2, Vector2, Vector2) bandOver = (new(-82, -12), new(0, -40), new(82, -12)), bandUnder = (new(-70, 4), new(0, -22), new(70, 4)),
        neckOver = (new(-70, 0), new(0, 24), new(70, 0)), neckUnder = (new(-60, 14), new(0, 42), new(60, 14));

    /// <summary>
    /// Taken once per show, so a kit or skin that changes during it doesn't show here.
    /// </summary>
    private Color cloth, dark, light, deep, skin, knuckle;

    private void TakeColours()
    {
        cloth = kit.color;
        (dark, light, deep) = (Shade(cloth, Dark), Shade(cloth, Light), Shade(cloth, Deep));
        skin = AvatarArt.Tone(look.skinColor);
        knuckle = Shade(skin, Dark);
    }

    /// <summary>
    /// The sign picks the direction and the size the amount: -.14 goes 14 hundredths of the way to
    /// black.
    /// </summary>
    private static Color Shade(Color color, float by) => Color.Lerp(color, by < 0 ? Color.Black : Color.White, MathF.Abs(by));

    /// <summary>
    /// Needs a track with five values per key, as Back and Place have.
    /// </summary>
    private (float x, float y, float turn, Vector2 size) Frame(SigningDay.Track track) => (track.At(at), track.At(at, 1), track.At(at, 2), new(track.At(at, 3), track.At(at, 4)));

    /// <summary>
    /// The caller owes one Back, which also undoes any Move or Size it adds later.
    /// </summary>
    private static void Enter(SigningDayArt art, float x, float y, float turn, Vector2 size)
    {
        art.Keep();
        art.Move(x, y);
        art.Turn(turn);
        art.Size(size.X, size.Y);
    }

    /// <summary>The inside of the neck, which his face hides.</summary>
    private void DrawBack(SigningDayArt art)
    {
        var (x, y, turn, size) = Frame(SigningDay.Place);
        if (y > Below) return;
        Enter(art, RestX + x, y, turn, size);
        art.Size(SigningDay.CollarAt(at), 1);
        art.Oval(0, 14, 74, 34, deep);
        art.Between(bandOver, bandUnder, light);
        art.Back();
    }

    private void DrawFront(SigningDayArt art)
    {
        float across = SigningDay.ReachAt.At(at), high = SigningDay.ReachAt.At(at, 1);
        // The hands' y starts at 596 and is 690 at .94, both beyond Below, so arms and fists are
        // left out while they are under the picture.
        bool reaches = high < Below;
        for (int k = -1; reaches && k <= 1; k += 2)
        {
            Enter(art, RestX + k * across, high, SigningDay.ReachTurn(across, high, k), Vector2.One);
            // The round ends add half the width each, so the arm covers exactly 0 to ReachLong.
            art.Limb(new(0, Reach / 2), new(0, ReachLong - Reach / 2), Reach, skin);
            art.Back();
        }
        if (at < SigningDay.BackGone) DrawShirtsBack(art);
        // The order makes the grip: arms lie under the cloth, fists over it.
        DrawShirtsFront(art);
        if (reaches)
        {
            DrawFist(art, RestX - across, high, skin, knuckle);
            DrawFist(art, RestX + across, high, skin, knuckle);
        }
        foreach (var (place, moves) in SigningDay.Glints)
        {
            float size = moves.At(at);
            if (size <= 0) continue;
            Enter(art, place.X, place.Y, moves.At(at, 1), new(size));
            art.Glint(GlintReach, GlintWaist, Color.White);
            art.Back();
        }
    }

    private void DrawShirtsBack(SigningDayArt art)
    {
        var (x, y, turn, size) = Frame(SigningDay.Back);
        Enter(art, RestX + x, RestY + y, turn, size);
        Span<Vector2> outline = stackalloc Vector2[SigningDay.OutlinePoints];
        // The back's neck is higher than the flat pose's own 34. NameTop is 12, just where
        // neckOver has its middle, half of its control's 24, so band and cloth meet.
        SigningDay.Outline(SigningDay.Shape.Flat, SigningDay.Head, outline, NameTop);
        art.Cloth(outline, cloth, dark, ShadeLine);
        art.Between(neckOver, neckUnder, light);
        art.Back();
    }

    private void DrawShirtsFront(SigningDayArt art)
    {
        var (x, y, turn, size) = Frame(SigningDay.Place);
        // This track's y counts from the square's top, without RestY. It is 600 until .94, so the
        // front isn't drawn before then.
        if (y > Below) return;
        Enter(art, RestX + x, y, turn, size);
        // Arms come before the cloth, which hides their upper ends in the sleeves.
        for (int k = -1; k <= 1; k += 2) DrawArm(art, k, SigningDay.Arms[(k + 1) / 2].At(at));
        Span<Vector2> outline = stackalloc Vector2[SigningDay.OutlinePoints];
        SigningDay.ClothAt(at, brim, outline);
        art.Cloth(outline, cloth, dark, ShadeLine);
        if (SigningDay.CreasesShown.At(at) is > 0 and var creased)
            foreach (var crease in SigningDay.Creases) art.Line(crease, Crease, dark.WithAlpha(creased));

        art.Move(0, SigningDay.NecklineAt(at));
        // Filled before the collar's Size, so this strip stays 10 wide while the flaps spread.
        art.Fill([new(-5, 48), new(5, 48), new(5, 120), new(-5, 120)], dark);
        art.Size(SigningDay.CollarAt(at), 1);
        for (int l = -1; l <= 1; l += 2)
        {
            art.Fill([new(82 * l, -12), new(12 * l, 54), new(62 * l, 72), new(100 * l, 16)], light);
            art.Fill([new(12 * l, 54), new(62 * l, 72), new(56 * l, 58)], dark);
        }
        art.Back();
    }

    /// <param name="k">-1 for the one at the left of the screen.</param>
    /// <param name="far">How far it is out of its sleeve.</param>
    private void DrawArm(SigningDayArt art, int k, float far)
    {
        if (far <= 0) return;
        var (cuff, turn) = SigningDay.CuffAt(at, k, brim);
        float alpha = MathF.Min(far, 1);
        Enter(art, cuff.X, cuff.Y, turn, Vector2.One);
        // At .5 the arm sits 75 up its sleeve, at 1 it is in place. Beyond 1 it reaches further,
        // while alpha stays at 1.
        art.Move(0, (far - 1) * Tuck);
        art.Limb(new(0, ArmWide / 2 - 20), new(0, ArmLong - ArmWide / 2), ArmWide, skin.WithAlpha(alpha));
        DrawFist(art, 0, ArmLong, skin.WithAlpha(alpha), knuckle.WithAlpha(alpha));
        art.Back();
    }

    private static void DrawFist(SigningDayArt art, float x, float y, Color skin, Color knuckles)
    {
        art.Disc(x, y, FistSize / 2, skin);
        // Both curves share their ends, so the knuckles form a crescent, 6 thick in the middle.
        art.Between((new(x - 24, y + 9), new(x, y + 33), new(x + 24, y + 9)), (new(x - 24, y + 9), new(x, y + 21), new(x + 24, y + 9)), knuckles);
    }
}
