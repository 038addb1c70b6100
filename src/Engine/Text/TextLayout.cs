using SkiaSharp;

namespace Kestova.Engine;

/// <summary>A line as it stands: its text without trailing blanks, and where it lies from the upper edge, in u.</summary>
public readonly record struct TextLine(string Text, int First, int Length, float Width, float Top, float Height);

/// <summary>A text broken into lines and measured. It is shared by all who ask for the same, and never changes.</summary>
public sealed class TextLayout
{
    internal readonly record struct Run(int Line, SKTextBlob? Letters, SKPath? Outline, float X, float Size, float Slant, Color? Color, bool IsGround = false);

    /// <summary>What other typefaces help out with, in the order of the text.</summary>
    internal List<BorrowedFace.Run>? borrowed;

    internal Run[]? runs;
    internal Func<Run[]> makeRuns = null!;
    internal float[] places = [], widths = [];

    /// <summary>The text as it is read, without tags.</summary>
    public string Text { get; internal init; } = "";

    public IReadOnlyList<TextLine> Lines => lines;
    internal TextLine[] lines = [];

    public float Width { get; internal set; }
    public float Height { get; internal set; }

    /// <summary>The highest and the lowest drawn point, from the upper edge downwards.</summary>
    public float InkTop { get; internal set; }
    public float InkBottom { get; internal set; }

    /// <summary>Whether the text was cut to one line with "…".</summary>
    public bool IsCut { get; internal set; }

    /// <summary>A word was wider than a line.</summary>
    internal bool BreaksWord
    {
        get
        {
            for (int i = 1; i < lines.Length; i++)
                if (lines[i].First > 0 && Text[lines[i].First - 1] is not (' ' or '\n' or '\t')) return true;
            return false;
        }
    }

    /// <summary>Where the caret stands between two characters, from the left edge of their line: behind the first one.</summary>
    /// <param name="leads">Before the second one. That is another place where the writing turns round.</param>
    public float PlaceOf(int caret, bool leads = false)
    {
        var line = lines[LineOf(caret)];
        leads = caret == line.First || leads && caret < line.First + line.Length;
        int character = leads ? caret : caret - 1;
        return character >= places.Length ? 0 : places[character] + (leads == IsFromRight(character) ? widths[character] : 0);
    }

    public bool IsFromRight(int character) => borrowed?.Exists(run => run.FromRight && character >= run.First && character < run.First + run.Length) == true;

    /// <summary>Left and right ends of what a part of a line takes, which may be several stretches.</summary>
    public List<(float Left, float Right)> Stretches(int first, int end)
    {
        var stretches = new List<(float Left, float Right)>();
        for (int i = first; i < end; i++)
        {
            const float TOUCHES = .01f;
            var (left, right) = (places[i], places[i] + widths[i]);
            if (stretches.Count > 0 && stretches[^1] is var last && left < last.Right + TOUCHES && right > last.Left - TOUCHES)
                stretches[^1] = (MathF.Min(left, last.Left), MathF.Max(right, last.Right));
            else stretches.Add((left, right));
        }
        return stretches;
    }

    /// <summary>The line that a character stands in.</summary>
    public int LineOf(int character)
    {
        int line = lines.Length - 1;
        while (line > 0 && lines[line].First > character) line--;
        return line;
    }

    /// <summary>How many lines fit a height; the first one always does.</summary>
    public int LinesIn(float height)
    {
        int n = 1;
        while (n < lines.Length && lines[n].Top + lines[n].Height <= height + .01f) n++;
        return Math.Min(n, lines.Length);
    }
}
