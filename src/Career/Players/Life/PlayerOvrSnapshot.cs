namespace Kestova.Career;

/// <summary>A player's rating at one moment of a season.</summary>
public class PlayerOvrSnapshot(int year, int ovr, int age, int sequence, string? label, bool isSeasonStart)
{
    public int year = year;
    public int ovr = ovr;
    public int age = age;

    /// <summary>Its order within the year. A season start noted late is put in front with -1.</summary>
    public int sequence = sequence;

    /// <summary>What moved the rating.</summary>
    public string? label = label;
    public bool isSeasonStart = isSeasonStart;

    internal PlayerOvrSnapshot Copy() => (PlayerOvrSnapshot)MemberwiseClone();
}

/// <summary>How a user match changed a player's rating.</summary>
public class PlayerOvrMatchChange(Player player, int previousOvr, int newOvr, string reason)
{
    public Player player = player;
    public int previousOvr = previousOvr;
    public int newOvr = newOvr;
    public string reason = reason;
}
