using System.Collections;
using System.Numerics;
using Kestova.Engine;
using static Kestova.Screens.FieldDots;

namespace Kestova.Screens;

/// <summary>Somebody's way on or off the field, with a bend at the gate.</summary>
/// <param name="fade">Of a fielder, who fades as a group.</param>
internal readonly record struct BentWay(Node who, FadeGroup? fade, Vector2 from, Vector2 gate, Vector2 to, float delay, float seconds)
{
    public const float RUN_EASE = 1.6f;

    /// <summary>Where a field has no dugout.</summary>
    public static readonly Vector2 openGate = InningsWalkout.Point(150, 135);

    /// <param name="on">He comes onto the field, and into sight.</param>
    /// <param name="most">How well he is seen on the grass.</param>
    public IEnumerator Walk(bool on, float most = 1)
    {
        var way = this;
        float first = Vector2.Distance(from, gate), second = Vector2.Distance(gate, to), total = MathF.Max(.0001f, first + second);
        Show(from, on ? 0 : most);
        if (delay > 0) yield return Wait.Seconds(delay);
        yield return tween(seconds, p =>
        {
            float e = p >= 1 ? 1 : 1 - MathF.Pow(1 - p, RUN_EASE), d = e * total;
            var at = d <= first
                ? Vector2.Lerp(way.from, way.gate, first == 0 ? 1 : Math.Clamp(d / first, 0, 1))
                : Vector2.Lerp(way.gate, way.to, Math.Clamp((d - first) / MathF.Max(.0001f, second), 0, 1));
            way.Show(at, most * MathF.Min(1, 5 * (on ? e : 1 - e)));
        });
    }

    public void Show(Vector2 at, float alpha)
    {
        who.Position = at;
        if (fade != null) fade.Opacity = alpha;
        else setAlpha(who.Get<Image>()!, alpha);
    }
}
