using System.Collections;
using System.Diagnostics;
using System.Reflection;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// One process that plays season after season on the pages. After each season it tells what is
/// still held: memory, nodes, pages that were left, matches that are over, and every static collection and event that grew.
/// </summary>
public static class Endurance
{
    /// <summary>Of each season so many matches are watched for so many frames each; what is left of them, and the rest, is played in one call.</summary>
    private const int WATCHED = 15, FRAMES = 1500;

    private static readonly List<WeakReference> left = [];
    private static readonly Dictionary<string, int> before = [];

    public static void Run(int seasons)
    {
        using var host = Relaunch.Open();
        host.WaitsForWorkers = true;
        PlayedCareers.Open("new");
        for (int season = 1; season <= seasons; season++)
        {
            Play(host);
            Report(season);
        }
    }

    private static void Play(HeadlessHost host)
    {
        for (int match = 0; GameManager.career.getUserNextFixture() is { } fixture; match++)
        {
            if (match < WATCHED) Watch(host, fixture);
            else PlayedCareers.PlayNextMatch(GameManager.career);
            if (match == 2) foreach (string page in Pages.Names.Order().ToArray()) Visit(host, page);
        }
        Visit(host, Scene.END_SEASON.name);
        DeveloperTools.NextSeason();
        host.Run(2);
        Visit(host, Scene.MAIN_MENU.name);
    }

    private static void Visit(HeadlessHost host, string page)
    {
        try { PageVisits.Open(page); }
        catch (ArgumentException) { return; }
        host.Run(.5);
        host.Png();
        if (Pages.Root is { } root) left.Add(new(root));
    }

    private static void Watch(HeadlessHost host, MatchDayCalendarItem fixture)
    {
        MatchEntrance.Start(fixture, fixture.homeTeam);
        var match = MatchController.currentMatchController!;
        left.Add(new(match));
        host.FrameSeconds = .05;
        for (int frame = 0; frame < FRAMES; frame++)
        {
            if (Overlay.AllOpen is [.., var top]) (top.AndroidBackWayOut() ?? top.Node.Find<Button>())?.Press();
            else if (GamePlayScene.live is { isPlaying: false } scene) scene.onClickNext();
            host.Draws = frame % 20 == 0;
            host.Frame();
        }
        host.FrameSeconds = 1 / 60.0;
        if (Pages.Root is { } root) left.Add(new(root));
        Visit(host, Scene.MAIN_MENU.name);
        // One that came to its end on the page is filed already.
        if (!match.scorecard.isEndOfMatch()) match.simulateGame();
    }

    private static void Report(int season)
    {
        // Twice: what has a finalizer goes a round later. What is free but kept by the runtime would blur the figures.
        for (int i = 0; i < 2; i++)
        {
            GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            GC.WaitForPendingFinalizers();
        }
        LargeBlocks.GiveBack();
        using var process = Process.GetCurrentProcess();
        long managed = GC.GetTotalMemory(true) >> 20, all = process.WorkingSet64 >> 20;
        var held = left.Where(one => one.IsAlive && one.Target != Pages.Root).Select(one => one.Target is Node node ? node.name : one.Target!.GetType().Name);
        Console.WriteLine($"season {season}: managed {managed} MB, process {all} MB, nodes {Stage.Roots.Sum(root => root.FindAll<Component>().Count())}, "
            + $"processor {process.TotalProcessorTime.TotalSeconds:0} s, held of {left.Count}: {string.Join(' ', held.CountBy(name => name).Select(one => one.Key + " " + one.Value))}");
        foreach (var (name, count) in Sizes())
        {
            if (before.TryGetValue(name, out int known) && count > known) Console.WriteLine($"    {name} {known} -> {count}");
            before[name] = count;
        }
    }

    /// <summary>How much each static collection and event of the game holds.</summary>
    private static IEnumerable<(string Name, int Count)> Sizes()
    {
        foreach (var type in new[] { typeof(Stage), typeof(Game), typeof(Scene) }.SelectMany(one => one.Assembly.GetTypes()).Where(type => !type.ContainsGenericParameters))
            foreach (var field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (!field.IsLiteral && !field.Name.StartsWith('<') && (typeof(ICollection).IsAssignableFrom(field.FieldType) || typeof(Delegate).IsAssignableFrom(field.FieldType) || field.FieldType.Name == "HashSet`1"))
                {
                    object? value = field.GetValue(null);
                    int count = value switch { ICollection many => many.Count, Delegate call => call.GetInvocationList().Length, null => 0, _ => (int)value.GetType().GetProperty("Count")!.GetValue(value)! };
                    yield return ($"{type.Name}.{field.Name}", count);
                }
    }
}
