namespace Kestova.Career;

public class TrainingSession
{
    public const int Made = 0, UnderWay = 1, Done = 2;

    public Player player = null!;
    public int cycle;
    public int focus;
    /// <summary><see cref="Made"/>, <see cref="UnderWay"/> or <see cref="Done"/>.</summary>
    public int status;
    /// <summary>The delivery a drill is at, 0 to 3.</summary>
    public int ball;
    /// <summary>0 waits for the shot, 1 shows what came of it.</summary>
    public int phase;
    public int before;
    public int after;
    public int progress;
    public int amount;
    public int matchBonus;
    /// <summary>Seconds of the current delivery.</summary>
    public float elapsed;
    /// <summary>The moment of the shot as a share of the delivery.</summary>
    public float impact;
    /// <summary>The user plays it as a drill.</summary>
    public bool manual;
    public bool matchApplied;
    public List<int> deliveries = [];
    public List<float> targets = [];
    public string game = "";
    /// <summary>Milliseconds.</summary>
    public List<int> paces = [];
    public List<int> gaps = [];
    public List<int> spots = [];
    public List<float> lines = [];
    public int lane = -1;
    public bool landed;
    public float landingX;
    public float landingY;
    /// <summary>Number of the coaching place it used, from 1; 0 when not recorded.</summary>
    public int place;
}

public class TrainingSessionRecord
{
    public Player player = null!;
    /// <summary>The cycle of the session.</summary>
    public int match;
    public int focus;
    public int amount;
    public bool manual;
}
