/*
 * Draws the stepped stands with their seats, and the grass banks. Terrace goes through a stand's
 * rakes, lays treads, risers and stairs, sets the seats, then hands over to Walls and, where there
 * is one, to Roof. Rows cuts each rake into steps for both Terrace and Seats, which is what keeps
 * the seats on the treads. Bank works apart from these and shapes its surface with BankHeight and
 * BankRise, which look at the neighbouring stands through ground.StandAt.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

// Stands: steps and seats, and the grass banks that come before them.
public sealed partial class GroundBuilder
{
    /// <summary>
    /// In degrees. The first stairs lie half of this past stand.From, a rule that FromAisle and the
    /// loop in Terrace both follow; if one changes alone, seats stand on the stairs.
    /// </summary>
    private const double AISLE = 12;

    /// <summary>Degrees from the middle of the nearest stairs.</summary>
    private static double FromAisle(StandPart stand, double bearing)
    {
        // With From = 30 the stairs are at 36, 48 and so on; bearing 50 gives 20 % 12 = 8, which
        // is 2 from the middle. The bearing must not lie before From, since % would then give a
        // negative rest.
        double into = (bearing - stand.From) % AISLE;
        return Math.Abs(into - AISLE / 2);
    }

    private (int Rows, double Step, double Rise) Rows(Rake rake)
    {
        // The count is rounded and the step then stretched to fill the rake exactly: 10 of depth
        // at a RowDepth of .9 gives 11 rows of about .909. At least two rows keep the divisions
        // below sound on a very shallow rake.
        int rows = Math.Max(2, (int)Math.Round((rake.ToR - rake.FromR) / scale.RowDepth));
        return (rows, (rake.ToR - rake.FromR) / rows, (rake.ToH - rake.FromH) / rows);
    }

    /// <summary>Every seat of a stand in order, stairs left free.</summary>
    public IEnumerable<Seat> Seats(StandPart stand)
    {
        for (int r = 0; r < stand.Rakes.Count; r++)
        {
            var rake = stand.Rakes[r];
            var (rows, step, rise) = Rows(rake);
            for (int row = 0; row < rows; row++)
            {
                // SeatWide is a length along the arc, turned here into degrees at this row's
                // radius, so rows further out hold more seats.
                double at = rake.FromR + (row + .62) * step, wide = scale.SeatWide / at * 180 / Math.PI;
                // The 1.6 degrees leave .8 free at each end. A stand narrower than that gives no
                // seats, and the loop does not run.
                int seats = (int)((stand.To - stand.From - 1.6) / wide);
                // The row is centred on the stand, then shifted by a fifth of a seat, one way in
                // even rows and the other in odd ones, so that nobody sits straight behind
                // another.
                double first = (stand.From + stand.To) / 2 - (seats - 1) * wide / 2 + (row % 2 - .5) * wide * .4;
                for (int i = 0; i < seats; i++)
                {
                    double bearing = first + i * wide;
                    // Dividing by the radius keeps the gap equally wide in every row. Half of it
                    // is 1.1 degrees at 80, about 1.54, times the factor; at the floor of .62 that
                    // is .95, the half width of the stairs in Terrace.
                    if (FromAisle(stand, bearing) < 1.1 * 80 / at * Math.Max(.62, scale.SeatWide / 2.4)) continue;
                    // The key comes from the seat's place alone, and skipped seats still use up
                    // their i. It stays unique while i is below 1000 and a rake has at most 20
                    // rows: From = 30, second rake, row 3, seat 12 gives 3623012.
                    int key = (int)(stand.From * 3) * 40000 + r * 20000 + row * 1000 + i;
                    // The share of taken seats falls towards the back: in ten rows, row 5 has .94
                    // - .06 = .88. The front row is set lower by itself.
                    double full = row == 0 ? .82 : .94 - .12 * row / rows;
                    yield return new(at, bearing, rake.FromH + row * rise, key, grain.At(key, 600) < full, stand);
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
                // The riser climbs at the back of its tread to the height of the next one; the
                // last ends at rake.ToH.
                Mesh.Sweep(Brush.Dark(tread, .1), Part.Plain, stand.From, stand.To, r + step, h, r + step, h + rise);
                // Stairs run up between the blocks.
                for (double a = stand.From + AISLE / 2; a < stand.To; a += AISLE)
                {
                    double half = .95 / r * 180 / Math.PI * Math.Max(1, scale.SeatWide / 2.4);
                    Mesh.Sweep(Above ? Palette.Slab : Palette.White, Part.Plain, a - half, a + half, r + step * .08, h + .03, r + step * .92, h + .03);
                }
            }
        }
        // Only the seats are limited to the window, with 8 degrees to spare; the steps are drawn
        // all the way round the stand.
        foreach (var seat in Seats(stand)) if (seat.Bearing >= Window.From - 8 && seat.Bearing <= Window.To + 8) SeatAt(seat);
        Walls(stand);
        if (stand.HasRoof) Roof(stand);
    }

    private void SeatAt(Seat seat)
    {
        var at = Frame.Facing(seat.Place, seat.Bearing + 180);
        double half = scale.SeatWide * .44, deep = Math.Min(scale.RowDepth * .3, .95);
        bool bench = seat.Stand.Kind == Stand.Benches;
        // It tips up when its fan rises.
        double front = Risen && seat.Taken && !bench ? -deep * .6 : deep;
        var part = (bench ? Part.Plain : Part.Seat) | Part.Thin;
        var colour = bench ? Palette.DarkWood : Palette.Tinted;
        Mesh.Face(colour, part, at.At(-half, -deep, .45), at.At(half, -deep, .45), at.At(half, front, .42), at.At(-half, front, .42));
        if (!bench) Mesh.Face(Brush.Dark(colour, .08), part, at.At(-half, -deep, .45), at.At(half, -deep, .45), at.At(half, -deep * 1.3, .95), at.At(-half, -deep * 1.3, .95));
    }

    // ---- grass banks ------------------------------------------------------------------------------

    /// <summary>Grass banks run out flat at their ends: 0 there, 1 at full height.</summary>
    private double BankRise(StandPart bank, double bearing)
    {
        // An end that touches another bank counts as full height, so the two join without a dip.
        // Any other end, also one with nothing beside it, climbs over 10 degrees.
        double Run(double end, double side) => ground.StandAt(end + side) is { Kind: Stand.Bank } ? 1 : Math.Clamp(Math.Abs(bearing - end) / 10, 0, 1);
        double share = Math.Min(Run(bank.From, -2), Run(bank.To, 2));
        // This smooths the slope so that it starts and ends level: 5 degrees from a free end gives
        // .5, but 2.5 degrees gives only about .16.
        return share * share * (3 - 2 * share);
    }

    /// <summary>
    /// Across its depth the bank climbs for 9 from STANDS, stays level, and falls over the last 7
    /// to BANKS; the clamp makes the flat top and keeps the height from going below zero.
    /// </summary>
    private double BankHeight(StandPart bank, double r, double bearing) =>
        2.6 * BankRise(bank, bearing) * Math.Clamp(r < 83 ? (r - GroundModel.STANDS) / 9 : (GroundModel.BANKS - r) / 7, 0, 1);

    private void Bank(StandPart bank)
    {
        // These must run outwards, since each face joins a ring to the one before it. BankHeight
        // changes its formula at 83, so a ring lies there.
        double[] rings = [GroundModel.STANDS, 77, 80, 83, 85, 88.5, GroundModel.BANKS];
        var level = Brush.Hex("#87C161");
        // Two banks side by side are one.
        double to = ground.StandAt(bank.To + 1.5) is { Kind: Stand.Bank } next ? next.From : bank.To;
        // The .01 stops rounding from adding a sliver at the end, and b is cut at the limit: 10 to
        // 15 gives 10-12, 12-14 and 14-15.
        for (double a = bank.From; a < to - .01; a += 2)
            for (int i = 1; i < rings.Length; i++)
            {
                double b = Math.Min(to, a + 2);
                Vector3 P(double r, double bearing) => Mesh.Polar(r, bearing, .02 + BankHeight(bank, r, bearing));
                // Where the bank runs out flat its colour fades to that of level grass; the fourth
                // ring, 83 to 85, is lighter along the top.
                var grass = Brush.Mix(level, i is 4 ? Brush.Light(Palette.Bank, .12) : Palette.Bank, BankRise(bank, (a + b) / 2));
                Mesh.Face(grass, P(rings[i - 1], a), P(rings[i - 1], b), P(rings[i], b), P(rings[i], a));
            }
    }
}
