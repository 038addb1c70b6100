/*
 * Places the club's tag, the dashed road and the goal's tag over the staircase and moves them to
 * suit a given time. Layout calls BuildStage, which makes these nodes anew for the current size,
 * stores their resting positions and lets SetKeys turn the move into key offsets. On each frame
 * Pose calls PoseTag, which adds the offset from KeyAt to the resting position and, if there is a
 * next aim, fades in the road and then the goal. PoseTag relies on the nodes being there, which
 * holds only once the stairs are built.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// The club's tag on the staircase and the dashed road to the next aim. y runs down.
public sealed partial class SeasonCelebrationView
{
    private const float TagHigh = 20, TagCrest = 16, TagIn = 3, TagWordGap = 3, TagOut = 6, GoalHigh = 16, GoalPad = 6, GoalPoint = 14, GoalPointMin = 6, TagClear = 2,
        Dash = 4, DashGap = 5, DashWide = 2, DashAlpha = .8f, TagRoom = 22, Point = 5.66f;

    private static readonly Color GoalFill = Color.Hex("#4A3A1C");

    private readonly List<Image> dashes = [];
    private Node? tag, goal;
    /// <summary>
    /// Where both tags stand at the end. Each pose starts from these and not from the frame before,
    /// so no error adds up.
    /// </summary>
    private Vector2 tagRest, goalRest;
    /// <summary>
    /// Offsets from tagRest, y running down, one for each entry of keyTimes. Both arrays need the
    /// same length, and the times must rise, since KeyAt divides by their differences.
    /// </summary>
    private (float X, float Y, float Angle)[] keys = [];
    private float[] keyTimes = [];

    private void BuildStage(Vector2 size)
    {
        stairs.Build(size, Finished.divisions, null, move.to, TagRoom, "", "");
        // -1 stands for no aim. Otherwise the last time is when the road has fully faded in: after
        // a stay .56 + .9 + .5 = 1.96.
        stairs.Celebrate(move.from, SeasonCelebration.LandAt(move), move.won, ahead?.to ?? -1, ahead == null ? -1 : ahead.after + SeasonCelebration.Moment + SeasonCelebration.AheadTime);
        over.Clear();
        dashes.Clear();
        tag = goal = null;
        // With no steps to stand on, tag stays null; LateStep checks Built too and so never poses
        // it.
        if (!stairs.Built) return;
        var to = stairs.StepAt(move.to);
        float foot = DivisionStaircase.TagFoot(to);

        tag = SuperOverDraw.Fill("tag", over, Palette.Lit, 0, 0, 0, 0).Node;
        tag.Add(new FadeGroup { AsOne = true });
        SuperOverDraw.Place(SuperOverDraw.Picture("crest", tag, crest).Node, TagIn, 2, TagCrest, TagCrest);
        var you = Text("words", tag, "YOU", 10, Palette.Ink, 4);
        // edge is the nearest that the tag's middle may come to either side of the stage. With a
        // word 22 wide the tag measures 3 + 16 + 3 + 22 + 6 = 50.
        float word = you.TextWidth, wide = TagIn + TagCrest + TagWordGap + word + TagOut, edge = DivisionStaircase.TagEdge(size.X) + wide / 2;
        SuperOverDraw.Place(you.Node, TagIn + TagCrest + TagWordGap, 0, word, TagHigh);
        float left = Math.Clamp(to.centre, edge, size.X - edge) - wide / 2;
        SuperOverDraw.Place(tag, left, foot - TagHigh, wide, TagHigh);
        tagRest = tag.Position;
        // Measured from the step's centre, so the point still marks the step when the clamp has
        // pushed the tag aside.
        AddPoint(tag, Palette.Lit, to.centre - left, TagHigh);
        SetKeys(stairs.StepAt(move.from), to, stairs.StepAt(Math.Min(move.from + 1, stairs.StepCount - 1)));
        if (ahead != null) BuildRoad(ahead, size.X, left + wide, foot - TagHigh);
        // The road and the goal were added later and would cover the tag.
        tag.MoveLast();
    }

    private static void AddPoint(Node parent, Color color, float x, float y)
    {
        // A square of 5.66 turned by 45 degrees is about 8 from corner to corner, so with its
        // middle on the parent's lower edge some 4 stick out.
        var point = SuperOverDraw.Fill("point", parent, color, x - Point / 2, y - Point / 2, Point, Point).Node;
        point.Turn = 45;
        point.MoveFirst();
    }

    private void SetKeys(DivisionStaircase.Step from, DivisionStaircase.Step to, DivisionStaircase.Step above)
    {
        // All offsets count from the resting place, so the last key is zero in each motion. A hop
        // peaks 34 above the higher of its two ends; Nearly reaches the step above, tilts there by
        // 10 and falls back.
        float foot = DivisionStaircase.TagFoot(to), dx = from.centre - to.centre, dy = DivisionStaircase.TagFoot(from) - foot,
            ux = above.centre - to.centre, uy = DivisionStaircase.TagFoot(above) - foot;
        (keys, keyTimes) = move.motion switch
        {
            SeasonCelebration.TagMove.Hop => (Keys((dx, dy, 0), (dx / 2, MathF.Min(dy, 0) - 34, 0), (0, 0, 0)), Times(0, .5f, 1)),
            SeasonCelebration.TagMove.Drop => (Keys((dx, dy, 0), (.7f * dx, dy - 12, 0), (0, 0, 0), (-4, 0, -8), (0, 0, 0)), Times(0, .3f, .75f, .85f, 1)),
            SeasonCelebration.TagMove.Nearly => (Keys((0, 0, 0), (ux / 2, uy - 30, 0), (ux, uy, 0), (ux, uy, 10), (ux / 2, uy - 10, 0), (0, 0, 0)),
                Times(0, .28f, .45f, .58f, .78f, 1)),
            _ => (Keys((0, 0, 0), (0, -20, 0), (0, 0, 0), (0, -9, 0), (0, 0, 0)), Times(0, .28f, .55f, .75f, 1)),
        };

        static (float X, float Y, float Angle)[] Keys(params (float X, float Y, float Angle)[] keys) => keys;
        static float[] Times(params float[] times) => times;
    }

    /// <summary>Along the tops of both steps and up or down between them.</summary>
    private void BuildRoad(SeasonCelebration.Ahead road, float width, float tagRight, float tagTop)
    {
        var from = stairs.StepAt(road.from);
        var to = stairs.StepAt(road.to);
        // The x of the upright leg, midway between the facing sides of the two steps, whichever of
        // them stands further left.
        float turn = from.left < to.left ? (from.left + from.width + to.left) / 2 : (to.left + to.width + from.left) / 2, gone = 0;
        Vector2[] path = [new(from.centre, from.top), new(turn, from.top), new(turn, to.top), new(to.centre, to.top)];
        for (int leg = 0; leg < 3; leg++)
        {
            Vector2 start = path[leg], way = path[leg + 1] - start;
            float length = way.Length();
            // Dividing by a length of 0 would give NaN positions.
            if (length <= 0) continue;
            way /= length;
            // Starting before the leg carries the pattern of 4 drawn and 5 empty round the corner.
            // After a leg of 20, gone % 9 is 2: the dash cut off at the corner goes on from 0 to
            // 2, and the next starts at 7.
            for (float at = -(gone % (Dash + DashGap)); at < length; at += Dash + DashGap)
            {
                float a = MathF.Max(at, 0), b = MathF.Min(at + Dash, length);
                if (b <= a) continue;
                Vector2 one = start + way * a, two = start + way * b, least = Vector2.Min(one, two), size = Vector2.Abs(two - one);
                bool flat = MathF.Abs(way.Y) < .001f;
                dashes.Add(flat ? SuperOverDraw.Fill("road ahead", over, Palette.Lit, least.X, least.Y - DashWide / 2, size.X, DashWide)
                    : SuperOverDraw.Fill("road ahead", over, Palette.Lit, least.X - DashWide / 2, least.Y, DashWide, size.Y));
            }
            gone += length;
        }

        goal = SuperOverDraw.Fill("goal", over, GoalFill, 0, 0, 0, 0).Node;
        goal.Add(new FadeGroup { AsOne = true });
        var says = Text("words", goal, road.tag, 10, Palette.Lit, 4);
        says.Node.Fill();
        float wide = says.TextWidth + 2 * GoalPad, foot = DivisionStaircase.TagFoot(to), x = to.centre - GoalPoint;
        // The goal would stand beside the tag, so it moves right to clear it, but no further than
        // 6 left of the step's centre, so that its point stays under it.
        if (foot > tagTop - TagClear) x = MathF.Min(MathF.Max(x, tagRight + TagClear), to.centre - GoalPointMin);
        x = MathF.Min(x, width - DivisionStaircase.TagEdge(width) - wide);
        // On narrow steps it would cover the next trophy, so it stands above the tag.
        if (x + wide > to.centre + .75f * to.width && foot > tagTop - TagClear) (x, foot) = (to.centre + GoalPointMin - wide, tagTop - TagClear);
        SuperOverDraw.Place(goal, x, foot - GoalHigh, wide, GoalHigh);
        goalRest = goal.Position;
        AddPoint(goal, GoalFill, to.centre - x, GoalHigh);
    }

    private void PoseTag(float t)
    {
        float shown = DivisionStaircase.Ease(Share(t, stairs.TagDropAt, TagTime));
        var (x, y, angle) = KeyAt(Share(t, SeasonCelebration.Moment, move.duration));
        tag!.Get<FadeGroup>()!.Opacity = shown;
        // Position runs up while the keys run down, hence the minus on y and, below, on the angle.
        // The first term lets the tag sink 8 into place as it fades in.
        tag.Position = tagRest + new Vector2(x, DropFrom * (1 - shown) - y);
        tag.Turn = -angle;
        if (ahead == null) return;
        float road = DashAlpha * CupDrawMotion.CssOut(Share(t, ahead.after + SeasonCelebration.Moment, SeasonCelebration.AheadTime));
        foreach (var dash in dashes) dash.Color = Palette.Lit.WithAlpha(road);
        // The goal starts .4 after the road, when most of the road's fade is over.
        float aim = DivisionStaircase.Ease(Share(t, ahead.after + SeasonCelebration.Moment + .4f, TagTime));
        goal!.Get<FadeGroup>()!.Opacity = aim;
        goal.Position = goalRest + new Vector2(0, DropFrom * (1 - aim));
    }

    private (float X, float Y, float Angle) KeyAt(float p)
    {
        // The easing covers the whole motion, not each stretch between two keys. For a hop an
        // eased p of .75 lies between the times .5 and 1, so share is .5 and the tag is halfway
        // from its peak to its rest.
        p = CupDrawMotion.Eased(.4f, .1f, .3f, 1, p);
        int k = 1;
        while (k < keys.Length - 1 && keyTimes[k] < p) k++;
        float share = Share(p, keyTimes[k - 1], keyTimes[k] - keyTimes[k - 1]);
        var (a, b) = (keys[k - 1], keys[k]);
        return (float.Lerp(a.X, b.X, share), float.Lerp(a.Y, b.Y, share), float.Lerp(a.Angle, b.Angle, share));
    }
}
