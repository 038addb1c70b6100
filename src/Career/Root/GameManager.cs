using System.Diagnostics.CodeAnalysis;

namespace Kestova.Career;

public enum SaveGameSlot { SLOT_1 = 0 }

/// <summary>
/// Where every layer finds the open career, the device profile and the settings of this edition. Main
/// thread only. The career's shortcuts presume an open career.
/// </summary>
public static class GameManager
{
    public static AppConfig app = new ManagerApp();
    public static readonly bool isIOSRelease = false;

    /// <summary>The coach a new career receives.</summary>
    public static Coach selectedCoach = Coach.CORVIN_CARROW_ALTERNATE;

    /// <summary>The device profile; none until it is loaded.</summary>
    [AllowNull] public static RirerIrazAppStateEntity rirerIraz = null!;

    /// <summary>The open career, for whoever asks whether there is one; none while no career is open.</summary>
    [AllowNull] public static Game currentGame { get; private set; } = null!;
    public static SaveGameSlot slotBeingUsed = SaveGameSlot.SLOT_1;

    // The developers' switches. In a build for players they stay off, whoever sets them.
#if DEBUG
    internal const bool ForDevelopers = true;
#else
    internal const bool ForDevelopers = false;
#endif
    public static bool DEBUG_isDebugMode { get; set => field = value && ForDevelopers; }
    public static bool disablePrefabCache { get; set => field = value && ForDevelopers; }
    public static bool debuggingStatsEnabled { get; set => field = value && ForDevelopers; }
    public static bool simulateGames { get; set => field = value && ForDevelopers; }
    public static bool biasToAlwaysWin { get; set => field = value && ForDevelopers; }
    public static bool disableInjuries { get; set => field = value && ForDevelopers; }
    public static bool disablePlayerSigningReqs { get; set => field = value && ForDevelopers; }
    public static bool chooseBestUserTeamLineupForGames { get; set => field = value && ForDevelopers; }
    public static bool enableProfiling { get; set => field = value && ForDevelopers; }

    /// <summary>The folder of everything saved: the host's, unless a test names another.</summary>
    public static string persistentPath { get => string.IsNullOrEmpty(field) ? Files.DataFolder : field; set; } = "";

    /// <summary>The one way into a career, be it new or read. Nothing of another one stays beside it, but a save that was asked for: the device's profile may wait for it.</summary>
    public static Game OpenCareer(Game career)
    {
        Leftovers.ForgetAll();
        return currentGame = career;
    }

    /// <summary>The one way out of a career: it is saved no more, and what was kept beside it goes with it.</summary>
    public static void LeaveCareer()
    {
        currentGame = null;
        SaveGameCheckpoint.handOffPending();
        Leftovers.ForgetAll();
    }

    /// <summary>The open career, for whoever can't do without one.</summary>
    public static Game career => currentGame ?? throw new InvalidOperationException("No career is open.");

    public static Season currentSeason => career.currentSeason;
    public static List<Season> seasons => seasonManager.seasons;
    public static SeasonManager seasonManager => career.seasonManager;
    public static League league => career.league;
    public static Bank bank => career.bank;

    public static bool soundEnabled
    {
        get => DeviceSettings.GetInt("sound_enabled", absent: 1) == 1;
        set => DeviceSettings.Set("sound_enabled", value ? 1 : 0);
    }
}
