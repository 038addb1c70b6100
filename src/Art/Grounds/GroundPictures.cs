using System.Globalization;
using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>Writes every picture of the grounds that the game shows, all taken of the same solids.</summary>
public static class GroundPictures
{
    /// <summary>The frame of the view from the side, in picture units.</summary>
    public const int WIDTH = 1440, HEIGHT = 1120;

    /// <summary>Pixels along the picture from above, which is a thousand ground units wide.</summary>
    public const int ABOVE = 2560;

    /// <summary>Picture units a metre in the view from the side; as it looks down, so much is left of one to the front and of one upwards.</summary>
    public const double METRE = 3.5122, DEPTH = .6157, RISE = .788;

    private const string FROM_ABOVE = "in_match/Stadium/Grounds/";

    /// <summary>A page never shows more than this much to each side of the middle; the rest stays clear.</summary>
    private static readonly SKRectI shown = new(384, 0, 2176, ABOVE);

    public static View SideOf(double pixels) => new ParallelView(864 * pixels, 545 * pixels, METRE * pixels);
    public static View FromAbove(double pixels) => new AboveView(500 * pixels, 500 * pixels, pixels);

    /// <summary>What a new level can change; the countryside around it stays.</summary>
    private static readonly SKRectI besideChanged = new(768, 256, 2816, 1728), aboveChanged = new(384, 384, 2176, 2176);

    public static void Paint(Output output)
    {
        // First all from the side, then all from above: a level's pictures are kept until the next one is compared with them.
        Levels(output, level => $"Stadium/Levels/level-{level:00}", (ground, land, first) =>
        {
            var side = Side(ground, 2, land, first);
            using (var masks = Half(side.Masks)) output.Png($"Stadium/Levels/level-{ground.Level:00}-masks", masks);
            Thumbnail(output, ground, land);
            var data = new GroundData(ground);
            output.Json($"{FROM_ABOVE}fans-{ground.Level:00}", data.Fans());
            output.Json($"{FROM_ABOVE}umbrellas-{ground.Level:00}", data.Umbrellas());
            output.Json($"{FROM_ABOVE}landings-{ground.Level:00}", data.Landings());
            return side;
        });
        Levels(output, level => $"{FROM_ABOVE}ground-{level:00}", (ground, land, first) =>
        {
            var (resting, cheering) = Above(ground, land, output, first);
            cheering.Dispose();
            return resting;
        });
        output.Text("Stadium/boards", Boards());
        Upgrades.Paint(output);
    }

    /// <summary>Takes one view of all levels. Each is painted over the first, and written as its difference from the one below.</summary>
    private static void Levels(Output output, Func<int, string> path, Func<GroundModel, LandDrawing, Taken?, Taken> take)
    {
        var levels = new Taken[10];
        void Level(int i)
        {
            var ground = new GroundModel(i + 1);
            using var land = Land(ground);
            levels[i] = take(ground, land, i > 0 ? levels[0] : null);
            if (i > 0) levels[i].Masks.Dispose();
        }
        Level(0);
        // Each holds half a gigabyte while it is painted.
        Parallel.For(1, 10, new ParallelOptions { MaxDegreeOfParallelism = 2 }, Level);
        LevelArtFile.Write(output, [.. levels.Select(level => level.Colours)], path);
        foreach (var level in levels) level.Dispose();
    }

    public static LandDrawing Land(GroundModel ground, float pixels = 8) => new(GroundLand.Frame, pixels, canvas => new GroundLand(ground, canvas).Draw());

    public static Taken Side(GroundModel ground, double pixels, LandDrawing land, Taken? first = null)
    {
        var mesh = new GroundBuilder(ground, Scale.Side).Place().Crowd(cheering: false).Mesh;
        var view = SideOf(pixels);
        using var scene = new Scene(mesh, land).Light(view, new(-40, 5, 0), 262);
        return scene.Paint(view, (int)(WIDTH * pixels), (int)(HEIGHT * pixels), part: first == null ? null : besideChanged, rest: first);
    }

    /// <summary>Both pictures from above, the cheering one with the masks of both. Writes them and the shadows, but not the resting picture.</summary>
    public static (Taken Resting, Taken Cheering) Above(GroundModel ground, LandDrawing land, Output output, Taken? first = null)
    {
        var view = FromAbove(ABOVE / 1000.0);
        Scene With(bool cheering) => new Scene(new GroundBuilder(ground, Scale.Above) { Risen = cheering }.Place().Crowd(cheering).Mesh, land).Light(view, Vector3.Zero, 215);
        Taken resting, cheering;
        using (var scene = With(cheering: false))
        {
            resting = scene.Paint(view, ABOVE, ABOVE, part: first == null ? shown : aboveChanged, rest: first);
            using var shadow = scene.ShadowOnLawn(640, (x, y) =>
            {
                // A quarter of a unit each pixel; the frame reaches 160 to every side.
                double right = (x - 320) / 2, up = (320 - y) / 2;
                return right * right + up * up > 158.8 * 158.8 ? null : new Vector3((float)(up / GroundModel.UNITS), (float)(right / GroundModel.UNITS), 0);
            });
            output.Png($"{FROM_ABOVE}shadow-{ground.Level:00}", shadow);
        }
        using (var party = With(cheering: true)) cheering = party.Paint(view, ABOVE, ABOVE, part: aboveChanged, rest: resting);
        var both = Together(resting, cheering);
        cheering.Masks.Dispose();
        output.Png($"{FROM_ABOVE}masks-{ground.Level:00}", both);
        output.Png($"{FROM_ABOVE}cheer-{ground.Level:00}", cheering.Colours);
        return (resting, cheering with { Masks = both });
    }

    /// <summary>
    /// Leaves of the cheering picture only what differs from the resting one: who is up, and the seat that he left.
    /// Returns the masks of both: red and green as the crowd sits; blue takes the club's colour once it is up, seats too.
    /// </summary>
    private static unsafe SKBitmap Together(Taken resting, Taken cheering)
    {
        var both = resting.Masks.Copy();
        static double Square(double side) => side * side;
        byte* masks = (byte*)both.GetPixels(), risen = (byte*)cheering.Masks.GetPixels(), seated = (byte*)resting.Colours.GetPixels(), standing = (byte*)cheering.Colours.GetPixels();
        int width = both.Width;
        Parallel.For(0, both.Height, y =>
        {
            for (int x = 0, i = y * width * 4; x < width; x++, i += 4)
            {
                masks[i + 2] = (byte)Math.Min(255, risen[i] + risen[i + 1]);
                int tint = Math.Max(Math.Abs(masks[i] - risen[i]), Math.Abs(masks[i + 1] - risen[i + 1])), tone = 0;
                for (int c = 0; c < 3; c++) tone = Math.Max(tone, Math.Abs(seated[i + c] - standing[i + c]));
                // A seat that stays in sight keeps its own tone, whatever shade falls on it. The ring of boards lies below this picture.
                bool inside = Square(x - ABOVE / 2) + Square(y - ABOVE / 2) < Square(176 * ABOVE / 1000.0);
                if (inside || tint < 4 && (tone < 4 || masks[i + 1] > 0)) *(uint*)(standing + i) = 0;
            }
        });
        return both;
    }

    private static SKBitmap Half(SKBitmap picture) =>
        picture.Resize(new SKImageInfo(picture.Width / 2, picture.Height / 2, SKColorType.Rgba8888, SKAlphaType.Opaque), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.None))
        ?? throw new InvalidOperationException("A mask could not be made smaller.");

    /// <summary>
    /// The whole ground at the size of a stamp. Only what the levels change may speak there: roofs and masts are
    /// higher, the seats are blue, and the land around lies in the dark.
    /// </summary>
    public static void Thumbnail(Output output, GroundModel ground, LandDrawing land)
    {
        const int wide = Worn.THUMBNAIL_WIDE, high = Worn.THUMBNAIL_HIGH;
        const double metre = METRE * (wide / 900.0), middle = 91;
        var view = new ParallelView(wide / 2, middle, metre);
        var mesh = new GroundBuilder(ground, Scale.Side) { Small = true }.Place().Crowd(cheering: false).Mesh.Raised(1.55f);
        using var scene = new Scene(mesh, land).Light(view, Vector3.Zero, 160, 2048, 512);
        using var taken = scene.Paint(view, wide, high);
        var colours = taken.Colours.GetPixelSpan().ToArray();
        var masks = taken.Masks.GetPixelSpan();
        SKColor club = Worn.ThumbnailClub, seats = Brush.Hex("#7FA6DC");
        for (int i = 0; i < wide * high; i++)
        {
            double u = (i % wide - wide / 2) / metre, v = (i / wide - middle) / (metre * DEPTH), around = Math.Clamp((Math.Sqrt(u * u + v * v) - 122) / 26, 0, 1);
            double red = masks[i * 4] / 255.0, green = masks[i * 4 + 1] / 255.0;
            for (int c = 0; c < 3; c++)
            {
                double tone = (c == 0 ? club.Red : c == 1 ? club.Green : club.Blue) / 255.0, seat = (c == 0 ? seats.Red : c == 1 ? seats.Green : seats.Blue) / 255.0;
                colours[i * 4 + c] = (byte)(colours[i * 4 + c] * (1 - red + red * tone) * (1 - green + green * seat) * (1 - .42 * around));
            }
        }
        using var picture = new SKBitmap(new SKImageInfo(wide, high, SKColorType.Rgba8888, SKAlphaType.Opaque));
        System.Runtime.InteropServices.Marshal.Copy(colours, 0, picture.GetPixels(), colours.Length);
        output.Png($"Club/stadium-{ground.Level}", picture);
    }

    /// <summary>Where the sponsors' boards hang in the side view: foot and top of the ring, a point every two degrees.</summary>
    private static string Boards()
    {
        var view = SideOf(1);
        var text = new StringBuilder();
        text.Append(CultureInfo.InvariantCulture, $"{{\n  \"width\": {WIDTH}, \"height\": {HEIGHT}, \"count\": {GroundModel.Strips.Length},\n  \"strips\": [\n");
        var strips = new List<string>();
        for (int i = 0; i < GroundModel.Strips.Length; i++)
        {
            // Strips 9 to 14 are seen from behind.
            if (i is >= 9 and <= 14) continue;
            var (from, to) = GroundModel.Strips[i];
            var points = new List<string>();
            for (double a = from; ; a = Math.Min(to, a + 2))
            {
                Vector3 foot = view.At(Mesh.Polar(GroundModel.BoardFoot.R, a, GroundModel.BoardFoot.H)), top = view.At(Mesh.Polar(GroundModel.BoardTop.R, a, GroundModel.BoardTop.H));
                points.Add(string.Create(CultureInfo.InvariantCulture, $"[{foot.X:0.##}, {foot.Y:0.##}, {top.X:0.##}, {top.Y:0.##}, {1 - (a - from) / (to - from):0.####}]"));
                if (a >= to) break;
            }
            strips.Add($"    {{ \"index\": {i}, \"runs\": [[{string.Join(", ", points)}]] }}");
        }
        return text + string.Join(",\n", strips) + "\n  ]\n}\n";
    }
}
