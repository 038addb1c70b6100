/*
 * Supplies the building blocks of the title page: nodes placed by an edge, labels, pills, the
 * underlined link, the title's two words and the shades behind the texts. Word cuts its letters
 * from the title's texture and lays a shadow under them that BlurredShadow renders once, with
 * Smeared as its blur; these shadows go into owned and are disposed with the page. Shade adds a
 * StartMenuShade, whose Paint asks AlphaAt for the opacity of each row of pixels.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using SkiaSharp;

namespace Kestova.Screens;

public sealed partial class StartMenuPresentation
{
    private static Node Rect(string name, Node parent) => new(name, parent);

    private static Node AnchorBottom(Node r, float y, float height, float left = 0, float right = 0) => r.FootBand(y, height, left, right);

    private static Node TopStretch(Node r, float y, float height, float left, float right) => r.Band(y, height, left, right);

    private static Node LeftBlock(Node r, float x, float width, float height)
    {
        // Anchor and pivot share the middle of the left edge, so x is the gap from the parent's
        // left side, and callers can later move the block by setting X alone.
        r.Anchor = r.Pivot = new(0, .5f);
        r.Size = new(width, height);
        r.Position = new(x, 0);
        return r;
    }

    private static Label Label(string name, Node parent, string value, int size, Color colour, Align align = Align.MiddleCentre) =>
        Rect(name, parent).Fill().Write(value, size, colour, align);

    private static Pill MakePill(string name, Node parent, int size, float padding)
    {
        // Zero wide until Pill.Set measures a word; the height is the text size plus 8.
        var rect = LeftBlock(Rect(name, parent), 0, 0, size + 8);
        rect.Add(new RoundedBox { Radius = 2, Color = pillFill });
        return new(rect, Label("Label", rect, "", size, warm), padding);
    }

    /// <summary>An underlined word that is tapped anywhere in its row.</summary>
    private static Node Secondary(string words, Node parent, Action action)
    {
        var rect = Rect(words, parent);
        // Clear, but there to take taps across the whole row, not just on the letters.
        rect.Add(new Image { Color = Color.White.WithAlpha(0) });
        var label = Label("Label", rect, words, 14, VornColor.TEXT_MUTED);
        new Node("Underline", rect) { Size = new(label.TextWidth, 1), Position = new(0, -9) }.Add(new Image { Color = VornColor.TEXT_MUTED, TakesTaps = false });
        rect.Add(new SButton { Target = label }).OnClick(action);
        return rect;
    }

    // ---- the title's words -------------------------------------------------------------------------------

    /// <summary>One word cut out of the title's picture, whose window counts in 1024ths from the lower left corner.</summary>
    private void Word(string name, float x, float width, Rect window)
    {
        const float reach = 9, drop = 2;
        if (Resources.Texture("StartMenu/title-source") is not { } source) return;
        window = new(window.x / 1024, window.y / 1024, window.width / 1024, window.height / 1024);
        var word = Rect(name, title).PlaceFromCorner(x, 0, width, TitleHeight);
        var shadow = BlurredShadow(source, window, width, TitleHeight, reach);
        owned.Add(shadow);
        var behind = Rect(name + " shadow", title).PlaceFromCorner(x - reach, drop - reach, width + 2 * reach, TitleHeight + 2 * reach);
        behind.Add(new TextureView { Texture = shadow, Color = Color.Black.WithAlpha(.7f), TakesTaps = false });
        // Puts both shadows beneath both words. A shadow reaches 9 to each side but the words
        // stand 8 apart, so the second word's shadow would otherwise darken the end of the first
        // word.
        behind.MoveFirst();
        word.Add(new TextureView { Texture = source, Window = window, TakesTaps = false });
    }

    /// <summary>
    /// A soft copy of the word's shape, white, two pixels to the unit. Made once: blurring it in every frame
    /// would cost more than the whole crowd.
    /// </summary>
    private static Texture BlurredShadow(Texture source, Rect window, float width, float height, float reach)
    {
        const int fine = 2, blur = 3;
        // For a word 122.927 wide and 30 high this gives 282 by 96 pixels, with a rim of 18 on
        // each side.
        int w = (int)MathF.Ceiling((width + 2 * reach) * fine), h = (int)MathF.Ceiling((height + 2 * reach) * fine), rim = (int)(reach * fine);
        // The whole picture at the size in which the word is two pixels to the unit.
        int wholeWidth = (int)(width * fine / window.width), wholeHeight = (int)(height * fine / window.height);
        var whole = new Sprite(source).GetPixels(wholeWidth, wholeHeight);
        int left = (int)(window.x * wholeWidth), low = (int)(window.y * wholeHeight);
        var shape = new float[w * h];
        // The rim stays empty to give the blur room: two passes of 3 spread the shape by 6 pixels,
        // well within 18. Byte 3 of a pixel is its alpha. Min holds the index inside the picture
        // where rounding would step past its last row or column.
        for (int y = rim; y < h - rim; y++)
            for (int x = rim; x < w - rim; x++)
                shape[y * w + x] = whole[(Math.Min(low + y - rim, wholeHeight - 1) * wholeWidth + Math.Min(left + x - rim, wholeWidth - 1)) * 4 + 3] / 255f;
        for (int pass = 0; pass < 2; pass++)
        {
            shape = Smeared(shape, w, h, 1, 0, blur);
            shape = Smeared(shape, w, h, 0, 1, blur);
        }
        var pixels = new byte[w * h * 4];
        for (int i = 0; i < shape.Length; i++)
        {
            // White throughout, so that the tint of the view gives the shadow its colour.
            pixels[4 * i] = pixels[4 * i + 1] = pixels[4 * i + 2] = 255;
            pixels[4 * i + 3] = Color.Channel(shape[i]);
        }
        return Texture.FromPixels(w, h, pixels);
    }

    private static float[] Smeared(float[] shape, int w, int h, int dx, int dy, int by)
    {
        var result = new float[shape.Length];
        for (int y = 0; y < h; y++)
            for (int x = 0; x < w; x++)
            {
                float sum = 0;
                for (int k = -by; k <= by; k++)
                {
                    int px = x + k * dx, py = y + k * dy;
                    if (px >= 0 && px < w && py >= 0 && py < h) sum += shape[py * w + px];
                }
                // The divisor stays the same at the borders, so places outside count as empty.
                // With by = 3 a lone 1 becomes seven values of 1/7.
                result[y * w + x] = sum / (2 * by + 1);
            }
        return result;
    }

    // ---- the shades ---------------------------------------------------------------------------------------

    private void Shade(string name, bool top)
    {
        float edge = top ? 1 : 0;
        var shade = Rect(name, root);
        shade.AnchorMin = new(0, edge);
        shade.AnchorMax = new(1, edge);
        shade.Pivot = new(.5f, edge);
        // The heights match the last stops below, 200 and 256, where the opacity reaches 0. Change
        // them together: a lower node would cut the shade off in a hard edge.
        shade.Growth = new(0, top ? TitleShadeHeight : MenuShadeHeight);
        shade.Position = default;
        shade.Add(top
            ? new StartMenuShade([0, 100, 200], [.58f, .22f, 0]) { FromTop = true, Color = shadeOfNight }
            : new StartMenuShade([0, 34, 120, 200, 256], [1, .98f, .88f, .58f, 0]) { Color = Palette.Page });
    }
}

/// <summary>A colour that thins out over its height, row by row of the screen: a third of what a picture would cost.</summary>
/// <param name="stops">Distances from the shaded edge in u, rising.</param>
/// <param name="alphas">The opacity at each stop.</param>
public sealed class StartMenuShade(float[] stops, float[] alphas) : Graphic
{
    private static readonly SKPaint paint = new();

    public bool FromTop;

    public override bool TakesTaps { get; set; } = false;

    public float AlphaAt(float away)
    {
        // Finds the first stop not yet passed, so from k = 1 on away lies above stops[k - 1] and
        // rising stops keep the divisor above zero. With the menu's stops, 77 lies halfway from 34
        // to 120 and gives .93.
        int k = Array.FindIndex(stops, stop => away <= stop);
        if (k < 0) return 0;
        if (k == 0) return alphas[0];
        return alphas[k - 1] + (alphas[k] - alphas[k - 1]) * Math.Clamp((away - stops[k - 1]) / (stops[k] - stops[k - 1]), 0, 1);
    }

    public override void Paint(Painter painter, Color color)
    {
        var canvas = painter.Canvas;
        var rect = Node.Rect;
        var onScreen = canvas.TotalMatrix.MapRect(new SKRect(rect.x, rect.y, rect.Right, rect.Top));
        int top = (int)MathF.Round(onScreen.Top), bottom = (int)MathF.Round(onScreen.Bottom);
        // Units in one row of pixels; Max avoids a division by zero when the shade covers no row.
        float unit = rect.height / MathF.Max(1, bottom - top);
        canvas.Save();
        // The rows below are given in screen pixels, so the canvas's own matrix must not apply to
        // them. Restore brings it back for whatever is painted next.
        canvas.ResetMatrix();
        for (int y = top; y < bottom; y++)
        {
            // The half measures to the row's middle. At .5 units a row, the row at the shaded edge
            // lies .25 away.
            float away = (FromTop ? y + .5f - top : bottom - y - .5f) * unit;
            var row = (Color32)color.WithAlpha(color.a * AlphaAt(away));
            if (row.a == 0) continue;
            paint.Color = new SKColor(row.r, row.g, row.b, row.a);
            canvas.DrawRect(onScreen.Left, y, onScreen.Width, 1, paint);
        }
        canvas.Restore();
    }
}
