using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

public enum Pose
{
    Sits, Stands,
    /// <summary>On his feet with both arms up.</summary>
    Cheers,
    /// <summary>One arm up, for a catch or a wave.</summary>
    Waves,
}

public enum Hat { None, Cap, Sun, Wig }

/// <summary>
/// The one person of all pictures: a spectator, a queue at the van, a family on its rug. He looks the same
/// in every pose, from three pixels to sixty.
/// </summary>
/// <param name="Club">wears the home club's shirt, which the game tints</param>
public sealed record Person(SKColor Shirt, SKColor Skin, SKColor Hair, bool Club, Hat Hat = Hat.None, SKColor HatColour = default, bool LongHair = false, bool ClubHat = false)
{
    private static readonly SKColor trousers = Brush.Hex("#46566B"), shoes = Brush.Hex("#3A3433");

    private static readonly (double, double)[]
        trunk = [(-.02, .232), (.1, .226), (.26, .25), (.42, .286), (.5, .284), (.565, .235), (.61, .15), (.64, .08)],
        specks = [(0, .24), (.3, .27), (.52, .28), (.64, .08)];

    /// <summary>The same seed is the same person.</summary>
    public static Person Of(Grain grain, int seed, double clubShare = .34)
    {
        bool club = grain.At(seed, 901) < clubShare;
        double hat = grain.At(seed, 904);
        double skin = grain.At(seed, 903);
        // Fair hair goes with the fairest skin only, or it wouldn't be seen; grey with every one.
        int tones = skin < .2 ? Palette.Hair.Length : skin < .4 ? 4 : 3;
        var hair = grain.At(seed, 905) < .1 ? Palette.Grey : Palette.Hair[(int)(grain.At(seed, 908) * tones)];
        return new(club ? Palette.Tinted : Palette.Shirts.Pick(grain.At(seed, 902)), Palette.Skins.Pick(skin), hair, club,
            hat < .3 ? Hat.Cap : hat < .38 ? Hat.Sun : Hat.None, hat < .16 ? Palette.Tinted : hat < .3 ? Palette.Shirts.Pick(grain.At(seed, 906)) : Palette.Cream, grain.At(seed, 907) < .4, hat < .16);
    }

    /// <summary>He sits or stands on the frame's origin and looks forward. Size 1 is a grown-up in metres.</summary>
    /// <param name="detail">0 for a speck in a full stand, 1 seen from above, 2 and 3 with hands and a face</param>
    public void Build(Mesh mesh, Frame at, Pose pose, int detail, double sway = 0)
    {
        Part cloth = Part.Person | (Club ? Part.Club : Part.Plain), body = Part.Person;
        bool sits = pose == Pose.Sits;
        // Seen from above one who cheers keeps his shirt in view: only his arms say that he is up.
        double hip = sits || (detail == 1 && pose != Pose.Stands) ? .12 : .78, neck = hip + .62, head = neck + .27;
        int round = Math.Min(detail, 2);
        // The trunk: a hem, a waist, broad round shoulders.
        mesh.Lathe(at, hip, .66, Shirt, cloth, detail switch { 0 => 6, 1 => 9, _ => 22 }, detail == 0 ? specks : trunk);
        Legs(mesh, at, sits, hip, detail, body);
        // The head is larger than life: it carries the expression. From above it would hide the shirt.
        var top = detail == 1 ? at.Moved(0, 0, head * .2, .8) : at;
        mesh.Ball(top, 0, .02, head, .2, .2, .225, Skin, body, Math.Max(round, detail > 2 ? 3 : 0));
        Top(mesh, top, head, round, body);
        if (detail > 1) Face(mesh, top, head, pose != Pose.Sits, body);
        if (detail > 0) Arms(mesh, at, pose, neck - .1, sway, detail, cloth, body);
        else if (pose == Pose.Cheers)
            foreach (int side in (int[])[-1, 1]) mesh.Rod(Skin, at.At(side * .26, 0, neck - .1), at.At(side * .4, .05, neck + .62), .075, .07, 4, body);
    }

    /// <summary>The raised hand of one who waves.</summary>
    public static Vector3 RaisedHand(Frame at, double sway = 0) => at.At(.38 + sway * .1, .12, 1.86);

    private static void Legs(Mesh mesh, Frame at, bool sits, double hip, int detail, Part part)
    {
        // From above nobody sees legs; in a full stand neither.
        if (detail == 1 || (detail == 0 && sits)) return;
        int sides = detail > 1 ? 10 : 5;
        float thick = at.Right.Length();
        foreach (int side in (int[])[-1, 1])
        {
            if (sits)
            {
                // The knees stay clear of the seat in front.
                mesh.Rod(trousers, at.At(side * .12, .02, hip), at.At(side * .14, .35, hip), .1 * thick, .09 * thick, sides, part);
                mesh.Rod(trousers, at.At(side * .14, .35, hip), at.At(side * .14, .33, hip - .4), .085 * thick, .07 * thick, sides, part);
            }
            else mesh.Rod(trousers, at.At(side * .11, 0, hip + .05), at.At(side * .13, 0, .08), .11 * thick, .08 * thick, sides, part);
            if (detail > 1) mesh.Ball(at, side * .13, sits ? .36 : .06, sits ? hip - .42 : .06, .08, .14, .06, shoes, part, 1);
        }
    }

    private void Top(Mesh mesh, Frame at, double head, int round, Part part)
    {
        var felt = part | (ClubHat ? Part.Club : Part.Plain);
        // Hair leaves the face free: it lies a little behind and above.
        if (Hat == Hat.None) mesh.Ball(at, 0, -.045, head + .055, .228, .215, .228, Hair, part, round, -.35);
        else if (Hat != Hat.Wig) mesh.Ball(at, 0, -.05, head - .03, .208, .18, .17, Hair, part, round);
        if (LongHair && round > 0)
        {
            // It falls behind the ears onto the shoulders: below the chin it would be a beard.
            mesh.Ball(at, 0, -.12, head - .06, .2, .11, .2, Hair, part, round);
            foreach (int side in (int[])[-1, 1]) mesh.Ball(at, side * .185, -.06, head - .13, .062, .085, .23, Hair, part, round);
        }
        switch (Hat)
        {
            case Hat.Cap:
                // High on the head, with a peak that leaves the eyes free, also for those who look down on him.
                mesh.Ball(at, 0, -.02, head + .07, .229, .232, .19, HatColour, felt, round, 0);
                mesh.Ball(at, 0, .2, head + .1, .155, .15, .022, Brush.Dark(HatColour, .2), felt, round);
                break;
            case Hat.Sun:
                mesh.Ball(at, 0, -.03, head + .125, .36, .35, .028, HatColour, part, round);
                mesh.Ball(at, 0, -.03, head + .125, .22, .22, .16, HatColour, part, round, 0);
                if (round > 1) mesh.Ball(at, 0, -.03, head + .15, .224, .224, .03, Brush.Dark(HatColour, .45), part, round);
                break;
            case Hat.Wig:
                mesh.Ball(at, 0, -.05, head + .06, .33, .3, .28, HatColour, part, round, -.4);
                break;
        }
    }

    private void Face(Mesh mesh, Frame at, double head, bool excited, Part part)
    {
        SKColor mouth = Brush.Hex("#7E2E2A"), brow = Brush.Dark(Hair, .2);
        double thin = at.Up.Length();
        foreach (int side in (int[])[-1, 1])
        {
            mesh.Ball(at, side * .075, .203, head + .015, .027, .02, excited ? .036 : .032, Palette.Ink, part, 1);
            // Arched brows: friendly, neither cross nor worried.
            double lift = head + (excited ? .106 : .088);
            if (Hat is Hat.None or Hat.Wig)
            {
                mesh.Rod(brow, at.At(side * .042, .215, lift), at.At(side * .08, .205, lift + .016), .011 * thin, sides: 5, part: part);
                mesh.Rod(brow, at.At(side * .08, .205, lift + .016), at.At(side * .12, .187, lift - .004), .011 * thin, sides: 5, part: part);
            }
            mesh.Ball(at, side * .2, .01, head - .005, .035, .04, .055, Skin, part, 1);
        }
        mesh.Ball(at, 0, .225, head - .035, .028, .03, .028, Brush.Mix(Skin, new(0xC0, 0x60, 0x40), .22), part, 1);
        if (excited)
        {
            mesh.Ball(at, 0, .178, head - .112, .068, .035, .048, mouth, part, 1);
            mesh.Ball(at, 0, .186, head - .09, .05, .032, .014, Palette.White, part, 1);
            return;
        }
        // A smile of three strokes.
        (double X, double Z)[] curve = [(-.062, -.088), (-.024, -.112), (.024, -.112), (.062, -.088)];
        Vector3 OnFace((double X, double Z) point) => at.At(point.X, .199 - Math.Abs(point.X) * .16, head + point.Z);
        for (int i = 1; i < curve.Length; i++) mesh.Rod(mouth, OnFace(curve[i - 1]), OnFace(curve[i]), .011 * thin, sides: 5, part: part);
    }

    private void Arms(Mesh mesh, Frame at, Pose pose, double shoulder, double sway, int detail, Part cloth, Part body)
    {
        int sides = detail > 1 ? 10 : 5;
        float thick = at.Right.Length();
        foreach (int side in (int[])[-1, 1])
        {
            bool up = pose == Pose.Cheers || (pose == Pose.Waves && side > 0);
            Vector3 from = at.At(side * .27, 0, shoulder), elbow, hand;
            // Seen from above arms reach out in a V, or nobody would notice them.
            if (up && detail == 1) (elbow, hand) = (at.At(side * .42, .14, shoulder + .12), at.At(side * .54 + sway * .09, .42 + side * sway * .08, shoulder + .36));
            else if (up) (elbow, hand) = (at.At(side * (.42 + sway * .04), .08, shoulder + .24), at.At(side * .38 + sway * .1, .12, shoulder + .56));
            else if (pose == Pose.Sits) (elbow, hand) = (at.At(side * .35, .06, shoulder - .28), at.At(side * .17, .36, shoulder - .3));
            else (elbow, hand) = (at.At(side * .37, .02, shoulder - .28), at.At(side * .36, .14, shoulder - .52));
            mesh.Rod(Shirt, from, elbow, .085 * thick, .08 * thick, sides, cloth);
            mesh.Rod(Skin, elbow, hand, .062 * thick, .052 * thick, sides, body);
            double palm = up && detail == 1 ? .1 : .075;
            mesh.Ball(at with { Origin = hand }, 0, 0, 0, palm, palm, palm, up && detail == 1 ? Brush.Light(Skin, .35) : Skin, body, Math.Min(detail - 1, 1));
        }
    }
}
