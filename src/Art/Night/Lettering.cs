using SkiaSharp;

namespace Kestova.Art;

/// <summary>The game's name in two words, in letters of our own: heavy strokes, leaning forward.</summary>
public static class Lettering
{
    private const int SIDE = 1024;

    // Strokes on a grid 0..1 wide and 0..1 high, y down; "o" closes a line.
    private static readonly Dictionary<char, string[]> letters = new()
    {
        ['K'] = ["0,0 0,1", ".95,0 .12,.52 .95,1"],
        ['E'] = ["1,0 0,0 0,1 1,1", "0,.5 .8,.5"],
        ['S'] = [".9,.12 .78,0 .12,0 0,.12 0,.4 .12,.5 .78,.5 .9,.6 .9,.88 .78,1 .12,1 0,.88"],
        ['T'] = ["0,0 1,0", ".5,0 .5,1"],
        ['O'] = [".14,0 .82,0 .96,.14 .96,.86 .82,1 .14,1 0,.86 0,.14 o"],
        ['V'] = ["0,0 .5,1 1,0"],
        ['A'] = ["0,1 .36,0 .66,0 1,1", ".2,.66 .8,.66"],
        ['C'] = [".9,.16 .76,0 .14,0 0,.14 0,.86 .14,1 .76,1 .9,.84"],
        ['R'] = ["0,1 0,0 .76,0 .9,.13 .9,.42 .76,.55 0,.55", ".45,.55 .92,1"],
        ['I'] = ["0,0 0,1"],
    };

    public static void Paint(Output output) => output.Png("StartMenu/title-source", SIDE, SIDE, canvas =>
    {
        // Boxes are counted from the lower edge, in 1024ths.
        Word(canvas, "KESTOVA", Box(52, 282, 556, 405), Brush.Hex("#FFFFFF"), Brush.Hex("#C9D6E6"));
        Word(canvas, "CRICKET", Box(52, 159, 556, 264), Brush.Hex("#FFD84A"), Brush.Hex("#F09A12"));
    });

    private static SKRect Box(float left, float bottom, float right, float top) =>
        new(left, SIDE - top, right, SIDE - bottom);

    private static void Word(SKCanvas canvas, string word, SKRect box, SKColor top, SKColor foot)
    {
        const float gap = .62f, lean = .12f;
        float edge = box.Height * .055f, stroke = box.Height * .185f;
        // The strokes' middle lines stand this far inside the box.
        float inset = edge + stroke / 2, high = box.Height - inset * 2, shift = high * lean;
        float widths = word.Sum(Wide) + gap * (word.Length - 1);
        float unit = (box.Width - inset * 2 - shift) / widths;
        using var lines = new SKPathBuilder();
        float x = box.Left + inset;
        foreach (char letter in word)
        {
            float wide = Wide(letter) * unit;
            foreach (var stroked in letters[letter])
            {
                bool first = true;
                foreach (var point in stroked.Split(' '))
                {
                    if (point == "o") { lines.Close(); continue; }
                    var at = point.Split(',');
                    float px = float.Parse(at[0]), py = float.Parse(at[1]);
                    var p = new SKPoint(x + px * wide + (1 - py) * shift, box.Top + inset + py * high);
                    if (first) lines.MoveTo(p); else lines.LineTo(p);
                    first = false;
                }
            }
            x += wide + gap * unit;
        }
        using var path = lines.Detach();
        using var rim = new SKPaint
        {
            Style = SKPaintStyle.Stroke, StrokeWidth = stroke + edge * 2, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round,
            Color = Brush.Hex("#0C1B2E"), IsAntialias = true,
        };
        canvas.DrawPath(path, rim);
        using var face = new SKPaint
        {
            Style = SKPaintStyle.Stroke, StrokeWidth = stroke, StrokeJoin = SKStrokeJoin.Miter, StrokeMiter = 2, StrokeCap = SKStrokeCap.Square, IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new(0, box.Top), new(0, box.Bottom), [top, top, foot, foot], [0, .48f, .5f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(path, face);
    }

    private static float Wide(char letter) => letter switch { 'I' => .02f, 'E' => .8f, 'T' or 'V' or 'A' => 1.05f, _ => .95f };
}
