using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Switches between the screens and states of a mock-up. Each is a subtree that is shown or hidden as a whole.</summary>
public sealed class WireframeProjectController : Component
{
    public sealed record StateBinding(string stateId, FadeGroup group);

    public sealed record ScreenBinding(string screenId, FadeGroup group, string initialStateId, StateBinding[] states);

    public string initialScreenId = "";
    public ScreenBinding[] screens = [];

    public string currentScreenId { get; private set; } = "";
    public string currentStateId { get; private set; } = "";

    protected override void Created() => ShowScreen(initialScreenId);

    public bool ShowScreen(string screenId) => ShowScreen(screenId, "");

    /// <summary>An unknown screen shows the first one; false without any.</summary>
    public bool ShowScreen(string screenId, string stateId)
    {
        if (Find(screenId) is not { } screen) return false;
        foreach (var other in screens) Show(other.group, other == screen);
        currentScreenId = screen.screenId;
        ShowState(screen, stateId.Length > 0 ? stateId : screen.initialStateId);
        return true;
    }

    public bool ShowState(string stateId) => Find(currentScreenId) is { } screen && ShowState(screen, stateId);

    /// <summary>A screen, or a screen, a slash and one of its states.</summary>
    public void Navigate(string destination)
    {
        if (string.IsNullOrWhiteSpace(destination)) return;
        var parts = destination.Split('/', 2, StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length > 0) ShowScreen(parts[0], parts.Length > 1 ? parts[1] : "");
    }

    private ScreenBinding? Find(string screenId) => Array.Find(screens, screen => screen.screenId == screenId) ?? screens.FirstOrDefault();

    private bool ShowState(ScreenBinding screen, string stateId)
    {
        if ((Array.Find(screen.states, state => state.stateId == stateId) ?? screen.states.FirstOrDefault()) is not { } state) return false;
        foreach (var other in screen.states) Show(other.group, other == state);
        currentStateId = state.stateId;
        return true;
    }

    private static void Show(FadeGroup group, bool shown) => (group.Opacity, group.Interactable, group.TakesTaps) = (shown ? 1 : 0, shown, shown);
}

/// <summary>What is known of one element of a mock-up.</summary>
public sealed class WireframeGeneratedNode : Component
{
    public string wireframeId = "", screenId = "", stateId = "", nodeId = "", componentType = "", action = "", targetScreenId = "", targetStateId = "",
        propertiesJson = "", instanceOverridesJson = "", translationStatus = "", notes = "";
}
