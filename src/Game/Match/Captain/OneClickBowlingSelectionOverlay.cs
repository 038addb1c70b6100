using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Asks who bowls the next over, when nobody is set for it.</summary>
public sealed partial class OneClickBowlingSelectionOverlay : AlertOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/one_click_bowling_selection_overlay";

    public static OneClickBowlingSelectionOverlay load(Node canvas, MatchController controller) => Prefabs.loadOverlay<OneClickBowlingSelectionOverlay>(TEMPLATE);

    public static string Title(int over) => $"Who bowls over {over}?";
}
