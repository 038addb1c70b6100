namespace Kestova.Screens;

/// <summary>Registers the templates of the widget kit.</summary>
public static class KitTemplates
{
    public static void Register()
    {
        TopBannerPrefab.Register();
        Payments.Register();
        PurchaseWithCoinsOverlay.Register();
        PurchaseWithCashOverlay.Register();
        NotEnoughCoinsOverlay.Register();
        EffectTemplates.Register();
        LoadingBar.Register();
        ReputationChangeSlider.Register();
#if DEBUG
        GalleryScene.Register();
        OneBallScene.Register();
        GroundScene.Register();
        FacesScene.Register();
        ShareScene.Register();
        CrewScene.Register();
#endif
    }
}
