namespace Kestova.Career;

/// <summary>One place of the academy. Older careers may still have a scout out for it.</summary>
public class YouthAcademySlot
{
    public bool isLocked;
    public YouthPlayer? player;
    public int index;
    /// <summary>Club money for which it opens whatever the academy's level; 0 once that is paid.</summary>
    public int unlockCost;
    public DateTime unlockTime = DateTime.UnixEpoch;
    public int assessmentMatchesPlayed;
    public string scoutingFocus = "";
    public DateTime scoutingStartTime = DateTime.UnixEpoch;
    /// <summary>The epoch means that no scout is out.</summary>
    public DateTime scoutingEndTime = DateTime.UnixEpoch;
    public int scoutingAcademyLevel;
    public int scoutingProspectTarget;
    public List<YouthPlayer> potentialYouthCandidates = [];

    public YouthAcademySlot(bool isLocked, int index, int unlockCost)
    {
        this.isLocked = isLocked;
        this.index = index;
        this.unlockCost = unlockCost;
    }

    public void clearPlayerSlot()
    {
        player = null;
        assessmentMatchesPlayed = 0;
        unlockTime = DateTime.UnixEpoch;
    }

    public bool isReadyForContract() => player != null && assessmentMatchesPlayed > 3;

    public void normalizeScoutingState()
    {
        scoutingFocus ??= "";
        if (scoutingStartTime == default) scoutingStartTime = DateTime.UnixEpoch;
        if (scoutingEndTime == default) scoutingEndTime = DateTime.UnixEpoch;
        potentialYouthCandidates ??= [];
        assessmentMatchesPlayed = Math.Clamp(assessmentMatchesPlayed, 0, YouthAcademyManager.ASSESSMENT_MATCHES_REQUIRED);
    }

    public void clearScoutingMission()
    {
        scoutingFocus = "";
        scoutingStartTime = scoutingEndTime = DateTime.UnixEpoch;
        scoutingAcademyLevel = scoutingProspectTarget = 0;
        (potentialYouthCandidates ??= []).Clear();
    }
}
