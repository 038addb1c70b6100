/*
 * Turns a title page design into the colours of a stand of cards, one for each seat. Paint begins
 * with a flat colour and lays shaded tiers, stripes, stars, a picture and words over it in that
 * order, so a later layer wins where two meet. Beside the colours it keeps the plain flags, which
 * tell the drawing code whose cards carry part of the design when some of the crowd stay away.
 * Pictures are prepared beforehand: Sample shrinks a sprite to card size by way of Average, and
 * Rimmed can add a pale edge.
 */
using Kestova.Engine;

namespace Kestova.Screens;

public static partial class StartMenuCardDesigns
{
    public const int Columns = StartMenuCards.Blocks * StartMenuCards.Across, Rows = 42;

    // The title may cover the upper rows: then the words go below the picture.
    public const int WordsRow = 2, WordsRowBelow = 31, BandRow = 12, BandRows = 30, BandRowBelow = 0, BandRowsBelow = 28, BigRow = 12, BigRows = 16, PictureTall = 29;

    /// <summary>Seats are wider than high; this widening makes a sampled picture look right.</summary>
    public const float PictureWide = 1.12f;

    /// <summary>Share of the seats that stay empty when a design asks for it.</summary>
    public const float EmptySeats = .1f;

    /// <summary>A design as cards, seat by seat: index = row * 96 + column, row 0 at the back.</summary>
    public sealed class Painted
    {
        public readonly Color32[] cards = new Color32[Columns * Rows];

        /// <summary>Field only: no part of words, picture or stars.</summary>
        public readonly bool[] plain = new bool[Columns * Rows];

        /// <summary>
        /// Copied from the design. It has an effect only together with plain: a seat may be empty
        /// only where its card is plain.
        /// </summary>
        public bool emptySeats;
    }

    /// <summary>Straight alpha, row 0 at the top.</summary>
    public sealed record Picture(int width, int height, Color32[] pixels);

    /// <summary>
    /// Lay centres a picture in two rows more than this, 31 or 29, which leaves one row above and
    /// one below for the edge that Rimmed adds.
    /// </summary>
    public static int PictureRows(bool wordsBelow) => wordsBelow ? PictureTall - 2 : PictureTall;

    public static Painted Paint(Design design, Picture? picture, bool wordsBelow)
    {
        var painted = new Painted { emptySeats = design.emptySeats };
        Array.Fill(painted.cards, design.colour);
        Array.Fill(painted.plain, true);
        // A picture that is there takes the place of the large letters. If it is null or has no
        // pixels, the letters are painted instead.
        bool shown = picture is { pixels.Length: > 0 }, big = !string.IsNullOrEmpty(design.big) && !shown;
        // Shading comes before the stripes because Shade refills a whole tier and would wipe them
        // out.
        if (!string.IsNullOrEmpty(design.top)) Shade(painted, wordsBelow ? 2 : 0);
        if (big) Shade(painted, 1);
        if (!design.gold) Stripes(painted, Scale(design.colour, .72f), wordsBelow, big);
        if (design.stars) Stars(painted, wordsBelow);
        if (shown) Lay(painted, picture!, wordsBelow);
        var ink = design.gold ? Gold : Ink;
        if (!string.IsNullOrEmpty(design.top))
        {
            // Letters are seven rows high, so the line takes rows 2 to 8, or 31 to 37 when it
            // stands below.
            int row = wordsBelow ? WordsRowBelow : WordsRow;
            // Spread gives every letter a column of its own to avoid stairs and doors, so they are
            // spelled one by one and not as a string.
            foreach (var (letter, x) in Spread(design.top, row)) Spell(painted, letter.ToString(), x, row, 1, ink);
        }
        if (big)
        {
            int scale = BigScale(design.big);
            // Centred in rows 12 to 27: at scale 2 the letters are 14 high and begin at row 13, at
            // scale 1 at row 16.
            Spell(painted, design.big!, (Columns - TextWidth(design.big, scale)) / 2, (BigRows - 7 * scale) / 2 + BigRow, scale, ink);
        }
        return painted;
    }

    /// <summary>White cards are lost among light ones: where a tier spells words, its other cards are as dark as that takes.</summary>
    private static void Shade(Painted painted, int tier)
    {
        // The first card can speak for the whole tier only because nothing but flat colour has
        // been painted so far.
        var field = painted.cards.AsSpan(StartMenuCards.TierRows.Take(tier).Sum() * Columns, StartMenuCards.TierRows[tier] * Columns);
        field.Fill(UnderWhite.Of(Color.Bytes(field[0].r, field[0].g, field[0].b)));
    }

    private static void Stripes(Painted painted, Color32 colour, bool wordsBelow, bool big)
    {
        // Large letters keep their 16 rows free of stripes: what is left is rows 28 to 41, or rows
        // 0 to 11 when the words stand below.
        int from = wordsBelow ? BandRowBelow : big ? BigRow + BigRows : BandRow;
        int rows = (wordsBelow ? BandRowsBelow : BandRows) - (big ? BigRows : 0);
        // Five stripes of four columns run inwards from either side, columns 0 to 3, 8 to 11 and
        // so on to 32 to 35, with their mirror image on the right. The middle stays clear.
        for (int y = from; y < from + rows; y++)
            for (int offset = 0; offset <= 32; offset += 8)
                for (int i = 0; i < 4; i++)
                {
                    Put(painted.cards, offset + i, y, colour);
                    Put(painted.cards, Columns - 1 - offset - i, y, colour);
                }
    }

    private static void Stars(Painted painted, bool wordsBelow)
    {
        // The same sky every time.
        var random = new SeededRandom(7);
        for (int i = 0; i < 26; i++)
        {
            // Both numbers are drawn before the star can be skipped, so a skipped star still moves
            // the sequence on. Changing the order or the ranges gives another sky.
            int x = random.Next(Columns), y = random.Next(wordsBelow ? BandRowsBelow : BandRows);
            // Keeps stars out of the middle, where the picture goes.
            if (Math.Abs(x - Columns / 2) < 18) continue;
            if (!wordsBelow) y += BandRow;
            Put(painted.cards, x, y, new(255, 255, 255));
            // A star is a single card, and it would be lost if its seat were one of the empty
            // ones.
            painted.plain[y * Columns + x] = false;
        }
    }

    private static void Lay(Painted painted, Picture picture, bool wordsBelow)
    {
        // A picture of 29 rows above the words' lower place starts at 12 + (31 - 29) / 2 = 13 and
        // ends at row 41; one of 27 rows with the words below takes rows 1 to 27.
        int top = (wordsBelow ? 0 : BandRow) + (31 - (wordsBelow ? 2 : 0) - picture.height) / 2, left = (Columns - picture.width) / 2;
        for (int i = 0; i < picture.height; i++)
            for (int k = 0; k < picture.width; k++)
            {
                int x = left + k, y = top + i;
                var pixel = picture.pixels[i * picture.width + k];
                if (pixel.a == 0 || x is < 0 or >= Columns || y is < 0 or >= Rows) continue;
                ref var card = ref painted.cards[y * Columns + x];
                // Mixed with the card already there, so soft edges take on the stripes or stars
                // beneath them.
                float a = pixel.a / 255f;
                card = new((byte)(card.r + (pixel.r - card.r) * a), (byte)(card.g + (pixel.g - card.g) * a), (byte)(card.b + (pixel.b - card.b) * a), (byte)(card.a + a * (255 - card.a)));
                // A fainter pixel only tints its card, and that seat may still be empty.
                if (pixel.a >= 65) painted.plain[y * Columns + x] = false;
            }
    }

    /// <summary>With a pale row of cards around it: on its own tone a crest would melt into the stand.</summary>
    public static Picture Rimmed(Picture picture)
    {
        // One more card on each side, so that a crest which touches its border gets a whole edge.
        // Only the four direct neighbours count, not the diagonal ones.
        int width = picture.width + 2, height = picture.height + 2;
        var pixels = new Color32[width * height];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                pixels[y * width + x] = !Holds(x, y) && (Holds(x - 1, y) || Holds(x + 1, y) || Holds(x, y - 1) || Holds(x, y + 1)) ? Ink : At(x, y);
        return new(width, height, pixels);

        // Anything outside the picture is clear, which lets Holds look past the border without
        // checks of its own.
        Color32 At(int x, int y) => x >= 1 && x <= picture.width && y >= 1 && y <= picture.height ? picture.pixels[(y - 1) * picture.width + x - 1] : default;
        bool Holds(int x, int y) => At(x, y).a >= 128;
    }

    public static void Spell(Painted painted, string text, int x, int y, int scale, Color32 ink)
    {
        foreach (char c in text)
        {
            // A glyph is a string of rows, five characters each. At scale 2, character 7 is column
            // 2 of row 1 and lands 4 cards right and 2 down. A character without a glyph paints
            // nothing but still takes up its width.
            if (Glyphs.TryGetValue(c, out var glyph))
                for (int p = 0; p < glyph.Length; p++)
                    if (glyph[p] == '#') Block(painted, x + p % 5 * scale, y + p / 5 * scale, scale, ink);
            x += Advance(c) * scale;
        }
    }

    private static void Block(Painted painted, int x, int y, int scale, Color32 ink)
    {
        // Put drops what falls outside the stand; the loop for plain writes directly and so has to
        // clamp its own range.
        for (int row = y; row < y + scale; row++)
            for (int column = x; column < x + scale; column++) Put(painted.cards, column, row, ink);
        // The cards around a letter are held up too, so that it reads among empty seats.
        for (int row = Math.Max(0, y - 1); row <= Math.Min(Rows - 1, y + scale); row++)
            for (int column = Math.Max(0, x - 1); column <= Math.Min(Columns - 1, x + scale); column++) painted.plain[row * Columns + column] = false;
    }

    public static void Put(Color32[] cards, int x, int y, Color32 colour)
    {
        if (x is >= 0 and < Columns && y is >= 0 and < Rows) cards[y * Columns + x] = colour;
    }

    /// <summary>
    /// Fractions are cut off, so 101 at .72 gives 72. The factor must lie between 0 and 1, or a
    /// channel may no longer fit into a byte.
    /// </summary>
    public static Color32 Scale(Color32 colour, float by) => new((byte)(colour.r * by), (byte)(colour.g * by), (byte)(colour.b * by), colour.a);

    /// <summary>A picture brought down to so many rows of cards.</summary>
    public static Picture? Sample(Sprite? sprite, int height)
    {
        if (sprite == null) return null;
        const int fine = 4;
        // A square sprite at 29 rows becomes 32 columns, from 29 * 1.12 = 32.48. A very narrow one
        // still gets one column.
        int width = Math.Max(1, (int)Math.Round(sprite.NaturalSize.X * height * PictureWide / sprite.NaturalSize.Y, MidpointRounding.ToEven));
        // Read at four times the size each way, so that every card is the mean of 16 pixels.
        return new(width, height, Average(sprite.GetPixels(width * fine, height * fine), width * fine, height * fine, width, height));
    }

    /// <summary>Means of boxes, weighted by alpha so that clear pixels don't darken the edges. The source's row 0 is at the bottom.</summary>
    public static Color32[] Average(byte[] source, int sw, int sh, int w, int h)
    {
        var result = new Color32[w * h];
        for (int i = 0; i < h; i++)
            for (int k = 0; k < w; k++)
            {
                // The box is at least one pixel wide and high, even where the source is smaller
                // than the result.
                int left = sw * k / w, right = Math.Max(sw * (k + 1) / w, left + 1), top = sh * i / h, bottom = Math.Max(sh * (i + 1) / h, top + 1);
                double alpha = 0, red = 0, green = 0, blue = 0;
                for (int y = top; y < bottom; y++)
                    for (int x = left; x < right; x++)
                    {
                        // Four bytes to a pixel, with the rows counted from the bottom to turn the
                        // picture the right way up.
                        int at = ((sh - 1 - y) * sw + x) * 4;
                        double a = source[at + 3] / 255.0;
                        alpha += a;
                        red += a * source[at];
                        green += a * source[at + 1];
                        blue += a * source[at + 2];
                    }
                // A box without any colour stays clear, and the division by alpha below is
                // avoided.
                if (alpha <= 0) continue;
                int n = (right - left) * (bottom - top);
                // Colour is divided by the sum of alpha, but alpha by the number of pixels. One
                // opaque pixel with red 200 beside a clear one keeps red 200 and gets alpha 128; a
                // plain mean would give red 100.
                result[i * w + k] = new((byte)(red / alpha), (byte)(green / alpha), (byte)(blue / alpha), (byte)Math.Round(alpha * 255 / n, MidpointRounding.ToEven));
            }
        return result;
    }
}
