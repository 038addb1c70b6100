using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Finds words that lie over other words or leave the window: what no error tells, and every player sees.</summary>
public static class WordClashes
{
    /// <summary>So much of a line's height is letters.</summary>
    private const float InkFrom = .25f, InkTo = .8f;

    /// <summary>Touching is no clash, in u.</summary>
    private const float Slack = 1.5f;

    /// <param name="At">Its turn when the page is drawn.</param>
    private readonly record struct Line(int At, TextGraphic Text, string Words, Rect Place);

    /// <summary>A sentence for each. With a popup open only its words count.</summary>
    public static List<string> Now()
    {
        Node? top = Overlay.AllOpen.LastOrDefault()?.Node ?? Pages.Root;
        if (top == null) return [];
        var drawn = top.FindAll<Graphic>();
        var lines = drawn.SelectMany((graphic, at) => graphic is TextGraphic text && IsSeen(text) ? LinesOf(text, at) : []).ToList();
        List<string> clashes = [];
        for (int i = 0; i < lines.Count; i++)
        {
            var (at, text, words, place) = lines[i];
            if (place.x < -Slack || place.Right > Stage.AreaSize.X + Slack) clashes.Add($"\"{words}\" leaves the window");
            for (int k = 0; k < i; k++)
                if (lines[k].Text != text && lines[k].Words != words && Overlap(lines[k].Place, place) && !IsHidden(lines[k].Place.Intersect(place), drawn, lines[k].At, at))
                    clashes.Add($"\"{lines[k].Words}\" and \"{words}\" lie over each other");
        }
        return clashes;
    }

    /// <summary>Whether something was drawn over the earlier words there before the later ones came, such as a menu, a card or a notice.</summary>
    private static bool IsHidden(Rect shared, List<Graphic> drawn, int earlier, int later)
    {
        for (int i = earlier + 1; i < later; i++)
            if (drawn[i] is not TextGraphic and { IsRunning: true } ground && Strength(ground) > .6f && ground.Node.WorldBounds() is var bounds
                && bounds.Contains(shared.Min) && bounds.Contains(shared.Max)) return true;
        return false;
    }

    private static float Strength(Graphic graphic) => graphic.Color.a * graphic.Tint.a * FadeGroup.OpacityAt(graphic.Node);

    private static bool IsSeen(TextGraphic text) => text.IsRunning && text.Text.Length > 0 && Strength(text) > .3f;

    private static IEnumerable<Line> LinesOf(TextGraphic text, int at)
    {
        var laid = text.Laid;
        for (int i = 0; i < laid.Lines.Count; i++)
        {
            var line = laid.Lines[i];
            if (line.Width <= 0 || (text.CutBelow && i >= laid.LinesIn(text.Node.Height))) continue;
            var start = text.PlaceOf(line.First);
            Vector2 from = text.Node.WorldPoint(start - new Vector2(0, line.Height * InkFrom)), to = text.Node.WorldPoint(start + new Vector2(line.Width, -line.Height * InkTo));
            var place = Rect.Between(Vector2.Min(from, to), Vector2.Max(from, to));
            if (Clips(text.Node).All(clip => clip.Contains(place.Min) && clip.Contains(place.Max))) yield return new(at, text, laid.Text.ReplaceLineEndings(" "), place);
        }
    }

    private static IEnumerable<Rect> Clips(Node node)
    {
        for (var above = node; above != null; above = above.Parent)
            if (above.Get<RectClip>() != null) yield return above.WorldBounds();
    }

    private static bool Overlap(Rect a, Rect b)
    {
        float slack = Slack * Stage.AreaSize.Y / 600;
        return MathF.Min(a.Right, b.Right) - MathF.Max(a.x, b.x) > slack && MathF.Min(a.Top, b.Top) - MathF.Max(a.y, b.y) > slack;
    }
}
