using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>Writes every picture of the grounds that the game shows so far, all from the one model.</summary>
public static class GroundPictures
{
    private const int SCALE = 2;

    public static void Paint(Output output)
    {
        var levels = new SKBitmap[10];
        Parallel.For(0, levels.Length, i =>
        {
            var ground = new GroundModel(i + 1);
            levels[i] = Side(ground, SCALE, mask: false);
            using var masks = Side(ground, 1, mask: true);
            output.Png($"Stadium/Levels/level-{i + 1:00}-masks", masks);
            output.Png($"Club/stadium-{i + 1}", 224, 144, canvas => Thumbnail(canvas, levels[i]));
        });
        Parallel.For(0, levels.Length, i =>
        {
            string path = $"Stadium/Levels/level-{i + 1:00}";
            if (i == 0) LevelArtFile.WriteWhole(output, path, levels[0]);
            else LevelArtFile.WritePatch(output, path, levels[i], levels[i - 1]);
        });
        foreach (var level in levels) level.Dispose();
        output.Text("Stadium/boards", Boards());
    }

    public static SKBitmap Side(GroundModel ground, float scale, bool mask) =>
        Output.Paint((int)(SideView.WIDTH * scale), (int)(SideView.HEIGHT * scale), canvas =>
        {
            canvas.Scale(scale);
            new SideView(ground, canvas, mask).Paint();
        });

    private static void Thumbnail(SKCanvas canvas, SKBitmap level)
    {
        // The ground fills the middle; the edges may be cut off where it is shown.
        using var image = SKImage.FromBitmap(level);
        var part = SKRect.Create((864 - 310) * SCALE, (530 - 200) * SCALE, 620 * SCALE, 399 * SCALE);
        canvas.DrawImage(image, part, new SKRect(0, 0, 224, 144), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), null);
    }

    /// <summary>Where the sponsors' boards hang in the side view: foot and top of the ring, a point every two degrees.</summary>
    private static string Boards()
    {
        var text = new StringBuilder();
        text.Append(CultureInfo.InvariantCulture, $"{{\n  \"width\": {SideView.WIDTH}, \"height\": {SideView.HEIGHT}, \"count\": {GroundModel.Strips.Length},\n  \"strips\": [\n");
        var strips = new List<string>();
        for (int i = 0; i < GroundModel.Strips.Length; i++)
        {
            // Strips 9 to 14 are seen from behind.
            if (i is >= 9 and <= 14) continue;
            var (from, to) = GroundModel.Strips[i];
            var points = new List<string>();
            for (double a = from; ; a = Math.Min(to, a + 2))
            {
                var (fx, fy) = SideView.Polar(69, a, .3);
                var (tx, ty) = SideView.Polar(70.1, a, 1.87);
                points.Add(string.Create(CultureInfo.InvariantCulture, $"[{fx:0.##}, {fy:0.##}, {tx:0.##}, {ty:0.##}, {1 - (a - from) / (to - from):0.####}]"));
                if (a >= to) break;
            }
            strips.Add($"    {{ \"index\": {i}, \"runs\": [[{string.Join(", ", points)}]] }}");
        }
        return text + string.Join(",\n", strips) + "\n  ]\n}\n";
    }
}
