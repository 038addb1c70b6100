using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The club's sponsors, beginning with the slot that wants something done; the bar acts on the view, which knows whether it shows deals or offers.</summary>
public sealed class SponsorScene : SceneBaseBehavior, BackButtonInterface, NextButtonInterface
{
    /// <summary>The visit opens on the offers.</summary>
    private static bool showOffersOnLoad => Scene.SPONSORS.About<bool>() && !Scene.cameBack;

    private SponsorShowcase showcase = null!;

    public static void Register() => Pages.Register(Scene.SPONSORS.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.SPONSORS.name, SuperOverDraw.Page);
        TopBannerPrefab.Add(column);
        var page = new SponsorScene();
        page.showcase = SponsorShowcase.Create(column, GameManager.currentGame, page.unloadActiveScene, showOffersOnLoad);
        root.Add(page);
        return root;
    });

    public void onClickBack() => showcase.Back();
    public void onClickNext() => showcase.Next();
    public string getNextButtonTitle() => showcase.NextTitle;

    protected override string getAssistantOverlayText() => Assistant.Sponsors(game.sponsoring);
}
