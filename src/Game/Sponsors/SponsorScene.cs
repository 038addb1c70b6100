using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The sponsors' page; its bar acts on the view, which knows whether it shows deals or offers.</summary>
public abstract class SponsorPage : SceneBaseBehavior, BackButtonInterface, NextButtonInterface
{
    protected SponsorShowcase showcase = null!;

    protected static void Register<T>(Scene scene, Func<(int Slot, bool Offers)> opening) where T : SponsorPage, new() => Pages.Register(scene.name, () =>
    {
        var (root, column) = PageFrame.Build(scene.name, SuperOverDraw.Page);
        TopBannerPrefab.Add(column);
        var page = new T();
        var (slot, offers) = opening();
        page.showcase = SponsorShowcase.Create(column, GameManager.currentGame, page.unloadActiveScene, slot, offers);
        root.Add(page);
        return root;
    });

    public void onClickBack() => showcase.Back();
    public void onClickNext() => showcase.Next();
    public string getNextButtonTitle() => showcase.NextTitle;

    protected override string getAssistantOverlayText() => Assistant.Sponsors(game.sponsoring);
}

/// <summary>All slots, beginning with the one that wants something done.</summary>
public sealed class SponsorScene : SponsorPage
{
    /// <summary>The next visit opens on the offers.</summary>
    public static bool showOffersOnLoad;

    static SponsorScene() => Leftovers.Forget += () => showOffersOnLoad = false;

    public static void Register() => Register<SponsorScene>(Scene.SPONSORS, () =>
    {
        bool offers = showOffersOnLoad;
        showOffersOnLoad = false;
        return (SponsorShowcase.Opening, offers);
    });
}

/// <summary>The offers for one slot.</summary>
public sealed class SponsorSelectScene : SponsorPage
{
    public static int sponsorSlot => Scene.SPONSOR_SELECT.About<int>();

    public static void Register() => Register<SponsorSelectScene>(Scene.SPONSOR_SELECT, () => (sponsorSlot, true));
}

public abstract partial class ProjectBaseBehavior
{
    public static void loadSponsorSelect(int slot) => Scene.loadAdditive(Scene.SPONSOR_SELECT, slot);
}
