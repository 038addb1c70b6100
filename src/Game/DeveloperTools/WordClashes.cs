using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Finds words that lie over other words or leave the window: what no error tells, and every player sees.</summary>
public static class WordClashes
{
    /// <summary>So much of a line's height is letters.</summary>
    private const float InkFrom = .25f, InkTo = .8f;

    /// <summary>Touching is no clash: 1.5 u.</summary>
    private static float Slack => 1.5f * Stage.AreaSize.Y / 600;

    /// <param name="At">Its turn when the page is drawn.</param>
    private readonly record struct Line(int At, TextGraphic Text, string Words, Rect Place);

    /// <summary>A sentence for each. With a popup open only its words count.</summary>
    /// <param name="mayBeCut">Knows the words for which no room is large enough, such as a name of 30 letters.</param>
    public static List<string> Now(Func<string, bool>? mayBeCut = null)
    {
        Node? top = Overlay.AllOpen.LastOrDefault()?.Node ?? Pages.Root;
        if (top == null) return [];
        var drawn = top.FindAll<Graphic>();
        var lines = drawn.SelectMany((graphic, at) => graphic is TextGraphic text && IsSeen(text) ? LinesOf(text, at) : []).ToList();
        List<string> clashes = [.. drawn.OfType<TextGraphic>().Where(text => IsSeen(text) && IsCut(text) && mayBeCut?.Invoke(text.Text) != true).Select(text => $"\"{text.Text}\" is cut to \"{Shown(text)}\""), .. ButtonsOutside(top)];
        for (int i = 0; i < lines.Count; i++)
        {
            var (at, text, words, place) = lines[i];
            if (place.x < -Slack || place.Right > Stage.AreaSize.X + Slack) clashes.Add($"\"{words}\" leaves the window");
            else if (BoxOf(place, drawn, at) is { } box && Leaves(place, box.Node.WorldBounds())) clashes.Add($"\"{words}\" leaves its box ({box.Node.name})");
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

    /// <summary>The last thing with an edge that was drawn under a line's middle. A mere rule is none.</summary>
    private static Graphic? BoxOf(Rect place, List<Graphic> drawn, int at)
    {
        for (int i = at - 1; i >= 0; i--)
            if (drawn[i] is RoundedBox or Image { Sprite: null } or Image { Form: ImageForm.NineSlice } && drawn[i].IsRunning && Strength(drawn[i]) > .6f
                && drawn[i].Node.WorldBounds() is var box && box.height >= place.height && box.Contains(place.Centre)
                && Clips(drawn[i].Node).All(clip => clip.Contains(place.Centre))) return drawn[i];
        return null;
    }

    private static bool Leaves(Rect place, Rect box) => place.x < box.x - Slack || place.Right > box.Right + Slack || place.y < box.y - Slack || place.Top > box.Top + Slack;

    // "Swap him with…" goes on in the list below it.
    private static bool IsCut(TextGraphic text) => !text.Text.EndsWith(" with…", StringComparison.Ordinal)
        && (text.Text.EndsWith('…') || Shown(text).EndsWith('…') || (text.CutBelow && text.Laid.LinesIn(text.Node.Height) < text.Laid.Lines.Count));

    private static string Shown(TextGraphic text) => text.CutBelow ? string.Join(" ", text.Laid.Lines.Take(text.Laid.LinesIn(text.Node.Height)).Select(line => line.Text)) : text.Laid.Text;

    private static IEnumerable<string> ButtonsOutside(Node top) => from button in top.FindAll<Button>()
        where button.IsRunning && FadeGroup.OpacityAt(button.Node) > .3f && !IsInAList(button.Node, across: true)
        let place = button.Node.WorldBounds()
        // A veil is larger than the window; what waits beside it has yet to come.
        where !place.Contains(Stage.AreaSize / 2) && place.Intersect(new(0, 0, Stage.AreaSize.X, Stage.AreaSize.Y)) is { width: > 0, height: > 0 }
        where place.x < -Slack || place.Right > Stage.AreaSize.X + Slack || (!IsInAList(button.Node, across: false) && (place.y < -Slack || place.Top > Stage.AreaSize.Y + Slack))
        select $"the button \"{button.Node.name}\" leaves the window";

    private static bool IsInAList(Node node, bool across) => node.Above<ScrollView>() is { } list && list.Across == across;

    private static float Strength(Graphic graphic) => graphic.Color.a * graphic.Tint.a * FadeGroup.OpacityAt(graphic.Node);

    private static bool IsSeen(TextGraphic text) => text.IsRunning && text.Text.Length > 0 && Strength(text) > .3f;

    private static IEnumerable<Line> LinesOf(TextGraphic text, int at)
    {
        var laid = text.Laid;
        for (int i = 0; i < laid.Lines.Count; i++)
        {
            var line = laid.Lines[i];
            if (line.Width <= 0 || (text.CutBelow && i >= laid.LinesIn(text.Node.Height))) continue;
            var start = text.LineStart(i);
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
        return MathF.Min(a.Right, b.Right) - MathF.Max(a.x, b.x) > Slack && MathF.Min(a.Top, b.Top) - MathF.Max(a.y, b.y) > Slack;
    }
}
