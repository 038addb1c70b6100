/*
 * Draws the pitch from above in every surface of Turf, the wicket whole and broken, and the
 * numbers that place them on the field. Paint drives it all: Strip makes the live field's picture
 * at 20 pixels to the ground unit, Card the upright one at 4 pixels to its own unit, and Wicket
 * the three small pictures of stumps and bails. Turf.Fill lays the bare ground and the lines
 * follow on top, so they must be drawn last. Strip's layout and the written document both rest on
 * WIDE, LONG and STUMPS; the pixel sizes are typed out and have to be kept in step by hand.
 */
using SkiaSharp;

namespace Kestova.Art;

/// <summary>The pitch in its four surfaces, with what belongs on it: creases, stumps, marks.</summary>
public static class Pitches
{
    /// <summary>The strip on the live field in ground units, and how far its stumps stand from the middle.</summary>
    private const double WIDE = 22, LONG = 55, STUMPS = 24.5;

    public static void Paint(Output output)
    {
        foreach (string surface in Turf.Surfaces)
        {
            // 440 by 1100 is WIDE and LONG at 20 pixels to the unit, the same scale that Strip
            // uses.
            output.Png("in_match/Pitch/pitch-" + surface, 440, 1100, canvas => Strip(canvas, surface));
            // The green card is one unit higher than the others, 1924 pixels against 1920; Card
            // makes the same choice for its own height, and the two must agree.
            output.Png("Stadium/UI/pitch-" + surface, 197 * 4, (surface == "green" ? 481 : 480) * 4, canvas => Card(canvas, surface));
            output.Png("pitch/" + surface, 128, 128, canvas => Turf.Fill(canvas, new(0, 0, 128, 128), surface, 3.4, 3.4));
        }
        foreach (var (name, broken, lit) in ((string, bool, bool)[])[("wicket", false, false), ("wicket-broken", true, false), ("wicket-broken-lit", true, true)])
            output.Png("in_match/Pitch/" + name, 128, 128, canvas => Wicket(canvas, broken, lit));
        output.Png("in_match/Pitch/wicket-glow", 128, 128, canvas =>
        {
            // Alpha falls from 190 through 84 at 26 pixels to 0 at 62, which is also the circle's
            // radius, so the glow ends without a visible rim inside its 128 pixels.
            using var shader = SKShader.CreateRadialGradient(new(64, 64), 62, [new(255, 70, 50, 190), new(255, 50, 40, 84), new(255, 40, 40, 0)], [0, .42f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shader, IsAntialias = true };
            canvas.DrawCircle(64, 64, 62, paint);
        });
        // The pictures above follow Turf.Surfaces by themselves, but the colours here are listed
        // by name: a new surface needs its own entry.
        output.Json("in_match/Pitch/pitch", new
        {
            strip = (double[])[WIDE, LONG], wicket = 12, stumps = STUMPS,
            mark = new { radii = (double[])[.62, .95], alpha = .3, turn = 47 }, print = new { radii = (double[])[.55, 1.15], alpha = .2 },
            hole = new { at = (double[])[1.6, -21.2], radii = (double[])[1.9, 2.6], dig = .024, deepest = .46 },
            surfaces = new
            {
                green = new { mark = "#4A7B36", print = "#8A7A48" }, flat = new { mark = "#A98C55", print = "#9C8050" },
                cracked = new { mark = "#7A532C", print = "#6F4A28" }, mixed = new { mark = "#85683A", print = "#7C6438" },
            },
        });
    }

    /// <summary>From above: bare turf with soft, worn edges that run out into the grass.</summary>
    private static void Strip(SKCanvas canvas, string surface)
    {
        const float unit = 20;
        using (var turf = new SKBitmap(new SKImageInfo(440, 1100, SKColorType.Rgba8888, SKAlphaType.Premul)))
        {
            using (var strip = new SKCanvas(turf)) Turf.Fill(strip, new(0, 0, 440, 1100), surface, WIDE / GroundModel.UNITS * .62, LONG / GroundModel.UNITS);
            using var edge = new SKPaint { IsAntialias = true };
            // The soft white shape is drawn first and the turf then kept only where that shape is,
            // as SrcIn demands. The layer keeps this blend away from whatever else is on the
            // canvas. The shape is set in by 12 pixels to leave room for its blur.
            canvas.SaveLayer();
            Brush.Soft(canvas, 3.2f, soft => soft.DrawRoundRect(new SKRect(12, 12, 428, 1088), 20, 20, new SKPaint { Color = SKColors.White }));
            edge.BlendMode = SKBlendMode.SrcIn;
            canvas.DrawBitmap(turf, 0, 0, SKSamplingOptions.Default, edge);
            canvas.Restore();
        }
        foreach (int end in (int[])[-1, 1])
        {
            // Measured from the middle at 550: the stumps' lines fall at 60 and 1040, the popping
            // creases at 119 and 981, and the side lines run out to 22 and 1078. All of this comes
            // after Restore, so the chalk isn't worn away with the turf's edge.
            float y = 550 + end * (float)STUMPS * unit, popping = 550 + end * (float)(STUMPS - 2.95) * unit;
            Chalk(canvas, 220 - 8.4f * unit, popping, 220 + 8.4f * unit, popping);
            Chalk(canvas, 220 - 5.4f * unit, y, 220 + 5.4f * unit, y);
            foreach (int side in (int[])[-1, 1]) Chalk(canvas, 220 + side * 5.4f * unit, popping, 220 + side * 5.4f * unit, 550 + end * 26.4f * unit);
        }
    }

    private static void Chalk(SKCanvas canvas, float x0, float y0, float x1, float y1, float width = 7)
    {
        // The dark line goes first, 3 wider and 2 lower, and shows as a thin shade around the
        // white one.
        canvas.Line(new SKColor(90, 70, 40, 60), width + 3, (x0, y0 + 2), (x1, y1 + 2));
        canvas.Line(new SKColor(255, 255, 252, 240), width, (x0, y0), (x1, y1));
    }

    /// <summary>The upright card that pages show and bend; its lines stand on fixed rows and columns.</summary>
    private static void Card(SKCanvas canvas, string surface)
    {
        const float unit = 4;
        // Only the grass and the foot of the turf depend on the surface; the crease rows below are
        // the same for both heights.
        int high = surface == "green" ? 481 : 480, foot = surface == "green" ? 454 : 453;
        // Each stripe ends where the next begins, computed from the full height, so eight of them
        // fill the card without a gap: 240.5 pixels each on the green card.
        for (int i = 0; i < 8; i++) canvas.Area(Brush.Hex(i % 2 == 0 ? "#5FB254" : "#6DBE60"), 0, i * high * unit / 8, 197 * unit, (i + 1) * high * unit / 8);
        var grain = new Grain(5);
        for (int i = 0; i < 900; i++)
        {
            double x = grain.At(i, 1) * 197 * unit, y = grain.At(i, 2) * high * unit;
            canvas.Line(new SKColor(30, 90, 40, 40), 2, (x, y), (x + 2, y - 9));
        }
        Brush.Soft(canvas, 7, soft => soft.DrawRect(new SKRect(25 * unit, 25 * unit, 172 * unit, (foot + 2) * unit), new SKPaint { Color = new SKColor(60, 84, 40, 130) }));
        // The card is squeezed lengthways: 42.2 units to the metre across but 18.7 along. The turf
        // is therefore told its true size, about 3.4 by 22.8 metres, so that its texture is
        // squeezed in the same way.
        Turf.Fill(canvas, new(27 * 4, 27 * 4, 170 * 4, foot * 4), surface, 143 / 42.2, (foot - 27) / 18.7);
        void Row(float y, float from, float to, float width) => Chalk(canvas, from * unit, y * unit, to * unit, y * unit, width);
        // Rows of each end in card units: popping crease, stumps, and how far the side lines run
        // out. From 51.7 to 74.5 is 22.8 units, or 1.22 metres at 18.7 to the metre.
        foreach (var (popping, stumps, outer) in ((float, float, float)[])[(74.5f, 51.7f, 34), (404.5f, 427.3f, 446)])
        {
            Row(popping, 31, 166, 6);
            Row(stumps, 42, 153.5f, 6);
            foreach (float x in (float[])[42, 153.5f]) Chalk(canvas, x * unit, popping * unit, x * unit, outer * unit, 8);
            // Three stumps from above, with the shade that they throw.
            foreach (float dx in (float[])[-4.6f, 0, 4.6f])
            {
                float x = (98.5f + dx) * unit, y = stumps * unit;
                canvas.Line(new SKColor(40, 30, 10, 90), 7, (x, y), (x + 20, y + 14));
                canvas.Disc(Brush.Hex("#8A5B2C"), x, y, 8.4, 7); canvas.Disc(Brush.Hex("#FFE7AE"), x - 1, y - 1.4, 6, 5);
            }
        }
    }

    private static void Wicket(SKCanvas canvas, bool broken, bool lit)
    {
        SKColor wood = Brush.Hex("#F3D193"), rim = Brush.Hex("#8A5B2C"), red = Brush.Hex("#FF4B38");
        void Stump(double x, double y, double dx, double dy)
        {
            canvas.Line(rim, 12.5, (x, y), (x + dx, y + dy));
            canvas.Line(wood, 8.6, (x, y), (x + dx, y + dy));
            canvas.Line(Brush.Light(wood, .6), 2.6, (x - 1.6, y - 1.6), (x + dx - 1.6, y + dy - 1.6));
            // The last 28% of a stump, its tip, glows.
            if (lit) canvas.Line(red, 8.6, (x + dx * .72, y + dy * .72), (x + dx, y + dy));
        }
        // The turn is in radians and the place is the bail's middle; it reaches 9 to either side.
        void Bail(double x, double y, double turn)
        {
            double dx = 9 * Math.Cos(turn), dy = 9 * Math.Sin(turn);
            canvas.Line(lit ? Brush.Hex("#B8261C") : rim, 8, (x - dx, y - dy), (x + dx, y + dy));
            canvas.Line(lit ? Brush.Hex("#FF7A62") : Brush.Hex("#FFE9BE"), 4.8, (x - dx, y - dy), (x + dx, y + dy));
        }
        Brush.Soft(canvas, 2.2f, soft =>
        {
            var dark = new SKColor(20, 34, 16, 120);
            // The shades repeat the fallen stumps drawn further down, moved by 4 or 5 to the right
            // and 6 down. Whoever moves a stump has to move its shade here, and its glow too.
            if (broken) { soft.Line(dark, 12, (38, 68), (20, 38)); soft.Line(dark, 12, (69, 70), (78, 32)); soft.Line(dark, 12, (96, 70), (114, 52)); }
            else foreach (double x in (double[])[40, 64, 88]) soft.Line(dark, 9, (x, 64), (x + 22, 84));
        });
        if (!broken)
        {
            // Standing stumps are seen end on, as discs. The bails at 52 and 76 bridge the gaps
            // between 40, 64 and 88. This case returns early, so glow and red tips belong to the
            // broken wicket alone.
            foreach (double x in (double[])[40, 64, 88]) { canvas.Disc(rim, x, 64, 9.4); canvas.Disc(wood, x - .8, 63, 7.2); canvas.Disc(Brush.Light(wood, .6), x - 2, 61.6, 3); }
            Bail(52, 64, 0); Bail(76, 64, 0);
            return;
        }
        if (lit) Brush.Soft(canvas, 7, soft => { foreach (var (x, y) in ((double, double)[])[(18, 34), (74, 26), (112, 46)]) soft.Disc(new SKColor(255, 60, 44, 170), x, y, 14); });
        Stump(34, 62, -17, -30); Stump(64, 64, 9, -38); Stump(91, 64, 19, -18);
        Bail(44, 22, .7); Bail(100, 90, -.5);
    }
}
