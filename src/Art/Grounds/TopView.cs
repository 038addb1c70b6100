/*
 * Draws the ground as one flat picture, from the lowest layer to the highest, since each step
 * covers what lies beneath it. Places given as distance and bearing go through Polar; places given
 * as (u, v) go through At, which ends in Polar too, so both share one scale. Sector builds the
 * ring pieces of which stands and roofs consist. The light comes from the upper left, so shadows
 * fall to the lower right.
 */
using SkiaSharp;

namespace Kestova.Art;

/// <summary>The ground from above, still a sketch: it shows that both views come from one model.</summary>
public sealed class TopView(GroundModel ground, SKCanvas canvas)
{
    /// <summary>The picture's side in ground units; the middle of the pitch lies in its middle.</summary>
    public const int SIDE = 1000;

    /// <summary>
    /// A fraction times the length picks a colour, for spectators and cars alike, so it must stay
    /// below 1: .5 gives index 4.
    /// </summary>
    private static readonly SKColor[] shirts = [.. new[] { "#D9544B", "#F2C14A", "#4F8FD0", "#F3F0E8", "#5BA868", "#8D6BB8", "#F08A3C", "#36495E" }.Select(Brush.Hex)];
    private readonly Grain grain = new(2026);

    public static (double X, double Y) Polar(double r, double bearing)
    {
        // Beyond the rope an extra distance fades in over two units: none at ROPE, half at ROPE +
        // 1, all from ROPE + 2. So the scale makes no jump there.
        double a = bearing * Math.PI / 180, units = r * GroundModel.UNITS + GroundModel.BEYOND_ROPE * Math.Clamp((r - GroundModel.ROPE) / 2, 0, 1);
        return (SIDE / 2 + units * Math.Cos(a), SIDE / 2 - units * Math.Sin(a));
    }

    /// <summary>
    /// Atan2 takes u first, so u points up in the picture and v to the right: (1, 0) has bearing
    /// 90. The centre stays the centre.
    /// </summary>
    private static (double X, double Y) At(double u, double v) => Polar(Math.Sqrt(u * u + v * v), Math.Atan2(u, v) * 180 / Math.PI);

    public void Paint()
    {
        canvas.Clear(Brush.Hex("#94C765"));
        Sector(Brush.Hex(ground.Level >= 5 ? "#C9C0A6" : "#88C060"), 0, ground.Level >= 5 ? 112 : 96, 0, 360);
        Field();
        CarPark();
        // All shadows come before the first stand, or a neighbour's shadow would darken a stand
        // already painted.
        foreach (var stand in ground.Stands) Shadow(stand);
        foreach (var stand in ground.Stands) Stand(stand);
        Pavilion();
        Furniture();
        foreach (var (u, v, size, shape) in ground.Trees)
        {
            var (x, y) = At(u, v);
            double r = size * (shape == TreeShape.Round ? 13 : 9);
            canvas.Disc(new SKColor(24, 52, 40, 70), x + r * .5, y + r * .5, r);
            canvas.Disc(Brush.Hex(shape == TreeShape.Pine ? "#3F7D52" : "#4E8F49"), x, y, r);
            canvas.Disc(Brush.Hex(shape == TreeShape.Pine ? "#54966A" : "#76AE4D"), x - r * .25, y - r * .25, r * .62);
        }
    }

    private void Sector(SKColor color, double r0, double r1, double from, double to)
    {
        int steps = Math.Max(2, (int)((to - from) / 2));
        var outer = Enumerable.Range(0, steps + 1).Select(i => Polar(r1, from + (to - from) * i / steps));
        // The inner arc runs backwards, so that the outline goes round the piece without crossing
        // itself.
        var inner = Enumerable.Range(0, steps + 1).Select(i => Polar(r0, to - (to - from) * i / steps));
        // Without an inner radius the outer arc closes by itself. That suits a full circle; a
        // shorter arc would be cut off by its chord.
        canvas.Fill(color, r0 > 0 ? [.. outer, .. inner] : [.. outer]);
    }

    private void Field()
    {
        const double middle = SIDE / 2.0;
        canvas.Disc(Brush.Hex("#4C9A43"), middle, middle, 170);
        canvas.Save();
        // The stripes are plain bars; the clip cuts them to the rope's circle, and Restore lifts
        // it before the rope itself is drawn.
        using (var path = Brush.Polygon([.. Enumerable.Range(0, 90).Select(i => Polar(GroundModel.ROPE, i * 4))])) canvas.ClipPath(path, antialias: true);
        for (int i = 0; i < 16; i++)
            canvas.Fill(Brush.Hex(i % 2 == 0 ? "#67B354" : "#73BE5D"), (middle - 160, middle - 160 + i * 20), (middle + 160, middle - 160 + i * 20), (middle + 160, middle - 140 + i * 20), (middle - 160, middle - 140 + i * 20));
        canvas.Restore();
        // 121 points at 3 degrees: the last lies on the first and closes the line.
        canvas.Line(SKColors.White, 2, [.. Enumerable.Range(0, 121).Select(i => Polar(GroundModel.ROPE, i * 3))]);
        canvas.Fill(Brush.Hex("#D9C48C"), (middle - 5, middle - 27), (middle + 5, middle - 27), (middle + 5, middle + 27), (middle - 5, middle + 27));
        foreach (var (from, to) in GroundModel.Strips) Sector(Brush.Hex("#F4F5F2"), 69, 70.4, from, to);
    }

    private void Shadow(StandPart stand)
    {
        if (!stand.HasRoof) return;
        canvas.Save();
        // The roof's height serves directly as the shift in picture units, so a higher roof throws
        // its shadow further.
        canvas.Translate((float)stand.RoofH, (float)stand.RoofH);
        Sector(new SKColor(24, 52, 40, 70), stand.RoofR, stand.OuterR, stand.From, stand.To);
        canvas.Restore();
    }

    private void Stand(StandPart stand)
    {
        // The full name is needed, as plain Stand means this method here. A bank is only a green
        // strip, without rakes or roof.
        if (stand.Kind == Kestova.Art.Stand.Bank)
        {
            Sector(Brush.Hex("#83C05C"), 74, 84, stand.From, stand.To);
            return;
        }
        foreach (var rake in stand.Rakes)
        {
            double step = (rake.ToR - rake.FromR) / rake.Rows;
            Sector(Brush.Hex("#C4C3BA"), rake.FromR, rake.ToR, stand.From, stand.To);
            for (int row = 0; row < rake.Rows; row++)
            {
                double r = rake.FromR + row * step;
                // Aisles run up the stand where they do in the other view.
                for (double a = stand.From; a < stand.To - .01; a += 2)
                {
                    // Counted from bearing 0, not from the stand's start, so aisles line up across
                    // rows: 24 / 2 = 12 is left out, 26 / 2 = 13 is not.
                    if ((int)Math.Round(a / 2) % 6 == 0) continue;
                    double to = Math.Min(stand.To, a + 2);
                    Sector(Brush.Hex(stand.Kind == Kestova.Art.Stand.Benches ? "#B98B58" : "#D5DCE4"), r + step * .3, r + step * .85, a, to);
                    for (double t = .25; t < 1; t += .5)
                    {
                        int key = (int)(a * 40 + t * 20), fan = row + (int)(rake.FromR * 7);
                        if (grain.At(key, fan) < .34) continue;
                        var (x, y) = Polar(r + step * .5, a + (to - a) * t);
                        // A second value picks the shirt. The first is at least .34 here, and .34
                        // * 8 = 2.7, so with it the first two colours would never appear.
                        canvas.Disc(shirts[(int)(grain.At(key, fan + 900) * shirts.Length)], x, y, 1.5);
                    }
                }
            }
        }
        if (!stand.HasRoof) return;
        var roof = Brush.Hex(stand.Kind == Kestova.Art.Stand.Covered ? "#A9B4BC" : "#E3E7E8");
        for (double a = stand.From; a < stand.To - .01; a += 4)
        {
            // Bearing 135 is the upper left: a panel there is darkened by .02, one opposite by
            // .18.
            double to = Math.Min(stand.To, a + 4), lit = Math.Cos(((a + to) / 2 - 135) * Math.PI / 180);
            Sector(Brush.Dark(roof, .1 - .08 * lit), stand.RoofR, stand.OuterR + 1, a, to + .1);
            canvas.Line(Brush.Dark(roof, .25), .6, Polar(stand.RoofR, a), Polar(stand.OuterR + 1, a));
        }
        Sector(Brush.Hex("#F2F0EA"), stand.RoofR, stand.RoofR + .9, stand.From, stand.To);
    }

    private void Pavilion()
    {
        // Its long side faces the pitch; the ridge runs along it.
        double r = ground.PavilionR, half = ground.PavilionWidth / 2, deep = (9 + ground.PavilionStage) / 2.0;
        // (s, c) points away from the pitch and (c, -s) along the building, both in (u, v); P adds
        // the two. Negative outwards is towards the pitch.
        double a = GroundModel.PAVILION * Math.PI / 180, s = Math.Sin(a), c = Math.Cos(a);
        (double, double) P(double along, double outwards) => At((r + outwards) * s + along * c, (r + outwards) * c - along * s);
        canvas.Fill(Brush.Hex("#E9E7E1"), P(-half, -deep - 3.6), P(half, -deep - 3.6), P(half, -deep), P(-half, -deep));
        canvas.Fill(Brush.Hex("#A9543A"), P(-half, -deep), P(half, -deep), P(half, 0), P(-half, 0));
        canvas.Fill(Brush.Hex("#C06A4C"), P(-half, 0), P(half, 0), P(half, deep), P(-half, deep));
        canvas.Line(Brush.Hex("#E0A084"), 1.4, P(-half, 0), P(half, 0));
    }

    private void CarPark()
    {
        double u = ground.CarPark;
        if (ground.Level >= 4) canvas.Fill(Brush.Hex(ground.Level >= 7 ? "#8D9398" : "#CDBF9F"), At(u - 5, -70), At(u + 34, -70), At(u + 34, -18), At(u - 5, -18));
        foreach (var (cu, cv, colour) in ground.Cars)
        {
            var paint = shirts[(int)(colour * shirts.Length)];
            canvas.Fill(paint, At(cu - 2.3, cv - 1), At(cu + 2.3, cv - 1), At(cu + 2.3, cv + 1), At(cu - 2.3, cv + 1));
            canvas.Fill(Brush.Hex("#3E5261"), At(cu - .9, cv - .8), At(cu + 1.1, cv - .8), At(cu + 1.1, cv + .8), At(cu - .9, cv + .8));
        }
    }

    private void Furniture()
    {
        foreach (double a in new[] { 90.0, 270 }) Sector(SKColors.White, 71, 72.4, a - 4, a + 4);
        Sector(Brush.Hex("#27303A"), ground.ScoreboardR, ground.ScoreboardR + 2.5, GroundModel.SCOREBOARD - 4.5, GroundModel.SCOREBOARD + 4.5);
        foreach (double a in ground.Towers)
        {
            var (x, y) = Polar(ground.TowerR(a), a);
            canvas.Line(new SKColor(24, 52, 40, 90), 3, (x, y), (x + 42, y + 42));
            canvas.Fill(Brush.Hex("#4A555E"), (x - 9, y - 6), (x + 9, y - 6), (x + 9, y + 6), (x - 9, y + 6));
            // Two rows of three lamps, by whole division: i = 4 gives column 1 and row 1.
            for (int i = 0; i < 6; i++) canvas.Disc(Brush.Hex("#FFF8DC"), x - 5.4 + i % 3 * 5.4, y - 2.6 + i / 3 * 5.2, 1.9);
        }
    }
}
