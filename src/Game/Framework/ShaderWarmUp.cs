using System.Collections;
using System.Diagnostics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Compiles the game's shaders a few at a time while a cover hides the page, so that none has to be compiled when it is first drawn.</summary>
public static class ShaderWarmUp
{
    public const int MsPerFrame = 6;

    public readonly record struct Variant(string path, params string[] keywords);

    private static readonly string[] OnCanvases =
        ["shaders/AvatarTonal", "shaders/UIMultiply", "StartMenu/UIAdditive", "shaders/UIMuted", "shaders/UISilhouette", "shaders/UILightning"];

    private static readonly List<string> missing = [];
    private static List<Variant>? queue;
    private static int next, frames;
    private static long workMs;

    public static bool Done => queue != null && next >= queue.Count;

    /// <summary>Shaders that are not there, each once.</summary>
    public static IReadOnlyList<string> Missing => missing;

    public static IEnumerator WhileShown()
    {
        do yield return null;
        while (!Step());
    }

    /// <summary>One frame's work; true when all is done.</summary>
    public static bool Step()
    {
        queue ??= Queue();
        if (Done) return true;
        var watch = Stopwatch.StartNew();
        do Warm(queue[next++]);
        while (!Done && watch.ElapsedMilliseconds < MsPerFrame);
        frames++;
        workMs += watch.ElapsedMilliseconds;
        if (Done) Log.Info($"[Perf] shaders warmed: {queue.Count} in {workMs}ms over {frames} frames");
        return Done;
    }

    // Clips are the stage's own work, and need no variant.
    private static List<Variant> Queue() => [.. OnCanvases.Select(path => new Variant(path))];

    private static void Warm(Variant variant)
    {
        if (Resources.Shader(variant.path) is { } shader) shader.Compile(variant.keywords.ToHashSet());
        else if (!missing.Contains(variant.path)) missing.Add(variant.path);
    }
}
