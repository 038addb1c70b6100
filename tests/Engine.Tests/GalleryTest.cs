/*
 * Draws a page of small exhibits, saves it as a PNG and then checks that something was painted in
 * the box of each one. The test pulls the exhibits one by one from an iterator. Each is a title
 * and an action that fills a 50 by 50 box, so a new look needs just one more yield. The sprites
 * come from three helpers: one loads an SVG through the resource loader, the others compute their
 * pixels. The cells must all be built before the single frame is drawn.
 */
using System.Numerics;
using Xunit;

namespace Kestova.Engine.Tests;

/// <summary>
/// Every shape, image form and look on one page. The pictures stand beside the test program, to be
/// looked at: no rough edge, no seam, no grey fringe.
/// </summary>
public class GalleryTest
{
    /// <summary>
    /// Five columns of 66 end at 5 + 4 * 66 + 60 = 329, within the page width of 340. A sixth would
    /// not fit.
    /// </summary>
    private const int COLUMNS = 5, CELL = 66;

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void Nothing_in_the_gallery_is_blank(int scale)
    {
        using var host = new HeadlessHost(340, scale);
        var page = new Node("gallery");
        page.Add<Canvas>();
        Stage.AddRoot(page);
        int n = 0;
        var cells = new List<Node>();
        foreach (var (title, fill) in Exhibits())
        {
            // Cells run left to right, then down. Exhibit 7 stands in column 2 of row 1, at x = 5
            // + 2 * 66 = 137 and y = 5 + 1 * 72 = 77. The integer division has to come before the
            // multiplication, or y would grow with every cell instead of every row.
            var cell = new Node(title, page).Place(5 + n % COLUMNS * CELL, 5 + n / COLUMNS * (CELL + 6), CELL - 6, CELL);
            new Node("title", cell).Place(0, 52, 60, 14).Add(new Label { Text = title, Size = 9, Align = Align.UpperCentre, Wrap = false, Color = Color.Grey(160) });
            // The box ends at 50 and the title begins at 52. As the check below looks only at the
            // box, a title can't make an empty exhibit pass.
            var box = new Node("box", cell).Place(5, 0, 50, 50);
            fill(box);
            cells.Add(box);
            n++;
        }
        host.Frame();
        // Written before the first assertion, so the picture is there to be looked at when a cell
        // fails.
        File.WriteAllBytes(Path.Combine(AppContext.BaseDirectory, $"gallery-{scale}.png"), host.Png());
        using var image = host.Snapshot();
        // These pixels are a view into the image's memory. The image must outlive them, which the
        // reverse order of disposal ensures.
        using var pixels = image.PeekPixels();
        foreach (var cell in cells)
        {
            var bounds = cell.WorldBounds();
            bool drawn = false;
            // One pixel whose red isn't 35 is enough, and both loops end there. Bounds count y
            // upwards and pixel rows count downwards, hence the flip: y = 0 reads the last row,
            // AreaSize.Y - 1.
            for (float x = bounds.x; x < bounds.Right && !drawn; x++)
                for (float y = bounds.y; y < bounds.Top && !drawn; y++)
                    drawn = pixels.GetPixelColor((int)x, (int)(Stage.AreaSize.Y - 1 - y)).Red != 35;
            Assert.True(drawn, $"{cell.Parent!.name} is blank.");
        }
    }

    /// <summary>
    /// Runs lazily: the star is loaded when the first exhibit is asked for, after the host was
    /// made, and is then shared by the exhibits that show it.
    /// </summary>
    private static IEnumerable<(string, Action<Node>)> Exhibits()
    {
        var gold = Color.Hex("#F2B632");
        var green = Color.Hex("#3FA66B");
        var star = Star();
        yield return ("disc", box => box.Add(new Disc { Color = gold }));
        yield return ("ring", box => box.Add(new RingSector { Thickness = 6, Color = green }));
        yield return ("ring sector", box => box.Add(new RingSector { Thickness = 12, From = 90, Sweep = -250, Color = green }));
        // A thickness of 99 is far more than the 25 from the middle of the box to its side, so no
        // hole is left in the ring.
        yield return ("pie", box => box.Add(new RingSector { Thickness = 99, From = 90, Sweep = -100, Color = gold }));
        yield return ("pill, rim", box => { box.Height = 24; box.Add(new RoundedBox { Radius = 99, Rim = 1.5f, RimColor = Color.White, Color = green }); });
        yield return ("four radii", box => box.Add(new RoundedBox { Radii = new(20, 4, 12, 0), Lower = Color.Grey(120), Color = gold }));
        yield return ("triangle", box => box.Add(new Polygon { Color = gold }));
        yield return ("line", box => box.Add(new Polyline { Points = [new(-22, -20), new(-8, 15), new(4, -4), new(22, 20)], Width = 3, Color = gold }));
        yield return ("dashes, 80 %", box => box.Add(new Polyline { Points = [new(-22, -20), new(-8, 15), new(4, -4), new(22, 20)], Width = 2, Dash = new(4, 4), Shown = .8f, Color = gold }));
        yield return ("glow", box => box.Add(new Glow { Color = gold }));
        yield return ("turned line", box => { box.Size = new(50, 1); box.Turn = 20; box.Add(new Image { Color = Color.White }); });
        yield return ("pen", box => box.Add(new PenGraphic
        {
            Draws = (pen, rect) =>
            {
                pen.Disc(new(0, 12), 6, gold);
                pen.Line(new(0, 6), new(0, -8), 3, Color.White);
                pen.Lines([new(-9, -22), new(0, -8), new(9, -22)], 3, Color.White);
                pen.Lines([new(-12, 2), new(0, 4), new(14, 10)], 2, Color.White);
            },
        }));
        yield return ("mesh", box =>
        {
            var mesh = box.Add(new MeshGraphic { Texture = MeshGraphic.SoftSquare });
            // Eight columns and eight rows, 6 apart and centred on zero: they run from -21 to 7 *
            // 6 - 21 = 21. Quad 10 is in column 2 of row 1, at (-9, -15). Dividing by 63, not 64,
            // lets the last quad be fully green.
            for (int i = 0; i < 64; i++) mesh.AddQuad(new Vector2(i % 8 * 6 - 21, i / 8 * 6 - 21), new(4, 5), Color.Lerp(gold, green, i / 63f));
        });
        // The star's frame is square and the box now 50 by 30, so this exhibit and the next show
        // filling the box beside keeping the proportions.
        yield return ("stretched", box => { box.Height = 30; box.Add(new Image { Sprite = star }); });
        yield return ("aspect kept", box => { box.Height = 30; box.Add(new Image { Sprite = star, KeepAspect = true }); });
        yield return ("nine-slice", box => box.Add(new Image { Sprite = Slab(), Form = ImageForm.NineSlice, CornerScale = .5f, Color = gold }));
        yield return ("tiled", box => box.Add(new Image { Sprite = Stripes(), Form = ImageForm.Tiled }));
        yield return ("pie fill", box => box.Add(new Image { Sprite = star, Form = ImageForm.Pie, Share = .7f }));
        yield return ("from left", box => box.Add(new Image { Sprite = star, Form = ImageForm.FromLeft, Share = .6f }));
        yield return ("shadow", box => { box.Add(new Shadow { Offset = new(2, -2) }); box.Add(new Image { Sprite = star }); });
        yield return ("outline", box =>
        {
            box.Add(new Outline { Color = Color.White });
            box.Add(new Label { Text = "W\n<color=#3FA66B>42</color>", Markup = true, Size = 20, Bold = true, Color = gold, Align = Align.MiddleCentre });
        });
        yield return ("tonal", box => box.Add(new Image { Sprite = star, Color = Color.Hex("#4C7BD8"), Material = Material.Tonal(gold) }));
        yield return ("silhouette", box => box.Add(new Image { Sprite = star, Color = green, Material = Material.Silhouette() }));
        yield return ("muted", box => box.Add(new Image { Sprite = star, Material = Material.Muted(.3f, .55f) }));
        // Multiplying and adding show only against something, so a green ground comes first and
        // the picture lies on a child node above it.
        yield return ("multiply", box => { box.Add(new Image { Color = green }); new Node("light", box).Fill(8, 8, 8, 8).Add(new Image { Sprite = star, Material = Material.Multiply() }); });
        yield return ("add", box => { box.Add(new Image { Color = green }); new Node("light", box).Fill(8, 8, 8, 8).Add(new Glow { Color = gold, Material = Material.Add() }); });
        yield return ("lightning", box => { box.Add(new Image { Color = green }); new Node("light", box).Fill(8, 8, 25, 8).Add(new Image { Color = Color.White, Material = Material.Lightning() }); });
        // The child runs from -20 to 70 and so reaches 20 beyond the box on each side. Without
        // that the clip would have nothing to cut.
        yield return ("soft clip", box => { box.Add(new RectClip { Softness = new(15, 6) }); new Node("big", box).Place(-20, -20, 90, 90).Add(new Image { Color = gold }); });
        yield return ("picture mask", box =>
        {
            box.Add(new Image { Sprite = star });
            box.Add(new PictureMask { ShowsPicture = true });
            // The band is 70 long in a box of 50, so its ends stick out even when turned, and the
            // mask has something to hide.
            var band = new Node("band", box).Place(-10, 16, 70, 12);
            band.Turn = 25;
            band.Add(new Image { Color = Color.White.WithAlpha(.7f) });
        });
        yield return ("text", box => box.Add(new Label { Text = "⋯ → ✓ ⌖\nBat, 1st\n<b>$4.5M</b> × 2", Markup = true, Align = Align.MiddleCentre }));
        yield return ("italic, spaced", box => box.Add(new RichLabel { Text = "Cover drive for four", Italic = true, LetterSpacing = 10, LineSpacing = 10, Align = Align.MiddleLeft }));
    }

    /// <summary>
    /// The resource folder is static state that other tests read through as well. It points to the
    /// temporary folder just for this load and is set to the assets before the method returns. The
    /// file is gone by the time the star is drawn, so the sprite must not need it again.
    /// </summary>
    private static Sprite Star()
    {
        string file = Path.Combine(Directory.CreateTempSubdirectory("kestova").FullName, "star.svg");
        File.WriteAllText(file, """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
            <path d="M50 3L64 36L98 38L71 60L80 96L50 76L20 96L29 60L2 38L36 36Z" fill="#F2B632"/><path d="M50 3L64 36L98 38L50 55Z" fill="#F8D98A"/></svg>
            """);
        var folder = Path.GetDirectoryName(file)!;
        Resources.UseFolder(folder);
        var star = Resources.Sprite("star")!;
        Resources.UseFolder(Path.Combine(AppContext.BaseDirectory, "assets"));
        Directory.Delete(folder, recursive: true);
        return star;
    }

    /// <summary>
    /// A white rounded square with a darker band along one side, made for nine-slicing.
    /// </summary>
    private static Sprite Slab()
    {
        const int SIDE = 64;
        var pixels = new byte[SIDE * SIDE * 4];
        for (int y = 0; y < SIDE; y++)
            for (int x = 0; x < SIDE; x++)
            {
                // The nearest point of the inner square from 20 to 43. The distance to it gives
                // round corners and straight sides, and the last unit before 20 fades out. Pixel
                // (6, 6) is 19.8 from (20, 20), so its coverage is about .2 and its alpha 51.
                var corner = new Vector2(Math.Clamp(x, 20, 43), Math.Clamp(y, 20, 43));
                float inside = Math.Clamp(20 - (new Vector2(x, y) - corner).Length(), 0, 1);
                // Colour is multiplied by coverage just as alpha is. A colour left at full
                // strength on the faded pixels would not match their alpha.
                byte shade = (byte)(inside * (y < 8 ? 150 : 255));
                new[] { shade, shade, shade, (byte)(inside * 255) }.CopyTo(pixels, (y * SIDE + x) * 4);
            }
        // A border of 21 holds the corners and the dark band of 8 rows. Columns 21 to 42 between
        // the borders are all alike, so stretching them distorts nothing.
        return new Sprite(Texture.FromPixels(SIDE, SIDE, pixels), border: Edges.All(21));
    }

    /// <summary>
    /// One white pixel and one in the green of the other exhibits, #3FA66B, repeated by tiling.
    /// </summary>
    private static Sprite Stripes() => new(Texture.FromPixels(2, 1, [255, 255, 255, 255, 63, 166, 107, 255]), pixelsPerUnit: 25);
}
