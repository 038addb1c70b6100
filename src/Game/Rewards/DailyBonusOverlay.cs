using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The popup with the thirty days of the bonus. What it does stands in <see cref="DailyBonusOverlayManager"/>, how it looks in <see cref="DailyBonusView"/>.</summary>
public sealed class DailyBonusOverlay : AlertOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/daily_bonus_overlay";

    /// <summary>The open one.</summary>
    public static DailyBonusOverlay? liveOverlay { get; private set; }

    private DailyBonusOverlayManager manager = null!;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var (root, panel) = PopupTemplates.Veiled("daily_bonus_overlay", 348);
        var popup = new DailyBonusOverlay { manager = new() { view = DailyBonusView.Attach(panel, LoadingBar.Add(panel, LoadingBar.CheckingTheDate, 0)) } };
        root.Add(popup);
        root.Add(popup.manager);
        return root;
    });

    public static void load()
    {
        if (liveOverlay is { Exists: true }) return;
        liveOverlay = Prefabs.loadOverlay<DailyBonusOverlay>(TEMPLATE);
    }

    /// <summary>None while something can be claimed.</summary>
    public override Button? AndroidBackWayOut() => manager.offersClose ? manager.view.action : null;

    protected override void Destroyed()
    {
        if (liveOverlay == this) liveOverlay = null;
        base.Destroyed();
    }
}
