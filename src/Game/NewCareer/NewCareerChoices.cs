using Kestova.Career;

namespace Kestova.Screens;

// What the player chose on the three pages of a new career. It lives as long as the program, so that
// going back a page and on again finds every choice in place, and starts afresh with the next new game.

public partial class PickLeagueScene
{
    /// <summary>Row of the chosen league; -1 lets the page guess the player's home league.</summary>
    public static int indexRegionSelected = -1;

    public static void resetOnboardingState() => indexRegionSelected = -1;
}

public partial class PickCityScene
{
    public static LeagueType leaguePicked = LeagueType.AUSTRALIA;
    public static Location? selectedLocationState;

    /// <summary>Opened from the pick-league page: the page plays its fly-in once.</summary>
    public static bool arriving;

    /// <summary>Another league forgets the city; the same one keeps it.</summary>
    public static void selectLeague(LeagueType leagueType)
    {
        if (leagueType != leaguePicked) selectedLocationState = null;
        leaguePicked = leagueType;
        arriving = true;
    }

    public static void resetOnboardingState()
    {
        leaguePicked = LeagueType.AUSTRALIA;
        selectedLocationState = null;
        arriving = false;
    }
}

public partial class BuildTeamQovScene
{
    /// <summary>None until the page first fills it.</summary>
    public static string? playerNameTemp;

    public static string teamNameTemp = "";

    /// <summary>The player typed a club name of his own.</summary>
    public static bool hasEdited;

    public static int teamLogoIndexTemp;

    /// <summary>None stands for the crest's own colour.</summary>
    public static VornColor? teamColourTemp;

    public static LeagueType leagueType;
    public static Location? citySelected;

    /// <summary>League and city stay: the pages before this one hand them on anew.</summary>
    public static void resetOnboardingState()
    {
        playerNameTemp = null;
        teamNameTemp = "";
        teamColourTemp = null;
        teamLogoIndexTemp = 0;
        hasEdited = false;
    }
}
