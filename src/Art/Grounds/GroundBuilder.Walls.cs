using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

// The stands from behind: what one sees first of a ground when one comes to it.
public sealed partial class GroundBuilder
{
    /// <summary>Metres from one fin of a great stand to the next.</summary>
    private const double FIN = 7.6;

    private void Walls(StandPart stand)
    {
        if (stand.Kind == Stand.Benches) Scaffold(stand);
        else if (stand.Top > 12) Facade(stand);
        else PlainWall(stand);
        // A walk behind the last row.
        Mesh.Sweep(Palette.Steps, Part.Plain, stand.From, stand.To, stand.Rakes[^1].ToR, stand.Top, stand.OuterR - .1, stand.Top);
        Ends(stand);
    }

    private static double WallHigh(StandPart stand) => stand.HasRoof ? stand.RoofH - 1.3 : stand.Top + 1.3;

    private static (int Count, double Wide) Bays(StandPart stand, double metres)
    {
        int bays = Math.Max(1, (int)Math.Round((stand.To - stand.From) * Math.PI / 180 * stand.OuterR / metres));
        return (bays, (stand.To - stand.From) / bays);
    }

    /// <summary>Wooden benches stand on posts and braces.</summary>
    private void Scaffold(StandPart stand)
    {
        double r = stand.OuterR, high = stand.Top + 1.3;
        var (bays, wide) = Bays(stand, 3.4);
        Mesh.Sweep(Brush.Dark(Palette.DarkWood, .3), Part.Plain, stand.From, stand.To, r - .4, 0, r - .4, high - 1.2);
        Mesh.Sweep(Palette.DarkWood, Part.Plain, stand.From, stand.To, r - .06, high - 1.4, r - .06, high);
        foreach (double plank in (double[])[.5, 1.02]) Mesh.Sweep(Palette.Wood, Part.Plain, stand.From, stand.To, r, high - plank, r, high - plank + .44);
        Mesh.Sweep(Palette.White, Part.Plain, stand.From, stand.To, r - .45, high + .02, r + .12, high + .02);
        var beam = Brush.Light(Palette.Wood, .12);
        for (int i = 0; i <= bays; i++)
        {
            double a = stand.From + i * wide;
            Mesh.Rod(beam, Mesh.Polar(r - .1, a), Mesh.Polar(r - .1, a, high), .2, sides: 5);
            if (i == bays) continue;
            double low = i % 2 == 0 ? .2 : high - 1.3, up = i % 2 == 0 ? high - 1.3 : .2;
            Mesh.Rod(Palette.Wood, Mesh.Polar(r - .12, a, low), Mesh.Polar(r - .12, a + wide, up), .11, sides: 4);
        }
    }

    /// <summary>Bays in turn pale and in the club's colour; doors below, windows above.</summary>
    private void PlainWall(StandPart stand)
    {
        double r = stand.OuterR, high = WallHigh(stand);
        var (bays, wide) = Bays(stand, 6.5);
        SKColor wall = stand.Kind == Stand.OpenSeats ? Palette.Cream : Palette.Paper, dark = Brush.Dark(wall, .12);
        for (int i = 0; i < bays; i++)
        {
            double a = stand.From + i * wide, b = a + wide, edge = wide * .16;
            bool tinted = i % 2 == 1;
            Mesh.Sweep(tinted ? Palette.Tinted : wall, tinted ? Part.Club : Part.Plain, a, b, r, 0, r, high, 3);
            Mesh.Sweep(Brush.Dark(wall, .3), Part.Plain, a, b, r + .1, 0, r + .1, .6, 3);
            if (i % 4 == 2)
            {
                Mesh.Sweep(Palette.DarkGlass, Part.Plain, a + edge, b - edge, r + .12, 0, r + .12, 3, 3);
                Mesh.Sweep(Palette.White, Part.Plain, a + edge * .5, b - edge * .5, r + .1, 3.1, r + 2, 3.1, 3);
            }
            for (double h = 4.6; high > 8 && h < high - 2.6; h += 5) Mesh.Sweep(Palette.Glass, Part.Plain, a + edge, b - edge, r + .12, h, r + .12, h + 1.9, 3);
            Mesh.Rod(dark, Mesh.Polar(r + .15, a), Mesh.Polar(r + .15, a, high), .28, sides: 5);
        }
        Coping(stand, high, wall);
    }

    private void Coping(StandPart stand, double high, SKColor wall)
    {
        double r = stand.OuterR;
        Mesh.Sweep(Brush.Light(wall, .35), Part.Plain, stand.From, stand.To, r - .35, high + .02, r + .3, high + .02);
        Mesh.Sweep(Brush.Dark(wall, .12), Part.Plain, stand.From, stand.To, r - .35, high, r - .35, stand.Top);
    }

    /// <summary>
    /// The great stands: an open hall below, above it glass and the club's banners in turn between white fins, and a
    /// gallery under the roof.
    /// </summary>
    private void Facade(StandPart stand)
    {
        double r = stand.OuterR, high = WallHigh(stand), hall = 4.2, gallery = high - 3.1;
        var (bays, wide) = Bays(stand, FIN);
        SKColor stone = Brush.Hex("#F1E7D3"), hollow = Brush.Hex("#3C4853");
        for (int i = 0; i < bays; i++)
        {
            double a = stand.From + i * wide, b = a + wide, edge = wide * .1;
            // Below people come and go; between the gates lies a shop or a window for tickets.
            Mesh.Sweep(hollow, Part.Plain, a, b, r - .3, 0, r - .3, hall, 3);
            if (i % 3 != 1) Mesh.Sweep(i % 3 == 0 ? Brush.Hex("#F3D38F") : Palette.Glass, Part.Plain, a + edge, b - edge, r - .16, .7, r - .16, 3, 3);
            Mesh.Sweep(stone, Part.Plain, a, b, r, hall, r, gallery, 3);
            if (i % 2 == 1)
            {
                Mesh.Sweep(Palette.Tinted, Part.Club, a + edge, b - edge, r + .3, hall + .7, r + .3, gallery - .3, 3);
                if (i % 4 == 1) Badge(Mesh.Polar(r + .42, a + wide / 2, (hall + gallery) / 2 + .4), a + wide / 2, 1.75);
                continue;
            }
            for (double h = hall + .8; h + 2 < gallery; h += 3.15)
            {
                Mesh.Sweep(Palette.Glass, Part.Plain, a + edge, b - edge, r + .1, h, r + .1, h + 2.2, 3);
                Mesh.Sweep(Brush.Light(Palette.Glass, .5), Part.Thin, a + edge, b - edge, r + .14, h + 1.35, r + .14, h + 2.2, 3);
            }
        }
        // The roof over the hall, with a band in the club's colour along its edge.
        Mesh.Sweep(Palette.White, Part.Plain, stand.From, stand.To, r, hall + .35, r + 2, hall + .15, 3);
        Mesh.Sweep(Palette.Tinted, Part.Club, stand.From, stand.To, r + 2, hall - .7, r + 2, hall + .15, 3);
        // The gallery: a rail, and shade behind it.
        Mesh.Sweep(hollow, Part.Plain, stand.From, stand.To, r - .4, gallery - .2, r - .4, high + .6, 3);
        Mesh.Sweep(Palette.White, Part.Plain, stand.From, stand.To, r + .15, gallery, r + .15, gallery + .5, 3);
        Mesh.Sweep(Palette.White, Part.Plain, stand.From, stand.To, r - .4, gallery + .02, r + .15, gallery + .02, 3);
        for (int i = 0; i <= bays; i++) Fin(stand, stand.From + i * wide, high);
    }

    /// <summary>A star in a ring on the banner.</summary>
    private void Badge(Vector3 middle, double bearing, double size)
    {
        var at = Frame.Facing(middle, bearing);
        void Round(SKColor colour, Part part, double r, double near)
        {
            Mesh.Face(colour, part | Part.Thin, [.. Enumerable.Range(0, 14).Select(i => at.At(r * Math.Cos(i * Math.PI / 7), near, r * Math.Sin(i * Math.PI / 7)))]);
        }
        Round(Palette.White, Part.Plain, size, 0);
        Round(Palette.Tinted, Part.Club, size * .74, .05);
        Vector3 Tip(int i) => at.At(size * (i % 2 == 0 ? .62 : .26) * Math.Sin(i * Math.PI / 5), .1, size * (i % 2 == 0 ? .62 : .26) * Math.Cos(i * Math.PI / 5));
        for (int i = 0; i < 10; i++) Mesh.Face(Palette.White, Part.Thin, at.At(0, .1, 0), Tip(i), Tip(i + 1));
    }

    /// <summary>A slim upright that leans out and carries the roof's edge.</summary>
    private void Fin(StandPart stand, double bearing, double high)
    {
        double r = stand.OuterR, half = (Above ? .5 : .26) / r * 180 / Math.PI;
        (double H, double R)[] edge = [(0, r + 1), (5, r + 1), (high + 1.2, r + 2.3)];
        // Its two sides, its edge, and the top.
        for (int i = 1; i < edge.Length; i++)
        {
            var (low, up) = (edge[i - 1], edge[i]);
            Vector3 P(double side, double at, double h) => Mesh.Polar(at, bearing + side, h);
            foreach (double side in (double[])[-half, half]) Mesh.Face(Palette.White, P(side, r - .3, low.H), P(side, low.R, low.H), P(side, up.R, up.H), P(side, r - .3, up.H));
            Mesh.Face(Palette.White, P(-half, low.R, low.H), P(half, low.R, low.H), P(half, up.R, up.H), P(-half, up.R, up.H));
            Mesh.Face(Palette.White, P(-half, r - .3, up.H), P(half, r - .3, up.H), P(half, up.R, up.H), P(-half, up.R, up.H));
        }
    }

    /// <summary>Where nothing is built beside a stand, stairs lead up its end.</summary>
    private void Stairs(Rake rake, double end, int side)
    {
        // Bearings grow to the left of one who looks outwards.
        var at = Frame.Facing(Vector3.Zero, end);
        const int STEPS = 9;
        double from = rake.FromR + 1.6, step = (rake.ToR - from) / STEPS, outer = -side * 2.3, rail = -side * 2.2;
        for (int i = 0; i < STEPS; i++)
        {
            double r = from + i * step;
            Mesh.Box(at, Math.Min(0, outer), Math.Max(0, outer), r, r + step, 0, rake.HeightAt(r + step) * (i + 1) / STEPS, i % 2 == 0 ? Palette.White : Palette.Paper, Palette.Cream);
        }
        double High(double r) => rake.HeightAt(r) * (r - from + step) / (rake.ToR - from + step) + 1.1;
        for (int i = 0; i <= STEPS; i += 3) Mesh.Rod(Palette.White, at.At(rail, from + i * step, 0), at.At(rail, from + i * step, High(from + i * step)), .07, sides: 4);
        Mesh.Rod(Palette.White, at.At(rail, from, High(from)), at.At(rail, rake.ToR, High(rake.ToR)), .11, sides: 4);
    }

    /// <summary>The open ends: a wall that follows the steps.</summary>
    private void Ends(StandPart stand)
    {
        var (wall, part) = stand.Kind == Stand.Benches ? (Palette.Wood, Part.Plain) : (Palette.Tinted, Part.Club);
        foreach (double end in (double[])[stand.From, stand.To])
        {
            int side = end == stand.From ? -1 : 1;
            if (stand.Kind >= Stand.OpenSeats && ground.StandAt(end + side * 1.5) is not { Kind: not Stand.Bank }) Stairs(stand.Rakes[0], end, side);
            Vector3 P(double r, double h) => Mesh.Polar(r, end, h);
            // Under an upper tier lie stairs and kitchens, behind a wall of their own.
            if (stand.Rakes is [var below, var above])
            {
                double inner = below.ToR - .5, under = above.FromH - 2.4;
                Mesh.Face(Palette.Cream, P(inner, 0), P(stand.OuterR, 0), P(stand.OuterR, under), P(inner, under));
            }
            // Behind the last row the back wall turns the corner.
            double top = Math.Max(stand.Top + 1.1, WallHigh(stand));
            Mesh.Face(stand.Kind == Stand.Benches ? wall : Palette.Cream, P(stand.Rakes[^1].ToR, 0), P(stand.OuterR, 0), P(stand.OuterR, top), P(stand.Rakes[^1].ToR, top));
            foreach (var rake in stand.Rakes)
            {
                double low = rake == stand.Rakes[0] ? 0 : rake.FromH - 2.4;
                Vector3 front = P(rake.FromR, rake.FromH + 1.1), back = P(rake.ToR, rake.ToH + 1.1);
                Mesh.Face(wall, part, front with { Z = (float)low }, back with { Z = (float)low }, back, front);
                Mesh.Rod(Palette.White, front, back, .16, sides: 5);
            }
        }
    }
}
