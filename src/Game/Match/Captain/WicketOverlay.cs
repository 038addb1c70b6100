using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Tells of a wicket before the next batter walks in.</summary>
public static class WicketOverlay
{
    public static Overlay load(Batter batter, Action yesCallback) => NoticeOverlay.load("Wicket!",
        $"{batter.batsman.name}\n{batter.wicketTaken?.generateReasonString()}\n{batter.runsScored} ({batter.ballsFaced})", yesCallback, "Continue");
}
