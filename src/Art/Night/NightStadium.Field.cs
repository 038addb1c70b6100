using SkiaSharp;

namespace Kestova.Art;

// The lawn and the pitch, seen from behind the bowler's arm.
public static partial class NightStadium
{
    private static void Grass(SKCanvas canvas)
    {
        // Stripes run away from us and draw together.
        var lawn = new List<(double, double)> { (1080, 1920), (0, 1920) };
        for (double x = 0; x <= 1080; x += 8) lawn.Add((x, Edge(x) + 14));
        canvas.Save();
        using (var outline = Brush.Polygon([.. lawn])) canvas.ClipPath(outline, antialias: true);
        canvas.Fill(Brush.Hex("#3F9440"), (0, 760), (1080, 760), (1080, 1920), (0, 1920));
        double far = 840;
        for (int k = -14; k < 14; k += 2)
            canvas.Fill(Brush.Hex("#54AC4C"), (540 + k * 26, far), (540 + (k + 1) * 26, far), (540 + (k + 1) * 150, 1640), (540 + k * 150, 1640));
        // The lamps are turned to the middle; towards the stands night comes back.
        using (var night = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(540, 1030), 470, [new SKColor(4, 22, 34, 0), new SKColor(4, 22, 34, 0), new SKColor(4, 22, 34, 150)], [0, .34f, 1], SKShaderTileMode.Clamp),
        })
            canvas.DrawRect(0, 760, 1080, 1160, night);
        canvas.Restore();
        // The rope bends with the stand.
        for (int pass = 0; pass < 2; pass++)
        {
            var points = new List<(double, double)>();
            for (double x = LEFT - 10; x <= LEFT + WIDE + 10; x += 8) points.Add((x, 892 + Math.Pow((x - 540) / 340, 2) * 46 + pass * 1.6));
            canvas.Line(pass == 0 ? Brush.Hex("#2F6E33") : SKColors.White, 3, [.. points]);
        }
    }

    private static void Pitch(SKCanvas canvas)
    {
        // We look down the strip from behind the near wicket. Half its width at a height of the picture:
        double Half(double y) => 24 + (y - 946) * .342;
        foreach (var (share, colour) in ((double, string)[])[(1, "#C9B27C"), (.56, "#D8C492")])
            canvas.Fill(Brush.Hex(colour), (540 - Half(944) * share, 944), (540 + Half(944) * share, 944), (540 + Half(1172) * share, 1172), (540 - Half(1172) * share, 1172));
        // Worn where balls pitch and bowlers land.
        Brush.Soft(canvas, 5, soft =>
        {
            foreach (var (x, y, wide, tall) in ((double, double, double, double)[])[(534, 1000, 15, 16), (552, 985, 11, 12), (519, 1128, 17, 10), (566, 1152, 20, 9)])
                soft.Disc(new SKColor(150, 112, 58, 62), x, y, wide, tall);
        });
        // The far wicket stands on the strip, and each popping crease four feet in front of its stumps.
        foreach (double x in new[] { 535.0, 540, 545 }) canvas.Line(Brush.Hex("#F2DDA8"), 1.8, (x, 951), (x, 937));
        canvas.Line(SKColors.White, 1.6, (540 - Half(951) * .86, 951.5), (540 + Half(951) * .86, 951.5));
        canvas.Line(SKColors.White, 2, (540 - Half(959) * .92, 959), (540 + Half(959) * .92, 959));
        canvas.Line(SKColors.White, 3.4, (540 - Half(1081) * .94, 1081), (540 + Half(1081) * .94, 1081));
        canvas.Line(SKColors.White, 4, (540 - Half(1108) * .86, 1108), (540 + Half(1108) * .86, 1108));
        foreach (int side in new[] { -1, 1 }) canvas.Line(SKColors.White, 3.8, (540 + side * Half(1081) * .86, 1081), (540 + side * Half(1142) * .86, 1142));
        // Light comes from all sides, so each stump throws four shadows.
        Brush.Soft(canvas, 1.1f, soft =>
        {
            foreach (double x in new[] { 518.0, 540, 562 })
                foreach (var (dx, dy) in ((double, double)[])[(-78, 44), (78, 44), (-56, -24), (56, -24)])
                    soft.Fill(new SKColor(38, 44, 20, 66), (x - 3.4, 1108), (x + 3.4, 1108), (x + dx + 2.4, 1108 + dy), (x + dx - 2.4, 1108 + dy));
        });
        foreach (double x in new[] { 518.0, 540, 562 })
        {
            canvas.Line(Brush.Hex("#B98A45"), 10, (x + 1.5, 1108), (x + 1.5, 1010));
            canvas.Line(Brush.Hex("#F2DDA8"), 6.5, (x - .6, 1107), (x - .6, 1010));
        }
        // Two bails, thicker in their middles, lie in the grooves.
        foreach (double x in new[] { 517.0, 541 })
            foreach (var (down, tone) in ((double, string)[])[(1.4, "#A87A38"), (0, "#F7DFA6")])
            {
                canvas.Line(Brush.Hex(tone), 3.6, (x, 1006 + down), (x + 22, 1006 + down));
                canvas.Line(Brush.Hex(tone), 5.8, (x + 7, 1006 + down), (x + 15, 1006 + down));
            }
        Ball(canvas, 590, 1134);
    }

    private static void Ball(SKCanvas canvas, double x, double y)
    {
        const double SIZE = 8.5;
        Brush.Soft(canvas, 1.2f, soft =>
        {
            foreach (int side in new[] { -1, 1 }) soft.Disc(new SKColor(38, 44, 20, 90), x + side * 7, y + SIZE - 1, 10, 3);
        });
        canvas.Disc(Brush.Hex("#A3231F"), x, y, SIZE);
        canvas.Disc(Brush.Hex("#D5392F"), x - .8, y - .9, SIZE - 1.4);
        foreach (double seam in new[] { -1.6, 1.6 }) canvas.Line(Brush.Hex("#FFE9D2"), 1, (x + seam - 3, y - 6.6), (x + seam, y), (x + seam - .6, y + 6.8));
        canvas.Disc(new SKColor(255, 255, 255, 120), x - 4, y - 4, 1.7);
    }
}
