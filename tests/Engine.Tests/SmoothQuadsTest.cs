/*
 * Checks by the light in the picture that SmoothQuads draws pieces with soft edges at their true
 * area. The constructor makes the background black, so that whatever light the snapshot holds
 * comes from the piece. The test draws one frame, adds up its pixels and compares the sum with the
 * computed area. Dispose puts the shared background colour back.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine.Tests;

public sealed class SmoothQuadsTest : IDisposable
{
    private readonly HeadlessHost host = new(60, 1, 60);

    public SmoothQuadsTest() => Stage.ClearColor = Color.Black;

    public void Dispose() { host.Dispose(); Stage.ClearColor = Color.Bytes(35, 35, 35); }

    /// <summary>However small, tilted or turned round a piece is, it gives off the light of its own area.</summary>
    [Theory]
    [InlineData(10, 10, 20, 10, 20, 20, 10, 20)]
    [InlineData(10.3f, 10.6f, 12.1f, 10.6f, 12.1f, 12.9f, 10.3f, 12.9f)]
    [InlineData(10.3f, 12.9f, 12.1f, 12.9f, 12.1f, 10.6f, 10.3f, 10.6f)]
    [InlineData(20, 10, 30.5f, 14.5f, 26, 25, 15.5f, 20.5f)]
    [InlineData(10.2f, 10.1f, 30.2f, 10.1f, 30.2f, 10.4f, 10.2f, 10.4f)]
    public void A_piece_covers_its_area(float ax, float ay, float bx, float by, float cx, float cy, float dx, float dy)
    {
        Vector2 a = new(ax, ay), b = new(bx, by), c = new(cx, cy), d = new(dx, dy);
        // Anchor and pivot at zero put the page's origin in a corner, so the piece's coordinates,
        // all between 10 and 31, lie well inside its 60.
        var root = new Node("page") { Anchor = default, Pivot = default, Size = new(60) };
        var quads = root.Add(new SmoothQuads());
        quads.Fills = () => quads.Add(a, b, c, d, new(255, 255, 255));
        Stage.AddRoot(root);
        host.Frame();
        using var image = host.Snapshot();
        using var pixels = SKBitmap.FromImage(image);
        float light = 0;
        foreach (var pixel in pixels.Pixels) light += pixel.Green / 255f;
        // Half the cross product of the diagonals, without its sign, as corners may go round
        // either way. The first square has diagonals (10, 10) and (-10, 10): (100 + 100) / 2 =
        // 100.
        float area = MathF.Abs((c.X - a.X) * (d.Y - b.Y) - (c.Y - a.Y) * (d.X - b.X)) / 2;
        // The fixed .05 matters for small pieces: 1.8 by 2.3 is 4.14, of which 4 % is only about
        // .17.
        Assert.InRange(light, area * .96f - .05f, area * 1.04f + .05f);
    }
}
