using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The keys at the foot of a live match: settings, play, and speed.</summary>
public sealed partial class PlayBar : ProjectBaseBehavior
{
    public string? label { get; private set; }

    /// <summary>None when no pair of buttons stands above the word.</summary>
    public static PlayBar? On(TextGraphic word, Func<SimulationSettings?>? settings, Action? speedChanged) => word.Node.Above<DefaultLowerDualButton>()?.Node.FindOrAdd<PlayBar>();

    public void Show(string? label) => this.label = label;
    public void Fill(float seconds) { }
    public void Breathe(bool on) { }
}
