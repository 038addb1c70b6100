/*
 * Measures the engine's frame at two loads: a page of many nodes, and thousands of small quads.
 * The first class builds its page once and then times a moving picture, a page at rest and a
 * changed label. The second draws the same pieces in two ways, with only one of the two nodes
 * switched on at a time. In both, a counter makes each call differ from the one before.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Kestova.Engine;

/// <summary>A page of 400 nodes with 120 labels and 40 pictures, at 450 x 800 pixels in memory.</summary>
[MemoryDiagnoser, InProcess, IterationCount(12), WarmupCount(4)]
public class StageBench
{
    private HeadlessHost host = null!;
    private Node mover = null!, last = null!;
    private Label changed = null!;
    private int n;

    [GlobalSetup]
    public void Open()
    {
        // The first frame, which settles the new page, runs without drawing; the second draws it,
        // so neither falls into a measurement.
        host = new HeadlessHost(337.5f, 4 / 3f) { Draws = false };
        var page = new Node("page");
        page.Add<Canvas>();
        var list = new Node("list", page).Fill();
        list.Add<ColumnGroup>();
        var picture = new Sprite(Texture.FromPixels(64, 64, Enumerable.Repeat((byte)200, 64 * 64 * 4).ToArray()));
        for (int row = 0; row < 40; row++)
        {
            // Each row has ten nodes: itself, a back, a picture, three labels and four dots. Forty
            // rows make the 400.
            var line = new Node("row", list) { Size = new(330, 14) };
            line.Add(new LayoutItem { PreferredHeight = 14, FlexibleWidth = 1 });
            new Node("back", line).Fill().Add(new Image { Color = Color.Grey(40 + row % 2 * 10) });
            new Node("picture", line).Place(2, 1, 12, 12).Add(new Image { Sprite = picture });
            // Overwritten each time, so it ends as the third label of the last row, the row whose
            // bounds Changed reads.
            for (int i = 0; i < 3; i++) changed = new Node("label", line).Place(20 + i * 100, 0, 95, 14).Add(new Label { Text = $"Row {row}, cell {i}" });
            for (int i = 0; i < 4; i++) new Node("dot", line).Place(300 + i * 7, 5, 5, 5).Add(new Disc { Color = Color.White });
            last = line;
        }
        mover = page.Named("picture")!;
        Stage.AddRoot(page);
        host.Frame();
        host.Draws = true;
        host.Frame();
    }

    [GlobalCleanup]
    public void Close() => host.Dispose();

    /// <summary>
    /// Sets Draws itself, because Resting leaves it off on the same host.
    /// </summary>
    [Benchmark(Description = "something moves: step and draw (4 ms)")]
    public void Moving() { host.Draws = true; mover.Turn = ++n % 360; host.Frame(); }

    [Benchmark(Description = "nothing moves: step (0.2 ms, no garbage)")]
    public void Resting() { host.Draws = false; host.Frame(); }

    /// <summary>
    /// The text alternates with the counter, so no call sets the text that is already there. The
    /// layout is settled by hand, without a frame, before the bounds are read.
    /// </summary>
    [Benchmark(Description = "a label changes: until its row's place is known (1 ms)")]
    public float Changed() { changed.Text = ++n % 2 == 0 ? "One" : "Two words"; Layout.SettleAll(); return last.WorldBounds().y; }
}

/// <summary>4,000 small soft-edged quads, made anew and drawn every frame in memory at 450 x 800 pixels.</summary>
[InProcess, IterationCount(12), WarmupCount(4)]
public class QuadsBench
{
    private HeadlessHost host = null!;
    private MeshGraphic mesh = null!;
    private SmoothQuads quads = null!;
    private int n;

    [GlobalSetup]
    public void Open()
    {
        host = new HeadlessHost(337.5f, 4 / 3f);
        var page = new Node("page");
        page.Add<Canvas>();
        mesh = new Node("mesh", page).Fill().Add(new MeshGraphic { Texture = MeshGraphic.SoftSquare });
        quads = new Node("quads", page).Fill().Add(new SmoothQuads());
        // Reads the counter whenever it is called, so each redraw gets new colours. The corners
        // span 3 by 4, the same size as the triangles get.
        quads.Fills = () => { for (int i = 0; i < 4000; i++) { var (at, color) = Piece(i); quads.Add(at, at + new Vector2(0, 4), at + new Vector2(3, 4), at + new Vector2(3, 0), color); } };
        Stage.AddRoot(page);
    }

    [GlobalCleanup]
    public void Close() => host.Dispose();

    [Benchmark(Description = "4,000 quads as pixels (8 ms)")]
    public void Pixels() { (mesh.Node.On, quads.Node.On) = (false, true); n++; quads.Redraw(); host.Frame(); }

    [Benchmark(Description = "4,000 quads as triangles")]
    public void Triangles()
    {
        (mesh.Node.On, quads.Node.On) = (true, false);
        n++;
        // Without this the mesh would gain another 4,000 quads every frame.
        mesh.Clear();
        for (int i = 0; i < 4000; i++) { var (at, color) = Piece(i); mesh.AddQuad(at, new(3, 4), color); }
        host.Frame();
    }

    /// <summary>
    /// Lays the pieces out in 50 rows of 80, 4 apart across and 8 apart in height: piece 81 lies at
    /// (-156, -192). The casts to byte wrap round, so 258 becomes 2, and the counter shifts only
    /// the first colour value.
    /// </summary>
    private (Vector2, Color32) Piece(int i) => (new(i % 80 * 4 - 160, i / 80 * 8 - 200), new((byte)(i + n), (byte)(i * 3), 90));
}
