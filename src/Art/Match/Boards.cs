/*
 * Paints each board as a picture of its own. Paint goes through the firms and hands the output a
 * callback for each picture, which calls Board for the usual look, Target for the bonus look or
 * Day for words without a firm. All three begin with Plate, which fills the ground, and then set
 * words and signs on it. Board works at any size it is given, while Target and Day are fixed to
 * WIDE and HIGH.
 */
using SkiaSharp;

namespace Kestova.Art;

/// <summary>The sponsors' boards around the field: sign and name on the firm's colour, twice on each strip.</summary>
public static class Boards
{
    /// <param name="Key">the file's name, as the logo's</param>
    /// <param name="Name">the firm's name to the letter</param>
    public sealed record Firm(string Key, string Name, SKColor Ground, SKColor Ink);

    /// <summary>
    /// Must stand above Firms: static fields are set in the order of the text, and Firms reads
    /// Pink. Below it, that firm's ground would still be the empty colour.
    /// </summary>
    public static readonly SKColor Pink = Brush.Hex("#E8649E"), League = Brush.Hex("#26285C");

    /// <summary>
    /// Key names the output files and also the drawing under sponsors/, so a changed key must
    /// change in both places. Paint also tests for one key by its text.
    /// </summary>
    public static readonly Firm[] Firms =
    [
        new("bakery_house", "Bakery House", Brush.Hex("#8E4E2B"), Brush.Hex("#FFE9C4")),
        new("big_burger", "Big Burger", Brush.Hex("#D63A2E"), Brush.Hex("#FFDC55")),
        new("bills_ice", "Bill's Ice", Brush.Hex("#8FE0D2"), Brush.Hex("#B8285C")),
        new("coffee_corner", "Coffee Corner", Brush.Hex("#4C3024"), Brush.Hex("#F3DCB8")),
        new("cyclist_shop", "Cyclist Shop", Brush.Hex("#1C7CC0"), Brush.Hex("#FFFFFF")),
        new("early_bird_chicken", "Early Bird Chicken", Brush.Hex("#F7B52C"), Brush.Hex("#762A10")),
        new("farm_fresh", "Farm Fresh", Brush.Hex("#38913F"), Brush.Hex("#FFF6D8")),
        new("japanese_ramen", "Japanese Ramen", Brush.Hex("#F4EAD6"), Brush.Hex("#27324F")),
        new("mars_adventures", "Mars Adventures", Brush.Hex("#2C2452"), Brush.Hex("#FF9A66")),
        new("queens_cafe", "Queens Cafe", Brush.Hex("#7B3F90"), Brush.Hex("#FFE27E")),
        new("techtree_consultant", "Techtree Consultant", Brush.Hex("#0C8478"), Brush.Hex("#E9FFF6")),
        new("whiskey", "Old Barrel Whiskey", Brush.Hex("#2C2823"), Brush.Hex("#EDB962")),
        new("crave_sweets", "Crave Sweets", Brush.Hex("#CF3C8E"), Brush.Hex("#FFF3FA")),
        new("xpress_pizza", "XPress Pizza", Brush.Hex("#FBF3E1"), Brush.Hex("#C52F28")),
        new("noodle_box", "Noodle Box", Brush.Hex("#F0682A"), Brush.Hex("#FFFFFF")),
        new("second_innings", "Dazovi Riziver", Pink, Brush.Hex("#FFFFFF")),
    ];

    private const string FOLDER = "in_match/Stadium/Boards/";
    private const int WIDE = 1104, HIGH = 60, BRIGHT_WIDE = 1024, BRIGHT_HIGH = 80;

    public static void Paint(Output output)
    {
        var drawings = new Drawings(Assets.Folder);
        foreach (var firm in Firms)
        {
            // Two colourings, the second with ground and ink changed over, in two sizes: four
            // pictures for each firm.
            foreach (var (ending, ground, ink) in ((string, SKColor, SKColor)[])[("", firm.Ground, firm.Ink), ("-swap", firm.Ink, firm.Ground)])
            {
                output.Png(FOLDER + firm.Key + ending, WIDE, HIGH, canvas => Board(canvas, drawings, firm, WIDE, HIGH, ground, ink));
                SKColor lit = Brush.Light(ground, .1);
                output.Png(FOLDER + "bright/" + firm.Key + ending, BRIGHT_WIDE, BRIGHT_HIGH, canvas => Board(canvas, drawings, firm, BRIGHT_WIDE, BRIGHT_HIGH, lit, ink));
            }
            // This firm's ground is Pink already; it gets neither the target nor the pink form.
            if (firm.Key == "second_innings") continue;
            output.Png(FOLDER + firm.Key + "-target", WIDE, HIGH, canvas => Target(canvas, drawings, firm));
            output.Png(FOLDER + firm.Key + "-pink", WIDE, HIGH, canvas => Board(canvas, drawings, firm, WIDE, HIGH, Pink, SKColors.White, heart: true));
        }
        output.Png(FOLDER + "blank", WIDE, HIGH, canvas =>
        {
            canvas.Clear(Brush.Hex("#F6F6F2"));
            canvas.Fill(Brush.Hex("#D5D9D8"), (0, HIGH - 9), (WIDE, HIGH - 9), (WIDE, HIGH - 5), (0, HIGH - 5));
        });
        output.Png(FOLDER + "pink-day", WIDE, HIGH, canvas => Day(canvas, "PINK DAY", Pink, SKColors.White, (x, y) => Heart(canvas, x, y, 17, SKColors.White)));
        output.Png(FOLDER + "champions-league", WIDE, HIGH, canvas =>
            Day(canvas, "CHAMPIONS LEAGUE", League, Brush.Hex("#FFD35A"), (x, y) => drawings.Draw(canvas, "Calendar/Trophies/champions-cup", SKRect.Create(x - 24, y - 26, 48, 52))));
    }

    private static void Board(SKCanvas canvas, Drawings drawings, Firm firm, int wide, int high, SKColor ground, SKColor ink, bool heart = false)
    {
        Plate(canvas, wide, high, ground);
        float logo = high * .8f, gap = high * .22f;
        using var name = Words.Outline(firm.Name.ToUpperInvariant());
        // The letters are .6 of the board high unless the name would be too wide for its half. At
        // 1104 x 60 the sign takes 48 and four gaps 52.8 of 552, so 451.2 remain; a name wider
        // than 12.5 times its letter height shrinks.
        float capital = Math.Min(high * .6f, (wide / 2f - logo - gap * 4) / name.TightBounds.Width), all = logo + gap + name.TightBounds.Width * capital;
        for (int i = 0; i < 2; i++)
        {
            float left = wide * (i + .5f) / 2 - all / 2;
            // The sign stands on a pale disc, so that it reads on every colour.
            canvas.Disc(Brush.Hex("#FFFDF6"), left + logo / 2, high / 2.0, logo * .54);
            if (heart) Heart(canvas, left + logo / 2, high / 2f, logo * .34f, Pink);
            else drawings.Draw(canvas, "sponsors/" + firm.Key, SKRect.Create(left + logo * .12f, high / 2f - logo * .38f, logo * .76f, logo * .76f));
            Words.Write(canvas, firm.Name.ToUpperInvariant(), left + logo + gap + name.TightBounds.Width * capital / 2, high / 2f, capital, ink);
        }
    }

    private static void Plate(SKCanvas canvas, int wide, int high, SKColor ground)
    {
        // The ground's own colour lies at 40 percent of the height, lighter above and darker
        // below.
        using var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, high), [Brush.Light(ground, .1), ground, Brush.Dark(ground, .1)], [0, .4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, wide, high, paint);
        // Joints between the panels.
        for (int i = 1; i < 8; i++) canvas.Line(Brush.Dark(ground, .16), 1.4, (wide * i / 8.0, 0), (wide * i / 8.0, high));
    }

    /// <summary>A four that hits this board earns a bonus: rings to aim at on both sides of the name.</summary>
    private static void Target(SKCanvas canvas, Drawings drawings, Firm firm)
    {
        Plate(canvas, WIDE, HIGH, Brush.Hex("#FFF9EC"));
        // The line is centred on its rectangle: 2 in and 9 thick, so 6.5 pixels show inside the
        // picture.
        using (var edge = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = 9, Color = firm.Ground, IsAntialias = true }) canvas.DrawRect(2, 2, WIDE - 4, HIGH - 4, edge);
        // Discs of radius 26, 19, 12 and 5 lie on each other, largest first, so that each leaves a
        // ring of the one below.
        foreach (float x in (float[])[70, 250, WIDE - 250, WIDE - 70])
            for (int i = 0; i < 4; i++) canvas.Disc(i % 2 == 0 ? Brush.Hex("#D8352F") : SKColors.White, x, HIGH / 2.0, 26 - i * 7);
        // A bright ground would not read on the pale plate, so above .6 the ink is taken: Bill's
        // Ice has .78. The shift of 24 makes room for the sign on the left, whose place needs the
        // width Write returns.
        float wide = Words.Write(canvas, firm.Name.ToUpperInvariant(), WIDE / 2f + 24, HIGH / 2f, 32, Brush.Dark(firm.Ground.Luma() > .6 ? firm.Ink : firm.Ground, .1), 460);
        drawings.Draw(canvas, "sponsors/" + firm.Key, SKRect.Create(WIDE / 2f + 24 - wide / 2 - 56, 7, 46, 46));
    }

    private static void Day(SKCanvas canvas, string words, SKColor ground, SKColor ink, Action<float, float> sign)
    {
        Plate(canvas, WIDE, HIGH, ground);
        for (int i = 0; i < 2; i++)
        {
            // The words come first, as their width decides where the signs go, each centred 40
            // beyond an end.
            float x = WIDE * (i + .5f) / 2, wide = Words.Write(canvas, words, x, HIGH / 2f, 34, ink, 380);
            sign(x - wide / 2 - 40, HIGH / 2f);
            sign(x + wide / 2 + 40, HIGH / 2f);
        }
    }

    public static void Heart(SKCanvas canvas, float x, float y, float r, SKColor colour)
    {
        using var path = new SKPathBuilder();
        // Two mirrored curves: up the left side from the lower tip to the notch, then down the
        // right side back to the tip.
        path.MoveTo(x, y + r);
        path.CubicTo(x - r * 1.9f, y - r * .1f, x - r * .9f, y - r * 1.35f, x, y - r * .45f);
        path.CubicTo(x + r * .9f, y - r * 1.35f, x + r * 1.9f, y - r * .1f, x, y + r);
        path.Close();
        using var heart = path.Detach();
        canvas.Fill(heart, colour);
    }

    /// <summary>
    /// From 0 for black to 1 for white, as the weights add up to 1; alpha does not count.
    /// </summary>
    private static double Luma(this SKColor colour) => (.299 * colour.Red + .587 * colour.Green + .114 * colour.Blue) / 255;
}
