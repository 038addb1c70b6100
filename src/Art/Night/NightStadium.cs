using System.Globalization;
using System.Text;
using System.Text.Json;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>
/// The stadium of the title page by night: the same view dark and lit by its six towers, the places where cameras flash, and how bright every seat is. All of it comes from the
/// stand's lines, on which the game seats its crowd; assets/StartMenu/stand.json has them.
/// </summary>
public static partial class NightStadium
{
    // The picture's part of a frame of 1080 x 1920, painted at twice that size.
    private const int SCALE = 2;
    private static readonly NightStand stand = NightStand.Lines;
    private static readonly int LEFT = stand.crop[0], TOP = stand.crop[1], WIDE = stand.crop[2], HIGH = stand.crop[3], W = WIDE * SCALE, H = HIGH * SCALE;

    // Where the light falls on the crowd: four rows that set the look, the others lie between them.
    private static readonly (int Row, string Digits)[] lightRows =
    [
        (0, "FFFFDCA987765555543333333211000111101111011111122222222333333345544556788889ACDFFFFFFFFFFFFFFFFF"),
        (11, "FFFFFFFFFFFFFFFFEEFEEDDEDDDCDDDCDCCCCBBCCCBBCCCDEEEEFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFF"),
        (27, new string('F', 96)),
        (41, "FFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFEEFFFEDDDCBBBBBBBBCD"),
    ];

    // Mast foot and lamp head of the towers, left to right. All heads stand above the game's name.
    private static readonly (double X, double Foot, double Head, double Size)[] towers =
        [(264, 700, 508, 1), (362, 640, 504, .9), (468, 618, 512, .78), (612, 616, 512, .78), (718, 636, 504, .9), (816, 700, 508, 1)];

    private static readonly SKColor[] shirts = [.. new[] { "#C9504A", "#3F6FB5", "#E4E7EC", "#E0B13C", "#3E8E63", "#3A4256", "#8A5FA8", "#E58A3A", "#5B88C7" }.Select(Brush.Hex)];
    private static readonly SKColor[] heads = [.. new[] { "#6B4A36", "#A57A5A", "#CAA27F", "#E0BC98", "#4A352A" }.Select(Brush.Hex)];

    private static readonly (double X, double Y)[] board = [(240, 648), (316, 659), (316, 716), (240, 711)];
    private static readonly (double X, double Y) wicket = (540, 1086);

    // The boards around the field, left to right, and their height.
    private const float BOARD = 15;
    private static readonly Boards.Firm[] signs = [.. new[] { "farm_fresh", "queens_cafe", "big_burger", "cyclist_shop", "bills_ice", "noodle_box", "crave_sweets" }
        .Select(key => Array.Find(Boards.Firms, firm => firm.Key == key)!)];
    private static readonly Drawings drawings = new(Assets.Folder);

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
        text.Append($"  \"crowd\": [{List(crowd)}],\n  \"scoreboard\": [{List(board)}],\n  \"wicket\": [{List([wicket])}],\n");
        text.Append($"  \"lamps\": [{List(towers.Select(tower => (tower.X, tower.Head - 4.5 * tower.Size)))}]\n}}\n");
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
            // Only the last rows lie in the roof's shadow: the next ones spell words.
            if (k == 0) t = Math.Pow(t, .25);
            rows[row] = string.Concat(a.Zip(b, (x, y) => ((int)Math.Round(Convert.ToInt32(x.ToString(), 16) * (1 - t) + Convert.ToInt32(y.ToString(), 16) * t)).ToString("X")));
        }
        return rows;
    }

    private static double Along(float[] ys, double x) => stand.Along(ys, (float)x);

    private static (double X, double Y) Seat(int tier, int block, double u, double v)
    {
        return stand.Seat(tier, block, (float)u, (float)v);
    }
}
