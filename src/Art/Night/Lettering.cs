/*
 * Paints the source picture of the menu title: two words built from hand-drawn outlines, each
 * fitted into its own box on a square canvas. Paint gives Word a box, four face colours and a side
 * colour. Word first works out how high and how narrow the letters must be, then gathers one path
 * for the whole word. It draws that path again and again, shifted down by small steps, as dark
 * rim, coloured side and front. The order counts, since each layer covers part of the one before.
 */
using System.Globalization;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>The game's name in two words, in block letters that lean forward.</summary>
public static class Lettering
{
    private const int SIDE = 1024;

    // Outlines 100 high, y down, upright strokes 28 wide; a second one is cut out. Letters become narrower between their strokes only.
    private const float STROKE = 28;
    private static readonly Dictionary<char, (float Wide, string[] Outlines)> letters = new()
    {
        ['K'] = (78, ["0,0 28,0 28,33 44,0 76,0 51,48 78,100 46,100 28,62 28,100 0,100"]),
        ['E'] = (66, ["0,0 66,0 66,23 28,23 28,38 60,38 60,61 28,61 28,77 66,77 66,100 0,100"]),
        ['S'] = (74, ["15,0 59,0 74,15 74,32 46,32 46,27 42,23 32,23 28,27 28,33 33,38 59,38 74,53 74,85 59,100 15,100 0,85 0,67 28,67 28,73 32,77 42,77 46,73 46,66 41,61 15,61 0,46 0,15"]),
        ['T'] = (74, ["0,0 74,0 74,24 51,24 51,100 23,100 23,24 0,24"]),
        ['O'] = (76, ["15,0 61,0 76,15 76,85 61,100 15,100 0,85 0,15", "32,23 44,23 48,27 48,73 44,77 32,77 28,73 28,27"]),
        ['V'] = (82, ["0,0 29,0 41,62 53,0 82,0 57,100 25,100"]),
        ['A'] = (82, ["25,0 57,0 82,100 53,100 50,83 32,83 29,100 0,100", "41,30 46.5,62 35.5,62"]),
        ['C'] = (74, ["15,0 59,0 74,15 74,37 46,37 46,27 42,23 32,23 28,27 28,73 32,77 42,77 46,73 46,63 74,63 74,85 59,100 15,100 0,85 0,15"]),
        ['R'] = (76, ["0,0 60,0 75,15 75,47 62,60 77,100 47,100 34,64 28,64 28,100 0,100", "28,23 43,23 47,27 47,37 43,41 28,41"]),
        ['I'] = (28, ["0,0 28,0 28,100 0,100"]),
    };

    public static void Paint(Output output) => output.Png("StartMenu/title-source", SIDE, SIDE, canvas =>
    {
        // Boxes are counted from the lower edge, in 1024ths.
        Word(canvas, "KESTOVA", Box(52, 282, 556, 405), ["#FFFFFF", "#EAF1FA", "#BCCBE0", "#DDE7F3"], "#7388A8");
        Word(canvas, "CRICKET", Box(52, 159, 556, 264), ["#FFEE8A", "#FFD23C", "#F59A12", "#FFBE38"], "#B2560C");
    });

    /// <summary>
    /// Turns heights counted from the lower edge into canvas heights, where y runs down: 282 and
    /// 405 become a bottom of 742 and a top of 619.
    /// </summary>
    private static SKRect Box(float left, float bottom, float right, float top) => new(left, SIDE - top, right, SIDE - bottom);

    private static void Word(SKCanvas canvas, string word, SKRect box, string[] face, string depth)
    {
        // In shares of a letter's height.
        const float LEAN = .13f, GAP = .075f, THICK = .235f, RIM = .05f, DEEP = .055f;
        // Letter, depth and the rims above and below must fill the box together: a box 123 high
        // gives 123 / 1.155, so letters about 106 high.
        float high = box.Height / (1 + 2 * RIM + DEEP), rim = high * RIM, deep = high * DEEP;
        // The lean sticks out once for the whole word, while gaps count between letters: seven
        // letters give up .13 + 6 * .075 = .58 of their height.
        float room = box.Width - 2 * rim - high * (LEAN + GAP * (word.Length - 1)), narrow = word.Count(letter => letter == 'I') * high * THICK;
        // KESTOVA has about 432 left for 532 drawn, a share of .81, so its E shrinks from 66 to
        // about 53.5.
        float share = (room - narrow) / word.Where(letter => letter != 'I').Sum(letter => letters[letter].Wide);
        // With even-odd filling the second outline of A, O or R becomes a hole, whichever way its
        // points run.
        using var lines = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        float x = box.Left + rim, top = box.Top + rim;
        foreach (char letter in word)
        {
            var (drawn, outlines) = letters[letter];
            float wide = letter == 'I' ? high * THICK : drawn * share;
            foreach (string outline in outlines)
            {
                var points = outline.Split(' ').Select(point => point.Split(',').Select(number => float.Parse(number, CultureInfo.InvariantCulture)).ToArray());
                // The lean moves the top right by .13 of the height and leaves the foot in place.
                // In that E, with strokes 25 wide, x = 60 lies 6 from the right edge and lands at
                // 53.5 - 6 * 25 / 28 = 48.2.
                lines.AddPoly([.. points.Select(p => new SKPoint(x + Across(p[0], drawn, wide, high * THICK) + (1 - p[1] / 100) * LEAN * high, top + p[1] / 100 * high))], true);
            }
            x += wide + GAP * high;
        }
        using var path = lines.Detach();
        using var edge = new SKPaint { Style = SKPaintStyle.StrokeAndFill, StrokeWidth = rim * 2, StrokeJoin = SKStrokeJoin.Round, Color = Brush.Hex("#0B1A2E"), IsAntialias = true };
        for (float down = 0; down <= deep; down += 1) Draw(down, edge);
        using var side = new SKPaint { Color = Brush.Hex(depth), IsAntialias = true };
        for (float down = deep; down > 0; down -= 1) Draw(down, side);
        // Two colours share the place .5, so the face changes sharply at half height. The four
        // places need exactly four face colours.
        using var front = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new(0, top), new(0, top + high), [.. face.Select(Brush.Hex)], [0, .5f, .5f, 1], SKShaderTileMode.Clamp),
        };
        Draw(0, front);

        void Draw(float down, SKPaint paint)
        {
            canvas.Save();
            canvas.Translate(0, down);
            canvas.DrawPath(path, paint);
            canvas.Restore();
        }
    }

    /// <summary>Where a point of a letter lies when the letter is made narrower and its upright strokes get their own width.</summary>
    private static float Across(float x, float drawn, float wide, float stroke) =>
        x <= STROKE ? x * stroke / STROKE : x >= drawn - STROKE ? wide - (drawn - x) * stroke / STROKE
        : stroke + (x - STROKE) / (drawn - 2 * STROKE) * (wide - 2 * stroke);
}
