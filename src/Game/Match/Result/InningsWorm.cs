/*
 * Draws a match as run lines in a box and animates them in. Draw settles the goal and both axes,
 * makes a Frame that turns overs and runs into places, then adds grid, target line, innings lines,
 * flag and tags in that order, as later nodes lie above earlier ones. Every motion goes to the
 * caller through track, paired with an action that sets its end state, so the chart can be
 * finished at once. Those actions check that their node still exists.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A match as a chart: runs over the overs, a line for each innings, a dot for each wicket, and the target with its
/// flag. Places in it count from the lower left corner of its box, y up.
/// </summary>
public static class InningsWorm
{
    /// <summary>How the target comes into view.</summary>
    public enum Target { Sweep, Fade }

    private const float DesignWidth = 272, DesignHeight = 132;

    /// <summary>The column at the right in which each line's end is named.</summary>
    private const float TagColumn = 76, TagHeight = 24, TagsApart = .22f;

    /// <summary>
    /// Seconds from the start. The first line runs from .35 to 1.45, where the target's sweep
    /// begins; the second runs from 1.25 to 2.35. The sweep ends at 1.8, just after the flag starts
    /// to pop at 1.75.
    /// </summary>
    private const float LineDelay = .35f, LineDraw = 1.1f, NextLine = .9f, FadeSeconds = .2f, TargetSweepAt = 1.45f, TargetSweep = .35f, FlagAt = 1.75f, FlagPop = .45f,
        TargetFadeAt = .15f;
    private const float Dash = 4, DashGap = 3, TargetThickness = 1.5f, FlagHeight = 15, FlagWidth = 10, WicketDot = 7.6f, WicketFill = 5.2f;

    private static readonly Color Muted = VornColor.TEXT_MUTED, Gold = VornColor.GOLD;

    /// <summary>
    /// Keeps the design's proportions in whole units: a width of 300 gives 145.6, rounded to 146.
    /// </summary>
    public static float HeightFor(float width) => MathF.Round(width * DesignHeight / DesignWidth, MidpointRounding.ToEven);

    /// <summary>The top of the runs' axis.</summary>
    public static int Scale(int runs) => (int)Math.Ceiling((runs + 16) / 25.0) * 25;

    public static List<MatchEndSummary.WormPoint> Points(Inning inning)
    {
        // Overs without a ball are left out, so the last one here is the one in progress or the
        // last bowled. Its ball count goes along because that over may be incomplete.
        var overs = inning.overs.FindAll(over => over.balls.Count > 0);
        return MatchEndSummary.Worm([.. overs.Select(over => over.getBowlerRunsConceded() + over.getByes() + over.getLegByes())],
            [.. overs.Select(over => over.balls.Count(ball => ball.isWicketTaken()))], overs is [.., var last] ? last.numBallsBowled() : 0, inning.runsScored);
    }

    /// <summary>Where overs and runs lie in the box.</summary>
    private sealed class Frame(float w, float h, int overs, int runs)
    {
        /// <summary>
        /// Margins grow with the width, but TagColumn stays 76. In a box of 272 by 132 the chart is
        /// 190 wide and 104 high, so over 10 of 20 lies at x = 6 + 95 = 101.
        /// </summary>
        public readonly float left = 6 * w / DesignWidth, top = 10 * w / DesignWidth, bottom = 18 * w / DesignWidth;
        public readonly int overs = overs;

        public float X(float over) => left + over / overs * (w - left - TagColumn);
        public float Y(float score) => bottom + score / runs * (h - top - bottom);
    }

    /// <param name="track">Gets each motion with what puts its end in place.</param>
    /// <param name="target">None without a chase.</param>
    /// <param name="goal">The runs that win; below 1 it follows from the first innings.</param>
    /// <param name="goalOvers">The overs for them; below 1 those of the first innings.</param>
    public static void Draw(Node box, float w, float h, Inning first, Inning? second, Target? target, Action<Tween, Action> track, int goal, int goalOvers)
    {
        // A goal given by the caller may differ from the first innings' score plus one, and so may
        // its overs; values below 1 fall back to the first innings.
        if (goal < 1) goal = first.runsScored + 1;
        if (goalOvers < 1) goalOvers = first.getNumOversInMatch();
        // The axis takes the longest of the three. With 20 overs in the first innings and a goal
        // over 15, it runs to 20 and the target line stops at 15.
        int overs = Math.Max(goalOvers, Math.Max(first.getNumOversInMatch(), second?.getNumOversInMatch() ?? 0));
        var frame = new Frame(w, h, overs, Scale(target == null ? first.runsScored : Math.Max(goal - 1, first.runsScored)));
        Grid(box, frame, h);
        // Below the innings' lines; its flag stands above them.
        var line = target == null ? null : targetLine(box, frame.X(0), frame.X(goalOvers), frame.Y(goal));

        Color one = ColourOf(first), other = second == null ? Palette.Paper : ColourOf(second);
        // Only the second innings gives way, so the first keeps its club's colour.
        if (MatchEndSummary.TooClose(one, other)) other = Palette.Paper;
        var tags = new List<(Inning inning, float y, float delay)>();
        foreach (var (inning, colour, delay) in new[] { (first, one, LineDelay), (second, other, LineDelay + NextLine) })
        {
            // A line needs two points. An innings with fewer gets no tag either, and a missing
            // second innings is skipped here.
            if (inning == null || Points(inning) is not { Count: > 1 } points) continue;
            Line(box, frame, points, colour, delay, track);
            // Tags are placed from the top of the box, so the height is turned over; the tag fades
            // in when its line is fully drawn.
            tags.Add((inning, h - frame.Y(points[^1].runs), delay + LineDraw));
        }
        if (line != null) Flag(line, targetFlag(box, frame.X(goalOvers), frame.Y(goal)), target!.Value, track);
        Tags(box, w, h, tags, track);
    }

    private static Color ColourOf(Inning inning) => ClubColours.InMatch(inning.battingTeam) is { } colour ? colour : Palette.Paper;

    private static void Grid(Node box, Frame frame, float h)
    {
        for (int n = 5; n <= frame.overs; n += 5)
        {
            // Place and Fill count y downwards from the top, unlike Frame.Y, hence h - bottom for
            // the axis.
            SuperOverDraw.Fill($"grid {n}", box, Color.White.WithAlpha(.08f), frame.X(n) - .5f, frame.top, 1, h - frame.top - frame.bottom);
            SuperOverDraw.Label($"axis {n}", box, n.ToString(), 10, Muted, Align.MiddleCentre).Node.Place(frame.X(n) - 12, h - frame.bottom + 3, 24, 12);
        }
        SuperOverDraw.Fill("base", box, Color.White.WithAlpha(.25f), frame.left, h - frame.bottom, frame.X(frame.overs) - frame.left, 1);
    }

    private static void Line(Node box, Frame frame, List<MatchEndSummary.WormPoint> points, Color colour, float delay, Action<Tween, Action> track)
    {
        var worm = new Node("innings", box).Fill().Add(new MatchWormGraphic { points = [.. points.Select(point => new Vector2(frame.X(point.over), frame.Y(point.runs)))], Color = colour });
        worm.SetReveal(0);
        // SetReveal(0) above hides the line through the delay; the second action shows all of it
        // if the motion is cut short.
        track(Tween.Number(0f, 1f, LineDraw, worm.SetReveal, delay).Ease(Ease.InOutSine).RealTime(), () => { if (worm.Exists) worm.SetReveal(1); });
        foreach (var point in points.Where(point => point.wickets > 0))
        {
            var dot = disc("wicket", box, frame.X(point.over), frame.Y(point.runs), WicketDot, Palette.Popup);
            // The fill is a child of the dot, so it fades with it, and leaves a rim of (7.6 - 5.2)
            // / 2 = 1.2 in the popup's colour.
            disc("wicket fill", dot, WicketDot / 2, WicketDot / 2, WicketFill, colour);
            // Times each dot to about when the line reaches it: over 10 of 20 comes .55 s into the
            // drawing. The floor of 1 keeps a very short innings from dividing by zero.
            fade(dot, delay + point.over / MathF.Max(1, points[^1].over) * LineDraw, track);
        }
    }

    private static void Flag(Node line, Node flag, Target target, Action<Tween, Action> track)
    {
        if (target == Target.Fade)
        {
            fade(line, TargetFadeAt, track);
            fade(flag, TargetFadeAt, track);
            return;
        }
        // The full length must be read before the width is set to 0, as both the tween and its end
        // action need it.
        float length = line.Width;
        line.Width = 0;
        track(Tween.Widen(line, length, TargetSweep, TargetSweepAt).Ease(Ease.OutQuad).RealTime(), () => { if (line.Exists) line.Width = length; });
        flag.Scale = new(.3f);
        track(Tween.Scale(flag, 1, FlagPop, FlagAt).Ease(Ease.OutBack).RealTime(), () => { if (flag.Exists) flag.Scale = new(1); });
        fade(flag, FlagAt, track);
    }

    /// <summary>Crest and score at the end of each line; two that would touch move apart.</summary>
    private static void Tags(Node box, float w, float h, List<(Inning inning, float y, float delay)> tags, Action<Tween, Action> track)
    {
        // Applies only when both innings have a tag. In a height of 132 they must be 29.04 apart:
        // tags at 50 and 60 have their mean at 55 and move to 40.48 and 69.52. The sign of half
        // keeps the upper one on top.
        if (tags is [var a, var b] && MathF.Abs(a.y - b.y) < TagsApart * h)
        {
            float mean = (a.y + b.y) / 2, half = TagsApart * h / 2 * (a.y <= b.y ? 1 : -1);
            (tags[0], tags[1]) = (a with { y = mean - half }, b with { y = mean + half });
        }
        foreach (var (inning, y, delay) in tags)
        {
            var tag = new Node("end " + inning.battingTeam.name, box).Place(w - TagColumn + 4, y - TagHeight / 2, TagColumn - 4, TagHeight);
            SuperOverDraw.Crest("crest", tag, inning.battingTeam, 0, 1, 22);
            var score = SuperOverDraw.Label("score", tag, inning.getScoreForDisplay(), 14, Color.White, Align.MiddleLeft);
            score.Wrap = false;
            score.Node.Place(25, 0, TagColumn - 29, TagHeight);
            fade(tag, delay, track);
        }
    }

    // ---- pieces -------------------------------------------------------------------------------------

    private static Node AtCorner(string name, Node parent, float x, float y, Vector2 pivot, Vector2 size) =>
        new(name, parent) { Anchor = default, Pivot = pivot, Growth = size, Position = new(x, y) };

    public static Node disc(string name, Node parent, float x, float y, float size, Color colour)
    {
        var node = AtCorner(name, parent, x, y, new(.5f), new(size));
        node.Add(new SmoothDiscGraphic { Color = colour, TakesTaps = false });
        return node;
    }

    /// <summary>Its width cuts the dashes, so that it can be swept in.</summary>
    private static Node targetLine(Node box, float x0, float x1, float y)
    {
        var line = AtCorner("target", box, x0, y, new(0, .5f), new(x1 - x0, 4));
        line.Add<RectClip>();
        // The last dash is cut to what is left: a length of 10 gets one of 4 at 0 and one of 3 at
        // 7.
        for (float at = 0; at < x1 - x0; at += Dash + DashGap)
        {
            var dash = new Node("dash", line) { Anchor = new(0, .5f), Pivot = new(0, .5f), Growth = new(MathF.Min(Dash, x1 - x0 - at), TargetThickness), Position = new(at, 0) };
            dash.Add(new Image { Color = Gold, TakesTaps = false });
        }
        return line;
    }

    private static Node targetFlag(Node box, float x, float y)
    {
        // The pivot at the bottom middle stands the flag on the line's end, and lets it grow from
        // there when it pops.
        var flag = AtCorner("flag", box, x, y, new(.5f, 0), new(2 * FlagWidth, FlagHeight));
        flag.Add(new TargetFlagGraphic { Color = Gold });
        return flag;
    }

    private static void fade(Node node, float delay, Action<Tween, Action> track)
    {
        var group = node.FindOrAdd<FadeGroup>();
        // Hidden at once, since the tween sets in only after its delay and the node would be seen
        // until then.
        group.Opacity = 0;
        track(Tween.Fade(group, 1, FadeSeconds, delay).RealTime(), () => { if (group.Exists) group.Opacity = 1; });
    }
}
