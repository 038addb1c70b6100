using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The foot of the ground's picture runs out into the page.</summary>
public sealed class StadiumViewportFade : ShapeGraphic
{
    private static readonly Color panel = Palette.Panel;

    /// <summary>Darker, for the pitch's name to stand on.</summary>
    public bool pitchCaption;

    protected override void Fill(Sketch sketch, Rect rect)
    {
        var (dark, early, late, faint) = pitchCaption ? (panel, .52f, .88f, .88f) : (SuperOverDraw.Page, .35f, .7f, .28f);
        sketch.Box(rect, 0, Engine.Fill.Linear(new(0, rect.Top), new(0, rect.y),
            (0, dark.WithAlpha(0)), (early, dark.WithAlpha(faint)), (late, dark.WithAlpha(pitchCaption ? 1 : .72f)), (1, dark)));
    }
}
