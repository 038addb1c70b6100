/*
 * Rates the user's ground by its stadium and other grounds by their club's division.
 */
namespace Kestova.Career;

/// <summary>How big a club's home ground is, 1 to 10.</summary>
public static class GroundLevel
{
    public static int Of(Team? home)
    {
        if (home == null || GameManager.currentGame is not { } game) return 1;
        if (home.isUserTeam()) return Math.Clamp(game.stadium?.level ?? 1, 1, 10);
        int division = game.seasonManager?.divisions?.Find(division => division.teams.Contains(home))?.divisonNumber ?? 0;
        // A club found in no division arrives here as 0 and gets 8.
        if (division < 1) return 8;
        // Divisions 1, 2 and 3 give 8, 6 and 4; from 4 on it is 2.
        int level = Math.Min(10 - 2 * division, 8);
        return level < 4 ? 2 : level;
    }
}
