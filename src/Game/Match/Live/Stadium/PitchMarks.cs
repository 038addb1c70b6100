/*
 * Turns a list of blots into one mesh, a tinted quad for each, all sharing a round texture. Show
 * replaces everything shown before, so callers pass the complete list each time.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Round blots on the pitch, stretched and turned: where balls landed, footmarks, sawdust.</summary>
public sealed class PitchMarks : MeshGraphic
{
    /// <param name="turn">Degrees, clockwise.</param>
    public readonly record struct Blot(Vector2 at, Vector2 radii, float turn, Color colour);

    private readonly List<Blot> blots = [];

    /// <summary>
    /// Opaque out to 7/8 of the radius, then fading to nothing at the rim: .95 of the way out gives
    /// .4.
    /// </summary>
    public PitchMarks() => Texture = MatchLights.Made("blot", 32, (u, v) => Color.White.WithAlpha(Math.Clamp((1 - MathF.Sqrt(u * u + v * v)) * 8, 0, 1)));

    protected override bool IsStill => true;

    public int count => blots.Count;
    public IReadOnlyList<Blot> shown => blots;

    public void Show(List<Blot> all)
    {
        // Copied, because MatchPitch reuses its list for the next blots.
        blots.Clear();
        blots.AddRange(all);
        Clear();
        foreach (var blot in blots)
        {
            // Negated to turn clockwise with y upwards: at 90 degrees, along points down and up
            // points right.
            var (sin, cos) = MathF.SinCos(-blot.turn * MathF.PI / 180);
            Vector2 along = new Vector2(cos, sin) * blot.radii.X, up = new Vector2(-sin, cos) * blot.radii.Y;
            AddQuad(blot.at - along - up, blot.at - along + up, blot.at + along + up, blot.at + along - up, blot.colour);
        }
        Changed();
    }
}
