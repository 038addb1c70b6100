using System.Collections;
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
        ClubScreens.SpinsChanged = manager => ServiceHost.Answer?.Run(Show(manager.previousSpinsLeft, manager.spinsLeft));
    }

    // Runs beside the pages, so that a change of page doesn't swallow the banner.
    private static IEnumerator Show(int before, int after)
    {
        yield return Wait.Seconds(.5);
        while (Pages.Root == null) yield return null;
        BubbleSound.InstantiateAndPlayAndDestroy();
        var banner = Prefabs.loadOverlay<WOFSpinsChangePrefab>(TEMPLATE);
        banner.spins.tween(before, after, .6f);
        yield return Wait.Seconds(1.4);
        if (banner.Exists) Tween.Fade(banner.canvasGroup, 0, .5);
        yield return Wait.Seconds(.5);
        banner.Node.Destroy();
    }
}
