using System.Collections.Concurrent;
using System.Diagnostics;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The matches of all kinds that are played to see whether the live match still looks the same.</summary>
public static class MatchTapes
{
    /// <summary>The longest begin first.</summary>
    private static readonly MatchTape[] all =
    [
        .. Several("taps", 6, (name, seed) => new(name, "match-day", seed, SimulationSpeed.MEDIUM) { Taps = true }),
        .. Several("again", 4, (name, seed) => new(name, "match-day", 10 + seed, SimulationSpeed.MEDIUM) { Again = true }),
        .. Several("calm", 3, (name, seed) => new(name, "match-day", 20 + seed, SimulationSpeed.FAST) { Calm = true }),
        .. Several("farewell", 3, (name, seed) => new(name, "farewell", seed, SimulationSpeed.MEDIUM)),
        .. Several("cup", 2, (name, seed) => new(name, "champions-league", seed, SimulationSpeed.MEDIUM)),
        .. Several("rain", 3, (name, seed) => new(name, "rain-delay", seed, SimulationSpeed.MEDIUM)),
        .. Several("fast", 4, (name, seed) => new(name, "match-day", 30 + seed, SimulationSpeed.VERY_FAST)),
        .. Several("super-over", 9, (name, seed) => new(name, "super-over", seed, SimulationSpeed.MEDIUM)),
    ];

    private static IEnumerable<MatchTape> Several(string kind, uint count, Func<string, uint, MatchTape> make) =>
        Enumerable.Range(1, (int)count).Select(number => make($"{kind}-{number}", (uint)number));

    public static MatchTape[] Called(string only) => Array.FindAll(all, tape => tape.Name.Contains(only));

    /// <summary>
    /// Plays them side by side, each in a program of its own: none shows in another, and each can be played again alone.
    /// False when one of them logged an error.
    /// </summary>
    public static bool Play(string folder, MatchTape[] tapes)
    {
        string program = Environment.ProcessPath!;
        string[] self = Path.GetFileNameWithoutExtension(program) == "dotnet" ? [Environment.GetCommandLineArgs()[0]] : [];
        int bad = 0;
        var oneByOne = Partitioner.Create(tapes, EnumerablePartitionerOptions.NoBuffering);
        Parallel.ForEach(oneByOne, new() { MaxDegreeOfParallelism = Environment.ProcessorCount }, tape =>
        {
            using var match = Process.Start(program, [.. self, "--matches", folder, "--only", tape.Name]);
            match.WaitForExit();
            if (match.ExitCode != 0) Interlocked.Increment(ref bad);
        });
        return bad == 0;
    }

    /// <summary>The first line of each match that an earlier run doesn't have, and how many more there are.</summary>
    public static string[] Against(string earlier, string folder, MatchTape[] tapes) => [.. tapes.Select(tape =>
    {
        string[] before = Read(tape.FileIn(earlier)), now = Read(tape.FileIn(folder)), others = [.. now.Except(before)];
        return now.SequenceEqual(before) ? "" : $"{tape.Name}: {(others is [var first, ..] ? $"{first.Trim()}, and {others.Length - 1} more of {now.Length} lines" : "it ends earlier")}";
    }).Where(line => line.Length > 0)];

    private static string[] Read(string file) => File.Exists(file) ? File.ReadAllLines(file) : [];
}
