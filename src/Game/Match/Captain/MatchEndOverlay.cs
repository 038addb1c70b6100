using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The result card of a finished match.</summary>
public sealed partial class MatchEndOverlay : AlertOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/match_end_overlay";

    public static MatchEndOverlay load(Scorecard scorecard, Action? callback)
    {
        var popup = Prefabs.loadOverlay<MatchEndOverlay>(TEMPLATE);
        popup.callback = callback;
        return popup;
    }

    /// <summary>The match that is being played, or was a moment ago.</summary>
    public static bool isJustFinishedMatch(Scorecard scorecard) => MatchController.currentMatchController?.scorecard == scorecard;
}
