using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

// What a club shows its guests first: a clock tower, then a man of bronze, then a crown of sails.
public sealed partial class GroundBuilder
{
    private static readonly SKColor bronze = Brush.Hex("#C98A3C"), sail = Brush.Hex("#FBFAF4");

    /// <param name="since">Only what came after this level.</param>
    private void Landmarks(int since)
    {
        // From above its shadow would point across the pitch like the hand of a clock.
        var tower = Frame.Facing(Mesh.Polar(104, 116), Above ? 300 : 0);
        if (ground.Level >= 5 && since < 5) ClockTower(Above ? tower with { Up = tower.Up * .45f } : tower);
        if (ground.Level >= 6 && since < 6) FirstCaptain(Frame.Facing(Mesh.Polar(106, 270), Above ? 90 : 0, 1.35));
        if (ground.Level < 7) return;
        foreach (var stand in ground.Stands.Where(stand => stand.Kind == Stand.OpenSeats)) Sails(stand);
    }

    /// <summary>It says how long there is until play, and can be seen from the village.</summary>
    private void ClockTower(Frame at)
    {
        const double HALF = 3, HIGH = 21;
        Mesh.Box(at, -HALF - .7, HALF + .7, -HALF - .7, HALF + .7, 0, 1.4, Palette.Slab);
        Mesh.Box(at, -HALF, HALF, -HALF, HALF, 1.4, HIGH, Palette.Brick);
        foreach (double z in (double[])[7.5, 13.6, HIGH - .5]) Mesh.Box(at, -HALF - .35, HALF + .35, -HALF - .35, HALF + .35, z, z + .7, Palette.White);
        Mesh.Door(at.Moved(0, HALF, 0), 0, 0, 1.4, 2, 3.4);
        Mesh.Window(at.Moved(0, HALF, 0), 0, 9.2, 1.3, 2.6);
        Mesh.Clock(at, 0, HALF + .08, 17.4, 2.3);
        Vector3 top = at.At(0, 0, HIGH + 8);
        Vector3[] eaves = [at.At(-HALF - .9, -HALF - .9, HIGH), at.At(HALF + .9, -HALF - .9, HIGH), at.At(HALF + .9, HALF + .9, HIGH), at.At(-HALF - .9, HALF + .9, HIGH)];
        for (int i = 0; i < 4; i++) Mesh.Face(Palette.Tinted, Part.Club, eaves[i], eaves[(i + 1) % 4], top);
        Mesh.Ball(at, 0, 0, HIGH + 8.2, .7, .7, .7, Palette.Gold);
    }

    /// <summary>The club's first captain in bronze, his bat over his shoulder, in a bed of flowers.</summary>
    private void FirstCaptain(Frame at)
    {
        Mesh.Rod(Palette.Slab, at.At(0, 0, 0), at.At(0, 0, .5), 5.4, sides: 24);
        Mesh.Rod(Brush.Hex("#5FA553"), at.At(0, 0, .4), at.At(0, 0, .8), 4.8, sides: 24);
        for (int i = 0; i < 18; i++)
        {
            var (sin, cos) = Math.SinCos(i * Math.PI / 9);
            var (colour, part) = i % 2 == 0 ? (Palette.Tinted, Part.Club) : (Palette.White, Part.Plain);
            Mesh.Ball(at, 3.9 * cos, 3.9 * sin, .9, .72, .72, .6, colour, part);
        }
        Mesh.Box(at, -1.9, 1.9, -1.9, 1.9, .6, 4.4, Palette.White);
        foreach (int side in (int[])[-1, 1]) Mesh.Rod(bronze, at.At(side * .8, 0, 4.4), at.At(side * .45, 0, 7.6), .5, .62, 8);
        Mesh.Rod(bronze, at.At(0, 0, 7.3), at.At(0, 0, 10.4), .95, 1.15, 10);
        Mesh.Ball(at, 0, 0, 11.8, .95, .95, 1.1, bronze, detail: 1);
        Mesh.Rod(Brush.Dark(bronze, .12), at.At(0, .2, 12.2), at.At(0, .5, 12.4), 1.2, sides: 10);
        Mesh.Rod(bronze, at.At(-1.1, 0, 10), at.At(-1.9, 1.1, 8.4), .36, sides: 7);
        Mesh.Rod(bronze, at.At(1.1, 0, 10), at.At(2, .9, 9.2), .36, sides: 7);
        Mesh.Rod(Brush.Light(bronze, .2), at.At(2.1, .8, 9.4), at.At(1.5, -.9, 14.4), .42, .7, 6);
    }

    /// <summary>White sails around the open stands: shade for those who queue, and a crown from afar. They hang so low that they hide nobody in the last rows.</summary>
    private void Sails(StandPart stand)
    {
        var (bays, wide) = Bays(stand, 9);
        double back = stand.OuterR + 5.2, front = stand.OuterR + .6, low = stand.Top - 3.4, top = stand.Top + .4;
        for (int i = 0; i < bays; i++)
        {
            double a = stand.From + i * wide + .3, b = a + wide - .6, middle = (a + b) / 2;
            if (ground.IsByTower(middle, 5)) continue;
            Vector3 peak = Mesh.Polar((front + back) / 2, middle, top);
            Vector3[] hem = [Mesh.Polar(front, a, low), Mesh.Polar(front + .9, middle, low + 1), Mesh.Polar(front, b, low), Mesh.Polar(back, b, low), Mesh.Polar(back - .9, middle, low + 1), Mesh.Polar(back, a, low)];
            for (int k = 0; k < hem.Length; k++) Mesh.Face(k % 3 == 2 ? Brush.Dark(sail, .07) : sail, hem[k], hem[(k + 1) % hem.Length], peak);
            Mesh.Rod(Palette.Steel, Mesh.Polar(back, a, 0), Mesh.Polar(back, a, low), .16, sides: 5);
            Mesh.Ball(Frame.World with { Origin = peak }, 0, 0, .2, .45, .45, .6, Palette.Tinted, Part.Club);
        }
    }
}
