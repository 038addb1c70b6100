/*
 * Adds cracks and sawdust to the pitch, each built when first needed and then kept. Wear passes in
 * whether sawdust is due and how far the cracks have come, and Step moves a running scatter on
 * through StepSawdust. Sawdust can appear at once through SawdustFree, unless the rain's
 * groundsmen hold it, or in a timed scatter through ScatterSawdust. Both ways end in LaySawdust,
 * which builds the nodes and paints the first state.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Cracks, and the sawdust that dries the pitch after rain.</summary>
public sealed partial class MatchPitch
{
    private readonly List<(Node Heap, FadeGroup Fade)> heaps = [];
    private PitchCracks? cracks;
    private MatchDayCalendarItem? crackedDay;
    private RainSopper? dust;
    private Node? sawdust;
    private PitchMarks specks = null!;
    private RainOnThePage? rainPage;
    private bool sawdustDue;
    /// <summary>
    /// Game time at which the running scatter began; -1 while none runs.
    /// </summary>
    private double scatterFrom = -1;

    public void Cracks(int level, MatchDayCalendarItem? day)
    {
        // Compared before the new day is stored. Only a change within one match day may grow; on
        // another fixture the cracks are simply there.
        bool sameDay = day == crackedDay;
        crackedDay = day;
        if (cracks == null)
        {
            if (level == 0) return;
            cracks = new Node("cracks", Node) { Size = default, Position = default }.Add(new PitchCracks());
            cracks.Node.MoveAfter(wear.Node);
            OwnCanvas.Give(cracks.Node);
        }
        // Reads cracks.level before Show overwrites it, so a first crack, from level 0 to 1, can
        // still grow.
        cracks.Show(level, surface == "green", level != cracks.level && sameDay && Stage.InPlay && !ReducedMotion.Enabled);
    }

    // ---- sawdust ------------------------------------------------------------------------------------

    public bool sawdustDown => sawdust is { On: true };

    /// <summary>The groundsmen of the rain bring it themselves.</summary>
    private bool Held() => (rainPage ??= Node.Above<RainOnThePage>())?.holdsSawdust == true;

    private void Sawdust(bool due)
    {
        sawdustDue = due;
        // Wear may ask for this again and again. SawdustFree leaves sawdust that is down alone, so
        // a running scatter isn't cut short.
        if (due) { SawdustFree(); return; }
        scatterFrom = -1;
        if (sawdust != null) sawdust.On = false;
    }

    /// <summary>Lays it without a show, where it is due and nobody brings it.</summary>
    public void SawdustFree() { if (sawdustDue && !sawdustDown && !Held()) LaySawdust(false); }

    /// <summary>The moment at which the groundsmen throw it.</summary>
    public void ScatterSawdust() { sawdustDue = true; LaySawdust(true); }

    private void LaySawdust(bool scatter)
    {
        if (!BuildSawdust()) return;
        sawdust!.On = true;
        // Out of play no scatter starts, and PaintSawdust gets infinity, which stands for its end.
        scatterFrom = scatter && Stage.InPlay ? StageClock.GameTime : -1;
        PaintSawdust(scatterFrom >= 0 ? 0 : double.PositiveInfinity);
    }

    private bool BuildSawdust()
    {
        if (sawdust != null) return true;
        // A failed load leaves dust null, so the next call tries again.
        dust ??= ArtJson.OrNone(RainSopper.Load);
        if (dust == null || dust.heaps.Count == 0) return false;
        sawdust = new Node("sawdust", Node) { Size = default, Position = default };
        // Sawdust lies above the cracks in either order of making: cracks that come later are put
        // right after the wear, hence below it.
        sawdust.MoveAfter(cracks?.Node ?? wear.Node);
        foreach (var heap in dust.heaps)
        {
            if (Resources.Sprite(RainSopper.ROOT + heap.name) is not { } picture) continue;
            // The boxes count downwards.
            var middle = new Vector2(heap.box.x + heap.box.width / 2, -(heap.box.y + heap.box.height / 2));
            // The sign of y is turned: a box at y 10 with height 4 has its middle at -12.
            var node = new Node(heap.name, sawdust) { Size = heap.box.Size, Position = middle };
            node.Add(new Image { Sprite = picture, TakesTaps = false });
            heaps.Add((node, node.Add(new FadeGroup { TakesTaps = false })));
        }
        specks = new Node("specks", sawdust) { Size = default, Position = default }.Add(new PitchMarks());
        return true;
    }

    /// <param name="t">Seconds into the scatter.</param>
    private void PaintSawdust(double t)
    {
        // The heaps share one progress without delay, while each bit in SawdustBits waits for its
        // own.
        float landed = RainLanded(t, 0);
        foreach (var (heap, fade) in heaps)
        {
            heap.Scale = new(Grown(landed));
            fade.Opacity = landed;
        }
        specks.Show(SawdustBits(t));
    }

    private List<PitchMarks.Blot> SawdustBits(double t)
    {
        // The wear of the pitch fills this list too. PitchMarks.Show copies what it gets, so
        // either may clear it.
        keptBlots.Clear();
        foreach (var bit in dust!.bits)
            if (RainLanded(t, bit.delay) is > 0 and var landed)
                keptBlots.Add(new(new(bit.at.X, -bit.at.Y), new(bit.r * Grown(landed)), 0, bit.colour.WithAlpha(bit.strength * landed)));
        return keptBlots;
    }

    private float RainLanded(double t, float delay) => dust!.Landed((float)t, delay);

    /// <summary>
    /// Runs from small up to full size: with small at .4, a landed of .5 gives .7.
    /// </summary>
    private float Grown(float landed) => dust!.small + Math.Clamp(landed, 0, 1) * (1 - dust.small);

    private void StepSawdust()
    {
        if (scatterFrom < 0) return;
        double t = StageClock.GameTime - scatterFrom;
        // The last paint uses infinity, so the end state doesn't depend on when the frame fell.
        // After it, scatterFrom stops further paints.
        if (t >= dust!.scatter) (scatterFrom, t) = (-1, double.PositiveInfinity);
        PaintSawdust(t);
    }
}
