using Kestova.Engine;

namespace Kestova.Screens;

// Places are u from the parent's upper left corner, y down.
public sealed partial class MainMenuHeadlineManager
{
    private const int WordsSize = 12, PageSize = 11;
    private const float LineHigh = 15, Left = 6, PadX = 10, PadY = 8, MaxWidth = 325, TailWidth = 14, ShortestTail = 7, Reach = 3, PageEndPad = 9, PageEndRule = 6,
        PageLead = 14, PageRuleGap = 7, PageRuleAlpha = .18f;

    /// <summary>The bubble's top and its tail's length: the tail always reaches up to the coach's face.</summary>
    /// <param name="under">Where his face ends.</param>
    /// <param name="middle">Where the bubble would like its own middle.</param>
    public static (float Top, float Tail) Place(float height, float under, float middle)
    {
        float top = MathF.Floor(MathF.Max(under + Reach + ShortestTail, middle - height / 2) + .5f);
        return (top, top - under - Reach);
    }

    /// <summary>How many lines the words take in a room, and the least that these need: they are about as long as each other.</summary>
    private (float Wide, int Lines) Hug(float room)
    {
        int lines = Set(room).Lines.Count;
        float tooNarrow = 0, wide = room;
        while (wide - tooNarrow > 1)
        {
            float middle = (wide + tooNarrow) / 2;
            if (Set(middle).Lines.Count > lines) tooNarrow = middle; else wide = middle;
        }
        return (MathF.Min(room, MathF.Ceiling(wide)), lines);
    }

    private float LastLine(float room) => Set(room).Lines[^1].Width;

    private TextLayout Set(float room) => Typesetter.Set(shown.text, new TextStyle(WordsSize), room);

    private void LayOut()
    {
        var area = Node.Parent!;
        var (faceX, under) = Face(area);
        float across = MathF.Min(area.Width - 2 * Left, MaxWidth), room = across - 2 * PadX, label = shown.page.Length > 0 ? MathF.Ceiling(pageWords.TextWidth) : 0;
        var (wide, textLines) = Hug(room);
        int lines = textLines;
        float inner = wide, box = 0;
        if (label > 0)
        {
            // After the last word if it fits there, else the words draw in for it, or it takes a line of its own.
            float lead = label + PageLead;
            if (lines == 1 && wide + lead <= room) inner = wide + lead;
            else if (lines > 1 && LastLine(room) + lead <= room) inner = wide = room;
            else
            {
                var (narrow, more) = Hug(room - lead);
                if (more > lines + 1) lines++;
                else (wide, textLines, lines) = (narrow, more, more);
                inner = room;
            }
            // In a column at the right end, where that costs no line.
            float column = label + 2 * PageEndPad, beside = across - column - 2 * PadX;
            var (columnWide, columnLines) = Hug(beside);
            if (columnLines <= lines) (box, wide, textLines, lines) = (column, columnWide, columnLines, columnLines);
        }
        float width = box == 0 ? inner + 2 * PadX : box + wide + 2 * PadX, height = lines * LineHigh + 2 * PadY;
        words.Wrap = textLines > 1;

        var (top, tailLong) = Place(height, under, area.Rect.Top - Node.PointIn(area, Node.Rect.Centre).Y);
        // It hangs under the face, wherever that is.
        float left = Math.Clamp(faceX - width / 2, Left, MathF.Max(Left, area.Width - Left - width));
        float foot = Math.Clamp(faceX - left, TailWidth / 2, width - TailWidth / 2);
        bubble!.Anchor = new(0, 1);
        bubble.Pivot = new(foot / width, 1);
        (bubble.Growth, bubble.Position) = (new(width, height), new(left + foot, -top));
        words.Node.Place(PadX, PadY, wide, textLines * LineHigh);
        tail.Place(foot - TailWidth / 2, -tailLong, TailWidth, tailLong + 1);
        if (label == 0) return;
        if (box > 0)
        {
            pageBox.Place(width - box, 0, box, height);
            pageWords.Node.Place(PageEndPad, 0, label, height);
            pageRule.Place(width - box, PageEndRule, 1, height - 2 * PageEndRule);
            return;
        }
        float x = width - PadX - label - PageRuleGap, y = (lines - 1) * LineHigh + PadY;
        pageBox.Place(x, y, width - x, height - y);
        pageWords.Node.Place(PageRuleGap, 0, label, LineHigh);
        pageRule.Place(x, y + 1, 1, LineHigh - 2);
    }

    /// <summary>The middle and the lower edge of the coach's face.</summary>
    private static (float X, float Under) Face(Node area)
    {
        if (area.Named("assistant_icon") is not { } face) return (25, 38);
        var box = face.Rect;
        var lower = face.PointIn(area, new(box.Centre.X, box.y));
        return (lower.X - area.Rect.x, area.Rect.Top - lower.Y);
    }
}
