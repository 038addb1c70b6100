using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The banner that counts the spins whenever some are added.</summary>
public sealed class WOFSpinsChangePrefab : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/UI/spins_change_prefab";

    public FormattedIntTextPrefab spins = null!;
    public FadeGroup canvasGroup = null!;

    public static void Register()
    {
        Templates.Register(TEMPLATE, () =>
        {
            var (root, group, content) = ChangeBanner.Build("spins_change_prefab", "Wheel spins");
            YouthAcademyUIFactory.Icon("wheel", content, "investments/wheel_circle", 18);
            root.Add(new WOFSpinsChangePrefab { spins = ChangeBanner.Number(content).Add(new FormattedIntTextPrefab()), canvasGroup = group });
            return root;
        });
        ClubScreens.SpinsChanged = manager => ChangeBanner.Count(.5, manager.previousSpinsLeft, manager.spinsLeft, () =>
        {
            var banner = Prefabs.loadOverlay<WOFSpinsChangePrefab>(TEMPLATE);
            return (banner.spins, banner.canvasGroup);
        });
    }
}
