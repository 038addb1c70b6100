/*
 * Paints one sheet with three vans and the layers of a queuing fan, and tells in Cells where each
 * lies. Vans fill the top row, their club-coloured parts the row below, and the fan's pieces a
 * narrow column at the right. Paint and Cells work out these places separately from the same
 * constants and the order of Vans and pieces, so a change of layout has to be made in both. Van
 * and Body build meshes, which Stamp.Above turns into bitmaps for the sheet.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>Three ice-cream vans from above, nose to the right and hatch below, and the parts of a fan who queues before them.</summary>
public static class IceCreamSheet
{
    /// <summary>Pixels a ground unit; the sides of a van's and a fan's square in ground units.</summary>
    public const int PIXELS = 8, VAN = 24, FAN = 8, WIDE = VAN * PIXELS * 3 + FAN * PIXELS, HIGH = VAN * PIXELS * 2;

    /// <summary>
    /// The position in this list is the column on the sheet. Three columns are written into WIDE
    /// and into the start of the fan's pieces, so a fourth van needs those changed too.
    /// </summary>
    public static readonly (string Name, SKColor Body, SKColor Roof, SKColor Scoop)[] Vans =
    [
        ("mint", Brush.Hex("#9FE3D2"), Palette.White, Brush.Hex("#F58AA8")),
        ("rose", Brush.Hex("#F7A9C0"), Brush.Hex("#FFF4DC"), Brush.Hex("#8A5A3A")),
        ("sky", Brush.Hex("#8CC8F0"), Brush.Hex("#FFF6D8"), Brush.Hex("#F6C445")),
    ];

    /// <summary>
    /// The position is the row in the right-hand column. Six cells of 64 pixels fill the height of
    /// 384 exactly, so a seventh would fall off the sheet.
    /// </summary>
    private static readonly string[] pieces = ["shadow", "shirt", "wafer", "scoop", "head", "hair"];

    /// <summary>
    /// Each cell is x, y, width and height in pixels: rose is 192, 0, 192, 192, its tint 192, 192,
    /// 192, 192, and scoop 576, 192, 64, 64. The dictionary is built anew at each reading.
    /// </summary>
    public static Dictionary<string, int[]> Cells
    {
        get
        {
            const int van = VAN * PIXELS, fan = FAN * PIXELS;
            var cells = new Dictionary<string, int[]>();
            for (int i = 0; i < Vans.Length; i++)
            {
                cells[Vans[i].Name] = [i * van, 0, van, van];
                cells[Vans[i].Name + "-tint"] = [i * van, van, van, van];
            }
            for (int i = 0; i < pieces.Length; i++) cells[pieces[i]] = [3 * van, i * fan, fan, fan];
            return cells;
        }
    }

    public static void Paint(Output output)
    {
        const int van = VAN * PIXELS;
        output.Png("in_match/Stadium/ice-cream", WIDE, HIGH, canvas =>
        {
            for (int i = 0; i < Vans.Length; i++)
            {
                var mesh = Van(Vans[i].Body, Vans[i].Roof, Vans[i].Scoop);
                canvas.Save();
                // Save and Restore around this keep the shift from adding up from van to van.
                canvas.Translate(i * van, 0);
                // Goes down before the van, which covers most of it. Its centre lies 5 pixels
                // right of and 7 below the middle of the cell, so the shadow falls to the lower
                // right.
                using (var dark = new SKPaint { Color = new SKColor(14, 34, 26, 110), IsAntialias = true })
                    Brush.Soft(canvas, 5, shadow => shadow.DrawRoundRect(SKRect.Create(van / 2f - 71, van / 2f - 31, 152, 76), 12, 12, dark));
                using (var whole = Stamp.Above(mesh, van, van, PIXELS * GroundModel.UNITS)) canvas.DrawBitmap(whole.Colours, 0, 0, SKSamplingOptions.Default);
                // Same mesh, size and scale as above, narrowed to Part.Club, so the tint fits the
                // van pixel for pixel when laid over it.
                using (var tint = Stamp.Above(mesh, van, van, PIXELS * GroundModel.UNITS, Part.Club)) canvas.DrawBitmap(tint.Colours, 0, van, SKSamplingOptions.Default);
                canvas.Restore();
            }
            // From here the shifts are meant to add up: each piece is drawn at the origin, then
            // the canvas moves down one cell.
            canvas.Translate(3 * van, 0);
            foreach (var piece in pieces)
            {
                Fan(canvas, piece);
                canvas.Translate(0, FAN * PIXELS);
            }
        });
    }

    /// <summary>Stands on the origin with its nose along v; eight metres long, as everything large on the field.</summary>
    public static Mesh Van(SKColor body, SKColor roof, SKColor scoop)
    {
        var mesh = new Mesh();
        var at = Frame.Facing(Vector3.Zero, 0);
        // Half the length, half the width, and the length of the cab, which therefore starts at v
        // 1.9.
        const double half = 3.95, wide = 1.85, cab = 2.05;
        mesh.Prism(at, .4, 2.7, roof, body, Part.Plain, (-wide, -half), (wide, -half), (wide, half - cab), (-wide, half - cab));
        mesh.Prism(at, .4, 1.7, body, body, Part.Plain, (-wide * .96, half - cab), (wide * .96, half - cab), (wide * .96, half - .3), (wide * .7, half), (-wide * .7, half), (-wide * .96, half - .3));
        mesh.Prism(at, 1.7, 2.35, roof, Palette.DarkGlass, Part.Plain, (-wide * .9, half - cab), (wide * .9, half - cab), (wide * .8, half - .95), (-wide * .8, half - .95));
        // The windscreen slopes from the cab's roof at 2.35 down to 1.72, a hair above the bonnet
        // at 1.7.
        mesh.Face(Palette.DarkGlass, at.At(-wide * .8, half - .95, 2.35), at.At(wide * .8, half - .95, 2.35), at.At(wide * .86, half - .35, 1.72), at.At(-wide * .86, half - .35, 1.72));
        foreach (int side in (int[])[-1, 1]) mesh.Ball(at, side * wide * .72, half - .1, 1.2, .22, .16, .2, Palette.Lamp);
        // Two bands over the roof in the club's colour, an edge, a hatch with its awning.
        foreach (double y in (double[])[-half + .25, half - cab - .75]) mesh.Flat(Palette.Tinted, Part.Club, at, -wide, wide, y, y + .5, 2.73);
        // Start and end of the hatch, as shares of the 5.85 behind the cab: about -2.2 to .26. The
        // awning reaches .2 further at both ends and is cut into six stripes, the even ones in the
        // club's part.
        double from = -half + (2 * half - cab) * .3, to = -half + (2 * half - cab) * .72;
        for (int i = 0; i < 6; i++)
        {
            double y0 = from - .2 + (to - from + .4) * i / 6, y1 = from - .2 + (to - from + .4) * (i + 1) / 6;
            var (colour, part) = i % 2 == 0 ? (Palette.Tinted, Part.Club) : (Palette.White, Part.Plain);
            mesh.Face(colour, part, at.At(wide - .1, y0, 2.8), at.At(wide - .1, y1, 2.8), at.At(wide + .95, y1, 2.35), at.At(wide + .95, y0, 2.35));
        }
        // A giant cone lies on the roof.
        double middle = (from + to) / 2;
        // The cone narrows from .72 to .05 towards the rear, and the balls shrink towards the
        // nose.
        mesh.Rod(Brush.Hex("#DFA35A"), at.At(-.25, middle + .2, 3.3), at.At(-.25, middle - 2.2, 3.1), .72, .05, 14);
        mesh.Ball(at, -.25, middle + .55, 3.4, .86, .8, .7, scoop, detail: 2);
        mesh.Ball(at, -.25, middle + 1.15, 3.5, .6, .55, .5, Palette.White, detail: 2);
        mesh.Ball(at, -.25, middle + 1.65, 3.6, .22, .22, .22, Brush.Hex("#D8343F"), detail: 1);
        return mesh;
    }

    /// <summary>Layers of a fan who looks to the right with his cone before him, white where the game tints them.</summary>
    private static void Fan(SKCanvas canvas, string piece)
    {
        const float x = FAN * PIXELS / 2f, y = x;
        SKColor white = SKColors.White, dim = Brush.Hex("#D9D9D9");
        switch (piece)
        {
            case "shadow": Brush.Soft(canvas, 2.5f, soft => soft.DrawOval(x, y, 13, 23, new SKPaint { Color = new SKColor(10, 26, 20, 105), IsAntialias = true })); break;
            // The wafer's wide end is at x + 13, where the scoop's disc, centred on x + 15, covers
            // it once the layers are stacked.
            case "wafer": canvas.Fill(white, (x + 13, y + 5), (x + 26, y + 9.5), (x + 13, y + 14)); break;
            case "scoop": canvas.Disc(dim, x + 15, y + 9.5, 6.4); canvas.Disc(white, x + 14, y + 8.4, 5); break;
            default:
                // Shirt, head and hair arrive here, and so would a misspelt name: it matches no
                // colour in Body, which leaves the cell blank instead of failing.
                using (var layer = Stamp.Above(Body(piece), FAN * PIXELS, FAN * PIXELS, PIXELS * GroundModel.UNITS)) canvas.DrawBitmap(layer.Colours, 0, 0, SKSamplingOptions.Default);
                break;
        }
    }

    /// <summary>What of a person is shirt, head and hands, or hair.</summary>
    private static Mesh Body(string piece)
    {
        // Paints the wanted part white and the rest black, so that the filter for white at the end
        // keeps that part alone.
        SKColor Shown(string name) => name == piece ? SKColors.White : SKColors.Black;
        var mesh = new Mesh();
        var at = GroundBuilder.InStand(Scale.Above.OfPerson(Frame.Facing(default, 0)).Moved(0, .3, 0, .76), Pose.Sits);
        new Person(Shown("shirt"), Shown("head"), Shown("hair"), Club: false).Build(mesh, at, Pose.Sits, 1);
        return mesh.Only(SKColors.White);
    }
}
