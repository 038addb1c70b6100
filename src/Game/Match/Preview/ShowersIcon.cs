/*
 * Gives the places of sun and cloud in a weather icon, scaled by its size, and animates the rain.
 * Fall cuts one texture into three upright strips and lets each loop through DropAt, which sets
 * place and opacity for a moment of the fall. The tweens go into the caller's list.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Where sun and cloud stand in a square weather icon, and the drops that fall through it. Rectangles run from the icon's upper left corner, y down.</summary>
public static class ShowersIcon
{
    public const string Drops = "no_atlas/rain/drops";
    private const float DropSeconds = .75f, DropFrom = -.14f, DropTo = .24f, DropSlant = -.32f, DropFadeIn = .15f, DropFadeOut = .3f;
    /// <summary>
    /// Edges are shares of the texture's width, one strip between each pair; DropBehind holds each
    /// strip's lag as a share of the loop.
    /// </summary>
    private static readonly float[] DropEdges = [0, .415f, .6316667f, 1], DropBehind = [0, .45f, .8f];

    public static Rect Sun(float size, bool sunny, bool showers) =>
        showers ? new(0, -.06f * size, .56f * size, .56f * size) : new(0, 0, (sunny ? 1 : .72f) * size, (sunny ? 1 : .72f) * size);

    public static Rect Cloud(float size, bool showers) =>
        showers ? new(.16f * size, -.1f * size, .92f * size, .8f * size) : new(.16f * size, .08f * size, .92f * size, .92f * size);

    /// <summary>Adds three falling drops; the list gets their endless motions.</summary>
    public static void Fall(Node icon, float size, List<Tween> tweens)
    {
        var texture = Resources.Texture(Drops);
        for (int k = 0; k < 3; k++)
        {
            float left = DropEdges[k] * size, share = DropEdges[k + 1] - DropEdges[k], behind = DropBehind[k];
            var drop = new Node($"Drop {k + 1}", icon).PlaceFromCorner(left, 0, share * size, size);
            var view = drop.Add(new TextureView { Texture = texture, Window = new(DropEdges[k], 0, share, 1), TakesTaps = false });
            if (texture == null) view.Color = Color.Clear;
            if (texture == null || !Stage.InPlay || ReducedMotion.Enabled) continue;
            // Sets the pose the loop starts from. A lag of .45 starts at .55, and the modulo wraps
            // it to 0 once the tween passes .45.
            DropAt(drop, view, left, size, (1 - behind) % 1);
            tweens.Add(Tween.Number(0f, 1f, DropSeconds, t => DropAt(drop, view, left, size, (t + 1 - behind) % 1)).Ease(Ease.Linear).Loops(-1).BoundTo(drop));
        }
    }

    public static void DropAt(Node drop, Graphic image, float left, float size, float t)
    {
        // At size 100 a drop goes from 14 above its place to 24 below it, drifting left by about
        // 12.
        float fallen = DropFrom + (DropTo - DropFrom) * Math.Clamp(t, 0, 1);
        drop.Position = new Vector2(left + fallen * DropSlant * size, -fallen * size);
        // Opacity is 0 at both ends of the fall, which hides the jump back to the top.
        image.Color = image.Color.WithAlpha(t < DropFadeIn ? t / DropFadeIn : t > 1 - DropFadeOut ? (1 - t) / DropFadeOut : 1);
    }

    /// <param name="rainAt">Minutes after midnight.</param>
    public static string Sky(bool sunny, double? rainAt) => rainAt is { } at ? RainWords.Sky(at) : sunny ? "Sunny" : "Cloudy";
}
