namespace Kestova.Career;

/// <summary>The youth academy: its level, its places with the youngsters in them, and this season's intake.</summary>
public partial class YouthAcademyManager
{
    public const int MAX_ACADEMY_LEVEL = 8;
    public const int FirstProspectSpread = 5;
    public const int ASSESSMENT_MATCHES_REQUIRED = 4;

    public int intakeRulesVersion;
    /// <summary>The year of the last intake; 0 for none.</summary>
    public int lastIntakeSeason;
    public bool intakeRevealPending;
    public List<string> lastMatchReport = [];
    public int currentLevel = 1;
    /// <summary>This season's youngsters who have no place yet.</summary>
    public List<YouthPlayer> potentialYouthCandidates = [];
    public string scoutingFocus = "";
    public DateTime scoutingStartTime = DateTime.UnixEpoch;
    public DateTime scoutingEndTime = DateTime.UnixEpoch;
    public int scoutingSlotIndex = -1;
    public int totalGraduates;
    public List<YouthAcademySlot> youthAcademySlots = [NewPlace(0), NewPlace(1), NewPlace(2)];
    public DateTime lastTimeYouthCandidatesGenerated = DateTime.UnixEpoch;

    private static YouthAcademySlot NewPlace(int index) =>
        new(index > 0, index, index switch { 0 => 0, 1 => Money.HALF_MILLION, _ => Money.MILLION });

    public int getAcademyPlaces() => YouthAcademyRules.LevelAt(currentLevel).places;
    public int getTrainingBoostChance() => YouthAcademyRules.BoostChance(currentLevel);
    public bool canUpgradeAcademy() => currentLevel < YouthAcademyRules.MaxLevel;
    public int getUpgradeCost() => canUpgradeAcademy() ? YouthAcademyRules.LevelAt(currentLevel + 1).cost : 0;

    /// <summary>What an academy of this level adds to the club's reputation.</summary>
    public static int ReputationAt(int level) => level * 14 / MAX_ACADEMY_LEVEL;

    public int getYouthAcademyPotentialModifier() => (int)((float)currentLevel / MAX_ACADEMY_LEVEL * 100);

    // The abilities that the scouts of older careers bring.
    public int getMinimumCandidateOverall() => currentLevel < 1 ? 10 : Math.Min(currentLevel, MAX_ACADEMY_LEVEL) * 8 + 2;
    public int getMaximumCandidateOverall() => currentLevel < 1 ? 30 : Math.Min(currentLevel, MAX_ACADEMY_LEVEL) * 8 + 22;

    /// <summary>One level up, with the places that come with it. False at the top.</summary>
    public bool upgrade()
    {
        if (!canUpgradeAcademy()) return false;
        currentLevel++;
        syncPlacesForLevel();
        return true;
    }

    public void syncPlacesForLevel()
    {
        int open = getAcademyPlaces();
        foreach (var slot in youthAcademySlots ?? []) slot.isLocked = slot.index >= open && slot.unlockCost > 0;
    }

    /// <summary>Opens a place that was paid for; no level takes it away again.</summary>
    public void unlock(YouthAcademySlot slot)
    {
        (slot.isLocked, slot.unlockCost) = (false, 0);
        SaveGameCheckpoint.saveSoon();
    }

    public List<YouthAcademySlot> openPlaces()
    {
        normalizeAcademyState();
        return youthAcademySlots.FindAll(slot => !slot.isLocked && slot.player == null);
    }

    public int freePlaceCount() => openPlaces().Count;

    public YouthPlayer? youngsterOf(Player? player) =>
        player == null ? null : youthAcademySlots?.Find(slot => slot.player?.isPlayer(player) == true)?.player;

    /// <summary>Lets a youngster go for good.</summary>
    public void releaseSlot(YouthAcademySlot? slot)
    {
        if (slot?.player == null) return;
        slot.clearPlayerSlot();
        SaveGameCheckpoint.saveSoon();
    }

    public static Season? currentSeason() => GameManager.currentGame?.currentSeason;
    public static int currentSeasonYear() => currentSeason()?.year ?? 0;

    public int seasonMatchCount() =>
        currentSeason()?.getNumRounds() is { } rounds and > 0 ? rounds : YouthAcademyRules.Doc.reviewSeasonMatches;

    public int roundsPlayedThisSeason() =>
        currentSeason() is { } season && GameManager.currentGame?.playerTeam is { } club ? Math.Max(0, season.getGamesPlayedBy(club)) : 0;

    public static Country clubCountry() => GameManager.currentGame?.playerTeam?.country ?? Country.INDIA;

    public static string matches(int count) => NumberWords.Count(count, "match", "matches");

    /// <summary>Brings a stored academy into working order. Harmless on any other.</summary>
    public void normalizeAcademyState()
    {
        normalizeManagerState();
        foreach (var slot in youthAcademySlots)
        {
            slot.normalizeScoutingState();
            if (slot.scoutingEndTime != DateTime.UnixEpoch && slot.scoutingAcademyLevel < 1)
                slot.scoutingAcademyLevel = Math.Clamp(currentLevel, 1, MAX_ACADEMY_LEVEL);
        }
    }

    private void normalizeManagerState()
    {
        scoutingFocus ??= "";
        if (scoutingStartTime == default) scoutingStartTime = DateTime.UnixEpoch;
        if (scoutingEndTime == default) scoutingEndTime = DateTime.UnixEpoch;
        if (scoutingEndTime == DateTime.UnixEpoch) scoutingSlotIndex = -1;
        potentialYouthCandidates ??= [];
        youthAcademySlots ??= [];
        lastMatchReport ??= [];
        for (int index = 0; index < Math.Max(3, YouthAcademyRules.MaxPlaces); index++)
            if (!youthAcademySlots.Exists(slot => slot.index == index)) youthAcademySlots.Add(NewPlace(index));
        for (int i = 1; i < youthAcademySlots.Count; i++)
        {
            if (youthAcademySlots[i - 1].index <= youthAcademySlots[i].index) continue;
            youthAcademySlots = [.. youthAcademySlots.OrderBy(slot => slot.index)];
            break;
        }
    }

    /// <summary>Starts a stored academy afresh that has a level but no places.</summary>
    public void resetLegacyAcademyState()
    {
        currentLevel = Math.Clamp(currentLevel, 1, MAX_ACADEMY_LEVEL);
        potentialYouthCandidates = [];
        ForgetAcademyMission();
        totalGraduates = 0;
        youthAcademySlots = [NewPlace(0), NewPlace(1), NewPlace(2)];
        lastTimeYouthCandidatesGenerated = DateTime.UnixEpoch;
        syncPlacesForLevel();
    }

    /// <summary>Calls every scout home. The intake goes too: both are one list.</summary>
    public void clearScoutingMission()
    {
        foreach (var slot in youthAcademySlots) slot.clearScoutingMission();
        ForgetAcademyMission();
        (potentialYouthCandidates ??= []).Clear();
    }

    private void ForgetAcademyMission()
    {
        scoutingFocus = "";
        scoutingStartTime = scoutingEndTime = DateTime.UnixEpoch;
        scoutingSlotIndex = -1;
    }
}
