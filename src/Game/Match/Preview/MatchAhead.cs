using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// What the page of a match would stand still for as it opens. Workers read and paint it while the player still looks at the
/// preview, picks his eleven and tosses.
/// </summary>
public static class MatchAhead
{
    /// <summary>Asking again for the same match costs nothing.</summary>
    public static void Ask(MatchDayCalendarItem fixture)
    {
        GroundAhead.Ask(fixture);
        MatchLights.PaintAhead(fixture);
        FieldGulls.PaintAhead(Gulls.KindsOf(Gulls.SeedOf(fixture)));
        _ = Resources.SpriteAsync(MatchPitch.PictureOf(fixture.getPitchConditions()));
        _ = Resources.TextureAsync(FieldShadows.PictureOf(StadiumView.GroundLevel(fixture.homeTeam)));
        BackgroundMusic.ReadCrowdAhead();
    }
}
