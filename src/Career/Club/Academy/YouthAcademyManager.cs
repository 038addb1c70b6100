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
    public List<YouthAcademySlot> youthAcademySlots = NewPlaces();
    public DateTime lastTimeYouthCandidatesGenerated = DateTime.UnixEpoch;

    private static List<YouthAcademySlot> NewPlaces() =>
        [new(false, 0, 0), new(true, 1, Money.HALF_MILLION), new(true, 2, Money.MILLION)];
}
