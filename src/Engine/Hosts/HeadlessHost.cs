using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// The stage without window, display or sound: frames are stepped by hand, and any frame can be had
/// as a picture. Places are canvas units from the upper left corner of a page, y down.
/// </summary>
public sealed partial class HeadlessHost : IDisposable
{
    private readonly SKSurface surface;
    private readonly float scale;

    /// <summary>Width in u (the height is 600 unless said), and px per u.</summary>
    public HeadlessHost(float width = 337, float scale = 1, float height = 600)
    {
        this.scale = scale;
        MainThread.Claim();
        Stage.Reset();
        int w = (int)MathF.Round(width * scale), h = (int)MathF.Round(height * scale);
        Stage.Resize(w, h);
        surface = SKSurface.Create(Painter.Info(w, h));
    }

    /// <summary>The length of one frame.</summary>
    public double FrameSeconds { get; set; } = 1 / 60.0;

    /// <summary>Whether frames are drawn too; stepping alone is quicker.</summary>
    public bool Draws { get; set; } = true;

    /// <summary>Whether workers finish before each frame: then what they bring comes in the same frame each time.</summary>
    public bool WaitsForWorkers { get; set; }

    public void Frame(double? seconds = null)
    {
        WaitsForWorkers = WaitsForWorkers && FinishWork();
        Stage.Step(seconds ?? FrameSeconds);
        if (Draws) Draw(surface);
        Stage.AfterDrawing();
    }

    /// <summary>False when one of them never ends.</summary>
    private static bool FinishWork()
    {
        const int MOST_MS = 30_000;
        int own = Thread.CurrentThread.IsThreadPoolThread ? 1 : 0;
        for (long start = Environment.TickCount64; Environment.TickCount64 - start < MOST_MS; Thread.Sleep(0))
        {
            ThreadPool.GetMaxThreads(out int all, out _);
            ThreadPool.GetAvailableThreads(out int free, out _);
            if (all - free <= own && ThreadPool.PendingWorkItemCount == 0) return true;
        }
        return false;
    }

    /// <summary>Steps frames until the time has passed.</summary>
    public void Run(double seconds)
    {
        for (double left = seconds; left > 1e-9; left -= FrameSeconds) Frame(Math.Min(left, FrameSeconds));
    }

    /// <summary>Opens a page and steps until it stands.</summary>
    public void Open(string page) { Pages.Open(page); Frame(); Frame(); }

    public void Tap(float x, float y) { Press(x, y); Frame(); Release(x, y); Frame(); }

    /// <summary>Taps the middle of a node, through the real hit test.</summary>
    public void Tap(Node node) { var p = Middle(node); Tap(p.X, p.Y); }

    /// <param name="finger">0 is the mouse.</param>
    public void Press(float x, float y, int finger = 0) => Pointer.TellDown(finger, World(x, y));
    public void MoveTo(float x, float y, int finger = 0) => Pointer.TellMove(finger, World(x, y));
    public void Release(float x, float y, int finger = 0) => Pointer.TellUp(finger, World(x, y));

    public void Drag(Vector2 from, Vector2 to, int steps = 10)
    {
        Press(from.X, from.Y);
        Frame();
        for (int i = 1; i <= steps; i++) { var p = Vector2.Lerp(from, to, i / (float)steps); MoveTo(p.X, p.Y); Frame(); }
        Release(to.X, to.Y);
        Frame();
    }

    public void Wheel(float x, float y, float notches) { Pointer.TellWheel(World(x, y), new(0, notches)); Frame(); }

    public Vector2 Middle(Node node)
    {
        var c = node.WorldBounds().Centre;
        return new(c.X / scale, (Stage.AreaSize.Y - c.Y) / scale);
    }

    private Vector2 World(Vector2 p) => World(p.X, p.Y);

    private Vector2 World(float x, float y) => new(x * scale, Stage.AreaSize.Y - y * scale);

    private static void Draw(SKSurface surface)
    {
        var c = Stage.ClearColor;
        surface.Canvas.Clear(new SKColor(Color.Channel(c.r), Color.Channel(c.g), Color.Channel(c.b)));
        Stage.Draw(surface.Canvas);
    }

    /// <summary>The frame as it stands, drawn anew, also by a <see cref="CardSurface"/>.</summary>
    public SKImage Snapshot(SKSurface? by = null)
    {
        Draw(by ?? surface);
        var picture = (by ?? surface).Snapshot();
        if (!picture.IsTextureBacked) return picture;
        using (picture) return picture.ToRasterImage(true);
    }

    public byte[] Png() { using var image = Snapshot(); using var data = image.Encode(SKEncodedImageFormat.Png, 100); return data.ToArray(); }

    public SKColor Pixel(int x, int y) { using var image = Snapshot(); using var pixels = image.PeekPixels(); return pixels.GetPixelColor(x, y); }

    public void Dispose() { Stage.Reset(); surface.Dispose(); }
}
