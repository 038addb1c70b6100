/*
 * Paints a cricket ground and the country around it in a slanting side view, either as the picture
 * or as a mask of the parts to be tinted. Paint is the entry: Land and Field lie flat and go on
 * the canvas at once, while the later steps queue closures with a depth in things, which Paint
 * then runs in order of that depth. Positions in metres pass through At or Polar to become picture
 * units, and colours needed in both outputs pass through Tone. The queue is not emptied, so one
 * instance serves one call of Paint.
 */
using SkiaSharp;

namespace Kestova.Art;

/// <summary>Which mask channel a painted thing belongs to.</summary>
public enum Mask { None, Club, Seat }

/// <summary>
/// The ground from the side, as a frame of 1440 x 1120 picture units seen from 38 degrees. The land
/// around it is the same at every level: the same place, years later.
/// </summary>
public sealed class SideView(GroundModel ground, SKCanvas canvas, bool mask)
{
    public const int WIDTH = 1440, HEIGHT = 1120;

    private static readonly SKColor grass = Brush.Hex("#7DB95A"), meadow = Brush.Hex("#94C765"), club = Brush.Hex("#E9E7E1"), seat = Brush.Hex("#D5DCE4");
    private readonly Grain grain = new(2026);
    /// <summary>
    /// Depth is a v in metres, so a larger number is nearer and is drawn later. It need not be the
    /// exact v of the thing: callers shift it to settle what covers what.
    /// </summary>
    private readonly List<(double Depth, Action Draw)> things = [];

    /// <summary>u runs to the right, v towards the viewer, h up; all in metres.</summary>
    public static (double X, double Y) At(double u, double v, double h = 0) => (864 + 3.5122 * u, 545 + 3.5122 * (.6157 * v - .788 * h));

    /// <summary>
    /// Bearings are in degrees around the middle of the field: 0 points at the viewer, 90 to the
    /// right, 180 away and 270 to the left. Polar(70, 90) is At(70, 0), which gives X = 864 + 245.9
    /// = 1109.9 and Y = 545. Values beyond 360 wrap by themselves through sine and cosine.
    /// </summary>
    public static (double X, double Y) Polar(double r, double bearing, double h = 0)
    {
        double a = bearing * Math.PI / 180;
        return At(r * Math.Sin(a), r * Math.Cos(a), h);
    }

    /// <summary>
    /// Land and Field must run first and in this order, because they paint straight over what is
    /// there. Among the queued steps the order counts only for equal depths: OrderBy is stable, so
    /// those keep the order in which they were queued.
    /// </summary>
    public void Paint()
    {
        if (mask) canvas.Clear(SKColors.Black);
        Land();
        Field();
        Boards();
        Stands();
        Pavilion();
        Furniture();
        Countryside();
        // Far things first; what stands nearer covers them.
        foreach (var (_, draw) in things.OrderBy(thing => thing.Depth)) draw();
    }

    // ---- small tools ------------------------------------------------------------------------

    private SKColor Tone(SKColor color, Mask part = Mask.None)
    {
        // In the picture the part has no effect; only the mask looks at it.
        if (!mask) return color;
        // A mask holds how bright the tinted thing is, so that its shading survives the tint.
        byte level = (byte)Math.Max(color.Red, Math.Max(color.Green, color.Blue));
        // Club goes to red and seat to green: the plain club colour #E9E7E1 becomes (233, 0, 0).
        // Everything else is painted black rather than skipped, so that a near thing wipes out the
        // tint of what it hides. The result is opaque whatever alpha the colour had.
        return part switch { Mask.Club => new(level, 0, 0), Mask.Seat => new(0, level, 0), _ => SKColors.Black };
    }

    private void Fill(SKColor color, params (double, double)[] points) => canvas.Fill(Tone(color), points);
    private void Fill(SKColor color, Mask part, params (double, double)[] points) => canvas.Fill(Tone(color, part), points);
    private void Line(SKColor color, double width, params (double, double)[] points) => canvas.Line(Tone(color), width, points);
    /// <summary>
    /// A translucent disc is left out of the mask, where Tone would turn it into a solid black
    /// patch.
    /// </summary>
    private void Disc(SKColor color, (double X, double Y) at, double rx, double ry = -1) { if (!mask || color.Alpha == 255) canvas.Disc(Tone(color), at.X, at.Y, rx, ry); }
    /// <summary>
    /// Takes alpha as a fraction, so .22 becomes 56 of 255. Shadows hide nothing, hence the mask
    /// goes without them.
    /// </summary>
    private void Shade(double alpha, params (double, double)[] points) { if (!mask) canvas.Fill(new SKColor(24, 52, 40, (byte)(alpha * 255)), points); }
    /// <summary>
    /// The closure runs only at the end of Paint, so it must not capture a for variable that moves
    /// on; loops copy such values into locals first. A foreach variable is new in each round and
    /// can be captured as it is.
    /// </summary>
    private void Stand(double v, Action draw) => things.Add((v, draw));

    /// <summary>
    /// Gives an open run of points, 120 of them at the default step, from 0 to 357 degrees. A fill
    /// closes itself, but a line needs the first point added again at the end.
    /// </summary>
    private static (double, double)[] Ring(double r, double h = 0, double step = 3)
    {
        var points = new List<(double, double)>();
        for (double a = 0; a < 360; a += step) points.Add(Polar(r, a, h));
        return [.. points];
    }

    // ---- the land ---------------------------------------------------------------------------

    private void Land()
    {
        // Covers the whole frame, so the picture needs no clearing beforehand. Through Tone it
        // stays black in the mask.
        Fill(meadow, (0, 0), (WIDTH, 0), (WIDTH, HEIGHT), (0, HEIGHT));
        if (mask) return;
        // Fields as a patchwork, each with the lines in which it was worked.
        (double U, double V, double W, double D, string Color, int Lines)[] fields =
        [
            (-245, -250, 90, 70, "#C9CF6B", 9), (-150, -255, 80, 62, "#A5CE6C", 0), (-66, -262, 66, 74, "#DDC470", 10), (4, -250, 58, 56, "#B4D479", 6),
            (-245, -174, 76, 66, "#8DBF5C", 0), (-163, -186, 60, 50, "#E3CF7E", 8), (-246, -100, 66, 86, "#B9D377", 7), (-246, -6, 58, 84, "#D6BE69", 9),
            (-246, 86, 74, 80, "#A9CF70", 0), (-164, 128, 84, 66, "#C7D273", 8), (-246, 174, 120, 90, "#9BC965", 0), (-70, 150, 76, 60, "#E0CB7A", 9),
            (-118, 204, 100, 66, "#AED176", 6), (20, 168, 70, 60, "#93C463", 0), (100, 150, 62, 74, "#CBD274", 8), (0, 236, 90, 40, "#D9C26E", 7), (100, 230, 70, 40, "#A3CC6B", 0),
        ];
        foreach (var (u, v, w, d, color, lines) in fields)
        {
            var tone = Brush.Hex(color);
            // The corners are pushed in or down by a few metres, so that the fields don't look
            // like exact rectangles.
            Fill(tone, At(u, v), At(u + w, v + 4), At(u + w - 3, v + d), At(u + 2, v + d - 3));
            // A count of lines gives one stroke fewer, since only the inner divisions are drawn: 9
            // lines over a width of 90 m make 8 strokes 10 m apart. With 0 the loop does not run
            // and the field stays plain.
            for (int i = 1; i < lines; i++)
                Line(Brush.Dark(tone, .09), 2.2, At(u + w * i / lines, v + 5), At(u + w * i / lines - 2, v + d - 5));
        }
        // The stream comes down from the hills and passes the village.
        var stream = new List<(double, double)>();
        for (double t = 0; t <= 1; t += .04) stream.Add(At(176 - 40 * t + 9 * Math.Sin(t * 9), -262 + 560 * t));
        // Three strokes along the same points, from wide to narrow: the 31 wide bank shows 5 units
        // on either side of the 21 wide water, and the thin gleam is moved a little up and left.
        canvas.Line(Brush.Hex("#7FB06A"), 31, [.. stream]);
        canvas.Line(Brush.Hex("#6FB7D6"), 21, [.. stream]);
        canvas.Line(Brush.Hex("#A9DCEC"), 4, [.. stream.Select(p => (p.Item1 - 4, p.Item2 - 1))]);
        // The road, with the lane to the ground.
        var road = new List<(double, double)>();
        // Runs past 1 so that the road leaves the frame: the frame ends at u = 164 on the right
        // and at u = -246 on the left, while the road goes from -264 to beyond 164.
        for (double t = 0; t < 1.08; t += .05) road.Add(At(-264 + 440 * t, -128 - 46 * t + 16 * Math.Sin(t * 6)));
        // The wider, darker stroke goes first and remains as an edge of 2.5 units on both sides.
        foreach (var (width, color) in new[] { (24.0, "#B9A888"), (19, "#D9CDB4") }) canvas.Line(Brush.Hex(color), width, [.. road]);
        canvas.Line(Brush.Hex("#D9CDB4"), 13, At(92, -176), At(86, -140), At(74, -112), At(67, -92), At(64, -74));
        // Faint light specks over the whole frame. Position and size use different second
        // arguments to grain.At, which keeps the three values of a speck apart.
        for (int i = 0; i < 700; i++)
        {
            double x = grain.At(i, 50) * WIDTH, y = grain.At(i, 51) * HEIGHT;
            canvas.Disc(new SKColor(255, 255, 255, 26), x, y, 1.2 + grain.At(i, 52) * 2.4, 1);
        }
    }

    private void Field()
    {
        // The square around the ground is mown; paving grows with the stands.
        var around = ground.Level >= 8 ? Brush.Hex("#B9B7AE") : ground.Level >= 5 ? Brush.Hex("#C9C0A6") : Brush.Hex("#88C060");
        double reach = ground.Level >= 5 ? 112 : 96;
        // Walks round in steps of 3 degrees and keeps the edge at least 6 m outside whatever is
        // built there. From level 5 on, a stand that reaches 110 m gives 116, while one that
        // reaches 90 leaves the basic 112.
        Fill(around, [.. Enumerable.Range(0, 120).Select(i => Polar(Math.Max(reach, ground.BuiltTo(i * 3) + 6), i * 3))]);
        Fill(Brush.Hex("#5FA84C"), Ring(73.5));
        if (!mask)
        {
            // The stripes are straight bands that would stick out of the round field, so they are
            // clipped to 67 m. Restore has to follow before the rope is drawn, or the clip would
            // cut all later painting too.
            canvas.Save();
            using (var clip = Brush.Polygon(Ring(67))) canvas.ClipPath(clip, antialias: true);
            Fill(Brush.Hex("#67B354"), Ring(67));
            // Every second band of 8.4 m is painted lighter, starting at u = -67.2; the bands
            // between keep the darker green laid below.
            for (int i = -8; i < 8; i += 2)
                Fill(Brush.Hex("#73BE5D"), At(i * 8.4, -70), At((i + 1) * 8.4, -70), At((i + 1) * 8.4, 70), At(i * 8.4, 70));
            canvas.Restore();
            // The dark line lies on the ground just outside the rope and reads as its shadow; the
            // white one is lifted by .25 m. Both repeat the point at bearing 0 to close the ring.
            canvas.Line(Brush.Hex("#4C8F3F"), 3.4, [.. Ring(ROPE + .2), Polar(ROPE + .2, 0)]);
            canvas.Line(SKColors.White, 2.2, [.. Ring(ROPE, .25), Polar(ROPE, 0, .25)]);
            using var dashes = new SKPaint
            {
                Style = SKPaintStyle.Stroke, Color = new SKColor(255, 255, 255, 150), StrokeWidth = 1.2f, IsAntialias = true,
                PathEffect = SKPathEffect.CreateDash([5, 6], 0),
            };
            // Drawn with its own paint because it is dashed: 5 units of line, 6 of gap.
            using (var inner = Brush.Polygon(Ring(29))) canvas.DrawPath(inner, dashes);
            // The pitch lies across.
            Fill(Brush.Hex("#8CC66A"), At(-17, -12), At(17, -12), At(17, 12), At(-17, 12));
            Fill(Brush.Hex("#D9C48C"), At(-11.6, -1.7), At(11.6, -1.7), At(11.6, 1.7), At(-11.6, 1.7));
            foreach (int side in new[] { -1, 1 })
            {
                Line(SKColors.White, 1, At(side * 8.8, -1.9), At(side * 8.8, 1.9));
                // Three stumps at each end, 1.2 m behind the crease line. Their 1.6 m come to 1.6
                // * .788 * 3.5122, about 4.4 units on the picture.
                foreach (double v in new[] { -.5, 0, .5 }) Line(Brush.Hex("#FFF0C8"), 1.1, At(side * 10, v), At(side * 10, v, 1.6));
            }
        }
    }

    private const double ROPE = GroundModel.ROPE;

    private void Boards()
    {
        for (int i = 0; i < GroundModel.Strips.Length; i++)
        {
            var (from, to) = GroundModel.Strips[i];
            // Cuts the strip into pieces of 4 degrees, each with its own depth. A strip from 10 to
            // 17 gives 10 to 14 and 14 to 17; the .01 keeps rounding from adding a sliver at the
            // end.
            for (double a = from; a < to - .01; a += 4)
            {
                double b = Math.Min(to, a + 4), middle = (a + b) / 2;
                // a0 holds the bearing for the closure, which would otherwise see the value that a
                // has after the loop.
                double v = 69.5 * Math.Cos(middle * Math.PI / 180), a0 = a;
                Stand(v, () =>
                {
                    // The boards lean outwards. On the far side, with v below 0, their bright face
                    // is seen; on the near side only the grey back.
                    Fill(v < 0 ? Brush.Hex("#F4F5F2") : Brush.Hex("#B9C0C4"), Polar(69, a0, .3), Polar(69, b, .3), Polar(70.1, b, 1.87), Polar(70.1, a0, 1.87));
                    Line(Brush.Hex("#8E979C"), .8, Polar(70.1, a0, 1.87), Polar(70.1, b, 1.87));
                });
            }
        }
    }

    // ---- stands -----------------------------------------------------------------------------

    private void Stands()
    {
        foreach (var stand in ground.Stands)
        {
            // The full name is needed here, because within this class Stand alone means the method
            // that queues a drawing.
            if (stand.Kind == Kestova.Art.Stand.Bank) { Bank(stand); continue; }
            for (double a = stand.From; a < stand.To - .01; a += 2)
            {
                double from = a, to = Math.Min(stand.To, a + 2), middle = (from + to) / 2;
                bool far = Math.Cos(middle * Math.PI / 180) < 0;
                // Depth is taken at the edge nearest the viewer: the front of the lowest rake on
                // the far side, the back wall on the near side. With radii of 75 and 95 that is
                // -75 at bearing 180 and 95 at bearing 0. A stand that is no bank must have at
                // least one rake, with the innermost first.
                double v = (far ? stand.Rakes[0].FromR : stand.OuterR) * Math.Cos(middle * Math.PI / 180);
                Stand(v, () => Slice(stand, from, to, far));
            }
        }
    }

    private void Slice(StandPart stand, double a, double b, bool far)
    {
        // The index comes from the bearing and not from where the stand begins, so aisles, doors
        // and posts keep their places when a stand grows. Every sixth slice is an aisle, which is
        // one every 12 degrees.
        int index = (int)Math.Round(a / 2);
        bool aisle = index % 6 == 0;
        // Runs from -1 at the far left of the ground to 1 at the far right. It darkens walls on
        // the right, and on the far side makes the concrete there a little lighter.
        double side = Math.Sin((a + b) / 2 * Math.PI / 180);
        double light = far ? .05 * side : 0;
        var wall = Brush.Dark(club, .1 + .12 * Math.Max(0, side));
        var top = stand.Rakes[^1];
        // A local function because its turn differs: behind the seats on the far side, in front of
        // them on the near side.
        void Wall()
        {
            // Under a roof the wall stops 1.5 m below RoofH, just short of the roof's back edge at
            // 1.2 below; an open stand gets a parapet 1 m above its top row.
            double high = stand.HasRoof ? stand.RoofH - 1.5 : top.ToH + 1;
            Fill(wall, Mask.Club, Polar(stand.OuterR, a), Polar(stand.OuterR, b), Polar(stand.OuterR, b, high), Polar(stand.OuterR, a, high));
            if (!far)
            {
                // From behind one sees the wall with its doors and a band of windows.
                if (index % 4 == 0) Fill(Brush.Hex("#5B6670"), Polar(stand.OuterR + .1, a + .3, 0), Polar(stand.OuterR + .1, b - .3, 0), Polar(stand.OuterR + .1, b - .3, 2.6), Polar(stand.OuterR + .1, a + .3, 2.6));
                // The band starts 4 m below the top, so a wall of more than 7 m keeps it above 3 m
                // and clear of the doors, which end at 2.6.
                if (high > 7) Fill(Brush.Hex("#8FB0C4"), Polar(stand.OuterR + .1, a + .2, high - 4), Polar(stand.OuterR + .1, b - .2, high - 4), Polar(stand.OuterR + .1, b - .2, high - 2.4), Polar(stand.OuterR + .1, a + .2, high - 2.4));
            }
        }
        if (far) Wall();
        // Goes from the farthest rake to the nearest: the highest first on the far side, the
        // lowest first on the near side, where the wall then covers the rakes from behind.
        foreach (var rake in far ? stand.Rakes.Reverse() : stand.Rakes) Seats(stand, rake, a, b, aisle, light);
        if (!far) Wall();
        if (!stand.HasRoof) return;
        // The roof leans down towards the back, with a bright edge at the front.
        var roof = stand.Kind == Kestova.Art.Stand.Covered ? Brush.Hex("#A9B4BC") : Brush.Hex("#E3E7E8");
        Fill(Brush.Dark(roof, .08 + .1 * side), Polar(stand.RoofR, a, stand.RoofH + .8), Polar(stand.RoofR, b, stand.RoofH + .8), Polar(stand.OuterR + 1, b, stand.RoofH - 1.2), Polar(stand.OuterR + 1, a, stand.RoofH - 1.2));
        // A seam in the roof every 6 degrees.
        if (index % 3 == 0) Line(Brush.Dark(roof, .25), .8, Polar(stand.RoofR, a, stand.RoofH + .8), Polar(stand.OuterR + 1, a, stand.RoofH - 1.2));
        Fill(Brush.Light(club, .2), Mask.Club, Polar(stand.RoofR, a, stand.RoofH - .2), Polar(stand.RoofR, b, stand.RoofH - .2), Polar(stand.RoofR, b, stand.RoofH + .9), Polar(stand.RoofR, a, stand.RoofH + .9));
        // Posts stand midway between two aisles, and only on the far side, where one looks in
        // under the roof.
        if (index % 6 == 3 && far) Line(Brush.Hex("#7C8890"), 1.1, Polar(stand.RoofR + .5, a, stand.RoofH), Polar(stand.RoofR + .5, a, stand.Rakes[^1].FromH + 1));
    }

    private void Seats(StandPart stand, Rake rake, double a, double b, bool aisle, double light)
    {
        // Depth and height of one row. A rake from 75 to 85 m and from 1 to 6 m high with 10 rows
        // has steps of 1 m and rises of .5, so row 3 starts at 78 m and a height of 2.5.
        double step = (rake.ToR - rake.FromR) / rake.Rows, rise = (rake.ToH - rake.FromH) / rake.Rows;
        var concrete = Brush.Hex("#C4C3BA");
        // The front wall of the rake.
        Fill(Brush.Dark(club, .04), Mask.Club, Polar(rake.FromR, a, Math.Max(0, rake.FromH - 2.2)), Polar(rake.FromR, b, Math.Max(0, rake.FromH - 2.2)), Polar(rake.FromR, b, rake.FromH + .4), Polar(rake.FromR, a, rake.FromH + .4));
        for (int row = 0; row < rake.Rows; row++)
        {
            double r = rake.FromR + row * step, h = rake.FromH + row * rise;
            Fill(Brush.Dark(concrete, -light + .06), Polar(r, a, h), Polar(r, b, h), Polar(r + step, b, h + rise), Polar(r + step, a, h + rise));
            // In an aisle the bare concrete stays visible, without seats or people, and stays
            // black in the mask.
            if (aisle) continue;
            // Wooden benches keep their own colour and are not tinted; other seats go to the seat
            // channel, with odd rows 5 per cent darker so that the rows can be told apart.
            var tone = stand.Kind == Kestova.Art.Stand.Benches ? Brush.Hex("#B98B58") : Brush.Dark(seat, .05 * (row % 2));
            Fill(tone, stand.Kind == Kestova.Art.Stand.Benches ? Mask.None : Mask.Seat, Polar(r + step * .3, a, h + .5), Polar(r + step * .3, b, h + .5), Polar(r + step * .85, b, h + rise + .5), Polar(r + step * .85, a, h + rise + .5));
            if (mask) continue;
            for (double t = .25; t < 1; t += .5)
            {
                // The key differs for both places of a slice and between slices: bearing 100 gives
                // 4005 and 4015, bearing 102 gives 4085. Adding the rake's radius to the row keeps
                // the rakes of one stand from repeating the same crowd.
                int key = (int)(a * 40 + t * 20), fan = row + (int)(rake.FromR * 7);
                // A value below .34 leaves the place empty.
                if (grain.At(key, fan) < .34) continue;
                Fan(Polar(r + step * .5, a + (b - a) * t, h + 1), key, fan);
            }
        }
    }

    private static readonly SKColor[] shirts =
    [
        Brush.Hex("#D9544B"), Brush.Hex("#F2C14A"), Brush.Hex("#4F8FD0"), Brush.Hex("#F3F0E8"), Brush.Hex("#5BA868"), Brush.Hex("#8D6BB8"), Brush.Hex("#F08A3C"), Brush.Hex("#36495E"),
    ];
    private static readonly SKColor[] skins = [Brush.Hex("#F1CFAE"), Brush.Hex("#D9A06F"), Brush.Hex("#A9683C"), Brush.Hex("#6E4A30")];

    /// <summary>
    /// Draws straight on the canvas without Tone, so callers must rule out the mask first. The
    /// offsets 900 and 1900 separate the choice of shirt from that of skin and from the test for an
    /// empty seat. The values serve as fractions of an array's length and have to lie from 0 to
    /// below 1.
    /// </summary>
    private void Fan((double X, double Y) at, int key, int row, double size = 1)
    {
        canvas.Disc(shirts[(int)(grain.At(key, row + 900) * shirts.Length)], at.X, at.Y, 1.75 * size, 2 * size);
        canvas.Disc(skins[(int)(grain.At(key, row + 1900) * skins.Length)], at.X, at.Y - 2.7 * size, 1.25 * size);
    }

    /// <summary>Grass banks run out flat beside the sightscreens and the pavilion: 0 at their ends, 1 at full height.</summary>
    private static double BankRise(double bearing)
    {
        // The ends are written out here, so a bank that starts or stops elsewhere needs its
        // bearing added. 442 is 82 once more round, for a bank that runs on past 360. Bearing 88
        // is 6 degrees from an end and gives .5; bearing 120 is 38 away and gives 1.
        double nearest = new[] { 82, 158, 262, 278, 442 }.Min(end => Math.Abs(bearing - end));
        return Math.Min(1, nearest / 12);
    }

    private void Bank(StandPart stand)
    {
        SKColor top = Brush.Hex("#92CB68"), slope = Brush.Hex("#83C05C"), meadowAround = Brush.Hex("#88C060");
        for (double a = stand.From; a < stand.To - .01; a += 2)
        {
            // Each slice reaches .2 degrees into the next, so that no seam shows between their
            // smoothed edges. Its depth is that of the inner foot at 74 m.
            double from = a, to = Math.Min(stand.To, a + 2.2), cos = Math.Cos(a * Math.PI / 180), v = 74 * cos;
            Stand(v, () =>
            {
                double side = Math.Sin(from * Math.PI / 180), rise = BankRise(from), h0 = 2.4 * rise, h1 = 2.4 * BankRise(to);
                // The slope towards the viewer lies in shade, the one behind the field in the sun.
                double shade = Math.Clamp(cos * 1.6 + .3, 0, 1);
                // Blends the colour with the grass around by the same factor as the height, so
                // that a bank fades out where it runs flat.
                SKColor Run(SKColor color) => Brush.Mix(meadowAround, color, rise);
                // The cross-section goes up from 74 to 81 m, is level to 84 and falls back to the
                // ground at 91, with a full height of 2.4 m.
                Fill(Run(Brush.Dark(slope, .03 + .04 * side + .07 * shade)), Polar(74, from), Polar(74, to), Polar(81, to, h1), Polar(81, from, h0));
                Fill(Run(top), Polar(81, from, h0), Polar(81, to, h1), Polar(84, to, h1), Polar(84, from, h0));
                Fill(Run(Brush.Dark(slope, .15 * shade)), Polar(84, from, h0), Polar(84, to, h1), Polar(91, to), Polar(91, from));
            });
            if (mask) continue;
            // A village crowd: families on rugs, a few deck chairs, children at the rope.
            int key = (int)(a * 7);
            if (grain.At(key, 1) < .5)
            {
                // The group sits on the inner slope: 2.4 m over 7 m is about .34 per metre, so at
                // 78 m and full height they are 1.36 m up.
                double b = a + 3 * grain.At(key, 2), r = 75.5 + 5 * grain.At(key, 3), h = (r - 74) * .34 * BankRise(b);
                var place = Polar(r, b, h);
                // Takes only the first seven shirt colours, so the dark last one never becomes a
                // rug.
                var rug = shirts[(int)(grain.At(key, 4) * 7)];
                // The added 4 m bring the group in front of its own piece of bank: at bearing 180
                // it has -68 against the bank's -74.
                Stand((v < 0 ? 72 : r + 4) * Math.Cos(b * Math.PI / 180) + 4, () =>
                {
                    Disc(Brush.Light(rug, .35), place, 7, 3.4);
                    Disc(rug, place, 5.4, 2.4);
                    // Two to four people, every second one a unit higher up, so that they don't
                    // sit in one straight line.
                    for (int i = 0; i < 2 + (int)(grain.At(key, 5) * 3); i++) Fan((place.X - 5 + i * 3.6, place.Y - 1.6 - i % 2), key + i, 60, 1.15);
                });
            }
        }
    }

    // ---- houses -----------------------------------------------------------------------------

    /// <summary>A house with a gabled roof: only the faces towards the viewer are seen.</summary>
    private void House(double u, double v, double wide, double deep, double high, double roof, SKColor wall, SKColor tiles, double turn = 0, Mask part = Mask.None, int windows = 2, bool door = true)
    {
        // P turns a point of the house about its middle and moves it into place: x runs along the
        // front, y from back to front, h up.
        double c = Math.Cos(turn * Math.PI / 180), s = Math.Sin(turn * Math.PI / 180);
        (double, double) P(double x, double y, double h) => At(u + x * c - y * s, v + x * s + y * c, h);
        double w = wide / 2, d = deep / 2;
        Shade(.22, P(w, -d, 0), P(w + high * .8, -d + high * .35, 0), P(w + high * .8, d + high * .35, 0), P(-w + high * .5, d + high * .4, 0), P(-w, d, 0), P(w, d, 0));
        // The gable ends, then the long front.
        int end = s >= 0 ? -1 : 1;
        // Below a turn of about 1.1 degrees the gable is seen edge-on and is left out; the church,
        // with a turn of 0, has none.
        if (Math.Abs(s) > .02)
            Fill(Brush.Dark(wall, end > 0 ? .2 : .05), part, P(end * w, -d, 0), P(end * w, d, 0), P(end * w, d, high), P(end * w, 0, high + roof), P(end * w, -d, high));
        Fill(wall, part, P(-w, d, 0), P(w, d, 0), P(w, d, high), P(-w, d, high));
        for (int i = 0; i < windows; i++)
        {
            // The front is divided into equal parts with an opening in the middle of each. The
            // door takes the place of the middle window: with three windows it is the second.
            double x = -w + wide * (i + .5) / windows;
            if (door && i == windows / 2) Fill(Brush.Hex("#7A4B2C"), P(x - .8, d, 0), P(x + .8, d, 0), P(x + .8, d, Math.Min(2.2, high - .4)), P(x - .8, d, Math.Min(2.2, high - .4)));
            else Fill(Brush.Hex("#6E8FA6"), P(x - .7, d, high * .35), P(x + .7, d, high * .35), P(x + .7, d, high * .78), P(x - .7, d, high * .78));
        }
        const double eaves = .7;
        // The back slope comes first, then the front one over it. Both start at the ridge and
        // reach .7 m beyond the walls, ending .3 below their top.
        Fill(Brush.Dark(tiles, .16), P(-w - eaves, 0, high + roof), P(w + eaves, 0, high + roof), P(w + eaves, -d - eaves, high - .3), P(-w - eaves, -d - eaves, high - .3));
        Fill(tiles, P(-w - eaves, 0, high + roof), P(w + eaves, 0, high + roof), P(w + eaves, d + eaves, high - .3), P(-w - eaves, d + eaves, high - .3));
        for (int i = 1; i < 4; i++)
        {
            // Rows of tiles at a quarter, half and three quarters of the slope. With walls of 4.6
            // and a roof of 3.4 the ridge is at 8, and the middle row lies at 8 - 3.7 * .5 = 6.15.
            double t = i / 4.0;
            Line(Brush.Dark(tiles, .12), .7, P(-w - eaves, (d + eaves) * t, high + roof - (roof + .3) * t), P(w + eaves, (d + eaves) * t, high + roof - (roof + .3) * t));
        }
        Line(Brush.Light(tiles, .3), 1.1, P(-w - eaves, 0, high + roof), P(w + eaves, 0, high + roof));
    }

    private void Pavilion()
    {
        double a = GroundModel.PAVILION * Math.PI / 180, r = ground.PavilionR;
        double u = r * Math.Sin(a), v = r * Math.Cos(a);
        int stage = ground.PavilionStage;
        double wide = ground.PavilionWidth;
        Stand(v + 4, () =>
        {
            var white = Brush.Hex("#FBF8EE");
            var tiles = stage == 1 ? Brush.Hex("#B4633C") : stage < 4 ? Brush.Hex("#A9543A") : Brush.Hex("#5C7F74");
            double high = stage switch { 1 => 3.4, 2 => 4.2, 3 => 7, 4 => 8.5, _ => 10.5 };
            // Painted as Mask.None, so in the mask the house turns black and hides the stands
            // behind it; only the veranda roof and the flag carry the club's channel.
            House(u, v, wide, 9 + stage, high, 3 + stage * .5, white, tiles, 45, Mask.None, 3 + stage, true);
            // A veranda towards the field, and the clock above it.
            double c = Math.Cos(Math.PI / 4), s = Math.Sin(Math.PI / 4);
            (double, double) P(double x, double y, double h) => At(u + x * c - y * s, v + x * s + y * c, h);
            double w = wide / 2, d = (9 + stage) / 2.0;
            Fill(Brush.Hex("#D9CBB0"), P(-w, d, .5), P(w, d, .5), P(w, d + 3.4, .5), P(-w, d + 3.4, .5));
            Fill(Brush.Hex("#B9A988"), P(-w, d + 3.4, .5), P(w, d + 3.4, .5), P(w, d + 3.4, 0), P(-w, d + 3.4, 0));
            // Includes both corners, so stage 1 has six posts with five gaps.
            for (int i = 0; i <= 4 + stage; i++)
            {
                double x = -w + wide * i / (4 + stage);
                Line(SKColors.White, 1.3, P(x, d + 3.2, .5), P(x, d + 3.2, 3));
            }
            Fill(club, Mask.Club, P(-w - .4, d + .2, 3.8), P(w + .4, d + .2, 3.8), P(w + .4, d + 3.8, 2.8), P(-w - .4, d + 3.8, 2.8));
            var clock = P(0, d * .55, high + 2.6 + stage * .3);
            Fill(white, P(-2, d * .5, high), P(2, d * .5, high), P(2, d * .5, high + 4), P(0, d * .5, high + 5.6), P(-2, d * .5, high + 4));
            Disc(Brush.Hex("#3B4650"), clock, 3.6); Disc(SKColors.White, clock, 2.8);
            Line(Brush.Hex("#3B4650"), .8, clock, (clock.Item1, clock.Item2 - 2)); Line(Brush.Hex("#3B4650"), .8, clock, (clock.Item1 + 1.5, clock.Item2));
            // The club's flag.
            var foot = P(-w + 2, 0, high + 3 + stage * .5);
            Line(Brush.Hex("#8A939A"), 1.3, foot, (foot.Item1, foot.Item2 - 27));
            Fill(Brush.Hex("#F3F0E8"), Mask.Club, (foot.Item1 + 1, foot.Item2 - 27), (foot.Item1 + 17, foot.Item2 - 24), (foot.Item1 + 15, foot.Item2 - 20), (foot.Item1 + 17, foot.Item2 - 15), (foot.Item1 + 1, foot.Item2 - 16));
        });
    }

    // ---- what stands around the field ---------------------------------------------------------

    private void Furniture()
    {
        foreach (double a in new[] { 90.0, 270 })
        {
            bool big = ground.Level >= 6;
            double half = big ? 6 : 4, high = big ? 9 : 5.5;
            // Both sightscreens stand across v = 0, hence the depth.
            Stand(0, () =>
            {
                int side = a == 90 ? 1 : -1;
                Shade(.18, At(side * 71, -half), At(side * 71 + 6, -half + 3), At(side * 71 + 6, half + 3), At(side * 71, half));
                // Five panels in alternating whites, leaning outwards by 1 m at the top.
                for (int i = 0; i < 5; i++)
                {
                    double v0 = -half + 2 * half * i / 5, v1 = -half + 2 * half * (i + 1) / 5;
                    Fill(i % 2 == 0 ? SKColors.White : Brush.Hex("#E7ECEE"), At(side * 71, v0, 0), At(side * 71, v1, 0), At(side * 71 + side, v1, high), At(side * 71 + side, v0, high));
                }
                Line(Brush.Hex("#9AA6AC"), 1.2, At(side * 71, half), At(side * 72, half, high));
            });
        }
        // The scoreboard stands between the Main Stand and the Woodland Stand.
        double b = GroundModel.SCOREBOARD * Math.PI / 180, r = ground.ScoreboardR;
        // The board is raised as the ground grows, from 2.5 m to 12 at level 4 and 22 at level 8.
        double su = r * Math.Sin(b), sv = r * Math.Cos(b), lift = ground.Level < 4 ? 2.5 : ground.Level < 8 ? 12 : 22;
        double width = ground.Board switch { Scoreboard.Manual => 13, Scoreboard.Digital => 16, _ => 22 }, tall = width * .52;
        Stand(sv + 1, () =>
        {
            foreach (int side in new[] { -1, 1 }) Line(Brush.Hex("#6E5A45"), 3, At(su + side * width * .36, sv), At(su + side * width * .36, sv, lift + 1));
            var body = ground.Board == Scoreboard.Manual ? Brush.Hex("#2F5D46") : Brush.Hex("#27303A");
            Fill(Brush.Dark(body, .3), At(su - width / 2 - .6, sv, lift - .5), At(su + width / 2 + .6, sv, lift - .5), At(su + width / 2 + .6, sv, lift + tall + .8), At(su - width / 2 - .6, sv, lift + tall + .8));
            Fill(body, At(su - width / 2, sv, lift), At(su + width / 2, sv, lift), At(su + width / 2, sv, lift + tall), At(su - width / 2, sv, lift + tall));
            var ink = ground.Board == Scoreboard.Manual ? Brush.Hex("#F6F1DF") : Brush.Hex("#FFC94A");
            // Blocks of ink stand for writing. The remainder test leaves out one block in each
            // row, the fourth, second and fourth, so 12 of 15 are drawn.
            for (int row = 0; row < 3; row++)
                for (int i = 0; i < 5; i++)
                    if ((row * 2 + i) % 4 != 3) Fill(ink, At(su - width * .4 + i * width * .17, sv, lift + tall * (.2 + row * .27)), At(su - width * .3 + i * width * .17, sv, lift + tall * (.2 + row * .27)), At(su - width * .3 + i * width * .17, sv, lift + tall * (.34 + row * .27)), At(su - width * .4 + i * width * .17, sv, lift + tall * (.34 + row * .27)));
            if (ground.Board == Scoreboard.Manual) Fill(Brush.Hex("#B4633C"), At(su - width / 2 - 1.5, sv, lift + tall + .6), At(su + width / 2 + 1.5, sv, lift + tall + .6), At(su + width / 2 - 1, sv, lift + tall + 3), At(su - width / 2 + 1, sv, lift + tall + 3));
        });
        foreach (double bearing in ground.Towers)
        {
            double t = bearing * Math.PI / 180, tr = ground.TowerR(bearing), tu = tr * Math.Sin(t), tv = tr * Math.Cos(t);
            Stand(tv + 2, () =>
            {
                // Two lengths of mast, the upper one thinner, overlapping between 18 and 20 m so
                // that no gap shows. The lamp head is laid out in picture units around the point
                // at 45 m.
                Line(Brush.Hex("#77838C"), 5.5, At(tu, tv), At(tu, tv, 20));
                Line(Brush.Hex("#8E9AA3"), 3.6, At(tu, tv, 18), At(tu, tv, 42));
                var head = At(tu, tv, 45);
                Fill(Brush.Hex("#4A555E"), (head.X - 17, head.Y - 14), (head.X + 17, head.Y - 14), (head.X + 15, head.Y + 13), (head.X - 15, head.Y + 13));
                for (int row = 0; row < 3; row++) for (int i = 0; i < 4; i++) Disc(Brush.Hex("#FFF8DC"), (head.X - 11 + i * 7.3, head.Y - 8 + row * 8), 2.9);
            });
        }
        if (mask || ground.Level > 3) return;
        // The scorers' table under its umbrella, and the tea tent.
        Stand(-60, () =>
        {
            var at = At(28, -77, .4);
            Fill(Brush.Hex("#8A5B38"), (at.X - 8, at.Y - 4), (at.X + 8, at.Y - 4), (at.X + 8, at.Y), (at.X - 8, at.Y));
            Fan((at.X - 4, at.Y - 6), 3, 5, 1.3); Fan((at.X + 4, at.Y - 6), 9, 2, 1.3);
            Line(Brush.Hex("#8A5B38"), 1.4, (at.X, at.Y), (at.X, at.Y - 22));
            Fill(Brush.Hex("#D9544B"), (at.X - 15, at.Y - 18), (at.X, at.Y - 28), (at.X + 15, at.Y - 18));
            Fill(Brush.Hex("#F6F1E4"), (at.X - 5, at.Y - 18), (at.X, at.Y - 28), (at.X + 5, at.Y - 18));
        });
    }

    // ---- the countryside --------------------------------------------------------------------

    private void Tree(double u, double v, double size, int kind)
    {
        if (mask) return;
        Stand(v, () =>
        {
            var foot = At(u, v);
            double s = size;
            canvas.Disc(new SKColor(24, 52, 40, 60), foot.X + 9 * s, foot.Y + 2 * s, 17 * s, 7 * s);
            canvas.Line(Brush.Hex("#7B5738"), 4 * s, foot, (foot.X, foot.Y - 12 * s));
            // A conifer: three triangles from the bottom up, each 12 units higher and narrower
            // than the last, with half-widths of 15, 11.4 and 7.8 before scaling. The lighter
            // triangle covers the left part of each, and the return leaves only this closure.
            if (kind == 2)
            {
                for (int i = 0; i < 3; i++)
                {
                    double y = foot.Y - 8 * s - i * 12 * s, w = (15 - i * 3.6) * s;
                    canvas.Fill(Brush.Hex("#3F7D52"), (foot.X - w, y), (foot.X + w, y), (foot.X, y - 22 * s));
                    canvas.Fill(Brush.Hex("#54966A"), (foot.X - w, y), (foot.X - w * .1, y), (foot.X, y - 22 * s));
                }
                return;
            }
            // The palette depends on where the tree stands and not on its place in the list, so it
            // keeps its colours when other trees come or go.
            var (dark, mid, light) = (grain.At((int)(u * 3), (int)v) * 3) switch
            {
                < 1 => ("#4E8F49", "#62A656", "#82C06C"), < 2 => ("#5B9440", "#76AE4D", "#98C868"), _ => ("#47875A", "#5DA06C", "#7FBA86"),
            };
            // Kind 1 is a tall, slim tree. Its crown is three discs from dark to light, each
            // farther up and to the left, away from the shadow on the ground.
            double tall = kind == 1 ? 1.5 : 1, wide = kind == 1 ? .72 : 1;
            canvas.Disc(Brush.Hex(dark), foot.X + 3 * s, foot.Y - 21 * s * tall, 16 * s * wide, 15 * s * tall);
            canvas.Disc(Brush.Hex(mid), foot.X - 1 * s, foot.Y - 24 * s * tall, 15 * s * wide, 14 * s * tall);
            canvas.Disc(Brush.Hex(light), foot.X - 5 * s * wide, foot.Y - 29 * s * tall, 8 * s * wide, 7 * s * tall);
        });
    }

    private void Countryside()
    {
        if (mask) return;
        // The village: a church, a street of houses, the mill by the stream.
        (double U, double V, double W, double Turn, string Wall, string Roof)[] houses =
        [
            (44, -196, 11, 12, "#F4E6CC", "#B4603E"), (62, -203, 10, -10, "#E9D3B4", "#9E5138"), (80, -196, 12, 8, "#FBF3E2", "#C07046"), (98, -204, 10, 15, "#E3C9A4", "#8F5A44"),
            (50, -222, 10, -14, "#FBF3E2", "#A9583C"), (70, -228, 11, 10, "#F0D9BA", "#B4603E"), (90, -226, 10, -8, "#F6EAD4", "#96604A"), (128, -196, 11, -12, "#F4E6CC", "#B86A42"),
            (146, -206, 10, 10, "#FBF3E2", "#9E5138"), (126, -222, 12, 14, "#E9D3B4", "#B4603E"), (106, -168, 10, -6, "#FBF3E2", "#A9583C"), (122, -172, 10, 12, "#F0D9BA", "#C07046"),
            (-206, -120, 13, 10, "#F4E6CC", "#A9583C"), (-190, -104, 15, -8, "#B4603E", "#7E4A38"), (-210, 60, 12, 8, "#FBF3E2", "#B4603E"), (120, 122, 12, -10, "#F4E6CC", "#A9583C"), (134, 134, 10, 12, "#FBF3E2", "#B86A42"),
        ];
        foreach (var (u, v, w, turn, wall, roof) in houses)
            Stand(v, () =>
            {
                House(u, v, w, 8, 4.6, 3.4, Brush.Hex(wall), Brush.Hex(roof), turn, Mask.None, 3);
                // The chimney starts at 8 m, the height of the ridge: walls of 4.6 plus a roof of
                // 3.4.
                var chimney = At(u + w * .25, v, 8);
                Fill(Brush.Hex("#8C5A44"), (chimney.X - 2, chimney.Y), (chimney.X + 2, chimney.Y), (chimney.X + 2, chimney.Y - 8), (chimney.X - 2, chimney.Y - 8));
            });
        // Nave, tower, spire and clock share one entry, so their order is the order of these
        // lines: the tower has to come after the nave that it partly covers.
        Stand(-211, () =>
        {
            House(112, -211, 17, 10, 8, 6, Brush.Hex("#DAD6CA"), Brush.Hex("#6F7F8E"), 0, Mask.None, 4);
            var stone = Brush.Hex("#E9E5D9");
            Fill(stone, At(99, -207), At(106, -207), At(106, -207, 19), At(99, -207, 19));
            Fill(Brush.Dark(stone, .2), At(104, -207), At(106, -207), At(106, -207, 19), At(104, -207, 19));
            Fill(Brush.Hex("#6F7F8E"), At(98, -207, 19), At(107, -207, 19), At(102.5, -207, 33));
            Disc(Brush.Hex("#39434C"), At(102.5, -207, 14.5), 4); Disc(SKColors.White, At(102.5, -207, 14.5), 3);
            Line(Brush.Hex("#D9A92E"), 1.4, At(102.5, -207, 33), At(102.5, -207, 36.5));
        });
        // Parked cars and bicycles in the meadow.
        double lot = ground.CarPark;
        // The depth of -1000 puts the surface before the cars and all else that is queued by its
        // place on the ground. It appears at level 4 and turns from sand to grey at level 7.
        if (ground.Level >= 4)
            Stand(-1000, () => Fill(ground.Level >= 7 ? Brush.Hex("#8D9398") : Brush.Hex("#CDBF9F"), At(lot - 5, -70), At(lot + 34, -70), At(lot + 34, -18), At(lot - 5, -18)));
        foreach (var (u, v, colour) in ground.Cars)
        {
            // The car's colour is a fraction from 0 to below 1 that picks one of the shirt
            // colours.
            var paint = shirts[(int)(colour * shirts.Length)];
            Stand(v, () =>
            {
                Shade(.22, At(u - 2.4, v + 1.4), At(u + 3, v + 1.4), At(u + 3, v + 2.4), At(u - 2, v + 2.4));
                // Built up from the side towards the viewer through bonnet height at 1.1 m and the
                // window to the roof at 1.9, so that each part covers the edge of the one before.
                Fill(Brush.Dark(paint, .2), At(u - 2.3, v + 1, .3), At(u + 2.3, v + 1, .3), At(u + 2.3, v + 1, 1.1), At(u - 2.3, v + 1, 1.1));
                Fill(paint, At(u - 2.3, v - 1, 1.1), At(u + 2.3, v - 1, 1.1), At(u + 2.3, v + 1, 1.1), At(u - 2.3, v + 1, 1.1));
                Fill(Brush.Hex("#3E5261"), At(u - 1.2, v + .9, 1.1), At(u + 1.4, v + .9, 1.1), At(u + 1, v + .7, 1.9), At(u - .8, v + .7, 1.9));
                Fill(Brush.Light(paint, .25), At(u - .8, v - .7, 1.9), At(u + 1, v - .7, 1.9), At(u + 1, v + .7, 1.9), At(u - .8, v + .7, 1.9));
            });
        }
        foreach (var (u, v, size, kind) in ground.Trees) Tree(u, v, size, (int)kind);
    }
}
