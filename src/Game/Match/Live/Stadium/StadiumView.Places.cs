using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How the ground lies on the page, and what of it shows.</summary>
public sealed partial class StadiumView
{
    /// <summary>Lays the ground over a field: from then on their units are the same.</summary>
    public void Fit(Node field)
    {
        if (Ground == null) return;
        Ground.Scale = new(field.WorldScale.X / Clip!.WorldScale.X);
        if (Clip.LocalPoint(field.WorldPoint(field.Rect.Centre)) is { } to && Clip.LocalPoint(Ground.WorldPoint(default)) is { } now) Ground.Position += to - now;
        fitted = field;
        SeatPress();
        FitCrowd();
    }

    private void SeatPress()
    {
        if (fitted == null || Level <= 0) return;
        if (Press != null && Press.Node.Parent != fitted) { Press.Node.Destroy(); Press = null; }
        Press ??= PressView.On(fitted);
        Press.Seat(Level);
    }

    /// <summary>u of the page to a unit of the ground.</summary>
    private float Zoom => Ground!.WorldScale.X / Page!.WorldScale.X;

    /// <summary>The part of the page, in its own frame, that is left for shows.</summary>
    public Rect Shows
    {
        get
        {
            if (Page == null) return default;
            var page = Page.Rect;
            return new(page.x + FADE, page.y + Bottom, page.width - 2 * FADE, page.height - Bottom - TOP);
        }
    }

    /// <summary>A point of the ground in the frame of the page.</summary>
    public Vector2 OnPage(Vector2 at) => Ground == null ? default : Ground.PointIn(Page!, at);

    /// <summary>A point of the page, counted from its upper left corner, y down.</summary>
    public Vector2 FromTop(Vector2 onPage) => new(onPage.X - Page!.Rect.x, Page.Rect.Top - onPage.Y);

    /// <summary>The same for the part that is left for shows.</summary>
    public SixLandings.Area ShownArea
    {
        get
        {
            Vector2 high = FromTop(new(Shows.x, Shows.Top)), low = FromTop(new(Shows.Right, Shows.y));
            return new(high.X, high.Y, low.X, low.Y);
        }
    }

    /// <summary>The place of a card about something at a point of the page.</summary>
    public SixLandings.Frame CardFor(Vector2 at) => SixLandings.FrameFor(FromTop(at), FromTop(OnPage(default)), ShownArea, Page!.Width);

    /// <summary>Where a six comes down that is hit towards a point: there, if the page shows it, else at the edge of what it shows.</summary>
    public Vector2 SixTo(Vector2 to)
    {
        float length = to.Length();
        if (art == null || Ground == null || length == 0) return to;
        var way = to / length;
        var (left, right, top, bottom) = Sides(art.sixMargin, 0);
        float farthest = float.MaxValue;
        if (way.X > 0) farthest = right / way.X; else if (way.X < 0) farthest = left / way.X;
        if (way.Y > 0) farthest = MathF.Min(farthest, top / way.Y); else if (way.Y < 0) farthest = MathF.Min(farthest, bottom / way.Y);
        return way * MathF.Max(art.sixFront, MathF.Min(length, farthest));
    }

    /// <summary>The stands that show.</summary>
    public bool Window(out BeachBall.Box box)
    {
        box = default;
        if (art == null || Ground == null || Zoom <= 0) return false;
        var (left, right, top, bottom) = Sides(0, (float)BeachBall.MARGIN);
        box = new(left, right, top, bottom);
        return true;
    }

    /// <summary>Where people may wave who shall be seen.</summary>
    public bool CrowdWindow(out CrowdLife.Box box)
    {
        box = default;
        if (art == null || Ground == null || Zoom <= 0 || Page!.Width <= 0) return false;
        var (left, right, top, bottom) = Sides((float)CrowdLife.INSIDE, 0);
        box = new(left, right, top, bottom);
        return true;
    }

    /// <summary>The shown part of the ground, in its units.</summary>
    /// <param name="inset">In u of the page.</param>
    /// <param name="margin">In units of the ground.</param>
    private (float Left, float Right, float Top, float Bottom) Sides(float inset, float margin)
    {
        var page = Page!.Rect;
        var middle = OnPage(default);
        float zoom = Zoom, half = MathF.Min(page.width / 2, SIDE_SIX);
        return ((MathF.Max(page.x, middle.X - half) + inset - middle.X) / zoom + margin, (MathF.Min(page.Right, middle.X + half) - inset - middle.X) / zoom - margin,
            (page.Top - TOP - inset - middle.Y) / zoom - margin, (page.y + Bottom + inset - middle.Y) / zoom + margin);
    }

    /// <summary>The fans of the level, as far as the beach ball goes.</summary>
    public List<BeachBall.Point>? Fans => art == null || Level <= 0 ? null : fans ??= StadiumArt.FansAt(Level);

    /// <summary>Tells the flags which fans are in the picture.</summary>
    private void FitCrowd()
    {
        if (flags == null || crowdFlags == null || !CrowdWindow(out var box)) return;
        Vector2 clipLow = Corner(Clip!, Clip!.Rect.Min), clipHigh = Corner(Clip, Clip.Rect.Max), pageLow = Corner(Page!, Page!.Rect.Min), pageHigh = Corner(Page, Page.Rect.Max);
        var visible = Rect.Between(new(MathF.Max(clipLow.X, pageLow.X), clipLow.Y), new(MathF.Min(clipHigh.X, pageHigh.X), clipHigh.Y));
        if (flags.Ready && box == crowdFit && visible == crowdShows) return;
        (crowdFit, crowdShows) = (box, visible);
        flags.page = cards!.page = visible;
        var pool = CrowdLife.Pool(crowdFlags, box);
        var party = CrowdLife.Party(crowdFlags, pool);
        if (flags.Ready) flags.Among(pool, party); else flags.Set(crowdFlags, pool, party, (uint)StageClock.TickCount);

        Vector2 Corner(Node node, Vector2 local) => node.PointIn(Ground!, local);
    }
}
