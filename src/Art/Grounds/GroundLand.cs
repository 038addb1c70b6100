/*
 * Paints the flat plan of a ground in metres, with the middle of the pitch at (0, 0). Draw clears
 * the canvas and then lays fields, water, roads, precinct, car park and lawn, each over what came
 * before, so the order of its calls decides what stays visible. P turns a radius and bearing into
 * a point, and Ring fills a shape around the middle from such points. Level and village state
 * choose the surfaces, while grain scatters the small details. Steps that clip or turn the canvas
 * must restore it before the next one draws.
 */
using SkiaSharp;

namespace Kestova.Art;

/// <summary>All that lies flat: fields, lanes, water, paving, the lawn. Drawn in metres, u to the right and v down.</summary>
public sealed class GroundLand(GroundModel ground, SKCanvas canvas)
{
    /// <summary>
    /// Left, top, right and bottom: 504 metres wide and 530 high. The pitch lies a little above the
    /// middle of the sheet, since v runs from -258 to 272.
    /// </summary>
    public static readonly SKRect Frame = new(-252, -258, 252, 272);
    private static readonly Grain grain = new(77);

    /// <summary>
    /// Bearing 0 points down the sheet and 90 to the right, so P(10, 90) is (10, 0) and P(10, 180)
    /// is (0, -10).
    /// </summary>
    private static (double, double) P(double r, double bearing) => (r * Math.Sin(bearing * Math.PI / 180), r * Math.Cos(bearing * Math.PI / 180));

    /// <summary>
    /// Fills everything inside the radius, not just a band, so wider rings must be drawn before
    /// narrower ones. The radius is asked for every 1.5 degrees, which lets the edge follow an
    /// uneven outline.
    /// </summary>
    private void Ring(SKColor colour, Func<double, double> radius) => canvas.Fill(colour, [.. Enumerable.Range(0, 240).Select(i => P(radius(i * 1.5), i * 1.5))]);

    public void Draw()
    {
        canvas.Clear(Palette.Meadow);
        Fields();
        Water();
        Roads();
        Precinct();
        CarPark();
        Lawn();
    }

    private void Fields()
    {
        for (int column = 0; column < GroundModel.FIELD_COLUMNS; column++)
            for (int row = 0; row < GroundModel.FIELD_ROWS; row++)
                Field([GroundModel.Corner(column, row), GroundModel.Corner(column + 1, row), GroundModel.Corner(column + 1, row + 1), GroundModel.Corner(column, row + 1)],
                    GroundModel.CropOf(column, row), GroundModel.LifeOf(column, row), column * 31 + row * 17);
        // The floor of the wood.
        for (double u = -222; u < -90; u += 3)
            for (double v = -108; v < 84; v += 3)
                if (GroundModel.Wood(u, v) > .15) canvas.Disc(Brush.Hex("#6FA653"), u + 2 * grain.At((int)u, (int)v), v, 3.4);
        // Long grass under the hedges.
        foreach (var (from, to) in GroundModel.Hedges)
        {
            // The paler strip must come first: the 3 metre one then leaves .7 of it showing on
            // either side.
            canvas.Line(Brush.Hex("#8CBB5E"), 4.4, from, to);
            canvas.Line(Brush.Hex("#79AE54"), 3, from, to);
        }
    }

    /// <summary>
    /// A point on the way from a to b: t = 0 gives a, 1 gives b, and a t outside that range runs on
    /// past the ends.
    /// </summary>
    private static (double, double) Between((double U, double V) a, (double U, double V) b, double t) => (a.U + (b.U - a.U) * t, a.V + (b.V - a.V) * t);

    private void Field((double, double)[] corners, SKColor crop, FieldLife life, int key)
    {
        bool grazed = life is FieldLife.Sheep or FieldLife.Cows;
        if (grazed) crop = Brush.Mix(crop, Palette.Meadow, .7);
        canvas.Save();
        // The clip holds the crop colour, the working lines and the tufts inside this field. Clear
        // fills only the clipped area, and Restore must follow or later fields would be cut to
        // this one's shape.
        using (var edge = Brush.Polygon(corners)) canvas.ClipPath(edge, antialias: true);
        canvas.Clear(crop);
        // The lines in which it was worked, along or across, and two broader ones where the tractor goes.
        int turn = grain.At(key, 3) < .5 ? 0 : 1, lines = grazed ? 0 : (int)(20 + 14 * grain.At(key, 4));
        // Turning the corners by one swaps the direction of the lines: they run from side a-d to
        // side b-c, so along the first edge with turn 0 and along the second with turn 1.
        var (a, b, c, d) = (corners[turn], corners[turn + 1], corners[(turn + 2) % 4], corners[(turn + 3) % 4]);
        for (int i = 0; i <= lines; i++)
            canvas.Line(Brush.Dark(crop, i % 7 == 3 ? .1 : .045), i % 7 == 3 ? .8 : 30.0 / lines, Between(a, d, (i + .5) / lines), Between(b, c, (i + .5) / lines));
        // A meadow has darker tufts, and flowers in patches.
        for (int i = 0; grazed && i < 90; i++)
        {
            // The same share along two opposite edges, then a share between those points, spreads
            // tufts over a field of any slant without testing whether they fall inside it.
            var (u, v) = Between(Between(a, b, grain.At(key + i, 6)), Between(d, c, grain.At(key + i, 6)), grain.At(key + i, 7));
            // Taken from the place rather than the field's key, so nearby spots get similar values
            // and the flowers gather in patches.
            bool flowers = grain.Smooth(u / 11, v / 11) > .62;
            if (flowers) for (int k = 0; k < 5; k++) canvas.Disc(k % 2 == 0 ? Palette.White : Brush.Hex("#F8E07A"), u + 3 * grain.At(i, k + 50) - 1.5, v + 3 * grain.At(i, k + 56) - 1.5, .26);
            else canvas.Disc(Brush.Dark(crop, .05), u, v, 1.6 + 2 * grain.At(key + i, 8), 1 + grain.At(key + i, 8));
        }
        canvas.Restore();
    }

    private void Water()
    {
        var stream = Enumerable.Range(0, 101).Select(i => GroundModel.Stream(i / 100.0)).ToArray();
        // Bank, sand and water share one middle line and must go from wide to narrow: 15, 11.5 and
        // 9.5 leave 1.75 metres of bank and 1 of sand on either side.
        canvas.Line(Brush.Hex("#86B866"), 15, stream);
        canvas.Line(Brush.Hex("#D9CE9C"), 11.5, stream);
        canvas.Line(Palette.Water, 9.5, stream);
        canvas.Line(Brush.Light(Palette.Water, .25), 5.5, [.. stream.Select(p => (p.U - .6, p.V))]);
        // Ripples all over its width: a row in the middle would make it a road.
        for (int i = 0; i < 420; i++)
        {
            // The limits keep ripples on the water: aside stays within 3.7 metres and bend within
            // .25, together under the half width of 4.75. Along the stream the furthest end is .98
            // + .0055, still short of 1.
            double t = .01 + .97 * grain.At(i, 9), aside = 7.4 * grain.At(i, 10) - 3.7, length = .0015 + .004 * grain.At(i, 11), bend = .5 * grain.At(i, 12) - .25;
            (double, double) On(double along, double bent) => (GroundModel.Stream(along).U + aside + bent, GroundModel.Stream(along).V);
            canvas.Line(i % 4 == 0 ? new SKColor(40, 120, 165, 70) : new SKColor(255, 255, 255, 95), .34, On(t, 0), On(t + length / 2, bend), On(t + length, 0));
        }
    }

    private void Roads()
    {
        // A path for every house in its garden; then the lanes, and the street over all their ends.
        foreach (var house in GroundModel.Cottages)
        {
            double street = GroundModel.RoadAt(house.U);
            var (left, top, right, bottom) = GroundModel.GardenOf(house);
            Garden(Brush.Hex("#A9D57E"), left, top, right, bottom);
            // The path runs to the middle of the street, whose surface later covers its end. A
            // house 26 metres or more away gets none.
            if (Math.Abs(house.V - street) < 26) canvas.Line(Palette.Lane, 1.3, (house.U, house.V), (house.U, street));
        }
        canvas.Area(Brush.Hex("#A3D07A"), GroundModel.CHURCH_U - 17, GroundModel.CHURCH_V - 10, GroundModel.CHURCH_U + 17, GroundModel.CHURCH_V + 11);
        // From the church door between the gardens to the street.
        const double door = GroundModel.CHURCH_U + 9.5;
        canvas.Line(Palette.Lane, 1.9, (door, GroundModel.CHURCH_V + 3), (door, GroundModel.CHURCH_V + 8), (door - 10, GroundModel.CHURCH_V + 21), (door - 10, GroundModel.RoadAt(door - 10)));
        // All the edges are laid before any surface, so that where lanes meet no verge cuts across
        // the other lane. The widths leave 1 metre of verge on either side.
        foreach (var (width, colour) in ((double, SKColor)[])[(6.2, Brush.Hex("#BBCB8C")), (4.2, Palette.Lane)])
            foreach (var lane in ((double, double)[][])[GroundModel.Lane, GroundModel.WoodLane, GroundModel.LotLane]) canvas.Line(colour, width, lane);
        var road = Enumerable.Range(0, 101).Select(i => GroundModel.Road(i / 100.0)).ToArray();
        canvas.Line(Brush.Hex("#B9B4A6"), 7.4, road);
        canvas.Line(Brush.Hex("#A3A49F"), 6.4, road);
        using var dashes = Dashes(Palette.White, .28f, 2.4f, 3);
        using var line = Brush.Polygon(road, close: false);
        canvas.DrawPath(line, dashes);
    }

    private void Garden(SKColor colour, double left, double top, double right, double bottom)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawRoundRect(new SKRect((float)left, (float)top, (float)right, (float)bottom), 2, 2, paint);
    }

    private void CarPark()
    {
        const double left = GroundModel.LOT_LEFT - 2, right = GroundModel.LOT_RIGHT, top = GroundModel.LOT_TOP, bottom = GroundModel.LOT_BOTTOM;
        var surface = ground.IsVillage ? Brush.Hex("#A6CC78") : ground.Level < 7 ? Palette.Gravel : Palette.Tarmac;
        canvas.Area(Brush.Dark(surface, .12), left - .7, top - .7, right + .7, bottom + .7);
        canvas.Area(surface, left, top, right, bottom);
        if (!ground.IsVillage)
            for (int row = 0; row < 4; row++)
                for (int i = 0; i <= GroundModel.LOT_PLACES; i++)
                {
                    // Whole-number division pairs the rows: they start 1.6, 9.6, 18.1 and 26.1
                    // metres from LOT_LEFT. The half place taken off i puts lines between places,
                    // so one line more than there are places closes the last.
                    double u = GroundModel.LOT_LEFT + 1.6 + row / 2 * 16.5 + row % 2 * 8, v = top + 3.4 + (i - .5) * GroundModel.LOT_PLACE;
                    canvas.Line(ground.Level < 7 ? Brush.Light(surface, .4) : Palette.White, .16, (u, v), (u + 6, v));
                }
        else
            for (int i = 0; i < 26; i++) canvas.Disc(Brush.Hex("#B9C97A"), left + 3 + grain.At(i, 60) * 31, top + 3 + grain.At(i, 61) * 54, 2.2, 1.1);
    }

    /// <summary>What lies between the boards and the meadow: grass at first, gravel paths, then paving.</summary>
    private void Precinct()
    {
        int level = ground.Level;
        // The precinct's radius at a bearing, moved outwards by some metres. Every ring and joint
        // here uses it, so they keep the same outline.
        double Edge(double a, double more) => ground.Precinct(a) + more;
        SKColor path = level < 7 ? Palette.Gravel : Palette.Paving, floor = ground.IsVillage ? Brush.Hex("#86C160") : path;
        // From here the rings go inwards, since each covers the middle of the one before.
        Ring(Brush.Hex("#8BC463"), a => Edge(a, ground.IsVillage ? 5 : 15));
        if (!ground.IsVillage)
        {
            Ring(Brush.Dark(path, .1), a => Edge(a, 10.6));
            Ring(path, a => Edge(a, 10));
            if (level >= 7)
                for (double a = 0; a < 360; a += 4)
                    canvas.Line(Brush.Dark(path, .07), .22, P(86, a), P(Edge(a, 10), a));
            // Two joints follow the outline, 3.4 and 6.8 metres outside it. Their 121 points, 3
            // degrees apart, include both 0 and 360, which closes the line.
            foreach (double more in level >= 7 ? (double[])[3.4, 6.8] : [])
                canvas.Line(Brush.Dark(path, .07), .22, [.. Enumerable.Range(0, 121).Select(i => P(Edge(i * 3, more), i * 3))]);
        }
        // Laid after the paving joints, this hides their inner ends, which start at 86.
        Ring(floor, _ => 88);
        // Ways to the gates.
        foreach (var (a, on) in ((double, (double, double))[])[(94.5, (110, GroundModel.LOT_TOP)), (266, GroundModel.WoodLane[0]), (274, GroundModel.WoodLane[0])])
            canvas.Line(ground.IsVillage ? Palette.Lane : path, 5, P(71, a), P(GroundModel.BANKS, a), P(108, a), on);
        // Before the pavilion: a lawn, flower beds, and the path that the players take.
        double front = ground.PavilionFront, half = ground.PavilionWidth / 2 + 3, back = front + ground.PavilionDeep + 1.5;
        canvas.Save();
        // The turn makes up on the canvas point to bearing 135. It is written out here, while the
        // back door below goes by GroundModel.PAVILION, so the two must be kept in step.
        canvas.RotateDegrees(45);
        // Turned so that up is towards the pavilion: x along its front, y from it to the pitch.
        canvas.Fill(floor, (-half - 1, -back), (half + 1, -back), (half + 4, -front + 2.5), (-half - 4, -front + 2.5));
        canvas.Fill(Brush.Hex("#76BC58"), (-half, -front + 2.4), (half, -front + 2.4), (half * .92, -74.5), (-half * .92, -74.5));
        foreach (int side in (int[])[-1, 1])
            for (int i = 0; i < 5; i++)
            {
                // Beds start 3 metres from the middle to leave the players' path free, and side
                // mirrors them. With half = 24 they stand at 3, 7, 11, 15 and 19.
                double x = side * (3 + i * (half - 4) / 5);
                canvas.Disc(Brush.Hex("#5FA553"), x, -front + 1.6, 1.1, .8);
                for (int k = 0; k < 3; k++) canvas.Disc(Palette.Shirts[(i + k) % 9], x - .6 + k * .6, -front + 1.5 + k % 2 * .3, .28);
            }
        canvas.Area(Palette.Cream, -1.5, -front + .5, 1.5, -69.5);
        canvas.Restore();
        // The lane ends at the pavilion's back door.
        var door = P(ground.PavilionFront + ground.PavilionDeep, GroundModel.PAVILION);
        // Roads drew this lane before the precinct was filled in, so its last three points are
        // drawn again and carried on to the door.
        canvas.Line(Palette.Lane, 4.1, GroundModel.Lane[^3], GroundModel.Lane[^2], GroundModel.Lane[^1], door);
    }

    private void Lawn()
    {
        canvas.Disc(Palette.Verge, 0, 0, 74);
        canvas.Save();
        // The stripes below are plain rectangles reaching out to 70; this clip rounds them off at
        // 66.
        using (var clip = Brush.Polygon([.. Enumerable.Range(0, 180).Select(i => P(66, i * 2))])) canvas.ClipPath(clip, antialias: true);
        canvas.Area(Palette.Lawn, -70, -70, 70, 70);
        for (int i = -8; i < 8; i += 2) canvas.Area(Palette.LawnStripe, i * 8.4, -70, (i + 1) * 8.4, 70);
        // Good groundsmen mow twice: stripes across the stripes.
        if (!ground.IsVillage)
            for (int i = -8; i < 8; i += 2) canvas.Area(new SKColor(190, 230, 120, 34), -70, i * 8.4, 70, (i + 1) * 8.4);
        canvas.Restore();
        canvas.Line(Brush.Dark(Palette.Verge, .1), 1, [.. Enumerable.Range(0, 181).Select(i => P(GroundModel.ROPE + .5, i * 2))]);
        // The radius is 70 in the game's units, turned into metres by dividing by UNITS.
        using (var dashes = Dashes(new(255, 255, 255, 190), .5f, 2.1f, 2.5f)) canvas.DrawCircle(0, 0, 70 / (float)GroundModel.UNITS, dashes);
        // The square, with old strips beside today's.
        canvas.Area(Brush.Hex("#7CC764"), -15.5, -13.5, 15.5, 13.5);
        for (int i = -4; i <= 4; i++)
        {
            // Some rest under new grass, others still show the last match.
            var turf = Brush.Hex(i switch { 0 => "#DCC68E", -3 or 2 => "#A9CC74", -1 or 4 => "#98CF6E", _ => "#8BC968" });
            // Strips lie 3.05 metres apart and are 2.92 wide, so .13 of the square shows between
            // neighbours.
            canvas.Area(turf, -11.4, i * 3.05 - 1.46, 11.4, i * 3.05 + 1.46);
            foreach (int end in i is 2 or -3 ? (int[])[-1, 1] : []) canvas.Disc(new SKColor(196, 170, 110, 70), end * 8.4, i * 3.05, 1.5, .8);
        }
        // Both signs mirror one set of lines to the two ends and sides; the side lines at 1.32
        // meet the ends of the cross line at 10.06.
        foreach (int end in (int[])[-1, 1])
        {
            canvas.Line(SKColors.White, .2, (end * 8.84, -1.8), (end * 8.84, 1.8));
            canvas.Line(SKColors.White, .2, (end * 10.06, -1.32), (end * 10.06, 1.32));
            foreach (int side in (int[])[-1, 1]) canvas.Line(SKColors.White, .2, (end * 8.84, side * 1.32), (end * 11.2, side * 1.32));
            canvas.Disc(new SKColor(168, 132, 84, 90), end * 8.2, .2, 1.3, .7);
        }
    }

    /// <summary>
    /// The caller owns the paint and must dispose of it. Lengths are in metres, as the canvas is.
    /// </summary>
    private static SKPaint Dashes(SKColor colour, float width, float dash, float gap) => new()
    {
        Style = SKPaintStyle.Stroke, Color = colour, StrokeWidth = width, IsAntialias = true, PathEffect = SKPathEffect.CreateDash([dash, gap], 0),
    };
}
