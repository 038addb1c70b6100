using System.Diagnostics.CodeAnalysis;

namespace Kestova.Career;

public enum SaveGameSlot { SLOT_1 = 0 }

/// <summary>
/// Where every layer finds the open career, the device profile and the settings of this edition. Main
/// thread only. The career's shortcuts presume an open career.
/// </summary>
public static class GameManager
{
    public static bool DEBUG_isDebugMode;
    public static AppConfig app = new ManagerApp();
    public static readonly bool isIOSRelease = false;

    /// <summary>The coach a new career receives.</summary>
    public static Coach selectedCoach = Coach.CORVIN_CARROW_ALTERNATE;

    /// <summary>The device profile; none until it is loaded.</summary>
    [AllowNull] public static RirerIrazAppStateEntity rirerIraz = null!;

    /// <summary>The open career; none while no career is open.</summary>
    [AllowNull] public static Game currentGame = null!;
    public static SaveGameSlot slotBeingUsed = SaveGameSlot.SLOT_1;

    // Developer switches: only the developer tools of a debug build change them.
    public static bool disablePrefabCache;
    public static bool debuggingStatsEnabled;
    public static bool simulateGames;
    public static bool biasToAlwaysWin;
    public static bool disableInjuries;
    public static bool disablePlayerSigningReqs;
    public static bool chooseBestUserTeamLineupForGames;
    public static bool enableProfiling;

    public static string persistentPath = Files.DataFolder;

    public static Season currentSeason => currentGame.currentSeason;
    public static List<Season> seasons => seasonManager.seasons;
    public static SeasonManager seasonManager => currentGame.seasonManager;
    public static League league => currentGame.league;
    public static Bank bank => currentGame.bank;

    public static bool soundEnabled
    {
        get => DeviceSettings.GetInt("sound_enabled", absent: 1) == 1;
        set => DeviceSettings.Set("sound_enabled", value ? 1 : 0);
    }
}
