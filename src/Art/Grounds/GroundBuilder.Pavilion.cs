/*
 * Builds the pavilion out of boxes, rods, faces and gables, with more pieces as
 * ground.PavilionStage rises. Pavilion reads the measures once and hands them to its helpers,
 * which draw straight into Mesh and return nothing. Two frames carry the positions, one at the
 * veranda's front edge and one moved back by PORCH to the house wall. In both, y grows towards the
 * pitch, so the building itself lies at negative y. Flag also serves the roof masts, which pass a
 * foot of their own.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

// The pavilion: from a hut with a veranda to a house with two towers, always on the same spot and always with a clock.
public sealed partial class GroundBuilder
{
    /// <summary>How deep the veranda is, behind which the house begins.</summary>
    public const double PORCH = 3.2;

    /// <summary>On the ground before the middle of the front, looking at the pitch.</summary>
    public Frame PavilionFrame => Frame.Facing(Mesh.Polar(ground.PavilionFront, GroundModel.PAVILION), GroundModel.PAVILION + 180);

    private void Pavilion()
    {
        var at = PavilionFrame;
        int stage = ground.PavilionStage;
        double wide = ground.PavilionWidth, deep = ground.PavilionDeep, high = ground.PavilionHigh, rise = ground.PavilionRise;
        var body = at.Moved(0, -PORCH, 0);
        SKColor wall = stage >= 5 ? Brush.Hex("#D98F6C") : stage >= 4 ? Palette.Cream : Palette.White, tiles = stage < 4 ? Palette.Tiles : Palette.Copper;
        Mesh.House(body, wide, deep - PORCH, high, rise, wall, tiles, 3 + stage * 2, stage >= 5 ? 3 : stage >= 3 ? 2 : 1, chimney: stage < 4);
        Veranda(at, wide, stage);
        Dormer(body, 0, deep - PORCH, high, rise, stage == 1 ? 3.4 : 4.6, wall, tiles);
        // A wing is 5.2 wide with its middle 3.3 in from the end of the house, so it covers the
        // stretch from .7 to 5.9 inside that end. Veranda gives up twice 5.9, its 11.8, to stop
        // where the wings begin; these numbers must change together.
        if (stage >= 2)
            foreach (int side in (int[])[-1, 1]) Wing(at, side * (wide / 2 - 3.3), stage, high, wall, tiles);
        if (stage >= 4)
            foreach (int side in (int[])[-1, 1]) Turret(body, side * (wide / 2 + 1), -(deep - PORCH) * .3, high + 2.5, stage);
        // White benches before the house, and a row of flower tubs.
        for (int i = 0; i < 3 + stage; i++)
        {
            // The front is cut into 3 + stage equal slots with a bench in the middle of each. At
            // stage 2 the third of five slots falls on x = 0, and the next line drops it to keep
            // the way to the steps open.
            double x = -wide / 2 + wide * (i + .5) / (3 + stage);
            if (Math.Abs(x) < 2.6) continue;
            Mesh.Box(at, x - 1.2, x + 1.2, 1.5, 2, 0, .5, Palette.White);
            Mesh.Box(at, x - 1.2, x + 1.2, 1.3, 1.5, 0, 1.1, Palette.White);
        }
        // Only the spot is taken from body, 3 in from one end at ridge height; Flag ignores which
        // way the frame faces.
        if (scale == Scale.Side) Flag(body.Moved(-wide / 2 + 3, -(deep - PORCH) / 2, high + rise), 7.5, 4.4);
    }

    private void Veranda(Frame at, double wide, int stage)
    {
        // The wings stand before its ends.
        if (stage >= 2) wide -= 11.8;
        double w = wide / 2, roof = stage == 1 ? 2.9 : 3.3;
        Mesh.Box(at, -w, w, -PORCH, 0, 0, .5, Palette.Wood, Palette.DarkWood);
        for (int i = 0; i < 3; i++) Mesh.Box(at, -1.6, 1.6, i * .5, i * .5 + .5, 0, .5 - i * .16, Palette.Cream);
        // This counts the gaps, so the loop sets one post more: six gaps and seven posts at stage
        // 1. The number stays even, which puts a post at x = 0 and lets the rail leave out the two
        // gaps beside it, where the steps arrive.
        int posts = 4 + stage * 2;
        for (int i = 0; i <= posts; i++)
        {
            double x = -w + .2 + (wide - .4) * i / posts;
            Mesh.Rod(Palette.White, at.At(x, -.3, .5), at.At(x, -.3, roof), .14, sides: 5);
            if (i < posts && i != posts / 2 && i != posts / 2 - 1) Mesh.Box(at, x, x + (wide - .4) / posts, -.36, -.26, 1.15, 1.3, Palette.White);
        }
        // An awning in the club's colour.
        double over = stage >= 2 ? 0 : .3;
        // The cloth falls by .9 from the house wall to a line .5 beyond the veranda's edge; the
        // second face hangs from that line as a border .35 deep.
        Mesh.Face(Palette.Tinted, Part.Club, at.At(-w - over, -PORCH, roof + .9), at.At(w + over, -PORCH, roof + .9), at.At(w + over, .5, roof), at.At(-w - over, .5, roof));
        Mesh.Face(Palette.Tinted, Part.Club, at.At(-w - over, .5, roof), at.At(w + over, .5, roof), at.At(w + over, .5, roof - .35), at.At(-w - over, .5, roof - .35));
        if (stage < 3) return;
        // The members' balcony above it.
        Mesh.Box(at, -w, w, -PORCH, -.4, roof + .95, roof + 1.15, Palette.Cream);
        for (int i = 0; i <= 16; i++) Mesh.Rod(Palette.White, at.At(-w + w * i / 8, -.45, roof + 1.1), at.At(-w + w * i / 8, -.45, roof + 2.1), .06, sides: 3);
        Mesh.Box(at, -w, w, -.52, -.38, roof + 2.05, roof + 2.2, Palette.White);
    }

    /// <summary>A gable across the roof with its own small roof; the clock looks at the pitch.</summary>
    private void Dormer(Frame body, double x, double deep, double high, double rise, double wide, SKColor wall, SKColor tiles)
    {
        // The box runs from the middle of the house's depth to a point 12% behind its front wall,
        // and starts .2 below the eaves so that no gap shows under it.
        double front = -deep * .12, up = high + .4, tall = rise * .62 + .6;
        Mesh.Box(body, x - wide / 2, x + wide / 2, -deep / 2, front, high - .2, up + tall, wall);
        // Its ridge runs towards the pitch: a gable turned by a quarter.
        var turned = new Frame(body.At(x - wide / 2, (front - deep / 2) / 2, 0), body.Forward, -body.Right, body.Up);
        // In the turned frame, length runs towards the pitch and depth runs across, so the origin
        // lies on one side of the box, halfway along it. With deep = 10 the box spans -5 to -1.2,
        // which is 3.8, and the .2 lets the roof reach slightly past it.
        Mesh.Gable(turned, deep / 2 + front + .2, wide, up + tall, wide * .42, tiles, wall, .45);
        Mesh.Clock(body, x, front, up + tall * .62, Math.Min(1.35, wide * .3));
    }

    private void Wing(Frame at, double x, int stage, double high, SKColor wall, SKColor tiles)
    {
        // The front stands .4 before the veranda's edge, so a box 5 deep ends at -4.6, 1.4 behind
        // the house wall at -PORCH, and leaves no gap.
        double wide = 5.2, deep = 5;
        var front = at.Moved(x, .4, 0);
        Mesh.Box(front, -wide / 2, wide / 2, -deep, 0, 0, high, wall);
        var turned = new Frame(front.At(-wide / 2, -deep / 2 - 1.6, 0), front.Forward, -front.Right, front.Up);
        // Moving the centre back by 1.6 and adding 3.2 to the length keeps the gable flush in
        // front, while its ridge runs 3.2 past the box into the main roof.
        Mesh.Gable(turned, deep + 3.2, wide, high, 2.3, tiles, wall, .5);
        // The number of rows follows the same stage limits as an argument of Mesh.House in
        // Pavilion; change both together.
        for (int floor = 0; floor < (stage >= 5 ? 3 : stage >= 3 ? 2 : 1); floor++)
            foreach (double dx in (double[])[-1.2, 1.2]) Mesh.Window(front, dx, 1.1 + floor * 3.3, 1.2, 1.6);
    }

    private void Turret(Frame body, double x, double y, double high, int stage)
    {
        double r = stage >= 5 ? 2.6 : 1.9;
        Mesh.Rod(stage >= 5 ? Brush.Hex("#D98F6C") : Palette.Cream, body.At(x, y, 0), body.At(x, y, high + 2), r, sides: 10);
        Mesh.Rod(Palette.White, body.At(x, y, high + 1.6), body.At(x, y, high + 2), r + .35, sides: 10);
        Mesh.Ball(body, x, y, high + 2, r + .1, r + .1, r * 1.25, Palette.Copper, detail: 2, from: 0);
        // It starts at 1.2 r, just under the dome's tip at 1.25 r, so that the rod does not float.
        Mesh.Rod(Palette.Gold, body.At(x, y, high + 2 + r * 1.2), body.At(x, y, high + 3.6 + r * 1.2), .12, sides: 5);
    }

    private void Flag(Frame foot, double pole, double wide)
    {
        Mesh.Rod(Palette.White, foot.At(0, 0, 0), foot.At(0, 0, pole), .12, sides: 5);
        var at = Frame.World with { Origin = foot.Origin };
        for (int i = 0; i < 6; i++)
        {
            double x0 = wide * i / 6, x1 = wide * (i + 1) / 6;
            // The swing grows with the distance from the pole: none at x = 0, where the cloth is
            // tied, and at most .35 at the free end.
            double Wave(double x) => .35 * Math.Sin(x * 1.9) * x / wide;
            // The sun shines through the cloth; its folds are darker.
            Vector3 P(double x, double down) => at.At(x, Wave(x), pole - down);
            Mesh.Face(Brush.Dark(Palette.Tinted, i % 2 * .06), Part.Club | Part.Bright, P(x0, .2), P(x1, .2 + x1 * .04), P(x1, 2.5), P(x0, 2.5));
        }
    }
}
