using System.Collections;
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The dots and lines of which people, ball and marks are made, and the motions that all of them share.</summary>
internal static class FieldDots
{
    public static Image dot(string name, Node parent, float size, Color colour) =>
        new Node(name, parent) { Size = new(size), Position = default }.Add(new Image { Sprite = Sprite.Disc, Color = colour, TakesTaps = false });

    /// <summary>A line that grows from its left end.</summary>
    public static Image bar(string name, Node parent, Color colour) =>
        new Node(name, parent) { Pivot = new(0, .5f), Size = default, Position = default }.Add(new Image { Color = colour, TakesTaps = false, Enabled = false });

    public static void stretch(Image line, Vector2 from, Vector2 to, float width)
    {
        var way = to - from;
        line.Node.Position = from;
        line.Node.Size = new(way.Length(), width);
        line.Node.Turn = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
        line.Enabled = way.LengthSquared() > .01f;
    }

    // ---- motions --------------------------------------------------------------------------------

    public static void setAt(Image image, Vector2 at) => image.Node.Position = at;

    public static void setAlpha(Image person, float alpha) => FieldMarker.On(person).Alpha = alpha;

    public static void fullSize(Image person)
    {
        setAlpha(person, 1);
        person.Node.Scale = Vector2.One;
    }

    public static float ease(float t) => t < .5f ? 2 * t * t : 1 - (2 - 2 * t) * (2 - 2 * t) / 2;

    /// <summary>The value at a time between keys of (time, value).</summary>
    public static float keyed(Vector2[] keys, float t)
    {
        for (int i = 1; i < keys.Length; i++)
        {
            Vector2 a = keys[i - 1], b = keys[i];
            if (t <= b.X) return a.Y + (b.Y - a.Y) * (t - a.X) / (b.X - a.X);
        }
        return keys[^1].Y;
    }

    public static IEnumerator tween(float seconds, Action<float> step) => Routine.Tween(seconds, step);

    public static IEnumerator then(IEnumerator job, Action done)
    {
        yield return job;
        done();
    }

    /// <summary>Waits, and then does a job.</summary>
    public static IEnumerator after(float seconds, IEnumerator job)
    {
        if (seconds > 0) yield return Wait.Seconds(seconds);
        yield return job;
    }

    /// <summary>Whether somebody sees a dot: it is on, and neither it nor what stands above it has faded away.</summary>
    public static bool shows(Graphic? dot) =>
        dot is { IsRunning: true } && dot.Color.a > .01f && FadeGroup.OpacityAt(dot.Node) > .01f;
}
