/*
 * Builds the ready-made tweens: each factory hands the constructor a target, a callback that notes
 * the start value, and a step that writes the value for a given t. Most properties go through the
 * two Change helpers, which share that pattern for a float and a Vector2. The start value lives in
 * a local variable caught by both callbacks, so it is read when the tween runs the first of them,
 * not when the factory is called.
 */
using System.Numerics;

namespace Kestova.Engine;

public partial class Tween
{
    public static Tween Move(Node node, Vector2 to, double seconds, double delay = 0) =>
        Change(node, () => node.Position, v => node.Position = v, to, seconds, delay);

    /// <summary>
    /// Writes X alone, so it can run beside MoveY on the same node, where two Move tweens would
    /// overwrite each other.
    /// </summary>
    public static Tween MoveX(Node node, float to, double seconds, double delay = 0) =>
        Change(node, () => node.X, v => node.X = v, to, seconds, delay);

    public static Tween MoveY(Node node, float to, double seconds, double delay = 0) =>
        Change(node, () => node.Y, v => node.Y = v, to, seconds, delay);

    public static Tween Resize(Node node, Vector2 to, double seconds, double delay = 0) =>
        Change(node, () => node.Size, v => node.Size = v, to, seconds, delay);

    public static Tween Widen(Node node, float to, double seconds, double delay = 0) =>
        Change(node, () => node.Width, v => node.Width = v, to, seconds, delay);

    public static Tween Scale(Node node, Vector2 to, double seconds, double delay = 0) =>
        Change(node, () => node.Scale, v => node.Scale = v, to, seconds, delay);

    public static Tween Scale(Node node, float to, double seconds, double delay = 0) => Scale(node, new Vector2(to), seconds, delay);

    /// <summary>To an angle, all the way: never "the shortest way".</summary>
    public static Tween Turn(Node node, float to, double seconds, double delay = 0) =>
        Change(node, () => node.Turn, v => node.Turn = v, to, seconds, delay);

    /// <summary>
    /// The end is relative to the angle found at the start. Steps are reckoned from there and not
    /// added up, so rounding doesn't pile up.
    /// </summary>
    public static Tween TurnBy(Node node, float by, double seconds, double delay = 0)
    {
        float from = 0;
        return new(node, () => from = node.Turn, t => node.Turn = from + by * t, seconds, delay);
    }

    public static Tween Colour(Graphic graphic, Color to, double seconds, double delay = 0)
    {
        Color from = default;
        return new(graphic, () => from = graphic.Color, t => graphic.Color = from + (to - from) * t, seconds, delay);
    }

    /// <summary>
    /// Puts the new alpha on the colour the graphic has at that step, so a change of its other
    /// channels meanwhile survives.
    /// </summary>
    public static Tween Fade(Graphic graphic, float to, double seconds, double delay = 0) =>
        Change(graphic, () => graphic.Color.a, v => graphic.Color = graphic.Color.WithAlpha(v), to, seconds, delay);

    public static Tween Fade(FadeGroup group, float to, double seconds, double delay = 0) =>
        Change(group, () => group.Opacity, v => group.Opacity = v, to, seconds, delay);

    /// <summary>Any number, through a call for each step.</summary>
    public static Tween Number(float from, float to, double seconds, Action<float> step, double delay = 0) =>
        new(null, null, t => step(from + (to - from) * t), seconds, delay);

    /// <summary>Whole numbers; the end is exact.</summary>
    public static Tween Number(int from, int to, double seconds, Action<int> step, double delay = 0) =>
        new(null, null, t => step(t >= 1 ? to : (int)Math.Round(from + ((double)to - from) * t)), seconds, delay);

    /// <summary>A call after some time.</summary>
    public static Tween After(double seconds, Action call) => new Tween(null, null, null, seconds, 0).OnComplete(call);

    /// <summary>Out by an amount and back to rest, in one swing.</summary>
    public static Tween Punch(Node node, float by, double seconds)
    {
        Vector2 rest = default;
        // The sine goes from 0 through 1 at t = 0.5 back to 0, so the scale peaks at rest + by
        // halfway. Linear keeps the swing even: under OutQuad the peak would come after 0.29 of
        // the time.
        return new Tween(node, () => rest = node.Scale, t => node.Scale = rest + new Vector2(by * MathF.Sin(t * MathF.PI)), seconds, 0)
            .Ease(Engine.Ease.Linear);
    }

    private static Tween Change(object target, Func<float> read, Action<float> write, float to, double seconds, double delay)
    {
        float from = 0;
        // At t == 1 the target itself is written, as from + (to - from) may miss it by rounding.
        // Other values aren't clamped, so a curve like OutBack can carry the value past its end.
        return new(target, () => from = read(), t => write(t == 1 ? to : from + (to - from) * t), seconds, delay);
    }

    private static Tween Change(object target, Func<Vector2> read, Action<Vector2> write, Vector2 to, double seconds, double delay)
    {
        Vector2 from = default;
        // The same rule as for floats, applied to both coordinates with one t.
        return new(target, () => from = read(), t => write(t == 1 ? to : from + (to - from) * t), seconds, delay);
    }
}
