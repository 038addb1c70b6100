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

    private readonly record struct Line(TextGraphic Text, string Words, Rect Place);

    /// <summary>A sentence for each. With a popup open only its words count.</summary>
    public static List<string> Now()
    {
        Node? top = Overlay.AllOpen.LastOrDefault()?.Node ?? Pages.Root;
        if (top == null) return [];
        var lines = top.FindAll<TextGraphic>().Where(IsSeen).SelectMany(LinesOf).ToList();
        List<string> clashes = [];
        for (int i = 0; i < lines.Count; i++)
        {
            var (text, words, place) = lines[i];
            if (place.x < -Slack || place.Right > Stage.AreaSize.X + Slack) clashes.Add($"\"{words}\" leaves the window");
            for (int k = 0; k < i; k++)
                if (lines[k].Text != text && lines[k].Words != words && Overlap(lines[k].Place, place) && !Covers(text.Node, lines[k].Text.Node)) clashes.Add($"\"{lines[k].Words}\" and \"{words}\" lie over each other");
        }
        return clashes;
    }

    private static bool IsSeen(TextGraphic text) => text.IsRunning && text.Text.Length > 0 && text.Color.a * text.Tint.a * FadeGroup.OpacityAt(text.Node) > .3f;

    private static IEnumerable<Line> LinesOf(TextGraphic text)
    {
        var laid = text.Laid;
        for (int i = 0; i < laid.Lines.Count; i++)
        {
            var line = laid.Lines[i];
            if (line.Width <= 0 || (text.CutBelow && i >= laid.LinesIn(text.Node.Height))) continue;
            var start = text.PlaceOf(line.First);
            Vector2 from = text.Node.WorldPoint(start - new Vector2(0, line.Height * InkFrom)), to = text.Node.WorldPoint(start + new Vector2(line.Width, -line.Height * InkTo));
            var place = Rect.Between(Vector2.Min(from, to), Vector2.Max(from, to));
            if (Clips(text.Node).All(clip => clip.Contains(place.Min) && clip.Contains(place.Max))) yield return new(text, text.Text.ReplaceLineEndings(" "), place);
        }
    }

    private static IEnumerable<Rect> Clips(Node node)
    {
        for (var above = node; above != null; above = above.Parent)
            if (above.Get<RectClip>() != null) yield return above.WorldBounds();
    }

    /// <summary>Whether the later words stand on something of their own, such as a menu or a notice, that hides the earlier ones.</summary>
    private static bool Covers(Node later, Node earlier)
    {
        for (var above = later.Parent; above != null && !IsAbove(above, earlier); above = above.Parent)
            if (above.Get<Graphic>() is { } ground and not TextGraphic && ground.IsRunning && ground.Color.a > .6f) return true;
        return false;
    }

    private static bool IsAbove(Node node, Node below)
    {
        for (Node? at = below; at != null; at = at.Parent) if (at == node) return true;
        return false;
    }

    private static bool Overlap(Rect a, Rect b)
    {
        float slack = Slack * Stage.AreaSize.Y / 600;
        return MathF.Min(a.Right, b.Right) - MathF.Max(a.x, b.x) > slack && MathF.Min(a.Top, b.Top) - MathF.Max(a.y, b.y) > slack;
    }
}
