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
public sealed record Person(SKColor Shirt, SKColor Skin, SKColor Hair, bool Club, Hat Hat = Hat.None, SKColor HatColour = default, bool LongHair = false)
{
    private static readonly SKColor trousers = Brush.Hex("#46566B"), shoes = Brush.Hex("#3A3433");

    /// <summary>The same seed is the same person.</summary>
    public static Person Of(Grain grain, int seed, double clubShare = .34)
    {
        bool club = grain.At(seed, 901) < clubShare;
        double hat = grain.At(seed, 904);
        return new(club ? Palette.Tinted : Palette.Shirts.Pick(grain.At(seed, 902)), Palette.Skins.Pick(grain.At(seed, 903)), Palette.Hair.Pick(grain.At(seed, 905)), club,
            hat < .13 ? Hat.Cap : hat < .2 ? Hat.Sun : Hat.None, hat < .13 ? Palette.Shirts.Pick(grain.At(seed, 906)) : Palette.Cream, grain.At(seed, 907) < .4);
    }

    /// <summary>He sits or stands on the frame's origin and looks forward. Size 1 is a grown-up in metres.</summary>
    /// <param name="detail">0 for a speck in a full stand, 1 seen from above, 2 and 3 with hands and a face</param>
    public void Build(Mesh mesh, Frame at, Pose pose, int detail, double sway = 0)
    {
        Part cloth = Part.Person | (Club ? Part.Club : Part.Plain), body = Part.Person;
        bool sits = pose == Pose.Sits;
        double hip = sits ? .12 : .78, neck = hip + .62, head = neck + .27;
        int round = Math.Min(detail, 2);
        // The trunk: broad shoulders, a little narrower at the hip.
        mesh.Ball(at, 0, 0, hip + .3, .27, .18, .37, Shirt, cloth, round);
        if (detail > 0) mesh.Ball(at, 0, .01, neck - .1, .31, .17, .14, Shirt, cloth, round);
        Legs(mesh, at, sits, hip, detail, body);
        // The head is larger than life: it carries the expression.
        mesh.Ball(at, 0, .02, head, .2, .2, .225, Skin, body, Math.Max(round, detail > 2 ? 3 : 0));
        Top(mesh, at, head, round, body);
        if (detail > 1) Face(mesh, at, head, pose != Pose.Sits, body);
        if (detail > 0) Arms(mesh, at, pose, neck - .1, sway, detail, cloth, body);
        else if (pose == Pose.Cheers)
            foreach (int side in (int[])[-1, 1]) mesh.Rod(Skin, at.At(side * .26, 0, neck - .1), at.At(side * .4, .05, neck + .62), .075, .07, 4, body);
    }

    private static void Legs(Mesh mesh, Frame at, bool sits, double hip, int detail, Part part)
    {
        if (detail == 0 && sits) return;
        int sides = detail > 1 ? 10 : 5;
        float thick = at.Right.Length();
        foreach (int side in (int[])[-1, 1])
        {
            if (sits)
            {
                mesh.Rod(trousers, at.At(side * .12, .02, hip), at.At(side * .14, .44, hip), .1 * thick, .09 * thick, sides, part);
                mesh.Rod(trousers, at.At(side * .14, .44, hip), at.At(side * .14, .46, hip - .4), .085 * thick, .07 * thick, sides, part);
            }
            else mesh.Rod(trousers, at.At(side * .11, 0, hip + .05), at.At(side * .13, 0, .08), .11 * thick, .08 * thick, sides, part);
            if (detail > 1) mesh.Ball(at, side * .13, sits ? .52 : .06, sits ? hip - .42 : .06, .08, .14, .06, shoes, part, 1);
        }
    }

    private void Top(Mesh mesh, Frame at, double head, int round, Part part)
    {
        // Hair leaves the face free: it lies a little behind and above.
        if (Hat != Hat.Wig) mesh.Ball(at, 0, -.035, head + .045, .215, .2, .215, Hair, part, round, -.35);
        if (LongHair && round > 0) mesh.Ball(at, 0, -.1, head - .1, .2, .13, .26, Hair, part, round);
        switch (Hat)
        {
            case Hat.Cap:
                mesh.Ball(at, 0, 0, head + .07, .225, .225, .19, HatColour, part, round, 0);
                mesh.Ball(at, 0, .2, head + .08, .16, .17, .025, Brush.Dark(HatColour, .12), part, round);
                break;
            case Hat.Sun:
                mesh.Ball(at, 0, 0, head + .09, .38, .38, .03, HatColour, part, round);
                mesh.Ball(at, 0, 0, head + .09, .22, .22, .18, HatColour, part, round, 0);
                break;
            case Hat.Wig:
                mesh.Ball(at, 0, -.05, head + .06, .33, .3, .28, HatColour, part, round, -.4);
                break;
        }
    }

    private void Face(Mesh mesh, Frame at, double head, bool excited, Part part)
    {
        var mouth = Brush.Hex("#7E2E2A");
        foreach (int side in (int[])[-1, 1])
        {
            mesh.Ball(at, side * .075, .202, head + .02, .026, .02, excited ? .034 : .03, Palette.Ink, part, 1);
            mesh.Rod(Hair, at.At(side * .04, .212, head + .09), at.At(side * .115, .19, head + (excited ? .105 : .085)), .011 * at.Up.Length(), sides: 5, part: part);
            mesh.Ball(at, side * .2, .01, head - .005, .035, .04, .055, Skin, part, 1);
        }
        mesh.Ball(at, 0, .225, head - .035, .028, .03, .028, Brush.Mix(Skin, new(0xC0, 0x60, 0x40), .22), part, 1);
        if (excited) mesh.Ball(at, 0, .185, head - .105, .07, .035, .045, mouth, part, 1);
        else mesh.Ball(at, 0, .186, head - .1, .062, .03, .014, mouth, part, 1);
    }

    private void Arms(Mesh mesh, Frame at, Pose pose, double shoulder, double sway, int detail, Part cloth, Part body)
    {
        int sides = detail > 1 ? 10 : 5;
        float thick = at.Right.Length();
        foreach (int side in (int[])[-1, 1])
        {
            bool up = pose == Pose.Cheers || (pose == Pose.Waves && side > 0);
            Vector3 from = at.At(side * .27, 0, shoulder), elbow, hand;
            if (up) (elbow, hand) = (at.At(side * (.42 + sway * .04), .08, shoulder + .24), at.At(side * .38 + sway * .1, .12, shoulder + .56));
            else if (pose == Pose.Sits) (elbow, hand) = (at.At(side * .35, .06, shoulder - .28), at.At(side * .17, .36, shoulder - .3));
            else (elbow, hand) = (at.At(side * .37, .02, shoulder - .28), at.At(side * .36, .14, shoulder - .52));
            mesh.Rod(Shirt, from, elbow, .085 * thick, .08 * thick, sides, cloth);
            mesh.Rod(Skin, elbow, hand, .062 * thick, .052 * thick, sides, body);
            if (detail > 0) mesh.Ball(at with { Origin = hand }, 0, 0, 0, .075, .075, .075, Skin, body, Math.Min(detail - 1, 1));
        }
    }
}
