/*
 * Measures a frame of a match page on which everything moves. Open builds the page from back to
 * front, with the rain last so that it falls over all the rest. Each frame, Move raises the
 * counter n and sets the men, the crowd and the list by it, and the host's frame then calls Sit,
 * Ball and Rain, which work out their shapes from the same counter. BenchmarkDotNet calls Frame,
 * while RunAThousand does without it and takes the times of single frames.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Kestova.Engine;

/// <summary>
/// The live page at its fullest, laid out as the game does it: a painted ground, 3,000 moving spectators, 22
/// men with name tags, a ball with its tail, 300 raindrops over all, and 200 rows that scroll below the field.
/// </summary>
[MemoryDiagnoser, InProcess, MinColumn, IterationCount(12), WarmupCount(4)]
public class LivePageBench
{
    private const int MEN = 22, FANS = 3000, DROPS = 300, ROWS = 200, TAIL = 7;
    private const float FIELD_TOP = 90, FIELD_HEIGHT = 246, ROW = 42;

    private HeadlessHost host = null!;
    private readonly Node[] men = new Node[MEN];
    private SmoothQuads crowd = null!;
    private ScrollView rows = null!;
    /// <summary>
    /// The only clock of the page: all movement follows from it and none from real time, so frame
    /// 500 looks the same on a slow machine.
    /// </summary>
    private int n;

    [Params("450x800", "1000x1800")]
    public string Size { get; set; } = "450x800";

    [GlobalSetup]
    public void Open()
    {
        // Splits the size at the x. For 450x800 the host gets a width of 337.5 units and a scale
        // of 1.33, for 1000x1800 it gets 333.3 and 3.
        int width = int.Parse(Size[..Size.IndexOf('x')]), height = int.Parse(Size[(Size.IndexOf('x') + 1)..]);
        host = new HeadlessHost(width * 600f / height, height / 600f);
        var page = new Node("page");
        page.Add<Canvas>();
        var field = new Node("field", page).Place(0, FIELD_TOP - 40, 337, 330);
        new Node("ground", field).Fill().Add(new Image { Sprite = new(Ground()) });
        crowd = new Node("crowd", field).Fill().Add(new SmoothQuads());
        crowd.Fills = Sit;
        for (int i = 0; i < MEN; i++) men[i] = Man(field, i);
        new Node("ball", field).Fill().Add(new PenGraphic { Draws = Ball });
        Rows(page);
        new Node("rain", page).Fill().Add(new PenGraphic { Draws = Rain });
        Stage.AddRoot(page);
        // Takes the first layout and drawing out of the measurement.
        for (int i = 0; i < 5; i++) Frame();
    }

    [GlobalCleanup]
    public void Close() => host.Dispose();

    [Benchmark(Description = "everything moves: step and draw (8 ms, 10 ms at 1000 x 1800, no garbage)")]
    public void Frame()
    {
        Move();
        host.Frame();
    }

    private void Move()
    {
        n++;
        // Sends each man round on a path of his own, at most 120 units from the middle each way.
        // For man 0 at n = 100 that is 120 cos 1 and 120 sin 1.3, about 65 and 116.
        for (int i = 0; i < MEN; i++) men[i].Position = new(120 * MathF.Cos(i + n * .01f), 120 * MathF.Sin(i * 1.7f + n * .013f));
        // The fans' places depend on n, so their shapes must be asked for again in each frame.
        crowd.Redraw();
        // Starts again after about 3,077 frames. The 200 rows are 8,798 units high, so 4,000 never
        // reaches their end.
        rows.Offset = n * 1.3f % 4000;
    }

    /// <summary>A thousand frames in a row, at both sizes. Run with "live-page".</summary>
    public static void RunAThousand()
    {
        foreach (string size in new[] { "450x800", "1000x1800" })
        {
            var page = new LivePageBench { Size = size };
            page.Open();
            // Warms up before FrameTimes is made, because that starts to count garbage as soon as
            // it exists.
            for (int i = 0; i < 200; i++) page.Frame();
            var frames = new FrameTimes(1000);
            // Move runs before the clock is started, so only the host's frame is timed. What Move
            // allocates would still show in the bytes.
            while (frames.Count < 1000) { page.Move(); frames.Frame(page.host); }
            frames.Print(size);
            page.Close();
        }
    }

    private static Texture Ground()
    {
        const int WIDTH = 1000, HEIGHT = 980;
        var pixels = new byte[WIDTH * HEIGHT * 4];
        // An opaque pattern with red from 60 to 68 and green from 110 to 139. The index counts
        // bytes, so the pixel at byte 40 gets 65 and 113.
        for (int i = 0; i < pixels.Length; i += 4) (pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]) = ((byte)(60 + i / 7 % 9), (byte)(110 + i / 13 % 30), 50, 255);
        return Texture.FromPixels(WIDTH, HEIGHT, pixels);
    }

    private void Sit()
    {
        for (int i = 0; i < FANS; i++)
        {
            // Spreads the fans over a little more than three turns, in 12 rows from 128 to 161
            // units from the middle. The hop climbs to 1.9 units and drops back every 20 frames,
            // at a different moment for neighbours.
            float turn = i * .0021f * MathF.PI, away = 128 + i % 12 * 3, hop = (i * 7 + n) % 20 * .1f;
            var at = new Vector2(away * MathF.Cos(turn), away * MathF.Sin(turn) + hop);
            // Four corners of a quad of 1.6 x 2 units. The colours wrap round at 256, so fan 60
            // has a red of 300 - 256 = 44.
            crowd.Add(at, at + new Vector2(0, 2), at + new Vector2(1.6f, 2), at + new Vector2(1.6f, 0), new Color32((byte)(i * 5), (byte)(i * 3), 90));
        }
    }

    /// <summary>
    /// The parts are added from back to front: shadow, dot, ring and then the name tag above the
    /// man.
    /// </summary>
    private static Node Man(Node field, int i)
    {
        var man = new Node("man", field) { Size = new(11.2f) };
        man.Add<Flattened>();
        new Node("shadow", man) { Size = new(12, 5), Position = new(2, -5) }.Add(new Disc { Color = Color.Black.WithAlpha(.3f) });
        new Node("dot", man).Fill().Add(new Disc { Color = Color.Bytes(200, 60, 40) });
        new Node("ring", man).Fill().Add(new RingSector { Thickness = 1.4f });
        var tag = new Node("tag", man) { Size = new(54, 13), Position = new(0, 13) };
        tag.Add(new RoundedBox { Radius = 7, Color = Color.Black.WithAlpha(.6f) });
        new Node("name", tag).Fill().Add(new Label { Text = $"Bowler {i}", Size = 8, Align = Align.MiddleCentre });
        return man;
    }

    private void Ball(Pen pen, Rect rect)
    {
        // Draws the end of the tail first and the ball itself, i = 0, last and on top.
        for (int i = TAIL; i >= 0; i--)
        {
            // Each piece of the tail is where the ball was two frames earlier than the piece
            // before it. The last one lags by 14 frames, with a radius of .9 and an opacity of
            // .16.
            float t = (n - i * 2) * .03f;
            pen.Disc(new(110 * MathF.Sin(t), 110 * MathF.Cos(t * .7f)), 3 - i * .3f, new Color(1, .8f, .2f, 1 - i * .12f));
        }
    }

    private void Rows(Node page)
    {
        var window = new Node("rows", page).Place(6, 600 - 264, 325, 210);
        window.Add<RectClip>();
        var content = new Node("content", window) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Position = default, Growth = default };
        content.Add(new ColumnGroup { Spacing = 2 });
        content.Add<Fitter>();
        rows = window.Add(new ScrollView { Content = content });
        for (int i = 0; i < ROWS; i++)
        {
            // The row's size is also given to the column as its preferred height, and with the
            // spacing of 2 a new row starts every 44 units.
            var row = new Node("row", content) { Size = new(325, ROW) };
            row.Add<Flattened>();
            row.Add(new LayoutItem { PreferredHeight = ROW, FlexibleWidth = 1 });
            new Node("back", row).Fill().Add(new RoundedBox { Color = Color.Grey(40 + i % 2 * 10) });
            new Node("face", row).Place(4, 3, 36, 36).Add(new Disc { Color = Color.Bytes(180, 140, 110) });
            new Node("name", row).Place(46, 4, 150, 16).Add(new Label { Text = $"Batter {i}", Bold = true });
            new Node("line", row).Place(46, 22, 150, 14).Add(new Label { Text = $"{i} off {i * 2} balls", Size = 10 });
            new Node("runs", row).Place(250, 10, 60, 20).Add(new Label { Text = $"{i * 3}", Size = 16, Align = Align.MiddleRight });
        }
    }

    private void Rain(Pen pen, Rect rect)
    {
        for (int i = 0; i < DROPS; i++)
        {
            // As 337 is prime, no two of the 300 drops share a column. Each falls 12 units a frame
            // and begins again at the top after 620, which is more than the page's 600, so it has
            // left the page by then.
            float x = rect.x + i * 37 % 337, y = rect.Top - (i * 91 + n * 12) % 620;
            pen.Line(new(x, y), new(x - 2, y - 14), .8f, new Color(.8f, .85f, 1, .35f));
        }
    }
}
