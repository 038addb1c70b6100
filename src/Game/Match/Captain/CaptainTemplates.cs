using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Registers the popups and pages in which the captain decides.</summary>
public static class CaptainTemplates
{
    public static void Register()
    {
        LiveChipCard.Offer(LiveChipCard.FreeHitPath, "Free hit", FreeHitPage.Create);
        LiveChipCard.Offer("bowling_lineup", "Bowling lineup", BowlingLineupPanel.Create);
        LiveChipCard.Offer("batting_lineup", "Batting order", BattingOrderPage.Create);

        OneClickBowlingSelectionOverlay.Register();
        Templates.Register(MatchEndOverlay.TEMPLATE, () => PopupTemplates.Alert<MatchEndOverlay>());
        FieldAnimationPrefab.Register();
    }
}
