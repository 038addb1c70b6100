/*
 * Paints a tower crane and its load, and offers the load drawing that the lorry and mobile crane
 * use too. The crane's marks on the ground are a pass of their own; DrawCrane then gets the
 * geometry from UpgradeBuilders.CraneAt and lays mast, jib and hook over each other in an order
 * that depends on where the jib points. Points go through cam.View to the page, where y runs down.
 * The methods share one pen: its points buffer is overwritten by one shape after another, and its
 * alpha, set for a pass, must be back at 1 at the end.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// Tower cranes, and whatever hangs on a hook.
public sealed partial class BuildersGraphic
{
    /// <summary>
    /// Page units to a metre at this site: the ground's own scale times the camera's.
    /// </summary>
    private static float Metre(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s) => s.G.pm * cam.s;

    private void DrawCraneOnGround(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Moment m)
    {
        // The shadow grows with the mast, to .45 of its risen height: 40 high and half risen gives
        // 40 * .5 * .45 = 9. On the page it falls to the right, .42 down for each 1 across.
        float px = Metre(cam, s), wide = s.section * px, far = .45f * s.mast * m.rise * px;
        var foot = cam.View(s.crane);
        pen.alpha = m.craneSee;
        pen.Line(foot, foot + new Vector2(far, .42f * far), MathF.Max(.8f * wide, 1.5f), GroundCarePen.Fade(SHADE, .2f), round: false);
        pen.Dot(foot + new Vector2(.2f, .12f) * wide, 1.25f * wide, 1.25f * wide * s.G.E, GroundCarePen.Fade(SHADE, .24f));
        pen.Dot(foot, .95f * wide, .95f * wide * s.G.E, PAD);
        pen.alpha = 1;
    }

    /// <param name="sway">Of a hook that was tapped.</param>
    private void DrawCrane(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Moment m, float sway)
    {
        if (m.craneSee <= 0) return;
        var c = UpgradeBuilders.CraneAt(s, m, sway);
        pen.alpha = m.craneSee;
        // A negative sine is taken as a jib reaching away from the viewer. The mast then stands in
        // front and is painted last, over jib, hook and load; otherwise it goes first and they
        // cover it.
        bool pointsAway = MathF.Sin(c.angle) < 0;
        if (!pointsAway) Mast(cam, s, c, m.rise);
        Jib(cam, s, c, m.rise);
        HookAndLoad(cam, s, c, m);
        if (pointsAway) Mast(cam, s, c, m.rise);
        pen.alpha = 1;
    }

    /// <summary>Two chords with braces between them.</summary>
    private void Truss(int bays, Color32 chord, Color32 brace, Vector2 a0, Vector2 a1, Vector2 b0, Vector2 b1, float wide)
    {
        // Even joints lie on chord a and odd ones on chord b, so a single stroke makes the zigzag:
        // with 4 bays, joints 0, 2 and 4 sit at 0, .5 and 1 along a, joints 1 and 3 at .25 and .75
        // along b. There must be at least one bay, or 0 / 0 gives NaN, and pen.points needs room
        // for bays + 1. The chords come afterwards to cover the braces' ends.
        for (int i = 0; i <= bays; i++) pen.points[i] = i % 2 == 0 ? Vector2.Lerp(a0, a1, i / (float)bays) : Vector2.Lerp(b0, b1, i / (float)bays);
        pen.Stroke(bays + 1, MathF.Max(.6f * wide, .6f), brace);
        pen.Line(a0, a1, wide, chord);
        pen.Line(b0, b1, wide, chord);
    }

    private void Mast(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Crane c, float rise)
    {
        // The same deep as in Jib: the peak's base has to meet the jib's upper chord, which starts
        // at that height above c.top.
        float wide = s.section * Metre(cam, s), member = MathF.Max(.16f * wide, 1), deep = .75f * wide * s.G.C * rise;
        Vector2 foot = cam.View(c.foot), top = cam.View(c.top), apex = cam.View(c.apex), half = new(wide / 2, 0), up = new(0, -deep);
        pen.Fill(foot - half, foot + half, top + half, top - half, GroundCarePen.Fade(PAINT_SHADE, .4f));
        // Two bays to a section of risen mast, so the lattice gains bays as it rises instead of
        // stretching them: 40 high, half risen, with sections of 2 gives 10 sections and 20 bays.
        // Max keeps two bays when hardly anything stands yet.
        Truss(2 * Math.Max(1, (int)MathF.Round(s.mast * rise / s.section)), PAINT, PAINT_SHADE, foot - half, top - half, foot + half, top + half, member);
        pen.Line(foot + half, top + half, member, PAINT_SHADE);

        (pen.points[0], pen.points[1], pen.points[2]) = (top - half + up, top + half + up, apex);
        pen.Fill(3, PAINT);
        // Only the first corner is replaced. The right corner and the apex are still in the
        // buffer, so this fill shades the right part of the same triangle.
        pen.points[0] = top + new Vector2(.1f * wide, 0) + up;
        pen.Fill(3, PAINT_SHADE);
        pen.Line(top - 1.24f * half, top + 1.24f * half, MathF.Max(.3f * wide, 1.4f), PAINT_DARK, round: false);

        // The cab sits on the side of the mast to which the jib points, and its window is moved
        // further that way.
        int side = MathF.Cos(c.angle) < 0 ? -1 : 1;
        float x = top.X + .72f * wide * side, across = .52f * wide * rise, y = top.Y - .15f * deep, h = .85f * wide * s.G.C * rise;
        Box(x - across, x + across, y - h, y + .5f * h, CAB);
        x += .25f * across * side;
        Box(x - .7f * across, x + .7f * across, y - .75f * h, y - .05f * h, GLASS);
    }

    private void Box(float left, float right, float top, float bottom, Color32 colour) => pen.Fill(new(left, top), new(right, top), new(right, bottom), new(left, bottom), colour);

    private void Jib(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Crane c, float rise)
    {
        float wide = s.section * Metre(cam, s), member = MathF.Max(.16f * wide, 1), deep = .75f * wide * s.G.C * rise;
        Vector2 top = cam.View(c.top), tip = cam.View(c.tip), tail = cam.View(c.tail), up = new(0, -deep);
        // The .36 sets only how many braces the rear arm gets; its length comes from c.tail.
        Truss(Math.Max(2, (int)MathF.Round(.36f * s.jib / s.section)), PAINT_SHADE, PAINT_DARK, top, tail, top + up, tail + up, member);
        var weight = Vector2.Lerp(top, tail, .82f);
        float half = .75f * wide * rise, low = weight.Y + 1.1f * wide * s.G.C * rise;
        Box(weight.X - half, weight.X + half, weight.Y - .2f * deep, low, WEIGHT);
        Box(weight.X + .3f * half, weight.X + half, weight.Y - .2f * deep, low, WEIGHT_SHADE);
        // The upper chord slopes down to this point on the lower one, 94% of the way out, so the
        // jib tapers, while the rear arm keeps its depth.
        var end = Vector2.Lerp(top, tip, .94f);
        Truss(Math.Max(4, (int)MathF.Round(s.jib / s.section)), PAINT, PAINT_SHADE, top, tip, top + up, end, member);
        (pen.points[0], pen.points[1], pen.points[2]) = (Vector2.Lerp(top + up, end, .66f), cam.View(c.apex), tail + up);
        pen.Stroke(3, MathF.Max(.55f * member, .7f), PAINT_DARK);
    }

    private void HookAndLoad(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Crane c, in UpgradeBuilders.Moment m)
    {
        float px = Metre(cam, s), wide = s.section * px, member = MathF.Max(.16f * wide, 1);
        Vector2 trolley = cam.View(c.trolley), hook = cam.View(c.hook), half = new(member, 0);
        pen.Line(trolley - half, trolley + half, MathF.Max(.34f * wide, 1.6f), PAINT_DARK, round: false);
        pen.Line(trolley, hook, MathF.Max(.5f * member, .7f), CABLE);
        // The load fades on its own within the crane's fading. The alpha has to return to craneSee
        // before the hook is painted, or the hook would fade with the load. DrawPiece must run
        // before Slings, which need the points it finds.
        if (m.load > .01f)
        {
            pen.alpha = m.load * m.craneSee;
            DrawPiece(s.G, UpgradeBuilders.LoadOf(s.load), cam.View(c.loadA), cam.View(c.loadB), px, 1, out var slungA, out var slungB);
            Slings(hook, slungA, slungB, MathF.Max(.4f * member, .6f));
            pen.alpha = m.craneSee;
        }
        HookBlock(hook, MathF.Max(.26f * wide, 1.2f));
    }

    private void Slings(Vector2 hook, Vector2 a, Vector2 b, float wide)
    {
        pen.Line(hook, a, wide, CABLE);
        // Equal points mean a load held at one place, as DrawPiece reports for one that stands; a
        // single wire is enough.
        if (a != b) pen.Line(hook, b, wide, CABLE);
    }

    private void HookBlock(Vector2 at, float b) => Box(at.X - b, at.X + b, at.Y - b, at.Y + .6f * b, HOOK);

    /// <summary>A load between two points of the page, and where its slings hold it.</summary>
    /// <param name="bow">How far an arch has taken its shape, 0..1.</param>
    private void DrawPiece(UpgradeBuilders.Ground G, UpgradeBuilders.Load load, Vector2 a, Vector2 b, float px, float bow, out Vector2 slungA, out Vector2 slungB)
    {
        // At least 2 page units, so that a thin load stays visible from afar.
        float w = MathF.Max(load.thick * px, 2);
        (slungA, slungB) = (a, b);
        // A standing load hangs by its end a alone, so both slings get that point. An arch finds
        // its own points on the curve, and anything else is held at its two ends.
        if (load.stands) { Pole(G, load, a, b, px, w); slungB = a; }
        else if (load.arch > 0) Arch(load, a, b, load.arch * px * G.C * bow, w, out slungA, out slungB);
        else
        {
            if (load.paned) Panel(load, a, b, new(0, load.drop * px * G.C), w);
            pen.Line(a + new Vector2(0, .3f * w), b + new Vector2(0, .3f * w), w, load.shade, round: false);
            pen.Line(a, b, .72f * w, load.colour, round: false);
        }
    }

    /// <summary>With a lamp at its upper end.</summary>
    private void Pole(UpgradeBuilders.Ground G, UpgradeBuilders.Load load, Vector2 a, Vector2 b, float px, float w)
    {
        var right = new Vector2(.3f * w, 0);
        pen.Line(a + right, b + right, w, load.shade, round: false);
        pen.Line(a, b, .72f * w, load.colour, round: false);
        // wide counts from the pole's middle to either side, high is the whole depth along the
        // pole from a, which must therefore be the upper end. The rim is .22 of the smaller, so
        // the inner fill always keeps some size and leaves a border of the shade around the glow.
        float wide = MathF.Max(load.head.X * px * .5f * G.C, 2.5f), high = MathF.Max(load.head.Y * px * .5f * G.C, 2.5f), rim = .22f * MathF.Min(wide, high);
        var along = GroundCare.Unit(b - a);
        var across = new Vector2(-along.Y, along.X);
        Lamp(0, load.shade);
        Lamp(rim, load.glow);

        void Lamp(float inset, Color32 colour)
        {
            Vector2 top = a + along * inset, foot = a + along * (high - inset), side = across * (wide - inset);
            pen.Fill(top - side, top + side, foot + side, foot - side, colour);
        }
    }

    private void Arch(UpgradeBuilders.Load load, Vector2 a, Vector2 b, float high, float w, out Vector2 slungA, out Vector2 slungB)
    {
        // The slings take joints 3 and 7, 30% and 70% along, where the curve has sin(.3 * pi),
        // about .81, of its height. Another number of pieces needs other joints there.
        const int PIECES = 10;
        pen.Line(a, b, MathF.Max(.3f * w, .8f), load.shade, round: false);
        // Half a sine wave: nothing at the ends, the full height in the middle. With high at 0 the
        // arch lies flat on the line from a to b.
        for (int i = 0; i <= PIECES; i++) pen.points[i] = Vector2.Lerp(a, b, i / (float)PIECES) - new Vector2(0, high * MathF.Sin(MathF.PI * i / PIECES));
        (slungA, slungB) = (pen.points[3], pen.points[7]);
        pen.Stroke(PIECES + 1, w, load.shade);
        pen.Stroke(PIECES + 1, .6f * w, load.colour);
    }

    private void Panel(UpgradeBuilders.Load load, Vector2 a, Vector2 b, Vector2 down, float w)
    {
        // Glass lets a little of what is behind it show and gets a frame and a glint; other panes
        // are solid, with the last 38% toward b darker and a rail along the foot.
        pen.Fill(a, b, b + down, a + down, GroundCarePen.Fade(load.pane, load.glass ? .82f : 1));
        if (load.glass)
        {
            (pen.points[0], pen.points[1], pen.points[2], pen.points[3], pen.points[4]) = (a, b, b + down, a + down, a);
            pen.Stroke(5, MathF.Max(.4f * w, .8f), load.colour);
            pen.Line(a + .25f * down, Vector2.Lerp(a, b, .3f), MathF.Max(.25f * w, .6f), GLINT);
            return;
        }
        var shaded = Vector2.Lerp(a, b, .62f);
        pen.Fill(shaded, b, b + down, shaded + down, GroundCarePen.Tone(load.pane, -.2f));
        pen.Line(a + down, b + down, MathF.Max(.6f * w, 1), load.colour, round: false);
    }
}
