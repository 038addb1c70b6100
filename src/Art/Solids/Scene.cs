using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>A painted picture, and where the game tints it: red for the club's colour, green for the seats', blue for people in the club's shirt.</summary>
public sealed record Taken(SKBitmap Colours, SKBitmap Masks) : IDisposable
{
    public void Dispose()
    {
        Colours.Dispose();
        Masks.Dispose();
    }
}

/// <summary>Solids on their land, lit by one sun and the whole sky, ready to be painted from any side.</summary>
public sealed partial class Scene(Mesh solids, LandDrawing? land) : IDisposable
{
    /// <summary>From how many places a pixel looks at each part of the sky. Close by, a few would leave a grain.</summary>
    public int Looks { get; init; } = 4;

    private Mesh mesh = solids;
    private DepthMap? sun;
    private Sky? sky;
    private Vector3 litFor;
    private bool[] open = [];
    private int side;
    private float openLeft, openTop;

    /// <summary>What the sun and the sky see. The middle and reach say which part of the scene is painted.</summary>
    public Scene Light(View view, Vector3 middle, double reach, int fine = 4096, int coarse = 1280)
    {
        litFor = Vector3.Normalize(view.Sun);
        var casting = new Casting(mesh.Triangles);
        sun = new(casting.All, litFor, middle, reach, fine, 8);
        sky = new(casting.Solid, middle, reach, coarse);
        FindOpenLand(middle, reach);
        return this;
    }

    /// <summary>Most of the land lies free under the whole sky: there nothing need be asked for every sample.</summary>
    private void FindOpenLand(Vector3 middle, double reach)
    {
        // Close by one would see where such squares end.
        if (Looks > 4) return;
        side = (int)(2 * reach) + 2;
        (openLeft, openTop) = (middle.X - (float)reach, middle.Y - (float)reach);
        var free = new bool[side * side];
        Parallel.For(0, side, y =>
        {
            for (int x = 0; x < side; x++)
            {
                Vector3 place = new(openLeft + x + .5f, openTop + y + .5f, .2f);
                free[y * side + x] = sun!.Sees(place, .1f) && sky!.IsOpen(place);
            }
        });
        open = new bool[side * side];
        for (int y = 1; y < side - 1; y++)
            for (int x = 1; x < side - 1; x++)
            {
                bool all = true;
                for (int i = 0; i < 9 && all; i++) all = free[(y + i / 3 - 1) * side + x + i % 3 - 1];
                open[y * side + x] = all;
            }
    }

    private bool LiesOpen(Vector3 point)
    {
        int x = (int)(point.X - openLeft), y = (int)(point.Y - openTop);
        return (uint)x < (uint)side && (uint)y < (uint)side && open[y * side + x];
    }

    public void Dispose()
    {
        sun?.Dispose();
        sky?.Dispose();
        (sun, sky, mesh) = (null, null, new());
        // Its solids take so much room that the next scene can't wait for the collector's own time.
        GC.Collect();
    }

    /// <param name="only">when set, everything else hides what it hides but isn't painted itself</param>
    /// <param name="part">what of the picture is painted anew</param>
    /// <param name="rest">where the rest of it comes from</param>
    public Taken Paint(View view, int width, int height, Part only = Part.Plain, SKRectI? part = null, Taken? rest = null)
    {
        var colours = rest?.Colours.Copy() ?? new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var masks = rest?.Masks.Copy() ?? new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var window = part ?? new SKRectI(0, 0, width, height);
        var corners = new Vector3[mesh.Count * 3];
        Parallel.For(0, (mesh.Count + 4095) / 4096, block =>
        {
            var triangles = mesh.Triangles;
            for (int i = block * 4096; i < Math.Min(triangles.Length, block * 4096 + 4096); i++)
                (corners[i * 3], corners[i * 3 + 1], corners[i * 3 + 2]) = (view.At(triangles[i].A), view.At(triangles[i].B), view.At(triangles[i].C));
        });
        int across = (width + TILE - 1) / TILE, down = (height + TILE - 1) / TILE;
        var tiles = Sorted(corners, across, down);
        nint colourPixels = colours.GetPixels(), maskPixels = masks.GetPixels();
        bool InWindow(int tile)
        {
            var (row, column) = Math.DivRem(tile, across);
            return column * TILE < window.Right && (column + 1) * TILE > window.Left && row * TILE < window.Bottom && (row + 1) * TILE > window.Top;
        }
        var tileOrder = Enumerable.Range(0, across * down).Where(InWindow).ToArray();
        Parallel.For(0, tileOrder.Length, () => new Samples(), (n, _, samples) =>
        {
            int i = tileOrder[n];
            samples.Clear();
            foreach (int triangle in tiles.Of(i)) samples.Draw(corners.AsSpan(triangle * 3, 3), triangle, i % across * TILE, i / across * TILE);
            Resolve(samples, corners, view, i % across * TILE, i / across * TILE, width, height, only, colourPixels, maskPixels);
            return samples;
        }, _ => { });
        return new(colours, masks);
    }

    /// <summary>The game lays the lawn's shadow on at 42 %: so much of that is the shade of the grass beside it.</summary>
    private const int LAWN = 165;

    /// <summary>How much of the sun is hidden from the lawn, as black of that strength.</summary>
    /// <param name="from">from a pixel to its place on the ground</param>
    public SKBitmap ShadowOnLawn(int size, Func<double, double, Vector3?> from)
    {
        var picture = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        var shadow = new byte[size * size * 4];
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
            {
                if (from(x + .5, y + .5) is not { } place) continue;
                int hidden = 0;
                for (int s = 0; s < 25; s++)
                    if (!sun!.Sees(place + new Vector3((s % 5 - 2) * .8f, (s / 5 - 2) * .8f, .1f), .05f)) hidden++;
                shadow[(y * size + x) * 4 + 3] = (byte)(hidden * LAWN / 25);
            }
        });
        System.Runtime.InteropServices.Marshal.Copy(shadow, 0, picture.GetPixels(), shadow.Length);
        return picture;
    }
}
