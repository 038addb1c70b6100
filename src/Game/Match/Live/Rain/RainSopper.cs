using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The machine that dries the field, and the sawdust that the groundsmen leave.</summary>
public sealed class RainSopper
{
    public const string ROOT = "no_atlas/rain/sopper/";

    public sealed record Heap(string name, Rect box);

    public readonly record struct Bit(Vector2 at, float r, float delay, float strength, Color colour);

    public float scatter, lands, small;
    public List<Heap> heaps = [];
    public List<Bit> bits = [];

    public static RainSopper? Load() => null;

    public float Landed(float t, float delay) => t > delay ? 1 : 0;
}
