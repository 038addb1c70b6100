using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// The training centre: coaching places, the sessions run in them, and the shop of training packs.
/// A focus is a skill by number: 0 consistency, 1 aggression, 2 economy, 3 incisiveness.
/// </summary>
public partial class Training : GameStateProcessor
{
    public const int MAX_FACILITY_LEVEL = 8;

    /// <summary>The next place's price by the number of places there are.</summary>
    public static readonly int[] expansionCost = [0, 200_000, 400_000, 800_000, 1_200_000, 1_600_000, 2_000_000, 2_500_000];

    public static readonly string[] SkillNames = ["Consistency", "Aggression", "Control", "Incisiveness"];
    public static readonly string[] FocusNames = ["Reliable batting", "Attacking batting", "Containment bowling", "Wicket-taking bowling"];

    public bool isUnlocked;
    public DateTime lastTrainingTime = DateTime.UnixEpoch;
    public DateTime lastTrainingPackTime = DateTime.UnixEpoch;
    /// <summary>The places by index; null where nobody is coached.</summary>
    public List<PlayerTrainingSlot?> playersBeingTrained = [null];
    public TrainingPoints trainingPoints = new();
    public int matchesTillRefresh = 3;
    public List<TrainingItem> trainingItems = [];
    /// <summary>A trait bought in the shop and not yet given to a player.</summary>
    public PlayerAttributeTrainingItem? shopPack;
    /// <summary>Grows by one whenever a match of the user is settled.</summary>
    public int sessionCycle;
    public string lastSettledMatch = "";
    public List<TrainingSession> sessions = [];
    public List<TrainingSessionRecord> history = [];
}

public class PlayerTrainingSlot
{
    public Player player = null!;
    /// <summary>The focus.</summary>
    public int trainingIndex;
    /// <summary>Skill points gained at the last settled match.</summary>
    public int trainingGainFromLastSession;
}

public class TrainingPoints
{
    public int battingPoints = 3;
    public int bowlingPoints = 3;
}
