using System.Globalization;
using System.Text;
using System.Text.Json;
using Kestova.Screens;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>
/// The stadium of the title page by night: the same view dark and lit by its six towers, the places where cameras flash, and how bright every seat is. All of it comes from the
/// stand's lines, on which the game seats its crowd; StartMenuCards has them.
/// </summary>
public static class NightStadium
{
    // The picture's part of a frame of 1080 x 1920, painted at twice that size.
    private const int LEFT = StartMenuCards.CropLeft, TOP = StartMenuCards.CropTop, WIDE = StartMenuCards.CropWidth, HIGH = StartMenuCards.CropHeight, SCALE = 2, W = WIDE * SCALE, H = HIGH * SCALE;

    // Where the light falls on the crowd: four rows that set the look, the others lie between them.
    private static readonly (int Row, string Digits)[] lightRows =
    [
        (0, "FFFFDCA987765555543333333211000111101111011111122222222333333345544556788889ACDFFFFFFFFFFFFFFFFF"),
        (11, "FFFFFFFFFFFFFFFFEEFEEDDEDDDCDDDCDCCCCBBCCCBBCCCDEEEEFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFF"),
        (27, new string('F', 96)),
        (41, "FFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFEEFFFEDDDCBBBBBBBBCD"),
    ];

    // Mast foot and lamp head of the towers, left to right; the outer ones stand nearer.
    private static readonly (double X, double Foot, double Head, double Size)[] towers =
        [(232, 700, 470, 1.15), (338, 640, 500, .9), (452, 618, 520, .75), (650, 616, 520, .75), (762, 636, 500, .9), (850, 700, 470, 1.15)];

    private static readonly SKColor[] shirts = [.. new[] { "#C9504A", "#3F6FB5", "#E4E7EC", "#E0B13C", "#3E8E63", "#3A4256", "#8A5FA8", "#E58A3A", "#5B88C7" }.Select(Brush.Hex)];
    private static readonly SKColor[] heads = [.. new[] { "#6B4A36", "#A57A5A", "#CAA27F", "#E0BC98", "#4A352A" }.Select(Brush.Hex)];

    private static readonly (double X, double Y)[] board = [(222, 648), (306, 660), (306, 716), (222, 710)];
    private static readonly (double X, double Y) wicket = (540, 1086);

    public static void Paint(Output output)
    {
        var (dark, _, full) = Light();
        Parallel.Invoke(
            () => output.Png("StartMenu/night-base", ToPicture(dark)),
            () => output.Png("StartMenu/night-full", ToPicture(full)),
            () => output.Png("StartMenu/night-around", Around(ToPicture(full))));
        output.Text("StartMenu/night-anchors", Anchors());
        output.Text("StartMenu/night-light", JsonSerializer.Serialize(LightMap(), new JsonSerializerOptions { WriteIndented = true }));
    }

    /// <summary>Dark and out of focus, for what a wide window shows beside the page.</summary>
    private static SKBitmap Around(SKBitmap view)
    {
        const int WIDTH = 640, HEIGHT = 360;
        const float BLUR = 7, LIGHT = .34f;
        return Output.Paint(WIDTH, HEIGHT, canvas =>
        {
            using var soft = SKImageFilter.CreateBlur(BLUR, BLUR, SKShaderTileMode.Clamp);
            using var dark = SKColorFilter.CreateColorMatrix([LIGHT, 0, 0, 0, 0, 0, LIGHT, 0, 0, 0, 0, 0, LIGHT, 0, 0, 0, 0, 0, 1, 0]);
            using var paint = new SKPaint { ImageFilter = soft, ColorFilter = dark };
            using var image = SKImage.FromBitmap(view);
            float scale = (float)WIDTH / view.Width, tall = view.Height * scale;
            canvas.DrawImage(image, SKRect.Create(0, (HEIGHT - tall) * .42f, WIDTH, tall), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        });
    }

    /// <summary>The dark view, what each tower adds to it, and all of them together.</summary>
    public static SKBitmap[] Views()
    {
        var (dark, towers, full) = Light();
        return [ToPicture(dark), .. towers.Select(ToPicture), ToPicture(full)];
    }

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
        for (int p = 3; p < albedo.Length; p += 4) albedo[p] = solid[p];
        var lit = new float[towers.Length][];
        Parallel.For(0, towers.Length, i => lit[i] = LightOf(i, albedo));
        var dark = Ambient(albedo);
        var full = (float[])dark.Clone();
        foreach (var light in lit) for (int i = 0; i < full.Length; i++) full[i] += light[i];
        return (dark, lit, full);
    }

    // ---- the scene in plain daylight -----------------------------------------------------------

    private static void Sky(SKCanvas canvas)
    {
        using (var sky = new SKPaint { Shader = SKShader.CreateLinearGradient(new(0, TOP), new(0, 660), [Brush.Hex("#141C33"), Brush.Hex("#3A4E78")], SKShaderTileMode.Clamp) })
            canvas.DrawRect(0, 0, 1080, 700, sky);
        var grain = new Grain(7);
        for (int i = 0; i < 90; i++)
            canvas.Disc(new SKColor(255, 255, 255, (byte)(60 + 150 * grain.At(i, 3))), LEFT + grain.At(i, 1) * WIDE, TOP + grain.At(i, 2) * 150, .4 + grain.At(i, 4) * .7);
    }

    private static void Scene(SKCanvas canvas)
    {
        for (int i = 0; i < towers.Length; i++) Tower(canvas, i);
        Wings(canvas);
        Roof(canvas);
        for (int tier = 0; tier < 3; tier++) Tier(canvas, tier);
        FrontRows(canvas);
        Grass(canvas);
        Boards(canvas);
        Scoreboard(canvas);
        Pitch(canvas);
    }

    private static void Tower(SKCanvas canvas, int i)
    {
        var (x, foot, head, size) = towers[i];
        var steel = Brush.Hex("#6D7B92");
        canvas.Fill(steel, (x - 2.2 * size, head), (x + 2.2 * size, head), (x + 5 * size, foot), (x - 5 * size, foot));
        for (double y = head + 18; y < foot; y += 16 * size)
            canvas.Line(Brush.Dark(steel, .5), 1, (x - 4 * size, y), (x + 4 * size, y + 8 * size));
        canvas.Fill(Brush.Hex("#2C3547"), (x - 27 * size, head - 20 * size), (x + 27 * size, head - 20 * size), (x + 24 * size, head + 10 * size), (x - 24 * size, head + 10 * size));
        foreach (var (lx, ly) in Lamps(i)) canvas.Disc(Brush.Hex("#8D99AD"), lx, ly, 3.6 * size);
    }

    private static IEnumerable<(double X, double Y)> Lamps(int i)
    {
        var (x, _, head, size) = towers[i];
        for (int row = 0; row < 3; row++)
            for (int k = 0; k < 5; k++)
                yield return (x + (k - 2) * 10 * size, head + (row - 1.5) * 9 * size);
    }

    /// <summary>The upper edge of the boards. The lawn ends at their foot, and whoever watches sits behind them.</summary>
    private static double Edge(double x) => 847 + Math.Pow((x - 540) / 340, 2) * 44;

    private static void Grass(SKCanvas canvas)
    {
        // The field from behind the bowler's arm: stripes run away from us and draw together.
        var lawn = new List<(double, double)> { (1080, 1920), (0, 1920) };
        for (double x = 0; x <= 1080; x += 8) lawn.Add((x, Edge(x) + 14));
        canvas.Save();
        using (var outline = Brush.Polygon([.. lawn])) canvas.ClipPath(outline, antialias: true);
        canvas.Fill(Brush.Hex("#4C9A45"), (0, 760), (1080, 760), (1080, 1920), (0, 1920));
        double far = 840;
        for (int k = -14; k < 14; k += 2)
            canvas.Fill(Brush.Hex("#57A94E"), (540 + k * 26, far), (540 + (k + 1) * 26, far), (540 + (k + 1) * 150, 1640), (540 + k * 150, 1640));
        canvas.Restore();
        // The rope bends with the stand.
        for (int pass = 0; pass < 2; pass++)
        {
            var points = new List<(double, double)>();
            for (double x = LEFT - 10; x <= LEFT + WIDE + 10; x += 8) points.Add((x, 892 + Math.Pow((x - 540) / 340, 2) * 46 + pass * 1.6));
            canvas.Line(pass == 0 ? Brush.Hex("#2F6E33") : SKColors.White, 3, [.. points]);
        }
    }

    private static void Wings(SKCanvas canvas)
    {
        // Everything down to the boards belongs to the stands.
        var ground = new List<(double, double)> { (LEFT + WIDE + 10, 690), (LEFT - 10, 690) };
        for (double x = LEFT - 10; x <= LEFT + WIDE + 10; x += 8) ground.Add((x, Edge(x) + 8));
        canvas.Fill(Brush.Hex("#46546E"), [.. ground]);
        // The stand runs on into the dark on both sides: plain terraces under the same roof.
        foreach (int side in new[] { -1, 1 })
        {
            double inner = side < 0 ? 345 : 792, outer = side < 0 ? LEFT - 5 : LEFT + WIDE + 5;
            double top = side < 0 ? 646 : 640;
            canvas.Fill(Brush.Hex("#46546E"), (inner, top), (outer, top + 34), (outer, Edge(outer)), (inner, Edge(inner)));
            for (int k = 0; k < 9; k++)
            {
                double Y(double x, double row) => top + (k + row) * 23 + (x - inner) / (outer - inner) * (34 + (k + row) * 8);
                for (int row = 0; row < 4; row++)
                    for (double x = LEFT + 2; x < LEFT + WIDE; x += 5.4)
                        if ((side < 0 ? x < 314 : x > 822) && Y(x, .22 + row * .24) < Edge(x) - 5) Fan(canvas, x, Y(x, .22 + row * .24), 1.1);
                if (Y(outer, 0) < Edge(outer) - 8) canvas.Line(Brush.Hex("#7C8BA8"), 1.8, (inner, Y(inner, 0)), (outer, Y(outer, 0)));
            }
        }
    }

    /// <summary>Somebody without a card: a shirt and a head.</summary>
    private static void Fan(SKCanvas canvas, double x, double y, double size)
    {
        int who = (int)(x * 37 + y * 101);
        var grain = new Grain(5);
        if (grain.At(who, 1) < .07) return;
        x += (grain.At(who, 2) - .5) * 1.6;
        y += (grain.At(who, 3) - .5) * 1.4;
        var shirt = shirts[(int)(grain.At(who, 4) * shirts.Length)];
        canvas.Fill(shirt, (x - 1.5 * size, y + .2), (x + 1.5 * size, y + .2), (x + 1.9 * size, y + 3.6 * size), (x - 1.9 * size, y + 3.6 * size));
        canvas.Disc(heads[(int)(grain.At(who, 5) * heads.Length)], x, y - .7 * size, 1.15 * size);
    }

    private static void Roof(SKCanvas canvas)
    {
        var upper = new List<(double X, double Y)>();
        var lower = new List<(double X, double Y)>();
        for (double x = 300; x <= 832; x += 8) { double y = Along(StartMenuCards.TierTop[0], x); upper.Add((x, y - 26)); lower.Add((x, y - 3)); }
        canvas.Fill(Brush.Hex("#7E8CA6"), [.. upper, .. lower.AsEnumerable().Reverse()]);
        canvas.Line(Brush.Hex("#E3EBF7"), 2.4, [.. upper]);
        canvas.Line(Brush.Hex("#39455C"), 3, [.. lower]);
        for (double x = 330; x < 820; x += 54)
        {
            double y = Along(StartMenuCards.TierTop[0], x);
            // Flags on the roof.
            canvas.Line(Brush.Hex("#AEB9CC"), 1.4, (x + 6, y - 25), (x + 6, y - 62));
            var flag = ((int)(x / 54) % 3) switch { 0 => Brush.Hex("#D8453D"), 1 => Brush.Hex("#F2C23A"), _ => Brush.Hex("#3F8FD6") };
            canvas.Fill(flag, (x + 6, y - 62), (x + 22, y - 59), (x + 20, y - 55), (x + 22, y - 51), (x + 6, y - 52));
        }
    }

    /// <summary>Beyond the last aisle the lowest tier's line rises from the boards. No card is held there, so its wall runs on beside them, as it does on the left.</summary>
    private static double FootOf(int tier, double x)
    {
        const double LAST = 750, SLOPE = .09;
        var line = StartMenuCards.TierBottom[tier];
        return tier == 2 && x > LAST ? Along(line, LAST) + (x - LAST) * SLOPE : Along(line, x);
    }

    private static void Tier(SKCanvas canvas, int tier)
    {
        var edge = new List<(double X, double Y)>();
        var foot = new List<(double X, double Y)>();
        for (double x = 312; x <= 824; x += 8) { edge.Add((x, Along(StartMenuCards.TierTop[tier], x) - 2)); foot.Add((x, FootOf(tier, x) + 2)); }
        canvas.Fill(Brush.Hex("#53627E"), [.. edge, .. foot.AsEnumerable().Reverse()]);
        int rows = StartMenuCards.TierRows[tier];
        for (int block = 0; block < 6; block++)
            for (int r = 0; r < rows; r++)
            {
                // One row of empty seats: a strip of seat colour with a shaded step below it.
                var (ax, ay) = Seat(tier, block, 0, r / (double)rows);
                var (bx, by) = Seat(tier, block, 1, r / (double)rows);
                var (dx, dy) = Seat(tier, block, 0, (r + .72) / rows);
                var (cx, cy) = Seat(tier, block, 1, (r + .72) / rows);
                canvas.Fill((block + tier) % 2 == 0 ? Brush.Hex("#4E6A98") : Brush.Hex("#5875A4"), (ax, ay), (bx, by), (cx, cy), (dx, dy));
            }
        // Beyond the outer aisles people sit who hold no cards.
        for (int r = 0; r < rows; r++)
            for (double x = 314; x < 822; x += 4.9)
            {
                double v = (r + .35) / rows, top = Along(StartMenuCards.TierTop[tier], x), y = top + (FootOf(tier, x) - top) * v;
                var (first, last) = (StartMenuCards.Stairs[tier][0], StartMenuCards.Stairs[tier][^1]);
                if (x < first.Top + (first.Bottom - first.Top) * v - 4 || x > last.Top + (last.Bottom - last.Top) * v + 4) Fan(canvas, x, y, .95);
            }
        foreach (var (top, bottom) in StartMenuCards.Stairs[tier])
            canvas.Line(Brush.Hex("#B9C3D4"), 2.6, (top, Along(StartMenuCards.TierTop[tier], top)), (bottom, Along(StartMenuCards.TierBottom[tier], bottom)));
        foreach (var door in StartMenuCards.Doors[tier])
        {
            canvas.Fill(Brush.Hex("#20293C"), (door.Left, door.Top), (door.Right, door.Top), (door.Right, door.Bottom), (door.Left, door.Bottom));
            canvas.Line(Brush.Hex("#C9D2E0"), .9, (door.Left, door.Bottom), (door.Left, door.Top), (door.Right, door.Top), (door.Right, door.Bottom));
        }
        // The front wall of the tier, with its rail.
        var rail = foot.Select(p => (p.X, p.Y + (tier == 2 ? 10 : 7))).ToArray();
        canvas.Fill(Brush.Hex("#8896AF"), [.. foot, .. rail.Reverse()]);
        canvas.Line(Brush.Hex("#DDE5F1"), 1, [.. foot]);
    }

    /// <summary>Where the lowest tier bends away from the boards, people stand at the rail.</summary>
    private static void FrontRows(SKCanvas canvas)
    {
        double Foot(double x) => FootOf(2, x) + 12;
        for (double x = 312; x <= 824; x += 4.9)
            for (double y = Foot(x) + 5; y < Edge(x) - 4; y += 5.6) Fan(canvas, x, y, 1);
    }

    private static void Boards(SKCanvas canvas)
    {
        string[] colours = ["#E9EEF6", "#2F6FC0", "#E9EEF6", "#D8453D", "#E9EEF6", "#2E8A57", "#E9EEF6", "#E8A52B"];
        for (int i = 0; i < 16; i++)
        {
            double a = LEFT - 8 + i * 43.2, b = a + 41.5;
            canvas.Fill(Brush.Hex(colours[i % colours.Length]), (a, Edge(a)), (b, Edge(b)), (b, Edge(b) + 15), (a, Edge(a) + 15));
            canvas.Fill(Brush.Hex("#1C2433"), (a, Edge(a) + 15), (b, Edge(b) + 15), (b, Edge(b) + 18), (a, Edge(a) + 18));
        }
    }

    private static void Scoreboard(SKCanvas canvas)
    {
        var frame = Brush.Hex("#39455C");
        canvas.Fill(Brush.Hex("#4A5670"), (236, 710), (244, 711), (244, 800), (236, 800));
        canvas.Fill(Brush.Hex("#4A5670"), (286, 714), (294, 715), (294, 800), (286, 800));
        canvas.Fill(frame, (216, 641), (312, 654), (312, 723), (216, 717));
        canvas.Fill(Brush.Hex("#10151F"), [.. board]);
        for (int row = 0; row < 4; row++)
            for (int k = 0; k < 8; k++)
                if ((row * 5 + k * 3) % 7 != 0)
                    canvas.Line(Brush.Hex("#7FD39A"), 3, (230 + k * 9.2, 660 + row * 12.5 + k * 1.1), (235.5 + k * 9.2, 660.6 + row * 12.5 + k * 1.1));
    }

    private static void Pitch(SKCanvas canvas)
    {
        // We look down the strip from behind the near wicket. Half its width at a height of the picture:
        double Half(double y) => 24 + (y - 946) * .342;
        foreach (var (share, colour) in ((double, string)[])[(1, "#C9B27C"), (.56, "#D8C492")])
            canvas.Fill(Brush.Hex(colour), (540 - Half(944) * share, 944), (540 + Half(944) * share, 944), (540 + Half(1172) * share, 1172), (540 - Half(1172) * share, 1172));
        // The far wicket stands on the strip, and each popping crease four feet in front of its stumps.
        foreach (double x in new[] { 535.0, 540, 545 }) canvas.Line(Brush.Hex("#F2DDA8"), 1.8, (x, 951), (x, 937));
        canvas.Line(SKColors.White, 1.6, (540 - Half(951) * .86, 951.5), (540 + Half(951) * .86, 951.5));
        canvas.Line(SKColors.White, 2, (540 - Half(959) * .92, 959), (540 + Half(959) * .92, 959));
        canvas.Line(SKColors.White, 3.4, (540 - Half(1081) * .94, 1081), (540 + Half(1081) * .94, 1081));
        canvas.Line(SKColors.White, 4, (540 - Half(1108) * .86, 1108), (540 + Half(1108) * .86, 1108));
        foreach (int side in new[] { -1, 1 }) canvas.Line(SKColors.White, 3.8, (540 + side * Half(1081) * .86, 1081), (540 + side * Half(1142) * .86, 1142));
        canvas.Disc(new SKColor(20, 40, 20, 90), 552, 1110, 46, 7);
        foreach (double x in new[] { 518.0, 540, 562 })
        {
            canvas.Line(Brush.Hex("#B98A45"), 10, (x + 1.5, 1108), (x + 1.5, 1010));
            canvas.Line(Brush.Hex("#F2DDA8"), 6.5, (x - .6, 1107), (x - .6, 1010));
        }
        canvas.Line(Brush.Hex("#FFF1CC"), 6.5, (516, 1003), (538, 1003));
        canvas.Line(Brush.Hex("#FFF1CC"), 6.5, (543, 1003), (564, 1003));
    }

    // ---- light ----------------------------------------------------------------------------------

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
            double y = TOP + (py + .5) / SCALE;
            for (int px = 0, p = py * W; px < W; px++, p++)
            {
                double x = LEFT + (px + .5) / SCALE;
                // Each tower lights its own side most; together they give an even day.
                double all = 0, mine = 0;
                for (int k = 0; k < towers.Length; k++)
                {
                    double away = (x - towers[k].X * .7 - 540 * .3) / 230;
                    double share = Math.Exp(-away * away) + .12;
                    all += share;
                    if (k == i) mine = share;
                }
                double reach = y > 1250 ? Math.Max(.22, 1 - (y - 1250) / 520) : 1;
                double level = mine / all * .88 * reach * albedo[p * 4 + 3] / 255;
                // The lamps themselves, their halo, and a soft beam down to the field.
                double dx = x - tx, dy = y - head, d = Math.Sqrt(dx * dx + dy * dy) / size;
                double glow = 150 * Math.Exp(-d / 16) + 46 * Math.Exp(-d / 62);
                double star = Math.Max(0, 1 - Math.Abs(dy) / (3.4 * size)) * Math.Exp(-Math.Abs(dx) / (46 * size)) * 90;
                double beam = 0;
                if (dy > 0)
                {
                    double axis = dx - dy * (540 - tx) / 560, spread = 20 + dy * .38;
                    beam = 20 * Math.Exp(-axis * axis / (spread * spread)) * Math.Exp(-dy / 260);
                }
                double lamp = 0;
                if (d < 40)
                    foreach (var (lx, ly) in lamps)
                    {
                        double q = ((x - lx) * (x - lx) + (y - ly) * (y - ly)) / (13 * size * size);
                        if (q < 5) lamp += 235 * Math.Exp(-q);
                    }
                double light = glow + star + beam + lamp;
                result[p * 3] = (float)(albedo[p * 4] * level + light * .98);
                result[p * 3 + 1] = (float)(albedo[p * 4 + 1] * level + light);
                result[p * 3 + 2] = (float)(albedo[p * 4 + 2] * level + light * .95);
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
                for (int c = 0; c < 3; c++) bytes[p * 4 + c] = (byte)Math.Clamp(light[p * 3 + c] + .5f, 0, 255);
                bytes[p * 4 + 3] = 255;
            }
        });
        var picture = new SKBitmap(new SKImageInfo(W, H, SKColorType.Rgba8888, SKAlphaType.Opaque));
        System.Runtime.InteropServices.Marshal.Copy(bytes, 0, picture.GetPixels(), bytes.Length);
        return picture;
    }

    // ---- data -----------------------------------------------------------------------------------

    private static string Anchors()
    {
        var text = new StringBuilder();
        string List(IEnumerable<(double X, double Y)> points) =>
            string.Join(", ", points.Select(p => FormattableString.Invariant($"{(p.X - LEFT) * SCALE:0}, {(p.Y - TOP) * SCALE:0}")));
        var grain = new Grain(11);
        var crowd = Enumerable.Range(0, 300).Select(i =>
        {
            int tier = i % 3;
            return Seat(tier, (int)(grain.At(i, 1) * 6), grain.At(i, 2), .08 + .84 * grain.At(i, 3));
        });
        text.Append(CultureInfo.InvariantCulture, $"{{\n  \"crop\": [{LEFT}, {TOP}, {W}, {H}],\n");
        text.Append($"  \"crowd\": [{List(crowd)}],\n  \"scoreboard\": [{List(board)}],\n  \"wicket\": [{List([wicket])}]\n}}\n");
        return text.ToString();
    }

    /// <summary>One string of 96 hexadecimal digits a row, back row first.</summary>
    private static string[] LightMap()
    {
        var rows = new string[42];
        for (int row = 0; row < rows.Length; row++)
        {
            int k = 0;
            while (k < lightRows.Length - 2 && row > lightRows[k + 1].Row) k++;
            var (from, a) = lightRows[k];
            var (to, b) = lightRows[k + 1];
            double t = (row - from) / (double)(to - from);
            // Light falls off quickly under the roof, then evenly.
            if (k == 0) t = Math.Sqrt(t);
            rows[row] = string.Concat(a.Zip(b, (x, y) => ((int)Math.Round(Convert.ToInt32(x.ToString(), 16) * (1 - t) + Convert.ToInt32(y.ToString(), 16) * t)).ToString("X")));
        }
        return rows;
    }

    private static double Along(float[] ys, double x) => StartMenuCards.Along(ys, (float)x);

    private static (double X, double Y) Seat(int tier, int block, double u, double v)
    {
        var point = StartMenuCards.SeatPoint(tier, block, (float)u, (float)v);
        return (point.X, point.Y);
    }
}
