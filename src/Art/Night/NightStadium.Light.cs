/*
 * Turns the plainly coloured scene into light that can be added up. Light paints the scene to get
 * its surface colours, then builds one layer for the night with its own lamps and one for each
 * tower, and sums them. The layers are arrays of three floats a pixel in the same row order, and
 * they may rise above 255, because only ToPicture cuts them off. Positions are worked out in scene
 * units, so the arrays and the canvas must share the same SCALE, LEFT and TOP.
 */
using SkiaSharp;

namespace Kestova.Art;

public static partial class NightStadium
{
    /// <summary>
    /// Dark holds the night and the self-lit lamps, each entry of Towers holds what that tower
    /// alone adds, and Full is Dark plus all of them. Adding Full to a tower's layer would count
    /// that tower twice.
    /// </summary>
    private static (float[] Dark, float[][] Towers, float[] Full) Light()
    {
        // Painted twice: over the sky, and on nothing, which tells where light finds something to fall on.
        byte[] Painted(bool sky)
        {
            using var scene = Output.Paint(W, H, canvas =>
            {
                canvas.Scale(SCALE);
                canvas.Translate(-LEFT, -TOP);
                if (sky) Sky(canvas);
                Scene(canvas);
            });
            return scene.GetPixelSpan().ToArray();
        }
        var albedo = Painted(true);
        var solid = Painted(false);
        // Colours come from the painting with sky, alpha from the one without. Bare sky so gets
        // alpha 0, and LightOf uses that to keep the towers from lighting it like a wall.
        for (int p = 3; p < albedo.Length; p += 4) albedo[p] = solid[p];
        var lit = new float[towers.Length][];
        Parallel.For(0, towers.Length, i => lit[i] = LightOf(i, albedo));
        var dark = Ambient(albedo);
        // Must come before the copy below, or the lamps would be missing from Full.
        AddLamps(dark);
        var full = (float[])dark.Clone();
        foreach (var light in lit) for (int i = 0; i < full.Length; i++) full[i] += light[i];
        return (dark, lit, full);
    }

    /// <summary>What shines by itself, also before the towers are lit: the boards and their glow on the grass, the scoreboard, and rows of lamps along the tiers.</summary>
    private static void AddLamps(float[] light)
    {
        using var lamps = Output.Paint(W, H, canvas =>
        {
            // Black adds nothing to the sum, so only what is painted as shining changes the light.
            canvas.Clear(SKColors.Black);
            canvas.Scale(SCALE);
            canvas.Translate(-LEFT, -TOP);
            Brush.Soft(canvas, 7, soft => AllBoards(soft, (at, firm, wide) =>
                at.Fill(Brush.Mix(firm.Ground, Brush.Hex("#8CE09A"), .5).WithAlpha(70), (4, BOARD + 6), (wide - 4, BOARD + 6), (wide - 4, BOARD + 22), (4, BOARD + 22))));
            using (var half = new SKPaint { Color = SKColors.White.WithAlpha(110) })
            {
                // The layer fades each finished board as a whole, to 110 / 255 or about 43%.
                // Fading shape by shape would let the dark frame show through the sign.
                canvas.SaveLayer(half);
                AllBoards(canvas, Board);
                canvas.Restore();
            }
            LampRow(canvas, stand.tiers[0].top, -3.5, 302, 830);
            for (int tier = 0; tier < 2; tier++) LampRow(canvas, stand.tiers[tier].bottom, 5.4, tier == 0 ? 331 : 317, 820);
            Brush.Soft(canvas, 2.5f, ScoreLamps);
            ScoreLamps(canvas);
        });
        var pixels = lamps.GetPixelSpan();
        // The light has three values a pixel and the picture four, so the two counters step
        // differently and alpha is skipped.
        for (int p = 0, q = 0; p < light.Length; p += 3, q += 4)
            for (int c = 0; c < 3; c++) light[p + c] += pixels[q + c];
    }

    private static void LampRow(SKCanvas canvas, float[] line, double below, double from, double to)
    {
        void Lamps(SKCanvas on, double size, SKColor colour) { for (double x = from; x <= to; x += 9) on.Disc(colour, x, Along(line, x) + below, size); }
        Brush.Soft(canvas, 3, soft => Lamps(soft, 3.4, Brush.Hex("#8CA8D8")));
        Lamps(canvas, 1.25, Brush.Hex("#F4F8FF"));
    }

    /// <summary>
    /// The level falls from .72 at the top of the picture to .17 at 240 scene units below it, and
    /// stays there. Dividing by SCALE keeps that distance the same at any resolution.
    /// </summary>
    private static float[] Ambient(byte[] albedo)
    {
        var result = new float[W * H * 3];
        Parallel.For(0, H, y =>
        {
            for (int x = 0, p = y * W; x < W; x++, p++)
            {
                // A blue night, a little brighter where the sky is.
                double sky = Math.Clamp(1 - y / (double)SCALE / 240, 0, 1), level = .17 + .55 * sky;
                result[p * 3] = (float)(albedo[p * 4] * level * .72);
                result[p * 3 + 1] = (float)(albedo[p * 4 + 1] * level * .86);
                result[p * 3 + 2] = (float)(albedo[p * 4 + 2] * level * 1.25);
            }
        });
        return result;
    }

    private static float[] LightOf(int i, byte[] albedo)
    {
        var (tx, _, head, size) = towers[i];
        var lamps = Lamps(i).ToArray();
        var result = new float[W * H * 3];
        Parallel.For(0, H, py =>
        {
            // Undoes the scale and shift used for painting, taken at the pixel's middle.
            double y = TOP + (py + .5) / SCALE;
            for (int px = 0, p = py * W; px < W; px++, p++)
            {
                double x = LEFT + (px + .5) / SCALE;
                // Each tower lights its own side most; together they give an even day.
                double all = 0, mine = 0;
                for (int k = 0; k < towers.Length; k++)
                {
                    // The centre of a tower's share is pulled 30% of the way to 540: a tower at
                    // 340 lights most strongly around 400.
                    double away = (x - towers[k].X * .7 - 540 * .3) / 230;
                    double share = Math.Exp(-away * away) + .12;
                    all += share;
                    if (k == i) mine = share;
                }
                double reach = y > 1250 ? Math.Max(.22, 1 - (y - 1250) / 520) : 1;
                // The shares of all towers add up to 1, so together they give .88 of the surface
                // colour. With the night's .17 * .86 for green that makes about 1.03, close to
                // plain daylight.
                double level = mine / all * .88 * reach * albedo[p * 4 + 3] / 255;
                // The lamps themselves, their halo, and a soft beam down to the field.
                double dx = x - tx, dy = y - head, d = Math.Sqrt(dx * dx + dy * dy) / size;
                // Distance from a box around the lamps, 0 inside it. Its middle lies 4.5 above the
                // head because the lamp rows stand at -13.5, -4.5 and 4.5, all times size.
                double off = Math.Sqrt(Math.Pow(Math.Max(0, Math.Abs(dx) - 22 * size), 2) + Math.Pow(Math.Max(0, Math.Abs(dy + 4.5 * size) - 10 * size), 2)) / size;
                double glow = 105 * Math.Exp(-off / 3.2) + 50 * Math.Exp(-off / 34);
                double star = Math.Max(0, 1 - Math.Abs(dy) / (3.4 * size)) * Math.Exp(-Math.Abs(dx) / (46 * size)) * 55;
                double beam = 0;
                if (dy > 0)
                {
                    // The beam's middle line leaves the head and reaches x = 540 after 560 units
                    // down, widening on the way.
                    double axis = dx - dy * (540 - tx) / 560, spread = 20 + dy * .38;
                    beam = 20 * Math.Exp(-axis * axis / (spread * spread)) * Math.Exp(-dy / 260);
                }
                double lamp = 0;
                // Saves work without losing light: the farthest lamp is about 24 sizes from the
                // head and counts for 6.3 more, well inside 40.
                if (d < 40)
                    foreach (var (lx, ly) in lamps)
                    {
                        double q = ((x - lx) * (x - lx) + (y - ly) * (y - ly)) / (8 * size * size);
                        if (q < 5) lamp += 1.15 * Math.Exp(-q);
                    }
                // The air glows blue, and the lamps are the brightest in it.
                double air = glow + star + beam;
                lamp = Math.Min(1, lamp);
                foreach (var (c, tone) in ((int, double)[])[(0, .72), (1, .86), (2, 1.1)])
                {
                    double lit = albedo[p * 4 + c] * level + air * tone;
                    // Moves the colour towards white by the lamp's strength, so 1 gives exactly
                    // 255 in each channel whatever lay there.
                    result[p * 3 + c] = (float)(lit + (255 - lit) * lamp);
                }
            }
        });
        return result;
    }

    private static SKBitmap ToPicture(float[] light)
    {
        var bytes = new byte[W * H * 4];
        Parallel.For(0, H, y =>
        {
            for (int p = y * W; p < (y + 1) * W; p++)
            {
                // The half rounds to the nearest step, and clamping comes before the cast so that
                // light beyond 255 stays white.
                for (int c = 0; c < 3; c++) bytes[p * 4 + c] = (byte)Math.Clamp(light[p * 3 + c] + .5f, 0, 255);
                bytes[p * 4 + 3] = 255;
            }
        });
        var picture = new SKBitmap(new SKImageInfo(W, H, SKColorType.Rgba8888, SKAlphaType.Opaque));
        System.Runtime.InteropServices.Marshal.Copy(bytes, 0, picture.GetPixels(), bytes.Length);
        return picture;
    }
}
