using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

// Roofs: sheets of tin on posts at first, later a white ring that hangs from masts.
public sealed partial class GroundBuilder
{
    /// <summary>How far a roof begins above its front edge, how much the large ones fall towards the back, and how far all reach over the wall.</summary>
    private const double LIFT = .9, FALL = 1.8, EAVES = 1.2;

    private static readonly SKColor clearSheet = Brush.Hex("#BFDDE8");

    private void Roof(StandPart stand)
    {
        double front = stand.RoofR, back = stand.OuterR + EAVES, h = stand.RoofH, drop = stand.Kind == Stand.Covered ? 1.1 : FALL;
        bool tin = stand.Kind == Stand.Covered;
        SKColor sheet = tin ? Palette.TinRoof : Palette.Roof;
        double clear = tin ? 0 : 2.6;
        double HeightAt(double r) => h + LIFT - drop * (r - front) / (back - front);
        // The ribs of the large ones go on from the fins of the wall.
        var (bays, wide) = Bays(stand, tin ? 9.4 : FIN);
        for (int i = 0; i < bays; i++)
        {
            double a = stand.From + i * wide, b = a + wide;
            // A clear strip lets light onto the front rows.
            if (clear > 0) Mesh.Sweep(clearSheet, Part.Plain, a, b, front, HeightAt(front), front + clear, HeightAt(front + clear), 2);
            Mesh.Sweep(i % 2 == 0 ? sheet : Brush.Dark(sheet, .045), Part.Plain, a, b, front + clear, HeightAt(front + clear), back, HeightAt(back), 2);
            var rib = tin ? Brush.Dark(sheet, .16) : Palette.White;
            Mesh.Rod(rib, Mesh.Polar(front, a, HeightAt(front) + .1), Mesh.Polar(back, a, HeightAt(back) + .1), tin ? .14 : .3, sides: 5);
            // Thin seams of the sheeting.
            for (int j = 1; j < 4; j++)
            {
                double seam = a + wide * j / 4;
                Mesh.Rod(Brush.Dark(sheet, .1), Mesh.Polar(front + clear, seam, HeightAt(front + clear)), Mesh.Polar(back, seam, HeightAt(back)), .07, sides: 3, part: Part.Thin);
            }
            if (!tin && i % 3 == 1)
                Mesh.Box(Frame.Facing(Mesh.Polar(front + clear + 1.6, (a + b) / 2, HeightAt(front + clear + 1.6)), a), -1.3, 1.3, -.9, .9, 0, .9, Palette.White, Palette.Steel);
            // Posts carry the small roofs; the large ones hang from behind.
            if (tin) Mesh.Rod(Palette.White, Mesh.Polar(front + 1.2, a, stand.Rakes[0].HeightAt(front + 1.2)), Mesh.Polar(front + 1.2, a, h), .13, sides: 5);
        }
        // The front edge in the club's colour, and the dark below it.
        Mesh.Sweep(Palette.Tinted, Part.Club, stand.From, stand.To, front, h - .35, front, h + 1.05);
        Mesh.Sweep(Palette.Tinted, Part.Club, stand.From, stand.To, front - .05, h + 1.05, front + .7, h + 1.02);
        Mesh.Sweep(Palette.DarkSteel, Part.Plain, stand.From, stand.To, front + .1, h - .35, back, h - 1.9);
        foreach (double end in (double[])[stand.From, stand.To])
            Mesh.Face(Palette.Tinted, Part.Club, Mesh.Polar(front, end, h - .35), Mesh.Polar(back, end, h - 1.9), Mesh.Polar(back, end, HeightAt(back) + .1), Mesh.Polar(front, end, h + 1.05));
        if (tin) return;
        // A stripe runs round the ring, and its outer edge is white.
        Mesh.Sweep(Palette.Tinted, Part.Club, stand.From, stand.To, back - 3, HeightAt(back - 3) + .06, back - 1.2, HeightAt(back - 1.2) + .06);
        Mesh.Sweep(Palette.White, Part.Plain, stand.From, stand.To, back, h - 1.9, back, HeightAt(back) + .12);
        if (stand.Kind == Stand.Grandstand || ground.Level == 10)
            for (int i = 0; i <= bays; i += 3) Mast(stand.From + i * wide, stand.RoofR, stand.OuterR, h);
    }

    /// <summary>The roof hangs from a mast behind it, which flies the club's colour.</summary>
    private void Mast(double bearing, double front, double outer, double h)
    {
        // From above it would reach over the scoreboard.
        if (Above && Math.Abs(bearing - GroundModel.SCOREBOARD) < 9) return;
        Vector3 foot = Mesh.Polar(outer + 2, bearing, h - 3), top = Mesh.Polar(outer + 4.6, bearing, h + 8.5);
        // From above a row of masts would lay a comb of shadows on the grass.
        Mesh.Rod(Palette.White, foot, top, .42, .2, 6, Above ? Part.Thin : Part.Plain);
        foreach (var (r, up) in ((double, double)[])[(front + 1.2, .9), (front + (outer - front) * .55, .2)])
            Mesh.Rod(Palette.White, top, Mesh.Polar(r, bearing, h + up), .09, sides: 4, part: Part.Thin);
        if (!Above) Flag(Frame.World with { Origin = top }, 1.9, 3.2);
    }

    /// <summary>At last the ring of roofs closes over the sightscreens.</summary>
    private void Bridges()
    {
        if (ground.Level < 10) return;
        foreach (var (from, to) in GroundModel.Bridges)
        {
            StandPart before = ground.StandAt(from - 1)!, after = ground.StandAt(to + 1)!;
            // It leads from one roof to the other, even when they differ in height.
            double Between(Func<StandPart, double> of, double a) => of(before) + (of(after) - of(before)) * (a - from) / (to - from);
            double High(double a) => Between(stand => stand.RoofH, a);
            Vector3 P(double a, double back, double up) => Mesh.Polar(Between(stand => stand.RoofR + (stand.OuterR + EAVES - stand.RoofR) * back, a), a, High(a) + LIFT - FALL * back + up);
            for (double a = from; a < to - .01; a += 2)
            {
                double b = a + 2;
                void Strip(SKColor colour, Part part, double back0, double up0, double back1, double up1) =>
                    Mesh.Face(colour, part, P(a, back0, up0), P(b, back0, up0), P(b, back1, up1), P(a, back1, up1));
                Strip(clearSheet, Part.Plain, 0, 0, .2, 0);
                Strip((int)(a / 4) % 2 == 0 ? Palette.Roof : Brush.Dark(Palette.Roof, .045), Part.Plain, .2, 0, 1, 0);
                Strip(Palette.Tinted, Part.Club, .78, .06, .91, .06);
                Strip(Palette.Tinted, Part.Club, 0, -1.2, 0, .15);
                Strip(Palette.DarkSteel, Part.Plain, 0, -1.2, 1, -.6);
                Strip(Palette.White, Part.Plain, 1, -2.2, 1, .1);
            }
            for (double a = from; a <= to; a += 5.333) Mesh.Rod(Palette.White, P(a, 0, .1), P(a, 1, .1), .3, sides: 5);
            foreach (double a in (double[])[from + 5.4, to - 5.4])
            {
                double r = Between(stand => stand.OuterR, a);
                Mesh.Rod(Palette.White, Mesh.Polar(r, a), Mesh.Polar(r, a, High(a) - 1), .7, .55, 10);
            }
        }
    }
}
