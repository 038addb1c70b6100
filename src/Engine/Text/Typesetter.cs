using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>How a text is set. Widths are in u; spacings are added after each character.</summary>
public readonly record struct TextStyle(float Size, bool Bold = false, bool Italic = false)
{
    public TextStyle() : this(12) { }

    /// <summary>Whether tags are read; off unless a label turns it on, since players type names.</summary>
    public bool Markup { get; init; }
    public float LetterSpacing { get; init; }

    /// <summary>From one line to the next, as a factor of the line height.</summary>
    public float LineSpacing { get; init; } = 1;
}

/// <summary>
/// Measures texts and breaks them into lines. Widths grow linearly with the size, so lines break alike
/// at every window size. Answers are remembered.
/// </summary>
public static class Typesetter
{
    /// <summary>The font's facts: at size 12 a line is exactly 14 high.</summary>
    public const float FONT_SIZE = 12, FONT_LINE_HEIGHT = 14;

    private const float BASELINE = 11.1328f / 14.0625f;
    private const int MOST = 8192, MOST_LETTERS = 1 << 20;

    private readonly record struct Request(string Text, TextStyle Style, float Width, bool Cut);

    private static readonly Dictionary<Request, TextLayout> kept = [];
    private static readonly Dictionary<Request, float> keptEven = [];
    private static int keptLetters;

    public static float LineHeight(float size) => size * FONT_LINE_HEIGHT / FONT_SIZE;

    /// <summary>On one line.</summary>
    public static float Width(string text, float size = 12, bool bold = false) => Set(text, new TextStyle(size, bold)).Width;

    /// <summary>Wrapped at a width.</summary>
    public static float Height(string text, float width, float size = 12, bool bold = false) => Set(text, new TextStyle(size, bold), width).Height;

    /// <summary>Whether every character can be drawn. A sign that belongs to the letter before it can be where that can.</summary>
    public static bool CanDraw(string text)
    {
        foreach (string sign in Signs.Of(text))
        {
            bool isFirst = true;
            foreach (var rune in sign.EnumerateRunes())
            {
                if (!Rune.IsControl(rune) && !Face.Of(false, false).Has(rune.Value) && (isFirst || !BorrowedFace.IsJoiner(rune.Value)) && SystemTypefaces.For(rune.Value, false) == null) return false;
                isFirst = false;
            }
        }
        return true;
    }

    /// <summary>Whether nothing of a text would be seen: it is made of blanks, and of signs that are drawn as nothing.</summary>
    public static bool IsBlank([NotNullWhen(false)] string? text) => text == null || !text.EnumerateRunes().Any(HasInk);

    private static bool HasInk(Rune letter)
    {
        if (Rune.IsWhiteSpace(letter)) return false;
        var own = Face.Of(false, false)[letter.Value];
        return own.IsMissing ? SystemTypefaces.For(letter.Value, false)?.HasInk(letter.Value) != false : own.InkTop != own.InkBottom;
    }

    /// <summary>Texts are set anew: other typefaces are there now.</summary>
    internal static void Forget() { kept.Clear(); keptEven.Clear(); keptLetters = 0; }

    /// <summary>Sets a text. Without a width it runs on; with one it wraps, or is cut to one line with "…".</summary>
    public static TextLayout Set(string text, in TextStyle style, float width = float.PositiveInfinity, bool cut = false)
    {
        var request = new Request(text, style, width, cut);
        if (kept.TryGetValue(request, out var known)) return known;
        if (kept.Count >= MOST || keptLetters > MOST_LETTERS) { kept.Clear(); keptLetters = 0; }
        keptLetters += text.Length;
        return kept[request] = new Setting(text, style, MathF.Max(0, width), cut).Make();
    }

    /// <summary>The least width, to a unit, at which a text takes no more lines than at this one: so they come out about equally long.</summary>
    public static float EvenWidth(string text, in TextStyle style, float most)
    {
        if (float.IsInfinity(most)) return most;
        var whole = Set(text, style, most);
        if (whole.Lines.Count < 2 || whole.BreaksWord) return most;
        var request = new Request(text, style, most, false);
        if (keptEven.TryGetValue(request, out float known)) return known;
        if (keptEven.Count >= MOST) keptEven.Clear();
        float least = 0, even = most;
        while (even - least > 1)
        {
            float middle = (least + even) / 2;
            var tried = new Setting(text, style, middle, false).Make();
            if (tried.Lines.Count > whole.Lines.Count || tried.BreaksWord) least = middle; else even = middle;
        }
        return keptEven[request] = even;
    }

    private sealed class Setting(string text, TextStyle style, float width, bool cut)
    {
        private readonly List<Markup.Style> styles = [];
        private readonly List<byte>? styleOf = style.Markup && text.Contains('<') ? [] : null;
        private List<BorrowedFace.Run>? borrowed;

        public TextLayout Make()
        {
            var plain = new Markup.Style(style.Size, style.Bold, style.Italic, null);
            string shown = text;
            if (styleOf != null)
            {
                var read = new StringBuilder(text.Length);
                Markup.Parse(text, plain, read, styleOf, styles);
                shown = read.ToString();
            }
            else styles.Add(plain);
            bool isCut = false;
            var advances = Advances(shown);
            if (cut) shown = CutToLine(shown, ref advances, out isCut);
            var layout = new TextLayout { Text = shown, IsCut = isCut, places = new float[shown.Length], widths = advances, borrowed = borrowed };
            layout.lines = [.. Break(shown, layout)];
            TurnRuns(layout);
            Measure(layout);
            var (looks, of) = (styles.ToArray(), styleOf?.ToArray());
            layout.makeRuns = () => MakeRuns(layout, looks, of);
            return layout;
        }

        private Markup.Style StyleAt(int i) => styles[styleOf == null ? 0 : styleOf[i]];

        private float[] Advances(string shown)
        {
            var advances = new float[shown.Length];
            for (int i = 0; i < shown.Length; i++)
            {
                var look = StyleAt(i);
                if (shown[i] is '\n' or '\r') continue;
                int character = CharacterAt(shown, i);
                var glyph = Face.Of(look.Bold, look.Italic)[character];
                if (glyph.IsMissing && Borrow(shown, i) is { } run)
                {
                    for (int k = 0; k < run.Length; k++)
                        if (run.Widths[k] > 0) advances[i + k] = run.Widths[k] * look.Size + style.LetterSpacing;
                    i += run.Length - 1;
                    continue;
                }
                advances[i] = glyph.Advance * look.Size + style.LetterSpacing;
                if (character > char.MaxValue) i++;
            }
            return advances;
        }

        /// <summary>Has another typeface set as much as belongs together; none where no typeface has the character.</summary>
        private BorrowedFace.Run? Borrow(string shown, int first)
        {
            var look = StyleAt(first);
            var own = Face.Of(look.Bold, look.Italic);
            if (SystemTypefaces.For(CharacterAt(shown, first), look.Bold) is not { } face) return null;
            int end = first, blanks = 0;
            for (int i = first; i < shown.Length && (styleOf == null || styleOf[i] == styleOf[first]);)
            {
                int character = CharacterAt(shown, i);
                i += character > char.MaxValue ? 2 : 1;
                // Words that run from right to left keep their order only if they are set together.
                if (character is ' ' or '-' or '\'') { blanks++; continue; }
                if (blanks > 0 && !IsFromRight(character)) break;
                if (!BorrowedFace.IsJoiner(character) && (!own[character].IsMissing || !face.Has(character))) break;
                (end, blanks) = (i, 0);
            }
            // A text that is all from the right ends at its left, also where its next word is still to be typed or was cut away.
            if (first == 0 && styleOf == null && IsFromRight(shown[0]) && !shown.AsSpan(end).ContainsAnyExcept(" -'…") && (!shown.EndsWith('…') || face.Has('…'))) end = shown.Length;
            var run = face.Shape(shown, first, end - first);
            (borrowed ??= []).Add(run);
            return run;
        }

        private static bool IsFromRight(int character) => character is >= 0x590 and < 0x8FF or >= 0xFB1D and <= 0xFDFF or >= 0xFE70 and <= 0xFEFF;

        private string CutToLine(string shown, ref float[] advances, out bool isCut)
        {
            shown = shown.Replace('\n', ' ');
            isCut = advances.Sum() > width + .01f;
            if (!isCut || shown.Length == 0) return shown;
            float dots = Face.Of(style.Bold, style.Italic)['…'].Advance * style.Size;
            int fits = 0;
            for (float x = dots; fits < shown.Length && x + advances[fits] <= width + .01f; fits++) x += advances[fits];
            fits = Signs.Whole(shown, fits);
            while (fits > 0 && shown[fits - 1] == ' ') fits--;
            advances = [.. advances[..fits], dots];
            borrowed = borrowed?.Where(run => run.First < fits).Select(run => run with { Length = Math.Min(run.Length, fits - run.First) }).ToList();
            if (styleOf != null) { styleOf.RemoveRange(fits, styleOf.Count - fits); styleOf.Add(fits > 0 ? styleOf[fits - 1] : (byte)0); }
            return shown[..fits] + "…";
        }

        // A no-break space is a letter here, and so never ends a line. A word wider than a line parts at a joint, if it has one;
        // "A. Bhatt" is one word.
        private List<TextLine> Break(string shown, TextLayout layout)
        {
            var found = new List<TextLine>();
            bool wraps = !cut && !float.IsInfinity(width);
            int first = 0, afterBlank = 0, afterJoint = 0;
            float x = 0, top = 0;
            for (int i = 0; i < shown.Length; i++)
            {
                char c = shown[i];
                if (c == '\n') { End(i, i + 1); continue; }
                float advance = layout.widths[i];
                if (c is ' ' or '\t')
                {
                    if (IsInitial(shown, i - 2)) afterJoint = i + 1; else afterBlank = i + 1;
                }
                else if (wraps && i > first && x + advance > width + .01f && !char.IsLowSurrogate(c))
                {
                    int at = afterBlank > first ? afterBlank : afterJoint > first ? afterJoint : i;
                    End(at, at);
                    for (int k = at; k < i; k++) { layout.places[k] = x; x += layout.widths[k]; }
                }
                layout.places[i] = x;
                x += advance;
                if (c is '@' or '-' or '.' or '/') afterJoint = i + 1;
            }
            End(shown.Length, shown.Length);
            return found;

            void End(int end, int next)
            {
                int last = end;
                // Blanks at the end of a wrapped line hang over and count for nothing.
                if (wraps) while (last > first && shown[last - 1] is ' ' or '\t') last--;
                float lineWidth = last > first ? layout.places[last - 1] + layout.widths[last - 1] : 0;
                float size = last > first ? 0 : style.Size;
                for (int k = first; k < last; k++) size = MathF.Max(size, StyleAt(k).Size);
                float height = LineHeight(size);
                found.Add(new(shown[first..last], first, last - first, lineWidth, top, height));
                top += height * style.LineSpacing;
                first = afterBlank = next;
                x = 0;
            }
        }

        /// <summary>Lines were filled in the order of the text. What is written from the right stands the other way round in them.</summary>
        private void TurnRuns(TextLayout layout)
        {
            foreach (var run in borrowed?.FindAll(run => run.FromRight) ?? [])
                foreach (var line in layout.lines)
                {
                    int first = Math.Max(run.First, line.First), end = Math.Min(run.First + run.Length, line.First + line.Length);
                    if (first >= end) continue;
                    // The dots stand where the rest would.
                    if (layout.IsCut && first == 0 && end == layout.Text.Length - 1) end++;
                    float both = layout.places[first] + layout.places[end - 1] + layout.widths[end - 1];
                    for (int i = first; i < end; i++) layout.places[i] = both - layout.places[i] - layout.widths[i];
                }
        }

        private static bool IsInitial(string shown, int at) => at >= 0 && char.IsUpper(shown[at]) && shown[at + 1] == '.' && (at == 0 || !char.IsLetterOrDigit(shown[at - 1]));

        private void Measure(TextLayout layout)
        {
            float inkTop = float.PositiveInfinity, inkBottom = float.NegativeInfinity;
            foreach (var line in layout.lines)
            {
                layout.Width = MathF.Max(layout.Width, line.Width);
                layout.Height = MathF.Max(layout.Height, line.Top + line.Height);
                float baseline = line.Top + line.Height * BASELINE;
                for (int i = line.First; i < line.First + line.Length; i++)
                {
                    var look = StyleAt(i);
                    var glyph = Face.Of(look.Bold, look.Italic)[layout.Text[i]];
                    if (glyph.InkTop == glyph.InkBottom || char.IsLowSurrogate(layout.Text[i])) continue;
                    inkTop = MathF.Min(inkTop, baseline - glyph.InkTop * look.Size);
                    inkBottom = MathF.Max(inkBottom, baseline - glyph.InkBottom * look.Size);
                }
            }
            (layout.InkTop, layout.InkBottom) = inkTop <= inkBottom ? (inkTop, inkBottom) : (0, layout.Height);
        }
    }

    private static TextLayout.Run[] MakeRuns(TextLayout layout, Markup.Style[] styles, byte[]? styleOf)
    {
        var runs = new List<TextLayout.Run>();
        var glyphs = new List<ushort>();
        var places = new List<SKPoint>();
        for (int n = 0; n < layout.lines.Length; n++)
        {
            var line = layout.lines[n];
            int end = line.First + line.Length;
            AddGrounds(n, line.First, end);
            for (int i = line.First; i < end;)
            {
                int style = styleOf?[i] ?? 0;
                var look = styles[style];
                var face = Face.Of(look.Bold, look.Italic);
                for (; i < end && (styleOf?[i] ?? 0) == style; i++)
                {
                    int character = CharacterAt(layout.Text, i);
                    if (char.IsLowSurrogate((char)character) && character <= char.MaxValue) continue;
                    if (layout.borrowed?.Find(run => i >= run.First && i < run.First + run.Length) is { } borrowed)
                    {
                        int last = Math.Min(end, borrowed.First + borrowed.Length);
                        runs.Add(new(n, Letters(layout, borrowed, i, last, look), null, 0, look.Size, 0, look.Color));
                        i = last - 1;
                        continue;
                    }
                    var glyph = face[character];
                    if (glyph.Own != null) runs.Add(new(n, null, glyph.Own, layout.places[i], look.Size, 0, look.Color));
                    else if (glyph.InkTop != glyph.InkBottom) { glyphs.Add(glyph.Id); places.Add(new(layout.places[i], 0)); }
                }
                if (glyphs.Count == 0) continue;
                using var builder = new SKTextBlobBuilder();
                builder.AddPositionedRun(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(glyphs), face.Font(look.Size), System.Runtime.InteropServices.CollectionsMarshal.AsSpan(places));
                runs.Add(new(n, builder.Build(), null, 0, look.Size, 0, look.Color));
                glyphs.Clear();
                places.Clear();
            }
        }
        return [.. runs];

        // Words that change their look in between still stand on one pill.
        void AddGrounds(int line, int first, int end)
        {
            for (int i = first; i < end; i++)
            {
                if (styles[styleOf?[i] ?? 0] is not { Ground: { } ground, Size: var size }) continue;
                int from = i;
                while (i + 1 < end && styles[styleOf![i + 1]].Ground == ground) i++;
                // As far above the capitals as below the line.
                const float TOP = -.97f, BOTTOM = .25f;
                using var pill = new SKPathBuilder();
                pill.AddRoundRect(new(new(0, TOP, (layout.places[i] + layout.widths[i] - layout.places[from]) / size, BOTTOM), (BOTTOM - TOP) / 2));
                runs.Add(new(line, null, pill.Detach(), layout.places[from], size, 0, ground, IsGround: true));
            }
        }
    }

    /// <summary>The part of a borrowed run that stands in one line.</summary>
    private static SKTextBlob? Letters(TextLayout layout, BorrowedFace.Run run, int first, int end, Markup.Style look)
    {
        var glyphs = new List<ushort>();
        var places = new List<SKPoint>();
        foreach (var piece in run.Pieces)
        {
            if (piece.Character < first || piece.Character >= end) continue;
            glyphs.Add(piece.Glyph);
            places.Add(new(layout.places[piece.Character] + piece.X * look.Size, piece.Y * look.Size));
        }
        if (glyphs.Count == 0) return null;
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(glyphs), run.Face.Font(look.Size, look.Italic),
            System.Runtime.InteropServices.CollectionsMarshal.AsSpan(places));
        return builder.Build();
    }

    /// <summary>The character that begins at a place, two code units long or one.</summary>
    private static int CharacterAt(string text, int at) =>
        char.IsHighSurrogate(text[at]) && at + 1 < text.Length && char.IsLowSurrogate(text[at + 1]) ? char.ConvertToUtf32(text[at], text[at + 1]) : text[at];

    internal static float BaselineOf(in TextLine line) => line.Top + line.Height * BASELINE;

    /// <summary>Draws one line at a place, on a canvas whose y grows down.</summary>
    internal static void DrawLine(SKCanvas canvas, TextLayout layout, int line, float x, float top, SKPaint paint, Material? material, Color color, bool oneColour = false)
    {
        layout.runs ??= layout.makeRuns();
        float baseline = top + BaselineOf(layout.lines[line]);
        foreach (ref readonly var run in layout.runs.AsSpan())
        {
            if (run.Line != line || oneColour && run.IsGround) continue;
            // A tag's colour stands for the label's own; the label's opacity still fades it.
            var mixed = !oneColour && run.Color is { } own ? own.WithAlpha(own.a * color.a) : color;
            if (mixed.a <= 0) continue;
            Material.ReadyPlain(paint, material, mixed);
            if (run.Letters != null) canvas.DrawText(run.Letters, x, baseline, paint);
            else if (run.Outline != null)
            {
                canvas.Save();
                canvas.Translate(x + run.X, baseline);
                canvas.Scale(run.Size);
                canvas.DrawPath(run.Outline, paint);
                canvas.Restore();
            }
        }
    }
}
