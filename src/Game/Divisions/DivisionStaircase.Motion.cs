using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The stairs in time: every frame all pieces take their pose for the seconds since the climb began, so that a
/// page can start, hold or show them, and a rebuild goes on where time stands.
/// </summary>
public sealed partial class DivisionStaircase
{
    private const float RiseStep = .05f, RiseTime = .26f, StampAfter = .12f, LitAfter = .32f, ClimbStep = .15f, LightTime = .45f, LiftTime = .5f, TagAfter = .12f,
        TagTime = .3f, PulseAfter = .4f, PulseCycle = 2.4f, HopTime = .4f, SwapTime = .35f, WonTime = .6f, WonScale = 1.25f, GoalColour = .65f,
        MutedSaturation = .3f, MutedBrightness = .55f;

    private float drawTime, litAt, climbTime, moveAt, goalAt;
    private double climbStart = -1000, hopAt = -1000;
    private int hopDivision = -1, litFrom = -1, won = -1, goal = -1;
    private bool celebrating;
    private ShapeGraphic? wonGlow;

    /// <summary>On the motion clock.</summary>
    public double ClimbStart => climbStart;

    /// <summary>Seconds after the climb's start at which the light reaches the lit step.</summary>
    public float LightAt => litAt + climbTime;

    /// <summary>Seconds after the climb's start at which the last trophy begins to drop.</summary>
    public float TagDropAt => Math.Max(steps.Count - 1, 0) * RiseStep + StampAfter;

    /// <summary>Begins the arrival.</summary>
    public void Climb() { if (ReducedMotion.Enabled) Show(); else climbStart = MotionClock.Now; }

    /// <summary>Everything stands at its end.</summary>
    public void Show() => climbStart = -1000;

    /// <summary>Nothing shows before <see cref="Climb"/>.</summary>
    public void Hold() => climbStart = double.PositiveInfinity;

    /// <summary>Lands something on the page as the trophies land on their steps.</summary>
    public static void StampPose(Node box, Graphic? art, float p)
    {
        var (scale, turn, alpha) = Stamp.At(p);
        box.Scale = new(scale);
        box.Turn = turn;
        if (art != null) art.Color = art.Color.WithAlpha(alpha);
    }

    /// <summary>A season's end: the light moves from the old step to the new one. All but the times are step indexes, -1 for none.</summary>
    /// <param name="moveAt">Seconds after the climb's start.</param>
    /// <param name="wonStep">Its trophy was won.</param>
    /// <param name="goalStep">Next season's aim warms up at <paramref name="goalAt"/>.</param>
    public void Celebrate(int from, float moveAt, int wonStep, int goalStep, float goalAt)
    {
        if (!Built) return;
        (this.moveAt, this.goalAt, won, goal, celebrating) = (moveAt, goalAt, wonStep, goalStep, true);
        litFrom = Math.Clamp(from, 0, steps.Count - 1);
        pulse.Node.On = tag.On = false;
        // An arrival's step waits in the dark for its light; this one is lit from the first frame.
        steps[lit].fill.Color = Color.White;
        var laid = steps.Select(stair => stair.geometry).ToArray();
        if (litFrom != lit)
        {
            fromPath = new(this, laid, litFrom, Palette.Lit, PathWidth, glows: true);
            fromPath.MoveBehind(litPath);
        }
        foreach (int i in new[] { litFrom, lit, won, goal })
            if (i >= 0 && i < steps.Count && !shining.ContainsKey(i)) shining[i] = new(muted);
        for (int i = 0; i < steps.Count; i++) steps[i].trophy.Material = shining.GetValueOrDefault(i, muted);
        if (won >= 0 && won < steps.Count) DrawWonGlow(steps[won]);
        Pose();
    }

    private void DrawWonGlow(Stair stair)
    {
        var step = stair.geometry;
        float side = 1.7f * MathF.Max(TrophyWidth(step), TrophyHeight(step));
        var node = Place(Rect("won glow", Node), step.centre - side / 2, step.top - TrophyHeight(step) / 2 - side / 2, side, side);
        node.MoveBefore(stair.trophy.Node);
        wonGlow = node.Add(new ShapeGraphic
        {
            // Falls off with the square of the distance from the edge.
            Draws = (sketch, rect) => sketch.Disc(rect.Centre, rect.width / 2, Fill.Radial(rect.Centre, rect.width / 2,
                [.. Enumerable.Range(0, 9).Select(i => (i / 8f, Color.White.WithAlpha(.6f * (1 - i / 8f) * (1 - i / 8f))))])),
        });
    }

    private void Time()
    {
        climbTime = lit * ClimbStep;
        drawTime = (steps.Count - 1) * RiseStep + RiseTime;
        litAt = (steps.Count - 1) * RiseStep + StampAfter + LitAfter;
    }

    protected override void LateStep() => Pose();

    private void Pose()
    {
        if (!Built) return;
        float t = (float)Math.Clamp(MotionClock.Now - climbStart, -1e6, 1e6);
        for (int i = 0; i < steps.Count; i++) Rise(steps[i], t - RiseStep * i);
        if (celebrating) PoseCelebration(t); else PoseArrival(t);
    }

    private static float Share(float t, float time) => Math.Clamp(t / time, 0, 1);

    private static void Rise(Stair stair, float t)
    {
        stair.fill.Node.Scale = new(1, Ease(Share(t, RiseTime)));
        float p = Share(t - StampAfter, Stamp.Time);
        StampPose(stair.trophy.Node, stair.trophy, p);
        stair.shadow.Color = Color.White.WithAlpha(.85f * EaseOut(p));
    }

    private static void Colour(Material material, float share) => material
        .Set("_Saturation", MutedSaturation + (1 - MutedSaturation) * share).Set("_Brightness", MutedBrightness + (1 - MutedBrightness) * share);

    /// <summary>Up quickly and back, passing its end on both ways.</summary>
    private static float Bounce(float p, float turn, Func<float, float> ease) => p < turn ? ease(p / turn) : 1 - ease((p - turn) / (1 - turn));

    private void PoseArrival(float t)
    {
        float sinceLight = t - LightAt, light = Share(sinceLight, LightTime), lift = Share(sinceLight, LiftTime);
        var own = steps[lit];
        float grey = .6f + .4f * EaseOut(light);
        own.fill.Color = new(grey, grey, grey);
        Colour(shining[lit], Math.Clamp(Overshoot(lift), 0, 1));
        if (lift is > 0 and < 1) own.trophy.Node.Scale *= 1 + .14f * Bounce(lift, .4f, Overshoot);

        float hop = ReducedMotion.Enabled ? 1 : (float)((MotionClock.Now - hopAt) / HopTime);
        if (hop is > 0 and < 1 && steps.Find(stair => stair.geometry.division == hopDivision) is { } tapped)
            tapped.trophy.Node.Scale *= 1 + .1f * Bounce(hop, .3f, EaseOut);

        road.Draw(road.Length * Share(t, drawTime));
        if (climbTime <= 0) litPath.Fade(EaseOut(Share(t - litAt, LightTime)));
        else
        {
            float length = litPath.Length * EaseInOut(Share(t - litAt, climbTime));
            litPath.Draw(length);
            litPath.GlowTo(length);
        }
        spot.Color = Color.White.WithAlpha(EaseOut(light));

        float drop = Ease(Share(sinceLight - TagAfter, TagTime));
        tagFade.Opacity = drop;
        tag.Y = -TagFoot(own.geometry) + 8 * (1 - drop);

        float cycle = sinceLight < PulseAfter || ReducedMotion.Enabled ? 1 : (sinceLight - PulseAfter) % PulseCycle / PulseCycle;
        float swell = EaseOut(cycle / .7f);
        pulse.Color = Palette.Lit.WithAlpha(cycle < .7f ? .8f * (1 - swell) : 0);
        pulse.Node.Scale = new(.55f + .95f * swell);
    }

    private void PoseCelebration(float t)
    {
        bool moved = t >= moveAt;
        float swap = EaseOut(Share(t - moveAt, SwapTime));
        for (int i = 0; i < steps.Count; i++)
        {
            bool shines = i == (moved ? lit : litFrom);
            steps[i].fill.Shown = shines ? litLook : plain;
            steps[i].label.Color = shines ? Palette.Lit : StepLabel;
        }
        foreach (var (i, material) in shining)
        {
            float colour = i == litFrom ? 1 : 0;
            colour += ((i == lit || i == won ? 1 : 0) - colour) * swap;
            if (i == goal) colour += (GoalColour - colour) * EaseOut(Share(t - goalAt, SwapTime));
            Colour(material, Math.Clamp(colour, 0, 1));
        }
        float r = (t - moveAt) / WonTime;
        if (wonGlow != null)
        {
            if (r is >= 0 and < 1) steps[won].trophy.Node.Scale *= 1 + (WonScale - 1) * Bounce(r, .4f, Overshoot);
            wonGlow.Color = VornColor.GOLD.color.WithAlpha(moved ? swap : 0);
        }
        float length = road.Length * Share(t, drawTime);
        road.Draw(length);
        litPath.Draw(fromPath == null ? MathF.Min(length, litPath.Length) : litPath.Length);
        litPath.Fade(fromPath == null ? 1 : swap);
        fromPath?.Draw(MathF.Min(length, fromPath.Length));
        fromPath?.Fade(1 - swap);
        spot.Color = Color.White.WithAlpha(EaseOut(Share(t - moveAt, LightTime)));
    }
}
