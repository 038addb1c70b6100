using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What the market page is told before it opens.</summary>
public static partial class MarketScene
{
    private static bool playOn;
    private static WeakReference<Season>? seenSeason;
    private static int seenPlayed = -1;

    static MarketScene() => Leftovers.Forget += () => (playOn, seenSeason, seenPlayed) = (false, null, -1);

    /// <summary>Three new players are on offer that the player hasn't seen since his last match.</summary>
    public static bool NewThreeWaiting(Game? game)
    {
        if (game is not { currentSeason: { } season, playerTeam: { } club, market: { players.Count: > 0 } market } || !market.isNewThree(season, club)) return false;
        return seenSeason == null || !seenSeason.TryGetTarget(out var seen) || seen != season || seenPlayed != season.getGamesPlayedBy(club);
    }

    /// <summary>The market page was looked at.</summary>
    public static void MarkSeen(Season season, Team club) => (seenSeason, seenPlayed) = (new(season), season.getGamesPlayedBy(club));

    /// <summary>From the window-shut screen the player goes on to his match.</summary>
    public static void PlayOnAfterShut() => playOn = true;

    /// <summary>Answers once.</summary>
    public static bool TakePlayOn() { bool was = playOn; playOn = false; return was; }
}
