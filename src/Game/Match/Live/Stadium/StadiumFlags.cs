/*
 * Draws the flags that are up, each as a curved strip with a stripe and a shadow. Set or Seed
 * makes a CrowdLife.Clock, which decides what rises and when. Step fetches its list into up, and
 * Draw paints from that list. Celebrate and Rain act through the clock, while ColourOf picks the
 * colours only when drawing. Without flags there is no clock, and nothing is shown.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The flags that fans wave: a couple in quiet play, a burst at a boundary, a side's own when it celebrates.</summary>
public sealed class StadiumFlags : PenGraphic
{
    /// <summary>The stripe along each flag.</summary>
    public static readonly Color BAND = Color.White;

    /// <summary>How long a celebration can last, from the first rise to the last flag down.</summary>
    private const double CELEBRATION = CrowdLife.SPREAD + CrowdLife.RISE + CrowdLife.SIX_UP_MAX + CrowdLife.LOWER;

    private const int STEPS = 4;
    /// <summary>
    /// Both long sides of a strip, STEPS + 1 points each, so 10 here. Shared by all strips, and
    /// each call of Ribbon overwrites every point.
    /// </summary>
    private readonly Vector2[] ribbon = new Vector2[2 * (STEPS + 1)];

    private List<CrowdLife.Flag>? flags;
    private List<int>? pool, party;
    private CrowdLife.Clock? clock;
    private List<CrowdLife.Up>? up;
    private Color club = Color.White;
    private Color? batting, guest;
    private Color[] colours = [];
    /// <summary>
    /// now is the time of the last Step, which ColourOf compares with guestUntil.
    /// </summary>
    private double guestUntil, now;
    private bool still, wet;

    /// <summary>The part of the ground that the page shows; without a width everything is drawn.</summary>
    public Rect page;

    public bool Ready => clock != null;
    public int Up => up?.Count ?? 0;
    public IReadOnlyList<CrowdLife.Up>? Waving => up;
    public IReadOnlyList<int>? Pool => pool;
    public IReadOnlyList<int>? Party => party;
    /// <summary>
    /// Needs a list from Set, and an index such as an Up carries.
    /// </summary>
    public CrowdLife.Flag FlagOf(int index) => flags![index];

    public void Set(List<CrowdLife.Flag>? flags, List<int>? pool, List<int>? party, uint seed)
    {
        (this.flags, this.pool, this.party) = (flags, pool, party);
        Seed(seed);
    }

    /// <summary>
    /// Starts afresh with a new clock and drops the flags that are up. The seed feeds the dice that
    /// the clock draws from.
    /// </summary>
    public void Seed(uint seed)
    {
        clock = flags == null ? null : new(flags.Count, pool, party, new Gulls.Dice(seed).Next);
        up = null;
        Stage.PictureChanged();
    }

    /// <summary>
    /// Tells the running clock instead of replacing it, and keeps the lists so that a later Seed
    /// uses them too.
    /// </summary>
    public void Among(List<int> pool, List<int> party)
    {
        (this.pool, this.party) = (pool, party);
        clock?.Among(pool, party);
    }

    public void Colours(Color club, Color[]? others) { (this.club, colours) = (club, others ?? []); Stage.PictureChanged(); }

    public void Batting(Color muted) { batting = muted; Stage.PictureChanged(); }

    /// <summary>How many flags go up.</summary>
    public int Celebrate(bool six, bool held) => Celebrate(StageClock.GameTime, six, held);

    public int Celebrate(double now, bool six, bool held)
    {
        // Cleared even when no flag can rise, so the colour of an earlier celebration does not
        // carry over into this one.
        guest = null;
        return clock == null || still || wet ? 0 : clock.Celebrate(now, six, held);
    }

    /// <summary>In the colour of the side that celebrates.</summary>
    public int Celebrate(double now, Color side, bool held)
    {
        // This call clears guest, so the side's colour has to be set after it. When held, the
        // colour lasts until the next celebration; otherwise it ends after CELEBRATION.
        int raised = Celebrate(now, true, held);
        if (raised < 1) return 0;
        (guest, guestUntil) = (side, held ? double.MaxValue : now + CELEBRATION);
        return raised;
    }

    /// <summary>
    /// Flags are lowered only when rain begins, not on each call. While it lasts, Step asks the
    /// clock for 0 waving flags and Celebrate raises none.
    /// </summary>
    public void Rain(bool raining)
    {
        if (raining && !wet) clock?.Lower(StageClock.GameTime);
        wet = raining;
    }

    /// <summary>
    /// Read each time the component is switched on; a change of the setting in between waits for
    /// the next time.
    /// </summary>
    protected override void SwitchedOn() => still = ReducedMotion.Enabled;

    protected override void Step()
    {
        now = StageClock.GameTime;
        int before = Up;
        up = clock == null || still ? null : clock.Step(now, wet ? 0 : CrowdLife.WAVING);
        // Testing the old count as well gives one more redraw after the last flag has gone, which
        // wipes it from the picture.
        if (before > 0 || Up > 0) Stage.PictureChanged();
    }

    /// <summary>
    /// An extra flag takes the guest's colour while its time lasts, then the batting side's, then
    /// the club's. Others are the club's or take their number from colours, and a number out of
    /// range gives white: 5 among 3 colours, for example.
    /// </summary>
    public Color ColourOf(CrowdLife.Up one)
    {
        if (one.extra) return guest is { } side && guestUntil >= now ? side : batting ?? club;
        var flag = flags![one.index];
        return flag.club ? club : flag.colour >= 0 && flag.colour < colours.Length ? colours[flag.colour] : Color.White;
    }

    protected override void Draw(Pen pen, Rect rect)
    {
        if (up == null || flags == null) return;
        // All shadows lie below all flags.
        for (int i = 0; i < up.Count; i++) Cloth(pen, up[i], shadow: true);
        for (int i = 0; i < up.Count; i++) Cloth(pen, up[i], shadow: false);
    }

    private void Cloth(Pen pen, CrowdLife.Up one, bool shadow)
    {
        var flag = flags![one.index];
        var at = new Vector2((float)flag.x, (float)flag.y);
        // Skips a flag only when its foot is farther outside the page than length and width
        // together, as its cloth could otherwise still reach in.
        if (page.width > 0 && !page.Grown(Edges.All((float)(CrowdLife.LENGTH + CrowdLife.WIDTH))).Contains(at)) return;
        CrowdLife.Cloth(flag.way, flag.beat, one.into, one.raised, out _, out var middle, out var end);
        // Moved before b and c are worked out, so the whole cloth shifts with its foot.
        if (shadow) at += new Vector2((float)CrowdLife.SHADOW_DX, -(float)CrowdLife.SHADOW_DY);
        Vector2 b = at + new Vector2((float)middle.x, (float)middle.y), c = at + new Vector2((float)end.x, (float)end.y);
        if (shadow) { Ribbon(pen, at, b, c, (float)CrowdLife.WIDTH, Color.Black.WithAlpha((float)CrowdLife.SHADE)); return; }
        Ribbon(pen, at, b, c, (float)CrowdLife.WIDTH, ColourOf(one));
        // The same curve again, narrower and on top, makes the stripe.
        Ribbon(pen, at, b, c, (float)(CrowdLife.WIDTH * CrowdLife.STRIPE), BAND);
    }

    /// <summary>A strip of cloth along the curve from a to c that b pulls at.</summary>
    private void Ribbon(Pen pen, Vector2 a, Vector2 b, Vector2 c, float width, Color colour)
    {
        for (int i = 0; i <= STEPS; i++)
        {
            float t = i / (float)STEPS;
            // A quadratic Bézier curve and, below, its direction, which is needed to set the width
            // at right angles to it.
            var at = (1 - t) * (1 - t) * a + 2 * t * (1 - t) * b + t * t * c;
            var way = 2 * (1 - t) * (b - a) + 2 * t * (c - b);
            // The direction vanishes at an end where b meets a or c, so the straight line from a
            // to c stands in. If that is zero too, the width becomes 0 instead of a division by
            // zero.
            if (way.LengthSquared() < 1e-8f) way = c - a;
            float length = way.Length();
            var side = length == 0 ? default : new Vector2(-way.Y, way.X) * (width / 2 / length);
            ribbon[i] = at + side;
            // The second side is filled from the back, so the points run once round the outline:
            // step 0 fills 0 and 9, step 4 fills 4 and 5.
            ribbon[^(i + 1)] = at - side;
        }
        pen.Polygon(ribbon, colour);
    }
}
