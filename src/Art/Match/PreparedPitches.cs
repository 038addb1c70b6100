/*
 * Paints the square from above once and then, for each state of the pitch, a band to lay over it
 * and a card that shows one end larger. Paint writes the ground, the states through State, and a
 * document that says where the band and the stumps belong. The ground is a rendered scene, while
 * bands and cards are flat drawings, so they fit together only through shared numbers: METRES and
 * PIXELS give the scale, TOP and BAND the place. State and Ground don't call each other, and a
 * change to one of those numbers has to be followed through both.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>The close view of the square while a pitch is prepared: the ground once, and the strip in each of its thirteen states.</summary>
public static class PreparedPitches
{
    private const string FOLDER = "Stadium/Pitch/";
    private const int WIDE = 1011, HIGH = 900, BAND = 135, TOP = 352, CARD_WIDE = 488, CARD_HIGH = 141;

    /// <summary>Metres across the picture: the pitch lies from edge to edge.</summary>
    private const double METRES = 22, PIXELS = WIDE / METRES;

    public static void Paint(Output output)
    {
        output.Png(FOLDER + "ground", WIDE, HIGH, Ground);
        // Mixed has a single state at full strength. The other three have four each, 2 to 5, which
        // become .25, .5, .75 and 1; together that makes thirteen.
        State(output, "mixed", "mixed", 1);
        foreach (string surface in (string[])["flat", "cracked", "green"])
            for (int strength = 2; strength <= 5; strength++) State(output, $"{surface}-{strength}", surface, (strength - 1) / 4.0);
        output.Json(FOLDER + "pitch", new
        {
            width = WIDE, height = HIGH, bandTop = TOP, bandHeight = BAND, cardWidth = CARD_WIDE, cardHeight = CARD_HIGH,
            middle = (int[])[WIDE / 2, 420], nearStumps = (double[])[Math.Round(End(-1)), 420], farStumps = (double[])[Math.Round(End(1)), 420],
        });
    }

    /// <summary>
    /// The stumps stand 10.06 metres from the middle, which leaves .94 to the picture's edge.
    /// </summary>
    private static double End(int side) => WIDE / 2.0 + side * 10.06 * PIXELS;

    private static void State(Output output, string name, string surface, double strength)
    {
        output.Png($"{FOLDER}strip-{name}", WIDE, BAND, canvas =>
        {
            // The shares of the picture become metres before Turf.Prepared sees them: t across the
            // pitch, s along it, from edge to edge.
            Turf.Fill(canvas, new(0, 0, WIDE, BAND), (s, t) => Turf.Prepared(surface, strength, t * BAND / PIXELS, s * METRES));
            // The left end has side -1 and its inwards is +1, so the popping crease lies towards
            // the middle at both ends.
            foreach (int side in (int[])[-1, 1]) Creases(canvas, End(side), BAND / 2.0, -side, PIXELS);
        });
        output.Png($"{FOLDER}card-{name}", CARD_WIDE, CARD_HIGH, canvas =>
        {
            // One end of the same strip.
            const double metre = CARD_HIGH / 2.94;
            Turf.Fill(canvas, new(0, 0, CARD_WIDE, CARD_HIGH), (s, t) => Turf.Prepared(surface, strength, t * CARD_HIGH / metre, (s + .5) * CARD_WIDE / metre - 11));
            Creases(canvas, .94 * metre, CARD_HIGH / 2.0, 1, metre);
        });
    }

    private static void Creases(SKCanvas canvas, double x, double y, int inwards, double metre)
    {
        void Chalk(double x0, double y0, double x1, double y1)
        {
            // The line's width is in metres and grows with the scale, but its shade is always 1.5
            // pixels lower.
            canvas.Line(new SKColor(90, 70, 40, 60), .11 * metre, (x0, y0 + 1.5), (x1, y1 + 1.5));
            canvas.Line(new SKColor(255, 255, 252, 240), .075 * metre, (x0, y0), (x1, y1));
        }
        double popping = x + inwards * 1.22 * metre;
        // Half of 2.84 metres to either side stays within the 1.47 that band and card show, so the
        // crease ends before the edge.
        Chalk(popping, y - 1.42 * metre, popping, y + 1.42 * metre);
        Chalk(x, y - 1.2 * metre, x, y + 1.2 * metre);
        foreach (int side in (int[])[-1, 1]) Chalk(popping, y + side * 1.2 * metre, x - inwards * .8 * metre, y + side * 1.2 * metre);
        foreach (double stump in (double[])[-.2, 0, .2])
        {
            // The shade falls to the right and down whatever inwards says, so both ends are lit
            // from the same side.
            canvas.Line(new SKColor(40, 30, 10, 100), .09 * metre, (x, y + stump * metre), (x + .42 * metre, y + (stump + .3) * metre));
            canvas.Disc(Brush.Hex("#8A5B2C"), x, y + stump * metre, .088 * metre);
            canvas.Disc(Brush.Hex("#FFE7AE"), x - .01 * metre, y + (stump - .015) * metre, .062 * metre);
        }
    }

    /// <summary>The mown square with the strips of earlier weeks, and what the groundsmen have brought along.</summary>
    private static void Ground(SKCanvas canvas)
    {
        var grain = new Grain(12);
        // The shot looks at the origin, so the picture's middle row 450 is u = 0. The strip's
        // middle at u = .65 lies .65 * 46 = 30 pixels higher, at 420, where the document puts the
        // bands.
        var shot = Shot.Above(Vector3.Zero, METRES * GroundModel.UNITS, WIDE, HIGH);
        var mesh = new Mesh();
        Landings.Ground(mesh);
        // u grows upwards and v to the right; the strip's middle lies a little above the picture's.
        var roller = Frame.Facing(new(-5.9f, 5.2f, 0), 62);
        // The drum's axis lies as high as its radius, .55, so it rests on the grass. Like the
        // other tools it has to keep clear of the strip, which is covered by the bands later.
        mesh.Rod(Palette.Steel, roller.At(-.75, 0, .55), roller.At(.75, 0, .55), .55, sides: 24);
        mesh.Box(roller, -.85, .85, -.9, -.55, .5, .62, Palette.Shirts[4]);
        foreach (int side in (int[])[-1, 1]) mesh.Rod(Palette.Shirts[4], roller.At(side * .8, 0, .55), roller.At(side * .8, -.8, .6), .06, sides: 8);
        mesh.Rod(Palette.Shirts[4], roller.At(0, -.8, .6), roller.At(0, -2.5, .9), .06, sides: 8);
        mesh.Rod(Palette.DarkWood, roller.At(-.5, -2.5, .9), roller.At(.5, -2.5, .9), .06, sides: 8);
        var barrow = Frame.Facing(new(6.1f, -6.4f, 0), 120);
        mesh.Prism(barrow, .35, .75, Palette.Turf, Palette.Shirts[0], Part.Plain, (-.42, -.6), (.42, -.6), (.52, .55), (-.52, .55));
        mesh.Rod(Palette.Ink, barrow.At(-.08, .85, .22), barrow.At(.08, .85, .22), .24, sides: 16);
        foreach (int side in (int[])[-1, 1]) mesh.Rod(Palette.Steel, barrow.At(side * .4, -.5, .4), barrow.At(side * .45, -1.5, .6), .04, sides: 6);
        mesh.Rod(Palette.Wood, new(6.4f, 3.2f, .05f), new(5.2f, 5.4f, .05f), .04, sides: 6);
        mesh.Box(Frame.Facing(new(5.2f, 5.4f, 0), 61), -.5, .5, -.06, .06, 0, .12, Palette.DarkSteel);
        using var land = shot.Land(lawn =>
        {
            // Drawn in metres, u to the right and v down; the picture turns it by a quarter.
            lawn.Clear(Palette.Lawn);
            for (int i = -8; i < 8; i++) if (i % 2 == 0) lawn.Fill(Palette.LawnStripe, (-14, i * 2.2), (14, i * 2.2), (14, i * 2.2 + 2.2), (-14, i * 2.2 + 2.2));
            // Rows of the square beside today's strip: its middle lies at .65 m.
            for (int i = -3; i <= 3; i++)
            {
                // Today's strip is left out here and filled further down. The others are 3 metres
                // wide and 3.06 apart, so a thin line of lawn shows between them.
                if (i == 0) continue;
                var turf = Brush.Hex(Math.Abs(i) == 1 ? "#9CCB70" : i == 2 ? "#BFCB82" : i == -2 ? "#87C364" : "#7CBF5E");
                double middle = .65 + i * 3.06;
                lawn.Fill(turf, (middle - 1.5, -11.2), (middle + 1.5, -11.2), (middle + 1.5, 11.2), (middle - 1.5, 11.2));
                // Each row takes its own columns of the grain, i + 10 and i + 20, or all rows
                // would show the same speckles.
                for (int k = 0; k < 260; k++)
                {
                    double u = middle - 1.5 + 3 * grain.At(k, i + 10), v = -11 + 22 * grain.At(k, i + 20);
                    lawn.Disc(k % 2 == 0 ? Brush.Dark(turf, .06) : Brush.Light(turf, .12), u, v, .05 + .12 * grain.At(k, 5), .16);
                }
            }
            // Bare turf 3 metres wide around .65, slightly wider than the 2.94 of a band, and
            // running past the picture's edges at -11 and 11.
            lawn.Fill(Palette.Turf, (-.85, -11.4), (2.15, -11.4), (2.15, 11.4), (-.85, 11.4));
            for (int k = 0; k < 2600; k++)
            {
                double u = 28 * grain.At(k, 41), v = 24 * grain.At(k, 42) - 12;
                lawn.Line(new SKColor(30, 90, 40, 26), .03, (u - 14, v), (u - 13.85, v));
            }
        });
        using var taken = shot.Take(mesh, land);
        // The bitmap belongs to the taken picture, so it has to be drawn before that is disposed
        // of.
        canvas.DrawBitmap(taken.Colours, 0, 0, SKSamplingOptions.Default);
    }
}
