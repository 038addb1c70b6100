/*
 * Measures a long list whose rows are laid out by groups and not by hand. Open builds the page
 * once and lets it run for half a second; after that the benchmarks only move the list, step the
 * host or ask for the node under a point. All three work on the full set of 1,000 rows, so they
 * show what rows out of sight cost.
 */
using BenchmarkDotNet.Attributes;
using Kestova.Engine;

/// <summary>A list of 1,000 rows that are built as most pages build theirs, drawn in memory at 450 x 800 pixels.</summary>
[MemoryDiagnoser, InProcess, IterationCount(12), WarmupCount(4)]
public class ListBench
{
    private const int Rows = 1000;

    private HeadlessHost host = null!;
    private ScrollView list = null!;
    private float step = 7;

    [GlobalSetup]
    public void Open()
    {
        host = new HeadlessHost(337.5f, 800 / 600f);
        var page = new Node("page");
        page.Add<Canvas>();
        var window = new Node("list", page).Fill(bottom: 56, top: 60);
        window.Add(new Image { Color = Color.Clear });
        window.Add<RectClip>();
        // Starts without a height, which the column and the fitter have to find from the rows:
        // 1,000 of 44 units with 6 between them make 49,994.
        var content = new Node("content", window) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = default, Position = default };
        content.Add(new ColumnGroup { Spacing = 6, StretchesWidth = true });
        content.Add<Fitter>();
        list = window.Add(new ScrollView { Content = content });
        for (int i = 0; i < Rows; i++)
        {
            var row = new Node("row", content);
            row.Add(new RoundedBox { Radius = 8, Color = Color.Grey(60) });
            row.Add(new LayoutItem { PreferredHeight = 44 });
            row.Add<Button>();
            new Node("picture", row).Place(6, 6, 32, 32).Add(new Disc { Color = Color.Hex("#44AA77"), TakesTaps = false });
            // The cells start at 46, 136 and 226. Like the picture they take no taps, so a tap on
            // them is left to the row's button.
            for (int k = 0; k < 3; k++) new Node("label", row).Place(46 + k * 90, 12, 86, 20).Add(new Label { Text = $"Row {i}, cell {k}", TakesTaps = false });
        }
        Stage.AddRoot(page);
        host.Run(.5);
    }

    [GlobalCleanup]
    public void Close() => host.Dispose();

    [Benchmark(Description = "1,000 rows scrolled by a frame (3 ms)")]
    public void Scrolled()
    {
        // Reverses at either end, so the list keeps moving however many frames are measured.
        if (list.Position is <= 0 or >= 1) step = list.Position <= 0 ? -7 : 7;
        list.Offset += step;
        // The switch stays on the host as it was last set, so each method that runs frames sets it
        // for itself.
        host.Draws = true;
        host.Frame();
    }

    [Benchmark(Description = "the same, stepped only")]
    public void Stepped() { host.Draws = false; host.Frame(); }

    /// <summary>
    /// The point is the middle of 450 x 800, well inside the list. Returning the node keeps the
    /// search from being optimised away.
    /// </summary>
    [Benchmark(Description = "whom a tap hits among them")]
    public Node? Tapped() => Pointer.HitTest(new(225, 400));
}
