using System.Diagnostics;
using System.Globalization;
using Kestova.Engine;

/// <summary>
/// How long a fresh process takes from asking for its first face until every layer of every face is ready to
/// be drawn at the size of a card. Run with "portraits"; limit 150 ms.
/// </summary>
public static class PortraitBench
{
    private const int SIZE = 80;

    public static void Run()
    {
        var layers = Resources.Files.Where(file => file.StartsWith("avatar/", StringComparison.Ordinal)).Select(file => file[..^4]).Distinct().ToArray();
        var watch = Stopwatch.StartNew();
        Resources.Sprite("avatar/face");
        double first = watch.Elapsed.TotalMilliseconds;
        var read = layers.Select(layer => Resources.Sprite(layer)!).ToArray();
        double all = watch.Elapsed.TotalMilliseconds;
        foreach (var sprite in read) sprite.GetPixels(SIZE, SIZE);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"first layer {first:0} ms, all {layers.Length} layers read {all:0} ms, in pixels {watch.Elapsed.TotalMilliseconds:0} ms"));
    }
}
