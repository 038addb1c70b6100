using System.Collections;
using System.Globalization;
using System.Text.Json;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Walks through the running game by a script that lies in the data folder: continues the saved career, opens pages, taps, scrolls
/// and takes numbered pictures. It works in a window too, on any machine.
/// </summary>
public sealed class DeviceQATour : Component
{
    public const string MarkerFileName = "deviceqa_tour.json", OutputFolder = "deviceqa_tour";
    private const double Patience = 120;

    /// <param name="steps">A verb, or a verb, a colon and what it is done to.</param>
    /// <param name="settle">Seconds before the picture of a new page.</param>
    public sealed record Marker(string[]? steps = null, float settle = 5);

    public Marker marker = new();

    /// <summary>Pictures taken.</summary>
    public int shot;

    /// <summary>Starts the tour when the data folder holds its script.</summary>
    internal static void BeginIfAsked()
    {
        string path = Path.Combine(GameManager.persistentPath, MarkerFileName);
        if (!File.Exists(path)) return;
        try
        {
            DeviceQATour tour = new() { marker = JsonSerializer.Deserialize<Marker>(File.ReadAllText(path)) ?? new() };
            var guide = new Node("device_qa_tour");
            guide.Add(tour);
            guide.Survive();
        }
        catch (JsonException error) { Log.Error($"[DeviceQA] the tour's script doesn't read: {error.Message}"); }
    }

    protected override void Started() => Run(Tour());

    private IEnumerator Tour()
    {
        string output = Path.Combine(GameManager.persistentPath, OutputFolder);
        Files.MakeFolder(output);
        string[] steps = marker.steps ?? [];
        Log.Info($"[DeviceQA] tour started screen={Stage.AreaSize.X}x{Stage.AreaSize.Y} safe={Stage.SafeArea} steps={steps.Length}");

        double until = StageClock.RealTime + Patience;
        while (Continuable == null && StageClock.RealTime < until) yield return null;
        yield return Wait(marker.settle);
        yield return Shoot(output);
        if (Continuable is { } slot)
        {
            slot.continueGame();
            until = StageClock.RealTime + Patience;
            while (Pages.Name == Scene.START_MENU_QOV.name && StageClock.RealTime < until) yield return null;
            yield return Wait(marker.settle);
            yield return Shoot(output);
        }
        else Log.Error("[DeviceQA] tour found no career to continue");

        foreach (string step in steps)
        {
            Log.Info("[DeviceQA] tour step " + step);
            var parts = step.Split(':', 2);
            string argument = parts.Length > 1 ? parts[1] : "";
            switch (parts[0])
            {
                case "scene":
                    Scene.load(Scene.parseScene(argument));
                    yield return null;
                    yield return Wait(marker.settle);
                    yield return Shoot(output);
                    break;
                case "click":
                    if (!Click(argument)) Log.Info($"[DeviceQA] tour found no button \"{argument}\"");
                    break;
                case "scroll": Scroll(float.Parse(argument, CultureInfo.InvariantCulture)); break;
                case "wait": yield return Wait(float.Parse(argument, CultureInfo.InvariantCulture)); break;
                case "shot": yield return Shoot(output); break;
                default: Log.Error("[DeviceQA] tour step not understood: " + step); break;
            }
        }
        File.WriteAllText(Path.Combine(output, "done.txt"), shot.ToString(CultureInfo.InvariantCulture));
        Log.Info($"[DeviceQA] tour done shots={shot}");
    }

    private static QovSaveGameSlot? Continuable => Pages.Root?.Find<QovSaveGameSlot>() is { continueButton.OnInTree: true } slot ? slot : null;

    /// <summary>Taps the last control of that name, end of path or text; false when there is none.</summary>
    public static bool Click(string label)
    {
        var found = Stage.Roots.SelectMany(root => root.FindAll<Button>()).LastOrDefault(button => button.CanAct && Matches(button.Node, label));
        found?.Press();
        return found != null;
    }

    private static bool Matches(Node node, string label)
    {
        const StringComparison anyCase = StringComparison.OrdinalIgnoreCase;
        return (label.Contains('/') ? PathOf(node).EndsWith("/" + label, anyCase) : node.name.Equals(label, anyCase))
            || node.FindAll<TextGraphic>().Exists(text => text.Text.Trim().Equals(label, anyCase));
    }

    public static string PathOf(Node node) => (node.Parent == null ? "" : PathOf(node.Parent)) + "/" + node.name;

    /// <summary>1 is the top, or the left end of a row.</summary>
    public static void Scroll(float position)
    {
        foreach (var view in Stage.Roots.SelectMany(root => root.FindAll<ScrollView>()))
        {
            view.Stop();
            view.Position = view.Across ? 1 - position : position;
        }
    }

    private static object Wait(float seconds) => Engine.Wait.RealSeconds(seconds);

    private IEnumerator Shoot(string output)
    {
        yield return Engine.Wait.Drawn;
        string name = string.Create(CultureInfo.InvariantCulture, $"{shot++:00}-{Pages.Name}.png");
        File.WriteAllBytes(Path.Combine(output, name), Screenshot.Png());
        Log.Info("[DeviceQA] tour shot " + name);
    }
}
