using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

// Stands: steps, seats, walls, roofs.
public sealed partial class GroundBuilder
{
    private const double AISLE = 12;

    /// <summary>Degrees from the middle of the nearest stairs.</summary>
    private static double FromAisle(StandPart stand, double bearing)
    {
        double into = (bearing - stand.From) % AISLE;
        return Math.Abs(into - AISLE / 2);
    }

    private (int Rows, double Step, double Rise) Rows(Rake rake)
    {
        int rows = Math.Max(2, (int)Math.Round((rake.ToR - rake.FromR) / scale.RowDepth));
        return (rows, (rake.ToR - rake.FromR) / rows, (rake.ToH - rake.FromH) / rows);
    }

    /// <summary>Every seat of a stand in order, stairs left free.</summary>
    public IEnumerable<Seat> Seats(StandPart stand)
    {
        int number = 0;
        for (int r = 0; r < stand.Rakes.Count; r++)
        {
            var rake = stand.Rakes[r];
            var (rows, step, rise) = Rows(rake);
            for (int row = 0; row < rows; row++)
            {
                double at = rake.FromR + (row + .62) * step, wide = scale.SeatWide / at * 180 / Math.PI;
                int seats = (int)((stand.To - stand.From - 1.6) / wide);
                double first = (stand.From + stand.To) / 2 - (seats - 1) * wide / 2 + (row % 2 - .5) * wide * .4;
                for (int i = 0; i < seats; i++)
                {
                    double bearing = first + i * wide;
                    if (FromAisle(stand, bearing) < 1.1 * 80 / at * Math.Max(.62, scale.SeatWide / 2.4)) continue;
                    int key = (int)(stand.From * 3) * 40000 + r * 20000 + row * 1000 + i;
                    double full = row == 0 ? .82 : .94 - .12 * row / rows;
                    yield return new(at, bearing, rake.FromH + row * rise, key, grain.At(key, 600) < full, stand);
                    number++;
                }
            }
        }
    }

    private void Terrace(StandPart stand)
    {
        foreach (var rake in stand.Rakes)
        {
            var (rows, step, rise) = Rows(rake);
            // The wall at its foot, with a pale coping.
            double foot = rake.FromH < 2 ? 0 : rake.FromH - 2.4;
            bool wooden = stand.Kind == Stand.Benches;
            Mesh.Sweep(wooden ? Palette.Wood : Palette.Tinted, wooden ? Part.Plain : Part.Club, stand.From, stand.To, rake.FromR - .5, foot, rake.FromR - .5, rake.FromH + .75);
            Mesh.Sweep(Palette.White, Part.Plain, stand.From, stand.To, rake.FromR - .72, rake.FromH + .78, rake.FromR - .3, rake.FromH + .78);
            Mesh.Sweep(Brush.Dark(Palette.Concrete, .05), Part.Plain, stand.From, stand.To, rake.FromR - .5, rake.FromH, rake.FromR, rake.FromH);
            for (int row = 0; row < rows; row++)
            {
                double r = rake.FromR + row * step, h = rake.FromH + row * rise;
                var tread = wooden ? Brush.Mix(Palette.Wood, Palette.Cream, .35) : Brush.Dark(Palette.Concrete, row % 2 * .03);
                Mesh.Sweep(tread, Part.Plain, stand.From, stand.To, r, h, r + step, h);
                Mesh.Sweep(Brush.Dark(tread, .1), Part.Plain, stand.From, stand.To, r + step, h, r + step, h + rise);
                // Stairs run up between the blocks.
                for (double a = stand.From + AISLE / 2; a < stand.To; a += AISLE)
                {
                    double half = .95 / r * 180 / Math.PI * Math.Max(1, scale.SeatWide / 2.4);
                    Mesh.Sweep(Above ? Palette.Slab : Palette.White, Part.Plain, a - half, a + half, r + step * .08, h + .03, r + step * .92, h + .03);
                }
            }
        }
        foreach (var seat in Seats(stand)) if (seat.Bearing >= Window.From - 8 && seat.Bearing <= Window.To + 8) SeatAt(seat);
        Walls(stand);
        if (stand.HasRoof) Roof(stand);
    }

    private void SeatAt(Seat seat)
    {
        var at = Frame.Facing(seat.Place, seat.Bearing + 180);
        double half = scale.SeatWide * .44, deep = Math.Min(scale.RowDepth * .3, .95);
        bool bench = seat.Stand.Kind == Stand.Benches;
        var part = (bench ? Part.Plain : Part.Seat) | Part.Thin;
        var colour = bench ? Palette.DarkWood : Palette.Tinted;
        Mesh.Face(colour, part, at.At(-half, -deep, .45), at.At(half, -deep, .45), at.At(half, deep, .42), at.At(-half, deep, .42));
        if (!bench) Mesh.Face(Brush.Dark(colour, .08), part, at.At(-half, -deep, .45), at.At(half, -deep, .45), at.At(half, -deep * 1.3, .95), at.At(-half, -deep * 1.3, .95));
    }

    private void Walls(StandPart stand)
    {
        double r = stand.OuterR, high = stand.HasRoof ? stand.RoofH - 1.3 : stand.Top + 1.3;
        bool wooden = stand.Kind == Stand.Benches;
        SKColor wall = wooden ? Palette.Wood : stand.Kind == Stand.OpenSeats ? Palette.Cream : Palette.Paper, dark = Brush.Dark(wall, .12);
        // Bays of six metres: wall, the club's colour, wall again; doors below, windows above.
        int bays = Math.Max(1, (int)Math.Round((stand.To - stand.From) * Math.PI / 180 * r / 6.5));
        double wide = (stand.To - stand.From) / bays;
        for (int i = 0; i < bays; i++)
        {
            double a = stand.From + i * wide, b = a + wide;
            bool tinted = i % 2 == 1 && !wooden;
            Mesh.Sweep(tinted ? Palette.Tinted : wall, tinted ? Part.Club : Part.Plain, a, b, r, 0, r, high, 3);
            if (wooden) continue;
            double edge = wide * .16;
            if (i % 4 == 2)
            {
                Mesh.Sweep(Palette.DarkGlass, Part.Plain, a + edge, b - edge, r + .12, 0, r + .12, 3, 3);
                Mesh.Sweep(Palette.White, Part.Plain, a + edge * .5, b - edge * .5, r + .1, 3.1, r + 2, 3.1, 3);
            }
            if (high > 8)
                for (double h = 4.6; h < high - 2.6; h += 5)
                    Mesh.Sweep(Palette.Glass, Part.Plain, a + edge, b - edge, r + .12, h, r + .12, h + 1.9, 3);
            Mesh.Rod(dark, Mesh.Polar(r + .15, a), Mesh.Polar(r + .15, a, high), .28, sides: 5);
        }
        Mesh.Sweep(Brush.Light(wall, .35), Part.Plain, stand.From, stand.To, r - .35, high + .02, r + .3, high + .02);
        Mesh.Sweep(dark, Part.Plain, stand.From, stand.To, r - .35, high, r - .35, stand.Top);
        // The open ends: a wall that follows the steps.
        foreach (double end in (double[])[stand.From, stand.To])
            foreach (var rake in stand.Rakes)
            {
                double low = rake == stand.Rakes[0] ? 0 : rake.FromH - 2.4;
                Vector3 front = Mesh.Polar(rake.FromR, end, rake.FromH + 1.1), back = Mesh.Polar(rake.ToR, end, rake.ToH + 1.1);
                Mesh.Face(wooden ? wall : Palette.Tinted, wooden ? Part.Plain : Part.Club, front with { Z = (float)low }, back with { Z = (float)low }, back, front);
                Mesh.Rod(Palette.White, front, back, .16, sides: 5);
            }
    }

    private void Roof(StandPart stand)
    {
        double front = stand.RoofR, back = stand.OuterR + 1.2, h = stand.RoofH, drop = stand.Kind == Stand.Covered ? 1.1 : 1.8;
        bool tin = stand.Kind == Stand.Covered;
        SKColor sheet = tin ? Palette.TinRoof : Palette.Roof;
        double clear = tin ? 0 : 2.6;
        double HeightAt(double r) => h + .9 - drop * (r - front) / (back - front);
        int bays = Math.Max(1, (int)Math.Round((stand.To - stand.From) / 6));
        double wide = (stand.To - stand.From) / bays;
        for (int i = 0; i < bays; i++)
        {
            double a = stand.From + i * wide, b = a + wide;
            // A clear strip lets light onto the front rows.
            if (clear > 0) Mesh.Sweep(Brush.Hex("#BFDDE8"), Part.Plain, a, b, front, HeightAt(front), front + clear, HeightAt(front + clear), 2);
            Mesh.Sweep(i % 2 == 0 ? sheet : Brush.Dark(sheet, .045), Part.Plain, a, b, front + clear, HeightAt(front + clear), back, HeightAt(back), 2);
            var rib = tin ? Brush.Dark(sheet, .16) : Palette.White;
            Mesh.Rod(rib, Mesh.Polar(front, a, HeightAt(front) + .1), Mesh.Polar(back, a, HeightAt(back) + .1), tin ? .14 : .3, sides: 5);
            // Thin seams of the sheeting.
            for (int j = 1; j < 4; j++)
            {
                double seam = a + wide * j / 4;
                Mesh.Rod(Brush.Dark(sheet, .1), Mesh.Polar(front + clear, seam, HeightAt(front + clear)), Mesh.Polar(back, seam, HeightAt(back)), .07, sides: 3, part: Part.Thin);
            }
            if (!tin && i % 2 == 0)
                Mesh.Box(Frame.Facing(Mesh.Polar((front + clear + back) / 2 + 1, (a + b) / 2, HeightAt((front + back) / 2 + 1)), a), -1.3, 1.3, -.9, .9, 0, .9, Palette.White, Palette.Steel);
            // Posts carry the small roofs; the large ones hang from behind.
            if (tin) Mesh.Rod(Palette.White, Mesh.Polar(front + 1.2, a, stand.Rakes[0].HeightAt(front + 1.2)), Mesh.Polar(front + 1.2, a, h), .13, sides: 5);
        }
        // The front edge in the club's colour, and the dark below it.
        Mesh.Sweep(Palette.Tinted, Part.Club, stand.From, stand.To, front, h - .35, front, h + 1.05);
        Mesh.Sweep(Palette.Tinted, Part.Club, stand.From, stand.To, front - .05, h + 1.05, front + .7, h + 1.02);
        Mesh.Sweep(Palette.DarkSteel, Part.Plain, stand.From, stand.To, front + .1, h - .35, back, h - 1.9);
        foreach (double end in (double[])[stand.From, stand.To])
            Mesh.Face(Palette.Tinted, Part.Club, Mesh.Polar(front, end, h - .35), Mesh.Polar(back, end, h - 1.9), Mesh.Polar(back, end, HeightAt(back) + .1), Mesh.Polar(front, end, h + 1.05));
    }

    /// <summary>At last the ring of roofs closes over the sightscreens.</summary>
    private void Bridges()
    {
        if (ground.Level < 10) return;
        foreach (var (from, to) in ((double, double)[])[(262, 278), (82, 98)])
        {
            StandPart before = ground.StandAt(from - 1)!, after = ground.StandAt(to + 1)!;
            // It leads from one roof to the other, even when they differ in height.
            double Between(Func<StandPart, double> of, double a) => of(before) + (of(after) - of(before)) * (a - from) / (to - from);
            double Front(double a) => Between(stand => stand.RoofR, a);
            double Back(double a) => Between(stand => stand.OuterR + 1.2, a);
            double High(double a) => Between(stand => stand.RoofH, a);
            for (double a = from; a < to - .01; a += 2)
            {
                double b = a + 2;
                Vector3 P(double at, double back, double up) =>
                    Mesh.Polar(Between(stand => stand.RoofR + (stand.OuterR + 1.2 - stand.RoofR) * back, at), at, Between(stand => stand.RoofH + .9 - 1.8 * back, at) + up);
                Mesh.Face(Brush.Hex("#BFDDE8"), P(a, 0, 0), P(b, 0, 0), P(b, .2, 0), P(a, .2, 0));
                Mesh.Face((int)(a / 4) % 2 == 0 ? Palette.Roof : Brush.Dark(Palette.Roof, .045), P(a, .2, 0), P(b, .2, 0), P(b, 1, 0), P(a, 1, 0));
                Mesh.Face(Palette.Tinted, Part.Club, P(a, 0, -1.2), P(b, 0, -1.2), P(b, 0, .15), P(a, 0, .15));
                Mesh.Face(Palette.DarkSteel, P(a, 0, -1.2), P(b, 0, -1.2), P(b, 1, -.6), P(a, 1, -.6));
                Mesh.Face(Palette.Paper, P(a, 1, -2.2), P(b, 1, -2.2), P(b, 1, .1), P(a, 1, .1));
            }
            for (double a = from; a <= to; a += 5.333) Mesh.Rod(Palette.White, Mesh.Polar(Front(a), a, High(a) + 1), Mesh.Polar(Back(a), a, High(a) - .8), .3, sides: 5);
            foreach (double a in (double[])[from + 5.4, to - 5.4])
            {
                double r = Between(stand => stand.OuterR, a);
                Mesh.Rod(Palette.Steel, Mesh.Polar(r, a), Mesh.Polar(r, a, High(a) - 1), .7, .55, 10);
            }
        }
    }

    // ---- grass banks ------------------------------------------------------------------------------

    /// <summary>Grass banks run out flat at their ends: 0 there, 1 at full height.</summary>
    private double BankRise(StandPart bank, double bearing)
    {
        double Run(double end, double side) => ground.StandAt(end + side) is { Kind: Stand.Bank } ? 1 : Math.Clamp(Math.Abs(bearing - end) / 10, 0, 1);
        double share = Math.Min(Run(bank.From, -2), Run(bank.To, 2));
        return share * share * (3 - 2 * share);
    }

    private double BankHeight(StandPart bank, double r, double bearing) =>
        2.6 * BankRise(bank, bearing) * Math.Clamp(r < 83 ? (r - 74) / 9 : (92 - r) / 7, 0, 1);

    private void Bank(StandPart bank)
    {
        double[] rings = [74, 77, 80, 83, 85, 88.5, 92];
        for (double a = bank.From; a < bank.To - .01; a += 2)
            for (int i = 1; i < rings.Length; i++)
            {
                double b = Math.Min(bank.To, a + 2);
                Vector3 P(double r, double bearing) => Mesh.Polar(r, bearing, .02 + BankHeight(bank, r, bearing));
                Mesh.Face(i is 4 ? Brush.Light(Palette.Bank, .12) : Palette.Bank, P(rings[i - 1], a), P(rings[i - 1], b), P(rings[i], b), P(rings[i], a));
            }
    }
}
