using System.Collections;
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// Five small motions. A new build of the page ends them all.
public sealed partial class ScorecardView
{
    private const float BarStep = .032f, RowStep = .045f, BarTime = .35f, DrawTime = 1.1f, PopAt = .9f, PopTime = .42f, RowTime = .32f, RowDrop = 8;

    private static float Slowing(float t) => 1 - MathF.Pow(1 - t, 3);

    private void Grow(List<Node> parts, Vector2 pivot, bool across, float delay = 0)
    {
        for (int i = 0; i < parts.Count; i++) Run(GrowOne(parts[i], pivot, delay + i * (across ? RowStep : BarStep), across));
    }

    private static IEnumerator GrowOne(Node part, Vector2 pivot, float delay, bool across)
    {
        part.MovePivot(pivot);
        Pose(0);
        yield return MotionClock.Wait(delay);
        yield return MotionClock.Over(BarTime, Pose);

        void Pose(float t) => part.Scale = across ? new(Slowing(t), 1) : new(1, Slowing(t));
    }

    private static IEnumerator Pop(Node part, float delay)
    {
        part.Scale = new(0);
        yield return MotionClock.Wait(delay);
        yield return MotionClock.Over(PopTime, t => part.Scale = new(t < .6f ? .2f + .95f * t / .6f : 1.15f - .15f * (t - .6f) / .4f));
    }

    private static IEnumerator Pulse(Graphic dot)
    {
        const double beat = 1.2;
        while (true)
        {
            double at = MotionClock.Now / beat % 2;
            dot.Color = dot.Color.WithAlpha(1 - .65f * (float)(at <= 1 ? at : 2 - at));
            yield return null;
        }
    }

    private static IEnumerator Reveal(MatchWormGraphic line) => MotionClock.Over(DrawTime, t => line.SetReveal(1 - (1 - t) * (1 - t)));

    private void Arrive(List<Node> rows)
    {
        for (int i = 0; i < rows.Count; i++) Run(RiseIn(rows[i], RowStep * (i % 10) + (i >= 10 ? .45f : 0)));
    }

    private static IEnumerator RiseIn(Node part, float delay)
    {
        var group = part.FindOrAdd<FadeGroup>();
        float opacity = group.Opacity;
        var place = part.Position;
        Pose(0);
        yield return MotionClock.Wait(delay);
        yield return MotionClock.Over(RowTime, Pose);

        void Pose(float t)
        {
            group.Opacity = Slowing(t) * opacity;
            part.Position = place - new Vector2(0, RowDrop * (1 - Slowing(t)));
        }
    }
}
