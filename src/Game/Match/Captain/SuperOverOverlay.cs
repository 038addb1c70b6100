using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The popups that lead through super overs: the tie, the picks, the break and the result.</summary>
public sealed partial class SuperOverOverlay : Overlay
{
    public static SuperOverOverlay Tie(Scorecard scorecard, Action? onPick) => open("super_over_tie");

    public static SuperOverOverlay TiedAgain(Scorecard scorecard, Action? onPick) => open("super_over_tied_again");

    public static SuperOverOverlay Picks(Scorecard scorecard, Action<SuperOverRules.Picks>? onStart) => open("super_over_picks");

    public static SuperOverOverlay Break(Scorecard scorecard, Action? onStart) => open("super_over_break");

    public static SuperOverOverlay Result(Scorecard scorecard, Action? onContinue) => open("super_over_result");

    /// <summary>Without their callbacks.</summary>
    public static void CloseAll() { foreach (var popup in AllOpen.OfType<SuperOverOverlay>().ToArray()) popup.Node.Destroy(); }

    private static SuperOverOverlay open(string name) => new Engine.Node(name, GameManager.canvas).Fill().Add<SuperOverOverlay>();
}
