using Kestova.Career;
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
        LiveChipCard.Offer("field_view", "Match info", MatchInfoPage.Create);
        LiveChipCard.Offer("partnerships_view", "Partnerships", PartnershipsPage.Create);
        LiveChipCard.Offer(LiveChipCard.RainPath, RainWords.ForecastTitle, RainForecastPage.Create);
        LiveChipCard.Offer(LiveChipCard.PitchPath, LiveChipCard.PitchTitle, PitchPhasePage.Create);

        OneClickBowlingSelectionOverlay.Register();
        MatchEndOverlay.Register();
        PlayoffQualificationOverlay.Register();
        WicketOverlay.Register();
        PotentialDRSOverlay.Register();
        FieldAnimationPrefab.Register();
    }
}
