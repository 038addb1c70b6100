using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class LiveChipCard
{
    // Pages that a chip opens and the arrows pass by.
    public const string FreeHitPath = "free_hit", RainPath = "rain_forecast", PitchPath = "pitch_phase";

    /// <summary>A page of the card.</summary>
    /// <param name="Path">What the path ends with under which it is opened.</param>
    /// <param name="Title">Asked anew while the page is open.</param>
    public sealed record Spec(string Path, Func<string> Title, Func<Node, GameplayViewBaseBehavior> Make);

    private static readonly List<Spec> specs = [];

    /// <summary>Lets a page be opened by its path; a later one replaces an earlier one.</summary>
    public static void Offer(string path, string title, Func<Node, GameplayViewBaseBehavior> make) => Offer(path, () => title, make);

    public static void Offer(string path, Func<string> title, Func<Node, GameplayViewBaseBehavior> make)
    {
        specs.RemoveAll(spec => spec.Path == path);
        specs.Add(new(path, title, make));
    }

    public static Spec For(string viewPath) =>
        specs.Find(spec => viewPath == spec.Path || viewPath.EndsWith("/" + spec.Path, StringComparison.Ordinal)) ?? throw new ArgumentException($"No page opens as \"{viewPath}\".");

    /// <summary>The name of the phase that the pitch is in now.</summary>
    public static string PitchTitle() => PitchWords.Name(PitchPhase.Of(MatchController.currentMatchController?.scorecard).kind);
}
