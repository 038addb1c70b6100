using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The runs of a ball, beside the end of its line.</summary>
public sealed partial class FieldBallPlay
{
    /// <summary>The runs that are shown, or none.</summary>
    public string? runsShown => runsWords.Node.On ? runsWords.Text : null;

    private Label runsLabel()
    {
        var node = new Node("ball_runs", people) { Size = default, Position = default };
        var label = node.Write("", 14, GOLD, Align.MiddleCentre, bold: true);
        node.Add(new Outline { Color = SHADOW, Reach = new(LineRuns.EDGE, LineRuns.EDGE) });
        node.On = false;
        return label;
    }

    private void showRuns(Ball delivery, Vector2 to)
    {
        hideRuns();
        var words = LineRuns.Words(delivery);
        var page = stadium?.Page ?? PageAbove();
        if (words == null || page == null) return;
        float scale = people.WorldScale.X / page.WorldScale.X;
        if (!(scale > 0)) return;

        float size = LineRuns.Size(delivery);
        runsWords.Text = words;
        runsWords.Size = size;
        runsRest = new(1 / scale);
        runsWords.Node.Scale = runsRest;

        var free = stadium?.Page != null ? stadium.Shows : page.Rect.Grown(new(-6, 0, -6, 0));
        var box = new Vector2(runsWords.TextWidth + 2 * LineRuns.EDGE, size * LineRuns.DIGITS + 2 * LineRuns.EDGE);
        var centre = LineRuns.AtOnPage(out var side, onPage(page, CommentaryShot.STRIKER), onPage(page, to), box, free);
        if (stadium?.Page != null && centre.X - box.X / 2 < free.x + COMMENTARY_TAB_WIDE && centre.Y - box.Y / 2 < free.y + COMMENTARY_TAB_HIGH)
            centre = LineRuns.AtOnPage(out side, onPage(page, CommentaryShot.STRIKER), onPage(page, to), box,
                free with { y = free.y + COMMENTARY_TAB_HIGH, height = free.height - COMMENTARY_TAB_HIGH });
        runsSide = side;
        runsWords.Node.Position = page.PointIn(people, centre) - people.Rect.Centre;
        runsWords.Color = GOLD.WithAlpha(0);
        runsWords.Node.On = true;
        runsMotion = Run(popRuns());
    }

    /// <summary>The page that the field stands in, where no ground surrounds it.</summary>
    private Node? PageAbove()
    {
        Node? page = null;
        for (var node = Node; node.Parent != null; node = node.Parent) page = node.Parent;
        return page;
    }

    private Vector2 onPage(Node page, Vector2 at) => people.PointIn(page, people.Rect.Centre + at);

    private IEnumerator popRuns()
    {
        yield return tween(LineRuns.POP, t =>
        {
            float size = t < .7f ? .6f + .52f * Math.Clamp(t / .7f, 0, 1) : 1.12f - .12f * Math.Clamp((t - .7f) / .3f, 0, 1);
            runsWords.Node.Scale = runsRest * size;
            runsWords.Color = GOLD.WithAlpha(Math.Clamp(t / .7f, 0, 1));
        });
        runsMotion = null;
    }

    private void fadeRuns(float seconds)
    {
        if (!runsWords.Node.On || runsFading) return;
        stopRunsMotion();
        runsWords.Node.Scale = runsRest;
        runsFading = true;
        float from = runsWords.Color.a;
        runsMotion = Run(then(tween(seconds, t => runsWords.Color = GOLD.WithAlpha((1 - t) * from)), () =>
        {
            runsMotion = null;
            hideRuns();
        }));
    }

    private void hideRuns()
    {
        stopRunsMotion();
        runsFading = false;
        runsWords.Node.On = false;
    }

    private void stopRunsMotion()
    {
        runsMotion?.Stop();
        runsMotion = null;
    }

    /// <summary>As it stands between its two motions.</summary>
    private void RestRuns()
    {
        runsWords.Node.Scale = runsRest;
        runsWords.Color = GOLD;
    }
}
