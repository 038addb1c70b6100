namespace Kestova.Career;

/// <summary>A youngster of the academy. A full player is made of him when something first needs his skills.</summary>
public partial class YouthPlayer
{
    public PlayerProfile profile;
    public PlayerRole role;
    public BatsmanType batsmanType;
    public BowlerType bowlerType;
    public int age;
    /// <summary>What his generated player starts with.</summary>
    public int potentialAbility;
    /// <summary>The range shown while his ability is unknown; -1 without one.</summary>
    public int abilityLow = -1;
    public int abilityHigh = -1;
    public bool abilityKnown;
    /// <summary>"assess" or "train".</summary>
    public string developmentMode = "assess";
    public int trainingProgress;
    /// <summary>His ability on the day he got a place; -1 before.</summary>
    public int signedAbility = -1;
    public int intakeSeason;
    public bool trainingBoostedLastMatch;
    public Player? player;

    public YouthPlayer(PlayerProfile profile, PlayerRole role, BatsmanType batsmanType, BowlerType bowlerType, int age, int potentialAbility)
    {
        this.profile = profile;
        this.role = role;
        this.batsmanType = batsmanType;
        this.bowlerType = bowlerType;
        this.age = age;
        this.potentialAbility = potentialAbility;
    }
}
