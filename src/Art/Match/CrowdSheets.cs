using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>What the crowd brings along: umbrellas, cards with a 4 or a 6, pink shirts and wigs.</summary>
public static class CrowdSheets
{
    public static void Paint(Output output)
    {
        output.Png("in_match/Stadium/umbrellas", 128, 512, Umbrellas);
        output.Png("in_match/Stadium/cards", 160, 50, Cards);
        output.Png("in_match/Stadium/pink-crowd", 12 * 32, 32, PinkCrowd);
    }

    /// <summary>Canopies in white, turned step by step while the light stays; beside each the second panels of a golf umbrella.</summary>
    private static void Umbrellas(SKCanvas canvas)
    {
        const double radius = 28;
        for (int row = 0; row < 8; row++)
            for (int column = 0; column < 2; column++)
            {
                double x = column * 64 + 32, y = row * 64 + 32, turn = row * 45 / 8.0;
                if (column == 0) Brush.Soft(canvas, 1.6f, soft => soft.DrawCircle((float)x + 1.6f, (float)y + 2f, 27, new SKPaint { Color = new SKColor(8, 24, 18, 100), IsAntialias = true }));
                for (int i = 0; i < 8; i++)
                {
                    if (column == 1 && i % 2 == 0) continue;
                    double a = (turn + i * 45) * Math.PI / 180, b = a + Math.PI / 4, middle = (a + b) / 2;
                    // A panel towards the upper left is bright, its opposite lies in its own shade.
                    double light = Math.Cos(middle - 225 * Math.PI / 180);
                    var tone = Brush.Mix(Brush.Hex("#C9CED2"), SKColors.White, .5 + .5 * light);
                    using var panel = new SKPathBuilder();
                    panel.MoveTo((float)x, (float)y);
                    panel.LineTo((float)(x + radius * Math.Cos(a)), (float)(y + radius * Math.Sin(a)));
                    // The hem hangs in between the ribs.
                    panel.QuadTo((float)(x + radius * .86 * Math.Cos(middle)), (float)(y + radius * .86 * Math.Sin(middle)), (float)(x + radius * Math.Cos(b)), (float)(y + radius * Math.Sin(b)));
                    panel.Close();
                    using var path = panel.Detach();
                    canvas.Fill(path, tone);
                    canvas.Line(Brush.Dark(tone, .14), 1, (x, y), (x + radius * Math.Cos(a), y + radius * Math.Sin(a)));
                }
                if (column == 0) { canvas.Disc(Brush.Hex("#A9B0B6"), x, y, 2.8); canvas.Disc(SKColors.White, x - .6, y - .6, 1.7); }
            }
    }

    private static void Cards(SKCanvas canvas)
    {
        Brush.Soft(canvas, 1.8f, soft => soft.DrawRoundRect(SKRect.Create(5.5f, 6.5f, 32, 41), 4, 4, new SKPaint { Color = new SKColor(6, 20, 14, 130), IsAntialias = true }));
        using (var white = new SKPaint { Color = SKColors.White, IsAntialias = true }) canvas.DrawRoundRect(SKRect.Create(43, 3, 34, 44), 4, 4, white);
        Words.Write(canvas, "4", 100, 25, 27, SKColors.White);
        Words.Write(canvas, "6", 140, 25, 27, SKColors.White);
    }

    private static void PinkCrowd(SKCanvas canvas)
    {
        SKColor[] pinks = [Brush.Hex("#E8649E"), Brush.Hex("#F48CBB"), Brush.Hex("#D9468A"), Brush.Hex("#FBB3D1"), Brush.Hex("#C73A7E"), Brush.Hex("#F070A8")];
        for (int i = 0; i < 12; i++)
        {
            // He faces the lower edge; the game turns him towards the pitch and lays him over one who sits there.
            var mesh = new Mesh();
            var person = new Person(pinks[i % 6], Palette.Skins[i % 5], Palette.Hair[(i * 3 + 1) % 6], false, i < 6 ? Hat.Wig : Hat.None, pinks[(i + 2) % 6]);
            person.Build(mesh, GroundBuilder.InStand(Scale.Above.OfPerson(Frame.Facing(default, 270)), Pose.Sits), Pose.Sits, 1);
            // 32 pixels show 1.3 x 3.2 units to every side.
            using var fan = Stamp.Above(mesh, 32, 32, 32 / (2 * 1.3 * 3.2) * GroundModel.UNITS);
            canvas.DrawBitmap(fan.Colours, i * 32, 0, SKSamplingOptions.Default);
        }
    }
}
